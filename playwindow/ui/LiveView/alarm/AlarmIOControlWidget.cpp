#include "playwindow/ui/LiveView/alarm/AlarmIOControlWidget.h"

#include "JSONStruct/Device/ResourceMessages.h"
#include "playwindow/common/DeviceTask.h"
#include "playwindow/common/Notices.h"
#include "ui_AlarmIOControlWidget.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <Traitbook/JsonConfigApp.h>
#include <hubcore/ConfigMgr.h>
#include <hubcore/DeviceManager.h>
#include <linkwell/Controls.h>

#include <QtCore/QSortFilterProxyModel>

#include <set>

namespace KestroPlayWindow {

namespace {

using Model = CLiveViewAlarmControlModel;
using Permission = Viewdex::CPermissionManager;

constexpr int USE_DEVICE = 0; // a right
constexpr int WARNING_STRENGTH = 5;

// The popup is small: four rows fit only when they are low.
class CLowRowDelegate : public KestroGUIToolkit::CTableDelegate
{
public:
    using CTableDelegate::CTableDelegate;

    QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const override
    {
        return {CTableDelegate::sizeHint(option, index).width(), 22};
    }
};

bool MayOnDevice(int iKind, int iRight, const std::string& strDeviceGuid, QWidget* pParent)
{
    return KestroGUIToolkit::CObjectSingleton<Permission>::CreateInstance()->verityResPermission(
        iKind, iRight, strDeviceGuid, pParent, Permission::ShowNotice);
}

// The devices' sirens and lights that were switched on here, by device and kind.
std::set<std::pair<std::string, int>>& SwitchedOn()
{
    static std::set<std::pair<std::string, int>> s_setOn;
    return s_setOn;
}

// Empty when the device does not answer.
QVector<DeviceInfo> RequestOutputStates(const std::string& strDeviceGuid)
{
    QVector<DeviceInfo> vsOutputs;
    protocol::AlarmOutputInfoData reply(nullptr);
    if (linkwell::CAlarmoutputComm::requestSingleDeviceAlarmoutput(reply, strDeviceGuid))
        for (const protocol::AlarmOutputParam& output : reply.alarmOutputInfo.alarmOutputParamList)
            vsOutputs.append({DeviceInfo::AlarmOutput, QString::fromStdString(output.name),
                              QString::fromStdString(output.deviceIp), output.guid, output.deviceGuid,
                              !output.state});
    return vsOutputs;
}

bool RequestSwitch(const std::string& strDeviceGuid, const std::string& strOutputGuid, bool bEnable)
{
    protocol::AlarmOutputControl control(nullptr);
    control.enable = bEnable;
    return linkwell::CAlarmoutputComm::requestControl(strDeviceGuid, strOutputGuid, control);
}

template <class Config>
bool SendWarning(bool (*pfnSend)(const Config&, unsigned&, int), const DeviceInfo& info)
{
    Config config;
    config.strCommand = info.iOff ? "start" : "stop";
    config.iStrength = WARNING_STRENGTH;
    unsigned uError = 0;
    return pfnSend(config, uError, hubcore::CDeviceUserIDManager::getDeviceUserID(info.strDeviceGuid));
}

} // namespace

CAlarmIOControlWidget::CAlarmIOControlWidget(QWidget* pParent)
    : QFrame(pParent, Qt::FramelessWindowHint), m_pUi(std::make_unique<Ui::AlarmIOControlWidget>()),
      m_pDeviceManager(std::make_shared<hubcore::CDeviceManagerDelegate>()),
      m_pProxy(new QSortFilterProxyModel(this))
{
    using Popup = CAlarmIOControlWidget;
    m_pUi->setupUi(this);
    LoadStyleSheet();
    setFixedSize(320, 110);

    KestroGUIToolkit::CTableView* pView = m_pUi->m_pTreeView;
    m_pModel = new Model(pView, m_pDeviceManager);
    m_pProxy->setSourceModel(m_pModel);
    m_pProxy->setFilterKeyColumn(Model::OperationColumn);
    m_pProxy->setFilterRole(Model::RoleFilter);
    pView->setModel(m_pProxy);
    pView->setItemDelegate(new CLowRowDelegate(pView));
    pView->setColumnWidth(Model::NameColumn, 90);
    pView->setColumnWidth(Model::AddressColumn, 120);
    pView->resizeColumnToContents(Model::OperationColumn);
    pView->setSelectionMode(QAbstractItemView::NoSelection);

    qRegisterMetaType<QVector<DeviceInfo>>("QVector<DeviceInfo>");
    connect(pView, &KestroGUIToolkit::CTableView::SignalClicked, this, &Popup::OnClickAction);
    connect(this, &Popup::signalAlarmOutputStateUpdate, this, &Popup::onSignalAlarmOutputStateUpdate);
    connect(this, &Popup::signalErrorInfo, this, &Popup::onSignalErrorInfo);
}

CAlarmIOControlWidget::~CAlarmIOControlWidget() = default;

void CAlarmIOControlWidget::LoadStyleSheet()
{
    using KestroGUIToolkit::CFile;
    const QStringList listFiles = {"VideoClient.qss"};
    const QString strFolder = ":/Kestro/Qss/Qss/Video.C/";
    const int iLanguage = hubcore::CConfigMgr::Instance().iLanguage;
    const bool bRightToLeft = iLanguage == 34 || iLanguage == 13;
    setStyleSheet(bRightToLeft ? CFile::ReadAllHb(listFiles, strFolder)
                               : KestroGUIToolkit::handleQssByInputParams(
                                     CFile::ReadAll(listFiles, strFolder), {iLanguage}));
}

void CAlarmIOControlWidget::SetDeviceGUID(const std::string& strDeviceGuid)
{
    m_strDeviceGuid = strDeviceGuid;
    m_bAudioOn = SwitchedOn().contains({strDeviceGuid, DeviceInfo::AudibleWarning});
    m_bLightOn = SwitchedOn().contains({strDeviceGuid, DeviceInfo::Light});
}

void CAlarmIOControlWidget::LoadRows(bool bAudioSupported, bool bLightSupported)
{
    m_pModel->ClearRows();
    if (const auto pDevice = m_pDeviceManager->GetDevice(m_strDeviceGuid)) {
        m_pModel->AddOutputsOf(*pDevice);
        QueryAlarmOutputStates();
    }
    m_bAudioSupported = bAudioSupported;
    m_bLightSupported = bLightSupported;
    if (bAudioSupported)
        m_pModel->AddRow(
            {DeviceInfo::AudibleWarning, tr("AudibleWarning"), {}, {}, m_strDeviceGuid, !m_bAudioOn});
    if (bLightSupported)
        m_pModel->AddRow({DeviceInfo::Light,
                          tr("Kestro_Client.792bab7e3cf644ddb72e7041ec6ce569.msg"),
                          {},
                          {},
                          m_strDeviceGuid,
                          !m_bLightOn});
}

void CAlarmIOControlWidget::QueryAlarmOutputStates()
{
    const auto Report = m_lifeline.Guarded(
        [this](const QVector<DeviceInfo>& vsOutputs) { emit signalAlarmOutputStateUpdate(vsOutputs); });
    PostDeviceTask([Report, strDeviceGuid = m_strDeviceGuid] { Report(RequestOutputStates(strDeviceGuid)); });
}

void CAlarmIOControlWidget::NumberRows()
{
    for (int iRow = 0; iRow < m_pProxy->rowCount(); ++iRow)
        m_pProxy->setData(m_pProxy->index(iRow, Model::NameColumn), QString::number(iRow + 1),
                          Qt::DisplayRole);
}

void CAlarmIOControlWidget::OnClickAction(const QModelIndex& qIndex, KestroGUIToolkit::CItemDataRole)
{
    if (qIndex.column() != Model::OperationColumn)
        return;
    const QModelIndex index = m_pProxy->mapToSource(qIndex);
    const DeviceInfo info = m_pModel->InfoAt(index.row());
    if (!MayOnDevice(Permission::DeviceResource, USE_DEVICE, info.strDeviceGuid, this))
        return;
    if (info.iKind != DeviceInfo::AlarmOutput)
        SwitchWarning(index.row(), info);
    else if (MayOnDevice(Permission::CameraResource, Permission::AlarmOutput, info.strDeviceGuid, this))
        SwitchOutput(index, info);
}

bool CAlarmIOControlWidget::ControlAlarmOutput(const std::string& strOutputGuid, bool bEnable)
{
    const auto ReportError = m_lifeline.Guarded(
        [this](const Fundra::Error::ErrorCode& error) { emit signalErrorInfo(error.first, error.second); });
    const auto Switch = [ReportError, strDeviceGuid = m_strDeviceGuid, strOutputGuid, bEnable] {
        const bool bDone = RequestSwitch(strDeviceGuid, strOutputGuid, bEnable);
        if (!bDone)
            ReportError(Fundra::Error::GetLastError());
        return bDone;
    };
    return KestroGUIToolkit::CUiSingleton<KestroGUIToolkit::CWaitWatcher>::Instance()->Run(Switch, this);
}

void CAlarmIOControlWidget::SwitchOutput(const QPersistentModelIndex& index, const DeviceInfo& info)
{
    m_strSwitched = info.strName;
    // During the wait the rows may be loaded anew, or go with the popup.
    if (ControlAlarmOutput(info.strOutputGuid, info.iOff) && index.isValid())
        ShowSwitched(index.row(), info.iOff);
}

void CAlarmIOControlWidget::SwitchWarning(int iRow, const DeviceInfo& info)
{
    const bool bAudio = info.iKind == DeviceInfo::AudibleWarning;
    const bool bOn = info.iOff;
    if (bAudio ? !SendWarning(&Traitbook::JsonConfigApp::SetAudioAlarmInfo, info)
               : !SendWarning(&Traitbook::JsonConfigApp::SetLightAlarmConfig, info)) {
        ShowInformation(bAudio ? tr("Kestro_Client.d30356f5e80d41b09e21b072f68988d0.msg")
                               : tr("Kestro_Client.9a218f69c45a418cb9eb0518e78cc342.msg"),
                        nullptr);
        return;
    }
    ShowSwitched(iRow, bOn);
    if (bOn)
        SwitchedOn().emplace(info.strDeviceGuid, info.iKind);
    else
        SwitchedOn().erase({info.strDeviceGuid, info.iKind});
    if (bAudio) {
        m_bAudioOn = bOn;
        emit signalOpenAudio(bOn);
    } else {
        m_bLightOn = bOn;
        emit signalOpenLight(bOn);
    }
}

void CAlarmIOControlWidget::ShowSwitched(int iRow, bool bOn)
{
    m_pModel->ShowSwitch(iRow, !bOn, bOn ? tr("Enable") : tr("Close"));
}

void CAlarmIOControlWidget::OnCloseBtnClicked()
{
    close();
}

void CAlarmIOControlWidget::onHideAudio()
{
    m_bAudioOn = false;
    LoadRows(m_bAudioSupported, m_bLightSupported);
}

void CAlarmIOControlWidget::onHideLight()
{
    m_bLightOn = false;
    LoadRows(m_bAudioSupported, m_bLightSupported);
}

void CAlarmIOControlWidget::onSignalAlarmOutputStateUpdate(const QVector<DeviceInfo>& vsDeviceInfo)
{
    for (const DeviceInfo& info : vsDeviceInfo)
        m_pModel->UpdateRow(info);
}

void CAlarmIOControlWidget::onSignalErrorInfo(int iFirstErrorCode, int iSecondErrorCode)
{
    ShowFailure(m_strSwitched.toStdString(), {iFirstErrorCode, iSecondErrorCode}, tr("OperationFailed"),
                this);
}

} // namespace KestroPlayWindow

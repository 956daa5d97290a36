#include "Trailmark/TrailmarkDlg.h"

#include "Trailmark/model/AlarmListener.h"
#include "Trailmark/model/AppRscManager.h"
#include "Trailmark/model/CameraModel.h"
#include "Trailmark/model/LiveViewPlugin.h"
#include "Trailmark/model/SavedSettings.h"
#include "Trailmark/model/VehicleWatch.h"
#include "Trailmark/ui/Notice.h"
#include "ui_TrailmarkDlg.h"

#include <mindware/mindware.h>

#include <QtCore/QCoreApplication>
#include <QtGui/QShowEvent>
#include <QtWidgets/QStyle>

#include <algorithm>
#include <utility>

namespace Trailmark {

namespace {

constexpr auto setupEvent = QEvent::Type(1233);

// What the view looks like in each mode; the mode is also the number of its page.
struct ModeLook
{
    const char* background; // the object name that the style sheet knows
    const char* name;
};
constexpr ModeLook modeLooks[] = {
    {"widTMBk", QT_TRANSLATE_NOOP("Trailmark::TrailmarkDlg", "VehicleMonitorNEMVbVEO")},
    {"widFFBk", QT_TRANSLATE_NOOP("Trailmark::TrailmarkDlg", "HumanFaceAndBodyControl")},
};

QList<TrailmarkDlg*> liveViews;

// The host may end without closing the module: pictures and tasks end with the application all the same.
void EndViews()
{
    for (TrailmarkDlg* const pView : QList<TrailmarkDlg*>(liveViews))
        pView->saveState();
}

// An area comes and goes with its cameras.
template <class Call>
void forEachCamera(const QModelIndex& parent, int iFirst, int iLast, Call call)
{
    const CameraModel& model = *CAppRscManager::Instance().GetCameraModel();
    for (int iRow = iFirst; iRow <= iLast; ++iRow) {
        const QModelIndex index = model.index(iRow, 0, parent);
        if (const int iCameras = model.rowCount(index))
            forEachCamera(index, 0, iCameras - 1, call);
        if (!model.GetElementIdByIndex(index).empty())
            call(index);
    }
}

} // namespace

TrailmarkDlg::TrailmarkDlg(QWidget* pParent) : QWidget(pParent), m_ui(std::make_unique<Ui::TrailmarkDlg>())
{
    // First, because children with a sheet of their own don't notice when an unpolished parent gets one.
    setStyleSheet(KestroGUIToolkit::CFile::ReadAll({"Trailmark.qss"}, ":/Trailmark/Qss/Trailmark"));
    m_ui->setupUi(this);

    CAppRscManager& manager = CAppRscManager::Instance();
    manager.Init();
    if (liveViews.isEmpty())
        qAddPostRoutine(EndViews);
    liveViews.append(this);
    agorant::PublicDataMgr::Instance().init();
    KestroGUIToolkit::CObjectSingleton<Viewdex::CPermissionManager>::CreateInstance();

    m_pSetupWnd = new TMSetupWnd(this);

    m_pMonitorBtn = new mindware::MovieBtn(this);
    m_pMonitorBtn->setFixedSize(92, 92);
    m_pMonitorBtn->layout()->setContentsMargins(26, 22, 24, 24);
    m_pMonitorBtn->setMovieImg(":/monitorBtn/Images/Trailmark/monitorBtn/", 0, 29);
    m_pMonitorBtn->setToolTip(tr("VehicleWatching"));

    m_pLiveViewPlugin = std::make_unique<CLiveViewPlugin>(manager.GetCameraModel());

    m_pChangeBtn = new QPushButton(this);
    m_pChangeBtn->setObjectName("m_pChangeBtn");
    int iWidth = 226;
    for (const ModeLook& look : modeLooks) { // one width for both, so that it stays where it is
        m_pChangeBtn->setText(tr(look.name));
        iWidth = std::max(iWidth, m_pChangeBtn->sizeHint().width());
    }
    m_pChangeBtn->setFixedSize(iWidth, 46);

    for (QPushButton* pButton : {static_cast<QPushButton*>(m_pMonitorBtn), m_pChangeBtn})
        pButton->setFocusPolicy(Qt::TabFocus);

    m_pAlarmListener = new AlarmListener(this);

    connect(manager.GetCameraModel(), &CameraModel::rowsAboutToBeRemoved, this,
            &TrailmarkDlg::onGroupRowsAboutToBeRemoved);
    connect(manager.GetCameraModel(), &CameraModel::rowsInserted, this, &TrailmarkDlg::onGroupRowsInserted);
    connect(m_pMonitorBtn, &QPushButton::clicked, this, &TrailmarkDlg::onBtnMonitor);
    connect(m_pChangeBtn, &QPushButton::clicked, this, &TrailmarkDlg::onChange);
    connect(m_pSetupWnd, &TMSetupWnd::signalSaved, this, &TrailmarkDlg::onSetupSaved);
    connect(m_pSetupWnd, &TMSetupWnd::signalDevicesFound, this, &TrailmarkDlg::onDevicesFound);
    connect(&manager.GetVehicleWatch(), &VehicleWatch::Changed, this, &TrailmarkDlg::showWatch);
    connect(m_pAlarmListener, &AlarmListener::signalNewAlarmComing, this, &TrailmarkDlg::onNewAlarmComing);
    connect(m_ui->m_pVehicleWidget, &CVehicleMonitorDisplay::sigMonitorFinish, this,
            &TrailmarkDlg::onMonitorFinish);

    m_iMode = QString::fromStdString(TMSetupWnd::readClientConfig(int(SavedSetting::Mode))).toInt();
    m_pChangeBtn->setText(tr(modeLooks[0].name));
    enterMode();
    // The saved devices follow from the event loop, once the host has the widget.
    QCoreApplication::postEvent(this, new QEvent(setupEvent));
}

TrailmarkDlg::~TrailmarkDlg()
{
    liveViews.removeAll(this);
    if (liveViews.isEmpty())
        qRemovePostRoutine(EndViews);
    // The cells hold the plug-in object, so the displays go first; they end the devices' tasks.
    m_pAlarmListener->SetListening(false);
    CAppRscManager::Instance().GetVehicleWatch().disconnect(this);
    m_ui->m_pVehicleWidget->disconnect(this);
    delete m_ui->m_pVehicleWidget;
    delete m_ui->m_pFaceWidget;
}

QWidget* TrailmarkDlg::monitorButton() const
{
    return m_pMonitorBtn;
}

QWidget* TrailmarkDlg::modeButton() const
{
    return m_pChangeBtn;
}

CBaseMonitorDisplay* TrailmarkDlg::activeDisplay() const
{
    switch (MonitorMode(m_iMode)) {
    case MonitorMode::Vehicle:
        return m_ui->m_pVehicleWidget;
    case MonitorMode::Human:
        return m_ui->m_pFaceWidget;
    }
    return nullptr;
}

// Ends with waiting for the devices, and the host may delete the view meanwhile: nothing may follow.
void TrailmarkDlg::resetDisplays()
{
    QCoreApplication::removePostedEvents(this, setupEvent);
    m_pAlarmListener->SetListening(false);
    m_ui->m_pFaceWidget->reset();
    m_ui->m_pVehicleWidget->reset();
}

void TrailmarkDlg::enterMode()
{
    CBaseMonitorDisplay* const pActive = activeDisplay();
    if (!pActive)
        return;
    m_ui->m_pVehicleWidget->hideCards();
    m_ui->m_pFaceWidget->hideCards();
    pActive->initCards(m_pLiveViewPlugin.get(), this);
    pActive->showCards();

    const bool bVehicle = pActive == m_ui->m_pVehicleWidget;
    const ModeLook& look = modeLooks[m_iMode];
    m_pMonitorBtn->setVisible(bVehicle);
    if (!bVehicle)
        m_pAlarmListener->SetListening(true);
    m_ui->m_pStackedWidget->setCurrentIndex(m_iMode);
    m_pChangeBtn->setText(tr(look.name));
    m_ui->widTMBk->setObjectName(look.background);
    style()->polish(m_ui->widTMBk);

    m_pSetupWnd->setMode(MonitorMode(m_iMode));
    if (m_pSetupWnd->isVisible())
        m_pSetupWnd->showForMode();
}

void TrailmarkDlg::customEvent(QEvent* pEvent)
{
    QWidget::customEvent(pEvent);
    if (pEvent->type() == setupEvent && !m_bSetupApplied)
        onSetupSaved(); // last, for it may wait, and the host may delete the view meanwhile
}

void TrailmarkDlg::showEvent(QShowEvent* pEvent)
{
    QWidget::showEvent(pEvent);
    if (std::exchange(m_bSetupWaits, false))
        m_pSetupWnd->show();
}

// The setup dialog is a window of its own: without this it would stand over another page of the host.
void TrailmarkDlg::hideEvent(QHideEvent* pEvent)
{
    if (!pEvent->spontaneous()) {
        m_bSetupWaits = m_pSetupWnd->isVisible();
        m_pSetupWnd->hide();
    }
    QWidget::hideEvent(pEvent);
}

void TrailmarkDlg::applySetup()
{
    m_bSetupApplied = true;
    const std::vector<DevInfo> vecDevices = m_pSetupWnd->getDevices();
    m_pAlarmListener->SetDevices(vecDevices);
    const CBaseMonitorDisplay* const pActive = activeDisplay();
    if (pActive == m_ui->m_pVehicleWidget)
        m_ui->m_pVehicleWidget->setDevices(vecDevices, m_pSetupWnd->getPlates());
    else if (pActive)
        m_ui->m_pFaceWidget->setDevices(vecDevices);
}

void TrailmarkDlg::onSetupSaved()
{
    applySetup();
    if (activeDisplay() != m_ui->m_pVehicleWidget)
        return;
    m_pAlarmListener->SetListening(true); // some devices watch while others still start
    m_ui->m_pVehicleWidget->startMonitor();
}

// The site may tell of its devices long after the view has opened.
void TrailmarkDlg::onDevicesFound()
{
    if (!m_bSetupApplied || !m_pAlarmListener->IsListening()) // it is closed or at rest
        return;
    applySetup();
    if (m_ui->m_pVehicleWidget->isMonitoring())
        m_ui->m_pVehicleWidget->updateMonitor();
}

void TrailmarkDlg::onBtnMonitor()
{
    applySetup();
    m_pAlarmListener->SetListening(true);
    m_ui->m_pVehicleWidget->toggleMonitor();
}

// The host reads from its button which devices do not watch though they should.
void TrailmarkDlg::showWatch()
{
    const CVehicleMonitorDisplay& display = *m_ui->m_pVehicleWidget;
    if (display.isWaiting())
        return;
    m_pMonitorBtn->setProperty("notWatching", display.notWatching());
    m_pMonitorBtn->setChecked(display.isMonitoring());
}

void TrailmarkDlg::onMonitorFinish()
{
    showWatch();
    if (activeDisplay() == m_ui->m_pVehicleWidget)
        m_pAlarmListener->SetListening(m_ui->m_pVehicleWidget->isMonitoring());
    QString strFailed;
    m_ui->m_pVehicleWidget->getFailedDeviceNames(strFailed);
    if (!strFailed.isEmpty())
        ShowNotice(tr("FailedToControlTheFollowingEquipment%1").arg(strFailed), this);
}

void TrailmarkDlg::onNewAlarmComing(const agorant::IntelAlarmEventInfo& struAlarmInfo)
{
    CBaseMonitorDisplay* const pActive = activeDisplay();
    // While people are followed no device shall watch for cars, though one may not have heard of it yet.
    const bool bStray = pActive == m_ui->m_pFaceWidget && struAlarmInfo.iEventType == agorant::VehicleAlarm;
    if (pActive && !bStray)
        pActive->onAlarmEvent(struAlarmInfo);
}

void TrailmarkDlg::onGroupRowsAboutToBeRemoved(const QModelIndex& parent, int iFirst, int iLast)
{
    const CameraModel& model = *CAppRscManager::Instance().GetCameraModel();
    forEachCamera(parent, iFirst, iLast, [&](const QModelIndex& camera) {
        m_ui->m_pVehicleWidget->onCameraRemoved(model.GetElementIdByIndex(camera));
        m_ui->m_pFaceWidget->onCameraRemoved(model.GetElementIdByIndex(camera));
    });
}

void TrailmarkDlg::onGroupRowsInserted(const QModelIndex& parent, int iFirst, int iLast)
{
    forEachCamera(parent, iFirst, iLast, [this](const QModelIndex& camera) {
        const std::string strDeviceId = camera.data(Viewdex::RoleDeviceId).toString().toStdString();
        m_ui->m_pVehicleWidget->onCameraAdded(strDeviceId);
        m_ui->m_pFaceWidget->onCameraAdded(strDeviceId);
    });
}

// Ends, like resetDisplays, with waiting for the devices.
void TrailmarkDlg::onChange()
{
    const bool bLeavesVehicles = m_iMode == 0;
    m_pAlarmListener->SetListening(false);
    m_ui->m_pFaceWidget->reset();
    m_ui->m_pVehicleWidget->clearCards();
    m_iMode = bLeavesVehicles ? 1 : 0;
    enterMode();
    onSetupSaved();
    if (bLeavesVehicles)
        m_ui->m_pVehicleWidget->reset();
}

void TrailmarkDlg::saveState()
{
    resetDisplays();
}

void TrailmarkDlg::readState()
{
    m_pAlarmListener->SetListening(true);
    if (!m_bSetupApplied) // an early close has dropped the first event
        QCoreApplication::postEvent(this, new QEvent(setupEvent));
}

void TrailmarkDlg::onConfigBtnClicked()
{
    m_pSetupWnd->showForMode();
}

void TrailmarkDlg::hideSetup()
{
    m_bSetupWaits = false;
    m_pSetupWnd->hide();
}

void TrailmarkDlg::onMinmumBtnClicked()
{
    hideSetup();
}

void TrailmarkDlg::onCloseBtnClicked()
{
    saveClientConfig(SavedSetting::Mode, std::to_string(m_iMode));
    hideSetup();
    resetDisplays();
}

} // namespace Trailmark

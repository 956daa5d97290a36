#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"
#include "playwindow/ui/LiveView/menu/LiveViewMenuTable.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <kestro/kestro.h>

#include <array>

namespace {

// Stream types of the entries from CheckMainStream on; no camera has a type 6.
constexpr std::array STREAM_TYPES = {0, 1, 2, 3, 4, 5, 7, 8, 9, 10};

} // namespace

int CLiveViewMenuMgr::StreamTypeOfCheckAction(CheckActionType enCheckActionType)
{
    const bool bStream = enCheckActionType >= CheckMainStream && enCheckActionType <= CheckTenthStream;
    return bStream ? STREAM_TYPES[enCheckActionType - CheckMainStream] : 0;
}

CLiveViewMenuMgr::CheckActionType CLiveViewMenuMgr::CheckActionOfStreamType(int iStreamType)
{
    for (size_t i = 0; i < STREAM_TYPES.size(); ++i)
        if (STREAM_TYPES[i] >= iStreamType)
            return iStreamType < 0 ? CheckNone : CheckActionType(CheckMainStream + i);
    return CheckNone;
}

void CLiveViewMenuMgr::ShowState(LiveViewActionType enActionType, bool bOn)
{
    CAction* pAction = m_apActions[enActionType];
    const LiveViewStateRow* pRow = LiveViewStateRowOf(enActionType);
    if (!pAction || !pRow)
        return;
    const ActionLook& look = bOn ? pRow->on : pRow->off;
    pAction->setText(tr(look.szText));
    pAction->setData(bOn);
    if (pAction->isCheckable()) {
        const QSignalBlocker blocker(pAction); // only the user's click is a command
        pAction->setChecked(bOn);
    }
    ShowIcons(*pAction, look);
}

bool CLiveViewMenuMgr::IsActionOpened(int iActionType) const
{
    const bool bOpens = iActionType == ActionPTZControl || iActionType == ActionDigitalZoom;
    return bOpens && m_apActions[iActionType] && m_apActions[iActionType]->data().toBool();
}

void CLiveViewMenuMgr::SetActionEnabled(LiveViewActionType enActionType, bool bEnabled)
{
    if (QAction* pAction = GetAction(enActionType))
        pAction->setEnabled(bEnabled);
}

void CLiveViewMenuMgr::SetActionVisible(LiveViewActionType enActionType, bool bVisible)
{
    if (QAction* pAction = GetAction(enActionType))
        pAction->setVisible(bVisible);
}

void CLiveViewMenuMgr::SetText(LiveViewActionType enActionType, const QString& strText)
{
    if (m_apActions[enActionType])
        m_apActions[enActionType]->setText(strText);
}

void CLiveViewMenuMgr::SetCameraStatusText(const QString& strText)
{
    SetText(ActionCameraStatus, strText);
}

void CLiveViewMenuMgr::SetInstantPlaybackText(const QString& strText)
{
    SetText(ActionInstantPlayback, strText);
}

void CLiveViewMenuMgr::SetCancelAlarmText()
{
    SetText(ActionCancelAlarm, tr("CancelAlarm"));
    if (m_apActions[ActionCancelAlarm])
        m_apActions[ActionCancelAlarm]->setLinkButtonIcon(
            QIcon(":/Kestro/Toolbar/Images/Public/Control/Toolbar/AlarmSilence.svg"));
}

void CLiveViewMenuMgr::SetManualTemperatureDisplayState(bool bOn)
{
    if (!m_apActions[ActionManualTemperatureDisplay])
        return;
    m_bManualTemperatureDisplay = bOn;
    m_bManualTemperatureDataShown = bOn;
    ShowState(ActionManualTemperatureDisplay, bOn);
}

void CLiveViewMenuMgr::SetSmartRuleState(int iPreviousState)
{
    if (iPreviousState == 0 || iPreviousState == 1)
        ShowState(ActionSmartRule, iPreviousState == 0);
}

void CLiveViewMenuMgr::UpdateSmartRuleState()
{
    if (!m_pCamera)
        return;
    const int iShown = m_pCamera->GetCameraInfo().iSmartRuleShown;
    const auto* pConfig = KestroPlayWindow::CPlayWindowContext::Instance().GetVideoSystemConfig();
    if (iShown == 0 || iShown == 1)
        ShowState(ActionSmartRule, iShown == 1);
    else if (pConfig) // a camera that nobody has set yet begins with the client's setting
        m_pCamera->SetSmartRuleShown(pConfig->IsSmartRuleShown());
}

void CLiveViewMenuMgr::InsertFirst(LiveViewActionType enActionType)
{
    QAction* pAction = m_apActions[enActionType];
    QAction* pFirst = GetFirstToolkitAction();
    if (pAction && pFirst && !IsActionInMenu(pAction))
        m_pMainMenu->insertAction(pFirst, pAction);
}

void CLiveViewMenuMgr::TakeOut(LiveViewActionType enActionType)
{
    if (IsActionInMenu(m_apActions[enActionType]))
        m_pMainMenu->removeAction(m_apActions[enActionType]);
}

void CLiveViewMenuMgr::SetCustomAction(QAction* pAction)
{
    if (m_pMainMenu && m_pCustomAction)
        m_pMainMenu->removeAction(m_pCustomAction);
    if (m_pMainMenu && pAction)
        m_pMainMenu->addAction(pAction);
    m_pCustomAction = pAction;
}

void CLiveViewMenuMgr::SetFireSourceChecked(bool bChecked)
{
    for (int iType : {CheckShowFireRegion, CheckLocateMaxTemperatureRegion, CheckShowFireTarget})
        SetFireSourceChecked(iType, bChecked);
}

void CLiveViewMenuMgr::SetFireSourceChecked(int iCheckActionType, bool bChecked)
{
    const bool bFireSource =
        iCheckActionType >= CheckShowFireRegion && iCheckActionType <= CheckShowFireTarget;
    if (bFireSource && m_apCheckActions[iCheckActionType])
        m_apCheckActions[iCheckActionType]->setChecked(bChecked);
}

void CLiveViewMenuMgr::SetBallLinkChecked(int iBallLinkActionType)
{
    if (!m_pBallLinkManual)
        return;
    switch (iBallLinkActionType) {
    case BallLinkNone:
        m_pBallLinkAuto->setChecked(false);
        [[fallthrough]];
    case BallLinkClose:
        m_pBallLinkManual->setChecked(false);
        break;
    case BallLinkManual:
        m_pBallLinkManual->setChecked(true);
        break;
    case BallLinkAuto:
        m_pBallLinkAuto->setChecked(true);
        break;
    }
}

void CLiveViewMenuMgr::SetStreamTypeChecked(int iCheckActionType)
{
    const bool bStream = iCheckActionType >= CheckMainStream && iCheckActionType <= CheckAutoChangeStreamType;
    if (bStream && m_apCheckActions[iCheckActionType])
        m_apCheckActions[iCheckActionType]->setChecked(true);
}

void CLiveViewMenuMgr::SetCamera(kestro::ICamera* pCamera)
{
    const std::string strCameraGuid = pCamera ? pCamera->GetGuid() : std::string();
    if (strCameraGuid != m_strCameraGuid)
        Close();
    m_pCamera = pCamera;
    m_strCameraGuid = strCameraGuid;
    if (!pCamera || !m_apSubMenus[ActionStream])
        return;
    const bool bCloud = KestroPlayWindow::IsConsumerCloud(pCamera->GetDeviceData());
    for (const LiveViewCheckRow& row : LiveViewCheckRows()) {
        if (row.enHolder != ActionStream)
            continue;
        m_apCheckActions[row.enType]->SetText(tr(bCloud && row.szCloudText ? row.szCloudText : row.szText));
        m_apCheckActions[row.enType]->SetHidden(bCloud && row.bHiddenForCloud);
    }
}

void CLiveViewMenuMgr::Close()
{
    for (CMenu* pMenu : m_apSubMenus)
        if (pMenu)
            pMenu->hide(); // a button of the bar may have opened it
    for (const CAction* pEntry : m_apActions)
        for (QWidget* pHolder : pEntry ? pEntry->associatedWidgets() : QList<QWidget*>())
            if (auto* pMenu = qobject_cast<QMenu*>(pHolder))
                pMenu->hide(); // the main menu, and those of the bar
}

void CLiveViewMenuMgr::OnCameraRemoved(const std::string& strCameraGuid)
{
    if (m_pCamera && m_strCameraGuid == strCameraGuid)
        SetCamera(nullptr);
}

void CLiveViewMenuMgr::UpdateStreamTypeChecked()
{
    if (!m_pCamera)
        return;
    const kestro::CameraStreamData stream = m_pCamera->GetStreamSettings();
    SetStreamTypeChecked(stream.bAutoChange ? CheckAutoChangeStreamType
                                            : CheckActionOfStreamType(stream.iStreamType));
}

void CLiveViewMenuMgr::SetAudioState(bool bStarted)
{
    CAction* pAction = m_apActions[ActionAudio];
    if (!pAction)
        return;
    ShowState(ActionAudio, bStarted);
    m_bAudioStarted = bStarted;
    pAction->setMenu(!bStarted && m_uAudioChannelCount >= 2 ? m_apSubMenus[ActionAudio] : nullptr);
}

void CLiveViewMenuMgr::SetAudioChannelCount(unsigned uCount)
{
    CMenu* pMenu = m_apSubMenus[ActionAudio];
    if (!pMenu || uCount == m_uAudioChannelCount)
        return;
    m_uAudioChannelCount = uCount;
    pMenu->clear();
    // One of them may be reporting right now.
    for (QAction* pChannel : qAsConst(m_listAudioChannels))
        pChannel->deleteLater();
    m_listAudioChannels.clear();

    for (unsigned u = 1; uCount >= 2 && u <= uCount; ++u) {
        CAction* pChannel = NewAction(tr("ChannelRKQ33T39") + QString::number(u), 0);
        connect(pChannel, &QAction::triggered, this, &CLiveViewMenuMgr::OnActionTriggered);
        pMenu->addAction(pChannel);
        m_listAudioChannels.append(pChannel);
    }
    m_apActions[ActionAudio]->setMenu(!m_bAudioStarted && uCount >= 2 ? pMenu : nullptr);
}

void CLiveViewMenuMgr::SetRemoteConfigSubMenu(bool bSubMenu)
{
    constexpr std::pair<LiveViewActionType, const char*> PAGES[] = {{ActionBasicSettings, "BasicSettings"},
                                                                    {ActionAdvancedConfig, "AdvancedConfig"}};
    CAction* pHolder = m_apActions[ActionRemoteConfiguration];
    CMenu*& pMenu = m_apSubMenus[ActionRemoteConfiguration];
    if (!pHolder || bSubMenu == (pMenu != nullptr))
        return;
    if (!bSubMenu) {
        pHolder->setMenu(nullptr);
        pMenu->deleteLater(); // an entry of it may be reporting right now
        pMenu = nullptr;
        connect(pHolder, &QAction::triggered, this, &CLiveViewMenuMgr::OnActionTriggered);
        return;
    }
    disconnect(pHolder, &QAction::triggered, this, &CLiveViewMenuMgr::OnActionTriggered);
    pMenu = new CMenu(Window());
    pHolder->setMenu(pMenu);
    for (const auto& [enType, szText] : PAGES) {
        if (!m_apActions[enType]) {
            m_apActions[enType] = NewAction(tr(szText), 0);
            connect(m_apActions[enType], &QAction::triggered, this, &CLiveViewMenuMgr::OnActionTriggered);
        }
        pMenu->addAction(m_apActions[enType]);
    }
}

// The right-click menu and what its entries do.

#include "playwindow/common/Notices.h"
#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"

using namespace KestroPlayWindow;

void CLivePlayWindow::OnShowMenu(const QPoint& ptShow)
{
    if (!IsPreviewing() || m_pOverlays->pStreamKey->isVisible())
        return;
    m_pLiveViewMenuMgr->UpdateStreamTypeChecked();
    m_pLiveViewMenuMgr->SetRemoteConfigSubMenu(false);
    FollowBallLinkage();
    const QPointer<CLivePlayWindow> pThis(this);
    m_pLiveViewMenuMgr->PopupMenu(mapToGlobal(ptShow));
    if (pThis)
        UpdateHoverControls();
}

void CLivePlayWindow::FollowBallLinkage()
{
    constexpr int LINKED = 1;
    if (m_bSyncBallLinkage && m_pPTZControlWnd && m_pPTZControlWnd->GetLinkageStatus() == LINKED)
        m_pOnScreenPtzController->SetOperationMode(COnScreenPtzController::BallLinkage, true, false);
}

void CLivePlayWindow::ToggleOnScreenMode(int iMode)
{
    const bool bOpen = m_pOnScreenPtzController->GetOperationMode() == iMode;
    m_pOnScreenPtzController->SetOperationMode(iMode, !bOpen, false);
}

template <class Signal>
void CLivePlayWindow::EmitWithCamera(Signal signal)
{
    if (const kestro::ICamera* pCamera = GetPreviewCamera())
        emit(this->*signal)(pCamera->GetGuid());
}

void CLivePlayWindow::OnLiveViewActionTriggered(CLiveViewMenuMgr::LiveViewActionType enumActionType,
                                                int /*iRelayTime*/, uint /*iVoiceChannel*/)
{
    using Window = CLivePlayWindow;
    using Menu = CLiveViewMenuMgr;
    if (!m_pLiveViewMenuMgr->GetAction(enumActionType))
        return;
    switch (enumActionType) {
    case Menu::ActionStopLiveView:
        StopLiveView();
        emit SignalPlayClosedByBtn();
        break;
    case Menu::ActionScreenshot:
        m_pLiveViewController->Snapshot();
        break;
    case Menu::ActionPrintSnapshot:
        m_pLiveViewController->PrintSnapshot();
        break;
    case Menu::ActionSendCaptureFileEmail:
        m_pLiveViewController->SendCaptureFileEmail();
        break;
    case Menu::ActionRecording:
        if (m_pLiveViewController->IsRecord())
            m_pLiveViewController->StopRecord();
        else
            m_pLiveViewController->StartRecord();
        break;
    case Menu::ActionPTZControl:
        ToggleOnScreenMode(COnScreenPtzController::PtzDirections);
        break;
    case Menu::ActionDigitalZoom:
        ToggleOnScreenMode(COnScreenPtzController::DigitalZoom);
        break;
    case Menu::ActionAutoTracking:
        SwitchTracking();
        break;
    case Menu::ActionCancelAlarm:
        onDetectorSilence();
        break;
    case Menu::ActionSound:
        if (m_pLiveViewController->GetPreview()->IsOpenSound())
            m_pLiveViewController->GetPreview()->CloseSound();
        else
            m_pLiveViewController->OpenSound();
        break;
    case Menu::ActionCameraStatus:
        EmitWithCamera(&Window::SignalShowStreamState);
        break;
    case Menu::ActionRemoteConfiguration:
        EmitWithCamera(&Window::SignalShowStreamConfig);
        break;
    case Menu::ActionVCAConfig:
        EmitWithCamera(&Window::SignalShowStreamVCAConfig);
        break;
    case Menu::ActionSynchronization:
        EmitWithCamera(&Window::signalCheckTime);
        break;
    case Menu::ActionBasicSettings:
        EmitWithCamera(&Window::SignalProxyWebConfig);
        break;
    case Menu::ActionAdvancedConfig:
        EmitWithCamera(&Window::SignalMoreRemConfig);
        break;
    case Menu::ActionShieldedArea:
        if (m_pLiveViewController->SetEnableShowShieldedArea(!m_bShieldedAreaShown, 1)) {
            m_bShieldedAreaShown = !m_bShieldedAreaShown;
            m_pLiveViewMenuMgr->SetShieldedAreaState(m_bShieldedAreaShown);
        } else {
            ShowRefusal(enumActionType);
        }
        break;
    default:
        break;
    }
}

void CLivePlayWindow::SwitchTracking()
{
    const QPointer<CLivePlayWindow> pThis(this); // it may ask the user first
    const auto enState = m_pLiveViewController->TrackEnable();
    if (pThis && enState != CLiveViewController::TrackUnknown)
        m_pLiveViewMenuMgr->SetAutoTrackingState(enState == CLiveViewController::TrackOff);
}

void CLivePlayWindow::onDetectorSilence()
{
    m_pLiveViewController->ClearAlarm();
}

void CLivePlayWindow::OnLiveViewCheckActionTriggered(CLiveViewMenuMgr::CheckActionType enumCheckActionType,
                                                     bool bChecked)
{
    if (enumCheckActionType == CLiveViewMenuMgr::CheckNone || ShowFireSource(enumCheckActionType, bChecked))
        return;
    m_pLiveViewMenuMgr->SetFireSourceChecked(enumCheckActionType, !bChecked);
    ShowRefusal(CLiveViewMenuMgr::ActionFireSourceInformation);
}

bool CLivePlayWindow::ShowFireSource(CLiveViewMenuMgr::CheckActionType enumCheckActionType, bool bShow)
{
    return m_pLiveViewController->SetFirePointInfo(1 << (enumCheckActionType - 1), bShow);
}

void CLivePlayWindow::ShowRefusal(CLiveViewMenuMgr::LiveViewActionType enumActionType)
{
    if (const kestro::ICamera* pCamera = GetPreviewCamera())
        ShowFailure(*pCamera, m_pLiveViewMenuMgr->GetAction(enumActionType)->text(), this);
}

void CLivePlayWindow::OnToolBarButtonPressed()
{
    SetSelected(true);
}

void CLivePlayWindow::onStreamTypeActionTriggered(CLiveViewMenuMgr::CheckActionType enumActionType)
{
    kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera)
        return;
    const bool bWasAutomatic = pCamera->GetStreamSettings().bAutoChange;
    const bool bAutomatic = enumActionType == CLiveViewMenuMgr::CheckAutoChangeStreamType && !bWasAutomatic;
    // Chosen a second time, automatic change ends and the main stream takes its place.
    const bool bSaved =
        pCamera->SetAutoStreamChange(bAutomatic) &&
        (bAutomatic || pCamera->SetStreamType(CLiveViewMenuMgr::StreamTypeOfCheckAction(enumActionType)));
    if (bSaved)
        ShowInformation(Tr("SavingCompleted;GetTheStreamAgainToTakeEffect"), this);
}

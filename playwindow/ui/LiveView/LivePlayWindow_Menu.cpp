// The right-click menu and what its entries do.

#include "playwindow/common/Notices.h"
#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/LiveView/cell/CellDoors.h"
#include "playwindow/ui/LiveView/cell/CellEntries.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"
#include "playwindow/ui/LiveView/cell/CellPlayback.h"
#include "playwindow/ui/LiveView/cell/CellTalk.h"
#include "playwindow/ui/LiveView/cell/SkyglassView.h"
#include "playwindow/ui/LiveView/cell/ThermometryView.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/PTZ/PTZControl.h"
#include "playwindow/ui/PTZ/Private/PTZHead.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

using namespace KestroPlayWindow;

namespace {

enum { ShieldedAreaLayer = 1, ExhaustGasLayer = 2 }; // of what the stream draws into its picture

// From ActionCycle on. The owner does the cycling, and the menu builds no entries for it.
constexpr void (CLivePlayWindow::* CYCLE_SIGNALS[])() = {
    &CLivePlayWindow::signalCycle,        &CLivePlayWindow::signalCyclePre,
    &CLivePlayWindow::signalCycleNext,    &CLivePlayWindow::signalCycleTime,
    &CLivePlayWindow::signalCycleTimePre, &CLivePlayWindow::signalCycleTimeNext};

// Gives each fire source entry its own bit, counted from its enum value: an entry of value 1 gives
// 1, one of value 3 gives 4. The values in this range must therefore stay at 1 or above and follow
// on from each other. Zero means that the entry is not a fire source, and
// OnLiveViewCheckActionTriggered relies on that.
int FireSourceMask(CLiveViewMenuMgr::CheckActionType enType)
{
    const bool bFireSource =
        enType >= CLiveViewMenuMgr::CheckShowFireRegion && enType <= CLiveViewMenuMgr::CheckShowFireTarget;
    return bFireSource ? 1 << (enType - 1) : 0;
}

} // namespace

void CLivePlayWindow::OnShowMenu(const QPoint& ptShow)
{
    // Recordings have a menu of their own, so the live entries need not be brought up to date for
    // them.
    if (m_pPlayback->IsShown()) {
        ShowPlaybackMenu(ptShow);
        return;
    }
    if (!IsPreviewing() || m_pOverlays->pStreamKey->isVisible())
        return;
    // The menu manager is kept between openings, so what depends on the camera and its device is
    // set anew each time, before the menu pops up.
    m_pLiveViewMenuMgr->SetCamera(GetPreviewCamera());
    m_pLiveViewMenuMgr->UpdateStreamTypeChecked();
    UpdateAudioChannelCount();
    ResetRemoteConfigMenu();
    m_pDoors->UpdateLinkFacts();
    UpdateMenuByDeviceType();
    // The menu may stay open for long, and the window can be destroyed before PopupMenu returns.
    // The QPointer turns null in that case, so no member may be touched after the call without
    // this test.
    const QPointer<CLivePlayWindow> pThis(this);
    m_pLiveViewMenuMgr->PopupMenu(mapToGlobal(ptShow));
    if (pThis)
        UpdateHoverControls();
}

void CLivePlayWindow::CloseMenus()
{
    // findChildren searches the whole tree below the window, so menus that belong to nested
    // widgets are hidden too. They are hidden and not deleted, as their owners go on using them.
    for (QMenu* pMenu : findChildren<QMenu*>())
        pMenu->hide();
}

void CLivePlayWindow::ShowPlaybackMenu(const QPoint& ptShow)
{
    if (m_pOverlays->pStreamKey->isVisible())
        return;
    const QPointer<CLivePlayWindow> pThis(this);
    m_pPlayback->pMenu->PopupMenu(mapToGlobal(ptShow));
    if (pThis)
        UpdateHoverControls();
}

void CLivePlayWindow::ResetRemoteConfigMenu()
{
    if (GetPreviewCamera())
        m_pLiveViewMenuMgr->SetRemoteConfigSubMenu(false);
}

void CLivePlayWindow::UpdateMenuByDeviceType()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera)
        return;
    // The device data decide which entries fit. The linkage follows last, and is skipped like the
    // rest when there is no camera.
    EntriesOfDevice(pCamera->GetDeviceData()).ApplyTo(*m_pLiveViewMenuMgr);
    UpdateBallLinkageState();
}

bool CLivePlayWindow::MaySteer() const
{
    using Manager = Viewdex::CPermissionManager;
    // The order matters: the permission is asked for, and the camera dereferenced, only once a
    // live view is working and shown. ShowNothing keeps the check silent, which suits ShowLinkage,
    // as that runs without a click by the user.
    return IsLiveViewWorking() && IsLiveViewShown() &&
           KestroGUIToolkit::CObjectSingleton<Manager>::CreateInstance()->verityResPermission(
               Manager::CameraResource, Manager::PtzControl, GetPreviewCamera()->GetGuid(), parentWidget(),
               Manager::ShowNothing);
}

// Null for a window that only knows its own linkage.
std::shared_ptr<CPTZHead> CLivePlayWindow::LinkableHead() const
{
    // Both the sync setting and the PTZ panel are needed before the camera is even looked up.
    // Callers have to expect null and then go by the window's own mode.
    kestro::ICamera* const pCamera = m_bSyncBallLinkage && m_pPTZControlWnd ? GetPreviewCamera() : nullptr;
    return pCamera ? CPTZHead::Of(*pCamera) : nullptr;
}

// A dome may have been linked or freed elsewhere.
void CLivePlayWindow::UpdateBallLinkageState()
{
    const auto pHead = LinkableHead();
    if (!pHead)
        return;
    // This runs each time the menu opens, so UniqueConnection keeps one head from being connected
    // twice; it works with a member function but not with a lambda. Being queued, FollowLinkage
    // runs later from the event loop, perhaps when another camera is shown, which is why it looks
    // up the head afresh instead of relying on the sender.
    connect(pHead.get(), &CPTZHead::SignalLinkageChanged, this, &CLivePlayWindow::FollowLinkage,
            Qt::ConnectionType(Qt::QueuedConnection | Qt::UniqueConnection));
    // Asked only after connecting, so that a change reported in answer is not missed. ShowLinkage
    // then shows at once what is known so far.
    pHead->AskWhetherLinked();
    ShowLinkage();
}

void CLivePlayWindow::FollowLinkage()
{
    const auto pHead = LinkableHead();
    // The mouse mode ends when the head no longer wants the linkage or there is no head to lead.
    // This comes before ShowLinkage, which reads the mode.
    if (m_pOnScreenPtzController->GetOperationMode() == COnScreenPtzController::BallLinkage &&
        !(pHead && pHead->IsWanted(Linked)))
        m_pOnScreenPtzController->SetOperationMode(COnScreenPtzController::NoOperation, true, true);
    ShowLinkage();
}

// The sign tells what the dome does, and the mouse leads it as long as that is wanted: not over recordings.
void CLivePlayWindow::ShowLinkage()
{
    constexpr int LINKAGE = CStreamPlayStateBar::LinkageState;
    const auto pHead = LinkableHead();
    const int iMode = m_pOnScreenPtzController->GetOperationMode();
    // Takes over a linkage that is wanted but has no mouse mode here yet. Another mode, such as
    // digital zoom, is left alone. MaySteer stands last, so the permission is looked up only when
    // all else holds. The nested call must find a mode other than NoOperation, or it would enter
    // this branch again.
    if (m_traits.bTakesLinkageOver && iMode == COnScreenPtzController::NoOperation && pHead &&
        pHead->IsWanted(Linked) && MaySteer()) {
        m_pOnScreenPtzController->SetOperationMode(COnScreenPtzController::BallLinkage, true, true, false);
        return; // which has called this again
    }
    // With a head, what it does counts and not what is wanted: a linkage that is wanted but not
    // yet done shows no sign, though the mouse mode may be on. Without a head, the window's own
    // mode is all there is to go by.
    const bool bLinked = pHead ? pHead->Does(Linked) : iMode == COnScreenPtzController::BallLinkage;
    if (bLinked && IsLiveViewShown())
        m_pOverlays->pStateBar->AddState(LINKAGE);
    else
        m_pOverlays->pStateBar->RemoveState(LINKAGE);
}

// By hand the user marks on the picture what the dome shall follow; else the device chooses.
void CLivePlayWindow::OnBallLinkActionTriggered(CLiveViewMenuMgr::BallLinkActionType enumActionType)
{
    using OnScreen = COnScreenPtzController;
    if (enumActionType < CLiveViewMenuMgr::BallLinkClose || enumActionType > CLiveViewMenuMgr::BallLinkAuto)
        return;
    LeaveOnScreenMode(); // a zoom, say, would stay without its mode
    // The dome is told also when the picture seems to be in that mode already. It is reached through the
    // panel, which must be at this camera.
    const bool bEnter = enumActionType == CLiveViewMenuMgr::BallLinkManual;
    // The controller is handed the opposite state first, so that the next call is a change in
    // every case. BallLinkManual goes from NoOperation into BallLinkage; BallLinkClose and
    // BallLinkAuto go from BallLinkage out of it, since in neither does the user mark anything on
    // the picture.
    m_pOnScreenPtzController->SetBallLinkMode(bEnter ? OnScreen::NoOperation : OnScreen::BallLinkage,
                                              IsSteeredByPanel());
    m_pOnScreenPtzController->SetOperationMode(OnScreen::BallLinkage, bEnter, false);
}

void CLivePlayWindow::ToggleOnScreenMode(int iMode)
{
    // Only the same mode counts as open: choosing digital zoom while the PTZ directions are on
    // asks for the zoom, and choosing it once more ends it.
    const bool bOpen = m_pOnScreenPtzController->GetOperationMode() == iMode;
    m_pOnScreenPtzController->SetOperationMode(iMode, !bOpen, false);
}

void CLivePlayWindow::EmitWithCamera(void (CLivePlayWindow::*pfnSignal)(std::string))
{
    // Without a camera there is no GUID to pass on, so the signal is not sent at all.
    if (const kestro::ICamera* pCamera = GetPreviewCamera())
        emit(this->*pfnSignal)(pCamera->GetGuid());
}

void CLivePlayWindow::OnLiveViewActionTriggered(CLiveViewMenuMgr::LiveViewActionType enumActionType,
                                                int iRelayTime, uint iVoiceChannel)
{
    using Menu = CLiveViewMenuMgr;
    // Handled ahead of the GetAction test below, which would drop these actions because they have
    // no entries.
    if (enumActionType >= Menu::ActionCycle && enumActionType <= Menu::ActionCycleTimeNext) {
        // The enum value is turned into an index: ActionCycle gives 0 and the last one,
        // ActionCycleTimeNext, must give 5. The enum and CYCLE_SIGNALS have to keep the same order
        // and length.
        emit(this->*CYCLE_SIGNALS[enumActionType - Menu::ActionCycle])();
        return;
    }
    // An action for which the menu holds no entry ends here, whoever sends it.
    if (!m_pLiveViewMenuMgr->GetAction(enumActionType))
        return;
    switch (enumActionType) {
    case Menu::ActionStopLiveView:
        StopLiveView();
        emit SignalPlayClosedByBtn();
        break;
    case Menu::ActionScreenshot:
        if (IsFishEyeExpanded())
            onFisheyeSnapshot();
        else
            m_pLiveViewController->Snapshot();
        break;
    case Menu::ActionFisheyeExpansion:
        if (IsFishEyeExpanded())
            onCloseFisheye();
        else
            onShowFisheye();
        break;
    case Menu::ActionPanoramicView:
        if (m_pSkyglassView->IsOpen())
            ExitSkyglassMode();
        else
            m_pSkyglassView->Open();
        break;
    case Menu::ActionCustomCapture:
        m_pLiveViewController->CustomCapture();
        break;
    case Menu::ActionInstantPlayback:
        if (iRelayTime < 0)
            break;                       // the entry that opens the durations
        m_pPlayback->SetCamera(nullptr); // the one that is shown
        // The offset counts back from now, so 30 becomes -30. It has to be set before
        // SwitchToPlayback.
        m_pPlayback->iOffset = -iRelayTime;
        SwitchToPlayback();
        break;
    case Menu::ActionPrintSnapshot:
        m_pLiveViewController->PrintSnapshot();
        break;
    case Menu::ActionSendCaptureFileEmail:
        m_pLiveViewController->SendCaptureFileEmail();
        break;
    case Menu::ActionRecording:
        DoLiveViewAction(enumActionType);
        break;
    case Menu::ActionPTZControl:
        ToggleOnScreenMode(COnScreenPtzController::PtzDirections);
        break;
    case Menu::ActionDigitalZoom:
        ToggleOnScreenMode(COnScreenPtzController::DigitalZoom);
        break;
    case Menu::ActionBallLinkage:
        // The entry itself only switches between manual linkage and none; BallLinkAuto can't be
        // reached from it.
        emit m_pLiveViewMenuMgr->SignalBallLinkActionTriggered( // as its submenu does
            m_pOnScreenPtzController->GetOperationMode() == COnScreenPtzController::BallLinkage
                ? CLiveViewMenuMgr::BallLinkClose
                : CLiveViewMenuMgr::BallLinkManual);
        break;
    case Menu::ActionAutoTracking:
        m_pLiveViewController->TrackEnable();
        break;
    case Menu::ActionManualTemperatureDisplay:
        if (!m_pThermometry->ToggleManualDisplay())
            ShowRefusal(enumActionType);
        break;
    case Menu::ActionTemperatureInformation:
        if (!m_pThermometry->ToggleTemperatureInfo())
            ShowRefusal(enumActionType);
        break;
    case Menu::ActionCancelAlarm:
        onDetectorSilence();
        break;
    case Menu::ActionAudio:
        // The channel must be set before the talk starts, as StartVoiceTalk is not given it.
        m_pLiveViewController->SetVoiceChannel(static_cast<int>(iVoiceChannel));
        m_pLiveViewController->StartVoiceTalk(true);
        break;
    case Menu::ActionIPTwoWayAudio:
        m_pLiveViewController->StartVoiceTalk(false);
        break;
    case Menu::ActionSound:
        if (m_pLiveViewController->GetPreview()->IsOpenSound())
            CloseLiveSound();
        else
            m_pLiveViewController->OpenSound();
        break;
    case Menu::ActionCameraStatus:
        ShowStreamState();
        break;
    case Menu::ActionRemoteConfiguration:
        ShowStreamConfig();
        break;
    case Menu::ActionVCAConfig:
        ShowStreamVCAConfig();
        break;
    case Menu::ActionSynchronization:
        CheckTime();
        break;
    case Menu::ActionBasicSettings:
        ShowProxyWebConfig();
        break;
    case Menu::ActionAdvancedConfig:
        ShowMoreRemConfig();
        break;
    case Menu::ActionShieldedArea:
        // The flag and the entry change only after the controller has agreed, so on a refusal both
        // still match the picture.
        if (m_pLiveViewController->SetEnableShowShieldedArea(!m_bShieldedAreaShown, ShieldedAreaLayer)) {
            m_bShieldedAreaShown = !m_bShieldedAreaShown;
            m_pLiveViewMenuMgr->SetShieldedAreaState(m_bShieldedAreaShown);
        } else {
            ShowRefusal(enumActionType);
        }
        break;
    case Menu::ActionExhaustGasInfo:
        if (!ShowExhaustGas(!m_bShowExhaustGasInfo))
            ShowRefusal(enumActionType);
        break;
    case Menu::ActionLinkToAccessControlPoint:
        m_pDoors->LinkAccessPoint();
        break;
    default:
        // The lock entries are recognised by the doors object. An action it does not know yields
        // no order, and nothing happens.
        if (const auto order = m_pDoors->LockOrderOf(enumActionType))
            UnlockDoor(order->iLock, order->iCommand);
        break;
    }
}

// Screenshot and start of recording return the controller's own result. Stopping a recording
// returns 1, and so does an action that is not handled here, so 1 alone does not tell that
// something was done.
int CLivePlayWindow::DoLiveViewAction(int iActionType)
{
    if (iActionType == CLiveViewMenuMgr::ActionScreenshot)
        return m_pLiveViewController->Snapshot();
    if (iActionType != CLiveViewMenuMgr::ActionRecording)
        return 1;
    if (!m_pLiveViewController->IsRecord())
        return m_pLiveViewController->StartRecord();
    m_pLiveViewController->StopRecord();
    return 1;
}

void CLivePlayWindow::UpdateAudioChannelCount()
{
    if (const kestro::ICamera* pCamera = GetPreviewCamera())
        m_pLiveViewMenuMgr->SetAudioChannelCount(AudioChannelCount(pCamera->GetDeviceData()));
}

void CLivePlayWindow::StartTwoWayAudio(unsigned uVoiceChannel)
{
    if (GetShownCamera())
        SwitchTalkWithDetection(*m_pLiveViewController, uVoiceChannel, this);
    else
        StopCameraVoiceTalk(); // whatever lies over its camera
}

bool CLivePlayWindow::StopAnyVoiceTalk()
{
    // The window is passed along here, while StopCameraVoiceTalk passes null so as not to wait.
    m_pLiveViewController->StopCurrentVoiceTalk(this);
    return true;
}

bool CLivePlayWindow::StopCameraVoiceTalk()
{
    // Without waiting: this follows an error, after which no end is reported.
    m_pLiveViewController->StopVoiceTalk(GetPreviewCamera(), GetNubraSession(), nullptr);
    // Tells whether there was a camera, not whether a talk was ended.
    return GetPreviewCamera() != nullptr;
}

// False: the stream has none to show. Hiding always succeeds.
bool CLivePlayWindow::ShowExhaustGas(bool bShow)
{
    // The controller is called first in both directions, and its result counts only for showing. A
    // refused show returns before the flag and the menu entry are touched; a refused hide still
    // clears both.
    if (!m_pLiveViewController->SetEnableShowWasteGasInfo(bShow, ExhaustGasLayer) && bShow)
        return false;
    m_bShowExhaustGasInfo = bShow;
    m_pLiveViewMenuMgr->SetExhaustGasInfoState(bShow);
    return true;
}

void CLivePlayWindow::onDetectorSilence()
{
    m_pLiveViewController->ClearAlarm();
}

void CLivePlayWindow::OnLiveViewCheckActionTriggered(CLiveViewMenuMgr::CheckActionType enumCheckActionType,
                                                     bool bChecked)
{
    // Each check entry is first tried as a fire source. One that is none has the mask 0 and ends
    // here without a message, so only a real fire source entry that failed goes on.
    if (ShowFireSource(enumCheckActionType, bChecked) || FireSourceMask(enumCheckActionType) == 0)
        return;
    // The click has already changed the tick, so it is put back: a refused switching on, with
    // bChecked true, is unticked again.
    m_pLiveViewMenuMgr->SetFireSourceChecked(enumCheckActionType, !bChecked);
    ShowRefusal(CLiveViewMenuMgr::ActionFireSourceInformation);
}

bool CLivePlayWindow::ShowFireSource(CLiveViewMenuMgr::CheckActionType enumCheckActionType, bool bShow)
{
    return m_pLiveViewController->SetFirePointInfo(FireSourceMask(enumCheckActionType), bShow);
}

void CLivePlayWindow::ShowRefusal(CLiveViewMenuMgr::LiveViewActionType enumActionType)
{
    // The text of the menu entry names in the message what failed. Without an entry or a camera no
    // message appears.
    const QAction* pEntry = m_pLiveViewMenuMgr->GetAction(enumActionType);
    if (const kestro::ICamera* pCamera = GetPreviewCamera(); pCamera && pEntry)
        ShowFailure(*pCamera, pEntry->text(), this);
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
    // Read before anything is saved, because the choice depends on the old setting. With automatic
    // change off, its entry turns it on and no stream type is set. With it on, any entry turns it
    // off, and only when that is saved is the stream type of the entry set.
    const bool bWasAutomatic = pCamera->GetStreamSettings().bAutoChange;
    const bool bAutomatic = enumActionType == CLiveViewMenuMgr::CheckAutoChangeStreamType && !bWasAutomatic;
    // Chosen a second time, automatic change ends and the main stream takes its place.
    const bool bSaved =
        pCamera->SetAutoStreamChange(bAutomatic) &&
        (bAutomatic || pCamera->SetStreamType(CLiveViewMenuMgr::StreamTypeOfCheckAction(enumActionType)));
    if (bSaved)
        OnStreamTypeSaved(*pCamera);
}

void CLivePlayWindow::OnStreamTypeSaved(const kestro::ICamera& /*camera*/)
{
    // Only the setting has been saved; nothing here restarts the running stream, hence the hint to
    // get it again.
    ShowInformation(Tr("SavingCompleted;GetTheStreamAgainToTakeEffect"), this);
}

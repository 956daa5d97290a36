// What the entries of the playback menu do.

#include "playwindow/common/Notices.h"
#include "playwindow/controller/Playback/Base/PlaybackAbilityManager.h"
#include "playwindow/controller/Playback/BaseCameraWithSearchController.h"
#include "playwindow/controller/Playback/SearchLabelFileController.h"
#include "playwindow/ui/Playback/BasePlaybackDisplayWnd.h"
#include "playwindow/ui/Playback/PlayedCamera.h"
#include "playwindow/ui/Playback/SyncPlaybackController.h"
#include "playwindow/ui/Playback/draw/AbstractDrawDelegate.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"
#include "playwindow/ui/Playback/tags/PlaybackEditTag.h"
#include "playwindow/ui/Playback/tags/TagDialog.h"

#include <KestroGUIToolkit/TagEditDialog.h>

#include <QtGui/QScreen>

#include <algorithm>

using namespace KestroGUIToolkit;

namespace KestroPlayWindow {

namespace {

using enum PlaybackMenuParam::PlaybackActionType;

// Passed as the start time when nothing runs yet and there is no current time to go on from.
constexpr time_t FROM_THE_BEGIN = -1;

// Entries refused with a notice for an audio element; OnBasePlaybackDisplayMenu looks the action
// up here before its switch. The fisheye entry is not among them, as it has its own check and
// message.
constexpr PlaybackMenuParam::PlaybackActionType NEED_A_PICTURE[] = {
    PlaybackActionDigitalZoom,   PlaybackActionAddDefaultTag,          PlaybackActionAddCustomTag,
    PlaybackActionEditTag,       PlaybackActionTemperatureInformation, PlaybackActionScreenshot,
    PlaybackActionPrintSnapshot, PlaybackActionSendCaptureFileEmail,   PlaybackActionCustomCapture};

// Null if the controller is null or not one with a search, or if its label search is of another
// kind. A result also proves that CameraController() is not null, since the controller with a
// search derives from the camera one.
CSearchLabelFileController* TagsOf(QObject* pController)
{
    const auto* pWithSearch = qobject_cast<CBaseCameraWithSearchController*>(pController);
    return pWithSearch ? qobject_cast<CSearchLabelFileController*>(pWithSearch->GetLabelSearchController())
                       : nullptr;
}

} // namespace

// The helpers called from the switch, such as Play and PrintSnapshot, fetch the controller again
// without a null check and rely on the test at the top.
void CBasePlaybackDisplayWnd::OnBasePlaybackDisplayMenu(const PlaybackMenuParam& struPlaybackMenuParam)
{
    if (!CameraController())
        return;
    CBaseCameraPlaybackController& controller = *CameraController();
    const PlaybackMenuParam& choice = struPlaybackMenuParam;
    if (controller.IsAudioElement() && std::ranges::count(NEED_A_PICTURE, choice.enActionType)) {
        ShowInformation(tr("TheOperationIsNotSupportedByTheChannel"), this);
        return;
    }
    switch (choice.enActionType) {
    case PlaybackActionBackPlay:
        PlayBackwards();
        break;
    case PlaybackActionPlay:
        // The question may outlive the controller, so the reference above must not be used after
        // it. Play looks the controller up anew once LeaveSyncIfNeeded says yes.
        if (LeaveSyncIfNeeded())
            Play();
        break;
    case PlaybackActionPause:
        controller.Pause(!controller.IsPause());
        break;
    case PlaybackActionStop:
        controller.StopPlayback(); // the files stay: "Play" begins anew
        break;
    case PlaybackActionFastForward:
        controller.Fast();
        break;
    case PlaybackActionSlowForward:
        controller.Slow();
        break;
    case PlaybackActionSingleFrameReverse:
    case PlaybackActionSingleFrame:
        controller.Frame();
        break;
    case PlaybackActionDigitalZoom:
        // The delegate's own state decides between start and stop, not the menu entry.
        if (IsDrawDelegateActive(CAbstractDrawDelegate::DigitalZoom))
            StopDrawDelegate(CAbstractDrawDelegate::DigitalZoom);
        else
            StartDrawDelegate(CAbstractDrawDelegate::DigitalZoom);
        break;
    case PlaybackActionAddDefaultTag:
        OnAddCustomTag(controller.GetOSDTime(), {});
        break;
    case PlaybackActionAddCustomTag:
        AskForTag();
        break;
    case PlaybackActionEditTag:
        ShowEditTag();
        break;
    case PlaybackActionTranscodingPlayback:
        controller.StartConvertPlayback(choice.iResolution, choice.iBitRate, choice.iFrameRate,
                                        controller.GetOSDTime());
        break;
    case PlaybackActionTemperatureInformation:
        controller.SetThermometricShown(!controller.IsThermometricShown()); // the entry follows
        break;
    case PlaybackActionAccuratePositioning:
        SetPlaybackTime(choice.dtPrecisePosition);
        break;
    case PlaybackActionScreenshot:
        controller.Capture(true, this);
        break;
    case PlaybackActionPrintSnapshot:
        PrintSnapshot();
        break;
    case PlaybackActionSendCaptureFileEmail:
        MailSnapshot();
        break;
    case PlaybackActionCustomCapture:
        controller.CustomNameCapture(this);
        break;
    case PlaybackActionRecording:
        ToggleClip();
        break;
    case PlaybackActionSound:
        if (controller.IsOpenSound())
            controller.CloseSound();
        else
            controller.OpenSound();
        break;
    case PlaybackActionFisheyeExpansion:
        if (controller.IsAudioElement())
            ShowInformation(tr("Kestro_Client.cb5cba5d17ed496fbf0d6bec5715e413.msg"), this);
        else
            emit controller.signalFishEyeTriggered();
        break;
    case PlaybackActionPanoramicView:
        // Asks the controller for the other state, 0 when the view is open and 1 when it is
        // closed. The flag itself is set by the slots connected in SetPlaybackController.
        controller.SetSkyglassState(m_panorama.IsOpen() ? 0 : 1);
        break;
    case PlaybackActionPrivacy:
        TogglePrivacy();
        break;
    default:
        break;
    }
}

// --- steering ---

void CBasePlaybackDisplayWnd::Play()
{
    // The order of the tests matters. Reverse or converted playback is replaced by a forward one
    // at the time shown, and is tested before the pause so that it is not merely resumed. Next a
    // pause is lifted. If nothing plays forward, playback starts at the beginning; what is left is
    // a forward playback already running, which gets Normal().
    CBaseCameraPlaybackController& controller = *CameraController();
    if (controller.IsReversePlaybacking() || controller.IsConvertPlaybacking())
        controller.StartSequencePlayback(controller.GetOSDTime(), true);
    else if (controller.IsPause())
        controller.Pause(false);
    else if (!controller.IsSequencePlaybacking())
        controller.StartSequencePlayback(FROM_THE_BEGIN, true);
    else
        controller.Normal();
}

// Forward playback turns round at the time shown, a paused one resumes, an idle one starts from
// the end, and a reverse one already running gets Normal(). Forward is tested before the pause, so
// that when both hold the playback turns round instead of going on forwards.
void CBasePlaybackDisplayWnd::PlayBackwards()
{
    CBaseCameraPlaybackController& controller = *CameraController();
    if (controller.IsSequencePlaybacking())
        controller.StartReversePlayback(controller.GetOSDTime(), false);
    else if (controller.IsPause())
        controller.Pause(false);
    else if (!controller.IsReversePlaybacking())
        controller.StartReversePlayback(controller.FromTheEnd, false);
    else
        controller.Normal();
}

// The cast goes sideways from QObject to the interface and gives null for an object that is unset,
// gone or of another kind. The result is null as well while no synchronous playback runs, so
// callers need a single test.
ISyncPlaybackController* CBasePlaybackDisplayWnd::RunningSync() const
{
    auto* pSync = dynamic_cast<ISyncPlaybackController*>(m_pSyncController.data());
    return pSync && pSync->IsSyncPlaybacking() ? pSync : nullptr;
}

// False: the user keeps the others in step and this one as it is, or the window has gone.
bool CBasePlaybackDisplayWnd::LeaveSyncIfNeeded()
{
    const kestro::IElement* pElement = CameraController()->GetElement();
    // No question is needed when nothing runs in step, the element is unknown or its access mode
    // is supported.
    if (!RunningSync() || !pElement ||
        CPlaybackAbilityManager::IsSupportedAccessKind(pElement->GetDeviceData().iAccessMode))
        return true;
    // The window can be destroyed while the question is open, so the guard is read before a member
    // is touched again.
    const QPointer<CBasePlaybackDisplayWnd> pThis(this);
    const QString strQuestion =
        tr("SynchronousPlaybackIsNotSupportedByTheCamera") + tr("StopTheSynchronousPlayback");
    if (!CWarningDlg::CheckMessageInfo(tr("Information"), strQuestion, this) || !pThis)
        return false;
    // Looked up again, because the synchronous playback may have ended while the question was
    // open.
    if (ISyncPlaybackController* pSync = RunningSync())
        pSync->StopSyncPlayback();
    // Play uses the controller unchecked, so it must still be there after the dialog and the stop.
    return pThis && CameraController();
}

// An invalid time, such as a default QDateTime, is ignored. A valid one is passed on as whole
// seconds since the epoch, so one hour after it gives 3600.
void CBasePlaybackDisplayWnd::SetPlaybackTime(const QDateTime& dtTime)
{
    if (!dtTime.isValid())
        return;
    if (ISyncPlaybackController* pSync = RunningSync())
        pSync->SetPlaybackTime(dtTime.toSecsSinceEpoch());
    else
        OnSetPlaybackTime(dtTime.toSecsSinceEpoch());
}

// Moves this window's playback alone; the tag dialog comes here directly, past the synchronous
// playback.
void CBasePlaybackDisplayWnd::OnSetPlaybackTime(time_t tmTime)
{
    if (CBaseCameraPlaybackController* pController = CameraController())
        pController->JumpTo(tmTime);
}

// --- privacy ---

bool CBasePlaybackDisplayWnd::IsSupportPlaybackPrivacy() const
{
    // The controller is tested first because PlayedCamera is given a reference to it.
    const auto pCamera = CameraController() ? PlayedCamera(*CameraController()) : nullptr;
    return pCamera && MayPlayUnmasked(*pCamera);
}

// The menu entry holds the state, true meaning masked, so without a menu nothing happens. Lifting
// the masks needs the right, putting them back does not. Starting from true, the entry turns false
// before the start and returns to true if the start is refused.
void CBasePlaybackDisplayWnd::TogglePrivacy()
{
    if (!m_pPlaybackMenu)
        return;
    const bool bWasMasked = m_pPlaybackMenu->GetPrivacyState();
    if (bWasMasked && !IsSupportPlaybackPrivacy()) { // the masks come back without any right
        CWarningDlg::ShowMessageInfo({}, tr("Kestro_Client.cda96963c367406aac62762cb065b984.msg"), this);
        return;
    }
    CBaseCameraPlaybackController& controller = *CameraController();
    m_pPlaybackMenu->SetPrivacyState(!bWasMasked);
    // Every later start goes by the entry's state: it must not outlast a refusal.
    if (!controller.StartSequencePlaybackWithPrivacy(bWasMasked, controller.GetOSDTime()))
        m_pPlaybackMenu->SetPrivacyState(bWasMasked);
}

// --- pictures and clips ---

bool CBasePlaybackDisplayWnd::ToggleClip()
{
    CBaseCameraPlaybackController* pController = CameraController();
    if (!pController)
        return false;
    if (!pController->IsClips())
        return pController->StartClips();
    pController->StopClips();
    return true;
}

void CBasePlaybackDisplayWnd::PrintSnapshot()
{
    CBaseCameraPlaybackController& controller = *CameraController();
    // The path is that of the last snapshot, so after a failed capture the print dialog could get
    // an older picture.
    if (controller.Capture(true, this))
        m_snapshotDialogs.Print(controller.GetElementInfo().strName, controller.GetLastSnapshotPath());
}

// The right to send mails is asked before the capture, so no picture is taken for a user without
// it.
void CBasePlaybackDisplayWnd::MailSnapshot()
{
    CBaseCameraPlaybackController& controller = *CameraController();
    if (!controller.IsPlaybacking())
        return;
    if (!MaySendMails(this, false))
        ShowInformation(tr("UserHasNoPermission"), this);
    else if (controller.Capture(true, nullptr))
        m_snapshotDialogs.Mail(controller.GetElementInfo().strName, controller.GetLastSnapshotPath());
}

// --- tags ---

void CBasePlaybackDisplayWnd::OnAddCustomTag(time_t tmTime, const QString& strName)
{
    if (CSearchLabelFileController* pTags = TagsOf(GetPlaybackController()))
        pTags->InsertLabelFile(tmTime, CameraController()->GetStreamHandle(), strName.toStdString());
}

// Holds the playback still while the user names the tag. It resumes only if it was running before
// and is still paused, so a pause the user had set earlier stays.
void CBasePlaybackDisplayWnd::AskForTag()
{
    const QPointer<CBaseCameraPlaybackController> pController = CameraController();
    if (!TagsOf(pController) || !pController->IsPlaybacking())
        return;
    const bool bWasRunning = pController->IsPlayingNormally();
    if (bWasRunning)
        pController->Pause(true);
    auto* pDialog = new CTagEditDialog(this);
    pDialog->SetTitle(tr("AddCustomTag"));
    // Its text may also mean another time: one hour comes twice a year.
    const std::time_t tmTag = pController->GetOSDTime();
    pDialog->SetTagTime(TagTimeText(tmTag));
    // The lambda keeps the time read when the dialog was set up and drops the first text the
    // dialog hands back.
    connect(pDialog, &CTagEditDialog::SignalSaveInput, this,
            [this, tmTag](const QString&, const QString& strName) { OnAddCustomTag(tmTag, strName); });
    // A controller about to clear closes the dialog as if the user had cancelled it.
    connect(pController, &CBaseCameraPlaybackController::SignalAboutToClear, pDialog, &QDialog::reject);
    RunAndDelete(pDialog);
    // Only local variables are used from here on, since the window and the controller may both
    // have gone while the dialog ran.
    if (bWasRunning && pController && pController->IsPause())
        pController->Pause(false);
}

// The dialog is built at the first use and afterwards only shown and hidden, so its connections
// are made once.
void CBasePlaybackDisplayWnd::ShowEditTag()
{
    if (!m_pEditTag) {
        const auto* pController = qobject_cast<CBaseCameraWithSearchController*>(GetPlaybackController());
        if (!pController)
            return;
        m_pEditTag = new CPlaybackEditTag(pController->GetLabelSearchController(), this);
        m_pEditTag->setModal(true);
        connect(m_pEditTag, &CPlaybackEditTag::SignalSetPlaybackTime, this,
                &CBasePlaybackDisplayWnd::OnSetPlaybackTime);
        connect(pController, &CBaseCameraPlaybackController::SignalAboutToClear, m_pEditTag, &QWidget::hide);
        // The dialog is the context object, so this connection ends with it; otherwise a rebuilt
        // dialog would leave a second one behind.
        if (const QAction* pEntry =
                m_pPlaybackMenu ? m_pPlaybackMenu->GetAction(PlaybackActionEditTag) : nullptr)
            connect(pEntry, &QAction::changed, m_pEditTag, [this] { OnEditTagActionChanged(); });
    }
    // Centres the dialog on the window's screen. A 1920 by 1080 screen at (0, 0) has its centre at
    // (959, 539) and a 400 by 300 dialog at (199, 149), so the dialog moves to (760, 390).
    m_pEditTag->move(screen()->geometry().center() - m_pEditTag->rect().center());
    m_pEditTag->show();
}

// QAction::changed reports changes of other properties too, so the enabled state is asked for
// here.
void CBasePlaybackDisplayWnd::OnEditTagActionChanged()
{
    if (m_pEditTag && m_pPlaybackMenu && !m_pPlaybackMenu->IsActionEnabled(PlaybackActionEditTag))
        m_pEditTag->hide();
}

// Deleting null does nothing and the QPointer turns null by itself, so this may be called
// repeatedly or before a dialog was built.
void CBasePlaybackDisplayWnd::DestroyEditTag()
{
    delete m_pEditTag;
}

} // namespace KestroPlayWindow

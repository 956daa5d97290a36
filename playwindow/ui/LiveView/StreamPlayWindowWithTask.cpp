/*
 * Lets a task's live picture, a task's recordings or an access device's recordings play where the
 * camera's picture would be. Their players, menus and state are kept together in m_pTasks. A start
 * first stops what else plays, and FollowOtherPlay then brings bars, layout and owner in line with
 * the new state. The players report back through signals and one callback, and reports that come
 * after their playback was left are dropped. A task's live view can go on behind its own
 * recordings, so IsLiveViewShown tells which of the two pictures is visible.
 */
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"

#include "playwindow/LiveViewPlugins.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Notices.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"
#include "playwindow/ui/LiveView/cell/CellPlayback.h"
#include "playwindow/ui/LiveView/cell/CellTasks.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include <QtWidgets/QLabel>

using namespace KestroPlayWindow;

namespace {

using Bar = CStreamPlayStateBarSupportTimeSlider;

} // namespace

// Options other than the class keep their defaults. The bar and the connections get pointers into
// m_pTasks, so it has to exist before the body runs.
CStreamPlayWindowWithTask::CStreamPlayWindowWithTask(
    const QList<CLiveViewMenuMgr::LiveViewActionType>& listLiveViewActions,
    const QList<PlaybackMenuParam::PlaybackActionType>& listPlaybackActions,
    CLiveViewControllerPlugin* pLiveViewPlugin, CLiveViewPlaybackPlugin* pPlaybackPlugin, QWidget* pParent,
    bool bSupportInstantPlayback, int iWindowType, bool bInstantPlayback)
    : CLivePlayWindow({staticMetaObject}, listLiveViewActions, listPlaybackActions, pLiveViewPlugin,
                      pPlaybackPlugin, pParent, bSupportInstantPlayback, iWindowType),
      m_pTasks(std::make_unique<CCellTasks>(this, bInstantPlayback))
{
    Overlays().pToolBar->SetTaskMenuManager(&m_pTasks->liveMenu, &m_pTasks->playbackMenu);
    ConnectTasks();
}

// Defaulted here, where CellTasks.h is included, because a unique_ptr needs the complete type to
// delete it.
CStreamPlayWindowWithTask::~CStreamPlayWindowWithTask() = default;

void CStreamPlayWindowWithTask::ConnectTasks()
{
    using Window = CStreamPlayWindowWithTask;
    const auto* pLive = &m_pTasks->liveView;
    connect(pLive, &TaskLiveViewController::signalUpdatePreview, this, &Window::onUpdateTaskPreview);
    connect(pLive, &TaskLiveViewController::signalPlaySucceed, this, &Window::signalPlayResult);
    connect(pLive, &TaskLiveViewController::signalShowErrorInfo, this, &Window::OnShowErrorInfo);
    connect(&m_pTasks->liveMenu, &TaskLiveviewMenuMgr::signalActionTriggered, this,
            &Window::onTaskPreviewMenuTriggered);
    // aboutToHide is sent while the menu is still open. The queued call runs after it has closed,
    // so the bars are no longer held for it.
    if (const QMenu* pDurations = m_pTasks->liveMenu.GetInstantPlaybackMenu())
        connect(pDurations, &QMenu::aboutToHide, this, &Window::UpdateHoverControls, Qt::QueuedConnection);

    using Player = TaskPlaybackController;
    const Player* pPlayer = &m_pTasks->playback;
    const Bar* pBar = Overlays().pToolBar;
    connect(pPlayer, &Player::signalUpdatePlayback, this, &Window::onUpdateTaskPlayback);
    connect(pPlayer, &Player::signalPlaybackFailed, this, &Window::onTaskPlaybackFailed);
    // Only success is passed on directly. A failure goes through onTaskPlaybackFailed, which may
    // return to live view instead of telling the owner.
    connect(pPlayer, &Player::signalPlaybackSucceed, this, [this] { emit signalPlaybackResult(true); });
    connect(pPlayer, &Player::signalSearchFileSucceed, pBar, &Bar::onTaskSearchFileSucceed);
    connect(pPlayer, &Player::signalUpdateTimeBar, pBar, &Bar::OnUpdateTimeSlider);
    connect(pBar, &Bar::signalTaskPlaybackSetTime, pPlayer, &Player::JumpTo);
    connect(&m_pTasks->playbackMenu, &TaskPlaybackMenuMgr::signalActionTriggered, this,
            &Window::onTaskPlaybackMenuTriggered);

    m_pTasks->accessDevice.fnEnded = [this](bool bCompleted) { OnAccessDevicePlaybackEnded(bCompleted); };
    connect(this, &Window::SignalPlayTypeChanged, this, [this](bool bPlayback) {
        if (bPlayback)
            return;
        // Starts the live task that StopOtherPlay laid to rest. The GUID is taken out before the
        // start, because StartTaskLiveView stops what plays and must not find it still waiting.
        if (const std::string strTask = std::exchange(m_pTasks->strRestingTask, {}); !strTask.empty())
            StartTaskLiveView(strTask);
    });
}

// --- in the camera's place ---

bool CStreamPlayWindowWithTask::IsOtherPlaying() const
{
    return m_pTasks->IsPlaying();
}

void CStreamPlayWindowWithTask::StopOtherPlay()
{
    // Only what an owner plays by itself is heard or seen before the live task has gone.
    const CInstantPlaybackDisplayWnd* pDisplay = Playback().pDisplay;
    // A live task rests only if the playback display exists and its controller offers a pause.
    // Otherwise the string is emptied, which also forgets a task that rested earlier.
    const bool bRests = GetPreviewTask() && pDisplay &&
                        pDisplay->Controller()->Offers(PlaybackMenuParam::PlaybackActionPause);
    m_pTasks->strRestingTask = bRests ? GetPreviewTask()->GetGuid() : std::string();
    // Recordings end before the live task, since StopTaskPlayback brings back the live picture and
    // its sound, and these are then stopped in turn.
    if (m_pTasks->bPlaybacking)
        StopTaskPlayback();
    if (m_pTasks->IsPreviewing())
        StopTaskLiveView();
    StopAccessDevicePlayback();
}

QSize CStreamPlayWindowWithTask::OtherPictureSize() const
{
    // Invalid until a size is known, and again once FollowOtherPlay finds nothing playing.
    return m_pTasks->pictureSize;
}

// After each start and end: bars, picture place and owner follow what plays now.
TaskPlaybackMenuMgr& CStreamPlayWindowWithTask::PlaybackMenuOfTask() const
{
    return m_pTasks->playbackMenu;
}

void CStreamPlayWindowWithTask::FollowOtherPlay()
{
    Overlays().bShowTitle = !IsOtherPlaying();
    // The GUID is set only while an access device's recordings play, so these are shown without
    // buttons.
    Overlays().bHasButtons = m_pTasks->strAccessCameraGuid.empty();
    if (!IsOtherPlaying()) {
        m_pTasks->pictureSize = QSize();
        // Painting was off while a decoder drew on the surface. It comes back only if no camera
        // draws there either, or Qt would paint over the camera's picture.
        if (!IsLiveViewWorking())
            VideoSurface().setUpdatesEnabled(true);
    }
    // The bar's type is settled before the layout and the hover controls that depend on it. The
    // owner is told last, when the window is consistent again.
    ShowLiveToolBar();
    UpdateVideoLayout();
    UpdateHoverControls();
    emit SignalOtherPlayChanged();
}

void CStreamPlayWindowWithTask::ShowLiveToolBar()
{
    // Recordings are tested first because the same task may still be live behind them, and then
    // both conditions hold.
    if (m_pTasks->bPlaybacking)
        SetTaskPlaybackToolBar();
    else if (m_pTasks->IsPreviewing())
        SetTaskLiveToolBar();
    else
        CLivePlayWindow::ShowLiveToolBar();
}

void CStreamPlayWindowWithTask::SetTaskLiveToolBar()
{
    m_pTasks->liveMenu.AddCustomAction(m_pCustomActions);
    UpdateToolbarConfig();
    SetToolBarType(Bar::TaskLiveView);
}

void CStreamPlayWindowWithTask::SetTaskPlaybackToolBar()
{
    SetToolBarType(Bar::TaskPlayback);
}

void CStreamPlayWindowWithTask::OnPlaybackRecord(bool bRecord)
{
    CLivePlayWindow::OnPlaybackRecord(bRecord);
    emit signalPlaybackRecordStateChange(bRecord);
}

void CStreamPlayWindowWithTask::SetCustomAction(QAction* pAction)
{
    // The old action is removed before the member changes, or it would stay in the task's menu
    // beside the new one. The new action enters that menu with the next SetTaskLiveToolBar.
    m_pTasks->liveMenu.GetMenu()->removeAction(m_pCustomActions);
    m_pCustomActions = pAction;
    CLivePlayWindow::SetCustomAction(pAction);
}

void CStreamPlayWindowWithTask::OnPlaybackElementRemoved(const std::string& strGuid)
{
    if (m_pTasks->Plays(strGuid))
        StopOtherPlay();
    // Has to follow StopOtherPlay, which may just have put this very GUID to rest. Otherwise the
    // removed task would be started again after playback.
    if (m_pTasks->strRestingTask == strGuid)
        m_pTasks->strRestingTask.clear();
    CLivePlayWindow::OnPlaybackElementRemoved(strGuid);
}

void CStreamPlayWindowWithTask::OnShowMenu(const QPoint& ptShow)
{
    // An entry chosen in the menu may lead to this window being deleted, so it is checked before
    // its controls are updated.
    const QPointer<CStreamPlayWindowWithTask> pThis(this);
    // The playback menu opens only once the recording's picture is shown. Until then a task that
    // is also live still offers its live menu.
    if (m_pTasks->bPlaybacking && !IsLiveViewShown())
        m_pTasks->playbackMenu.PopupMenu(mapToGlobal(ptShow));
    else if (m_pTasks->IsPreviewing())
        m_pTasks->liveMenu.PopupMenu(mapToGlobal(ptShow));
    else
        CLivePlayWindow::OnShowMenu(ptShow);
    if (pThis)
        UpdateHoverControls();
}

bool CStreamPlayWindowWithTask::event(QEvent* pEvent)
{
    // Opening a menu can make the pointer leave the window. The event then goes straight to
    // QFrame, past the base's own handling of it.
    if (pEvent->type() != QEvent::Leave || !m_pTasks->IsMenuOpen())
        return CLivePlayWindow::event(pEvent);
    Overlays().bMouseInside = false; // the bars stay until the menu has closed
    return QFrame::event(pEvent);
}

// --- a task, live ---

bool CStreamPlayWindowWithTask::StartTaskLiveView(const std::string& strTaskGuid)
{
    // Camera, task and access device draw on the same surface, so whatever plays must have stopped
    // before its handle is given away again.
    StopPreviewAndPlayback();
    const bool bStarted = m_pTasks->liveView.StartLiveView(strTaskGuid, VideoSurface().winId());
    // Runs after a failed start too, since the stop above has already changed what plays.
    FollowOtherPlay();
    return bStarted;
}

bool CStreamPlayWindowWithTask::StartTaskLiveViewWithAnalyzeChannel(const std::string& strChannelGuid)
{
    StopPreviewAndPlayback();
    const bool bStarted =
        m_pTasks->liveView.StartLiveViewWithAnalyzeChannel(strChannelGuid, VideoSurface().winId());
    FollowOtherPlay();
    return bStarted;
}

void CStreamPlayWindowWithTask::StopTaskLiveView()
{
    // Cleared before the check, so that the tip of a task that is no longer in preview goes as
    // well.
    ClearEventTip();
    if (!m_pTasks->IsPreviewing())
        return;
    m_pTasks->StopLiveView();
    Overlays().pStateBar->ClearAllStates();
    FollowOtherPlay();
}

void CStreamPlayWindowWithTask::CloseTaskLiveSound()
{
    m_pTasks->liveView.CloseSound();
}

kestro::ITask* CStreamPlayWindowWithTask::GetPreviewTask() const
{
    return m_pTasks->liveView.GetPreviewTask();
}

void CStreamPlayWindowWithTask::onUpdateTaskPreview(const CPreviewObserver::Param& param)
{
    // The result is null without a plugin, for an unknown GUID and for an element that is no task.
    // In each of these cases the report is dropped.
    auto* pTask = LiveViewPlugin()
                      ? dynamic_cast<kestro::ITask*>(LiveViewPlugin()->FindElement(param.strGuid))
                      : nullptr;
    // What a former task's stream had to say comes too late; only its end still matters.
    const bool bCurrent = GetPreviewTask() && GetPreviewTask()->GetGuid() == param.strGuid;
    // If task B has replaced task A, a lost stream of A is ignored but A's STOPPED passes.
    if (!pTask || (!bCurrent && param.iKind != CPreviewObserver::STOPPED))
        return;
    switch (param.iKind) {
    case CPreviewObserver::STARTED:
        SetTaskPreviewStartState(pTask);
        break;
    case CPreviewObserver::STOPPED:
        UpdateHoverControls();
        // Another picture may have taken the surface by the time a former task reports its end,
        // and then painting has to stay off.
        if (!IsOtherPlaying() && !IsLiveViewWorking())
            VideoSurface().setUpdatesEnabled(true);
        update();
        break;
    // Recording and sound share one step because UpdateTaskRecordState reads all states afresh and
    // does not depend on the kind of event.
    case CPreviewObserver::RECORD_STARTED:
    case CPreviewObserver::RECORD_CHANGED:
    case CPreviewObserver::SOUND_OPENED:
    case CPreviewObserver::SOUND_CLOSED:
        UpdateTaskRecordState();
        break;
    case CPreviewObserver::STREAM_CONNECTED:
        VideoSurface().setUpdatesEnabled(false);
        ClearEventTip();
        break;
    case CPreviewObserver::STREAM_LOST:
        ShowTaskPreviewError(pTask, Tr("Reconnecting"), param.iErrorModule, param.iErrorCode);
        break;
    case CPreviewObserver::CONNECT_FAILED:
        ShowTaskPreviewError(pTask, Tr("ConnectingToTheDevice"), param.iErrorModule, param.iErrorCode);
        break;
    default:
        break;
    }
}

void CStreamPlayWindowWithTask::SetTaskPreviewStartState(kestro::ITask* /*pTask*/)
{
    // If the size cannot be read, the former one stays. It must be stored before
    // UpdateVideoLayout, which can learn it through OtherPictureSize.
    if (QSize size; m_pTasks->liveView.GetPreview()->GetPictureSize(size.rwidth(), size.rheight()))
        m_pTasks->pictureSize = size;
    UpdateVideoLayout();
    UpdateHoverControls();
    VideoSurface().setUpdatesEnabled(false); // from now on the decoder draws there
}

void CStreamPlayWindowWithTask::ShowTaskPreviewError(kestro::ITask* pTask, const QString& strState,
                                                     int iModule, int iCode)
{
    const QString strName = pTask ? QString::fromStdString(pTask->GetDisplayName()) + " " : QString();
    const QString strError = ErrorText({iModule, iCode});
    // The tip stands in the task's own window and leaves out its name. The event list gets the
    // name as well, since it is read apart from the picture.
    ShowEventTip(strState + strError);
    KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->ShowEventInformation(
        strName + strState + " " + strError);
    // The surface paints itself again while there is no stream. STREAM_CONNECTED turns this off
    // when the decoder is back.
    VideoSurface().setUpdatesEnabled(true);
}

// Also the sound. The icons tell of the picture that is shown, the menu's entries of the live one.
void CStreamPlayWindowWithTask::UpdateTaskRecordState()
{
    const TaskLiveViewController& live = m_pTasks->liveView;
    const TaskPlaybackController& playback = m_pTasks->playback;
    const auto ShowIcon = [this](int iState, bool bOn) {
        if (bOn)
            Overlays().pStateBar->AddState(iState);
        else
            Overlays().pStateBar->RemoveState(iState);
    };
    // If the live task records while its recordings are shown without being clipped, the icon is
    // off but the live menu's recording entry stays on.
    ShowIcon(CStreamPlayStateBar::ManualRecordState,
             IsLiveViewShown() ? live.IsRecord() : playback.IsClips());
    ShowIcon(CStreamPlayStateBar::VoiceState,
             IsLiveViewShown() ? live.IsOpenSound() : playback.IsOpenSound());
    m_pTasks->liveMenu.SetActionState(TaskMenuRecording, live.IsRecord());
    m_pTasks->liveMenu.SetActionState(TaskMenuSound, live.IsOpenSound());
}

void CStreamPlayWindowWithTask::onTaskPreviewMenuTriggered(TaskLiveviewMenu enMenu)
{
    TaskLiveViewController& liveView = m_pTasks->liveView;
    switch (enMenu) {
    case TaskMenuStopLiveView:
        StopTaskLiveView();
        break;
    case TaskMenuScreenshot:
        liveView.Snapshot();
        break;
    case TaskMenuRecording:
        if (liveView.IsRecord())
            liveView.StopRecord();
        else
            liveView.StartRecord();
        break;
    case TaskMenuSound:
        if (liveView.IsOpenSound())
            CloseTaskLiveSound();
        else
            liveView.OpenSound();
        break;
    default:
        // The remaining entries are lengths of instant playback. SecondsOf gives 0 for an entry
        // that is none of these, and nothing happens.
        if (const int iSeconds = TaskLiveviewMenuMgr::SecondsOf(enMenu))
            StartTaskInstantPlayback(GetPreviewTask(), iSeconds);
        break;
    }
}

// --- a task's recordings ---

bool CStreamPlayWindowWithTask::StartTaskInstantPlayback(kestro::ITask* pTask, int iSeconds)
{
    if (!pTask || !Playback().pDisplay || !Playback().pPlugin)
        return false;
    // If this task already plays, its live view is kept and goes on behind the recordings.
    // Anything else is stopped first.
    if (!m_pTasks->Plays(pTask->GetGuid()))
        StopPreviewAndPlayback();
    // Kept as a negative offset: 30 seconds are stored as -30, and DownloadTaskPlaybackRecord
    // negates it to get 30 back.
    Playback().iOffset = -iSeconds;
    const CCellPlayback::Times times = *Playback().ChooseTimes(std::nullopt);
    // Must be set before the two calls below. FollowOtherPlay chooses the bar by it, and
    // onTaskPlaybackFailed would ignore a refusal signalled during StartPlayback.
    m_pTasks->bPlaybacking = true;
    Overlays().pCenterPlayBtn->hide();
    // The bar gets whole days, so a span from 23:50 to 00:10 gives it two different dates.
    Overlays().pToolBar->SetTimeRange(QDateTime::fromSecsSinceEpoch(times.tmBegin).date(),
                                      QDateTime::fromSecsSinceEpoch(times.tmEnd).date());
    FollowOtherPlay();
    // A refusal is also signalled, which ends the playback.
    const bool bSearches = m_pTasks->playback.StartPlayback(pTask, Playback().pDisplay->winId(),
                                                            times.tmBegin, times.tmEnd, times.tmPosition);
    m_pTasks->ShowPlaybackControls();
    return bSearches;
}

void CStreamPlayWindowWithTask::StopTaskPlayback()
{
    ClearEventTip();
    if (!m_pTasks->bPlaybacking)
        return;
    // The playback is left before the live picture returns. FollowOtherPlay comes last and picks
    // the live bar if the task has kept running behind.
    m_pTasks->LeavePlayback();
    ShowTaskPlayback(false);
    FollowOtherPlay();
}

void CStreamPlayWindowWithTask::DownloadTaskPlaybackRecord(const std::string& strComponent)
{
    // Nothing is downloaded unless a task's playback is running, because the span is taken from
    // that playback.
    const kestro::ITask* pTask = m_pTasks->playback.GetTask();
    if (!m_pTasks->bPlaybacking || !pTask || !Playback().pPlugin)
        return;
    const auto [tmBegin, tmEnd] = m_pTasks->playback.GetMeantSpan(-Playback().iOffset);
    Playback().pDisplay->DownloadTaskVideo(pTask, tmBegin, tmEnd, strComponent, &m_pTasks->playback);
}

void CStreamPlayWindowWithTask::ShowTaskPlayback(bool bShown)
{
    // The two are equal only when the picture is about to change, as with recordings wanted while
    // live view is shown. A repeated call, such as PLAYING after STARTED, leaves an open menu
    // alone.
    if (bShown == IsLiveViewShown())
        CloseMenus();
    // The widget whose picture a decoder draws must not paint itself, so the display's painting is
    // the reverse of its being shown.
    Playback().pDisplay->setUpdatesEnabled(!bShown);
    Overlays().SetLiveShown(!bShown);
    VideoSurface().setVisible(!bShown);
    Playback().SetShown(bShown);
    Playback().pDisplay->SetCaption({});
    RestLiveSound(bShown);
    if (bShown)
        Overlays().pStateBar->AddState(CStreamPlayStateBar::PlaybackState);
    else
        Overlays().pStateBar->RemoveState(CStreamPlayStateBar::PlaybackState);
    // Comes after the switch, because the icons are chosen by IsLiveViewShown.
    UpdateTaskRecordState();
    UpdateHoverControls();
}

// Silences the live task while its recordings are shown and remembers its GUID. On the way back
// the sound opens only if the same task is still live, and the memory is cleared either way. A
// second call with true finds the sound closed and keeps what was remembered.
void CStreamPlayWindowWithTask::RestLiveSound(bool bRest)
{
    TaskLiveViewController& liveView = m_pTasks->liveView;
    if (!GetPreviewTask())
        return;
    if (!bRest && std::exchange(Playback().strRestingSound, {}) == GetPreviewTask()->GetGuid()) {
        liveView.OpenSound();
    } else if (bRest && liveView.IsOpenSound()) {
        Playback().strRestingSound = GetPreviewTask()->GetGuid();
        liveView.CloseSound();
    }
}

void CStreamPlayWindowWithTask::onUpdateTaskPlayback(const CPlaybackObserver::Param& param)
{
    if (!m_pTasks->bPlaybacking)
        return; // it was left before this was reported
    switch (param.iCode) {
    case CPlaybackObserver::STARTED:
    case CPlaybackObserver::PLAYING:
        m_pTasks->liveView.Display(true);
        ShowTaskPlayback(true);
        break;
    case CPlaybackObserver::NEXT_FILE:
        // The end of the file before may have turned the display's painting on, so it is turned
        // off again for the next picture.
        Playback().pDisplay->setUpdatesEnabled(false);
        break;
    case CPlaybackObserver::STOPPED:
    case CPlaybackObserver::COMPLETED:
    case CPlaybackObserver::FAILED:
        // Live view still being shown means that no picture ever came, which counts as a failure
        // unless an abort is under way. The return is needed because the playback may be gone by
        // then and the controls below would belong to nothing.
        if (const PlaybackFacts facts = m_pTasks->playback.Facts();
            IsLiveViewShown() && !facts.bPlaying &&
            !facts.bAborting) { // it has ended before its first picture
            onTaskPlaybackFailed(param.task.strGuid);
            return;
        }
        // After a normal end the display paints again to show the closing text. bPlaybacking stays
        // set here, so the playback's bar remains until it is left.
        Playback().pDisplay->setUpdatesEnabled(true);
        Playback().pDisplay->ShowEnd(param.task.strName, param.iCode);
        break;
    default:
        break;
    }
    m_pTasks->ShowPlaybackControls();
    UpdateTaskRecordState();
}

void CStreamPlayWindowWithTask::onTaskPlaybackMenuTriggered(TaskPlaybackMenu enMenu)
{
    if (enMenu == TaskPlaybackMenuStop && IsLiveViewShown())
        StopTaskPlayback(); // before its first picture: else its buttons would stay over the live one
    else if (enMenu != TaskPlaybackMenuSwitchToLiveView)
        m_pTasks->SteerPlayback(enMenu);
    else if (const kestro::ITask* pTask = m_pTasks->playback.GetTask())
        onTaskPlaybackFailed(pTask->GetGuid(), true);
}

// The GUID is taken by value, because its source may change while the playback is stopped. Without
// m_bReturnToLiveView or bLiveview the owner gets signalPlaybackResult(false), otherwise the task
// goes live again.
void CStreamPlayWindowWithTask::onTaskPlaybackFailed(std::string strTaskGuid, bool bLiveview)
{
    if (!m_pTasks->bPlaybacking)
        return; // whatever plays by now goes on
    StopTaskPlayback();
    // Has to be read between the two steps. StopTaskPlayback has just reopened a resting sound,
    // and StartTaskLiveView stops that stream, so the sound must be opened anew.
    const bool bSounds = m_pTasks->liveView.IsOpenSound();
    if (!m_bReturnToLiveView && !bLiveview)
        emit signalPlaybackResult(false);
    else if (StartTaskLiveView(strTaskGuid) && bSounds)
        m_pTasks->liveView.OpenSound();
}

bool CStreamPlayWindowWithTask::HandlePlaybackToolBarAction(int iAction)
{
    // Only the switch to live view is caught here, and only while a task's recordings play. Other
    // actions go to the base.
    if (iAction != PlaybackMenuParam::PlaybackActionSwitchToLiveView || !m_pTasks->bPlaybacking)
        return CLivePlayWindow::HandlePlaybackToolBarAction(iAction);
    onTaskPlaybackMenuTriggered(TaskPlaybackMenuSwitchToLiveView);
    return true;
}

void CStreamPlayWindowWithTask::StopLiveView()
{
    // Without this a task at rest would start again as soon as the play type changes back to live,
    // although live view was stopped on purpose.
    m_pTasks->strRestingTask.clear();
    CLivePlayWindow::StopLiveView();
}

// --- access devices ---

bool CStreamPlayWindowWithTask::StartAccessDevicePlayback(const kestro::ICamera* pCamera,
                                                          const qint64& llStart, const qint64& llEnd)
{
    StopPreviewAndPlayback();
    if (!m_pTasks->accessDevice.StartPlayback(pCamera, llStart, llEnd, VideoSurface().winId()))
        return false;
    // Set only after the start has succeeded. The GUID marks this kind of playback for
    // FollowOtherPlay, StopAccessDevicePlayback and the lookup at its end.
    m_pTasks->strAccessCameraGuid = pCamera->GetGuid();
    if (unsigned uWidth = 0, uHeight = 0; m_pTasks->accessDevice.GetPictureSize(uWidth, uHeight))
        m_pTasks->pictureSize = QSize(int(uWidth), int(uHeight));
    Overlays().pStateBar->AddState(CStreamPlayStateBar::PlaybackState);
    FollowOtherPlay();
    return true;
}

void CStreamPlayWindowWithTask::StopAccessDevicePlayback()
{
    m_pTasks->accessDevice.StopPlayback();
    // Emptying the GUID lets the rest run only once per playback. It also has to be empty before
    // FollowOtherPlay, which gives the bar its buttons back by it.
    if (std::exchange(m_pTasks->strAccessCameraGuid, {}).empty())
        return;
    Overlays().pStateBar->RemoveState(CStreamPlayStateBar::PlaybackState);
    FollowOtherPlay();
}

void CStreamPlayWindowWithTask::OnAccessDevicePlaybackEnded(bool bCompleted)
{
    // The camera is looked up first, because StopAccessDevicePlayback clears the GUID it is found
    // by.
    kestro::IElement* pElement =
        LiveViewPlugin() ? LiveViewPlugin()->FindElement(m_pTasks->strAccessCameraGuid) : nullptr;
    StopAccessDevicePlayback();
    auto* pCamera = dynamic_cast<kestro::ICamera*>(pElement);
    if (!pCamera)
        return;
    ShowInformationAndEvent(QString::fromStdString(pCamera->GetDisplayName()) + " " +
                                (bCompleted ? Tr("PlaybackCompleted") : Tr("PlaybackFailed")),
                            this);
    if (!m_bReturnToLiveView)
        return;
    // The camera has to be set before GotoLiveView, since this playback was started without
    // setting it there.
    Playback().SetCamera(pCamera);
    GotoLiveView(true);
}

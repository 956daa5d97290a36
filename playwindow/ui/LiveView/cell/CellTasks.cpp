#include "playwindow/ui/LiveView/cell/CellTasks.h"

#include "playwindow/PlayWindowContext.h"

namespace KestroPlayWindow {

namespace {

struct ReportedLook
{
    int iCode;
    TaskPlaybackMenu enMenu;
    bool bSecond;
};

constexpr ReportedLook REPORTED_LOOKS[] = {
    {CPlaybackObserver::PAUSED, TaskPlaybackMenuPause, true},
    {CPlaybackObserver::RESUMED, TaskPlaybackMenuPause, false},
    {CPlaybackObserver::NEXT_FILE, TaskPlaybackMenuPause, false}, // a jump ends the pause
    {CPlaybackObserver::STOPPED, TaskPlaybackMenuPause, false},
    {CPlaybackObserver::CLIP_STARTED, TaskPlaybackMenuRecording, true},
    {CPlaybackObserver::CLIP_STOPPED, TaskPlaybackMenuRecording, false},
    {CPlaybackObserver::SOUND_OPENED, TaskPlaybackMenuSound, true},
    {CPlaybackObserver::SOUND_CLOSED, TaskPlaybackMenuSound, false},
};

} // namespace

CCellTasks::CCellTasks(QWidget* pCell, bool bInstantPlayback)
    : liveView(pCell, CPlayWindowContext::Instance().GetGroupManager()), liveMenu(pCell, bInstantPlayback),
      playback(pCell), playbackMenu(pCell), accessDevice(pCell)
{
}

bool CCellTasks::Plays(const std::string& strGuid) const
{
    const kestro::ITask* pTask = bPlaybacking ? playback.GetTask() : liveView.GetPreviewTask();
    return !strGuid.empty() && strGuid == (pTask ? pTask->GetGuid() : strAccessCameraGuid);
}

bool CCellTasks::IsMenuOpen() const
{
    const QMenu* pDurations = liveMenu.GetInstantPlaybackMenu();
    return liveMenu.GetMenu()->isVisible() || playbackMenu.GetMenu()->isVisible() ||
           (pDurations && pDurations->isVisible());
}

void CCellTasks::StopLiveView()
{
    liveView.StopLiveView();
    liveMenu.GetMenu()->hide();
    if (QMenu* pDurations = liveMenu.GetInstantPlaybackMenu())
        pDurations->hide(); // the toolbar opens it by itself
    liveMenu.SetActionState(TaskMenuRecording, false);
    liveMenu.SetActionState(TaskMenuSound, false);
}

void CCellTasks::LeavePlayback()
{
    bPlaybacking = false;
    playback.StopPlayback();
    playback.DisableParams();
    playbackMenu.GetMenu()->hide();
    for (const TaskPlaybackMenu enMenu :
         {TaskPlaybackMenuPause, TaskPlaybackMenuRecording, TaskPlaybackMenuSound})
        playbackMenu.SetActionState(enMenu, false);
}

void CCellTasks::SteerPlayback(TaskPlaybackMenu enMenu)
{
    switch (enMenu) {
    case TaskPlaybackMenuPause:
        playback.Pause(!playback.IsPause());
        break;
    case TaskPlaybackMenuStop:
        playback.StopPlayback();
        break;
    case TaskPlaybackMenuSlowForward:
        playback.Slow();
        break;
    case TaskPlaybackMenuFastForward:
        playback.Fast();
        break;
    case TaskPlaybackMenuSingleFrame:
        playback.Frame();
        break;
    case TaskPlaybackMenuScreenshot:
        playback.Capture();
        break;
    case TaskPlaybackMenuRecording:
        if (playback.IsClips())
            playback.StopClips();
        else
            playback.StartClips();
        break;
    case TaskPlaybackMenuSound:
        if (playback.IsOpenSound())
            playback.CloseSound();
        else
            playback.OpenSound();
        break;
    default:
        break;
    }
}

void CCellTasks::ShowInPlaybackMenu(int iReportedCode)
{
    for (const ReportedLook& look : REPORTED_LOOKS)
        if (look.iCode == iReportedCode)
            playbackMenu.SetActionState(look.enMenu, look.bSecond);
}

} // namespace KestroPlayWindow

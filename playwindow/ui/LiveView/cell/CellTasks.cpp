/*
 * Lets a cell play tasks, live or recorded, and keeps the task menus matched to the players.
 * SteerPlayback passes a menu choice on to the recorded player, and ShowPlaybackControls reads
 * that player's facts back into the menu. SteerPlayback does not refresh the menu itself.
 * bPlaybacking decides which of the two players answers for the cell, and it outlasts a mere stop
 * of the playback.
 */
#include "playwindow/ui/LiveView/cell/CellTasks.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/PlaybackMenuParam.h"

namespace KestroPlayWindow {

namespace {

using Entry = PlaybackMenuParam::PlaybackActionType;

// What a camera's playback calls the same.
constexpr std::pair<TaskPlaybackMenu, Entry> SAME_ENTRIES[] = {
    {TaskPlaybackMenuStop, Entry::PlaybackActionStop},
    {TaskPlaybackMenuSlowForward, Entry::PlaybackActionSlowForward},
    {TaskPlaybackMenuFastForward, Entry::PlaybackActionFastForward},
    {TaskPlaybackMenuSingleFrame, Entry::PlaybackActionSingleFrame},
    {TaskPlaybackMenuScreenshot, Entry::PlaybackActionScreenshot},
    {TaskPlaybackMenuRecording, Entry::PlaybackActionRecording},
};

} // namespace

CCellTasks::CCellTasks(QWidget* pCell, bool bInstantPlayback)
    : liveView(pCell, CPlayWindowContext::Instance().GetGroupManager()), liveMenu(pCell, bInstantPlayback),
      playback(pCell), playbackMenu(pCell), accessDevice(pCell)
{
}

bool CCellTasks::Plays(const std::string& strGuid) const
{
    // The access device's GUID counts only when the chosen player has no task. It is empty when no
    // such recordings are shown, hence the refusal of an empty argument.
    const kestro::ITask* pTask = bPlaybacking ? playback.GetTask() : liveView.GetPreviewTask();
    return !strGuid.empty() && strGuid == (pTask ? pTask->GetGuid() : strAccessCameraGuid);
}

bool CCellTasks::IsMenuOpen() const
{
    // May be null, so it is tested before each use.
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
    // Both entries are switches that keep their state, so they are reset for the next task.
    liveMenu.SetActionState(TaskMenuRecording, false);
    liveMenu.SetActionState(TaskMenuSound, false);
}

void CCellTasks::LeavePlayback()
{
    // Cleared first, so that the cell no longer counts as playing back while the player is being
    // stopped.
    bPlaybacking = false;
    playback.StopPlayback();
    playback.DisableParams();
    playbackMenu.GetMenu()->hide();
    // Comes last because it reads the player's facts, which must be those after the stop.
    ShowPlaybackControls();
}

void CCellTasks::SteerPlayback(TaskPlaybackMenu enMenu)
{
    switch (enMenu) {
    case TaskPlaybackMenuPause:
        // One entry serves for both: it pauses what moves and plays what stands still. Recording
        // and sound below are switches of the same kind.
        if (IsMoving(playback.Facts()))
            playback.Pause(true);
        else
            playback.Play();
        break;
    case TaskPlaybackMenuStop:
        // bPlaybacking stays true here, so IsPlaying still holds for the stopped cell;
        // LeavePlayback is what ends that.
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

void CCellTasks::ShowPlaybackControls()
{
    const PlaybackFacts facts = playback.Facts();
    const ControlChanges controls = ControlsOf(facts);
    const auto Enable = [&](TaskPlaybackMenu enMenu, bool bEnabled) {
        playbackMenu.GetAction(enMenu)->setEnabled(bEnabled);
    };
    for (const auto& [enMenu, enEntry] : SAME_ENTRIES)
        Enable(enMenu, IsOfferedBy(controls, enEntry));
    Enable(TaskPlaybackMenuSound, OffersSound(facts));
    // The single entry is enabled by whichever action it would carry out now: pausing while the
    // picture moves, otherwise playing.
    Enable(TaskPlaybackMenuPause,
           IsOfferedBy(controls, IsMoving(facts) ? Entry::PlaybackActionPause : Entry::PlaybackActionPlay));
    // Set only for a playback that is enabled and not moving; a disabled player leaves it off.
    playbackMenu.SetActionState(TaskPlaybackMenuPause, facts.bEnabled && !IsMoving(facts));
    playbackMenu.SetActionState(TaskPlaybackMenuRecording, playback.IsClips());
    playbackMenu.SetActionState(TaskPlaybackMenuSound, facts.bSound);
}

} // namespace KestroPlayWindow

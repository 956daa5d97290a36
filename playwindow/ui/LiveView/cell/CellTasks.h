#pragma once
// What a cell plays instead of a camera: a task, live or recorded, or the recordings of an access device. Has
// the players and the task menus, and keeps the menus in line with the players.

#include "playwindow/controller/LiveView/TaskLiveViewController.h"
#include "playwindow/controller/Playback/AccessDevicePlaybackController.h"
#include "playwindow/controller/Playback/TaskPlaybackController.h"
#include "playwindow/ui/LiveView/menu/TaskLiveviewMenuMgr.h"
#include "playwindow/ui/LiveView/menu/TaskPlaybackMenuMgr.h"

namespace KestroPlayWindow {

class CCellTasks
{
public:
    // Must go before the cell's widgets, into which the players draw.
    CCellTasks(QWidget* pCell, bool bInstantPlayback);

    TaskLiveViewController liveView;
    TaskLiveviewMenuMgr liveMenu;
    TaskPlaybackController playback;
    TaskPlaybackMenuMgr playbackMenu;
    AccessDevicePlaybackController accessDevice;

    bool bPlaybacking = false;       // from the search until the cell leaves it, also when stopped
    std::string strRestingTask;      // whose live view comes back after what an owner has played
    std::string strAccessCameraGuid; // whose recordings are shown; else empty
    QSize pictureSize;               // of what plays, once it is known

    bool IsPreviewing() const { return liveView.GetPreviewTask() != nullptr; }
    bool IsPlaying() const { return IsPreviewing() || bPlaybacking || !strAccessCameraGuid.empty(); }
    bool Plays(const std::string& strGuid) const;
    bool IsMenuOpen() const;

    void StopLiveView();
    void LeavePlayback(); // nothing starts it again
    void SteerPlayback(TaskPlaybackMenu enMenu);
    void ShowPlaybackControls(); // as the player is now
};

} // namespace KestroPlayWindow

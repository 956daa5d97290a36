#pragma once
// The menu of a cell that plays a task's recordings.

#include "playwindow/ui/LiveView/menu/TaskMenuBase.h"

enum TaskPlaybackMenu : int {
    TaskPlaybackMenuPause = 0,
    TaskPlaybackMenuStop = 1,
    TaskPlaybackMenuSlowForward = 2,
    TaskPlaybackMenuFastForward = 3,
    TaskPlaybackMenuSingleFrame = 4,
    TaskPlaybackMenuScreenshot = 5,
    TaskPlaybackMenuRecording = 6,
    TaskPlaybackMenuSound = 7,
    TaskPlaybackMenuSwitchToLiveView = 8
};
Q_DECLARE_METATYPE(TaskPlaybackMenu)

class TaskPlaybackMenuMgr : public TaskMenuBase
{
    Q_OBJECT
public:
    using TaskMenu = TaskPlaybackMenu;

    explicit TaskPlaybackMenuMgr(QWidget* pParent);

signals:
    void signalActionTriggered(TaskPlaybackMenu enMenu);

private:
    void EmitTriggered(int iEntry) override { emit signalActionTriggered(TaskMenu(iEntry)); }
};

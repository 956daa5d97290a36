#pragma once
// The menu of a cell that shows a task's live picture.

#include "playwindow/ui/LiveView/menu/TaskMenuBase.h"

enum TaskLiveviewMenu : int {
    TaskMenuStopLiveView = 0,
    TaskMenuScreenshot = 1,
    TaskMenuRecording = 2,
    TaskMenuSound = 3,
    TaskMenuInstantPlayback = 4, // opens the durations
    TaskMenuInstantPlayback30s = 6,
    TaskMenuInstantPlayback1m = 7,
    TaskMenuInstantPlayback3m = 8,
    TaskMenuInstantPlayback5m = 9,
    TaskMenuInstantPlayback8m = 10,
    TaskMenuInstantPlayback10m = 11
};
Q_DECLARE_METATYPE(TaskLiveviewMenu)

class TaskLiveviewMenuMgr : public TaskMenuBase
{
    Q_OBJECT
public:
    using TaskMenu = TaskLiveviewMenu;

    TaskLiveviewMenuMgr(QWidget* pParent, bool bInstantPlayback);

    static int SecondsOf(TaskMenu enMenu);                                   // 0: the entry is no duration
    QMenu* GetInstantPlaybackMenu() const { return m_pInstantPlaybackMenu; } // null without that entry

signals:
    void signalActionTriggered(TaskLiveviewMenu enMenu);

private slots:
    void onInstantBtnClicked();

private:
    void EmitTriggered(int iEntry) override { emit signalActionTriggered(TaskMenu(iEntry)); }

    KestroGUIToolkit::CMenu* m_pInstantPlaybackMenu = nullptr;
};

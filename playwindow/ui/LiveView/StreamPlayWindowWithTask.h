#pragma once
// The cell of a live-view page: a live play window that stands among its like.

#include "playwindow/ui/LiveView/LivePlayWindow.h"

class CStreamPlayWindowWithTask : public CLivePlayWindow
{
    Q_OBJECT
public:
    // Offers the listed entries. The two flags belong to instant playback.
    CStreamPlayWindowWithTask(
        const QList<CLiveViewMenuMgr::LiveViewActionType>& listLiveViewActions,
        const QList<KestroPlayWindow::PlaybackMenuParam::PlaybackActionType>& listPlaybackActions,
        CLiveViewControllerPlugin* pLiveViewPlugin, CLiveViewPlaybackPlugin* pPlaybackPlugin,
        QWidget* pParent, bool bSupportInstantPlayback, int iWindowType, bool bInstantPlayback);
};

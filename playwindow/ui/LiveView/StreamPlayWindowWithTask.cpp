#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"

using namespace KestroPlayWindow;

CStreamPlayWindowWithTask::CStreamPlayWindowWithTask(
    const QList<CLiveViewMenuMgr::LiveViewActionType>& listLiveViewActions,
    const QList<PlaybackMenuParam::PlaybackActionType>& listPlaybackActions,
    CLiveViewControllerPlugin* pLiveViewPlugin, CLiveViewPlaybackPlugin* pPlaybackPlugin, QWidget* pParent,
    bool bSupportInstantPlayback, int iWindowType, bool /*bInstantPlayback*/)
    : CLivePlayWindow({staticMetaObject}, listLiveViewActions, listPlaybackActions, pLiveViewPlugin,
                      pPlaybackPlugin, pParent, bSupportInstantPlayback, iWindowType)
{
}

#pragma once
// What the playback menu consists of, in the order of its entries.

#include "playwindow/common/ActionLook.h"
#include "playwindow/common/PlaybackMenuParam.h"

#include <span>

namespace KestroPlayWindow {

struct PlaybackMenuRow
{
    int iGroup; // a separator stands between groups
    PlaybackMenuParam::PlaybackActionType enType;
    const char* szText;
    int iIcon; // 0: none
    bool bEnabled = false;
    PlaybackMenuParam::PlaybackActionType enHolder = PlaybackMenuParam::PlaybackActionNone; // of its submenu
};

struct PlaybackStateRow
{
    PlaybackMenuParam::PlaybackActionType enType;
    ActionLook on;
    ActionLook off;
    bool bToolTip; // the tip repeats the text
};

std::span<const PlaybackMenuRow> PlaybackMenuRows();
const PlaybackStateRow* PlaybackStateRowOf(PlaybackMenuParam::PlaybackActionType enType);

} // namespace KestroPlayWindow

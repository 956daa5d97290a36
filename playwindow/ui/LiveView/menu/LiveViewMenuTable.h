#pragma once
// What the live-view menu consists of, in the order of its entries.

#include "playwindow/common/ActionLook.h"
#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"

#include <span>

// Entries that stand together; a separator ends a group that holds anything.
struct LiveViewMenuRow
{
    int iGroup;
    ILiveViewMenu::LiveViewActionType enType;
    const char* szText;
    int iIcon; // 0: none
    bool bEnabled;
    bool bInMenu = true;       // else it is built for the toolbar or joins the menu later
    bool bEndsWithLine = true; // counts for the group's separator
};

struct LiveViewSubMenuRow
{
    ILiveViewMenu::LiveViewActionType enHolder;
    ILiveViewMenu::LiveViewActionType enType;
    const char* szText;
    int iIcon = 0;
    const char* szSuffix = "";
};

struct LiveViewCheckRow
{
    ILiveViewMenu::LiveViewActionType enHolder;
    CLiveViewMenuMgr::CheckActionType enType;
    const char* szText;
    const char* szCloudText = nullptr; // for cameras reached through the consumer cloud
    bool bHiddenForCloud = false;
};

struct LiveViewStateRow
{
    ILiveViewMenu::LiveViewActionType enType;
    ActionLook on;
    ActionLook off;
};

std::span<const LiveViewMenuRow> LiveViewMenuRows();
std::span<const LiveViewSubMenuRow> LiveViewSubMenuRows();
std::span<const LiveViewCheckRow> LiveViewCheckRows();
const LiveViewStateRow* LiveViewStateRowOf(ILiveViewMenu::LiveViewActionType enType);

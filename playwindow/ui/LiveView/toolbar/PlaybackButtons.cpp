#include "playwindow/ui/LiveView/toolbar/PlaybackButtons.h"

#include "playwindow/common/ActionLook.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

#include <kestro/kestro.h>

#include <vector>

using KestroGUIToolkit::CAction;

namespace KestroPlayWindow {

namespace {

using enum PlaybackMenuParam::PlaybackActionType;

constexpr int PLAYBACK_BUTTON_SIZE = 25;
constexpr int LIVE_VIEW_ICON = 206;

struct Button
{
    PlaybackMenuParam::PlaybackActionType enType;
    int iIcon;
    bool bReverse = false;
    bool bPlayControl = false;
};

// From left to right.
constexpr Button STEERING[] = {
    {PlaybackActionBackPlay, 198, true, true},
    {PlaybackActionPlay, 199, false, true},
    {PlaybackActionPause, 200},
    {PlaybackActionStop, 201},
    {PlaybackActionSlowForward, 203, false, true},
    {PlaybackActionFastForward, 202, false, true},
    {PlaybackActionSingleFrame, 204},
    {PlaybackActionSingleFrameReverse, 205, true},
};

// The client's configuration numbers these from 8 on, and lists them at its positions 8 to 14.
constexpr int FIRST_TOOL = 8;
constexpr int LAST_TOOL_POSITION = 14;
constexpr Button TOOLS[] = {{PlaybackActionScreenshot, 177},
                            {PlaybackActionRecording, 178},
                            {PlaybackActionDigitalZoom, 172},
                            {PlaybackActionDownload, 180}};

// Each with whether it shows.
std::vector<std::pair<Button, bool>> ConfiguredTools(const kestro::ToolbarStruct& struToolbar)
{
    std::vector<std::pair<Button, bool>> vecTools;
    for (int i = FIRST_TOOL; i <= LAST_TOOL_POSITION; ++i) {
        const int iItem = struToolbar.aiItem[i];
        if (iItem >= FIRST_TOOL && iItem < FIRST_TOOL + std::ssize(TOOLS))
            vecTools.emplace_back(TOOLS[iItem - FIRST_TOOL], struToolbar.abShow[i]);
    }
    return vecTools;
}

} // namespace

void CPlaybackButtons::Create(const CPlaybackMenuManager* pMenu, const kestro::ToolbarStruct& struToolbar)
{
    if (!pMenu)
        return;
    for (const Button& button : STEERING)
        Create(*pMenu, button.enType, button.iIcon);
    Create(*pMenu, PlaybackActionSwitchToLiveView, LIVE_VIEW_ICON);
    for (const auto& [button, bShown] : ConfiguredTools(struToolbar)) {
        if (bShown)
            Create(*pMenu, button.enType, button.iIcon);
        else if (auto gone = m_mapButtons.extract(button.enType))
            delete gone.mapped();
    }
}

void CPlaybackButtons::Create(const CPlaybackMenuManager& menu, PlaybackMenuParam::PlaybackActionType enType,
                              int iIcon)
{
    auto* pAction = Has(enType) ? nullptr : qobject_cast<CAction*>(menu.GetAction(enType));
    if (!pAction)
        return;
    auto* pButton = new QToolButton(m_pToolBar);
    pButton->setFixedSize(PLAYBACK_BUTTON_SIZE, PLAYBACK_BUTTON_SIZE);
    pButton->installEventFilter(m_pToolBar);
    pAction->setLinkButtonIcon(CachedIcon(iIcon));
    pAction->SetLinkButton(pButton);
    m_mapButtons[enType] = pButton;
}

bool CPlaybackButtons::Has(PlaybackMenuParam::PlaybackActionType enType) const
{
    return m_mapButtons.contains(enType);
}

void CPlaybackButtons::HideActions()
{
    for (const auto& [enType, pButton] : m_mapButtons)
        if (QAction* pAction = CAction::OfLinkButton(pButton))
            pAction->setVisible(false);
}

void CPlaybackButtons::Append(Side& side, PlaybackMenuParam::PlaybackActionType enType, bool bVisible) const
{
    QToolButton* pButton = Has(enType) ? m_mapButtons.at(enType) : nullptr;
    QAction* pAction = pButton ? CAction::OfLinkButton(pButton) : nullptr;
    if (!pAction || side.listWidgets.contains(pButton))
        return;
    side.listWidgets.append(pButton);
    side.listActions.append(pAction);
    pAction->setVisible(bVisible);
}

CPlaybackButtons::Side CPlaybackButtons::Steering(bool bReverseEnabled, bool bHidePlayControls) const
{
    Side side;
    for (const Button& button : STEERING)
        if (bReverseEnabled || !button.bReverse)
            Append(side, button.enType, !(bHidePlayControls && button.bPlayControl));
    return side;
}

CPlaybackButtons::Side CPlaybackButtons::Tools(const CPlaybackMenuManager* pMenu,
                                               const kestro::ToolbarStruct& struToolbar) const
{
    Side side;
    for (const auto& [button, bShown] : ConfiguredTools(struToolbar)) {
        if (bShown)
            Append(side, button.enType, true);
        else if (QAction* pAction = pMenu ? pMenu->GetAction(button.enType) : nullptr)
            pAction->setVisible(true); // keeps to the menu
    }
    Append(side, PlaybackActionSwitchToLiveView, true);
    return side;
}

} // namespace KestroPlayWindow

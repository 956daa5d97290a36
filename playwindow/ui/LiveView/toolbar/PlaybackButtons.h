#pragma once
// The buttons of a cell's toolbar that stand for entries of the playback menu.

#include "playwindow/common/PlaybackMenuParam.h"

#include <QtCore/QList>

#include <map>

class QAction;
class QToolButton;
class QWidget;

namespace kestro {
struct ToolbarStruct;
}

namespace KestroPlayWindow {

class CPlaybackMenuManager;

class CPlaybackButtons
{
public:
    struct Side
    {
        QList<QWidget*> listWidgets;
        QList<QAction*> listActions;
    };

    // The buttons are children of the toolbar, which filters their events.
    explicit CPlaybackButtons(QWidget* pToolBar) : m_pToolBar(pToolBar) {}

    // Makes those that are missing and deletes those that the configuration no longer shows.
    void Create(const CPlaybackMenuManager* pMenu, const kestro::ToolbarStruct& struToolbar);
    bool Has(PlaybackMenuParam::PlaybackActionType enType) const;
    void HideActions();

    // Both show the entries of what they list.
    Side Steering(bool bReverseEnabled, bool bHidePlayControls) const;
    Side Tools(const CPlaybackMenuManager* pMenu, const kestro::ToolbarStruct& struToolbar) const;

private:
    void Create(const CPlaybackMenuManager& menu, PlaybackMenuParam::PlaybackActionType enType, int iIcon);
    void Append(Side& side, PlaybackMenuParam::PlaybackActionType enType, bool bVisible) const;

    QWidget* const m_pToolBar;
    std::map<PlaybackMenuParam::PlaybackActionType, QToolButton*> m_mapButtons;
};

} // namespace KestroPlayWindow

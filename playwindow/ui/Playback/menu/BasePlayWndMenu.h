#pragma once
// What a display needs of the right-click menu in front of it.

#include <KestroGUIToolkit/Menus.h>

namespace KestroPlayWindow {

class CBasePlayWndMenu : public KestroGUIToolkit::CMenu
{
    Q_OBJECT
public:
    using CMenu::CMenu;

    virtual void SetDigitalZoomState(bool bOpen) = 0;

    // Returns when the menu has closed, with the chosen action or null.
    QAction* PopupMenu(const QPoint& ptGlobal) { return exec(ptGlobal); }

    void AddSeparatorIfNeeded()
    {
        if (!actions().isEmpty() && !actions().constLast()->isSeparator())
            addSeparator();
    }
};

} // namespace KestroPlayWindow

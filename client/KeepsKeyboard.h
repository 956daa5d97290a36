#pragma once
// When what had a window's keyboard is hidden, disabled or gone, Qt gives it to the next or the first button,
// and a Space would press what nobody chose. So a window asks this when it is activated, and in its
// focusNextPrevChild.

#include <QtWidgets/QWidget>

// True: the window has taken the keyboard itself.
inline bool KeepsKeyboard(QWidget& window)
{
    const QWidget* const pLast = window.focusWidget();
    if (pLast && pLast->isVisible() && pLast->isEnabled())
        return false;
    window.setFocus();
    return true;
}

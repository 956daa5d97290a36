#pragma once
// When what had a window's keyboard is hidden, disabled or gone, Qt gives it to the next or the first button,
// and a Space would press what nobody chose. So a window asks this when it is activated, and in its
// focusNextPrevChild.

#include <QtWidgets/QWidget>

// True: what holds it has taken the keyboard, such as the picture, or else the window.
inline bool KeepsKeyboard(QWidget& window)
{
    const auto CanHave = [](const QWidget* pWidget) { return pWidget->isVisible() && pWidget->isEnabled(); };
    QWidget* pNext = window.focusWidget();
    if (!pNext)
        window.setFocus(); // a Tab goes on from there
    if (!pNext || CanHave(pNext))
        return false;
    while (pNext && !(CanHave(pNext) && pNext->focusPolicy() & Qt::ClickFocus))
        pNext = pNext == &window ? nullptr : pNext->parentWidget();
    (pNext ? pNext : &window)->setFocus();
    return true;
}

#pragma once

#include <QtTest/QtTest>
#include <QtWidgets/QMenu>

#include <algorithm>

// Neither the entry nor a submenu on the way to it is grey or hidden.
inline bool CanChoose(const QAction& entry)
{
    const QList<QWidget*> places = entry.associatedWidgets();
    return entry.isEnabled() && entry.isVisible() &&
           (places.isEmpty() || std::any_of(places.begin(), places.end(), [](const QWidget* pPlace) {
                const auto* const pMenu = qobject_cast<const QMenu*>(pPlace);
                return !pMenu || CanChoose(*pMenu->menuAction());
            }));
}

// As a user's click. QAction::trigger also works on an entry that he cannot choose.
inline void ChooseEntry(QAction* pEntry)
{
    QVERIFY2(CanChoose(*pEntry), qPrintable("\"" + pEntry->text() + "\" is grey or hidden"));
    pEntry->trigger();
}

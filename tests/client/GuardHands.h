#pragma once
// What a guard sees of the client and does with it, by the texts on the screen. Each waits until it can.

#include "client/LiveView/CameraTree.h"

#include <QtTest/QtTest>
#include <QtWidgets/QtWidgets>

#include <optional>

namespace guard {

constexpr int PATIENCE_MS = 60'000; // for a machine that is busy and a program that is sanitized

template <class Condition>
bool Soon(const Condition& condition)
{
    bool bHolds = false; // once is enough, and the condition may do something
    return QTest::qWaitFor([&] { return bHolds = bHolds || condition(); }, PATIENCE_MS);
}

template <class Widget>
QList<Widget*> Seen(const QWidget& parent)
{
    QList<Widget*> lstSeen;
    std::ranges::copy_if(parent.findChildren<Widget*>(), std::back_inserter(lstSeen), &QWidget::isVisible);
    return lstSeen;
}

inline bool Says(const QWidget& parent, const QString& strPattern)
{
    return std::ranges::any_of(Seen<QLabel>(parent),
                               [&](QLabel* p) { return p->text().contains(QRegExp(strPattern)); });
}

// On the screen, for a picture is a window of its own. The client's own look has a few hundred colours.
inline bool ShowsPicture(const QWidget& widget)
{
    const QPoint pt = widget.mapToGlobal({});
    const QImage picture =
        widget.screen()->grabWindow(0, pt.x(), pt.y(), widget.width(), widget.height()).toImage();
    QSet<QRgb> setColors;
    for (int i = 0; i < picture.width() * picture.height(); i += 3)
        setColors.insert(picture.pixel(i % picture.width(), i / picture.width()));
    return setColors.size() > 1000;
}

// By its text, tip or name.
inline bool Press(const QWidget& parent, const QString& strButton)
{
    return Soon([&] {
        for (QAbstractButton* p : Seen<QAbstractButton>(parent)) {
            if (p->isEnabled() && QStringList{p->text(), p->toolTip(), p->objectName()}.contains(strButton)) {
                QTest::mouseClick(p, Qt::LeftButton);
                return true;
            }
        }
        return false;
    });
}

// Scrolls to it, and gives its middle in the tree's viewport.
inline QPoint FindRow(CameraTree& tree, const QString& strName)
{
    const QModelIndex row = tree.model()
                                ->match(tree.model()->index(0, 0), Qt::DisplayRole, strName, -1,
                                        Qt::MatchExactly | Qt::MatchRecursive)
                                .last(); // an area may be called like its camera
    tree.scrollTo(row);
    return tree.visualRect(row).center();
}

inline void DoubleClickRow(const QWidget& parent, const QString& strName)
{
    auto* pTree = parent.findChild<CameraTree*>();
    const QPoint pt = FindRow(*pTree, strName);
    QTest::mouseClick(pTree->viewport(), Qt::LeftButton, {}, pt);
    QTest::mouseDClick(pTree->viewport(), Qt::LeftButton, {}, pt);
}

// In the open menu and those that follow from it. They are closed when an entry is not offered.
inline bool ChooseInOpenMenu(const QStringList& lstEntries)
{
    for (const QString& strEntry : lstEntries) {
        auto* pMenu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
        const QList<QAction*> lstActions = pMenu ? pMenu->actions() : QList<QAction*>();
        const auto it = std::ranges::find_if(lstActions, [&](const QAction* p) {
            return p->isVisible() && p->isEnabled() && p->text().startsWith(strEntry);
        });
        if (it == lstActions.end()) {
            while (QWidget* pOpen = QApplication::activePopupWidget())
                pOpen->close();
            return false;
        }
        pMenu->setActiveAction(*it); // opens its own menu, if it has one
        if (!(*it)->menu())
            QTest::keyClick(pMenu, Qt::Key_Return);
    }
    return true;
}

// From the right-click menu of that point or of the middle, by the beginnings of the entries' texts.
inline bool Choose(QWidget& cell, const QStringList& lstEntries, std::optional<QPoint> pt = {})
{
    bool bChosen = false;
    QTimer look; // the click may return only when the menu has closed
    look.callOnTimeout([&] {
        if (QApplication::activePopupWidget())
            bChosen = ChooseInOpenMenu(lstEntries);
    });
    look.start();
    return Soon([&] {
        QGuiApplication::sync(); // the last menu has left the screen
        if (!bChosen && !QApplication::activePopupWidget())
            QTest::mouseClick(cell.window()->windowHandle(), Qt::RightButton, {},
                              cell.mapTo(cell.window(), pt.value_or(cell.rect().center())));
        return bChosen;
    });
}

} // namespace guard

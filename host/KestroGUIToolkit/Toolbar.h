#pragma once
// The bar of small buttons at the bottom of a play window. What doesn't fit moves into a menu behind "»".

#include <QtCore/QPointer>
#include <QtWidgets/QAction>
#include <QtWidgets/QFrame>
#include <QtWidgets/QMenu>
#include <QtWidgets/QToolButton>

#include <array>

namespace KestroGUIToolkit {

class CPlayWndToolBar : public QFrame
{
    Q_OBJECT
public:
    explicit CPlayWndToolBar(QWidget* pParent = nullptr);

    // Side 0 is the left one, side 1 the right one; each call gives the side's whole list, in order.
    void AddWidgets(int iSide, const QList<QWidget*>& listWidgets);
    void DeleteWidgets(const QList<QWidget*>& listWidgets);

    // The actions that stand for the sides' widgets, position by position, once these don't fit.
    void AddActions(const QList<QAction*>& listLeft, const QList<QAction*>& listRight);
    void DeleteActions(const QList<QAction*>& listActions);

    void LayoutAll();

    // True while the mouse is in the menu of what doesn't fit, or one of the bar's pop-ups is open.
    bool IsMouseInExtendedArea() const;

    // Set by a bar that opens a pop-up of its own, cleared when that closes.
    bool bPopupOpen = false;

signals:
    void signalHideToolBar();
    void signalHideToolBarAndTopWidget();

protected:
    bool event(QEvent* pEvent) override;

private:
    struct Side
    {
        QList<QPointer<QWidget>> listWidgets;
        QList<QPointer<QAction>> listActions;
    };
    static QAction* ActionAt(const Side& side, int iPosition);

    std::array<Side, 2> m_arySides;
    QToolButton* m_pExtensionButton;
    QMenu* m_pExtensionMenu;
};

} // namespace KestroGUIToolkit

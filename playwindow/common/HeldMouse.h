#pragma once
// What the mouse holds down: a direction, a drawn frame, a dragged view. There is one mouse, so it is one
// thing in the whole client. Its release often goes elsewhere, to a menu or a dialog that has opened, or
// comes too late, when the widget has moved, changed or gone. So whoever begins something with a press holds
// it here, and is told when no release of it can come any more.

#include <Fundra/Singleton.h>

#include <QtCore/QObject>
#include <QtCore/QPointer>
#include <QtCore/QRect>
#include <QtCore/QTimer>
#include <QtWidgets/QWidget>

#include <functional>

class QDrag;

namespace KestroPlayWindow {

class CHeldMouse : public QObject, public Fundra::CSingleton<CHeldMouse>
{
    Q_OBJECT
public:
    // From a press on the widget until its release. The function is called instead of the release, if that is
    // lost, and ends what was begun without finishing it. What was held before is lost.
    void Hold(QWidget* pWidget, std::function<void()> lost, Qt::MouseButton enButton = Qt::LeftButton);
    // For the release, and for an owner that ends by itself. False: the widget holds nothing by that button,
    // and a release on it belongs to no press.
    bool Release(const QWidget* pWidget, Qt::MouseButton enButton = Qt::LeftButton);
    // For an owner whose widget will show something else.
    void Lose(const QWidget* pWidget);
    bool IsHeldBy(const QWidget* pWidget) const { return pWidget && m_pWidget == pWidget; }

    // Until the button is up, also when the drag itself never hears of that.
    void Drag(QDrag& drag);
    bool IsDragging() const { return m_bDragging; } // until its event loop has returned

    static QRect PlaceOnScreen(const QWidget& widget);

protected:
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

private:
    friend class Fundra::CSingleton<CHeldMouse>;
    CHeldMouse();

    bool IsInReach() const;
    void Look();
    void Forget();
    void Lose();

    QPointer<QWidget> m_pWidget;
    Qt::MouseButton m_enButton = Qt::NoButton;
    QRect m_rcWidget; // on the screen, at the press
    std::function<void()> m_lost;
    QTimer m_look; // for what no event tells
    bool m_bDragging = false;
};

} // namespace KestroPlayWindow

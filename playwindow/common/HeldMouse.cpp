#include "playwindow/common/HeldMouse.h"

#include <QtGui/QDrag>
#include <QtGui/QMouseEvent>
#include <QtGui/QPainter>
#include <QtGui/QWindow>
#include <QtWidgets/QApplication>

#include <utility>

namespace KestroPlayWindow {

namespace {

constexpr int LOOK_MS = 100;

// Before a release elsewhere Qt makes a move to that place. A drag that begins in this move holds up the
// release, and hears only of what the mouse does next, with no button held.
class DragEnd : public QObject
{
    bool eventFilter(QObject*, QEvent* pEvent) override
    {
        const auto* const pMouse = dynamic_cast<QMouseEvent*>(pEvent);
        if (pEvent->type() == QEvent::MouseButtonRelease)
            qApp->removeEventFilter(this); // moves over what the drop opens must not cancel it
        else if (pEvent->type() == QEvent::WindowBlocked || // which will not hear of the release
                 (pMouse && !(pMouse->buttons() & ~pMouse->button())))
            QDrag::cancel();
        return false;
    }
};

// KDE's Wayland desktop tells a client of a release only over one of its own windows. What is dragged is one,
// but follows the mouse late: so it has a wide edge that nobody sees.
void ReachAround(QDrag& drag)
{
    constexpr int EDGE = 400;
    const QPixmap label = drag.pixmap();
    QPixmap pixmap(label.size() + QSize(2 * EDGE, 2 * EDGE) * label.devicePixelRatio());
    pixmap.setDevicePixelRatio(label.devicePixelRatio());
    pixmap.fill(Qt::transparent);
    QPainter(&pixmap).drawPixmap(EDGE, EDGE, label);
    drag.setPixmap(pixmap);
    drag.setHotSpot(drag.hotSpot() + QPoint(EDGE, EDGE));
}

} // namespace

CHeldMouse::CHeldMouse()
{
    connect(&m_look, &QTimer::timeout, this, &CHeldMouse::Look);
}

QRect CHeldMouse::PlaceOnScreen(const QWidget& widget)
{
    return {widget.mapToGlobal({}), widget.size()};
}

void CHeldMouse::Hold(QWidget* pWidget, std::function<void()> lost, Qt::MouseButton enButton)
{
    Lose();
    m_pWidget = pWidget;
    m_enButton = enButton;
    m_rcWidget = PlaceOnScreen(*pWidget);
    m_lost = std::move(lost);
    m_look.start(LOOK_MS);
    qApp->installEventFilter(this);
}

bool CHeldMouse::Release(const QWidget* pWidget, Qt::MouseButton enButton)
{
    if (!IsHeldBy(pWidget) || enButton != m_enButton)
        return false;
    Forget();
    return true;
}

void CHeldMouse::Lose(const QWidget* pWidget)
{
    if (IsHeldBy(pWidget))
        Lose();
}

void CHeldMouse::Drag(QDrag& drag)
{
    DragEnd end;
    qApp->installEventFilter(&end);
    // Again once the drag has begun: it lets no move pass to those that were there before.
    QTimer::singleShot(0, &end, [&end] { qApp->installEventFilter(&end); });
    ReachAround(drag);
    m_bDragging = true;
    drag.exec(Qt::MoveAction);
    m_bDragging = false;
}

void CHeldMouse::Forget()
{
    m_look.stop();
    qApp->removeEventFilter(this);
    m_lost = nullptr;
    m_pWidget = nullptr;
}

void CHeldMouse::Lose()
{
    const auto lost = m_pWidget ? m_lost : nullptr; // whoever deletes a widget ends what it holds
    Forget();
    if (lost)
        lost();
}

bool CHeldMouse::IsInReach() const
{
    const auto covers = [this](const QWidget* pOther) { return pOther && pOther != m_pWidget->window(); };
    if (!m_pWidget || !m_pWidget->isVisible() || !m_pWidget->isEnabled() ||
        covers(QApplication::activePopupWidget()) || covers(QApplication::activeModalWidget()))
        return false;
    const QWindow* const pWindow = m_pWidget->window()->windowHandle(); // null inside a graphics view
    return (!pWindow || pWindow->isExposed()) && PlaceOnScreen(*m_pWidget) == m_rcWidget;
}

void CHeldMouse::Look()
{
    if (IsInReach() && (QGuiApplication::mouseButtons() & m_enButton))
        m_look.start(LOOK_MS);
    else
        Lose();
}

bool CHeldMouse::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    switch (pEvent->type()) {
    case QEvent::MouseMove:
    case QEvent::MouseButtonRelease: {
        // Before a widget takes it for a part of what was begun elsewhere.
        const auto* const pMouse = static_cast<QMouseEvent*>(pEvent);
        const bool bUnheld = pEvent->type() == QEvent::MouseMove && !(pMouse->buttons() & m_enButton);
        if (pWatched->isWidgetType() && (bUnheld || !IsInReach()))
            Lose();
        break;
    }
    case QEvent::Show: // perhaps of a menu or a dialog, which counts only when it has been shown
    case QEvent::Hide:
        if (pWatched->isWidgetType())
            m_look.start(0);
        break;
    default:
        break;
    }
    return false;
}

} // namespace KestroPlayWindow

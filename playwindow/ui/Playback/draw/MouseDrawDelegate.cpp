#include "playwindow/ui/Playback/draw/MouseDrawDelegate.h"

#include "playwindow/common/HeldMouse.h"

#include <QtGui/QMouseEvent>
#include <QtWidgets/QWidget>

#include <algorithm>
#include <utility>

namespace KestroPlayWindow {

bool CMouseDrawDelegate::StartDraw(QWidget* pWidget)
{
    if (!pWidget)
        return false;
    m_pWidget = pWidget;
    pWidget->installEventFilter(this);
    emit SignalDigitalZoomChanged(true);
    return true;
}

void CMouseDrawDelegate::StopDraw()
{
    if (!IsActive())
        return;
    CancelDrag();
    m_pWidget->setCursor(Qt::ArrowCursor);
    m_pWidget->removeEventFilter(this);
    m_pWidget = nullptr;
    ShowWholePicture();
    emit SignalDigitalZoomChanged(false);
    ResetDraw();
}

void CMouseDrawDelegate::CancelDrag()
{
    if (std::exchange(m_ptPress, std::nullopt))
        Cancel();
}

bool CMouseDrawDelegate::IsActive() const
{
    return m_pWidget;
}

QWidget* CMouseDrawDelegate::Widget() const
{
    return m_pWidget;
}

bool CMouseDrawDelegate::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    if (pWatched != m_pWidget)
        return false;
    const auto mouse = [pEvent] { return static_cast<const QMouseEvent*>(pEvent); };
    switch (pEvent->type()) {
    case QEvent::MouseButtonPress:
        if (mouse()->buttons() == Qt::LeftButton) {
            CHeldMouse::Instance().Hold(m_pWidget, [this] { CancelDrag(); });
            Press(m_ptPress.emplace(mouse()->localPos()));
        }
        break;
    case QEvent::MouseMove:
        if (m_ptPress)
            Drag(*m_ptPress, mouse()->localPos());
        break;
    case QEvent::MouseButtonRelease:
        if (m_ptPress && CHeldMouse::Instance().Release(m_pWidget, mouse()->button()))
            Release(*std::exchange(m_ptPress, std::nullopt), mouse()->localPos());
        break;
    case QEvent::Leave:
        m_pWidget->setCursor(Qt::ArrowCursor);
        break;
    default:
        Watch(*pEvent);
    }
    return false;
}

bool CMouseDrawDelegate::GoesBack(const QPointF& ptPress, const QPointF& ptRelease)
{
    return ptRelease.x() <= ptPress.x() || ptRelease.y() < ptPress.y();
}

void CMouseDrawDelegate::DrawOutline(HDC hDC, const std::vector<Avlume::SharpPoint>& vecPoints)
{
    MoveToEx(hDC, vecPoints.back().x, vecPoints.back().y, nullptr);
    for (const Avlume::SharpPoint& pt : vecPoints)
        LineTo(hDC, pt.x, pt.y);
}

QPointF CMouseDrawDelegate::FractionOf(const QPointF& ptPixel) const
{
    return {ptPixel.x() / std::max(1, m_pWidget->width()), ptPixel.y() / std::max(1, m_pWidget->height())};
}

QPointF CMouseDrawDelegate::FractionInside(const QPointF& ptPixel) const
{
    const QPointF pt = FractionOf(ptPixel);
    return {std::clamp(pt.x(), 0.0, 1.0), std::clamp(pt.y(), 0.0, 1.0)};
}

Avlume::SharpPoint CMouseDrawDelegate::PixelOf(const QPointF& ptFraction) const
{
    // Through float, which forgets the error of the division: a whole pixel stays that pixel.
    return {int(float(ptFraction.x() * m_pWidget->width())),
            int(float(ptFraction.y() * m_pWidget->height()))};
}

} // namespace KestroPlayWindow

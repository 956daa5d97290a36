/*
 * Shows one view of the circular frame and, if it is a Ptz view, lets the mouse turn and zoom it.
 * Mouse handlers and the window change m_motion through Steer on the GUI thread; Steer copies the
 * new position into m_projection under the mutex, and ShowFrame picks it up with the next frame on
 * the frames' thread. The pixel table is kept between frames and computed again only when
 * projection or sizes have changed.
 */
#include "orbiscope/FisheyeView.h"

#include "Avlume/VideoSurface.h"

#include <QtGui/QMouseEvent>
#include <QtWidgets/QApplication>

#include <cmath>

namespace orbiscope {

namespace {

host::PixelMap TableOf(const Projection& projection, const QSize& size, const QImage& circle)
{
    return {size, circle.size(), host::PixelMap::Outside::BlackOfCircle, projection.LookupFor(size)};
}

} // namespace

FisheyeView::FisheyeView(QWidget* pParent) : QWidget(pParent)
{
    // Hidden explicitly, so that showing the parent does not show it too. Qt's own painting is off
    // because the surface draws in this native window.
    hide();
    m_pSurface = Avlume::VideoSurface::Create(winId());
    setUpdatesEnabled(false);
}

FisheyeView::~FisheyeView() = default;

void FisheyeView::SetProjection(const Projection& projection)
{
    m_motion = ViewMotion(projection.mount, projection.position);
    const std::lock_guard lock(m_mutex);
    m_projection = {projection.kind, projection.mount, m_motion.Position()};
}

Projection FisheyeView::GetProjection() const
{
    const std::lock_guard lock(m_mutex);
    return m_projection;
}

void FisheyeView::Steer(const std::function<void(ViewMotion&)>& change)
{
    if (!Turns())
        return;
    change(m_motion);
    {
        const std::lock_guard lock(m_mutex);
        m_projection.position = m_motion.Position();
    }
    // Sent after the lock is released: a listener that calls GetProjection would otherwise lock
    // the mutex twice.
    emit signalSteered();
}

void FisheyeView::ShowFrame(const QImage& circle)
{
    if (!m_pSurface->WantsPicture())
        return;
    const Projection projection = GetProjection();
    const QSize size = m_pSurface->PictureSize();
    if (size.isEmpty())
        return;
    if (projection != m_tableProjection || !m_table.Fits(size, circle.size())) {
        m_table = TableOf(projection, size, circle);
        m_tableProjection = projection;
        ++m_iTables;
    }
    m_pSurface->Show(m_table.Apply(circle));
}

QImage FisheyeView::Render(const QImage& circle, const QSize& size) const
{
    // Uses a table of its own, as m_table belongs to the frames' thread.
    return TableOf(GetProjection(), size, circle).Apply(circle);
}

QImage FisheyeView::LastFrame() const
{
    return m_pSurface->LastFrame();
}

void FisheyeView::mousePressEvent(QMouseEvent* pEvent)
{
    m_ulPressTime = pEvent->timestamp();
    if (pEvent->button() == Qt::LeftButton)
        m_ptDrag = pEvent->pos();
    emit signalPressed();
}

// The picture follows the hand.
void FisheyeView::mouseMoveEvent(QMouseEvent* pEvent)
{
    if (!(pEvent->buttons() & Qt::LeftButton))
        m_ptDrag.reset(); // a menu or a dialog has taken the release
    if (!m_ptDrag)
        return;
    const QPointF way = pEvent->pos() - std::exchange(*m_ptDrag, pEvent->pos());
    // In a view of 600 by 400 with 60 degrees across, a drag of 100 pixels to the right takes 10
    // degrees off the pan.
    const QPointF degrees = way * GetProjection().WidthDegrees() / std::max(width(), height());
    Steer([&](ViewMotion& motion) {
        const WndCtrlParam from = motion.Position();
        motion.SetPosition({from.fPan - float(degrees.x()), from.fTilt - float(degrees.y()), from.fZoom});
    });
}

void FisheyeView::mouseReleaseEvent(QMouseEvent* pEvent)
{
    if (pEvent->button() == Qt::LeftButton)
        m_ptDrag.reset();
}

// Qt reports the second press only here, so m_ulPressTime is still that of the first.
void FisheyeView::mouseDoubleClickEvent(QMouseEvent* pEvent)
{
    // Qt takes any two presses for it, also when the first has chosen a layout from the list over this view.
    const bool bBothHere = pEvent->timestamp() - m_ulPressTime <= ulong(QApplication::doubleClickInterval());
    if (pEvent->button() == Qt::LeftButton && bBothHere)
        emit signalDoubleClicked();
}

void FisheyeView::wheelEvent(QWheelEvent* pEvent)
{
    constexpr float notchZoom = 1.15F;
    // One notch makes 1.0; from zoom 2 it gives 2.3, and one back from there returns to 2.
    const float notches = float(pEvent->angleDelta().y()) / float(QWheelEvent::DefaultDeltasPerStep);
    Steer([&](ViewMotion& motion) {
        const WndCtrlParam from = motion.Position();
        motion.SetPosition({from.fPan, from.fTilt, from.fZoom * std::pow(notchZoom, notches)});
    });
}

} // namespace orbiscope

#include "playwindow/ui/Playback/draw/DigitalZoomDelegate.h"

#include <QtGui/QWheelEvent>
#include <QtWidgets/QWidget>

#include <algorithm>
#include <cmath>
#include <utility>

namespace KestroPlayWindow {

namespace {

constexpr COLORREF BAND_COLOR = 0xA8A8AC;
constexpr float TOO_SMALL = 32; // pixels of the unzoomed picture

} // namespace

void CDigitalZoomDelegate::ResetDraw()
{
    SetBand({});
    m_region.reset();
}

void CDigitalZoomDelegate::SetBand(std::vector<Avlume::SharpPoint> vecCorners)
{
    const std::lock_guard lock(m_mutex);
    m_vecBand = std::move(vecCorners);
}

void CDigitalZoomDelegate::DrawOnDC(long, HDC hDC)
{
    const std::lock_guard lock(m_mutex);
    if (m_vecBand.empty())
        return;
    const Avlume::SharpPoint from = m_vecBand[0];
    const Avlume::SharpPoint to = m_vecBand[1];
    const HPEN hPen = CreatePen(PS_SOLID, 1, BAND_COLOR);
    SelectObject(hDC, hPen);
    DrawOutline(hDC, {from, {from.x, to.y}, to, {to.x, from.y}});
    DeleteObject(hPen);
}

void CDigitalZoomDelegate::Drag(const QPointF& ptPress, const QPointF& ptNow)
{
    const QRect rcWidget = Widget()->rect();
    const Avlume::SharpPoint end = PixelOf(FractionInside(ptNow));
    Avlume::Sharp band;
    band.iType = Avlume::Sharp::RECTANGLE;
    band.uColor = BAND_COLOR;
    band.vecPoints = {PixelOf(FractionOf(ptPress)),
                      {std::min(end.x, rcWidget.right()), std::min(end.y, rcWidget.bottom())}};
    SetBand(band.vecPoints);
    emit SignalDrawDigitalZoom({band});
}

void CDigitalZoomDelegate::Release(const QPointF& ptPress, const QPointF& ptRelease)
{
    if (GoesBack(ptPress, ptRelease)) {
        m_region.reset();
        ShowWholePicture();
    } else {
        const ZoomRegion view = m_region.value_or(ZoomRegion());
        const QPointF ptFrom = FractionOf(ptPress);
        const QPointF ptTo = FractionInside(ptRelease);
        ZoomTo({std::lerp(view.dLeft, view.dRight, ptFrom.x()),
                std::lerp(view.dTop, view.dBottom, ptFrom.y()), std::lerp(view.dLeft, view.dRight, ptTo.x()),
                std::lerp(view.dTop, view.dBottom, ptTo.y())});
    }
    Cancel(); // only the frame
}

void CDigitalZoomDelegate::Cancel()
{
    SetBand({});
    emit SignalDrawDigitalZoom({});
}

void CDigitalZoomDelegate::Watch(const QEvent& event)
{
    if (event.type() == QEvent::Enter)
        Widget()->setCursor({QPixmap(":/Kestro/PTZ/Images/Public/Component/PTZ/EZoom.png"), 11, 11});
    else if (event.type() == QEvent::Wheel)
        Wheel(static_cast<const QWheelEvent&>(event));
}

void CDigitalZoomDelegate::Wheel(const QWheelEvent& event)
{
    const QPoint pt = event.position().toPoint();
    const QRect rcWidget = Widget()->rect();
    const int iDelta = event.angleDelta().y();
    if (iDelta == 0 || !rcWidget.contains(pt) || (iDelta < 0 && !m_region))
        return;
    ZoomRegion region = m_region.value_or(ZoomRegion());
    if (iDelta > 0)
        region.StepIn(pt, rcWidget);
    else
        region.StepOut(pt, rcWidget);
    ZoomTo(region);
}

void CDigitalZoomDelegate::ZoomTo(const ZoomRegion& region)
{
    if (float((region.dRight - region.dLeft) * Widget()->width()) <= TOO_SMALL ||
        float((region.dBottom - region.dTop) * Widget()->height()) <= TOO_SMALL)
        return;
    m_region = region;
    emit SignalDigitalZoomRegion(float(region.dLeft), float(region.dTop), float(region.dRight),
                                 float(region.dBottom));
}

} // namespace KestroPlayWindow

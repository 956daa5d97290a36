#include "playwindow/common/ZoomRegion.h"

#include <algorithm>

namespace {

constexpr double SMALLEST_SIDE = 4; // pixels on the screen
constexpr double STEP = 1.0 / 50;
constexpr double EDGE = 0.001;

// One axis of the region; the two never mix.
struct Span
{
    double dLow;
    double dHigh;

    double Length() const { return dHigh - dLow; }

    Span Part(double dFrom, double dLength, double dSmallest) const
    {
        const double dLow2 = std::min(dLow + Length() * dFrom, 1 - dSmallest);
        return {dLow2, dLow2 + std::max(Length() * dLength, dSmallest)};
    }

    Span Narrowed(double dAnchor) const
    {
        return {dLow + dAnchor * STEP * Length(), dHigh - (1 - dAnchor) * STEP * Length()};
    }

    Span Widened(double dAnchor) const
    {
        const double dLow2 = dLow - dAnchor * STEP * Length();
        const double dHigh2 = dHigh + (1 - dAnchor) * STEP * Length();
        return {dLow2 < EDGE ? 0 : dLow2, dHigh2 > 1 - EDGE ? 1 : dHigh2};
    }

    bool TouchesEdge() const { return dLow < EDGE || dHigh > 1 - EDGE; }

    // From where the span grows once the region touches an edge: away from the edge, else by its own place.
    double EdgeAnchor() const
    {
        if (dLow < EDGE)
            return 0;
        return dHigh > 1 - EDGE ? 1 : dLow / dHigh;
    }
};

double Fraction(int iPosition, int iStart, int iLength)
{
    return double(iPosition - iStart) / iLength;
}

} // namespace

bool ZoomRegion::ZoomTo(const QRect& rcDrawn, const QRect& rcVideo)
{
    const double dWidth = rcVideo.width();
    const double dHeight = rcVideo.height();
    if ((dRight - dLeft) * dWidth < SMALLEST_SIDE || (dBottom - dTop) * dHeight < SMALLEST_SIDE)
        return false;
    const Span x = Span{dLeft, dRight}.Part(Fraction(rcDrawn.x(), rcVideo.x(), rcVideo.width()),
                                            rcDrawn.width() / dWidth, SMALLEST_SIDE / dWidth);
    const Span y = Span{dTop, dBottom}.Part(Fraction(rcDrawn.y(), rcVideo.y(), rcVideo.height()),
                                            rcDrawn.height() / dHeight, SMALLEST_SIDE / dHeight);
    *this = {x.dLow, y.dLow, x.dHigh, y.dHigh};
    return true;
}

void ZoomRegion::StepIn(const QPoint& pt, const QRect& rcVideo)
{
    const Span x = Span{dLeft, dRight}.Narrowed(Fraction(pt.x(), rcVideo.x(), rcVideo.width()));
    const Span y = Span{dTop, dBottom}.Narrowed(Fraction(pt.y(), rcVideo.y(), rcVideo.height()));
    if (x.Length() * rcVideo.width() >= SMALLEST_SIDE && y.Length() * rcVideo.height() >= SMALLEST_SIDE)
        *this = {x.dLow, y.dLow, x.dHigh, y.dHigh};
}

void ZoomRegion::StepOut(const QPoint& pt, const QRect& rcVideo)
{
    const Span x{dLeft, dRight};
    const Span y{dTop, dBottom};
    const bool bEdge = x.TouchesEdge() || y.TouchesEdge();
    const Span x2 = x.Widened(bEdge ? x.EdgeAnchor() : Fraction(pt.x(), rcVideo.x(), rcVideo.width()));
    const Span y2 = y.Widened(bEdge ? y.EdgeAnchor() : Fraction(pt.y(), rcVideo.y(), rcVideo.height()));
    *this = {x2.dLow, y2.dLow, x2.dHigh, y2.dHigh};
}

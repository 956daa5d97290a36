#pragma once
// The part of the picture that digital zoom shows, in fractions of the whole.

#include <QtCore/QRect>

struct ZoomRegion
{
    double dLeft = 0;
    double dTop = 0;
    double dRight = 1;
    double dBottom = 1;

    // Shows what a rectangle holds that was drawn on the present view; no side gets smaller than 4 pixels.
    // False: the view is as small as it may be.
    bool ZoomTo(const QRect& rcDrawn, const QRect& rcVideo);

    // One step around a point that stays where it is.
    void StepIn(const QPoint& pt, const QRect& rcVideo);
    void StepOut(const QPoint& pt, const QRect& rcVideo);
};

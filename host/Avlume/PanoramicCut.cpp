/*
 * Maps a view's pan, tilt and zoom to a rectangle of the wide picture; PanoramicCut relies on
 * limits that Bounded sets.
 */
#include "Avlume/PanoramicCut.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Avlume {

namespace {

constexpr float Turn = 2 * std::numbers::pi_v<float>;
constexpr float PictureHeight = 2.2F; // radians
constexpr float WidestCut = 0.45F;    // of the picture, in both directions
constexpr float MaxZoom = 8;

} // namespace

PTZInfo Bounded(const PTZInfo& view)
{
    const float zoom = std::clamp(view.fZoom, 1.F, MaxZoom);
    // Keeps the cut within the picture's height: at zoom 1, 2.2 * 0.55 / 2 = 0.605 radians either
    // way.
    const float maxTilt = PictureHeight * (1 - WidestCut / zoom) / 2;
    return {std::remainder(view.fPan, Turn), std::clamp(view.fTilt, -maxTilt, maxTilt), zoom};
}

QRectF PanoramicCut(const PTZInfo& view, const QRectF& part)
{
    const double side = WidestCut / view.fZoom;
    const double left = 0.5 + view.fPan / Turn + (part.x() - 0.5) * side;
    const double top = 0.5 + view.fTilt / PictureHeight + (part.y() - 0.5) * side;
    // Only the left edge wraps round, so -0.1 becomes 0.9.
    return {left - std::floor(left), top, part.width() * side, part.height() * side};
}

} // namespace Avlume

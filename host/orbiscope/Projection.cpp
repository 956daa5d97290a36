/*
 * Computes which point of the circular picture belongs to each point of a view. LookupFor builds a
 * ray from the view's shape and zoom, tilts it, pans it and has the lens model turn it into a
 * picture point. Bounded and FirstPosition supply positions within the limits of the mounting.
 */
#include "orbiscope/Projection.h"

#include "site/picture/FisheyeLens.h"

#include <QtCore/QtMath>

#include <algorithm>

namespace orbiscope {

namespace {

using host::Ray;

constexpr double WidestView = 70;     // degrees
constexpr double PanoramaHeight = 80; // degrees
constexpr float WallPan = 60;
constexpr float MaxTilt = 45;
constexpr float MaxZoom = 8;

// Degrees below the horizon at which a mounting looks.
double RestTilt(MountType::Type mount)
{
    return mount == MountType::Ceiling ? 45 : mount == MountType::Floor ? -45 : 0;
}

// Since y points down, a positive angle lowers the view: the ray (0, 0, 1) tilted by 90 degrees
// becomes (0, 1, 0).
Ray Tilted(const Ray& ray, double degrees)
{
    const double angle = qDegreesToRadians(degrees);
    return {ray.x, ray.y * std::cos(angle) + ray.z * std::sin(angle),
            ray.z * std::cos(angle) - ray.y * std::sin(angle)};
}

Ray Panned(const Ray& ray, double degrees)
{
    const double angle = qDegreesToRadians(degrees);
    return {ray.x * std::cos(angle) + ray.z * std::sin(angle), ray.y,
            ray.z * std::cos(angle) - ray.x * std::sin(angle)};
}

// The ray is the viewer's: its z runs along the ground.
QPointF Look(const Ray& ray, double pan, double tilt, MountType::Type mount)
{
    // Tilt has to come before pan, so that pan turns about the vertical axis of the room and the
    // horizon stays level. The switch then exchanges axes: under a ceiling, straight down becomes
    // the lens axis.
    const Ray room = Panned(Tilted(ray, tilt + RestTilt(mount)), pan);
    switch (mount) {
    case MountType::Ceiling:
        return host::PointOfRay({room.x, -room.z, room.y});
    case MountType::Floor:
        return host::PointOfRay({room.x, room.z, -room.y});
    default:
        return host::PointOfRay(room);
    }
}

} // namespace

double Projection::WidthDegrees() const
{
    return WidestView / position.fZoom;
}

host::PixelMap::Lookup Projection::LookupFor(const QSize& size) const
{
    const double longer = std::max(size.width(), size.height());
    const double shorter = std::min(size.width(), size.height());
    // The projection is captured by value, so the lookup stays valid after this object has changed
    // or gone.
    return [*this, size, longer, shorter](const QPointF& point) {
        const QPointF part = point - QPointF(0.5, 0.5);
        const QPointF pixel(part.x() * size.width(), part.y() * size.height());
        if (kind == ViewKind::Circle)
            return pixel / shorter + QPointF(0.5, 0.5);
        if (kind == ViewKind::Ptz) {
            // Zoom lengthens the focal distance: 640 pixels give about 457 at zoom 1 and 914 at
            // zoom 2.
            const double focal = longer / 2 / std::tan(qDegreesToRadians(WidestView / 2)) * position.fZoom;
            return Look({pixel.x(), pixel.y(), focal}, position.fPan, position.fTilt, mount);
        }
        const double span = kind == ViewKind::WholePanorama && PanGoesRound(mount) ? 360 : 180;
        const double height = std::min(span * size.height() / size.width(), PanoramaHeight);
        return Look({}, part.x() * span, part.y() * height, mount);
    };
}

bool PanGoesRound(MountType::Type mount)
{
    return mount != MountType::Wall;
}

WndCtrlParam Bounded(const WndCtrlParam& position, MountType::Type mount)
{
    if (!std::isfinite(position.fPan + position.fTilt + position.fZoom))
        return {0, 0, 1};
    // The remainder brings pan into -180 to 180, so 190 becomes -170.
    return {PanGoesRound(mount) ? std::remainder(position.fPan, 360.F)
                                : std::clamp(position.fPan, -WallPan, WallPan),
            std::clamp(position.fTilt, -MaxTilt, MaxTilt), std::clamp(position.fZoom, 1.F, MaxZoom)};
}

WndCtrlParam FirstPosition(int iView, int iViews, MountType::Type mount)
{
    // Each view gets the middle of its share: four views on a wall look at -45, -15, 15 and 45
    // degrees.
    const float span = PanGoesRound(mount) ? 360 : 2 * WallPan;
    const float zoom = iViews > 4 ? 1.5F : 1;
    return Bounded({span * ((float(iView) + 0.5F) / float(iViews) - 0.5F), 0, zoom}, mount);
}

} // namespace orbiscope

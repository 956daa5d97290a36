#pragma once
// A lens that sees half of all directions and fills a square picture with an equidistant circle: a point lies
// as far from the middle as its ray turns from the axis.

#include <QtCore/QPointF>

#include <cmath>
#include <numbers>

namespace host {

// To the right, down, and along the lens's axis; of any length.
struct Ray
{
    double x = 0;
    double y = 0;
    double z = 1;
};

// In fractions of the picture; what lies behind the lens falls outside the circle.
inline QPointF PointOfRay(const Ray& ray)
{
    const double aside = std::hypot(ray.x, ray.y);
    const double scale = aside > 0 ? std::atan2(aside, ray.z) / std::numbers::pi / aside : 0;
    return {0.5 + ray.x * scale, 0.5 + ray.y * scale};
}

inline Ray RayOfPoint(const QPointF& point)
{
    const double x = point.x() - 0.5;
    const double y = point.y() - 0.5;
    const double radius = std::hypot(x, y);
    const double angle = radius * std::numbers::pi;
    const double scale = radius > 0 ? std::sin(angle) / radius : 0;
    return {x * scale, y * scale, std::cos(angle)};
}

} // namespace host

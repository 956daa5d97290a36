#pragma once
// The places that the site's cameras look at, and how a camera projects them.

#include <QtCore/QPointF>
#include <QtCore/QRectF>
#include <QtCore/QSizeF>

namespace host {

enum class Place {
    Gate,
    BackGate,
    CarPark,
    Ramp,
    Yard,
    StaffEntrance,
    Doorstep,
    Lobby,
    Corridor,
    Dock,
    Warehouse
};

// A camera's eye: turns metres in front of it into points of a picture of 1600 x 900.
struct Eye
{
    static constexpr double Width = 1600;
    static constexpr double Height = 900;
    static constexpr double Focal = 1520;

    double dHorizon = 324; // from the picture's top
    double dHeight = 3.2;  // above the ground, in metres

    static Eye Of(Place place) { return place == Place::Doorstep ? Eye{430, 1.55} : Eye{}; }

    QPointF Point(double dRight, double dUp, double dAway) const
    {
        return {Width / 2 + Focal * dRight / dAway, dHorizon + Focal * (dHeight - dUp) / dAway};
    }

    // The outline of something that stands there and is this large.
    QRectF Upright(double dRight, double dAway, const QSizeF& metres) const
    {
        return {Point(dRight - metres.width() / 2, metres.height(), dAway),
                Point(dRight + metres.width() / 2, 0, dAway)};
    }
};

} // namespace host

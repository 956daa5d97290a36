#pragma once
// Draws what stands in front of a camera, in metres: to the right, up, and away from it.

#include "site/Place.h"

#include <QtGui/QColor>
#include <QtGui/QPainter>

#include <array>

namespace host {

inline constexpr QColor OutdoorHaze(150, 152, 160);

QColor Mix(const QColor& from, const QColor& to, double part);
QColor Shade(const QColor& color, double factor); // darker below 1, lighter above

class Canvas
{
public:
    // The extent is what the camera can ever see, in the picture's points.
    // What is far away takes on the haze's colour.
    Canvas(QPainter& painter, const Eye& eye, const QRectF& extent, const QColor& haze, double dClearMetres);

    QPainter& Painter() { return m_painter; }
    QPointF At(double x, double y, double z) const;
    const QRectF& Extent() const { return m_extent; }

    void Sky(const QColor& top, const QColor& horizon);
    void Ground(const QColor& near);

    void Floor(double x1, double x2, double z1, double z2, const QColor& color);
    void Front(double x1, double x2, double y1, double y2, double z, const QColor& color); // faces the camera
    void Side(double x, double y1, double y2, double z1, double z2, const QColor& color); // runs away from it
    void Ceiling(double x1, double x2, double y, double z1, double z2, const QColor& color);
    void Box(double x1, double x2, double y1, double y2, double z1, double z2, const QColor& color);
    void Rod(double x1, double y1, double x2, double y2, double z, double dThickness, const QColor& color);

    void Glow(double x, double y, double z, double dRadius, const QColor& color); // light in the air
    void Pool(double x, double z, double dRadius, const QColor& color); // light, or shadow, on the ground
    void Lamp(double x, double z, double dHeight);
    void Tree(double x, double z, double dHeight, unsigned uSeed);
    void Bush(double x1, double x2, double z, double dHeight, unsigned uSeed);
    void Vignette();

private:
    QColor Hazed(const QColor& color, double z) const;
    void Quad(const std::array<QPointF, 4>& corners, const QColor& first, const QColor& second);

    QPainter& m_painter;
    const Eye m_eye;
    const QRectF m_extent;
    const QColor m_haze;
    const double m_clear;
};

} // namespace host

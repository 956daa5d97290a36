/*
 * Turns shapes given in metres into filled, shaded polygons, lines and ellipses on a QPainter. At
 * projects a point through the Eye, Hazed fades a colour with distance, and the larger shapes are
 * put together from Quad, Rod, Glow and Pool. Nothing is sorted by depth, so callers must draw
 * from far to near. The methods share one painter state, with no pen set, and a method that
 * changes it puts it back.
 */
#include "site/picture/Canvas.h"

#include <QtCore/QRandomGenerator>
#include <QtGui/QLinearGradient>
#include <QtGui/QPainterPath>
#include <QtGui/QRadialGradient>

#include <algorithm>
#include <cmath>

namespace host {

namespace {

constexpr double Nearest = 2.5; // metres; what is nearer lies below the picture

} // namespace

QColor Mix(const QColor& from, const QColor& to, double part)
{
    // Truncates: 100 to 201 at 0.5 gives 150. The part must lie between 0 and 1, since nothing
    // here clamps it.
    const auto mix = [part](int a, int b) { return static_cast<int>(a + (b - a) * part); };
    return {mix(from.red(), to.red()), mix(from.green(), to.green()), mix(from.blue(), to.blue()),
            mix(from.alpha(), to.alpha())};
}

QColor Shade(const QColor& color, double factor)
{
    // Clamped because factors above 1 are in use: 220 * 1.25 = 275 becomes 255. Alpha is left as
    // it was.
    const auto shade = [factor](int value) { return std::clamp(static_cast<int>(value * factor), 0, 255); };
    return {shade(color.red()), shade(color.green()), shade(color.blue()), color.alpha()};
}

Canvas::Canvas(QPainter& painter, const Eye& eye, const QRectF& extent, const QColor& haze,
               double dClearMetres)
    : m_painter(painter), m_eye(eye), m_extent(extent), m_haze(haze), m_clear(dClearMetres)
{
    // Both settings stay on the caller's painter after the canvas is gone; a caller that needs the
    // old ones must save and restore.
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
}

QPointF Canvas::At(double x, double y, double z) const
{
    // Keeps a point at or behind the camera from being projected, where the perspective would blow
    // up or flip.
    return m_eye.Point(x, y, std::max(z, Nearest));
}

QColor Canvas::Hazed(const QColor& color, double z) const
{
    // The haze borrows the colour's alpha, so that mixing changes the tint but not how transparent
    // the shape is.
    const QColor haze(m_haze.red(), m_haze.green(), m_haze.blue(), color.alpha());
    // The haze approaches 1 but does not overshoot. With 130 clear metres it takes about 10
    // percent at 13 metres and 63 percent at 130.
    return Mix(color, haze, 1 - std::exp(-z / m_clear));
}

void Canvas::Quad(const std::array<QPointF, 4>& corners, const QColor& first, const QColor& second)
{
    // Runs from the middle of the edge between corners 0 and 1 to the middle of the opposite edge.
    // Callers must therefore list the two corners of the first colour first, then the other two in
    // the order that goes round the shape.
    QLinearGradient gradient((corners[0] + corners[1]) / 2, (corners[2] + corners[3]) / 2);
    gradient.setColorAt(0, first);
    gradient.setColorAt(1, second);
    m_painter.setBrush(gradient);
    m_painter.drawPolygon(corners.data(), 4);
}

void Canvas::Sky(const QColor& top, const QColor& horizon)
{
    QLinearGradient gradient(0, m_extent.top(), 0, m_eye.dHorizon);
    gradient.setColorAt(0, top);
    // Only 35 percent of the change is done by 55 percent of the way down, so the horizon's colour
    // gathers low in the sky.
    gradient.setColorAt(0.55, Mix(top, horizon, 0.35));
    gradient.setColorAt(1, horizon);
    m_painter.fillRect(m_extent, gradient);
}

void Canvas::Ground(const QColor& near)
{
    QLinearGradient gradient(0, m_eye.dHorizon, 0, m_extent.bottom());
    // Perspective squeezes the far ground into a few rows below the horizon. Each distance
    // therefore gets its own stop at the row where it appears; a plain two-colour gradient would
    // spread the haze wrongly.
    for (const double z : {400.0, 120.0, 60.0, 30.0, 15.0, 8.0, 4.0}) {
        const double place = (At(0, 0, z).y() - m_eye.dHorizon) / (m_extent.bottom() - m_eye.dHorizon);
        // A near distance may project below the extent's bottom edge, but a gradient takes stops
        // only from 0 to 1.
        gradient.setColorAt(std::clamp(place, 0.0, 1.0), Hazed(near, z));
    }
    m_painter.fillRect(QRectF(QPointF(m_extent.left(), m_eye.dHorizon), m_extent.bottomRight()), gradient);
}

void Canvas::Floor(double x1, double x2, double z1, double z2, const QColor& color)
{
    Quad({At(x1, 0, z1), At(x2, 0, z1), At(x2, 0, z2), At(x1, 0, z2)}, Hazed(color, z1), Hazed(color, z2));
}

void Canvas::Front(double x1, double x2, double y1, double y2, double z, const QColor& color)
{
    const QColor seen = Hazed(color, z);
    // The distance is the same all over, so the haze is one value and the gradient only darkens
    // the foot against the top.
    Quad({At(x1, y1, z), At(x2, y1, z), At(x2, y2, z), At(x1, y2, z)}, Shade(seen, 0.88), Shade(seen, 1.04));
}

void Canvas::Side(double x, double y1, double y2, double z1, double z2, const QColor& color)
{
    // The first two corners share z1 and the last two z2, so the gradient runs with the depth and
    // not with the height.
    Quad({At(x, y1, z1), At(x, y2, z1), At(x, y2, z2), At(x, y1, z2)}, Hazed(color, z1), Hazed(color, z2));
}

void Canvas::Ceiling(double x1, double x2, double y, double z1, double z2, const QColor& color)
{
    Quad({At(x1, y, z1), At(x2, y, z1), At(x2, y, z2), At(x1, y, z2)}, Hazed(color, z1), Hazed(color, z2));
}

void Canvas::Box(double x1, double x2, double y1, double y2, double z1, double z2, const QColor& color)
{
    // Only a box that stands on the ground gets a shadow, drawn first so that the box covers its
    // middle.
    if (y1 < 0.1)
        Pool((x1 + x2) / 2, z1, (x2 - x1) * 0.8, QColor(0, 0, 0, 70));
    // A flank shows only when the box lies wholly to one side: its left one when it is to the
    // right, its right one when it is to the left. A box across the middle shows neither.
    if (x1 > 0)
        Side(x1, y1, y2, z1, z2, Shade(color, 0.66));
    if (x2 < 0)
        Side(x2, y1, y2, z1, z2, Shade(color, 0.66));
    // The top can be seen only from above it.
    if (y2 < m_eye.dHeight)
        Ceiling(x1, x2, y2, z1, z2, Shade(color, 1.25));
    // Last, because z1 is the near face and must cover the edges of the others.
    Front(x1, x2, y1, y2, z1, color);
}

void Canvas::Rod(double x1, double y1, double x2, double y2, double z, double dThickness, const QColor& color)
{
    // Thickness shrinks with distance, but not below 0.6, so that thin far rods stay visible. As a
    // divisor, z must be above 0.
    const double width = std::max(dThickness * Eye::Focal / z, 0.6);
    m_painter.setPen(QPen(Hazed(color, z), width, Qt::SolidLine, Qt::FlatCap));
    m_painter.drawLine(At(x1, y1, z), At(x2, y2, z));
    m_painter.setPen(Qt::NoPen);
}

void Canvas::Glow(double x, double y, double z, double dRadius, const QColor& color)
{
    const QPointF center = At(x, y, z);
    const double radius = dRadius * Eye::Focal / z;
    QRadialGradient gradient(center, radius);
    gradient.setColorAt(0, color);
    // The rim keeps the same red, green and blue and loses only its alpha, so the light fades out
    // without turning dark. An alpha of 150 is down to 67 at a quarter of the radius.
    gradient.setColorAt(0.25, QColor(color.red(), color.green(), color.blue(), color.alpha() * 45 / 100));
    gradient.setColorAt(1, QColor(color.red(), color.green(), color.blue(), 0));
    m_painter.setBrush(gradient);
    m_painter.drawEllipse(center, radius, radius);
}

void Canvas::Pool(double x, double z, double dRadius, const QColor& color)
{
    const QPointF center = At(x, 0, z);
    const double width = dRadius * Eye::Focal / z;
    // The ground is seen at a flat angle: a circle on it becomes narrow.
    const double flat = std::clamp(m_eye.dHeight / z, 0.05, 0.5);
    m_painter.save();
    m_painter.translate(center);
    // The gradient and ellipse are drawn as a unit circle, so this one scale flattens both alike.
    m_painter.scale(width, width * flat);
    QRadialGradient gradient(QPointF(), 1);
    gradient.setColorAt(0, color);
    gradient.setColorAt(0.5, QColor(color.red(), color.green(), color.blue(), color.alpha() / 2));
    gradient.setColorAt(1, QColor(color.red(), color.green(), color.blue(), 0));
    m_painter.setBrush(gradient);
    m_painter.drawEllipse(QPointF(), 1, 1);
    m_painter.restore();
}

void Canvas::Lamp(double x, double z, double dHeight)
{
    // The arm reaches towards the middle of the picture from either side.
    const double arm = x > 0 ? -1.1 : 1.1;
    Pool(x + arm, z, 6, QColor(255, 214, 150, 70));
    Rod(x, 0, x, dHeight, z, 0.13, QColor(44, 50, 58));
    Rod(x, dHeight, x + arm, dHeight, z, 0.1, QColor(44, 50, 58));
    // A wide, weak halo first, then a small bright core on top of it.
    Glow(x + arm, dHeight - 0.1, z, 2.6, QColor(255, 222, 165, 150));
    Glow(x + arm, dHeight - 0.1, z, 0.4, QColor(255, 248, 226, 255));
}

void Canvas::Tree(double x, double z, double dHeight, unsigned uSeed)
{
    // The seed makes the tree come out the same in every picture. Adding, dropping or reordering a
    // draw of random numbers changes the shape of all trees.
    QRandomGenerator random(uSeed);
    Pool(x, z, dHeight * 0.4, QColor(0, 0, 0, 70));
    Rod(x, 0, x, dHeight * 0.5, z, dHeight * 0.05, QColor(56, 48, 42));
    const QColor leaves = Mix(QColor(46, 66, 56), QColor(70, 84, 58), random.bounded(1.0));
    for (int layer = 0; layer < 3; ++layer) {
        for (int cluster = 0; cluster < 12; ++cluster) {
            const double angle = random.bounded(6.283);
            // The square root spreads the clusters evenly over the disc; without it they would
            // crowd in the middle.
            const double reach = std::sqrt(random.bounded(1.0)) * dHeight * 0.24;
            const QPointF center = At(x + reach * std::cos(angle) - layer * dHeight * 0.02,
                                      dHeight * (0.66 + layer * 0.03) + reach * 0.95 * std::sin(angle), z);
            // Each later layer is smaller, brighter and shifted up and to the left: the size
            // factors are 0.13, 0.105 and 0.08, the shades 0.72, 0.92 and 1.12.
            const double radius = dHeight * (0.13 - layer * 0.025) * Eye::Focal / z;
            m_painter.setBrush(Hazed(Shade(leaves, 0.72 + layer * 0.2), z));
            m_painter.drawEllipse(center, radius, radius * 0.86);
        }
    }
}

void Canvas::Bush(double x1, double x2, double z, double dHeight, unsigned uSeed)
{
    QRandomGenerator random(uSeed);
    for (int layer = 0; layer < 2; ++layer) {
        // The step comes from the height, so a height of 0 would never end the loop. The second
        // pass lays smaller, lighter clumps higher up over the first.
        for (double x = x1; x < x2; x += dHeight * 0.45) {
            const double size = dHeight * (0.4 + random.bounded(0.12)) * (layer ? 0.72 : 1);
            const double radius = size * Eye::Focal / z;
            m_painter.setBrush(Hazed(layer ? QColor(70, 88, 64) : QColor(48, 64, 50), z));
            m_painter.drawEllipse(At(x + random.bounded(0.3), dHeight * (layer ? 0.6 : 0.44), z), radius,
                                  radius * 0.9);
        }
    }
}

void Canvas::Vignette()
{
    const QRectF picture(0, 0, Eye::Width, Eye::Height);
    if (m_extent != picture)
        return; // a camera that turns would carry the dark corners away
    QRadialGradient gradient(picture.center(), Eye::Width * 0.62);
    gradient.setColorAt(0.6, QColor(0, 0, 0, 0));
    gradient.setColorAt(1, QColor(0, 0, 0, 110));
    m_painter.fillRect(picture, gradient);
}

} // namespace host

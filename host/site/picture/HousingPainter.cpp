/*
 * Changes a finished camera picture in place according to the state of its PTZ unit. PaintHousing
 * blurs first, then lays lamp light, iris, wiper, distance, tracking plate and menu over it in
 * that order, so later ones cover earlier ones. The helpers take their measures from the picture's
 * size and so look alike in small and large pictures. Those that write text rely on the font that
 * PaintHousing has set before.
 */
#include "site/picture/HousingPainter.h"

#include "site/PtzUnit.h"

#include <QtGui/QFont>
#include <QtGui/QPainter>

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace host {

namespace {

const QColor Ink(246, 248, 250);

// The font's height is one part in iLines of the picture, 30 pixels for 24 lines in 720, but at
// least 9 so that it stays readable.
QFont FontOf(const QImage& image, int iLines)
{
    QFont font("DejaVu Sans");
    font.setPixelSize(std::max(image.height() / iLines, 9));
    return font;
}

// Made small and large again: cheap enough for every frame.
void Blur(QImage& image, int iSteps)
{
    // With two steps a picture of 640 x 360 shrinks to 128 x 72. At least one pixel is kept each
    // way, as an empty image could not be enlarged again.
    const QImage small = image.scaled((image.size() / (1 + 2 * iSteps)).expandedTo({1, 1}),
                                      Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    // Smooth scaling may answer in another format, while callers go on with the one they passed
    // in.
    image = small.scaled(image.size(), Qt::IgnoreAspectRatio, Qt::SmoothTransformation)
                .convertToFormat(image.format());
}

void PaintLight(QPainter& painter, const QRectF& picture)
{
    QRadialGradient light(picture.center(), picture.width() * 0.55);
    light.setColorAt(0, QColor(255, 240, 205, 90));
    light.setColorAt(1, QColor(255, 240, 205, 0));
    painter.fillRect(picture, light);
}

void PaintWiper(QPainter& painter, const QRectF& picture, std::int64_t iMilliseconds)
{
    // Swings 1.1 radians, about 63 degrees, to either side of upright; there and back takes some
    // 2.6 seconds.
    const double angle = 1.1 * std::sin(static_cast<double>(iMilliseconds) / 420);
    // The foot lies below the lower edge, so the pivot is out of sight.
    const QPointF foot(picture.center().x(), picture.height() * 1.08);
    // Minus the cosine because y grows downwards: at angle 0 the tip is straight above the foot,
    // 0.03 of the height below the upper edge.
    const QPointF tip = foot + QPointF(std::sin(angle), -std::cos(angle)) * picture.height() * 1.05;
    painter.setPen(QPen(QColor(16, 18, 20, 210), picture.height() * 0.022, Qt::SolidLine, Qt::RoundCap));
    painter.drawLine(foot, tip);
}

void PaintMenu(QPainter& painter, const QRectF& picture)
{
    const char* const lines[] = {"MENU", "Picture", "Movement", "Presets", "System"};
    const double line = painter.fontMetrics().height() * 1.5;
    QRectF row(0, 0, picture.width() * 0.34, line);
    QRectF box(0, 0, row.width(), line * std::size(lines));
    box.moveCenter(picture.center());
    row.moveTopLeft(box.topLeft());
    painter.fillRect(box, QColor(10, 14, 20, 190));
    painter.fillRect(row.translated(0, line), QColor(70, 130, 210, 190)); // the entry that it begins with
    painter.setPen(Ink);
    for (const char* const text : lines) {
        painter.drawText(row.adjusted(line * 0.6, 0, 0, 0), Qt::AlignVCenter, text);
        row.translate(0, line);
    }
}

// The camera hangs above the ground and looks down at it.
void PaintDistance(QPainter& painter, const QRectF& picture, const View& view)
{
    constexpr double height = 6;     // metres
    constexpr double downwards = 18; // degrees, at tilt 0
    constexpr double degree = 3.14159265358979 / 180;
    // The line of sight is the long side of a right triangle whose upright side is the height. At
    // tilt 0 it is 6 / sin 18° = 19.4 m, at tilt -12 it is 6 / sin 30° = 12 m.
    const double metres = height / std::sin((downwards - view.dTilt) * degree);
    const double arm = picture.height() * 0.035;
    const QPointF middle = picture.center();
    painter.setPen(QPen(QColor(232, 74, 62), std::max(picture.height() / 240, 1.0)));
    painter.drawLine(middle - QPointF(arm, 0), middle + QPointF(arm, 0));
    painter.drawLine(middle - QPointF(0, arm), middle + QPointF(0, arm));
    painter.setPen(Ink);
    painter.drawText(middle + QPointF(arm * 1.4, -arm * 0.6), QString::number(metres, 'f', 1) + " m");
}

void PaintTracking(QPainter& painter, const QRectF& picture)
{
    const QString text = "Tracking on";
    const double line = painter.fontMetrics().height();
    QRectF plate(0, 0, painter.fontMetrics().horizontalAdvance(text) + line, line * 1.2);
    plate.moveCenter({picture.center().x(), picture.height() * 0.86}); // above a window's toolbar
    painter.fillRect(plate, QColor(24, 128, 84, 220));
    painter.setPen(Ink);
    painter.drawText(plate, Qt::AlignCenter, text);
}

} // namespace

void PaintHousing(QImage& image, PtzUnit& unit, std::int64_t iMilliseconds)
{
    // Must come before the painter is opened, since Blur replaces the image; it also leaves
    // everything painted later sharp. Out of focus either way looks the same.
    if (const int focus = std::abs(unit.Focus()))
        Blur(image, focus);
    const QRectF picture(image.rect());
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    if (unit.IsOn(PtzUnit::Lamp))
        PaintLight(painter, picture);
    const int iris = unit.Iris();
    // An open iris lays white over the picture, a closed one black, stronger with each step: -3
    // gives black with alpha 102.
    if (iris != 0)
        painter.fillRect(picture, iris > 0 ? QColor(255, 255, 255, iris * 16) : QColor(0, 0, 0, -iris * 34));
    if (unit.IsOn(PtzUnit::Wiper))
        PaintWiper(painter, picture, iMilliseconds);
    // Distance, tracking and menu size themselves by this font's metrics, so it has to be set
    // before them.
    painter.setFont(FontOf(image, 24));
    if (unit.IsOn(PtzUnit::Distance))
        PaintDistance(painter, picture, unit.GetView());
    if (unit.IsOn(PtzUnit::Tracking))
        PaintTracking(painter, picture);
    if (unit.IsOn(PtzUnit::Menu))
        PaintMenu(painter, picture);
}

} // namespace host

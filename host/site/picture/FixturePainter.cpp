/*
 * Draws the movable and switchable things of a place over its picture: gates, doors, lamps and a
 * siren. PaintFixtures looks up each fixture's level, 0 when it is not listed, and hands it to the
 * painter for that thing, which turns it into an angle, a height or an alpha. Nothing is
 * remembered between calls; flashing and ringing follow from the time passed in. Within each
 * painter, what lies behind is drawn first.
 */
#include "site/picture/FixturePainter.h"

#include "site/picture/Canvas.h"

#include <cmath>
#include <numbers>

namespace host {

namespace {

const QColor Iron(40, 48, 54);
const QColor Housing(70, 76, 84);

// A door's leaf on its hinge. It reaches to the right when its width is positive, and swings by up to nearly
// a right angle: away from the camera when the swing is positive.
struct Leaf
{
    double hinge;
    double z;
    double width;
    double swing; // -1 to 1

    QPointF At(const Canvas& canvas, double part, double y) const
    {
        // Starts and ends gently: a swing of 0.5 gives 0.5, or 0.725 radians, and 1 gives 1.45,
        // about 83 degrees. Cosine drops the sign, so copysign brings it back.
        const double eased = (1 - std::cos(swing * std::numbers::pi)) / 2;
        const double angle = std::copysign(eased * 1.45, swing);
        // The width's sign picks left or right, but the depth takes its absolute value. Leaves
        // hinged on opposite sides thus swing the same way for the same swing.
        return canvas.At(hinge + part * width * std::cos(angle), y,
                         z + part * std::abs(width) * std::sin(angle));
    }

    void Panel(Canvas& canvas, double from, double to, double y1, double y2, const QColor& color) const
    {
        // The corners go round the panel; another order would cross the polygon over itself.
        const QPointF corners[] = {At(canvas, from, y1), At(canvas, to, y1), At(canvas, to, y2),
                                   At(canvas, from, y2)};
        canvas.Painter().setBrush(color);
        canvas.Painter().drawPolygon(corners, 4);
    }
};

void BarredGate(Canvas& canvas, double side, double level)
{
    constexpr int bars = 10;
    // Hinged 2.2 metres out and 2.16 wide towards the middle, so the two closed leaves leave a gap
    // of 8 centimetres.
    const Leaf leaf{side * 2.2, 6.8, -side * 2.16, level};
    for (int bar = 0; bar <= bars; ++bar) {
        const double part = static_cast<double>(bar) / bars;
        // Only bars 0 and 10 divide evenly, so the two outer bars become the thick ones.
        const double half = bar % bars ? 0.007 : 0.016;
        // The bars grow along a quarter of a sine, from 1.62 metres at the hinge to 1.82 at the
        // free end.
        leaf.Panel(canvas, part - half, part + half, 0.08, 1.62 + 0.2 * std::sin(part * 1.57), Iron);
    }
    for (const double y : {0.16, 1.42})
        leaf.Panel(canvas, 0, 1, y, y + 0.06, Iron);
    // Set slightly nearer than the hinge and drawn after the leaf, so that it covers the joint.
    canvas.Front(side * 2.4 - 0.17, side * 2.4 + 0.17, 0, 1.9, 6.75, QColor(150, 144, 134));
    canvas.Front(side * 2.4 - 0.21, side * 2.4 + 0.21, 1.9, 1.98, 6.75, QColor(112, 108, 102));
    canvas.Front(side * 2.57, side * 4.2, 0, 1.15, 6.8, QColor(128, 122, 114));
    canvas.Glow(side * 2.4, 1.6, 6.7, 0.12, level > 0 ? QColor(90, 255, 150) : QColor(255, 70, 56));
}

void StaffDoor(Canvas& canvas, double level)
{
    constexpr double z = 17;
    // The lit room comes first; closed leaves then hide it, and opening ones uncover it.
    canvas.Front(-1.22, 1.22, 0, 2.55, z, QColor(58, 54, 50));
    canvas.Front(-0.7, 0.7, 0.55, 2.2, z, QColor(112, 102, 88));
    canvas.Glow(0, 2.3, z, 1.1, QColor(255, 236, 196, 150));
    for (const double side : {-1.0, 1.0}) {
        // The negated level swings both leaves towards the camera.
        const Leaf leaf{side * 1.25, z, -side * 1.25, -level};
        leaf.Panel(canvas, 0, 1, 0, 2.6, QColor(70, 78, 86));
        leaf.Panel(canvas, 0.05, 0.92, 0.1, 2.5, QColor(226, 198, 150));
        leaf.Panel(canvas, 0.85, 0.89, 0.9, 1.5, Housing);
    }
    canvas.Glow(1.6, 1.4, z, 0.3, QColor(90, 255, 150));
}

void SideDoor(Canvas& canvas, double level)
{
    constexpr double z = 18.95;
    canvas.Front(7.85, 8.45, 0.05, 2.2, z, QColor(255, 232, 180));
    // The light on the ground grows with the opening: half open gives an alpha of 95. Levels above
    // 1 would push such alphas out of range.
    canvas.Pool(7.7, 17.2, 2.2, QColor(255, 224, 160, static_cast<int>(level * 190)));
    // Hinged on the right at 8.45 with a width of -0.6, so the closed leaf ends at 7.85 and just
    // covers the lit opening.
    Leaf{8.45, z, -0.6, -level}.Panel(canvas, 0, 1, 0.05, 2.2, QColor(92, 104, 112));
}

void Beacon(Canvas& canvas, double x, double y, double z, const QColor& color, double level, double seconds)
{
    canvas.Front(x - 0.2, x + 0.2, y - 0.24, y - 0.14, z, Housing);
    canvas.Front(x - 0.14, x + 0.14, y - 0.14, y + 0.16, z, Shade(color, 0.55));
    // The housing and the dull glass are there even when the light is off.
    if (level <= 0)
        return;
    // Swings between 0.2 and 1, one and a half times a second, so a lit beacon does not go fully
    // dark.
    const double flash = 0.6 + 0.4 * std::sin(seconds * 3 * std::numbers::pi);
    QColor light = color;
    // Full strength is reached at a level of 0.25; the cap keeps the alpha within the 0 to 1 that
    // QColor takes.
    light.setAlphaF(flash * std::min(level * 4, 1.0));
    canvas.Glow(x, y, z, 2.8, light);
    canvas.Glow(x, y, z, 0.45, QColor(255, 244, 226, light.alpha()));
}

void RollerDoor(Canvas& canvas, double level)
{
    // What is painted is the opening below the door, not the door: a level of 0.5 lifts the edge
    // to 2.05 metres.
    const double top = level * 4.1;
    canvas.Front(-2, 2, 0, top, 26.7, QColor(148, 168, 196));
    // Cut off at the door's edge, so a barely open door does not show this band above the gap.
    canvas.Front(-2, 2, 0, std::min(top, 1.3), 26.7, QColor(116, 120, 124));
    canvas.Rod(-2, top, 2, top, 26.7, 0.1, Housing);
    canvas.Pool(0, 22, 5, QColor(190, 206, 232, static_cast<int>(level * 100)));
}

void Floodlight(Canvas& canvas, double level)
{
    constexpr double y = 5.4;
    constexpr double z = 26.5;
    canvas.Front(-0.5, 0.5, y - 0.25, y + 0.25, z, Housing);
    canvas.Front(-0.42, 0.42, y - 0.17, y + 0.17, z, level > 0 ? Qt::white : QColor(126, 132, 138));
    if (level <= 0)
        return;
    canvas.Glow(0, y, z, 5.5, QColor(255, 255, 244, static_cast<int>(level * 240)));
    canvas.Pool(0, 15, 7.5, QColor(255, 255, 240, static_cast<int>(level * 170)));
}

void Siren(Canvas& canvas, double level, double seconds)
{
    const QPointF horn = canvas.At(-3.3, 5.3, 26.7);
    QPainter& painter = canvas.Painter();
    painter.setBrush(QColor(176, 58, 48));
    // The horn and its rings are sized in the picture's points; only their centre comes from
    // metres.
    painter.drawEllipse(horn, 17, 17);
    painter.setBrush(Iron);
    painter.drawEllipse(horn, 7, 7);
    // Without this the rings would be filled discs that cover the horn.
    painter.setBrush(Qt::NoBrush);
    for (int wave = 0; level > 0 && wave < 3; ++wave) {
        // Each ring runs from 0 to 1 in about 0.83 seconds, a third of a turn apart, while it
        // grows from 24 to 114 and fades to nothing.
        const double part = std::fmod(seconds * 1.2 + wave / 3.0, 1);
        painter.setPen(QPen(QColor(214, 48, 40, static_cast<int>(255 * level * (1 - part))), 7));
        painter.drawEllipse(horn, 24 + part * 90, 24 + part * 90);
    }
    // The canvas expects no pen, and the beacon painted next would otherwise get outlines.
    painter.setPen(Qt::NoPen);
}

} // namespace

void PaintFixtures(QPainter& painter, Place place, const FixtureLevels& levels, std::int64_t iMilliseconds)
{
    const auto level = [&](Fixture fixture) { return levels.contains(fixture) ? levels.at(fixture) : 0.0; };
    const double seconds = static_cast<double>(iMilliseconds) / 1000;
    // The canvas changes the pen and the render hints, so the caller's state is kept aside until
    // the end.
    painter.save();
    Canvas canvas(painter, Eye::Of(place), {0, 0, Eye::Width, Eye::Height}, OutdoorHaze, 130);
    switch (place) {
    case Place::Doorstep:
        BarredGate(canvas, -1, level(Fixture::LeftGate));
        BarredGate(canvas, 1, level(Fixture::RightGate));
        break;
    case Place::StaffEntrance:
        // Tells a door that is not listed from one that is closed: the first is not painted, the
        // second is, at level 0. Gates, lamps and the siren are painted either way.
        if (levels.contains(Fixture::StaffDoor))
            StaffDoor(canvas, level(Fixture::StaffDoor));
        break;
    case Place::Gate:
        if (levels.contains(Fixture::SideDoor))
            SideDoor(canvas, level(Fixture::SideDoor));
        Beacon(canvas, 6, 3.24, 18.8, QColor(255, 150, 30), level(Fixture::GateLamp), seconds);
        break;
    case Place::Dock:
        if (levels.contains(Fixture::RollerDoor))
            RollerDoor(canvas, level(Fixture::RollerDoor));
        Floodlight(canvas, level(Fixture::Floodlight));
        Siren(canvas, level(Fixture::Siren), seconds);
        Beacon(canvas, 3.3, 5.3, 26.7, QColor(255, 48, 40), level(Fixture::WarningLight), seconds);
        break;
    default:
        break;
    }
    painter.restore();
}

} // namespace host

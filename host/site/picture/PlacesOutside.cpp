/*
 * Paints the outdoor backdrops behind the cameras, one function for each place, from simple shapes
 * whose positions are given in the scene: x to the right, y up from the ground, z away from the
 * eye. PaintOutside makes the canvas for the eye of the place, lets one of these functions fill it
 * and lays a vignette over the result. The painter has no depth test, so what is painted later
 * covers what came before: sky and ground come first and the nearer things mostly follow. Random
 * details come from generators with fixed seeds, so a place keeps its look from one painting to
 * the next.
 */
#include "site/picture/Canvas.h"
#include "site/picture/PlacePainter.h"
#include "site/picture/TargetPainter.h"

#include <QtCore/QRandomGenerator>
#include <QtGui/QFont>
#include <QtGui/QPainterPath>

#include <cmath>

namespace host {

namespace {

// Early evening: the sky still has light, and the lamps are on.
const QColor SkyTop(44, 60, 92);
const QColor SkyHorizon(206, 184, 164);
const QColor Asphalt(66, 70, 78);
const QColor Grass(58, 76, 58);
const QColor Paint(206, 208, 204);
const QColor WarmWindow(250, 214, 148);

// Paints two ranges, the far and high one first, so that the near one covers its foot. The seed
// only shifts the waves sideways; the heights and distances are the same for each place.
void Hills(Canvas& canvas, unsigned uSeed)
{
    QRandomGenerator random(uSeed);
    const QRectF extent = canvas.Extent();
    for (int range = 0; range < 2; ++range) {
        const double z = range ? 160 : 260;
        const double height = range ? 9 : 16;
        const double shift = random.bounded(20.0);
        QPainterPath line(canvas.At(0, 0, z));
        line.moveTo(extent.left(), canvas.At(0, 0, z).y());
        // Here x is in points of the picture, not in the scene; only the height goes through the
        // canvas. The loop runs up to 20 points past the right edge, so the ridge reaches it even
        // if the width is no multiple of 20.
        for (double x = extent.left(); x <= extent.right() + 20; x += 20) {
            // The two sines add at most 0.45 to or take it from 0.55, so the wave stays between
            // 0.1 and 1. A range of height 16 thus lies between 1.6 and 16 and never sinks below
            // the ground line.
            const double wave = 0.55 + 0.3 * std::sin(x / 190 + shift) + 0.15 * std::sin(x / 61 + shift * 3);
            line.lineTo(x, canvas.At(0, height * wave, z).y());
        }
        // Back down to the ground line; filling the path closes it along the bottom.
        line.lineTo(extent.right() + 20, canvas.At(0, 0, z).y());
        canvas.Painter().setBrush(range ? QColor(104, 116, 124) : QColor(136, 142, 152));
        canvas.Painter().drawPath(line);
    }
}

// A house front with rows of windows, some of them lit.
void House(Canvas& canvas, double x1, double x2, double height, double z, const QColor& wall, unsigned uSeed)
{
    // The windows draw from this generator in turn, so a change to the size of a house also
    // changes which of its windows are lit.
    QRandomGenerator random(uSeed);
    canvas.Box(x1, x2, 0, height, z, z + 14, wall);
    // The edge of the roof stands out 0.2 on both sides and is darker than the wall.
    canvas.Front(x1 - 0.2, x2 + 0.2, height, height + 0.35, z, Shade(wall, 0.7));
    // A row needs 2 units above its sill. A house of height 10 gets rows at 1.0, 4.1 and 7.2; one
    // of height 6 gets a single row, since 4.1 + 2 is already too high.
    for (double floor = 1.0; floor + 2 < height; floor += 3.1) {
        for (double x = x1 + 1.1; x + 1.7 < x2; x += 2.9) {
            const bool lit = random.bounded(10) < 4;
            canvas.Front(x, x + 1.6, floor, floor + 1.5, z, lit ? WarmWindow : QColor(70, 88, 108));
            // Painted after its window, so that the light also falls on the wall around it. A
            // neighbouring window painted later covers its share of the glow.
            if (lit)
                canvas.Glow(x + 0.8, floor + 0.8, z, 2.2, QColor(255, 214, 150, 40));
        }
    }
}

// Thick posts every 2.4, thin bars every 0.3 and one rail on top. Posts are counted from x1 and
// need not meet x2: from -24 to -4.4 the last one stands at -4.8, while the rail runs to the very
// end.
void Fence(Canvas& canvas, double x1, double x2, double z)
{
    for (double x = x1; x <= x2; x += 2.4)
        canvas.Rod(x, 0, x, 2.1, z, 0.09, QColor(52, 60, 66));
    for (double x = x1; x <= x2; x += 0.3)
        canvas.Rod(x, 0.1, x, 1.95, z, 0.025, QColor(78, 88, 94));
    canvas.Rod(x1, 1.95, x2, 1.95, z, 0.05, QColor(52, 60, 66));
}

void Road(Canvas& canvas, double halfWidth)
{
    // The verge is a wider strip below the asphalt, of which 0.25 stays visible on either side; it
    // has to be painted first.
    canvas.Floor(-halfWidth - 0.25, halfWidth + 0.25, 3, 300, QColor(132, 132, 130));
    canvas.Floor(-halfWidth, halfWidth, 3, 300, Asphalt);
    // Dashes of 3 with gaps of 3, the last one starting at 138.
    for (double z = 6; z < 140; z += 6)
        canvas.Floor(-0.07, 0.07, z, z + 3, Paint);
}

void Gate(Canvas& canvas)
{
    canvas.Sky(SkyTop, SkyHorizon);
    Hills(canvas, 3);
    canvas.Ground(Grass);
    House(canvas, -52, -24, 10, 84, QColor(128, 122, 118), 5);
    House(canvas, 30, 46, 7, 96, QColor(142, 126, 112), 8);
    // Position, distance and height of each tree. The sum with 90 makes the seed: -27 gives 63. It
    // must stay positive, because converting a negative double to unsigned is undefined.
    for (const auto& [x, z, height] :
         {std::array{-17.0, 62.0, 9.0}, {15.0, 70.0, 10.0}, {24.0, 54.0, 8.0}, {-27.0, 50.0, 8.5}})
        canvas.Tree(x, z, height, static_cast<unsigned>(x + 90));
    Road(canvas, 3.4);
    canvas.Floor(3.65, 5.1, 3, 300, QColor(118, 116, 112)); // the footpath
    canvas.Lamp(-6.5, 52, 6.2);
    canvas.Lamp(7, 36, 6.2);
    Fence(canvas, -24, -4.4, 24);
    Fence(canvas, 9.2, 26, 24);
    canvas.Tree(-9.5, 27, 7.4, 17);

    // The light on the ground comes before the hut, which then stands in it. The roof, window and
    // door follow the box, as they would vanish behind its front otherwise.
    canvas.Pool(7, 19, 5, QColor(255, 214, 150, 80));
    canvas.Box(5.6, 8.6, 0, 2.75, 19, 22, QColor(170, 166, 156));
    canvas.Front(5.3, 8.9, 2.75, 3.0, 18.8, QColor(70, 78, 88));
    canvas.Front(5.9, 7.6, 1.05, 2.3, 18.95, WarmWindow);
    canvas.Rod(6.75, 1.05, 6.75, 2.3, 18.9, 0.06, QColor(90, 92, 94));
    canvas.Front(7.85, 8.45, 0.05, 2.2, 18.95, QColor(92, 104, 112));
    canvas.Glow(6.8, 1.8, 18.9, 2.4, QColor(255, 220, 160, 90));

    // The barrier stands open.
    canvas.Box(4.55, 4.95, 0, 1.15, 18.4, 18.8, QColor(196, 64, 52));
    // The raised arm, in eight pieces of alternating colours. Each piece begins where the last one
    // ended, since both ends come from the same function: piece 0 runs from (4.75, 1.0) to (4.66,
    // 1.56) and piece 7 ends at (4.03, 5.48), leaning a little over the road.
    for (int piece = 0; piece < 8; ++piece) {
        const auto at = [](int step) { return std::pair(4.75 - step * 0.09, 1.0 + step * 0.56); };
        const auto [x1, y1] = at(piece);
        const auto [x2, y2] = at(piece + 1);
        canvas.Rod(x1, y1, x2, y2, 18.3, 0.1, piece % 2 ? QColor(198, 60, 50) : QColor(234, 234, 228));
    }
    canvas.Bush(-9.5, -5.2, 13.5, 0.95, 4);
}

void BackGate(Canvas& canvas)
{
    canvas.Sky(Shade(SkyTop, 0.8), Shade(SkyHorizon, 0.86));
    Hills(canvas, 11);
    canvas.Ground(QColor(70, 78, 62));
    // The remainders break up the row without random numbers: the distance goes through 46, 54 and
    // 62, the height through 8.5 to 11.5. As 3 and 4 share no factor, no two of the nine trees
    // have both in common.
    for (int tree = 0; tree < 9; ++tree)
        canvas.Tree(-34 + tree * 8.4, 46 + tree % 3 * 8, 8.5 + tree % 4, static_cast<unsigned>(tree + 40));
    canvas.Floor(-2.6, 2.6, 3, 300, QColor(112, 104, 92));
    // Two worn wheel tracks on the lane, which has to be below them.
    canvas.Floor(-1.7, -1.2, 3, 300, QColor(92, 86, 78));
    canvas.Floor(1.2, 1.7, 3, 300, QColor(92, 86, 78));
    Fence(canvas, -22, -3.2, 21);
    Fence(canvas, 3.2, 22, 21);
    // Both leaves of the gate are mirrored around x = 0 by the sign. The post is given as a centre
    // with 0.18 on both sides, so its left edge stays smaller than its right one on either side:
    // -3.28 to -2.92 and 2.92 to 3.28.
    for (const double side : {-1.0, 1.0}) {
        canvas.Box(side * 3.1 - 0.18, side * 3.1 + 0.18, 0, 2.5, 20.9, 21.2, QColor(120, 116, 110));
        // The first bar is 0.15 from the middle, which leaves a gap of 0.3 between the two leaves.
        for (double x = 0.15; x < 2.9; x += 0.28)
            canvas.Rod(side * x, 0.15, side * x, 2.0, 21, 0.035, QColor(62, 74, 78));
        canvas.Rod(side * 0.1, 1.95, side * 2.95, 1.95, 21, 0.07, QColor(62, 74, 78));
        canvas.Rod(side * 0.1, 0.25, side * 2.95, 0.25, 21, 0.07, QColor(62, 74, 78));
    }
    canvas.Lamp(5.4, 23, 5.4);
    canvas.Bush(-12, -5, 16, 1.0, 9);
}

// Paints the lines of a row of bays and then a car in about seven of ten of them. x2 should be x1
// plus a multiple of 2.6; a remainder at the end gets no car.
void ParkedRow(Canvas& canvas, double x1, double x2, double z, unsigned uSeed)
{
    static const std::array<QColor, 7> colors = {
        QColor(92, 100, 110), QColor(176, 178, 180), QColor(48, 54, 64),   QColor(126, 60, 54),
        QColor(72, 92, 118),  QColor(146, 136, 116), QColor(214, 214, 212)};
    QRandomGenerator random(uSeed);
    const double bay = 2.6;
    // The 0.01 absorbs the rounding that adds up over the steps. Without it the last line, and
    // below the last bay, could be lost: 14 bays need 15 lines.
    for (double x = x1; x <= x2 + 0.01; x += bay)
        canvas.Floor(x - 0.05, x + 0.05, z, z + 5, Paint);
    for (double x = x1; x + bay <= x2 + 0.01; x += bay) {
        // Drawn before the test for an empty bay, so that each bay takes both its numbers. The
        // share of empty bays can then be changed without giving the remaining cars other colours.
        const std::size_t color = random.bounded(static_cast<quint32>(colors.size()));
        if (random.bounded(10) < 3)
            continue;
        // The car takes 0.33 to 2.27 of the 2.6, which leaves the same gap on both sides, and
        // stands 0.5 behind the front end of the lines.
        const QPointF topLeft = canvas.At(x + 0.33, 1.5, z + 0.5);
        const QPointF bottomRight = canvas.At(x + 2.27, 0, z + 0.5);
        Target parked;
        parked.kind = TargetKind::Car;
        // PaintCar does not go through the canvas, so the haze is mixed into the colour here. It
        // grows with the distance: 0.235 for the row at 17 and 0.38 for the one at 46.
        parked.color = Mix(colors[color], OutdoorHaze, 0.15 + z / 200);
        // Whatever PaintCar sets on the painter must not reach the shapes that the canvas paints
        // afterwards.
        canvas.Painter().save();
        PaintCar(canvas.Painter(), QRectF(topLeft, bottomRight), parked, true, false);
        canvas.Painter().restore();
    }
}

void CarPark(Canvas& canvas)
{
    canvas.Sky(SkyTop, SkyHorizon);
    Hills(canvas, 23);
    canvas.Ground(Asphalt);
    House(canvas, -20, 16, 13, 78, QColor(136, 130, 126), 31);
    House(canvas, -72, -34, 9, 86, QColor(122, 124, 130), 33);
    House(canvas, 36, 78, 8, 92, QColor(146, 132, 118), 37);
    canvas.Floor(-90, 90, 60, 72, Grass);
    for (int tree = 0; tree < 15; ++tree)
        canvas.Tree(-84 + tree * 12, 62 + tree % 3 * 2, 6.5 + tree % 4 * 0.7,
                    static_cast<unsigned>(tree + 60));
    // From the far row to the near one, so that nearer cars cover those behind. Each side has 14
    // bays, and the lane between -4.2 and 4.2 stays free. The added 5 gives the right side other
    // cars than the left.
    for (const double z : {46.0, 31.0, 17.0}) {
        ParkedRow(canvas, -4.2 - 2.6 * 14, -4.2, z, static_cast<unsigned>(z));
        ParkedRow(canvas, 4.2, 4.2 + 2.6 * 14, z, static_cast<unsigned>(z) + 5);
        // The farthest row gets no lamps; the other two have them at 37.5 and 23.5.
        if (z > 40)
            continue;
        for (const double x : {-26.0, 26.0, -9.4, 9.4})
            canvas.Lamp(x, z + 6.5, 5.8);
    }
    for (double z = 10; z < 50; z += 12) { // arrows on the lane
        canvas.Floor(-0.09, 0.09, z, z + 2.2, Paint);
        // The head is drawn on the painter itself and gets its haze by hand. Its tip lies at z -
        // 1.3, nearer than the stem, so the arrows point towards the camera.
        canvas.Painter().setBrush(Mix(Paint, OutdoorHaze, z / 100));
        const QPointF arrow[] = {canvas.At(-0.45, 0, z), canvas.At(0.45, 0, z), canvas.At(0, 0, z - 1.3)};
        canvas.Painter().drawPolygon(arrow, 3);
    }
}

void Yard(Canvas& canvas)
{
    canvas.Sky(SkyTop, SkyHorizon);
    Hills(canvas, 41);
    canvas.Ground(QColor(104, 104, 102));
    for (double z = 6; z < 40; z += 6)
        canvas.Floor(-80, 80, z, z + 0.06, QColor(84, 84, 84));

    const QColor wall(120, 132, 142);
    canvas.Front(-13, 62, 0, 8.6, 36, wall);
    for (double x = -13; x < 62; x += 0.9)
        canvas.Rod(x, 1.2, x, 8.6, 36, 0.05, Shade(wall, 0.9));
    canvas.Front(-13, 62, 0, 1.2, 36, QColor(86, 92, 98));
    canvas.Front(-13.3, 62.3, 8.6, 9.1, 35.9, QColor(70, 80, 92));
    QFont font("DejaVu Sans");
    font.setBold(true);
    for (int door = 0; door < 9; ++door) {
        const double x = -9.5 + door * 7.6;
        // The doors are counted from 0 here but numbered from 1 on the wall, so those that are
        // open read 2 and 6.
        const bool open = door == 1 || door == 5;
        canvas.Front(x - 0.25, x + 4.25, 0.9, 5.2, 35.9, QColor(58, 64, 72));
        canvas.Front(x, x + 4, 1.1, 5.0, 35.85, open ? QColor(240, 206, 146) : QColor(172, 178, 182));
        // The grooves of a closed door; an open one shows the lit hall instead.
        for (double y = 1.7; y < 5 && !open; y += 0.6)
            canvas.Rod(x, y, x + 4, y, 35.8, 0.05, QColor(142, 148, 154));
        if (open) {
            canvas.Glow(x + 2, 3, 35.8, 5, QColor(255, 214, 150, 70));
            canvas.Pool(x + 2, 32, 5, QColor(255, 214, 150, 90));
        }
        // The size is in points of the picture and does not shrink with the distance. One size
        // fits all numbers because the doors are equally far away.
        font.setPixelSize(44);
        canvas.Painter().setFont(font);
        canvas.Painter().setPen(QColor(226, 228, 226));
        canvas.Painter().drawText(QRectF(canvas.At(x, 7.2, 35.8), canvas.At(x + 4, 5.5, 35.8)),
                                  Qt::AlignCenter, QString::number(door + 1));
        // The other shapes have no outline, so the pen for the number must not stay.
        canvas.Painter().setPen(Qt::NoPen);
    }
    const QColor tyre(34, 35, 38);
    // Nearly in the middle of the third door, which reaches from 5.7 to 9.7: the body goes from
    // 6.1 to 8.9.
    const double dock = 5.5; // a trailer at its door, seen from behind
    canvas.Floor(dock + 0.3, dock + 3.5, 23.6, 35, QColor(44, 46, 50));
    canvas.Box(dock + 0.6, dock + 3.4, 1.1, 4.4, 24, 35, QColor(206, 208, 206));
    for (const double wheel : {dock + 0.7, dock + 2.7})
        canvas.Front(wheel, wheel + 0.6, 0, 1.02, 24.3, tyre);
    canvas.Front(dock + 0.62, dock + 3.38, 0.72, 1.1, 24.05, QColor(66, 70, 76));
    for (const double light : {dock + 0.75, dock + 2.95})
        canvas.Front(light, light + 0.3, 0.82, 0.98, 24, QColor(178, 48, 42));
    canvas.Rod(dock + 2, 1.2, dock + 2, 4.3, 23.9, 0.05, QColor(150, 152, 152));
    for (const double x :
         {45.5, 28.5}) { // those far to the right stand along the hall, or they would be walls
        const double z = 32;
        canvas.Floor(x - 0.2, x + 10.2, z - 0.2, z + 1.4, QColor(44, 46, 50));
        canvas.Front(x + 1.6, x + 1.8, 0, 1.1, z, tyre);
        for (const double wheel : {x + 6.4, x + 7.6, x + 8.8}) {
            // Round wheels are painted past the canvas, so the brush has to be set for each. The
            // body comes after them and hides nothing but what rises above 1.1.
            canvas.Painter().setBrush(tyre);
            canvas.Painter().drawEllipse(
                QRectF(canvas.At(wheel - 0.52, 1.04, z), canvas.At(wheel + 0.52, 0, z)));
        }
        canvas.Box(x, x + 10, 1.1, 4.2, z, z + 1.2, QColor(206, 208, 206));
        canvas.Front(x, x + 10, 1.7, 2.2, z, x < 40 ? QColor(54, 92, 138) : QColor(170, 70, 52));
    }
    static const std::array<QColor, 4> colors = {QColor(150, 70, 52), QColor(54, 92, 118),
                                                 QColor(176, 138, 62), QColor(70, 104, 84)};
    for (int stack = 0; stack < 7; ++stack) {
        const double x = -58 + stack * 6.6;
        const double z = 30 - stack % 2 * 1.5;
        // Stacks with an even index are two high, the others three high and 1.5 nearer.
        for (int level = 0; level < 2 + stack % 2; ++level) {
            // The step of 3 among four colours keeps neighbours apart. Stack 1 takes the colours
            // 1, 0 and 3 from the bottom up, and stack 2 beside it begins with 2.
            const QColor color = colors[static_cast<std::size_t>(stack + level * 3) % colors.size()];
            canvas.Box(x, x + 6, level * 2.6, level * 2.6 + 2.5, z, z + 2.4, color);
            for (double rib = x + 0.35; rib < x + 6; rib += 0.45)
                canvas.Rod(rib, level * 2.6 + 0.15, rib, level * 2.6 + 2.35, z, 0.05, Shade(color, 0.84));
        }
    }
    canvas.Lamp(-14.5, 31, 8);
    canvas.Lamp(24, 27, 8);
}

void StaffEntrance(Canvas& canvas)
{
    canvas.Sky(SkyTop, SkyHorizon);
    canvas.Ground(QColor(110, 110, 108));
    const QColor brick(134, 92, 76);
    const double z = 17;
    canvas.Front(-20, 20, 0, 9, z, brick);
    QRandomGenerator random(71);
    // The joints run along the whole wall, but single stones in other shades lie only between
    // about -9.6 and 9.9. A few of them are enough to make the surface look like brick.
    for (int row = 0; row < 40; ++row) {
        const double y = row * 0.2;
        canvas.Rod(-20, y, 20, y, z, 0.018, Shade(brick, 0.82));
        for (int stone = 0; stone < 14; ++stone) {
            const double x = -9.6 + random.bounded(19.0);
            canvas.Front(x, x + 0.46, y + 0.02, y + 0.18, z, Shade(brick, 0.9 + random.bounded(0.24)));
        }
    }
    for (const double x : {-7.4, -4.4, 3.2, 6.2}) {
        // The exact comparison holds because x is a copy of the same literal in the list above.
        const bool lit = x == -4.4;
        canvas.Front(x - 0.12, x + 1.92, 1.0, 2.72, z, QColor(206, 200, 188));
        canvas.Front(x, x + 1.8, 1.12, 2.6, z, lit ? WarmWindow : QColor(76, 96, 116));
        canvas.Rod(x + 0.9, 1.12, x + 0.9, 2.6, z, 0.07, QColor(206, 200, 188));
    }
    canvas.Front(-1.35, 1.35, 0, 2.7, z, QColor(64, 72, 80));
    for (const double side : {-1.0, 1.0}) {
        // The leaves reach from 0.1 to 1.2 on either side, so the dark front below shows as their
        // frame and as the gap between them.
        canvas.Front(side * 0.65 - 0.55, side * 0.65 + 0.55, 0.1, 2.5, z, QColor(238, 206, 150));
        canvas.Rod(side * 0.16, 0.9, side * 0.16, 1.5, z, 0.05, QColor(70, 74, 80));
    }
    canvas.Box(-2.1, 2.1, 2.85, 3.05, z - 1.6, z, QColor(84, 92, 100));
    canvas.Glow(0, 2.75, z - 0.6, 3.6, QColor(255, 222, 160, 110));
    canvas.Pool(0, z - 2.6, 5.5, QColor(255, 218, 150, 110));
    canvas.Floor(-1.5, 1.5, 3, z, QColor(142, 138, 130));
    for (double step = 5; step < z; step += 1.2)
        canvas.Floor(-1.5, 1.5, step, step + 0.05, QColor(112, 108, 102));
    canvas.Bush(-8.6, -2.2, z - 0.9, 0.8, 5);
    for (int bicycle = 0; bicycle < 4; ++bicycle) {
        const double x = 3.6 + bicycle * 0.95;
        canvas.Painter().setBrush(Qt::NoBrush);
        canvas.Painter().setPen(QPen(QColor(40, 44, 50), 2.4));
        // The painter needs the radius in points: a length in the scene times the focal length,
        // divided by the distance. The ellipses are narrower than high, as the bicycles stand at
        // an angle.
        const double radius = 0.33 * Eye::Focal / (z - 1.4);
        canvas.Painter().drawEllipse(canvas.At(x, 0.34, z - 1.4), radius * 0.55, radius);
        canvas.Painter().drawEllipse(canvas.At(x + 0.22, 0.38, z - 0.9), radius * 0.5, radius * 0.95);
        // Back to no outline, which the rods and everything after them count on.
        canvas.Painter().setPen(Qt::NoPen);
        canvas.Rod(x, 0.4, x + 0.16, 1.0, z - 1.3, 0.05,
                   bicycle % 2 ? QColor(170, 70, 56) : QColor(66, 110, 140));
        canvas.Rod(x - 0.16, 1.04, x + 0.22, 1.04, z - 1.35, 0.04, QColor(40, 44, 50));
    }
    canvas.Rod(3.2, 0.5, 7.2, 0.5, z - 1.1, 0.05, QColor(150, 154, 156));
}

// Seen from a door station: a face in front, the street far behind it and out of focus.
void Doorstep(Canvas& canvas)
{
    canvas.Sky(Shade(SkyTop, 1.1), SkyHorizon);
    canvas.Ground(QColor(96, 96, 98));
    House(canvas, -16, -5, 6, 30, QColor(134, 124, 116), 3);
    House(canvas, 6, 18, 7, 34, QColor(120, 120, 126), 9);
    for (const double x : {-3.0, 3.4, 7.5})
        canvas.Tree(x, 26, 6, static_cast<unsigned>(x + 20));
    canvas.Floor(-40, 40, 9, 15, Asphalt);
    canvas.Floor(-1.1, 1.1, 2.6, 9, QColor(130, 126, 120));
    QRandomGenerator random(13);
    // Lights out of focus, placed in points of the picture and not in the scene. Every third one,
    // beginning with the first, is bluish, which makes 6 of 16.
    for (int light = 0; light < 16; ++light) {
        const QColor color = light % 3 ? QColor(255, 214, 150, 70) : QColor(190, 210, 255, 56);
        const double radius = 12 + random.bounded(22.0);
        canvas.Painter().setBrush(color);
        canvas.Painter().drawEllipse(QPointF(random.bounded(1600.0), 250 + random.bounded(200.0)), radius,
                                     radius);
    }
    // A thin grey veil, 46 of 255, takes contrast from everything painted so far, so it has to
    // come last here.
    canvas.Painter().fillRect(canvas.Extent(), QColor(170, 172, 180, 46));
}

} // namespace

// Places without a case of their own get the gate, so a new place shows something even before it
// has a function.
void PaintOutside(QPainter& painter, Place place, const QRectF& extent)
{
    Canvas canvas(painter, Eye::Of(place), extent, OutdoorHaze, 130);
    switch (place) {
    case Place::BackGate:
        BackGate(canvas);
        break;
    case Place::CarPark:
        CarPark(canvas);
        break;
    case Place::Yard:
        Yard(canvas);
        break;
    case Place::StaffEntrance:
        StaffEntrance(canvas);
        break;
    case Place::Doorstep:
        Doorstep(canvas);
        break;
    default:
        Gate(canvas);
        break;
    }
    // Darkens what is already there and therefore follows the place.
    canvas.Vignette();
}

} // namespace host

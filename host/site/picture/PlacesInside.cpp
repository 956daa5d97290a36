/*
 * Paints the five indoor places as flat shapes in perspective, and decides for every place how far
 * its picture extends and whether it is painted here or by PaintOutside. Each place first gets its
 * empty room from PaintRoom and then its things. Nothing sorts the shapes by depth: what is
 * painted later covers what was there, so the order of the calls is part of the picture. Positions
 * are given as right, up and away from the camera, with x = 0 in the middle of the room. Random
 * details come from fixed seeds and are the same at every painting.
 */
#include "site/Pallets.h"
#include "site/picture/Canvas.h"
#include "site/picture/PlacePainter.h"

#include <QtCore/QRandomGenerator>
#include <QtGui/QPainterPath>

#include <array>
#include <cmath>

namespace host {

namespace {

const QColor WarmLight(255, 232, 194);

// The side walls stand halfWidth to either side of x = 0, and length is how far away the end wall
// is.
struct Room
{
    double halfWidth;
    double height;
    double length;
    QColor floor;
    QColor wall;
    QColor ceiling;
};

void PaintRoom(Canvas& canvas, const Room& room)
{
    // Floor, walls and ceiling begin a little way in front of the eye; this colour fills whatever
    // they leave open.
    canvas.Painter().fillRect(canvas.Extent(), room.ceiling);
    canvas.Ceiling(-room.halfWidth, room.halfWidth, room.height, 1, room.length, room.ceiling);
    canvas.Floor(-room.halfWidth, room.halfWidth, 2, room.length, room.floor);
    // The three walls share one colour in different shades, so that the corners between them can
    // be seen.
    canvas.Side(-room.halfWidth, 0, room.height, 1, room.length, Shade(room.wall, 0.86));
    canvas.Side(room.halfWidth, 0, room.height, 1, room.length, room.wall);
    canvas.Front(-room.halfWidth, room.halfWidth, 0, room.height, room.length, Shade(room.wall, 0.95));
}

// A strip of light in the ceiling, with its shine on a smooth floor.
void CeilingLight(Canvas& canvas, double x, double y, double z1, double z2, double width, int iShine)
{
    // Slightly below the ceiling, with the glow lower still. The pool on the floor lies under the
    // middle of the strip.
    canvas.Ceiling(x - width / 2, x + width / 2, y - 0.02, z1, z2, QColor(255, 248, 232));
    canvas.Glow(x, y - 0.1, (z1 + z2) / 2, width * 2.4, QColor(255, 240, 210, 80));
    canvas.Pool(x, (z1 + z2) / 2, width * 2.6, QColor(255, 240, 212, iShine));
}

void Plant(Canvas& canvas, double x, double z)
{
    canvas.Box(x - 0.25, x + 0.25, 0, 0.5, z, z + 0.4, QColor(206, 200, 190));
    // Seeded from the position: each plant has its own leaves and keeps them, 232 for x = 3.2 and
    // 124 for x = -7.6. Positions have to stay above -20, since a negative number has no defined
    // conversion to unsigned.
    QRandomGenerator random(static_cast<unsigned>(x * 10 + 200));
    for (int leaf = 0; leaf < 16; ++leaf) {
        // Sixteen leaves fan out evenly from -0.75 to 0.75.
        const double lean = -0.75 + leaf / 15.0 * 1.5;
        // The outer leaves end up to 0.26 lower than an upright one, which rounds the plant's
        // outline.
        const double height = 1.0 + random.bounded(0.55) - std::abs(lean) * 0.35;
        QPainterPath path(canvas.At(x, 0.45, z));
        path.quadTo(canvas.At(x + lean * 0.35, 0.5 + height * 0.8, z), canvas.At(x + lean, 0.5 + height, z));
        const QColor color = Mix(QColor(52, 84, 60), QColor(98, 128, 82), random.bounded(1.0));
        // The stroke's width is divided by the distance like everything else in perspective, so
        // far plants have thinner leaves.
        canvas.Painter().strokePath(path, QPen(color, 0.09 * Eye::Focal / z, Qt::SolidLine, Qt::RoundCap));
    }
    canvas.Painter().setPen(Qt::NoPen);
}

void Lobby(Canvas& canvas)
{
    PaintRoom(canvas, {8.5, 5.4, 27, QColor(168, 160, 148), QColor(190, 184, 172), QColor(150, 146, 140)});
    for (double z = 4; z < 27; z += 1.5)
        canvas.Floor(-8.5, 8.5, z, z + 0.03, QColor(144, 136, 126));
    for (double x = -7.5; x < 8.5; x += 1.5)
        canvas.Floor(x - 0.012, x + 0.012, 3, 27, QColor(146, 138, 128));

    for (int pane = 0; pane < 7; ++pane) { // the glass front, and the evening in it
        // Panes are 2.06 wide and begin every 2.2, which leaves 0.14 of wall between them as a
        // frame.
        const double x = -7.7 + pane * 2.2;
        canvas.Front(x, x + 2.06, 0.1, 4.7, 26.9, QColor(104, 130, 164));
        canvas.Front(x, x + 2.06, 0.1, 1.7, 26.8, QColor(118, 126, 130));
        canvas.Floor(x + 0.2, x + 1.86, 19, 26.8, QColor(196, 206, 220, 60));
    }
    // The door comes after the panes because it covers the middle ones; its two leaves go on top
    // and leave a dark gap of 0.1 between them.
    canvas.Front(-2.0, 2.0, 0, 2.9, 26.7, QColor(74, 82, 92));
    canvas.Front(-1.85, -0.05, 0.05, 2.7, 26.6, QColor(150, 174, 198));
    canvas.Front(0.05, 1.85, 0.05, 2.7, 26.6, QColor(150, 174, 198));

    for (int lift = 0; lift < 2; ++lift) {
        const double z = 14 + lift * 4.4;
        // The dark frame lies just off the wall at -8.5 and the two door leaves a little further
        // into the room. The frame shows through between them, from 1.15 to 1.22.
        canvas.Side(-8.45, 0, 2.6, z, z + 2.4, QColor(112, 108, 102));
        canvas.Side(-8.43, 0.02, 2.45, z + 0.2, z + 1.15, QColor(186, 186, 184));
        canvas.Side(-8.43, 0.02, 2.45, z + 1.22, z + 2.2, QColor(176, 176, 174));
    }
    for (const double x : {-4.6, 0.0, 4.6})
        for (const double z : {9.0, 14.0, 20.0})
            CeilingLight(canvas, x, 5.4, z, z + 1.6, 1.3, 70);
    // The counter goes from body to top to screen; the screen stands further away than the front
    // edge but rises above it.
    canvas.Box(3.6, 8.0, 0, 1.12, 15.5, 17, QColor(146, 104, 70));
    canvas.Front(3.5, 8.1, 1.12, 1.2, 15.4, QColor(226, 220, 208));
    canvas.Front(5.1, 5.9, 1.2, 1.68, 16, QColor(44, 50, 58));
    canvas.Glow(5.8, 0.5, 15.4, 2.6, QColor(255, 214, 150, 70));
    canvas.Box(-7.2, -4.4, 0, 0.45, 10.6, 11.8, QColor(86, 104, 120));
    canvas.Box(-7.2, -4.4, 0.45, 0.9, 11.5, 11.8, QColor(78, 96, 112));
    Plant(canvas, -3.7, 11.4);
    Plant(canvas, 3.2, 21);
    Plant(canvas, -7.6, 24);
}

void Corridor(Canvas& canvas)
{
    const double half = 2.3;
    const double height = 3.9;
    PaintRoom(canvas, {half, height, 38, QColor(96, 108, 118), QColor(206, 200, 188), QColor(196, 194, 188)});
    canvas.Floor(-half, -half + 0.14, 3, 38, QColor(224, 220, 212));
    canvas.Floor(half - 0.14, half, 3, 38, QColor(224, 220, 212));
    // Six sections, beginning at 6, 11.4 and so on up to 33, each with one light and a door on
    // both sides.
    for (double z = 6; z < 36; z += 5.4) {
        CeilingLight(canvas, 0, height, z + 1, z + 2.6, 0.9, 60);
        for (const double side : {-1.0, 1.0}) {
            // The doors on the left stand 2.6 further away than those on the right, so they do not
            // face each other.
            const double door = z + (side > 0 ? 0 : 2.6);
            const double x = side * (half - 0.02);
            canvas.Side(x, 0, 2.22, door, door + 1.2, QColor(120, 96, 76));
            // Factors just below 1 move a layer off the wall towards the middle: the door leaf
            // over its frame, the handle over the leaf.
            canvas.Side(x * 0.998, 0.02, 2.14, door + 0.08, door + 1.12, QColor(168, 128, 92));
            canvas.Side(x * 0.997, 1.0, 1.08, door + 0.16, door + 0.3, QColor(214, 214, 210));
            canvas.Side(x * 0.998, 1.4, 2.2, door + 2.0, door + 3.0,
                        side > 0 ? QColor(116, 140, 152) : QColor(176, 142, 96));
        }
    }
    canvas.Front(-1.1, 1.1, 0, 2.5, 37.8, QColor(92, 104, 112));
    canvas.Front(-1.0, -0.04, 0.05, 2.4, 37.7, QColor(192, 206, 214));
    canvas.Front(0.04, 1.0, 0.05, 2.4, 37.7, QColor(192, 206, 214));
    // The green sign hangs above the end door, whose frame reaches to 2.5, and the glow is laid
    // over it.
    canvas.Front(-0.5, 0.5, 2.75, 3.1, 37.6, QColor(64, 170, 110));
    canvas.Glow(0, 2.9, 37.5, 1.3, QColor(90, 220, 150, 90));
}

void Ramp(Canvas& canvas)
{
    const double half = 4.6;
    PaintRoom(canvas, {half, 4.1, 46, QColor(98, 98, 98), QColor(136, 134, 130), QColor(92, 92, 92)});
    // The bright end of the ramp stops 0.2 below the ceiling; its glow and the pool on the floor
    // carry the light inwards.
    canvas.Front(-half, half, 0, 3.9, 45.9, QColor(206, 212, 220));
    canvas.Glow(0, 2, 45, 9, QColor(226, 232, 240, 130));
    canvas.Pool(0, 34, 8, QColor(214, 222, 232, 90));
    // Everything on the walls is given for one side and mirrored by the sign, with a growing
    // distance from the wall for what lies on top.
    for (const double side : {-1.0, 1.0}) {
        // Stripes 0.8 long begin every 1.6, so half of the lower wall keeps its own colour.
        for (double z = 4; z < 45; z += 1.6)
            canvas.Side(side * (half - 0.02), 0, 0.5, z, z + 0.8, QColor(216, 172, 54));
        canvas.Side(side * (half - 0.03), 0, 0.5, 2.6, 4, QColor(52, 52, 52));
        for (double z = 7; z < 44; z += 6) {
            // A post every 6 over the full height; the lamp follows 1.6 behind its near edge, so
            // that it lies between two posts.
            canvas.Side(side * (half - 0.04), 0, 4.1, z, z + 0.6, QColor(112, 110, 106));
            canvas.Side(side * (half - 0.05), 2.7, 2.85, z + 1.6, z + 4.2, WarmLight);
            canvas.Glow(side * (half - 0.3), 2.75, z + 2.8, 1.9, QColor(255, 226, 176, 90));
            canvas.Pool(side * (half - 1.4), z + 2.8, 2.6, QColor(255, 226, 176, 60));
        }
    }
    for (double z = 6; z < 44; z += 4)
        canvas.Floor(-0.08, 0.08, z, z + 2, QColor(222, 222, 216));
    canvas.Box(-1.7, 1.7, 3.45, 3.85, 20, 20.2, QColor(206, 160, 44));
    canvas.Painter().setPen(QColor(36, 34, 30));
    QFont font("DejaVu Sans");
    font.setBold(true);
    font.setPixelSize(22);
    canvas.Painter().setFont(font);
    // The text is centred in the front face of the beam: the rectangle runs from its upper left to
    // its lower right corner at the same distance of 20.
    canvas.Painter().drawText(QRectF(canvas.At(-1.7, 3.85, 20), canvas.At(1.7, 3.45, 20)), Qt::AlignCenter,
                              "2.1 m");
    // Takes the text's pen away again, or shapes painted after it would get an outline.
    canvas.Painter().setPen(Qt::NoPen);
}

void Pallet(Canvas& canvas, double x, double z, int iLayers, const QColor& color)
{
    canvas.Box(x, x + 1.2, 0, 0.14, z, z + 0.9, QColor(150, 116, 78));
    for (int layer = 0; layer < iLayers; ++layer) {
        // Layers are 0.48 apart and 0.46 high, so a thin gap shows between them. Three of them end
        // at 0.14 + 0.96 + 0.46 = 1.56; with none the bare pallet remains.
        const double y = 0.14 + layer * 0.48;
        // Two cartons side by side with a gap of 0.02 and slightly different shades, then a band
        // across both.
        canvas.Box(x + 0.03, x + 0.59, y, y + 0.46, z, z + 0.9, color);
        canvas.Box(x + 0.61, x + 1.17, y, y + 0.46, z, z + 0.9, Shade(color, 0.94));
        canvas.Rod(x + 0.05, y + 0.23, x + 1.15, y + 0.23, z, 0.05, Shade(color, 1.12));
    }
}

void Dock(Canvas& canvas)
{
    PaintRoom(canvas, {11, 6.4, 27, QColor(128, 126, 120), QColor(158, 160, 158), QColor(104, 106, 108)});
    for (int door = 0; door < 3; ++door) {
        // The doors begin at -8.6, -2.0 and 4.6. Each is 4 wide and has a yellow frame that stands
        // out by 0.2 on every side but the ground.
        const double x = -8.6 + door * 6.6;
        canvas.Front(x - 0.2, x + 4.2, 0, 4.5, 26.9, QColor(206, 168, 54));
        canvas.Front(x, x + 4, 0, 4.3, 26.8, QColor(184, 188, 188));
        // Seven grooves, from 0.55 up to 3.85, divide the door into slats.
        for (double y = 0.55; y < 4.3; y += 0.55)
            canvas.Rod(x, y, x + 4, y, 26.7, 0.05, QColor(150, 154, 156));
    }
    canvas.Floor(-2.1, -2.0, 3, 27, QColor(222, 182, 60));
    canvas.Floor(2.6, 2.7, 3, 27, QColor(222, 182, 60));
    for (const double x : {-5.5, 0.4, 6.0})
        for (const double z : {9.0, 16.0, 23.0})
            CeilingLight(canvas, x, 6.4, z, z + 1.6, 0.7, 50);
    canvas.Box(3.25, 3.95, 0, 1.05, 20, 20.5, QColor(92, 96, 100)); // a heater
    canvas.Front(3.33, 3.87, 0.35, 0.95, 19.95, QColor(236, 128, 62));
    canvas.Glow(3.6, 0.65, 19.9, 1.2, QColor(255, 150, 80, 110));
    const QColor carton(186, 150, 106);
    // Pallets are painted in the order of the table, so one that hides another has to come after
    // it. The shade runs from 0.9 to just under 1.2 with the position: 2 gives fmod(22, 0.3) = 0.1
    // and a factor of 1.0. Adding 20 keeps the remainder positive for places on the left.
    for (const PalletLoad& load : DockPallets)
        Pallet(canvas, load.dLeft, load.dAway, load.iLayers,
               Shade(carton, 0.9 + std::fmod(load.dLeft + 20, 0.3)));
}

void Warehouse(Canvas& canvas)
{
    const double aisle = 2.1;
    PaintRoom(canvas, {7.5, 8.4, 48, QColor(134, 132, 126), QColor(116, 120, 124), QColor(78, 82, 88)});
    canvas.Floor(-aisle + 0.1, -aisle + 0.22, 3, 48, QColor(222, 182, 60));
    canvas.Floor(aisle - 0.22, aisle - 0.1, 3, 48, QColor(222, 182, 60));
    for (double z = 7; z < 46; z += 7)
        CeilingLight(canvas, 0, 8.4, z, z + 2.4, 0.6, 60);

    static const std::array<QColor, 5> goods = {QColor(186, 150, 106), QColor(170, 134, 92),
                                                QColor(106, 132, 150), QColor(196, 168, 126),
                                                QColor(148, 156, 150)};
    const QColor beam(206, 104, 44);
    const QColor post(52, 84, 124);
    // One generator serves all shelves in turn. An added or dropped call changes all goods painted
    // after it.
    QRandomGenerator random(5);
    for (double z = 44; z > 0; z -= 2.8) { // from the far end, so that the near shelves hide the others
        for (const double side : {-1.0, 1.0}) {
            const double x = side * aisle;
            for (int level = 0; level < 4; ++level) {
                const double y = level * 1.95;
                // About one bay in ten stays empty on each level.
                if (random.bounded(10) < 9) {
                    const QColor color = goods[random.bounded(static_cast<quint32>(goods.size()))];
                    const double height = 0.9 + random.bounded(0.75);
                    // The goods stand 0.1 behind the front of the shelf, and the two stacks in a
                    // bay differ a little in height and shade.
                    canvas.Side(x + side * 0.1, y + 0.1, y + 0.1 + height, z + 0.15, z + 1.35, color);
                    canvas.Side(x + side * 0.1, y + 0.1, y + height, z + 1.45, z + 2.6, Shade(color, 0.9));
                }
                // The beam lies under the next level, whose goods begin at 2.05 above this one's
                // base. Beams and posts come after the goods, as they stand in front of them.
                canvas.Side(x, y + 1.84, y + 1.98, z, z + 2.8, beam);
            }
            canvas.Side(x, 0, 7.9, z, z + 0.12, post);
        }
    }
    // Can be painted last, although it is the furthest thing: it is narrower than the aisle and so
    // covers no shelf.
    canvas.Front(-1.6, 1.6, 0, 3.2, 47.8, QColor(180, 186, 190));
}

} // namespace

void PaintInside(QPainter& painter, Place place, const QRectF& extent)
{
    Canvas canvas(painter, Eye::Of(place), extent, QColor(150, 150, 148), place == Place::Lobby ? 160 : 110);
    switch (place) {
    case Place::Corridor:
        Corridor(canvas);
        break;
    case Place::Ramp:
        Ramp(canvas);
        break;
    case Place::Dock:
        Dock(canvas);
        break;
    case Place::Warehouse:
        Warehouse(canvas);
        break;
    // Whatever place has no case above is painted as the lobby.
    default:
        Lobby(canvas);
        break;
    }
    // Goes over the finished picture, so it has to stay the last step.
    canvas.Vignette();
}

QRectF ExtentOf(Place, bool bTurns)
{
    // To both sides, up and down as far as a camera can turn.
    return bTurns ? QRectF(-Eye::Width, -400, Eye::Width * 3, Eye::Height + 800)
                  : QRectF(0, 0, Eye::Width, Eye::Height);
}

// A new indoor place needs a case both here and in PaintInside: without the first it goes to
// PaintOutside, without the second it looks like the lobby.
void PaintPlace(QPainter& painter, Place place, const QRectF& extent)
{
    switch (place) {
    case Place::Lobby:
    case Place::Corridor:
    case Place::Ramp:
    case Place::Dock:
    case Place::Warehouse:
        PaintInside(painter, place, extent);
        break;
    default:
        PaintOutside(painter, place, extent);
        break;
    }
}

} // namespace host

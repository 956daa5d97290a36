/*
 * Holds the table of window divisions and computes from it where each view lies. A display mode
 * selects a row, and Place turns a view's index into a rectangle, with a panorama's strip counting
 * as one more row on top.
 */
#include "orbiscope/Layouts.h"

#include <algorithm>

namespace orbiscope {

namespace {

constexpr int FirstMode = 8;

constexpr Layout Table[] = {
    {1, "Panorama", ViewKind::WholePanorama, 0, 0},
    {7, "2PTZ", ViewKind::Ptz, 2, 1},
    {8, "4PTZ", ViewKind::Ptz, 2, 2},
    {9, "Fisheye+3PTZ", ViewKind::Circle, 2, 2},
    {10, "Fisheye+8PTZ", ViewKind::Circle, 3, 3},
    {11, "360Panorama+%1PTZ", ViewKind::WholePanorama, 1, 1},
    {12, "360Panorama+%1PTZ", ViewKind::WholePanorama, 3, 1},
    {13, "360Panorama+%1PTZ", ViewKind::WholePanorama, 3, 2},
    {14, "360Panorama+%1PTZ", ViewKind::WholePanorama, 4, 2},
    {15, "1Panorama+3PTZ", ViewKind::HalfPanorama, 3, 1},
    {16, "Panorama+8PTZ", ViewKind::HalfPanorama, 4, 2},
};

// One of equal pieces; neighbours meet without a gap.
QRect Piece(const QRect& room, int iColumn, int iColumns, int iRow, int iRows)
{
    // Multiplying before dividing spreads the remainder: a width of 100 in three columns has its
    // corners at 0, 33, 66 and 100.
    const auto corner = [&](int x, int y) {
        return room.topLeft() + QPoint(room.width() * x / iColumns, room.height() * y / iRows);
    };
    return {corner(iColumn, iRow), corner(iColumn + 1, iRow + 1) - QPoint(1, 1)};
}

} // namespace

QRect Layout::Place(int iView, const QRect& room) const
{
    const int strip = HasStrip();
    if (iView < strip)
        return Piece(room, 0, 1, 0, iRows + 1);
    // In mode 13, view 5 is tile 4, so it gets column 1 of 3 and row 2 of 3, counted from 0.
    const int tile = iView - strip;
    return Piece(room, tile % iColumns, iColumns, tile / iColumns + strip, iRows + strip);
}

std::span<const Layout> Layouts()
{
    return Table;
}

const Layout& FindLayout(int iDisplayMode)
{
    const Layout* const layout = std::ranges::find(Table, iDisplayMode, &Layout::iDisplayMode);
    return layout == std::end(Table) ? FindLayout(FirstMode) : *layout;
}

} // namespace orbiscope

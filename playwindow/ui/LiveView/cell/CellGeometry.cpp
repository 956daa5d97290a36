/*
 * Calculates, in the cell's own pixels, the rectangles of the picture and of the bottom bar.
 * PictureRect takes the frame off and lets FitSize find the size, and the result can go on to
 * PictureAboveToolBar.
 */
#include "playwindow/ui/LiveView/cell/CellGeometry.h"

#include <algorithm>

namespace KestroPlayWindow {

QSize FitSize(const QSize& ratio, const QSize& room)
{
    // Also keeps the divisions below from dividing by zero.
    if (ratio.width() < 1 || ratio.height() < 1)
        return room;
    // The width at full height decides which side limits. For 16:9 in 400 x 300 it is 533, more
    // than 400, so the result is 400 x 225.
    const int iWidth = ratio.width() * room.height() / ratio.height();
    if (room.width() <= iWidth)
        return {room.width(), ratio.height() * room.width() / ratio.width()};
    return {iWidth, room.height()};
}

QRect PictureRect(const QSize& ratio, const QSize& cell)
{
    const QSize room = cell - QSize(2 * CELL_FRAME, 2 * CELL_FRAME);
    const QSize size = FitSize(ratio, room);
    return {QPoint((room.width() - size.width()) / 2 + CELL_FRAME,
                   (room.height() - size.height()) / 2 + CELL_FRAME),
            size};
}

QRect PictureAboveToolBar(const QRect& rcPicture, const QSize& cell, int iToolBarHeight)
{
    // Measured from the cell's centre, as the picture is centred. With a cell 300 high, a bar of
    // 40 and a picture of 298, 149 - 110 = 39 rows are covered and 259 stay.
    const int iHalfRoom = cell.height() / 2 - iToolBarHeight;
    const int iHalfPicture = rcPicture.height() / 2;
    const int iCovered = std::max(iHalfPicture - iHalfRoom, 0);
    return {rcPicture.topLeft(), QSize(rcPicture.width(), rcPicture.height() - iCovered)};
}

QRect ToolBarRect(const QSize& cell, int iHeight)
{
    // A bar never covers a small cell whole.
    const int iFitting = std::min(iHeight, cell.height() - 20);
    return {CELL_FRAME, cell.height() - iFitting - CELL_FRAME, cell.width() - 2 * CELL_FRAME, iFitting};
}

} // namespace KestroPlayWindow

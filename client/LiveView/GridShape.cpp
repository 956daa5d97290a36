#include "GridShape.h"

#include <algorithm>

int FirstShownCell(int iSelected, int iShown, int iCells)
{
    return std::min(iSelected / iShown * iShown, iCells - iShown);
}

QRect CellPlace(int iPosition, int iShown, const QSize& size)
{
    int iSide = 1;
    while (iSide * iSide < iShown)
        ++iSide;
    const int iColumn = iPosition % iSide;
    const int iRow = iPosition / iSide;
    const QPoint topLeft(size.width() * iColumn / iSide, size.height() * iRow / iSide);
    const QPoint next(size.width() * (iColumn + 1) / iSide, size.height() * (iRow + 1) / iSide);
    return {topLeft, next - QPoint(1, 1)};
}

/*
 * Works out by numbers alone which cells show and where each one goes.
 */
#include "GridShape.h"

#include <algorithm>
#include <numeric>
#include <tuple>

std::vector<int> ShownCells(int iSelected, int iShown, const std::vector<bool>& vecHasPicture)
{
    // With nine cells and four shown, cell 5 gives the block from 4; cell 8 would give 8, which is
    // cut to 5.
    const int iFirst = std::min(iSelected / iShown * iShown, int(vecHasPicture.size()) - iShown);
    std::vector<int> vecCells(vecHasPicture.size());
    std::iota(vecCells.begin(), vecCells.end(), 0);
    std::ranges::stable_sort(vecCells, {}, [&](int i) {
        return std::tuple(i != iSelected, !vecHasPicture[i], i < iFirst || i >= iFirst + iShown);
    });
    vecCells.resize(iShown);
    std::ranges::sort(vecCells);
    return vecCells;
}

QRect CellPlace(int iPosition, int iShown, const QSize& size)
{
    int iSide = 1;
    while (iSide * iSide < iShown)
        ++iSide;
    const int iColumn = iPosition % iSide;
    const int iRow = iPosition / iSide;
    const QPoint topLeft(size.width() * iColumn / iSide, size.height() * iRow / iSide);
    // Edges are computed, not widths: 100 pixels in three columns break at 33 and 66, so the last
    // takes the remainder.
    const QPoint next(size.width() * (iColumn + 1) / iSide, size.height() * (iRow + 1) / iSide);
    return {topLeft, next - QPoint(1, 1)};
}

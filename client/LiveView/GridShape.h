#pragma once
// How the live-view page places its cells: some of them show, in as many rows as columns.

#include <QtCore/QRect>

// Of all cells, the first one that shows: the selected one is always among those that do.
int FirstShownCell(int iSelected, int iShown, int iCells);

// The place of the n-th cell that shows. Together they fill the whole size, without a gap.
QRect CellPlace(int iPosition, int iShown, const QSize& size);

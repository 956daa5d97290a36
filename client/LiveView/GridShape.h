#pragma once
// How the live-view page places its cells: some of them show, in as many rows as columns.

#include <QtCore/QRect>

#include <vector>

// Of all cells, those that show, in their order: the selected one, those with pictures as far as there is
// room, then its neighbours.
std::vector<int> ShownCells(int iSelected, int iShown, const std::vector<bool>& vecHasPicture);

// The place of the n-th cell that shows. Together they fill the whole size, without a gap.
QRect CellPlace(int iPosition, int iShown, const QSize& size);

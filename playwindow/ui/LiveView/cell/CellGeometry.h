#pragma once
// Where the picture and what lies over it stand in a cell.

#include <QtCore/QRect>

namespace KestroPlayWindow {

constexpr int CELL_FRAME = 1; // pixels around the picture
constexpr int CELL_BAR_HEIGHT = 24;

// The largest size of a proportion that fits; without a valid proportion the whole room.
QSize FitSize(const QSize& ratio, const QSize& room);

// The picture, centred inside the cell's frame.
QRect PictureRect(const QSize& ratio, const QSize& cell);

// What a bottom bar of that height leaves free of the picture.
QRect PictureAboveToolBar(const QRect& rcPicture, const QSize& cell, int iToolBarHeight);

QRect ToolBarRect(const QSize& cell, int iHeight);

} // namespace KestroPlayWindow

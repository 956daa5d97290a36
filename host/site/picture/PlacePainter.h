#pragma once
// Paints the places without anybody in them.

#include "site/Place.h"

#include <QtGui/QPainter>

namespace host {

// What a camera at that place can ever see, in the points of its picture of 1600 x 900.
QRectF ExtentOf(Place place, bool bTurns);

void PaintPlace(QPainter& painter, Place place, const QRectF& extent);

// The two files that know the places.
void PaintOutside(QPainter& painter, Place place, const QRectF& extent);
void PaintInside(QPainter& painter, Place place, const QRectF& extent);

} // namespace host

#pragma once
// Draws people and cars.

#include "site/Scene.h"

#include <QtGui/QPainter>

namespace host {

// Fills the rectangle; seconds move arms and legs.
void PaintPerson(QPainter& painter, const QRectF& rect, const Target& target, bool bFacing, double dSeconds);
void PaintCar(QPainter& painter, const QRectF& rect, const Target& target, bool bFacing, bool bLights);
void PaintTarget(QPainter& painter, const QRectF& rect, const Target& target, bool bFacing, double dSeconds);

} // namespace host

#pragma once
// Draws shapes over a frame, in its pixels.

#include "Avlume/Sharp.h"

#include <QtGui/QPainter>

namespace Avlume {

void DrawShapes(QPainter& painter, const std::vector<Sharp>& vecShapes);

} // namespace Avlume

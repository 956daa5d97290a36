#pragma once
// Draws shapes over a frame, in its pixels.

#include "Avlume/Sharp.h"

#include <QtGui/QPainter>

namespace Livora {

void DrawShapes(QPainter& painter, const std::vector<Avlume::Sharp>& vecShapes);

} // namespace Livora

#pragma once
// Which part of a wide picture a panoramic view shows. The picture's width stands for a whole turn.

#include "Avlume/Skyglass.h"

#include <QtCore/QRectF>

namespace Avlume {

// The nearest view that the picture can show.
PTZInfo Bounded(const PTZInfo& view);

// A part of what the view shows, both in fractions. It may reach over the picture's right edge.
QRectF PanoramicCut(const PTZInfo& view, const QRectF& part);

} // namespace Avlume

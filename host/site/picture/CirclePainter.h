#pragma once
// Paints what a fisheye camera on a wall sees: the wide picture of its place stands before it as a plane.

#include "site/Scene.h"
#include "site/Site.h"

#include <QtGui/QImage>

namespace host {

// A part of the square picture, in fractions, without captions. From any thread.
QImage PaintCircle(const Camera& camera, std::int64_t iMilliseconds, const QSize& size, const QRectF& part);

} // namespace host

#pragma once
// Paints what cameras see: each its own place, with the people and cars of the scene in it.

#include "site/Scene.h"
#include "site/Site.h"
#include "site/picture/OverlayPainter.h"

#include <QtCore/QByteArray>
#include <QtCore/QSize>
#include <QtGui/QImage>

namespace host {

// What the camera shows at that moment of the scene, as 32-bit RGB: place, targets, name, clock and frame
// number. From any thread; cameras share nothing that would make them wait for each other.
// A task's picture is its camera's, with the task's name.
QImage PaintCamera(const std::string& strCameraGuid, std::int64_t iMilliseconds, const QSize& size,
                   const QRectF& part = {0, 0, 1, 1}, // of the picture, in fractions
                   const Overlays& overlays = {});

// Pictures of a sighting, as an analysing camera sends them: all JPEG.
QByteArray SceneJpeg(const Sighting& sighting, std::int64_t iMilliseconds,
                     const View& view = {}); // 1920 x 1080, all that the camera shows
QByteArray TargetJpeg(const Sighting& sighting, std::int64_t iMilliseconds); // the face, or the car
QByteArray PortraitJpeg(const Target& target);                               // of a face library

} // namespace host

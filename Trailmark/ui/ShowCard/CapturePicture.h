#pragma once
// How an alarm's picture gets from its encoded bytes onto a card.

#include "JSONStruct/Alarm/AlarmRecords.h"

#include <QtCore/QRect>
#include <QtGui/QImage>

#include <string>

namespace Trailmark {

// A target's rectangle in pixels, within the picture. One that leaves nothing gives the whole picture.
QRect PixelRect(const protocol::PictureRect& rect, const QSize& picture);

// One part of the picture, reduced to the size asked for if larger. Null when the bytes are no raster
// picture, or one too large to decode.
QImage DecodePicture(const std::string& bytes, const protocol::PictureRect& part, const QSize& atMost,
                     Qt::AspectRatioMode mode);

} // namespace Trailmark

#pragma once
// What a camera's lens and housing do to its picture: focus, iris, lamp, wiper, menu and range finder.

#include <QtGui/QImage>

#include <cstdint>

namespace host {

class PtzUnit;

void PaintHousing(QImage& image, PtzUnit& unit, std::int64_t iMilliseconds);

} // namespace host

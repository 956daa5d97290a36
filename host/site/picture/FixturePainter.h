#pragma once
// Paints what moves or lights up in a place: gates, doors, lamps and the siren.

#include "site/Fittings.h"
#include "site/Place.h"

class QPainter;

namespace host {

// Over the empty place and below the people. A fixture without a level is shut, or off.
void PaintFixtures(QPainter& painter, Place place, const FixtureLevels& levels, std::int64_t iMilliseconds);

} // namespace host

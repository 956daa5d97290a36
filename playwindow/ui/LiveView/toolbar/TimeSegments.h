#pragma once
// Recordings as the coloured segments of a time slider.

#include <KestroGUIToolkit/TimeSlider.h>

#include <vector>

namespace Replora {
class CPlaybackFile;
}

namespace KestroPlayWindow {

// One for each file, in their order.
std::vector<KestroGUIToolkit::CMultiTimeSlider::Segment>
TimeSegmentsOf(const std::vector<Replora::CPlaybackFile*>& vecFiles);

} // namespace KestroPlayWindow

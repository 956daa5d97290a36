#pragma once
// Which alarms leave a capture card.

#include <agorant/agorant.h>

namespace Trailmark {

constexpr int maxCaptureCards = 20;

enum class CaptureKind { None, Body, Face };

// The kind of card that an alarm gets; none when it shows no target.
CaptureKind KindOfCapture(const agorant::IntelAlarmEventInfo& alarm);

bool HasPicture(const protocol::AlarmPictureInfo& picture);

} // namespace Trailmark

#pragma once
// The merge of a saved device list with what the user has ticked.

#include "Trailmark/model/DevInfo.h"

namespace Trailmark {

// The user's order survives, names are refreshed, unticked devices go, newly ticked ones come last.
void mergeCheckedDevices(std::vector<DevInfo>& devices, const std::vector<DevInfo>& checked);

} // namespace Trailmark

#pragma once
// The merges of a saved device list with what the user has done to the part of it that he saw.

#include "Trailmark/model/DevInfo.h"

namespace Trailmark {

// The user's order survives, names are refreshed, unticked devices go, newly ticked ones come last.
void mergeCheckedDevices(std::vector<DevInfo>& devices, const std::vector<DevInfo>& checked);

// The table as the user leaves it, and in their places those of the former list that were not shown to him.
std::vector<DevInfo> withUnseenDevices(std::vector<DevInfo> table, const std::vector<DevInfo>& former,
                                       const std::vector<DevInfo>& shown);

} // namespace Trailmark

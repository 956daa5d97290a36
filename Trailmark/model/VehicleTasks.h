#pragma once
// One run over the devices that stops and starts their watch for plates.

#include "Trailmark/model/DevInfo.h"

namespace Trailmark {

struct VehicleTaskRun
{
    std::vector<DevInfo> stop; // first these, then
    std::vector<DevInfo> start;
    std::vector<std::string> plates;
};

// Asks one device after the other, waits for each, and returns those that refused to start.
std::vector<DevInfo> runMonitorTasks(const VehicleTaskRun& run);

} // namespace Trailmark

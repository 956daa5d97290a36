/*
 * Stops and starts the watch for plates on the calling thread, with one task object that carries
 * the plates for both.
 */
#include "Trailmark/model/VehicleTasks.h"

#include "Trailmark/model/AppRscManager.h"

namespace Trailmark {

std::vector<DevInfo> runMonitorTasks(const VehicleTaskRun& run)
{
    constexpr int channel = 1;
    const CAppRscManager& manager = CAppRscManager::Instance();
    Traitbook::VehicleMonitorTaskCtrl task{std::string()};
    task.vecPlates = run.plates;

    Fundra::Error::ErrorCode error;
    // All stops come first, so a device in both lists is started anew; a stop has no effect on the
    // returned list.
    for (const DevInfo& device : run.stop)
        manager.StopVehicleMonitorTask(device.id, task, channel, error);
    std::vector<DevInfo> refused;
    for (const DevInfo& device : run.start)
        if (!manager.StartVehicleMonitorTask(device.id, task, channel, error))
            refused.push_back(device);
    return refused;
}

} // namespace Trailmark

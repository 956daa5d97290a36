#include "linkwell/VehicleTasks.h"

#include "mindware/Plates.h"
#include "site/Site.h"

#include <algorithm>

namespace linkwell {

namespace {

std::string AnswerName(const std::string& strDeviceGuid)
{
    return "VehicleTask " + strDeviceGuid;
}

std::string RunningTask(const std::string& strDeviceGuid)
{
    return host::Site::Instance().Answer(AnswerName(strDeviceGuid));
}

} // namespace

void StartVehicleTask(const std::string& strDeviceGuid, const Traitbook::VehicleMonitorTaskCtrl& task)
{
    host::Site::Instance().Keep(AnswerName(strDeviceGuid), task.Make());
}

void StopVehicleTask(const std::string& strDeviceGuid, const std::string& strTaskId)
{
    if (Traitbook::VehicleMonitorTaskCtrl(RunningTask(strDeviceGuid)).strTaskId == strTaskId)
        LoseVehicleTask(strDeviceGuid);
}

void LoseVehicleTask(const std::string& strDeviceGuid)
{
    host::Site::Instance().Keep(AnswerName(strDeviceGuid), {});
}

bool IsPlateWatched(const std::string& strDeviceGuid, const std::string& strPlate)
{
    const Traitbook::VehicleMonitorTaskCtrl task(RunningTask(strDeviceGuid));
    return std::ranges::any_of(task.vecPlates, [&](const std::string& strWatched) {
        return mindware::IsSamePlate(strWatched, strPlate);
    });
}

} // namespace linkwell

#pragma once
// The watch for number plates that a device of the site runs at present.

#include "Traitbook/VehicleMonitorTaskCtrl.h"

namespace linkwell {

void StartVehicleTask(const std::string& strDeviceGuid, const Traitbook::VehicleMonitorTaskCtrl& task);
void StopVehicleTask(const std::string& strDeviceGuid, const std::string& strTaskId);

// What a device keeps through an outage it has lost after a restart: call this before it comes back.
void LoseVehicleTask(const std::string& strDeviceGuid);

// Only then does the device raise an alarm for the plate.
bool IsPlateWatched(const std::string& strDeviceGuid, const std::string& strPlate);

} // namespace linkwell

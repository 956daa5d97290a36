#pragma once
// What the client keeps for the module from one start to the next: texts in its configuration.

#include "Trailmark/model/DevInfo.h"

namespace Trailmark {

enum class MonitorMode { Vehicle = 0, Human = 1 };

enum class SavedSetting {
    Mode = 10, // a MonitorMode
    VehicleDevices = 11,
    HumanDevices = 12,
    Plates = 13,
};

// Empty when nothing was ever saved.
std::string readClientConfig(SavedSetting setting);
void saveClientConfig(SavedSetting setting, const std::string& value);

// Lists are stored with commas between their entries; empty entries are passed over.
std::vector<std::string> readList(SavedSetting setting);
void saveList(SavedSetting setting, const std::vector<std::string>& entries);

// Devices are stored by their identifiers.
std::vector<DevInfo> readDevices(SavedSetting setting);
void saveDevices(SavedSetting setting, const std::vector<DevInfo>& devices);

} // namespace Trailmark

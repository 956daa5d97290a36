#include "Trailmark/model/DeviceList.h"

#include <algorithm>

namespace Trailmark {

namespace {

auto FindDevice(std::vector<DevInfo>& devices, const std::string& id)
{
    return std::find_if(
        devices.begin(), devices.end(), [&](const DevInfo& device) { return device.id == id; });
}

} // namespace

void mergeCheckedDevices(std::vector<DevInfo>& devices, const std::vector<DevInfo>& checked)
{
    std::vector<DevInfo> added = checked;
    std::erase_if(devices,
                  [&](const DevInfo& device) { return FindDevice(added, device.id) == added.end(); });
    std::erase_if(added, [&](const DevInfo& device) {
        const auto known = FindDevice(devices, device.id);
        if (known == devices.end())
            return false;
        known->name = device.name;
        return true;
    });
    devices.insert(devices.end(), added.begin(), added.end());
}

} // namespace Trailmark

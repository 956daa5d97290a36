#include "Trailmark/model/DeviceList.h"

#include <algorithm>

namespace Trailmark {

void mergeCheckedDevices(std::vector<DevInfo>& devices, const std::vector<DevInfo>& checked)
{
    std::erase_if(devices, [&](const DevInfo& device) {
        return std::ranges::find(checked, device.id, &DevInfo::id) == checked.end();
    });
    for (const DevInfo& device : checked) {
        const auto known = std::ranges::find(devices, device.id, &DevInfo::id);
        if (known == devices.end())
            devices.push_back(device);
        else
            known->name = device.name;
    }
}

} // namespace Trailmark

/*
 * Merges device lists by id alone, so a changed name never makes a device count as another.
 */
#include "Trailmark/model/DeviceList.h"

#include <algorithm>

namespace Trailmark {

void mergeCheckedDevices(std::vector<DevInfo>& devices, const std::vector<DevInfo>& checked)
{
    std::erase_if(devices, [&](const DevInfo& device) {
        return std::ranges::find(checked, device.id, &DevInfo::id) == checked.end();
    });
    // A known device keeps its place and its plate, only the name is taken over.
    for (const DevInfo& device : checked) {
        const auto known = std::ranges::find(devices, device.id, &DevInfo::id);
        if (known == devices.end())
            devices.push_back(device);
        else
            known->name = device.name;
    }
}

std::vector<DevInfo> withUnseenDevices(std::vector<DevInfo> table, const std::vector<DevInfo>& former,
                                       const std::vector<DevInfo>& shown)
{
    const auto has = [](const std::vector<DevInfo>& devices, const DevInfo& device) {
        return std::ranges::find(devices, device.id, &DevInfo::id) != devices.end();
    };
    // Former A B C, shown A C, table now C A: B goes back to place 1, giving C B A. When the table
    // has become shorter than the place, the device goes to its end.
    for (std::size_t place = 0; place < former.size(); ++place)
        if (!has(shown, former[place]) && !has(table, former[place]))
            table.insert(table.begin() + std::ptrdiff_t(std::min(place, table.size())), former[place]);
    return table;
}

} // namespace Trailmark

#pragma once
// A device's task to watch for number plates.

#include <string>
#include <vector>

namespace Traitbook {

class VehicleMonitorTaskCtrl
{
public:
    // Reads what Make has written. Without a text the id is always the same: any object stops the task.
    explicit VehicleMonitorTaskCtrl(const std::string& strText = {});

    std::string Make() const; // the body of the request that starts the task

    std::string strTaskId;
    std::vector<std::string> vecPlates;
};

} // namespace Traitbook

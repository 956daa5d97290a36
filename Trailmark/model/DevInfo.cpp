/*
 * Compares two lists pair by pair; lists of different length differ, two empty ones are equal.
 */
#include "Trailmark/model/DevInfo.h"

#include <algorithm>

bool isSameDevices(const std::vector<DevInfo>& first, const std::vector<DevInfo>& second)
{
    return std::equal(first.begin(), first.end(), second.begin(), second.end(),
                      [](const DevInfo& a, const DevInfo& b) { return a.name == b.name && a.id == b.id; });
}

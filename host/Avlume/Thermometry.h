#pragma once
// What a thermal camera's stream carries beside its picture at a moment of the scene, live or recorded.

#include "Avlume/PlayBase.h"
#include "Avlume/ThermometryBlock.h"

#include <cstdint>
#include <optional>

namespace host {

// Nothing for a camera that measures no heat.
std::optional<Avlume::ThermometryBlock> ThermometryBlockAt(const std::string& strCameraGuid,
                                                           std::int64_t iMilliseconds);

// At fractions of the picture; not valid beside it. Nothing for a camera that has only rules, or none.
std::optional<Avlume::TemperatureData> TemperatureAt(const std::string& strCameraGuid,
                                                     std::int64_t iMilliseconds, float fX, float fY);

} // namespace host

#pragma once
// Ids that are unique everywhere.

#include <string>

namespace Fundra::GuidUtil {

// 36 characters, random: 8-4-4-4-12 hexadecimal digits.
std::string CreateGuid();

} // namespace Fundra::GuidUtil

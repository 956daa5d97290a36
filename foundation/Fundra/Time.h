#pragma once
// Times as texts, all in local time.

#include <ctime>
#include <string>

namespace Fundra::TimeUtil {

std::string TimeT2StrShortDatetime(std::time_t time); // 20240501100000
std::string TimeT2StrDatetime(std::time_t time);      // 2024-05-01 10:00:00
std::string TimeT2LocalTimeStrISO(std::time_t time);  // 2024-05-01T10:00:00+08:00

} // namespace Fundra::TimeUtil

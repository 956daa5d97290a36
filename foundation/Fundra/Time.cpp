#include "Time.h"

namespace Fundra::TimeUtil {

namespace {

std::string Format(std::time_t time, const char* format)
{
    std::tm parts{};
    localtime_r(&time, &parts);
    char text[64];
    return {text, std::strftime(text, sizeof text, format, &parts)};
}

} // namespace

std::string TimeT2StrShortDatetime(std::time_t time)
{
    return Format(time, "%Y%m%d%H%M%S");
}

std::string TimeT2StrDatetime(std::time_t time)
{
    return Format(time, "%Y-%m-%d %H:%M:%S");
}

std::string TimeT2LocalTimeStrISO(std::time_t time)
{
    std::string text = Format(time, "%Y-%m-%dT%H:%M:%S%z");
    return text.insert(text.size() - 2, ":");
}

} // namespace Fundra::TimeUtil

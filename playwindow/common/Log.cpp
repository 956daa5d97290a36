/*
 * Hands each line to the Fundra log together with the place of the caller, which Location turns
 * from a std::source_location into the form that log4cxx takes.
 */
#include "playwindow/common/Log.h"

namespace KestroPlayWindow {

namespace {

using log4cxx::spi::LocationInfo;

LocationInfo Location(const Place& place)
{
    // The cast is needed because line() is unsigned and a braced list allows no narrowing to int.
    return {place.file_name(), LocationInfo::calcShortFileName(place.file_name()), place.function_name(),
            static_cast<int>(place.line())};
}

} // namespace

void LogInfo(const std::string& strCategory, const std::string& strText, const Place& place)
{
    Fundra::details::CLog::Instance().Info(strCategory, strText, Location(place));
}

void LogWarning(const std::string& strCategory, const std::string& strText, const Place& place)
{
    Fundra::details::CLog::Instance().Warn(strCategory, strText, Location(place));
}

void LogError(const std::string& strCategory, const std::string& strText, const Place& place)
{
    Fundra::details::CLog::Instance().Error(strCategory, strText, Location(place));
}

} // namespace KestroPlayWindow

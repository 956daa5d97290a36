#pragma once
// Lines for the client's log, with the place that writes them. A function that logs for others takes their
// place as its own last argument, by default the present one.

#include <Fundra/Log.h>

#include <source_location>
#include <string>

namespace KestroPlayWindow {

using Place = std::source_location;

void LogInfo(const std::string& strCategory, const std::string& strText,
             const Place& place = Place::current());
void LogWarning(const std::string& strCategory, const std::string& strText,
                const Place& place = Place::current());
void LogError(const std::string& strCategory, const std::string& strText,
              const Place& place = Place::current());

} // namespace KestroPlayWindow

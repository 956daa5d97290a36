/*
 * Turns each log call into a LogLine stamped with the current time and appends it to the bounded
 * list; the three public methods differ only in the level they pass on.
 */
#include "Log.h"

namespace Fundra::details {

void CLog::Error(const std::string& category, const std::string& message,
                 const log4cxx::spi::LocationInfo& place)
{
    Write(LogLevel::Error, category, message, place);
}

void CLog::Warn(const std::string& category, const std::string& message,
                const log4cxx::spi::LocationInfo& place)
{
    Write(LogLevel::Warn, category, message, place);
}

void CLog::Info(const std::string& category, const std::string& message,
                const log4cxx::spi::LocationInfo& place)
{
    Write(LogLevel::Info, category, message, place);
}

void CLog::Write(LogLevel level, const std::string& category, const std::string& message,
                 const log4cxx::spi::LocationInfo& place)
{
    // The place points into the caller's library, which may be unloaded before the line is read.
    const char* file = place.getFileName();
    // A null file name becomes an empty text, for a std::string must not be built from null.
    // Append takes the lock.
    m_lines.Append({level, std::time(nullptr), category, message, file ? file : "", place.getLineNumber()});
}

} // namespace Fundra::details

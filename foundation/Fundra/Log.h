/*
 * Collects log lines from any thread in one list per process. Error, Warn and Info all go through
 * Write, which stamps the line and appends it. Lines hands out a copy, so a reader holds no lock
 * while going through it, and lines added later do not show up there.
 */
#pragma once
// The client's log: the newest lines stay in memory, where the client and the tests read them.

#include "BoundedList.h"
#include "Singleton.h"

#include <ctime>
#include <log4cxx/spi/location/locationinfo.h>
#include <string>
#include <vector>

namespace Fundra::details {

enum class LogLevel { Info, Warn, Error };

struct LogLine
{
    LogLevel level = LogLevel::Info;
    std::time_t time = 0;
    std::string category;
    std::string message;
    std::string file;
    int line = -1;
};

class CLog : public CSingleton<CLog>
{
public:
    void Error(const std::string& category, const std::string& message,
               const log4cxx::spi::LocationInfo& place);
    void Warn(const std::string& category, const std::string& message,
              const log4cxx::spi::LocationInfo& place);
    void Info(const std::string& category, const std::string& message,
              const log4cxx::spi::LocationInfo& place);

    std::vector<LogLine> Lines() const { return m_lines.Entries(); }
    void Clear() { m_lines.Clear(); }

private:
    void Write(LogLevel level, const std::string& category, const std::string& message,
               const log4cxx::spi::LocationInfo& place);

    // Has the default limit of 2000: the entry after that pushes out the oldest.
    CBoundedList<LogLine> m_lines;
};

} // namespace Fundra::details

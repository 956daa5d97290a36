#pragma once
// The lines that a PTZ panel's reading and writing leave in the program's log.

#include <Fundra/Fundra.h>

namespace KestroPlayWindow {

inline void LogPTZ(const char* szText)
{
    Fundra::details::CLog::Instance().Info("PlayWindow", szText, LOG4CXX_LOCATION);
}

template <typename... Args>
void LogPTZ(const char* szFormat, Args... args)
{
    LogPTZ(Fundra::StringUtil::FormatString(szFormat, args...).c_str());
}

} // namespace KestroPlayWindow

#pragma once
// Marks the present thread as that of a session (a preview, a playback, a search). A slow device holds up
// such a thread alone, and only until the session ends: then its call fails at once.

#include <functional>

namespace host {

class SessionThread
{
public:
    explicit SessionThread(std::function<bool()> isEnded);
    ~SessionThread();
    SessionThread(const SessionThread&) = delete;
    SessionThread& operator=(const SessionThread&) = delete;

    static bool IsPresent();
    static bool HasEnded(); // false on any other thread

private:
    const std::function<bool()> m_isEnded;
};

} // namespace host

#include "playwindow/logical/DownloadTimer.h"

namespace KestroPlayWindow {

void CDownloadTimer::StartTimer(int iMilliseconds, std::function<void()> fnJob)
{
    if (const std::lock_guard lock(m_mutex); !m_bExpired)
        return;
    Expire();
    const std::lock_guard lock(m_mutex);
    m_bExpired = false;
    m_thread = std::thread([this, iMilliseconds, fnJob = std::move(fnJob)] {
        while (Sleep(iMilliseconds))
            fnJob();
    });
}

void CDownloadTimer::Expire()
{
    ExpireAsync();
    if (m_thread.joinable())
        m_thread.join();
}

void CDownloadTimer::ExpireAsync()
{
    const std::lock_guard lock(m_mutex);
    m_bExpired = true;
    m_wake.notify_one();
}

bool CDownloadTimer::Sleep(int iMilliseconds)
{
    std::unique_lock lock(m_mutex);
    return !m_wake.wait_for(lock, std::chrono::milliseconds(iMilliseconds), [this] { return m_bExpired; });
}

} // namespace KestroPlayWindow

#pragma once
// Runs a job again and again on a thread of its own. One thread starts it and waits for it; any may ask it to
// end, also the job.

#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>

namespace KestroPlayWindow {

class CDownloadTimer
{
public:
    ~CDownloadTimer() { Expire(); }

    void StartTimer(int iMilliseconds, std::function<void()> fnJob); // one that runs keeps its period and job
    void Expire();                                                   // waits for a job that is running
    void ExpireAsync();

private:
    bool Sleep(int iMilliseconds); // false: time to end

    std::mutex m_mutex;
    std::condition_variable m_wake;
    bool m_bExpired = true;
    std::thread m_thread;
};

} // namespace KestroPlayWindow

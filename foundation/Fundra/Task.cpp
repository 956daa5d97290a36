/*
 * Runs posted tasks on four threads that share one queue. PostTask takes ownership; a thread takes
 * the oldest task, runs it outside the lock and deletes it. On destruction the running tasks are
 * finished, while those still queued are dropped without being run.
 */
#include "Task.h"

#include "Log.h"

namespace Fundra {

CThreadPoolDevCfg::CThreadPoolDevCfg()
{
    details::CLog::Instance(); // tasks log to the very end, so the log must be older than the pool
    for (int i = 0; i < 4; ++i)
        m_threads.emplace_back([this] { Work(); });
}

CThreadPoolDevCfg::~CThreadPoolDevCfg()
{
    {
        const std::lock_guard lock(m_mutex);
        // Set under the lock, or a thread between its check and its wait could miss the wake-up.
        m_ending = true;
    }
    m_changed.notify_all();
    for (std::thread& thread : m_threads)
        thread.join();
}

bool CThreadPoolDevCfg::PostTask(CTask* task)
{
    if (!task)
        return false;
    {
        const std::lock_guard lock(m_mutex);
        m_queue.emplace_back(task);
    }
    m_changed.notify_one();
    return true;
}

void CThreadPoolDevCfg::Work()
{
    while (true) {
        std::unique_ptr<CTask> task;
        {
            std::unique_lock lock(m_mutex);
            m_changed.wait(lock, [this] { return m_ending || !m_queue.empty(); });
            if (m_ending)
                return;
            task = std::move(m_queue.front());
            m_queue.pop_front();
        }
        task->Run();
    }
}

} // namespace Fundra

#include "playwindow/logical/DownloadThreadPool.h"

#include <algorithm>

namespace KestroPlayWindow {

namespace {

constexpr std::chrono::milliseconds PollPeriod{50};
constexpr std::chrono::seconds IdlePeriod{5};

} // namespace

void CDownloadThreadPool::Start(int iWorkers)
{
    if (iWorkers < 1)
        return;
    const std::lock_guard lock(m_mutex);
    m_bStop = false;
    for (int i = 0; i < iWorkers; ++i)
        m_vecWorkers.emplace_back(&CDownloadThreadPool::WorkThread, this);
}

void CDownloadThreadPool::Stop()
{
    std::list<Task> listDropped; // they may end here, and not under the lock
    {
        const std::lock_guard lock(m_mutex);
        m_bStop = true;
        listDropped.swap(m_listWaiting);
    }
    JoinAll();
}

void CDownloadThreadPool::JoinAll()
{
    {
        const std::lock_guard lock(m_mutex);
        m_bStop = true;
        m_wake.notify_all();
    }
    for (std::thread& worker : m_vecWorkers)
        worker.join();
    m_vecWorkers.clear();
}

void CDownloadThreadPool::AddTask(const Task& pTask)
{
    const std::lock_guard lock(m_mutex);
    if (!m_bStop)
        m_listWaiting.push_back(pTask);
    m_wake.notify_one();
}

void CDownloadThreadPool::AddTaskToFront(const Task& pTask)
{
    const std::lock_guard lock(m_mutex);
    if (!m_bStop)
        m_listWaiting.push_front(pTask);
    m_wake.notify_one();
}

bool CDownloadThreadPool::RemoveTask(const Task& pTask)
{
    const std::lock_guard lock(m_mutex);
    const bool bRuns = m_setRunning.contains(pTask.data()) && !pTask->IsStopped();
    return m_listWaiting.remove(pTask) > 0 && !bRuns;
}

bool CDownloadThreadPool::AwaitStops(std::chrono::milliseconds limit) const
{
    std::unique_lock lock(m_mutex);
    return m_released.wait_for(lock, limit, [this] {
        return std::ranges::none_of(m_setRunning, [](const auto* pTask) { return pTask->IsStopped(); });
    });
}

int CDownloadThreadPool::GetWaitingCount() const
{
    const std::lock_guard lock(m_mutex);
    return static_cast<int>(m_listWaiting.size());
}

void CDownloadThreadPool::WorkThread()
{
    while (const Task pTask = TakeTask()) {
        pTask->start();
        while (pTask->GetProgressInfo().progress != 100 && !pTask->IsStopped())
            std::this_thread::sleep_for(PollPeriod);
        pTask->AwaitEnd();
        ReleaseTask(pTask);
    }
}

CDownloadThreadPool::Task CDownloadThreadPool::TakeTask()
{
    const auto isRunning = [this](const Task& pTask) { return m_setRunning.contains(pTask.data()); };
    std::unique_lock lock(m_mutex);
    while (true) {
        // One that was stopped and continued at once stays for its worker, who is about to notice the stop.
        m_listWaiting.remove_if([&](const Task& pTask) { return isRunning(pTask) && !pTask->IsStopped(); });
        const auto first = std::ranges::find_if_not(m_listWaiting, isRunning);
        if (first != m_listWaiting.end()) {
            Task pTask = std::move(*first);
            m_listWaiting.erase(first);
            if (pTask->IsDeferred()) {
                m_listWaiting.push_back(std::move(pTask));
                m_wake.notify_one();
                return {};
            }
            m_setRunning.insert(pTask.data());
            pTask->PrepareStart();
            return pTask;
        }
        if (m_bStop)
            return {};
        m_wake.wait_for(lock, IdlePeriod);
    }
}

void CDownloadThreadPool::ReleaseTask(const Task& pTask)
{
    const std::lock_guard lock(m_mutex);
    m_setRunning.erase(pTask.data());
    m_released.notify_all();
    if (!pTask->IsStopped()) // continued while it ran, and finished since
        m_listWaiting.remove(pTask);
}

} // namespace KestroPlayWindow

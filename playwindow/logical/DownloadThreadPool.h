#pragma once
// Runs download tasks on a fixed number of threads: a worker starts the first task that waits, and stays with
// it until it is finished or stopped. No task is run by two workers.

#include "playwindow/logical/tasks/BaseDownloadTask.h"

#include <condition_variable>
#include <list>
#include <mutex>
#include <set>
#include <thread>
#include <vector>

namespace KestroPlayWindow {

class CDownloadThreadPool
{
public:
    using Task = QSharedPointer<CBaseDownloadTask>;

    ~CDownloadThreadPool() { Stop(); }

    void Start(int iWorkers);
    void Stop();    // drops the tasks that wait, and any that come later; then JoinAll
    void JoinAll(); // returns when no task waits or runs

    void AddTask(const Task& pTask);
    void AddTaskToFront(const Task& pTask);
    bool RemoveTask(const Task& pTask);                     // whether it waited and no worker runs it
    bool AwaitStops(std::chrono::milliseconds limit) const; // of the running tasks that were stopped
    int GetWaitingCount() const;

private:
    void WorkThread();
    Task TakeTask(); // null: the worker is to end
    void ReleaseTask(const Task& pTask);

    std::vector<std::thread> m_vecWorkers;
    std::condition_variable m_wake;
    mutable std::condition_variable m_released;
    mutable std::mutex m_mutex; // for the rest
    std::list<Task> m_listWaiting;
    std::set<const CBaseDownloadTask*> m_setRunning;
    bool m_bStop = false;
};

} // namespace KestroPlayWindow

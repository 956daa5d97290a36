#pragma once
// Slow device operations run on a pool of four threads, away from the GUI thread.

#include "Singleton.h"

#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace Fundra {

class CTask
{
public:
    virtual ~CTask() = default;
    virtual void Run() = 0;
};

class CThreadPoolDevCfg : public CSingleton<CThreadPoolDevCfg>
{
public:
    CThreadPoolDevCfg();
    ~CThreadPoolDevCfg(); // waits for running tasks and drops the ones that still queue

    // The pool owns the task from here on.
    bool PostTask(CTask* task);

private:
    void Work();

    std::mutex m_mutex;
    std::condition_variable m_changed;
    std::deque<std::unique_ptr<CTask>> m_queue;
    bool m_ending = false;
    std::vector<std::thread> m_threads;
};

} // namespace Fundra

#pragma once
// Base of an object that does one piece of work on a thread of its own.

#include "Singleton.h"

#include <atomic>
#include <mutex>
#include <thread>

namespace Fundra {

// The derived class ends the thread in its destructor, while what Run uses is still there.
class CSingleBaseThreadNoAssert : CNoncopyable
{
public:
    virtual ~CSingleBaseThreadNoAssert();

    bool BeginThread(int iReserved); // ends an earlier run, then runs Run once; false from inside Run
    void EndThread();                // asks Run to end and waits for it, but not from inside

    // Whether the calling thread has been asked to end: whatever waits for long looks at this.
    static bool IsThreadEnding();

protected:
    virtual bool Run() = 0;

private:
    void Join();

    std::mutex m_mutexThread;
    std::thread m_thread;
    std::atomic<bool> m_bEnding = false;
};

} // namespace Fundra

#include "Thread.h"

namespace Fundra {

namespace {

thread_local const CSingleBaseThreadNoAssert* t_pRunning = nullptr;

} // namespace

CSingleBaseThreadNoAssert::~CSingleBaseThreadNoAssert()
{
    EndThread();
}

bool CSingleBaseThreadNoAssert::BeginThread(int)
{
    if (t_pRunning == this)
        return false;
    const std::lock_guard lock(m_mutexThread);
    Join();
    m_bEnding = false;
    m_thread = std::thread([this] {
        t_pRunning = this;
        Run();
    });
    return true;
}

void CSingleBaseThreadNoAssert::EndThread()
{
    if (t_pRunning == this) {
        m_bEnding = true;
        return;
    }
    const std::lock_guard lock(m_mutexThread);
    Join();
}

bool CSingleBaseThreadNoAssert::IsThreadEnding()
{
    return t_pRunning && t_pRunning->m_bEnding;
}

void CSingleBaseThreadNoAssert::Join()
{
    m_bEnding = true;
    if (m_thread.joinable())
        m_thread.join();
}

} // namespace Fundra

/*
 * Keeps, for each thread, a pointer to its session's end test while the object lives; it must be
 * destroyed on the thread that made it.
 */
#include "site/SessionThread.h"

namespace host {

namespace {

thread_local const std::function<bool()>* t_pIsEnded = nullptr;

} // namespace

SessionThread::SessionThread(std::function<bool()> isEnded) : m_isEnded(std::move(isEnded))
{
    t_pIsEnded = &m_isEnded;
}

SessionThread::~SessionThread()
{
    t_pIsEnded = nullptr;
}

bool SessionThread::IsPresent()
{
    return t_pIsEnded != nullptr;
}

bool SessionThread::HasEnded()
{
    return t_pIsEnded && (*t_pIsEnded)();
}

} // namespace host

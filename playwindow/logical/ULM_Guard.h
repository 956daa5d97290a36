#pragma once
// Holds a mutex of the host's runtime until it goes out of scope or is released.

#include <ULM/ULM.h>

#include <utility>

class ULM_Guard
{
public:
    explicit ULM_Guard(ULM_Mutex* pMutex) : m_pMutex(pMutex) { m_pMutex->lock(); }
    ~ULM_Guard() { Release(); }
    ULM_Guard(const ULM_Guard&) = delete;

    // The mutex changes hands: two guards of one would unlock it twice.
    ULM_Guard& operator=(ULM_Guard&& other) noexcept
    {
        ULM_Mutex* const pMutex = std::exchange(other.m_pMutex, nullptr);
        Release();
        m_pMutex = pMutex;
        return *this;
    }

    void Release()
    {
        if (ULM_Mutex* const pMutex = std::exchange(m_pMutex, nullptr))
            pMutex->unlock();
    }

private:
    ULM_Mutex* m_pMutex;
};

#pragma once
// Decides which stream errors are worth telling: a lost stream is reported once, not with each new attempt
// that fails the same way. Fed by the notification thread, asked by the GUI thread.

#include <Livora/Livora.h>

#include <deque>
#include <mutex>

namespace KestroPlayWindow {

class CStreamErrorFilter
{
public:
    bool Accept(const Livora::CPreviewObserver::Param& param); // false: drop the notification

    bool IsErrorReported() const; // and the stream is not back yet
    void ClearError();

    // For each accepted STREAM_CONNECTED, in their order: whether it ended a reported error.
    bool TakeReconnected();

private:
    mutable std::mutex m_mutex;
    bool m_bErrorReported = false;
    int m_iErrorModule = 0;
    int m_iErrorCode = 0;
    std::deque<bool> m_deqReconnected;
};

} // namespace KestroPlayWindow

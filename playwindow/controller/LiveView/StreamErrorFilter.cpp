/*
 * Keeps one reported error, with its module and code, and drops a later loss that adds nothing to
 * it; a new connection or a stop ends the error. Each method takes the mutex.
 */
#include "playwindow/controller/LiveView/StreamErrorFilter.h"

namespace KestroPlayWindow {

bool CStreamErrorFilter::Accept(const Livora::CPreviewObserver::Param& param)
{
    const std::lock_guard lock(m_mutex);
    switch (param.iKind) {
    case CPreviewObserver::STREAM_LOST: {
        const bool bSame = param.iErrorModule == m_iErrorModule && param.iErrorCode == m_iErrorCode;
        // With 7/1 reported, a loss with 7/1 or with code 0 is dropped, but 7/2 passes and becomes
        // the remembered pair.
        if (m_bErrorReported && (param.iErrorCode == 0 || bSame))
            return false;
        break;
    }
    case CPreviewObserver::CONNECT_FAILED:
        // Later failed attempts pass too, but leave the remembered pair alone.
        if (m_bErrorReported)
            return true;
        break;
    case CPreviewObserver::STREAM_CONNECTED:
        // Stored before the flag is cleared, so that TakeReconnected can answer for this
        // connection later.
        m_deqReconnected.push_back(m_bErrorReported);
        m_bErrorReported = false;
        return true;
    case CPreviewObserver::STOPPED:
        m_bErrorReported = false;
        return true;
    default:
        return true;
    }
    m_bErrorReported = true;
    m_iErrorModule = param.iErrorModule;
    m_iErrorCode = param.iErrorCode;
    return true;
}

bool CStreamErrorFilter::IsErrorReported() const
{
    const std::lock_guard lock(m_mutex);
    return m_bErrorReported;
}

void CStreamErrorFilter::ClearError()
{
    const std::lock_guard lock(m_mutex);
    m_bErrorReported = false;
}

bool CStreamErrorFilter::TakeReconnected()
{
    const std::lock_guard lock(m_mutex);
    if (m_deqReconnected.empty())
        return false;
    const bool bReconnected = m_deqReconnected.front();
    m_deqReconnected.pop_front();
    return bReconnected;
}

} // namespace KestroPlayWindow

#include "playwindow/controller/Playback/AccessDevicePlaybackController.h"

#include <QtCore/QTimer>

namespace KestroPlayWindow {

AccessDevicePlaybackController::AccessDevicePlaybackController(QObject* pParent)
    : QObject(pParent), m_pTimer(new QTimer(this))
{
    constexpr int iTickMs = 300;
    m_pTimer->setInterval(iTickMs);
    connect(m_pTimer, &QTimer::timeout, this, [this] {
        if (IsPlaybacking())
            return;
        m_pTimer->stop();
        if (fnEnded)
            fnEnded(m_clock.elapsed() >= m_tSpan * 1000 / 2);
    });
}

bool AccessDevicePlaybackController::StartPlayback(const kestro::ICamera* pCamera, const std::time_t& tmBegin,
                                                   const std::time_t& tmEnd, HWND hWnd)
{
    const bool bStarted = m_playback.startPlaybackForAccessDeviceByTime(pCamera, tmBegin, tmEnd, hWnd);
    if (bStarted) {
        m_tSpan = tmEnd - tmBegin;
        m_clock.start();
        m_pTimer->start();
    }
    return bStarted;
}

void AccessDevicePlaybackController::StopPlayback()
{
    m_pTimer->stop();
    m_playback.stopPlaybackForAccessDevice();
}

} // namespace KestroPlayWindow

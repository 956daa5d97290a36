#pragma once
// Plays what the camera of a door station or access controller has recorded.

#include <Replora/Replora.h>

#include <QtCore/QElapsedTimer>
#include <QtCore/QObject>

#include <functional>

class QTimer;

namespace KestroPlayWindow {

class AccessDevicePlaybackController : public QObject
{
    Q_OBJECT

public:
    explicit AccessDevicePlaybackController(QObject* pParent = nullptr);

    bool StartPlayback(const kestro::ICamera* pCamera, const std::time_t& tmBegin, const std::time_t& tmEnd,
                       HWND hWnd);
    void StopPlayback();
    bool IsPlaybacking() const { return m_playback.IsPlaybacking(); }
    bool GetPictureSize(unsigned& uWidth, unsigned& uHeight) const
    {
        return m_playback.GetPictureSize(uWidth, uHeight);
    }

    // Called when a playback has ended without being stopped. The player does not tell why: one that ends
    // before half its time has failed.
    std::function<void(bool bCompleted)> fnEnded;

private:
    Replora::CAccessDevicePlaybackCamera m_playback;
    QTimer* const m_pTimer; // the player tells nobody that it has ended
    QElapsedTimer m_clock;
    std::time_t m_tSpan = 0; // seconds that were asked for
};

} // namespace KestroPlayWindow

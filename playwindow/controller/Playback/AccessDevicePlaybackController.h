#pragma once
// Plays what the camera of a door station or access controller has recorded.

#include <Replora/Replora.h>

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

    std::function<void()> fnEnded; // called when a playback has ended without being stopped

private:
    Replora::CAccessDevicePlaybackCamera m_playback;
    QTimer* const m_pTimer; // the player tells nobody that it has ended
};

} // namespace KestroPlayWindow

#pragma once
// Plays what the camera of a door station or access controller has recorded. It tells nobody how that goes.

#include <Replora/Replora.h>

#include <QtCore/QObject>

namespace KestroPlayWindow {

class AccessDevicePlaybackController : public QObject
{
    Q_OBJECT

public:
    using QObject::QObject;

    bool StartPlayback(const kestro::ICamera* pCamera, const std::time_t& tmBegin, const std::time_t& tmEnd,
                       HWND hWnd)
    {
        return m_playback.startPlaybackForAccessDeviceByTime(pCamera, tmBegin, tmEnd, hWnd);
    }
    void StopPlayback() { m_playback.stopPlaybackForAccessDevice(); }
    bool IsPlaybacking() const { return m_playback.IsPlaybacking(); }
    bool GetPictureSize(unsigned& uWidth, unsigned& uHeight) const
    {
        return m_playback.GetPictureSize(uWidth, uHeight);
    }

private:
    Replora::CAccessDevicePlaybackCamera m_playback;
};

} // namespace KestroPlayWindow

#pragma once
// A camera's channel on its device, for what the device does by itself. Outlives the camera, which may go
// while a question or a request stands.

#include <ArvexSDK/ArvexSDK.h>

#include <optional>

namespace kestro {
class ICamera;
}

namespace KestroPlayWindow {

class CDeviceChannel
{
public:
    explicit CDeviceChannel(const kestro::ICamera& camera);

    // Automatic tracking. It needs the widest view: a camera that is zoomed in gives no state when switched.
    enum TrackState { TrackUnknown = 0, TrackOff = 1, TrackOn = 2 };
    TrackState ReadTracking() const;
    std::optional<TrackState> SwitchTracking() const;
    TrackState ZoomOutAndTrack() const;

    // Ends the alarm of the detectors behind the channel; some devices know only all of theirs.
    void SilenceDetectors() const;
    // Devices with alarm outputs want this configuration back, unchanged, when live view begins.
    void RenewAlarmOutput() const;

private:
    bool ReadTrack(ARVEX_DVR_TRACK& track) const;
    bool WriteTrack(const ARVEX_DVR_TRACK& track) const;
    bool ZoomOut() const;

    int m_iLogin;
    std::int32_t m_iChannel;
    int m_iSdkChannel;
    bool m_bSilencedWhole;
};

} // namespace KestroPlayWindow

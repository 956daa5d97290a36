#pragma once
// A camera's channel on its device, for what the device does by itself. Outlives the camera, which may go
// while a question or a request stands.

#include <ArvexSDK/ArvexSDK.h>

namespace kestro {
class ICamera;
}

namespace KestroPlayWindow {

class CDeviceChannel
{
public:
    explicit CDeviceChannel(const kestro::ICamera& camera);

    // Automatic tracking.
    bool ReadTrack(ARVEX_DVR_TRACK& track) const;
    bool WriteTrack(const ARVEX_DVR_TRACK& track) const;
    bool ZoomOut() const; // to the widest view, which tracking needs

    // Ends the alarm of the detectors behind the channel; some devices know only all of theirs.
    void SilenceDetectors() const;
    // Devices with alarm outputs want this configuration back, unchanged, when live view begins.
    void RenewAlarmOutput() const;

private:
    int m_iLogin;
    std::int32_t m_iChannel;
    int m_iSdkChannel;
    bool m_bSilencedWhole;
};

} // namespace KestroPlayWindow

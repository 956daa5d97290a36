#include "playwindow/controller/LiveView/DeviceChannel.h"

#include "playwindow/common/SdkError.h"

#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>
#include <kestro/kestro.h>

namespace KestroPlayWindow {

CDeviceChannel::CDeviceChannel(const kestro::ICamera& camera)
    : m_iLogin(camera.GetLoginHandle()), m_iChannel(static_cast<std::int32_t>(camera.GetChannelNo())),
      m_iSdkChannel(camera.GetChannelData().iSdkChannelNo)
{
    const int iTypeCode = camera.GetDeviceData().iDeviceTypeCode;
    m_bSilencedWhole = iTypeCode >= 151 && iTypeCode <= 199;
}

bool CDeviceChannel::ReadTrack(ARVEX_DVR_TRACK& track) const
{
    unsigned uReturned = 0;
    return ARVEX_DVR_GetDVRConfig(m_iLogin, ARVEX_DVR_GET_TRACK, m_iChannel, &track, sizeof(track),
                                  uReturned);
}

bool CDeviceChannel::WriteTrack(const ARVEX_DVR_TRACK& track) const
{
    return ARVEX_DVR_SetDVRConfig(m_iLogin, ARVEX_DVR_SET_TRACK, m_iChannel, &track, sizeof(track));
}

bool CDeviceChannel::ZoomOut() const
{
    ARVEX_DVR_HEAD_POSITION position;
    unsigned uReturned = 0;
    if (!ARVEX_DVR_GetDVRConfig(m_iLogin, ARVEX_DVR_GET_HEAD_POSITION, m_iChannel, &position,
                                sizeof(position), uReturned))
        return false;
    position.wZoom = 1;
    return ARVEX_DVR_SetDVRConfig(m_iLogin, ARVEX_DVR_SET_HEAD_POSITION, m_iChannel, &position,
                                  sizeof(position));
}

CDeviceChannel::TrackState CDeviceChannel::ReadTracking() const
{
    ARVEX_DVR_TRACK track;
    if (ReadTrack(track))
        return track.byEnable ? TrackOn : TrackOff;
    utilon::ReportSDKError("ARVEX_DVR_GetDVRConfig");
    return TrackUnknown;
}

std::optional<CDeviceChannel::TrackState> CDeviceChannel::SwitchTracking() const
{
    constexpr unsigned uZoomedIn = 3505;
    ARVEX_DVR_TRACK track;
    if (!ReadTrack(track)) {
        Fundra::Error::ErrorCode error;
        utilon::getLastSDKError(error.first, error.second, false);
        Fundra::Error::SetLastError(error);
        return TrackUnknown;
    }
    track.byEnable = !track.byEnable;
    if (WriteTrack(track))
        return track.byEnable ? TrackOn : TrackOff;
    utilon::ReportSDKError("ARVEX_DVR_SetDVRConfig");
    if (track.byEnable && ARVEX_DVR_GetLastError() == uZoomedIn)
        return std::nullopt;
    return TrackUnknown;
}

CDeviceChannel::TrackState CDeviceChannel::ZoomOutAndTrack() const
{
    if (!ZoomOut()) {
        utilon::ReportSDKError("ARVEX_DVR_SetDVRConfig");
        return TrackUnknown;
    }
    ARVEX_DVR_TRACK track;
    if (!ReadTrack(track))
        return TrackUnknown;
    track.byEnable = 1;
    return WriteTrack(track) ? TrackOn : TrackUnknown;
}

void CDeviceChannel::SilenceDetectors() const
{
    constexpr int iAllChannels = -1;
    Traitbook::DetectorSilenceCap capability;
    if (!Traitbook::JsonConfigApp::GetDetectorSilenceCap(capability, m_iLogin))
        return;
    const int iChannel =
        m_bSilencedWhole ? iAllChannels : ARVEX_DVR_SDKChannelToKaplet(m_iLogin, m_iSdkChannel, 1);
    // A channel without a number must not silence all the others.
    if (iChannel < 0 && !m_bSilencedWhole)
        return;
    Traitbook::DetectorSilence command;
    command.strCommand = "clearAlarm";
    Traitbook::JsonStatus status;
    Traitbook::JsonConfigApp::SetDetectorSilence(status, command, capability, m_iLogin, 1, iChannel);
}

void CDeviceChannel::RenewAlarmOutput() const
{
    ARVEX_DVR_ALARM_OUTPUT output;
    ARVEX_DVR_STD_CONFIG config;
    config.pChannel = &m_iChannel;
    config.pOutput = &output;
    config.uOutputSize = sizeof(output);
    if (!ARVEX_DVR_GetSTDConfig(m_iLogin, ARVEX_DVR_GET_ALARM_OUTPUT, config))
        return;
    config = {&m_iChannel, &output, sizeof(output)};
    ARVEX_DVR_SetSTDConfig(m_iLogin, ARVEX_DVR_SET_ALARM_OUTPUT, config);
}

} // namespace KestroPlayWindow

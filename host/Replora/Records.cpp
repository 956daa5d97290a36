/*
 * Copies what an element tells of itself into a plain record that outlives it, and turns the
 * records of cameras and tasks alike into the form of the local index.
 */
#include "Replora/Records.h"

namespace Replora {

PlaybackCameraInfo PlaybackInfoOf(const kestro::IElement& element)
{
    PlaybackCameraInfo info;
    info.strLogText = element.GetName();
    info.strGuid = element.GetGuid();
    info.strName = element.GetDisplayName();
    info.iElementType = element.GetElementType();
    // The casts are tried in turn, because area, device and channel come from a different
    // interface for each kind. An element that is none of the three keeps empty strings and
    // channel 0.
    if (const auto* pCamera = dynamic_cast<const kestro::ICamera*>(&element)) {
        info.strAreaId = pCamera->GetCameraInfo().strAreaId;
        info.strDeviceGuid = pCamera->GetDeviceGuid();
        info.iChannelNo = int(pCamera->GetChannelNo());
    } else if (const auto* pInput = dynamic_cast<const kestro::IAudioInput*>(&element)) {
        info.strAreaId = pInput->GetAreaId();
        info.strDeviceGuid = pInput->GetDeviceGuid();
        info.iChannelNo = int(pInput->GetChannelNo());
    } else if (const auto* pTask = dynamic_cast<const kestro::ITask*>(&element)) {
        const PlaybackTaskInfo task = pTask->GetTaskInfo();
        info.strAreaId = task.strAreaId;
        info.strDeviceGuid = task.strDeviceGuid;
        info.iChannelNo = task.iChannelNo;
    }
    return info;
}

namespace {

// Serves both record types, since it needs only members of the same names. A strReserved is not
// carried over.
template <class Info>
kestro::CameraInfoData Convert(const Info& info)
{
    kestro::CameraInfoData camera;
    camera.strAreaId = info.strAreaId;
    camera.strLogText = info.strLogText;
    camera.strGuid = info.strGuid;
    camera.strDeviceGuid = info.strDeviceGuid;
    camera.strName = info.strName;
    camera.iChannelNo = info.iChannelNo;
    camera.iElementType = info.iElementType;
    return camera;
}

} // namespace

kestro::CameraInfoData CameraInfoOf(const PlaybackCameraInfo& info)
{
    return Convert(info);
}

kestro::CameraInfoData CameraInfoOf(const PlaybackTaskInfo& info)
{
    return Convert(info);
}

} // namespace Replora

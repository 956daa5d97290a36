#pragma once
// What the playback library tells about the elements that it plays.

#include "kestro/Elements.h"

#include <string>

namespace Replora {

struct PlaybackCameraInfo
{
    std::string strAreaId;
    std::string strLogText;
    std::string strGuid;
    std::string strDeviceGuid;
    std::string strName;
    std::string strReserved;
    int iChannelNo = 0;
    int iElementType = 0;
};

using PlaybackTaskInfo = kestro::TaskInfoData;

PlaybackCameraInfo PlaybackInfoOf(const kestro::IElement& element);

// As the index of local files takes them.
kestro::CameraInfoData CameraInfoOf(const PlaybackCameraInfo& info);
kestro::CameraInfoData CameraInfoOf(const PlaybackTaskInfo& info);

} // namespace Replora

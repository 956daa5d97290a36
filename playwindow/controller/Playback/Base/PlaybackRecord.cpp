#include "playwindow/controller/Playback/Base/PlaybackRecord.h"

#include "playwindow/common/DeviceFacts.h"

namespace KestroPlayWindow {

PlaybackRecord::PlaybackRecord(const kestro::IElement& element)
    : pElement(&element), info(Replora::PlaybackInfoOf(element)),
      device(WithoutSecrets(element.GetDeviceData())),
      pLog(std::make_shared<CElementLog>(Replora::CameraInfoOf(info), device))
{
    if (const kestro::ICamera* pCamera = AsCamera(&element)) {
        channel = pCamera->GetChannelData();
        channel.strStreamKey.clear();
        stream = pCamera->GetStreamSettings();
    }
}

} // namespace KestroPlayWindow

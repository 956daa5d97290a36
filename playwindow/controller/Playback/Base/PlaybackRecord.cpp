/*
 * Takes copies of what a playback needs to know of its element, and the span of its files, when
 * the record is made.
 */
#include "playwindow/controller/Playback/Base/PlaybackRecord.h"

#include "playwindow/common/DeviceFacts.h"

#include <algorithm>

namespace KestroPlayWindow {

RecordedTime::RecordedTime(const std::vector<Replora::CPlaybackFile*>& vecFiles)
{
    for (const Replora::CPlaybackFile* pFile : vecFiles) {
        if (!pFile)
            continue;
        // Files of 1000 to 2000 and 5000 to 6000 give 1000 to 6000, in whatever order they come.
        tFirst = std::min(tFirst, pFile->GetStreamBegTime());
        tLast = std::max(tLast, pFile->GetStreamEndTime());
    }
}

// The log is built from info and device, so both must stay declared before it: members are
// initialised in order of declaration.
PlaybackRecord::PlaybackRecord(const kestro::IElement& element,
                               const std::vector<Replora::CPlaybackFile*>& vecFiles)
    : pElement(&element), info(Replora::PlaybackInfoOf(element)),
      device(WithoutSecrets(element.GetDeviceData())),
      pLog(std::make_shared<CElementLog>(Replora::CameraInfoOf(info), device)), recorded(vecFiles)
{
    if (const kestro::ICamera* pCamera = AsCamera(&element)) {
        channel = pCamera->GetChannelData();
        channel.strStreamKey.clear();
        stream = pCamera->GetStreamSettings();
    }
}

} // namespace KestroPlayWindow

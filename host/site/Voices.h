#pragma once
// Which devices of the site are being talked to, and which listen for noise. Nothing is heard: their cameras
// write it into the picture. From any thread.

#include "site/Site.h"

#include <QtCore/QStringList>

namespace host {

class Voices
{
public:
    // A talk's handle. The voice channels from the device's own voice channel on are its single cameras'.
    static int BeginTalk(const std::string& strDeviceGuid, int iVoiceChannel);
    static void EndTalk(int iHandle);
    static std::string DeviceOfTalk(int iHandle); // empty when there is no such talk
    static int CountTalks();

    static void SetListening(const std::string& strDeviceGuid, int iChannel, bool bListening);
    static bool IsListening(const std::string& strDeviceGuid, int iChannel);

    static QStringList Captions(const Camera& camera); // "Talk, channel 1", "Listening"
};

} // namespace host

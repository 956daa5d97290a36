/*
 * Begins and ends talks: the device must accept the call before Voices opens one.
 */
#include "ArvexSDK/VoiceCom.h"

#include "ArvexSDK/DeviceCall.h"
#include "site/Voices.h"

int ARVEX_DVR_StartVoiceCom_V30(int iLogin, int iVoiceChannel, int iUnencoded, ARVEX_DVR_VoiceDataCallback,
                                void*)
{
    host::Device device;
    // An unknown login leaves the device empty, but CallDevice then fails before it is used.
    host::Site::Instance().GetDevice(iLogin, device);
    if (!host::CallDevice("ARVEX_DVR_StartVoiceCom_V30", iLogin, 0,
                          std::to_string(iVoiceChannel) + " " + std::to_string(iUnencoded)))
        return -1;
    return host::Voices::BeginTalk(device.strGuid, iVoiceChannel);
}

bool ARVEX_DVR_StopVoiceCom(int iHandle)
{
    // Asked before EndTalk, while the talk is still open.
    const std::string strDeviceGuid = host::Voices::DeviceOfTalk(iHandle);
    host::Voices::EndTalk(iHandle); // the connection closes whatever the device says
    return host::CallDevice("ARVEX_DVR_StopVoiceCom", strDeviceGuid);
}

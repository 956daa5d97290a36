#include "Traitbook/Audio.h"

#include "ArvexSDK/ArvexSDK.h"
#include "ArvexSDK/DeviceCall.h"
#include "Traitbook/JsonConfigApp.h"
#include "site/Voices.h"

namespace Traitbook {

namespace {

host::Device DeviceOf(int iLogin)
{
    host::Device device;
    host::Site::Instance().GetDevice(iLogin, device);
    return device;
}

bool HasAudioInput(int iLogin, int iChannel)
{
    return iChannel >= 1 && iChannel <= DeviceOf(iLogin).data.iAudioChannelCount;
}

// Each camera of a device with sound does, but not the picture that shows them all.
bool HearsNoise(int iLogin, int iChannel)
{
    constexpr int iZeroChannel = 2;
    const auto pCamera = host::Site::Instance().FindCamera(iLogin, iChannel);
    return pCamera && pCamera->GetChannelData().iChannelType != iZeroChannel && HasAudioInput(iLogin, 1);
}

bool CallDetection(const char* szOperation, unsigned& uError, int iLogin, int iChannel,
                   const std::string& strArguments = {})
{
    const bool bDone = host::CallDevice(szOperation, iLogin, iChannel, strArguments) &&
                       (HearsNoise(iLogin, iChannel) || host::FailDeviceCall(host::NotOffered));
    if (!bDone)
        uError = ARVEX_DVR_GetLastError();
    return bDone;
}

} // namespace

bool JsonConfigApp::GetAudioDectioinCfg(CAudioDectionCfg& config, unsigned& uError, int iLogin, int iChannel)
{
    if (!CallDetection("GetAudioDectioinCfg", uError, iLogin, iChannel))
        return false;
    config.bEnabled = host::Voices::IsListening(DeviceOf(iLogin).strGuid, iChannel);
    return true;
}

bool JsonConfigApp::SetAudioDectioinCfg(const CAudioDectionCfg& /*config*/, unsigned& uError, int iLogin,
                                        bool bEnable, int iChannel)
{
    if (!CallDetection("SetAudioDectioinCfg", uError, iLogin, iChannel, bEnable ? "on" : "off"))
        return false;
    host::Voices::SetListening(DeviceOf(iLogin).strGuid, iChannel, bEnable);
    return true;
}

bool AlarmForAudioDection::GetAlarmForAudioDection(AlarmForAudioDection& alarm, unsigned /*uReserved*/,
                                                   int iLogin, unsigned uChannel)
{
    if (!host::CallDevice("GetAlarmForAudioDection", iLogin, static_cast<int>(uChannel)))
        return false;
    alarm.bPresent = true;
    alarm.bSupported = HasAudioInput(iLogin, 1);
    return true;
}

bool CSingleVideoInputChannelNode::GetSingleVideoInputCfg(CSingleVideoInputChannelNode& node, int iLogin,
                                                          int iChannel)
{
    if (!host::CallDevice("GetSingleVideoInputCfg", iLogin, iChannel))
        return false;
    node.vecAudioChannels.assign(HasAudioInput(iLogin, iChannel) ? 1 : 0, iChannel);
    return true;
}

} // namespace Traitbook

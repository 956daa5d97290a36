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

bool CallAudioInput(const char* szOperation, unsigned& uError, int iLogin, int iChannel,
                    const std::string& strArguments = {})
{
    const bool bDone = host::CallDevice(szOperation, iLogin, iChannel, strArguments) &&
                       (HasAudioInput(iLogin, iChannel) || host::FailDeviceCall(host::NotOffered));
    if (!bDone)
        uError = ARVEX_DVR_GetLastError();
    return bDone;
}

} // namespace

bool JsonConfigApp::GetAudioDectioinCfg(CAudioDectionCfg& config, unsigned& uError, int iLogin, int iChannel)
{
    if (!CallAudioInput("GetAudioDectioinCfg", uError, iLogin, iChannel))
        return false;
    config.bEnabled = host::Voices::IsListening(DeviceOf(iLogin).strGuid, iChannel);
    return true;
}

bool JsonConfigApp::SetAudioDectioinCfg(const CAudioDectionCfg& /*config*/, unsigned& uError, int iLogin,
                                        bool bEnable, int iChannel)
{
    if (!CallAudioInput("SetAudioDectioinCfg", uError, iLogin, iChannel, bEnable ? "on" : "off"))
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

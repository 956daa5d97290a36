#include "NubraOpenSDKComm/NubraOpenSDKPreview.h"

#include "ArvexSDK/DeviceCall.h"
#include "Livora/PreviewObserver.h"
#include "site/Voices.h"

#include <algorithm>

namespace NubraOpenSDKComm {

bool CNubraOpenSDKPreview::StartVoiceTalk(const std::string& strSession, const std::string& strSerialNumber,
                                          int iChannel)
{
    const host::Site& site = host::Site::Instance();
    const std::vector<host::Device> devices = site.Devices();
    const auto device = std::ranges::find(devices, strSerialNumber,
                                          [](const host::Device& each) { return each.data.strSerialNumber; });
    const auto camera = device == devices.end() ? nullptr : site.FindCamera(device->iLogin, iChannel);
    if (!camera)
        return host::Fail(host::ChannelGone);
    if (!host::CallDevice("NubraStartVoiceTalk", device->iLogin, iChannel))
        return false;
    Talk& talk = m_mapTalks[strSession];
    host::Voices::EndTalk(talk.iHandle);
    talk = {host::Voices::BeginTalk(device->strGuid, iChannel), camera->GetGuid()};
    return true;
}

bool CNubraOpenSDKPreview::StopVoiceTalk(const std::string& strSession)
{
    const auto talk = m_mapTalks.extract(strSession);
    if (!talk)
        return host::Fail(host::NothingPlays);
    host::Voices::EndTalk(talk.mapped().iHandle); // the connection closes whatever the cloud says
    if (!host::Site::Instance().Tell("NubraStopVoiceTalk", talk.mapped().strCameraGuid))
        return false;
    host::Site::Notification ended;
    ended.iKind = CPreviewObserver::VOICE_ENDED;
    host::Site::Instance().Notify(talk.mapped().strCameraGuid, ended);
    return true;
}

} // namespace NubraOpenSDKComm

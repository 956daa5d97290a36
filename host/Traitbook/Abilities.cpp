#include "Traitbook/Abilities.h"

#include "ArvexSDK/ArvexSDK.h"
#include "ArvexSDK/DeviceCall.h"
#include "Traitbook/CapabilityCache.h"
#include "Traitbook/SiteAbilities.h"

namespace Traitbook {

namespace {

// The camera that answers, or none with the SDK's error.
std::optional<host::Camera> Ask(const char* szOperation, int iLogin, int iChannel, unsigned& uError)
{
    host::Camera camera;
    const auto element = host::Site::Instance().FindCamera(iLogin, iChannel);
    const bool bAnswered = host::CallDevice(szOperation, iLogin, iChannel) &&
                           ((element && host::Site::Instance().GetCamera(element->GetGuid(), camera)) ||
                            host::FailDeviceCall(host::NotOffered));
    if (bAnswered)
        return camera;
    uError = ARVEX_DVR_GetLastError();
    return {};
}

CapabilityCache& Cache()
{
    return CapabilityCache::Instance();
}

} // namespace

bool EventAbility::GetEventAbility(EventAbility& ability, unsigned& uError, int iLogin, int iChannel)
{
    const auto camera = Ask("GetEventAbility", iLogin, iChannel, uError);
    if (camera)
        ability.struTrack = TrackAbility(*camera);
    return camera.has_value();
}

bool EventAbility::GetTrackAbility(Track& track, const std::string& strSerial, const std::string& strVersion,
                                   int iChannel)
{
    return Cache().Read("GetTrackAbility", {strSerial, strVersion, iChannel}, &KnownAbilities::track, track);
}

bool EventAbility::SaveTrackAbility(const std::string& strSerial, const std::string& strVersion, int iChannel,
                                    const Track& track)
{
    return Cache().Save({strSerial, strVersion, iChannel}, &KnownAbilities::track, track);
}

bool PTZAbility::GetPTZAbility(PTZAbility& ability, unsigned& uError, int iLogin, int iChannel)
{
    const auto camera = Ask("GetPTZAbility", iLogin, iChannel, uError);
    if (camera)
        ability = HeadAbility(*camera);
    return camera.has_value();
}

bool PTZAbility::GetPresetAbility(Preset& preset, const std::string& strSerial, const std::string& strVersion,
                                  int iChannel)
{
    return Cache().Read("GetPresetAbility", {strSerial, strVersion, iChannel}, &KnownAbilities::preset,
                        preset);
}

bool PTZAbility::GetPatrolAbility(Patrol& patrol, const std::string& strSerial, const std::string& strVersion,
                                  int iChannel)
{
    return Cache().Read("GetPatrolAbility", {strSerial, strVersion, iChannel}, &KnownAbilities::patrol,
                        patrol);
}

bool PTZAbility::GetPatternAbility(Pattern& pattern, const std::string& strSerial,
                                   const std::string& strVersion, int iChannel)
{
    return Cache().Read("GetPatternAbility", {strSerial, strVersion, iChannel}, &KnownAbilities::pattern,
                        pattern);
}

bool PTZAbility::GetRemoveWiperStatusAbility(OptElement<std::string>& status, const std::string& strSerial,
                                             const std::string& strVersion, int iChannel)
{
    return Cache().Read("GetRemoveWiperStatusAbility", {strSerial, strVersion, iChannel},
                        &KnownAbilities::removeWiperStatus, status);
}

bool PTZAbility::SavePresetAbility(const std::string& strSerial, const std::string& strVersion, int iChannel,
                                   const Preset& preset)
{
    return Cache().Save({strSerial, strVersion, iChannel}, &KnownAbilities::preset, preset);
}

bool PTZAbility::SavePatrolAbility(const std::string& strSerial, const std::string& strVersion, int iChannel,
                                   const Patrol& patrol)
{
    return Cache().Save({strSerial, strVersion, iChannel}, &KnownAbilities::patrol, patrol);
}

bool PTZAbility::SavePatternAbility(const std::string& strSerial, const std::string& strVersion, int iChannel,
                                    const Pattern& pattern)
{
    return Cache().Save({strSerial, strVersion, iChannel}, &KnownAbilities::pattern, pattern);
}

bool PTZAbility::SaveRemoveWiperStatusAbility(const std::string& strSerial, const std::string& strVersion,
                                              int iChannel, const OptElement<std::string>& status)
{
    return Cache().Save({strSerial, strVersion, iChannel}, &KnownAbilities::removeWiperStatus, status);
}

bool ChannelInfoAbility::GetChannelInfoAbility(ChannelInfoAbility& ability, int iLogin, int iChannel,
                                               const std::string&)
{
    unsigned uError = 0;
    const auto camera = Ask("GetChannelInfoAbility", iLogin, iChannel, uError);
    if (camera)
        ability = ChannelAbility(*camera);
    return camera.has_value();
}

bool ChannelInfoAbility::GetChannelInfoAbilityInCache(ChannelInfoAbility& ability,
                                                      const std::string& strSerial,
                                                      const std::string& strVersion, int iChannel)
{
    return Cache().Read("GetChannelInfoAbilityInCache", {strSerial, strVersion, iChannel},
                        &KnownAbilities::channelInfo, ability);
}

bool ChannelInfoAbility::SaveChannelInfoAbility(const std::string& strSerial, const std::string& strVersion,
                                                int iChannel, const ChannelInfoAbility& ability)
{
    return Cache().Save({strSerial, strVersion, iChannel}, &KnownAbilities::channelInfo, ability);
}

bool BasicCapability::GetBasicCapability(BasicCapability& capability, int iLogin)
{
    capability.bSupport3DPTZ = Supports3DPTZ();
    capability.bMotionSearch = true;
    return host::CallDevice("GetBasicCapability", iLogin, 0);
}

bool BasicCapability::GetIsSupper3DPTZAbility(bool& bSupport, const std::string& strSerial,
                                              const std::string& strVersion)
{
    return Cache().Read("GetIsSupper3DPTZAbility", {strSerial, strVersion, 0}, &KnownAbilities::support3DPTZ,
                        bSupport);
}

bool BasicCapability::SaveIsSupper3DPTZAbility(const std::string& strSerial, const std::string& strVersion,
                                               bool bSupport)
{
    return Cache().Save({strSerial, strVersion, 0}, &KnownAbilities::support3DPTZ, bSupport);
}

bool DynChannelAbility::GetDynChannelAbility(DynChannelAbility& ability, unsigned& uError, int iLogin,
                                             int iChannel)
{
    const auto camera = Ask("GetDynChannelAbility", iLogin, iChannel, uError);
    if (camera)
        ability.bSupport3DPTZ = Supports3DPTZ();
    return camera.has_value();
}

bool DynChannelAbility::GetIsSupper3DPTZAbilityWithChannel(bool& bSupport, const std::string& strSerial,
                                                           const std::string& strVersion, int iChannel)
{
    return Cache().Read("GetIsSupper3DPTZAbilityWithChannel", {strSerial, strVersion, iChannel},
                        &KnownAbilities::support3DPTZ, bSupport);
}

bool DynChannelAbility::SaveIsSupper3DPTZAbilityWithChannel(const std::string& strSerial,
                                                            const std::string& strVersion, int iChannel,
                                                            bool bSupport)
{
    return Cache().Save({strSerial, strVersion, iChannel}, &KnownAbilities::support3DPTZ, bSupport);
}

} // namespace Traitbook

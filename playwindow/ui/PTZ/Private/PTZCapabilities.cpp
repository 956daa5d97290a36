/*
 * Finds out what a camera's PTZ can do and bounds the numbers it reports. LoadFromCache is all or
 * nothing and returns false when any part is missing, which leaves LoadFromDevice to fill the
 * record. The Skyglass and 3D PTZ checks combine both steps themselves: they look in the cache
 * first, ask the device on a miss and save what they get. Cache entries go by serial number and
 * firmware version, and by channel where the ability belongs to one.
 */
#include "playwindow/ui/PTZ/Private/PTZCapabilities.h"

#include "playwindow/common/Log.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/SdkError.h"

#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>
#include <kestro/kestro.h>

#include <QtCore/QtGlobal>

#include <algorithm>
#include <optional>

namespace KestroPlayWindow {

namespace {

constexpr int USUAL_PRESETS = 255;
constexpr int USUAL_POINTS = 32;
constexpr int MOST_IN_A_BYTE = 255; // patrols, their points and speeds travel in one, and patterns keep to it
constexpr int MOST_SECONDS = 65535; // of a patrol's stay
enum : unsigned { ERROR_UNSUPPORTED = 23, ERROR_PTZ_SILENT = 1000 };

// Where the cache keeps a camera's abilities.
struct CacheKey
{
    // The firmware version is part of the key, so abilities saved under one version are not taken
    // for those of another.
    explicit CacheKey(const kestro::ICamera& camera)
    {
        const kestro::CameraDeviceData device = camera.GetDeviceData();
        strSerial = device.strSerialNumber;
        strVersion = device.strFirmwareVersion;
        iChannel = int(camera.GetChannelNo());
    }

    std::string strSerial;
    std::string strVersion;
    int iChannel;
};

bool IsDevice3DPTZ(kestro::ICamera& camera)
{
    const CacheKey key(camera);
    bool bSupport = false;
    // The return value tells whether the cache had an entry, and bSupport what it says. A cached
    // no is thus a full answer and spares the device a request.
    if (Traitbook::BasicCapability::GetIsSupper3DPTZAbility(bSupport, key.strSerial, key.strVersion))
        return bSupport;
    Traitbook::BasicCapability capability("");
    // Only an answer is saved. After a failed request the result is no for now, and the next call
    // asks again.
    if (Traitbook::BasicCapability::GetBasicCapability(capability, camera.GetLoginHandle(0))) {
        bSupport = capability.bSupport3DPTZ;
        Traitbook::BasicCapability::SaveIsSupper3DPTZAbility(key.strSerial, key.strVersion, bSupport);
    }
    return bSupport;
}

void Limit(std::optional<int>& number, int iMost)
{
    // A missing number stays missing, so that the usual defaults can still stand in for it. With a
    // limit of 255, 300 becomes 255 and -1 becomes 0.
    if (number)
        number = std::clamp(*number, 0, iMost);
}

void Limit(std::optional<Traitbook::Patrol::Range>& range, int iMost)
{
    // Both ends are clamped to the same bounds, which keeps their order: 10 to 300 becomes 10 to
    // 255 under a limit of 255.
    if (range)
        range = {std::clamp(range->iMin, 0, iMost), std::clamp(range->iMax, 0, iMost)};
}

std::optional<bool> Told3DPTZOfChannel(kestro::ICamera& camera)
{
    using Traitbook::DynChannelAbility;
    const CacheKey key(camera);
    bool bSupport = false;
    if (DynChannelAbility::GetIsSupper3DPTZAbilityWithChannel(bSupport, key.strSerial, key.strVersion,
                                                              key.iChannel))
        return bSupport;
    DynChannelAbility ability("");
    unsigned uError = 0;
    // Empty means that the channel did not tell, which is not the same as no. The callers below
    // each choose their own fallback, and nothing is saved.
    if (!DynChannelAbility::GetDynChannelAbility(ability, uError, camera.GetLoginHandle(0), key.iChannel))
        return {};
    DynChannelAbility::SaveIsSupper3DPTZAbilityWithChannel(key.strSerial, key.strVersion, key.iChannel,
                                                           ability.bSupport3DPTZ);
    return ability.bSupport3DPTZ;
}

} // namespace

int PresetCount(const Traitbook::Preset& capability)
{
    // The usual count stands in both for an absent capability and for a present one without a
    // number. A reported 0 stays 0.
    return capability.bPresent ? capability.iMaxPresetNum.value_or(USUAL_PRESETS) : USUAL_PRESETS;
}

bool HasDeviceNames(const Traitbook::Preset& capability)
{
    return capability.bPresent && capability.bPresetName;
}

int PatrolPointLimit(const Traitbook::Patrol& capability)
{
    return capability.iMaxPointNum.value_or(USUAL_POINTS);
}

bool PTZCapabilities::LoadFromCache(kestro::ICamera& camera)
{
    using Traitbook::PTZAbility;
    const CacheKey key(camera);
    // Reading goes into a local record, and the chain stops at the first miss. A partial hit then
    // resets every field to its default instead of mixing cached values with old ones.
    PTZCapabilities cached;
    const auto read = [&key](auto pfnGet, auto& record) {
        return pfnGet(record, key.strSerial, key.strVersion, key.iChannel);
    };
    const bool bComplete = read(&Traitbook::EventAbility::GetTrackAbility, cached.track) &&
                           read(&PTZAbility::GetPresetAbility, cached.preset) &&
                           read(&PTZAbility::GetPatrolAbility, cached.patrol) &&
                           read(&PTZAbility::GetPatternAbility, cached.pattern) &&
                           read(&PTZAbility::GetRemoveWiperStatusAbility, cached.removeWiperStatus);
    *this = bComplete ? cached : PTZCapabilities();
    LimitNumbers();
    return bComplete;
}

void PTZCapabilities::LoadFromDevice(kestro::ICamera& camera, const Failure& onFailure)
{
    *this = {};
    const CacheKey key(camera);
    const int iLogin = camera.GetLoginHandle(0);

    Traitbook::EventAbility events("");
    unsigned uError = 0;
    const bool bEvents = Traitbook::EventAbility::GetEventAbility(events, uError, iLogin, key.iChannel);
    if (bEvents)
        track = events.struTrack;
    // Unsupported is an answer too: the default track record is saved, so that the next
    // LoadFromCache finds an entry for it. Other errors may pass, so they are reported and not
    // saved.
    if (bEvents || uError == ERROR_UNSUPPORTED)
        Traitbook::EventAbility::SaveTrackAbility(key.strSerial, key.strVersion, key.iChannel, track);
    else
        onFailure(ErrorText({utilon::SdkModule, int(uError)}), QT_TR_NOOP("FailedToGetTheEventCapability"));

    // This request is made even if the one for events failed, as the two fill different fields.
    Traitbook::PTZAbility ability("");
    uError = 0;
    // On failure the four fields keep the defaults set at the start. Codes 23 and 1000 do so
    // without a report, any other code goes to onFailure.
    if (Traitbook::PTZAbility::GetPTZAbility(ability, uError, iLogin, key.iChannel)) {
        preset = ability.struPreset;
        patrol = ability.struPatrol;
        pattern = ability.struPattern;
        removeWiperStatus = ability.struRemoveWiperStatus;
    } else if (uError != ERROR_UNSUPPORTED && uError != ERROR_PTZ_SILENT) {
        onFailure(ErrorText({utilon::SdkModule, int(uError)}), QT_TR_NOOP("FailedToGetThePTZCapability"));
    }
    LimitNumbers();
}

void PTZCapabilities::LimitNumbers()
{
    // Both loaders end here, so code that reads the record afterwards can rely on these bounds
    // wherever the numbers came from.
    Limit(preset.iMaxPresetNum, MAX_PRESETS);
    Limit(patrol.iMaxPatrolNum, MOST_IN_A_BYTE);
    Limit(patrol.iMaxPointNum, MOST_IN_A_BYTE);
    Limit(patrol.struStayTime, MOST_SECONDS);
    Limit(patrol.iDefaultStayTime, MOST_SECONDS);
    Limit(patrol.struSpeed, MOST_IN_A_BYTE);
    Limit(patrol.iDefaultSpeed, MOST_IN_A_BYTE);
    // This number is unsigned and not optional, so an upper bound is enough.
    pattern.uMaxPatternNo = std::min(pattern.uMaxPatternNo, unsigned(MOST_IN_A_BYTE));
}

bool IsSkyglassChannel(kestro::ICamera& camera)
{
    using Traitbook::ChannelInfoAbility;
    const CacheKey key(camera);
    ChannelInfoAbility ability("");
    // A hit fills the ability and skips the device request together with its two log lines.
    if (!ChannelInfoAbility::GetChannelInfoAbilityInCache(ability, key.strSerial, key.strVersion,
                                                          key.iChannel)) {
        LogInfo("PlayWindow",
                Fundra::StringUtil::FormatString(
                    "xqv, start GetChannelInfoAbility for m_bIsSkyglass,SN:%s, Version:%s,channel:%d",
                    key.strSerial.c_str(), key.strVersion.c_str(), key.iChannel));
        ChannelInfoAbility::GetChannelInfoAbility(ability, camera.GetLoginHandle(0), key.iChannel, "");
        ChannelInfoAbility::SaveChannelInfoAbility(key.strSerial, key.strVersion, key.iChannel, ability);
        LogInfo("PlayWindow", Fundra::StringUtil::FormatString(
                                  "xqv, end GetChannelInfoAbility m_bIsSkyglass:%d", int(ability.bSkyglass)));
    }
    return ability.bSkyglass;
}

bool IsChannel3DPTZ(kestro::ICamera& camera)
{
    const bool bDevice = IsDevice3DPTZ(camera);
    // The channel's own answer wins in both directions: a device that says yes and a channel that
    // says no give no. The device's answer counts only when the channel does not tell.
    return Told3DPTZOfChannel(camera).value_or(bDevice);
}

bool IsAny3DPTZ(kestro::ICamera& camera)
{
    // Here one yes is enough, so a device that says yes with a channel that says no gives yes. The
    // channel is not asked at all once the device has said yes.
    return IsDevice3DPTZ(camera) || Told3DPTZOfChannel(camera).value_or(false);
}

} // namespace KestroPlayWindow

#pragma once
// Abilities of devices and channels, asked from the device or read from the cache. The cache is kept by
// serial number, firmware version and channel, and knows every device from the moment it is added.

#include "Traitbook/PTZRecords.h"

namespace Traitbook {

struct EventAbility : Record
{
    using Record::Record;

    Track struTrack;

    static bool GetEventAbility(EventAbility& ability, unsigned& uError, int iLogin, int iChannel);

    static bool GetTrackAbility(Track& track, const std::string& strSerial, const std::string& strVersion,
                                int iChannel);
    static bool SaveTrackAbility(const std::string& strSerial, const std::string& strVersion, int iChannel,
                                 const Track& track);
};

struct PTZAbility : Record
{
    using Record::Record;

    bool bPTZ = false;
    Preset struPreset;
    Patrol struPatrol;
    Pattern struPattern;
    OptElement<std::string> struRemoveWiperStatus;

    static bool GetPTZAbility(PTZAbility& ability, unsigned& uError, int iLogin, int iChannel);

    static bool GetPresetAbility(Preset& preset, const std::string& strSerial, const std::string& strVersion,
                                 int iChannel);
    static bool GetPatrolAbility(Patrol& patrol, const std::string& strSerial, const std::string& strVersion,
                                 int iChannel);
    static bool GetPatternAbility(Pattern& pattern, const std::string& strSerial,
                                  const std::string& strVersion, int iChannel);
    static bool GetRemoveWiperStatusAbility(OptElement<std::string>& status, const std::string& strSerial,
                                            const std::string& strVersion, int iChannel);
    static bool SavePresetAbility(const std::string& strSerial, const std::string& strVersion, int iChannel,
                                  const Preset& preset);
    static bool SavePatrolAbility(const std::string& strSerial, const std::string& strVersion, int iChannel,
                                  const Patrol& patrol);
    static bool SavePatternAbility(const std::string& strSerial, const std::string& strVersion, int iChannel,
                                   const Pattern& pattern);
    static bool SaveRemoveWiperStatusAbility(const std::string& strSerial, const std::string& strVersion,
                                             int iChannel, const OptElement<std::string>& status);
};

struct ChannelInfoAbility : Record
{
    using Record::Record;

    bool bSkyglass = false;

    static bool GetChannelInfoAbility(ChannelInfoAbility& ability, int iLogin, int iChannel,
                                      const std::string& strReserved);

    static bool GetChannelInfoAbilityInCache(ChannelInfoAbility& ability, const std::string& strSerial,
                                             const std::string& strVersion, int iChannel);
    static bool SaveChannelInfoAbility(const std::string& strSerial, const std::string& strVersion,
                                       int iChannel, const ChannelInfoAbility& ability);
};

// Whether the head can be steered in three dimensions at once: told for the device, and for a single channel.
struct BasicCapability : Record
{
    using Record::Record;

    bool bSupport3DPTZ = false;
    bool bMotionSearch = false; // its recordings can be searched for motion

    static bool GetBasicCapability(BasicCapability& capability, int iLogin);

    static bool GetIsSupper3DPTZAbility(bool& bSupport, const std::string& strSerial,
                                        const std::string& strVersion);
    static bool SaveIsSupper3DPTZAbility(const std::string& strSerial, const std::string& strVersion,
                                         bool bSupport);
};

struct DynChannelAbility : Record
{
    using Record::Record;

    bool bSupport3DPTZ = false;

    static bool GetDynChannelAbility(DynChannelAbility& ability, unsigned& uError, int iLogin, int iChannel);

    static bool GetIsSupper3DPTZAbilityWithChannel(bool& bSupport, const std::string& strSerial,
                                                   const std::string& strVersion, int iChannel);
    static bool SaveIsSupper3DPTZAbilityWithChannel(const std::string& strSerial,
                                                    const std::string& strVersion, int iChannel,
                                                    bool bSupport);
};

} // namespace Traitbook

#pragma once
// What a device offers when its recordings are played back, and what its users may see of them.

#include "Traitbook/Record.h"

#include <map>
#include <vector>

namespace Traitbook {

// One resolution to which a device can convert a recording while it plays it.
struct VideoResolutionEntryOfPlayConvert
{
    int iIndex = 0;
    std::string strName;
    std::vector<int> vecFrameRate;
    int iMinBitRate = 0;
    int iMaxBitRate = 0;
    int iDefaultBitRate = 0;
    bool bBitRateList = false; // otherwise any rate of the range
    std::vector<int> vecBitRate;
};

// By what a search in recordings can tell people and things apart.
struct HumanFeature
{
    bool bSupport = false;
};
struct ObjectFeature
{
    bool bSupport = false;
};

struct RecordAbility : Record
{
    using Record::Record;

    struct Search
    {
        bool bSupport = false;
        HumanFeature struHuman;
        ObjectFeature struObject;
    };

    bool bTag = false;
    bool bPlayConvert = false;
    bool bRecordFlag = false;
    Search struTraversingPlane;
    Search struIntrusion;
    std::vector<VideoResolutionEntryOfPlayConvert> vecPlayConvertResolution;

    static bool GetRecordAbility(RecordAbility& ability, int iLogin);
};

struct PrivacyAbility : Record
{
    using Record::Record;

    bool bRecordPrivacy = false; // recordings can be played without their masks

    static bool GetRecordPrivacyAbility(PrivacyAbility& ability, int iLogin);
};

struct ChannelInputAbility : Record
{
    using Record::Record;

    std::vector<std::string> vecInputs; // what is recorded with the video, such as "POS"

    static bool GetChannelInputAbility(ChannelInputAbility& ability, int iLogin, int iChannel);
};

// Only a fisheye camera answers.
struct FishEyeAbility : Record
{
    using Record::Record;

    bool bSupport = false;

    static bool GetFishEyeAbility(FishEyeAbility& ability, int iLogin, int iChannel);
};

struct AllUserInfo : Record
{
    using Record::Record;

    std::map<std::string, int> mapUserIndex; // by the user's name

    static bool GetUserIndexId(AllUserInfo& users, int iLogin, const std::string& strReserved);
};

struct UserRemotePermission : Record
{
    using Record::Record;

    struct Channel
    {
        bool bHasPlayback = false; // the device knows the right
        bool bPlayback = false;
        bool bHasUnmasked = false;
        bool bUnmasked = false;
    };

    std::map<int, Channel> mapChannel; // by the number that the device's HTTP API gives to the channel

    static bool GetUserRemotePermissionAbility(UserRemotePermission& permission, int iLogin, int iUserIndex);
};

} // namespace Traitbook

#pragma once
// What a device knows of its audio inputs. JsonConfigApp reads and switches their detection of noise.

#include "Traitbook/Record.h"

#include <vector>

namespace Traitbook {

struct CAudioDectionCfg : Record
{
    using Record::Record;

    bool bEnabled = false;
};

struct AlarmForAudioDection : Record
{
    using Record::Record;

    bool bPresent = false;
    bool bSupported = false;

    static bool GetAlarmForAudioDection(AlarmForAudioDection& alarm, unsigned uReserved, int iLogin,
                                        unsigned uChannel);
};

struct CSingleVideoInputChannelNode : Record
{
    using Record::Record;

    std::vector<int> vecAudioChannels; // that belong to this video input

    static bool GetSingleVideoInputCfg(CSingleVideoInputChannelNode& node, int iLogin, int iChannel);
};

} // namespace Traitbook

#pragma once
// What devices are told in their own words: to silence detectors that raised an alarm, to follow a person.

#include "Traitbook/Record.h"

namespace Traitbook {

struct DetectorSilenceCap : Record
{
    using Record::Record;

    bool bClearAlarm = false;
};

struct DetectorSilence : Record
{
    using Record::Record;

    std::string strCommand; // "clearAlarm"
};

struct JsonStatus : Record
{
    using Record::Record;

    int iStatusCode = 0;
    std::string strStatus;
};

// A point whose temperature is wanted, in fractions of the picture.
struct ManualClickThermometry : Record
{
    using Record::Record;

    float fX = 0;
    float fY = 0;
};

// A person to follow, as a box in fractions of the picture; heights count from the bottom.
struct ManualPersonArmingTrack : Record
{
    using Record::Record;

    float fStartX = 0;
    float fStartY = 0;
    float fEndX = 0;
    float fEndY = 0;
};

struct CAudioDectionCfg;

// Sounds a device's siren, or flashes its warning light, until it is stopped.
struct WarningConfig : Record
{
    using Record::Record;

    std::string strCommand; // "start" or "stop"
    int iPattern = 0;
    int iStrength = 0;
};

struct setAudioAlarmConfig : WarningConfig
{
    using WarningConfig::WarningConfig;
};

struct setLightAlarmConfig : WarningConfig
{
    using WarningConfig::WarningConfig;
};

struct JsonConfigApp
{
    static bool GetAudioDectioinCfg(CAudioDectionCfg& config, unsigned& uError, int iLogin, int iChannel);
    static bool SetAudioDectioinCfg(const CAudioDectionCfg& config, unsigned& uError, int iLogin,
                                    bool bEnable, int iChannel);

    static bool GetDetectorSilenceCap(DetectorSilenceCap& capability, int iLogin);
    // Channel -1 means all detectors of the device.
    static bool SetDetectorSilence(JsonStatus& status, const DetectorSilence& command,
                                   const DetectorSilenceCap& capability, int iLogin, int iReserved,
                                   int iChannel);
    static bool SetAudioAlarmInfo(const setAudioAlarmConfig& config, unsigned& uError, int iLogin);
    static bool SetLightAlarmConfig(const setLightAlarmConfig& config, unsigned& uError, int iLogin);
    static bool SetMaunalClickThermomtry(JsonStatus& status, const ManualClickThermometry& rule,
                                         unsigned& uError, int iLogin, int iChannel);
    static bool setManualPersonTrack(const ManualPersonArmingTrack& track, unsigned& uError, int iLogin,
                                     int iChannel);
};

} // namespace Traitbook

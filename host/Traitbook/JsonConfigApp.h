#pragma once
// What a device's detectors are told when they have raised an alarm.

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

struct JsonConfigApp
{
    static bool GetDetectorSilenceCap(DetectorSilenceCap& capability, int iLogin);
    // Channel -1 means all detectors of the device.
    static bool SetDetectorSilence(JsonStatus& status, const DetectorSilence& command,
                                   const DetectorSilenceCap& capability, int iLogin, int iReserved,
                                   int iChannel);
};

} // namespace Traitbook

#pragma once
// One alarm of the site, as the client hands it to its plug-ins.

#include "JSONStruct/Alarm/IntelAlarmInfo.h"

#include <cstdint>
#include <string>

namespace agorant {

enum AlarmEventType : std::int32_t {
    FaceContrastAlarm = 100118,
    FaceCaptureAlarm = 100510,
    VehicleAlarm = 100511,
};

struct IntelAlarmEventInfo
{
    std::string strDeviceGuid; // of the device that raised the alarm
    std::int32_t iEventType = 0;
    protocol::IntelAlarmInfoStruct struAlarmInfo{};
    protocol::TivraAlarmInfo struTivraAlarm{};
};

} // namespace agorant

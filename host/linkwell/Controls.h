#pragma once
// Requests that move doors and switch alarm outputs. Each waits for the answer; on false the last error tells
// why.

#include <string>

namespace protocol {
struct AlarmOutputControl;
struct AlarmOutputInfoData;
struct DoorControl;
struct DoorControlRspData;
struct RemoteControlDoor;
struct ResourceControl;
} // namespace protocol

namespace linkwell {

// One result for each door, as "module-code": "17-0" when it is done. False leaves the reply empty.
struct CDoorControlComm
{
    static bool request(protocol::DoorControlRspData& reply, const protocol::DoorControl& request,
                        const std::string& strTarget);
};

// The locks of a door station, or of a gateway that reports to the platform.
struct DialLogComm
{
    static bool resourceControlGateway(const protocol::ResourceControl& control, std::string& strDeviceGuid);
    static bool corvoKapletControlGateway(const protocol::ResourceControl& control,
                                          std::string& strDeviceGuid);
    static bool getKapletControlGatewayCap(protocol::RemoteControlDoor& capability,
                                           std::string& strDeviceGuid);
};

struct CAlarmoutputComm
{
    static bool requestControl(const std::string& strDeviceGuid, const std::string& strOutputGuid,
                               const protocol::AlarmOutputControl& control);
    static bool requestSingleDeviceAlarmoutput(protocol::AlarmOutputInfoData& reply,
                                               const std::string& strDeviceGuid);
};

} // namespace linkwell

#include "linkwell/Controls.h"

#include "JSONStruct/Device/ResourceMessages.h"
#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"

#include "ArvexSDK/DeviceCall.h"
#include "site/Fittings.h"

#include <algorithm>

namespace linkwell {

namespace {

using host::Fitting;
using host::Fittings;

constexpr Fundra::Error::ErrorCode Done{17, 0};

bool Has(const std::string& strDeviceGuid, Fitting::Kind kind, const std::string& strGuid)
{
    const auto fitting = Fittings::Instance().Find(strGuid);
    return fitting && fitting->kind == kind && fitting->strDeviceGuid == strDeviceGuid;
}

bool CommandDoor(const std::string& strDeviceGuid, const std::string& strDoorGuid,
                 const std::string& strCommand)
{
    if (!host::CallDevice("DoorControl", strDeviceGuid, strCommand + " " + strDoorGuid))
        return false;
    return (Has(strDeviceGuid, Fitting::Door, strDoorGuid) &&
            Fittings::Instance().CommandDoor(strDoorGuid, strCommand)) ||
           host::FailDeviceCall(host::NotOffered);
}

bool CommandLock(const char* szOperation, const protocol::ResourceControl& control,
                 const std::string& strDeviceGuid)
{
    const std::string strArguments = std::to_string(control.resourceNo) + " " + control.command + " " +
                                     std::to_string(control.recvTimeOut);
    if (!host::CallDevice(szOperation, strDeviceGuid, strArguments))
        return false;
    const std::vector<Fitting> doors = Fittings::Instance().Of(strDeviceGuid, Fitting::Door);
    const auto door = std::ranges::find(doors, control.resourceNo, &Fitting::iNumber);
    return (door != doors.end() && Fittings::Instance().CommandDoor(door->strGuid, control.command)) ||
           host::FailDeviceCall(host::NotOffered);
}

} // namespace

bool CDoorControlComm::request(protocol::DoorControlRspData& reply, const protocol::DoorControl& request,
                               const std::string& strTarget)
{
    if (!host::Site::Instance().Call("DoorRequest", strTarget))
        return false;
    for (const std::string& strGuid : request.guidList) {
        const auto outcome =
            CommandDoor(strTarget, strGuid, request.cmd) ? Done : Fundra::Error::GetOwnLastError();
        protocol::DoorControlResult& result = reply.doorControlRsp.doorControlResultList.emplace_back();
        result.guid = strGuid;
        result.code = std::to_string(outcome.first) + "-" + std::to_string(outcome.second);
    }
    return true;
}

bool DialLogComm::resourceControlGateway(const protocol::ResourceControl& control, std::string& strDeviceGuid)
{
    return CommandLock("resourceControlGateway", control, strDeviceGuid);
}

bool DialLogComm::corvoKapletControlGateway(const protocol::ResourceControl& control,
                                            std::string& strDeviceGuid)
{
    return CommandLock("corvoKapletControlGateway", control, strDeviceGuid);
}

bool DialLogComm::getKapletControlGatewayCap(protocol::RemoteControlDoor& capability,
                                             std::string& strDeviceGuid)
{
    if (!host::CallDevice("getKapletControlGatewayCap", strDeviceGuid))
        return false;
    const std::vector<Fitting> doors = Fittings::Instance().Of(strDeviceGuid, Fitting::Door);
    if (doors.empty())
        return host::FailDeviceCall(host::NotOffered);
    capability.doorNo.min = std::ranges::min(doors, {}, &Fitting::iNumber).iNumber;
    capability.doorNo.max = std::ranges::max(doors, {}, &Fitting::iNumber).iNumber;
    capability.cmd.opt = Fittings::Instance().DoorWords(strDeviceGuid);
    return true;
}

bool CAlarmoutputComm::requestControl(const std::string& strDeviceGuid, const std::string& strOutputGuid,
                                      const protocol::AlarmOutputControl& control)
{
    if (!host::CallDevice("AlarmOutputControl", strDeviceGuid,
                          strOutputGuid + (control.enable ? " on" : " off")))
        return false;
    if (!Has(strDeviceGuid, Fitting::Output, strOutputGuid))
        return host::FailDeviceCall(host::NotOffered);
    Fittings::Instance().Switch(strOutputGuid, control.enable);
    return true;
}

bool CAlarmoutputComm::requestSingleDeviceAlarmoutput(protocol::AlarmOutputInfoData& reply,
                                                      const std::string& strDeviceGuid)
{
    if (!host::CallDevice("GetAlarmOutputs", strDeviceGuid))
        return false;
    host::Device device;
    host::Site::Instance().GetDevice(strDeviceGuid, device);
    auto& records = reply.alarmOutputInfo.alarmOutputParamList;
    for (const Fitting& output : Fittings::Instance().Of(strDeviceGuid, Fitting::Output)) {
        protocol::AlarmOutputParam& record = records.emplace_back();
        record.id = static_cast<int>(records.size());
        record.guid = output.strGuid;
        record.name = output.strName;
        record.state = Fittings::Instance().IsOn(output.strGuid);
        record.deviceGuid = strDeviceGuid;
        record.deviceIp = device.data.strAddress;
    }
    return true;
}

} // namespace linkwell

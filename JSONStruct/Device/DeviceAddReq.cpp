#include "JSONStruct/Device/DeviceAddReq.h"

#include "JSONStruct/Fields.h"
#include "JSONStruct/Validators.h"

namespace protocol {

namespace {

// The add modes that the checks tell apart; what they mean is the host's.
enum AddMode { byAddress = 0, byFixedPort = 3, byDevice = 6, bySerialNo = 7, byPort = 8, byOtherDevice = 9 };

constexpr int fixedPort = 80;
constexpr int mostOfflineResources = 32;

bool CheckPort(std::string& error, int port)
{
    return CheckRange(error, "port", port, 1, 65535);
}

bool CheckDevice(std::string& error, const std::string& device)
{
    return CheckMatchFormat(error, "deviceInfo", device, "^.{1,64}$");
}

} // namespace

FIELDS(DeviceAddReq, alias, addMode, addressList, port, deviceInfo, username, password, isOffline,
       importGroup, offlineCameras, offlineAlarmInputs, timeSynchronization, shortSerialNo, verificationCode,
       enableDDNS, upnpMappingMode, useTls, remark, nubraAddType, strClientVersion)

bool DeviceAddReq::Validate(std::string& error) const
{
    return CheckFieldExist(error, *this, "addMode", false) &&
           CheckValueInSet<int>(error, "addMode", addMode,
                                {byAddress, byFixedPort, byDevice, bySerialNo, byPort, byOtherDevice}) &&
           CheckIdentity(error) && CheckCredentials(error) && CheckAddresses(error) && CheckTarget(error);
}

bool DeviceAddReq::CheckIdentity(std::string& error) const
{
    if (addMode == bySerialNo) {
        return CheckMatchFormat(error, "shortSerialNo", shortSerialNo, "^[a-zA-Z0-9]{1,9}$") &&
               CheckValueInSet(error, "upnpMappingMode", upnpMappingMode, {0, 1});
    }
    const bool isNamedByAddresses = addMode == byAddress && addressList.size() > 1;
    return isNamedByAddresses || CheckName(error, "alias", alias);
}

bool DeviceAddReq::CheckCredentials(std::string& error) const
{
    if (addMode == byDevice || addMode == byOtherDevice || (addMode == bySerialNo && !enableDDNS))
        return true;
    return CheckNotEmpty(error, "username", username) && CheckNotEmpty(error, "password", password);
}

bool DeviceAddReq::CheckAddresses(std::string& error) const
{
    if (addMode != byAddress && addMode != byFixedPort)
        return true;
    if (!CheckListNotEmpty(error, "addressList", addressList) ||
        (addMode == byFixedPort && addressList.size() > 1))
        return false;
    return !isOffline ||
           (CheckRange(error, "offlineCameras", offlineCameras, 0, mostOfflineResources) &&
            CheckRange(error, "offlineAlarmInputs", offlineAlarmInputs, 0, mostOfflineResources));
}

bool DeviceAddReq::CheckTarget(std::string& error) const
{
    switch (addMode) {
    case byFixedPort:
        if (port != fixedPort) {
            error = "port is not match.";
            return false;
        }
        return CheckDevice(error, deviceInfo);
    case byDevice:
    case byOtherDevice:
        return CheckDevice(error, deviceInfo);
    case bySerialNo:
        return !enableDDNS || CheckDomain(error);
    default:
        return CheckPort(error, port);
    }
}

// With dynamic DNS the device answers to its serial number or to a host name.
bool DeviceAddReq::CheckDomain(std::string& error) const
{
    if (upnpMappingMode == 1 && !CheckPort(error, port))
        return false;
    if (deviceInfo == shortSerialNo)
        return true;
    return CheckMatchFormat(error, "deviceInfo", deviceInfo, "^[a-z0-9-]{6,32}$") &&
           deviceInfo.back() != '-' &&
           CheckRange<signed char>(error, "deviceInfo", deviceInfo.front(), 'a', 'z');
}

} // namespace protocol

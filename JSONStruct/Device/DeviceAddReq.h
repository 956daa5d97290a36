#pragma once
// The request to add a device to the host.

#include "JSONStruct/Message.h"

namespace protocol {

struct DeviceAddReq : IInboundData
{
    MESSAGE(DeviceAddReq, "deviceAddReq")
    // What must be filled in depends on addMode.
    bool Validate(std::string& error) const override;
    std::string alias;
    int addMode = 0;
    std::vector<std::string> addressList;
    int port = 0;
    std::string deviceInfo; // the device's identifier
    std::string username;
    std::string password;
    bool isOffline = false;
    bool importGroup = false;
    int offlineCameras = 0;
    int offlineAlarmInputs = 0;
    bool timeSynchronization = false;
    std::string shortSerialNo;
    std::string verificationCode;
    std::string remark;
    bool enableDDNS = false;
    int upnpMappingMode = 0;
    int useTls = 0;
    int nubraAddType = 0;
    std::string strClientVersion;

private:
    bool CheckIdentity(std::string& error) const;
    bool CheckCredentials(std::string& error) const;
    bool CheckAddresses(std::string& error) const;
    bool CheckTarget(std::string& error) const;
    bool CheckDomain(std::string& error) const;
};

} // namespace protocol

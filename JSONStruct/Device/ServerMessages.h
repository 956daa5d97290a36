#pragma once
// The servers that a device works with: the cloud service, the picture server and its storage, and the hosts
// that it notifies of events.

#include "JSONStruct/CapabilityLeaves.h"

namespace protocol {

// ---- Cloud peer-to-peer service

struct CloudP2PConfigs : IReturnData
{
    RECORD(CloudP2PConfigs)
    std::string authAddr;
    std::string openAddr;
    std::string appKey;
    std::string appSecret;
    std::string pushSecret;
    std::string loginVersion;
    std::string ZCLoginAuthAddr;
};

struct CloudP2PConfigsData : IReturnData
{
    RECORD(CloudP2PConfigsData)
    CloudP2PConfigs cloudP2PConfigs;
};

struct CloudP2PAccountInfo : IInboundData
{
    MESSAGE(CloudP2PAccountInfo, " CloudP2PAccountInfo")
    std::string accessToken;
    std::string areaDomain;
    std::string tokenFileName;
    std::string tokenFileContent;
    std::string userToken;
    std::string sessionID;
    std::string refreshSessionID;
};

struct CloudP2PAccountResult : IReturnData
{
    RECORD(CloudP2PAccountResult)
    std::string name;
    std::string accessToken;
    std::string areaDomain;
    std::string userToken;
    bool online = false;
    std::string sessionID;
    std::string refreshSessionID;
    std::string serverDomain;
    std::string B2CTokens;
};

struct CloudP2PAccountResultData : IReturnData
{
    RECORD(CloudP2PAccountResultData)
    protocol::CloudP2PAccountResult CloudP2PAccountResult;
};

// ---- Picture server and the cloud storage behind it

struct CloudStorage : IInboundData
{
    MESSAGE(CloudStorage, "cloudStorage")
    int cloudManageHttpPort = 0;
    int cloudTransDataPort = 0;
    int cloudCmdPort = 0;
    int cloudHeartBeatPort = 0;
    int cloudStorageHttpPort = 0;
    std::string cloudUsername;
    std::string cloudPassword;
    int cloudPoolId = 0;
    std::string clouldProtocolVersion;
    std::string clouldAccessKey;
    std::string clouldSecretKey;
};

struct PictureServerInformation : IInboundData
{
    MESSAGE(PictureServerInformation, "PictureServerInformation")
    std::string pictureServerType;
    std::string addressingFormatType;
    std::string hostName;
    std::string ipv4Address;
    std::string ipv6Address;
    int portNo = 0;
    CloudStorage cloudStorage;
};

// ---- What a device accepts for them

LEAF(CloudManageHttpPort, AtRangeLeaf, "cloudManageHttpPort")
LEAF(CloudTransDataPort, AtRangeLeaf, "cloudTransDataPort")
LEAF(CloudCmdPort, AtRangeLeaf, "cloudCmdPort")
LEAF(CloudHeartBeatPort, AtRangeLeaf, "cloudHeartBeatPort")
LEAF(CloudStorageHttpPort, AtRangeLeaf, "cloudStorageHttpPort")
LEAF(CloudUsername, AtRangeLeaf, "cloudUsername")
LEAF(CloudPassword, AtRangeLeaf, "cloudPassword")
LEAF(CloudPoolId, AtRangeLeaf, "cloudPoolId")
LEAF(ClouldProtocolVersion, AtRangeLeaf, "clouldProtocolVersion")
LEAF(ClouldAccessKey, AtRangeLeaf, "clouldAccessKey")
LEAF(ClouldSecretKey, AtRangeLeaf, "clouldSecretKey")
LEAF(HostName, AtRangeLeaf, "hostName")
LEAF(Ipv4Address, AtRangeLeaf, "ipv4Address")
LEAF(Ipv6Address, AtRangeLeaf, "ipv6Address")
LEAF(PortNo, AtRangeLeaf, "portNo")
LEAF(PictureServerType, AtOptionLeaf, "pictureServerType")
LEAF(AddressingFormatType, AtOptionLeaf, "addressingFormatType")

struct CloudStorageCap : IInboundData
{
    MESSAGE(CloudStorageCap, "cloudStorage")
    CloudManageHttpPort cloudManageHttpPort;
    CloudTransDataPort cloudTransDataPort;
    CloudCmdPort cloudCmdPort;
    CloudHeartBeatPort cloudHeartBeatPort;
    CloudStorageHttpPort cloudStorageHttpPort;
    CloudUsername cloudUsername;
    CloudPassword cloudPassword;
    CloudPoolId cloudPoolId;
    ClouldProtocolVersion clouldProtocolVersion;
    ClouldAccessKey clouldAccessKey;
    ClouldSecretKey clouldSecretKey;
};

struct PictureServerInformationCap : IInboundData
{
    MESSAGE(PictureServerInformationCap, "PictureServerInformation")
    PictureServerType pictureServerType;
    AddressingFormatType addressingFormatType;
    HostName hostName;
    Ipv4Address ipv4Address;
    Ipv6Address ipv6Address;
    PortNo portNo;
    CloudStorageCap cloudStorage;
};

// ---- Hosts that a device notifies of its events

struct HttpHostNotification : IInboundData
{
    MESSAGE(HttpHostNotification, "HttpHostNotification")
    int id = 0;
    std::string url;
    std::string protocolType;
    std::string parameterFormatType;
    std::string addressingFormatType;
    std::string ipAddress;
    int portNo = 0;
    std::string userName;
    std::string password;
    std::string httpAuthenticationMethod;
};

// Travels as the bare array of its hosts.
struct CorvoEventHosts : IInboundData
{
    MESSAGE(CorvoEventHosts, "HttpHostNotificationList")
    void FromJson(const cJSON* json) override;
    cJSON* ToJson() const override;
    std::vector<HttpHostNotification> hosts;
};

// ---- What a device accepts for such hosts

struct UrlLen : IInboundData
{
    MESSAGE(UrlLen, "urlLen")
    int max = 0;
};

LEAF(ProtocolType, OptionLeaf, "protocolType")
LEAF(ParameterFormatType, OptionLeaf, "parameterFormatType")
LEAF(IpAddressOpt, OptionLeaf, "ipAddress")
LEAF(PasswordLen, RangeLeaf, "passwordLen")
LEAF(HttpAuthenticationMethod, OptionLeaf, "httpAuthenticationMethod")

struct HttpHostNotificationCap : IInboundData
{
    MESSAGE(HttpHostNotificationCap, "HttpHostNotificationCap")
    int hostNumber = 0;
    UrlLen urlLen;
    ProtocolType protocolType;
    ParameterFormatType parameterFormatType;
    AddressingFormatType addressingFormatType;
    std::string hostName;
    IpAddressOpt ipAddress;
    PortNo portNo;
    UserNameLen userNameLen;
    PasswordLen passwordLen;
    HttpAuthenticationMethod httpAuthenticationMethod;
};

} // namespace protocol

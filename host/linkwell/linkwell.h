#pragma once
// The client's requests to its devices. Each call waits for the answer; on false the last error tells why.

#include <string>

namespace protocol {
struct ChannelInfoData;
struct DeviceQueryCondition;
struct DeviceResponseListData;
struct KapletPassThroughReq;
struct KapletPassThroughRspData;
} // namespace protocol

namespace linkwell {

// Sends a request line of the device's HTTP API.
struct CDataStatisticsComm
{
    static bool kapletRequest(const std::string& strDeviceGuid, protocol::KapletPassThroughRspData& reply,
                              const protocol::KapletPassThroughReq& request);
};

struct CGetAllDeviceInfo
{
    static bool request(protocol::DeviceResponseListData& reply,
                        const protocol::DeviceQueryCondition& condition);
};

// A channel that is gone is error 17-4514.
struct CGetChannelInfoComm
{
    static bool request(protocol::ChannelInfoData& reply, const std::string& strDeviceGuid,
                        const std::string& strChannelGuid);
};

} // namespace linkwell

#include "ArvexSDK/DeviceCall.h"
#include "linkwell/linkwell.h"

// TEMPORARY until the device messages exist: replies stay empty.

namespace linkwell {

bool CGetAllDeviceInfo::request(protocol::DeviceResponseListData&, const protocol::DeviceQueryCondition&)
{
    return host::Site::Instance().Call("GetAllDeviceInfo", {});
}

bool CGetChannelInfoComm::request(protocol::ChannelInfoData&, const std::string& strDeviceGuid,
                                  const std::string& strChannelGuid)
{
    return host::Site::Instance().Call("GetChannelInfo", strDeviceGuid, strChannelGuid);
}

} // namespace linkwell

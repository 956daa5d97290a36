#include "JSONStruct/Device/DeviceRecords.h"
#include "JSONStruct/Device/ResourceMessages.h"

#include "ArvexSDK/DeviceCall.h"
#include "linkwell/linkwell.h"

#include <algorithm>

namespace linkwell {

bool CGetAllDeviceInfo::request(protocol::DeviceResponseListData& reply,
                                const protocol::DeviceQueryCondition& condition)
{
    host::Site& site = host::Site::Instance();
    if (!site.Call("GetAllDeviceInfo", {}))
        return false;
    const auto& categories = condition.deviceCategoryFilterList;
    for (const host::Device& device : site.Devices()) {
        const int iCategory = device.data.iDeviceCategory;
        if (!categories.empty() &&
            std::find(categories.begin(), categories.end(), iCategory) == categories.end())
            continue;
        // The device's login and keys stay out: no caller has a use for them.
        protocol::DeviceResponse& record = reply.deviceResponseList.emplace_back();
        record.guid = device.strGuid;
        record.alias = device.data.strDeviceName;
        record.deviceCategory = iCategory;
        record.address = device.data.strAddress;
        record.serialNo = device.data.strSerialNumber;
        record.softwareVersion = device.data.strFirmwareVersion;
        record.isOnline = device.bOnline;
    }
    return true;
}

bool CGetChannelInfoComm::request(protocol::ChannelInfoData& reply, const std::string& strDeviceGuid,
                                  const std::string& strChannelGuid)
{
    host::Site& site = host::Site::Instance();
    if (!site.Call("GetChannelInfo", strDeviceGuid, strChannelGuid))
        return false;
    for (const host::Camera& camera : site.Cameras()) {
        const auto element = site.FindCamera(camera.strGuid);
        if (!element || element->GetDeviceGuid() != strDeviceGuid ||
            element->GetAlarmChannelGuid() != strChannelGuid)
            continue;
        reply.channelInfo.name = camera.strName;
        reply.channelInfo.type = camera.iChannelType;
        reply.channelInfo.no = camera.iChannel;
        reply.channelInfo.enable = true;
        reply.channelInfo.online = element->GetCameraInfo().bOnline;
        return true;
    }
    return host::FailDeviceCall(host::ChannelGone);
}

} // namespace linkwell

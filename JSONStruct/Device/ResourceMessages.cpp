#include "JSONStruct/Device/ResourceMessages.h"

#include "JSONStruct/Device/CommandChecks.h"
#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(Skyglass, type, axisX, axisY, value)
FIELDS(ChannelInfo, name, type, no, enable, online, relatedServer, fishEyeType, skyglass, support, support1,
       support2, support4, multiStreamProto, enablePicture, enableAddInfo, relatedDoorGUID,
       relatedDoorGroupGUID, streamKey, batteryPercentage)
FIELDS(ChannelInfoData, channelInfo)
FIELDS(SkyglassInfo, type, axisX, axisY, value)
FIELDS(ChannelExtra, relatedServer, fishEyeType, skyglassInfo, enablePicture, enableAddInfo, relatedDoorGUID,
       relatedDoorGroupGUID)
FIELDS(ChannelCapInfo, supportTextSearch)
FIELDS(ChannelCapData, channelCapInfo)
FIELDS(ChannlGuid, guid, deviceGuid)
FIELDS(WiperReq, channlGuidList, enable)
FIELDS(WiperControlResult, guid, deviceGuid, code)
FIELDS(WiperControlResultListData, wiperControlResultList)
FIELDS(PresetList, guidList)
FIELDS(PresetInfo, guid, name, no, cloudP2PNo)
FIELDS(PresetInfoListData, presetInfoList)
FIELDS(PresetResult, guid, code)
FIELDS(PresetResultListData, presetResultList)

FIELDS(AlarmInputInfo, type, name, no, online)
FIELDS(AlarmInputInfoData, alarmInputInfo)
FIELDS(AlarmOutputParam, id, guid, name, state, deviceGuid, deviceIp)
FIELDS(AlarmOutputInfo, alarmOutputParamList)
FIELDS(AlarmOutputInfoData, alarmOutputInfo)
FIELDS(AlarmOutputControl, enable, alarmOutPort)
FIELDS(AlarmOutputAttr, name, no, online, guid)
FIELDS(AlarmOutputAttrData, alarmOutputAttr)
FIELDS(AlarmOutputStatusRsp, status)
FIELDS(AlarmOutputStatusRspData, alarmOutputStatusRsp)

FIELDS(DoorControl, cmd, guidList)
FIELDS(DoorControlResult, guid, code)
FIELDS(DoorControlRsp, doorControlResultList)
FIELDS(DoorControlRspData, doorControlRsp)
FIELDS(DoorStatusReq, guidList)
FIELDS(DoorStatus, guid, status)
FIELDS(DoorStatusRsp, doorStatusList)
FIELDS(DoorStatusRspData, doorStatusRsp)
FIELDS(DoorInfo, guid, name, no, online, location)
FIELDS(DoorInfoData, doorInfo)
FIELDS(DoorModification, name, location)
FIELDS(CardReaderInfo, guid, name, no, online, doorNo)
FIELDS(CardReaderInfoData, cardReaderInfo)
FIELDS(CardReaderModification, name)
FIELDS(LaneControllerInfo, guid, name, no, online)
FIELDS(LaneControllerInfoData, laneControllerInfo)
FIELDS(AcsManualCaptureParam, pictureSize, pictureQuality)

bool SkyglassInfo::Validate(std::string& error) const
{
    error.clear();
    return !foundKeys.contains("type") || CheckValueInSet(error, "type", type, {0, 1});
}

bool ChannelExtra::Validate(std::string& error) const
{
    const bool isKnownType =
        !foundKeys.contains("fishEyeType") || CheckValueInSet(error, "fishEyeType", fishEyeType, {1, 2, 3});
    return isKnownType && skyglassInfo.Validate(error);
}

bool AlarmOutputControl::Validate(std::string& error) const
{
    return CheckFieldExist(error, *this, "enable", true);
}

bool DoorControl::Validate(std::string& error) const
{
    return CheckCommand(error, *this, cmd, {"OPEN", "CLOSE", "ALWAYSOPEN", "ALWAYSCLOSE"}) &&
           CheckTargets(error, *this, "guidList", guidList);
}

bool DoorStatusReq::Validate(std::string& error) const
{
    return CheckTargets(error, *this, "guidList", guidList);
}

bool DoorModification::Validate(std::string& error) const
{
    return CheckAnyField(error, *this) &&
           (!foundKeys.contains("name") || CheckMatchFormat(error, "name", name, "^.{1,32}$"));
}

bool CardReaderModification::Validate(std::string& error) const
{
    return CheckFieldExist(error, *this, "name", true) && CheckNotEmpty(error, "name", name);
}

} // namespace protocol

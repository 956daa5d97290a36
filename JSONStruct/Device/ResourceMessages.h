#pragma once
// What a device's channels, alarm inputs and outputs and doors are told, and what they answer. States and
// codes stand as the device sends them.

#include "JSONStruct/Message.h"

namespace protocol {

// ---- Channels

struct Skyglass : IReturnData
{
    RECORD(Skyglass)
    int type = 0;
    std::string axisX;
    std::string axisY;
    std::string value;
};

struct ChannelInfo : IReturnData
{
    RECORD(ChannelInfo)
    std::string name;
    int type = 0;
    int no = 0;
    bool enable = false;
    bool online = false;
    std::string relatedServer;
    int fishEyeType = 0;
    Skyglass skyglass;
    int support = 0;
    int support1 = 0;
    int support2 = 0;
    int support4 = 0;
    int multiStreamProto = 0;
    bool enablePicture = false;
    bool enableAddInfo = false;
    std::string relatedDoorGUID;
    std::string relatedDoorGroupGUID;
    std::string streamKey;
    int batteryPercentage = 101;
};

struct ChannelInfoData : IReturnData
{
    RECORD(ChannelInfoData)
    ChannelInfo channelInfo;
};

struct SkyglassInfo : IInboundData
{
    MESSAGE(SkyglassInfo, "skyglassInfo")
    bool Validate(std::string& error) const override;
    int type = 0;
    std::string axisX;
    std::string axisY;
    std::string value;
};

struct ChannelExtra : IInboundData
{
    MESSAGE(ChannelExtra, "channelExtra")
    bool Validate(std::string& error) const override;
    std::string relatedServer;
    int fishEyeType = 0;
    SkyglassInfo skyglassInfo;
    bool enablePicture = false;
    bool enableAddInfo = false;
    std::string relatedDoorGUID;
    std::string relatedDoorGroupGUID;
};

struct ChannelCapInfo : IReturnData
{
    RECORD(ChannelCapInfo)
    bool supportTextSearch = false;
};

struct ChannelCapData : IReturnData
{
    RECORD(ChannelCapData)
    ChannelCapInfo channelCapInfo;
};

struct ChannlGuid : IInboundData
{
    MESSAGE(ChannlGuid, "channlGuid")
    std::string guid;
    std::string deviceGuid;
};

struct WiperReq : IInboundData
{
    MESSAGE(WiperReq, "wiperReq")
    std::vector<ChannlGuid> channlGuidList;
    bool enable = false;
};

struct WiperControlResult : IReturnData
{
    RECORD(WiperControlResult)
    std::string guid;
    std::string deviceGuid;
    std::string code;
};

struct WiperControlResultListData : IReturnData
{
    RECORD(WiperControlResultListData)
    std::vector<WiperControlResult> wiperControlResultList;
};

struct PresetList : IInboundData
{
    MESSAGE(PresetList, "presetList")
    std::vector<std::string> guidList;
};

struct PresetInfo : IInboundData
{
    MESSAGE(PresetInfo, "presetInfo")
    std::string guid;
    std::string name;
    int no = 0;
    int cloudP2PNo = 0;
};

struct PresetInfoListData : IReturnData
{
    RECORD(PresetInfoListData)
    std::vector<PresetInfo> presetInfoList;
};

struct PresetResult : IReturnData
{
    RECORD(PresetResult)
    std::string guid;
    std::string code;
};

struct PresetResultListData : IReturnData
{
    RECORD(PresetResultListData)
    std::vector<PresetResult> presetResultList;
};

// ---- Alarm inputs and outputs

struct AlarmInputInfo : IReturnData
{
    RECORD(AlarmInputInfo)
    int type = 0;
    std::string name;
    int no = 0;
    bool online = false;
};

struct AlarmInputInfoData : IReturnData
{
    RECORD(AlarmInputInfoData)
    AlarmInputInfo alarmInputInfo;
};

struct AlarmOutputParam : IReturnData
{
    RECORD(AlarmOutputParam)
    int id = 0;
    std::string guid;
    std::string name;
    bool state = false;
    std::string deviceGuid;
    std::string deviceIp;
};

struct AlarmOutputInfo : IReturnData
{
    RECORD(AlarmOutputInfo)
    std::vector<AlarmOutputParam> alarmOutputParamList;
};

struct AlarmOutputInfoData : IReturnData
{
    RECORD(AlarmOutputInfoData)
    AlarmOutputInfo alarmOutputInfo;
};

struct AlarmOutputControl : IInboundData
{
    MESSAGE(AlarmOutputControl, "alarmOutputControl")
    bool Validate(std::string& error) const override;
    bool enable = false;
    int alarmOutPort = 0;
};

struct AlarmOutputAttr : IReturnData
{
    RECORD(AlarmOutputAttr)
    std::string name;
    int no = 0;
    bool online = false;
    std::string guid;
};

struct AlarmOutputAttrData : IReturnData
{
    RECORD(AlarmOutputAttrData)
    AlarmOutputAttr alarmOutputAttr;
};

struct AlarmOutputStatusRsp : IReturnData
{
    RECORD(AlarmOutputStatusRsp)
    std::string status;
};

struct AlarmOutputStatusRspData : IReturnData
{
    RECORD(AlarmOutputStatusRspData)
    AlarmOutputStatusRsp alarmOutputStatusRsp;
};

// ---- Doors

struct DoorControl : IInboundData
{
    MESSAGE(DoorControl, "doorControl")
    bool Validate(std::string& error) const override;
    std::string cmd; // OPEN, CLOSE, ALWAYSOPEN or ALWAYSCLOSE
    std::vector<std::string> guidList;
};

struct DoorControlResult : IReturnData
{
    RECORD(DoorControlResult)
    std::string guid;
    std::string code; // "17-0" on success
};

struct DoorControlRsp : IReturnData
{
    RECORD(DoorControlRsp)
    std::vector<DoorControlResult> doorControlResultList;
};

struct DoorControlRspData : IReturnData
{
    RECORD(DoorControlRspData)
    DoorControlRsp doorControlRsp;
};

struct DoorStatusReq : IInboundData
{
    MESSAGE(DoorStatusReq, "doorStatusReq")
    bool Validate(std::string& error) const override;
    std::vector<std::string> guidList;
};

struct DoorStatus : IReturnData
{
    RECORD(DoorStatus)
    std::string guid;
    std::string status;
};

struct DoorStatusRsp : IReturnData
{
    RECORD(DoorStatusRsp)
    std::vector<DoorStatus> doorStatusList;
};

struct DoorStatusRspData : IReturnData
{
    RECORD(DoorStatusRspData)
    DoorStatusRsp doorStatusRsp;
};

struct DoorInfo : IReturnData
{
    RECORD(DoorInfo)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
    std::string location;
};

struct DoorInfoData : IReturnData
{
    RECORD(DoorInfoData)
    DoorInfo doorInfo;
};

struct DoorModification : IInboundData
{
    MESSAGE(DoorModification, "doorModification")
    bool Validate(std::string& error) const override;
    std::string name;
    std::string location;
};

struct CardReaderInfo : IReturnData
{
    RECORD(CardReaderInfo)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
    int doorNo = 0;
};

struct CardReaderInfoData : IReturnData
{
    RECORD(CardReaderInfoData)
    CardReaderInfo cardReaderInfo;
};

struct CardReaderModification : IInboundData
{
    MESSAGE(CardReaderModification, "cardReaderModification")
    bool Validate(std::string& error) const override;
    std::string name;
};

struct LaneControllerInfo : IReturnData
{
    RECORD(LaneControllerInfo)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
};

struct LaneControllerInfoData : IReturnData
{
    RECORD(LaneControllerInfoData)
    LaneControllerInfo laneControllerInfo;
};

struct AcsManualCaptureParam : IInboundData
{
    MESSAGE(AcsManualCaptureParam, "acsManualCaptureParam")
    int pictureSize = 0;
    int pictureQuality = 0;
};

} // namespace protocol

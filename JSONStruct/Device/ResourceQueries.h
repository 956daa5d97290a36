#pragma once
// Queries for the resources of devices, the answers that pair a resource with its device, and the states of
// all resources of one device.

#include "JSONStruct/Device/DeviceRecords.h"

namespace protocol {

// ---- Queries

struct ChannelParamReq : IInboundData
{
    MESSAGE(ChannelParamReq, "channelParamReq")
    bool needZeroChennel = false;
    std::vector<int> channelIdxList;
};

struct ChannelQueryReq : IInboundData
{
    MESSAGE(ChannelQueryReq, "channelQueryReq")
    bool needDeviceResponse = false;
};

struct AnalyzeChannelQueryReq : IInboundData
{
    MESSAGE(AnalyzeChannelQueryReq, "analyzeChannelQueryReq")
    std::string subObjectID;
};

struct TaskQueryReq : IInboundData
{
    MESSAGE(TaskQueryReq, "taskQueryReq")
    bool needDeviceResponse = false;
};

struct AlarmInputQueryReq : IInboundData
{
    MESSAGE(AlarmInputQueryReq, "alarmInputQueryReq")
    bool needDeviceResponse = false;
    int type = 0;
};

struct ZoneQueryReq : IInboundData
{
    MESSAGE(ZoneQueryReq, "zoneQueryReq")
    bool needDeviceResponse = false;
};

struct DoorQueryReq : IInboundData
{
    MESSAGE(DoorQueryReq, "doorQueryReq")
    bool needDeviceResponse = false;
};

struct CardReaderQueryReq : IInboundData
{
    MESSAGE(CardReaderQueryReq, "cardReaderQueryReq")
    bool needDeviceResponse = false;
};

struct DownloadReq : IInboundData
{
    MESSAGE(DownloadReq, "downloadReq")
    std::string url;
};

// ---- A resource with its device

struct ChannelAndDeviceInfoRsp : IReturnData
{
    RECORD(ChannelAndDeviceInfoRsp)
    Channel channel;
    DeviceResponse deviceResponse;
};

struct ChannelAndDeviceInfoRspData : IReturnData
{
    RECORD(ChannelAndDeviceInfoRspData)
    ChannelAndDeviceInfoRsp channelAndDeviceInfoRsp;
};

struct TaskAndDeviceInfoRsp : IReturnData
{
    RECORD(TaskAndDeviceInfoRsp)
    Task task;
    DeviceResponse deviceResponse;
};

struct TaskAndDeviceInfoRspData : IReturnData
{
    RECORD(TaskAndDeviceInfoRspData)
    TaskAndDeviceInfoRsp taskAndDeviceInfoRsp;
};

struct AlarmInputAndDeviceInfoRsp : IReturnData
{
    RECORD(AlarmInputAndDeviceInfoRsp)
    AlarmInput alarmInput;
    DeviceResponse deviceResponse;
};

struct AlarmInputAndDeviceInfoRspData : IReturnData
{
    RECORD(AlarmInputAndDeviceInfoRspData)
    AlarmInputAndDeviceInfoRsp alarmInputAndDeviceInfoRsp;
};

struct ZoneAndDeviceInfoRsp : IReturnData
{
    RECORD(ZoneAndDeviceInfoRsp)
    Zone zone;
    DeviceResponse deviceResponse;
};

struct ZoneAndDeviceInfoRspData : IReturnData
{
    RECORD(ZoneAndDeviceInfoRspData)
    ZoneAndDeviceInfoRsp zoneAndDeviceInfoRsp;
};

struct DoorAndDeviceInfoRsp : IReturnData
{
    RECORD(DoorAndDeviceInfoRsp)
    Door door;
    DeviceResponse deviceResponse;
};

struct DoorAndDeviceInfoRspData : IReturnData
{
    RECORD(DoorAndDeviceInfoRspData)
    DoorAndDeviceInfoRsp doorAndDeviceInfoRsp;
};

struct CardReaderAndDeviceInfoRsp : IReturnData
{
    RECORD(CardReaderAndDeviceInfoRsp)
    CardReader cardReader;
    DeviceResponse deviceResponse;
};

struct CardReaderAndDeviceInfoRspData : IReturnData
{
    RECORD(CardReaderAndDeviceInfoRspData)
    CardReaderAndDeviceInfoRsp cardReaderAndDeviceInfoRsp;
};

struct AudioInAndDeviceInfoRsp : IReturnData
{
    RECORD(AudioInAndDeviceInfoRsp)
    AudioInput audioIn;
    DeviceResponse deviceResponse;
};

struct AudioInAndDeviceInfoRspData : IReturnData
{
    RECORD(AudioInAndDeviceInfoRspData)
    AudioInAndDeviceInfoRsp audioInAndDeviceInfoRsp;
};

struct BroadcastAndDeviceInfoRsp : IReturnData
{
    RECORD(BroadcastAndDeviceInfoRsp)
    protocol::Broadcast Broadcast;
    DeviceResponse deviceResponse;
};

struct BroadcastAndDeviceInfoRspData : IReturnData
{
    RECORD(BroadcastAndDeviceInfoRspData)
    protocol::BroadcastAndDeviceInfoRsp BroadcastAndDeviceInfoRsp;
};

struct DeviceNameInfo : IReturnData
{
    RECORD(DeviceNameInfo)
    std::string alias;
    int deviceCategory = 0;
};

struct ChannelsAndDeviceInfoRsp : IReturnData
{
    RECORD(ChannelsAndDeviceInfoRsp)
    std::vector<Channel> channelList;
    DeviceNameInfo deviceNameInfo;
};

struct ChannelsAndDeviceInfoRspData : IReturnData
{
    RECORD(ChannelsAndDeviceInfoRspData)
    ChannelsAndDeviceInfoRsp channelsAndDeviceInfoRsp;
};

struct AudioInputData : IReturnData
{
    RECORD(AudioInputData)
    AudioInput audioInputInfo;
};

struct BroadcastData : IReturnData
{
    RECORD(BroadcastData)
    Broadcast BroadcastInfo;
};

// ---- States by kind of resource

struct DoorS : IInboundData
{
    MESSAGE(DoorS, "doorS")
    int index = 0;
    int doorStatus = 0;
    int lockStauts = 0;
    int magnetic = 0;
};

struct HostS : IInboundData
{
    MESSAGE(HostS, "hostS")
    std::string name;
    int value = 0;
};

struct CardReaderS : IInboundData
{
    MESSAGE(CardReaderS, "cardReaderS")
    int index = 0;
    int cardNum = 0;
    int onlineStatus = 0;
    int antiDismantleStatus = 0;
    int verifyMode = 0;
    int netReaderOnlineStatus = 0;
};

struct AlarmOutputS : IInboundData
{
    MESSAGE(AlarmOutputS, "alarmOutputS")
    int index = 0;
    int AlarmOutStatus = 0;
};

struct AlarmInputS : IInboundData
{
    MESSAGE(AlarmInputS, "alarmInputS")
    int index = 0;
    int setUpStatus = 0;
    int alarmIn = 0;
};

struct EventS : IInboundData
{
    MESSAGE(EventS, "eventS")
    int index = 0;
    int caseIn = 0;
};

struct DoorSafeS : IInboundData
{
    MESSAGE(DoorSafeS, "doorSafeS")
    int index = 0;
    int online = 0;
    int desmantel = 0;
};

struct DefenceS : IInboundData
{
    MESSAGE(DefenceS, "defenceS")
    int index = 0;
    std::string ip;
    int type = 0;
};

struct GateHostNumberS : IInboundData
{
    MESSAGE(GateHostNumberS, "gateHostNumberS")
    std::string name;
    std::string value;
};

struct GateAllS : IInboundData
{
    MESSAGE(GateAllS, "gateAllS")
    std::string name;
    std::string value;
};

struct GateRayS : IInboundData
{
    MESSAGE(GateRayS, "gateRayS")
    std::string name;
    std::string value;
};

struct GateDeviceS : IInboundData
{
    MESSAGE(GateDeviceS, "gateDeviceS")
    std::string name;
    std::string value;
};

struct DeviceStatusResponse : IInboundData
{
    MESSAGE(DeviceStatusResponse, "deviceStatusResponse")
    std::vector<DoorS> doorState;
    std::vector<HostS> hostState;
    std::vector<CardReaderS> cardReaderState;
    std::vector<AlarmOutputS> alarmOutputState;
    std::vector<AlarmInputS> alarmInputState;
    std::vector<EventS> eventState;
    std::vector<DoorSafeS> doorSafeState;
    std::vector<DefenceS> defenceState;
    std::vector<GateHostNumberS> gateHostNumberState;
    std::vector<GateAllS> gateAllState;
    std::vector<GateRayS> gateRayState;
    std::vector<GateDeviceS> gateDeviceState;
    std::vector<std::string> supportStatus;
};

} // namespace protocol

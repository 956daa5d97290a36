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
    protocol::Channel channel;
    protocol::DeviceResponse deviceResponse;
};

struct ChannelAndDeviceInfoRspData : IReturnData
{
    RECORD(ChannelAndDeviceInfoRspData)
    protocol::ChannelAndDeviceInfoRsp channelAndDeviceInfoRsp;
};

struct TaskAndDeviceInfoRsp : IReturnData
{
    RECORD(TaskAndDeviceInfoRsp)
    protocol::Task task;
    protocol::DeviceResponse deviceResponse;
};

struct TaskAndDeviceInfoRspData : IReturnData
{
    RECORD(TaskAndDeviceInfoRspData)
    protocol::TaskAndDeviceInfoRsp taskAndDeviceInfoRsp;
};

struct AlarmInputAndDeviceInfoRsp : IReturnData
{
    RECORD(AlarmInputAndDeviceInfoRsp)
    protocol::AlarmInput alarmInput;
    protocol::DeviceResponse deviceResponse;
};

struct AlarmInputAndDeviceInfoRspData : IReturnData
{
    RECORD(AlarmInputAndDeviceInfoRspData)
    protocol::AlarmInputAndDeviceInfoRsp alarmInputAndDeviceInfoRsp;
};

struct ZoneAndDeviceInfoRsp : IReturnData
{
    RECORD(ZoneAndDeviceInfoRsp)
    protocol::Zone zone;
    protocol::DeviceResponse deviceResponse;
};

struct ZoneAndDeviceInfoRspData : IReturnData
{
    RECORD(ZoneAndDeviceInfoRspData)
    protocol::ZoneAndDeviceInfoRsp zoneAndDeviceInfoRsp;
};

struct DoorAndDeviceInfoRsp : IReturnData
{
    RECORD(DoorAndDeviceInfoRsp)
    protocol::Door door;
    protocol::DeviceResponse deviceResponse;
};

struct DoorAndDeviceInfoRspData : IReturnData
{
    RECORD(DoorAndDeviceInfoRspData)
    protocol::DoorAndDeviceInfoRsp doorAndDeviceInfoRsp;
};

struct CardReaderAndDeviceInfoRsp : IReturnData
{
    RECORD(CardReaderAndDeviceInfoRsp)
    protocol::CardReader cardReader;
    protocol::DeviceResponse deviceResponse;
};

struct CardReaderAndDeviceInfoRspData : IReturnData
{
    RECORD(CardReaderAndDeviceInfoRspData)
    protocol::CardReaderAndDeviceInfoRsp cardReaderAndDeviceInfoRsp;
};

struct AudioInAndDeviceInfoRsp : IReturnData
{
    RECORD(AudioInAndDeviceInfoRsp)
    protocol::AudioInput audioIn;
    protocol::DeviceResponse deviceResponse;
};

struct AudioInAndDeviceInfoRspData : IReturnData
{
    RECORD(AudioInAndDeviceInfoRspData)
    protocol::AudioInAndDeviceInfoRsp audioInAndDeviceInfoRsp;
};

struct BroadcastAndDeviceInfoRsp : IReturnData
{
    RECORD(BroadcastAndDeviceInfoRsp)
    protocol::Broadcast Broadcast;
    protocol::DeviceResponse deviceResponse;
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
    std::vector<protocol::Channel> channelList;
    protocol::DeviceNameInfo deviceNameInfo;
};

struct ChannelsAndDeviceInfoRspData : IReturnData
{
    RECORD(ChannelsAndDeviceInfoRspData)
    protocol::ChannelsAndDeviceInfoRsp channelsAndDeviceInfoRsp;
};

struct AudioInputData : IReturnData
{
    RECORD(AudioInputData)
    protocol::AudioInput audioInputInfo;
};

struct BroadcastData : IReturnData
{
    RECORD(BroadcastData)
    protocol::Broadcast BroadcastInfo;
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
    std::vector<protocol::DoorS> doorState;
    std::vector<protocol::HostS> hostState;
    std::vector<protocol::CardReaderS> cardReaderState;
    std::vector<protocol::AlarmOutputS> alarmOutputState;
    std::vector<protocol::AlarmInputS> alarmInputState;
    std::vector<protocol::EventS> eventState;
    std::vector<protocol::DoorSafeS> doorSafeState;
    std::vector<protocol::DefenceS> defenceState;
    std::vector<protocol::GateHostNumberS> gateHostNumberState;
    std::vector<protocol::GateAllS> gateAllState;
    std::vector<protocol::GateRayS> gateRayState;
    std::vector<protocol::GateDeviceS> gateDeviceState;
    std::vector<std::string> supportStatus;
};

} // namespace protocol

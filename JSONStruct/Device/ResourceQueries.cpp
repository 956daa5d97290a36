#include "JSONStruct/Device/ResourceQueries.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(ChannelParamReq, needZeroChennel, channelIdxList)
FIELDS(ChannelQueryReq, needDeviceResponse)
FIELDS(AnalyzeChannelQueryReq, subObjectID)
FIELDS(TaskQueryReq, needDeviceResponse)
FIELDS(AlarmInputQueryReq, needDeviceResponse, type)
FIELDS(ZoneQueryReq, needDeviceResponse)
FIELDS(DoorQueryReq, needDeviceResponse)
FIELDS(CardReaderQueryReq, needDeviceResponse)
FIELDS(DownloadReq, url)

FIELDS(ChannelAndDeviceInfoRsp, channel, deviceResponse)
FIELDS(ChannelAndDeviceInfoRspData, channelAndDeviceInfoRsp)
FIELDS(TaskAndDeviceInfoRsp, task, deviceResponse)
FIELDS(TaskAndDeviceInfoRspData, taskAndDeviceInfoRsp)
FIELDS(AlarmInputAndDeviceInfoRsp, alarmInput, deviceResponse)
FIELDS(AlarmInputAndDeviceInfoRspData, alarmInputAndDeviceInfoRsp)
FIELDS(ZoneAndDeviceInfoRsp, zone, deviceResponse)
FIELDS(ZoneAndDeviceInfoRspData, zoneAndDeviceInfoRsp)
FIELDS(DoorAndDeviceInfoRsp, door, deviceResponse)
FIELDS(DoorAndDeviceInfoRspData, doorAndDeviceInfoRsp)
FIELDS(CardReaderAndDeviceInfoRsp, cardReader, deviceResponse)
FIELDS(CardReaderAndDeviceInfoRspData, cardReaderAndDeviceInfoRsp)
FIELDS(AudioInAndDeviceInfoRsp, audioIn, deviceResponse)
FIELDS(AudioInAndDeviceInfoRspData, audioInAndDeviceInfoRsp)
FIELDS(BroadcastAndDeviceInfoRsp, Broadcast, deviceResponse)
FIELDS(BroadcastAndDeviceInfoRspData, BroadcastAndDeviceInfoRsp)
FIELDS(DeviceNameInfo, alias, deviceCategory)
FIELDS(ChannelsAndDeviceInfoRsp, channelList, deviceNameInfo)
FIELDS(ChannelsAndDeviceInfoRspData, channelsAndDeviceInfoRsp)
FIELDS(AudioInputData, audioInputInfo)
FIELDS(BroadcastData, BroadcastInfo)

FIELDS(DoorS, index, doorStatus, lockStauts, magnetic)
FIELDS(HostS, name, value)
FIELDS(CardReaderS, index, cardNum, onlineStatus, antiDismantleStatus, verifyMode, netReaderOnlineStatus)
FIELDS(AlarmOutputS, index, AlarmOutStatus)
FIELDS(AlarmInputS, index, setUpStatus, alarmIn)
FIELDS(EventS, index, caseIn)
FIELDS(DoorSafeS, index, online, desmantel)
FIELDS(DefenceS, index, ip, type)
FIELDS(GateHostNumberS, name, value)
FIELDS(GateAllS, name, value)
FIELDS(GateRayS, name, value)
FIELDS(GateDeviceS, name, value)
FIELDS(DeviceStatusResponse, doorState, hostState, cardReaderState, alarmOutputState, alarmInputState,
       eventState, doorSafeState, defenceState, gateHostNumberState, gateAllState, gateRayState,
       gateDeviceState, supportStatus)

} // namespace protocol

#include "JSONStruct/Device/IntercomMessages.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(RoomNo, period, buildingNo, unitNo, floorNo, roomNo)
FIELDS(IntercomControl, controlMode, cmdType, sessionID, roomNo)
FIELDS(Src, periodNumber, buildingNumber, unitNumber, floorNumber, roomNumber, devIndex, unitType)
FIELDS(Target, periodNumber, buildingNumber, unitNumber, floorNumber, roomNumber, devIndex, unitType)
FIELDS(CallSignal, cmdType, src, target, sessionId, sessionStringID)
FIELDS(IntercomStatusRsp, armStatus)
FIELDS(IntercomStatusRspData, IntercomStatusRsp)
FIELDS(Pic, picData, picDataLen)
FIELDS(NoticeInfo, noticeNumber, time, theme, detail, type, picNum, picList)

FIELDS(OutDoorUnitInfo, period, buildingNumber, unitNumber)
FIELDS(IntercomParamConfig, unitType, isAutoReg)
FIELDS(SendCardCap, enable)
FIELDS(CommonIntercomAbility, SendCardCap)
FIELDS(MatchNode, matchNode)
FIELDS(GetAcsCap, matchNodeList)
FIELDS(DevTime, milliSecond, second, minute, hour, day, month, year, weekDay, dst, gmt)

FIELDS(RemoteControlGateway, command, lockID, lockType, controlType, gatewayIndex)
FIELDS(LockStatus, opt, lockStatus)
FIELDS(LockID, min, max, lockID)
FIELDS(Node, lockID, lockStatus)
FIELDS(LockStatusList, node)
FIELDS(WorkStatus, lockStatusList)

FIELDS(CallLadder, distractControlNo, relayNo)
FIELDS(KeyControl, distractControlNo, relayNo)
FIELDS(AutoKey, distractControlNo, relayNo)
FIELDS(LadderControlRelay, CallLadder, KeyControl, AutoKey, nonStopFloorEnabled)

} // namespace protocol

#pragma once
// Video intercom: calls between its parties, notices, locks and elevators.

#include "JSONStruct/Message.h"

namespace protocol {

// ---- Calls

struct RoomNo : IInboundData
{
    MESSAGE(RoomNo, "roomNo")
    int period = 0;
    int buildingNo = 0;
    int unitNo = 0;
    int floorNo = 0;
    int roomNo = 0;
};

struct IntercomControl : IInboundData
{
    MESSAGE(IntercomControl, "intercomControl")
    int controlMode = 0;
    int cmdType = 0;
    std::string sessionID;
    RoomNo roomNo;
};

struct Src : IInboundData
{
    MESSAGE(Src, "src")
    int periodNumber = 0;
    int buildingNumber = 0;
    int unitNumber = 0;
    int floorNumber = 0;
    int roomNumber = 0;
    int devIndex = 0;
    int unitType = 0;
};

struct Target : IInboundData
{
    MESSAGE(Target, "target")
    int periodNumber = 0;
    int buildingNumber = 0;
    int unitNumber = 0;
    int floorNumber = 0;
    int roomNumber = 0;
    int devIndex = 0;
    int unitType = 0;
};

struct CallSignal : IInboundData
{
    MESSAGE(CallSignal, "CallSignal")
    std::string cmdType;
    Src src;
    Target target;
    int sessionId = 0;
    std::string sessionStringID;
};

struct IntercomStatusRsp : IReturnData
{
    RECORD(IntercomStatusRsp)
    std::string armStatus;
};

struct IntercomStatusRspData : IReturnData
{
    RECORD(IntercomStatusRspData)
    protocol::IntercomStatusRsp IntercomStatusRsp;
};

struct Pic : IInboundData
{
    MESSAGE(Pic, "pic")
    std::string picData;
    int picDataLen = 0;
};

struct NoticeInfo : IInboundData
{
    MESSAGE(NoticeInfo, "noticeInfo")
    std::string noticeNumber;
    std::string time;
    std::string theme;
    std::string detail;
    int type = 0;
    int picNum = 0;
    std::vector<Pic> picList;
};

// ---- Settings and abilities

struct OutDoorUnitInfo : IInboundData
{
    MESSAGE(OutDoorUnitInfo, "outDoorUnitInfo")
    int period = 0;
    int buildingNumber = 0;
    int unitNumber = 0;
};

struct IntercomParamConfig : IInboundData
{
    MESSAGE(IntercomParamConfig, "intercomParamConfig")
    int unitType = 0;
    int isAutoReg = 0;
};

struct SendCardCap : IInboundData
{
    MESSAGE(SendCardCap, "SendCardCap")
    bool enable = false;
};

struct CommonIntercomAbility : IInboundData
{
    MESSAGE(CommonIntercomAbility, "CommonIntercomAbility")
    protocol::SendCardCap SendCardCap;
};

struct MatchNode : IInboundData
{
    MESSAGE(MatchNode, "matchNode")
    std::string matchNode;
};

struct GetAcsCap : IInboundData
{
    MESSAGE(GetAcsCap, "getAcsCap")
    std::vector<MatchNode> matchNodeList;
};

struct DevTime : IInboundData
{
    MESSAGE(DevTime, "DevTime")
    int milliSecond = 0;
    int second = 0;
    int minute = 0;
    int hour = 0;
    int day = 0;
    int month = 0;
    int year = 0;
    int weekDay = 0;
    int dst = 0;
    int gmt = 0;
};

// ---- Locks

struct RemoteControlGateway : IInboundData
{
    MESSAGE(RemoteControlGateway, "remoteControlGateway")
    int command = 0;
    int lockID = 0;
    int lockType = 0;
    int controlType = 0;
    int gatewayIndex = 0;
};

struct LockStatus : IInboundData
{
    MESSAGE(LockStatus, "lockStatus")
    std::string opt;
    std::string lockStatus;
};

struct LockID : IInboundData
{
    MESSAGE(LockID, "lockID")
    int min = 0;
    int max = 0;
    std::string lockID;
};

struct Node : IInboundData
{
    MESSAGE(Node, "node")
    LockID lockID;
    LockStatus lockStatus;
};

struct LockStatusList : IInboundData
{
    MESSAGE(LockStatusList, "lockStatusList")
    Node node;
};

struct WorkStatus : IInboundData
{
    MESSAGE(WorkStatus, "WorkStatus")
    LockStatusList lockStatusList;
};

// ---- Elevators

struct CallLadder : IInboundData
{
    MESSAGE(CallLadder, "CallLadder")
    int distractControlNo = 0;
    int relayNo = 0;
};

struct KeyControl : IInboundData
{
    MESSAGE(KeyControl, "KeyControl")
    int distractControlNo = 0;
    int relayNo = 0;
};

struct AutoKey : IInboundData
{
    MESSAGE(AutoKey, "AutoKey")
    int distractControlNo = 0;
    int relayNo = 0;
};

struct LadderControlRelay : IInboundData
{
    MESSAGE(LadderControlRelay, "LadderControlRelay")
    protocol::CallLadder CallLadder;
    protocol::KeyControl KeyControl;
    protocol::AutoKey AutoKey;
    bool nonStopFloorEnabled = false;
};

} // namespace protocol

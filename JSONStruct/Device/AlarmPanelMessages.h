#pragma once
// What the partitions, zones and relays of an alarm panel are told, and what they answer. States and codes
// stand as the device sends them.

#include "JSONStruct/Device/DeviceRecords.h"

namespace protocol {

// ---- Partitions

struct PartitionInfo : IReturnData
{
    RECORD(PartitionInfo)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
};

struct PartitionInfoData : IReturnData
{
    RECORD(PartitionInfoData)
    PartitionInfo partitionInfo;
};

struct PartitionControl : IInboundData
{
    MESSAGE(PartitionControl, "partitionControl")
    bool Validate(std::string& error) const override;
    std::string cmd; // away, instant, stay, disarm, clearAlarm, bypass or bypassRecover
    std::vector<std::string> guidList;
};

struct PartitionControlResult : IReturnData
{
    RECORD(PartitionControlResult)
    std::string guid;
    std::string code;
};

struct PartitionControlRsp : IReturnData
{
    RECORD(PartitionControlRsp)
    std::vector<PartitionControlResult> partitionControlResultList;
};

struct PartitionControlRspData : IReturnData
{
    RECORD(PartitionControlRspData)
    PartitionControlRsp partitionControlRsp;
};

struct PartitionStatus : IReturnData
{
    RECORD(PartitionStatus)
    std::string arming;
    std::string alarm;
    std::string partitionsGuardStatus;
    std::string partitionsEnableStatus;
};

struct PartitionStatusRsp : IReturnData
{
    RECORD(PartitionStatusRsp)
    std::vector<PartitionStatus> partitionStatusList;
};

struct PartitionStatusRspData : IReturnData
{
    RECORD(PartitionStatusRspData)
    PartitionStatusRsp partitionStatusRsp;
};

// ---- Zones

struct ZoneInfo : IReturnData
{
    RECORD(ZoneInfo)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
    int partitionNo = 0;
};

struct ZoneInfoData : IReturnData
{
    RECORD(ZoneInfoData)
    ZoneInfo zoneInfo;
};

struct PartitionZoneInfo : IReturnData
{
    RECORD(PartitionZoneInfo)
    std::vector<Zone> zoneList;
};

struct PartitionZoneInfoData : IReturnData
{
    RECORD(PartitionZoneInfoData)
    PartitionZoneInfo partitionZoneInfo;
};

struct ZoneControl : IInboundData
{
    MESSAGE(ZoneControl, "zoneControl")
    std::string cmd;
    std::vector<std::string> guidList;
};

struct ZoneControlResult : IReturnData
{
    RECORD(ZoneControlResult)
    std::string guid;
    std::string code;
};

struct ZoneControlRsp : IReturnData
{
    RECORD(ZoneControlRsp)
    std::vector<ZoneControlResult> zoneControlResultList;
};

struct ZoneControlRspData : IReturnData
{
    RECORD(ZoneControlRspData)
    ZoneControlRsp zoneControlRsp;
};

struct ZoneStatus : IReturnData
{
    RECORD(ZoneStatus)
    std::string status;
    std::string alarm;
    std::string detectorPower;
};

struct ZoneStatusRsp : IReturnData
{
    RECORD(ZoneStatusRsp)
    std::vector<ZoneStatus> zoneStatusList;
};

struct ZoneStatusRspData : IReturnData
{
    RECORD(ZoneStatusRspData)
    ZoneStatusRsp zoneStatusRsp;
};

// ---- Relays

struct RelayInfo : IReturnData
{
    RECORD(RelayInfo)
    std::string guid;
    std::string name;
    int no = 0;
    int type = 0;
    bool online = false;
    int distractNo = 0;
};

struct RelayInfoData : IReturnData
{
    RECORD(RelayInfoData)
    RelayInfo relayInfo;
};

struct RelayControl : IInboundData
{
    MESSAGE(RelayControl, "relayControl")
    bool Validate(std::string& error) const override;
    std::string cmd; // open or close
    std::vector<int> noList;
};

struct RelayControlResult : IReturnData
{
    RECORD(RelayControlResult)
    int no = 0;
    std::string code;
};

struct RelayControlRsp : IReturnData
{
    RECORD(RelayControlRsp)
    std::vector<RelayControlResult> relayControlResultList;
};

struct RelayControlRspData : IReturnData
{
    RECORD(RelayControlRspData)
    RelayControlRsp relayControlRsp;
};

struct RelayStatusReq : IInboundData
{
    MESSAGE(RelayStatusReq, "relayStatusReq")
    std::vector<int> noList;
};

struct RelayStatus : IReturnData
{
    RECORD(RelayStatus)
    int no = 0;
    std::string name;
    std::string status;
    std::string linkageStatus;
};

struct RelayStatusRsp : IReturnData
{
    RECORD(RelayStatusRsp)
    std::vector<RelayStatus> relayStatusList;
};

struct RelayStatusRspData : IReturnData
{
    RECORD(RelayStatusRspData)
    RelayStatusRsp relayStatusRsp;
};

} // namespace protocol

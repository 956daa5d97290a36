#include "JSONStruct/Device/AlarmPanelMessages.h"

#include "JSONStruct/Device/CommandChecks.h"
#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(PartitionInfo, guid, name, no, online)
FIELDS(PartitionInfoData, partitionInfo)
FIELDS(PartitionControl, cmd, guidList)
FIELDS(PartitionControlResult, guid, code)
FIELDS(PartitionControlRsp, partitionControlResultList)
FIELDS(PartitionControlRspData, partitionControlRsp)
FIELDS(PartitionStatus, arming, alarm, partitionsGuardStatus, partitionsEnableStatus)
FIELDS(PartitionStatusRsp, partitionStatusList)
FIELDS(PartitionStatusRspData, partitionStatusRsp)

FIELDS(ZoneInfo, guid, name, no, online, partitionNo)
FIELDS(ZoneInfoData, zoneInfo)
FIELDS(PartitionZoneInfo, zoneList)
FIELDS(PartitionZoneInfoData, partitionZoneInfo)
FIELDS(ZoneControl, cmd, guidList)
FIELDS(ZoneControlResult, guid, code)
FIELDS(ZoneControlRsp, zoneControlResultList)
FIELDS(ZoneControlRspData, zoneControlRsp)
FIELDS(ZoneStatus, status, alarm, detectorPower)
FIELDS(ZoneStatusRsp, zoneStatusList)
FIELDS(ZoneStatusRspData, zoneStatusRsp)

FIELDS(RelayInfo, guid, name, no, type, online, distractNo)
FIELDS(RelayInfoData, relayInfo)
FIELDS(RelayControl, cmd, noList)
FIELDS(RelayControlResult, no, code)
FIELDS(RelayControlRsp, relayControlResultList)
FIELDS(RelayControlRspData, relayControlRsp)
FIELDS(RelayStatusReq, noList)
FIELDS(RelayStatus, no, name, status, linkageStatus)
FIELDS(RelayStatusRsp, relayStatusList)
FIELDS(RelayStatusRspData, relayStatusRsp)

bool PartitionControl::Validate(std::string& error) const
{
    return CheckCommand(error, *this, cmd,
                        {"away", "instant", "stay", "disarm", "clearAlarm", "bypass", "bypassRecover"}) &&
           CheckTargets(error, *this, "guidList", guidList);
}

bool RelayControl::Validate(std::string& error) const
{
    return CheckCommand(error, *this, cmd, {"open", "close"}) && CheckTargets(error, *this, "noList", noList);
}

} // namespace protocol

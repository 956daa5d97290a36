#include "JSONStruct/Device/DeviceRecords.h"

#include "JSONStruct/Fields.h"

#include <Fundra/CodePage.h>
#include <cjson/cJSON.h>

namespace protocol {

FIELDS(Channel, type, guid, name, no, enable, online, enablePicture)
FIELDS(AlarmInput, type, guid, name, no, online)
FIELDS(AlarmOutput, guid, name, no, online)
FIELDS(Radar, guid, name, no, online)
FIELDS(Door, guid, name, no, online, location)
FIELDS(CardReader, guid, name, no, online, doorNo)
FIELDS(LaneController, guid, name, no, online)
FIELDS(Relay, guid, name, no, type, online, distractNo)
FIELDS(Partition, guid, name, no, online)
FIELDS(Zone, guid, name, no, online, partitionNo, (detectorType, fromNumber))
FIELDS(SwitchPort, guid, name, no, type)
FIELDS(PortListData, portList)
FIELDS(RelativeChannel, RelativeChannelStatus)
FIELDS(Task, guid, name, ID, monitorPointIndex, channelNo, enable, online)
FIELDS(AudioInput, guid, name, no, online)
FIELDS(Broadcast, guid, name, no, online, childDevID, childDevIndex)

FIELDS(LoginFailParam, lock, retryTimes, lockTime)
FIELDS(DeviceUpgrade, state, progress, code, version, newVersion, content)
FIELDS(DeviceResponse, guid, alias, deviceCategory, deviceType, deviceClass, addMode, address, port,
       deviceInfo, username, password, serialNo, loginMode, enableDDNS, useTls, upnpMappingMode, deviceMode,
       encrypt, streamKey, isOnline, code, loginIp, loginPort, httpPort, loginFailParam, startChanNo,
       startDChanNo, startTalkDChan, audioChanNum, encodeType, softwareVersion, supportWeb, supportWebInsert,
       showClientRemote, supportClientVCAConfig, securityHasSet, support, support1, support2, support4,
       multiStreamProto, componentId, encryptLevel, sdkLoginMode, supportAblo, loginAbnormalEnable, loginTime,
       ipAddress, failTimes, deviceUpgrade, access_key, secret_key, channelList, taskList, alarmInputList,
       alarmOutputList, radarList, doorList, cardReaderList, laneControllerList, relayList, partitionList,
       zoneList, portList, audioInputList, broadcastList, AudioCompliance, analyzeSupportNewTask,
       supportTextSearch, textSearchMaxNum, supportMultiLanguage, supportFirmwarePreValidation,
       preValidationLength, preValidationTimeOut, isB2CDevice, (remark, readOnly),
       (isAuthenticationSuccess, readOnly))
FIELDS(DeviceResponseData, deviceResponse)
FIELDS(DeviceResponseListData, deviceResponseList)
FIELDS(DeviceQueryCondition, queryType, deviceCategoryFilterList, deviceFieldFilterList,
       resourceFieldFilterList)

FIELDS(DeviceBasicInfo, alias, addMode, address, port, deviceInfo, username, password, enableDDNS,
       upnpMappingMode, useTls, remark, access_key, secret_key)
FIELDS(DeviceExtInfo, streamKey)
FIELDS(DeviceModificationReq, deviceBasicInfo, deviceExtInfo)
FIELDS(DevUpgradeCheck, deviceGuid, confirmUpgrade)
FIELDS(DeviceList, guidList, password, filepath, devUpgradeCheckList)
FIELDS(DeviceResult, alias, guid, deviceCategory, code)
FIELDS(DeviceResultListData, deviceResultList)

FIELDS(Guard, deviceGuid, autoGuard)
FIELDS(DeviceGuard, guardList)
FIELDS(GuardResult, deviceGuid, guard, errorCode)
FIELDS(GuardResultListData, guardResultList)
FIELDS(DeviceGuardState, guid, name, deviceCategory, autoGuard, guard, code)
FIELDS(DeviceGuardStateListData, deviceGuardStateList)

FIELDS(Siren, name, status, tamperEvident, charge)
FIELDS(SecurityCPZoneStatus, id, name, status, isAlarming)
FIELDS(SecurityCPStatus, wired, wired2, wifi, wifiSignal, mobile, mobileSignal, flow, monFlowLimit, cloud,
       sirenList, tamperEvident, ACConnect, ZoneList)
FIELDS(ChannelStatus, name, isRecording, signalStatus, hardwareStatus, connectionStatus, ipcConnectionStatus,
       brokenRecordStatus, batteryPercentage)
FIELDS(DetectorStatus, zoneID, gasDetectorStates, temperatureDetectorStates, mazeDetectorStates,
       shelterDetectorStates, motionDetectorStates, tamperDetectorStates)
FIELDS(VideoDeviceStatus, alias, deviceGuid, hdIsNormal, hdFreeSpace, hdAllSpace, isCVR,
       isSupportDetectorCameraStates, channelStatusList, detectorStatusList)
FIELDS(DeviceStatus, videoDeviceStatus, securityCPStatus)
FIELDS(DeviceStatusData, deviceStatus)
FIELDS(OnlineUser, id, username, userType, ip, loginTime)
FIELDS(OnlineUserListData, onlineUserList)
FIELDS(NetworkParam, bondingEnable, flow1SendSize, flow1RecvSize, flow2SendSize, flow2RecvSize)
FIELDS(NetworkParamData, networkParam)

void DeviceResponse::FromJson(const cJSON* json)
{
    IReturnData::FromJson(json);
    // Devices of this encoding send UTF-8, the others the local code page.
    constexpr int utf8 = 6;
    if (encodeType == utf8 && cJSON_HasObjectItem(json, "softwareVersion"))
        softwareVersion = Fundra::UTF8ToLocal(softwareVersion);
}

void SecurityCPZoneStatus::FromJson(const cJSON* json)
{
    IReturnData::FromJson(json);
    if (cJSON_HasObjectItem(json, "isAlarming"))
        isAlarmingText = isAlarming ? "true" : "false";
}

} // namespace protocol

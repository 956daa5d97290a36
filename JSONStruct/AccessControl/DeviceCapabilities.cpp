#include "JSONStruct/AccessControl/DeviceCapabilities.h"

#include "JSONStruct/Fields.h"

#include <cjson/cJSON.h>

namespace protocol {

FIELDS(LocalController, isSupportLocalControllerManage, isSupportLocalControllerControl)
FIELDS(AccessControl, isSupportWiegandCfg, isSupportModuleStatus, isSupportSNAPConfig, LocalController,
       isSupportUSBManage, isSupportLadderControlRelay, isSupportIdentityTerminal, isSupportDepartmentParam,
       isSupportSchedulePlan, isSupportAttendanceRule, isSupportOrdinaryClass, isSupportWorkingClass,
       isSupportAttendanceHolidayGroup, isSupportAttendanceHolidayPlan, isSupportWiegandRuleCfg,
       isSupportM1CardEncryptCfg, isSupportDeployInfo, isSupportSubmarineBack, isSupportSubmarineBackHostInfo,
       isSupportStartReaderInfo, isSupportSubmarineBackReader, isSupportServerDevice,
       isSupportReaderAcrossHost, isSupportClearCardRecord, isSupportSubmarineBackMode,
       isSupportClearSubmarineBack, isSupportRemoteControlDoor, isSupportUserInfo, EmployeeNoInfo,
       isSupportCardInfo, isSupportFDLib, isSupportUserInfoDetailDelete, isSupportAuthCodeInfo,
       isSupportFingerPrintCfg, isSupportFingerPrintDelete, isSupportCaptureFingerPrint,
       isSupportDoorStatusWeekPlanCfg, isSupportVerifyWeekPlanCfg, isSupportCardRightWeekPlanCfg,
       isSupportChannelControllerCfg, isSupportDoorStatusHolidayPlanCfg, isSupportVerifyHolidayPlanCfg,
       isSupportCardRightHolidayPlanCfg, isSupportDoorStatusHolidayGroupCfg, isSupportVerifyHolidayGroupCfg,
       isSupportUserRightHolidayGroupCfg, isSupportDoorStatusPlanTemplate, isSupportVerifyPlanTemplate,
       isSupportUserRightPlanTemplate, isSupportDoorStatusPlan, isSupportCardReaderPlan,
       isSupportClearPlansCfg, isSupportRemoteControlBuzzer, isSupportEventCardLinkageCfg,
       isSupportClearEventCardLinkageCfg, isSupportAcsEvent, isSupportAcsEventTotalNum,
       isSupportEventOptimizationCfg, isSupportAcsWorkStatus, isSupportDoorCfg, isSupportCardReaderCfg,
       isSupportAcsCfg, isSupportGroupCfg, isSupportClearGroupCfg, isSupportMultiCardCfg,
       isSupportMultiDoorInterLockCfg, isSupportAntiSneakCfg, isSupportCardReaderAntiSneakCfg,
       isSupportClearAntiSneakCfg, isSupportClearAntiSneak, isSupportSmsRelativeParam,
       isSupportPhoneDoorRightCfg, isSupportOSDPStatus, isSupportOSDPModify, isSupportCaptureFace,
       isSupportCaptureInfraredFace, isSupportFaceRecognizeMode, isSupportAttendanceStatusModeCfg,
       isSupportAttendanceStatusRuleCfg, isSupportCaptureIrisData, isSupportIrisInfo, isSupportIrisCfg,
       isSupportCaptureVP, isSupportVoiceprintInfo, isSupportVoiceprintRecognitionParam,
       isSupportCustomPersonnelType, isSupportCollectPPAndPV, isSupportAddPPAndPV,
       isSupportPPAndPVRecognitionParams)
FIELDS(SupportedFunc, SupportedFuncList)

FIELDS(NeedRebootCap, ImportConfigurationFileReboot, RestoreConfig, NetPortChange, CompleteRestoreReboot,
       MTUChange, DeviceLanguageChange, CardReaderFPAlgorithmUpgradeReboot, DeviceUpgradeReboot,
       UbootUpgradeReboot)
FIELDS(SoftwareCap, PinqVersion, MaxLoginNum, NotSupportInputOutputConfigFile, NeedReboot,
       isSupportClientProxyWEB, WEBLocation, deviceId)
FIELDS(RS485Cap, localRs485No, semiDuplexRS485No)
FIELDS(HardwareCap, HardwareVersion, AlarmInPortNum, AlarmOutPortNum, RS232Num, RS485Num, NetworkPortNum,
       USBNum, ResetSupport, CompleteRestoreSupport, RS485, electroLockNo)
FIELDS(BasicCap, HardwareCapability, SoftwareCapability)

FIELDS(AcsHostCfg, (enableRS485Backup, unrecorded), showCapPic, showCardNo, showUserInfo, overlayUserInfo,
       voicePrompt, uploadCapPic, saveCapPic, inputCardNo, wifiDetect, enable3G4G, protocol, QRCodeEnabled)
FIELDS(AcsUpgrade, hostUpgrade, cardReaderUpgrade, localControllerUpgrade, channelControllerUpgrade,
       extensionModuleUpgrade, smartLockUpgrade, cardReaderFPAlgorithmUpgrade)
FIELDS(AcsWorkStatusCap, doorLogicalStatus, doorStatus, magneticStatus, relayStatus, caseSensorStatus,
       BatteryVoltage, BatteryLowVoltage, PowerSupplyStatus, multiDoorInterlockStatus, antiSneakStatus,
       hostAntiDismantleStatus, indicatorLightStatus, cardReaderOnlineStatus, netReaderOnlineStatus,
       cardReaderAntiDismantleStatus, cardReaderVerifyMode, setupAlarmStatus, alarmInStatus, alarmOutStatus,
       cardNum, fireAlarmStatus, batteryChargeStatus, masterChannelControllerStatus,
       slaveChannelControllerStatus, antiSneakServerStatus, whiteFaceNum, blackFaceNum)
FIELDS(FloorRes, floorNum, distractControllerNum, relayNum, isThroughDoorElevator)
FIELDS(IsSupportGetRegisterInfo, text)
FIELDS(VerificationCodeType, opt, text)
FIELDS(VerificationCode, verificationCodeType, verificationCodeModify)
FIELDS(DownloadRightControllerAudio, audioID)
FIELDS(UploadRightControllerAudio, audioID)

FIELDS(GateTimeCfg, holdOnALarmTime, holdOnGateOpenTime, postponeIntrusionAlarmTime,
       noLaneAccessTimeLimitTime, safetyZoneStayTime, IRTriggerTimeoutTime)
FIELDS(InOunt, inMode, outMode)
FIELDS(InOuntModeList, InOuntMode)
FIELDS(Mod, workMode, InOuntModeList)
FIELDS(ModeCfgList, ModeCfg)
FIELDS(PersonnelChannelCfg, ModeCfgList)
FIELDS(PersonStatisticsCfg, enableStatistics, enableOfflineStatistics, countSignalStatisticalStandard)
FIELDS(PlatformVerifyCfg, doorNo, resultType, screenDisplay)

FIELDS(ScreenDisplayCfg, FontSize, rowSpacing, columnSpacing, firstRowPosition, degree, screenType)
FIELDS(DevDetailType, IDCardReaderType, screenType)
FIELDS(ExternalDevCfg, IDCardUpMode, cardVerifyMode, ACSDevType, doorMode, DevDetailType)
FIELDS(BasemapCfg, sourWidth, sourHeight)
FIELDS(PictureCfg, enableUp, enableDel, useType, sequence, BasemapCfg)

void AcsHostCfg::FromJson(const cJSON* json)
{
    IInboundData::FromJson(json);
    // A backup that the device does not have counts as absent.
    if (cJSON_HasObjectItem(json, "enableRS485Backup") && enableRS485Backup.opt != "false")
        foundKeys.insert("enableRS485Backup");
}

} // namespace protocol

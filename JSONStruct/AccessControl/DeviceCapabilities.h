#pragma once
// What an access-control device supports as a whole: its functions, ports, host settings, gates, screens and
// external devices. Texts stand as the device sends them, counts and flags among them.

#include "JSONStruct/AccessControl/Leaves.h"
#include "JSONStruct/AccessControl/PersonCapabilities.h"

namespace protocol {

// ---- Functions

struct LocalController : IInboundData
{
    MESSAGE(LocalController, "LocalController")
    std::string isSupportLocalControllerManage;
    std::string isSupportLocalControllerControl;
};

struct AccessControl : IInboundData
{
    MESSAGE(AccessControl, "AccessControl")
    std::string isSupportWiegandCfg;
    std::string isSupportModuleStatus;
    std::string isSupportSNAPConfig;
    protocol::LocalController LocalController;
    std::string isSupportUSBManage;
    std::vector<std::string> isSupportLadderControlRelay;
    std::string isSupportIdentityTerminal;
    std::string isSupportDepartmentParam;
    std::string isSupportSchedulePlan;
    std::string isSupportAttendanceRule;
    std::string isSupportOrdinaryClass;
    std::string isSupportWorkingClass;
    std::string isSupportAttendanceHolidayGroup;
    std::string isSupportAttendanceHolidayPlan;
    std::string isSupportWiegandRuleCfg;
    std::string isSupportM1CardEncryptCfg;
    std::string isSupportDeployInfo;
    std::string isSupportSubmarineBack;
    std::string isSupportSubmarineBackHostInfo;
    std::string isSupportStartReaderInfo;
    std::string isSupportSubmarineBackReader;
    std::string isSupportServerDevice;
    std::string isSupportReaderAcrossHost;
    std::string isSupportClearCardRecord;
    std::string isSupportSubmarineBackMode;
    std::string isSupportClearSubmarineBack;
    std::string isSupportRemoteControlDoor;
    std::string isSupportUserInfo;
    EmployeeNoInfoCap EmployeeNoInfo;
    std::string isSupportCardInfo;
    std::string isSupportFDLib;
    std::string isSupportUserInfoDetailDelete;
    std::string isSupportAuthCodeInfo;
    std::string isSupportFingerPrintCfg;
    std::string isSupportFingerPrintDelete;
    std::string isSupportCaptureFingerPrint;
    std::string isSupportDoorStatusWeekPlanCfg;
    std::string isSupportVerifyWeekPlanCfg;
    std::string isSupportCardRightWeekPlanCfg;
    std::string isSupportChannelControllerCfg;
    std::string isSupportDoorStatusHolidayPlanCfg;
    std::string isSupportVerifyHolidayPlanCfg;
    std::string isSupportCardRightHolidayPlanCfg;
    std::string isSupportDoorStatusHolidayGroupCfg;
    std::string isSupportVerifyHolidayGroupCfg;
    std::string isSupportUserRightHolidayGroupCfg;
    std::string isSupportDoorStatusPlanTemplate;
    std::string isSupportVerifyPlanTemplate;
    std::string isSupportUserRightPlanTemplate;
    std::string isSupportDoorStatusPlan;
    std::string isSupportCardReaderPlan;
    std::string isSupportClearPlansCfg;
    std::string isSupportRemoteControlBuzzer;
    std::string isSupportEventCardLinkageCfg;
    std::string isSupportClearEventCardLinkageCfg;
    std::string isSupportAcsEvent;
    std::string isSupportAcsEventTotalNum;
    std::string isSupportEventOptimizationCfg;
    std::string isSupportAcsWorkStatus;
    std::string isSupportDoorCfg;
    std::string isSupportCardReaderCfg;
    std::string isSupportAcsCfg;
    std::string isSupportGroupCfg;
    std::string isSupportClearGroupCfg;
    std::string isSupportMultiCardCfg;
    std::string isSupportMultiDoorInterLockCfg;
    std::string isSupportAntiSneakCfg;
    std::string isSupportCardReaderAntiSneakCfg;
    std::string isSupportClearAntiSneakCfg;
    std::string isSupportClearAntiSneak;
    std::string isSupportSmsRelativeParam;
    std::string isSupportPhoneDoorRightCfg;
    std::string isSupportOSDPStatus;
    std::string isSupportOSDPModify;
    std::string isSupportCaptureFace;
    std::string isSupportCaptureInfraredFace;
    std::string isSupportFaceRecognizeMode;
    std::string isSupportAttendanceStatusModeCfg;
    std::string isSupportAttendanceStatusRuleCfg;
    std::string isSupportCaptureIrisData;
    std::string isSupportIrisInfo;
    std::string isSupportIrisCfg;
    std::string isSupportCaptureVP;
    std::string isSupportVoiceprintInfo;
    std::string isSupportVoiceprintRecognitionParam;
    std::string isSupportCustomPersonnelType;
    std::string isSupportCollectPPAndPV;
    std::string isSupportAddPPAndPV;
    std::string isSupportPPAndPVRecognitionParams;
};

struct SupportedFunc : IInboundData
{
    MESSAGE(SupportedFunc, "SupportedFunc")
    std::vector<std::string> SupportedFuncList;
};

// ---- Software and hardware

struct NeedRebootCap : IInboundData
{
    MESSAGE(NeedRebootCap, "NeedReboot")
    std::string ImportConfigurationFileReboot;
    std::string RestoreConfig;
    std::string NetPortChange;
    std::string CompleteRestoreReboot;
    std::string MTUChange;
    std::string DeviceLanguageChange;
    std::string CardReaderFPAlgorithmUpgradeReboot;
    std::string DeviceUpgradeReboot;
    std::string UbootUpgradeReboot;
};

struct SoftwareCap : IInboundData
{
    MESSAGE(SoftwareCap, "SoftwareCapability")
    std::string PinqVersion;
    std::string MaxLoginNum;
    std::string NotSupportInputOutputConfigFile;
    NeedRebootCap NeedReboot;
    std::string isSupportClientProxyWEB;
    std::string WEBLocation;
    std::string deviceId;
};

struct RS485Cap : IInboundData
{
    MESSAGE(RS485Cap, "RS485")
    LocalRs485NoCap localRs485No;
    SemiDuplexRS485NoCap semiDuplexRS485No;
};

struct HardwareCap : IInboundData
{
    MESSAGE(HardwareCap, "HardwareCapability")
    std::string HardwareVersion;
    std::string AlarmInPortNum;
    std::string AlarmOutPortNum;
    std::string RS232Num;
    std::string RS485Num;
    std::string NetworkPortNum;
    std::string USBNum;
    std::string ResetSupport;
    std::string CompleteRestoreSupport;
    RS485Cap RS485;
    ElectroLockNoCap electroLockNo;
};

struct BasicCap : IInboundData
{
    MESSAGE(BasicCap, "BasicCapability")
    HardwareCap HardwareCapability;
    SoftwareCap SoftwareCapability;
};

// ---- Host

struct AcsHostCfg : IInboundData
{
    MESSAGE(AcsHostCfg, "AcsHostCfg")
    void FromJson(const cJSON* json) override;
    EnableRS485Backup enableRS485Backup;
    ShowCapPic showCapPic;
    ShowCardNo showCardNo;
    ShowUserInfo showUserInfo;
    OverlayUserInfo overlayUserInfo;
    VoicePrompt voicePrompt;
    UploadCapPic uploadCapPic;
    SaveCapPic saveCapPic;
    InputCardNo inputCardNo;
    WifiDetect wifiDetect;
    Enable3G4G enable3G4G;
    protocol::QRCodeEnabled QRCodeEnabled;
    Protocol protocol;
};

struct AcsUpgrade : IInboundData
{
    MESSAGE(AcsUpgrade, "AcsUpgrade")
    std::string hostUpgrade;
    std::string cardReaderUpgrade;
    std::string localControllerUpgrade;
    std::string channelControllerUpgrade;
    std::string extensionModuleUpgrade;
    std::string smartLockUpgrade;
    std::string cardReaderFPAlgorithmUpgrade;
};

struct AcsWorkStatusCap : IInboundData
{
    MESSAGE(AcsWorkStatusCap, "AcsWorkStatus")
    std::string doorLogicalStatus;
    DoorStatusCap doorStatus;
    std::string magneticStatus;
    std::string relayStatus;
    std::string caseSensorStatus;
    std::string BatteryVoltage;
    std::string BatteryLowVoltage;
    std::string PowerSupplyStatus;
    std::string multiDoorInterlockStatus;
    std::string antiSneakStatus;
    std::string hostAntiDismantleStatus;
    std::string indicatorLightStatus;
    std::string cardReaderOnlineStatus;
    std::string netReaderOnlineStatus;
    std::string cardReaderAntiDismantleStatus;
    CardReaderVerifyMode cardReaderVerifyMode;
    std::string setupAlarmStatus;
    std::string alarmInStatus;
    std::string alarmOutStatus;
    std::string cardNum;
    FireAlarmStatus fireAlarmStatus;
    BatteryChargeStatus batteryChargeStatus;
    std::string masterChannelControllerStatus;
    std::string slaveChannelControllerStatus;
    AntiSneakServerStatus antiSneakServerStatus;
    std::string whiteFaceNum;
    std::string blackFaceNum;
};

struct FloorRes : IInboundData
{
    MESSAGE(FloorRes, "FloorRes")
    int floorNum = 0;
    int distractControllerNum = 0;
    int relayNum = 0;
    bool isThroughDoorElevator = false;
};

struct IsSupportGetRegisterInfo : IInboundData
{
    MESSAGE(IsSupportGetRegisterInfo, "isSupportGetRegisterInfo")
    std::string text;
};

struct VerificationCodeType : IInboundData
{
    MESSAGE(VerificationCodeType, "verificationCodeType")
    std::string opt;
    std::string text;
};

struct VerificationCode : IInboundData
{
    MESSAGE(VerificationCode, "VerificationCode")
    VerificationCodeType verificationCodeType;
    std::string verificationCodeModify;
};

struct DownloadRightControllerAudio : IInboundData
{
    MESSAGE(DownloadRightControllerAudio, "DownloadRightControllerAudio")
    AudioID audioID;
};

struct UploadRightControllerAudio : IInboundData
{
    MESSAGE(UploadRightControllerAudio, "UploadRightControllerAudio")
    AudioID audioID;
};

// ---- Gates and channels of persons

struct GateTimeCfg : IInboundData
{
    MESSAGE(GateTimeCfg, "GateTimeCfg")
    HoldOnALarmTime holdOnALarmTime;
    HoldOnGateOpenTime holdOnGateOpenTime;
    PostponeIntrusionAlarmTime postponeIntrusionAlarmTime;
    NoLaneAccessTimeLimitTime noLaneAccessTimeLimitTime;
    SafetyZoneStayTime safetyZoneStayTime;
    protocol::IRTriggerTimeoutTime IRTriggerTimeoutTime;
};

struct InOunt : IInboundData
{
    MESSAGE(InOunt, "InOunt")
    std::string inMode;
    OutMode outMode;
};

struct InOuntModeList : IInboundData
{
    MESSAGE(InOuntModeList, "InOuntModeList")
    std::vector<InOunt> InOuntMode;
};

struct Mod : IInboundData
{
    MESSAGE(Mod, "Mod")
    std::string workMode;
    protocol::InOuntModeList InOuntModeList;
};

struct ModeCfgList : IInboundData
{
    MESSAGE(ModeCfgList, "ModeCfgList")
    std::vector<Mod> ModeCfg;
};

struct PersonnelChannelCfg : IInboundData
{
    MESSAGE(PersonnelChannelCfg, "PersonnelChannelCfg")
    protocol::ModeCfgList ModeCfgList;
};

struct PersonStatisticsCfg : IInboundData
{
    MESSAGE(PersonStatisticsCfg, "PersonStatisticsCfg")
    EnableStatistics enableStatistics;
    EnableOfflineStatistics enableOfflineStatistics;
    CountSignalStatisticalStandard countSignalStatisticalStandard;
};

struct PlatformVerifyCfg : IInboundData
{
    MESSAGE(PlatformVerifyCfg, "PlatformVerifyCfg")
    DoorNoCap doorNo;
    ResultType resultType;
    ScreenDisplay screenDisplay;
};

// ---- Screens, pictures and external devices

struct ScreenDisplayCfg : IInboundData
{
    MESSAGE(ScreenDisplayCfg, "ScreenDisplayCfg")
    protocol::FontSize FontSize;
    RowSpacing rowSpacing;
    ColumnSpacing columnSpacing;
    FirstRowPosition firstRowPosition;
    Degree degree;
    ScreenType screenType;
};

struct DevDetailType : IInboundData
{
    MESSAGE(DevDetailType, "DevDetailType")
    protocol::IDCardReaderType IDCardReaderType;
    ScreenType screenType;
};

struct ExternalDevCfg : IInboundData
{
    MESSAGE(ExternalDevCfg, "ExternalDevCfg")
    protocol::IDCardUpMode IDCardUpMode;
    CardVerifyMode cardVerifyMode;
    protocol::ACSDevType ACSDevType;
    DoorMode doorMode;
    protocol::DevDetailType DevDetailType;
};

struct BasemapCfg : IInboundData
{
    MESSAGE(BasemapCfg, "BasemapCfg")
    SourWidth sourWidth;
    SourHeight sourHeight;
};

struct PictureCfg : IInboundData
{
    MESSAGE(PictureCfg, "PictureCfg")
    EnableUp enableUp;
    EnableDel enableDel;
    UseType useType;
    Sequence sequence;
    protocol::BasemapCfg BasemapCfg;
};

} // namespace protocol

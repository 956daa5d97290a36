#pragma once
// The two documents in which an access-control device tells all that it supports. Both go by one name.

#include "JSONStruct/AccessControl/CardReaderCapabilities.h"
#include "JSONStruct/AccessControl/DeviceCapabilities.h"
#include "JSONStruct/AccessControl/DoorCapabilities.h"
#include "JSONStruct/AccessControl/PersonCapabilities.h"

namespace protocol {

struct CommonAcsAbility : IInboundData
{
    MESSAGE(CommonAcsAbility, "AcsAbility")
    ChannelControllerNo channelControllerNo;
    DoorNoCap doorNo;
    SimulateDoorNo simulateDoorNo;
    CardReaderNo cardReaderNo;
    CardReaderList listCardReaderNo;
    CaseSensorNo caseSensorNo;
    int alarmInNum = 0;
    int alarmOutNum = 0;
    protocol::FloorRes FloorRes;
    protocol::Card Card;
    protocol::DoorStatusPlan DoorStatusPlan;
    protocol::CardReaderVerifyTypePlan CardReaderVerifyTypePlan;
    protocol::CardRightPlan CardRightPlan;
    DoorCap Door;
    PersonGroup Group;
    protocol::MultiCard MultiCard;
    protocol::AntiSneak AntiSneak;
    protocol::MultiDoorInterlock MultiDoorInterlock;
    AcsWorkStatusCap AcsWorkStatus;
    protocol::CaseSensor CaseSensor;
    protocol::CardReaderCfg CardReaderCfg;
    protocol::AcsUpgrade AcsUpgrade;
    ClearAcsParam clearAcsParam;
    protocol::MultiHostAntiSneak MultiHostAntiSneak;
    protocol::AcsHostCfg AcsHostCfg;
    protocol::EventLinkage EventLinkage;
    protocol::FingerPrint FingerPrint;
    protocol::DelFingerPrint DelFingerPrint;
    protocol::SMS SMS;
    protocol::RealteUserInfo RealteUserInfo;
    protocol::ContinuousShootCfg ContinuousShootCfg;
    SequenceNo sequenceNo;
    protocol::CaptureFingerPrint CaptureFingerPrint;
    ShowDeviceType showDeviceType;
    protocol::FaceParam FaceParam;
    protocol::CaptureFace CaptureFace;
    IsSupportGetRegisterInfo isSupportGetRegisterInfo;
    IsSupportGetDeviceEvent isSupportGetDeviceEvent;
    protocol::BlackListPictureParam BlackListPictureParam;
    protocol::SupportedFunc SupportedFunc;
    CheckFacePictureAbility CheckFacePicture;
    protocol::ExternalDevCfg ExternalDevCfg;
    UserRightWeekPlanAbility UserRightWeekPlanCfg;
    bool isSupportUserInfo = false;
    bool isSupportChannelControllerCfg = false;
    bool isSupportCustomPersonnelType = false;
    bool isSupportDoorSecurityModule = false;
};

struct AcsAbility : IInboundData
{
    MESSAGE(AcsAbility, "AcsAbility")
    ChannelControllerNo channelControllerNo;
    DoorNoCap doorNo;
    SimulateDoorNo simulateDoorNo;
    CardReaderNo cardReaderNo;
    CardReaderList listCardReaderNo;
    CaseSensorNo caseSensorNo;
    GateOpenDirectionNum gateOpenDirectionNum;
    protocol::DoorStatusPlan DoorStatusPlan;
    protocol::CardReaderVerifyTypePlan CardReaderVerifyTypePlan;
    protocol::CardRightPlan CardRightPlan;
    DoorCap Door;
    PersonGroup Group;
    protocol::MultiCard MultiCard;
    protocol::Card Card;
    protocol::AntiSneak AntiSneak;
    protocol::MultiDoorInterlock MultiDoorInterlock;
    AcsWorkStatusCap AcsWorkStatus;
    protocol::CaseSensor CaseSensor;
    protocol::CardReaderCfg CardReaderCfg;
    protocol::AcsUpgrade AcsUpgrade;
    ClearAcsParam clearAcsParam;
    protocol::MultiHostAntiSneak MultiHostAntiSneak;
    protocol::AcsHostCfg AcsHostCfg;
    protocol::EventLinkage EventLinkage;
    protocol::FingerPrint FingerPrint;
    protocol::DelFingerPrint DelFingerPrint;
    protocol::SMS SMS;
    protocol::RealteUserInfo RealteUserInfo;
    protocol::ContinuousShootCfg ContinuousShootCfg;
    protocol::PictureCfg PictureCfg;
    protocol::ExternalDevCfg ExternalDevCfg;
    protocol::PersonnelChannelCfg PersonnelChannelCfg;
    protocol::PlatformVerifyCfg PlatformVerifyCfg;
    protocol::PersonStatisticsCfg PersonStatisticsCfg;
    protocol::ScreenDisplayCfg ScreenDisplayCfg;
    protocol::GateTimeCfg GateTimeCfg;
    SequenceNo sequenceNo;
    protocol::VerificationCode VerificationCode;
    protocol::CaptureFingerPrint CaptureFingerPrint;
    std::string LocalControllerStatus;
    std::string searchLocalController;
    ShowDeviceType showDeviceType;
    protocol::FaceParam FaceParam;
    protocol::CaptureFace CaptureFace;
    IsSupportGetRegisterInfo isSupportGetRegisterInfo;
    IsSupportGetDeviceEvent isSupportGetDeviceEvent;
    IsSupportDeployType isSupportDeployType;
    protocol::UploadRightControllerAudio UploadRightControllerAudio;
    protocol::DownloadRightControllerAudio DownloadRightControllerAudio;
    protocol::BlackListPictureParam BlackListPictureParam;
    protocol::IDBlackListParam IDBlackListParam;
    CheckFacePictureAbility CheckFacePicture;
    UserRightWeekPlanAbility UserRightWeekPlanCfg;
    bool isThroughDoorElevator = false;
    bool isDoorSecurityModule = false;
};

} // namespace protocol

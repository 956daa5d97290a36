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
    protocol::ChannelControllerNo channelControllerNo;
    protocol::DoorNoCap doorNo;
    protocol::SimulateDoorNo simulateDoorNo;
    protocol::CardReaderNo cardReaderNo;
    protocol::CardReaderList listCardReaderNo;
    protocol::CaseSensorNo caseSensorNo;
    int alarmInNum = 0;
    int alarmOutNum = 0;
    protocol::FloorRes FloorRes;
    protocol::Card Card;
    protocol::DoorStatusPlan DoorStatusPlan;
    protocol::CardReaderVerifyTypePlan CardReaderVerifyTypePlan;
    protocol::CardRightPlan CardRightPlan;
    protocol::DoorCap Door;
    protocol::PersonGroup Group;
    protocol::MultiCard MultiCard;
    protocol::AntiSneak AntiSneak;
    protocol::MultiDoorInterlock MultiDoorInterlock;
    protocol::AcsWorkStatusCap AcsWorkStatus;
    protocol::CaseSensor CaseSensor;
    protocol::CardReaderCfg CardReaderCfg;
    protocol::AcsUpgrade AcsUpgrade;
    protocol::ClearAcsParam clearAcsParam;
    protocol::MultiHostAntiSneak MultiHostAntiSneak;
    protocol::AcsHostCfg AcsHostCfg;
    protocol::EventLinkage EventLinkage;
    protocol::FingerPrint FingerPrint;
    protocol::DelFingerPrint DelFingerPrint;
    protocol::SMS SMS;
    protocol::RealteUserInfo RealteUserInfo;
    protocol::ContinuousShootCfg ContinuousShootCfg;
    protocol::SequenceNo sequenceNo;
    protocol::CaptureFingerPrint CaptureFingerPrint;
    protocol::ShowDeviceType showDeviceType;
    protocol::FaceParam FaceParam;
    protocol::CaptureFace CaptureFace;
    protocol::IsSupportGetRegisterInfo isSupportGetRegisterInfo;
    protocol::IsSupportGetDeviceEvent isSupportGetDeviceEvent;
    protocol::BlackListPictureParam BlackListPictureParam;
    protocol::SupportedFunc SupportedFunc;
    protocol::CheckFacePictureAbility CheckFacePicture;
    protocol::ExternalDevCfg ExternalDevCfg;
    protocol::UserRightWeekPlanAbility UserRightWeekPlanCfg;
    bool isSupportUserInfo = false;
    bool isSupportChannelControllerCfg = false;
    bool isSupportCustomPersonnelType = false;
    bool isSupportDoorSecurityModule = false;
};

struct AcsAbility : IInboundData
{
    MESSAGE(AcsAbility, "AcsAbility")
    protocol::ChannelControllerNo channelControllerNo;
    protocol::DoorNoCap doorNo;
    protocol::SimulateDoorNo simulateDoorNo;
    protocol::CardReaderNo cardReaderNo;
    protocol::CardReaderList listCardReaderNo;
    protocol::CaseSensorNo caseSensorNo;
    protocol::GateOpenDirectionNum gateOpenDirectionNum;
    protocol::DoorStatusPlan DoorStatusPlan;
    protocol::CardReaderVerifyTypePlan CardReaderVerifyTypePlan;
    protocol::CardRightPlan CardRightPlan;
    protocol::DoorCap Door;
    protocol::PersonGroup Group;
    protocol::MultiCard MultiCard;
    protocol::Card Card;
    protocol::AntiSneak AntiSneak;
    protocol::MultiDoorInterlock MultiDoorInterlock;
    protocol::AcsWorkStatusCap AcsWorkStatus;
    protocol::CaseSensor CaseSensor;
    protocol::CardReaderCfg CardReaderCfg;
    protocol::AcsUpgrade AcsUpgrade;
    protocol::ClearAcsParam clearAcsParam;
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
    protocol::SequenceNo sequenceNo;
    protocol::VerificationCode VerificationCode;
    protocol::CaptureFingerPrint CaptureFingerPrint;
    std::string LocalControllerStatus;
    std::string searchLocalController;
    protocol::ShowDeviceType showDeviceType;
    protocol::FaceParam FaceParam;
    protocol::CaptureFace CaptureFace;
    protocol::IsSupportGetRegisterInfo isSupportGetRegisterInfo;
    protocol::IsSupportGetDeviceEvent isSupportGetDeviceEvent;
    protocol::IsSupportDeployType isSupportDeployType;
    protocol::UploadRightControllerAudio UploadRightControllerAudio;
    protocol::DownloadRightControllerAudio DownloadRightControllerAudio;
    protocol::BlackListPictureParam BlackListPictureParam;
    protocol::IDBlackListParam IDBlackListParam;
    protocol::CheckFacePictureAbility CheckFacePicture;
    protocol::UserRightWeekPlanAbility UserRightWeekPlanCfg;
    bool isThroughDoorElevator = false;
    bool isDoorSecurityModule = false;
};

} // namespace protocol

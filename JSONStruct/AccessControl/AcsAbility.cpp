#include "JSONStruct/AccessControl/AcsAbility.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(CommonAcsAbility, channelControllerNo, doorNo, simulateDoorNo, cardReaderNo, listCardReaderNo,
       caseSensorNo, FloorRes, alarmInNum, alarmOutNum, DoorStatusPlan, CardReaderVerifyTypePlan,
       CardRightPlan, Door, Group, MultiCard, Card, AntiSneak, MultiDoorInterlock, AcsWorkStatus, CaseSensor,
       CardReaderCfg, AcsUpgrade, clearAcsParam, MultiHostAntiSneak, AcsHostCfg, EventLinkage, FingerPrint,
       DelFingerPrint, SMS, RealteUserInfo, ContinuousShootCfg, sequenceNo, CaptureFingerPrint,
       showDeviceType, FaceParam, CaptureFace, isSupportGetRegisterInfo, isSupportGetDeviceEvent,
       BlackListPictureParam, SupportedFunc, CheckFacePicture, ExternalDevCfg, isSupportUserInfo,
       isSupportChannelControllerCfg, isSupportCustomPersonnelType, isSupportDoorSecurityModule,
       UserRightWeekPlanCfg)
FIELDS(AcsAbility, channelControllerNo, doorNo, simulateDoorNo, cardReaderNo, listCardReaderNo, caseSensorNo,
       gateOpenDirectionNum, DoorStatusPlan, CardReaderVerifyTypePlan, CardRightPlan, Door, Group, MultiCard,
       Card, AntiSneak, MultiDoorInterlock, AcsWorkStatus, CaseSensor, CardReaderCfg, AcsUpgrade,
       clearAcsParam, MultiHostAntiSneak, AcsHostCfg, EventLinkage, FingerPrint, DelFingerPrint, SMS,
       RealteUserInfo, ContinuousShootCfg, PictureCfg, ExternalDevCfg, PersonnelChannelCfg, PlatformVerifyCfg,
       PersonStatisticsCfg, ScreenDisplayCfg, GateTimeCfg, sequenceNo, VerificationCode, CaptureFingerPrint,
       LocalControllerStatus, searchLocalController, showDeviceType, FaceParam, CaptureFace,
       isSupportGetRegisterInfo, isSupportGetDeviceEvent, isSupportDeployType, UploadRightControllerAudio,
       DownloadRightControllerAudio, BlackListPictureParam, IDBlackListParam, CheckFacePicture,
       UserRightWeekPlanCfg, (isThroughDoorElevator, fromTrue), (isDoorSecurityModule, fromTrue))

} // namespace protocol

#include "JSONStruct/AccessControl/PersonCapabilities.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(OnlyVerify, (opt, named("@opt")))
FIELDS(EmployeeNoListCapPer, maxSize, employeeNo)
FIELDS(UserInfoSearchCondCapPer, maxResults, EmployeeNoList)
FIELDS(UserInfoDelCondCapPer, EmployeeNoList)
FIELDS(Valid, enable, beginTime, endTime, timeRangeBegin, timeRangeEnd, timeType)
FIELDS(UserInfoCapPer, supportFunction, UserInfoSearchCond, UserInfoDelCond, employeeNo, name, userType,
       closeDelayEnabled, Valid, enable, beginTime, endTime, timeRangeBegin, timeRangeEnd, timeType,
       userVerifyMode, maxBelongGroup, belongGroup, onlyVerify, (callNumbers, presence))
FIELDS(RightPlan, maxSize, doorNo, maxPlanTemplate, planTemplateNo)
FIELDS(RightPlanCapPer, maxSize, doorNo, maxPlanTemplate, planTemplateNo)
FIELDS(EmployeeNoList, maxSize, employeeNo)
FIELDS(UserInfoDetail, mode, EmployeeNoList)
FIELDS(EmployeeNoInfoCap, employeeNo, characterType, isSupportCompress)
FIELDS(RealteUserInfo, enabled, userNameLen)
FIELDS(TimeSegmentCap, beginTime, endTime, validUnit)
FIELDS(UserRightWeekPlanAbility, (authenticationTimesEnabled, fromTrue), TimeSegment)
FIELDS(DateTimeAccuracy, year, month, day, hour, minute, second)
FIELDS(ValidCfg, TimeAccuracy, timeType)
FIELDS(PersonGroup, ValidCfg, groupName)

FIELDS(CardNoListCapPer, maxSize, cardNo)
FIELDS(CardInfoSearchCondCapPer, maxResults, EmployeeNoList, CardNoList)
FIELDS(CardInfoDelCondCapPer, EmployeeNoList, CardNoList)
FIELDS(CardInfoCapPer, supportFunction, CardInfoSearchCond, CardInfoDelCond, cardNo, employeeNo, cardType,
       leaderCard, checkCardNo, checkEmployeeNo, addCard)
FIELDS(CardNoList, maxSize, cardNo)
FIELDS(Card, cardNo, modifyParamType, cardValid, timeRangeBegin, timeRangeEnd, cardValidUnit, cardType,
       doorRight, leaderCard, swipeNum, maxBelongGroup, cardPassword, swipeTime, onlyPasswdOpen, employeeNo,
       name, departmentNo, schedulePlanNo, schedulePlanType, (isSupportCardModify, asTrue))

FIELDS(FaceParam, enable, cardNo, faceLen, enableCardReader, faceID, faceDataType)
FIELDS(CaptureFace, isSupportFaceTemplate1, isSupportFaceTemplate2, isSupportFacePic, faceQuality,
       captureProgress)
FIELDS(CheckFacePictureAbility, pictureNum, checkStatus)
FIELDS(FingerPrint, enable, cardNo, fingerPrintLen, EnableCardReader, fingerType, fingerPrintID, callbackMode,
       recvStatus, employeeNo, leaderFP, isSupportFingerCover)
FIELDS(CaptureFingerPrint, pictureType, fingerNo, isSupportFingerData, isSupportFingerPicture,
       fingerPrintQuality)
FIELDS(FingerPrintStatus, cardReaderNo, status)
FIELDS(DelFingerPrint, delFingerPrintMode, FingerPrintStatus, employeeNo)
FIELDS(StatusList, id, cardReaderRecvStatus, errorMsg)
FIELDS(FingerPrintCfgCap, employeeNo, enableCardReader, fingerPrintID, fingerType, leaderFP, checkEmployeeNo,
       StatusList, totalStatus, isSupportFingerCover, isSupportSetUp)

FIELDS(BlackListPictureCond, pictureNum)
FIELDS(BlackListPictureParam, BlackListPictureCond, cardNo, name, sex, pictureValid, pictureLen)
FIELDS(IDBlackListStatus, IDNum, status)
FIELDS(IDBlackListCond, blackListNum)
FIELDS(IDBlackListParam, IDBlackListCond, blackListValid, IDBlackListStatus)

} // namespace protocol

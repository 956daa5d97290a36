#include "JSONStruct/AccessControl/PersonRecords.h"

#include "JSONStruct/AccessControl/FormattedText.h"
#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(Right, doorNo, planTemplateNo)
FIELDS(ValidRange, enable, beginTime, endTime, timeType)
FIELDS(UserInfoCfg, employeeNo, name, userType, closeDelayEnabled, Valid, belongGroup, password, doorRight,
       RightPlan, maxOpenDoorTime, openDoorTime, roomNumber, floorNumber, doubleLockRight, localUIRight,
       userVerifyMode, checkUser, (floorNumbers, omitEmpty), (callNumbers, omitEmpty), gender)
FIELDS(UserInfoSearch, searchID, responseStatusStrg, numOfMatches, totalMatches, UserInfo)
FIELDS(EmployeeNo, employeeNo)
FIELDS(UserInfoSearchCond, searchID, searchResultPosition, maxResults, EmployeeNoList)

FIELDS(AcsCardCfg, cardNo, cardValid, cardType, leaderCard, userType, Valid, belongGroup, password, doorRight,
       RightPlan, maxOpenDoorTime, openDoorTime, roomNumber, floorNumber, name, employeeNo, departmentNo,
       schedulePlanNo, schedulePlanType, checkUser, simNum)
FIELDS(EmployeeNoInfo, employeeNo)
FIELDS(CardNoInfo, cardNo)
FIELDS(CardInfoSearchCond, searchID, searchResultPosition, maxResults, EmployeeNoList, CardNoList)
FIELDS(CommonCardInfoSearchCond, EmployeeNoList, CardNoList)
FIELDS(CardInfoCfg, employeeNo, cardNo, cardType, leaderCard)
FIELDS(CardInfoSearch, searchID, responseStatusStrg, numOfMatches, totalMatches, CardInfo)

FIELDS(ConsumeCardInfo, cardNo, cardType)
FIELDS(ConsumeFaceInfo, FDID, faceID, modelData, faceName, facePicURL, faceData, facePicSize)
FIELDS(CardInfoList, CardInfo)
FIELDS(FaceInfoList, FaceInfo)
FIELDS(UserInfoConsumeCfg, employeeNo, name, userType, Valid, password, doorRight, RightPlan, localUIRight,
       userVerifyMode, CardInfoList, FaceInfoList)
FIELDS(UserInfoConsumeSearch, searchID, responseStatusStrg, numOfMatches, totalMatches, UserInfo)

FIELDS(ValidPeriodCfg, enable, beginTime, endTime)
FIELDS(GroupCombination, enable, memberNum, sequenceNo, groupNo)
FIELDS(AuthGroupCfg, id, enable, enableOfflineVerifyMode, (templateNo, omitEmpty), GroupCombinationList)
FIELDS(MultiCardCfg, enable, swipeIntervalTimeout, GroupCfgList)
FIELDS(MultiAuthGroupCfg, enable, ValidPeriodCfg, groupName)

FIELDS(FingerCfg, cardNo, fingerPrintId, fingerType, fingerData, employeeNo, leaderFP, enableCardReader,
       readerRecognition)
FIELDS(FingerPrintConfig, FingerCfg)
FIELDS(FingerPrintSearch, searchID, responseStatusStrg, numOfMatches, totalMatches, FingerPrintList)
FIELDS(FaceParamDVR, cardNo, faceId, faceDataType, faceData)
FIELDS(FaceParamConfig, FaceParamDVR)
FIELDS(FDLib, FDID, faceLibType, name, customInfo)
FIELDS(FPID, value)
FIELDS(SearchFaceByPer, searchResultPosition, maxResults, faceLibType, FDID, FPID, (EnabledGDPR, unrecorded))

FIELDS(RemoteCaptureFaceDataCond, captureInfrared, dataType, readerID)
FIELDS(RemoteCaptureFingerDataCond, fingerNo, readerID)
FIELDS(CheckPictureCfg, pictureNo, pictureBuffer)
FIELDS(CheckFaceCfg, checkPictureCfgList)
FIELDS(CheckPictureStatus, pictureNo, checkStatus)
FIELDS(ClearCredInfo, cardReaderNo)
FIELDS(CardReaderStatus, cardReaderNo, cardReaderStatus, credentialsNo, credentialsType)
FIELDS(CredDownloadStatus, cardReaderStatusList, recvStatus)
FIELDS(FingerStatus, id, cardReaderRecvStatus, errorMsg)
FIELDS(FingerPrintProgress, StatusList, totalStatus)
FIELDS(FingerPrintDeleteProcess, status)

void UserInfoCfg::FromJson(const cJSON* json)
{
    IInboundData::FromJson(json);
    hasFloorNumbers = hasFloorNumbers || foundKeys.contains("floorNumbers");
    hasCallNumbers = hasCallNumbers || foundKeys.contains("callNumbers");
}

std::string SearchFaceByPer::ToJsonString() const
{
    return FormattedText(ToJson());
}

} // namespace protocol

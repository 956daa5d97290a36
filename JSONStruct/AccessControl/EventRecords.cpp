#include "JSONStruct/AccessControl/EventRecords.h"

#include "JSONStruct/AccessControl/FormattedText.h"
#include "JSONStruct/FieldReader.h"
#include "JSONStruct/FieldWriter.h"

namespace protocol {

FIELDS(Info, (majorType, named("major")), (minorType, named("minor")), time, netUser, remoteHostAddr, cardNo,
       cardType, whiteListNo, reportChannel, cardReaderKind, cardReaderNo, doorNo, verifyNo, alarmInNo,
       alarmOutNo, caseSensorNo, RS485No, multiCardGroupNo, accessChannel, deviceNo, distractControlNo,
       employeeNoString, localControllerID, InternetAccess, type, MACAddr, swipeCardType, serialNo,
       channelControllerID, channelControllerLampID, channelControllerIRAdaptorID,
       channelControllerIREmitterID, userType, currentVerifyMode, filename, picture, attendanceStatus,
       statusValue, Mask, ThermometryUnit, IsAbnomalTemperature, fX, fY, FaceTemp, PictureQRCodeInfo,
       PictureVisibleLightData, PictureThermalData, RecordStartTime, RecordEndTime, RecordStatus)
FIELDS(AcsEventSearch, searchID, responseStatusStrg, numOfMatches, totalMatches, InfoList)
FIELDS(AcsEventCond, searchID, searchResultPosition, maxResults, (majorType, named("major")),
       (minorType, named("minor")), startTime, endTime, cardNo, name, picEnable, beginSerialNo, endSerialNo,
       employeeNoString)
FIELDS(AcsEventData, AcsEvent)
FIELDS(EventTimeCond, searchID, searchResultPosition, maxResults, startTime, endTime)
FIELDS(IDCardInfoEventCond, searchID, searchResultPosition, maxResults, majorEventType, subEventType,
       startTime, endTime)
FIELDS(AcsEventTotalNumCond, (majorType, named("major") | unrecorded),
       (minorType, named("minor") | unrecorded), (startTime, unrecorded), (endTime, unrecorded),
       (cardNo, unrecorded), (name, unrecorded), (picEnable, unrecorded), (beginSerialNo, unrecorded),
       (endSerialNo, unrecorded), (employeeNoString, unrecorded))
FIELDS(AcsEventTotalNum, (totalNum, unrecorded))
FIELDS(AcsEventTotalNumData, (AcsEventTotalNum, unrecorded))

FIELDS(AcsWorkStatus, doorLockStatus, doorStatus, magneticStatus, caseStatus, batteryVoltage,
       batteryLowVoltage, powerSupplyStatus, multiDoorInterlockStatus, antiSneakStatus,
       hostAntiDismantleStatus, indicatorLightStatus, cardReaderOnlineStatus, cardReaderAntiDismantleStatus,
       cardReaderVerifyMode, setupAlarmStatus, alarmInStatus, alarmOutStatus, cardNum, fireAlarmStatus,
       batteryChargeStatus, masterChannelControllerStatus, slaveChannelControllerStatus,
       antiSneakServerStatus)
FIELDS(ManualCaptureParam, pictureSize, pictureQuality)
FIELDS(PictureCondition, channelNo, manualCaptureParam, picturePath)
FIELDS(Action, doorNo, cardReaderNo)
FIELDS(InterfaceResult, SingleInterface, SingleResult)
FIELDS(ReturnRst, OperateCommand, InterfaceResultList)

ReplyStatus::ReplyStatus(const std::string& text)
{
    Parse(text);
}

void ReplyStatus::VisitFields(FieldVisitor& visit)
{
    visit("requestURL", requestURL);
    visit("statusCode", statusCode);
    visit("statusString", statusString);
    visit("subStatusCode", subStatusCode);
    visit("errorCode", errorCode);
    visit("errorMsg", errorMsg);
}

void ReplyStatus::Parse(const std::string& text)
{
    const std::unique_ptr<cJSON, decltype(&cJSON_Delete)> json(cJSON_Parse(text.c_str()), &cJSON_Delete);
    if (json) {
        FoundKeys found;
        FieldReader reader(*json, found);
        VisitFields(reader);
    }
}

std::string ReplyStatus::ToJsonString() const
{
    cJSON* object = cJSON_CreateObject();
    if (object) {
        FieldWriter writer(*object, *this);
        const_cast<ReplyStatus&>(*this).VisitFields(writer); // a writer leaves the fields as they are
    }
    return FormattedText(object);
}

} // namespace protocol

#pragma once
// The events of an access-control device with the searches for them, its work status, and its answers.

#include "JSONStruct/AccessControl/DoorCapabilities.h"

namespace protocol {

// ---- Events

struct Info : IInboundData
{
    MESSAGE(Info, "Info")
    int majorType = 0;
    int minorType = 0;
    std::string time;
    std::string netUser;
    std::string remoteHostAddr;
    std::string cardNo;
    int cardType = 0;
    int whiteListNo = 0;
    int reportChannel = 0;
    int cardReaderKind = 0;
    int cardReaderNo = 0;
    int doorNo = 0;
    int verifyNo = 0;
    int alarmInNo = 0;
    int alarmOutNo = 0;
    int caseSensorNo = 0;
    int RS485No = 0;
    int multiCardGroupNo = 0;
    int accessChannel = 0;
    int deviceNo = 0;
    int distractControlNo = 0;
    std::string employeeNoString;
    int localControllerID = 0;
    int InternetAccess = 0;
    int type = 0;
    std::string MACAddr;
    int swipeCardType = 0;
    int serialNo = 0;
    int channelControllerID = 0;
    int channelControllerLampID = 0;
    int channelControllerIRAdaptorID = 0;
    int channelControllerIREmitterID = 0;
    std::string userType;
    std::string currentVerifyMode;
    std::string filename;
    std::string picture;
    int attendanceStatus = 0;
    int statusValue = 0;
    int Mask = 0;
    int ThermometryUnit = 0;
    int IsAbnomalTemperature = 0;
    float FaceTemp = 0;
    float fX = 0;
    float fY = 0;
    std::string PictureQRCodeInfo;
    std::string PictureVisibleLightData;
    std::string PictureThermalData;
    std::string RecordStartTime;
    std::string RecordEndTime;
    std::string RecordStatus;
};

struct AcsEventSearch : IInboundData
{
    MESSAGE(AcsEventSearch, "AcsEvent")
    std::string searchID;
    std::string responseStatusStrg;
    int numOfMatches = 0;
    int totalMatches = 0;
    std::vector<Info> InfoList;
};

struct AcsEventCond : IInboundData
{
    MESSAGE(AcsEventCond, "AcsEventCond")
    std::string searchID;
    int searchResultPosition = 0;
    int maxResults = 0;
    int majorType = 0;
    int minorType = 0;
    std::string startTime;
    std::string endTime;
    std::string cardNo;
    std::string name;
    bool picEnable = false;
    int beginSerialNo = 0;
    int endSerialNo = 0;
    std::string employeeNoString;
};

// What the device allows for a search for events.
struct AcsEventData : IInboundData
{
    MESSAGE(AcsEventData, "AcsEventData")
    protocol::AcsEvent AcsEvent;
};

// A search for one kind of event.
struct EventTimeCond : IInboundData
{
    RECORD(EventTimeCond)
    std::string searchID;
    int searchResultPosition = 0;
    int maxResults = 0;
    std::string startTime;
    std::string endTime;
};
LEAF(FaceTemperatureEventCond, EventTimeCond, "FaceTemperatureEventCond")
LEAF(QRCodeEventCond, EventTimeCond, "QRCodeEventCond")

struct IDCardInfoEventCond : IInboundData
{
    MESSAGE(IDCardInfoEventCond, "IDCardInfoEventCond")
    std::string searchID;
    int searchResultPosition = 0;
    int maxResults = 0;
    int majorEventType = 0;
    int subEventType = 0;
    std::string startTime;
    std::string endTime;
};

struct AcsEventTotalNumCond : IInboundData
{
    MESSAGE(AcsEventTotalNumCond, "AcsEventTotalNumCond")
    int majorType = 0;
    int minorType = 0;
    std::string startTime;
    std::string endTime;
    std::string cardNo;
    std::string name;
    bool picEnable = false;
    int beginSerialNo = 0;
    int endSerialNo = 0;
    std::string employeeNoString;
};

struct AcsEventTotalNum : IReturnData
{
    RECORD(AcsEventTotalNum)
    int totalNum = 0;
};

struct AcsEventTotalNumData : IReturnData
{
    RECORD(AcsEventTotalNumData)
    protocol::AcsEventTotalNum AcsEventTotalNum;
};

// ---- Status, captures and answers

struct AcsWorkStatus : IInboundData
{
    MESSAGE(AcsWorkStatus, "AcsWorkStatus")
    std::vector<int> doorLockStatus;
    std::vector<int> doorStatus;
    std::vector<int> magneticStatus;
    std::vector<int> caseStatus;
    bool batteryVoltage = false; // a flag
    bool batteryLowVoltage = false;
    std::string powerSupplyStatus;
    std::string multiDoorInterlockStatus;
    std::string antiSneakStatus;
    std::string hostAntiDismantleStatus;
    std::string indicatorLightStatus;
    std::vector<int> cardReaderOnlineStatus;
    std::vector<int> cardReaderAntiDismantleStatus;
    std::vector<int> cardReaderVerifyMode;
    std::vector<int> setupAlarmStatus;
    std::vector<int> alarmInStatus;
    std::vector<int> alarmOutStatus;
    int cardNum = 0;
    std::string fireAlarmStatus;
    std::string batteryChargeStatus;
    std::string masterChannelControllerStatus;
    std::string slaveChannelControllerStatus;
    std::string antiSneakServerStatus;
};

struct ManualCaptureParam : IInboundData
{
    MESSAGE(ManualCaptureParam, "manualCaptureParam")
    int pictureSize = 0;
    int pictureQuality = 0;
};

struct PictureCondition : IInboundData
{
    MESSAGE(PictureCondition, "pictureCondition")
    int channelNo = 0;
    ManualCaptureParam manualCaptureParam;
    std::string picturePath;
};

struct Action : IInboundData
{
    MESSAGE(Action, "Action")
    std::string doorNo;
    std::string cardReaderNo;
};

struct InterfaceResult : IInboundData
{
    MESSAGE(InterfaceResult, "InterfaceResult")
    std::string SingleInterface;
    std::string SingleResult;
};

struct ReturnRst : IInboundData
{
    MESSAGE(ReturnRst, "ReturnRst")
    int OperateCommand = 0;
    std::vector<InterfaceResult> InterfaceResultList;
};

// The status of a reply, read from and written to JSON text.
struct ReplyStatus : SerializationIgnoreItemFeatures
{
    explicit ReplyStatus(const std::string& text = {});
    // Text that is no JSON changes nothing.
    void Parse(const std::string& text);
    std::string ToJsonString() const;

    std::string requestURL;
    int statusCode = 0;
    std::string statusString;
    std::string subStatusCode;
    int errorCode = 0;
    std::string errorMsg;

private:
    void VisitFields(FieldVisitor& visit);
};

} // namespace protocol

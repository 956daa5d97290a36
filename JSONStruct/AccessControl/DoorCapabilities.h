#pragma once
// What an access-control device allows for its doors, their plans and rules, and for events and what they
// trigger. Texts stand as the device sends them, counts and flags among them.

#include "JSONStruct/AccessControl/Leaves.h"

namespace protocol {

// ---- Doors

struct LeaderCap : IInboundData
{
    MESSAGE(LeaderCap, "leaderCap")
    ContinuousVerificationTimes continuousVerificationTimes;
    ContinuousVerificationDuration continuousVerificationDuration;
    EffectiveTimeEnabled effectiveTimeEnabled;
};

struct DoorCap : IInboundData
{
    MESSAGE(DoorCap, "Door")
    DoorName doorName;
    MagneticMode magneticMode;
    OpenButtonMode openButtonMode;
    OpenDuration openDuration;
    DisabledOpenDuration disabledOpenDuration;
    MagneticAlarmTimeout magneticAlarmTimeout;
    std::string doorLock;
    std::string leaderCard;
    LeaderCardMode leaderCardMode;
    LeaderCardOpenDuration leaderCardOpenDuration;
    StressPassword stressPassword;
    SuperPassword superPassword;
    UnlockPassword unlockPassword;
    LadderControlDelayTime ladderControlDelayTime;
    std::string lockInputCheck;
    LockInputType lockInputType;
    DoorTerminalMode doorTerminalMode;
    std::string openButton;
    LeaderCap leaderCap;
    std::string preCloseDoorEnabled;
    PreCloseDoorTime preCloseDoorTime;
    std::string passingDetectEnabled;
};

struct MultiCard : IInboundData
{
    MESSAGE(MultiCard, "MultiCard")
    SwipeIntervalTimeout swipeIntervalTimeout;
    std::string maxMultiCardGroupNum;
    std::string maxGroupCombinationNum;
    std::string remoteOpenDoor;
    std::string offlineVerifyMode;
    std::string maxGroupMember;
};

struct MultiDoorInterlock : IInboundData
{
    MESSAGE(MultiDoorInterlock, "MultiDoorInterlock")
    int maxMultiDoorInterlockGroup = 0;
    int maxInterlockDoorNum = 0;
    int minDelayTime = 0;
    int maxDelayTime = 0;
};

struct AntiSneak : IInboundData
{
    MESSAGE(AntiSneak, "AntiSneak")
    std::string startCardReaderNo;
};

struct ReadersCfg : IInboundData
{
    MESSAGE(ReadersCfg, "ReadersCfg")
    OneRouteReadersNum oneRouteReadersNum;
};

struct MultiHostAntiSneak : IInboundData
{
    MESSAGE(MultiHostAntiSneak, "MultiHostAntiSneak")
    StartAntiSnealHost startAntiSnealHost;
    AntiSnealHostNum antiSnealHostNum;
    protocol::ReadersCfg ReadersCfg;
};

struct PhoneLinkageDoor : IInboundData
{
    MESSAGE(PhoneLinkageDoor, "PhoneLinkageDoor")
    OpenRight openRight;
    CloseRight closeRight;
    protocol::NormalOpenRight NormalOpenRight;
    protocol::NormalCloseRight NormalCloseRight;
    ArmRight armRight;
    protocol::DisarmRight DisarmRight;
};

struct SMS : IInboundData
{
    MESSAGE(SMS, "SMS")
    Enable enable;
    protocol::PhoneLinkageDoor PhoneLinkageDoor;
    WhiteListNum whiteListNum;
};

// ---- Plans

struct TimeAccuracy : IInboundData
{
    MESSAGE(TimeAccuracy, "TimeAccuracy")
    std::string hour;
    std::string minute;
    std::string second;
};

struct WeekPlan : IInboundData
{
    MESSAGE(WeekPlan, "WeekPlan")
    WeekPlanNo weekPlanNo;
    std::string maxDaySegment;
    Status status;
    VerifyType verifyType;
    protocol::TimeAccuracy TimeAccuracy;
    std::string purePwdVerifyEnable;
};

struct HolidayPlan : IInboundData
{
    MESSAGE(HolidayPlan, "HolidayPlan")
    HolidayPlanNo holidayPlanNo;
    std::string maxDaySegment;
    Status status;
    protocol::TimeAccuracy TimeAccuracy;
};

struct HolidayGroup : IInboundData
{
    MESSAGE(HolidayGroup, "HolidayGroup")
    HolidayGroupNo holidayGroupNo;
    HolidayGroupName holidayGroupName;
};

struct PlanTemplate : IInboundData
{
    MESSAGE(PlanTemplate, "PlanTemplate")
    TemplateNo templateNo;
    TemplateName templateName;
};

// Three plans of one layout.
struct SchedulePlan : IInboundData
{
    RECORD(SchedulePlan)
    protocol::WeekPlan WeekPlan;
    protocol::HolidayPlan HolidayPlan;
    protocol::HolidayGroup HolidayGroup;
    protocol::PlanTemplate PlanTemplate;
};
LEAF(CardRightPlan, SchedulePlan, "CardRightPlan")
LEAF(CardReaderVerifyTypePlan, SchedulePlan, "CardReaderVerifyTypePlan")
LEAF(DoorStatusPlan, SchedulePlan, "DoorStatusPlan")

// ---- Events and their linkage

struct AcsEventCondCap : IInboundData
{
    MESSAGE(AcsEventCondCap, "AcsEventCond")
    SearchID searchID;
    SearchResultPosition searchResultPosition;
    MaxResults maxResults;
    StartTime startTime;
    EndTime endTime;
    CardNo cardNo;
    NameRange name;
    std::string picEnable;
    BeginSerialNo beginSerialNo;
    EndSerialNo endSerialNo;
    EmployeeNoString employeeNoString;
};

struct AcsEvent : IInboundData
{
    MESSAGE(AcsEvent, "AcsEvent")
    AcsEventCondCap AcsEventCond;
};

struct ReaderAlarmOutCapJson : IInboundData
{
    MESSAGE(ReaderAlarmOutCapJson, "ReaderAlarmout")
    std::string readerID;
    AlarmOutCapJson alarmOut;
    AlarmOutCloseCapJson alarmOutClose;
};

struct Event : IInboundData
{
    MESSAGE(Event, "Event")
    std::string Index;
    std::string mainEventName;
    std::vector<std::string> SubEventNameList;
};

struct ReaderCapturePicCapJson : IInboundData
{
    MESSAGE(ReaderCapturePicCapJson, "readerCapturePic")
    int size = 0;
    int min = 0;
    int max = 0;
};

struct EventLinkage : IInboundData
{
    MESSAGE(EventLinkage, "EventLinkage")
    std::string maxEventNum;
    SupportMode supportMode;
    IsSupportRecordVideo isSupportRecordVideo;
    IsSupportMainDevBuzzer isSupportMainDevBuzzer;
    IsSupportReaderBuzzer isSupportReaderBuzzer;
    IsSupportCapture isSupportCapture;
    IsSupportAlarmOut isSupportAlarmOut;
    IsSupportDoor isSupportDoor;
    IsSupportAlarmOutClose isSupportAlarmOutClose;
    IsSupportAlarmInSetup isSupportAlarmInSetup;
    IsSupportAlarmInClose isSupportAlarmInClose;
    IsSupportMainDevStopBuzzer isSupportMainDevStopBuzzer;
    IsSupportReaderStopBuzzer isSupportReaderStopBuzzer;
    AudioDisplayMode audioDisplayMode;
    AudioDisplayID audioDisplayID;
    std::string isNotSupportOpenDoor;
    std::string isNotSupportCloseDoor;
    std::string isNotSupportNormalOpen;
    std::string isNotSupportNormalClose;
    std::string isNotSupportAlarmout;
    std::string isNotSupportCapturePic;
    std::string isNotSupportMainDevBuzzer;
    std::string isNotSupportReaderBuzzer;
    std::string purePwdVerifyEnable;
    ReaderCapturePicCapJson readerCapturePic;
    ReaderCapturePic readerCapturePicOpt;
    ReaderAlarmOutIDCap readerAlarmout;
    std::vector<ReaderAlarmOutCapJson> ReaderAlarmoutList;
    std::vector<Event> EventList;
    EventSourceIDCap eventSourceID;
    CallManageCenter callManageCenter;
};

struct ChanCtrlEventLinkAbility : IInboundData
{
    MESSAGE(ChanCtrlEventLinkAbility, "ChanCtrlEventLinkAbility")
    MasterAlarmOutNum masterAlarmOutNum;
    SlaveAlarmOutNum slaveAlarmOutNum;
    std::string eventType;
};

struct CaseSensor : IInboundData
{
    MESSAGE(CaseSensor, "CaseSensor")
    std::string triggerHostBuzzer;
    std::string triggerCardReaderBuzzer;
    std::string triggerAlarmOut;
    std::string triggerDoorOpen;
    std::string triggerDoorClose;
    std::string triggerAlarmOutClose;
    std::string triggerAlarmInSetup;
    std::string triggerAlarmInClose;
};

// ---- Pictures on events

// One range, for all intervals.
struct IntervalTimeList : IInboundData
{
    MESSAGE(IntervalTimeList, "IntervalTimeList")
    int size = 0;
    IntervalTime intervalTime;
};

struct JpegParam : IInboundData
{
    MESSAGE(JpegParam, "JpegParam")
    PicSize picSize;
    PicQuality picQuality;
};

struct ContinuousShootCfg : IInboundData
{
    MESSAGE(ContinuousShootCfg, "ContinuousShootCfg")
    Enabled enabled;
    RelatedDriveWay relatedDriveWay;
    SnapTimes snapTimes;
    SnapWaitTime snapWaitTime;
    protocol::IntervalTimeList IntervalTimeList;
    protocol::JpegParam JpegParam;
};

struct ResolutionE : IInboundData
{
    MESSAGE(ResolutionE, "ResolutionE")
    std::string resolutionName;
    int index = 0;
};

struct ManualCapture : IInboundData
{
    MESSAGE(ManualCapture, "ManualCapture")
    std::vector<ResolutionE> ResolutionEntry;
    PicQuality picQuality;
};

struct JpegCaptureAbility : IInboundData
{
    MESSAGE(JpegCaptureAbility, "JpegCaptureAbility")
    bool isSupportSnapshot = false;
    std::string channelNO;
    protocol::ManualCapture ManualCapture;
};

} // namespace protocol

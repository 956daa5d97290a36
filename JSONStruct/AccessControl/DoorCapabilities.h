#pragma once
// What an access-control device allows for its doors, their plans and rules, and for events and what they
// trigger. Texts stand as the device sends them, counts and flags among them.

#include "JSONStruct/AccessControl/Leaves.h"

namespace protocol {

// ---- Doors

struct LeaderCap : IInboundData
{
    MESSAGE(LeaderCap, "leaderCap")
    protocol::ContinuousVerificationTimes continuousVerificationTimes;
    protocol::ContinuousVerificationDuration continuousVerificationDuration;
    protocol::EffectiveTimeEnabled effectiveTimeEnabled;
};

struct DoorCap : IInboundData
{
    MESSAGE(DoorCap, "Door")
    protocol::DoorName doorName;
    protocol::MagneticMode magneticMode;
    protocol::OpenButtonMode openButtonMode;
    protocol::OpenDuration openDuration;
    protocol::DisabledOpenDuration disabledOpenDuration;
    protocol::MagneticAlarmTimeout magneticAlarmTimeout;
    std::string doorLock;
    std::string leaderCard;
    protocol::LeaderCardMode leaderCardMode;
    protocol::LeaderCardOpenDuration leaderCardOpenDuration;
    protocol::StressPassword stressPassword;
    protocol::SuperPassword superPassword;
    protocol::UnlockPassword unlockPassword;
    protocol::LadderControlDelayTime ladderControlDelayTime;
    std::string lockInputCheck;
    protocol::LockInputType lockInputType;
    protocol::DoorTerminalMode doorTerminalMode;
    std::string openButton;
    protocol::LeaderCap leaderCap;
    std::string preCloseDoorEnabled;
    protocol::PreCloseDoorTime preCloseDoorTime;
    std::string passingDetectEnabled;
};

struct MultiCard : IInboundData
{
    MESSAGE(MultiCard, "MultiCard")
    protocol::SwipeIntervalTimeout swipeIntervalTimeout;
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
    protocol::OneRouteReadersNum oneRouteReadersNum;
};

struct MultiHostAntiSneak : IInboundData
{
    MESSAGE(MultiHostAntiSneak, "MultiHostAntiSneak")
    protocol::StartAntiSnealHost startAntiSnealHost;
    protocol::AntiSnealHostNum antiSnealHostNum;
    protocol::ReadersCfg ReadersCfg;
};

struct PhoneLinkageDoor : IInboundData
{
    MESSAGE(PhoneLinkageDoor, "PhoneLinkageDoor")
    protocol::OpenRight openRight;
    protocol::CloseRight closeRight;
    protocol::NormalOpenRight NormalOpenRight;
    protocol::NormalCloseRight NormalCloseRight;
    protocol::ArmRight armRight;
    protocol::DisarmRight DisarmRight;
};

struct SMS : IInboundData
{
    MESSAGE(SMS, "SMS")
    protocol::Enable enable;
    protocol::PhoneLinkageDoor PhoneLinkageDoor;
    protocol::WhiteListNum whiteListNum;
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
    protocol::WeekPlanNo weekPlanNo;
    std::string maxDaySegment;
    protocol::Status status;
    protocol::VerifyType verifyType;
    protocol::TimeAccuracy TimeAccuracy;
    std::string purePwdVerifyEnable;
};

struct HolidayPlan : IInboundData
{
    MESSAGE(HolidayPlan, "HolidayPlan")
    protocol::HolidayPlanNo holidayPlanNo;
    std::string maxDaySegment;
    protocol::Status status;
    protocol::TimeAccuracy TimeAccuracy;
};

struct HolidayGroup : IInboundData
{
    MESSAGE(HolidayGroup, "HolidayGroup")
    protocol::HolidayGroupNo holidayGroupNo;
    protocol::HolidayGroupName holidayGroupName;
};

struct PlanTemplate : IInboundData
{
    MESSAGE(PlanTemplate, "PlanTemplate")
    protocol::TemplateNo templateNo;
    protocol::TemplateName templateName;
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
    protocol::SearchID searchID;
    protocol::SearchResultPosition searchResultPosition;
    protocol::MaxResults maxResults;
    protocol::StartTime startTime;
    protocol::EndTime endTime;
    protocol::CardNo cardNo;
    protocol::NameRange name;
    std::string picEnable;
    protocol::BeginSerialNo beginSerialNo;
    protocol::EndSerialNo endSerialNo;
    protocol::EmployeeNoString employeeNoString;
};

struct AcsEvent : IInboundData
{
    MESSAGE(AcsEvent, "AcsEvent")
    protocol::AcsEventCondCap AcsEventCond;
};

struct ReaderAlarmOutCapJson : IInboundData
{
    MESSAGE(ReaderAlarmOutCapJson, "ReaderAlarmout")
    std::string readerID;
    protocol::AlarmOutCapJson alarmOut;
    protocol::AlarmOutCloseCapJson alarmOutClose;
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
    protocol::SupportMode supportMode;
    protocol::IsSupportRecordVideo isSupportRecordVideo;
    protocol::IsSupportMainDevBuzzer isSupportMainDevBuzzer;
    protocol::IsSupportReaderBuzzer isSupportReaderBuzzer;
    protocol::IsSupportCapture isSupportCapture;
    protocol::IsSupportAlarmOut isSupportAlarmOut;
    protocol::IsSupportDoor isSupportDoor;
    protocol::IsSupportAlarmOutClose isSupportAlarmOutClose;
    protocol::IsSupportAlarmInSetup isSupportAlarmInSetup;
    protocol::IsSupportAlarmInClose isSupportAlarmInClose;
    protocol::IsSupportMainDevStopBuzzer isSupportMainDevStopBuzzer;
    protocol::IsSupportReaderStopBuzzer isSupportReaderStopBuzzer;
    protocol::AudioDisplayMode audioDisplayMode;
    protocol::AudioDisplayID audioDisplayID;
    std::string isNotSupportOpenDoor;
    std::string isNotSupportCloseDoor;
    std::string isNotSupportNormalOpen;
    std::string isNotSupportNormalClose;
    std::string isNotSupportAlarmout;
    std::string isNotSupportCapturePic;
    std::string isNotSupportMainDevBuzzer;
    std::string isNotSupportReaderBuzzer;
    std::string purePwdVerifyEnable;
    protocol::ReaderCapturePicCapJson readerCapturePic;
    protocol::ReaderCapturePic readerCapturePicOpt;
    protocol::ReaderAlarmOutIDCap readerAlarmout;
    std::vector<protocol::ReaderAlarmOutCapJson> ReaderAlarmoutList;
    std::vector<protocol::Event> EventList;
    protocol::EventSourceIDCap eventSourceID;
    protocol::CallManageCenter callManageCenter;
};

struct ChanCtrlEventLinkAbility : IInboundData
{
    MESSAGE(ChanCtrlEventLinkAbility, "ChanCtrlEventLinkAbility")
    protocol::MasterAlarmOutNum masterAlarmOutNum;
    protocol::SlaveAlarmOutNum slaveAlarmOutNum;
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
    protocol::IntervalTime intervalTime;
};

struct JpegParam : IInboundData
{
    MESSAGE(JpegParam, "JpegParam")
    protocol::PicSize picSize;
    protocol::PicQuality picQuality;
};

struct ContinuousShootCfg : IInboundData
{
    MESSAGE(ContinuousShootCfg, "ContinuousShootCfg")
    protocol::Enabled enabled;
    protocol::RelatedDriveWay relatedDriveWay;
    protocol::SnapTimes snapTimes;
    protocol::SnapWaitTime snapWaitTime;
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
    std::vector<protocol::ResolutionE> ResolutionEntry;
    protocol::PicQuality picQuality;
};

struct JpegCaptureAbility : IInboundData
{
    MESSAGE(JpegCaptureAbility, "JpegCaptureAbility")
    bool isSupportSnapshot = false;
    std::string channelNO;
    protocol::ManualCapture ManualCapture;
};

} // namespace protocol

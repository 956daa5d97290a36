#include "JSONStruct/AccessControl/DoorCapabilities.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(LeaderCap, continuousVerificationTimes, continuousVerificationDuration, effectiveTimeEnabled)
FIELDS(DoorCap, doorName, magneticMode, openButtonMode, openDuration, disabledOpenDuration,
       magneticAlarmTimeout, doorLock, leaderCard, leaderCardOpenDuration, stressPassword, superPassword,
       unlockPassword, ladderControlDelayTime, leaderCardMode, lockInputCheck, lockInputType,
       doorTerminalMode, openButton, leaderCap, preCloseDoorEnabled, preCloseDoorTime, passingDetectEnabled)
FIELDS(MultiCard, swipeIntervalTimeout, remoteOpenDoor, maxMultiCardGroupNum, maxGroupCombinationNum,
       offlineVerifyMode, maxGroupMember)
FIELDS(MultiDoorInterlock, (maxMultiDoorInterlockGroup, fromText), (maxInterlockDoorNum, fromText),
       (minDelayTime, fromText), (maxDelayTime, fromText))
FIELDS(AntiSneak, startCardReaderNo)
FIELDS(ReadersCfg, oneRouteReadersNum)
FIELDS(MultiHostAntiSneak, startAntiSnealHost, antiSnealHostNum, ReadersCfg)
FIELDS(PhoneLinkageDoor, openRight, closeRight, NormalOpenRight, NormalCloseRight, armRight, DisarmRight)
FIELDS(SMS, enable, PhoneLinkageDoor, whiteListNum)

FIELDS(TimeAccuracy, hour, minute, second)
FIELDS(WeekPlan, weekPlanNo, maxDaySegment, status, verifyType, purePwdVerifyEnable, TimeAccuracy)
FIELDS(HolidayPlan, holidayPlanNo, maxDaySegment, status, TimeAccuracy)
FIELDS(HolidayGroup, holidayGroupNo, holidayGroupName)
FIELDS(PlanTemplate, templateNo, templateName)
FIELDS(SchedulePlan, WeekPlan, HolidayPlan, HolidayGroup, PlanTemplate)

FIELDS(AcsEventCondCap, searchID, searchResultPosition, maxResults, startTime, endTime, cardNo, name,
       picEnable, beginSerialNo, endSerialNo, employeeNoString)
FIELDS(AcsEvent, AcsEventCond)
FIELDS(ReaderAlarmOutCapJson, readerID, alarmOut, alarmOutClose)
FIELDS(Event, Index, mainEventName, SubEventNameList)
FIELDS(ReaderCapturePicCapJson, size, min, max)
FIELDS(EventLinkage, maxEventNum, supportMode, isSupportMainDevBuzzer, isSupportReaderBuzzer,
       isSupportCapture, isSupportAlarmOut, isSupportDoor, isSupportRecordVideo, isSupportAlarmOutClose,
       isSupportAlarmInSetup, isSupportAlarmInClose, isSupportMainDevStopBuzzer, isSupportReaderStopBuzzer,
       audioDisplayMode, audioDisplayID, isNotSupportOpenDoor, isNotSupportCloseDoor, isNotSupportNormalOpen,
       isNotSupportNormalClose, isNotSupportAlarmout, isNotSupportCapturePic, isNotSupportMainDevBuzzer,
       isNotSupportReaderBuzzer, purePwdVerifyEnable, readerCapturePic, readerCapturePicOpt, readerAlarmout,
       ReaderAlarmoutList, eventSourceID, callManageCenter, EventList)
FIELDS(ChanCtrlEventLinkAbility, masterAlarmOutNum, slaveAlarmOutNum, eventType)
FIELDS(CaseSensor, triggerHostBuzzer, triggerCardReaderBuzzer, triggerAlarmOut, triggerDoorOpen,
       triggerDoorClose, triggerAlarmOutClose, triggerAlarmInSetup, triggerAlarmInClose)

FIELDS(IntervalTimeList, size, intervalTime)
FIELDS(JpegParam, picSize, picQuality)
FIELDS(ContinuousShootCfg, enabled, relatedDriveWay, snapTimes, snapWaitTime, IntervalTimeList, JpegParam)
FIELDS(ResolutionE, resolutionName, index)
FIELDS(ManualCapture, ResolutionEntry, picQuality)
FIELDS(JpegCaptureAbility, isSupportSnapshot, channelNO, ManualCapture)

} // namespace protocol

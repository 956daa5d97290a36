#include "JSONStruct/Alarm/AlarmRecords.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(PictureRect, x, y, width, height)
FIELDS(AlarmRegionPoint, x, y)
FIELDS(AlarmPictureInfo, guid, url, hasFace, PictureRectList)
FIELDS(IntelAlarmFaceInfo, IsMatchedFace, NeedSaveBkImg, facePicID, age, StayDuration, Sex, Glass, AgeGroup,
       Mask, Expression, Beard, Smile, LivenessStatus, Race, Hat, TemperatureEnabled, TemperatureAnomaly,
       TemperatureUnit, Temperature, HighAlarmTemperature, bkPic, SubPic, ThermalPic)
FIELDS(IntelAlarmHumanInfo, MatchFace, FaceFromSamePic, NeedSaveBkImg, ThreeWheel, UpColor, DownColor, Sex,
       Glass, Bag, Things, Hat, Mask, LongShirt, TrousersType, LongHair, Ride, MultiRider, AgeGroup, bkPic,
       SubPic)
FIELDS(IntelAlarmNonMotorInfo, x)
FIELDS(IntelVCASmartAlarm, TargetType, bkPic)
FIELDS(IntelAlarmVehicleInfo, NeedSaveBkImg, MainBand, SubBand, CarModel, Band, CarType, CarColor,
       CarColorDepth, PlateType, Plate, PlateConfidence, PlateColor, Phone, SafeBelt, SunShield, Hanging,
       AlarmType, AIDType, LaneNo, CrossLine, CrossSpaces, AngledParking, CarEnterState, AlarmValidity,
       TriggerType, ParkingNo, SceneName, MonitorTaskID, ListType, bkPic, SubPic, PlatebkPic, PlateSubPic,
       MixPic, HPNo, lane, parkingSpaceStatus, rate, operationPeopleNum, operationStatus, motionStatus,
       vehicleDoorStatus, stockStatus)
FIELDS(IntelAlarmMEFInfo, time, IMSI, IMEI, bandIdx)
FIELDS(ExtendInfo, tag, text)
FIELDS(IntelAlarmPeopleInfo, Name, Sex, Province, City, CertType, CertNum, Birth, Phone, FDname, FDID,
       FDThresh, Prompt, ExtendInfoList, Pic)
FIELDS(IntelAlarmFaceContrastInfo, SnapFace, SnapHuman, Similarity, RecordDataIndex, Occurrences,
       ContrastStatus, IntelAlarmPeopleInfo, ArmingType)

FIELDS(DevLinkCamera, CameraGuidList, FireScanWaitMode)
FIELDS(LFPDAlarmInfo, totalMatches, time, LFPDFacelibDataIndex)
FIELDS(GoodsInfo, TargetID, DangerousGoodsType, Confidence, rect)
FIELDS(StatusInfo, Status, StatusType)
FIELDS(SecurityCheckStatus, StatusInfo)
FIELDS(SecurityCheckInfo, time, DeviceGuid, channelID, DangerousGoodsNum, securityCheckingId,
       resultSecurityCheckingId, visualAngleType, SecurityCheckStatus, GoodsInfo, faceUUIDList,
       visiblePackageIDList)
FIELDS(MetalDetection, time, DeviceGuid, MetalDetectionNum)
FIELDS(SecurityPeopleDetection, time, DeviceGuid, EnterNum, LeaveNum)

FIELDS(DirectionCount, directionValue, originalPeopleNumber, accuratePeopleNumber, duplicatePeopleNumber,
       filteredOutPeopleNumber)
FIELDS(GenderCount, genderValue, directionValue, accuratePeopleNumber, duplicatePeopleNumber,
       filteredOutPeopleNumber)
FIELDS(AgeGroupCount, ageGroupValue, directionValue, accuratePeopleNumber, duplicatePeopleNumber,
       filteredOutPeopleNumber)
FIELDS(GenderAgeGroupCount, genderValue, ageGroupValue, directionValue, accuratePeopleNumber,
       duplicatePeopleNumber, filteredOutPeopleNumber)
FIELDS(CameraGroupPeopleCount, groupID, channelGUID, channelNo, realTimeAlarm, DirectionCountingList,
       GenderCountingList, AgeGroupCountingList, GenderAgeGroupCountingList)
FIELDS(VisiblePackageEventInfo, time, DeviceGuid, channelID, visiblePackageID)
FIELDS(SecurityFaceCaptureInfo, uid)
FIELDS(FaceCaptureXUUIDInfo, xUid)
FIELDS(SecurityFaceCapture, time, channelID, DeviceGuid, faceCaptureList, faceCaptureXUidList)

FIELDS(DangerousGasRealTimeData, iCH4, iC2H4, iCO, iNH3, iC3H8, iAssociatedVideoPresetID)
FIELDS(GPSInfo, iLongitude, iLatitude, strDivisionEW, strDivisionNS)
FIELDS(AlarmRegionList, ruleID, concentration, ruleName)
FIELDS(GasIntensityException, iPresetID, iLightIntensity, iVisibleLightChannelID, iConcentration, strGasType,
       strPresetName, strTriggerType, cidCapPic, urlCapPic, cidThermalPic, urlThermalPic, AlarmPictureInfo,
       ThermalAlarmPictureInfo, struGPSInfo, (vsRegion, append))
FIELDS(GasExceptionInfo, strTime, strChannelID, strDeviceGuid, struGasException, struDangerousGasRealTimeData)
FIELDS(WaterQualityAlarm, fChlorophyll, fTotalNitrogen, fTotalPhosphorus, fSDD, fCOD_mn,
       fCDOMAbsorptionCoefficient, fNH3_N, fSuspendedMatterConcentrationTSM, fC550ExtinctionCoefficient,
       fTurbidity, fWaterTemperature, fAirTemperature)
FIELDS(WaterQualityDataUpload, fChlorophyll, fTotalNitrogen, fTotalPhosphorus, fSDD, fCOD_mn,
       fCDOMAbsorptionCoefficient, fNH3_N, fSuspendedMatterConcentrationTSM, fC550ExtinctionCoefficient,
       fTurbidity, fWaterTemperature, fAirTemperature, iConfidence, iUpperExposure, iLowerExposure,
       iConductivity, fDissolvedOxygenSaturation, fDissolvedOxygen, fChlorineResidual, fPH, fNO3_NStatus,
       fCOD, iCyano, fCl, fKPlus, fF, fOilInWater, fSedimentConcentration, fTOC, fBOD5, fSalinity, iORP)
FIELDS(WaterQualityDetectionInfo, strSubEventType, WaterQualityAlarm, WaterQualityDataUpload)
FIELDS(WaterLevelInfo, fWaterLevel, fLiquidLevelDistance)
FIELDS(WaterLevelDetectionInfo, strSubEventType, WaterLevelAlarmInfo, WaterLevelUploadInfo)
FIELDS(VegetationDetectionInfo, strDateTime, strTriggerType, strIndex, iSceneID, iReflectivityType, struPic,
       bVisibleImage)

PictureRect::PictureRect(double left, double top, double itsWidth, double itsHeight)
    : x(left), y(top), width(itsWidth), height(itsHeight)
{
}

bool PictureRect::operator==(const PictureRect& other) const
{
    return x == other.x && y == other.y && width == other.width && height == other.height;
}

} // namespace protocol

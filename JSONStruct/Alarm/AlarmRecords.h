#pragma once
// The records of an alarm: pictures with their targets, faces, people and vehicles, security checks, counts,
// and the readings of environment sensors. Codes stand as the device sends them.

#include "JSONStruct/Message.h"

#include <list>
#include <memory>

namespace protocol {

// ---- Pictures and targets

// A target in a picture, as fractions of the picture's size: (0, 0, 1, 1) is the whole picture.
struct PictureRect : IInboundData
{
    MESSAGE(PictureRect, "PictureRect")
    PictureRect(double left, double top, double itsWidth, double itsHeight);
    bool operator==(const PictureRect& other) const;
    bool IsZero() const { return *this == PictureRect(); }
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;
};

struct AlarmRegionPoint : IInboundData
{
    MESSAGE(AlarmRegionPoint, "AlarmRegionPoint")
    AlarmRegionPoint(double itsX, double itsY) : x(itsX), y(itsY) {}
    double x = 0;
    double y = 0;
};

// The encoded image of a picture. It travels beside the JSON form, and copies of the picture share it.
struct PicBinary
{
    std::string bytes;
    std::int16_t reserved = 0;
};

struct AlarmPictureInfo : IInboundData
{
    MESSAGE(AlarmPictureInfo, "AlarmPictureInfo")
    std::string guid;
    std::string url;
    bool hasFace = false;
    std::vector<PictureRect> PictureRectList;
    std::shared_ptr<PicBinary> picBinary = std::make_shared<PicBinary>();
};

struct IntelAlarmFaceInfo : IInboundData
{
    MESSAGE(IntelAlarmFaceInfo, "IntelAlarmFaceInfo")
    bool IsMatchedFace = false;
    bool NeedSaveBkImg = false;
    std::uint32_t facePicID = 0;
    int age = 0;
    double StayDuration = 0;
    int Sex = 0;
    int Glass = 0;
    int AgeGroup = 0;
    int Mask = 0;
    int Expression = 0;
    int Beard = 0;
    int Smile = 0;
    int LivenessStatus = 0;
    int Race = 0;
    int Hat = 0;
    int TemperatureEnabled = 0;
    int TemperatureAnomaly = 0;
    int TemperatureUnit = 0;
    double Temperature = 0;
    double HighAlarmTemperature = 0;
    AlarmPictureInfo bkPic;
    AlarmPictureInfo SubPic;
    AlarmPictureInfo ThermalPic;
};

struct IntelAlarmHumanInfo : IInboundData
{
    MESSAGE(IntelAlarmHumanInfo, "IntelAlarmHumanInfo")
    bool MatchFace = false;
    bool FaceFromSamePic = false;
    bool NeedSaveBkImg = false;
    bool ThreeWheel = false;
    int UpColor = 0;
    int DownColor = 0;
    int Sex = 0;
    int Glass = 0;
    int Bag = 0;
    int Things = 0;
    int Hat = 0;
    int Mask = 0;
    int LongShirt = 0;
    int TrousersType = 0;
    int LongHair = 0;
    int Ride = 0;
    int MultiRider = 0;
    int AgeGroup = 0;
    AlarmPictureInfo bkPic;
    AlarmPictureInfo SubPic;
    AlarmPictureInfo reservedPic1;
    AlarmPictureInfo reservedPic2;
    AlarmPictureInfo reservedPic3;
};

struct IntelAlarmNonMotorInfo : IInboundData
{
    MESSAGE(IntelAlarmNonMotorInfo, "IntelAlarmNonMotorInfo")
    IntelAlarmHumanInfo x;
};

struct IntelVCASmartAlarm : IInboundData
{
    MESSAGE(IntelVCASmartAlarm, "IntelVCASmartAlarm")
    int TargetType = 0;
    AlarmPictureInfo bkPic;
};

struct IntelAlarmVehicleInfo : IInboundData
{
    MESSAGE(IntelAlarmVehicleInfo, "IntelAlarmVehicleInfo")
    bool NeedSaveBkImg = false;
    int MainBand = 0;
    int SubBand = 0;
    int CarModel = 0;
    std::string Band;
    int CarType = 0;
    int CarColor = 0;
    int CarColorDepth = -1;
    std::string PlateType;
    std::string Plate;
    int PlateConfidence = 0;
    int PlateColor = 0;
    int Phone = 0;
    int SafeBelt = 0;
    int SunShield = 0;
    int Hanging = 0;
    int AlarmType = 0;
    int AIDType = 0;
    int LaneNo = 0;
    int CrossLine = 0;
    int CrossSpaces = 0;
    int AngledParking = 0;
    int CarEnterState = 0;
    int AlarmValidity = 0;
    int TriggerType = 0;
    std::string ParkingNo;
    std::string SceneName;
    std::string MonitorTaskID;
    std::string ListType;
    AlarmPictureInfo bkPic;
    AlarmPictureInfo SubPic;
    AlarmPictureInfo PlatebkPic;
    AlarmPictureInfo PlateSubPic;
    AlarmPictureInfo MixPic;
    int HPNo = 0;
    std::string lane;
    std::string parkingSpaceStatus;
    std::string rate;
    int operationPeopleNum = 0;
    int operationStatus = 0;
    std::string motionStatus;
    std::string vehicleDoorStatus;
    std::string stockStatus;
};

struct IntelAlarmMEFInfo : IInboundData
{
    MESSAGE(IntelAlarmMEFInfo, "MEFInfo")
    std::string time;
    std::string IMSI;
    std::string IMEI;
    int bandIdx = -1;
};

struct ExtendInfo : IInboundData
{
    MESSAGE(ExtendInfo, "ExtendInfo")
    std::string tag;
    std::string text;
};

struct IntelAlarmPeopleInfo : IInboundData
{
    MESSAGE(IntelAlarmPeopleInfo, "IntelAlarmPeopleInfo")
    std::string Name;
    int Sex = 0;
    std::string Province;
    std::string City;
    std::string CertType;
    std::string CertNum;
    std::string Birth;
    std::string Phone;
    std::string FDname;
    std::string FDID;
    int FDThresh = 0;
    std::string Prompt;
    std::vector<ExtendInfo> ExtendInfoList;
    AlarmPictureInfo Pic;
};

struct IntelAlarmFaceContrastInfo : IInboundData
{
    MESSAGE(IntelAlarmFaceContrastInfo, "IntelAlarmFaceContrastInfo")
    IntelAlarmFaceInfo SnapFace;
    IntelAlarmHumanInfo SnapHuman;
    double Similarity = 0;
    std::string RecordDataIndex;
    int Occurrences = 0;
    int ContrastStatus = 0;
    protocol::IntelAlarmPeopleInfo IntelAlarmPeopleInfo;
    std::string ArmingType = "face";
};

// ---- Linkage and security checks

struct DevLinkCamera : IInboundData
{
    MESSAGE(DevLinkCamera, "DevLinkCamera")
    std::vector<std::string> CameraGuidList;
    int FireScanWaitMode = 0;
};

struct LFPDAlarmInfo : IInboundData
{
    MESSAGE(LFPDAlarmInfo, "LFPD")
    std::string time;
    std::uint32_t totalMatches = 0;
    std::string LFPDFacelibDataIndex;
};

struct GoodsInfo : IInboundData
{
    MESSAGE(GoodsInfo, "GoodsInfo")
    int TargetID = 0;
    std::string DangerousGoodsType;
    PictureRect rect;
    int Confidence = 0;
};

struct StatusInfo : IInboundData
{
    MESSAGE(StatusInfo, "StatusInfo")
    std::string Status;
    std::string StatusType;
};

struct SecurityCheckStatus : IInboundData
{
    MESSAGE(SecurityCheckStatus, "SecurityCheckStatus")
    std::vector<protocol::StatusInfo> StatusInfo;
};

struct SecurityCheckInfo : IInboundData
{
    MESSAGE(SecurityCheckInfo, "SecurityCheckInfo")
    std::string time;
    std::string DeviceGuid;
    std::string channelID;
    int DangerousGoodsNum = 0;
    std::vector<protocol::GoodsInfo> GoodsInfo;
    std::list<std::string> faceUUIDList;
    std::list<std::string> visiblePackageIDList;
    std::string securityCheckingId;
    std::string resultSecurityCheckingId;
    std::string visualAngleType;
    protocol::SecurityCheckStatus SecurityCheckStatus;
};

struct MetalDetection : IInboundData
{
    MESSAGE(MetalDetection, "MetalDetection")
    std::string time;
    std::string DeviceGuid;
    int MetalDetectionNum = 0;
};

struct SecurityPeopleDetection : IInboundData
{
    MESSAGE(SecurityPeopleDetection, "SecurityPeopleDetection")
    std::string time;
    std::string DeviceGuid;
    int EnterNum = 0;
    int LeaveNum = 0;
};

// ---- Counts and captures

struct DirectionCount : IInboundData
{
    MESSAGE(DirectionCount, "DirectionCountingList")
    std::string directionValue;
    int originalPeopleNumber = 0;
    int accuratePeopleNumber = 0;
    int duplicatePeopleNumber = 0;
    int filteredOutPeopleNumber = 0;
};

struct GenderCount : IInboundData
{
    MESSAGE(GenderCount, "GenderCountingList")
    std::string genderValue;
    std::string directionValue;
    int accuratePeopleNumber = 0;
    int duplicatePeopleNumber = 0;
    int filteredOutPeopleNumber = 0;
};

struct AgeGroupCount : IInboundData
{
    MESSAGE(AgeGroupCount, "AgeGroupCountingList")
    std::string ageGroupValue;
    std::string directionValue;
    int accuratePeopleNumber = 0;
    int duplicatePeopleNumber = 0;
    int filteredOutPeopleNumber = 0;
};

struct GenderAgeGroupCount : IInboundData
{
    MESSAGE(GenderAgeGroupCount, "GenderAgeGroupCountingList")
    std::string genderValue;
    std::string ageGroupValue;
    std::string directionValue;
    int accuratePeopleNumber = 0;
    int duplicatePeopleNumber = 0;
    int filteredOutPeopleNumber = 0;
};

struct CameraGroupPeopleCount : IInboundData
{
    MESSAGE(CameraGroupPeopleCount, "CameraGroupPeopleCounting")
    std::string groupID;
    std::string channelGUID;
    int channelNo = 0;
    bool realTimeAlarm = false;
    std::vector<DirectionCount> DirectionCountingList;
    std::vector<GenderCount> GenderCountingList;
    std::vector<AgeGroupCount> AgeGroupCountingList;
    std::vector<GenderAgeGroupCount> GenderAgeGroupCountingList;
};

struct VisiblePackageEventInfo : IInboundData
{
    MESSAGE(VisiblePackageEventInfo, "visiblePackageEvent")
    std::string time;
    std::string DeviceGuid;
    std::string channelID;
    std::string visiblePackageID;
};

struct SecurityFaceCaptureInfo : IInboundData
{
    MESSAGE(SecurityFaceCaptureInfo, "faceCaptureList")
    std::string uid;
};

struct FaceCaptureXUUIDInfo : IInboundData
{
    MESSAGE(FaceCaptureXUUIDInfo, "faceCaptureXUidList")
    std::string xUid;
};

struct SecurityFaceCapture : IInboundData
{
    MESSAGE(SecurityFaceCapture, "faceCapture")
    std::string time;
    std::string channelID;
    std::string DeviceGuid;
    std::vector<SecurityFaceCaptureInfo> faceCaptureList;
    std::vector<FaceCaptureXUUIDInfo> faceCaptureXUidList;
};

// ---- Environment sensors

struct DangerousGasRealTimeData : IInboundData
{
    MESSAGE(DangerousGasRealTimeData, "DangerousGasSensorRealTimeData")
    int iCH4 = -1;
    int iC2H4 = -1;
    int iCO = -1;
    int iNH3 = -1;
    int iC3H8 = -1;
    int iAssociatedVideoPresetID = 0;
};

struct GPSInfo : IInboundData
{
    MESSAGE(GPSInfo, "GPSInfo")
    std::string strDivisionEW;
    int iLongitude = -1;
    std::string strDivisionNS;
    int iLatitude = -1;
};

struct AlarmRegionList : IInboundData
{
    MESSAGE(AlarmRegionList, "AlarmRegionList")
    int ruleID = 0;
    float concentration = -1.0f;
    std::string ruleName;
};

struct GasIntensityException : IInboundData
{
    MESSAGE(GasIntensityException, "GasIntensityException")
    std::string strGasType;
    int iPresetID = -1;
    std::string strPresetName;
    std::string strTriggerType;
    int iLightIntensity = -1;
    int iConcentration = -1;
    int iVisibleLightChannelID = 0;
    std::vector<AlarmRegionList> vsRegion;
    GPSInfo struGPSInfo;
    std::string cidCapPic;
    std::string urlCapPic;
    std::string cidThermalPic;
    std::string urlThermalPic;
    protocol::AlarmPictureInfo AlarmPictureInfo;
    protocol::AlarmPictureInfo ThermalAlarmPictureInfo;
};

struct GasExceptionInfo : IInboundData
{
    MESSAGE(GasExceptionInfo, "GasExceptionInfo")
    std::string strTime;
    std::string strChannelID;
    std::string strDeviceGuid;
    DangerousGasRealTimeData struDangerousGasRealTimeData;
    GasIntensityException struGasException;
};

struct WaterQualityAlarm : IInboundData
{
    MESSAGE(WaterQualityAlarm, "WaterQualityAlarm")
    float fChlorophyll = -1.0f;
    float fTotalNitrogen = -1.0f;
    float fTotalPhosphorus = -1.0f;
    float fSDD = -1.0f;
    float fCOD_mn = -1.0f;
    float fCDOMAbsorptionCoefficient = -1.0f;
    float fNH3_N = -1.0f;
    float fSuspendedMatterConcentrationTSM = -1.0f;
    float fC550ExtinctionCoefficient = -1.0f;
    float fTurbidity = -1.0f;
    float fWaterTemperature = -41.0f;
    float fAirTemperature = -41.0f;
    bool isReserved = false;
};

struct WaterQualityDataUpload : IInboundData
{
    MESSAGE(WaterQualityDataUpload, "WaterQualityDataUpload")
    float fChlorophyll = -1.0f;
    float fTotalNitrogen = -1.0f;
    float fTotalPhosphorus = -1.0f;
    float fSDD = -1.0f;
    float fCOD_mn = -1.0f;
    float fCDOMAbsorptionCoefficient = -1.0f;
    float fNH3_N = -1.0f;
    float fSuspendedMatterConcentrationTSM = -1.0f;
    float fC550ExtinctionCoefficient = -1.0f;
    float fTurbidity = -1.0f;
    float fWaterTemperature = -41.0f;
    float fAirTemperature = -41.0f;
    bool isReserved = false;
    int iConfidence = -1;
    int iUpperExposure = 0;
    int iLowerExposure = 0;
    std::string strReserved1;
    int iConductivity = -1;
    std::string strReserved2;
    float fDissolvedOxygen = -1.0f;
    std::string strReserved3;
    float fDissolvedOxygenSaturation = -1.0f;
    std::string strReserved4;
    float fChlorineResidual = -1.0f;
    std::string strReserved5;
    float fPH = -1.0f;
    std::string strReserved6;
    float fNO3_NStatus = -1.0f;
    std::string strReserved7;
    float fCOD = -1.0f;
    std::string strReserved8;
    int iCyano = -1;
    std::string strReserved9;
    float fCl = -1.0f;
    std::string strReserved10;
    float fKPlus = -1.0f;
    std::string strReserved11;
    float fF = -1.0f;
    std::string strReserved12;
    float fOilInWater = -1.0f;
    std::string strReserved13;
    float fSedimentConcentration = -1.0f;
    std::string strReserved14;
    float fTOC = -1.0f;
    std::string strReserved15;
    float fBOD5 = -1.0f;
    std::string strReserved16;
    float fSalinity = -1.0f;
    std::string strReserved17;
    int iORP = -1501;
    std::string strReserved18;
};

struct WaterQualityDetectionInfo : IInboundData
{
    MESSAGE(WaterQualityDetectionInfo, "WaterQualityDetectionInfo")
    std::string strSubEventType;
    protocol::WaterQualityAlarm WaterQualityAlarm;
    protocol::WaterQualityDataUpload WaterQualityDataUpload;
};

struct WaterLevelInfo : IInboundData
{
    MESSAGE(WaterLevelInfo, "WaterLevelInfo")
    float fWaterLevel = -1.0f;
    float fLiquidLevelDistance = -1.0f;
};

struct WaterLevelDetectionInfo : IInboundData
{
    MESSAGE(WaterLevelDetectionInfo, "WaterLevelDetectionInfo")
    std::string strSubEventType;
    WaterLevelInfo WaterLevelAlarmInfo;
    WaterLevelInfo WaterLevelUploadInfo;
};

struct VegetationDetectionInfo : IInboundData
{
    MESSAGE(VegetationDetectionInfo, "VegetationDetectionInfo")
    std::string strDateTime;
    int iSceneID = 0;
    std::string strTriggerType;
    std::string strIndex;
    int iReflectivityType = 0;
    bool bVisibleImage = false;
    AlarmPictureInfo struPic;
};

} // namespace protocol

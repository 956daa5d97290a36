#pragma once
// The payload of an intelligent alarm, also of the Tivra platform: IntelAlarmInfoStruct, the last, holds it.

#include "JSONStruct/Alarm/AlarmRecords.h"

namespace protocol {

// ---- Tivra sound and pictures

struct TivraKwsWuw : IInboundData
{
    MESSAGE(TivraKwsWuw, "TivraKwsWuw")
    int iAttrValue = 0;
    int iAttrConf = -1;
    int iReserved1 = -1;
    int iReserved2 = -1;
};

struct TivraAudioInfo : IInboundData
{
    MESSAGE(TivraAudioInfo, "TivraAudioInfo")
    std::string strReserved;
    std::vector<TivraKwsWuw> vsTivraKwsWuw;
};

struct TivraDotMatrixInfo : IInboundData
{
    MESSAGE(TivraDotMatrixInfo, "TivraDotMatrixInfo")
    std::string CompressedUrl;
    std::string CompressedContentID;
};

// ---- Tivra targets

struct TargetObj : IInboundData
{
    MESSAGE(TargetObj, "TargetObj")
    void FromJson(const cJSON* json) override;
    std::string modelID;
    int id = 0;
    int type = 0;
    int confidence = 0;
    int valid = 0;
    int visible = 0;
    int reliable = 0;
    PictureRect rect;
    std::vector<AlarmRegionPoint> polygon;
};

struct TargetClassify : IInboundData
{
    MESSAGE(TargetClassify, "TargetClassify")
    TargetClassify(int type, int value, int confidence)
        : attrType(type), attrValue(value), attrConf(confidence)
    {
    }
    int attrType = 0;
    int attrValue = 0;
    int attrConf = 0;
};

struct TargetOCRClassify : IInboundData
{
    MESSAGE(TargetOCRClassify, "TargetOCRClassify")
    explicit TargetOCRClassify(int confidence) : OcrConf(confidence) {}
    std::string OcrResult;
    int OcrConf = -1;
};

struct TargetFaceCmpCustomInfo : IInboundData
{
    MESSAGE(TargetFaceCmpCustomInfo, "TargetFaceCmpCustomInfo")
    std::string CustomName;
    std::string CustomValue;
};

struct TargetFaceCmpInfo : IInboundData
{
    MESSAGE(TargetFaceCmpInfo, "TargetFaceCmpInfo")
    int Similarity = 0;
    std::string LibName;
    std::string Name;
    std::vector<TargetFaceCmpCustomInfo> FaceCmpCustomInfo;
};

struct TargetFaceCmp : IInboundData
{
    MESSAGE(TargetFaceCmp, "TargetFaceCmp")
    int Enable = -1;
    int State = -1;
    std::vector<TargetFaceCmpInfo> FaceCmpInfo;
};

struct AIFaceAttribute : IInboundData
{
    MESSAGE(AIFaceAttribute, "AIFaceAttribute")
    int Enable = -1;
    int Glass = -1;
    int Mask = -1;
    int Hat = -1;
    int Gender = -1;
    int FaceExpression = -1;
    int AgeStage = -1;
};

struct TargetProp : IInboundData
{
    MESSAGE(TargetProp, "TargetProp")
    std::string modelID;
    TargetClassify classify;
    TargetOCRClassify ocrclassify;
    TargetFaceCmp faceCmp;
    AIFaceAttribute faceAttr;
};

struct TivraTarget : IInboundData
{
    MESSAGE(TivraTarget, "TivraTarget")
    TargetObj obj;
    std::vector<TargetProp> properties;
};

// ---- Tivra comparisons

struct CmpResultRegion : IInboundData
{
    MESSAGE(CmpResultRegion, "CmpResultRegion")
    PictureRect rect;
    std::vector<AlarmRegionPoint> polygon;
};

struct CmpResultTarget : IInboundData
{
    MESSAGE(CmpResultTarget, "CmpResultTarget")
    std::string modelID;
    int id = -1;
    int type = -1;
    CmpResultRegion region;
};

struct CmpLibInfo : IInboundData
{
    MESSAGE(CmpLibInfo, "CmpLibInfo")
    int libThr = -1;
    std::string libName;
    std::string libIndex;
};

struct CmpCustomInfo : IInboundData
{
    MESSAGE(CmpCustomInfo, "CmpCustomInfo")
    std::string customName;
    std::string customValue;
};

struct CmpInfo : IInboundData
{
    MESSAGE(CmpInfo, "CmpInfo")
    std::string objName;
    int similarity = -1;
    CmpLibInfo libInfo;
    std::vector<CmpCustomInfo> customInfo;
};

struct CmpResult : IInboundData
{
    MESSAGE(CmpResult, "CmpResult")
    CmpResultTarget target;
    int ruleID = -1;
    int status = -1;
    std::vector<CmpInfo> cmpInfo;
};

// ---- Tivra events

struct AlertInfoRegion : IInboundData
{
    MESSAGE(AlertInfoRegion, "AlertInfoRegion")
    PictureRect rect;
    std::vector<AlarmRegionPoint> polygon;
};

struct AlertInfoTarget : IInboundData
{
    MESSAGE(AlertInfoTarget, "AlertInfoTarget")
    int id = 0;
    int type = 0;
    int confidence = 0;
    int relatedId = -1;
    std::string relatedmodelID;
    AlertInfoRegion region;
};

struct AlertInfoRuleInfo : IInboundData
{
    MESSAGE(AlertInfoRuleInfo, "AlertInfoRuleInfo")
    int ruleID = -1;
    int triggerType = 0;
    int movDir = 0;
    AlertInfoRegion region;
};

struct BaseIdInfo : IInboundData
{
    MESSAGE(BaseIdInfo, "BaseIdInfo")
    int baseId = 0;
};

struct AlertInfoUniteInfo : IInboundData
{
    MESSAGE(AlertInfoUniteInfo, "AlertInfoUniteInfo")
    int ruleID = -1;
    int triggerType = 0;
    std::vector<BaseIdInfo> baseIdInfo;
};

struct AlertsInfo : IInboundData
{
    MESSAGE(AlertsInfo, "AlertsInfo")
    AlertInfoTarget target;
    AlertInfoRuleInfo ruleInfo;
    AlertInfoUniteInfo uniteInfo;
};

struct StatInfoRegionCount : IInboundData
{
    MESSAGE(StatInfoRegionCount, "StatInfoRegionCount")
    int targetNum = -1;
    int densityLevel = -1;
    int densityRatio = -1;
};

struct StatInfopdcCount : IInboundData
{
    MESSAGE(StatInfopdcCount, "StatInfopdcCount")
    int leaveNum = -1;
    int enterNum = -1;
};

struct StatInfoStatParam : IInboundData
{
    MESSAGE(StatInfoStatParam, "StatInfoStatParam")
    StatInfoRegionCount regionCount;
    StatInfopdcCount pdcCount;
};

struct StatInfo : IInboundData
{
    MESSAGE(StatInfo, "StatInfo")
    int ruleID = -1;
    int statType = -1;
    StatInfoStatParam statParam;
};

struct TivraEvent : IInboundData
{
    MESSAGE(TivraEvent, "TivraEvent")
    std::vector<AlertsInfo> alertInfo;
    std::vector<StatInfo> statInfo;
    std::vector<CmpResult> cmpResult;
};

struct TivraSuiteInfo : IInboundData
{
    MESSAGE(TivraSuiteInfo, "TivraSuiteInfo")
    std::vector<TivraTarget> targets;
    protocol::TivraEvent TivraEvent;
    std::string strTargetImage;
    std::string strTargetBackgroundImage;
    protocol::AlarmPictureInfo AlarmPictureInfo;
    protocol::AlarmPictureInfo AddAlarmPictureInfo;
    std::string strJsonInfo;
    int iType = 0;
    int iShowType = 0;
    std::string strPID;
    int iPresetIndex = 0;
    int iDeviceCategory = 0;
};

// ---- Tivra alarms

struct AlarmPolygonPoint : IInboundData
{
    MESSAGE(AlarmPolygonPoint, "AlarmPolygonPoint")
    AlarmPolygonPoint(double itsX, double itsY) : x(itsX), y(itsY) {}
    double x = 0;
    double y = 0;
};

struct TivraFaceAttribute : IInboundData
{
    MESSAGE(TivraFaceAttribute, "TivraFaceAttribute")
    int Enable = -1;
    int Glass = -1;
    int Mask = -1;
    int Hat = -1;
    int Gender = -1;
    int FaceExpression = -1;
    int AgeStage = -1;
};

struct TivraCmpResultInfo : IInboundData
{
    MESSAGE(TivraCmpResultInfo, "TivraCmpResultInfo")
    std::string strName;
    std::string strLibName;
    int iSimilarty = 0;
    std::vector<std::string> vsCustomInfos;
};

struct TivraCmpResult : IInboundData
{
    MESSAGE(TivraCmpResult, "TivraCmpResult")
    int iCmpResult = -1;
    std::vector<TivraCmpResultInfo> vsCmpInfos;
};

struct TivraStateInfo : IInboundData
{
    MESSAGE(TivraStateInfo, "TivraStateInfo")
    int iReserved = -1;
    int iTargetNum = -1;
    int iDensityLevel = -1;
    int iDensityRatio = -1;
    int iLeaveNum = -1;
    int iEnterNum = -1;
};

struct TivraTargetInfo : IInboundData
{
    MESSAGE(TivraTargetInfo, "TivraTargetInfo")
    int iTargetType = 0;
    int iTargetID = -1;
    std::string strMainTitle;
    std::vector<std::string> vsSubTitles;
    std::vector<AlarmPolygonPoint> vsPloygons;
    TivraFaceAttribute struFaceAttribute;
    TivraCmpResult struCmpResult;
    TivraStateInfo struStateInfo;
    bool isReserved = false;
    int iReserved = -1;
};

struct TivraRuleInfo : IInboundData
{
    MESSAGE(TivraRuleInfo, "TivraRuleInfo")
    std::string strRuleName;
    int iRuleID = -1;
    int iRuleType = -1;
    std::vector<TivraTargetInfo> vsTargetInfos;
    std::vector<AlarmPolygonPoint> vsReserved;
};

struct TivraAlarmInfo : IInboundData
{
    MESSAGE(TivraAlarmInfo, "TivraAlarmInfo")
    cJSON* ToJsonWithoutJsonInfo() const;
    std::vector<TivraRuleInfo> vsRuleInfos;
    std::vector<TivraAudioInfo> vsAudioInfos;
    AlarmPictureInfo struMajorPic;
    AlarmPictureInfo struMinorPic;
    AlarmPictureInfo struTargetPic;
    AlarmPictureInfo struTargetBkPic;
    AlarmPictureInfo TivraDotMatrixInfo;
    std::string strChannelName;
    std::int64_t tmOccurTime = 0;
    int iDeviceCategory = 0;
    std::string strPid;
    std::string strJsonInfo;
    std::string strReserved;
};

// ---- The whole alarm

struct IntelAlarmInfoStruct : IInboundData
{
    MESSAGE(IntelAlarmInfoStruct, "IntelAlarmInfoStruct")
    std::string LinkageUid;
    IntelAlarmFaceContrastInfo FaceContrast;
    IntelVCASmartAlarm VCASmart;
    TivraSuiteInfo TivraSuite;
    TivraAlarmInfo TivraSuiteEx;
    protocol::DevLinkCamera DevLinkCamera;
    LFPDAlarmInfo LFPD;
    CameraGroupPeopleCount CameraGroupPeopleCounting;
    protocol::SecurityCheckInfo SecurityCheckInfo;
    protocol::MetalDetection MetalDetection;
    protocol::SecurityPeopleDetection SecurityPeopleDetection;
    VisiblePackageEventInfo visiblePackageEvent;
    SecurityFaceCapture faceCapture;
    std::vector<IntelAlarmFaceInfo> IntelAlarmFaceInfoList;
    std::vector<IntelAlarmHumanInfo> IntelAlarmHumanInfoList;
    std::vector<IntelAlarmNonMotorInfo> IntelAlarmNonMotorInfoList;
    std::vector<IntelAlarmVehicleInfo> IntelAlarmVehicleInfoList;
    std::vector<IntelAlarmMEFInfo> IntelAlarmMEFInfoList;
};

} // namespace protocol

#include "JSONStruct/Alarm/IntelAlarmInfo.h"

#include "JSONStruct/Fields.h"

#include <cjson/cJSON.h>

namespace protocol {

FIELDS(TivraKwsWuw, iAttrValue, iAttrConf)
FIELDS(TivraAudioInfo, (vsTivraKwsWuw, append))
FIELDS(TivraDotMatrixInfo, CompressedUrl, CompressedContentID)

FIELDS(TargetObj, id, modelID, type, confidence, valid, visible, reliable, rect, polygon)
FIELDS(TargetClassify, attrType, attrValue, attrConf)
FIELDS(TargetOCRClassify, OcrResult, OcrConf)
FIELDS(TargetFaceCmpCustomInfo, CustomName, CustomValue)
FIELDS(TargetFaceCmpInfo, Similarity, LibName, Name, (FaceCmpCustomInfo, append))
FIELDS(TargetFaceCmp, Enable, State, (FaceCmpInfo, append))
FIELDS(AIFaceAttribute, Enable, Glass, Mask, Hat, Gender, FaceExpression, AgeStage)
FIELDS(TargetProp, modelID, classify, ocrclassify, faceCmp, faceAttr)
FIELDS(TivraTarget, obj, properties)

FIELDS(CmpResultRegion, rect, polygon)
FIELDS(CmpResultTarget, modelID, id, type, region)
FIELDS(CmpLibInfo, libThr, libName, libIndex)
FIELDS(CmpCustomInfo, customName, customValue)
FIELDS(CmpInfo, objName, similarity, libInfo, customInfo)
FIELDS(CmpResult, target, ruleID, status, cmpInfo)

FIELDS(AlertInfoRegion, rect, polygon)
FIELDS(AlertInfoTarget, id, type, confidence, relatedId, relatedmodelID, region)
FIELDS(AlertInfoRuleInfo, ruleID, triggerType, movDir, region)
FIELDS(BaseIdInfo, baseId)
FIELDS(AlertInfoUniteInfo, ruleID, triggerType, (baseIdInfo, append))
FIELDS(AlertsInfo, target, ruleInfo, uniteInfo)
FIELDS(StatInfoRegionCount, targetNum, densityLevel, densityRatio)
FIELDS(StatInfopdcCount, leaveNum, enterNum)
FIELDS(StatInfoStatParam, regionCount, pdcCount)
FIELDS(StatInfo, ruleID, statType, statParam)
FIELDS(TivraEvent, alertInfo, statInfo, cmpResult)
FIELDS(TivraSuiteInfo, strTargetImage, strTargetBackgroundImage, AlarmPictureInfo, AddAlarmPictureInfo,
       TivraEvent, strJsonInfo, iType, iPresetIndex, iDeviceCategory, iShowType, strPID, targets)

FIELDS(AlarmPolygonPoint, x, y)
FIELDS(TivraFaceAttribute, Enable, Glass, Mask, Hat, Gender, FaceExpression, AgeStage)
FIELDS(TivraCmpResultInfo, strName, (vsCustomInfos, append), strLibName, iSimilarty)
FIELDS(TivraCmpResult, iCmpResult, (vsCmpInfos, append))
FIELDS(TivraStateInfo, iTargetNum, (iDensityLevel, named("idensityLevel") | writtenAs("iDensityLevel")),
       iDensityRatio, iLeaveNum, iEnterNum)
FIELDS(TivraTargetInfo, iTargetType, iTargetID, strMainTitle, (vsSubTitles, append), (vsPloygons, append),
       struFaceAttribute, struCmpResult, struStateInfo)
FIELDS(TivraRuleInfo, strRuleName, iRuleID, iRuleType, (vsTargetInfos, append))
FIELDS(TivraAlarmInfo, (vsRuleInfos, append), (vsAudioInfos, append), struMajorPic, struMinorPic,
       struTargetPic, struTargetBkPic, TivraDotMatrixInfo, strJsonInfo, iDeviceCategory, strChannelName,
       strPid, tmOccurTime)

FIELDS(IntelAlarmInfoStruct, LinkageUid, FaceContrast, VCASmart, DevLinkCamera, TivraSuite, TivraSuiteEx,
       LFPD, CameraGroupPeopleCounting, SecurityCheckInfo, MetalDetection, SecurityPeopleDetection,
       visiblePackageEvent, faceCapture, IntelAlarmFaceInfoList, IntelAlarmHumanInfoList,
       IntelAlarmNonMotorInfoList, IntelAlarmVehicleInfoList, IntelAlarmMEFInfoList)

void TargetObj::FromJson(const cJSON* json)
{
    IInboundData::FromJson(json);
    if (json && !cJSON_HasObjectItem(json, "polygon"))
        polygon = {{0.44636, 0.58317}, {0.97171, 0.085769}, {0.970812, 0.918384}, {0.445462, 0.915785}};
}

cJSON* TivraAlarmInfo::ToJsonWithoutJsonInfo() const
{
    cJSON* json = ToJson();
    cJSON_DeleteItemFromObjectCaseSensitive(json, "strJsonInfo");
    return json;
}

} // namespace protocol

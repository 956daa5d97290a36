#include "JSONStruct/Device/AnalysisMessages.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(TaskInfoReq, relatedServer, relateChannelNo)
FIELDS(TaskRuleInfo, guid, id, name, eventType)
FIELDS(TaskRuleInfoData, ruleInfo)
FIELDS(TaskChannelInfo, (channelGuid, omitEmpty), (channelName, omitEmpty), channelNo, recordID,
       taskChannelType, (streamID, omitEmpty), ruleInfoList)
FIELDS(TaskInfo, (guid, omitEmpty), name, ID, (relatedServer, omitEmpty), (monitorPointIndex, omitEmpty),
       channelNo, relateChannelNo, (TaskChannelInfoList, append), (algorithmType, omitEmpty), taskType)
FIELDS(TaskInfoData, taskInfo)
FIELDS(VpCaptureTaskCond, taskID)
FIELDS(VpCaptureProgressCond, taskID, VPAudioFilePathType)

FIELDS(TivraDescriptionLabel, strKey, strValue)
FIELDS(TivraDescriptionChildLabel, strKey,
       (mapValueChild, &TivraDescriptionLabel::strKey, &TivraDescriptionLabel::strValue))
FIELDS(TivraDescription, model, type, mutiProOld,
       (mapLabel, &TivraDescriptionLabel::strKey, &TivraDescriptionLabel::strValue),
       (mapLabelChild, &TivraDescriptionChildLabel::strKey, &TivraDescriptionChildLabel::mapValueChild))
FIELDS(SingleTivraDescription, deviceGUID, MPID, CoordinationModelMPID, algorithmID, MPName, model, type,
       mutiProOld, (mapLabel, &TivraDescriptionLabel::strKey, &TivraDescriptionLabel::strValue),
       (mapLabelChild, &TivraDescriptionChildLabel::strKey, &TivraDescriptionChildLabel::mapValueChild))
FIELDS(TivraModelParam, deviceGuid, MPID, MPName, status, engineList, descriptionList, algorithmID, name,
       targetType, descriptionUrl, modelType, analysisSourceType, packageType, version, enumType, algSorting)
FIELDS(TivraCoordinationModelParam, MPID, MPName, MPVersion, PerformanceMPID,
       (SuperPrecisionMPID, writtenAs("strSuperPrecisionMPID")), ApplicationMode)
FIELDS(DeviceTivraModelData, TivraModelParamList, (TivraCoordinationModelParamList, append))
FIELDS(ModelIDReq, modelID)
FIELDS(ModelIDDescReq, MPID, modelID)

FIELDS(AppTask, appPath, GUIDlist)
FIELDS(AppInfo, id, name, softVersion)
FIELDS(AppList, AppInfoList)
FIELDS(AppListData, AppList)
FIELDS(AppManage, id, manualCmd)

} // namespace protocol

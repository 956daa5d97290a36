#pragma once
// Analysis on a device: its tasks with their channels and rules, the models, and the applications there.

#include "JSONStruct/Message.h"

#include <map>

namespace protocol {

// ---- Tasks

struct TaskInfoReq : IInboundData
{
    MESSAGE(TaskInfoReq, "taskInfoRequery")
    std::string relatedServer;
    int relateChannelNo = 0;
};

struct TaskRuleInfo : IReturnData
{
    RECORD(TaskRuleInfo)
    std::string guid;
    std::string id;
    std::string name;
    std::string eventType;
};

struct TaskRuleInfoData : IReturnData
{
    RECORD(TaskRuleInfoData)
    TaskRuleInfo ruleInfo;
};

struct TaskChannelInfo : IReturnData
{
    RECORD(TaskChannelInfo)
    std::string channelGuid;
    std::string channelName;
    int channelNo = 0;
    int recordID = 0;
    std::string streamID;
    int taskChannelType = 0;
    std::vector<TaskRuleInfo> ruleInfoList;
};

struct TaskInfo : IReturnData
{
    RECORD(TaskInfo)
    std::string guid;
    std::string name;
    std::string ID;
    std::string relatedServer;
    std::string monitorPointIndex;
    int channelNo = 0;
    int relateChannelNo = 0;
    std::string algorithmType;
    std::vector<TaskChannelInfo> TaskChannelInfoList;
    int taskType = -1;
};

struct TaskInfoData : IReturnData
{
    RECORD(TaskInfoData)
    TaskInfo taskInfo;
};

struct VpCaptureTaskCond : IInboundData
{
    MESSAGE(VpCaptureTaskCond, "VpCaptureTaskCond")
    std::string taskID;
};

struct VpCaptureProgressCond : IInboundData
{
    MESSAGE(VpCaptureProgressCond, "VpCaptureProgressCond")
    std::string taskID;
    std::string VPAudioFilePathType;
};

// ---- Models. Their labels travel as lists of keys and values

struct TivraDescriptionLabel : IReturnData
{
    RECORD(TivraDescriptionLabel)
    std::string strKey;
    std::string strValue;
};

using TivraLabels = std::map<std::string, std::string>;

struct TivraDescriptionChildLabel : IReturnData
{
    RECORD(TivraDescriptionChildLabel)
    std::string strKey;
    TivraLabels mapValueChild;
};

struct TivraDescription : IReturnData
{
    RECORD(TivraDescription)
    std::string model;
    int type = 0;
    bool mutiProOld = false;
    TivraLabels mapLabel;
    std::map<std::string, TivraLabels> mapLabelChild;
};

struct SingleTivraDescription : IReturnData
{
    RECORD(SingleTivraDescription)
    std::string deviceGUID;
    std::string MPID;
    std::string CoordinationModelMPID;
    std::string algorithmID;
    std::string MPName;
    std::string model;
    int type = 0;
    bool mutiProOld = false;
    TivraLabels mapLabel;
    std::map<std::string, TivraLabels> mapLabelChild;
};

struct TivraModelParam : IReturnData
{
    RECORD(TivraModelParam)
    std::string deviceGuid;
    std::string MPID;
    std::string MPName;
    int status = 0;
    std::vector<int> engineList;
    std::vector<TivraDescription> descriptionList;
    std::string algorithmID;
    std::string name;
    std::string targetType;
    std::string descriptionUrl;
    std::string modelType;
    std::string analysisSourceType;
    std::string packageType;
    std::string version;
    int enumType = 0;
    bool algSorting = false;
};

struct TivraCoordinationModelParam : IReturnData
{
    RECORD(TivraCoordinationModelParam)
    std::string MPID;
    std::string MPName;
    std::string MPVersion;
    std::string PerformanceMPID;
    std::string SuperPrecisionMPID;
    int ApplicationMode = -1;
};

struct DeviceTivraModelData : IReturnData
{
    RECORD(DeviceTivraModelData)
    std::vector<TivraModelParam> TivraModelParamList;
    std::vector<TivraCoordinationModelParam> TivraCoordinationModelParamList;
};

struct ModelIDReq : IInboundData
{
    MESSAGE(ModelIDReq, "modelIDReq")
    std::string modelID;
};

struct ModelIDDescReq : IInboundData
{
    MESSAGE(ModelIDDescReq, "modelIDDescReq")
    std::string MPID;
    std::string modelID;
};

// ---- Applications

struct AppTask : IInboundData
{
    MESSAGE(AppTask, "appTask")
    std::string appPath;
    std::vector<std::string> GUIDlist;
};

struct AppInfo : IReturnData
{
    RECORD(AppInfo)
    int id = 0;
    std::string name;
    std::string softVersion;
};

struct AppList : IReturnData
{
    RECORD(AppList)
    std::vector<AppInfo> AppInfoList;
};

struct AppListData : IReturnData
{
    RECORD(AppListData)
    protocol::AppList AppList;
};

struct AppManage : IInboundData
{
    MESSAGE(AppManage, "AppManage")
    int id = 0;
    std::string manualCmd;
};

} // namespace protocol

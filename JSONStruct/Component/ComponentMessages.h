#pragma once
// What the host's component framework and its components tell each other. A message is named by its method,
// and a request and its response share the name. Only those of the download centre travel in this module.

#include "JSONStruct/Message.h"

namespace protocol {

// The download centre: progress goes to the host, operations come from it.

struct ProgressD : ILPCData
{
    RECORD(ProgressD)
    int notifyIndex = 0;
    std::string guid;
    std::string name;
    std::string taskType;
    std::string updateType;
    int progress = 0;
    std::string filePath;
    std::int64_t fileSize = 0;
    int firstErrorCode = 0;
    int secondErrorCode = 0;
    std::string component;
};

struct ShowDownloadProgressRequestData : ILPCData
{
    MESSAGE(ShowDownloadProgressRequestData, "showDownloadProgress")
    std::vector<ProgressD> progressDList;
    int WaitDownloadNum = -1; // -1: not told
};

struct Operation : ILPCData
{
    RECORD(Operation)
    std::string strGuid;
    std::string strOperationType; // pause, continue or delete
};

struct OperateDownloadRequestData : ILPCData
{
    MESSAGE(OperateDownloadRequestData, "operateDownload")
    std::string component;
    std::vector<Operation> operationList;
};

// Loading components; their windows, menus and widgets.

struct Component : ILPCData
{
    RECORD(Component)
    std::string id;
    std::string arguments;
    std::string filePath;
};

struct LoadComponentsRequestData : ILPCData
{
    MESSAGE(LoadComponentsRequestData, "loadComponents")
    std::vector<Component> componentList;
    int timeOut = 0;
};

struct LoadComponentsResponseData : ILPCData
{
    MESSAGE(LoadComponentsResponseData, "loadComponents")
    bool complete = false;
    std::vector<std::string> componentLoaded;
    std::vector<std::string> componentUnloaded;
    int componentsLoadingPercent = 0;
};

struct GetWndHandleRequestData : ILPCData
{
    MESSAGE(GetWndHandleRequestData, "getWndHandle")
    int type = 0;
    std::string id;
};

struct GetWndHandleResponseData : ILPCData
{
    MESSAGE(GetWndHandleResponseData, "getWndHandle")
    int wndId = 0;
};

struct PermissionCodeRequestData : ILPCData
{
    MESSAGE(PermissionCodeRequestData, "getPermCode")
    std::string url;
    int method = 0;
};

struct PermissionCodeResponseData : ILPCData
{
    MESSAGE(PermissionCodeResponseData, "getPermCode")
    std::string pcode;
};

struct ShowMenuWndRequestData : ILPCData
{
    MESSAGE(ShowMenuWndRequestData, "showMenuWnd")
    std::string id;
};

struct WidgetOperationRequestData : ILPCData
{
    MESSAGE(WidgetOperationRequestData, "widgetOperation")
    int type = 0;
    int command = 0;
    std::string id;
};

struct WidgetOperateParamRequestData : ILPCData
{
    MESSAGE(WidgetOperateParamRequestData, "widgetOperateParam")
    int type = 0;
    std::string id;
    std::string param;
};

struct ComponentClosedResponseData : ILPCData
{
    MESSAGE(ComponentClosedResponseData, "componentClosed")
    std::string id;
};

struct ShowWndRequestData : ILPCData
{
    MESSAGE(ShowWndRequestData, "showWnd")
    int type = 0;
    std::string id;
};

// Importing devices into a group.

struct ResourceImport : ILPCData
{
    RECORD(ResourceImport)
    int type = 0;
    std::vector<std::string> guidList;
};

struct DeviceImport : ILPCData
{
    RECORD(DeviceImport)
    std::string guid;
    std::vector<ResourceImport> resourceImportList;
};

struct ImportGroupRequestData : ILPCData
{
    MESSAGE(ImportGroupRequestData, "importGroup")
    std::string groupGuid;
    std::vector<DeviceImport> deviceImportList;
};

struct ResourceImportResult : ILPCData
{
    RECORD(ResourceImportResult)
    std::string guid;
    std::string elementGuid;
    std::string code;
};

struct DeviceImportResult : ILPCData
{
    RECORD(DeviceImportResult)
    std::string guid;
    std::string code;
    std::vector<ResourceImportResult> resourceImportResultList;
};

struct ImportGroupResponseData : ILPCData
{
    MESSAGE(ImportGroupResponseData, "importGroup")
    std::vector<DeviceImportResult> deviceImportResultList;
};

// Pages of the system configuration.

struct SystemConfigPageChangedRequestData : ILPCData
{
    MESSAGE(SystemConfigPageChangedRequestData, "systemConfigPageChanged")
    std::string id;
};

struct SystemConfigPageChangedResponseData : ILPCData
{
    MESSAGE(SystemConfigPageChangedResponseData, "systemConfigPageChanged")
    bool result = false;
};

struct SystemConfigPageSaveRequestData : ILPCData
{
    MESSAGE(SystemConfigPageSaveRequestData, "systemConfigPageSave")
    std::string id;
    bool save = false;
};

struct SystemConfigPageSaveResponseData : ILPCData
{
    MESSAGE(SystemConfigPageSaveResponseData, "systemConfigPageSave")
    bool result = false;
    bool needReboot = false;
    bool needGetStream = false;
    bool needSearchRecord = false;
    bool needSearchEvent = false;
    bool needSearchVca = false;
    bool playPerformanceChanged = false;
};

// Resources and devices.

struct ResourceOverview : ILPCData
{
    RECORD(ResourceOverview)
    std::string resourceName;
    std::string resourceType;
    int used = 0;
    int total = 0;
};

struct GetResourceOverviewResponseData : ILPCData
{
    MESSAGE(GetResourceOverviewResponseData, "getResourceOverview")
    std::vector<ResourceOverview> resourceOverviewList;
};

struct QueryDeviceInfoCondition : ILPCData
{
    RECORD(QueryDeviceInfoCondition)
    std::vector<int> deivceCategoryList;
    std::vector<std::string> guidList;
    int resourceType = 0;
    std::vector<std::string> devAddtionalFieldList;
    std::vector<std::string> resAddtionalFieldList;
};

struct GetDeviceInfoRequestData : ILPCData
{
    MESSAGE(GetDeviceInfoRequestData, "getDeviceInfo")
    QueryDeviceInfoCondition queryDeviceInfoCondition;
};

struct DevResource : ILPCData
{
    RECORD(DevResource)
    std::string guid;
    int type = 0;
    int subtype = 0;
    int no = 0;
    std::string id;
    bool enable = false;
    bool online = false;
};

struct DeviceInfo : ILPCData
{
    RECORD(DeviceInfo)
    std::string guid;
    std::string name;
    std::string ip;
    std::string serialNo;
    int deviceCategory = -1;
    int addMode = -1;
    std::vector<DevResource> devResourceList;
};

struct GetDeviceInfoResponseData : ILPCData
{
    MESSAGE(GetDeviceInfoResponseData, "getDeviceInfo")
    std::vector<DeviceInfo> deviceInfoList;
};

// Commands for devices and play windows.

struct SyncTimeRequestData : ILPCData
{
    MESSAGE(SyncTimeRequestData, "SyncTime")
    bool SyncTime = false;
};

struct JoystickKeyboardCtrlRequestData : ILPCData
{
    MESSAGE(JoystickKeyboardCtrlRequestData, "JoystickKeyboardCtrl")
    int OuterDeviceControlWndType = 0;
    int iWindowIndex = 0;
    int OuterDeviceControlType = 0;
    bool bStop = false;
    int iIndex = 0;
    int iSpeed = 0;
    bool bNeedJudge3DPTZAbility = false;
};

struct JoystickKeyboard3DPtzCtrlRequestData : ILPCData
{
    MESSAGE(JoystickKeyboard3DPtzCtrlRequestData, "JoystickKeyboard3DPtzCtrl")
    int OuterDeviceControlWndType = 0;
    int iWindowIndex = 0;
    int cPDirect = 0;
    int cPSpeed = 0;
    int cTDirect = 0;
    int cTSpeed = 0;
    int cZDirect = 0;
    int cZSpeed = 0;
    std::string cRes;
    bool bStop = false;
};

// The state of components, the frame and its windows.

struct ComponentStateNotifyRequestData : ILPCData
{
    MESSAGE(ComponentStateNotifyRequestData, "componentStateNotify")
    std::string strappid;
    bool brecover = false;
    bool bsavestate = false;
};

struct ShowShadeFrameRequestData : ILPCData
{
    MESSAGE(ShowShadeFrameRequestData, "showShadeFrame")
    std::string title;
    int type = 0;
    std::string id;
    int wndId = 0;
};

struct HideShadeFrameRequestData : ILPCData
{
    MESSAGE(HideShadeFrameRequestData, "hideShadeFrame")
    int type = 0;
    std::string id;
};

struct FrameworkWindowMoveRequestData : ILPCData
{
    MESSAGE(FrameworkWindowMoveRequestData, "frameworkMove")
    int moveX = -1;
    int moveY = -1;
    std::string appID;
};

struct JumpWndRequestData : ILPCData
{
    MESSAGE(JumpWndRequestData, "jumpWnd")
    int wndType = 0;
    std::string primaryWnd;
    std::string secondayWnd;
    std::string tertiaryWnd;
};

struct UnloadAllComponentsRequestData : ILPCData
{
    MESSAGE(UnloadAllComponentsRequestData, "unloadAllComponents")
    int timeOut = 0;
};

struct UnloadComponentsResponseData : ILPCData
{
    MESSAGE(UnloadComponentsResponseData, "unloadComponents")
    bool complete = false;
    std::vector<std::string> componentUnloaded;
    int componentUnloadingPercent = 0;
};

struct SwitchUserStopWorkingRequestData : ILPCData
{
    MESSAGE(SwitchUserStopWorkingRequestData, "switchUserStopWorking")
    bool stopWorking = false;
};

struct SwitchUserUpdateFrameRequestData : ILPCData
{
    MESSAGE(SwitchUserUpdateFrameRequestData, "switchUserUpdateFrame")
    bool updateFrame = false;
};

// Applications in tabs and on a second screen.

struct GetAuxiliaryScreenAppRequestData : ILPCData
{
    MESSAGE(GetAuxiliaryScreenAppRequestData, "getAuxiliaryScreenApp")
    std::string id;
};

struct GetAuxiliaryScreenAppResponseData : ILPCData
{
    MESSAGE(GetAuxiliaryScreenAppResponseData, "getAuxiliaryScreenApp")
    std::string id;
    std::string name;
    std::string tabIconPath;
    std::string tabSelIconPath;
};

struct AppTabRemovedRequestData : ILPCData
{
    MESSAGE(AppTabRemovedRequestData, "appTabRemoved")
    std::string id;
};

struct TabSwitchRequestData : ILPCData
{
    MESSAGE(TabSwitchRequestData, "tabSwitch")
    std::string frameID;
    std::string pluginID;
    bool visible = false;
};

struct CloseOpenTabData : ILPCData
{
    MESSAGE(CloseOpenTabData, "CloseOpenTab")
    std::string FrameID;
    std::string PluginID;
};

struct ShowTIPWndRequestData : ILPCData
{
    MESSAGE(ShowTIPWndRequestData, "ShowTipWidget")
    std::string PluginID;
    std::string FrameID;
};

// Configuration files and names of resources.

struct ExportConfigurationFilesRequestData : ILPCData
{
    MESSAGE(ExportConfigurationFilesRequestData, "exportConfigurationFiles")
    std::string path;
    bool exportall = false;
};

struct ImportConfigurationFilesRequestData : ILPCData
{
    MESSAGE(ImportConfigurationFilesRequestData, "importConfigurationFiles")
    std::string path;
};

struct RefreshResourceGuid : ILPCData
{
    RECORD(RefreshResourceGuid)
    int type = 0;
    std::string guid;
    std::string deviceGuid;
};

struct RefreshResourceNameRequestData : ILPCData
{
    MESSAGE(RefreshResourceNameRequestData, "refreshResourceName")
    std::vector<RefreshResourceGuid> refreshResourceGuidList;
};

struct RefreshResourceResult : ILPCData
{
    RECORD(RefreshResourceResult)
    std::string guid;
    std::string name;
    std::string code;
};

struct RefreshResourceNameResponseData : ILPCData
{
    MESSAGE(RefreshResourceNameResponseData, "refreshResourceName")
    std::vector<RefreshResourceResult> refreshResourceResultList;
};

// Access groups and consumption groups.

struct AccessGroupStatusDownloadRequestData : ILPCData
{
    MESSAGE(AccessGroupStatusDownloadRequestData, "accessGroupStatusDownload")
    std::vector<std::string> accessGroupGuidList;
    bool download = false;
};

struct ConsumpGroupStatusDownloadRequestData : ILPCData
{
    MESSAGE(ConsumpGroupStatusDownloadRequestData, "consumpGroupStatusDownload")
    std::vector<std::string> accessGroupGuidList;
    bool download = false;
};

struct AccessGroupStatusChangedRequestData : ILPCData
{
    MESSAGE(AccessGroupStatusChangedRequestData, "accessGroupStatusChanged")
    std::vector<std::string> groupGuidList;
    int operationType = 0;
    bool show = false;
};

// Settings of the client.

struct ChangeLanguageTypeRequestData : ILPCData
{
    MESSAGE(ChangeLanguageTypeRequestData, "changeLanguageType")
    int languageType = 0;
};

struct CheckPasswordRequestData : ILPCData
{
    MESSAGE(CheckPasswordRequestData, "checkPassword")
    std::string password;
};

struct CalendarTypeRequestData : ILPCData
{
    MESSAGE(CalendarTypeRequestData, "calendartype")
    int CalendarType = 0;
};

struct PurePwdVerifyAutoGenRequestData : ILPCData
{
    MESSAGE(PurePwdVerifyAutoGenRequestData, "purePwdVerifyAutoGen")
    bool showAutoGen = false;
};

struct GDPRRequestData : ILPCData
{
    MESSAGE(GDPRRequestData, "enableGdpr")
    bool enableGdpr = false;
};

struct EnableAutoexitClientRequestData : ILPCData
{
    MESSAGE(EnableAutoexitClientRequestData, "enableAutoExitClientTime")
    int enableAutoExitClientTime = 0;
};

struct EnableExportPersonInforRequestData : ILPCData
{
    MESSAGE(EnableExportPersonInforRequestData, "enableExportPersonInfor")
    bool enableExportPersonInfor = false;
};

// The web service and the keys of the SDK.

struct OpenZorvConnectWebData : ILPCData
{
    MESSAGE(OpenZorvConnectWebData, "openZorvConnectWeb")
    bool bOpenZorvConnectWeb = false;
};

struct GetZorvConnectWebRequestState : ILPCData
{
    MESSAGE(GetZorvConnectWebRequestState, "getZorvConnectWebState")
};

struct GetZorvConnectWebResponseState : ILPCData
{
    MESSAGE(GetZorvConnectWebResponseState, "getZorvConnectWebState")
    bool isOpened = false;
};

struct InitSDKByKestroData : ILPCData
{
    MESSAGE(InitSDKByKestroData, "initByKestroAppKey")
    std::string AppKey;
};

struct InitSDKByZorvLinkData : ILPCData
{
    MESSAGE(InitSDKByZorvLinkData, "initByZorvLinkAppKey")
    std::string AppKey;
};

} // namespace protocol

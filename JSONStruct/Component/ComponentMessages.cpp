#include "JSONStruct/Component/ComponentMessages.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(ProgressD, notifyIndex, guid, name, taskType, updateType, progress, fileSize, filePath, firstErrorCode,
       secondErrorCode, component)
FIELDS(ShowDownloadProgressRequestData, progressDList, WaitDownloadNum)
FIELDS(Operation, (strGuid, named("guid")), (strOperationType, named("operationType")))
FIELDS(OperateDownloadRequestData, component, operationList)

FIELDS(Component, (id, unrecorded), (arguments, unrecorded), (filePath, unrecorded))
FIELDS(LoadComponentsRequestData, (componentList, unrecorded), (timeOut, unrecorded))
FIELDS(LoadComponentsResponseData, (complete, unrecorded), (componentLoaded, unrecorded),
       (componentUnloaded, unrecorded), (componentsLoadingPercent, unrecorded))
FIELDS(GetWndHandleRequestData, (type, unrecorded), (id, unrecorded))
FIELDS(GetWndHandleResponseData, (wndId, unrecorded))
FIELDS(PermissionCodeRequestData, (url, unrecorded), (method, unrecorded))
FIELDS(PermissionCodeResponseData, (pcode, unrecorded))
FIELDS(ShowMenuWndRequestData, (id, unrecorded))
FIELDS(WidgetOperationRequestData, (type, unrecorded), (command, unrecorded), (id, unrecorded))
FIELDS(WidgetOperateParamRequestData, (type, unrecorded), (id, unrecorded), (param, unrecorded))
FIELDS(ComponentClosedResponseData, (id, unrecorded))
FIELDS(ShowWndRequestData, type, id)

FIELDS(ResourceImport, type, guidList)
FIELDS(DeviceImport, guid, resourceImportList)
FIELDS(ImportGroupRequestData, groupGuid, deviceImportList)
FIELDS(ResourceImportResult, guid, elementGuid, code)
FIELDS(DeviceImportResult, guid, code, resourceImportResultList)
FIELDS(ImportGroupResponseData, deviceImportResultList)

FIELDS(SystemConfigPageChangedRequestData, (id, named("id ") | unrecorded))
FIELDS(SystemConfigPageChangedResponseData, (result, unrecorded))
FIELDS(SystemConfigPageSaveRequestData, (id, unrecorded), (save, unrecorded))
FIELDS(SystemConfigPageSaveResponseData, result, needReboot, (needGetStream, named("needGetStream ")),
       needSearchRecord, needSearchEvent, needSearchVca, playPerformanceChanged)

FIELDS(ResourceOverview, resourceName, resourceType, used, total)
FIELDS(GetResourceOverviewResponseData, resourceOverviewList)
FIELDS(QueryDeviceInfoCondition, deivceCategoryList, guidList, resourceType, devAddtionalFieldList,
       resAddtionalFieldList)
FIELDS(GetDeviceInfoRequestData, queryDeviceInfoCondition)
FIELDS(DevResource, guid, type, subtype, no, id, enable, online)
FIELDS(DeviceInfo, guid, name, ip, serialNo, deviceCategory, addMode, devResourceList)
FIELDS(GetDeviceInfoResponseData, deviceInfoList)

FIELDS(SyncTimeRequestData, SyncTime)
FIELDS(JoystickKeyboardCtrlRequestData, OuterDeviceControlWndType, iWindowIndex, OuterDeviceControlType,
       bStop, iIndex, iSpeed, bNeedJudge3DPTZAbility)
FIELDS(JoystickKeyboard3DPtzCtrlRequestData, OuterDeviceControlWndType, iWindowIndex, cPDirect, cPSpeed,
       cTDirect, cTSpeed, cZDirect, cZSpeed, cRes, bStop)

FIELDS(ComponentStateNotifyRequestData, strappid, brecover, bsavestate)
FIELDS(ShowShadeFrameRequestData, title, type, id, wndId)
FIELDS(HideShadeFrameRequestData, type, id)
FIELDS(FrameworkWindowMoveRequestData, moveX, moveY, appID)
FIELDS(JumpWndRequestData, wndType, primaryWnd, secondayWnd, tertiaryWnd)
FIELDS(UnloadAllComponentsRequestData, timeOut)
FIELDS(UnloadComponentsResponseData, complete, componentUnloaded, componentUnloadingPercent)
FIELDS(SwitchUserStopWorkingRequestData, stopWorking)
FIELDS(SwitchUserUpdateFrameRequestData, updateFrame)

FIELDS(GetAuxiliaryScreenAppRequestData, id)
FIELDS(GetAuxiliaryScreenAppResponseData, id, name, tabIconPath, tabSelIconPath)
FIELDS(AppTabRemovedRequestData, id)
FIELDS(TabSwitchRequestData, frameID, pluginID, visible)
FIELDS(CloseOpenTabData, FrameID, PluginID)
FIELDS(ShowTIPWndRequestData, FrameID, PluginID)

FIELDS(ExportConfigurationFilesRequestData, path, exportall)
FIELDS(ImportConfigurationFilesRequestData, path)
FIELDS(RefreshResourceGuid, type, guid, deviceGuid)
FIELDS(RefreshResourceNameRequestData, refreshResourceGuidList)
FIELDS(RefreshResourceResult, guid, name, code)
FIELDS(RefreshResourceNameResponseData, refreshResourceResultList)

FIELDS(AccessGroupStatusDownloadRequestData, accessGroupGuidList, download)
FIELDS(ConsumpGroupStatusDownloadRequestData, accessGroupGuidList, download)
FIELDS(AccessGroupStatusChangedRequestData, groupGuidList, operationType, show)

FIELDS(ChangeLanguageTypeRequestData, languageType)
FIELDS(CheckPasswordRequestData, password)
FIELDS(CalendarTypeRequestData, CalendarType)
FIELDS(PurePwdVerifyAutoGenRequestData, showAutoGen)
FIELDS(GDPRRequestData, enableGdpr)
FIELDS(EnableAutoexitClientRequestData, enableAutoExitClientTime)
FIELDS(EnableExportPersonInforRequestData, enableExportPersonInfor)

FIELDS(OpenZorvConnectWebData, bOpenZorvConnectWeb)
FIELDS(GetZorvConnectWebRequestState)
FIELDS(GetZorvConnectWebResponseState, isOpened)
FIELDS(InitSDKByKestroData, AppKey)
FIELDS(InitSDKByZorvLinkData, AppKey)

} // namespace protocol

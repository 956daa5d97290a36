#include "playwindow/ui/LiveView/menu/LiveViewMenuTable.h"

#include <algorithm>

namespace {

using Menu = CLiveViewMenuMgr;

constexpr LiveViewMenuRow MENU_ROWS[] = {
    {1, Menu::ActionElectricLock, "OpenE-Lock", 105, true, false},
    {1, Menu::ActionAlarmLamp, "TurnOnAlarmLamp", 107, true, false},

    {2, Menu::ActionStopLiveView, "StopLiveView", 109, false},

    {3, Menu::ActionScreenshot, "Screenshot", 110, false},
    {3, Menu::ActionOtherCaptureModes, "OtherCaptureModes", 111, true},
    {3, Menu::ActionRecording, "StartRecording", 112, false},
    {3, Menu::ActionAudioRecord, "Kestro_Client.9a9b3ef371804bbeb977a197d13c8e9e.button", 112, true, false,
     false},
    {3, Menu::ActionPTZControl, "OpenPTZControl", 113, false},
    {3, Menu::ActionDigitalZoom, "OpenDigitalZoom", 114, false},
    {3, Menu::ActionAutoTracking, "EnableAuto-traking", 115, false},
    {3, Menu::ActionInstantPlayback, "SwitchToInstantPlayback", 116, true},
    {3, Menu::ActionFireSourceInformation, "FireSourceInformation", 117, true},
    {3, Menu::ActionShieldedArea, "DisplayShieldedArea", 118, true},
    {3, Menu::ActionExhaustGasInfo, "DisplayExhaustGasInfUsXmWXnq", 119, true},
    {3, Menu::ActionSmartRule, "Kestro_Client.EnableSmartRule.button", 165, true},
    {3, Menu::ActionStream, "Stream", 120, true},
    {3, Menu::ActionAlarmOutputControl, "AlarmOutputControl", 121, true},

    {4, Menu::ActionAudio, "StartAudio", 122, false},
    {4, Menu::ActionIPTwoWayAudio, "StartIPTwo-wayAudio", 123, false},
    {4, Menu::ActionChannelVoiceTalk, "Kestro_Client.ChannelVoiceTalk.name", 124, false},
    {4, Menu::ActionSound, "AudioOn", 125, false},

    {5, Menu::ActionCameraStatus, "CameraStatus", 126, false},
    {5, Menu::ActionRemoteConfiguration, "RemoteConfiguration", 127, false},
    {5, Menu::ActionVCAConfig, "VCAConfig", 127, false},
    {5, Menu::ActionSynchronization, "Synchronization", 128, false},
    {5, Menu::ActionTemperatureInformation, "ShowTemperatureInformation", 129, true},
    {5, Menu::ActionManualTemperatureDisplay, "EnableManualTemperatureDisplay", 131, true},
    {5, Menu::ActionCancelAlarm, "CancelAlarm", 132, true},
    {5, Menu::ActionFisheyeExpansion, "FisheyeExpansion", 133, true, true, false},
    {5, Menu::ActionBallLinkage, "Kestro_Client.ballLinkAge.button", 134, true, true, false},
    {5, Menu::ActionPanoramicView, "PanoramicView", 135, true, true, false},
    {5, Menu::ActionLinkToAccessControlPoint, "LinkToAccessControlPoint", 136, true, true, false},

    {6, Menu::ActionOpenLock, "OpenLock", 137, true, true, false},
    {6, Menu::ActionOpenLockChoice, "OpenLock", 138, true, true, false},
    {6, Menu::ActionLockOperations, "LockOperations", 139, true, true, false},
    {6, Menu::ActionDoor, "DoorAction", 140, true, true, false},
};

constexpr LiveViewSubMenuRow SUB_MENU_ROWS[] = {
    {Menu::ActionOtherCaptureModes, Menu::ActionPrintSnapshot, "PrintSnapshot"},
    {Menu::ActionOtherCaptureModes, Menu::ActionSendCaptureFileEmail, "SendCaptureFileEmail"},
    {Menu::ActionOtherCaptureModes, Menu::ActionCustomCapture, "CustomCapture"},
    {Menu::ActionDoor, Menu::ActionOpenDoor, "OpenDoor", 101},
    {Menu::ActionDoor, Menu::ActionCloseDoor, "CloseDoor", 102},
    {Menu::ActionDoor, Menu::ActionDoorAlwaysOpen, "AlwaysOpen", 103},
    {Menu::ActionDoor, Menu::ActionDoorAlwaysClose, "AlwaysClose", 104},
    {Menu::ActionOpenLockChoice, Menu::ActionOpenLock1, "Lock", 0, "1"},
    {Menu::ActionOpenLockChoice, Menu::ActionOpenLock2, "Lock", 0, "2"},
    {Menu::ActionLockOperations, Menu::ActionLockOperationClose, "CloseLock"},
    {Menu::ActionLockOperations, Menu::ActionLockOperationOpen, "OpenLock"},
    {Menu::ActionLockOperations, Menu::ActionLockOperationAlwaysOpen, "AlwaysOpen"},
    {Menu::ActionLockOperations, Menu::ActionLockOperationRecovery, "Recovery"},
};

constexpr LiveViewCheckRow CHECK_ROWS[] = {
    {Menu::ActionFireSourceInformation, Menu::CheckShowFireRegion, "ShowFireRegion"},
    {Menu::ActionFireSourceInformation, Menu::CheckLocateMaxTemperatureRegion, "LocateMaxTemperatureRegion"},
    {Menu::ActionFireSourceInformation, Menu::CheckShowFireTarget, "ShowFireTarget"},
    {Menu::ActionStream, Menu::CheckMainStream, "Kestro_Client.3f0fe9311dfe46ff9ea7f16dab6eef2a.name",
     "HighDefinition"},
    {Menu::ActionStream, Menu::CheckSubStream, "Sub-stream", "Fluent"},
    {Menu::ActionStream, Menu::CheckThirdStream, "ThirdStream", "Balanced"},
    {Menu::ActionStream, Menu::CheckVirtualStream, "VirtualStream", nullptr, true},
    {Menu::ActionStream, Menu::CheckFifthStream, "FifthStream", nullptr, true},
    {Menu::ActionStream, Menu::CheckSixthStream, "SixthStream", nullptr, true},
    {Menu::ActionStream, Menu::CheckSeventhStream, "SeventhStream", nullptr, true},
    {Menu::ActionStream, Menu::CheckEighthStream, "EighthStream", nullptr, true},
    {Menu::ActionStream, Menu::CheckNinthStream, "NinthStream", nullptr, true},
    {Menu::ActionStream, Menu::CheckTenthStream, "TenthStream", nullptr, true},
    {Menu::ActionStream, Menu::CheckAutoChangeStreamType, "Auto-changeStreamType"},
};

constexpr LiveViewStateRow STATE_ROWS[] = {
    {Menu::ActionElectricLock, {"CloseELock", nullptr, nullptr, 106}, {"OpenE-Lock", nullptr, nullptr, 105}},
    {Menu::ActionAlarmLamp,
     {"TurnOffAlarmLamp", nullptr, nullptr, 108},
     {"TurnOnAlarmLamp", nullptr, nullptr, 107}},
    {Menu::ActionStopLiveView,
     {"StopLiveView", "Stop_nor.svg", "Pause_nor.svg"},
     {"StartLiveView", "Play_nor.svg", "Play_nor.svg"}},
    {Menu::ActionRecording,
     {"StopRecording", "RecordStop_nor.svg", "RecordStop_sli.svg"},
     {"StartRecording", "Record_nor.svg", "Record_nor.svg"}},
    {Menu::ActionAudioRecord,
     {"Kestro_Client.701ef23c38164e4ca202de7aee8e7644.button", "RecordStop_nor.svg", "RecordStop_sli.svg"},
     {"Kestro_Client.9a9b3ef371804bbeb977a197d13c8e9e.button", "Record_nor.svg", "Record_nor.svg"}},
    {Menu::ActionPTZControl,
     {"ClosePTZControl", "PTZ_nor.svg", "PTZ_sli.svg"},
     {"OpenPTZControl", "PTZ_nor.svg", "PTZ_nor.svg"}},
    {Menu::ActionDigitalZoom,
     {"CloseDigitalZoom", "EZoom_nor.svg", "EZoom_sli.svg"},
     {"OpenDigitalZoom", "EZoom_nor.svg", "EZoom_nor.svg"}},
    {Menu::ActionAutoTracking, {"EnableAuto-traking"}, {"DisableAuto-tracking"}},
    {Menu::ActionAudio,
     {"StopAudio", "TalkStop_nor.svg", "TalkStop_nor.svg"},
     {"StartAudio", "Talk_nor.svg", "Talk_nor.svg"}},
    {Menu::ActionIPTwoWayAudio,
     {"StopIPTwo-wayAudio", "TalkStop_nor.svg", "TalkStop_nor.svg"},
     {"StartIPTwo-wayAudio", "Talk_nor.svg", "Talk_nor.svg"}},
    {Menu::ActionChannelVoiceTalk,
     {"Kestro_Client.StopAnalogChannelVoice.name", "TalkStop_nor.svg", "TalkStop_nor.svg"},
     {"Kestro_Client.ChannelVoiceTalk.name", "Talk_nor.svg", "Talk_nor.svg"}},
    {Menu::ActionSound, {"CloseVoice", "VolumeClose_nor.svg"}, {"AudioOn", "VolumeOpen_nor.svg"}},
    {Menu::ActionPanoramicView,
     {"OriginalView", "Skyglass_nor.svg"},
     {"PanoramicView", "SkyglassExpand_nor.svg"}},
    {Menu::ActionManualTemperatureDisplay,
     {"DisableManualTemperatureDisplay", nullptr, "ManualThermometry_sli.svg"},
     {"EnableManualTemperatureDisplay", nullptr, ":/Kestro/Toolbar/Images/Public/Menu/ManualShow_nor.svg"}},
    {Menu::ActionTemperatureInformation, {"HideTemperatureInformation"}, {"ShowTemperatureInformation"}},
    {Menu::ActionShieldedArea, {"HiddenShieldingAreaJCWyKiypVT"}, {"DisplayShieldedArea"}},
    {Menu::ActionExhaustGasInfo, {"HideExhaustInformatiSTMJUDYG"}, {"DisplayExhaustGasInfUsXmWXnq"}},
    {Menu::ActionSmartRule,
     {"Kestro_Client.DisableSmartRule.button"},
     {"Kestro_Client.EnableSmartRule.button"}},
};

} // namespace

std::span<const LiveViewMenuRow> LiveViewMenuRows()
{
    return MENU_ROWS;
}

std::span<const LiveViewSubMenuRow> LiveViewSubMenuRows()
{
    return SUB_MENU_ROWS;
}

std::span<const LiveViewCheckRow> LiveViewCheckRows()
{
    return CHECK_ROWS;
}

const LiveViewStateRow* LiveViewStateRowOf(ILiveViewMenu::LiveViewActionType enType)
{
    const auto* pRow = std::ranges::find(STATE_ROWS, enType, &LiveViewStateRow::enType);
    return pRow == std::end(STATE_ROWS) ? nullptr : pRow;
}

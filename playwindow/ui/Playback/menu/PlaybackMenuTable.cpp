#include "playwindow/ui/Playback/menu/PlaybackMenuTable.h"

#include <algorithm>

namespace KestroPlayWindow {

namespace {

using enum PlaybackMenuParam::PlaybackActionType;

constexpr PlaybackMenuRow PLAYBACK_MENU_ROWS[] = {
    {1, PlaybackActionBackPlay, "BackPlay", 141},
    {1, PlaybackActionPlay, "Play", 142},
    {1, PlaybackActionPause, "Pause", 143},
    {1, PlaybackActionStop, "Stop", 144},
    {1, PlaybackActionFastForward, "FastForward", 145},
    {1, PlaybackActionSlowForward, "SlowForward", 146},
    {1, PlaybackActionSingleFrame, "SingleFrame", 147},
    {1, PlaybackActionSingleFrameReverse, "SingleFrameReverse", 148},
    {1, PlaybackActionDigitalZoom, "OpenDigitalZoom", 114},
    {1, PlaybackActionTemperatureInformation, "ShowTemperatureInformation", 130, true},

    {2, PlaybackActionTagControl, "TagControl", 149},
    {2, PlaybackActionAddDefaultTag, "AddDefaultTag", 150, false, PlaybackActionTagControl},
    {2, PlaybackActionAddCustomTag, "AddCustomTag", 151, false, PlaybackActionTagControl},
    {2, PlaybackActionEditTag, "EditTag", 152, false, PlaybackActionTagControl},

    {3, PlaybackActionTranscodingPlayback, "TranscodingPlayback", 153},

    {4, PlaybackActionAccuratePositioning, "AccuratePositioning", 154},
    {4, PlaybackActionScreenshot, "Screenshot", 110},
    {4, PlaybackActionOtherCaptureModes, "OtherCaptureModes", 111},
    {4, PlaybackActionPrintSnapshot, "PrintSnapshot", 0, false, PlaybackActionOtherCaptureModes},
    {4, PlaybackActionSendCaptureFileEmail, "SendCaptureFileEmail", 0, false,
     PlaybackActionOtherCaptureModes},
    {4, PlaybackActionCustomCapture, "CustomCapture", 0, false, PlaybackActionOtherCaptureModes},
    {4, PlaybackActionRecording, "StartRecording", 0},
    {4, PlaybackActionDownload, "Download", 155},
    {4, PlaybackActionSound, "AudioOn", 0},
    {4, PlaybackActionSwitchCamera, "SwitchCamera", 156},

    {5, PlaybackActionFisheyeExpansion, "FisheyeExpansion", 157},

    {6, PlaybackActionPanoramicView, "PanoramicView", 158},

    {7, PlaybackActionSwitchToLiveView, "SwitchToLiveView", 159, true},

    {8, PlaybackActionVCASearch, "VCASearch", 160, true},
    {8, PlaybackActionMotionDetection, "EnableMotionDetection", 161, true, PlaybackActionVCASearch},
    {8, PlaybackActionTraversingPlane, "EnableTraversingPlane", 162, true, PlaybackActionVCASearch},
    {8, PlaybackActionIntrusionDetection, "EnableIntrusionDetection", 163, true, PlaybackActionVCASearch},
    {8, PlaybackActionVCAConfig, "VCAConfig", 164, true, PlaybackActionVCASearch},
    {8, PlaybackActionPrivacy, "Kestro_Client.6312763ed7454cbead2986cfbbf84aac.name", 166},
};

constexpr PlaybackStateRow PLAYBACK_STATE_ROWS[] = {
    {PlaybackActionDigitalZoom,
     {"CloseDigitalZoom", "EZoom_nor.svg", "EZoom_sli.svg"},
     {"OpenDigitalZoom", "EZoom_nor.svg", "EZoom_nor.svg"},
     true},
    {PlaybackActionTemperatureInformation,
     {"HideTemperatureInformation"},
     {"ShowTemperatureInformation"},
     true},
    {PlaybackActionRecording,
     {"StopRecording", "RecordStop_nor.svg", "RecordStop_sli.svg"},
     {"StartRecording", "Record_nor.svg", "Record_nor.svg"},
     true},
    {PlaybackActionSound, {"CloseVoice", "VolumeClose_nor.svg"}, {"AudioOn", "VolumeOpen_nor.svg"}, true},
    {PlaybackActionPanoramicView,
     {"OriginalView", ":/Kestro/Icon/Images/Public/Icon/Skyglass.png"},
     {"PanoramicView", ":/Kestro/Icon/Images/Public/Icon/SkyglassExpand.png"},
     false},
    {PlaybackActionMotionDetection, {"DisableMotionDetection"}, {"EnableMotionDetection"}, false},
    {PlaybackActionTraversingPlane, {"CloseTraversingPlane"}, {"EnableTraversingPlane"}, false},
    {PlaybackActionIntrusionDetection, {"CloseIntrusionDetection"}, {"EnableIntrusionDetection"}, false},
    {PlaybackActionPrivacy,
     {"Kestro_Client.6312763ed7454cbead2986cfbbf84aac.name", "Reverse_Privacy_nor.svg"},
     {"Kestro_Client.701c741e58984decb9f57c2cfcf36cad.name", "Reverse_Privacy_dis.svg"},
     true},
};

} // namespace

std::span<const PlaybackMenuRow> PlaybackMenuRows()
{
    return PLAYBACK_MENU_ROWS;
}

const PlaybackStateRow* PlaybackStateRowOf(PlaybackMenuParam::PlaybackActionType enType)
{
    const auto* pRow = std::ranges::find(PLAYBACK_STATE_ROWS, enType, &PlaybackStateRow::enType);
    return pRow == std::end(PLAYBACK_STATE_ROWS) ? nullptr : pRow;
}

} // namespace KestroPlayWindow

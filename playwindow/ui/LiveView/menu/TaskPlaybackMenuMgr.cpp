#include "playwindow/ui/LiveView/menu/TaskPlaybackMenuMgr.h"

namespace {

constexpr TaskMenuBase::Row TASK_PLAYBACK_ROWS[] = {
    {{"Pause", "Pause_nor.svg", "Pause_nor.svg"}, {"Play", "Play_nor.svg", "Play_nor.svg"}},
    {{"Stop", "Stop_nor.svg", "Stop_nor.svg"}},
    {{"SlowForward", "PlaySlow_nor.svg", "SpeedSlowy_nor.svg"}},
    {{"FastForward", "PlayFast_nor.svg", "SpeedFast_nor.svg"}},
    {{"SingleFrame", "ForwardPlay_nor.svg", "FrameView_nor.svg"}},
    {{"Screenshot", "Snapshot_nor.svg", "Snapshot_nor.svg"}},
    {{"StartRecording", "Record_nor.svg", "Record_nor.svg"},
     {"StopRecording", "RecordStop_nor.svg", "RecordStop_sli.svg"}},
    {{"AudioOn", "VolumeClose_nor.svg"}, {"CloseVoice", "VolumeOpen_nor.svg"}},
    {{"SwitchToLiveView", "InstanReplay_nor.svg", "InstantReplay_nor.svg"}},
};

} // namespace

TaskPlaybackMenuMgr::TaskPlaybackMenuMgr(QWidget* pParent)
    : TaskMenuBase(pParent, staticMetaObject, TASK_PLAYBACK_ROWS)
{
}

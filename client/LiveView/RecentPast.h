#pragma once
// What the live-view page plays back beside the instant playback of its cells.

#include "playwindow/common/PlaybackMenuParam.h"

#include <string>

class CLivePlayWindow;
class CStreamPlayWindowWithTask;

namespace RecentPast {

constexpr int HEARD_SECONDS = 5 * 60;

// The last five minutes of what a microphone has heard. The cell's camera waits behind it.
void PlayMicrophone(CLivePlayWindow& cell, const std::string& strGuid);
// The last minute of what a door station has seen, instead of what the cell plays.
void PlayDoorStation(CStreamPlayWindowWithTask& cell, const std::string& strCameraGuid);

} // namespace RecentPast

// All but the fisheye expansion, which the page does not do for recordings.
QList<KestroPlayWindow::PlaybackMenuParam::PlaybackActionType> PlaybackEntries();

#pragma once
// What the cells of the live-view page play back: the last two hours.

#include "playwindow/LiveViewPlugins.h"
#include "playwindow/common/PlaybackMenuParam.h"

class CLivePlayWindow;
class CStreamPlayWindowWithTask;

// A cell asks for the begin first: the other two times are those of that moment.
class RecentPast : public CLiveViewPlaybackPlugin
{
public:
    static constexpr int HEARD_SECONDS = 5 * 60;

    std::time_t GetBeginTime() override;
    std::time_t GetEndTime() override { return m_tNow; }
    std::time_t GetCurrentTime() override { return m_tNow; }

    // The last five minutes of what a microphone has heard. The cell's camera waits behind it.
    void PlayMicrophone(CLivePlayWindow& cell, const std::string& strGuid);
    // The last minute of what a door station has seen, instead of what the cell plays.
    static void PlayDoorStation(CStreamPlayWindowWithTask& cell, const std::string& strCameraGuid);

private:
    std::time_t m_tNow = 0;
};

// All but the fisheye expansion, which the page does not do for recordings.
QList<KestroPlayWindow::PlaybackMenuParam::PlaybackActionType> PlaybackEntries();

#pragma once
// What belongs to one playback. The record is made with the playback's files and dropped with them, and each
// start begins its part anew: so nothing has to be reset, and nothing reaches the next playback.

#include "playwindow/common/ElementLog.h"
#include "playwindow/controller/Playback/Base/PlaybackAbility.h"

#include <Replora/Replora.h>

#include <QtCore/QMap>
#include <QtGui/QPolygon>

#include <limits>
#include <memory>
#include <optional>
#include <vector>

namespace KestroPlayWindow {

// All that is needed to go on with a playback later, or in another window.
struct PlaybackResumeState
{
    int iReserved = -1;
    bool bPlaying = false;
    bool bReverse = false;
    bool bPaused = false;
    bool bSingleFrame = false;
    bool bRestricted = false;
    bool bClipping = false;
    std::time_t tPlay = -1;
    int iSpeed = 0;
    bool bSound = false;
    unsigned short uVolume = 0;
    PlaybackAbilityFlags ability;
    std::string strCameraGuid;
};

// From the first to the last moment of some files.
struct RecordedTime
{
    RecordedTime() = default; // of none
    explicit RecordedTime(const std::vector<Replora::CPlaybackFile*>& vecFiles);

    // Gaps, too.
    bool Reaches(std::time_t tTime) const { return tFirst - MissedSeconds <= tTime && tTime <= tLast; }
    static constexpr std::time_t MissedSeconds = 300; // by a click on the beginning of the time bar

    std::time_t tFirst = std::numeric_limits<std::time_t>::max();
    std::time_t tLast = -1;
};

struct PlaybackRecord
{
    PlaybackRecord() = default; // of nothing
    PlaybackRecord(const kestro::IElement& element, const std::vector<Replora::CPlaybackFile*>& vecFiles);

    const kestro::IElement* pElement = nullptr;
    Replora::PlaybackCameraInfo info;
    kestro::ElementDeviceData device;
    kestro::CameraChannelData channel;
    kestro::CameraStreamData stream;
    std::shared_ptr<const CElementLog> pLog; // also for what is reported after the playback

    bool bPanoramicAbility = false;
    bool bPanoramicState = false;
    bool bThermometricShown = false;
    QMap<int, QPolygon> mapThermometricRects;
    bool bTimeReported = false;

    RecordedTime recorded;
    std::time_t tStart = -1;     // where the user has begun it
    std::time_t tShown = -1;     // of the newest picture
    std::time_t tBrokenOff = -1; // where it goes on

    // As the user has set it since the last start. Some devices forget it with each file.
    struct Run
    {
        bool bConnecting = false; // there is no picture yet, or no more for a while
        std::time_t tFrom = -1;   // from its start or the last jump on
        int iSpeed = 0;
        std::optional<unsigned short> volume; // none: without sound
        std::optional<PlaybackResumeState> toRestore{};
    } run;
};

} // namespace KestroPlayWindow

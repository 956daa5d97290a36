#pragma once
// One notice about the playback of a device's recordings.

#include "playwindow/event/ErrorEvent.h"

#include <Replora/Replora.h>

#include <QtCore/QMetaType>

#include <array>
#include <cstdint>
#include <memory>

namespace KestroPlayWindow {

class CElementLog;

class CPlaybackRemoteEvent : public CErrorEvent
{
public:
    // Up to 13 the library counts alike.
    enum State {
        Unknown = 0,
        Connecting = 1,
        Started = 2,
        Reconnecting = 3,
        FileSwitched = 4,
        Stopped = 5,
        Completed = 6,
        Failed = 7,
        Paused = 8,
        SyncPaused = 9,
        Resumed = 10,
        SpeedChanged = 11,
        SingleFrame = 12,
        Playing = 13,
        ClipStarted = 15,
        ClipStopped = 16,
        ClipSaved = 17,
        ClipFailed = 18,
        ClipBrokenOff = 19,
        SoundOpened = 20,
        SoundClosed = 21,
        VolumeChanged = 22,
        SoundFailed = 23,
        SoundEnabled = 24, // the controller's own; the applied flag tells whether sound may be opened
        FirstPicture = 25,
        PictureSaved = 26,
        StreamKeyNeeded = 29,
        VCACompleted = 30,
        NubraStreamKeyNeeded = 31,
        TemperatureHidden = 32,
        TemperatureShown = 33,
        StreamDetails = 34,
        TimeLimitReached = 35,
    };
    using DataBlock = std::array<std::int32_t, 5>;

    CPlaybackRemoteEvent();
    explicit CPlaybackRemoteEvent(const Replora::CPlaybackObserver::Param& param);
    explicit CPlaybackRemoteEvent(int iState); // not translated

    int GetState() const { return m_iState; }
    bool GetFirstFlag() const { return m_bFirstFlag; } // it plays in reverse
    Replora::PlaybackCameraInfo GetPlaybackInfo() const { return m_struCamera; }
    int GetFirstValue() const { return m_iFirstValue; }
    int GetSecondValue() const { return m_iSecondValue; }
    std::string GetFileName() const { return m_struFile.strPath; }
    std::string GetFileText() const { return m_struFile.strText; }
    std::time_t GetBeginTime() const { return m_struFile.tBegin; }
    std::time_t GetEndTime() const { return m_struFile.tEnd; }
    bool GetAppliedFlag() const { return m_bAppliedFlag; }
    bool GetNotifyFlag() const { return m_bNotifyFlag; } // the user is to hear of the completion
    DataBlock GetDataBlock() const { return m_dataBlock; }
    std::int64_t GetExtraValue() const { return m_iExtraValue; }

    const CElementLog* GetLog() const { return m_pLog.get(); } // of the playback; may be null

    void SetAppliedFlag(bool bApplied) { m_bAppliedFlag = bApplied; }
    void SetLog(std::shared_ptr<const CElementLog> pLog) { m_pLog = std::move(pLog); }

private:
    int m_iState = Unknown;
    bool m_bFirstFlag = false;
    Replora::PlaybackCameraInfo m_struCamera;
    int m_iFirstValue = -1;
    int m_iSecondValue = -1;
    Avlume::VideoFileInfo m_struFile;
    bool m_bAppliedFlag = false;
    bool m_bNotifyFlag = false;
    DataBlock m_dataBlock{};
    std::int64_t m_iExtraValue = 0;
    std::shared_ptr<const CElementLog> m_pLog;
};

} // namespace KestroPlayWindow

Q_DECLARE_METATYPE(KestroPlayWindow::CPlaybackRemoteEvent)

#pragma once
// One running playback: a thread of its own that moves through the recordings, makes their pictures and tells
// what happens. Steered from the GUI thread.

#include "Avlume/PlayPort.h"
#include "Avlume/Recorder.h"
#include "Avlume/VideoSurface.h"
#include "Avlume/WaveFile.h"
#include "Replora/PlaybackObserver.h"
#include "Replora/Playhead.h"

#include <Fundra/Error.h>

#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <thread>

namespace Replora {

class PlaybackSession
{
public:
    using Param = CPlaybackObserver::Param;

    enum class Mode { Playing, Paused, SingleFrame, Ended };

    struct State
    {
        Mode mode = Mode::Ended;
        Playhead playhead;
        PlaybackParam param;
        int iSpeed = 0;
        bool bSound = false;
        bool bConnected = false;
    };

    struct Listener
    {
        std::function<void(const Param&)> notify;
        std::function<void(float)> hear; // the level of each frame's sound
    };

    // The element's records stand in the notification.
    PlaybackSession(const Param& element, HWND hWnd, std::shared_ptr<Avlume::PlayPort> pPort,
                    Listener listener);
    ~PlaybackSession(); // stops

    // These give false once the playback has ended by itself; only the first start finds it so.
    bool Start(const Playhead& playhead, const PlaybackParam& param);
    bool Seek(std::int64_t llTime);
    bool SetMode(Mode mode);
    bool StepFrame();
    void SetSpeed(int iSpeed);
    void SetSound(bool bOpen);
    // The last notification has been sent when it returns.
    void Stop(int iCode, const Fundra::Error::ErrorCode& error);

    State GetState() const;
    bool IsAudio() const { return m_element.camera.iElementType == kestro::ELEMENT_AUDIO_INPUT; }
    QSize StreamSize() const;
    QImage PaintWhole(const QSize& size) const; // the present moment without zoom and drawings

    bool StartClip(); // of an audio input a WAV file
    bool StopClip();
    bool IsClip() const;

    bool ShowOn(int iIndex, HWND hWnd); // a null window ends it
    QImage LastFrame() const { return m_pSurface ? m_pSurface->LastFrame() : QImage(); }

private:
    using Clock = std::chrono::steady_clock;

    void Run();
    void Tick(std::int64_t llElapsed);
    void Connect();
    void Advance(std::int64_t llMilliseconds); // under the lock, like the next two
    void End(int iCode, const Fundra::Error::ErrorCode& error = {4, 0});
    Param& Post(int iCode, const Fundra::Error::ErrorCode& error = {4, 0});
    void SendPosted();
    void ShowFrame(const State& state);
    void RecordFrame();
    std::int64_t
    RecordWay(std::int64_t llMilliseconds);        // all pictures but the last; gives what is left to go
    void RecordSound(std::int64_t llMilliseconds); // under the lock, like the next
    bool FinishClip(bool bDiskFull);

    const Param m_element;
    const std::shared_ptr<Avlume::PlayPort> m_pPort;
    const Listener m_listener;
    const std::unique_ptr<Avlume::VideoSurface> m_pSurface;
    std::mutex m_otherSurfacesMutex;
    std::map<int, std::unique_ptr<Avlume::VideoSurface>> m_otherSurfaces;

    std::thread m_thread;
    mutable std::mutex m_mutex;
    std::condition_variable m_changed;
    std::deque<Param> m_posted;
    State m_state;
    bool m_bConnect = false; // a start waits for the thread

    Avlume::Recorder m_recorder;
    Avlume::WaveFile m_soundClip;
    std::time_t m_tClipBegin = -1;
    std::int64_t m_llClipLength = 0; // as played: a jump adds nothing

    // Of the session's thread alone.
    struct Shown
    {
        std::int64_t llTime = -1;
        unsigned uRevision = 0;
        QSize size;

        bool operator==(const Shown&) const = default;
    };
    Shown m_shown;
    Clock::time_point m_nextDetails{};
};

} // namespace Replora

#pragma once
// One running preview:
// a thread of its own that connects to the camera, makes its pictures and tells what happens.

#include "Avlume/Recorder.h"
#include "Livora/Preview.h"

#include "Avlume/PlayPort.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace Livora {

QSize StreamPictureSize(CBasePreview::StreamType iRealStreamType);
CBasePreview::StreamType StreamForWindow(const QSize& window);

struct StreamChoice
{
    CBasePreview::StreamType iType = 0; // the real one: 0 to 2
    bool bAutomatic = false;            // by the size of the picture
};

class PreviewSession
{
public:
    using Param = CPreviewObserver::Param;

    struct Source
    {
        std::string strGuid; // of a camera or a task
        std::string strName;
    };

    PreviewSession(const Source& source, const StreamChoice& stream,
                   std::unique_ptr<Avlume::VideoSurface> pSurface, std::shared_ptr<Avlume::PlayPort> pPort,
                   std::function<void(const Param&)> notify);
    ~PreviewSession();

    static void Begin(const std::shared_ptr<PreviewSession>& pSession);
    // The last notification has been sent when it returns, and no callback runs any more. From inside a
    // callback it does not wait for that one.
    void Stop();

    // Sent in order by the session's thread.
    void Post(Param param);
    void Post(int iKind, const std::string& strText = {});

    const Source& GetSource() const { return m_source; }
    bool HasPicture() const { return m_bConnected; }
    void SetStream(const StreamChoice& stream);
    CBasePreview::StreamType StreamType() const { return m_iStreamType; }
    void FollowSize(); // with the stream, as long as it is chosen automatically
    QSize PictureSize() const { return m_pSurface ? m_pSurface->PictureSize() : QSize(); }
    void Display(bool bShow);
    QImage LastFrame() const;
    void ClearPicture();

    bool StartRecord();
    bool StopRecord();
    bool IsRecord() const { return m_recorder.IsRunning(); }

private:
    using Clock = std::chrono::steady_clock;

    void Run();
    bool HasEnded();
    void SendPosted();
    void FollowDevice(); // connects, loses and finds it again
    void Connect(kestro::ICamera& camera);
    QImage MakeFrame() const;
    void ShowFrame();
    void DimPicture(QImage frame);
    void RecordFrame();
    void SendStatistics();
    void TellStream();

    const Source m_source;
    std::unique_ptr<Avlume::VideoSurface> m_pSurface;
    const std::shared_ptr<Avlume::PlayPort> m_pPort;
    const std::function<void(const Param&)> m_notify;

    std::thread m_thread;
    std::mutex m_mutex;
    std::condition_variable m_changed;
    std::deque<Param> m_posted;
    bool m_bStop = false;

    std::atomic<CBasePreview::StreamType> m_iStreamType;
    std::atomic<bool> m_bAutomatic;
    std::atomic<bool> m_bConnected = false;
    Avlume::Recorder m_recorder;

    // Of the session's thread alone.
    bool m_bSilent = false; // stopped from inside a callback: whom it told may be gone
    bool m_bTried = false;  // a failed attempt has been reported
    bool m_bPlayed = false;
    bool m_bKeyMissing = false; // a new start must follow
    Clock::time_point m_nextAttempt{};
    Clock::time_point m_nextStatistics{};
    Clock::time_point m_cloudLimit = Clock::time_point::max();
};

} // namespace Livora

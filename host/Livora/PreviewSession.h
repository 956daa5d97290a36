#pragma once
// One running preview:
// a thread of its own that connects to the camera, makes its pictures and tells what happens.

#include "Livora/Preview.h"
#include "Livora/Recorder.h"

#include "site/picture/OverlayPainter.h"
#include <Fundra/CallGate.h>

#include <QtCore/QRectF>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace Livora {

QSize StreamPictureSize(CBasePreview::StreamType iRealStreamType);

// How each preview begins.
constexpr host::Overlays FirstOverlays{true, host::FireFrame | host::HottestPoint | host::FireFigures};

// What is drawn over the pictures; it outlives the single session. From any thread.
class Drawing
{
public:
    ~Drawing();

    void SetPart(const QRectF& part); // of the picture, in fractions
    QRectF Part() const;
    void SetOverlays(const host::Overlays& overlays);
    host::Overlays Overlays() const;
    void SetShapes(const std::vector<Avlume::Sharp>& vecShapes);
    void SetCallback(CBasePreview::DrawFun pFun, void* pUser); // on return the former one no longer runs
    void Draw(QImage& frame, long lPort);

private:
    struct Callback
    {
        CBasePreview::DrawFun pFun;
        void* pUser;
    };

    mutable std::mutex m_mutex;
    QRectF m_part{0, 0, 1, 1};
    host::Overlays m_overlays = FirstOverlays;
    std::vector<Avlume::Sharp> m_vecShapes;
    std::unique_ptr<Callback> m_pCallback;
    Fundra::CCallGate m_gate;
};

class PreviewSession
{
public:
    using Param = CPreviewObserver::Param;

    struct Source
    {
        std::string strGuid;
        std::string strName;
        CBasePreview::StreamType iStreamType = 0; // the real one: 0 to 2
    };

    PreviewSession(const Source& source, std::unique_ptr<Avlume::VideoSurface> pSurface,
                   std::shared_ptr<Drawing> pDrawing, std::function<void(const Param&)> notify);
    ~PreviewSession();

    static void Begin(const std::shared_ptr<PreviewSession>& pSession);
    // The last notification has been sent when it returns, and no callback runs any more. From inside a
    // callback it does not wait for that one.
    void Stop();

    // Sent in order by the session's thread.
    void Post(Param param);
    void Post(int iKind, const std::string& strText = {});

    const Source& GetSource() const { return m_source; }
    long Port() const { return m_lPort; }
    bool HasPicture() const { return m_bConnected; }
    void SetStreamType(CBasePreview::StreamType iStreamType);
    CBasePreview::StreamType StreamType() const { return m_iStreamType; }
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
    void SendPosted();
    void FollowDevice(); // connects, loses and finds it again
    void Connect(kestro::ICamera& camera);
    QImage MakeFrame() const;
    void ShowFrame();
    void DimPicture(QImage frame);
    void RecordFrame();
    void SendStatistics();

    const Source m_source;
    const long m_lPort;
    std::unique_ptr<Avlume::VideoSurface> m_pSurface;
    const std::shared_ptr<Drawing> m_pDrawing;
    const std::function<void(const Param&)> m_notify;

    std::thread m_thread;
    std::mutex m_mutex;
    std::condition_variable m_changed;
    std::deque<Param> m_posted;
    bool m_bStop = false;

    std::atomic<CBasePreview::StreamType> m_iStreamType;
    std::atomic<bool> m_bConnected = false;
    Recorder m_recorder;

    // Of the session's thread alone.
    bool m_bSilent = false; // stopped from inside a callback: whom it told may be gone
    bool m_bTried = false;  // a failed attempt has been reported
    bool m_bPlayed = false;
    bool m_bKeyMissing = false; // a new start must follow
    Clock::time_point m_nextAttempt{};
    Clock::time_point m_nextStatistics{};
};

} // namespace Livora

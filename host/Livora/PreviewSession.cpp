/*
 * Runs one preview on its own thread, in turns of about 40 ms that deliver queued notices, check
 * the device, show and record a frame and send statistics. Begin must come first, since Stop joins
 * the thread unless it is called on that very thread. Notices go through a queue: Post adds them
 * and SendPosted passes them on with the mutex released. The mutex guards the queue, the stop flag
 * and the thread handle, while stream type and connection state are atomic.
 */
#include "Livora/PreviewSession.h"

#include "Avlume/Files.h"

#include "site/Elements.h"
#include "site/Errors.h"
#include "site/SessionThread.h"
#include "site/SiteCamera.h"
#include "site/picture/PictureSize.h"
#include "site/picture/ScenePainter.h"

#include <QtCore/QThread>

#include <algorithm>
#include <atomic>

namespace Livora {

namespace {

using namespace std::chrono_literals;

constexpr auto FrameTime = 40ms;
constexpr auto AttemptTime = 5s;
constexpr auto StatisticsTime = 1s;
constexpr auto CloudTime = 5min; // then the user is asked whether to go on
constexpr int FrameRate = 25;

struct StreamFacts
{
    QSize size;
    int byteRate;
};

const StreamFacts& Facts(CBasePreview::StreamType iType)
{
    static const StreamFacts facts[] = {{{1920, 1080}, 768000}, {{1280, 720}, 384000}, {{960, 540}, 192000}};
    // Types outside the table are clamped to its ends, so 100 gives 960x540.
    return facts[std::clamp(iType, 0, 2)];
}

// Larger pictures would cost more time than a frame has.
constexpr QSize LargestRecording(1280, 720);

} // namespace

QSize StreamPictureSize(CBasePreview::StreamType iRealStreamType)
{
    return Facts(iRealStreamType).size;
}

CBasePreview::StreamType StreamForWindow(const QSize& window)
{
    // Only the width counts: 1281 gives 0, 1280 gives 1 and 960 gives 2.
    return window.width() > 1280 ? 0 : window.width() > 960 ? 1 : 2;
}

PreviewSession::PreviewSession(const Source& source, const StreamChoice& stream,
                               std::unique_ptr<Avlume::VideoSurface> pSurface,
                               std::shared_ptr<Avlume::PlayPort> pPort,
                               std::function<void(const Param&)> notify)
    : m_source(source), m_pSurface(std::move(pSurface)), m_pPort(std::move(pPort)),
      m_notify(std::move(notify)), m_iStreamType(stream.iType), m_bAutomatic(stream.bAutomatic)
{
}

PreviewSession::~PreviewSession()
{
    // Destroying a joinable std::thread terminates the program, and a thread cannot join itself.
    if (m_thread.joinable()) // it ended itself from inside a callback
        m_thread.detach();
    // The last reference may be dropped on the session's thread, but a Qt object must be deleted
    // in its own.
    if (m_pSurface && m_pSurface->thread() != QThread::currentThread())
        m_pSurface.release()->deleteLater();
}

void PreviewSession::Begin(const std::shared_ptr<PreviewSession>& pSession)
{
    // The thread holds the session, so that it may be stopped and forgotten from inside one of its callbacks.
    const std::lock_guard lock(pSession->m_mutex);
    // The lock lasts until m_thread is assigned, because a Stop from an early callback compares
    // its id under the same mutex.
    pSession->m_thread = std::thread([pSession] { pSession->Run(); });
}

void PreviewSession::Stop()
{
    // Ending the recording first puts its notices in the queue ahead of STOPPED.
    StopRecord();
    bool inside = false;
    {
        const std::lock_guard lock(m_mutex);
        m_bStop = true;
        inside = m_thread.get_id() == std::this_thread::get_id();
    }
    m_changed.notify_all();
    if (!inside) {
        m_thread.join();
        return;
    }
    // SendPosted released the mutex around the callback that led here, so this nested call can
    // deliver what is still queued, in order.
    SendPosted();
    Post(CPreviewObserver::STOPPED);
    SendPosted();
    // Run posts a STOPPED of its own once the callback returns; this flag keeps it from being sent
    // as a second one.
    m_bSilent = true;
}

bool PreviewSession::HasEnded()
{
    const std::lock_guard lock(m_mutex);
    return m_bStop;
}

void PreviewSession::Run()
{
    const host::SessionThread session([this] { return HasEnded(); });
    Clock::time_point next = Clock::now();
    std::unique_lock lock(m_mutex);
    while (!m_bStop) {
        // Post, SendPosted and HasEnded lock the mutex themselves, and it is not recursive, so it
        // is held only to test the flag and to wait.
        lock.unlock();
        SendPosted();
        FollowDevice();
        if (m_bConnected) {
            ShowFrame();
            RecordFrame();
            SendStatistics();
        }
        if (Clock::now() >= m_cloudLimit) {
            // Back to the maximum, so that the limit is told once.
            m_cloudLimit = Clock::time_point::max();
            Post(CPreviewObserver::CLOUD_TIME_LIMIT);
        }
        // A turn of 15 ms waits for the rest of its 40. One of 60 ms sets next to the current time
        // and goes on at once, so lost frames are not made up for in a burst.
        next = std::max(next + FrameTime, Clock::now());
        lock.lock();
        m_changed.wait_until(lock, next, [this] { return m_bStop; });
    }
    lock.unlock();
    Post(CPreviewObserver::STOPPED);
    SendPosted();
}

void PreviewSession::Post(Param param)
{
    param.strGuid = m_source.strGuid;
    const std::lock_guard lock(m_mutex);
    m_posted.push_back(std::move(param));
}

void PreviewSession::Post(int iKind, const std::string& strText)
{
    Param param;
    param.iKind = iKind;
    param.strText = strText;
    const QSize size = host::PictureSizeOf(m_source.strGuid, StreamPictureSize(m_iStreamType));
    param.struStream = {size.width(), size.height(), Facts(m_iStreamType).byteRate, FrameRate, 0};
    Post(std::move(param));
}

void PreviewSession::SendPosted()
{
    std::unique_lock lock(m_mutex);
    while (!m_posted.empty() && !m_bSilent) {
        // Taken out of the queue before unlocking, since the callback may post or stop and so
        // change the queue. It may also set m_bSilent, which is why that is tested again for each
        // notice.
        const Param param = std::move(m_posted.front());
        m_posted.pop_front();
        lock.unlock();
        m_notify(param);
        lock.lock();
    }
}

void PreviewSession::FollowDevice()
{
    const host::Site& site = host::Site::Instance();
    const std::shared_ptr<kestro::ICamera> camera =
        site.FindCamera(host::Elements::Instance().CameraOf(m_source.strGuid));
    const bool online = camera && camera->GetLoginHandle() != -1;
    const Clock::time_point now = Clock::now();
    // Connected, there is nothing to do while the device is online. Unconnected, it waits for the
    // next attempt, or for good when the key is missing.
    if (m_bConnected ? online : m_bKeyMissing || now < m_nextAttempt)
        return;

    m_nextAttempt = now + AttemptTime;
    // The exchange is true only in the turn that loses the connection, so the picture is darkened
    // once and not again with each failed attempt.
    if (m_bConnected.exchange(false))
        DimPicture(camera ? MakeFrame() : LastFrame());
    if (online && host::Site::Instance().Call("ConnectStream", m_source.strGuid)) {
        Connect(*camera);
    } else if (!HasEnded()) {
        // Only the first attempt of a start is told as such: the others would raise a notice each time.
        Param param;
        param.iKind =
            m_bPlayed || m_bTried ? CPreviewObserver::STREAM_LOST : CPreviewObserver::CONNECT_FAILED;
        // An offline device is never called, so there is no last error to read and a fixed one is
        // given.
        const Fundra::Error::ErrorCode error = online ? Fundra::Error::GetLastError() : host::DeviceOffline;
        param.iErrorModule = error.first;
        param.iErrorCode = error.second;
        m_bTried = true;
        Post(std::move(param));
    }
    SendPosted();
}

void PreviewSession::Connect(kestro::ICamera& camera)
{
    const std::string key = camera.GetChannelData().strStreamKey;
    // A stream that accepts an empty key is taken as not encrypted.
    const bool encrypted = !camera.CheckStreamKey({});
    if (encrypted && !camera.CheckStreamKey(key)) {
        m_bKeyMissing = true;
        Post(key.empty() ? CPreviewObserver::STREAM_KEY_NEEDED : CPreviewObserver::STREAM_KEY_REFUSED);
        return;
    }
    m_bConnected = true;
    Post(CPreviewObserver::STREAM_CONNECTED);
    // A reconnection skips this block, so it does not extend the cloud limit, which counts from
    // the first connection.
    if (!m_bPlayed) {
        Post(CPreviewObserver::PLAYING);
        Post(CPreviewObserver::STARTED);
        if (camera.GetDeviceData().iAccessMode == host::CloudAccess)
            m_cloudLimit = Clock::now() + CloudTime;
    }
    Post(CPreviewObserver::PICTURE_SIZE_KNOWN);
    m_bPlayed = true;
    m_nextStatistics = Clock::now() + StatisticsTime;
}

QImage PreviewSession::MakeFrame() const
{
    return m_pPort->MakeFrame(host::Scene::Now(), PictureSize());
}

void PreviewSession::ShowFrame()
{
    if (!m_pSurface || !m_pSurface->WantsPicture())
        return;
    const QImage frame = MakeFrame();
    if (!frame.isNull())
        m_pSurface->Show(frame);
}

// Nobody shall take a picture that stands still for a live one.
void PreviewSession::DimPicture(QImage frame)
{
    if (frame.isNull())
        return;
    // An alpha of 190 out of 255 leaves about a quarter of the picture visible. The temporary
    // painter ends with this statement, before the frame is shown.
    QPainter(&frame).fillRect(frame.rect(), QColor(12, 16, 22, 190));
    m_pSurface->Show(frame);
}

void PreviewSession::RecordFrame()
{
    if (!m_recorder.IsRunning() || m_bSilent)
        return;
    const std::int64_t now = host::Scene::Now();
    // Painted apart from the shown frame, at the size fixed when the recording began, so resizing
    // or hiding the window does not alter the file.
    const QImage picture = host::PaintCamera(m_source.strGuid, now, m_recorder.PictureSize());
    switch (m_recorder.Add(picture, now)) {
    case Avlume::Recorder::State::Fine:
        break;
    case Avlume::Recorder::State::FileFull:
        // The full file is reported first, then StartRecord opens the next one, so a long
        // recording becomes a series of files.
        Post(CPreviewObserver::RECORD_FILE_FINISHED, m_recorder.Stop());
        if (!StartRecord())
            Post(CPreviewObserver::DISK_FULL);
        break;
    case Avlume::Recorder::State::DiskFull:
        Post(CPreviewObserver::DISK_FULL);
        StopRecord();
        break;
    case Avlume::Recorder::State::FileGone: // whoever looks for the file says so
        StopRecord();
        break;
    }
}

void PreviewSession::SendStatistics()
{
    if (Clock::now() < m_nextStatistics || m_bSilent)
        return;
    // Counted from the last due time and not from now, so small delays do not add up.
    m_nextStatistics += StatisticsTime;
    if (!m_recorder.IsRunning())
        FollowSize();
    Post(CPreviewObserver::STATISTICS);
}

void PreviewSession::FollowSize()
{
    CBasePreview::StreamType iBefore = m_iStreamType; // another may be chosen at this moment
    const auto camera =
        host::Site::Instance().FindCamera(host::Elements::Instance().CameraOf(m_source.strGuid));
    const QSize size = PictureSize();
    if (!m_bAutomatic || size.isEmpty() || !camera || !camera->GetStreamSettings().bAutoChange)
        return;
    const CBasePreview::StreamType iWanted = StreamForWindow(size);
    // If SetStream turns 0 into 2 in the meantime, the comparison with the old 0 fails, and the
    // user's choice stays.
    if (iWanted != iBefore && m_iStreamType.compare_exchange_strong(iBefore, iWanted))
        TellStream();
}

void PreviewSession::SetStream(const StreamChoice& stream)
{
    m_bAutomatic = stream.bAutomatic;
    if (m_iStreamType.exchange(stream.iType) != stream.iType)
        TellStream();
}

void PreviewSession::TellStream()
{
    // Without a connection nothing is told: Connect posts the same two notices later, with the
    // type valid then.
    if (!m_bConnected)
        return;
    Post(CPreviewObserver::STREAM_CONNECTED);
    Post(CPreviewObserver::PICTURE_SIZE_KNOWN);
}

void PreviewSession::Display(bool bShow)
{
    if (m_pSurface)
        m_pSurface->SetVisible(bShow);
}

QImage PreviewSession::LastFrame() const
{
    return m_pSurface ? m_pSurface->LastFrame() : QImage();
}

void PreviewSession::ClearPicture()
{
    if (m_pSurface)
        m_pSurface->Show({});
}

bool PreviewSession::StartRecord()
{
    // Each side is limited by itself: 1920x1080 becomes 1280x720, while 960x540 stays.
    const QSize size =
        host::PictureSizeOf(m_source.strGuid, StreamPictureSize(m_iStreamType).boundedTo(LargestRecording));
    if (!m_recorder.Start(Avlume::NewRecordPath(m_source.strName), size, host::Scene::Now(),
                          std::time(nullptr)))
        return host::Fail(host::FileNotWritten);
    Post(CPreviewObserver::RECORD_STARTED);
    return true;
}

bool PreviewSession::StopRecord()
{
    if (!m_recorder.IsRunning())
        return false;
    const std::string path = m_recorder.Stop();
    // Told even when no path comes back; the result is true only if there is a finished file.
    Post(CPreviewObserver::RECORD_CHANGED);
    if (path.empty())
        return false;
    Post(CPreviewObserver::RECORD_FILE_FINISHED, path);
    return true;
}

} // namespace Livora

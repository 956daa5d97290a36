/*
 * Plays recordings on a thread of its own and turns what happens there into notifications and
 * clips. The steering methods change m_state under m_mutex and queue their notifications with
 * Post, which wakes the thread. Run counts the frames that have passed and hands them to Tick,
 * which connects, moves the playhead, shows the picture and records it. SendPosted calls the
 * listener on that thread with the lock released. Start must come first, for until then the mode
 * is Ended; once a playback has ended by itself, Stop must join the thread before Start works
 * again.
 */
#include "Replora/PlaybackSession.h"

#include "Avlume/Files.h"
#include "Avlume/VideoReader.h"
#include "site/Elements.h"
#include "site/Errors.h"
#include "site/SessionThread.h"
#include "site/Sound.h"
#include "site/picture/PictureSize.h"
#include "site/picture/ScenePainter.h"

#include <algorithm>
#include <cmath>

namespace Replora {

namespace {

using Observer = CPlaybackObserver;

constexpr int FrameMilliseconds = 40;
constexpr QSize WholeStream(1920, 1080);
constexpr QSize LargestClip(1280, 720); // larger pictures would cost more time than a frame has

// What a transcoder makes of the codes of resolution and frame rate. The picture keeps its shape.
QSize PictureSizeOf(const std::string& strGuid, const PlaybackParam& param,
                    const QSize& largest = WholeStream)
{
    static const std::map<int, QSize> sizes = {{0, {528, 384}},    {1, {352, 288}},   {2, {176, 144}},
                                               {3, {704, 576}},    {4, {704, 288}},   {16, {640, 480}},
                                               {17, {1600, 1200}}, {18, {800, 600}},  {19, {1280, 720}},
                                               {20, {1280, 960}},  {21, {1600, 900}}, {29, {1600, 304}}};
    const auto size = sizes.find(param.iResolution);
    const QSize stream = param.bConvert && size != sizes.end() ? size->second : largest;
    // With 704x576 and a picture of 16:9, the half 352x288 is filled by 352x198, which doubles to
    // 704x396. Doubling last is what makes both sides even.
    const QSize half =
        host::PictureSizeOf(strGuid, WholeStream).scaled(stream.boundedTo(largest) / 2, Qt::KeepAspectRatio);
    return half * 2; // encoders want even numbers
}

double FrameRateOf(const PlaybackParam& param)
{
    constexpr double rates[] = {25, 1. / 16, 1. / 8, 1. / 4, 1. / 2, 1,  2,  4, 6,
                                8,  10,      12,     16,     20,     15, 18, 22};
    // Code 0 and whatever lies outside the table give 25. The cast makes negative codes huge, so
    // they fail the range test too. Code 4 is one frame in two seconds.
    return rates[param.bConvert && unsigned(param.iFrameRate) < std::size(rates) ? param.iFrameRate : 0];
}

std::int64_t FrameTimeOf(const PlaybackParam& param)
{
    return std::lround(1000 / FrameRateOf(param));
}

// The time of the picture that stands at the playhead.
std::int64_t PictureTime(const PlaybackSession::State& state)
{
    // Rounded down to a whole frame: at 4 frames a second 1130 becomes 1000, so the rounds until
    // 1250 show one and the same picture.
    return state.playhead.Time() - state.playhead.Time() % FrameTimeOf(state.param);
}

} // namespace

PlaybackSession::PlaybackSession(const Param& element, HWND hWnd, std::shared_ptr<Avlume::PlayPort> pPort,
                                 Listener listener)
    : m_element(element), m_pPort(std::move(pPort)), m_listener(std::move(listener)),
      m_pSurface(Avlume::VideoSurface::Create(hWnd))
{
}

// Joins the thread through Stop, so the session must not be destroyed from its own listener.
PlaybackSession::~PlaybackSession()
{
    Stop(Observer::STOPPED, {4, 0});
}

bool PlaybackSession::Start(const Playhead& playhead, const PlaybackParam& param)
{
    const std::lock_guard lock(m_mutex);
    // Ended with a thread still to be joined means that the playback ended by itself. A session
    // that is new or was ended by Stop is in the same mode, but has no thread.
    if (m_state.mode == Mode::Ended && m_thread.joinable())
        return false;
    FinishClip(false);
    if (m_state.bSound)
        Post(Observer::SOUND_CLOSED);
    m_state = {Mode::Playing, playhead, param};
    // The next Tick connects. A Connect still under way for an earlier start sees the flag and
    // drops its result.
    m_bConnect = true;
    host::Overlays overlays = m_pPort->Overlays();
    overlays.bMasked = !param.bPrivacy;
    m_pPort->SetOverlays(overlays);
    Post(Observer::CONNECTING);
    if (!m_thread.joinable())
        m_thread = std::thread([this] { Run(); });
    return true;
}

bool PlaybackSession::Seek(std::int64_t llTime)
{
    const std::lock_guard lock(m_mutex);
    if (m_state.mode == Mode::Ended)
        return host::Fail(host::NothingPlays);
    if (!m_state.playhead.Seek(llTime))
        return host::Fail(host::NoRecordings);
    // A seek also ends a pause or single frames, with NEXT_FILE as its one notification.
    m_state.mode = Mode::Playing;
    Post(Observer::NEXT_FILE);
    return true;
}

bool PlaybackSession::SetMode(Mode mode)
{
    const std::lock_guard lock(m_mutex);
    if (m_state.mode == Mode::Ended)
        return host::Fail(host::NothingPlays);
    // Asking for the present mode succeeds silently. Playing is reported as RESUMED after Paused,
    // but as PLAYING after SingleFrame.
    const Mode before = std::exchange(m_state.mode, mode);
    if (before != mode && mode == Mode::Paused)
        Post(m_state.param.bSync ? Observer::SYNC_PAUSED : Observer::PAUSED);
    else if (before != mode)
        Post(before == Mode::Paused ? Observer::RESUMED : Observer::PLAYING);
    return true;
}

bool PlaybackSession::StepFrame()
{
    const std::lock_guard lock(m_mutex);
    if (m_state.mode == Mode::Ended)
        return host::Fail(host::NothingPlays);
    // Set before Advance, which posts NEXT_FILE only while playing. If the step runs past the last
    // file, Advance has already posted COMPLETED and SINGLE_FRAME is left out.
    m_state.mode = Mode::SingleFrame;
    Advance(FrameTimeOf(m_state.param));
    if (m_state.mode != Mode::Ended)
        Post(Observer::SINGLE_FRAME);
    return true;
}

void PlaybackSession::SetSpeed(int iSpeed)
{
    const std::lock_guard lock(m_mutex);
    if (std::exchange(m_state.iSpeed, iSpeed) != iSpeed && m_state.mode != Mode::Ended)
        Post(Observer::SPEED_CHANGED);
}

void PlaybackSession::SetSound(bool bOpen)
{
    const std::lock_guard lock(m_mutex);
    if (m_state.mode != Mode::Ended && std::exchange(m_state.bSound, bOpen) != bOpen)
        Post(bOpen ? Observer::SOUND_OPENED : Observer::SOUND_CLOSED);
}

void PlaybackSession::Stop(int iCode, const Fundra::Error::ErrorCode& error)
{
    {
        // The lock must be gone before the join, since the thread needs it to see the end and to
        // send what is queued.
        const std::lock_guard lock(m_mutex);
        End(iCode, error);
    }
    if (m_thread.joinable())
        m_thread.join();
}

PlaybackSession::State PlaybackSession::GetState() const
{
    const std::lock_guard lock(m_mutex);
    return m_state;
}

QSize PlaybackSession::StreamSize() const
{
    return PictureSizeOf(m_element.camera.strGuid, GetState().param);
}

// Calls GetState, which locks m_mutex, so it must not be called with that lock held.
QImage PlaybackSession::PaintWhole(const QSize& size) const
{
    host::Overlays overlays;
    overlays.bMasked = m_pPort->Overlays().bMasked;
    overlays.bRecorded = true;
    return host::PaintCamera(m_element.camera.strGuid, host::Scene::MomentOf(PictureTime(GetState())), size,
                             {0, 0, 1, 1}, overlays);
}

bool PlaybackSession::ShowOn(int iIndex, HWND hWnd)
{
    std::unique_ptr<Avlume::VideoSurface> pSurface = hWnd ? Avlume::VideoSurface::Create(hWnd) : nullptr;
    if (hWnd && !pSurface)
        return host::Fail(host::NotOffered);
    const std::lock_guard lock(m_otherSurfacesMutex);
    if (pSurface)
        m_otherSurfaces[iIndex] = std::move(pSurface);
    else
        m_otherSurfaces.erase(iIndex);
    m_pPort->Touch();
    return true;
}

// --- clips ---

bool PlaybackSession::StartClip()
{
    // Size and first picture are made before the lock is taken, because GetState and PaintWhole
    // take it themselves.
    const QSize size = PictureSizeOf(m_element.camera.strGuid, GetState().param, LargestClip);
    const QImage firstPicture = IsAudio() ? QImage() : PaintWhole(size);
    const std::lock_guard lock(m_mutex);
    if (m_state.mode == Mode::Ended || !m_state.bConnected)
        return host::Fail(host::NothingPlays);
    if (m_state.mode == Mode::Paused)
        return host::Fail(host::Paused);
    m_tClipBegin = m_state.playhead.Time() / 1000;
    m_llClipLength = 0;
    const std::string& strName = m_element.camera.strName;
    if (IsAudio() ? !m_soundClip.Open(Avlume::NewSoundPath(strName))
                  : !m_recorder.Start(Avlume::NewRecordPath(strName), size, 0, m_tClipBegin))
        return host::Fail(host::FileNotWritten);
    // Posted before the first sound is written, since a failed write finishes the clip and must be
    // reported after this.
    Post(Observer::CLIP_STARTED);
    // It may end before the thread's next frame, and no player opens an empty file.
    if (IsAudio())
        RecordSound(FrameMilliseconds);
    else
        m_recorder.Add(firstPicture, 0);
    return true;
}

bool PlaybackSession::IsClip() const
{
    const std::lock_guard lock(m_mutex);
    return m_soundClip.IsOpen() || m_recorder.IsRunning();
}

bool PlaybackSession::StopClip()
{
    const std::lock_guard lock(m_mutex);
    return FinishClip(false);
}

bool PlaybackSession::FinishClip(bool bDiskFull)
{
    if (!m_soundClip.IsOpen() && !m_recorder.IsRunning())
        return false;
    const std::string strPath = IsAudio() ? m_soundClip.Close() : m_recorder.Stop();
    if (bDiskFull || strPath.empty())
        Post(Observer::CLIP_WRITE_FAILED, bDiskFull ? host::FileNotWritten : host::NoPicture);
    Post(Observer::CLIP_STOPPED);
    if (strPath.empty())
        return false;
    Avlume::VideoReader file; // a full disk keeps less than was played
    // If the file can't tell its end, the played length is rounded up to whole seconds: 2040 ms
    // count as 3.
    const std::time_t tEnd = file.Open(strPath) ? file.End() : m_tClipBegin + (m_llClipLength + 999) / 1000;
    // Post gives the queued entry itself, and the lock keeps the thread from sending it before the
    // file is filled in.
    Post(Observer::CLIP_FILE_FINISHED).file = {strPath, {}, m_tClipBegin, tEnd};
    return true;
}

void PlaybackSession::RecordFrame()
{
    std::unique_lock lock(m_mutex);
    if (!m_recorder.IsRunning() || m_state.mode == Mode::Paused)
        return;
    // Within one clip the length only grows, and StartClip sets it to 0. Finding less than this
    // afterwards, say 80 instead of 4000, means that the picture belongs to an earlier clip.
    const std::int64_t llLength = m_llClipLength;
    // Painting and encoding run without the lock, so steering need not wait for them; PaintWhole
    // also takes it itself.
    lock.unlock();
    const QImage picture = PaintWhole(m_recorder.PictureSize());
    lock.lock();
    if (llLength > m_llClipLength) // another clip has begun meanwhile
        return;
    lock.unlock();
    const Avlume::Recorder::State state = m_recorder.Add(picture, llLength);
    lock.lock();
    if (state != Avlume::Recorder::State::Fine)
        FinishClip(state == Avlume::Recorder::State::DiskFull);
}

std::int64_t PlaybackSession::RecordWay(std::int64_t llMilliseconds)
{
    const std::int64_t llFrame = FrameTimeOf(GetState().param);
    // With 160 ms to go and frames of 40, three pictures are recorded here and 40 ms are given
    // back, for Tick to advance and record as the last one. Without a running recorder the whole
    // way is given back.
    for (; llMilliseconds > llFrame && m_recorder.IsRunning(); llMilliseconds -= llFrame) {
        {
            const std::lock_guard lock(m_mutex);
            if (m_state.mode != Mode::Playing)
                break;
            Advance(llFrame);
        }
        RecordFrame();
    }
    return llMilliseconds;
}

void PlaybackSession::RecordSound(std::int64_t llMilliseconds)
{
    if (!m_soundClip.IsOpen())
        return;
    const std::int64_t llMoment = host::Scene::MomentOf(m_state.playhead.Time());
    const Avlume::WriteState state =
        m_soundClip.Write(host::SoundAt(m_element.camera.strGuid, llMoment, int(llMilliseconds)));
    if (state != Avlume::WriteState::Fine)
        FinishClip(state == Avlume::WriteState::DiskFull);
}

// --- the thread ---

void PlaybackSession::Run()
{
    const host::SessionThread session([this] { return GetState().mode == Mode::Ended; });
    using std::chrono::milliseconds;
    Clock::time_point last = Clock::now();
    std::unique_lock lock(m_mutex);
    while (m_state.mode != Mode::Ended) {
        // What is steered between two frames shows at once, but only whole frames move the playhead.
        const auto frames = (Clock::now() - last) / milliseconds(FrameMilliseconds);
        // Only whole frames are taken off: after 95 ms two are played, and the other 15 ms count
        // towards the next. A round woken early by a notification may have 0 frames.
        last += frames * milliseconds(FrameMilliseconds);
        const bool bPlayed = m_state.bConnected;
        lock.unlock();
        Tick(frames * FrameMilliseconds);
        lock.lock();
        if (!bPlayed) // a slow device takes nothing from the recording
            last = Clock::now();
        // After a round of 300 ms this sets last to 40 ms ago, so the next one plays a single
        // frame instead of seven.
        if (m_recorder.IsRunning()) // a clip misses no picture: while they are written, the playhead waits
            last = std::max(last, Clock::now() - milliseconds(FrameMilliseconds));
        // End posts too, so a stop wakes the thread at once. What was posted while the lock was
        // free is seen before it sleeps.
        m_changed.wait_until(lock, last + milliseconds(FrameMilliseconds),
                             [this] { return !m_posted.empty(); });
    }
    lock.unlock();
    // The loop can end with notifications still queued, the one about the end among them. Stop
    // relies on their being sent here.
    SendPosted();
    if (Avlume::VideoSurface* pSurface = m_pSurface.get())
        QMetaObject::invokeMethod(
            pSurface, [pSurface] { pSurface->SetVisible(false); }, Qt::QueuedConnection);
}

void PlaybackSession::Tick(std::int64_t llElapsed)
{
    SendPosted();
    const bool bReached = host::Elements::Instance().Reach(m_element.camera.strGuid);
    std::unique_lock lock(m_mutex);
    if (!bReached) {
        End(Observer::FAILED, Fundra::Error::GetLastError());
    } else if (std::exchange(m_bConnect, false)) {
        lock.unlock();
        Connect();
        lock.lock();
    } else if (m_state.bConnected && m_state.mode == Mode::Playing && llElapsed > 0) {
        // The speed is a power of two: 40 ms become 320 at speed 3 and 10 at speed -2.
        const std::int64_t llWay = std::lround(std::ldexp(double(llElapsed), m_state.iSpeed));
        lock.unlock();
        const std::int64_t llRest = RecordWay(llWay);
        lock.lock();
        // The lock was free during RecordWay, so after a pause or an end in between the playhead
        // must stay where it is.
        if (m_state.mode == Mode::Playing)
            Advance(llRest);
    }
    if (m_state.mode == Mode::Ended || !m_state.bConnected)
        return;
    const State state = m_state;
    if (!IsAudio() && Clock::now() >= m_nextDetails) {
        m_nextDetails = Clock::now() + std::chrono::seconds(1);
        const QSize size = PictureSizeOf(m_element.camera.strGuid, state.param);
        const double dRate = FrameRateOf(state.param);
        constexpr double BytesPerPixel = 0.015;
        // 1920x1080 at 25 frames is reported as 777600 bytes a second. A rate of 1/16 is given as
        // 16 with iFraction set.
        Post(Observer::STREAM_DETAILS).struStream = {
            size.width(), size.height(), int(size.width() * size.height() * dRate * BytesPerPixel),
            int(dRate < 1 ? 1 / dRate : dRate), dRate < 1};
    }
    lock.unlock();
    ShowFrame(state);
    RecordFrame();
    SendPosted();
}

void PlaybackSession::Connect()
{
    const std::string& strGuid = m_element.camera.strGuid;
    const bool bConnected = host::Site::Instance().Call("ConnectPlayback", strGuid);
    const auto pCamera = host::Site::Instance().FindCamera(strGuid);
    const bool bLocked = pCamera && !pCamera->CheckStreamKey({}) &&
                         !pCamera->CheckStreamKey(pCamera->GetChannelData().strStreamKey);

    const std::lock_guard lock(m_mutex);
    if (m_state.mode == Mode::Ended || m_bConnect) // stopped, or started anew
        return;
    if (!bConnected) {
        End(Observer::FAILED, Fundra::Error::GetLastError());
    } else if (bLocked) {
        // bConnected stays false, so until then Tick neither plays nor shows anything.
        Post(Observer::STREAM_KEY_NEEDED); // a new start must follow
    } else {
        m_state.bConnected = true;
        m_nextDetails = Clock::now() + std::chrono::seconds(1);
        for (const int iCode : {Observer::STARTED, Observer::PLAYING, Observer::FIRST_PICTURE})
            Post(iCode);
        // This was reported once already. It is repeated after PLAYING so that the last
        // notification fits the mode.
        if (m_state.mode != Mode::Playing) // asked for while it connected
            Post(m_state.mode == Mode::Paused ? Observer::PAUSED : Observer::SINGLE_FRAME);
    }
}

void PlaybackSession::Advance(std::int64_t llMilliseconds)
{
    const Playhead::Step step = m_state.playhead.Advance(llMilliseconds);
    if (step == Playhead::End) {
        End(Observer::COMPLETED);
        return;
    }
    // Added before RecordSound, which may finish the clip and then needs the full length to work
    // out its end.
    m_llClipLength += llMilliseconds;
    RecordSound(llMilliseconds);
    if (step == Playhead::NextFile && m_state.mode == Mode::Playing)
        Post(Observer::NEXT_FILE);
}

void PlaybackSession::End(int iCode, const Fundra::Error::ErrorCode& error)
{
    // Only the first end counts: after COMPLETED, the Stop of the destructor posts no STOPPED.
    if (std::exchange(m_state.mode, Mode::Ended) == Mode::Ended)
        return;
    FinishClip(false);
    if (std::exchange(m_state.bSound, false))
        Post(Observer::SOUND_CLOSED);
    Post(iCode, error).bNotify = iCode == Observer::COMPLETED;
}

PlaybackSession::Param& PlaybackSession::Post(int iCode, const Fundra::Error::ErrorCode& error)
{
    // A deque keeps references to its entries good when others are added at the end, so callers
    // may fill in the entry as long as they hold the lock.
    Param& param = m_posted.emplace_back(m_element);
    param.iCode = iCode;
    param.iErrorModule = error.first;
    param.iErrorCode = error.second;
    param.bReverse = m_state.playhead.IsReverse();
    m_changed.notify_all();
    return param;
}

void PlaybackSession::SendPosted()
{
    std::unique_lock lock(m_mutex);
    while (!m_posted.empty()) {
        // Taken out of the queue before unlocking. The listener runs without the lock, so it may
        // steer the session or ask for its state, but must not call Stop, which would join its own
        // thread.
        const Param param = std::move(m_posted.front());
        m_posted.pop_front();
        lock.unlock();
        m_listener.notify(param);
        lock.lock();
    }
}

void PlaybackSession::ShowFrame(const State& state)
{
    const std::int64_t llTime = PictureTime(state);
    const std::int64_t llMoment = host::Scene::MomentOf(llTime);
    if (state.mode == Mode::Playing)
        m_listener.hear(
            host::SoundLevel(host::SoundAt(m_element.camera.strGuid, llMoment, FrameMilliseconds)));
    if (!m_pSurface || !m_pSurface->WantsPicture()) {
        // Forgetting what was shown makes a paused playback draw again as soon as the surface
        // wants a picture.
        m_shown = {};
        return;
    }
    const Shown shown{llTime, m_pPort->Revision(), m_pSurface->PictureSize()};
    // A frame is made again while it plays slowly, for the callbacks may have something new to draw.
    if ((std::exchange(m_shown, shown) == shown && state.mode != Mode::Playing) || shown.size.isEmpty())
        return;

    QImage frame;
    if (IsAudio()) {
        frame = QImage(shown.size, QImage::Format_RGB32);
        frame.fill(Qt::black);
    } else {
        frame = m_pPort->MakeFrame(llMoment, shown.size,
                                   state.param.bConvert ? PictureSizeOf(m_element.camera.strGuid, state.param)
                                                        : QSize());
    }
    if (frame.isNull())
        return;
    m_pSurface->Show(frame);
    const std::lock_guard lock(m_otherSurfacesMutex);
    // These get a copy of the main surface's frame, stretched to their own size, and so nothing
    // new while that one wants no picture.
    for (const auto& [iIndex, pSurface] : m_otherSurfaces)
        pSurface->Show(
            frame.scaled(pSurface->PictureSize(), Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
}

} // namespace Replora

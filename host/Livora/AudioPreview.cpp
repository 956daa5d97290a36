#include "Livora/AudioPreview.h"

#include "Avlume/Files.h"
#include "Avlume/WaveFile.h"
#include "site/Elements.h"
#include "site/Errors.h"
#include "site/Scene.h"
#include "site/Site.h"
#include "site/Sound.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <utility>

namespace Livora {

// The thread of one start: takes the sound in small blocks and tells what happens.
class CAudioPreview::Session
{
public:
    using Param = CAudioPreviewObserver::Param;

    Session(CAudioPreview& preview, const kestro::IAudioInput& input)
        : strGuid(input.GetGuid()), m_strName(input.GetDisplayName()), m_preview(preview),
          m_pfnLevel(preview.m_pfnLevel), m_pUser(preview.m_pUser), m_thread([this] { Run(); })
    {
    }

    ~Session()
    {
        {
            const std::lock_guard lock(m_mutex);
            FinishFile();
            m_posted.push_back({CAudioPreviewObserver::STOPPED, strGuid});
            m_bStop = true;
        }
        m_stopped.notify_all();
        m_thread.join();
    }

    bool StartRecord()
    {
        const std::lock_guard lock(m_mutex);
        if (m_file.IsOpen())
            return true;
        if (!m_file.Open(Avlume::NewSoundPath(m_strName)))
            return host::Fail(host::FileNotWritten);
        m_posted.push_back({CAudioPreviewObserver::RECORD_STARTED, strGuid});
        return true;
    }

    void StopRecord()
    {
        const std::lock_guard lock(m_mutex);
        FinishFile();
    }

    bool IsRecord() const
    {
        const std::lock_guard lock(m_mutex);
        return m_file.IsOpen();
    }

    const std::string strGuid;

private:
    static constexpr int BlockMilliseconds = 40;

    void Run()
    {
        const bool bStarted = host::Elements::Instance().Reach(strGuid);
        Tell(bStarted ? Param{CAudioPreviewObserver::STARTED, strGuid}
                      : Failure(CAudioPreviewObserver::CONNECT_FAILED));
        std::int64_t iMoment = host::Scene::Now();
        for (bool bStop = false; !bStop;) {
            for (; bStarted && iMoment <= host::Scene::Now(); iMoment += BlockMilliseconds)
                Listen(iMoment);
            std::unique_lock lock(m_mutex);
            bStop = m_stopped.wait_for(lock, std::chrono::milliseconds(BlockMilliseconds),
                                       [this] { return m_bStop; });
            const std::vector<Param> posted = std::exchange(m_posted, {});
            lock.unlock();
            for (const Param& param : posted)
                Tell(param);
        }
    }

    void Listen(std::int64_t iMoment)
    {
        const bool bReached = host::Elements::Instance().Reach(strGuid);
        if (std::exchange(m_bPlaying, bReached) != bReached)
            Tell(bReached ? Param{CAudioPreviewObserver::PLAYING, strGuid}
                          : Failure(CAudioPreviewObserver::STREAM_LOST));
        if (!bReached)
            return;
        const std::vector<std::int16_t> samples = host::SoundAt(strGuid, iMoment, BlockMilliseconds);
        float fLevel = host::SoundLevel(samples);
        if (m_pfnLevel)
            m_pfnLevel(&fLevel, m_pUser);
        const std::lock_guard lock(m_mutex);
        const Avlume::WriteState state = m_file.IsOpen() ? m_file.Write(samples) : Avlume::WriteState::Fine;
        if (state == Avlume::WriteState::DiskFull)
            m_posted.push_back({CAudioPreviewObserver::DISK_FULL, strGuid});
        if (state != Avlume::WriteState::Fine)
            FinishFile();
    }

    void FinishFile() // under the lock
    {
        if (m_file.IsOpen())
            m_posted.push_back({CAudioPreviewObserver::RECORD_FILE_FINISHED, strGuid, m_file.Close()});
    }

    Param Failure(int iKind) const
    {
        const Fundra::Error::ErrorCode error = Fundra::Error::GetLastError();
        return {iKind, strGuid, {}, error.first, error.second};
    }

    void Tell(const Param& param)
    {
        m_preview.NotifyObservers(
            [&](CAudioPreviewObserver& observer) { observer.UpdatePreviewStat(param); });
    }

    const std::string m_strName;
    CAudioPreview& m_preview;
    const DBCallback m_pfnLevel;
    void* const m_pUser;
    bool m_bPlaying = false; // of the thread alone

    mutable std::mutex m_mutex;
    std::condition_variable m_stopped;
    std::vector<Param> m_posted;
    Avlume::WaveFile m_file;
    bool m_bStop = false;
    std::thread m_thread; // last: it uses all the others
};

CAudioPreview::CAudioPreview() = default;
CAudioPreview::~CAudioPreview() = default;

bool CAudioPreview::Call(const char* szOperation) const
{
    return m_pSession ? host::Site::Instance().Call(szOperation, m_pSession->strGuid)
                      : host::Fail(host::NothingPlays);
}

void CAudioPreview::RegistDBCallback(DBCallback pfnLevel, void* pUser)
{
    m_pfnLevel = pfnLevel;
    m_pUser = pUser;
}

bool CAudioPreview::StartAudioPreview()
{
    StopAudioPreview();
    if (!m_pInput)
        return host::Fail(host::NothingPlays);
    if (!host::Site::Instance().Tell("StartAudioPreview", m_pInput->GetGuid()))
        return false;
    m_pSession = std::make_unique<Session>(*this, *m_pInput);
    return true;
}

void CAudioPreview::StopAudioPreview()
{
    if (m_pSession)
        host::Site::Instance().Tell("StopAudioPreview", m_pSession->strGuid);
    m_pSession.reset();
}

bool CAudioPreview::StartAudioRecord()
{
    return Call("StartAudioRecord") && m_pSession->StartRecord();
}

void CAudioPreview::StopAudioRecord()
{
    if (!IsAudioRecord())
        return;
    host::Site::Instance().Tell("StopAudioRecord", m_pSession->strGuid);
    m_pSession->StopRecord();
}

bool CAudioPreview::IsAudioRecord() const
{
    return m_pSession && m_pSession->IsRecord();
}

bool CAudioPreview::SetVolume(float fVolume)
{
    if (!m_pSession)
        return host::Fail(host::NothingPlays);
    if (!host::Site::Instance().Tell("SetVolume", m_pSession->strGuid))
        return false;
    m_fVolume = std::clamp(fVolume, 0.F, 1.F);
    return true;
}

} // namespace Livora

#include "Replora/Playback.h"

#include "Avlume/Files.h"
#include "Avlume/PanoramicCut.h"
#include "Replora/PlaybackSession.h"
#include "site/Elements.h"
#include "site/Errors.h"
#include "site/Recordings.h"

#include <algorithm>

namespace Replora {

namespace {

using Mode = PlaybackSession::Mode;

constexpr int FastestStep = 4;

host::Overlays RecordedOverlays()
{
    host::Overlays overlays;
    overlays.bRecorded = true;
    return overlays;
}

} // namespace

struct CBasePlayback::Private
{
    struct LevelCallback
    {
        AudioDBFun pFun;
        void* pUser;
    };

    // What SetParams has given; there are spans while it is enabled.
    CPlaybackObserver::Param element;
    HWND hWnd = {};
    std::vector<Playhead::Span> spans;
    std::vector<std::unique_ptr<CPlaybackFile>> files;

    PlaybackParam lastParam;
    std::optional<Avlume::PTZInfo> panoramicView;
    unsigned short usVolume = 0x7FFF;
    std::string snapshotPath;

    std::function<void(const CPlaybackObserver::Param&)> notify;
    std::unique_ptr<LevelCallback> pLevelCallback;
    Fundra::CCallGate levelGate;
    const std::shared_ptr<Avlume::PlayPort> port = std::make_shared<Avlume::PlayPort>(RecordedOverlays());
    std::unique_ptr<PlaybackSession> session; // also after it has ended by itself

    // Of a running playback, else the default.
    PlaybackSession::State State() const
    {
        const PlaybackSession::State state = session ? session->GetState() : PlaybackSession::State();
        return state.mode == Mode::Ended ? PlaybackSession::State() : state;
    }

    bool Note(const char* szOperation, const std::string& strArguments = {}) const
    {
        return host::Site::Instance().Call(szOperation, element.camera.strGuid, strArguments);
    }

    // For what takes effect at once, whenever the device hears of it.
    bool Tell(const char* szOperation, const std::string& strArguments = {}) const
    {
        return host::Site::Instance().Tell(szOperation, element.camera.strGuid, strArguments);
    }

    // The same two for what needs a running playback.
    bool Call(const char* szOperation, const std::string& strArguments = {}) const
    {
        return Note(szOperation, strArguments) && Plays();
    }
    bool TellPlayer(const char* szOperation, const std::string& strArguments = {}) const
    {
        return Tell(szOperation, strArguments) && Plays();
    }
    bool Plays() const { return State().mode != Mode::Ended || host::Fail(host::NothingPlays); }

    void Close()
    {
        session.reset();
        port->Close();
    }

    bool Start(PlaybackParam param, bool bReverse)
    {
        if (spans.empty())
            return host::Fail(host::NoRecordings);
        if (!host::Elements::Instance().Reach(element.camera.strGuid))
            return false;
        // Who turns or starts anew at the second that is shown means the very picture.
        const std::int64_t llShown = State().playhead.Time();
        const bool bFromShown = llShown >= 0 && llShown / 1000 == param.tStart;
        const std::int64_t llFrom = param.tStart < 0 ? -1 : param.tStart * 1000;
        const Playhead playhead(spans, bReverse, bFromShown ? llShown : llFrom);
        if (!playhead.IsPlaced())
            return host::Fail(host::NoRecordings);
        param.bConvert = param.bConvert && !bReverse;
        lastParam = param;
        if (session && session->Start(playhead, param)) {
            port->SetPanoramicView(panoramicView);
            return true;
        }

        Close();
        port->Open(element.camera.strGuid);
        port->SetPanoramicView(panoramicView);
        const auto hear = [this](float fLevel) {
            levelGate.ForEach([fLevel](void* pObject) {
                const LevelCallback callback = *static_cast<LevelCallback*>(pObject);
                callback.pFun(fLevel, callback.pUser);
            });
        };
        session =
            std::make_unique<PlaybackSession>(element, hWnd, port, PlaybackSession::Listener{notify, hear});
        return session->Start(playhead, param);
    }

    bool Seek(std::time_t tTime)
    {
        if (State().mode != Mode::Ended)
            return session->Seek(tTime * 1000);
        PlaybackParam param = lastParam;
        param.tStart = tTime;
        param.bPrivacy = false; // a stop has put the mask back
        return Start(param, false);
    }

    bool SetSpeed(int iStep)
    {
        if (std::abs(iStep) > FastestStep)
            return host::Fail(host::NoSuchSpeed);
        session->SetSpeed(iStep);
        return true;
    }

    bool Snapshot(const std::string& strPath)
    {
        if (session->IsAudio() || !State().bConnected)
            return host::Fail(host::NoPicture);
        if (!Avlume::SavePicture(session->PaintWhole(session->StreamSize()), strPath))
            return false;
        snapshotPath = strPath;
        return true;
    }
};

namespace {

std::string Arguments(const PlaybackParam& param)
{
    return QString::asprintf("%lld,%d,%d", qint64(param.tStart), param.iStreamIndex, param.bPrivacy)
        .toStdString();
}

} // namespace

CBasePlayback::CBasePlayback() : m_p(std::make_unique<Private>())
{
    m_p->notify = [this](const CPlaybackObserver::Param& param) {
        NotifyObservers([&param](CPlaybackObserver& observer) { observer.UpdatePlayback(param); });
    };
}

CBasePlayback::~CBasePlayback()
{
    StopPlayback();
}

bool CBasePlayback::SetParams(HWND hWnd, const kestro::IElement* pElement,
                              const std::vector<CPlaybackFile*>& vecFiles)
{
    DisableParams();
    if (!pElement)
        return host::Fail(host::ChannelGone);
    m_p->element.camera = PlaybackInfoOf(*pElement);
    const auto* pTask = dynamic_cast<const kestro::ITask*>(pElement);
    m_p->element.task = pTask ? pTask->GetTaskInfo() : PlaybackTaskInfo();
    if (!m_p->Tell("SetParams", std::to_string(vecFiles.size())))
        return false;
    m_p->hWnd = hWnd;
    for (const CPlaybackFile* pFile : vecFiles)
        if (pFile && pFile->GetStreamBegTime() <= pFile->GetStreamEndTime())
            m_p->spans.push_back({pFile->GetStreamBegTime() * 1000, pFile->GetStreamEndTime() * 1000});
    for (const CPlaybackFile* pFile : vecFiles)
        if (CPlaybackFile* pCopy =
                pFile ? pFile->Duplicate(pFile->GetFileBegTime(), pFile->GetFileEndTime()) : nullptr)
            m_p->files.emplace_back(pCopy);
    std::ranges::stable_sort(m_p->spans, {}, &Playhead::Span::llBegin);
    return IsEnable() || host::Fail(host::NoRecordings);
}

void CBasePlayback::DisableParams()
{
    StopPlayback();
    m_p->spans.clear();
    m_p->files.clear();
    m_p->lastParam = {};
    m_p->panoramicView.reset();
    m_p->port->SetDeviceIsSkyglass(false);
}

bool CBasePlayback::IsEnable() const
{
    return !m_p->spans.empty();
}

bool CBasePlayback::StartSequencePlayback(const PlaybackParam& param, bool bNotify)
{
    return m_p->Tell("StartSequencePlayback", Arguments(param) + "," + std::to_string(bNotify)) &&
           m_p->Start(param, false);
}

bool CBasePlayback::StartReversePlayback(const PlaybackParam& param)
{
    return m_p->Tell("StartReversePlayback", Arguments(param)) && m_p->Start(param, true);
}

void CBasePlayback::StopPlayback(bool bFailed, int iErrorModule, int iErrorCode, bool)
{
    if (IsPlaybacking()) {
        m_p->Tell("StopPlayback");
        m_p->session->Stop(bFailed ? CPlaybackObserver::FAILED : CPlaybackObserver::STOPPED,
                           {iErrorModule, iErrorCode});
    }
    m_p->Close();
}

bool CBasePlayback::SetPlaybackTime(std::time_t tTime, bool, bool)
{
    return m_p->Note("SetPlaybackTime", std::to_string(tTime)) && m_p->Seek(tTime);
}

bool CBasePlayback::SetPlaybackByFile(std::uint64_t uFileIndex, bool)
{
    if (!m_p->Note("SetPlaybackByFile", std::to_string(uFileIndex)))
        return false;
    return uFileIndex < m_p->spans.size() ? m_p->Seek(m_p->spans[uFileIndex].llBegin / 1000)
                                          : host::Fail(host::NoRecordings);
}

bool CBasePlayback::Pause(bool bPause)
{
    return m_p->Call("Pause", std::to_string(bPause)) &&
           m_p->session->SetMode(bPause ? Mode::Paused : Mode::Playing);
}

bool CBasePlayback::Frame()
{
    // At once: from a pause it follows a resume, and nothing must be played in between.
    return m_p->TellPlayer("Frame") && m_p->session->StepFrame();
}

bool CBasePlayback::Fast()
{
    return m_p->Call("Fast") && m_p->SetSpeed(GetPlaybackSpeed() + 1);
}

bool CBasePlayback::Slow()
{
    return m_p->Call("Slow") && m_p->SetSpeed(GetPlaybackSpeed() - 1);
}

bool CBasePlayback::Normal()
{
    return m_p->Call("Normal") && m_p->session->SetMode(Mode::Playing) && m_p->SetSpeed(0);
}

bool CBasePlayback::SetSpeedTo(int iStep, bool)
{
    return m_p->Call("SetSpeedTo", std::to_string(iStep)) && m_p->SetSpeed(iStep);
}

int CBasePlayback::GetPlaybackSpeed() const
{
    return m_p->State().iSpeed;
}

std::time_t CBasePlayback::GetOSDTime() const
{
    const Playhead playhead = m_p->State().playhead;
    return playhead.IsPlaced() ? playhead.Time() / 1000 : -1;
}

const CPlaybackFile* CBasePlayback::GetCurPlayFile() const
{
    const auto it = std::ranges::find_if(m_p->files, [tNow = GetOSDTime()](const auto& pFile) {
        return pFile->GetFileBegTime() <= tNow && tNow < pFile->GetFileEndTime();
    });
    return it == m_p->files.end() ? nullptr : it->get();
}

bool CBasePlayback::IsGetStreamFromNAS() const
{
    const CPlaybackFile* pFile = GetCurPlayFile();
    return pFile && pFile->GetFileType() == CPlaybackFile::NAS_CONTINUOUS;
}

bool CBasePlayback::IsPlaybacking() const
{
    return m_p->State().mode != Mode::Ended;
}

bool CBasePlayback::IsSequencePlaybacking() const
{
    return IsPlaybacking() && !IsReversePlaybacking();
}

bool CBasePlayback::IsReversePlaybacking() const
{
    return m_p->State().playhead.IsReverse();
}

bool CBasePlayback::IsConvertPlaybacking() const
{
    return m_p->State().param.bConvert;
}

bool CBasePlayback::IsPause() const
{
    return m_p->State().mode == Mode::Paused;
}

bool CBasePlayback::IsFrame() const
{
    return m_p->State().mode == Mode::SingleFrame;
}

bool CBasePlayback::IsAbortToPlayback() const
{
    return host::Site::Instance().Answer("PlaybackAborting") == "1";
}

// --- files and sound ---

bool CBasePlayback::Snapshot()
{
    return m_p->Call("Snapshot") && m_p->Snapshot(Avlume::NewPicturePath(m_p->element.camera.strName));
}

bool CBasePlayback::SnapshowByType(const Avlume::SnapshotType& type)
{
    return m_p->Call("SnapshowByType", std::to_string(type)) &&
           m_p->Snapshot(Avlume::NewPicturePath(m_p->element.camera.strName, type));
}

std::string CBasePlayback::GetLastSnapshotPath() const
{
    return m_p->snapshotPath;
}

void CBasePlayback::SetLastSnapshotPath(const std::string& strPath)
{
    m_p->snapshotPath = strPath;
}

bool CBasePlayback::StartClips()
{
    return m_p->Call("StartClips") && (IsClips() || m_p->session->StartClip());
}

bool CBasePlayback::StopClips()
{
    return m_p->TellPlayer("StopClips") && m_p->session->StopClip();
}

bool CBasePlayback::IsClips() const
{
    return m_p->session && m_p->session->IsClip();
}

bool CBasePlayback::OpenSound()
{
    if (!m_p->TellPlayer("OpenSound"))
        return false;
    m_p->session->SetSound(true);
    return true;
}

bool CBasePlayback::CloseSound()
{
    if (!m_p->TellPlayer("CloseSound"))
        return false;
    m_p->session->SetSound(false);
    return true;
}

bool CBasePlayback::IsOpenSound() const
{
    return m_p->State().bSound;
}

bool CBasePlayback::SetVolume(unsigned short usVolume)
{
    if (!m_p->TellPlayer("SetVolume", std::to_string(usVolume)))
        return false;
    m_p->usVolume = usVolume;
    return true;
}

unsigned short CBasePlayback::GetVolume() const
{
    return m_p->usVolume;
}

// --- the picture ---

int CBasePlayback::GetPort() const
{
    return IsPlaybacking() ? int(m_p->port->Number()) : -1;
}

bool CBasePlayback::GetPictureSize(unsigned& uWidth, unsigned& uHeight) const
{
    if (!IsPlaybacking())
        return host::Fail(host::NothingPlays);
    const QSize size = m_p->session->StreamSize();
    uWidth = unsigned(size.width());
    uHeight = unsigned(size.height());
    return true;
}

QImage CBasePlayback::LastFrame() const
{
    return m_p->session ? m_p->session->LastFrame() : QImage();
}

void CBasePlayback::RefreshPlay()
{
    m_p->port->Touch();
}

void CBasePlayback::ClearAllBuffer()
{
    RefreshPlay(); // no picture is made before its time
}

bool CBasePlayback::DisplayOnAnotherWindow(int iIndex, HWND hWnd, bool bShow)
{
    return m_p->Call("DisplayOnAnotherWindow", std::to_string(iIndex) + "," + std::to_string(bShow)) &&
           m_p->session->ShowOn(iIndex, bShow ? hWnd : HWND());
}

bool CBasePlayback::SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom)
{
    if (!m_p->Plays())
        return false;
    m_p->port->SetDisplayRegion(fLeft, fTop, fRight, fBottom);
    return true;
}

bool CBasePlayback::SetRegion(const std::vector<Avlume::Sharp>& vecShapes, int)
{
    m_p->port->SetShapes(vecShapes);
    return true;
}

bool CBasePlayback::RegisterDrawFun(DrawFun pFun, void* pUser, unsigned)
{
    m_p->port->SetCallback(pFun, pUser);
    return true;
}

bool CBasePlayback::RegisterAudioDBCBFun(AudioDBFun pFun, void* pUser)
{
    m_p->levelGate.RemoveAll();
    m_p->pLevelCallback.reset(pFun ? new Private::LevelCallback{pFun, pUser} : nullptr);
    m_p->levelGate.Add(m_p->pLevelCallback.get());
    return true;
}

bool CBasePlayback::ReisterPlaybackThermometricDataFun(long, ThermometricDataFun pFun, void* pUser)
{
    m_p->port->SetThermometricCallback(pFun, pUser);
    return true;
}

bool CBasePlayback::OpenShowRegion()
{
    return m_p->Call("OpenShowRegion") && m_p->port->ShowHeatRules(true);
}

bool CBasePlayback::CloseShowRegion()
{
    return m_p->TellPlayer("CloseShowRegion") && m_p->port->ShowHeatRules(false);
}

bool CBasePlayback::GetTemperatureData(Avlume::TemperatureData& data, int, int, float fX, float fY)
{
    return m_p->Plays() && m_p->port->GetTemperatureData(data, fX, fY);
}

void CBasePlayback::SetNubraSession(const std::string& strSession)
{
    m_p->Tell("SetNubraSession", strSession);
}

void CBasePlayback::NubraPlayCallback(int iResult, int iErrorModule, int iErrorCode)
{
    m_p->Note("NubraPlayCallback",
              QString::asprintf("%d,%d,%d", iResult, iErrorModule, iErrorCode).toStdString());
}

void CBasePlayback::SetSelectInfoToDraw(bool bDraw, int iSelection)
{
    m_p->Tell("SetSelectInfoToDraw", std::to_string(bDraw) + "," + std::to_string(iSelection));
}

// --- the kinds of players ---

void CPlaybackCamera::SetSkyglassPlayBackParam(const kestro::ICamera::SkyglassPlayBackStruct& view)
{
    const Avlume::PTZInfo shown = Avlume::Bounded({view.fPan, view.fTilt, 1 + view.fZoom});
    m_p->panoramicView = view.iFlag ? std::optional(shown) : std::nullopt;
    // What went beyond the picture's edge moved nothing, and must not count when the view is taken up again.
    if (const auto pCamera = host::Site::Instance().FindCamera(m_p->element.camera.strGuid))
        pCamera->SetSkyglassPlayBackParam({view.iFlag, shown.fPan, shown.fTilt, shown.fZoom - 1});
}

void CPlaybackCamera::setDeviceIsSkyglass(bool bSkyglass)
{
    m_p->port->SetDeviceIsSkyglass(bSkyglass);
}

bool CPlaybackCamera::GetPTZInfo(Avlume::PTZInfo& info) const
{
    const std::optional<Avlume::PTZInfo> view = m_p->port->PanoramicView();
    if (!view)
        return host::Fail(host::NotOffered);
    info = *view;
    return true;
}

bool CPlaybackCamera::Refuse(const char* szOperation)
{
    return m_p->Note(szOperation) && host::Fail(host::NotOffered);
}

bool CAccessDevicePlaybackCamera::startPlaybackForAccessDeviceByTime(const kestro::ICamera* pCamera,
                                                                     const std::time_t& tBegin,
                                                                     const std::time_t& tEnd, HWND hWnd)
{
    if (!pCamera)
        return host::Fail(host::ChannelGone);
    if (!host::Site::Instance().Call("startPlaybackForAccessDeviceByTime", pCamera->GetGuid(),
                                     std::to_string(tBegin) + "," + std::to_string(tEnd)))
        return false;
    std::deque<CDVRContinuousFile> files;
    std::vector<CPlaybackFile*> vecFiles;
    for (const host::Recording& found : host::Recordings::Between(pCamera->GetGuid(), tBegin, tEnd))
        vecFiles.push_back(&files.emplace_back(found.tBegin, found.tEnd));
    return SetParams(hWnd, pCamera, vecFiles) && m_p->Start({}, false);
}

void CAccessDevicePlaybackCamera::stopPlaybackForAccessDevice()
{
    if (IsEnable())
        m_p->Tell("stopPlaybackForAccessDevice");
    DisableParams();
}

} // namespace Replora

#include "playwindow/controller/Playback/TaskPlaybackController.h"

#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"
#include "playwindow/controller/Playback/Base/PlaybackRecord.h"
#include "playwindow/controller/Playback/Base/SingleFrame.h"

#include <QtCore/QCoreApplication>
#include <QtCore/QLoggingCategory>
#include <QtCore/QTimer>
#include <QtWidgets/QWidget>

#include <utility>

namespace KestroPlayWindow {

namespace {

Q_LOGGING_CATEGORY(taskPlayback, "playwindow.playback.task", QtInfoMsg)

template <class Param>
Fundra::Error::ErrorCode ErrorOf(const Param& param)
{
    return {param.iErrorModule, param.iErrorCode};
}

} // namespace

TaskPlaybackController::TaskPlaybackController(QWidget* pPlayWindow)
    : QObject(pPlayWindow), m_pPlayWindow(pPlayWindow), m_pTimeBarTimer(new QTimer(this))
{
    m_search.RegisterObserver(this);
    qRegisterMetaType<CSearchObserver::Param>("CSearchObserver::Param");
    connect(this, &TaskPlaybackController::signalUpdateSearch, this, &TaskPlaybackController::onUpdateSearch);

    m_playback.RegisterObserver(this);
    qRegisterMetaType<CPlaybackObserver::Param>("CPlaybackObserver::Param");
    connect(this, &TaskPlaybackController::signalUpdatePlayback, this,
            &TaskPlaybackController::onUpdatePlayback);

    qRegisterMetaType<time_t>("time_t");
    constexpr int iTickMs = 300;
    m_pTimeBarTimer->setInterval(iTickMs);
    connect(m_pTimeBarTimer, &QTimer::timeout, this, &TaskPlaybackController::OnTimer);
}

TaskPlaybackController::~TaskPlaybackController()
{
    // The stop may finish a clip, which is still announced, though to no listener.
    m_search.AsyncUnregisterObserver(this);
    DisableParams();
    m_playback.AsyncUnregisterObserver(this);
    blockSignals(true);
    QCoreApplication::sendPostedEvents(this, QEvent::MetaCall);
}

bool TaskPlaybackController::StartPlayback(const kestro::ITask* pTask, HWND hWnd, std::time_t tmBegin,
                                           std::time_t tmEnd, std::time_t tmStart)
{
    StopPlayback();
    if (!pTask)
        return false;
    const std::string strGuid = pTask->GetGuid();
    m_tmStart = tmStart;
    BeginRun(tmStart);
    m_hWnd = hWnd;
    m_bPlayWhenFound = SearchRecordFiles(pTask, tmBegin, tmEnd);
    if (m_bPlayWhenFound)
        return true;
    emit signalPlaybackFailed(strGuid);
    return false;
}

bool TaskPlaybackController::SearchRecordFiles(const kestro::ITask* pTask, std::time_t tmBegin,
                                               std::time_t tmEnd)
{
    if (!pTask)
        return false;
    const std::string strName = pTask->GetDisplayName(); // the search may be the last to hold a removed task
    m_bPlayWhenFound = false;
    m_search.InterruptSearch();
    m_playback.DisableParams();
    m_search.ClearFiles();
    if (!m_search.SearchRecordFiles({pTask, tmBegin, tmEnd})) {
        ShowFailure(strName, tr("SearchingTheFileFailed"), m_pPlayWindow);
        return false;
    }
    ++m_iOpenSearches;
    return true;
}

void TaskPlaybackController::StopPlayback()
{
    m_bPlayWhenFound = false;
    if (m_playback.IsPlaybacking())
        m_playback.StopPlayback(false, 4, 0, false);
}

void TaskPlaybackController::DisableParams()
{
    m_bPlayWhenFound = false;
    m_pTimeBarTimer->stop();
    m_playback.DisableParams();
    m_search.DisableParams();
}

PlaybackFacts TaskPlaybackController::Facts() const
{
    return {
        .bEnabled = m_playback.IsEnable(),
        .bPlaying = m_playback.IsPlaybacking(),
        .bAborting = m_bPlayWhenFound || m_playback.IsAbortToPlayback() ||
                     (m_playback.IsPlaybacking() && m_bConnecting),
        .bPaused = m_playback.IsPause(),
        .bSingleFrame = m_playback.IsFrame(),
        .bForward = m_playback.IsSequencePlaybacking(),
        .bSound = m_playback.IsOpenSound(),
        .iSpeed = m_playback.GetPlaybackSpeed(),
    };
}

bool TaskPlaybackController::Play()
{
    if (m_playback.IsPause())
        return m_playback.Pause(false);
    if (m_playback.IsPlaybacking())
        return m_playback.Normal();
    const std::time_t tFrom = m_tBrokenOff == -1 ? m_tmStart : m_tBrokenOff;
    if (!GetTask() || !HasPlaybackPermission(GetTask()->GetGuid(), m_pPlayWindow, true) ||
        !Reported(m_playback.StartSequencePlayback({.tStart = tFrom}, true), tr("PlaybackFailed")))
        return false;
    BeginRun(tFrom);
    return true;
}

// The player leaves gaps out; before it plays, only the wish is known.
void TaskPlaybackController::BeginRun(std::time_t tWanted)
{
    const std::time_t tPlayed = m_playback.GetOSDTime();
    m_tFrom = m_tShown = tPlayed == -1 ? tWanted : tPlayed;
    m_tBrokenOff = -1;
}

bool TaskPlaybackController::Pause(bool bPause)
{
    return m_playback.IsPlaybacking() && !m_playback.IsFrame() && m_playback.Pause(bPause);
}

bool TaskPlaybackController::Fast()
{
    if (IsSteerable())
        m_playback.Fast();
    return true;
}

bool TaskPlaybackController::Slow()
{
    if (IsSteerable())
        m_playback.Slow();
    return true;
}

bool TaskPlaybackController::Frame()
{
    const FrameStep step = StepFrame(m_playback);
    return step != FrameStep::NotRunning && Reported(step == FrameStep::Done, tr("PlaybackFailed"));
}

void TaskPlaybackController::SetPlaybackTime(std::time_t tmPlay)
{
    if (MaySeek(tmPlay))
        Seek(tmPlay);
}

void TaskPlaybackController::JumpTo(std::time_t tmPlay)
{
    if (!MaySeek(tmPlay))
        return;
    Files vFiles;
    GetFiles(vFiles);
    if (RecordedTime(vFiles).Reaches(tmPlay))
        Reported(Seek(tmPlay), tr("PlaybackFailed"));
    else
        ShowFailure(GetTask()->GetDisplayName(), {}, tr("TheTimeLiesOutsideThisPlayback"), m_pPlayWindow);
}

bool TaskPlaybackController::MaySeek(std::time_t tmPlay)
{
    return tmPlay != -1 && m_playback.IsEnable() && GetTask() &&
           HasPlaybackPermission(GetTask()->GetGuid(), m_pPlayWindow, true);
}

bool TaskPlaybackController::Seek(std::time_t tmPlay)
{
    if (!m_playback.SetPlaybackTime(tmPlay, false, false))
        return false;
    BeginRun(tmPlay);
    return true;
}

void TaskPlaybackController::Capture()
{
    if (!GetTask() || !HasCapturePermission(GetTask()->GetGuid(), m_pPlayWindow, true) ||
        !HasSpace(IsSnapshotSpaceEnough()))
        return;
    if (m_playback.IsPlaybacking() && Reported(m_playback.Snapshot(), tr("CaptureFailed")))
        AnnouncePicture(GetLastSnapshotPath(), TaskRecord(), TaskLog(), CElementLog::PlaybackSnapshotTaken,
                        m_pPlayWindow);
}

void TaskPlaybackController::StartClips()
{
    if (!GetTask() || !HasClipPermission(GetTask()->GetGuid(), m_pPlayWindow, true) ||
        !HasSpace(IsRecordSpaceEnough()))
        return;
    if (m_playback.IsPlaybacking() && !IsClips() &&
        Reported(m_playback.StartClips(), tr("StartingRecordingFailed")))
        m_clip.SetLog(TaskLog());
}

void TaskPlaybackController::StopClips()
{
    if (IsClips() && !m_playback.StopClips() && IsClips())
        Reported(false, tr("StopRecording"));
}

bool TaskPlaybackController::OpenSound()
{
    return m_playback.IsPlaybacking() && Reported(m_playback.OpenSound(), tr("OpeningSoundFailed"));
}

void TaskPlaybackController::CloseSound()
{
    if (IsOpenSound())
        Reported(m_playback.CloseSound(), tr("CloseVoice"));
}

std::time_t TaskPlaybackController::GetOSDTime() const
{
    return m_playback.IsPlaybacking() ? m_playback.GetOSDTime() : 0;
}

void TaskPlaybackController::GetPlaybackTime(std::time_t& tmBegin, std::time_t& tmEnd) const
{
    Files vFiles;
    GetFiles(vFiles);
    if (vFiles.empty())
        return;
    tmBegin = vFiles.front()->GetFileBegTime();
    tmEnd = vFiles.back()->GetFileEndTime();
}

std::pair<std::time_t, std::time_t> TaskPlaybackController::GetMeantSpan(int iSeconds) const
{
    const std::time_t tFrom = m_playback.IsPlaybacking() ? m_tFrom : m_tShown - iSeconds / 2;
    std::time_t tBegin = tFrom, tEnd = tFrom + iSeconds;
    GetPlaybackTime(tBegin, tEnd);
    return {std::max(tBegin, tFrom), std::min(tEnd, tFrom + iSeconds)};
}

std::string TaskPlaybackController::GetLastSnapshotPath() const
{
    return Fundra::LocalToUTF8(m_playback.GetLastSnapshotPath());
}

void TaskPlaybackController::UpdateSearch(const Replora::CSearchObserver::Param& param)
{
    emit signalUpdateSearch(param);
}

void TaskPlaybackController::UpdatePlayback(const Replora::CPlaybackObserver::Param& param)
{
    emit signalUpdatePlayback(param);
}

void TaskPlaybackController::onUpdateSearch(const CSearchObserver::Param& struParam)
{
    const int iResult = struParam.iResult;
    if (iResult != INTERRUPTED && iResult != CSearchObserver::FAILED && iResult != SUCCEEDED)
        return;
    if (--m_iOpenSearches > 0)
        return;
    if (iResult == SUCCEEDED) {
        Files vFiles;
        GetFiles(vFiles);
        emit signalSearchFileSucceed(vFiles);
        if (std::exchange(m_bPlayWhenFound, false))
            startFilePlayback(m_tmStart);
        return;
    }
    const bool bWasToPlay = std::exchange(m_bPlayWhenFound, false);
    emit signalSearchFileInterruptOrFailed();
    if (iResult == INTERRUPTED)
        return;
    ShowFailure(struParam.camera.strName, ErrorOf(struParam), tr("SearchingTheFileFailed"), m_pPlayWindow);
    if (bWasToPlay)
        emit signalPlaybackFailed(struParam.camera.strGuid);
}

void TaskPlaybackController::OnTimer()
{
    if (IsClips() && !HasSpace(IsRecordSpaceEnough()))
        StopClips();
    if (m_playback.IsPlaybacking()) // else its end is still to be reported
        emit signalUpdateTimeBar(m_tShown = m_playback.GetOSDTime());
}

void TaskPlaybackController::startFilePlayback(std::time_t tmStart)
{
    qCDebug(taskPlayback) << "TaskPlaybackController::startFilePlayback";
    if (!GetTask())
        return;
    const std::string strGuid = GetTask()->GetGuid();
    if (!HasPlaybackPermission(strGuid, m_pPlayWindow, true)) {
        emit signalPlaybackFailed(strGuid);
        return;
    }
    Files vFiles;
    GetFiles(vFiles);
    if (!Reported(m_playback.SetParams(m_hWnd, GetTask(), vFiles), tr("PlaybackFailed")))
        emit signalPlaybackFailed(strGuid);
    if (!GetTask()) // whoever heard of that failure may have left the playback
        return;
    if (Reported(m_playback.StartSequencePlayback({.tStart = tmStart}, true), tr("PlaybackFailed")))
        BeginRun(tmStart);
    else
        emit signalPlaybackFailed(strGuid);
}

void TaskPlaybackController::onUpdatePlayback(const CPlaybackObserver::Param& struParam)
{
    // A clip is finished even when the playback has been left.
    if ((struParam.iCode == CLIP_FILE_FINISHED || struParam.iCode == CLIP_LAST_FILE_FINISHED) &&
        !m_clip.OnSaved(Replora::CameraInfoOf(struParam.task), struParam.file, m_pPlayWindow))
        ShowFailure(struParam.task.strName, tr("ClippingFailed"), m_pPlayWindow);
    if (!GetTask())
        return;
    const std::string& strName = struParam.task.strName;
    const int iCode = struParam.iCode;
    const bool bConnects = iCode == CONNECTING || iCode == CONNECTING_AGAIN;
    if (bConnects || iCode == CPlaybackObserver::STARTED || iCode == NEXT_FILE || iCode == PLAYING)
        m_bConnecting = bConnects;
    switch (iCode) {
    case CONNECTING:
        CElementLog(Replora::CameraInfoOf(struParam.task), GetTask()->GetDeviceData(), CElementLog::Task)
            .Write(CElementLog::PlaybackStarted);
        break;
    case CPlaybackObserver::STARTED:
        emit signalPlaybackSucceed();
        break;
    case NEXT_FILE:
    case PLAYING:
        m_pTimeBarTimer->start();
        break;
    case STOPPED:
        m_pTimeBarTimer->stop();
        break;
    case COMPLETED:
        m_pTimeBarTimer->stop();
        ShowInformationAndEvent(QString::fromStdString(strName) + " " + tr("PlaybackCompleted"),
                                m_pPlayWindow);
        break;
    case CPlaybackObserver::FAILED:
        m_pTimeBarTimer->stop();
        if (!m_playback.IsPlaybacking()) // else a new start was quicker
            m_tBrokenOff = m_tShown;
        ShowFailure(strName, ErrorOf(struParam), tr("PlaybackFailed"), m_pPlayWindow);
        break;
    case PICTURE_SAVED:
        TaskLog().Write(CElementLog::PlaybackSnapshotTaken, {},
                        IndexPicture(TaskRecord(), Fundra::LocalToUTF8(struParam.file.strPath)));
        break;
    case CLIP_STARTED:
        m_clip.OnStarted();
        break;
    case CLIP_FAILED:
    case CLIP_WRITE_FAILED:
        ShowFailure(strName, ErrorOf(struParam), tr("ClippingFailed"), m_pPlayWindow);
        break;
    default:
        break;
    }
}

bool TaskPlaybackController::IsSteerable() const
{
    return m_playback.IsPlaybacking() && !m_playback.IsPause() && !m_playback.IsFrame();
}

// Hands the player's answer on; of a refusal the user is told.
bool TaskPlaybackController::Reported(bool bDone, const QString& strFailure)
{
    if (!bDone && GetTask())
        ShowFailure(*GetTask(), strFailure, m_pPlayWindow);
    return bDone;
}

bool TaskPlaybackController::HasSpace(bool bEnough)
{
    if (!bEnough)
        ShowInformationAndEvent(tr("NoEnoughHDDSpace"), m_pPlayWindow);
    return bEnough;
}

CElementLog TaskPlaybackController::TaskLog() const
{
    return CElementLog(*GetTask(), CElementLog::Task);
}

kestro::CameraInfoData TaskPlaybackController::TaskRecord() const
{
    return Replora::CameraInfoOf(GetTask()->GetTaskInfo());
}

} // namespace KestroPlayWindow

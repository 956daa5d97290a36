/*
 * Runs the preview of one task and reacts to its notifications. Start looks the task up, ends the
 * former preview, checks the right and starts; snapshot, recording and sound then work on what
 * GetPreviewTask returns, and a task from there implies an existing m_pPreview. Notifications
 * arrive through UpdatePreview, which only emits a signal, so that onUpdatePreview runs on this
 * object's own thread. A recording is noted in StartRecord, becomes the current one at
 * RECORD_STARTED and goes to the finisher at RECORD_FILE_FINISHED.
 */
#include "playwindow/controller/LiveView/TaskLiveViewController.h"

#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"

#include <Fundra/Fundra.h>
#include <Replora/Records.h>
#include <kestro/Errors.h>

#include <QtCore/QCoreApplication>
#include <QtWidgets/QWidget>

#include <utility>

using namespace KestroPlayWindow;
using Viewdex::CPermissionManager;

namespace {

constexpr int STREAM_OF_CAMERA = 100;

} // namespace

TaskLiveViewController::TaskLiveViewController(QObject* pParent, kestro::IGroupManager* pGroupManager)
    : QObject(pParent), m_pGroupManager(pGroupManager), m_pPreview(std::make_unique<Livora::CPreviewITask>()),
      m_pParentWnd(qobject_cast<QWidget*>(pParent)), m_finisher(m_pParentWnd, [] {})
{
    m_pPreview->RegisterObserver(this);
    // A queued call needs the type registered under the name that the signal's signature uses.
    qRegisterMetaType<Param>("CPreviewObserver::Param");
    connect(this, &TaskLiveViewController::signalUpdatePreview, this,
            &TaskLiveViewController::onUpdatePreview);
}

TaskLiveViewController::~TaskLiveViewController()
{
    m_pParentWnd = nullptr; // it is on its way out
    // The finisher has its own copy of the pointer.
    m_finisher.ForgetWindow();
    ReleasePreview();
    // A recording that has just ended is finished by its report.
    blockSignals(true);
    // Runs the onUpdatePreview calls still queued while the members exist, so that a file reported
    // during ReleasePreview is finished. Signals are blocked before, so that listeners hear
    // nothing from an object being destroyed.
    QCoreApplication::sendPostedEvents(this, QEvent::MetaCall);
}

// May be called twice: without a preview each step does nothing. Afterwards Start returns false
// because m_pPreview is null.
void TaskLiveViewController::ReleasePreview()
{
    StopLiveView();
    if (m_pPreview)
        m_pPreview->AsyncUnregisterObserver(this);
    m_pPreview.reset();
}

// Null also for an element of another type.
template <class Element>
std::shared_ptr<Element> TaskLiveViewController::Find(const std::string& strGuid) const
{
    return m_pGroupManager ? std::dynamic_pointer_cast<Element>(m_pGroupManager->GetElementByGuid(strGuid))
                           : nullptr;
}

kestro::ITask* TaskLiveViewController::GetPreviewTask() const
{
    return m_pPreview && m_pPreview->IsPreview() ? m_pPreview->GetPreviewTask() : nullptr;
}

bool TaskLiveViewController::StartLiveView(const std::string& strTaskGuid, HWND hWnd)
{
    return Start(strTaskGuid, nullptr, hWnd);
}

bool TaskLiveViewController::StartLiveViewWithAnalyzeChannel(const std::string& strChannelGuid, HWND hWnd)
{
    const auto pChannel = Find<kestro::IAnalyzeChannel>(strChannelGuid);
    return pChannel && Start(pChannel->GetTaskGuid(), pChannel.get(), hWnd);
}

bool TaskLiveViewController::Start(const std::string& strTaskGuid, kestro::IAnalyzeChannel* pChannel,
                                   HWND hWnd)
{
    if (!m_pGroupManager || !m_pPreview)
        return false;
    const auto pTask = Find<kestro::ITask>(strTaskGuid);
    if (!pTask) {
        emit signalShowErrorInfo(kestro::errors::NoSuchTask.first, kestro::errors::NoSuchTask.second);
        return false;
    }
    // Only after the task is found, so an unknown GUID leaves the running picture alone. A missing
    // right does not, as the old preview has ended by then.
    StopLiveView();
    if (!HasRight(CPermissionManager::LiveView, *pTask, m_pParentWnd))
        return false;
    m_pTask = pTask;
    if (pChannel)
        m_pPreview->SetParamWithAnalyzeChannel(pTask.get(), pChannel);
    else
        m_pPreview->SetParam(pTask.get());
    if (!m_pPreview->StartPreview(hWnd, STREAM_OF_CAMERA, 0, false)) {
        ShowFailure(*pTask, tr("LiveViewFailed"), m_pParentWnd);
        return false;
    }
    CElementLog(*pTask, CElementLog::Task).Write(CElementLog::LiveViewStarted);
    return true;
}

void TaskLiveViewController::StopLiveView()
{
    if (!GetPreviewTask())
        return;
    // The local pointer keeps the task alive until the preview has let go of its raw one with
    // SetParam(nullptr) and the log is written.
    const auto pTask = std::exchange(m_pTask, nullptr);
    // Both end with the preview, whatever they answer.
    if (IsRecord())
        m_pPreview->StopRecord();
    if (IsOpenSound())
        m_pPreview->CloseSound();
    m_pPreview->StopPreview();
    m_pPreview->SetParam(nullptr);
    CElementLog(*pTask, CElementLog::Task).Write(CElementLog::LiveViewStopped);
}

void TaskLiveViewController::Display(bool bShow)
{
    if (m_pPreview)
        m_pPreview->Display(bShow);
}

bool TaskLiveViewController::Snapshot()
{
    const kestro::ITask* pTask = GetPreviewTask();
    if (!pTask || !HasRight(CPermissionManager::Snapshot, *pTask, m_pParentWnd))
        return false;
    if (!IsSnapshotSpaceEnough()) {
        ShowInformationAndEvent(tr("NoEnoughHDDSpace"), m_pParentWnd);
        return false;
    }
    if (!m_pPreview->Snapshot()) {
        ShowFailure(*pTask, tr("CaptureFailed"), m_pParentWnd);
        return false;
    }
    AnnouncePicture(Fundra::LocalToUTF8(m_pPreview->GetLastSnapshotPath()),
                    Replora::CameraInfoOf(pTask->GetTaskInfo()), CElementLog(*pTask, CElementLog::Task),
                    CElementLog::SnapshotTaken, m_pParentWnd);
    return true;
}

bool TaskLiveViewController::StartRecord()
{
    const kestro::ITask* pTask = GetPreviewTask();
    if (!pTask || !HasRight(CPermissionManager::Recording, *pTask, m_pParentWnd))
        return false;
    // No second Begin for a running recording: each one queues an entry that waits for its first
    // file, and an extra entry would be matched with the next file reported.
    if (IsRecord())
        return true;
    if (m_pPreview->StartRecord()) {
        m_recordings.Begin(pTask->GetGuid(), Recording(*pTask, std::time(nullptr)));
        return true;
    }
    Fundra::Error::ErrorCode error{4, 0};
    Viewdex::CErrorInfoMgr::Instance().GetErrorCode(error.first, error.second);
    ShowFailure(*pTask, error, tr("StartingRecordingFailed"), m_pParentWnd);
    return false;
}

void TaskLiveViewController::StopRecord()
{
    // A failed stop matters only if the recording still runs afterwards.
    if (IsRecord() && !m_pPreview->StopRecord() && IsRecord())
        ShowFailure(*GetPreviewTask(), tr("StopRecording"), m_pParentWnd);
}

bool TaskLiveViewController::OpenSound()
{
    if (!GetPreviewTask())
        return false;
    if (IsOpenSound() || m_pPreview->OpenSound())
        return true;
    ShowFailure(*GetPreviewTask(), tr("OpeningSoundFailed"), m_pParentWnd);
    return false;
}

void TaskLiveViewController::CloseSound()
{
    if (IsOpenSound() && !m_pPreview->CloseSound())
        ShowFailure(*GetPreviewTask(), tr("CloseVoice"), m_pParentWnd);
}

void TaskLiveViewController::onUpdatePreview(const CPreviewObserver::Param& param)
{
    // How a former task's stream fared comes too late; its end and its files still matter.
    const bool bOfStream = param.iKind == STREAM_CONNECTED || param.iKind == STREAM_LOST ||
                           param.iKind == CONNECT_FAILED || param.iKind == PLAYING;
    if (bOfStream && (!GetPreviewTask() || GetPreviewTask()->GetGuid() != param.strGuid))
        return;
    // m_bFailureReported ties the stream cases together: two losses and then a connection give one
    // failure notice, two signalPlaySucceed(false) and one notice of the reconnection. Failed
    // connection attempts are shown each time.
    switch (param.iKind) {
    case STOPPED:
        // Otherwise the first connection of the next stream would be announced as a reconnection.
        m_bFailureReported = false;
        break;
    case RECORD_STARTED:
        m_recordings.OnFileStarted(param.strGuid);
        break;
    case RECORD_FILE_FINISHED:
        finishRecordFile(param.strGuid, param.strText);
        break;
    case DISK_FULL:
        ShowInformation(tr("InsufficientHDDSpaceForFiles"), m_pParentWnd);
        break;
    case STREAM_CONNECTED:
        if (const auto pTask =
                std::exchange(m_bFailureReported, false) ? Find<kestro::ITask>(param.strGuid) : nullptr)
            ShowInformationAndEvent(QString::fromStdString(pTask->GetDisplayName()) + tr("Reconnected"),
                                    m_pParentWnd);
        break;
    case STREAM_LOST:
        if (!m_bFailureReported)
            ShowStreamFailure(param);
        emit signalPlaySucceed(false);
        break;
    case CONNECT_FAILED:
        ShowStreamFailure(param);
        break;
    case PLAYING:
        emit signalPlaySucceed(true);
        break;
    default:
        break;
    }
}

void TaskLiveViewController::ShowStreamFailure(const Param& param)
{
    m_bFailureReported = true;
    if (const auto pTask = Find<kestro::ITask>(param.strGuid))
        ShowFailure(*pTask, {param.iErrorModule, param.iErrorCode}, tr("FailedToGetStreamStartReconnection"),
                    m_pParentWnd);
}

void TaskLiveViewController::finishRecordFile(const std::string& strTaskGuid, const std::string& strPath)
{
    auto recording = m_recordings.Finished(strTaskGuid);
    // A recording unknown to m_recordings is still finished if its task can be found, with now as
    // its start; without the task the file is left as it is.
    if (const auto pTask = recording ? nullptr : Find<kestro::ITask>(strTaskGuid))
        recording.emplace(*pTask, std::time(nullptr)); // not begun here
    if (recording)
        recording->strPath = strPath;
    // Finish gets a copy, so the name is still here for the notice.
    if (recording && !m_finisher.Finish(*recording))
        ShowFailure(recording->strCameraName, tr("RecordingFailed"), m_pParentWnd);
}

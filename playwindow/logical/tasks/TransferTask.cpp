/*
 * Carries a download from its start to its reported end, whatever its kind. start() runs the
 * derived class's preparation and transfer, and HandleNotification turns the events that follow
 * into reports, log entries and messages. Both paths and stop() may meet on different threads, so
 * atomic flags decide which of them reports a failure or a stop, once for each start. Written
 * files go to the local index through RegisterFile, which derived classes may call with a changed
 * path.
 */
#include "playwindow/logical/tasks/TransferTask.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"

#include <KestroGUIToolkit/Dialogs.h>
#include <kestro/Errors.h>

#include <QtCore/QCoreApplication>

namespace KestroPlayWindow {

namespace {

// The first two are compared with the first half of an ErrorCode, the last with its second half.
enum { DeviceSdkModule = 50, CloudSdkModule = 72, NotOfferedCode = 23 };
enum { CameraCategory = -1, TaskCategory = 4 };

} // namespace

CTransferTask::CTransferTask(const Manners& manners, kestro::CameraInfoData element, std::string strName,
                             std::string strComponent, std::string strGuid, QWidget* pParentWidget,
                             QObject* pParent)
    : CBaseDownloadTask(pParent), m_element(std::move(element)), m_strName(std::move(strName)),
      m_strGuid(std::move(strGuid)), m_manners(manners), m_strComponent(std::move(strComponent)),
      m_pParentWidget(pParentWidget)
{
}

bool CTransferTask::start()
{
    // Cleared so that a task that has failed or been stopped before can report again in this
    // start.
    m_bFailed = m_bStopReported = false;
    m_bStarting = true;
    // The chain ends at the first false, and m_bStarting covers all of it, so a stop() from
    // another thread during a slow step is reported at once.
    const bool bStarted = BeginStart() && PrepareTransfer() && !IsStopped() && StartTransfer();
    m_bStarting = false;
    if (bStarted) {
        // A stop() during the start may have called StopTransfer too early to have an effect, so
        // it is repeated now that the transfer exists. The result is still true, because the
        // transfer did start.
        if (IsStopped()) // perhaps before there was a transfer
            StopTransfer();
        return true;
    }
    // A FAILED event during the start has already told the reason; the last error isn't needed any
    // more.
    if (m_bFailed)
        return false;
    if (IsStopped()) { // before there was a transfer that could say so
        ReportOwnStop();
    } else {
        const Fundra::Error::ErrorCode error = Fundra::Error::GetOwnLastError();
        Fail(FailureText(error), error);
    }
    return false;
}

void CTransferTask::stop()
{
    // Set before StopTransfer, because the STOPPED event that follows is reported only if
    // IsStopped() holds.
    SetStopped();
    if (m_bStarting)
        ReportOwnStop(); // the device may take long to let go of it
    StopTransfer();
}

void CTransferTask::ReportOwnStop()
{
    // The exchange returns the former value, so of several callers only the first reports. After a
    // stop() during the start, the later STOPPED event adds nothing.
    if (!m_bStopReported.exchange(true))
        ReportStopped();
}

bool CTransferTask::IsAllowed(QWidget* pParent)
{
    const auto pElement = LookUp(m_element.strGuid);
    // With the element gone there is nothing to check a right on, and the answer is true.
    // Otherwise HasRight decides.
    return !pElement || HasRight(Viewdex::CPermissionManager::Download, *pElement, pParent);
}

void CTransferTask::HandleNotification(const CDownloadEvent& event)
{
    // This relies on the order of the enum: states after FAILED are taken for recombination and
    // dropped for kinds that don't recombine. A new state has to be placed with that in mind.
    if (event.GetState() > CDownloadEvent::FAILED && !m_manners.bRecombines)
        return;
    switch (event.GetState()) {
    case CDownloadEvent::PROGRESS:
        Report("update");
        break;
    case CDownloadEvent::STARTED:
        WriteLog(CElementLog::DownloadStarted);
        break;
    case CDownloadEvent::FILE_WRITTEN:
        OnFileWritten({event.GetFileName(), event.GetFilePathEx(), event.GetBeginTime(), event.GetEndTime()});
        break;
    case CDownloadEvent::STOPPED:
        if (IsStopped()) // else it is the former start's, and late
            ReportOwnStop();
        break;
    case CDownloadEvent::FINISHED:
        Report("autoStop", m_manners.bRecombines);
        if (m_manners.bTellsCompletion)
            emit signalShowInfoAtScreenRightBottom(ElementName() + " " + Tr("DownloadingCompleted"));
        break;
    case CDownloadEvent::FAILED:
        // The hint comes before the prompt. If the user agrees to the prompt, the failure counts
        // as a stop, and Fail with its exceptionStop report is left out.
        MaybeAskToClosePlayback(event.GetError());
        if (!StopsOnPrompt())
            Fail(FailureText(event.GetError()), event.GetError());
        break;
    case CDownloadEvent::RECOMBINATION_STARTED:
        Report("startStreamRecombination");
        break;
    case CDownloadEvent::RECOMBINATION_FINISHED:
        Report("autoStopStreamRecombination", true);
        emit signalShowInfoAtScreenRightBottom(QString::fromStdString(event.GetFileName()) + " " +
                                                   Tr("Kestro_Client.StreamRecombinationCompleted.msg"),
                                               true);
        break;
    case CDownloadEvent::RECOMBINATION_FAILED:
        emit signalShowInfoAtScreenRightBottom(ElementName() +
                                               Tr("Kestro_Client.StreamRecombinationException.msg") +
                                               ErrorText(event.GetError()));
        Report("exceptionStopStreamRecombination");
        break;
    }
}

void CTransferTask::Fail(const QString& strText, const Fundra::Error::ErrorCode& error)
{
    // The first failure wins; later ones, including that of start() after a FAILED event, are
    // dropped with their text and code.
    if (m_bFailed.exchange(true))
        return;
    // With the task marked as stopped, a further FAILED event can't open the prompt again.
    SetStopped();
    emit signalShowInfoAtScreenRightBottom(ElementName() + strText);
    Report("exceptionStop", m_manners.bFullOnFailure, error);
}

QString CTransferTask::FailureText(const Fundra::Error::ErrorCode& error) const
{
    return Tr("DownloadException") + ErrorText(error);
}

void CTransferTask::MaybeAskToClosePlayback(const Fundra::Error::ErrorCode& error)
{
    // Both the module and the kind's manner must fit. With UnlessNotOffered, the error {50, 7}
    // gives a hint, {50, 23} doesn't because of its code, and {10, 7} doesn't because of its
    // module.
    const bool bOfDevice = error.first == DeviceSdkModule || error.first == CloudSdkModule;
    const bool bHinted =
        m_manners.closeHint == CloseHint::Always ||
        (m_manners.closeHint == CloseHint::UnlessNotOffered && error.second != NotOfferedCode);
    // The exchange stands last, so the flag is used up only when a hint is really due. start()
    // doesn't set it again: one hint for the life of the task.
    if (bOfDevice && bHinted && m_bFirstException.exchange(false))
        emit SignalNeedClosePlayback(m_element.strName);
}

bool CTransferTask::StopsOnPrompt()
{
    // A stopped task returns before the exchange and keeps its prompt armed; otherwise each
    // PromptOnFailure() is good for one question.
    if (IsStopped() || !m_bPrompt.exchange(false))
        return false;
    const QString strText = Tr("DownloadMayHaveFailedDueToTheMaximumNumberOfDeviceFetchChannelsPleaseCloseIt"
                               "ClickTheCorrespondingPlaybackWindowAgainAfterDownloading");
    // Any answer but 1 counts as a refusal, and the caller goes on to Fail.
    if (KestroGUIToolkit::CWarningDlg::CheckMessageInfo(Tr("Hint"), strText.arg(ElementName()), nullptr) != 1)
        return false;
    stop();
    return true;
}

void CTransferTask::Report(const char* szUpdateType, bool bFull, const Fundra::Error::ErrorCode& error)
{
    if (m_manners.bSilent)
        return;
    protocol::ProgressD item = GetProgressInfo();
    // The measured value is replaced: a transfer that ended at 97 is reported as 100.
    if (bFull)
        item.progress = 100;
    item.firstErrorCode = error.first;
    item.secondErrorCode = error.second;
    Send(std::move(item), szUpdateType);
}

void CTransferTask::OnFileWritten(const Avlume::VideoFileInfo& file)
{
    RegisterFile(file, FileNameOf(file.strPath));
}

void CTransferTask::RegisterFile(const Avlume::VideoFileInfo& file, const std::string& strName)
{
    kestro::ILocalFile* const pIndex = CPlayWindowContext::Instance().GetLocalFile();
    // Without an index the file stays on disk, but there is no log entry and no message.
    if (!pIndex)
        return;
    // The argument is evaluated first, so the file is in the index before the log entry that
    // carries the index's answer is written.
    WriteLog(CElementLog::DownloadFileWritten,
             pIndex->AddRecordFile(m_element.strGuid, m_element, strName, file.strPath, file.strText,
                                   std::time(nullptr), file.tBegin, file.tEnd));
    emit signalShowInfoAtScreenRightBottom(QString::fromStdString(file.strPath), true);
}

void CTransferTask::WriteLog(CElementLog::Operation operation, const std::string& strDetail) const
{
    kestro::CameraDeviceData device;
    device.iDeviceCategory = m_manners.bOfTask ? TaskCategory : CameraCategory;
    CElementLog(m_element, device, m_manners.bOfTask ? CElementLog::Task : CElementLog::Camera)
        .Write(operation, strDetail);
}

std::shared_ptr<kestro::IElement> CTransferTask::LookUp(const std::string& strGuid)
{
    const kestro::IGroupManager* const pGroups = CPlayWindowContext::Instance().GetGroupManager();
    std::shared_ptr<kestro::IElement> pElement = pGroups ? pGroups->GetElementByGuid(strGuid) : nullptr;
    // A missing group manager and an unknown GUID end alike, with ChannelGone as the last error,
    // so a step that fails for want of the element leaves a reason for start() to report.
    if (!pElement)
        Fundra::Error::SetLastError(kestro::errors::ChannelGone);
    return pElement;
}

protocol::ProgressD CTransferTask::Progress(unsigned uPercent, std::uint64_t uBytes,
                                            const std::string& strPath) const
{
    protocol::ProgressD item;
    item.component = m_strComponent;
    item.guid = m_strGuid;
    item.name = m_strName;
    item.progress = static_cast<int>(uPercent);
    item.fileSize = static_cast<std::int64_t>(uBytes);
    item.filePath = strPath;
    return item;
}

QString CTransferTask::Tr(const char* szKey) const
{
    // metaObject() is virtual: called from a base constructor or destructor, it would give the
    // base's context and miss the translations of the derived class.
    return QCoreApplication::translate(metaObject()->className(), szKey);
}

} // namespace KestroPlayWindow

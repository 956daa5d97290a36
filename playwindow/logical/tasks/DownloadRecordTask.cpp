#include "playwindow/logical/tasks/DownloadRecordTask.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/Log.h"
#include "playwindow/controller/Download/RecordDownloader.h"

namespace KestroPlayWindow {

namespace {

using Fundra::StringUtil::FormatString;

constexpr int LargestNotifyIndex = 100000;

} // namespace

DownloadRecordTask::DownloadRecordTask(const kestro::ICamera* pCamera, std::string strPlaybackUrl,
                                       std::time_t tBegin, std::time_t tEnd, std::string strName,
                                       const std::string& strComponent, const std::string& strGuid,
                                       QWidget* pParentWidget, QObject* pParent, bool,
                                       std::int64_t llFileSize,
                                       const RecordDownloadTaskOtherParam& otherParam)
    : CTransferTask({.closeHint = CloseHint::Always,
                     .bSilent = otherParam.bNoDownloadCenter,
                     .bTellsCompletion = false,
                     .bFullOnFailure = true},
                    pCamera->GetCameraInfo(), std::move(strName), strComponent, strGuid, pParentWidget,
                    pParent),
      m_pDownloader(std::make_unique<CRecordDownloader>()), m_strPlaybackUrl(std::move(strPlaybackUrl)),
      m_tBegin(tBegin), m_tEnd(tEnd), m_llFileSize(llFileSize), m_otherParam(otherParam)
{
    connect(m_pDownloader.get(), &CRecordDownloader::signalUpdateDownloadState, this,
            &DownloadRecordTask::onUpdateDownload, Qt::DirectConnection);
}

DownloadRecordTask::~DownloadRecordTask()
{
    stop();
}

bool DownloadRecordTask::PrepareTransfer()
{
    LogInfo("", FormatString("[log2.0]DownloadRecordTask::start %s", m_strGuid.c_str()));
    const auto* pCamera = FindElement<kestro::ICamera>();
    if (!pCamera)
        return false;
    // Anew at each start, for password, port or folder may have changed.
    m_pDownloader->SetRecordDownloadParam(pCamera, m_strPlaybackUrl, m_tBegin, m_tEnd, m_strName,
                                          m_otherParam.strRequestXml);
    return true;
}

bool DownloadRecordTask::StartTransfer()
{
    return m_pDownloader->StartDownload();
}

void DownloadRecordTask::StopTransfer()
{
    const bool bDownloading = m_pDownloader->IsDownload();
    LogInfo("", FormatString("[log2.0]DownloadInterface::onDownloadOperate DownloadRecordTask::stop %s "
                             "m_pDownloader != nullptr[%d] m_pDownloader->IsDownload()[%d]",
                             m_strGuid.c_str(), 1, bDownloading));
    if (bDownloading)
        m_pDownloader->StopDownload(false, 14, 0);
    else
        m_pDownloader->EndThread(); // it may still be telling its end
}

void DownloadRecordTask::AwaitEnd()
{
    m_pDownloader->EndThread();
}

protocol::ProgressD DownloadRecordTask::GetProgressInfo()
{
    protocol::ProgressD item =
        Progress(static_cast<unsigned>(m_pDownloader->GetProgress()),
                 static_cast<std::uint64_t>(m_llFileSize), m_pDownloader->GetFilePath());
    item.notifyIndex = static_cast<int>(m_uReports++ % (LargestNotifyIndex + 1));
    return item;
}

void DownloadRecordTask::onUpdateDownload(const CPlaybackDownloadEvent& eventDownload)
{
    HandleNotification(eventDownload);
    if (eventDownload.GetState() == CPlaybackDownloadEvent::FAILED)
        emit signalChangeFile(CPlaybackDownloadEvent::FAILED, eventDownload.GetFileName());
}

void DownloadRecordTask::OnFileWritten(const Avlume::VideoFileInfo& file)
{
    CTransferTask::OnFileWritten(file);
    if (!CPlayWindowContext::Instance().GetLocalDataManager())
        return;
    LogInfo("", FormatString("DownloadRecordTask::onUpdateDownload signalChangeFile 111[%s]",
                             file.strPath.c_str()));
    emit signalChangeFile(CPlaybackDownloadEvent::FILE_WRITTEN, file.strPath);
}

QString DownloadRecordTask::FailureText(const Fundra::Error::ErrorCode& error) const
{
    return error.second == 0 ? Tr("DownloadException") : CTransferTask::FailureText(error);
}

} // namespace KestroPlayWindow

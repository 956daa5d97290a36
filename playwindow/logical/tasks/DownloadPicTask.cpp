#include "playwindow/logical/tasks/DownloadPicTask.h"

#include "playwindow/common/Notices.h"
#include "playwindow/controller/Download/PictureDownloadController.h"

#include <kestro/Errors.h>

namespace KestroPlayWindow {

DownloadPicTask::DownloadPicTask(int iKind, const Pictures& pictures, const std::string& strFolder,
                                 const kestro::CameraInfoData& camera, const std::string& strComponent,
                                 const bool& bFlag, const std::string& strGuid, QWidget* pParentWidget,
                                 QObject* pParent)
    : CTransferTask({}, camera, strFolder, strComponent, strGuid, pParentWidget, pParent),
      m_pController(new CPictureDownloadController(this)), m_iKind(iKind), m_bFlag(bFlag),
      m_pictures(pictures)
{
    connect(m_pController, &CPictureDownloadController::SignalPlaybackDownloadEvent, this,
            &DownloadPicTask::onUpdateDownload);
}

DownloadPicTask::~DownloadPicTask()
{
    stop();
    delete m_pController;
}

bool DownloadPicTask::StartTransfer()
{
    return m_pController->StartDownload(
        {{m_pictures.begin(), m_pictures.end()}, m_element, m_bFlag, m_strName, m_iKind});
}

void DownloadPicTask::StopTransfer()
{
    m_pController->StopDownload(false, 4, 0);
}

void DownloadPicTask::AwaitEnd()
{
    m_pController->AwaitEnd();
}

protocol::ProgressD DownloadPicTask::GetProgressInfo()
{
    return Progress(m_pController->GetTotalDownloadPos(), 0, m_strName + "/");
}

void DownloadPicTask::onUpdateDownload(const CPictureDownloadEvent& eventDownload)
{
    const QSharedPointer<CBaseDownloadTask> pAlive = sharedFromThis(); // it may be deleted during the prompt
    HandleNotification(eventDownload);
}

void DownloadPicTask::OnFileWritten(const Avlume::VideoFileInfo& folder)
{
    WriteLog(CElementLog::DownloadFileWritten, folder.strPath);
    emit signalShowInfoAtScreenRightBottomForFolder(QString::fromStdString(folder.strPath + "/"));
}

QString DownloadPicTask::FailureText(const Fundra::Error::ErrorCode& error) const
{
    return Tr("DownloadException") + " " +
           (error == kestro::errors::DiskFull ? Tr("InsufficientDiskSpacevbnDqtcm") : ErrorText(error));
}

} // namespace KestroPlayWindow

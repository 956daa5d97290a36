#include "playwindow/logical/tasks/DownloadAudioTask.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/controller/Download/AudioDownloadController.h"

namespace KestroPlayWindow {

DownloadAudioTask::DownloadAudioTask(CSearchCameraFileController* pSearch,
                                     const kestro::IAudioInput* pAudioInput, std::time_t tBegin,
                                     std::time_t tEnd, std::string strName, const std::string& strComponent,
                                     const std::string& strGuid, QWidget* pParentWidget, QObject* pParent,
                                     bool)
    : CChannelSpanTask({.closeHint = CloseHint::UnlessNotOffered}, *pAudioInput, tBegin, tEnd,
                       std::move(strName), strComponent, strGuid, pParentWidget, pParent),
      m_pAudioController(new CAudioDownloadController(this))
{
    Attach(m_pAudioController, pSearch, Qt::DirectConnection);
}

DownloadAudioTask::~DownloadAudioTask()
{
    Detach();
}

bool DownloadAudioTask::PrepareTransfer()
{
    return m_pAudioController->SetAudioDownloadParams(FindElement<kestro::IAudioInput>());
}

bool DownloadAudioTask::StartTransfer()
{
    return m_pAudioController->StartDownloadByTime(m_vecFiles, m_tBegin, m_tEnd, m_strName);
}

// Sound is not kept in the index of files.
void DownloadAudioTask::OnFileWritten(const Avlume::VideoFileInfo& file)
{
    if (CPlayWindowContext::Instance().GetLocalFile())
        emit signalShowInfoAtScreenRightBottom(QString::fromStdString(file.strPath), true);
    protocol::ProgressD item = GetProgressInfo();
    item.filePath = file.strPath;
    Send(std::move(item), "finishAFile");
}

} // namespace KestroPlayWindow

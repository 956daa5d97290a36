#include "playwindow/logical/tasks/DownloadTask.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/controller/Download/CameraDownloadController.h"

namespace KestroPlayWindow {

DownloadTask::DownloadTask(CSearchCameraFileController* pSearch, const kestro::ICamera* pCamera,
                           std::time_t tBegin, std::time_t tEnd, std::string strName,
                           const std::string& strComponent, const std::string& strGuid,
                           QWidget* pParentWidget, QObject* pParent, bool bOption,
                           const std::string& strExtraText)
    : CChannelSpanTask({.closeHint = CloseHint::Always}, *pCamera, tBegin, tEnd, std::move(strName),
                       strComponent, strGuid, pParentWidget, pParent),
      m_pCameraController(new CCameraDownloadController(this)), m_bOption(bOption),
      m_strExtraText(strExtraText)
{
    Attach(m_pCameraController, pSearch, Qt::DirectConnection);
}

DownloadTask::~DownloadTask()
{
    Detach();
}

bool DownloadTask::PrepareTransfer()
{
    if (!m_pCameraController->SetParams(FindElement<kestro::ICamera>(), m_bOption, RecordFileFormat(),
                                        CPlayWindowContext::Instance().GetLocalDataManager(), false))
        return false;
    m_pCameraController->setNubraSession(m_strNubraSession);
    return true;
}

bool DownloadTask::StartTransfer()
{
    return m_pCameraController->StartDownloadByTime(m_vecFiles, m_tBegin, m_tEnd, m_strName, nullptr,
                                                    m_strExtraText);
}

} // namespace KestroPlayWindow

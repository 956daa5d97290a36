#include "playwindow/controller/Playback/TaskVideoDownloadController.h"

#include "playwindow/common/Log.h"

namespace KestroPlayWindow {

namespace {

bool LogFailure(const char* szMessage, const Place& place = Place::current())
{
    LogError("", szMessage, place);
    return false;
}

} // namespace

CTaskVideoDownloadController::CTaskVideoDownloadController(QObject* pParent)
    : QObject(pParent), m_pTaskVideoDownloader(std::make_unique<Replora::CTaskVideoDownloader>())
{
    m_pTaskVideoDownloader->RegisterObserver(this);
}

CTaskVideoDownloadController::~CTaskVideoDownloadController()
{
    m_pTaskVideoDownloader->SyncUnregisterObserver(this);
    StopDownload(false, 4, 0);
}

bool CTaskVideoDownloadController::SetParams(const kestro::ITask* pTask)
{
    return pTask ? m_pTaskVideoDownloader->SetParams(pTask) : LogFailure("the Task is Nullptr");
}

bool CTaskVideoDownloadController::StartDownloadByTime(const std::vector<Replora::CPlaybackFile*>& vecFiles,
                                                       std::time_t tBegin, std::time_t tEnd,
                                                       const std::string& strFileName)
{
    return m_pTaskVideoDownloader->StartDownloadByTime(vecFiles, tBegin, tEnd, strFileName) ||
           LogFailure("StartDownload By Time failed");
}

void CTaskVideoDownloadController::StopDownload(bool bElementGone, int iErrorModule, int iErrorCode)
{
    if (IsDownload())
        m_pTaskVideoDownloader->StopDownload(bElementGone, iErrorModule, iErrorCode);
}

void CTaskVideoDownloadController::UpdateDownload(const Param& param)
{
    emit SignalPlaybackDownloadState(CTaskPlaybackDownloadEvent(param));
}

} // namespace KestroPlayWindow

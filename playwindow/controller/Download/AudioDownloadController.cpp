#include "playwindow/controller/Download/AudioDownloadController.h"

namespace KestroPlayWindow {

CAudioDownloadController::CAudioDownloadController(QObject* pParent)
    : CAudioDownloadController(new Replora::CDownloaderAudio, pParent)
{
}

CAudioDownloadController::CAudioDownloadController(Replora::CDownloaderAudio* pDownloader, QObject* pParent)
    : CBaseDownloadController(pDownloader, pParent), m_pAudioDownloader(pDownloader)
{
    pDownloader->RegisterObserver(this);
}

CAudioDownloadController::~CAudioDownloadController()
{
    m_pAudioDownloader->SyncUnregisterObserver(this);
    StopDownload(false, 4, 0);
}

bool CAudioDownloadController::StartDownloadByTime(const Files& vecFiles, std::time_t tBegin,
                                                   std::time_t tEnd, const std::string& strFileName)
{
    return m_pAudioDownloader->StartDownloadByTime(vecFiles, tBegin, tEnd, strFileName, nullptr, {});
}

bool CAudioDownloadController::StartDownloadByTimeWndIndex(int iWindow, const Files& vecFiles,
                                                           std::time_t tBegin, std::time_t tEnd,
                                                           const std::string& strFileName)
{
    return m_pAudioDownloader->StartDownloadByTimeWndIndex(iWindow, vecFiles, tBegin, tEnd, strFileName,
                                                           nullptr);
}

} // namespace KestroPlayWindow

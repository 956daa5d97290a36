#include "playwindow/controller/Download/CameraDownloadController.h"

#include "playwindow/controller/Playback/SearchCameraFileController.h"

#include <kestro/Errors.h>

namespace KestroPlayWindow {

CCameraDownloadController::CCameraDownloadController(QObject* pParent)
    : CCameraDownloadController(new Replora::CDownloaderCamera, pParent)
{
}

CCameraDownloadController::CCameraDownloadController(Replora::CDownloaderCamera* pDownloader,
                                                     QObject* pParent)
    : CBaseDownloadController(pDownloader, pParent), m_pCameraDownloader(pDownloader)
{
    pDownloader->RegisterObserver(this);
}

CCameraDownloadController::~CCameraDownloadController()
{
    m_pCameraDownloader->SyncUnregisterObserver(this);
    StopDownload(false, 4, 0);
}

bool CCameraDownloadController::SetParams(const kestro::ICamera* pCamera, bool bOption, int iFileFormat,
                                          kestro::ILocalDataManager* pLocalDataManager, bool bSecondOption)
{
    if (pCamera)
        return m_pCameraDownloader->SetParams(pCamera, bOption, iFileFormat, pLocalDataManager,
                                              bSecondOption);
    Param param;
    param.iState = CPlaybackDownloadEvent::FAILED;
    param.iErrorModule = kestro::errors::ChannelGone.first;
    param.iErrorCode = kestro::errors::ChannelGone.second;
    UpdateDownload(param);
    return false;
}

const kestro::ICamera* CCameraDownloadController::GetCamera() const
{
    return m_pCameraDownloader->GetCamera();
}

void CCameraDownloadController::setNubraSession(const std::string& strSession)
{
    m_pCameraDownloader->setNubraSession(strSession);
}

bool CCameraDownloadController::ReAllocSession(const kestro::ICamera* pCamera, std::time_t tBegin,
                                               std::time_t tEnd)
{
    return m_pCameraDownloader->ReAllocSession(pCamera, tBegin, tEnd);
}

bool CCameraDownloadController::StartDownload(Files& vecFiles, const std::vector<std::uint64_t>& vecSizes,
                                              const std::vector<Avlume::VideoFileInfo>& vecInfos)
{
    return m_pCameraDownloader->StartDownload(vecFiles, vecSizes, vecInfos);
}

bool CCameraDownloadController::StartDownloadByTime(const Files& vecFiles, std::time_t tBegin,
                                                    std::time_t tEnd, const std::string& strFileName,
                                                    const kestro::IAudioInput* pAudioInput,
                                                    const std::string& strText)
{
    return m_pCameraDownloader->StartDownloadByTime(vecFiles, tBegin, tEnd, strFileName, pAudioInput,
                                                    strText);
}

bool CCameraDownloadController::StartDownloadByTimeWndIndex(int iWindow, const Files& vecFiles,
                                                            std::time_t tBegin, std::time_t tEnd,
                                                            const std::string& strFileName,
                                                            const kestro::IAudioInput* pAudioInput)
{
    return m_pCameraDownloader->StartDownloadByTimeWndIndex(iWindow, vecFiles, tBegin, tEnd, strFileName,
                                                            pAudioInput);
}

bool CCameraDownloadController::StartNubraDownload(int iWindow, const Files& vecFiles, std::time_t tBegin,
                                                   std::time_t tEnd, std::time_t tSearchBegin,
                                                   std::time_t tSearchEnd, const std::string& strFileName)
{
    if (!m_pSearchController) {
        m_pSearchController = new CSearchCameraFileController(this);
        connect(m_pSearchController, &CSearchCameraFileController::SignalNubraPlay, this,
                &CBaseDownloadController::NubraPlayCallback);
    }
    m_pSearchController->SearchNubraRecordFilesSync(GetCamera(), tSearchBegin, tSearchEnd);
    setNubraSession(m_pSearchController->GetSyncNubraSession());
    StartDownloadByTimeWndIndex(iWindow, vecFiles, tBegin, tEnd, strFileName, nullptr);
    return true;
}

} // namespace KestroPlayWindow

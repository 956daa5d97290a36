/*
 * Offers several ways to start a download of a camera's recordings: from given files with their
 * sizes, by a span of time, or through a search in the cloud. The camera and the options are
 * handed over in a call of their own, while files and times come with each start. One downloader
 * serves the controller for its whole life.
 */
#pragma once
// Downloads a camera's recordings.

#include "playwindow/controller/Download/BaseDownloadController.h"

namespace KestroPlayWindow {

class CSearchCameraFileController;

class CCameraDownloadController : public CBaseDownloadController
{
    Q_OBJECT

public:
    explicit CCameraDownloadController(QObject* pParent = nullptr);
    ~CCameraDownloadController() override;

    // A null camera is also told as a failed download.
    bool SetParams(const kestro::ICamera* pCamera, bool bOption, int iFileFormat,
                   kestro::ILocalDataManager* pLocalDataManager, bool bSecondOption);
    const kestro::ICamera* GetCamera() const;
    void setNubraSession(const std::string& strSession);
    bool ReAllocSession(const kestro::ICamera* pCamera, std::time_t tBegin, std::time_t tEnd);

    bool StartDownload(Files& vecFiles, const std::vector<std::uint64_t>& vecSizes,
                       const std::vector<Avlume::VideoFileInfo>& vecInfos);
    bool StartDownloadByTime(const Files& vecFiles, std::time_t tBegin, std::time_t tEnd,
                             const std::string& strFileName, const kestro::IAudioInput* pAudioInput,
                             const std::string& strText);
    bool StartDownloadByTimeWndIndex(int iWindow, const Files& vecFiles, std::time_t tBegin, std::time_t tEnd,
                                     const std::string& strFileName, const kestro::IAudioInput* pAudioInput);
    // Waits for a search in the cloud, which opens the session. Always true.
    bool StartNubraDownload(int iWindow, const Files& vecFiles, std::time_t tBegin, std::time_t tEnd,
                            std::time_t tSearchBegin, std::time_t tSearchEnd, const std::string& strFileName);

private:
    // Private, so other classes construct the controller without handing in a downloader.
    CCameraDownloadController(Replora::CDownloaderCamera* pDownloader, QObject* pParent);

    // Owned and const: the downloader is never exchanged, and it is deleted with the controller.
    const std::unique_ptr<Replora::CDownloaderCamera> m_pCameraDownloader;
    // A plain pointer, so this member does not delete the search by itself.
    CSearchCameraFileController* m_pSearchController = nullptr;
};

} // namespace KestroPlayWindow

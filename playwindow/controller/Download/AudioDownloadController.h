#pragma once
// Downloads an audio input's recordings.

#include "playwindow/controller/Download/BaseDownloadController.h"

namespace KestroPlayWindow {

class CAudioDownloadController : public CBaseDownloadController
{
    Q_OBJECT

public:
    explicit CAudioDownloadController(QObject* pParent = nullptr);
    ~CAudioDownloadController() override;

    bool StartDownloadByTime(const Files& vecFiles, std::time_t tBegin, std::time_t tEnd,
                             const std::string& strFileName);
    bool StartDownloadByTimeWndIndex(int iWindow, const Files& vecFiles, std::time_t tBegin, std::time_t tEnd,
                                     const std::string& strFileName);

private:
    CAudioDownloadController(Replora::CDownloaderAudio* pDownloader, QObject* pParent);

    const std::unique_ptr<Replora::CDownloaderAudio> m_pAudioDownloader;
};

} // namespace KestroPlayWindow

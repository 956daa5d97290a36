#pragma once
// Downloads a task's recordings. Its signal comes on the downloader's thread.

#include "playwindow/event/DownloadEvents.h"

#include <Replora/Downloaders.h>

#include <QtCore/QObject>

namespace KestroPlayWindow {

class CTaskVideoDownloadController : public QObject, public Replora::CTaskDownloaderObserver
{
    Q_OBJECT

public:
    explicit CTaskVideoDownloadController(QObject* pParent = nullptr);
    ~CTaskVideoDownloadController() override;

    bool SetParams(const kestro::ITask* pTask);
    bool StartDownloadByTime(const std::vector<Replora::CPlaybackFile*>& vecFiles, std::time_t tBegin,
                             std::time_t tEnd, const std::string& strFileName);
    void StopDownload(bool bElementGone, int iErrorModule, int iErrorCode); // does not wait for its end
    void AwaitEnd() { m_pTaskVideoDownloader->AwaitEnd(); }

    bool IsDownload() const { return m_pTaskVideoDownloader->IsDownload(); }
    unsigned int GetCurDownloadPos() const { return m_pTaskVideoDownloader->GetCurDownloadPos(); }
    unsigned int GetTotalDownloadPos() const { return m_pTaskVideoDownloader->GetTotalDownloadPos(); }
    const kestro::ITask* getCurTask() const { return m_pTaskVideoDownloader->getCurTask(); }
    std::string GetDownloadPath() const { return m_pTaskVideoDownloader->GetDownloadPath(); }
    std::uint64_t GetFileSize() const { return m_pTaskVideoDownloader->GetFileSize(); }
    const Replora::CTaskVideoDownloader& GetDownloader() const { return *m_pTaskVideoDownloader; }

    void UpdateDownload(const Param& param) override;

signals:
    void SignalPlaybackDownloadState(const KestroPlayWindow::CTaskPlaybackDownloadEvent& eventDownload);

private:
    const std::unique_ptr<Replora::CTaskVideoDownloader> m_pTaskVideoDownloader;
};

} // namespace KestroPlayWindow

#pragma once
// Downloads pictures that a camera has stored. Its signal comes on the downloader's thread.

#include "playwindow/event/DownloadEvents.h"

#include <Replora/Downloaders.h>

#include <QtCore/QObject>

namespace KestroPlayWindow {

class CPictureDownloadController : public QObject, public Replora::CPictureDownloaderObserver
{
    Q_OBJECT

public:
    explicit CPictureDownloadController(QObject* pParent = nullptr);
    ~CPictureDownloadController() override;

    bool StartDownload(const Replora::PictureDownloadParam& param)
    {
        return m_pDownloader->StartDownload(param);
    }
    void StopDownload(bool bElementGone, int iErrorModule, int iErrorCode); // does not wait for its end
    void AwaitEnd() { m_pDownloader->AwaitEnd(); }
    bool IsDownload() const { return m_pDownloader->IsDownload(); }
    unsigned int GetTotalDownloadPos() const { return m_pDownloader->GetTotalDownloadPos(); }

    void UpdateDownload(const Param& param) override;

signals:
    void SignalPlaybackDownloadEvent(const KestroPlayWindow::CPictureDownloadEvent& eventDownload);

private:
    const std::unique_ptr<Replora::CPictureDownloader> m_pDownloader;
};

} // namespace KestroPlayWindow

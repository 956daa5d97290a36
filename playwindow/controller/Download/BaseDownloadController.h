#pragma once
// Base of the controllers that drive one of the client's downloaders of recordings, and pass on what it tells
// as a signal, on the downloader's thread.

#include "playwindow/event/DownloadEvents.h"

#include <Replora/Downloaders.h>

#include <QtCore/QObject>

namespace KestroPlayWindow {

class CBaseDownloadController : public QObject, public Replora::CDownloaderObserver
{
    Q_OBJECT

public:
    using Files = std::vector<Replora::CPlaybackFile*>; // they stay the caller's

    bool IsDownload() const;
    void StopDownload(bool bElementGone, int iErrorModule, int iErrorCode); // does not wait for its end
    void AwaitEnd() { m_pDownloader->AwaitEnd(); }
    bool SetFlowControl(unsigned int uSpeed); // only while downloading; tells the user what came of it
    bool SetAudioDownloadParams(const kestro::IAudioInput* pAudioInput);

    unsigned int GetCurDownloadPos() const;
    unsigned int GetTotalDownloadPos() const;
    std::uint64_t GetTotalFileSize() const;
    std::string GetLastDownloadFileName() const;

    void UpdateDownload(const Param& param) override;

signals:
    void SignalPlaybackDownloadEvent(const KestroPlayWindow::CPlaybackDownloadEvent& eventDownload);

public slots:
    void NubraPlayCallback(int iType, int iErrorModule, int iErrorCode);

protected:
    CBaseDownloadController(Replora::CBaseDownloader* pDownloader, QObject* pParent); // the subclass owns it

private:
    Replora::CBaseDownloader* const m_pDownloader;
};

} // namespace KestroPlayWindow

/*
 * Passes calls on to a picture downloader and turns the downloader's notifications into a Qt
 * signal.
 */
#include "playwindow/controller/Download/PictureDownloadController.h"

namespace KestroPlayWindow {

CPictureDownloadController::CPictureDownloadController(QObject* pParent)
    : QObject(pParent), m_pDownloader(std::make_unique<Replora::CPictureDownloader>())
{
    m_pDownloader->RegisterObserver(this);
}

CPictureDownloadController::~CPictureDownloadController()
{
    // Unregistering comes before the stop, so that the stop is not reported to an object that is
    // already being destroyed.
    m_pDownloader->SyncUnregisterObserver(this);
    StopDownload(false, 4, 0);
}

void CPictureDownloadController::StopDownload(bool bElementGone, int iErrorModule, int iErrorCode)
{
    if (IsDownload())
        m_pDownloader->StopDownload(bElementGone, iErrorModule, iErrorCode);
}

void CPictureDownloadController::UpdateDownload(const Param& param)
{
    emit SignalPlaybackDownloadEvent(CPictureDownloadEvent(param));
}

} // namespace KestroPlayWindow

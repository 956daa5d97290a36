#include "playwindow/controller/Download/BaseDownloadController.h"

#include "playwindow/common/Notices.h"

#include <KestroGUIToolkit/Tools.h>

namespace KestroPlayWindow {

CBaseDownloadController::CBaseDownloadController(Replora::CBaseDownloader* pDownloader, QObject* pParent)
    : QObject(pParent), m_pDownloader(pDownloader)
{
    qRegisterMetaType<CPlaybackDownloadEvent>("KestroPlayWindow::CPlaybackDownloadEvent");
}

bool CBaseDownloadController::IsDownload() const
{
    return m_pDownloader->IsDownload();
}

void CBaseDownloadController::StopDownload(bool bElementGone, int iErrorModule, int iErrorCode)
{
    if (IsDownload())
        m_pDownloader->StopDownload(bElementGone, iErrorModule, iErrorCode);
}

bool CBaseDownloadController::SetFlowControl(unsigned int uSpeed)
{
    QWidget* const pWindow = KestroGUIToolkit::GetParentWindow(this);
    if (!IsDownload()) {
        ShowInformation(tr("TheFlowControlCanOnlyBeSetWhenDownloading"), pWindow);
        return false;
    }
    if (!m_pDownloader->SetDownloadSpeed(uSpeed)) {
        ShowFailure(std::string(), tr("FailedToConfigureTheFlowControl"), pWindow);
        return false;
    }
    ShowInformation(tr("CompletedToConfigureTheFlowControl"), pWindow);
    return true;
}

bool CBaseDownloadController::SetAudioDownloadParams(const kestro::IAudioInput* pAudioInput)
{
    return pAudioInput && m_pDownloader->SetAudioDownloadParams(pAudioInput);
}

unsigned int CBaseDownloadController::GetCurDownloadPos() const
{
    return m_pDownloader->GetCurDownloadPos();
}

unsigned int CBaseDownloadController::GetTotalDownloadPos() const
{
    return m_pDownloader->GetTotalDownloadPos();
}

std::uint64_t CBaseDownloadController::GetTotalFileSize() const
{
    return m_pDownloader->GetTotalFileSize();
}

std::string CBaseDownloadController::GetLastDownloadFileName() const
{
    return m_pDownloader->GetLastDownloadFileInfo().strPath;
}

void CBaseDownloadController::UpdateDownload(const Param& param)
{
    emit SignalPlaybackDownloadEvent(CPlaybackDownloadEvent(param));
}

void CBaseDownloadController::NubraPlayCallback(int iType, int iErrorModule, int iErrorCode)
{
    m_pDownloader->NubraPlayCallback(iType, iErrorModule, iErrorCode);
}

} // namespace KestroPlayWindow

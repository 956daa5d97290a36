// The live camera's sound and what its device can do.

#include "playwindow/common/DeviceTask.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/StreamCheck.h"
#include "playwindow/controller/LiveView/DeviceChannel.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

using namespace KestroPlayWindow;

bool CLiveViewController::OpenSound()
{
    if (!m_pPreview->IsPreview())
        return false;
    if (m_pPreview->IsOpenSound())
        return true;
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || !HasRight(Viewdex::CPermissionManager::Sound, *pCamera, m_pParentWnd))
        return false;
    if (m_pPreview->OpenSound())
        return true;
    ShowFailure(*pCamera, tr("OpeningSoundFailed"), m_pParentWnd);
    return false;
}

CLiveViewController::TrackState CLiveViewController::GetTrackEnable() const
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    return pCamera ? TrackState(CDeviceChannel(*pCamera).ReadTracking()) : TrackUnknown;
}

CLiveViewController::TrackState CLiveViewController::TrackEnable()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera)
        return TrackUnknown;
    const CDeviceChannel channel(*pCamera);
    if (const auto enState = channel.SwitchTracking())
        return TrackState(*enState);
    return AskToZoomOut() ? TrackState(channel.ZoomOutAndTrack()) : TrackUnknown;
}

bool CLiveViewController::AskToZoomOut()
{
    return KestroGUIToolkit::CWarningDlg::CheckMessageInfo(
               tr("Information"), tr("TheCurrentMultiplierqbFOgRhi"), m_pParentWnd) == 1;
}

void CLiveViewController::ClearAlarm()
{
    if (const kestro::ICamera* pCamera = GetPreviewCamera())
        PostDeviceTask([channel = CDeviceChannel(*pCamera)] { channel.SilenceDetectors(); });
}

int CLiveViewController::CheckStreamEncryptKey(kestro::ICamera* pCamera)
{
    return pCamera && IsStreamKeyRefused(*pCamera, pCamera->GetDeviceData().strStreamKey) ? 1 : 0;
}

bool CLiveViewController::IsSupportAlarmOutputControl() const
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    return pCamera && pCamera->GetAbility().bAlarmOutputControl;
}

bool CLiveViewController::IsSupportLockOperations() const
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    return pCamera && pCamera->GetAbility().bLockOperations;
}

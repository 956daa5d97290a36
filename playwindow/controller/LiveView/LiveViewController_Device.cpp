// The live camera's sound and what its device can do.

#include "playwindow/common/DeviceTask.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/SdkError.h"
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
    if (!pCamera)
        return TrackUnknown;
    ARVEX_DVR_TRACK track;
    if (!CDeviceChannel(*pCamera).ReadTrack(track)) {
        utilon::ReportSDKError("ARVEX_DVR_GetDVRConfig");
        return TrackUnknown;
    }
    return track.byEnable ? TrackOn : TrackOff;
}

CLiveViewController::TrackState CLiveViewController::TrackEnable()
{
    constexpr unsigned uZoomedIn = 3505;
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera)
        return TrackUnknown;
    const CDeviceChannel channel(*pCamera);
    ARVEX_DVR_TRACK track;
    if (!channel.ReadTrack(track))
        return TrackUnknown;
    track.byEnable = !track.byEnable;
    if (channel.WriteTrack(track))
        return track.byEnable ? TrackOn : TrackOff;

    utilon::ReportSDKError("ARVEX_DVR_SetDVRConfig");
    if (!track.byEnable || ARVEX_DVR_GetLastError() != uZoomedIn)
        return TrackUnknown;
    // The controller may be gone when the question is answered.
    const int iAnswer = KestroGUIToolkit::CWarningDlg::CheckMessageInfo(
        tr("Information"), tr("TheCurrentMultiplierqbFOgRhi"), m_pParentWnd);
    if (iAnswer != 1)
        return TrackUnknown;
    if (!channel.ZoomOut()) {
        utilon::ReportSDKError("ARVEX_DVR_SetDVRConfig");
        return TrackUnknown;
    }
    return channel.WriteTrack(track) ? TrackOn : TrackUnknown;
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

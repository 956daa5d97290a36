// The live camera's sound and what its device can do.

#include "playwindow/common/DeviceTask.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/StreamCheck.h"
#include "playwindow/controller/LiveView/DeviceCfgController.h"
#include "playwindow/controller/LiveView/DeviceChannel.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

using namespace KestroPlayWindow;

// Works the live camera's sound, its tracking and its detectors, and answers what its device
// supports. Each method takes the camera from GetPreviewCamera and does without it when there is
// none. Sound goes through m_pPreview, while tracking and alarms go through a CDeviceChannel made
// for that camera. Switching the tracking may open a question, during which the controller itself
// can vanish, so TrackEnable works on local copies from then on.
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

void CLiveViewController::CloseSound()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    // Reports a failure if the sound was open, could not be closed and there is a camera to name.
    if (m_pPreview->IsOpenSound() && !m_pPreview->CloseSound() && pCamera)
        ShowFailure(*pCamera, tr("CloseVoice"), m_pParentWnd);
}

bool CLiveViewController::MaySteer() const
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    return pCamera && HasRight(Viewdex::CPermissionManager::PtzControl, *pCamera, m_pParentWnd);
}

CLiveViewController::TrackState CLiveViewController::GetTrackEnable() const
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    return pCamera ? TrackState(CDeviceChannel(*pCamera).ReadTracking()) : TrackUnknown;
}

CLiveViewController::TrackState CLiveViewController::TrackEnable()
{
    if (!MaySteer())
        return TrackUnknown;
    // GUID, name and channel are taken before AskToZoomOut, as the live camera may change or the
    // controller go while the user is asked.
    const std::string strGuid = GetPreviewCamera()->GetGuid();
    const std::string strName = GetPreviewCamera()->GetDisplayName();
    const CDeviceChannel channel(*GetPreviewCamera());
    auto enState = channel.SwitchTracking();
    // An empty enState means that tracking needs the zoom out first. If the user declines or the
    // camera is no longer live, it stays empty and the method leaves without touching a member.
    if (!enState && AskToZoomOut(strGuid))
        enState = channel.ZoomOutAndTrack();
    if (!enState)
        return TrackUnknown;
    // Read before ReadTracking below, which talks to the device again and could replace the error
    // of the switch.
    const Fundra::Error::ErrorCode error = Fundra::Error::GetOwnLastError();
    const bool bRefused = enState == CDeviceChannel::TrackUnknown;
    // After a refusal the device is asked what still holds. If it says 2, the signal carries
    // TrackOn, the message is about disabling, and the caller gets TrackUnknown.
    const auto enStays = TrackState(bRefused ? channel.ReadTracking() : *enState);
    emit CDeviceCfgManager::Instance().SignalTrackEnableFinished(enStays, strGuid);
    if (bRefused)
        ShowTrackingRefused(strName, error, enStays);
    return TrackState(*enState);
}

void CLiveViewController::ShowTrackingRefused(const std::string& strCameraName,
                                              const Fundra::Error::ErrorCode& error, TrackState enStays)
{
    ShowFailure(strCameraName, error,
                enStays == TrackOn ? tr("DisableAuto-tracking") : tr("EnableAuto-traking"), m_pParentWnd);
}

bool CLiveViewController::AskToZoomOut(const std::string& strCameraGuid)
{
    const QPointer<CLiveViewController> pAlive = this;
    // pAlive is tested first, since IsLive and MaySteer use members. The check runs before the
    // question and again after it, because the window may have closed or changed its camera
    // meanwhile.
    const auto MayZoomOut = [&] { return pAlive && IsLive(strCameraGuid) && MaySteer(); };
    return MayZoomOut() &&
           KestroGUIToolkit::CWarningDlg::CheckMessageInfo(
               tr("Information"), tr("TheCurrentMultiplierqbFOgRhi"), m_pParentWnd) == 1 &&
           MayZoomOut();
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

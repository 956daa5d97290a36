// Snapshots, clips, sound, and what is drawn on the picture.

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/CustomCaptureDialog.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"
#include "playwindow/controller/Playback/Base/BaseCameraPlaybackController.h"
#include "playwindow/controller/Playback/Base/PlaybackThermometricData.h"

#include <algorithm>
#include <utility>

namespace KestroPlayWindow {

namespace {

void OnThermometricData(long /*lPort*/, Avlume::AdditionDataInfo* pData, void* pUser)
{
    if (pData && pData->pBuffer && pUser) {
        static_cast<CPlaybackThermometricData*>(pUser)->ParseAdditionData(
            pData->pBuffer, static_cast<unsigned>(std::max(pData->iLength, 0)));
    }
}

} // namespace

bool CBaseCameraPlaybackController::WriteSnapshot(const std::function<bool()>& fnWrite, bool bShow,
                                                  QWidget* pParent)
{
    if (!May(HasCapturePermission, pParent))
        return false;
    if (!IsSnapshotSpaceEnough()) {
        if (bShow)
            ShowInformationAndEvent(GetNoEnoughHDDSpaceText(), ParentWindow(pParent));
        return false;
    }
    if (!IsPlaybacking())
        return false;
    return bShow ? Reported(fnWrite(), tr("CaptureFailed"), pParent) : fnWrite();
}

bool CBaseCameraPlaybackController::TakeSnapshot(const std::function<bool()>& fnWrite, bool bShow,
                                                 QWidget* pParent)
{
    if (!WriteSnapshot(fnWrite, bShow, pParent))
        return false;
    if (bShow)
        ShowPictureTaken(QString::fromStdString(GetLastSnapshotPath()), ParentWindow(pParent));
    RegisterPicture(GetLastSnapshotPath());
    return true;
}

void CBaseCameraPlaybackController::RegisterPicture(const std::string& strPath)
{
    const std::string strEntry = IndexPicture(Replora::CameraInfoOf(m_record.info), strPath);
    if (m_record.pLog)
        m_record.pLog->Write(CElementLog::PlaybackSnapshotTaken, {}, strEntry);
}

bool CBaseCameraPlaybackController::Capture(bool bShow, QWidget* pParent)
{
    return TakeSnapshot([this] { return m_pPlayback->Snapshot(); }, bShow, pParent);
}

bool CBaseCameraPlaybackController::CaptureByType(const Avlume::SnapshotType& type, bool bShow,
                                                  QWidget* pParent)
{
    return TakeSnapshot([&] { return m_pPlayback->SnapshowByType(type); }, bShow, pParent);
}

bool CBaseCameraPlaybackController::CustomNameCapture(QWidget* pParent)
{
    const kestro::ICamera* pCamera = AsCamera(m_record.pElement);
    if (!pCamera || !WriteSnapshot([this] { return m_pPlayback->Snapshot(); }, true, pParent))
        return false;
    if (!m_pCaptureDlg) {
        m_pCaptureDlg = new CCustomCaptureDialog(ParentWindow(pParent));
        m_pCaptureDlg->SetTitle(tr("CustomImageName"));
    }
    m_pCaptureDlg->SetPlayback(m_pPlayback.get());
    m_pCaptureDlg->Offer(GetLastSnapshotPath(), *pCamera);
    return false;
}

std::string CBaseCameraPlaybackController::GetLastSnapshotPath() const
{
    return Fundra::LocalToUTF8(m_pPlayback->GetLastSnapshotPath());
}

bool CBaseCameraPlaybackController::StartClips()
{
    if (!May(HasClipPermission))
        return false;
    if (!IsRecordSpaceEnough()) {
        ShowInformationAndEvent(GetNoEnoughHDDSpaceText(), ParentWindow());
        return false;
    }
    if (!IsPlaybacking() || IsClips())
        return false;
    const QString strFailure =
        IsPause() ? tr("Kestro_Client.gdvssdb855df.msg") : tr("StartingRecordingFailed");
    if (!Reported(m_pPlayback->StartClips(), strFailure))
        return false;
    m_clip.SetLog(*m_record.pLog);
    return true;
}

void CBaseCameraPlaybackController::StopClips()
{
    if (IsClips() && !m_pPlayback->StopClips() && IsClips())
        Reported(false, tr("StopRecording"));
}

bool CBaseCameraPlaybackController::OpenSound()
{
    if (!IsPlaybacking() || !May(HasSoundPermission) ||
        !Reported(m_pPlayback->OpenSound(), tr("OpeningSoundFailed")))
        return false;
    m_record.run.volume = GetVolume();
    return true;
}

void CBaseCameraPlaybackController::CloseSound()
{
    if (IsOpenSound() && !Reported(m_pPlayback->CloseSound(), tr("CloseVoice")))
        return;
    m_record.run.volume.reset();
}

bool CBaseCameraPlaybackController::SetVolume(unsigned short uVolume)
{
    if (!IsPlaybacking() || !Reported(m_pPlayback->SetVolume(uVolume), tr("FailedToSetVolumn")))
        return false;
    if (m_record.run.volume)
        m_record.run.volume = uVolume;
    return true;
}

bool CBaseCameraPlaybackController::GetPictureSize(unsigned& uWidth, unsigned& uHeight)
{
    return IsPlaybacking() && Reported(m_pPlayback->GetPictureSize(uWidth, uHeight), {});
}

void CBaseCameraPlaybackController::SetThermometricShown(bool bShow)
{
    m_record.bThermometricShown = bShow;
    if (bShow) {
        m_pPlayback->ReisterPlaybackThermometricDataFun(GetPort(), OnThermometricData,
                                                        m_pThermometricData.get());
        m_pPlayback->OpenShowRegion();
    } else {
        m_pThermometricData->Clear();
        m_pPlayback->CloseShowRegion();
        m_pPlayback->ReisterPlaybackThermometricDataFun(GetPort(), nullptr, nullptr);
    }
    ShowInMenu(&IPlaybackMenu::SetTemperatureInfoState, bShow);
}

void CBaseCameraPlaybackController::OnRealRects(const QMap<int, QPolygon>& vcPolygons)
{
    if (!vcPolygons.isEmpty())
        m_record.mapThermometricRects = vcPolygons;
}

void CBaseCameraPlaybackController::GetRealRects(QMap<int, QPolygon>& mapRects) const
{
    if (!m_record.mapThermometricRects.isEmpty())
        mapRects = m_record.mapThermometricRects;
}

bool CBaseCameraPlaybackController::GetTemperatureData(Avlume::TemperatureData& data, int iWidth, int iHeight,
                                                       float fX, float fY)
{
    return m_pPlayback->GetTemperatureData(data, iWidth, iHeight, fX, fY);
}

bool CBaseCameraPlaybackController::IsSkyglassDevice() const
{
    return m_record.device.iDeviceKind == SkyglassDevice;
}

bool CBaseCameraPlaybackController::SetSkyglassPlaybackParam(
    const kestro::ICamera::SkyglassPlayBackStruct& struParam)
{
    if (!IsSkyglassDevice())
        return false;
    m_pPlayback->SetSkyglassPlayBackParam(struParam);
    return true;
}

void CBaseCameraPlaybackController::SetSkyglassState(int iState)
{
    if (!GetPlaybackMenuManager())
        return;
    if (iState == -1) {
        ReadSkyglassState();
        return;
    }
    ShowInMenu(&IPlaybackMenu::SetPanoramicViewState, iState != 0);
    emit SignalSkyglassStateChanged(iState != 0);
}

void CBaseCameraPlaybackController::ReadSkyglassState()
{
    const kestro::IGroupManager* pGroups = CPlayWindowContext::Instance().GetGroupManager();
    const auto pElement =
        pGroups ? pGroups->GetElement(m_record.info.strAreaId, m_record.info.strGuid) : nullptr;
    const kestro::ICamera* pCamera = AsCamera(pElement.get());
    if (!pCamera)
        return;
    const kestro::ICamera::SkyglassPlayBackStruct struParam = pCamera->GetSkyglassPlayBackParam();
    m_record.bPanoramicState = struParam.iFlag != 0;
    ShowInMenu(&IPlaybackMenu::SetPanoramicViewState, m_record.bPanoramicState);
    m_pPlayback->SetSkyglassPlayBackParam(struParam);
    emit signalSkyglassStateFromDev(m_record.bPanoramicState);
}

void CBaseCameraPlaybackController::OnDrawDigitalZoom(const QVector<Avlume::Sharp>& vsSharp)
{
    m_pPlayback->SetRegion({vsSharp.begin(), vsSharp.end()}, 0);
}

bool CBaseCameraPlaybackController::DisplayOnAnotherWindow(int iIndex, QWidget* pWindow)
{
    if (!pWindow || !IsPlaybacking())
        return false;
    if (const auto it = m_mapOtherDisplays.find(iIndex); it != m_mapOtherDisplays.end() && it->second)
        return true;
    if (!Reported(m_pPlayback->DisplayOnAnotherWindow(iIndex, pWindow->winId(), true), {}))
        return false;
    m_mapOtherDisplays[iIndex] = pWindow;
    pWindow->setUpdatesEnabled(false);
    return true;
}

void CBaseCameraPlaybackController::CloseOtherDisplays()
{
    for (const auto& [iIndex, pWindow] : std::exchange(m_mapOtherDisplays, {})) {
        if (!pWindow)
            continue;
        if (IsPlaybacking() || IsAbortToPlayback())
            Reported(m_pPlayback->DisplayOnAnotherWindow(iIndex, pWindow->winId(), false), {});
        pWindow->setUpdatesEnabled(true);
    }
}

} // namespace KestroPlayWindow

// Starting, stopping and what the preview reports in between.

#include "JSONStruct/Device/ResourceMessages.h"
#include "playwindow/LiveViewPlugins.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Log.h"
#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/VoiceIntercom.h"
#include "playwindow/controller/LiveView/PreviewCycleWrapper.h"
#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/LiveView/cell/CellDoors.h"
#include "playwindow/ui/LiveView/cell/CellEntries.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"
#include "playwindow/ui/LiveView/cell/CellPlayback.h"
#include "playwindow/ui/LiveView/cell/ThermometryView.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/PTZ/Private/PTZHead.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include <Fundra/Fundra.h>
#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <kestro/Errors.h>
#include <linkwell/linkwell.h>

#include <QtCore/QLoggingCategory>
#include <QtWidgets/QLabel>

using namespace KestroPlayWindow;
using Livora::CPreviewObserver;

namespace {

// Quiet unless switched on: QT_LOGGING_RULES="playwindow.cell.debug=true".
Q_LOGGING_CATEGORY(cellLog, "playwindow.cell", QtInfoMsg)

enum { PlainWindow = 1 }; // window type
enum { CloudTrialMinutes = 5 };

bool HasChannelGone(const std::string& strDeviceGuid, const std::string& strChannelGuid)
{
    protocol::ChannelInfoData info(nullptr);
    return !linkwell::CGetChannelInfoComm::request(info, strDeviceGuid, strChannelGuid) &&
           Fundra::Error::GetLastError() == kestro::errors::ChannelGone;
}

} // namespace

bool CLivePlayWindow::StartLiveView(const std::string& strCameraGuid, int iStreamType, bool bFlag)
{
    StopOtherPlay();
    EndPlayback();
    m_iStreamType = iStreamType;
    m_pOverlays->pCenterPlayBtn->hide();
    m_pLiveViewMenuMgr->SetFireSourceChecked(true);
    m_pOverlays->pEventTip->ClearTip();
    if (IsLiveViewWorking())
        StopLiveView();

    if (m_traits.bChecksRights && !HasRight(Viewdex::CPermissionManager::LiveView, strCameraGuid, this)) {
        m_pOverlays->pTitle->ClearTitle(); // perhaps of another, which waited here to be played on
        ShowEventTip(Tr("TheUserHasNoPermission"));
        return false;
    }
    const bool bStarted = m_pLiveViewController->StartLiveView(strCameraGuid, iStreamType, bFlag);
    UpdateHoverControls();
    if (!bStarted)
        return false;
    UpdateTitleName();
    m_pLiveViewMenuMgr->SetCamera(GetPreviewCamera());
    m_pLiveViewMenuMgr->UpdateStreamTypeChecked();
    const int iLastMode = m_pOnScreenPtzController->GetLastOperationMode();
    if (strCameraGuid == m_strLastModeCameraGuid && COnScreenPtzController::IsRectangleMode(iLastMode) &&
        MaySteer())
        m_pOnScreenPtzController->SetOperationMode(iLastMode, true, false);
    return true;
}

void CLivePlayWindow::StopLiveView()
{
    LeavePicture();
    m_pOverlays->pEventTip->ClearTip();
    m_pPlayback->strRestingSound.clear(); // of the picture that ends, too
    ExitInstantPlayback();
    LeaveOnScreenMode();
    m_pLiveViewMenuMgr->SetCamera(nullptr);
    m_pOverlays->pStreamKey->hide();
    m_bShieldedAreaShown = false;
    m_bShowExhaustGasInfo = false;
    m_pThermometry->Close();
    m_pLiveViewController->StopLiveView();
    if (IsLiveViewShown() || !m_pPlayback->GoesOn()) { // else the title names the recordings
        m_pOverlays->pTitle->ClearTitle();
        m_pOverlays->pTitle->SetStreamInfoVisible(false);
    }
    m_pOverlays->pCenterPlayBtn->hide();
}

void CLivePlayWindow::StopAllPlay()
{
    StopOtherPlay();
    m_pPlayback->SetCamera(nullptr);
    m_pPlayback->strRestingSound.clear();
    LeavePicture();
    GotoLiveView(true);
    LeaveOnScreenMode();
    m_pLiveViewController->StopLiveView();
    ClearEventTip();
}

void CLivePlayWindow::StopPreviewAndPlayback()
{
    StopOtherPlay();
    m_pPlayback->SetCamera(nullptr);
    StopLiveView();
    m_pOverlays->pStateBar->ClearAllStates(); // the notice of the end may find something else playing
}

void CLivePlayWindow::GotoLiveView(bool bStopPlayback)
{
    if (bStopPlayback)
        m_pPlayback->Stop();
    if (IsOtherPlaying())
        return; // picture, bar and icons are its own
    const kestro::ICamera* pPlayed = GetPreviewCamera() ? nullptr : m_pPlayback->Camera();
    m_pPlayback->SetCamera(nullptr);
    if (pPlayed && HasRight(Viewdex::CPermissionManager::LiveView, *pPlayed, this)) {
        StartLiveView(pPlayed->GetGuid(), AutomaticStream, false);
        m_pThermometry->RefreshManualThermometry();
    }
    Livora::CPreviewICamera* pPreview = m_pLiveViewController->GetPreview();
    if (IsLiveViewWorking()) {
        pPreview->pauseAnalyze(false);
        pPreview->Display(true);
    }
    m_pOverlays->SetLiveShown(true);
    if (m_pPlayback->IsShown()) {
        CloseMenus();
        m_pPlayback->SetShown(false);
        m_pOverlays->pTitle->ClearTitle();
        UpdateVideoLayout();
        UpdateHoverControls();
    }
    UpdateTitleName(); // also after a search, which has named its camera
    const std::string strSounded = std::exchange(m_pPlayback->strRestingSound, {});
    if (GetPreviewCamera() && GetPreviewCamera()->GetGuid() == strSounded)
        m_pLiveViewController->OpenSound();
    m_pLiveViewWindow->show();
    if (m_pOverlays->pToolBar->GetToolBarType() != CStreamPlayStateBarSupportTimeSlider::LiveView)
        ShowLiveToolBar();
    SetRecordState(GetPreviewCamera());
    m_pOverlays->pStateBar->RemoveState(CStreamPlayStateBar::PlaybackState);
    ShowLinkage();

    QCursor cursor;
    m_pOnScreenPtzController->GetCursorAtPos(m_pLiveViewWindow->mapFromGlobal(QCursor::pos()), cursor);
    SetCursorIfNew(cursor);
    emit SignalPlayTypeChanged(false);
    ShowSoundState();
}

bool CLivePlayWindow::StartCycle(const std::vector<std::string>& vecCameraGuid,
                                 const std::vector<int>& vecStreamType, int iCycleTime)
{
    StopOtherPlay();
    EndPlayback();
    LeavePicture();
    LeaveOnScreenMode();
    std::vector<std::string> vecAllowed = vecCameraGuid;
    for (std::string& strGuid : vecAllowed)
        if (m_traits.bChecksRights && !HasRight(Viewdex::CPermissionManager::LiveView, strGuid, this))
            strGuid.clear(); // keeps its place beside its stream type, and gets no turn
    const bool bStarted = m_pLiveViewController->StartCycle(vecAllowed, vecStreamType, iCycleTime);
    if (bStarted)
        m_pOverlays->pCenterPlayBtn->hide();
    UpdateTitleName();
    m_pLiveViewMenuMgr->SetCamera(GetPreviewCamera());
    return bStarted;
}

void CLivePlayWindow::StopCycle()
{
    m_pPlayback->SetCamera(nullptr);
    m_pPlayback->Stop();
    LeaveEndedPlayback();
    if (m_pOnScreenPtzController->GetOperationMode() != COnScreenPtzController::NoOperation)
        LeaveOnScreenMode(); // else the one from before the cycle stays the last
    m_pLiveViewController->StopCycle();
    ClearEventTip(); // the next camera might have been connecting
    m_pLiveViewWindow->setUpdatesEnabled(true);
}

void CLivePlayWindow::OnCameraRemoved(const std::string& strCameraGuid)
{
    OnPlaybackElementRemoved(strCameraGuid);
    if (const kestro::ICamera* pCamera = GetPreviewCamera(); pCamera && pCamera->GetGuid() == strCameraGuid)
        LeavePicture();
    m_pLiveViewController->RemoveCamera(strCameraGuid);
    m_pLiveViewMenuMgr->OnCameraRemoved(strCameraGuid);
    m_pOverlays->pStreamKey->OnCameraRemoved(strCameraGuid);
    ClearEventTip();
}

void CLivePlayWindow::LeaveOnScreenMode()
{
    const int iMode = m_pOnScreenPtzController->GetOperationMode();
    if (const kestro::ICamera* pCamera = GetPreviewCamera()) {
        m_pOnScreenPtzController->SetLastOperationMode(iMode);
        m_strLastModeCameraGuid = pCamera->GetGuid();
    }
    if (iMode != COnScreenPtzController::NoOperation && iMode != COnScreenPtzController::BallLinkage)
        m_pOnScreenPtzController->SetOperationMode(iMode, false, false);
}

void CLivePlayWindow::ShowEventTip(const QString& strText)
{
    m_pOverlays->ShowEventTip(strText);
    UpdateHoverControls();
}

void CLivePlayWindow::ClearEventTip()
{
    m_pOverlays->pEventTip->ClearTip();
    UpdateHoverControls();
}

void CLivePlayWindow::UpdateHoverControls()
{
    m_pOverlays->UpdateHoverControls(IsLiveViewWorking() || m_pPlayback->IsShown() || IsOtherPlaying());
}

void CLivePlayWindow::OnUpdateLiveViewState(const CLiveViewEvent& eventLiveView)
{
    if (!m_pLiveViewPlugin)
        return;
    const int iType = eventLiveView.GetType();
    auto* pCamera =
        dynamic_cast<kestro::ICamera*>(m_pLiveViewPlugin->FindElement(eventLiveView.GetCameraGuid()));
    if (!pCamera) {
        if (iType != CPreviewObserver::STATISTICS) {
            OnPlaybackElementRemoved(eventLiveView.GetCameraGuid()); // its recordings have gone, too
            SetLiveViewStopState(nullptr);
        }
        return;
    }

    if (iType == CPreviewObserver::VOICE_ENDED && eventLiveView.GetError().second == 0 &&
        !IsLiveViewWorking())
        m_pLiveViewController->NotifyVoiceTalkStopped(CVoiceIntercom::CloudStream, 0);

    // What the former camera's stream had to say comes too late; only its end still matters.
    const bool bOfPlayback =
        iType == CPreviewObserver::STREAM_KEY_REFUSED && m_pPlayback->Plays(pCamera->GetGuid());
    if (pCamera != GetPreviewCamera() && !bOfPlayback && iType != CPreviewObserver::STOPPED) {
        emit SignalUpdateLiveViewState(eventLiveView);
        return;
    }

    const QPointer<CLivePlayWindow> pThis(this); // whoever is told of an error may delete the window
    const auto ShowError = [&](const QString& strWhat) {
        ShowInformation(strWhat + ErrorText(eventLiveView.GetError()), this);
    };
    switch (iType) {
    case CPreviewObserver::STARTED:
        UpdateTitleName();
        SetLiveViewStartState(pCamera);
        break;
    case CPreviewObserver::STOPPED:
        UpdateTitleName(); // a cycle may have gone on
        SetLiveViewStopState(pCamera);
        break;
    case CPreviewObserver::RECORD_STARTED:
    case CPreviewObserver::RECORD_CHANGED:
        SetRecordState(pCamera);
        break;
    case CPreviewObserver::STREAM_CONNECTED:
        RefreshManualThermometry(pCamera);
        UpdateBallLinkageState();
        break;
    case CPreviewObserver::STREAM_LOST:
    case CPreviewObserver::CONNECT_FAILED:
        ShowStreamError(*pCamera, eventLiveView);
        break;
    case CPreviewObserver::PLAYING:
        onRefreshFisheye();
        break;
    case CPreviewObserver::SOUND_OPENED:
    case CPreviewObserver::SOUND_CLOSED:
        ShowSoundState();
        break;
    case CPreviewObserver::PICTURE_SIZE_KNOWN:
        UpdateVideoLayout(true, false);
        break;
    case CPreviewObserver::STREAM_KEY_REFUSED:
        if (IsStoredStreamKeyRight(*pCamera))
            break;
        ShowInformation(QString::fromStdString(pCamera->GetDisplayName()) + " " + Tr("VerificationCodeError"),
                        this);
        [[fallthrough]];
    case CPreviewObserver::STREAM_KEY_NEEDED:
        ShowStreamKeyWindow(true, pCamera);
        break;
    case CPreviewObserver::STATISTICS:
        ShowLiveStreamInfo(pCamera, eventLiveView.GetStreamInfo());
        break;
    case CPreviewObserver::TALK_ERROR:
        ShowError(Tr("Two-wayAudioError"));
        StopCameraVoiceTalk();
        break;
    case CPreviewObserver::PTZ_EXCEPTION:
        ShowError(Tr("PTZException"));
        break;
    case CPreviewObserver::PTZ_REFUSED:
        ShowError(Tr("ControllingPTZFailed"));
        break;
    case CPreviewObserver::RESTART_WANTED:
        if (eventLiveView.GetFlag())
            StartLiveView(pCamera->GetGuid(), AutomaticStream, false);
        break;
    case CPreviewObserver::CLOUD_TIME_LIMIT:
        ShowReplayPrompt(pCamera);
        break;
    default:
        break;
    }
    if (!pThis)
        return;
    OnCameraEvent(*pCamera, iType);
    emit SignalUpdateLiveViewState(eventLiveView);
}

void CLivePlayWindow::RefreshManualThermometry(kestro::ICamera* pCamera)
{
    m_pLiveViewWindow->setUpdatesEnabled(false);
    if (pCamera && pCamera == GetPreviewCamera())
        ClearEventTip();
    m_pThermometry->RefreshManualThermometry();
    if (m_iWindowType != PlainWindow)
        ShowFireSource(CLiveViewMenuMgr::CheckFireSourceOption2, false);
}

void CLivePlayWindow::SetLiveViewStartState(kestro::ICamera* pCamera)
{
    // Only a cycle brings a camera by itself. Whatever else is played back was asked for after this camera.
    if (m_pLiveViewController->GetCycleWrapper()->IsCycle()) {
        // Nobody could reach the playback of anything else behind this picture.
        const bool bOther = !pCamera || !m_pPlayback->Plays(pCamera->GetGuid());
        if (m_pPlayback->IsShown() && m_bReturnToLiveView)
            GotoLiveView(bOther);
        else if (bOther && !m_pPlayback->IsShown())
            EndPlayback(); // it was searched, or waited for its key
    }
    UpdateHoverControls();
    m_pLiveViewWindow->setUpdatesEnabled(false);       // from now on the decoder draws there
    m_pLiveViewMenuMgr->SetCamera(GetPreviewCamera()); // a cycle changes it by itself
    ReportStandingAlarms(pCamera);
    m_pOverlays->pToolBar->SetManualThermometryVisible(m_pLiveViewController->IsSupportAlarmOutputControl());
    m_pOverlays->pToolBar->SetCancelAlarmVisible(m_pLiveViewController->IsSupportLockOperations());
    if (pCamera)
        m_pDoors->Start(*pCamera);
    UpdateMenuEntries();
    SetRecordState(pCamera);
    ShowStreamKeyWindow(false, nullptr);
    LeaveEndedPlayback();

    const kestro::CameraDeviceData device = pCamera ? pCamera->GetDeviceData() : kestro::CameraDeviceData();
    if (device.iDeviceClass != AccessControlGateway)
        LogInfo("PlayWindow",
                Fundra::StringUtil::FormatString("bAccessVideoIntercomDev=[%d]", IsVideoIntercom(device)));
}

void CLivePlayWindow::SetLiveViewStopState(kestro::ICamera* pCamera)
{
    EndMouseWork();
    CloseViewsOfEndedStream();
    m_bShieldedAreaShown = m_bShowExhaustGasInfo = false; // also when a cycle or a fallback has ended it
    m_pThermometry->Close();
    ShowStreamKeyWindow(false, nullptr);
    m_pLiveViewMenuMgr->SetCamera(GetPreviewCamera());
    // Other recordings have nothing to do with the camera beneath them.
    if (m_pPlayback->IsShown() && m_bReturnToLiveView && pCamera && m_pPlayback->Plays(pCamera->GetGuid()))
        GotoLiveView(true);
    LeaveEndedPlayback();
    if (IsLiveViewShown() && !IsOtherPlaying()) // else the icons are not those of a live camera
        m_pOverlays->pStateBar->ClearAllStates();
    // Started anew, the camera has its mode back already.
    if (!pCamera || pCamera != GetPreviewCamera() ||
        !COnScreenPtzController::IsRectangleMode(m_pOnScreenPtzController->GetOperationMode()))
        m_pOnScreenPtzController->SetOperationMode(COnScreenPtzController::NoOperation, true, true);
    // The next camera may play already: then the mouse finds everything as it was.
    if (IsLiveViewWorking() || IsOtherPlaying())
        return;
    m_pLiveViewWindow->setUpdatesEnabled(true);
    UpdateHoverControls();
    update();
}

void CLivePlayWindow::processPTZOpt(kestro::ICamera* pCamera, int iOption)
{
    if (pCamera && (iOption & PatternRecording))
        CPTZHead::Of(*pCamera)->EndRecording();
}

void CLivePlayWindow::SetRecordState(kestro::ICamera* /*pCamera*/)
{
    const auto Remove = [this](const char* szReason) {
        qCDebug(cellLog, "==tpr== %s::SetRecordState %s", m_traits.windowClass.className(), szReason);
        m_pOverlays->pStateBar->RemoveState(CStreamPlayStateBar::ManualRecordState);
    };
    if (!IsLiveViewWorking() && !IsSequencePlaybacking())
        Remove("if (!IsLiveViewWorking()) RemoveState(CStreamPlayStateBar::ScheduleRecord)");
    else if (m_pPlayback->IsShown() && !m_pPlayback->pDisplay->IsClips())
        Remove("if (IsPlaybackManualRecord()) RemoveState(CStreamPlayStateBar::ScheduleRecord)");
    else if (IsLiveViewShown() && m_pLiveViewController->GetRecordType() < 0)
        Remove("m_pLiveViewController->GetRecordType() == CLiveViewController::StopRecord");
    else
        m_pOverlays->pStateBar->AddState(CStreamPlayStateBar::ManualRecordState);
}

void CLivePlayWindow::UpdateMenuEntries()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera)
        return; // without live view the menu doesn't open
    const LiveViewMenuFacts facts(*pCamera, m_pLiveViewController->UpdateTrackMenu());
    EntriesOfCamera(facts, m_pLiveViewController->IsSupportLockOperations()).ApplyTo(*m_pLiveViewMenuMgr);
    UpdateDoorEntries();
    m_pThermometry->UpdateEntries();
}

void CLivePlayWindow::UpdateTitleName()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (pCamera && IsLiveViewShown()) // else the title names the recordings
        ShowTitleOf(*pCamera);
}

void CLivePlayWindow::ShowTitleOf(const kestro::IElement& element)
{
    m_pOverlays->pTitle->SetWndTitle(QString::fromStdString(element.GetDisplayName()));
    m_pOverlays->pTitle->SetStreamInfoVisible(element.GetElementType() != kestro::ELEMENT_AUDIO_INPUT &&
                                              element.GetDeviceData().iDeviceCategory != CloudCategory);
}

void CLivePlayWindow::ShowLiveStreamInfo(kestro::ICamera* pCamera,
                                         const CLiveViewEvent::StreamInfo* pStreamInfo)
{
    if (!m_pOverlays->pTitle->isVisible() || !IsLiveViewShown())
        return;
    const bool bGateway = pCamera && pCamera->GetDeviceData().iDeviceClass == AccessControlGateway;
    const int iStreamType = bGateway ? 1 : m_pLiveViewController->GetLastStreamTypeOfRealStream();
    m_pOverlays->pTitle->SetStreamInfo(pStreamInfo, true, iStreamType);
}

void CLivePlayWindow::CloseIfChannelHasGone(kestro::ICamera& camera)
{
    const auto HasGone = [strDevice = camera.GetDeviceGuid(), strChannel = camera.GetAlarmChannelGuid()] {
        return HasChannelGone(strDevice, strChannel);
    };
    CPTZHead::Of(camera)->Reads().Query(HasGone, [pThis = QPointer(this), pAsked = &camera](bool bGone) {
        if (!bGone || !pThis || pThis->GetPreviewCamera() != pAsked)
            return;
        pThis->OnCloseBtnClicked();
        if (pThis->m_pPlayback->pDisplay)
            pThis->m_pPlayback->pDisplay->ClearPlaybackCamera();
    });
}

void CLivePlayWindow::ShowStreamError(kestro::ICamera& camera, const CLiveViewEvent& eventLiveView)
{
    const Fundra::Error::ErrorCode error = eventLiveView.GetError();
    QString strWhat = Tr("Reconnecting");
    if (eventLiveView.GetType() == CPreviewObserver::CONNECT_FAILED) {
        strWhat = Tr("ConnectingToTheDevice");
        CloseIfChannelHasGone(camera);
    } else if (error == kestro::errors::DeviceBusy) {
        strWhat = Tr("Kestro_Client.8e2cadb8763f48229e0844fb85515672.msg");
    }
    const QString strError = ErrorText(error);
    const bool bKeyNeeded = IsPairMatched(error.first, error.second);
    const QPointer<CLivePlayWindow> pThis(this);
    if (!bKeyNeeded)
        ShowEventTip(strWhat + strError);
    KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->ShowEventInformation(
        QString("%1 %2 %3").arg(QString::fromStdString(camera.GetDisplayName()), strWhat, strError));
    if (!pThis)
        return;
    m_pLiveViewWindow->setUpdatesEnabled(true);
    ShowStreamKeyWindow(bKeyNeeded, &camera);
    if (eventLiveView.GetType() != CPreviewObserver::STREAM_LOST)
        return;
    if (IsConsumerCloud(camera.GetDeviceData()))
        m_pLiveViewController->EndOwnVoiceTalk(); // it ran within the stream's session
    HaltViewsOfLostStream();
    if (m_bShowExhaustGasInfo)
        ShowExhaustGas(false);
}

bool CLivePlayWindow::IsPairMatched(int iErrorModule, int iErrorCode)
{
    return Fundra::Error::ErrorCode{iErrorModule, iErrorCode} == kestro::errors::StreamKeyNeeded;
}

bool CLivePlayWindow::IsStoredStreamKeyRight(kestro::ICamera& camera)
{
    return !camera.GetDeviceData().strStreamKey.empty() &&
           !m_pLiveViewController->CheckStreamEncryptKey(&camera);
}

void CLivePlayWindow::ShowStreamKeyWindow(bool bShow, kestro::ICamera* pCamera)
{
    CStreamKeyConfigWindow* pStreamKey = m_pOverlays->pStreamKey;
    if (!bShow || !pCamera) {
        pStreamKey->hide();
        if (std::exchange(m_pPlayback->bStoppedForStreamKey, false)) {
            m_pPlayback->SetCamera(nullptr); // nothing would start its recordings any more
            LeaveEndedPlayback();
        }
        UpdateHoverControls();
        return;
    }
    m_pLiveViewWindow->setUpdatesEnabled(true);
    m_pPlayback->StopForStreamKey();
    m_strStreamKeyCameraGuid = pCamera->GetGuid();
    pStreamKey->m_bLiveViewMode = pCamera == GetPreviewCamera(); // else it has no session to try the key on
    pStreamKey->m_strNubraSession = GetNubraSession();
    pStreamKey->SetCamera(pCamera);
    pStreamKey->show();
    UpdateHoverControls();
}

void CLivePlayWindow::ShowCenterPlayButton()
{
    StopPreviewAndPlayback();
    m_pOverlays->ShowCenterPlayButton();
    UpdateHoverControls();
}

void CLivePlayWindow::ShowReplayPrompt(kestro::ICamera* pCamera)
{
    if (!pCamera)
        return;
    const QString strName = QString::fromStdString(pCamera->GetDisplayName());
    m_strReplayCameraGuid = pCamera->GetGuid();
    ShowCenterPlayButton();
    m_pOverlays->pTitle->SetWndTitle(strName);
    ShowInformation(strName + " " +
                        Tr("Kestro_Client.35af2e5612ca495d85e468991fe1f653.msg").arg(CloudTrialMinutes),
                    this);
}

void CLivePlayWindow::onNubraContinuePlay()
{
    m_pOverlays->pCenterPlayBtn->hide();
    ClearEventTip();
    if (m_strReplayCameraGuid.empty() || StartLiveView(m_strReplayCameraGuid, AutomaticStream, false) ||
        IsMessageShown())
        return;
    m_pOverlays->ShowCenterPlayButton(); // the next try may succeed
    UpdateHoverControls();
}

void CLivePlayWindow::OnStreamKeyCorrect()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    const bool bLive = pCamera && pCamera->GetGuid() == m_strStreamKeyCameraGuid;
    // A live stream that waits for the key too comes first: nothing else would start it again.
    if (m_pPlayback->bStoppedForStreamKey && (IsPreviewing() || !bLive))
        RestartPlayback();
    else if (bLive) // a stream that asked for its key does not go on by itself
        StartLiveView(pCamera->GetGuid(), m_iStreamType, false);
}

void CLivePlayWindow::OnUpdateVoiceTalkState(bool bTalk)
{
    if (bTalk)
        m_pOverlays->pStateBar->AddState(CStreamPlayStateBar::TalkState);
    else
        m_pOverlays->pStateBar->RemoveState(CStreamPlayStateBar::TalkState);
}

void CLivePlayWindow::OnShowErrorInfo(int iFirstErrorCode, int iSecondErrorCode)
{
    ShowEventTip(ErrorText({iFirstErrorCode, iSecondErrorCode}));
}

void CLivePlayWindow::OnShowErrorString(const QString& strErrorInfo, const QString& strObjectName,
                                        const QString& strUnitInfo)
{
    KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->ShowLastErrorInfo(
        strErrorInfo, strObjectName, strUnitInfo, this);
}

void CLivePlayWindow::OnCloseBtnClicked()
{
    m_strReplayCameraGuid.clear();
    StopPreviewAndPlayback();
    UpdateHoverControls();
    SetSelected(true);
    emit SignalPlayClosedByBtn();
}

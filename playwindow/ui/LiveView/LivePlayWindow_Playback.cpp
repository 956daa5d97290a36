// From the live picture to the camera's recordings, and what their display reports.

#include "playwindow/LiveViewPlugins.h"
#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Notices.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"
#include "playwindow/ui/LiveView/cell/CellPlayback.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

#include <kestro/Errors.h>

#include <QtCore/QLoggingCategory>
#include <QtWidgets/QLabel>

#include <cstring>

using namespace KestroPlayWindow;

namespace {

Q_LOGGING_CATEGORY(playbackLog, "playwindow.cell", QtInfoMsg)

bool HasRecordings(const kestro::ICamera& camera)
{
    return camera.GetChannelData().iChannelType != ZeroChannel;
}

} // namespace

void CLivePlayWindow::ConnectPlayback()
{
    using Window = CLivePlayWindow;
    using Display = CInstantPlaybackDisplayWnd;
    connect(m_pPlayback->pMenu, &CPlaybackMenuManager::SignalPlaybackMenuTriggered, this,
            &Window::OnPlaybackMenu);
    const Display* pDisplay = m_pPlayback->pDisplay;
    if (!pDisplay)
        return;
    connect(pDisplay, &Display::SignalPlaybackStarted, this, &Window::OnPlaybackStarted);
    connect(pDisplay, &Display::SignalPlaybackStopped, this, &Window::OnPlaybackStopped);
    connect(pDisplay, &Display::SignalStartPlaybackFailed, this, &Window::OnPlaybackFailed);
    connect(pDisplay, &Display::SignalSoundChanged, this, &Window::OnPlaybackSoundOpened);
    connect(pDisplay, &Display::SignalSoundValueChanged, this, &Window::OnPlaybackSoundValueChanged);
    connect(pDisplay, &Display::SignalRecordChanged, this, &Window::OnPlaybackRecord);
    connect(pDisplay, &Display::SignalPlaySpeedChanged, this, &Window::OnPlaybackSpeedChanged);
    connect(pDisplay, &Display::SignalScaleTypeChanged, this, &Window::OnPlaybackResolutionChanged);
    connect(pDisplay, &Display::signalInputStreamKey, this, &Window::onPlaybckInputStreamKey);
    connect(pDisplay, &Display::SignalPlaybackStarted, this, [this] { emit signalPlaybackResult(true); });
    connect(pDisplay, &Display::SignalStartPlaybackFailed, this,
            [this] { emit signalPlaybackResult(false); });
    connect(pDisplay, &Display::signalAnalyzeResult, this, &Window::onShowPlayBackStreamInfo);
}

CInstantPlaybackDisplayWnd* CLivePlayWindow::GetInstantPlaybackWnd() const
{
    return m_pPlayback->pDisplay;
}

bool CLivePlayWindow::IsLiveViewShown() const
{
    return !m_pPlayback->IsShown();
}

bool CLivePlayWindow::IsSequencePlaybacking() const
{
    return m_pPlayback->IsSequencePlaybacking();
}

// --- starting and leaving ---

void CLivePlayWindow::StartInstantPlayback(kestro::ICamera* pCamera, int iSeconds)
{
    if (!pCamera) {
        OnShowErrorInfo(kestro::errors::NoSuchCamera.first, kestro::errors::NoSuchCamera.second);
        return;
    }
    if (m_traits.bChecksRights && !HasRight(Viewdex::CPermissionManager::Playback, *pCamera, this)) {
        ShowEventTip(Tr("TheUserHasNoPermission"));
        return;
    }
    if (!HasRecordings(*pCamera))
        return;
    m_pOverlays->pCenterPlayBtn->hide();
    ClearEventTip();
    m_pPlayback->SetCamera(pCamera);
    m_pPlayback->iOffset = -iSeconds;
    SwitchToPlayback();
}

void CLivePlayWindow::StartInstantPlaybackAt(kestro::ICamera* pCamera, int iSeconds, const QDateTime& dtTime)
{
    if (!pCamera || !HasRecordings(*pCamera))
        return;
    m_pPlayback->SetCamera(pCamera);
    m_pPlayback->iOffset = -iSeconds;
    const time_t tmEnd = dtTime.toSecsSinceEpoch();
    PlayRecordings(*pCamera, tmEnd - iSeconds, tmEnd, tmEnd - iSeconds);
}

bool CLivePlayWindow::SwitchToPlayback()
{
    if (!m_pPlayback->pDisplay)
        return false;
    if (IsLiveViewWorking())
        m_pLiveViewController->GetPreview()->pauseAnalyze(true);
    return StartPlayback();
}

bool CLivePlayWindow::StartPlayback()
{
    std::optional<QDateTime> dtDevice;
    if (m_pPlayback->GoesByDevice()) {
        if (GetPreviewCamera())
            dtDevice = ReadDeviceClock(*CameraToPlayBack());
        if (!dtDevice)
            return false;
    }
    const auto times = m_pPlayback->ChooseTimes(dtDevice);
    kestro::ICamera* pCamera = CameraToPlayBack();
    return times && pCamera && PlayRecordings(*pCamera, times->tmBegin, times->tmEnd, times->tmPosition);
}

kestro::ICamera* CLivePlayWindow::CameraToPlayBack() const
{
    return m_pPlayback->Camera() ? m_pPlayback->Camera() : GetPreviewCamera();
}

// Also what is still searched, waits for its key or is about to play.
void CLivePlayWindow::EndPlayback()
{
    m_pPlayback->SetCamera(nullptr);
    m_pPlayback->strRestingSound.clear();
    m_pOverlays->pStreamKey->hide();
    if (m_pPlayback->IsShown() || HasPlaybackButtons())
        GotoLiveView(true);
    else
        m_pPlayback->Stop();
}

// Whoever has ended the recordings, a dark picture or its buttons are left of them.
void CLivePlayWindow::LeaveEndedPlayback()
{
    const bool bLeft = m_pPlayback->IsShown() || HasPlaybackButtons();
    if (!bLeft || m_pPlayback->GoesOn() || IsOtherPlaying() || !m_bReturnToLiveView)
        return;
    m_pPlayback->SetCamera(nullptr); // which nobody has asked to see live
    GotoLiveView(true);
}

std::optional<QDateTime> CLivePlayWindow::ReadDeviceClock(const kestro::ICamera& camera)
{
    const QPointer<CLivePlayWindow> pThis(this);
    const std::string strGuid = camera.GetGuid();
    const QDateTime dtNow = CCellPlayback::AwaitDeviceTime(camera.GetLoginHandle(), this);
    const kestro::ICamera* pCamera = pThis && GetPreviewCamera() ? CameraToPlayBack() : nullptr;
    if (!pCamera || pCamera->GetGuid() != strGuid)
        return std::nullopt;
    return dtNow;
}

bool CLivePlayWindow::PlayRecordings(kestro::ICamera& camera, time_t tmBegin, time_t tmEnd, time_t tmPosition)
{
    StopOtherPlay();
    m_pPlayback->bStoppedForStreamKey = false;
    if (!m_pPlayback->pDisplay || !m_pPlayback->pDisplay->StartPlayback(&camera, tmBegin, tmEnd, tmPosition))
        return false;
    m_pOverlays->pToolBar->SetTimeRange(QDateTime::fromSecsSinceEpoch(tmBegin).date(),
                                        QDateTime::fromSecsSinceEpoch(tmEnd).date());
    ShowTitleOf(camera);
    return true;
}

void CLivePlayWindow::RestartPlayback()
{
    kestro::ICamera* pNamed = m_pPlayback->Camera();
    const QPointer<CLivePlayWindow> pThis(this); // it may wait for the device's clock
    StartInstantPlayback(pNamed ? pNamed : GetPreviewCamera(), -m_pPlayback->iOffset);
    if (pThis && !pNamed) // what the menu has started still ends with the live view
        m_pPlayback->SetCamera(nullptr);
}

bool CLivePlayWindow::HandlePlaybackToolBarAction(int iAction)
{
    if (iAction != PlaybackMenuParam::PlaybackActionSwitchToLiveView)
        return !IsSequencePlaybacking() || m_pPlayback->pDisplay->OnToolBarAction(iAction);
    GotoLiveView(true);
    return true;
}

void CLivePlayWindow::ExitInstantPlayback()
{
    // What an owner has started goes on, but no longer brings its camera's live view.
    if (!m_pPlayback->Camera())
        GotoLiveView(true);
    m_pPlayback->SetCamera(nullptr);
}

void CLivePlayWindow::OnPlaybackElementRemoved(const std::string& strGuid)
{
    m_pPlayback->ForgetCamera(strGuid);
    if (m_pPlayback->Plays(strGuid))
        GotoLiveView(true);
}

// --- what the display reports ---

void CLivePlayWindow::OnPlaybackStarted()
{
    const kestro::IElement* pElement = m_pPlayback->pDisplay->Controller()->GetElement();
    if (!pElement)
        return;      // it was left before its start was reported
    StopOtherPlay(); // an owner may have started the display itself
    LeavePicture();
    CloseMenus();
    m_pOverlays->pCenterPlayBtn->hide(); // its camera has lost the place
    if (!HasPlaybackButtons())
        m_pOverlays->pToolBar->ShowPlaybackButtons(); // an expansion has left the live ones
    m_pLiveViewController->GetPreview()->Display(false);
    if (GetPreviewCamera() && m_pLiveViewController->GetPreview()->IsOpenSound()) {
        m_pPlayback->strRestingSound = GetPreviewCamera()->GetGuid();
        m_pLiveViewController->GetPreview()->CloseSound();
    }
    if (m_traits.bPlaybackHidesStreamKey)
        m_pOverlays->pStreamKey->hide();
    m_pOverlays->SetLiveShown(false);
    m_pLiveViewWindow->hide();
    const bool bWasShown = m_pPlayback->IsShown();
    m_pPlayback->SetShown(true);
    if (!bWasShown)
        m_pOverlays->pTitle->ClearTitle(); // the details were those of the live stream
    ShowTitleOf(*pElement);

    qCDebug(playbackLog, "==tpr== %s::GotoPlayback RemoveState(CStreamPlayStateBar::ScheduleRecord)",
            m_traits.windowClass.className());
    SetRecordState(GetPreviewCamera());
    ShowSoundState();
    m_pOverlays->pStateBar->AddState(CStreamPlayStateBar::PlaybackState);
    ShowLinkage();
    UpdatePlaybackSpeed();
    SetCursorIfNew(Qt::ArrowCursor);
    UpdateHoverControls();
    emit SignalPlayTypeChanged(true);
}

void CLivePlayWindow::OnPlaybackStopped()
{
    const std::string strGuid = m_pPlayback->pDisplay->GetElementGuid();
    const kestro::IGroupManager* pGroups = CPlayWindowContext::Instance().GetGroupManager();
    if (pGroups && !strGuid.empty() && !pGroups->GetElementByGuid(strGuid)) {
        OnPlaybackElementRemoved(strGuid); // perhaps nobody has told of it
        return;
    }
    UpdatePlaybackSpeed(); // the display stays: "Play" begins anew
    // Stopped or refused before its first picture, it leaves nothing but its buttons. Without an element it
    // is a former playback that has stopped: the next one is searched, or waits for its key.
    const CInstantPlaybackController* pPlayer = m_pPlayback->pDisplay->Controller();
    if (HasPlaybackButtons() && !m_pPlayback->IsShown() && pPlayer->GetElement() && !pPlayer->IsPlaybacking())
        OnPlaybackFailed();
}

bool CLivePlayWindow::HasPlaybackButtons() const
{
    return m_pOverlays->pToolBar->GetToolBarType() == CStreamPlayStateBarSupportTimeSlider::InstantPlayback;
}

void CLivePlayWindow::OnPlaybackFailed()
{
    if (m_bReturnToLiveView)
        GotoLiveView(true);
}

int CLivePlayWindow::GetPlaybackOffset() const
{
    return m_pPlayback->iOffset;
}

void CLivePlayWindow::DownloadPlaybackRecord(const std::string& strComponent)
{
    CInstantPlaybackController* pPlayer =
        m_pPlayback->pDisplay ? m_pPlayback->pDisplay->Controller() : nullptr;
    if (!pPlayer || !pPlayer->GetElement())
        return;
    const auto [tmBegin, tmEnd] = pPlayer->GetMeantSpan(-m_pPlayback->iOffset);
    m_pPlayback->pDisplay->DownloadRecord(pPlayer->GetElement(), tmBegin, tmEnd, strComponent);
}

void CLivePlayWindow::OnPlaybackMenu(const PlaybackMenuParam& struPlaybackMenuParam)
{
    const auto enType = struPlaybackMenuParam.enActionType;
    if (enType == PlaybackMenuParam::PlaybackActionSwitchToLiveView && m_pPlayback->pMenu->GetAction(enType))
        GotoLiveView(true);
}

// The icon tells of the picture that is shown.
void CLivePlayWindow::ShowSoundState()
{
    if (IsLiveViewShown() ? m_pLiveViewController->GetPreview()->IsOpenSound()
                          : m_pPlayback->pDisplay->IsOpenSound())
        m_pOverlays->pStateBar->AddState(CStreamPlayStateBar::VoiceState);
    else
        m_pOverlays->pStateBar->RemoveState(CStreamPlayStateBar::VoiceState);
}

void CLivePlayWindow::OnPlaybackSoundOpened(bool /*bOpened*/)
{
    ShowSoundState();
    emit SignalUpdatePlaybackSoundState();
}

void CLivePlayWindow::OnPlaybackRecord(bool /*bRecord*/)
{
    SetRecordState(GetPreviewCamera());
}

void CLivePlayWindow::UpdatePlaybackSpeed()
{
    if (m_pPlayback->IsShown())
        m_pOverlays->pStateBar->SetPlaySpeed(m_pPlayback->pDisplay->GetPlaybackSpeed());
}

void CLivePlayWindow::onShowPlayBackStreamInfo(const QByteArray& byteAnalyzeResult)
{
    CLiveViewWndTitle::StreamInfo info;
    if (!IsSequencePlaybacking() || !m_pOverlays->pTitle->isVisible() ||
        byteAnalyzeResult.size() < int(sizeof info))
        return;
    std::memcpy(&info, byteAnalyzeResult.constData(), sizeof info);
    m_pOverlays->pTitle->SetStreamInfo(&info, false, 0);
}

void CLivePlayWindow::onPlaybckInputStreamKey(const std::string& strCameraGuid, bool bNeeded)
{
    if (bNeeded)
        OnUpdateLiveViewState(
            CLiveViewEvent(Livora::CPreviewObserver::STREAM_KEY_REFUSED, strCameraGuid, {}, 0, 0));
    else
        RestartPlayback();
}

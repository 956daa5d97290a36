// A microphone in the camera's place, and the sound of whatever a stand-alone window shows.

#include "playwindow/common/Notices.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/audio/AudioStreamPlayWnd.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"
#include "playwindow/ui/LiveView/cell/CellPlayback.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include <QtWidgets/QLabel>

using namespace KestroPlayWindow;

AudioStreamPlayWnd* CStreamPlayWindow::GetAudioStreamPlayWnd()
{
    if (m_pAudioWnd)
        return m_pAudioWnd;
    m_pAudioWnd = new AudioStreamPlayWnd(this);
    m_pAudioWnd->setGeometry({QPoint(1, 1), size()});
    m_pAudioWnd->setMouseTracking(true);
    m_pAudioWnd->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    m_pAudioWnd->hide();
    m_pAudioWnd->lower();
    connect(m_pAudioWnd, &AudioStreamPlayWnd::signalAudioPlayStatChanged, this,
            &CStreamPlayWindow::OnAudioPlayStateChanged);
    return m_pAudioWnd;
}

bool CStreamPlayWindow::IsOtherPlaying() const
{
    return m_pAudioWnd && m_pAudioWnd->IsAudioPreview();
}

void CStreamPlayWindow::StopAudioPreview()
{
    if (m_pAudioWnd)
        m_pAudioWnd->StopAudioPreview();
}

void CStreamPlayWindow::StopOtherPlay()
{
    if (m_bStartingLiveView)
        return; // a camera that does not start leaves the microphone playing
    StopAudioPreview();
    LeaveAudio();
}

void CStreamPlayWindow::ShowAudio()
{
    Playback().Stop();
    StopLiveView();
    Playback().SetShown(false);
    RestoreLiveEntries();
    VideoSurface().hide();
    m_pAudioWnd->show();
    Overlays().SetLiveShown(true);
    Overlays().pStateBar->ClearAllStates();
    Overlays().pTitle->SetWndTitle(QString::fromStdString(m_pAudioWnd->GetAudioInput()->GetDisplayName()));
    ShowLiveToolBar();
}

bool CStreamPlayWindow::LeaveAudio()
{
    if (!m_pAudioWnd || m_pAudioWnd->isHidden())
        return false;
    m_pAudioWnd->hide();
    VideoSurface().show();
    LiveMenu().SetAudioRecordState(false);
    Overlays().pStateBar->RemoveState(CStreamPlayStateBar::VoiceState);
    Overlays().pTitle->ClearTitle();
    ShowLiveToolBar();
    return true;
}

void CStreamPlayWindow::ShowAudioFailure(const CAudioPreviewObserver::Param& param)
{
    const kestro::IAudioInput* pInput = m_pAudioWnd ? m_pAudioWnd->GetAudioInput() : nullptr;
    const QString strTip = tr("ConnectingFailed") + ErrorText({param.iErrorModule, param.iErrorCode});
    const QString strEvent =
        pInput ? QString::fromStdString(pInput->GetDisplayName()) + " " + strTip : QString();
    StopOtherPlay();
    GotoLiveView(false);
    ShowEventTip(strTip);
    KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->ShowEventInformation(strEvent);
}

// Reports come late: something else may play by now, and must not be disturbed.
void CStreamPlayWindow::OnAudioPlayStateChanged(const CAudioPreviewObserver::Param& param)
{
    using Audio = CAudioPreviewObserver;
    const auto Report = [&](int iType) {
        emit SignalUpdateLiveViewState(
            CLiveViewEvent(iType, param.strGuid, {}, param.iErrorModule, param.iErrorCode));
    };
    const bool bCurrent = IsOtherPlaying() && (param.strGuid.empty() || // the panel's own carry none
                                               param.strGuid == m_pAudioWnd->GetAudioInput()->GetGuid());
    switch (param.iKind) {
    case Audio::STARTED:
        if (bCurrent)
            ShowAudio();
        break;
    case Audio::STOPPED:
        if (!IsOtherPlaying() && LeaveAudio())
            GotoLiveView(false);
        Report(CPreviewObserver::STOPPED);
        break;
    case Audio::RECORD_STARTED:
    case Audio::RECORD_FILE_FINISHED:
    case Audio::DISK_FULL:
        LiveMenu().SetAudioRecordState(m_pAudioWnd && m_pAudioWnd->IsAudioRecord());
        break;
    case Audio::CONNECT_FAILED:
        if (bCurrent || (!IsOtherPlaying() && !IsLiveViewWorking()))
            ShowAudioFailure(param);
        break;
    case Audio::PLAYING:
    case Audio::SOUND_OPENED:
        if (bCurrent && m_pAudioWnd->IsOpenSound())
            Overlays().pStateBar->AddState(CStreamPlayStateBar::VoiceState);
        Report(CPreviewObserver::SOUND_OPENED);
        break;
    case Audio::SOUND_CLOSED:
        Overlays().pStateBar->RemoveState(CStreamPlayStateBar::VoiceState);
        Report(CPreviewObserver::SOUND_CLOSED);
        break;
    }
}

// --- sound ---

void CStreamPlayWindow::SwitchSound()
{
    if (IsOpenSound())
        CloseLiveSound();
    else if (!IsLiveViewShown())
        GetInstantPlaybackWnd()->OpenSound();
    else if (IsOtherPlaying())
        m_pAudioWnd->OpenSound();
    else
        m_pLiveViewController->OpenSound();
}

void CStreamPlayWindow::CloseLiveSound()
{
    if (!IsLiveViewShown())
        GetInstantPlaybackWnd()->CloseSound();
    else if (IsOtherPlaying())
        m_pAudioWnd->CloseSound();
    else
        m_pLiveViewController->CloseSound();
}

bool CStreamPlayWindow::IsOpenSound() const
{
    if (!IsLiveViewShown())
        return GetInstantPlaybackWnd()->IsOpenSound();
    return IsOtherPlaying() ? m_pAudioWnd->IsAudioPlaySucceed()
                            : m_pLiveViewController->GetPreview()->IsOpenSound();
}

void CStreamPlayWindow::SetVolume(unsigned short usVolume)
{
    if (IsOtherPlaying())
        m_pAudioWnd->SetVolume(usVolume);
    else if (IsLiveViewShown())
        m_pLiveViewController->GetPreview()->SetVolume(usVolume);
    else if (GetInstantPlaybackWnd()->Controller()->IsPlaybacking())
        GetInstantPlaybackWnd()->SetVolume(usVolume); // a refusal is the controller's to tell
}

int CStreamPlayWindow::GetVolume() const
{
    if (!IsLiveViewShown())
        return GetInstantPlaybackWnd()->GetVolume();
    return IsOtherPlaying() ? m_pAudioWnd->GetVolume() : m_pLiveViewController->GetPreview()->GetVolume();
}

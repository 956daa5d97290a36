#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/controller/Playback/SearchCameraFileController.h"
#include "playwindow/logical/DownloadInterface.h"
#include "playwindow/ui/Playback/draw/AbstractDrawDelegate.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

namespace KestroPlayWindow {

CInstantPlaybackDisplayWnd::CInstantPlaybackDisplayWnd(CPlaybackMenuManager* pMenu, QWidget* pParent)
    : CBasePlaybackDisplayWnd(pMenu, pParent), m_pController(new CInstantPlaybackController(pMenu, this))
{
    using Display = CInstantPlaybackDisplayWnd;
    using Source = CInstantPlaybackController;
    SetPlaybackController(m_pController);
    connect(m_pController, &Source::SignalPlaySpeedChanged, this, &Display::SignalPlaySpeedChanged);
    connect(m_pController, &Source::SignalSignalStartPlaybackFailed, this,
            &Display::SignalStartPlaybackFailed);
    connect(m_pController, &Source::SignalSearchCameraFileFailed, this, &Display::SignalStartPlaybackFailed);
    connect(m_pController, &Source::SignalPlaybackStopped, this, &Display::SignalPlaybackStopped);
    connect(m_pController, &Source::SignalPlaybackStarted, this, &Display::SignalPlaybackStarted);
    connect(m_pController, &Source::SignalRecordChanged, this, &Display::SignalRecordChanged);
    connect(m_pController, &Source::signalInputStreamKey, this, &Display::signalInputStreamKey);
    connect(m_pController, &Source::SignalPictureSizeChanged, this, &Display::SignalScaleTypeChanged);
    connect(m_pController, &Source::SignalPlaybackEvent, this, &Display::OnPlaybackEvent);
    connect(m_pController, &Source::SignalInitPlayState, this, &Display::OnHideAllAction);
    connect(GetDrawDelegate(CAbstractDrawDelegate::DigitalZoom),
            &CAbstractDrawDelegate::SignalDrawDigitalZoom, m_pController, &Source::OnDrawDigitalZoom);
}

CInstantPlaybackDisplayWnd::~CInstantPlaybackDisplayWnd()
{
    // The player calls the delegates and reads the files: it ends before either goes.
    OnCloseAllDraw();
    m_pController->disconnect(this);
    delete m_pController;
}

bool CInstantPlaybackDisplayWnd::Started(bool bAccepted)
{
    if (!bAccepted)
        emit SignalStartPlaybackFailed();
    return bAccepted;
}

bool CInstantPlaybackDisplayWnd::StartPlayback(kestro::IElement* pElement, time_t tmBegin, time_t tmEnd,
                                               time_t tmPosition)
{
    OnCloseAllDraw();
    m_strElementGuid = pElement ? pElement->GetGuid() : std::string();
    return Started(m_pController->StartPlayback(this, pElement, tmBegin, tmEnd, tmPosition));
}

bool CInstantPlaybackDisplayWnd::StartPlaybackBySpans(kestro::IElement* pElement,
                                                      const QList<TimeSpan*>& listSpans, time_t tmPosition)
{
    ReleaseContinuousFiles();
    if (!pElement || listSpans.isEmpty())
        return Started(false);
    if (pElement->GetElementType() == kestro::ELEMENT_CAMERA)
        return StartPlayback(pElement, listSpans.first()->dtStart.toSecsSinceEpoch(),
                             listSpans.last()->dtEnd.toSecsSinceEpoch(), tmPosition);
    if (pElement->GetElementType() != kestro::ELEMENT_AUDIO_INPUT)
        return Started(false);

    std::vector<Replora::CPlaybackFile*> vecFiles;
    for (const TimeSpan* pSpan : listSpans) {
        m_vecContinuousFiles.push_back(std::make_unique<Replora::CAudioContinuousFile>(
            pSpan->dtStart.toSecsSinceEpoch(), pSpan->dtEnd.toSecsSinceEpoch()));
        m_vecContinuousFiles.back()->SetFileIndex(vecFiles.size());
        vecFiles.push_back(m_vecContinuousFiles.back().get());
    }
    m_strElementGuid = pElement->GetGuid();
    return Started(m_pController->StartPlaybackByFiles(this, pElement, vecFiles, tmPosition));
}

void CInstantPlaybackDisplayWnd::ReleaseContinuousFiles()
{
    StopPlayback();
    m_vecContinuousFiles.clear();
}

void CInstantPlaybackDisplayWnd::StopPlayback()
{
    OnCloseAllDraw(); // while the player still takes the whole picture back
    m_strElementGuid.clear();
    m_pController->StopPlayback();
}

void CInstantPlaybackDisplayWnd::ShowEnd(const std::string& strName, int iState)
{
    QString strCaption = QString::fromStdString(strName);
    if (iState == CPlaybackRemoteEvent::Completed)
        strCaption += "\n" + tr("PlaybackCompleted");
    else if (iState == CPlaybackRemoteEvent::Failed)
        strCaption += "\n" + tr("PlaybackFailed");
    SetCaption(strCaption);
}

void CInstantPlaybackDisplayWnd::ClearPlaybackCamera()
{
    m_pController->ClearPlaybackCamera();
}

bool CInstantPlaybackDisplayWnd::IsSequencePlaybacking() const
{
    return m_pController->IsSequencePlaybacking();
}

bool CInstantPlaybackDisplayWnd::IsSupportReversePlayback() const
{
    return m_pController->IsSupportReversePlayback();
}

bool CInstantPlaybackDisplayWnd::SetPlaybackTime(time_t tmTime)
{
    return m_pController->SetPlaybackTime(tmTime);
}

int CInstantPlaybackDisplayWnd::GetPlaybackSpeed() const
{
    return m_pController->GetPlaybackSpeed();
}

bool CInstantPlaybackDisplayWnd::GetPictureSize(unsigned& uWidth, unsigned& uHeight) const
{
    return m_pController->GetPictureSize(uWidth, uHeight);
}

void CInstantPlaybackDisplayWnd::SetSelectInfoToDraw(bool bDraw, int iInfo)
{
    m_pController->SetSelectInfoToDraw(bDraw, iInfo);
}

bool CInstantPlaybackDisplayWnd::IsOpenSound() const
{
    return m_pController->IsOpenSound();
}

void CInstantPlaybackDisplayWnd::OpenSound()
{
    m_pController->OpenSound();
}

void CInstantPlaybackDisplayWnd::CloseSound()
{
    m_pController->CloseSound();
}

void CInstantPlaybackDisplayWnd::SetVolume(unsigned short usVolume)
{
    m_pController->SetVolume(usVolume);
}

int CInstantPlaybackDisplayWnd::GetVolume() const
{
    return m_pController->GetVolume();
}

bool CInstantPlaybackDisplayWnd::Capture()
{
    return m_pController->Capture(true, nullptr);
}

bool CInstantPlaybackDisplayWnd::IsClips() const
{
    return m_pController->IsClips();
}

bool CInstantPlaybackDisplayWnd::OnToolBarAction(int iAction)
{
    if (iAction == PlaybackMenuParam::PlaybackActionScreenshot)
        return Capture();
    return iAction != PlaybackMenuParam::PlaybackActionRecording || ToggleClip();
}

void CInstantPlaybackDisplayWnd::OnHideAllAction()
{
    if (CPlaybackMenuManager* pMenu = PlaybackMenu())
        pMenu->SetAllActionsVisible(false);
}

void CInstantPlaybackDisplayWnd::DownloadRecord(const kestro::IElement* pElement, time_t tmBegin,
                                                time_t tmEnd, const std::string& strComponent)
{
    DownloadInterface::Instance().addDownloadTask(
        AsCamera(pElement), tmBegin, tmEnd, strComponent, {},
        qobject_cast<CSearchCameraFileController*>(m_pController->GetSearchController()), true, {});
}

void CInstantPlaybackDisplayWnd::DownloadTaskVideo(const kestro::ITask* pTask, time_t tmBegin, time_t tmEnd,
                                                   const std::string& strComponent,
                                                   TaskPlaybackController* pSource)
{
    if (pSource)
        DownloadInterface::Instance().addTaskVideoDownloadTask(pTask, tmBegin, tmEnd, strComponent, {},
                                                               pSource);
}

void CInstantPlaybackDisplayWnd::OnPlaybackEvent(const CPlaybackRemoteEvent& eventPlayback)
{
    switch (eventPlayback.GetState()) {
    case CPlaybackRemoteEvent::Connecting:
        SetCaption({});
        break;
    case CPlaybackRemoteEvent::Started:
        if (m_pController->IsAudioElement())
            StartDrawDelegate(CAbstractDrawDelegate::AudioLevel);
        break;
    case CPlaybackRemoteEvent::Completed:
        emit SignalAutoStopPlay();
        [[fallthrough]];
    case CPlaybackRemoteEvent::Stopped:
    case CPlaybackRemoteEvent::Failed:
        ShowEnd(eventPlayback.GetPlaybackInfo().strName, eventPlayback.GetState());
        break;
    case CPlaybackRemoteEvent::SoundOpened:
        emit SignalSoundChanged(true);
        break;
    case CPlaybackRemoteEvent::SoundClosed:
        emit SignalSoundChanged(false);
        break;
    case CPlaybackRemoteEvent::VolumeChanged:
        emit SignalSoundValueChanged(quint16(GetVolume()));
        break;
    case CPlaybackRemoteEvent::SoundEnabled:
        emit SignalSoundEnable(eventPlayback.GetAppliedFlag());
        break;
    default:
        break;
    }
}

} // namespace KestroPlayWindow

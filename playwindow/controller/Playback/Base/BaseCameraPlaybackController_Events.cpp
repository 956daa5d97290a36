// What follows from the player's notices.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/StreamCheck.h"
#include "playwindow/controller/Playback/Base/BaseCameraPlaybackController.h"
#include "playwindow/controller/Playback/Base/PlaybackAbilityManager.h"
#include "playwindow/controller/Playback/Base/PlaybackDelegates.h"

#include <ULM/ULM.h>
#include <Utilon/Utilon.h>
#include <kestro/Errors.h>

#include <QtCore/QDateTime>
#include <QtCore/QTimer>

namespace KestroPlayWindow {

namespace {

using Event = CPlaybackRemoteEvent;
using Fundra::Error::ErrorCode;

constexpr int SilentModule = 62;

// What each further attempt reports once the login is locked.
bool FollowsFromLock(const ErrorCode& error)
{
    return error == ErrorCode{50, 1} || error == ErrorCode{50, 2};
}

// Such a device turns down a key only after it has been asked to compare.
bool ConfigureStreamCheck(const kestro::ICamera& camera)
{
    return IsStreamKeyRefused(camera, camera.GetDeviceData().strStreamKey);
}

QByteArray BytesOf(const Event::DataBlock& block)
{
    return {reinterpret_cast<const char*>(block.data()), sizeof(block)};
}

} // namespace

void CBaseCameraPlaybackController::OnPlaybackEvent(const CPlaybackRemoteEvent& eventPlayback)
{
    const int iState = eventPlayback.GetState();
    const bool bConnects = iState == Event::Connecting || iState == Event::Reconnecting;
    if (bConnects || iState == Event::Started || iState == Event::FileSwitched || iState == Event::Playing)
        m_record.run.bConnecting = bConnects;
    LogPlayback(eventPlayback);
    if (m_bClosing && iState != Event::ClipSaved)
        return;
    switch (iState) {
    case Event::Connecting:
        OnConnecting(eventPlayback);
        break;
    case Event::Started:
        OnStarted();
        break;
    case Event::Reconnecting:
        OpeningPlayState();
        break;
    case Event::FileSwitched:
        OnFileSwitched();
        break;
    case Event::Stopped:
    case Event::Completed:
    case Event::VCACompleted:
        m_bErrorsSilenced = false;
        OnEnded(eventPlayback);
        break;
    case Event::Failed:
        OnFailed(eventPlayback);
        OnEnded(eventPlayback);
        break;
    case Event::Paused:
        PausedPlayState();
        emit SignalPlayStateChanged();
        break;
    case Event::SyncPaused:
        RestrictedPauseState();
        if (m_bRestricted)
            emit SignalSyncPause();
        emit SignalPlayStateChanged();
        break;
    case Event::Resumed:
        PlayingPlayState();
        emit SignalCancelPause();
        emit SignalPlayStateChanged();
        break;
    case Event::SpeedChanged:
        emit SignalPlaySpeedChanged(GetPlaybackSpeed());
        UpdateSpeedState();
        break;
    case Event::SingleFrame:
        FramePlayState();
        emit SignalPlayStateChanged();
        break;
    case Event::Playing:
        PlayingPlayState();
        emit SignalPlayStateChanged();
        break;
    case Event::ClipStarted:
        m_clip.OnStarted();
        [[fallthrough]];
    case Event::ClipStopped:
        ShowInMenu(&IPlaybackMenu::SetRecordState, iState == Event::ClipStarted);
        emit SignalRecordChanged(iState == Event::ClipStarted);
        break;
    case Event::ClipSaved:
        OnClipSaved(eventPlayback);
        break;
    case Event::ClipFailed:
    case Event::ClipBrokenOff:
        ShowFailure(eventPlayback.GetPlaybackInfo().strName, eventPlayback.GetError(), tr("ClippingFailed"),
                    ParentWindow());
        break;
    case Event::SoundOpened:
    case Event::SoundClosed:
        ShowInMenu(&IPlaybackMenu::SetSoundState, iState == Event::SoundOpened);
        UpdateSoundState();
        break;
    case Event::SoundFailed:
        if (GetPlaybackMenuManager())
            ShowFailure(m_record.info.strName, eventPlayback.GetError(), tr("OpeningSoundFailed"),
                        ParentWindow());
        break;
    case Event::FirstPicture:
        emit SignalPictureSizeChanged();
        ReportPictureRequest();
        break;
    case Event::PictureSaved:
        RegisterPicture(Fundra::LocalToUTF8(eventPlayback.GetFileName()));
        break;
    case Event::StreamKeyNeeded:
        OnStreamKeyNeeded();
        break;
    case Event::NubraStreamKeyNeeded:
        emit SignalNubraStreamKeyInput();
        emit signalInputStreamKey({}, false);
        break;
    case Event::TemperatureHidden:
    case Event::TemperatureShown:
        ShowInMenu(&IPlaybackMenu::SetTemperatureInfoState, iState == Event::TemperatureShown);
        break;
    case Event::StreamDetails:
        emit signalStateAnalyzeResult(BytesOf(eventPlayback.GetDataBlock()));
        break;
    case Event::TimeLimitReached:
        OnTimeLimitReached(eventPlayback);
        break;
    default:
        break;
    }
    if (m_pDelegate)
        m_pDelegate->OnPlaybackEvent(eventPlayback);
}

void CBaseCameraPlaybackController::LogPlayback(const CPlaybackRemoteEvent& eventPlayback)
{
    const int iState = eventPlayback.GetState();
    const bool bEnded = iState == Event::Stopped || iState == Event::Completed || iState == Event::Failed ||
                        iState == Event::VCACompleted;
    if (const CElementLog* pLog = eventPlayback.GetLog(); pLog && (bEnded || iState == Event::Connecting))
        pLog->Write(bEnded ? CElementLog::PlaybackEnded : CElementLog::PlaybackStarted);
}

void CBaseCameraPlaybackController::OnConnecting(const CPlaybackRemoteEvent& eventPlayback)
{
    OpeningPlayState();
    if (eventPlayback.GetFirstFlag())
        CPlaybackAbilityManager::Instance()->AddReversePlayback(m_pPlayback.get(),
                                                                eventPlayback.GetPlaybackInfo().strName);
    else
        CPlaybackAbilityManager::Instance()->RemoveReversePlayback(m_pPlayback.get());
}

void CBaseCameraPlaybackController::OnStarted()
{
    m_bErrorsSilenced = false;
    PlayingPlayState();
    m_pTimer->start();
    emit SignalPlaybackStarted();
    emit SignalPlayStateChanged();
    emit signalRefreshFisheye();
    if (const auto state = std::exchange(m_record.run.toRestore, std::nullopt)) {
        constexpr unsigned uFirstPictureMs = 200; // a pause before it would show nothing
        FinishRestoring(*state, uFirstPictureMs);
    } else if (m_record.run.volume) {
        ResumeSound(*m_record.run.volume);
    }
}

void CBaseCameraPlaybackController::OnFileSwitched()
{
    PlayingPlayState();
    m_pTimer->start();
    emit SignalSwitchFile();
    emit signalRefreshFisheye();
    emit SignalPlayStateChanged();
    if (const auto state = std::exchange(m_record.run.toRestore, std::nullopt)) {
        Normal();
        FinishRestoring(*state, 0);
        return;
    }
    if (m_record.run.volume)
        ResumeSound(*m_record.run.volume);
    if (!m_bRestricted && m_record.run.iSpeed != GetPlaybackSpeed())
        SetPlaySpeed(m_record.run.iSpeed);
}

void CBaseCameraPlaybackController::FinishRestoring(const PlaybackResumeState& state, unsigned uPauseDelayMs)
{
    if (state.iSpeed != 0)
        SetPlaySpeed(state.iSpeed);
    if (state.bPaused) {
        ULM_Sleep(uPauseDelayMs);
        Pause(true);
    }
    if (state.bSingleFrame)
        Frame();
    if (state.bRestricted)
        SetRestrictedMode(true);
    if (state.bClipping)
        StartClips();
    if (state.bSound)
        ResumeSound(state.uVolume);
}

void CBaseCameraPlaybackController::ResumeSound(unsigned short uVolume)
{
    if (!IsOpenSound())
        OpenSound();
    if (GetVolume() != uVolume)
        SetVolume(uVolume);
}

void CBaseCameraPlaybackController::OnFailed(const CPlaybackRemoteEvent& eventPlayback)
{
    const ErrorCode error = eventPlayback.GetError();
    const bool bSilenced = m_bErrorsSilenced && FollowsFromLock(error);
    m_bErrorsSilenced = bSilenced || error == kestro::errors::LoginLocked;
    if (eventPlayback.GetLog() == m_record.pLog.get()) // not a former playback
        m_record.tBrokenOff = m_record.tShown;
    if (!bSilenced && error.first != SilentModule)
        ShowFailure(eventPlayback.GetPlaybackInfo().strName, error, tr("PlaybackFailed"), ParentWindow());
    emit signalCloseFisheye();
    emit signalPlaybackException(error.first, error.second);
}

void CBaseCameraPlaybackController::OnEnded(const CPlaybackRemoteEvent& eventPlayback)
{
    if (eventPlayback.GetFirstFlag())
        CPlaybackAbilityManager::Instance()->RemoveReversePlayback(m_pPlayback.get());
    StoppedPlayState();
    emit SignalPlaybackStopped();
    emit SignalPlayStateChanged();
}

void CBaseCameraPlaybackController::OnClipSaved(const CPlaybackRemoteEvent& eventPlayback)
{
    const kestro::CameraInfoData source = Replora::CameraInfoOf(eventPlayback.GetPlaybackInfo());
    if (!m_clip.OnSaved(source,
                        {eventPlayback.GetFileName(), eventPlayback.GetFileText(),
                         eventPlayback.GetBeginTime(), eventPlayback.GetEndTime()},
                        ParentWindow()))
        ShowFailure(source.strName, tr("ClippingFailed"), ParentWindow());
}

void CBaseCameraPlaybackController::OnStreamKeyNeeded()
{
    const kestro::ICamera* pCamera = AsCamera(GetElement());
    if (!pCamera || !(pCamera->GetChannelData().strStreamKey.empty() || ConfigureStreamCheck(*pCamera)))
        return;
    const std::string strGuid = pCamera->GetGuid();
    emit SignalNubraPlayException(kestro::errors::StreamKeyNeeded.first,
                                  kestro::errors::StreamKeyNeeded.second);
    emit signalInputStreamKey(strGuid, true);
}

void CBaseCameraPlaybackController::OnTimeLimitReached(const CPlaybackRemoteEvent& eventPlayback)
{
    constexpr int iLimitMinutes = 5;
    Pause(true);
    ShowInformation(QString::fromStdString(eventPlayback.GetPlaybackInfo().strName) + " " +
                        tr("Kestro_Client.35af2e5612ca495d85e468991fe1f653.msg").arg(iLimitMinutes),
                    ParentWindow());
}

void CBaseCameraPlaybackController::MarkPictureRequestTime()
{
    m_iPictureRequestMs = QDateTime::currentMSecsSinceEpoch();
}

void CBaseCameraPlaybackController::ReportPictureRequest()
{
    using Uploader = utilon::CEventUploadMgr;
    constexpr int PlaybackUsage = 26;
    if (m_iPictureRequestMs <= 0)
        return;
    const qint64 iElapsedMs = QDateTime::currentMSecsSinceEpoch() - std::exchange(m_iPictureRequestMs, 0);
    const char* szType =
        IsConsumerCloud(m_record.device) ? "CloudPlaybackGetPictureSucc" : "PlaybackGetPictureSucc";
    Uploader::uploadEvent(PlaybackUsage,
                          {{"operation_type", szType},
                           {"operation_duration", std::to_string(Uploader::getConsumptionLevel(iElapsedMs))}},
                          false);
}

} // namespace KestroPlayWindow

// Starting, steering and stopping.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Log.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"
#include "playwindow/controller/Playback/Base/BaseCameraPlaybackController.h"
#include "playwindow/controller/Playback/Base/PlaybackAbilityManager.h"
#include "playwindow/controller/Playback/Base/PlaybackThermometricData.h"
#include "playwindow/controller/Playback/Base/SingleFrame.h"

#include <QtCore/QDateTime>
#include <QtCore/QLoggingCategory>
#include <QtCore/QTimer>

#include <algorithm>

namespace KestroPlayWindow {

namespace {

using Controller = CBaseCameraPlaybackController;

Q_LOGGING_CATEGORY(playTime, "playwindow.playback.time", QtInfoMsg)

int StreamIndexOf(const kestro::CameraStreamData& stream)
{
    return stream.iPlaybackStream >= 1 && stream.iPlaybackStream <= 3 ? stream.iPlaybackStream - 1 : -1;
}

} // namespace

void CBaseCameraPlaybackController::SetSelectInfoToDraw(bool bDraw, int iSelection)
{
    m_bDrawSelection = bDraw;
    m_iSelection = iSelection;
}

Replora::PlaybackParam CBaseCameraPlaybackController::ParamFrom(std::time_t tmFrom) const
{
    Replora::PlaybackParam param;
    param.tStart = tmFrom;
    param.bSync = m_bRestricted;
    return param;
}

// A new start keeps the mask lifted only while the user still has the right to it.
bool CBaseCameraPlaybackController::StaysUnmasked()
{
    const IPlaybackMenu* pMenu = GetPlaybackMenuManager();
    if (!pMenu || pMenu->GetPrivacyState())
        return false;
    if (May(HasPrivacyPlaybackPermission))
        return true;
    ShowInMenu(&IPlaybackMenu::SetPrivacyState, true);
    return false;
}

bool CBaseCameraPlaybackController::Start(Direction direction, Replora::PlaybackParam param, bool bHostFlag)
{
    const bool bReverse = direction == Direction::Reverse;
    const bool bTurns = bReverse ? IsSequencePlaybacking() : IsReversePlaybacking();
    const auto volume = bTurns && IsOpenSound() ? std::optional(GetVolume()) : std::nullopt;
    if ((param.tStart == -1 || param.tStart == FromTheEnd) && m_record.tBrokenOff != -1)
        param.tStart = m_record.tBrokenOff;
    if (param.tStart == -1 && !bReverse)
        param.tStart = m_record.tStart;
    const bool bStarted = bReverse ? m_pPlayback->StartReversePlayback(param)
                                   : m_pPlayback->StartSequencePlayback(param, bHostFlag);
    if (bStarted)
        BeginRun(volume);
    if (bStarted && bReverse)
        CPlaybackAbilityManager::Instance()->AddReversePlayback(m_pPlayback.get(), m_record.info.strName);
    return Steered(bStarted, &Controller::PlayingPlayState);
}

// The player begins at normal speed and, unless it only turns, in silence.
void CBaseCameraPlaybackController::BeginRun(std::optional<unsigned short> volume)
{
    const std::time_t tFrom = GetOSDTime();
    m_record.run = {.bConnecting = true, .tFrom = tFrom, .volume = volume};
    m_record.tShown = tFrom;
    m_record.tBrokenOff = -1;
}

// What follows the player's answer to an order.
bool CBaseCameraPlaybackController::Steered(bool bDone, void (Controller::*pEnterState)())
{
    if (!Reported(bDone, tr("PlaybackFailed")))
        return false;
    if (pEnterState)
        (this->*pEnterState)();
    emit SignalPlayStateChanged();
    return true;
}

bool CBaseCameraPlaybackController::StartSequencePlayback(std::time_t tmFrom, bool bHostFlag)
{
    if (!GetElement() || !GetMappedValue(KeyPlayEnabled).toBool() || !May(HasPlaybackPermission))
        return false;
    if (IsAbortToPlayback() || (IsSequencePlaybacking() && !IsConvertPlaybacking()))
        return false;

    if (IsSkyglassDevice())
        m_pPlayback->setDeviceIsSkyglass(true);
    m_record.bPanoramicAbility = IsSkyglassDevice() || IsPanoramic(AsCamera(GetElement()));

    Replora::PlaybackParam param = ParamFrom(tmFrom);
    param.bPrivacy = StaysUnmasked();
    param.iStreamIndex = StreamIndexOf(m_record.stream);
    param.bSkyglass = m_record.bPanoramicAbility;
    std::ranges::copy(m_record.channel.abyPlayback, std::begin(param.abyChannel));

    if (GetPlaybackMenuManager())
        ReadSkyglassState();
    m_pPlayback->SetNubraSession(IsConsumerCloud(m_record.device) ? m_strNubraSession : std::string());
    m_pPlayback->SetSelectInfoToDraw(m_bDrawSelection, m_iSelection);
    return Start(Direction::Forward, param, bHostFlag);
}

bool CBaseCameraPlaybackController::StartReversePlayback(std::time_t tmFrom, bool bFlag)
{
    if (!GetElement() || !May(HasPlaybackPermission) || IsAbortToPlayback() || IsReversePlaybacking())
        return false;
    if (const auto* pManager = CPlaybackAbilityManager::Instance(); pManager->IsReversePlaybackFull()) {
        ShowInformation(tr("NoMoreCameraCanBeAllowedForReversePlayback") + ": " +
                            QString::fromStdString(pManager->GetReverseName()),
                        ParentWindow());
        return false;
    }
    Replora::PlaybackParam param = ParamFrom(tmFrom);
    param.bPrivacy = StaysUnmasked();
    param.bSync = false;
    param.bConvert = bFlag;
    param.iStreamIndex = StreamIndexOf(m_record.stream);
    return Start(Direction::Reverse, param);
}

bool CBaseCameraPlaybackController::StartConvertPlayback(int iResolution, int iBitRate, int iFrameRate,
                                                         std::time_t tmFrom)
{
    if (!May(HasPlaybackPermission) || !GetElement())
        return false;
    Replora::PlaybackParam param = ParamFrom(tmFrom);
    param.bPrivacy = StaysUnmasked();
    param.bConvert = true;
    param.iResolution = iResolution;
    param.iBitRate = iBitRate;
    param.iFrameRate = iFrameRate;
    return Start(Direction::Forward, param);
}

bool CBaseCameraPlaybackController::StartSequencePlaybackWithPrivacy(bool bUnmasked, std::time_t tmFrom)
{
    const bool bOnlyMasks = !bUnmasked && IsPlaybacking(); // whoever sees a picture may see less of it
    if (!GetElement() || (!bOnlyMasks && (!May(HasPlaybackPermission) || !May(HasPrivacyPlaybackPermission))))
        return false;
    Replora::PlaybackParam param = ParamFrom(tmFrom);
    param.bPrivacy = bUnmasked;
    return Start(Direction::Forward, param);
}

bool CBaseCameraPlaybackController::Pause(bool bPause)
{
    if (!IsPlaybacking() || IsFrame()) {
        LogWarning("", "CBaseCameraPlaybackController::Pause");
        return false;
    }
    return Steered(m_pPlayback->Pause(bPause),
                   bPause ? &Controller::PausedPlayState : &Controller::PlayingPlayState);
}

// The speed that the user has now will come back with the next file.
bool CBaseCameraPlaybackController::Sped(bool bDone)
{
    if (bDone)
        m_record.run.iSpeed = GetPlaybackSpeed();
    return bDone;
}

bool CBaseCameraPlaybackController::Fast()
{
    return IsPlayingNormally() && Steered(Sped(m_pPlayback->Fast()));
}

bool CBaseCameraPlaybackController::Slow()
{
    return IsPlayingNormally() && Steered(Sped(m_pPlayback->Slow()));
}

bool CBaseCameraPlaybackController::Normal()
{
    return IsPlaybacking() && Steered(Sped(m_pPlayback->Normal()), &Controller::PlayingPlayState);
}

bool CBaseCameraPlaybackController::SetPlaySpeed(int iStep)
{
    return IsPlayingNormally() && Sped(m_pPlayback->SetSpeedTo(iStep, true));
}

bool CBaseCameraPlaybackController::Frame()
{
    const FrameStep step = StepFrame(*m_pPlayback);
    return step != FrameStep::NotRunning && Steered(step == FrameStep::Done, &Controller::FramePlayState);
}

bool CBaseCameraPlaybackController::SDKFrame(std::time_t tmFrame)
{
    if (IsConsumerCloud(m_record.device) || IsAbortToPlayback() || !IsPlaybacking() || IsPause())
        return false;
    return m_pPlayback->SDKFrame(tmFrame);
}

bool CBaseCameraPlaybackController::CancelSDKFrame()
{
    return !IsSDKFrame() || m_pPlayback->CancelSDKFrame(GetOSDTime());
}

bool CBaseCameraPlaybackController::SetPlaybackTime(std::time_t tmPlay)
{
    return MaySeek(tmPlay) && Seek(tmPlay);
}

bool CBaseCameraPlaybackController::JumpTo(std::time_t tmPlay)
{
    if (!MaySeek(tmPlay))
        return false;
    // The player takes the next recording instead, however far away it is.
    if (!m_record.recorded.Reaches(tmPlay)) {
        ShowFailure(m_record.info.strName, {}, tr("TheTimeLiesOutsideThisPlayback"), ParentWindow());
        return false;
    }
    return Reported(Seek(tmPlay), tr("PlaybackFailed"));
}

bool CBaseCameraPlaybackController::MaySeek(std::time_t tmPlay)
{
    return tmPlay != -1 && IsEnable() && May(HasPlaybackPermission) && !IsAbortToPlayback();
}

bool CBaseCameraPlaybackController::Seek(std::time_t tmPlay)
{
    const bool bStarts = !IsPlaybacking();
    // Refused, whatever plays goes on, and so does its clock.
    if (!m_pPlayback->SetPlaybackTime(tmPlay, false, false))
        return false;
    if (bStarts)
        BeginRun();
    m_record.run.tFrom = m_record.tShown = GetOSDTime();
    m_pTimer->stop(); // until the player reports from the new time
    emit SignalPlayStateChanged();
    return true;
}

bool CBaseCameraPlaybackController::SetPlaybackByFile(std::uint64_t uFileId)
{
    return May(HasPlaybackPermission) && !IsAbortToPlayback() &&
           Steered(m_pPlayback->SetPlaybackByFile(uFileId, false));
}

void CBaseCameraPlaybackController::NubraPlayCallback(int iResult, int iErrorModule, int iErrorCode)
{
    m_pPlayback->NubraPlayCallback(iResult, iErrorModule, iErrorCode);
    if (iResult == 0)
        emit SignalNubraPlayException(iErrorModule, iErrorCode);
}

std::time_t CBaseCameraPlaybackController::GetShownTime() const
{
    return IsPlaybacking() ? GetOSDTime() : m_record.tShown;
}

std::time_t CBaseCameraPlaybackController::GetMeantTime(int iSeconds) const
{
    return IsSequencePlaybacking() ? m_record.run.tFrom : GetShownTime() - iSeconds / 2;
}

void CBaseCameraPlaybackController::StopPlayback()
{
    m_record.run = {};
    if (IsPlaybacking() || IsAbortToPlayback()) {
        if (IsReversePlaybacking())
            CPlaybackAbilityManager::Instance()->RemoveReversePlayback(m_pPlayback.get());
        StopPlayer();
        emit signalCloseFisheye();
    }
    if (IsThermometricShown())
        SetThermometricShown(false);
}

void CBaseCameraPlaybackController::StopPlayer()
{
    m_record.tShown = GetShownTime();
    m_pPlayback->StopPlayback(false, 4, 0, false);
    StoppedPlayState();
    emit SignalPlayStateChanged();
}

void CBaseCameraPlaybackController::GetPlaybackState(PlaybackResumeState& state) const
{
    state.bPlaying = IsPlaybacking();
    state.bRestricted = m_bRestricted;
    state.ability = GetAbilityFlags();
    if (!state.bPlaying)
        return;
    state.bReverse = IsReversePlaybacking();
    state.bPaused = IsPause();
    state.bSingleFrame = IsFrame();
    state.bClipping = IsClips();
    state.iSpeed = GetPlaybackSpeed();
    state.tPlay = GetOSDTime();
    state.bSound = IsOpenSound();
    state.uVolume = GetVolume();
    state.strCameraGuid = m_record.info.strGuid;
}

// The rest of the state follows when the player reports the start.
bool CBaseCameraPlaybackController::RestorePlaybackState(const PlaybackResumeState& state)
{
    if (!IsEnable() || !May(HasPlaybackPermission))
        return false;
    if (state.bPlaying) {
        if (IsClips())
            StopClips();
        const bool bStarted = state.bReverse ? StartReversePlayback(state.tPlay, false)
                                             : StartSequencePlayback(state.tPlay, true);
        if (SetPlaybackTime(state.tPlay) || bStarted)
            m_record.run.toRestore = state;
    } else if (IsPlaybacking() || IsAbortToPlayback()) {
        StopPlayer();
    } else if (state.bRestricted) {
        StoppedPlayState();
    }
    SetAbilityFlags(state.ability);
    return true;
}

void CBaseCameraPlaybackController::OnTimerout()
{
    if (IsClips() && !IsRecordSpaceEnough()) {
        ShowInformationAndEvent(GetNoEnoughHDDSpaceText(), ParentWindow());
        StopClips();
        return;
    }
    const std::time_t tmOSD = GetOSDTime();
    if (tmOSD == -1)
        return;
    qCDebug(playTime) << QDateTime::fromSecsSinceEpoch(tmOSD).toString("yyyy-MM-dd hh:mm:ss");
    m_record.tShown = tmOSD;
    if (!std::exchange(m_record.bTimeReported, true))
        emit SignalSetPlayTime(tmOSD);
    emit SignalUpdateOSDTime(tmOSD);
}

} // namespace KestroPlayWindow

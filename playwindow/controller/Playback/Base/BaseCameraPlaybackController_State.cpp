// Puts the controls of each state into the data mapper and the menu. A state that finds the player in another
// one changes nothing, so late notices are harmless.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/controller/Playback/Base/BaseCameraPlaybackController.h"

#include <QtCore/QTimer>
#include <QtWidgets/QMenu>

namespace KestroPlayWindow {

namespace {

using Menu = PlaybackMenuParam;

enum { NoKey = 0, NarrowStream = 8 };

struct Binding
{
    int iEnabledKey;
    int iVisibleKey;
    Menu::PlaybackActionType enEntry;
};

constexpr Binding aBindings[] = {
    {KeyBackPlayEnabled, KeyBackPlayVisible, Menu::PlaybackActionBackPlay},
    {KeyPlayEnabled, KeyPlayVisible, Menu::PlaybackActionPlay},
    {KeyPauseEnabled, KeyPauseVisible, Menu::PlaybackActionPause},
    {KeyStopEnabled, KeyStopVisible, Menu::PlaybackActionStop},
    {KeyFastEnabled, KeyFastVisible, Menu::PlaybackActionFastForward},
    {KeySlowEnabled, KeySlowVisible, Menu::PlaybackActionSlowForward},
    {KeyFrameReverseEnabled, KeyFrameReverseVisible, Menu::PlaybackActionSingleFrameReverse},
    {KeyFrameEnabled, KeyFrameVisible, Menu::PlaybackActionSingleFrame},
    {KeyTemperatureEnabled, KeyTemperatureVisible, Menu::PlaybackActionTemperatureInformation},
    {KeySoundEnabled, NoKey, Menu::PlaybackActionSound},
    {KeySpeedEnabled, NoKey, Menu::PlaybackActionNone},
    {KeyMotionEnabled, KeyMotionVisible, Menu::PlaybackActionNone},
    {KeyTraversingEnabled, KeyTraversingVisible, Menu::PlaybackActionNone},
    {KeyIntrusionEnabled, KeyIntrusionVisible, Menu::PlaybackActionNone},
    {KeyPrivacyEnabled, KeyPrivacyVisible, Menu::PlaybackActionNone},
};

QAction* ActionOf(const IPlaybackMenu* pMenu, Menu::PlaybackActionType enEntry)
{
    return pMenu && enEntry != Menu::PlaybackActionNone ? pMenu->GetAction(enEntry) : nullptr;
}

void Bind(KestroGUIToolkit::CDataObjectMapper& mapper, const IPlaybackMenu* pMenu)
{
    for (const Binding& binding : aBindings) {
        QAction* pAction = ActionOf(pMenu, binding.enEntry);
        mapper.AddMapping(binding.iEnabledKey, "enabled", pAction);
        if (binding.iVisibleKey != NoKey)
            mapper.AddMapping(binding.iVisibleKey, "visible", pAction);
    }
}

// A network store keeps no tags.
bool IsTaggable(const Replora::CPlaybackCamera& playback)
{
    const Replora::CPlaybackFile* pFile = playback.GetCurPlayFile();
    return !(pFile && pFile->GetFileType() == Replora::CPlaybackFile::NAS_CONTINUOUS &&
             playback.IsGetStreamFromNAS());
}

} // namespace

void CBaseCameraPlaybackController::AddControlKeys()
{
    Bind(*this, nullptr);
    for (const int iKey : {KeyMotionEnabled, KeyTraversingEnabled, KeyIntrusionEnabled})
        SetMappedValue(iKey, false);
}

void CBaseCameraPlaybackController::SetPlaybackMenuManager(IPlaybackMenu* pMenu)
{
    const IPlaybackMenu* pFormer = GetPlaybackMenuManager();
    if (pMenu == pFormer)
        return;
    for (const Binding& binding : aBindings)
        RemoveMapping(ActionOf(pFormer, binding.enEntry));
    m_pMenu = dynamic_cast<QObject*>(pMenu);
    Bind(*this, pMenu);
    InitPlayState();
}

void CBaseCameraPlaybackController::SetMappedStateValue(int iKey, const QVariant& vValue)
{
    if (!SetMappedValue(iKey, vValue) || iKey != KeySoundEnabled)
        return;
    CPlaybackRemoteEvent eventPlayback(CPlaybackRemoteEvent::SoundEnabled);
    eventPlayback.SetAppliedFlag(vValue.toBool());
    emit SignalPlaybackEvent(eventPlayback);
}

PlaybackFacts CBaseCameraPlaybackController::Facts() const
{
    const QAction* pSwitchCamera = ActionOf(GetPlaybackMenuManager(), Menu::PlaybackActionSwitchCamera);
    return {
        .ability = GetAbilityFlags(),
        .bRestricted = m_bRestricted,
        .bCloudDevice = IsCloudDevice(),
        .bCloudSession = IsConsumerCloud(m_record.device),
        .bNarrowStream = m_record.stream.iStreamKind == NarrowStream,
        .bPanoramic = m_record.bPanoramicAbility,
        .bAudio = IsAudioElement(),
        .bOtherCameras = pSwitchCamera && pSwitchCamera->menu() && !pSwitchCamera->menu()->isEmpty(),
        .bTaggable = IsTaggable(*m_pPlayback),
        .bEnabled = IsEnable(),
        .bPlaying = IsPlaybacking(),
        .bAborting = IsAbortToPlayback() || (IsPlaybacking() && m_record.run.bConnecting),
        .bPaused = IsPause(),
        .bSingleFrame = IsFrame(),
        .bForward = IsSequencePlaybacking(),
        .bReverse = IsReversePlaybacking(),
        .bTranscoded = IsConvertPlaybacking(),
        .bSound = IsOpenSound(),
        .iSpeed = GetPlaybackSpeed(),
    };
}

void CBaseCameraPlaybackController::Apply(const ControlChanges& changes)
{
    IPlaybackMenu* pMenu = GetPlaybackMenuManager();
    for (const ControlChange& change : changes) {
        for (const int iNumber : change.vecNumbers) {
            if (change.target == ControlChange::MapperKeys)
                SetMappedValue(iNumber, change.bValue);
            else if (pMenu && change.target == ControlChange::EntriesVisible)
                pMenu->SetActionVisible(static_cast<Menu::PlaybackActionType>(iNumber), change.bValue);
            else if (pMenu)
                pMenu->SetActionEnabled(static_cast<Menu::PlaybackActionType>(iNumber), change.bValue);
        }
    }
}

void CBaseCameraPlaybackController::ShowInMenu(void (IPlaybackMenu::*pSetState)(bool), bool bOn)
{
    if (IPlaybackMenu* pMenu = GetPlaybackMenuManager())
        (pMenu->*pSetState)(bOn);
}

void CBaseCameraPlaybackController::InitPlayState()
{
    StoppedPlayState();
    Apply(InitialControls(Facts()));
    emit SignalInitPlayState();
    emit SignalPlayStateChanged();
}

void CBaseCameraPlaybackController::ReadyPlayState()
{
    Apply(ReadyControls(Facts()));
    ShowInMenu(&IPlaybackMenu::SetPrivacyState, true);
    emit SignalReadyPlayState();
    emit SignalPlayStateChanged();
}

void CBaseCameraPlaybackController::OpeningPlayState()
{
    Apply(OpeningControls());
}

void CBaseCameraPlaybackController::PlayingPlayState()
{
    if (!IsPlaybacking())
        return;
    if (m_pPlayWindow)
        m_pPlayWindow->setUpdatesEnabled(false); // Qt would paint over the picture
    m_pTimer->start();
    if (IsThermometricShown()) {
        Apply(TemperatureControls());
        SetThermometricShown(true);
    }
    Apply(PlayingControls(Facts()));
    UpdateSoundState();
    UpdateTagState();
    emit SignalPlaySpeedChanged(GetPlaybackSpeed());
    emit signalPlayBackToolBarShow();
}

void CBaseCameraPlaybackController::PausedPlayState()
{
    if (IsPause())
        Apply(PausedControls(Facts()));
}

void CBaseCameraPlaybackController::FramePlayState()
{
    if (IsFrame())
        Apply(SingleFrameControls(Facts()));
}

void CBaseCameraPlaybackController::StoppedPlayState()
{
    if (IsPlaybacking() || IsAbortToPlayback())
        return;
    if (m_pPlayWindow)
        m_pPlayWindow->setUpdatesEnabled(true);
    CloseOtherDisplays();
    Apply(StoppedControls(Facts()));
    emit SignalPlaybackEvent(CPlaybackRemoteEvent(CPlaybackRemoteEvent::ClipStopped));
    ShowInMenu(&IPlaybackMenu::SetPrivacyState, true);
    SetMappedStateValue(KeySoundEnabled, false);
    if (IPlaybackMenu* pMenu = GetPlaybackMenuManager())
        pMenu->HideMenu();
    m_pTimer->stop();
}

void CBaseCameraPlaybackController::UpdateSpeedState()
{
    Apply(SpeedControls(Facts()));
}

void CBaseCameraPlaybackController::UpdateSoundState()
{
    SetMappedStateValue(KeySoundEnabled, OffersSound(Facts()));
}

bool CBaseCameraPlaybackController::Offers(Menu::PlaybackActionType enEntry) const
{
    return IsOfferedBy(ControlsOf(Facts()), enEntry);
}

void CBaseCameraPlaybackController::ShowControls()
{
    Apply(ControlsOf(Facts()));
    UpdateSoundState();
}

void CBaseCameraPlaybackController::UpdateTagState()
{
    Apply(TagControls(Facts()));
}

void CBaseCameraPlaybackController::SetRestrictedMode(bool bRestricted)
{
    if (std::exchange(m_bRestricted, bRestricted) == bRestricted)
        return;
    if (bRestricted)
        ApplyRestrictedState();
    else
        ReleaseRestrictedState();
    emit SignalPlayStateChanged();
}

void CBaseCameraPlaybackController::ApplyRestrictedState()
{
    Apply(RestrictedControls(Facts()));
}

void CBaseCameraPlaybackController::ReleaseRestrictedState()
{
    if (IsFrame())
        FramePlayState();
    else if (IsPause())
        PausedPlayState();
    else if (IsPlaybacking())
        PlayingPlayState();
    else if (IsAbortToPlayback())
        OpeningPlayState();
    else if (IsEnable())
        ReadyPlayState();
    else
        InitPlayState();
    Apply(UnrestrictedControls(Facts()));
}

void CBaseCameraPlaybackController::RestrictedPauseState()
{
    if (m_bRestricted)
        Apply(RestrictedPauseControls());
}

} // namespace KestroPlayWindow

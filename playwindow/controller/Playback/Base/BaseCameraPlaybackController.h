#pragma once
// Plays the recordings of one camera or audio input in a window: owns the player, keeps the menu and the
// mapped controls in step with it, captures, clips, and tells the user what goes wrong. Used on the GUI
// thread.

#include "playwindow/common/PlaybackMenu.h"
#include "playwindow/controller/Playback/Base/AbstractPlaybackController.h"
#include "playwindow/controller/Playback/Base/PlaybackClip.h"
#include "playwindow/controller/Playback/Base/PlaybackControls.h"
#include "playwindow/controller/Playback/Base/PlaybackPermission.h"
#include "playwindow/controller/Playback/Base/PlaybackRecord.h"
#include "playwindow/controller/Playback/Base/PlaybackString.h"
#include "playwindow/event/PlaybackRemoteEvent.h"

#include <KestroGUIToolkit/DataMapper.h>

#include <functional>
#include <map>
#include <memory>

class QTimer;

namespace KestroPlayWindow {

class CAbstractCameraPlaybackDelegate;
class CCustomCaptureDialog;
class CPlaybackThermometricData;

class CBaseCameraPlaybackController : public CAbstractPlaybackController,
                                      public Replora::CPlaybackObserver,
                                      public CPlaybackAbility,
                                      public CPlaybackPermission,
                                      public CPlaybackString,
                                      public KestroGUIToolkit::CDataObjectMapper
{
    Q_OBJECT

public:
    using Files = std::vector<Replora::CPlaybackFile*>;

    CBaseCameraPlaybackController(QObject* pParent, bool bHostFlag);
    ~CBaseCameraPlaybackController() override;

    int GetPort() const override;
    void RegisterDrawFun(DrawFun pfnDraw, void* pUser, unsigned uReserved) override;
    void RegisterAudioDBCBFun(AudioDBFun pfnLevel, void* pUser) override;
    bool SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom) override;

    // --- what it works with; all three are lent and may vanish ---
    virtual void SetPlaybackDelegate(CAbstractCameraPlaybackDelegate* pDelegate);
    void SetPlayWindow(QWidget* pWindow);
    void SetPlaybackMenuManager(IPlaybackMenu* pMenu); // which has its entries by now
    CAbstractCameraPlaybackDelegate* GetPlaybackDelegate() const;
    QWidget* GetPlayWindow() const;
    IPlaybackMenu* GetPlaybackMenuManager() const;
    Replora::CPlaybackCamera* GetPlaybackCamera() const { return m_pPlayback.get(); }

    // --- what it plays; element and files must live until the playback is cleared ---
    bool SetPlaybackParams(const kestro::IElement* pElement, const Files& vecFiles, bool bFlag,
                           bool bInitAbility);
    virtual void ClearPlayback();
    const kestro::IElement* GetElement() const { return m_record.pElement; }
    Replora::PlaybackCameraInfo GetElementInfo() const { return m_record.info; }
    bool IsAudioElement() const { return m_record.info.iElementType == kestro::ELEMENT_AUDIO_INPUT; }
    bool IsOperationBlocked() const { return IsAudioElement(); } // sound has no frames and no picture
    bool GetParamsFlag() const { return m_bParamsFlag; }
    std::string GetNubraSession() const { return m_strNubraSession; }
    void SetNubraSession(const std::string& strSession) { m_strNubraSession = strSession; }
    void SetSelectInfoToDraw(bool bDraw, int iSelection); // for the next forward start
    void MarkPictureRequestTime();                        // the time until the first picture is then reported

    // --- starting, steering and stopping ---
    static constexpr std::time_t FromTheEnd = 0xFFFFFFFF; // for a start backwards
    // Without a time (-1 or from the end) it goes on where it broke off, else forwards begins where the user
    // has begun it.
    void SetStartTime(std::time_t tmStart) { m_record.tStart = m_record.tShown = tmStart; }
    bool StartSequencePlayback(std::time_t tmFrom, bool bHostFlag);
    bool StartReversePlayback(std::time_t tmFrom, bool bFlag);
    bool StartConvertPlayback(int iResolution, int iBitRate, int iFrameRate, std::time_t tmFrom);
    bool StartSequencePlaybackWithPrivacy(bool bUnmasked, std::time_t tmFrom);
    bool Pause(bool bPause);
    bool Fast();
    bool Slow();
    bool Normal();
    bool SetPlaySpeed(int iStep); // 2 to this power times the normal speed; kept over file switches
    bool Frame();
    bool SDKFrame(std::time_t tmFrame);
    bool CancelSDKFrame();
    bool SetPlaybackTime(std::time_t tmPlay);
    bool JumpTo(std::time_t tmPlay); // the same for a time that the user has chosen, who is told of a refusal
    bool SetPlaybackByFile(std::uint64_t uFileId);
    void NubraPlayCallback(int iResult, int iErrorModule, int iErrorCode);
    void StopPlayback(); // keeps the files, so that it can be started again
    void GetPlaybackState(PlaybackResumeState& state) const;
    bool RestorePlaybackState(const PlaybackResumeState& state);
    void SetRestrictedMode(bool bRestricted);
    void SetMappedStateValue(int iKey, const QVariant& vValue);

    // --- the player's state ---
    std::time_t GetOSDTime() const { return m_pPlayback->GetOSDTime(); }
    std::time_t GetShownTime() const; // of the newest picture, also after the end
    // Where so many seconds begin that the user means: what plays forwards counts from its start or the last
    // jump on, any other picture stands in their middle.
    std::time_t GetMeantTime(int iSeconds) const;
    int GetPlaybackSpeed() const { return m_pPlayback->GetPlaybackSpeed(); }
    unsigned short GetVolume() const { return m_pPlayback->GetVolume(); }
    int GetStreamHandle() const { return m_pPlayback->GetStreamHandle(); }
    bool Offers(PlaybackMenuParam::PlaybackActionType enEntry) const; // for bars without the menu's entries
    bool IsPlaybacking() const { return m_pPlayback->IsPlaybacking(); }
    bool IsPause() const { return m_pPlayback->IsPause(); }
    bool IsFrame() const { return m_pPlayback->IsFrame(); }
    bool IsReversePlaybacking() const { return m_pPlayback->IsReversePlaybacking(); }
    bool IsSequencePlaybacking() const { return m_pPlayback->IsSequencePlaybacking(); }
    bool IsAbortToPlayback() const { return m_pPlayback->IsAbortToPlayback(); }
    bool IsClips() const { return m_pPlayback->IsClips(); }
    bool IsConvertPlaybacking() const { return m_pPlayback->IsConvertPlaybacking(); }
    bool IsOpenSound() const { return m_pPlayback->IsOpenSound(); }
    bool IsEnable() const { return m_pPlayback->IsEnable(); }
    bool IsPlayingNormally() const { return IsPlaybacking() && !IsPause() && !IsFrame(); }
    bool IsSoundEnabled() const { return GetMappedValue(KeySoundEnabled).toBool(); }

    // --- snapshots, clips and sound; messages go to the given window, else to the controller's ---
    bool Capture(bool bShow, QWidget* pParent = nullptr);
    bool CaptureByType(const Avlume::SnapshotType& type, bool bShow, QWidget* pParent = nullptr);
    bool CustomNameCapture(QWidget* pParent = nullptr); // always false: the dialog decides
    std::string GetLastSnapshotPath() const;            // UTF-8
    bool StartClips();
    void StopClips();
    bool OpenSound();
    void CloseSound();
    bool SetVolume(unsigned short uVolume);

    // --- the picture ---
    bool GetPictureSize(unsigned& uWidth, unsigned& uHeight);
    void RefreshPlay() { m_pPlayback->RefreshPlay(); }
    void SetThermometricShown(bool bShow);
    bool IsThermometricShown() const { return m_record.bThermometricShown; }
    CPlaybackThermometricData* GetThermometricData() const { return m_pThermometricData.get(); }
    void GetRealRects(QMap<int, QPolygon>& mapRects) const; // left as it is while there are none
    bool GetTemperatureData(Avlume::TemperatureData& data, int iWidth, int iHeight, float fX, float fY);
    bool IsSkyglassDevice() const;
    bool SetSkyglassPlaybackParam(const kestro::ICamera::SkyglassPlayBackStruct& struParam);
    void SetSkyglassState(int iState); // -1: as the camera has kept it
    bool GetPanoramicState() const { return m_record.bPanoramicState; }
    bool DisplayOnAnotherWindow(int iIndex, QWidget* pWindow);
    void CloseOtherDisplays();

    // Puts menu and keys as the present state has them, whatever others have made of them.
    void ShowControls();

    // --- handed on to the player as they are ---
    bool SetSmartPlayControl(const Files& vecFiles) { return m_pPlayback->SetSmartPlayControl(vecFiles); }
    bool SetSmartPlayControlMode(bool bOn) { return m_pPlayback->SetSmartPlayControlMode(bOn); }
    bool SetSmartPlayControlSpeed(int iSmart, int iOther)
    {
        return m_pPlayback->SetSmartPlayControlSpeed(iSmart, iOther);
    }
    void CancelSmartPlayControl() { m_pPlayback->CancelSmartPlayControl(); }
    void SetPlaySmartFileIndex(std::uint64_t uIndex) { m_pPlayback->SetPlaySmartFileIndex(uIndex); }
    void ClearAllBuffer() { m_pPlayback->ClearAllBuffer(); }
    void ClearFiles() { m_pPlayback->ClearFiles(); }
    void ClearPlaybackCamera() { m_pPlayback->ClearPlaybackCamera(); }
    void SetPlaybackCamera(const kestro::IElement* pElement) { m_pPlayback->SetPlaybackCamera(pElement); }
    bool GetPTZInfo(Avlume::PTZInfo& info) { return m_pPlayback->GetPTZInfo(info); }
    bool IsSDKFrame() const { return m_pPlayback->IsSDKFrame(); }
    bool IsWaitingWhenNoFile() const { return m_pPlayback->IsWaitingWhenNoFile(); }
    bool Rotate(int iRotation) { return m_pPlayback->Rotate(iRotation); }
    void SetFrameStatus(bool bFrame) { m_pPlayback->SetFrameStatus(bFrame); }
    bool RegisterDecodeCallBackExMendFun(Replora::CBasePlayback::DecodeFun pfnDecoded, void* pUser)
    {
        return m_pPlayback->RegisterDecodeCallBackExMendFun(pfnDecoded, pUser);
    }

    // Called by the player on a thread of its own.
    void UpdatePlayback(const Replora::CPlaybackObserver::Param& param) override;

signals:
    void SignalInitPlayState();
    void SignalReadyPlayState();
    void SignalPlaybackStarted();
    void SignalSwitchFile();
    void SignalPlaybackStopped();
    void SignalUpdateOSDTime(time_t tmOSD);
    void SignalSetPlayTime(time_t tmPlay);
    void SignalPlaySpeedChanged(int iSpeed);
    void SignalSyncPause();
    void SignalCancelPause();
    void SignalRecordChanged(bool bRecord);
    void SignalPictureSizeChanged();
    void SignalPlayStateChanged();
    void SignalAboutToClear(const std::string& strCameraGuid);
    void SignalSkyglassStateChanged(bool bState);
    void signalSkyglassStateFromDev(bool bState);
    void SignalNubraPlayException(int iErrorModule, int iErrorCode);
    void SignalNubraStreamKeyInput();
    void signalNeedInputStreamKey();
    void signalInputStreamKey(const std::string& strCameraGuid, bool bOfCamera);
    void signalFishEyeTriggered();
    void signalCloseFisheye();
    void signalRefreshFisheye();
    void signalPlaybackException(int iErrorModule, int iErrorCode);
    void signalStateAnalyzeResult(QByteArray byteAnalyzeResult);
    void signalPlayBackToolBarShow();
    void SignalParamChanged();
    void SignalPlaybackEvent(const KestroPlayWindow::CPlaybackRemoteEvent& eventPlayback);

protected:
    // Asks the camera's device in the background what it can do, and then goes on, unless the playback is
    // cleared before. Goes on at once with what is no camera.
    void LearnAbilities(const kestro::IElement* pElement, std::function<void()> fnGoOn);

public slots:
    void OnDrawDigitalZoom(const QVector<Avlume::Sharp>& vsSharp);

private slots:
    void OnPlaybackEvent(const KestroPlayWindow::CPlaybackRemoteEvent& eventPlayback);
    void OnTimerout();

public slots:
    void OnRealRects(const QMap<int, QPolygon>& vcPolygons);

private:
    enum class Direction { Forward, Reverse };
    using PermissionCheck = bool (*)(const std::string&, QWidget*, bool);

    QWidget* ParentWindow(QWidget* pAsking = nullptr);
    bool May(PermissionCheck check, QWidget* pAsking = nullptr);
    bool Reported(bool bDone, const QString& strFailure, QWidget* pAsking = nullptr);

    Replora::PlaybackParam ParamFrom(std::time_t tmFrom) const;
    bool StaysUnmasked();
    bool Start(Direction direction, Replora::PlaybackParam param, bool bHostFlag = true);
    bool Steered(bool bDone, void (CBaseCameraPlaybackController::*pEnterState)() = nullptr);
    void BeginRun(std::optional<unsigned short> volume = {});
    bool Sped(bool bDone);
    bool MaySeek(std::time_t tmPlay);
    bool Seek(std::time_t tmPlay);
    void StopPlayer();

    bool WriteSnapshot(const std::function<bool()>& fnWrite, bool bShow, QWidget* pParent);
    bool TakeSnapshot(const std::function<bool()>& fnWrite, bool bShow, QWidget* pParent);
    void RegisterPicture(const std::string& strPath);
    void ReadSkyglassState();

    void OnConnecting(const CPlaybackRemoteEvent& eventPlayback);
    void OnStarted();
    void OnFileSwitched();
    void OnFailed(const CPlaybackRemoteEvent& eventPlayback);
    void OnEnded(const CPlaybackRemoteEvent& eventPlayback);
    void OnClipSaved(const CPlaybackRemoteEvent& eventPlayback);
    void OnStreamKeyNeeded();
    void OnTimeLimitReached(const CPlaybackRemoteEvent& eventPlayback);
    void ShowInMenu(void (IPlaybackMenu::*pSetState)(bool), bool bOn);
    void FinishRestoring(const PlaybackResumeState& state, unsigned uPauseDelayMs);
    void ResumeSound(unsigned short uVolume);
    void LogPlayback(const CPlaybackRemoteEvent& eventPlayback);
    void ReportPictureRequest();

    void AddControlKeys();
    PlaybackFacts Facts() const;
    void Apply(const ControlChanges& changes);
    void InitPlayState();
    void ReadyPlayState();
    void OpeningPlayState();
    void PlayingPlayState();
    void PausedPlayState();
    void FramePlayState();
    void StoppedPlayState();
    void UpdateSpeedState();
    void UpdateSoundState();
    void UpdateTagState();
    void ApplyRestrictedState();
    void ReleaseRestrictedState();
    void RestrictedPauseState();

    const std::unique_ptr<CPlaybackThermometricData> m_pThermometricData; // outlives the player that feeds it
    const std::unique_ptr<Replora::CPlaybackCamera> m_pPlayback;
    QTimer* const m_pTimer;
    QPointer<CAbstractCameraPlaybackDelegate> m_pDelegate;
    QPointer<QWidget> m_pPlayWindow;
    QPointer<QObject> m_pMenu; // an IPlaybackMenu
    QPointer<CCustomCaptureDialog> m_pCaptureDlg;
    std::map<int, QPointer<QWidget>> m_mapOtherDisplays;

    std::shared_ptr<CPlaybackAbility> m_pAsked; // until its device has answered
    PlaybackRecord m_record; // replaced only while the player is stopped: its threads read the log
    bool m_bParamsFlag = false;
    std::string m_strNubraSession;
    bool m_bDrawSelection = false;
    int m_iSelection = -1;

    bool m_bRestricted = false;
    bool m_bErrorsSilenced = false;
    qint64 m_iPictureRequestMs = 0;
    CPlaybackClip m_clip;
    bool m_bClosing = false;
};

} // namespace KestroPlayWindow

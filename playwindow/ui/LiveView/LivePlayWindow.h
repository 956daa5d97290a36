#pragma once
// What every live play window is: one camera's picture with its menu, title, state icons, bottom bar and
// what the user does on the picture. Its subjects stand in cell/, overlay/, toolbar/, menu/ and onscreen/ and
// own their state; the window joins them, and its slots forward.

#include "playwindow/common/PlaybackMenuParam.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "playwindow/ui/LiveView/door/LinkageAccessPoint.h"
#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"
#include "playwindow/ui/LiveView/thermometry/LiveManualThermometry.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"

#include <orbiscope/Records.h>

#include <QtCore/QPointer>
#include <QtCore/QTimer>
#include <QtWidgets/QFrame>

#include <memory>
#include <optional>

class CLiveViewPlaybackPlugin;
class COnScreenPtzController;
class QDrag;
class QLabel;
class QPushButton;
struct SkyglassTransformParam;

namespace KestroPlayWindow {
class CCellDoors;
class CCellOverlays;
class CCellPlayback;
class CInstantPlaybackDisplayWnd;
class CPlaybackMenuManager;
class CFisheyeExpansion;
class CPTZHead;
class CSkyglassView;
class CStreamPlayStateBarSupportTimeSlider;
struct ToolBarAbility;
class ThermometryView;
} // namespace KestroPlayWindow

class CLivePlayWindow : public QFrame
{
    Q_OBJECT
public:
    enum ScaleType { ScaleFill = 0, Scale4To3 = 1, Scale16To9 = 2, ScaleOfPicture = 3 };

    ~CLivePlayWindow() override;

    // Stops what plays, then asks for the right to see the camera. False: nothing plays; the user knows why.
    virtual bool StartLiveView(const std::string& strCameraGuid, int iStreamType, bool bFlag);
    virtual void StopLiveView();
    // Shows the cameras that the user may see in turn, each for the given seconds.
    bool StartCycle(const std::vector<std::string>& vecCameraGuid, const std::vector<int>& vecStreamType,
                    int iCycleTime);
    void StopCycle();
    void OnCameraRemoved(const std::string& strCameraGuid);
    void StopAllPlay();
    void StopPreviewAndPlayback();
    void GotoLiveView(bool bStopPlayback); // shows the live picture's place, whatever plays there
    int ClearPlugins();                    // for an owner whose plug-ins go before the window; always 0

    // Instant playback: the camera's recordings take the live picture's place as soon as they play.
    void StartInstantPlayback(kestro::ICamera* pCamera, int iSeconds);
    void StartInstantPlaybackAt(kestro::ICamera* pCamera, int iSeconds, const QDateTime& dtTime);
    bool SwitchToPlayback(); // as far back as last time; true: the search runs
    bool StartPlayback();
    void ExitInstantPlayback();
    virtual void OnPlaybackElementRemoved(const std::string& strGuid); // for a cell that does not preview it
    virtual bool HandlePlaybackToolBarAction(int iAction);             // false: that failed
    void UpdatePlaybackSpeed();
    int GetPlaybackOffset() const; // seconds from the plug-in's time to the first picture: 0 or less
    void DownloadPlaybackRecord(const std::string& strComponent); // as many seconds of what is shown
    bool IsSequencePlaybacking() const;
    bool IsLiveViewShown() const; // its place, whatever plays there
    KestroPlayWindow::CInstantPlaybackDisplayWnd*
    GetInstantPlaybackWnd() const; // null without instant playback

    // What the preview's reports do.
    void SetLiveViewStartState(kestro::ICamera* pCamera);
    virtual void SetLiveViewStopState(kestro::ICamera* pCamera);
    void SetRecordState(kestro::ICamera* pCamera);
    void RefreshManualThermometry(kestro::ICamera* pCamera);
    void ShowLiveStreamInfo(kestro::ICamera* pCamera, const CLiveViewEvent::StreamInfo* pStreamInfo);
    void ShowStreamKeyWindow(bool bShow, kestro::ICamera* pCamera);
    void ShowReplayPrompt(kestro::ICamera* pCamera);
    void ShowCenterPlayButton(); // in place of what plays
    void ShowEventTip(const QString& strText);
    void UpdateTitleName();
    enum { PatternRecording = 1 };
    static void processPTZOpt(kestro::ICamera* pCamera, int iOption); // ends what the option names
    static bool IsPairMatched(int iErrorModule, int iErrorCode);      // the stream needs its key

    // Starts the device's talk together with its audio detection, or ends both.
    void StartTwoWayAudio(unsigned uVoiceChannel = 1);
    bool StopAnyVoiceTalk();    // of whichever window; this one may be gone afterwards
    bool StopCameraVoiceTalk(); // false: no camera is previewed
    void UpdateAudioChannelCount();

    // Ask the owner for a page about the previewed camera.
    void ShowStreamState() { EmitWithCamera(&CLivePlayWindow::SignalShowStreamState); }
    void ShowStreamConfig() { EmitWithCamera(&CLivePlayWindow::SignalShowStreamConfig); }
    void ShowStreamVCAConfig() { EmitWithCamera(&CLivePlayWindow::SignalShowStreamVCAConfig); }
    void ShowProxyWebConfig() { EmitWithCamera(&CLivePlayWindow::SignalProxyWebConfig); }
    void ShowMoreRemConfig() { EmitWithCamera(&CLivePlayWindow::SignalMoreRemConfig); }
    void CheckTime() { EmitWithCamera(&CLivePlayWindow::signalCheckTime); }

    // Takes a snapshot or switches the recording, as their entries do. 0: that failed.
    int DoLiveViewAction(int iActionType);
    virtual void CloseLiveSound() { m_pLiveViewController->CloseSound(); }
    void ClearAllBuffer() { m_pLiveViewController->ClearAllBuffer(); }
    bool RegisterDrawFun(Livora::CBasePreview::DrawFun pfnDraw, void* pUser);
    bool IsSupport3DPTZ(KB3DPTZCONTROL* pControl, bool bStop);
    void ShowLinkage(); // of the dome, also after a change of the right

    // Cameras whose picture is more than a picture.
    bool SetSkyglassParam(int iCommand, void* pParam);
    void ExitSkyglassMode();
    void SkyglassRotate(const SkyglassTransformParam& struMove);
    bool GetZeroChannelZoomState() const { return m_pLiveViewController->GetZeroChannelZoomState(); }
    bool IsZeroChannelZoomAllowed() const { return m_pLiveViewController->IsZeroChannelZoomAllowed(); }
    virtual void UpdateMenuByDeviceType();

    // Doors, locks and the alarm lamp. All wait for the device and tell the user what came of it.
    enum EnumOtherStatus { ElectricLockStatus = 0, AlarmLampStatus = 1 };
    virtual void UnlockDoor(int iLock, int iCommand);
    void SetElectricLock(bool bOpen);
    void SetAlarmLampState(bool bOn);
    bool GetOtherStatus(long lUserID, EnumOtherStatus enumStatus, bool& bStatus) const;
    static bool IsStateBarAlarm(kestro::Alarm::AlarmType enumAlarmType);
    KestroPlayWindow::ToolBarAbility GetToolBarAbility() const; // for an owner who wants the extended buttons

    void CreateMenus(); // only the first call does
    void ResetRemoteConfigMenu();
    void SetInstantPlaybackText(const QString& strText)
    {
        m_pLiveViewMenuMgr->SetInstantPlaybackText(strText);
    }
    void UpdateToolbarConfig();
    bool CanShowToolBar() const;
    void UpdateCloseButton(bool bHover);
    void DisableCloseBtn();
    bool IsStreamKeyWindowHidden() const;

    // The proportions that the scale type asks for; -1 where the picture fills the cell.
    void GetPictureRatio(int* pLiveW, int* pLiveH, int* pPlaybackW, int* pPlaybackH) const;
    static void CalcFitSize(int iRatioW, int iRatioH, int iAvailW, int iAvailH, int* pW, int* pH);
    QRect GetVideoRect() const;
    QRect GetVideoRectAboveToolBar() const;
    void UpdateVideoLayout(bool bLive = true, bool bPlayback = true);
    void UpdateOnScreenGeometry();

    void SetScaleType(int iScaleType);
    void SetShowToolBar(bool bShow);
    void SetSelected(bool bSelected);
    bool IsSelected() const { return m_bSelected; }
    // A null panel changes nothing.
    void SetPTZControlWnd(CPTZControlWnd* pPTZControlWnd);

    void SetDragGroupId(qint64 llDragGroupId) { m_llDragGroupId = llDragGroupId; }
    void SetWindowIndex(int iWindowIndex) { m_iWindowIndex = iWindowIndex; }
    void SetDragSources(const QList<QObject*>& listDragSources) { m_listDragSources = listDragSources; }
    bool IsAcceptedDragSource(QObject* pSource) const;
    virtual void SetCustomAction(QAction* pAction);

    // The window's parts, for an owner who adds to them or hears them. They live as long as it does.
    CLiveViewMenuMgr& LiveMenu() const { return *m_pLiveViewMenuMgr; }
    KestroPlayWindow::CPlaybackMenuManager& PlaybackMenu() const;
    KestroPlayWindow::CStreamPlayStateBarSupportTimeSlider& BottomBar() const;
    bool IsMessageShown() const;
    void SetEmptyText(const QString& strText); // where no picture is

    kestro::ICamera* GetPreviewCamera() const; // null when nothing is previewed
    kestro::ICamera* GetShownCamera() const;   // null while it waits behind another element's recordings
    std::string GetWaitingCameraGuid() const;  // of the one that the centre play button starts again, or none
    bool IsLiveViewWorking() const;            // also while a lost stream is being fetched again
    bool IsPreviewing() const;                 // with a picture
    bool MaySteer() const;                     // the camera, by this picture; says nothing without the right
    bool IsFishEyeExpanded() const;
    CLiveManualThermometryData* GetManualThermometryData() const;
    void SetManualThermometryData(CLiveManualThermometryData* pData); // lent; null: the window's own
    std::string GetNubraSession() const;
    void GetICameraQue(std::vector<kestro::ICamera*>& vecCameras) const; // those shown in turn
    std::string GetFirstCycleCameraText() const;

    // Owners may change these after construction.
    QPushButton* m_pCloseBtn = nullptr;
    bool m_bEnableDrag = true;
    bool m_bReturnToLiveView = true; // when a playback fails, and when the live view starts or stops
    bool m_bSyncBallLinkage = true;
    CLiveViewController* m_pLiveViewController = nullptr;
    COnScreenPtzController* m_pOnScreenPtzController = nullptr;

signals:
    void SignalOpenManualTrack(bool bOpened);
    void SignalPlayWindowSelected();
    void SignalPlayTypeChanged(bool bPlayback);
    void SignalExchangePlayWindow(int iPlayWindowFrom, int iPlayWindowTo);
    void SignalDropEvent(QDropEvent* pEvent);
    void SignalUpdateLiveViewState(CLiveViewEvent eventLiveView);
    void SignalUpdateSingalCycleState(CLiveViewController::CycleState enumCycleState);
    void SignalUpdatePlaybackSoundState();
    void SignalToolBarAbilityChanged(); // since the start: locks and doors are found in the background
    void SignalLiveViewPlayWindowDoubleClick(int iClickX, int iClickY, bool bZeroChannelDisplayCtrl);
    // Of the camera that plays, beginning with those that stand when it starts. A cell shows none itself.
    void SignalCameraAlarmChanged(kestro::Alarm::AlarmType enumAlarmType, QString strAlarmName, bool bStart);
    void SignalShowStreamState(std::string strCameraGuid);
    void SignalShowStreamConfig(std::string strCameraGuid);
    void SignalProxyWebConfig(std::string strCameraGuid);
    void SignalMoreRemConfig(std::string strCameraGuid);
    void SignalShowStreamVCAConfig(std::string strCameraGuid);
    void SignalFishEyeSoftSnapshot();
    void SignalShowData(QPoint& pt);
    void SignalUnlockDoor(std::string strCameraGuid);
    void SignalRecordFinishFileState();
    void SignalPlayClosedByBtn();
    void signalEmailSnapshot();
    void signalPlayEmailSnapshot();
    void signalCheckTime(std::string strCameraGuid);
    void signalBtnToPlay();
    void signalCycle();
    void signalCyclePre();
    void signalCycleNext();
    void signalCycleTime();
    void signalCycleTimePre();
    void signalCycleTimeNext();
    void signalIsCycle(bool& bCycle);
    void signalSetFisheyeInfo(orbiscope::FisheyeStateInfo& struFisheye);
    void signalGetFisheyeInfo(orbiscope::FisheyeStateInfo& struFisheye);
    void signalGetMaximized(bool* pbFullScreen, bool* pbOnePicture);
    void signalPlaybackResult(bool bSucceed);
    void signalPlayResult(bool bSucceed);

public slots:
    virtual void OnLiveViewActionTriggered(CLiveViewMenuMgr::LiveViewActionType enumActionType,
                                           int iRelayTime, uint iVoiceChannel);
    void OnLiveViewCheckActionTriggered(CLiveViewMenuMgr::CheckActionType enumCheckActionType, bool bChecked);
    void onDetectorSilence();
    virtual void OnShowMenu(const QPoint& ptShow);
    void OnToolBarButtonPressed();
    void onStreamTypeActionTriggered(CLiveViewMenuMgr::CheckActionType enumActionType);
    void onNubraContinuePlay();
    void OnStreamKeyCorrect();

    void OnLiveViewActionToggled(CLiveViewMenuMgr::LiveViewActionType enumActionType, bool bToggle);
    virtual void OnDoorActionTriggered(CLiveViewMenuMgr::LiveViewActionType enumActionType);
    void OnBtnDoorActionBtnClicked(KestroPlayWindow::CLinkageAccessPoint::DoorActionType enumDoorActionType);
    void OnGetOtherStatus();
    void OnUpdateAlarmState(kestro::StrGUID guidAlarmChannel, std::string strAlarmPID,
                            kestro::Alarm::AlarmType enumAlarmType, bool bStart, QString strAlarmName);

    void OnCloseBtnClicked();
    void onResizeTitle();
    void OnChangedToolBarHeight(int iChangedHeight);
    void OnChangedCustomPlayWindowToolBar(const ToolbarStruct& struToolbar);

    void OnUpdateLiveViewState(const CLiveViewEvent& eventLiveView);
    void OnUpdateVoiceTalkState(bool bTalk);
    virtual void OnShowErrorInfo(int iFirstErrorCode, int iSecondErrorCode);
    void OnShowErrorString(const QString& strErrorInfo, const QString& strObjectName,
                           const QString& strUnitInfo);

    void OnCloseShow();
    void OnRealRects(const QMap<int, QPolygon>& vcPolygons);
    void OnManualTherData(float fStartX, float fStartY, float fEndX, float fEndY, int iType);
    void
    OnManualThermometryRects(const QMap<int, CLiveManualThermometryData::LiveManualStruct>& mapLiveManual);
    void OnManualThermometryData(const vector<ARVEX_SDK_MANUAL_THERMOMETRY>& vcManualThermometryData);
    bool DeleteManualTherData(kestro::ICamera* pCamera, ARVEX_SDK_MANUAL_THERMOMETRY& struLiveManual);

    void OnPlaybackMenu(const KestroPlayWindow::PlaybackMenuParam& struPlaybackMenuParam);
    void OnPlaybackStarted();
    void OnPlaybackStopped();
    void OnPlaybackFailed();
    void OnPlaybackSoundOpened(bool bOpened);
    void OnPlaybackSoundValueChanged(uint) { emit SignalUpdatePlaybackSoundState(); }
    virtual void OnPlaybackRecord(bool bRecord);
    void OnPlaybackSpeedChanged(int) { UpdatePlaybackSpeed(); }
    void OnPlaybackResolutionChanged() { UpdateVideoLayout(false, true); }
    void onShowPlayBackStreamInfo(const QByteArray& byteAnalyzeResult);
    void onPlaybckInputStreamKey(const std::string& strCameraGuid, bool bNeeded);

    void OnPtzControl(CPTZControlWnd::PtzControlType enumCommand, bool bStop, bool bNeedJudge3DPTZAbility);
    void OnEZoomControl(float fLefPer, float fTopPer, float fRightPer, float fBottomPer);
    void On3DPositionControl(int iXStart, int iYStart, int iXEnd, int iYEnd);
    void OnRegionalExposurePositionControl(int iXStart, int iYStart, int iXEnd, int iYEnd);
    void OnRegionalFocusPositionControl(int iXStart, int iYStart, int iXEnd, int iYEnd);
    void OnManualTrackControl(float fStartX, float fStartY, float fEndX, float fEndY);
    void onManualPersonTrackControl(float fStartX, float fStartY, float fEndX, float fEndY);
    void OnBallLinkageControl(float fStartX, float fStartY, float fEndX, float fEndY, int iType);
    void OnRestoreMouseCursor();

    void OnSkyglassControl(int iCommand, int iSpeed);
    void OnSkyglassControlStop();
    void OnSkyglassSkyglassAutoScan(int iSpeed);
    void OnTimerAutoScan();
    void OnTimerPTZControl();

    void onShowFisheye();
    void onCloseFisheye();
    void onRefreshFisheye();
    void onFisheyeModeBtnClicked();
    void onHideFisheyeMode();
    void onDeviceMountTypeChanged(orbiscope::MountType::Type enumType);
    void onFisheyeFullScreen();
    void onFisheyeSnapshot();
    void onFishEyePtzControl(int iCommand, int iSpeed);
    void onFishEyePTZ();
    void onFishEyePtzStop();
    void onFishEyePtzAutoScan(int iSpeed);
    void onFishEyeCallPreset(int iPresetIdx);
    void onFishEyeSetPreset(int iPresetIdx);
    void onFishEyeRunPratrol();
    void onFishEyeStopPratrol();
    void onFishRestorePTZ();

protected:
    // What sets one kind of window apart in names, numbers and switches.
    struct Traits
    {
        const QMetaObject& windowClass; // names the window in drags, style sheets, logs and translations
        int iBarInset = 1;              // from the upper and the lower edge
        int iWheelZoomMs = 100;         // how long a step of the wheel zooms
        bool bChecksRights = true;      // before live view and playback start
        bool bAsksDevicesOnPress = true;
        bool bRefreshesOnPaint = true;
        bool bPlaybackHidesStreamKey = true;
        bool bDragsOtherPlay = false;
        bool bTakesLinkageOver = true; // from other windows of the camera
    };

    // Its menus offer the listed entries.
    CLivePlayWindow(const Traits& traits,
                    const QList<CLiveViewMenuMgr::LiveViewActionType>& listLiveViewActions,
                    const QList<KestroPlayWindow::PlaybackMenuParam::PlaybackActionType>& listPlaybackActions,
                    CLiveViewControllerPlugin* pLiveViewPlugin, CLiveViewPlaybackPlugin* pPlaybackPlugin,
                    QWidget* pParent, bool bSupportInstantPlayback, int iWindowType);

    // In the context of the derived class; a plain tr would take this one's.
    QString Tr(const char* szKey) const { return m_traits.windowClass.tr(szKey, nullptr); }

    // A derived window may play something else in the camera's place. It never plays both.
    virtual bool IsOtherPlaying() const { return false; }
    virtual void StopOtherPlay() {} // before a camera or its recordings start, and when all play ends
    virtual QSize OtherPictureSize() const { return {}; } // invalid: unknown
    virtual void ShowLiveToolBar();

    // Steps that a kind of window may do otherwise.
    virtual void UpdateMenuEntries();
    void OnBallLinkActionTriggered(CLiveViewMenuMgr::BallLinkActionType enumActionType);
    void UpdateBallLinkageState();
    virtual void OnCameraEvent(kestro::ICamera& /*camera*/, int /*iType*/) {} // after the window's own work
    virtual void OnStreamTypeSaved(const kestro::ICamera& camera);
    virtual void ShowTitleOf(const kestro::IElement& element);
    // Invalid: the computer's clock will do. Nothing: no playback shall start, and the window may be gone.
    virtual std::optional<QDateTime> ReadDeviceClock(const kestro::ICamera& camera);

    KestroPlayWindow::CCellOverlays& Overlays() const { return *m_pOverlays; }
    KestroPlayWindow::CCellPlayback& Playback() const { return *m_pPlayback; }
    KestroPlayWindow::CCellDoors& Doors() const { return *m_pDoors; }
    QLabel& VideoSurface() const { return *m_pLiveViewWindow; }
    CLiveViewControllerPlugin* LiveViewPlugin() const { return m_pLiveViewPlugin; } // may be null
    void ClearEventTip();
    virtual void UpdateHoverControls();
    void SetToolBarType(int iType);
    void LeaveOnScreenMode();
    bool IsSteeredByPanel() const;
    kestro::ICamera* CameraToPlayBack() const; // null: there is none
    void CloseMenus();                         // which are about the picture that goes

    bool event(QEvent* pEvent) override;
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseMoveEvent(QMouseEvent* pEvent) override;
    void mouseReleaseEvent(QMouseEvent* pEvent) override;
    void mouseDoubleClickEvent(QMouseEvent* pEvent) override;
    void wheelEvent(QWheelEvent* pEvent) override;
    void resizeEvent(QResizeEvent* pEvent) override;
    void paintEvent(QPaintEvent* pEvent) override;
    void dragEnterEvent(QDragEnterEvent* pEvent) override;
    void dragMoveEvent(QDragMoveEvent* pEvent) override;
    void dropEvent(QDropEvent* pEvent) override;

private:
    void OnMouseGone();

    void ConnectMenu();
    void ConnectController();
    void CreateThermometry();
    void ConnectManualThermometry();
    void ConnectOnScreenController();

    void ConnectPlayback();
    bool PlayRecordings(kestro::ICamera& camera, time_t tmBegin, time_t tmEnd, time_t tmPosition);
    void RestartPlayback();
    void EndPlayback();
    void LeaveEndedPlayback();
    bool HasPlaybackButtons() const;
    void ShowPlaybackMenu(const QPoint& ptShow);
    void ShowSoundState();

    void CreateDoors();
    void UpdateDoorEntries();
    void ReportStandingAlarms(kestro::ICamera* pCamera);
    void CloseIfChannelHasGone(kestro::ICamera& camera); // from the site, while the cell still shows it
    void ShowStreamError(kestro::ICamera& camera, const CLiveViewEvent& eventLiveView);
    bool IsStoredStreamKeyRight(kestro::ICamera& camera);
    void ToggleOnScreenMode(int iMode);
    bool ShowExhaustGas(bool bShow);
    void ShowRefusal(CLiveViewMenuMgr::LiveViewActionType enumActionType);
    bool ShowFireSource(CLiveViewMenuMgr::CheckActionType enumCheckActionType, bool bShow);
    bool CanSteer() const;
    CPTZControlWnd* PanelToSteer();
    std::shared_ptr<KestroPlayWindow::CPTZHead> LinkableHead() const;
    void FollowLinkage();

    // The panoramic view and the fisheye expansion.
    void CreateViews();
    void DestroyViews();
    // While its stream still plays: ends the views in it, and all that the user does with its camera here.
    void LeavePicture();
    void EndPatternRecording();
    void CloseViewsOfEndedStream();
    void HaltViewsOfLostStream();
    void SteerViewsBy(CPTZControlWnd* pPanel);
    void SelectViews(bool bSelected);
    void OnSkyglassScanEnded();

    void PtzCommand(CPTZControlWnd::PtzControlType enCommand, bool bStop,
                    bool bNeedJudge3DPTZAbility = false);
    QWidget* PressHolder(); // the widget for which a press is held
    void CancelPress();
    void EndMouseWork();
    bool TurnWheel(const QWheelEvent& event); // false: it does nothing here
    void WheelPtzZoom(bool bIn);
    void OnWheelTimer();
    void EndWheelZoom();
    void StartDrag();
    QByteArray DragProperty() const;
    void SetCursorIfNew(const QCursor& cursor);
    void EmitWithCamera(void (CLivePlayWindow::*pfnSignal)(std::string));

    const Traits m_traits;
    CLiveViewControllerPlugin* m_pLiveViewPlugin;
    const QList<CLiveViewMenuMgr::LiveViewActionType> m_listLiveViewActions;
    CLiveViewMenuMgr* m_pLiveViewMenuMgr = nullptr;
    QLabel* m_pLiveViewWindow = nullptr; // the picture's place: the decoder draws into its native window
    std::unique_ptr<KestroPlayWindow::CCellPlayback> m_pPlayback;
    std::unique_ptr<KestroPlayWindow::CCellOverlays> m_pOverlays;
    std::unique_ptr<KestroPlayWindow::ThermometryView> m_pThermometry;
    QPointer<CPTZControlWnd> m_pPTZControlWnd;
    KestroPlayWindow::CCellDoors* m_pDoors = nullptr;
    std::unique_ptr<KestroPlayWindow::CSkyglassView> m_pSkyglassView;
    std::unique_ptr<KestroPlayWindow::CFisheyeExpansion> m_pFisheye;

    const int m_iWindowType;
    int m_iScaleType = ScaleFill;
    int m_iStreamType = 0;                // of the last start
    std::string m_strReplayCameraGuid;    // what the centre play button starts again
    std::string m_strStreamKeyCameraGuid; // whose key was asked for last
    std::string m_strLastModeCameraGuid;  // for which the picture's last mode opens again
    bool m_bSelected = false;
    bool m_bOtherSelected = false; // since this one was
    bool m_bMenuCreated = false;
    bool m_bShieldedAreaShown = false;
    bool m_bShowExhaustGasInfo = false;

    bool m_bWheelBusy = false; // until the step and the rest after it are over
    QTimer m_wheelTimer;
    CPTZControlWnd::PtzControlType m_enWheelZoom = CPTZControlWnd::PtzNone; // started and not stopped yet
    QPointer<QDrag> m_pDrag; // while this window is being dragged
    QPoint m_ptPress;        // null: no drag may start
    ulong m_ulPressTime = 0; // of the last press, as the window system counts
    QRect m_rcPressed;       // where the window was on the screen
    qint64 m_llDragGroupId = 0;
    int m_iWindowIndex = -1;
    QList<QObject*> m_listDragSources;
};

#pragma once
// The PTZ panel beside the pictures: steers the selected cell's camera. Each concern has its source file.

#include "playwindow/ui/PTZ/BasicPTZWnd.h"
#include "playwindow/ui/PTZ/PTZCfgManager.h"
#include "playwindow/ui/PTZ/Private/PTZTableViews.h"
#include "playwindow/ui/PTZ/Private/PanelCamera.h"

#include <map>
#include <memory>

class QPushButton;

namespace KestroPlayWindow {
class CBlinkingButton;
class CPatrolTableEditModel;
class CPatrolTableModel;
class CPatternTableModel;
class CPTZSteering;
} // namespace KestroPlayWindow

namespace Ui {
class CPTZControlClass;
}

using KestroPlayWindow::AsyncResult;
using KestroPlayWindow::CruisePathStruct;
using KestroPlayWindow::PresetStruct;

class CPTZControlWnd : public KestroPlayWindow::CBasicPTZWnd
{
    Q_OBJECT
public:
    enum PtzControlType {
        PtzNone = 0,
        PtzFocusAdd = 1,
        PtzFocusSub = 2,
        PtzZoomAdd = 3,
        PtzZoomSub = 4,
        PtzIrisAdd = 5,
        PtzIrisSub = 6,
        PtzLight = 7,
        PtzWiper = 8,
        PtzAutoScan = 9,
        PtzUp = 10,
        PtzUpRight = 11,
        PtzRight = 12,
        PtzDownRight = 13,
        PtzDown = 14,
        PtzDownLeft = 15,
        PtzLeft = 16,
        PtzUpLeft = 17,
        PtzOneKeyFocus = 18,
        PtzLensReset = 19,
        PtzCallPreset = 20,
        PtzRunPatrol = 21,
        PtzPlayPattern = 22,
        PtzPlayPatternByNumber = 36,
    };

    // The panel reads what a camera can do from the cache, or asks each camera anew.
    CPTZControlWnd(QWidget* pParent, bool bReserved, bool bFishEye, bool bUseAbilityCache);
    ~CPTZControlWnd() override;

    // Without a camera, or with one without identifier, the panel controls none. Always true.
    bool SetCamera(kestro::ICamera* pCamera, const std::string& strNubraSession);
    void SetFishEyeMode(bool bFishEye);
    // Off: the user may not steer this camera.
    void SetContentEnabled(bool bEnabled);
    // The camera does something by itself, which must be possible to end here.
    bool IsAnythingRunning() const;
    void SetPatrolFrameVisible(bool bApply, bool bVisible);
    // The function buttons and the lists, for a panel that the user sees. A new panel has none.
    void ShowFullView(bool bShow);
    void HideFullView();
    // A state of the camera has changed, perhaps by another panel: see CPTZWndCameraMap.
    void OnPTZStateNotify(int iKind, int iValue);
    // For when the camera may be back: reads its presets again if that has failed.
    void RetryPresets();

    void OnSectionMouseEvent(QMouseEvent* pEvent, int iSection); // of the direction pad
    void UpdateManualPersonTrackButton();
    void SetPresetRowColor(int iRow, bool bSet);
    void MarkRunningPatrol();

    // A number or speed below 1 stands for none and for the slider's speed.
    bool PtzControl(PtzControlType enumCommand, bool bStop, int iNumber, int iSpeed,
                    bool bNeedJudge3DPTZAbility, const std::string& strNubraSession);
    void SelZoomIn(int iXStart, int iYStart, int iXEnd, int iYEnd);
    bool IsSupport3DPTZ(KB3DPTZCONTROL* pControl, bool bStop);
    void ManualTrack(float fStartX, float fStartY, float fEndX, float fEndY, int iType);
    void RegionalExposure(int iXStart, int iYStart, int iXEnd, int iYEnd);
    void RegionalFocus(int iXStart, int iYStart, int iXEnd, int iYEnd);
    int GetLinkageStatus(); // 1 on, 0 off, -1 none
    void SetLinkageStatus(bool bOn);

    // What is under way on the picture, shown by the frames of the panel's buttons.
    void Set3DPositionOpened(bool bOpen) { SetVideoMode(Position3DMode, bOpen); }
    void SetManualTrackOpened(bool bOpen) { SetVideoMode(ManualTrackMode, bOpen); }
    void SetManualPersonTrackOpened(bool bOpen) { SetVideoMode(PersonTrackMode, bOpen); }
    void SetRegionalExposureOpened(bool bOpen) { SetVideoMode(ExposureMode, bOpen); }
    void SetRegionalFocusOpened(bool bOpen) { SetVideoMode(FocusMode, bOpen); }
    void SetBallLinkageOpened(bool /*bOpen*/) {} // has no button

    // For the window that shows a fisheye camera's flat view.
    const std::vector<Livora::FishEyePresetInfo>& GetFishEyePresets() const { return m_vecFishEyePresets; }
    void AddFishEyePreset(const Livora::FishEyePresetInfo& preset);
    void SetFishEyeCruiseState(bool bRunning); // of the selected patrol
    void SetFishEyePatrol(int iPatrol);        // the one that runs; 0: none
    int GetSelectedPatrol() const;
    void SetFishEyeAutoScanState(bool bRunning); // also of a panoramic view
    void GetSelectedFishEyeCruisePath(std::vector<Livora::FishEyeCruisePoint>& vecPoints);

signals:
    bool UpdateBtnsStateSig();
    bool UpdateTableSig();
    bool SetDefaultTableSig();
    void SignalOpen3DPos(bool bOpen);
    void SignalOpenRegionalExposure(bool bOpen);
    void SignalOpenRegionalFocus(bool bOpen);
    void SignalOpenManualTrack(bool bOpen);
    void signalOpenManualPersonTrack(bool bOpen);
    void ClosePresetDlg();
    void SignalNeedGetAbilityFromDevice();
    void SignalUpdateAbility();
    void SignalShowLastErrorInfoGetAbilityFailed(QString strErrorInfo, QString strUiInfo);
    void SignalPTZControlStart(int iCommand, int iSpeed);
    void SignalPTZControlStop();
    void SignalPTZAutoScanClicked(int iSpeed);
    void SignalSetPreset(int iPresetNum);
    void SignalCallPreset(int iPresetNum);
    void SignalRunPratrol();
    void SinalStopPratrol();
    void SignalSkyglassControl(int iCommand, int iSpeed);
    void SignalSkyglassControlStop();
    void SignalSkyglassAutoScanClicked(int iSpeed);

public slots:
    void onGetCruiseFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                           std::vector<CruisePathStruct> vecCruisePath) override;
    void onGetCruiseByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                               CruisePathStruct struCruisePath) override;
    void onSetCruiseFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                           int iCruiseNo) override;
    void onGetPresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                           std::vector<PresetStruct> vecPreset) override;
    void onDelCruiseByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                               int iCruiseNo) override;
    void onGetAllDevicePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                    std::shared_ptr<ARVEX_DVR_PRESET_NAME> pPresets) override;
    void onGetAllFishEyePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                     std::vector<Livora::FishEyePresetInfo> vsFishEye) override;

    void OnUpdateBtnsState();
    void OnUpdateTable();
    void OnSetTablesDefault();
    void OnUpdateAfterGetAbility();
    void OnShowLastErrorInfoGetAbilityFailed(QString strErrorInfo, QString strUiInfo);
    void OnTabChanged(int iTabIndex);

    void ClickBtnOneKeyFocus();
    void ClickBtnResetPosition();
    void OnClickBtnPresetEdit();
    void OnClickBtnPresetRemove();
    void OnClickBtnPresetRun();
    void OnClickBtnPresetAdd();
    void OnAddPreset(QString strPresetName, int iPresert, QPoint Editpoint);
    void OnAddFishEyePreset(QString strPresetName, int iPresert, QPoint Editpoint);
    void onPresetTableClicked(QModelIndex miIndex, KestroGUIToolkit::CItemDataRole enumTypeRole);
    void OnAutoTurn();
    void OnClickBtnRegionalExposure();
    void OnClickBtnRegionalFocus();
    void OnClickBtn3D();
    void OnClickBtnLight();
    void OnClickBtnWiper();
    void OnClickManualTrack();
    void OnClickBtnManualPersonTrack();
    void OnClickBtnAutomaticCruise();
    void OnClickBtnManualRanging();
    void OnClickBtnMenu();
    void OnClickBtnCurise();
    void OnClickBtnLightHouse();
    void OnUpdateLightIcon();
    void OnUpdateWiperIcon();
    void OnUpdateDeicingIcon();
    void OnUpdatePTDeicingIcon();
    void OnClickBtnDeicing();
    void OnClickBtnPTDeicing();
    void OnClickBtnManualFaceSnap();
    void OnClickBtnSynchronizeFOV();
    void OnDoubleClickedPreset(QModelIndex miIndex);
    void OnSavePresetData(QString strPresetName, int iPresert, QPoint Editpoint);
    void ClearAllPattern();
    void onPressSection(QMouseEvent* pEvent, int iSection);
    void onReleaseSection(QMouseEvent* pEvent, int iSection);
    void onPatternPlayCtl(QModelIndex miIndex, bool bPlay);
    void onPatternRecordCtl(QModelIndex miIndex, bool bRecord);
    void onPatternDeleteCtl(QModelIndex miIndex);
    void onPatrolPlayCtl(QModelIndex miIndex, bool bPlay);
    void onPatrolEdit(QModelIndex miIndex);
    void onPatrolDelete(QModelIndex miIndex);
    void onPatrolCtlIconChanged(KestroPlayWindow::CPatrolTableEditView::IndexPlace enPlace);
    void onFinishEditPatrolPath();
    void onCancelEditPatrolPath();
    void onPatrolAddPreset();
    void onPatrolDelPreset();
    void onPatrolUpPreset();
    void onPatrolDownPreset();
    void OnUpdateAutomaticCruise();

    // Answers of the configuration manager that concern this panel's camera.
    void onGetDeicingStateFinished(bool bSuccess);
    void onGetManualFaceSnapStatusFinished(bool bSuccess);
    void onGetManualPTDeicingStatusFinished(bool bSuccess);
    void onGetAutomiticCruiseStateFinished(int iState);
    void onSetManualFaceSnapFinished(bool bRet);
    void onSetAutomaticCruiseFinished(bool bRet, uint uErrorCode, int iLockTime);
    void onChangeDeicingStateFinished(bool bRet, uint uErrorCode);
    void onChangePTDeicingStateFinished(bool bRet, uint uErrorCode);
    void onAsyncSetFinished(AsyncResult enumType, bool bRet);
    void onShowLastErrorInfo(QString strErrorInfo);
    void onSetManualPersonTrackFinished(bool bRet, QString strInfo);
    void onSetRegionalExposureFinished(bool bRet);
    void onSetRegionalFocusFinished(bool bRet);

private slots:
    void OnDataChanged(QModelIndex miIndex);

protected:
    void keyPressEvent(QKeyEvent* pEvent) override;
    void keyReleaseEvent(QKeyEvent* pEvent) override;
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;
    void changeEvent(QEvent* pEvent) override;
    void hideEvent(QHideEvent* pEvent) override;

private:
    // Buttons that change what the mouse does on the picture.
    enum VideoMode {
        Position3DMode,
        ManualTrackMode,
        ExposureMode,
        FocusMode,
        PersonTrackMode,
        VideoModeCount
    };

    struct CameraLabel
    {
        std::string strGuid;
        std::string strName;
    };

    enum MappedValue { PatrolEditorShown, PatrolListShown }; // keys of the data mapper

    struct PresetRow;
    struct DeicingFacts;

    void InitFunctionButtons();
    void InitLists();
    void InitPresetTable();
    void ConnectSteering();
    void ConnectButtons();
    void ConnectLensButtons();
    void ConnectLists();
    void ConnectAnswers();
    // All panels hear all answers; each heeds those about its own camera.
    template <class Signal, class... Args>
    void Hear(Signal pfnSignal, void (CPTZControlWnd::*pfnSlot)(Args...));

    void UpdateContent();
    int PatrolCount() const;
    bool IsPatrolTabShown() const;

    void BeginMotion(int iCommand);
    void ReleaseArrowKey();

    void SetVideoMode(VideoMode enMode, bool bOn);
    void ChangeVideoMode(VideoMode enMode, bool bOn);
    void ToggleVideoMode(VideoMode enMode);
    void AskForVideoMode(VideoMode enMode, int iTaskType);
    void FinishVideoMode(VideoMode enMode, bool bOffered);
    KestroPlayWindow::CPTZCfgManager& Manager();
    void PostTask(int iTaskType);
    void AskForState(int iTaskType); // only for buttons that the panel shows
    bool IsRefusedOnCloud();
    void ChangeDeicing(const DeicingFacts& facts, bool bOn, uint uErrorCode);
    void ShowFaceCapture(bool bOn);
    void ShowAutomaticCruise(bool bRunning);

    PresetRow MakePresetRow(int iNumber) const;
    void ShowPresetRow(int iRow, int iNumber, const PresetRow& row);
    void ShowFishEyeRow(int iRow, int iNumber);
    void ShowPreset(int iRow);
    void ShowPresets();
    void UpdatePreset(int iNumber);
    bool HasDeviceNames() const;
    QString DefaultPresetName(int iNumber) const;
    QString KnownPresetName(int iNumber) const; // empty: there is no such preset
    QStringList OtherPresetNames(int iRow) const;
    void FinishTyping(); // of a preset's name, which is the present camera's
    void SavePreset(int iRow, const QString& strName, bool bPosition);
    void RenamePreset(int iRow, const QString& strName);
    bool StorePreset(int iNumber, const QString& strName, bool bPosition);
    bool ClearPreset(int iNumber, const QString& strName);
    void ClearFishEyePreset(int iRow);
    void AskForPreset(bool bFishEye);

    void RequestPatrols();
    void ShowPatrolEditor(bool bShow); // what was asked for until now, no longer counts
    void ShowRunningTracks();
    void RememberPatrolCamera();
    // Tells the user of a failure and the camera's other panels of a change. True: the list here needs it
    // too.
    bool TakePatrolChange(const kestro::ICamera* pAsked, Fundra::Error::ErrorCode error,
                          const char* szFailure);
    void MovePatrolPoint(QModelIndex (KestroPlayWindow::CPatrolTableEditModel::*pfnMove)(const QModelIndex&));
    bool PlayCurrentPattern();

    const std::unique_ptr<Ui::CPTZControlClass> m_pUi;
    const bool m_bUseAbilityCache;
    KestroPlayWindow::CPanelCamera m_camera;
    const std::unique_ptr<KestroPlayWindow::CPTZSteering> m_pSteering;
    KestroPlayWindow::CPatternTableModel* const m_pPatternModel;
    KestroPlayWindow::CPatrolTableModel* const m_pPatrolModel;
    KestroPlayWindow::CPatrolTableEditModel* const m_pPatrolEditModel;

    int m_iSpeed = 0; // the guard's own, for cameras with the full range

    int m_iArrowCommand = 0; // of the key that is held
    bool m_abVideoModes[VideoModeCount] = {};
    VideoMode m_enAsked = VideoModeCount; // waits for the camera's word whether it is offered
    bool m_bFaceCapture = false;

    std::unique_ptr<KestroPlayWindow::CBlinkingButton> m_pLight;
    std::unique_ptr<KestroPlayWindow::CBlinkingButton> m_pWiper;
    std::unique_ptr<KestroPlayWindow::CBlinkingButton> m_pDeicing;
    std::unique_ptr<KestroPlayWindow::CBlinkingButton> m_pPTDeicing;
    QTimer* const m_pCruiseTimer;        // asks whether the automatic cruise still holds the head
    std::weak_ptr<bool> m_pCruiseAnswer; // while one is awaited
    QTimer* const m_pGreyTimer;          // shows that a request takes long
    QTimer* const m_pKeyTimer;           // until the held key has given no sign for too long

    std::vector<ARVEX_DVR_PRESET_NAME> m_vecPresetNames; // as the device keeps them
    std::vector<Livora::FishEyePresetInfo> m_vecFishEyePresets;
    int m_iFishEyePatrol = 0;      // that the selected view runs
    bool m_bPresetsUnread = false; // the last attempt failed
    int m_iAwaitedPatrol = 0;      // that the editor has asked for, or is saving
    // Whose patrols were changed: when the answer comes, the camera may be gone.
    std::map<const kestro::ICamera*, CameraLabel> m_mapPatrolCameras;
};

Q_DECLARE_METATYPE(CPTZControlWnd::PtzControlType)

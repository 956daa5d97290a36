#pragma once
// The PTZ panel beside the pictures: steers the selected cell's camera. Each subject is an object
// that owns its state; the slots forward.

#include "playwindow/ui/PTZ/BasicPTZWnd.h"
#include "playwindow/ui/PTZ/PTZCfgManager.h"
#include "playwindow/ui/PTZ/Private/CameraFunctions.h"
#include "playwindow/ui/PTZ/Private/PanelCamera.h"
#include "playwindow/ui/PTZ/Private/PatrolList.h"
#include "playwindow/ui/PTZ/Private/PatternList.h"
#include "playwindow/ui/PTZ/Private/PresetList.h"
#include "playwindow/ui/PTZ/Private/VideoModes.h"

#include <memory>

namespace KestroPlayWindow {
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
    void RetryPresets() { m_pPresets->Retry(); }
    void AskForStates(); // of the functions whose buttons show them

    void OnSectionMouseEvent(QMouseEvent* pEvent, int iSection); // of the direction pad
    void UpdateManualPersonTrackButton() { m_pVideoModes->UpdateFrame(Modes::PersonTrack); }
    void SetPresetRowColor(int iRow, bool bSet) { m_pPresets->SetRowColor(iRow, bSet); }
    void MarkRunningPatrol() { m_pPatrols->MarkRunning(); }

    // A number or speed below 1 stands for none and for the slider's speed.
    bool PtzControl(PtzControlType enumCommand, bool bStop, int iNumber, int iSpeed,
                    bool bNeedJudge3DPTZAbility, const std::string& strNubraSession);
    void SelZoomIn(int iXStart, int iYStart, int iXEnd, int iYEnd);
    bool IsSupport3DPTZ(KB3DPTZCONTROL* pControl, bool bStop);
    void ManualTrack(float fStartX, float fStartY, float fEndX, float fEndY, int iType)
    {
        m_pPTZControl->ManualTrack(fStartX, fStartY, fEndX, fEndY, iType);
    }
    void RegionalExposure(int iXStart, int iYStart, int iXEnd, int iYEnd)
    {
        m_pPTZControl->RegionalExposure(iXStart, iYStart, iXEnd, iYEnd);
    }
    void RegionalFocus(int iXStart, int iYStart, int iXEnd, int iYEnd)
    {
        m_pPTZControl->RegionalFocus(iXStart, iYStart, iXEnd, iYEnd);
    }
    int GetLinkageStatus() { return m_pPTZControl->GetLinkageStatus(); } // 1 on, 0 off, -1 none
    void SetLinkageStatus(bool bOn) { m_pPTZControl->SetLinkageStatus(bOn); }

    // What is under way on the picture, shown by the frames of the panel's buttons.
    void Set3DPositionOpened(bool bOpen) { m_pVideoModes->Show(Modes::Position3D, bOpen); }
    void SetManualTrackOpened(bool bOpen) { m_pVideoModes->Show(Modes::ManualTrack, bOpen); }
    void SetManualPersonTrackOpened(bool bOpen) { m_pVideoModes->Show(Modes::PersonTrack, bOpen); }
    void SetRegionalExposureOpened(bool bOpen) { m_pVideoModes->Show(Modes::Exposure, bOpen); }
    void SetRegionalFocusOpened(bool bOpen) { m_pVideoModes->Show(Modes::Focus, bOpen); }
    void SetBallLinkageOpened(bool /*bOpen*/) {} // has no button

    // For the window that shows a fisheye camera's flat view.
    const std::vector<Livora::FishEyePresetInfo>& GetFishEyePresets() const
    {
        return m_pPresets->GetOfView();
    }
    void AddFishEyePreset(const Livora::FishEyePresetInfo& preset) { m_pPresets->KeepOfView(preset); }
    // Of the selected patrol.
    void SetFishEyeCruiseState(bool bRunning) { SetFishEyePatrol(bRunning ? GetSelectedPatrol() : 0); }
    void SetFishEyePatrol(int iPatrol) { m_pPatrols->SetRunningInView(iPatrol); } // 0: none runs
    int GetSelectedPatrol() const { return m_pPatrols->GetSelected(); }
    void SetFishEyeAutoScanState(bool bRunning); // also of a panoramic view
    void GetSelectedFishEyeCruisePath(std::vector<Livora::FishEyeCruisePoint>& vecPoints)
    {
        m_pPatrols->GetSelectedPath(vecPoints);
    }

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
                           std::vector<CruisePathStruct> vecCruisePath) override
    {
        if (m_camera.IsSelected(pICamera))
            m_pPatrols->TakePatrols(struErrorCode, vecCruisePath);
    }
    void onGetCruiseByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                               CruisePathStruct struCruisePath) override
    {
        if (m_camera.IsSelected(pICamera))
            m_pPatrols->TakePatrol(struErrorCode, struCruisePath);
    }
    void onSetCruiseFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                           int iCruiseNo) override
    {
        m_pPatrols->TakeSaved(pICamera, struErrorCode, iCruiseNo);
    }
    void onGetPresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                           std::vector<PresetStruct> vecPreset) override
    {
        if (m_camera.IsSelected(pICamera))
            m_pPatrols->TakePresets(struErrorCode, vecPreset);
    }
    void onDelCruiseByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                               int iCruiseNo) override
    {
        m_pPatrols->TakeDeleted(pICamera, struErrorCode, iCruiseNo);
    }
    void onGetAllDevicePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                    std::shared_ptr<ARVEX_DVR_PRESET_NAME> pPresets) override
    {
        if (m_camera.IsSelected(pICamera) && !m_camera.IsFishEye())
            m_pPresets->TakeNames(struErrorCode, pPresets);
    }
    void onGetAllFishEyePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                     std::vector<Livora::FishEyePresetInfo> vsFishEye) override
    {
        if (m_camera.IsSelected(pICamera) && m_camera.IsFishEye())
            m_pPresets->TakeOfView(struErrorCode, vsFishEye);
    }

    void OnUpdateBtnsState();
    void OnUpdateTable() { m_pPresets->Read(); }
    void OnSetTablesDefault();
    void OnUpdateAfterGetAbility();
    void OnShowLastErrorInfoGetAbilityFailed(QString strErrorInfo, QString strUiInfo);
    void OnTabChanged(int iTabIndex);

    void ClickBtnOneKeyFocus() { m_camera.Start(&Jobs::PostTask, Jobs::OneKeyFocus); }
    void ClickBtnResetPosition() { m_camera.Start(&Jobs::PostTask, Jobs::LensReset); }
    void OnClickBtnPresetEdit() { m_pPresets->SavePosition(); }
    void OnClickBtnPresetRemove() { m_pPresets->Clear(); }
    void OnClickBtnPresetRun() { m_pPresets->Call(); }
    void OnClickBtnPresetAdd() { m_pPresets->AskForNew(false); }
    void OnAddPreset(QString strPresetName, int iPresert, QPoint /*Editpoint*/)
    {
        m_pPresets->AddToCloud(strPresetName, iPresert);
    }
    void OnAddFishEyePreset(QString strPresetName, int iPresert, QPoint /*Editpoint*/)
    {
        m_pPresets->AddToView(strPresetName, iPresert);
    }
    void onPresetTableClicked(QModelIndex miIndex, KestroGUIToolkit::CItemDataRole enumTypeRole)
    {
        m_pPresets->Click(miIndex, enumTypeRole);
    }
    void OnAutoTurn();
    void OnClickBtnRegionalExposure() { m_pVideoModes->AskFor(Modes::Exposure, Jobs::RegionalExposure); }
    void OnClickBtnRegionalFocus() { m_pVideoModes->AskFor(Modes::Focus, Jobs::RegionalFocus); }
    void OnClickBtn3D() { m_pVideoModes->Toggle(Modes::Position3D); }
    void OnClickBtnLight();
    void OnClickBtnWiper();
    void OnClickManualTrack() { m_pVideoModes->Toggle(Modes::ManualTrack); }
    void OnClickBtnManualPersonTrack() { m_pVideoModes->AskForPersonTrack(); }
    void OnClickBtnAutomaticCruise() { m_pAutomaticCruise->SwitchOver(); }
    void OnClickBtnManualRanging();
    void OnClickBtnMenu();
    void OnClickBtnCurise();
    void OnClickBtnLightHouse();
    void OnUpdateLightIcon() { m_pLight->Blink(); }
    void OnUpdateWiperIcon() { m_pWiper->Blink(); }
    void OnUpdateDeicingIcon() { m_pDeicing->Blink(); }
    void OnUpdatePTDeicingIcon() { m_pPTDeicing->Blink(); }
    void OnClickBtnDeicing() { m_pDeicing->AskForChange(); }
    void OnClickBtnPTDeicing() { m_pPTDeicing->AskForChange(); }
    void OnClickBtnManualFaceSnap() { m_pVideoModes->SwitchFaceCapture(); }
    void OnClickBtnSynchronizeFOV() { m_camera.Start(&Jobs::SynchronizeFOV, true); }
    void OnDoubleClickedPreset(QModelIndex miIndex) { m_pPresets->BeginTyping(miIndex); }
    void OnSavePresetData(QString strPresetName, int iPresert, QPoint /*Editpoint*/)
    {
        m_pPresets->SaveName(strPresetName, iPresert);
    }
    void ClearAllPattern() { m_pPatterns->DeleteAll(); }
    void onPressSection(QMouseEvent* pEvent, int iSection);
    void onReleaseSection(QMouseEvent* pEvent, int iSection);
    void onPatternPlayCtl(QModelIndex miIndex, bool bPlay) { m_pPatterns->Play(miIndex, bPlay); }
    void onPatternRecordCtl(QModelIndex miIndex, bool bRecord) { m_pPatterns->Record(miIndex, bRecord); }
    void onPatternDeleteCtl(QModelIndex miIndex) { m_pPatterns->Delete(miIndex); }
    void onPatrolPlayCtl(QModelIndex miIndex, bool bPlay)
    {
        if (m_pPatrols->Play(miIndex, bPlay))
            emit SignalRunPratrol();
    }
    void onPatrolEdit(QModelIndex miIndex) { m_pPatrols->Edit(miIndex); }
    void onPatrolDelete(QModelIndex miIndex) { m_pPatrols->Delete(miIndex); }
    void onPatrolCtlIconChanged(KestroPlayWindow::CPatrolTableEditView::IndexPlace enPlace)
    {
        m_pPatrols->UpdateButtons(enPlace);
    }
    void onFinishEditPatrolPath() { m_pPatrols->Save(); }
    void onCancelEditPatrolPath() { m_pPatrols->ShowEditor(false); }
    void onPatrolAddPreset() { m_pPatrols->AddPoint(); }
    void onPatrolDelPreset() { m_pPatrols->RemovePoint(); }
    void onPatrolUpPreset() { m_pPatrols->MovePoint(true); }
    void onPatrolDownPreset() { m_pPatrols->MovePoint(false); }
    void OnUpdateAutomaticCruise() { m_pAutomaticCruise->Poll(); }

    // Answers of the configuration manager that concern this panel's camera.
    void onGetDeicingStateFinished(bool bSuccess) { m_pDeicing->SetOn(bSuccess); }
    void onGetManualFaceSnapStatusFinished(bool bSuccess) { m_pVideoModes->ShowFaceCapture(bSuccess); }
    void onGetManualPTDeicingStatusFinished(bool bSuccess) { m_pPTDeicing->SetOn(bSuccess); }
    void onGetAutomiticCruiseStateFinished(int iState) { m_pAutomaticCruise->ShowState(iState); }
    void onSetManualFaceSnapFinished(bool bRet) { m_pVideoModes->TakeFaceCaptureSwitched(bRet); }
    void onSetAutomaticCruiseFinished(bool bRet, uint uErrorCode, int iLockTime)
    {
        m_pAutomaticCruise->TakeSwitched(bRet, uErrorCode, iLockTime);
    }
    void onChangeDeicingStateFinished(bool bRet, uint uErrorCode) { m_pDeicing->Change(bRet, uErrorCode); }
    void onChangePTDeicingStateFinished(bool bRet, uint uErrorCode)
    {
        m_pPTDeicing->Change(bRet, uErrorCode);
    }
    void onAsyncSetFinished(AsyncResult enumType, bool bRet);
    void onShowLastErrorInfo(QString strErrorInfo);
    void onSetManualPersonTrackFinished(bool bRet, QString strInfo)
    {
        m_pVideoModes->TakeOffer(Modes::PersonTrack, bRet, strInfo);
    }
    void onSetRegionalExposureFinished(bool bRet) { m_pVideoModes->TakeOffer(Modes::Exposure, bRet); }
    void onSetRegionalFocusFinished(bool bRet) { m_pVideoModes->TakeOffer(Modes::Focus, bRet); }

private slots:
    void OnDataChanged(QModelIndex miIndex) { m_pPresets->TakeTyped(miIndex); }

protected:
    void keyPressEvent(QKeyEvent* pEvent) override;
    void keyReleaseEvent(QKeyEvent* pEvent) override;
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;
    void changeEvent(QEvent* pEvent) override;
    void hideEvent(QHideEvent* pEvent) override;

private:
    using Modes = KestroPlayWindow::CVideoModes;
    using Jobs = KestroPlayWindow::CPTZCfgManager;

    void InitFunctionButtons();
    void InitLists();
    void ConnectSteering();
    void ConnectButtons();
    void ConnectLensButtons();
    void ConnectLists();
    void ConnectAnswers();
    // All panels hear all answers; each heeds those about its own camera.
    template <class Signal, class... Args>
    void Hear(Signal pfnSignal, void (CPTZControlWnd::*pfnSlot)(Args...));

    void UpdateContent();

    void BeginMotion(int iCommand);
    void ReleaseArrowKey();

    const std::unique_ptr<Ui::CPTZControlClass> m_pUi;
    const bool m_bUseAbilityCache;
    KestroPlayWindow::CPanelCamera m_camera;
    const std::unique_ptr<KestroPlayWindow::CPTZSteering> m_pSteering;
    std::unique_ptr<KestroPlayWindow::CPresetList> m_pPresets;
    std::unique_ptr<KestroPlayWindow::CPatrolList> m_pPatrols;
    std::unique_ptr<KestroPlayWindow::CPatternList> m_pPatterns;

    int m_iSpeed = 0; // the guard's own, for cameras with the full range

    int m_iArrowCommand = 0; // of the key that is held

    std::unique_ptr<KestroPlayWindow::CVideoModes> m_pVideoModes;
    std::unique_ptr<KestroPlayWindow::CBlinkingButton> m_pLight;
    std::unique_ptr<KestroPlayWindow::CBlinkingButton> m_pWiper;
    std::unique_ptr<KestroPlayWindow::CHeater> m_pDeicing;
    std::unique_ptr<KestroPlayWindow::CHeater> m_pPTDeicing;
    std::unique_ptr<KestroPlayWindow::CAutomaticCruise> m_pAutomaticCruise;
    QTimer* const m_pGreyTimer; // shows that a request takes long
    QTimer* const m_pKeyTimer;  // until the held key has given no sign for too long
};

Q_DECLARE_METATYPE(CPTZControlWnd::PtzControlType)

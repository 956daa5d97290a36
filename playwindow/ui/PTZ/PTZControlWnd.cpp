#include "playwindow/ui/PTZ/PTZControlWnd.h"

#include "playwindow/common/Notices.h"
#include "playwindow/ui/PTZ/Private/BlinkingButton.h"
#include "playwindow/ui/PTZ/Private/PTZSteering.h"
#include "playwindow/ui/PTZ/Private/PTZTableModels.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"
#include "playwindow/ui/PTZ/Private/PatrolTableEditModel.h"
#include "ui_PTZControlWnd.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtGui/QMouseEvent>

using namespace KestroPlayWindow;

namespace {

constexpr int BLINK_MS = 500;
constexpr int HEATER_BLINK_MS = 50;
constexpr int CRUISE_POLL_MS = 1000;
constexpr int GREY_AFTER_MS = 200;

const std::vector<int> DIAGONALS{1, 3, 7, 9};

QIcon PatternTabIcon()
{
    QIcon icon;
    for (const QIcon::Mode enMode : {QIcon::Normal, QIcon::Active, QIcon::Selected}) {
        icon.addPixmap(PanelIcon("Pattern.svg").pixmap(24, 24), enMode, QIcon::Off);
        icon.addPixmap(PanelIcon("Pattern_sli.svg").pixmap(24, 24), enMode, QIcon::On);
    }
    return WithFaint(icon);
}

} // namespace

CPTZControlWnd::CPTZControlWnd(QWidget* pParent, bool /*bReserved*/, bool bFishEye, bool bUseAbilityCache)
    : CBasicPTZWnd(pParent), m_pUi(std::make_unique<Ui::CPTZControlClass>()),
      m_bUseAbilityCache(bUseAbilityCache), m_camera(*this, *m_pPTZControl),
      m_pSteering(std::make_unique<CPTZSteering>(*m_pPTZControl)),
      m_pPatternModel(new CPatternTableModel(this)), m_pPatrolModel(new CPatrolTableModel(this)),
      m_pPatrolEditModel(new CPatrolTableEditModel(this)), m_pCruiseTimer(new QTimer(this)),
      m_pGreyTimer(new QTimer(this)), m_pKeyTimer(new QTimer(this)), m_vecPresetNames(MAX_PRESETS)
{
    m_pUi->setupUi(this);
    m_pUi->m_pGroupFrame->setLayoutDirection(Qt::LeftToRight);
    m_pGreyTimer->setSingleShot(true);
    m_pGreyTimer->setInterval(GREY_AFTER_MS);
    connect(m_pGreyTimer, &QTimer::timeout, this, [this] { setUpdatesEnabled(true); });
    m_pKeyTimer->setSingleShot(true);
    connect(m_pKeyTimer, &QTimer::timeout, this, &CPTZControlWnd::ReleaseArrowKey);
    InitFunctionButtons();
    InitLists();
    ConnectSteering();
    ConnectButtons();
    ConnectLists();
    ConnectAnswers();
    if (bFishEye)
        SetFishEyeMode(true);
    HideFullView();
}

CPTZControlWnd::~CPTZControlWnd()
{
    m_pUi->m_pTreeViewPreset->disconnect(this); // an open editor hands in its name as it loses the focus
    m_pSteering->EndMotions();
    CPTZWndCameraMap::Instance().RemovePTZWnd(this);
}

void CPTZControlWnd::InitFunctionButtons()
{
    m_pCruiseTimer->setInterval(CRUISE_POLL_MS);
    const auto blinking = [this](QPushButton* pButton, int iInterval, const char* szOn, const char* szOff,
                                 void (CPTZControlWnd::*pfnTick)()) {
        auto pBlinking = std::make_unique<CBlinkingButton>(pButton, iInterval, szOn, szOff);
        connect(&pBlinking->Timer(), &QTimer::timeout, this, pfnTick);
        return pBlinking;
    };
    using Panel = CPTZControlWnd;
    m_pLight =
        blinking(m_pUi->m_pBtnLight, BLINK_MS, "LightOn.svg", "LightOff.svg", &Panel::OnUpdateLightIcon);
    m_pWiper =
        blinking(m_pUi->m_pBtnWiper, BLINK_MS, "WiperRight.svg", "WiperLeft.svg", &Panel::OnUpdateWiperIcon);
    m_pDeicing = blinking(m_pUi->m_pBtnDeicing, HEATER_BLINK_MS, "Deicing.svg", "DeicingRight.svg",
                          &Panel::OnUpdateDeicingIcon);
    m_pPTDeicing = blinking(m_pUi->m_pBtnPTDeicing, HEATER_BLINK_MS, "PTDeicing.svg", "PTDeicing.svg",
                            &Panel::OnUpdatePTDeicingIcon);
    m_pUi->m_pBtnManualRanging->setIcon(PanelIcon("manualRanging.svg"));
    SetFramed(m_pUi->m_pBtnManualRanging, false);

    const std::pair<QWidget*, QString> aTips[] = {
        {m_pUi->m_pBtn3D, tr("3DPositioning")},
        {m_pUi->m_pBtnLight, tr("Light")},
        {m_pUi->m_pBtnWiper, tr("Wiper")},
        {m_pUi->m_pBtnKeyFocus, tr("AuxiliaryFocus")},
        {m_pUi->m_pBtnResetPos, tr("LensInitialization")},
        {m_pUi->m_pBtnManualTrack, tr("ManualTracking")},
        {m_pUi->m_pBtnMenu, tr("Menu")},
        {m_pUi->m_pBtnCurise, tr("One-touchPatrol")},
        {m_pUi->m_pBtnLighthouse, tr("One-touchPark")},
        {m_pUi->m_pBtnDeicing, tr("TheLensDeicingGEFgvJxE")},
        {m_pUi->m_pBtnManualFaceSnap, tr("ManualFaceCapture")},
        {m_pUi->m_pBtnSynchronizeFOV, tr("SynchronizeFOV")},
        {m_pUi->m_pBtnRegionalExposure, tr("RegionalExposure")},
        {m_pUi->m_pBtnRegionalFocus, tr("RegionalFocus")},
        {m_pUi->m_pBtnPTDeicing, tr("YuntaiDeicingJpdpmDvE")},
        {m_pUi->m_pBtnManualPersonTrack, tr("MonitorTheTrackingOZvmKmj")},
        {m_pUi->m_pBtnAutomaticCruise, tr("Kestro_Client.ajvndl0494.button")},
        {m_pUi->m_pBtnManualRanging, tr("ManualLaserRanging")},
        {m_pUi->m_pBtnFocusDistanceAdd, tr("ZoomIn+")},
        {m_pUi->m_pBtnFocusDistanceSub, tr("ZoomOut-")},
        {m_pUi->m_pBtnFocusPointAdd, tr("Focus+")},
        {m_pUi->m_pBtnFocusPointSub, tr("Focus-")},
        {m_pUi->m_pBtnApertureAdd, tr("IRIS+")},
        {m_pUi->m_pBtnApertureSub, tr("IRIS-")},
        {m_pUi->m_pBtnPresetRun, tr("CallPresets")},
        {m_pUi->m_pBtnPresetAdd, tr("Add") + ' ' + tr("PresetPositionAndName")},
        {m_pUi->m_pBtnPresetEdit, tr("Save") + ' ' + tr("PresetPositionAndName")},
        {m_pUi->m_pBtnPresetRemove, tr("Remove") + ' ' + tr("PresetPositionAndName")},
    };
    for (const auto& [pButton, strTip] : aTips)
        pButton->setToolTip(strTip);
}

void CPTZControlWnd::InitLists()
{
    m_pUi->m_pPatternView->setModel(m_pPatternModel);
    m_pUi->m_pPatrolView->setModel(m_pPatrolModel);
    m_pUi->m_pPatrolEditView->setModel(m_pPatrolEditModel);
    for (QTreeView* pList :
         {static_cast<QTreeView*>(m_pUi->m_pPatternView), static_cast<QTreeView*>(m_pUi->m_pPatrolView),
          static_cast<QTreeView*>(m_pUi->m_pTreeViewPreset)})
        pList->setItemDelegate(new KestroGUIToolkit::CRightToLeftPixmapDelegate(pList));
    m_pUi->m_pFramePreset->hide(); // its buttons stand in each row
    for (int iTab = 0; iTab < m_pUi->m_pTabWidget->count(); ++iTab)
        m_pUi->m_pTabWidget->setTabIcon(iTab, WithFaint(m_pUi->m_pTabWidget->tabIcon(iTab)));
    AddMapping(PatrolEditorShown, "visible", m_pUi->m_pEditFrame);
    AddMapping(PatrolListShown, "visible", m_pUi->m_pPatrolView);
    ShowPatrolEditor(false);
    InitPresetTable();
}

void CPTZControlWnd::ConnectSteering()
{
    using Panel = CPTZControlWnd;
    using Steering = CPTZSteering;
    Steering* const pSteering = m_pSteering.get();
    pSteering->SetSpeed(m_pUi->m_pSliderSpeed->value());
    connect(m_pUi->m_pSliderSpeed, &QSlider::valueChanged, pSteering, &Steering::SetSpeed);
    connect(pSteering, &Steering::SignalStateChanged, this, [this](int iKind) { m_camera.SyncState(iKind); });
    connect(pSteering, &Steering::SignalPatrolInterrupted, this, &Panel::SinalStopPratrol);
    connect(pSteering, &Steering::SignalFishEyeStart, this, &Panel::SignalPTZControlStart);
    connect(pSteering, &Steering::SignalFishEyeStop, this, &Panel::SignalPTZControlStop);
    connect(pSteering, &Steering::SignalSkyglassStart, this, &Panel::SignalSkyglassControl);
    connect(pSteering, &Steering::SignalSkyglassStop, this, &Panel::SignalSkyglassControlStop);
    connect(pSteering, &Steering::SignalSkyglassAutoScan, this, &Panel::SignalSkyglassAutoScanClicked);
}

void CPTZControlWnd::ConnectButtons()
{
    using Panel = CPTZControlWnd;
    const std::pair<QAbstractButton*, void (Panel::*)()> aClicks[] = {
        {m_pUi->m_pBtnPresetEdit, &Panel::OnClickBtnPresetEdit},
        {m_pUi->m_pBtnPresetRemove, &Panel::OnClickBtnPresetRemove},
        {m_pUi->m_pBtnPresetRun, &Panel::OnClickBtnPresetRun},
        {m_pUi->m_pBtnPresetAdd, &Panel::OnClickBtnPresetAdd},
        {m_pUi->m_pBtn3D, &Panel::OnClickBtn3D},
        {m_pUi->m_pBtnRegionalExposure, &Panel::OnClickBtnRegionalExposure},
        {m_pUi->m_pBtnRegionalFocus, &Panel::OnClickBtnRegionalFocus},
        {m_pUi->m_pBtnKeyFocus, &Panel::ClickBtnOneKeyFocus},
        {m_pUi->m_pBtnResetPos, &Panel::ClickBtnResetPosition},
        {m_pUi->m_pBtnLight, &Panel::OnClickBtnLight},
        {m_pUi->m_pBtnWiper, &Panel::OnClickBtnWiper},
        {m_pUi->m_pBtnManualTrack, &Panel::OnClickManualTrack},
        {m_pUi->m_pBtnMenu, &Panel::OnClickBtnMenu},
        {m_pUi->m_pBtnCurise, &Panel::OnClickBtnCurise},
        {m_pUi->m_pBtnLighthouse, &Panel::OnClickBtnLightHouse},
        {m_pUi->m_pBtnDeicing, &Panel::OnClickBtnDeicing},
        {m_pUi->m_pBtnManualFaceSnap, &Panel::OnClickBtnManualFaceSnap},
        {m_pUi->m_pBtnSynchronizeFOV, &Panel::OnClickBtnSynchronizeFOV},
        {m_pUi->m_pBtnPTDeicing, &Panel::OnClickBtnPTDeicing},
        {m_pUi->m_pBtnManualPersonTrack, &Panel::OnClickBtnManualPersonTrack},
        {m_pUi->m_pBtnAutomaticCruise, &Panel::OnClickBtnAutomaticCruise},
        {m_pUi->m_pBtnManualRanging, &Panel::OnClickBtnManualRanging},
        {m_pUi->m_pConfirmBtn, &Panel::onFinishEditPatrolPath},
        {m_pUi->m_pCancelBtn, &Panel::onCancelEditPatrolPath},
        {m_pUi->m_pAddBtn, &Panel::onPatrolAddPreset},
        {m_pUi->m_pDelBtn, &Panel::onPatrolDelPreset},
        {m_pUi->m_pUpBtn, &Panel::onPatrolUpPreset},
        {m_pUi->m_pDownBtn, &Panel::onPatrolDownPreset},
    };
    for (const auto& [pButton, pfnClicked] : aClicks)
        connect(pButton, &QAbstractButton::clicked, this, pfnClicked);

    connect(m_pUi->m_pPTZCloud, &CPTZCloud::signalPressSection, this, &Panel::onPressSection);
    connect(m_pUi->m_pPTZCloud, &CPTZCloud::signalReleaseSection, this, &Panel::onReleaseSection);
    ConnectLensButtons();
    connect(m_pCruiseTimer, &QTimer::timeout, this, &Panel::OnUpdateAutomaticCruise);
}

void CPTZControlWnd::ConnectLists()
{
    using Panel = CPTZControlWnd;
    using KestroGUIToolkit::CAbstractItemView;
    connect(m_pUi->m_pTabWidget, &QTabWidget::currentChanged, this, &Panel::OnTabChanged);
    connect(m_pUi->m_pTreeViewPreset, &CAbstractItemView::SignalClicked, this, &Panel::onPresetTableClicked);
    connect(m_pUi->m_pTreeViewPreset, &CAbstractItemView::SignalEditingFinished, this, &Panel::OnDataChanged);
    connect(m_pUi->m_pTreeViewPreset, &QAbstractItemView::doubleClicked, this, &Panel::OnDoubleClickedPreset);

    connect(m_pUi->m_pPatternView, &CPatternTableView::signalPlayControl, this, &Panel::onPatternPlayCtl);
    connect(m_pUi->m_pPatternView, &CPatternTableView::signalRecordControl, this, &Panel::onPatternRecordCtl);
    connect(m_pUi->m_pPatternView, &CPatternTableView::signalDeleteControl, this, &Panel::onPatternDeleteCtl);
    connect(m_pUi->m_pPatrolView, &CPatrolTableView::signalPlayControl, this, &Panel::onPatrolPlayCtl);
    connect(m_pUi->m_pPatrolView, &CPatrolTableView::signalPatrolEdit, this, &Panel::onPatrolEdit);
    connect(m_pUi->m_pPatrolView, &CPatrolTableView::signalPatrolDelete, this, &Panel::onPatrolDelete);
    connect(m_pUi->m_pPatrolEditView, &CPatrolTableEditView::signalPresetControlIconStatus, this,
            &Panel::onPatrolCtlIconChanged);
    onPatrolCtlIconChanged(CPatrolTableEditView::NoPlace);

    const auto updateConfirm = [this] {
        m_pUi->m_pConfirmBtn->setEnabled(m_pPatrolEditModel->rowCount() > 0);
    };
    connect(m_pPatrolEditModel, &QAbstractItemModel::rowsInserted, this, updateConfirm);
    connect(m_pPatrolEditModel, &QAbstractItemModel::rowsRemoved, this, updateConfirm);
    updateConfirm();

    connect(this, &Panel::UpdateBtnsStateSig, this, &Panel::OnUpdateBtnsState);
    connect(this, &Panel::UpdateTableSig, this, &Panel::OnUpdateTable);
    connect(this, &Panel::SetDefaultTableSig, this, &Panel::OnSetTablesDefault);
    connect(this, &Panel::SignalUpdateAbility, this, &Panel::OnUpdateAfterGetAbility);
    connect(this, &Panel::SignalShowLastErrorInfoGetAbilityFailed, this,
            &Panel::OnShowLastErrorInfoGetAbilityFailed);
}

template <class Signal, class... Args>
void CPTZControlWnd::Hear(Signal pfnSignal, void (CPTZControlWnd::*pfnSlot)(Args...))
{
    connect(&CPTZCfgManager::Instance(), pfnSignal, this, [this, pfnSlot](Args... args, PTZStream pStream) {
        if (pStream == m_pPTZControl->GetStream())
            (this->*pfnSlot)(args...);
    });
}

void CPTZControlWnd::ConnectAnswers()
{
    using Panel = CPTZControlWnd;
    using Manager = CPTZCfgManager;
    Hear(&Manager::singalGetDeicingStateFinished, &Panel::onGetDeicingStateFinished);
    Hear(&Manager::signalManualFaceSnapStatusFinished, &Panel::onGetManualFaceSnapStatusFinished);
    Hear(&Manager::signalManualPTDeicingStatusFinished, &Panel::onGetManualPTDeicingStatusFinished);
    Hear(&Manager::signalAutomaticCruiseStateFinished, &Panel::onGetAutomiticCruiseStateFinished);
    Hear(&Manager::signalSetManualFaceSnapFinished, &Panel::onSetManualFaceSnapFinished);
    Hear(&Manager::signalSetAutomaticCruiseFinished, &Panel::onSetAutomaticCruiseFinished);
    Hear(&Manager::signalChangeDeicingFinished, &Panel::onChangeDeicingStateFinished);
    Hear(&Manager::signalChangePTDeicingFinished, &Panel::onChangePTDeicingStateFinished);
    Hear(&Manager::signalAsyncResultFinished, &Panel::onAsyncSetFinished);
    Hear(&Manager::signalShowErrorInfo, &Panel::onShowLastErrorInfo);
    Hear(&Manager::signalSetManualPersonTrackFinished, &Panel::onSetManualPersonTrackFinished);
    Hear(&Manager::signalSetRegionalExposureFinished, &Panel::onSetRegionalExposureFinished);
    Hear(&Manager::signalRegionalFocusFinished, &Panel::onSetRegionalFocusFinished);
}

// --- what the panel shows ---

void CPTZControlWnd::SetFishEyeMode(bool bFishEye)
{
    const bool bChanged = bFishEye != m_camera.IsFishEye();
    if (bChanged) {
        FinishTyping();
        m_pSteering->EndMotions();
    }
    m_pPTZControl->SetFishEyeMode(bFishEye);
    const int iPatternTab = m_pUi->m_pTabWidget->indexOf(m_pUi->tab_2);
    if (bFishEye && iPatternTab >= 0) {
        m_pUi->m_pTabWidget->removeTab(iPatternTab);
    } else if (!bFishEye && iPatternTab < 0) {
        m_pUi->m_pTabWidget->insertTab(1, m_pUi->tab_2, PatternTabIcon(), QString());
        m_pUi->m_pTabWidget->setTabToolTip(1, tr("Pattern"));
    }
    m_pUi->m_pFrameButton->setVisible(!bFishEye && m_camera.bFullView);
    for (QWidget* pButton : {m_pUi->m_pBtnFocusPointAdd, m_pUi->m_pBtnFocusPointSub, m_pUi->m_pBtnApertureAdd,
                             m_pUi->m_pBtnApertureSub})
        pButton->setVisible(!bFishEye);
    if (bChanged) {
        m_pUi->m_pPTZCloud->setSectionsEnabled(DIAGONALS, !bFishEye);
        SetFishEyeAutoScanState(false); // a view's scan ends with its expansion
    }
    if (!bFishEye && !m_camera.Get())
        m_pUi->m_pContentFrame->setEnabled(false);
    if (!bChanged || !m_camera.bFullView || !m_camera.Get())
        return;
    // The view and the device each have presets and patrols of their own.
    m_pPatrolModel->ResetPatrols(unsigned(PatrolCount()));
    OnUpdateTable();
    OnTabChanged(m_pUi->m_pTabWidget->currentIndex());
}

void CPTZControlWnd::SetFishEyeAutoScanState(bool bRunning)
{
    m_pSteering->SetViewScanning(bRunning);
    OnPTZStateNotify(CPTZWndCameraMap::AutoScanChanged, -1);
}

void CPTZControlWnd::SetContentEnabled(bool bEnabled)
{
    if (!bEnabled) {
        m_pSteering->EndMotions();
        m_pUi->m_pTabWidget->setCurrentIndex(0);
    }
    m_pPTZControl->SetAllowed(bEnabled);
    m_pUi->m_pContentFrame->setEnabled(bEnabled);
    UpdateContent();
}

bool CPTZControlWnd::IsAnythingRunning() const
{
    const CPTZControl& control = *m_pPTZControl;
    return m_camera.Get() &&
           (m_pSteering->IsScanning() || control.IsPatrolRunning() || control.IsPatternRunning() ||
            control.IsPatternRecording() || control.GetHead()->Does(OneTouchPatrolling));
}

// An end needs no right, so whoever may not steer reaches the buttons while something runs.
void CPTZControlWnd::UpdateContent()
{
    if (m_camera.Get() && !m_pPTZControl->IsAllowed())
        m_pUi->m_pContentFrame->setEnabled(IsAnythingRunning());
}

void CPTZControlWnd::SetPatrolFrameVisible(bool bApply, bool bVisible)
{
    if (bApply)
        m_pUi->m_pFramePatrol->setVisible(bVisible);
}

void CPTZControlWnd::ShowFullView(bool bShow)
{
    m_pUi->m_pFrameButton->setVisible(bShow && !m_camera.IsFishEye());
    m_pUi->m_pTabWidget->setVisible(bShow);
    m_camera.bFullView = bShow;
    if (!bShow)
        m_pCruiseTimer->stop();
    else if (m_camera.Get())
        OnUpdateAfterGetAbility();
}

void CPTZControlWnd::HideFullView()
{
    m_pUi->m_pFrameButton->hide();
    m_pUi->m_pTabWidget->hide();
}

void CPTZControlWnd::OnPTZStateNotify(int iKind, int iValue)
{
    switch (iKind) {
    case CPTZWndCameraMap::AutoScanChanged:
        m_pUi->m_pPTZCloud->setSectionChecked(CPTZCloud::Center, m_pSteering->IsScanning());
        UpdateContent();
        break;
    case CPTZWndCameraMap::LightChanged:
        m_pLight->SetOn(m_pPTZControl->IsLightOn());
        break;
    case CPTZWndCameraMap::WiperChanged:
        m_pWiper->SetOn(m_pPTZControl->IsWiperOn());
        break;
    case CPTZWndCameraMap::PresetChanged:
        UpdatePreset(iValue);
        break;
    case CPTZWndCameraMap::DeicingChanged:
        AskForState(CPTZCfgManager::GetDeicingState);
        break;
    case CPTZWndCameraMap::PTDeicingChanged:
        AskForState(CPTZCfgManager::GetPTDeicingState);
        break;
    case CPTZWndCameraMap::TracksChanged:
        ShowRunningTracks();
        UpdateContent();
        break;
    case CPTZWndCameraMap::PatrolsChanged:
        if (IsPatrolTabShown())
            RequestPatrols();
        break;
    case CPTZWndCameraMap::FunctionsChanged:
        AskForState(CPTZCfgManager::GetManualFaceSnapStatus);
        AskForState(CPTZCfgManager::GetAutomaticCruiseState);
        break;
    }
}

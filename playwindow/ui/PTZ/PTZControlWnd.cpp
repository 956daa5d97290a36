#include "playwindow/ui/PTZ/PTZControlWnd.h"

#include "playwindow/ui/PTZ/Private/BlinkingButton.h"
#include "playwindow/ui/PTZ/Private/PTZSteering.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"
#include "ui_PTZControlWnd.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtGui/QMouseEvent>

using namespace KestroPlayWindow;

namespace {

constexpr int GREY_AFTER_MS = 200;

const std::vector<int> DIAGONALS{1, 3, 7, 9};

QIcon PatternTabIcon()
{
    QIcon icon;
    for (const QIcon::Mode enMode : {QIcon::Normal, QIcon::Active, QIcon::Selected}) {
        icon.addPixmap(PanelIcon("Pattern.svg").pixmap(24, 24), enMode, QIcon::Off);
        icon.addPixmap(PanelIcon("Pattern_sli.svg").pixmap(24, 24), enMode, QIcon::On);
    }
    return icon;
}

} // namespace

CPTZControlWnd::CPTZControlWnd(QWidget* pParent, bool /*bReserved*/, bool bFishEye, bool bUseAbilityCache)
    : CBasicPTZWnd(pParent), m_pUi(std::make_unique<Ui::CPTZControlClass>()),
      m_bUseAbilityCache(bUseAbilityCache), m_camera(*this, *m_pPTZControl),
      m_pSteering(std::make_unique<CPTZSteering>(*m_pPTZControl)), m_pGreyTimer(new QTimer(this)),
      m_pKeyTimer(new QTimer(this))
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
    m_pUi->m_pPTZCloud->disconnect(this);       // as it hides, it lets go of what the mouse holds
    m_pSteering->EndMotions();
    CPTZWndCameraMap::Instance().RemovePTZWnd(this);
}

void CPTZControlWnd::InitLists()
{
    m_pPresets = std::make_unique<CPresetList>(*this, *m_pUi->m_pTreeViewPreset, m_camera, *m_pSteering);
    m_pPatrols = std::make_unique<CPatrolList>(*this, *m_pUi, m_camera, *m_pSteering);
    m_pPatterns = std::make_unique<CPatternList>(*this, *m_pUi->m_pPatternView, m_camera, *m_pSteering);
    for (QTreeView* pList :
         {static_cast<QTreeView*>(m_pUi->m_pPatternView), static_cast<QTreeView*>(m_pUi->m_pPatrolView),
          static_cast<QTreeView*>(m_pUi->m_pTreeViewPreset)})
        pList->setItemDelegate(new KestroGUIToolkit::CRightToLeftPixmapDelegate(pList));
    m_pUi->m_pFramePreset->hide(); // its buttons stand in each row
}

void CPTZControlWnd::ConnectSteering()
{
    using Panel = CPTZControlWnd;
    using Steering = CPTZSteering;
    Steering* const pSteering = m_pSteering.get();
    pSteering->SetSpeed(m_pUi->m_pSliderSpeed->value());
    connect(m_pUi->m_pSliderSpeed, &QSlider::valueChanged, pSteering, &Steering::SetSpeed);
    connect(pSteering, &Steering::SignalStateChanged, this, [this](int iKind) { m_camera.SyncState(iKind); });
    connect(pSteering, &Steering::SignalPatrolStopped, this, &Panel::SinalStopPratrol);
    connect(pSteering, &Steering::SignalFishEyeStart, this, &Panel::SignalPTZControlStart);
    connect(pSteering, &Steering::SignalFishEyeStop, this, &Panel::SignalPTZControlStop);
    connect(pSteering, &Steering::SignalSkyglassStart, this, &Panel::SignalSkyglassControl);
    connect(pSteering, &Steering::SignalSkyglassStop, this, &Panel::SignalSkyglassControlStop);
    connect(pSteering, &Steering::SignalSkyglassAutoScan, this, &Panel::SignalSkyglassAutoScanClicked);
}

void CPTZControlWnd::ConnectButtons()
{
    using Panel = CPTZControlWnd;
    const QString strPreset = ' ' + tr("PresetPositionAndName");
    struct Button
    {
        QAbstractButton* pButton;
        void (Panel::*pfnClicked)();
        QString strTip{};
    };
    const Button aButtons[] = {
        {m_pUi->m_pBtnPresetEdit, &Panel::OnClickBtnPresetEdit, tr("Save") + strPreset},
        {m_pUi->m_pBtnPresetRemove, &Panel::OnClickBtnPresetRemove, tr("Remove") + strPreset},
        {m_pUi->m_pBtnPresetRun, &Panel::OnClickBtnPresetRun, tr("CallPresets")},
        {m_pUi->m_pBtnPresetAdd, &Panel::OnClickBtnPresetAdd, tr("Add") + strPreset},
        {m_pUi->m_pBtn3D, &Panel::OnClickBtn3D, tr("3DPositioning")},
        {m_pUi->m_pBtnRegionalExposure, &Panel::OnClickBtnRegionalExposure, tr("RegionalExposure")},
        {m_pUi->m_pBtnRegionalFocus, &Panel::OnClickBtnRegionalFocus, tr("RegionalFocus")},
        {m_pUi->m_pBtnKeyFocus, &Panel::ClickBtnOneKeyFocus, tr("AuxiliaryFocus")},
        {m_pUi->m_pBtnResetPos, &Panel::ClickBtnResetPosition, tr("LensInitialization")},
        {m_pUi->m_pBtnLight, &Panel::OnClickBtnLight, tr("Light")},
        {m_pUi->m_pBtnWiper, &Panel::OnClickBtnWiper, tr("Wiper")},
        {m_pUi->m_pBtnManualTrack, &Panel::OnClickManualTrack, tr("ManualTracking")},
        {m_pUi->m_pBtnMenu, &Panel::OnClickBtnMenu, tr("Menu")},
        {m_pUi->m_pBtnCurise, &Panel::OnClickBtnCurise, tr("One-touchPatrol")},
        {m_pUi->m_pBtnLighthouse, &Panel::OnClickBtnLightHouse, tr("One-touchPark")},
        {m_pUi->m_pBtnDeicing, &Panel::OnClickBtnDeicing, tr("TheLensDeicingGEFgvJxE")},
        {m_pUi->m_pBtnManualFaceSnap, &Panel::OnClickBtnManualFaceSnap, tr("ManualFaceCapture")},
        {m_pUi->m_pBtnSynchronizeFOV, &Panel::OnClickBtnSynchronizeFOV, tr("SynchronizeFOV")},
        {m_pUi->m_pBtnPTDeicing, &Panel::OnClickBtnPTDeicing, tr("YuntaiDeicingJpdpmDvE")},
        {m_pUi->m_pBtnManualPersonTrack, &Panel::OnClickBtnManualPersonTrack,
         tr("MonitorTheTrackingOZvmKmj")},
        {m_pUi->m_pBtnAutomaticCruise, &Panel::OnClickBtnAutomaticCruise,
         tr("Kestro_Client.ajvndl0494.button")},
        {m_pUi->m_pBtnManualRanging, &Panel::OnClickBtnManualRanging, tr("ManualLaserRanging")},
        // These are held: see ConnectLensButtons.
        {m_pUi->m_pBtnFocusDistanceAdd, nullptr, tr("ZoomIn+")},
        {m_pUi->m_pBtnFocusDistanceSub, nullptr, tr("ZoomOut-")},
        {m_pUi->m_pBtnFocusPointAdd, nullptr, tr("Focus+")},
        {m_pUi->m_pBtnFocusPointSub, nullptr, tr("Focus-")},
        {m_pUi->m_pBtnApertureAdd, nullptr, tr("IRIS+")},
        {m_pUi->m_pBtnApertureSub, nullptr, tr("IRIS-")},
        // The form has their tips.
        {m_pUi->m_pConfirmBtn, &Panel::onFinishEditPatrolPath},
        {m_pUi->m_pCancelBtn, &Panel::onCancelEditPatrolPath},
        {m_pUi->m_pAddBtn, &Panel::onPatrolAddPreset},
        {m_pUi->m_pDelBtn, &Panel::onPatrolDelPreset},
        {m_pUi->m_pUpBtn, &Panel::onPatrolUpPreset},
        {m_pUi->m_pDownBtn, &Panel::onPatrolDownPreset},
    };
    for (const auto& [pButton, pfnClicked, strTip] : aButtons) {
        if (pfnClicked)
            connect(pButton, &QAbstractButton::clicked, this, pfnClicked);
        if (!strTip.isEmpty())
            pButton->setToolTip(strTip);
    }

    connect(m_pUi->m_pPTZCloud, &CPTZCloud::signalPressSection, this, &Panel::onPressSection);
    connect(m_pUi->m_pPTZCloud, &CPTZCloud::signalReleaseSection, this, &Panel::onReleaseSection);
    ConnectLensButtons();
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
    connect(m_pPresets.get(), &CPresetList::SignalCallInView, this, &Panel::SignalCallPreset);
    connect(m_pPresets.get(), &CPresetList::SignalSaveInView, this, &Panel::SignalSetPreset);
    connect(m_pPresets.get(), &CPresetList::SignalDone, this, &Panel::ClosePresetDlg);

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
        m_pPresets->Reset();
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
    m_pPatrols->Reset();
    OnUpdateTable();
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
        m_pAutomaticCruise->EndPolling();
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
        // A fisheye view has presets of its own, and the full view reads them all when it comes.
        if (m_camera.IsFishEye() || !m_camera.bFullView)
            break;
        m_pPresets->Update(iValue);
        m_pPatrols->Update();
        break;
    case CPTZWndCameraMap::DeicingChanged:
        m_camera.AskForState(CPTZCfgManager::GetDeicingState);
        break;
    case CPTZWndCameraMap::PTDeicingChanged:
        m_camera.AskForState(CPTZCfgManager::GetPTDeicingState);
        break;
    case CPTZWndCameraMap::TracksChanged:
        m_pPatrols->MarkRunning();
        m_pPatterns->MarkRunning();
        UpdateContent();
        break;
    case CPTZWndCameraMap::PatrolsChanged:
        m_pPatrols->Update();
        break;
    case CPTZWndCameraMap::FunctionsChanged:
        m_camera.AskForState(CPTZCfgManager::GetManualFaceSnapStatus);
        m_camera.AskForState(CPTZCfgManager::GetAutomaticCruiseState);
        break;
    }
}

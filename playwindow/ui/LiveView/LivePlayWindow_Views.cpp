// Views inside a camera's picture: the panoramic view and the fisheye expansion, and the panel that steers
// them.

#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"
#include "playwindow/ui/LiveView/cell/FisheyeExpansion.h"
#include "playwindow/ui/LiveView/cell/SkyglassView.h"
#include "playwindow/ui/PTZ/Private/PTZHead.h"

using namespace KestroPlayWindow;
using Window = CLivePlayWindow;

void CLivePlayWindow::CreateViews()
{
    m_pSkyglassView = std::make_unique<CSkyglassView>(this, m_pLiveViewController, m_pLiveViewMenuMgr,
                                                      [this] { OnSkyglassScanEnded(); });
    connect(m_pSkyglassView->GetAutoScanTimer(), &QTimer::timeout, this, &Window::OnTimerAutoScan);
    connect(m_pSkyglassView->GetPTZControlTimer(), &QTimer::timeout, this, &Window::OnTimerPTZControl);

    CFisheyeExpansion::Owner owner;
    owner.isCycling = [this] {
        bool bCycle = false;
        emit signalIsCycle(bCycle);
        return bCycle;
    };
    owner.room = [this] { return m_pOverlays->PictureRoom(); };
    owner.fetchState = [this](orbiscope::FisheyeStateInfo& state) {
        state.iWindowIndex = m_iWindowIndex;
        emit signalGetFisheyeInfo(state);
    };
    owner.keepState = [this](orbiscope::FisheyeStateInfo& state) {
        state.iWindowIndex = m_iWindowIndex;
        emit signalSetFisheyeInfo(state);
    };
    m_pFisheye = std::make_unique<CFisheyeExpansion>(this, m_pLiveViewController, std::move(owner));
    connect(m_pFisheye->Steering().GetPtzTimer(), &QTimer::timeout, this, &Window::onFishEyePTZ);
    connect(m_pOverlays->pToolBar, &CStreamPlayStateBarSupportTimeSlider::signalFisheyeModeBtnClicked, this,
            &Window::onFisheyeModeBtnClicked);
}

void CLivePlayWindow::DestroyViews()
{
    if (m_pPTZControlWnd)
        m_pPTZControlWnd->disconnect(this); // leaving its fisheye mode, it would call back
    m_pSkyglassView->Stop();
    m_pFisheye.reset();
}

void CLivePlayWindow::LeavePicture()
{
    EndMouseWork();
    EndPatternRecording();
    onCloseFisheye();
    m_pSkyglassView->Close();
}

void CLivePlayWindow::CloseViewsOfEndedStream()
{
    if (m_pFisheye->HasLostItsStream())
        onCloseFisheye();
    m_pSkyglassView->FollowPreview();
}

// The panoramic view comes back with the stream, where the user last saw it.
void CLivePlayWindow::HaltViewsOfLostStream()
{
    onCloseFisheye();
    m_pSkyglassView->Stop();
}

void CLivePlayWindow::SteerViewsBy(CPTZControlWnd* pPanel)
{
    using Panel = CPTZControlWnd;
    if (m_pPTZControlWnd == pPanel)
        return;
    if (m_pPTZControlWnd)
        m_pPTZControlWnd->disconnect(this);
    m_pSkyglassView->Stop();
    m_pFisheye->Steering().SetPanel(pPanel);
    connect(pPanel, &Panel::SignalSkyglassControl, this, &Window::OnSkyglassControl);
    connect(pPanel, &Panel::SignalSkyglassControlStop, this, &Window::OnSkyglassControlStop);
    connect(pPanel, &Panel::SignalSkyglassAutoScanClicked, this, &Window::OnSkyglassSkyglassAutoScan);
    connect(pPanel, &Panel::SignalPTZControlStart, this, &Window::onFishEyePtzControl);
    connect(pPanel, &Panel::SignalPTZControlStop, this, &Window::onFishEyePtzStop);
    connect(pPanel, &Panel::SignalPTZAutoScanClicked, this, &Window::onFishEyePtzAutoScan);
    connect(pPanel, &Panel::SignalCallPreset, this, &Window::onFishEyeCallPreset);
    connect(pPanel, &Panel::SignalSetPreset, this, &Window::onFishEyeSetPreset);
    connect(pPanel, &Panel::SignalRunPratrol, this, &Window::onFishEyeRunPratrol);
    connect(pPanel, &Panel::SinalStopPratrol, this, &Window::onFishEyeStopPratrol);
}

void CLivePlayWindow::SelectViews(bool bSelected)
{
    m_pFisheye->Steering().SetSelected(bSelected);
    if (!bSelected)
        m_pSkyglassView->EndDirection();
}

// Another window may show the camera, too, and its user may be recording.
void CLivePlayWindow::EndPatternRecording()
{
    kestro::ICamera* const pCamera = GetPreviewCamera();
    if (pCamera &&
        (!m_pPTZControlWnd || CPTZHead::Of(*pCamera)->pRecordedBy == m_pPTZControlWnd->GetPTZControl()))
        processPTZOpt(pCamera, PatternRecording);
}

// --- panoramic view ---

bool CLivePlayWindow::SetSkyglassParam(int iCommand, void* pParam)
{
    return m_pSkyglassView->SetSkyglassParam(iCommand, pParam);
}

void CLivePlayWindow::ExitSkyglassMode()
{
    m_pSkyglassView->ExitSkyglassMode();
}

void CLivePlayWindow::SkyglassRotate(const SkyglassTransformParam& struMove)
{
    m_pSkyglassView->SkyglassRotate(struMove);
}

void CLivePlayWindow::OnSkyglassControl(int iCommand, int iSpeed)
{
    if (m_bSelected)
        m_pSkyglassView->StartDirection(iCommand, iSpeed);
}

void CLivePlayWindow::OnSkyglassControlStop()
{
    if (m_bSelected)
        m_pSkyglassView->Stop();
}

void CLivePlayWindow::OnSkyglassSkyglassAutoScan(int iSpeed)
{
    if (!m_bSelected)
        return;
    m_pSkyglassView->SetAutoScan(iSpeed);
    onFishRestorePTZ();
}

// The panel's button must not go on showing a scan.
void CLivePlayWindow::OnSkyglassScanEnded()
{
    if (m_bSelected)
        onFishRestorePTZ();
}

void CLivePlayWindow::OnTimerAutoScan()
{
    m_pSkyglassView->SkyglassAutoScanStep();
}

void CLivePlayWindow::OnTimerPTZControl()
{
    m_pSkyglassView->DirectionStep();
}

// --- fisheye expansion ---

bool CLivePlayWindow::IsFishEyeExpanded() const
{
    return m_pFisheye && m_pFisheye->IsOpen();
}

void CLivePlayWindow::onShowFisheye()
{
    if (!m_pFisheye->Open())
        return;
    using Views = orbiscope::Orbiscope;
    using Frame = orbiscope::FishEyeModeFrame;
    const Views* pViews = m_pFisheye->GetViews();
    const Frame* pFrame = m_pFisheye->GetModeFrame();
    connect(pViews, &Views::signalFullScreen, this, &Window::onFisheyeFullScreen);
    connect(pViews, &Views::signalSnapshot, this, &Window::onFisheyeSnapshot);
    connect(pViews, &Views::signalCloseFisheye, this, &Window::onCloseFisheye);
    connect(pViews, &Views::signalGetMaximized, this, &Window::signalGetMaximized);
    connect(pViews, &Views::signalMousePress, this, [this] { SetSelected(true); });
    connect(pViews, &Views::signalSelWndChange, this, &Window::onFishRestorePTZ);
    connect(pFrame, &Frame::signalMountChanged, this, &Window::onDeviceMountTypeChanged);
    connect(pFrame, &Frame::signalExpandModeTriggered, this, &Window::onHideFisheyeMode);
    connect(pFrame, &Frame::signalExpandModeTriggered, this, &Window::onFishRestorePTZ);
    m_pOverlays->Raise();
    ShowLiveToolBar();
}

void CLivePlayWindow::onCloseFisheye()
{
    if (!m_pFisheye->IsOpen())
        return;
    m_pFisheye->Close();
    ShowLiveToolBar();
}

void CLivePlayWindow::onRefreshFisheye()
{
    if (!m_pFisheye->IsOpen())
        return;
    m_pFisheye->Refresh();
    ShowLiveToolBar();
}

void CLivePlayWindow::ShowLiveToolBar()
{
    using Bar = CStreamPlayStateBarSupportTimeSlider;
    SetToolBarType(IsFishEyeExpanded() ? Bar::FisheyeExpansion : Bar::LiveView);
}

void CLivePlayWindow::onFisheyeModeBtnClicked()
{
    m_pFisheye->ShowModeFrame(*m_pOverlays->pToolBar);
}

void CLivePlayWindow::onHideFisheyeMode()
{
    m_pFisheye->HideModeFrame();
}

void CLivePlayWindow::onDeviceMountTypeChanged(orbiscope::MountType::Type enumType)
{
    m_pFisheye->WriteMountType(enumType);
}

void CLivePlayWindow::onFisheyeFullScreen()
{
    if (const QWidget* pViews = m_pFisheye->GetViews())
        emit SignalLiveViewPlayWindowDoubleClick(pViews->x(), pViews->y(), false);
}

void CLivePlayWindow::onFisheyeSnapshot()
{
    m_pFisheye->Snapshot();
}

void CLivePlayWindow::onFishEyePtzControl(int iCommand, int iSpeed)
{
    m_pFisheye->Steering().StartDirection(iCommand, iSpeed);
}

void CLivePlayWindow::onFishEyePTZ()
{
    if (sender() == m_pFisheye->Steering().GetPtzTimer())
        m_pFisheye->Steering().DirectionStep();
}

void CLivePlayWindow::onFishEyePtzStop()
{
    m_pFisheye->Steering().EndDirection();
}

void CLivePlayWindow::onFishEyePtzAutoScan(int iSpeed)
{
    m_pFisheye->Steering().AutoScan(iSpeed);
    onFishRestorePTZ();
}

void CLivePlayWindow::onFishEyeCallPreset(int iPresetIdx)
{
    m_pFisheye->Steering().CallPreset(iPresetIdx);
}

void CLivePlayWindow::onFishEyeSetPreset(int iPresetIdx)
{
    m_pFisheye->Steering().SetPreset(iPresetIdx);
}

void CLivePlayWindow::onFishEyeRunPratrol()
{
    m_pFisheye->Steering().RunPatrol();
}

void CLivePlayWindow::onFishEyeStopPratrol()
{
    m_pFisheye->Steering().StopPatrol();
}

void CLivePlayWindow::onFishRestorePTZ()
{
    if (IsFishEyeExpanded())
        m_pFisheye->Steering().RestorePanel();
    else if (m_bSelected && IsSteeredByPanel()) // another window may show the camera, too
        m_pPTZControlWnd->SetFishEyeAutoScanState(m_pSkyglassView->GetAutoScanTimer()->isActive());
}

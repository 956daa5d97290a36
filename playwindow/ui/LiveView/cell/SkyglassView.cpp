/*
 * Opens a panoramic view in the player and turns every kind of input into small moves of it. Panel
 * directions, auto scan, drags, wheel and pinches each become a Move, and all pass through
 * SkyglassRotate(), which drops them while the view is closed. The port noted at opening ties the
 * view to its stream. Opening and closing both go through SetMode(), which first ends any
 * movement.
 */
#include "playwindow/ui/LiveView/cell/SkyglassView.h"

#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"

#include <QtWidgets/QWidget>

namespace KestroPlayWindow {

namespace {

constexpr int MOVE_REPEAT_MS = 30;

} // namespace

CSkyglassView::CSkyglassView(QWidget* pWindow, CLiveViewController* pController, CLiveViewMenuMgr* pMenuMgr,
                             std::function<void()> onScanEnded)
    : m_pWindow(pWindow), m_pController(pController), m_pMenuMgr(pMenuMgr),
      m_onScanEnded(std::move(onScanEnded))
{
}

int CSkyglassView::Port() const
{
    return int(m_pController->GetPreview()->GetPlayPort());
}

void CSkyglassView::ShowFailed(const char* szKey) const
{
    if (const kestro::ICamera* pCamera = m_pController->GetPreviewCamera())
        ShowFailure(*pCamera, m_pWindow->metaObject()->tr(szKey, nullptr), m_pWindow);
}

// --- on and off ---

bool CSkyglassView::SetSkyglassParam(int iCommand, void* pParam)
{
    // Without a Skyglass camera the call fails silently; only a refusal by the player brings a
    // notice.
    if (!m_pController->GetPreviewCamera() || !m_pController->IsSkyglass())
        return false;
    if (m_skyglassController.SkyglassSetParam(Port(), iCommand, pParam))
        return true;
    ShowFailed("FailedToSetParameters");
    return false;
}

bool CSkyglassView::Switch(bool bEnable)
{
    Avlume::SkyglassSwitchParam block = SkyglassMotion::SwitchBlock(bEnable);
    return SetSkyglassParam(Avlume::SKYGLASS_SWITCH_VIEW, &block);
}

void CSkyglassView::SetMode(bool bOpen)
{
    // Timers and drag are cleared on opening too, so no movement carries over from an earlier
    // view.
    Stop();
    m_ptDrag.reset();
    m_bSkyglassMode = bOpen;
    m_iPort = Port();
    m_pMenuMgr->SetPanoramicViewState(bOpen);
}

void CSkyglassView::Open()
{
    if (Switch(true))
        SetMode(true);
}

void CSkyglassView::ExitSkyglassMode()
{
    if (Switch(false))
        SetMode(false);
}

void CSkyglassView::Close()
{
    // The player is asked only if the view is open, but SetMode() runs in any case.
    if (m_bSkyglassMode)
        Switch(false);
    SetMode(false);
}

void CSkyglassView::FollowPreview()
{
    // Switch(false) is not used here: it would address the current port, not the one the view was
    // opened on.
    if (m_bSkyglassMode && m_iPort != Port())
        SetMode(false);
}

// --- moving ---

void CSkyglassView::SkyglassRotate(const SkyglassTransformParam& struMove)
{
    // Checked before each move, so that a step is not sent to a port whose stream has ended.
    FollowPreview();
    if (!m_bSkyglassMode || m_skyglassController.SkyglassRotate(m_iPort, &struMove))
        return;
    ShowFailed("MovingTheViewFailed");
    Stop(); // or the notice would come with every step
}

void CSkyglassView::Rotate(const SkyglassMotion::Move& move)
{
    SkyglassRotate(SkyglassMotion::TransformOf(move));
}

void CSkyglassView::StartDirection(int iCommand, int iSpeed)
{
    if (!m_bSkyglassMode)
        return;
    // The move is worked out once, and each timer step repeats it.
    m_direction = SkyglassMotion::OfCommand(iCommand, iSpeed);
    m_ptzControlTimer.start(MOVE_REPEAT_MS);
    DirectionStep();
}

void CSkyglassView::DirectionStep()
{
    Rotate(m_direction);
}

void CSkyglassView::SetAutoScan(int iSpeed)
{
    // A new speed takes effect even in a running scan, because each step reads this field.
    m_iScanSpeed = iSpeed;
    if (iSpeed == 0)
        m_autoScanTimer.stop();
    else if (m_bSkyglassMode)
        m_autoScanTimer.start(MOVE_REPEAT_MS);
    else
        m_onScanEnded();
}

void CSkyglassView::SkyglassAutoScanStep()
{
    Rotate(SkyglassMotion::OfAutoScan(m_iScanSpeed));
}

void CSkyglassView::Stop()
{
    EndDirection();
    if (!m_autoScanTimer.isActive())
        return;
    // Stopped before the callback, so a Stop() called from there finds no scan and does not report
    // twice.
    m_autoScanTimer.stop();
    m_onScanEnded();
}

void CSkyglassView::BeginDrag(const QPoint& pt)
{
    if (m_bSkyglassMode)
        m_ptDrag = pt;
}

void CSkyglassView::Drag(const QPoint& pt, const QSize& picture)
{
    // Each call moves by the distance since the last one: x going 100, 110, 125 gives 10 and then
    // 15. After SetMode() has cleared the point, drags do nothing until BeginDrag().
    if (m_ptDrag)
        Rotate(SkyglassMotion::OfDrag(pt - std::exchange(*m_ptDrag, pt), picture));
}

void CSkyglassView::Wheel(int iDelta)
{
    Rotate(SkyglassMotion::OfWheel(iDelta));
}

bool CSkyglassView::Touch(const QEvent& event)
{
    if (!m_bSkyglassMode || !SkyglassMotion::IsTouch(event))
        return false;
    if (const auto move = SkyglassMotion::OfPinch(event))
        Rotate(*move);
    // Touches that give no pinch are taken as well while the view is open.
    return true;
}

} // namespace KestroPlayWindow

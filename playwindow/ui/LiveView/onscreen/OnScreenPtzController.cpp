#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"

#include "playwindow/common/Notices.h"
#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"
#include "playwindow/ui/PTZ/PTZCfgManager.h"

#include <QtCore/QEvent>

#include <algorithm>

using namespace KestroPlayWindow;

namespace {

constexpr COLORREF FAR_FRAME_COLOR = 0xACACA9;
constexpr QPoint NOWHERE(-26, -26); // no mark placed there can be seen

// The panel's button of each mode that the panel switches.
struct PanelMode
{
    int iMode;
    void (CPTZControlWnd::*pfnSetOpened)(bool);
};
constexpr PanelMode PANEL_MODES[] = {
    {COnScreenPtzController::Position3D, &CPTZControlWnd::Set3DPositionOpened},
    {COnScreenPtzController::ManualTracking, &CPTZControlWnd::SetManualTrackOpened},
    {COnScreenPtzController::RegionalExposure, &CPTZControlWnd::SetRegionalExposureOpened},
    {COnScreenPtzController::RegionalFocus, &CPTZControlWnd::SetRegionalFocusOpened},
    {COnScreenPtzController::PersonTracking, &CPTZControlWnd::SetManualPersonTrackOpened},
};

void Line(HDC hDC, int iX1, int iY1, int iX2, int iY2)
{
    MoveToEx(hDC, iX1, iY1, nullptr);
    LineTo(hDC, iX2, iY2);
}

} // namespace

COnScreenPtzController::COnScreenPtzController(QWidget* pCell, CLiveViewMenuMgr* pMenuMgr)
    : QObject(pCell), m_pCell(pCell), m_pMenuMgr(pMenuMgr), m_hThinPen(CreatePen(PS_SOLID, 1, FRAME_COLOR)),
      m_hThickPen(CreatePen(PS_SOLID, 2, FAR_FRAME_COLOR)), m_hMarkPen(CreatePen(PS_SOLID, 1, MARK_COLOR)),
      m_hMarkBrush(CreateSolidBrush(MARK_COLOR))
{
    qRegisterMetaType<CPTZControlWnd::PtzControlType>();
    qRegisterMetaType<QVector<Avlume::Sharp>>("QVector<Avlume::Sharp>");
    ShowOpened(PtzDirections, false);
    ShowOpened(DigitalZoom, false);
    pCell->installEventFilter(this);
}

COnScreenPtzController::~COnScreenPtzController()
{
    GiveLinkageBack();
    for (HGDIOBJ hObject : {m_hThinPen, m_hThickPen, m_hMarkPen, m_hMarkBrush})
        DeleteObject(hObject);
}

void COnScreenPtzController::SetPTZControlWnd(CPTZControlWnd* pPTZControlWnd)
{
    if (m_pPTZControlWnd)
        disconnect(m_pPTZControlWnd, nullptr, this, nullptr);
    m_pPTZControlWnd = pPTZControlWnd;
    if (!pPTZControlWnd)
        return;
    connect(pPTZControlWnd, &CPTZControlWnd::SignalOpen3DPos, this,
            &COnScreenPtzController::On3DPositionChange);
    connect(pPTZControlWnd, &CPTZControlWnd::SignalOpenManualTrack, this,
            &COnScreenPtzController::OnManualTrackChange);
    connect(pPTZControlWnd, &CPTZControlWnd::signalOpenManualPersonTrack, this,
            &COnScreenPtzController::onOpenManualPersonTrack);
    connect(pPTZControlWnd, &CPTZControlWnd::SignalOpenRegionalExposure, this,
            &COnScreenPtzController::OnRegionalExposureChange);
    connect(pPTZControlWnd, &CPTZControlWnd::SignalOpenRegionalFocus, this,
            &COnScreenPtzController::OnRegionalFocusChange);
}

void COnScreenPtzController::SetMode(int iMode)
{
    const std::lock_guard lock(m_mutex);
    m_draw.iMode = iMode;
}

void COnScreenPtzController::SetDrag(bool bPressed, const QPoint& ptStart, const QPoint& ptEnd)
{
    const std::lock_guard lock(m_mutex);
    m_draw.bPressed = bPressed;
    m_draw.ptStart = ptStart;
    m_draw.ptEnd = ptEnd;
}

void COnScreenPtzController::Unmark()
{
    SetDrag(false, NOWHERE, NOWHERE);
}

bool COnScreenPtzController::IsRectangleMode(int iMode)
{
    return iMode == Position3D || iMode == ManualTracking || iMode == RegionalExposure ||
           iMode == RegionalFocus;
}

bool COnScreenPtzController::MovesCamera() const
{
    constexpr int MODES[] = {PtzDirections, Position3D, ManualTracking, BallLinkage, PersonTracking};
    return std::ranges::find(MODES, m_draw.iMode) != std::end(MODES);
}

void COnScreenPtzController::SetPictureRects(const QRect& rcVideo, const QRect& rcActive)
{
    m_rcVideo = rcVideo;
    m_rcActive = rcActive;
}

void COnScreenPtzController::ShowOpened(int iMode, bool bOpen)
{
    if (iMode == PtzDirections && m_pMenuMgr)
        m_pMenuMgr->SetPTZControlState(bOpen);
    if (iMode == DigitalZoom && m_pMenuMgr)
        m_pMenuMgr->SetDigitalZoomState(bOpen);
    if (iMode == BallLinkage && m_pMenuMgr)
        m_pMenuMgr->SetBallLinkChecked(bOpen ? CLiveViewMenuMgr::BallLinkManual
                                             : CLiveViewMenuMgr::BallLinkClose);
    for (const PanelMode& row : PANEL_MODES)
        if (row.iMode == iMode && m_pPTZControlWnd && m_isSteered())
            (m_pPTZControlWnd->*row.pfnSetOpened)(bOpen);
}

// The dome is told, not asked: whoever closes something waits for nobody.
void COnScreenPtzController::TakeLinkage()
{
    if (!m_pPTZControlWnd || !m_isSteered() || !m_maySteer())
        return;
    m_pFreed = m_pPTZControlWnd->GetPTZControl()->GetHead();
    if (!m_pFreed)
        return;
    m_pFreed->Send({.enKind = HeadCommand::Ends, .enAction = Linked});
    m_pFreed->pFreedBy = this;
}

// Wherever the panel is by now.
bool COnScreenPtzController::GiveLinkageBack()
{
    const auto pHead = std::exchange(m_pFreed, nullptr);
    if (!pHead || pHead->pFreedBy != this)
        return false;
    pHead->Send({.enKind = HeadCommand::Begins, .enAction = Linked, .answer = LeaveUnlessLinked(pHead)});
    return true;
}

// Nobody shall take a dome for linked that has refused it.
std::function<void(bool, Fundra::Error::ErrorCode)>
COnScreenPtzController::LeaveUnlessLinked(const std::shared_ptr<CPTZHead>& pHead)
{
    return [pThis = QPointer(this), pCamera = pHead->Camera(),
            pAsked = std::weak_ptr(pHead)](bool bAccepted, const auto& error) {
        if (bAccepted || !pThis)
            return;
        const auto pHead = pAsked.lock();
        if (pThis->m_draw.iMode == BallLinkage && !(pHead && pHead->IsWanted(Linked)))
            pThis->SetOperationMode(NoOperation, true, true);
        ShowFailure(*pCamera, error, QObject::tr(CONTROLLING_FAILED), pThis->m_pCell);
    };
}

void COnScreenPtzController::LinkBallOnDevice(bool bOn)
{
    if (!m_bBallLinkConfigurable || !m_pPTZControlWnd)
        return;
    const CPTZControl& control = *m_pPTZControlWnd->GetPTZControl();
    if (!control.GetHead())
        return;
    CPTZCfgManager& manager = CPTZCfgManager::Instance();
    manager.SetPTZCtrlStream(control.GetStream(), control.GetHead()); // it may hold another panel's
    manager.SetBallLinkState(bOn, LeaveUnlessLinked(control.GetHead()));
}

void COnScreenPtzController::SetBallLinkMode(int iMode, bool bBallLinkConfigurable)
{
    SetMode(iMode);
    m_bBallLinkConfigurable = bBallLinkConfigurable;
}

void COnScreenPtzController::StopMoving()
{
    m_bMoving = false;
    // Any direction's stop ends the motion.
    emit SignalOnScreenPtzCtrl(CPTZControlWnd::PtzUp, true, false);
}

void COnScreenPtzController::ResetZoom()
{
    ResetZoomRegion();
    emit SignalEZoomCtrl(1, 1, 0, 0); // the whole picture
}

void COnScreenPtzController::SetState(int iMode, bool bOpen)
{
    ShowOpened(iMode, bOpen);
    if (!bOpen && iMode == PtzDirections && m_draw.iMode == PtzDirections)
        StopMoving();
    if (!bOpen && iMode == DigitalZoom)
        ResetZoom();
    SetCursorState(bOpen);
}

void COnScreenPtzController::SetBallLinkState(bool bOpen)
{
    LinkBallOnDevice(bOpen);
    SetCursorState(bOpen);
}

void COnScreenPtzController::SetCursorState(bool bOpen)
{
    if (!bOpen)
        emit SignalRestoreMouseCursor();
}

void COnScreenPtzController::LeaveMode()
{
    if (m_draw.bPressed)
        CancelPress();
    if (m_draw.iMode != NoOperation)
        SetState(m_draw.iMode, false);
}

void COnScreenPtzController::SetOperationMode(int iMode, bool bOpen, bool bKeepLinkage,
                                              bool bBallLinkConfigurable)
{
    m_bBallLinkConfigurable = bBallLinkConfigurable;
    SetOperationMode(iMode, bOpen, bKeepLinkage);
}

void COnScreenPtzController::SetOperationMode(int iMode, bool bOpen, bool bKeepLinkage)
{
    const int iFormer = m_draw.iMode;
    if (bOpen && iMode == iFormer)
        return;
    LeaveMode();
    if (!bOpen && iFormer == BallLinkage)
        LinkBallOnDevice(false);
    else if (iFormer == BallLinkage && !bKeepLinkage)
        TakeLinkage();
    const bool bNextTakesIt = bOpen && iMode != NoOperation && iMode != BallLinkage;
    const bool bLinkedAgain = !bNextTakesIt && GiveLinkageBack();
    if (!bOpen)
        iMode = bLinkedAgain ? BallLinkage : NoOperation;
    SetMode(iMode);
    ShowOpened(iMode, true);
    if (iMode == ManualThermometry)
        Unmark();
    if (bOpen && iMode == BallLinkage)
        LinkBallOnDevice(true);
    m_showLinkage();
}

void COnScreenPtzController::FollowPanel(int iMode, bool bOpen)
{
    if (!m_isSteered())
        return;
    if (bOpen || m_draw.iMode == iMode)
        SetOperationMode(iMode, bOpen, false);
    if (!bOpen)
        SetDrag(false, {}, {});
}

void COnScreenPtzController::OnPTZCtrlWndClose()
{
    if (m_draw.iMode == PtzDirections || m_draw.iMode == Position3D)
        SetOperationMode(m_draw.iMode, false, true);
}

bool COnScreenPtzController::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    if (pWatched == m_pCell && (pEvent->type() == QEvent::Enter || pEvent->type() == QEvent::Leave)) {
        if (!m_draw.bPressed)
            Unmark();
        if (pEvent->type() == QEvent::Leave && m_draw.iMode != ManualThermometry)
            emit SignalDrawDigitalZoom({});
    }
    return QObject::eventFilter(pWatched, pEvent);
}

void COnScreenPtzController::SetManualThermometryData(std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> vecResults)
{
    m_marks.SetResults(std::move(vecResults));
}

void COnScreenPtzController::UpdateManualThermometrySharps()
{
    m_vecRuleShapes = m_bUseShapeOverlay ? m_marks.Shapes() : QVector<Avlume::Sharp>();
    emit SignalDrawDigitalZoom(m_vecRuleShapes);
}

void COnScreenPtzController::DrawCallback(long /*nPort*/, HDC hDC, void* pUser)
{
    static_cast<COnScreenPtzController*>(pUser)->OnDraw(hDC);
}

void COnScreenPtzController::OnDraw(HDC hDC)
{
    m_mutex.lock();
    const DrawState draw = m_draw;
    m_mutex.unlock();
    const QPoint a = draw.ptStart;
    const QPoint b = draw.ptEnd;

    if (draw.bPressed && a != b) {
        // The two edges at the end that moves are thicker.
        const HGDIOBJ hFormer = SelectObject(hDC, m_hThinPen);
        Line(hDC, a.x(), a.y(), a.x(), b.y());
        Line(hDC, a.x(), a.y(), b.x(), a.y());
        SelectObject(hDC, m_hThickPen);
        Line(hDC, b.x(), b.y(), b.x(), a.y());
        Line(hDC, b.x(), b.y(), a.x(), b.y());
        SelectObject(hDC, hFormer);
    } else if (IsTrackingMode(draw.iMode)) {
        const HGDIOBJ hPen = SelectObject(hDC, m_hMarkPen);
        const HGDIOBJ hBrush = SelectObject(hDC, m_hMarkBrush);
        if (a == b)
            Ellipse(hDC, a.x() - MARK_RADIUS, a.y() - MARK_RADIUS, a.x() + MARK_RADIUS, a.y() + MARK_RADIUS);
        SelectObject(hDC, hPen);
        SelectObject(hDC, hBrush);
    }

    if (draw.iMode == ManualThermometry) {
        const HGDIOBJ hFormer = SelectObject(hDC, m_hMarkPen);
        if (a == b)
            ThermometryMarks::DrawCross(hDC, a);
        m_marks.Draw(hDC);
        SelectObject(hDC, hFormer);
    }
}

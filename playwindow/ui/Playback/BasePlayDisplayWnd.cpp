/*
 * Connects draw delegates to the player through the playback controller and paints a caption
 * behind the picture. Starting a delegate first stops the others, then registers its static
 * callback with the controller, so a start has no effect until a controller is set. The zoom
 * delegate reports a chosen region by signal; it goes on to the controller, and a refusal resets
 * the zoom. Menu, controller and delegates are held in guarded pointers, so one destroyed
 * elsewhere reads as null here.
 */
#include "playwindow/ui/Playback/BasePlayDisplayWnd.h"

#include "playwindow/controller/Playback/Base/AbstractPlaybackController.h"
#include "playwindow/ui/Playback/draw/DigitalZoomDelegate.h"
#include "playwindow/ui/Playback/menu/BasePlayWndMenu.h"

#include <QtGui/QPainter>

namespace KestroPlayWindow {

CBasePlayDisplayWnd::CBasePlayDisplayWnd(QWidget* pParent) : QFrame(pParent)
{
    setFrameShape(QFrame::NoFrame);
}

CBasePlayDisplayWnd::~CBasePlayDisplayWnd()
{
    OnCloseAllDraw(); // the player must not call a delegate that has gone
}

void CBasePlayDisplayWnd::SetMenuManager(QObject* pMenu)
{
    m_pMenu = qobject_cast<CBasePlayWndMenu*>(pMenu);
}

void CBasePlayDisplayWnd::SetPlaybackController(QObject* pController)
{
    m_pController = qobject_cast<CAbstractPlaybackController*>(pController);
}

CBasePlayWndMenu* CBasePlayDisplayWnd::GetMenuManager() const
{
    return m_pMenu;
}

QObject* CBasePlayDisplayWnd::GetPlaybackController() const
{
    return m_pController;
}

// A delegate added twice is kept once and still reported as added; connecting it again would
// deliver each zoom signal twice.
bool CBasePlayDisplayWnd::AddDrawDelegate(CAbstractDrawDelegate* pDelegate)
{
    if (m_vecDelegates.contains(pDelegate))
        return true;
    m_vecDelegates.append(pDelegate);
    if (const auto* pZoom = qobject_cast<CDigitalZoomDelegate*>(pDelegate)) {
        connect(pZoom, &CDigitalZoomDelegate::SignalDigitalZoomRegion, this,
                &CBasePlayDisplayWnd::OnSetDisplayRegion);
        connect(pZoom, &CDigitalZoomDelegate::SignalDigitalZoomChanged, this,
                &CBasePlayDisplayWnd::OnDigitalZoomChanged);
    }
    return true;
}

// The first delegate of the type wins. One that was destroyed leaves a null entry, which is
// skipped.
CAbstractDrawDelegate* CBasePlayDisplayWnd::GetDrawDelegate(int iType) const
{
    for (CAbstractDrawDelegate* pDelegate : m_vecDelegates)
        if (pDelegate && pDelegate->GetDrawType() == iType)
            return pDelegate;
    return nullptr;
}

bool CBasePlayDisplayWnd::IsDrawDelegateActive(int iType) const
{
    const CAbstractDrawDelegate* pDelegate = GetDrawDelegate(iType);
    return pDelegate && pDelegate->IsActive();
}

void CBasePlayDisplayWnd::StartDrawDelegate(int iType)
{
    if (!m_pController)
        return;
    // Must come before the registration below: stopping clears the controller's callbacks and
    // would wipe a new one. If there is no delegate of this type, the others are stopped all the
    // same.
    OnCloseAllDraw();
    CAbstractDrawDelegate* pDelegate = GetDrawDelegate(iType);
    if (!pDelegate)
        return;
    if (iType == CAbstractDrawDelegate::AudioLevel)
        m_pController->RegisterAudioDBCBFun(&CAbstractDrawDelegate::AudioDBCallback, pDelegate);
    else
        m_pController->RegisterDrawFun(&CAbstractDrawDelegate::DrawCallback, pDelegate, 0);
    pDelegate->StartDraw(this);
}

void CBasePlayDisplayWnd::StartAndRefreshDrawDelegate(int iType)
{
    StartDrawDelegate(iType);
    if (CAbstractDrawDelegate* pDelegate = GetDrawDelegate(iType))
        pDelegate->RefreshDraw();
}

void CBasePlayDisplayWnd::StopDrawDelegate(int iType)
{
    Stop(GetDrawDelegate(iType));
}

void CBasePlayDisplayWnd::ResetDrawDelegate(int iType)
{
    if (CAbstractDrawDelegate* pDelegate = GetDrawDelegate(iType))
        pDelegate->ResetDraw();
}

// Takes both callbacks back from the controller, whichever delegate is meant, and does so before
// StopDraw, so that the player is unhooked when the delegate ends its work.
void CBasePlayDisplayWnd::Stop(CAbstractDrawDelegate* pDelegate)
{
    if (!pDelegate)
        return;
    if (m_pController) {
        m_pController->RegisterDrawFun(nullptr, nullptr, 0);
        m_pController->RegisterAudioDBCBFun(nullptr, nullptr);
    }
    pDelegate->StopDraw();
}

void CBasePlayDisplayWnd::OnCloseAllDraw()
{
    // The const view keeps the loop from detaching the implicitly shared vector.
    for (CAbstractDrawDelegate* pDelegate : std::as_const(m_vecDelegates))
        Stop(pDelegate);
}

void CBasePlayDisplayWnd::SetCaption(const QString& strCaption)
{
    m_strCaption = strCaption;
    update();
}

void CBasePlayDisplayWnd::paintEvent(QPaintEvent* pEvent)
{
    QFrame::paintEvent(pEvent);
    QPainter(this).drawText(rect(), Qt::AlignCenter | Qt::TextWordWrap, m_strCaption);
}

void CBasePlayDisplayWnd::SetDisplaySize(int iWidth, int iHeight)
{
    m_displaySize = {iWidth, iHeight};
    emit SignalPlaybackDisplayWndSizeChanged();
}

void CBasePlayDisplayWnd::GetDisplaySize(int& iWidth, int& iHeight) const
{
    iWidth = m_displaySize.width();
    iHeight = m_displaySize.height();
}

void CBasePlayDisplayWnd::OnPopupMenu()
{
    if (m_pMenu)
        m_pMenu->PopupMenu(QCursor::pos());
}

// A region the controller refuses must not stay on the zoom delegate, so both go back to the whole
// picture.
void CBasePlayDisplayWnd::OnSetDisplayRegion(float fLefPer, float fTopPer, float fRightPer, float fBottomPer)
{
    if (m_pController && !m_pController->SetDisplayRegion(fLefPer, fTopPer, fRightPer, fBottomPer))
        OnResetDigitalZoomState();
}

void CBasePlayDisplayWnd::OnDigitalZoomChanged(bool bOpened)
{
    if (m_pMenu)
        m_pMenu->SetDigitalZoomState(bOpened);
}

// The controller is called directly and its answer is not looked at, so a refusal here does not
// lead to another reset.
void CBasePlayDisplayWnd::OnResetDigitalZoomState()
{
    ResetDrawDelegate(CAbstractDrawDelegate::DigitalZoom);
    if (m_pController) // the next drag counts from the whole picture
        m_pController->SetDisplayRegion(-1, -1, -1, -1);
}

} // namespace KestroPlayWindow

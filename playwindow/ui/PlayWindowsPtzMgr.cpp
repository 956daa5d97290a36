/*
 * Connects the cells that play live pictures with the one panel that steers cameras. Bind() gives
 * the cells their panel and listens to them; a selected cell becomes the current one, and its
 * camera is handed to the panel by UpdatePTZControlWnd(). Later events count only if they come
 * from the current cell. A timer looks for a right to steer that has come back, and ClearPanel()
 * releases the camera when the cell has none or is destroyed.
 */
#include "playwindow/ui/PlayWindowsPtzMgr.h"

#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"

#include <QtCore/QTimer>

using Livora::CPreviewObserver;
using Window = CLivePlayWindow;

namespace {

constexpr int NO_PATROLS = 4; // of the camera's patrol mode
constexpr int RIGHT_POLL_MS = 1000;

} // namespace

CPlayWindowsPtzMgr::CPlayWindowsPtzMgr(QWidget* pParent) : QObject(pParent)
{
    auto* const pTimer = new QTimer(this); // nobody tells of a changed right
    connect(pTimer, &QTimer::timeout, this, &CPlayWindowsPtzMgr::WakePanel);
    // Once a second; WakePanel() changes nothing unless the panel is locked and the cell may steer
    // again.
    pTimer->start(RIGHT_POLL_MS);
}

void CPlayWindowsPtzMgr::SetPTZControlWnd(CPTZControlWnd* pPTZControlWnd)
{
    m_pPTZControlWnd = pPTZControlWnd;
    for (const QPointer<Window>& pPlayWindow : qAsConst(m_vecPlayWindows))
        if (qobject_cast<CStreamPlayWindow*>(pPlayWindow))
            pPlayWindow->SetPTZControlWnd(pPTZControlWnd);
}

void CPlayWindowsPtzMgr::SetPlayWindows(const QVector<CStreamPlayWindowWithTask*>& vecPlayWindows)
{
    Bind(CStreamPlayWindowWithTask::staticMetaObject,
         QVector<Window*>(vecPlayWindows.begin(), vecPlayWindows.end()));
}

void CPlayWindowsPtzMgr::SetPlayWindows(const QVector<CStreamPlayWindow*>& vecPlayWindows)
{
    Bind(CStreamPlayWindow::staticMetaObject, QVector<Window*>(vecPlayWindows.begin(), vecPlayWindows.end()));
}

void CPlayWindowsPtzMgr::Bind(const QMetaObject& kind, const QVector<Window*>& vecPlayWindows)
{
    // Cells of this kind are replaced, while those of the other kind stay bound. Without this a
    // cell that is passed again would be listed twice.
    Unbind(kind);
    for (Window* pPlayWindow : vecPlayWindows) {
        if (!pPlayWindow)
            continue;
        m_vecPlayWindows.append(pPlayWindow);
        connect(pPlayWindow, &Window::SignalPlayWindowSelected, this,
                &CPlayWindowsPtzMgr::OnUpdateActiveState, Qt::UniqueConnection);
        connect(pPlayWindow, &Window::SignalUpdateLiveViewState, this,
                &CPlayWindowsPtzMgr::OnUpdateLiveViewState, Qt::UniqueConnection);
        connect(pPlayWindow, &Window::SignalPlayTypeChanged, this, &CPlayWindowsPtzMgr::OnPlayTypeChanged,
                Qt::UniqueConnection);
        pPlayWindow->SetPTZControlWnd(m_pPTZControlWnd);
    }
    // A missing cell in the list empties the panel, after the others have been bound.
    if (vecPlayWindows.contains(nullptr))
        ClearPanel();
}

void CPlayWindowsPtzMgr::ClearPlayWindows()
{
    // The kind is the common base class here, so cells of both kinds are released.
    Unbind(Window::staticMetaObject);
}

void CPlayWindowsPtzMgr::Unbind(const QMetaObject& kind)
{
    for (QPointer<Window>& pPlayWindow : m_vecPlayWindows) {
        // The cast also accepts derived classes. It gives null for a cell that has been destroyed,
        // so nothing is called on it.
        if (kind.cast(pPlayWindow.data())) {
            disconnect(pPlayWindow, &Window::SignalPlayWindowSelected, this, nullptr);
            disconnect(pPlayWindow, &Window::SignalUpdateLiveViewState, this, nullptr);
            disconnect(pPlayWindow, &Window::SignalPlayTypeChanged, this, nullptr);
            pPlayWindow->SetPTZControlWnd(nullptr);
            // Only emptied here, as removing it would disturb the loop. The line after the loop
            // removes these together with the pointers of destroyed cells.
            pPlayWindow.clear();
        }
    }
    m_vecPlayWindows.removeAll(nullptr);
}

void CPlayWindowsPtzMgr::OnUpdateActiveState()
{
    // Works only as a slot: in a direct call sender() is null, and nothing happens.
    auto* pPlayWindow = qobject_cast<Window*>(sender());
    if (!pPlayWindow)
        return;
    // Commands of the panel reach all cells; only the selected one obeys.
    if (m_pCurrentPlayWindow && m_pCurrentPlayWindow != pPlayWindow)
        m_pCurrentPlayWindow->SetSelected(false);
    UpdatePTZControlWnd(pPlayWindow, true);
    m_pCurrentPlayWindow = pPlayWindow;
}

void CPlayWindowsPtzMgr::OnUpdateLiveViewState(const CLiveViewEvent& eventLiveView)
{
    // The panel shows the current cell's camera, so what happens in other cells must not change
    // it.
    if (sender() != m_pCurrentPlayWindow)
        return;
    switch (eventLiveView.GetType()) {
    case CPreviewObserver::STARTED:
    case CPreviewObserver::STOPPED:
    case CPreviewObserver::STREAM_LOST:
    case CPreviewObserver::CONNECT_FAILED:
        // The cell's camera is asked for again, as it may have come or gone with the event. If
        // there is none, the panel is cleared.
        UpdatePTZControlWnd(m_pCurrentPlayWindow, true);
    }
    if (m_pPTZControlWnd && eventLiveView.GetType() == CPreviewObserver::STREAM_CONNECTED) {
        m_pPTZControlWnd->RetryPresets(); // with each start and each reconnection
        m_pPTZControlWnd->AskForStates();
    }
}

void CPlayWindowsPtzMgr::OnPlayTypeChanged()
{
    if (sender() == m_pCurrentPlayWindow)
        UpdatePTZControlWnd(m_pCurrentPlayWindow, true);
}

void CPlayWindowsPtzMgr::ClearPanel()
{
    // Done even without a panel, so that the destruction of the former cell calls nothing any
    // more.
    disconnect(m_steeredCellGoes);
    if (!m_pPTZControlWnd)
        return;
    m_pPTZControlWnd->SetCamera(nullptr, {});
    m_pPTZControlWnd->Set3DPositionOpened(false);
    m_pPTZControlWnd->SetManualTrackOpened(false);
    m_pPTZControlWnd->SetManualPersonTrackOpened(false);
    m_pPTZControlWnd->SetFishEyeMode(false);
}

void CPlayWindowsPtzMgr::WakePanel()
{
    // Refreshes only if the panel has a camera it may not steer, this is still the current cell's
    // camera, and the cell may steer it now. In all other cases the poll leaves the panel alone,
    // so the user's work is not disturbed every second.
    const KestroPlayWindow::CPTZControl* const pControl =
        m_pPTZControlWnd ? m_pPTZControlWnd->GetPTZControl() : nullptr;
    if (pControl && m_pCurrentPlayWindow && pControl->GetCamera() && !pControl->IsAllowed() &&
        pControl->GetCamera() == m_pCurrentPlayWindow->GetPreviewCamera() && m_pCurrentPlayWindow->MaySteer())
        UpdatePTZControlWnd(m_pCurrentPlayWindow, true);
}

void CPlayWindowsPtzMgr::UpdatePTZControlWnd(Window* pPlayWindow, bool bRefresh)
{
    // The current cell may have been unbound since it was selected; it must not bring its camera
    // back to the panel.
    if (!m_pPTZControlWnd || !m_vecPlayWindows.contains(pPlayWindow))
        return;
    // Without a refresh the camera counts as missing, and the panel is cleared.
    kestro::ICamera* const pCamera = bRefresh && pPlayWindow ? pPlayWindow->GetPreviewCamera() : nullptr;
    if (!pCamera) {
        ClearPanel();
        return;
    }
    // Just one cell is watched at a time. If the old connection stayed, the end of a cell that is
    // no longer steered would clear the panel.
    disconnect(m_steeredCellGoes);
    m_steeredCellGoes = connect(pPlayWindow, &QObject::destroyed, this, &CPlayWindowsPtzMgr::ClearPanel);
    CPTZControlWnd& panel = *m_pPTZControlWnd;
    panel.SetFishEyeMode(pPlayWindow->IsFishEyeExpanded());
    panel.SetPatrolFrameVisible(true, pCamera->GetCameraInfo().iPatrolMode != NO_PATROLS);
    panel.SetCamera(pCamera, pPlayWindow->GetNubraSession());

    using OnScreen = COnScreenPtzController;
    const bool bAllowed = pPlayWindow->MaySteer();
    // Without the right the controller is not asked, and the mode counts as 0.
    const int iMode = bAllowed ? pPlayWindow->m_pOnScreenPtzController->GetOperationMode() : 0;
    panel.SetContentEnabled(bAllowed);
    // The buttons follow the mode the cell's own controller is in, so a change of cell shows the
    // state of the new one.
    panel.Set3DPositionOpened(iMode == OnScreen::Position3D);
    panel.SetManualTrackOpened(iMode == OnScreen::ManualTracking);
    panel.SetManualPersonTrackOpened(iMode == OnScreen::PersonTracking);
    if (bAllowed) {
        panel.SetRegionalExposureOpened(iMode == OnScreen::RegionalExposure);
        panel.SetRegionalFocusOpened(iMode == OnScreen::RegionalFocus);
        pPlayWindow->ShowLinkage(); // the right may have come back
    }
}

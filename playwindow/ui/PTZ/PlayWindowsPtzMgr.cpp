/*
 * Keeps the PTZ panel on the camera and session of the play window selected last. Binding hands
 * the panel to each window and listens for its selection and live view signals. A selection
 * changes the current window and refreshes the panel, while a live view event refreshes it only if
 * it comes from that current window.
 */
#include "playwindow/ui/PTZ/PlayWindowsPtzMgr.h"

#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"

using Livora::CPreviewObserver;

CPlayWindowsPtzMgr::CPlayWindowsPtzMgr(QWidget* pParent) : QObject(pParent) {}

void CPlayWindowsPtzMgr::SetPTZControlWnd(CPTZControlWnd* pPTZControlWnd)
{
    m_pPTZControlWnd = pPTZControlWnd;
}

void CPlayWindowsPtzMgr::SetPlayWindows(const QVector<CStreamPlayWindowWithTask*>& vecPlayWindows)
{
    // A window that is also in the new list would otherwise be connected twice and have each
    // signal handled twice. The entries are QPointers, so a window destroyed since reads as null
    // and is skipped.
    for (const auto& pPlayWindow : qAsConst(m_vecPlayWindows)) {
        if (pPlayWindow)
            disconnect(pPlayWindow, nullptr, this, nullptr);
    }
    m_vecPlayWindows.clear();
    for (CStreamPlayWindowWithTask* pPlayWindow : vecPlayWindows) {
        m_vecPlayWindows.append(pPlayWindow);
        connect(pPlayWindow, &CStreamPlayWindowWithTask::SignalPlayWindowSelected, this,
                &CPlayWindowsPtzMgr::OnUpdateActiveState);
        connect(pPlayWindow, &CStreamPlayWindowWithTask::SignalUpdateLiveViewState, this,
                &CPlayWindowsPtzMgr::OnUpdateLiveViewState);
        pPlayWindow->SetPTZControlWnd(m_pPTZControlWnd);
    }
}

void CPlayWindowsPtzMgr::OnUpdateActiveState()
{
    // sender() is set only during a signal's delivery. Called directly, this slot would leave no
    // current window, and the panel would keep the camera it has.
    m_pCurrentPlayWindow = qobject_cast<CStreamPlayWindowWithTask*>(sender());
    UpdatePTZControlWnd();
}

void CPlayWindowsPtzMgr::OnUpdateLiveViewState(const CLiveViewEvent& eventLiveView)
{
    if (sender() != m_pCurrentPlayWindow)
        return;
    switch (eventLiveView.GetType()) {
    case CPreviewObserver::STARTED:
    case CPreviewObserver::STOPPED:
    case CPreviewObserver::STREAM_LOST:
    case CPreviewObserver::STREAM_LOST_AGAIN:
        UpdatePTZControlWnd();
    }
}

void CPlayWindowsPtzMgr::UpdatePTZControlWnd()
{
    if (m_pPTZControlWnd && m_pCurrentPlayWindow)
        m_pPTZControlWnd->SetCamera(m_pCurrentPlayWindow->GetPreviewCamera(),
                                    m_pCurrentPlayWindow->GetNubraSession());
}

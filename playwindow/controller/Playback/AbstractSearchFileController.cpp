/*
 * Passes the events of a search to this object's thread and turns them into signals. StartSearch
 * drops the former search, which raises the search number; UpdateSearch stamps each event with the
 * current number, and OnSearchFileEvent hands on only those results that bear it. They reach
 * OnSearchResult, which emits either the start or an outcome followed by the completion.
 */
#include "playwindow/controller/Playback/AbstractSearchFileController.h"

#include "playwindow/common/Notices.h"

#include <KestroGUIToolkit/Tools.h>

namespace KestroPlayWindow {

CAbstractSearchFileController::CAbstractSearchFileController(QObject* pParent) : QObject(pParent)
{
    // Needed for the queued connection, which copies the event. It is queued even within one
    // thread, so no result is handled inside the call that reports it.
    qRegisterMetaType<CSearchFileEvent>("CSearchFileEvent");
    connect(this, &CAbstractSearchFileController::SignalSearchFileEvent, this,
            &CAbstractSearchFileController::OnSearchFileEvent, Qt::QueuedConnection);
}

void CAbstractSearchFileController::DropSearch()
{
    InterruptSearch(); // it has said its last word on return, under the old number
    // An event stamped 4 that is still queued no longer matches once the number is 5.
    ++m_uSearchNo;
    m_bSearching = false;
}

void CAbstractSearchFileController::UpdateSearch(const Replora::CSearchObserver::Param& param)
{
    emit SignalSearchFileEvent(CSearchFileEvent(param, m_uSearchNo));
}

bool CAbstractSearchFileController::StartSearch(const std::function<bool()>& fnStart)
{
    DropSearch();
    m_bSearching = true; // first: on a worker, the end may come before the start has returned
    if (fnStart())
        return true;
    m_bSearching = false;
    return false;
}

void CAbstractSearchFileController::ShowRefusal(const std::string& strElementName)
{
    ShowFailure(strElementName, GetSearchFailedText(), KestroGUIToolkit::GetParentWindow(this));
}

// Gives listeners the same sequence as a search that starts and fails, for one that never ran.
void CAbstractSearchFileController::EmitRefusal()
{
    emit SignalSearchFileStart();
    emit SignalSearchFileFailed();
    emit SignalSearchFileComplete();
}

void CAbstractSearchFileController::OnSearchFileEvent(const CSearchFileEvent& eventSearchFile)
{
    switch (eventSearchFile.GetResult()) {
    case CSearchFileEvent::NubraException:
        emit SignalNubraPlay(0, eventSearchFile.GetErrorModule(), eventSearchFile.GetErrorCode());
        break;
    case CSearchFileEvent::NubraStarted:
        emit SignalNubraPlay(1, 0, 0);
        break;
    case CSearchFileEvent::NubraEnded:
        emit SignalNubraPlay(2, 0, 0);
        break;
    default:
        // The Nubra events above pass whatever their number.
        if (eventSearchFile.GetSearchNo() == m_uSearchNo)
            OnSearchResult(eventSearchFile);
    }
}

void CAbstractSearchFileController::OnSearchResult(const CSearchFileEvent& eventSearchFile)
{
    const auto complete = [this](void (CAbstractSearchFileController::*pOutcome)()) {
        // Cleared before the signals, so that a listener starting a new search from one of them
        // does not have its flag reset here.
        m_bSearching = false;
        emit(this->*pOutcome)();
        emit SignalSearchFileComplete();
    };
    switch (eventSearchFile.GetResult()) {
    case CSearchFileEvent::Started:
        emit SignalSearchFileStart();
        break;
    case CSearchFileEvent::Interrupted:
        complete(&CAbstractSearchFileController::SignalSearchFileInterrupt);
        break;
    case CSearchFileEvent::Failed:
        complete(&CAbstractSearchFileController::SignalSearchFileFailed);
        ShowFailure(eventSearchFile.GetCameraInfo().strName, eventSearchFile.GetError(),
                    GetSearchFailedText(), KestroGUIToolkit::GetParentWindow(this));
        break;
    case CSearchFileEvent::Succeeded:
        complete(&CAbstractSearchFileController::SignalSearchFileSucc);
        break;
    default:
        break;
    }
}

} // namespace KestroPlayWindow

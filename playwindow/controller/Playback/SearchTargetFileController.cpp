#include "playwindow/controller/Playback/SearchTargetFileController.h"

namespace KestroPlayWindow {

CSearchTargetFileController::CSearchTargetFileController(QObject* pParent)
    : CAbstractSearchFileController(pParent)
{
    m_search.RegisterObserver(this);
}

CSearchTargetFileController::~CSearchTargetFileController()
{
    m_search.AsyncUnregisterObserver(this);
}

bool CSearchTargetFileController::SearchRecordFilesTarget(const Replora::SearchTargetRecordFilesParam& param)
{
    if (StartSearch([&] { return m_search.SearchRecordFilesTarget(param); }))
        return true;
    emit SignalSearchFileStart();
    emit SignalSearchFileFailed();
    return false;
}

void CSearchTargetFileController::ClearSearch()
{
    InterruptSearch();
    emit SignalAboutToClearSearch();
    ReleaseSearch();
    emit SignalClearSearch();
}

} // namespace KestroPlayWindow

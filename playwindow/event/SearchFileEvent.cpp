#include "playwindow/event/SearchFileEvent.h"

namespace KestroPlayWindow {

namespace {

void RegisterSearchEvent()
{
    qRegisterMetaType<CSearchFileEvent>("KestroPlayWindow::CSearchFileEvent");
}

int ResultOf(int iLibraryResult)
{
    switch (iLibraryResult) {
    case CSearchObserver::STARTED:
        return CSearchFileEvent::Started;
    case CSearchObserver::INTERRUPTED:
        return CSearchFileEvent::Interrupted;
    case CSearchObserver::FAILED:
        return CSearchFileEvent::Failed;
    case CSearchObserver::SUCCEEDED:
        return CSearchFileEvent::Succeeded;
    case CSearchObserver::NUBRA_EXCEPTION:
        return CSearchFileEvent::NubraException;
    case CSearchObserver::NUBRA_STARTED:
        return CSearchFileEvent::NubraStarted;
    case CSearchObserver::NUBRA_ENDED:
        return CSearchFileEvent::NubraEnded;
    default:
        return CSearchFileEvent::Unknown;
    }
}

} // namespace

CSearchFileEvent::CSearchFileEvent()
{
    RegisterSearchEvent();
}

CSearchFileEvent::CSearchFileEvent(const Replora::CSearchObserver::Param& param, unsigned uSearchNo)
    : CErrorEvent(param.iErrorModule, param.iErrorCode), m_iResult(ResultOf(param.iResult)),
      m_struCamera(param.camera), m_uSearchNo(uSearchNo)
{
    RegisterSearchEvent();
}

} // namespace KestroPlayWindow

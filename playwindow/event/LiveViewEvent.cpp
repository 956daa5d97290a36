#include "playwindow/event/LiveViewEvent.h"

namespace KestroPlayWindow {

namespace {

void RegisterLiveViewEvent()
{
    qRegisterMetaType<CLiveViewEvent>("KestroPlayWindow::CLiveViewEvent");
}

} // namespace

CLiveViewEvent::CLiveViewEvent()
{
    RegisterLiveViewEvent();
}

CLiveViewEvent::CLiveViewEvent(const Livora::CPreviewObserver::Param& param)
    : CErrorEvent(param.iErrorModule, param.iErrorCode), m_iType(param.iKind), m_strCameraGuid(param.strGuid),
      m_strFilePath(param.strText), m_bFlag(param.bFlag), m_iStatusValue(param.iStatus),
      m_struStreamInfo(param.struStream)
{
    RegisterLiveViewEvent();
}

CLiveViewEvent::CLiveViewEvent(int iType, const std::string& strCameraGuid, const std::string& strFilePath,
                               int iErrorModule, int iErrorCode)
    : CErrorEvent(iErrorModule, iErrorCode), m_iType(iType), m_strCameraGuid(strCameraGuid),
      m_strFilePath(strFilePath)
{
    RegisterLiveViewEvent();
}

} // namespace KestroPlayWindow

#include "playwindow/event/DownloadEvents.h"

namespace KestroPlayWindow {

CDownloadEvent::CDownloadEvent(int iSecondValue)
{
    m_values.iPercent = iSecondValue;
}

CDownloadEvent::CDownloadEvent(const Replora::DownloadNotification& notification, StateType lastState)
    : CErrorEvent(notification.iErrorModule, notification.iErrorCode), m_values(notification)
{
    if (m_values.iState < PROGRESS || m_values.iState > lastState)
        m_values.iState = 0;
}

CPlaybackDownloadEvent::CPlaybackDownloadEvent() : CDownloadEvent(-1)
{
    qRegisterMetaType<CPlaybackDownloadEvent>();
}

CPlaybackDownloadEvent::CPlaybackDownloadEvent(const Replora::CDownloaderObserver::Param& param)
    : CDownloadEvent(param, RECOMBINATION_FAILED), m_camera(param.camera), m_iFourthValue(param.iSecondValue)
{
    qRegisterMetaType<CPlaybackDownloadEvent>();
}

CPictureDownloadEvent::CPictureDownloadEvent() : CDownloadEvent(0)
{
    qRegisterMetaType<CPictureDownloadEvent>();
}

CPictureDownloadEvent::CPictureDownloadEvent(const Replora::CPictureDownloaderObserver::Param& param)
    : CDownloadEvent(param, FAILED), m_camera(param.camera)
{
    qRegisterMetaType<CPictureDownloadEvent>();
}

CTaskPlaybackDownloadEvent::CTaskPlaybackDownloadEvent() : CDownloadEvent(-1)
{
    qRegisterMetaType<CTaskPlaybackDownloadEvent>();
}

CTaskPlaybackDownloadEvent::CTaskPlaybackDownloadEvent(const Replora::CTaskDownloaderObserver::Param& param)
    : CDownloadEvent(param, FAILED), m_task(param.task)
{
    qRegisterMetaType<CTaskPlaybackDownloadEvent>();
}

CEventDownloadEvent::CEventDownloadEvent() : CDownloadEvent(0)
{
    qRegisterMetaType<CEventDownloadEvent>();
}

CEventDownloadEvent::CEventDownloadEvent(const Replora::CDownloaderObserver::Param& param)
    : CDownloadEvent(param, FAILED), m_camera(param.camera), m_iThirdValue(param.iSecondValue)
{
    qRegisterMetaType<CEventDownloadEvent>();
}

} // namespace KestroPlayWindow

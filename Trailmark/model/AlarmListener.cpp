#include "Trailmark/model/AlarmListener.h"

namespace Trailmark {

void AlarmListener::SetListening(bool bOn)
{
    if (m_bListening == bOn)
        return;
    m_bListening = bOn;
    agorant::AlarmTransfer* const pTransfer = &agorant::AlarmTransfer::Instance();
    if (bOn) {
        connect(pTransfer, &agorant::AlarmTransfer::signalAlarmEventInfo, this,
                &AlarmListener::OnClientAlarmEvent);
    } else {
        disconnect(pTransfer, &agorant::AlarmTransfer::signalAlarmEventInfo, this,
                   &AlarmListener::OnClientAlarmEvent);
    }
}

void AlarmListener::OnClientAlarmEvent(void* pAlarm)
{
    // An alarm of another thread may have been on its way when listening was switched off.
    if (!pAlarm || !m_bListening)
        return;
    const agorant::IntelAlarmEventInfo alarm =
        static_cast<agorant::IAlarmObject*>(pAlarm)->GetAlarmEventInfo();
    switch (alarm.iEventType) {
    case agorant::FaceContrastAlarm:
    case agorant::FaceCaptureAlarm:
    case agorant::VehicleAlarm:
        emit signalNewAlarmComing(alarm);
        break;
    default:
        break;
    }
}

} // namespace Trailmark

#include "Trailmark/model/AlarmListener.h"

#include "Trailmark/model/CaptureKind.h"

#include <QtCore/QThread>

#include <algorithm>

namespace Trailmark {

AlarmListener::AlarmListener(QObject* pParent) : QObject(pParent)
{
    m_nextTurn.setSingleShot(true);
    connect(&m_nextTurn, &QTimer::timeout, this, &AlarmListener::DeliverOldest);
}

AlarmListener::~AlarmListener()
{
    SetListening(false);
}

void AlarmListener::SetListening(bool bOn)
{
    if (bOn == IsListening())
        return;
    disconnect(m_connection);
    m_connection = {};
    {
        const std::lock_guard lock(m_mutex);
        m_deqAlarms.clear();
    }
    if (!bOn)
        return;
    agorant::AlarmTransfer* const pTransfer = &agorant::AlarmTransfer::Instance();
    const auto take = m_lifeline.Guarded([this](void* pAlarm) { OnClientAlarmEvent(pAlarm); });
    m_connection = connect(
        pTransfer, &agorant::AlarmTransfer::signalAlarmEventInfo, pTransfer,
        [take](void* pAlarm) { take(pAlarm); }, Qt::DirectConnection);
}

void AlarmListener::SetDevices(const std::vector<DevInfo>& vecDevices)
{
    const std::lock_guard lock(m_mutex);
    m_setDevices.clear();
    for (const DevInfo& device : vecDevices)
        m_setDevices.insert(device.id);
}

void AlarmListener::OnClientAlarmEvent(void* pAlarm)
{
    if (!pAlarm || !Keep(static_cast<agorant::IAlarmObject*>(pAlarm)->GetAlarmEventInfo()))
        return;
    if (QThread::currentThread() == thread())
        DeliverOldest();
    else
        QMetaObject::invokeMethod(this, &AlarmListener::DeliverOldest, Qt::QueuedConnection);
}

// True: nothing else was waiting, so that somebody must see to the delivery.
bool AlarmListener::Keep(const agorant::IntelAlarmEventInfo& alarm)
{
    using agorant::IntelAlarmEventInfo;
    constexpr std::int32_t types[] = {agorant::FaceContrastAlarm, agorant::FaceCaptureAlarm,
                                      agorant::VehicleAlarm};
    const std::lock_guard lock(m_mutex);
    if (std::ranges::find(types, alarm.iEventType) == std::end(types) ||
        !m_setDevices.contains(alarm.strDeviceGuid))
        return false;
    const bool bFirst = m_deqAlarms.empty();
    // As many as there is room for cards; of those that leave none, the newest of each device.
    const auto leavesCard = [](const IntelAlarmEventInfo& each) {
        return KindOfCapture(each) != CaptureKind::None;
    };
    const bool bCard = leavesCard(alarm);
    const auto old = std::ranges::find_if(m_deqAlarms, [&](const IntelAlarmEventInfo& each) {
        return leavesCard(each) == bCard && (bCard || each.strDeviceGuid == alarm.strDeviceGuid);
    });
    if (old != m_deqAlarms.end() &&
        (!bCard || std::ranges::count_if(m_deqAlarms, leavesCard) == maxCaptureCards))
        m_deqAlarms.erase(old);
    m_deqAlarms.push_back(alarm);
    return bFirst;
}

void AlarmListener::DeliverOldest()
{
    std::unique_lock lock(m_mutex);
    if (!m_connection || m_deqAlarms.empty())
        return;
    const agorant::IntelAlarmEventInfo alarm = std::move(m_deqAlarms.front());
    m_deqAlarms.pop_front();
    if (!m_deqAlarms.empty())
        m_nextTurn.start(0);
    lock.unlock();
    emit signalNewAlarmComing(alarm); // last, for the host may delete the view meanwhile
}

} // namespace Trailmark

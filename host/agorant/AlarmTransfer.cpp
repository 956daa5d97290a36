#include "agorant/AlarmTransfer.h"

#include <QtCore/QCoreApplication>

#include <memory>

namespace agorant {

namespace {

class AlarmObject : public IAlarmObject
{
public:
    explicit AlarmObject(const IntelAlarmEventInfo& alarm) : m_alarm(alarm) {}
    IntelAlarmEventInfo GetAlarmEventInfo() const override { return m_alarm; }

private:
    const IntelAlarmEventInfo m_alarm;
};

} // namespace

AlarmTransfer::AlarmTransfer()
{
    m_inThread.moveToThread(&m_thread);
    m_thread.start();
}

AlarmTransfer::~AlarmTransfer()
{
    m_thread.quit();
    m_thread.wait();
}

void AlarmTransfer::Raise(const IntelAlarmEventInfo& alarm)
{
    QMetaObject::invokeMethod(
        &m_inThread, [this, alarm] { RaiseFromThisThread(alarm); }, Qt::QueuedConnection);
}

void AlarmTransfer::RaiseFromThisThread(const IntelAlarmEventInfo& alarm)
{
    const std::shared_ptr<IAlarmObject> pAlarm = std::make_shared<AlarmObject>(alarm);
    emit signalAlarmEventInfo(pAlarm.get());
    // Queued calls of one thread keep their order: this one holds the object until all receivers have had it.
    if (auto* pApplication = QCoreApplication::instance()) {
        QMetaObject::invokeMethod(
            pApplication, [pAlarm] {}, Qt::QueuedConnection);
    }
}

} // namespace agorant

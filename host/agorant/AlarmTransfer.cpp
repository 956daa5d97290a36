#include "agorant/AlarmTransfer.h"

#include <QtCore/QCoreApplication>

#include <memory>
#include <mutex>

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

// Qt orders a hand-over, and takes a new receiver, under locks that the thread sanitizer cannot see; this one
// it sees.
void PassThroughLock()
{
    static std::mutex mutex;
    const std::lock_guard lock(mutex);
}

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

void AlarmTransfer::connectNotify(const QMetaMethod& /*signal*/)
{
    PassThroughLock();
}

void AlarmTransfer::Raise(const IntelAlarmEventInfo& alarm)
{
    const auto pAlarm = std::make_shared<const IntelAlarmEventInfo>(alarm);
    PassThroughLock();
    const auto raise = [this, pAlarm] {
        PassThroughLock();
        RaiseFromThisThread(*pAlarm);
    };
    QMetaObject::invokeMethod(&m_inThread, raise, Qt::QueuedConnection);
}

void AlarmTransfer::RaiseFromThisThread(const IntelAlarmEventInfo& alarm)
{
    const std::shared_ptr<IAlarmObject> pAlarm = std::make_shared<AlarmObject>(alarm);
    auto* const pApplication = QCoreApplication::instance();
    if (pApplication) {
        PassThroughLock();
        QMetaObject::invokeMethod(pApplication, &PassThroughLock, Qt::QueuedConnection);
    }
    emit signalAlarmEventInfo(pAlarm.get());
    // Queued calls of one thread keep their order: this one holds the object until all receivers have had it.
    if (pApplication) {
        QMetaObject::invokeMethod(pApplication, [pAlarm] {}, Qt::QueuedConnection);
    }
}

} // namespace agorant

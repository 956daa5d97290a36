#pragma once
// Hands every alarm of the site to whoever listens.

#include "agorant/AlarmEventInfo.h"
#include <Fundra/Singleton.h>

#include <QtCore/QObject>
#include <QtCore/QThread>

namespace agorant {

// What the signal's pointer refers to.
class IAlarmObject
{
public:
    virtual ~IAlarmObject() = default;
    virtual IntelAlarmEventInfo GetAlarmEventInfo() const = 0;
};

class AlarmTransfer : public QObject, public Fundra::CSingleton<AlarmTransfer>
{
    Q_OBJECT

public:
    AlarmTransfer();
    ~AlarmTransfer() override;

    void Raise(const IntelAlarmEventInfo& alarm); // from a thread of its own, in order
    void RaiseFromThisThread(const IntelAlarmEventInfo& alarm);

signals:
    // An IAlarmObject. It lives until the GUI thread has handled the signal, queued or not.
    void signalAlarmEventInfo(void* pAlarm);

private:
    void connectNotify(const QMetaMethod& signal) override;

    QThread m_thread;
    QObject m_inThread;
};

} // namespace agorant

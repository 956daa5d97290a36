#pragma once
// The module's only entry for alarms: passes on those that a display handles, while listening is on.

#include <agorant/agorant.h>

#include <QtCore/QObject>

namespace Trailmark {

class AlarmListener : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    void SetListening(bool bOn);

signals:
    // The record lives only as long as the signal runs.
    void signalNewAlarmComing(const agorant::IntelAlarmEventInfo& struAlarmInfo);

private slots:
    void OnClientAlarmEvent(void* pAlarm);

private:
    bool m_bListening = false;
};

} // namespace Trailmark

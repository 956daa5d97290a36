#pragma once
// The module's only entry for alarms: passes on those that a display handles, while listening is on. They are
// taken on the client's threads and handed over one in each turn of the event loop. In a storm the newest
// win.

#include "Trailmark/model/DevInfo.h"
#include "playwindow/common/Lifeline.h"

#include <agorant/agorant.h>

#include <QtCore/QTimer>

#include <deque>
#include <mutex>
#include <set>

namespace Trailmark {

class AlarmListener : public QObject
{
    Q_OBJECT
public:
    explicit AlarmListener(QObject* pParent);
    ~AlarmListener() override;

    void SetListening(bool bOn);
    bool IsListening() const { return bool(m_connection); }
    void SetDevices(const std::vector<DevInfo>& vecDevices); // alarms of others are dropped

signals:
    // The record lives only as long as the signal runs.
    void signalNewAlarmComing(const agorant::IntelAlarmEventInfo& struAlarmInfo);

private slots:
    void OnClientAlarmEvent(void* pAlarm); // on any thread

private:
    bool Keep(const agorant::IntelAlarmEventInfo& alarm);
    void DeliverOldest();

    QMetaObject::Connection m_connection;
    QTimer m_nextTurn;

    std::mutex m_mutex;
    std::set<std::string> m_setDevices;
    std::deque<agorant::IntelAlarmEventInfo> m_deqAlarms; // not yet delivered

    const KestroPlayWindow::CLifeline m_lifeline;
};

} // namespace Trailmark

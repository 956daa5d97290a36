#pragma once
// The alarms that cameras hold for a while: motion as long as anybody is in view, and a crossed line as long
// as a car is at the gate. Reports each start and stop as long as it lives.

#include "kestro/Records.h"

#include <QtCore/QObject>

#include <cstdint>
#include <set>
#include <utility>

namespace host {

inline constexpr kestro::Alarm::AlarmType MotionAlarm{3};
inline constexpr kestro::Alarm::AlarmType LineCrossingAlarm{100001};

QString AlarmName(kestro::Alarm::AlarmType type);

class AlarmStates : public QObject
{
    Q_OBJECT

public:
    explicit AlarmStates(QObject* pParent = nullptr);

    void LookAt(std::int64_t iMilliseconds); // of the scene; it does so by itself twice a second

signals:
    void changed(const std::string& strAlarmChannelGuid, kestro::Alarm::AlarmType type, bool bStart);

private:
    std::set<std::pair<std::string, kestro::Alarm::AlarmType>> m_active;
};

} // namespace host

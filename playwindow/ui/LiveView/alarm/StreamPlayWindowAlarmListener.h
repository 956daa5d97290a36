#pragma once
// Which alarms are active on which camera, so that a window that starts a camera knows them at once. The
// windows feed it, on the GUI thread; an alarm stays until its stop is reported.

#include <Fundra/Singleton.h>
#include <kestro/kestro.h>

#include <QtCore/QObject>
#include <QtCore/QVariant>

#include <map>
#include <utility>

namespace KestroPlayWindow {

struct AlarmParam
{
    kestro::Alarm::AlarmType enumAlarmType = kestro::Alarm::AlarmType::Default;
    QString strAlarmName;
};

// Alarm types that look alike on a state bar form a group, of which a channel holds the latest only.
class CStreamPlayWindowAlarmListener : public QObject,
                                       public Fundra::CSingleton<CStreamPlayWindowAlarmListener>
{
    Q_OBJECT
public:
    CStreamPlayWindowAlarmListener();

    static bool IsStateBarAlarm(const kestro::Alarm::AlarmType& enumAlarmType); // others are not kept

    void UpdateAlarmState(const kestro::StrGUID& guidAlarmChannel, kestro::Alarm::AlarmType enumAlarmType,
                          bool bStart, const QString& strAlarmName);
    // Each entry holds an AlarmParam. False without a camera.
    bool GetCameraAlarms(kestro::ICamera* pCamera, QList<QVariant>& listAlarms) const;
    bool HasCameraAlarm(kestro::ICamera* pCamera, kestro::Alarm::AlarmType enumAlarmType) const;

private:
    std::map<std::pair<kestro::StrGUID, int>, AlarmParam> m_mapAlarms; // by channel and group
};

} // namespace KestroPlayWindow

Q_DECLARE_TYPEINFO(KestroPlayWindow::AlarmParam, Q_MOVABLE_TYPE);
Q_DECLARE_METATYPE(KestroPlayWindow::AlarmParam)
Q_DECLARE_METATYPE(kestro::Alarm::AlarmType)

/*
 * Derives alarms from what the scene shows at a given moment. Twice a second LookAt gathers the
 * set of active alarms anew, compares it with the previous one and emits the differences, so an
 * alarm that goes on is reported once.
 */
#include "site/AlarmStates.h"

#include "site/Scene.h"
#include "site/Site.h"

#include <QtCore/QTimer>

namespace host {

QString AlarmName(kestro::Alarm::AlarmType type)
{
    return type == LineCrossingAlarm ? "Line crossing" : "Motion";
}

AlarmStates::AlarmStates(QObject* pParent) : QObject(pParent)
{
    auto* pTimer = new QTimer(this);
    connect(pTimer, &QTimer::timeout, this, [this] { LookAt(Scene::Now()); });
    pTimer->start(500);
}

void AlarmStates::LookAt(std::int64_t iMilliseconds)
{
    const Site& site = Site::Instance();
    decltype(m_active) active;
    for (const Camera& camera : site.Cameras()) {
        const kestro::CameraInfoData info = site.FindCamera(camera.strGuid)->GetCameraInfo();
        // Skipping an offline camera leaves its alarms out of the new set, so those that ran are
        // reported as ended.
        if (!info.bDeviceOnline)
            continue;
        const bool bGate = camera.place == Place::Gate && camera.strSceneGuid.empty();
        const QRectF shown = ShownPart(site.GetView(camera.strGuid));
        for (const Sighting& sighting : Scene::At(camera.strGuid, iMilliseconds)) {
            if (camera.picture == PictureKind::Plain && !shown.intersects(sighting.rect))
                continue; // a dome looks elsewhere, or it has left the picture
            // A set holds one entry per channel and type, however many targets are in view.
            active.emplace(info.strAlarmChannelGuid, MotionAlarm);
            if (bGate && sighting.target.kind == TargetKind::Car)
                active.emplace(info.strAlarmChannelGuid, LineCrossingAlarm);
        }
    }
    // The new set is stored before any signal goes out, so a slot that calls back into LookAt
    // compares with current data.
    const auto before = std::exchange(m_active, active);
    for (const auto& alarm : before)
        if (!active.contains(alarm))
            emit changed(alarm.first, alarm.second, false);
    for (const auto& alarm : active)
        if (!before.contains(alarm))
            emit changed(alarm.first, alarm.second, true);
}

} // namespace host

#include "agorant/SceneAlarms.h"

#include "agorant/AlarmTransfer.h"
#include "linkwell/VehicleTasks.h"

#include "site/Site.h"
#include "site/picture/ScenePainter.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>

namespace agorant {

namespace {

void Put(const QByteArray& jpeg, protocol::AlarmPictureInfo& picture)
{
    picture.picBinary->bytes = jpeg.toStdString();
}

// Both pictures that a device sends: the target alone, and the whole scene with the target's place in it.
template <typename TargetRecord>
void PutPictures(const host::Sighting& sighting, const host::View& view, std::int64_t iMilliseconds,
                 TargetRecord& record)
{
    Put(host::TargetJpeg(sighting, iMilliseconds), record.SubPic);
    Put(host::SceneJpeg(sighting, iMilliseconds, view), record.bkPic);
    const QRectF shown = host::ShownPart(view);
    const QRectF& rect = sighting.rect;
    record.bkPic.PictureRectList.emplace_back((rect.x() - shown.x()) / shown.width(),
                                              (rect.y() - shown.y()) / shown.height(),
                                              rect.width() / shown.width(), rect.height() / shown.height());
}

// Every second camera of a device compares whole bodies, the others faces.
bool ComparesBodies(const host::Camera& camera)
{
    return camera.iChannel % 2 == 0;
}

void PutPerson(const host::Sighting& sighting, const host::Camera& camera, const host::View& view,
               std::int64_t iMilliseconds, IntelAlarmEventInfo& alarm)
{
    alarm.iEventType = FaceContrastAlarm;
    auto& contrast = alarm.struAlarmInfo.FaceContrast;
    if (ComparesBodies(camera)) {
        contrast.ArmingType = "human";
        PutPictures(sighting, view, iMilliseconds, contrast.SnapHuman);
    } else {
        contrast.ArmingType = "face";
        PutPictures(sighting, view, iMilliseconds, contrast.SnapFace);
    }
    const std::size_t nSpread = std::hash<std::string>{}(camera.strGuid + sighting.target.strName) % 19;
    contrast.Similarity = 0.80 + 0.01 * double(nSpread);
    contrast.IntelAlarmPeopleInfo.Name = sighting.target.strName;
    contrast.IntelAlarmPeopleInfo.FDname = sighting.target.strLibrary;
    Put(host::PortraitJpeg(sighting.target), contrast.IntelAlarmPeopleInfo.Pic);
}

void PutCar(const host::Sighting& sighting, const host::View& view, std::int64_t iMilliseconds,
            IntelAlarmEventInfo& alarm)
{
    alarm.iEventType = VehicleAlarm;
    auto& vehicle = alarm.struAlarmInfo.IntelAlarmVehicleInfoList.emplace_back();
    vehicle.Plate = sighting.target.strPlate;
    PutPictures(sighting, view, iMilliseconds, vehicle);
}

// Where they have got to by now; without those who have gone.
std::vector<host::Sighting> StillThere(const std::vector<host::Sighting>& vecBefore,
                                       std::int64_t iMilliseconds)
{
    std::vector<host::Sighting> vecNow;
    for (const host::Sighting& before : vecBefore) {
        for (const host::Sighting& now : host::Scene::At(before.strCameraGuid, iMilliseconds))
            if (now.target.iId == before.target.iId)
                vecNow.push_back(now);
    }
    return vecNow;
}

} // namespace

std::optional<IntelAlarmEventInfo> AlarmOf(const host::Sighting& sighting, std::int64_t iMilliseconds)
{
    const host::Site& site = host::Site::Instance();
    host::Camera camera;
    host::Device device;
    if (!site.GetCamera(sighting.strCameraGuid, camera) || !site.GetDevice(camera.strDeviceGuid, device) ||
        !device.bOnline)
        return {};
    const host::View view = site.GetView(camera.strGuid);
    if (!host::ShownPart(view).contains(sighting.rect.center()))
        return {}; // a dome looks elsewhere
    IntelAlarmEventInfo alarm;
    alarm.strDeviceGuid = device.strGuid;
    if (sighting.target.kind == host::TargetKind::Car) {
        if (!linkwell::IsPlateWatched(device.strGuid, sighting.target.strPlate))
            return {};
        PutCar(sighting, view, iMilliseconds, alarm);
    } else {
        const bool bSeen = sighting.bFacing || ComparesBodies(camera);
        if (sighting.target.strLibrary.empty() || !bSeen)
            return {};
        PutPerson(sighting, camera, view, iMilliseconds, alarm);
    }
    return alarm;
}

SceneAlarms::SceneAlarms() : m_thread(Run) {}

void SceneAlarms::Run(std::stop_token stop)
{
    std::mutex mutex;
    std::condition_variable_any sleeper;
    std::unique_lock lock(mutex);
    std::vector<host::Sighting> vecUnreported; // a dome may still turn to them
    for (std::int64_t iFrom = host::Scene::Now(); !stop.stop_requested();) {
        const std::int64_t iTo = host::Scene::Now();
        std::vector<host::Sighting> vecPresent = StillThere(vecUnreported, iTo);
        std::ranges::move(host::Scene::Arrivals(iFrom, iTo), std::back_inserter(vecPresent));
        vecUnreported.clear();
        for (const host::Sighting& sighting : vecPresent) {
            if (const auto alarm = AlarmOf(sighting, iTo))
                AlarmTransfer::Instance().RaiseFromThisThread(*alarm);
            else
                vecUnreported.push_back(sighting);
        }
        iFrom = iTo;
        sleeper.wait_for(lock, stop, std::chrono::milliseconds(100), [] { return false; });
    }
}

} // namespace agorant

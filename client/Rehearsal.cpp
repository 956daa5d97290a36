#include "Rehearsal.h"

#include "Viewdex/Permission.h"

#include "site/Site.h"

#include <QtCore/QTimer>

#include <algorithm>

namespace {

constexpr int OUTAGE_MS = 12000;

using Permission = Viewdex::CPermissionManager;

const std::pair<const char*, Permission::CameraRight> RIGHTS[] = {
    {"view", Permission::LiveView},       {"ptz", Permission::PtzControl}, {"snapshot", Permission::Snapshot},
    {"recording", Permission::Recording}, {"sound", Permission::Sound},
};

bool PlanOutage(const std::string& strDeviceName, const QString& strSeconds)
{
    host::Site& site = host::Site::Instance();
    const std::vector<host::Device> vecDevices = site.Devices();
    const auto device = std::find_if(vecDevices.begin(), vecDevices.end(), [&](const host::Device& each) {
        return each.data.strDeviceName == strDeviceName;
    });
    bool bNumber = false;
    const int iBegin = strSeconds.toUShort(&bNumber) * 1000;
    if (!bNumber || device == vecDevices.end())
        return false;
    const std::string strGuid = device->strGuid;
    QTimer::singleShot(iBegin, &site, [&site, strGuid] { site.SetDeviceOnline(strGuid, false); });
    QTimer::singleShot(iBegin + OUTAGE_MS, &site, [&site, strGuid] { site.SetDeviceOnline(strGuid, true); });
    return true;
}

bool Forbid(const std::string& strCameraName, const QString& strRight)
{
    host::Site& site = host::Site::Instance();
    const std::vector<host::Camera> vecCameras = site.Cameras();
    const auto camera = std::find_if(vecCameras.begin(), vecCameras.end(),
                                     [&](const host::Camera& each) { return each.strName == strCameraName; });
    const auto* pRight = std::find_if(std::begin(RIGHTS), std::end(RIGHTS),
                                      [&](const auto& right) { return strRight == right.first; });
    if (camera == vecCameras.end() || pRight == std::end(RIGHTS))
        return false;
    site.Forbid(Permission::CameraResource, pRight->second, camera->strGuid);
    return true;
}

QString FirstRefused(const QStringList& lstTexts, bool (*arrange)(const std::string&, const QString&))
{
    const auto refused = std::find_if(lstTexts.begin(), lstTexts.end(), [&](const QString& strText) {
        return !arrange(strText.section('@', 0, -2).toStdString(), strText.section('@', -1));
    });
    return refused == lstTexts.end() ? QString() : *refused;
}

} // namespace

QString RehearseOutages(const QStringList& lstOutages)
{
    return FirstRefused(lstOutages, PlanOutage);
}

QString RehearseRefusals(const QStringList& lstRefusals)
{
    return FirstRefused(lstRefusals, Forbid);
}

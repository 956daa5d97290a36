#include "Rehearsal.h"

#include "Viewdex/Permission.h"

#include "site/Site.h"

#include <QtCore/QTimer>

#include <algorithm>

namespace {

constexpr int OUTAGE_MS = 12000;

using Cameras = std::vector<host::Camera>; // never empty
using Permission = Viewdex::CPermissionManager;

struct Right
{
    const char* szName;
    int iRight;
    Permission::ResourceKind kind = Permission::CameraResource;
    bool bOfDevice = kind == Permission::DeviceResource; // it is asked with the device's id
};

// clang-format off
const Right RIGHTS[] = {
    {"view", Permission::LiveView},
    {"ptz", Permission::PtzControl},
    {"snapshot", Permission::Snapshot},
    {"recording", Permission::Recording},
    {"sound", Permission::Sound},
    {"download", Permission::Download},
    {"talk", Permission::TwoWayAudio},
    {"playback", Permission::Playback},
    {"clip", Permission::Clip},
    {"unmasked", Permission::UnmaskedPlayback},
    {"output", Permission::AlarmOutput, Permission::CameraResource, true},
};
// clang-format on

QString RightNames()
{
    QStringList lstNames;
    for (const Right& right : RIGHTS)
        lstNames << right.szName;
    return lstNames.join(", ");
}

QString Forbid(const Cameras& cameras, const QString& strRight)
{
    const auto* pRight = std::ranges::find(RIGHTS, strRight, &Right::szName);
    if (pRight == std::end(RIGHTS))
        return QString("\"%1\" is no right. These are: %2.").arg(strRight, RightNames());
    for (const host::Camera& camera : cameras) {
        host::Site::Instance().Forbid(pRight->kind, pRight->iRight,
                                      pRight->bOfDevice ? camera.strDeviceGuid : camera.strGuid);
    }
    return {};
}

QString PlanOutage(const Cameras& cameras, const QString& strSeconds)
{
    bool bNumber = false;
    const int iBegin = strSeconds.toUShort(&bNumber) * 1000;
    if (!bNumber)
        return QString("\"%1\" is no number of seconds.").arg(strSeconds);
    host::Site& site = host::Site::Instance();
    const std::string strGuid = cameras.front().strDeviceGuid;
    QTimer::singleShot(iBegin, &site, [&site, strGuid] { site.SetDeviceOnline(strGuid, false); });
    QTimer::singleShot(iBegin + OUTAGE_MS, &site, [&site, strGuid] { site.SetDeviceOnline(strGuid, true); });
    return {};
}

struct Kind
{
    const char* szOption;
    const char* szForm;
    QString (*arrange)(const Cameras& cameras, const QString& strDetail);
    QString strHelp;
};

const Kind KINDS[] = {
    {"offline", "name@seconds", PlanOutage,
     "A camera's device loses its line for a while, such as \"Main gate@20\"."},
    {"forbid", "name@right", Forbid,
     "The user lacks a right, such as \"Lobby@view\". The rights: " + RightNames() + "."},
};

// The camera of that name, or else all cameras of the device of that name.
Cameras FindCameras(const std::string& strName)
{
    const host::Site& site = host::Site::Instance();
    Cameras ofDevice;
    for (const host::Camera& camera : site.Cameras()) {
        if (camera.strName == strName)
            return {camera};
        host::Device device;
        if (site.GetDevice(camera.strDeviceGuid, device) && device.data.strDeviceName == strName)
            ofDevice.push_back(camera);
    }
    return ofDevice;
}

QString KnownNames()
{
    QStringList lstCameras, lstDevices;
    for (const host::Camera& camera : host::Site::Instance().Cameras())
        lstCameras << QString::fromStdString(camera.strName);
    for (const host::Device& device : host::Site::Instance().Devices())
        lstDevices << QString::fromStdString(device.data.strDeviceName);
    return QString("Cameras: %1.\nDevices: %2.").arg(lstCameras.join(", "), lstDevices.join(", "));
}

} // namespace

QList<QCommandLineOption> RehearsalOptions()
{
    QList<QCommandLineOption> lstOptions;
    for (const Kind& kind : KINDS)
        lstOptions.append({kind.szOption, kind.strHelp, kind.szForm});
    return lstOptions;
}

QString Arrange(const Rehearsal& rehearsal)
{
    const Kind& kind = *std::ranges::find(KINDS, rehearsal.strOption, &Kind::szOption);
    if (!rehearsal.strValue.contains('@'))
        return QString("It takes %1.").arg(kind.szForm);
    const QString strName = rehearsal.strValue.section('@', 0, -2);
    const Cameras cameras = FindCameras(strName.toStdString());
    if (cameras.empty())
        return QString("This site does not know \"%1\".\n%2").arg(strName, KnownNames());
    return kind.arrange(cameras, rehearsal.strValue.section('@', -1));
}

#pragma once
// Devices with doors and alarm outputs, beside the cameras of the live-view tests.

#include "playwindow/ui/CellRig.h"
#include "site/Fittings.h"

namespace liveview {

inline host::Fittings& Fittings()
{
    return host::Fittings::Instance();
}

// A device "T" with one camera, "CAM-T".
inline void AddDoorDevice(int iTypeCode, int iCategory, int iClass = 0)
{
    host::Device device;
    device.strGuid = "T";
    device.data.strAddress = "10.0.0.7";
    device.data.iAccessMode = 0;
    device.data.iDeviceTypeCode = iTypeCode;
    device.data.iDeviceCategory = iCategory;
    device.data.iDeviceClass = iClass;
    Site().AddDevice(device);
    host::Camera camera;
    camera.strGuid = "CAM-T";
    camera.strAreaId = "area";
    camera.strDeviceGuid = "T";
    Site().AddCamera(camera);
}

inline void AddDoor(int iNumber, const std::string& strLockState = "online",
                    const std::string& strArea = "area")
{
    const std::string strNumber = std::to_string(iNumber + 1);
    Fittings().Add({"D" + strNumber, "Door " + strNumber, host::Fitting::Door, "T", host::Fixture::None,
                    strArea, iNumber, strLockState});
}

// The arguments of each such call so far.
inline QStringList Sent(const std::string& strOperation)
{
    QStringList lines;
    for (const host::JournalLine& line : Site().Journal())
        if (line.strOperation == strOperation)
            lines << QString::fromStdString(line.strArguments);
    return lines;
}

// The notices since the last time.
inline QStringList TakeNotices()
{
    QStringList texts;
    for (const Viewdex::Notice& notice : Notices().Notices())
        texts << notice.strText;
    Notices().ClearNotices();
    return texts;
}

} // namespace liveview

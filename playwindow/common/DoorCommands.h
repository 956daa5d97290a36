#pragma once
// Commands for a camera's linked door and for the locks of its own device. Values in, the notice out, in the
// words of the class that asks; they wait for the device and may run on any thread.

#include <kestro/kestro.h>

#include <QtCore/QString>

struct QMetaObject;

namespace KestroPlayWindow {

// Any other number opens.
enum LockCommand { LockClose = 0, LockOpen = 1, LockAlwaysOpen = 2, LockAlwaysClose = 3 };
const char* CommandText(int iCommand);

struct UnlockDoorParam
{
    static UnlockDoorParam Of(const kestro::ICamera& camera);

    std::string strDeviceGuid;
    std::string strDeviceName;
    int iLogin = -1;
    int iDeviceClass = 0;
    int iDeviceCategory = 0;
};

// The action's name is translated already.
QString SendDoorCommand(const QMetaObject& asker, const std::string& strCommand,
                        const kestro::LinkedAccessPointData& point, const QString& strActionName);

// Locks count from 0. Without a login nothing is sent and the notice is empty.
QString SendLockCommand(const QMetaObject& asker, const UnlockDoorParam& param, int iLock, int iCommand);

} // namespace KestroPlayWindow

#pragma once
// What the logged-in user may do.

#include <QtCore/QObject>

#include <string>

class QWidget;

namespace Viewdex {

// A KestroGUIToolkit::CObjectSingleton.
class CPermissionManager : public QObject
{
    Q_OBJECT

public:
    enum ShowNoPrivilegeWay { ShowNothing = 0, ShowNotice = 1 };
    enum ResourceKind { CameraResource = 2, DeviceResource = 6 };
    enum CameraRight {
        LiveView = 1,
        PtzControl = 2,
        Snapshot = 3,
        Recording = 4,
        Playback = 5,
        Sound = 6,
        Download = 7,
        Clip = 8,
        TwoWayAudio = 9,
        UnmaskedPlayback = 10,
        AlarmOutput = 16
    };

    // Something about one camera or device, given by its id.
    bool verityResPermission(int iKind, int iRight, const std::string& strGuid, QWidget* pParent,
                             ShowNoPrivilegeWay way);
    // Something that concerns no single resource.
    bool verityFunPermission(int iFunction, int iKind, QWidget* pParent, ShowNoPrivilegeWay way);

private:
    bool Verify(int iKind, int iRight, const std::string& strGuid, QWidget* pParent, ShowNoPrivilegeWay way);
};

using ShowNoPrivilegeWay = CPermissionManager::ShowNoPrivilegeWay;

} // namespace Viewdex

#pragma once
// What the camera that plays allows: which extended buttons its toolbar shows, and what they open.

#include <string>

namespace KestroPlayWindow {

struct ExtendedButtons
{
    std::string strDeviceGuid; // whose outputs the alarm popup lists
    bool bFisheye = false;
    bool bTracking = false;
    bool bPanoramicView = false;
    bool bManualThermometry = false;
    bool bCancelAlarm = false;
    bool bShieldedArea = false;
    bool bExhaustGas = false;
    bool bFireSource = false;
    bool bLinkAccessPoint = false;
    bool bLockOperations = false; // the button; its menu holds one lock, unless one of the next three is set
    bool bTwoLocks = false;
    bool bStationCommands = false;
    bool bGatewayCommands = false;
    bool bAlarmOutput = false;
};

// As a window tells its bar.
struct ToolBarAbility : ExtendedButtons
{
    bool bLightAlarm = false;
    bool bAudibleWarning = false;
};

// As the bar tells its toolbar.
struct StreamToolBarParam : ExtendedButtons
{
    bool bAudibleWarning = false;
    bool bLightAlarm = false;
};

} // namespace KestroPlayWindow

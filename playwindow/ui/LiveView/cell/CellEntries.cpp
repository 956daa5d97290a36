/*
 * Turns what is known of a device, a camera and its doors into menu changes and toolbar flags. The
 * functions keep nothing between calls; each answer rests on the facts passed in. The picture
 * tools depend on whether the device is a gateway or a video intercom, and the lock entries and
 * lock flags on the lock ability in the door facts.
 */
#include "playwindow/ui/LiveView/cell/CellEntries.h"

#include "playwindow/common/DeviceFacts.h"

namespace KestroPlayWindow {

using Menu = ILiveViewMenu;

CLiveViewMenuChanges EntriesOfDevice(const kestro::CameraDeviceData& device)
{
    CLiveViewMenuChanges changes;
    const bool bGateway = device.iDeviceClass == AccessControlGateway;
    // There are three outcomes: a gateway gets both entries with false, a camera that is neither
    // gateway nor intercom gets them with true, and an intercom gets no change at all, so its two
    // entries stay as they were.
    if (bGateway || !IsVideoIntercom(device))
        changes.Show({Menu::ActionFisheyeExpansion, Menu::ActionBallLinkage}, !bGateway);
    return changes;
}

CLiveViewMenuChanges EntriesOfCamera(const LiveViewMenuFacts& facts, bool bCancelAlarm)
{
    // The camera may still be connecting: what can be chosen follows its stream.
    CLiveViewMenuChanges changes = MenuWhilePlaying(facts).WithoutEnabling();
    changes.Show({Menu::ActionCancelAlarm}, bCancelAlarm);
    changes.Show({Menu::ActionStream, Menu::ActionInstantPlayback, Menu::ActionSynchronization}, true);
    changes.Show({Menu::ActionPTZControl, Menu::ActionDigitalZoom, Menu::ActionShieldedArea,
                  Menu::ActionFireSourceInformation},
                 !IsVideoIntercom(facts.device));
    changes.Show({Menu::ActionBallLinkage}, !IsVideoIntercom(facts.device));
    changes.Show({Menu::ActionExhaustGasInfo}, false);
    // What the device class rules out is settled last, after the general choices above have been
    // entered in the same set.
    HideForDeviceClass(changes, facts.device);
    return changes;
}

CLiveViewMenuChanges EntriesOfDoors(const DoorFacts& doors)
{
    const LockAbility& locks = doors.locks;
    CLiveViewMenuChanges changes;
    // The kind has a single value, so at most one of these three entries gets true: TwoLocks gives
    // false, true, false, and NoLock gives three times false.
    changes.Show({Menu::ActionOpenLock}, locks.enKind == LockAbility::OneLock);
    changes.Show({Menu::ActionOpenLockChoice}, locks.enKind == LockAbility::TwoLocks);
    changes.Show({Menu::ActionLockOperations}, locks.enKind == LockAbility::Commands);
    // The four single commands follow their own flags and do not look at the kind.
    changes.Show({Menu::ActionLockOperationOpen}, locks.bOpen);
    changes.Show({Menu::ActionLockOperationClose}, locks.bClose);
    changes.Show({Menu::ActionLockOperationAlwaysOpen}, locks.bAlwaysOpen);
    changes.Show({Menu::ActionLockOperationRecovery}, locks.bRecovery);
    changes.Show({Menu::ActionDoor}, doors.bDoorLinked);
    changes.Show({Menu::ActionLinkToAccessControlPoint}, doors.bSiteHasDoors);
    return changes;
}

ToolBarAbility ToolBarAbilityOf(const LiveViewMenuFacts& facts, const kestro::CameraAbilityData& camera,
                                const DoorFacts& doors)
{
    const bool bGateway = facts.device.iDeviceClass == AccessControlGateway;
    const bool bPlainCamera = !bGateway && !IsVideoIntercom(facts.device);
    const bool bCommands = doors.locks.enKind == LockAbility::Commands;
    ToolBarAbility ability;
    ability.bFisheye = ability.bShieldedArea = ability.bFireSource = bPlainCamera;
    ability.bTracking = facts.bTracking;
    // Either source is enough: the camera's own ability or the kind of its device.
    ability.bPanoramicView = camera.bSkyglass || facts.device.iDeviceKind == SkyglassDevice;
    ability.bManualThermometry = camera.bAlarmOutputControl;
    ability.bCancelAlarm = camera.bLockOperations;
    ability.bLinkAccessPoint = doors.bSiteHasDoors;
    ability.bLockOperations = doors.locks.enKind != LockAbility::NoLock;
    ability.bTwoLocks = doors.locks.enKind == LockAbility::TwoLocks;
    // Commands are split by device class. A gateway with Commands gets bLockOperations and
    // bGatewayCommands but not bStationCommands; with any other kind of lock both command flags
    // are false.
    ability.bStationCommands = bCommands && !bGateway;
    ability.bGatewayCommands = bCommands && bGateway;
    return ability;
}

} // namespace KestroPlayWindow

#pragma once
// Which of the live-view menu's entries fit the camera that plays.

#include "playwindow/controller/LiveView/LiveViewMenuRules.h"
#include "playwindow/ui/LiveView/door/DoorFacts.h"
#include "playwindow/ui/LiveView/toolbar/ToolBarAbility.h"

namespace KestroPlayWindow {

CLiveViewMenuChanges EntriesOfDevice(const kestro::CameraDeviceData& device); // each time the menu opens
CLiveViewMenuChanges EntriesOfCamera(const LiveViewMenuFacts& facts, bool bCancelAlarm);

// To be applied after the camera's, which hide the single lock.
CLiveViewMenuChanges EntriesOfDoors(const DoorFacts& doors);

// Without the device's id and its alarm outputs, of which the camera's records tell nothing.
ToolBarAbility ToolBarAbilityOf(const LiveViewMenuFacts& facts, const kestro::CameraAbilityData& camera,
                                const DoorFacts& doors);

} // namespace KestroPlayWindow

#pragma once
// Which entries of the live-view menu a cell offers: of those its owner wants, the ones whose work exists,
// and of these what fits the camera that plays.

#include "playwindow/controller/LiveView/LiveViewMenuRules.h"
#include "playwindow/ui/LiveView/door/DoorFacts.h"
#include "playwindow/ui/LiveView/toolbar/ToolBarAbility.h"

#include <QtCore/QList>

namespace KestroPlayWindow {

QList<ILiveViewMenu::LiveViewActionType>
OfferedEntries(const QList<ILiveViewMenu::LiveViewActionType>& listWanted);

CLiveViewMenuChanges EntriesOfDevice(const kestro::CameraDeviceData& device); // each time the menu opens
CLiveViewMenuChanges EntriesOfCamera(const LiveViewMenuFacts& facts, bool bCancelAlarm);

// To be applied after the camera's, which hide the single lock.
CLiveViewMenuChanges EntriesOfDoors(const DoorFacts& doors);

// Without the device's id and its alarm outputs, of which the camera's records tell nothing.
ToolBarAbility ToolBarAbilityOf(const LiveViewMenuFacts& facts, const kestro::CameraAbilityData& camera,
                                const DoorFacts& doors);

} // namespace KestroPlayWindow

#pragma once
// Which entries of the live-view menu a cell offers: of those its owner wants, the ones whose work exists,
// and of these what fits the camera that plays.

#include "playwindow/controller/LiveView/LiveViewMenuRules.h"

#include <QtCore/QList>

namespace KestroPlayWindow {

QList<ILiveViewMenu::LiveViewActionType>
OfferedEntries(const QList<ILiveViewMenu::LiveViewActionType>& listWanted);

CLiveViewMenuChanges EntriesOfDevice(const kestro::CameraDeviceData& device); // each time the menu opens
CLiveViewMenuChanges EntriesOfCamera(const LiveViewMenuFacts& facts, bool bCancelAlarm);

} // namespace KestroPlayWindow

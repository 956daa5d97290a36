#pragma once
// What devices can do, and their configuration. Every call waits for the device; reads of the cache do not.

#include "Traitbook/Abilities.h"
#include "Traitbook/ConfigCapXML.h"
#include "Traitbook/DeviceCap.h"
#include "Traitbook/JsonConfigApp.h"
#include "Traitbook/PTZRecords.h"
#include "Traitbook/PlaybackAbilities.h"
#include "Traitbook/VehicleMonitorTaskCtrl.h"

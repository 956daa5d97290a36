#pragma once
// The contract between the client and its plug-ins, and the public data that the client lends them.

#include "agorant/AIInterface.h"
#include "agorant/AlarmTransfer.h"
#include "agorant/DeviceModel.h"
#include "agorant/LocalData.h"
#include "agorant/PublicData.h"

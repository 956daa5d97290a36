#pragma once
// The client's core: who finds the site's cameras, and in which language the client speaks.

#include "hubcore/CloudP2PManager.h"
#include "hubcore/ConfigMgr.h"
#include "hubcore/GroupManager.h"

#pragma once
// What the client's views share:
// the tree of areas and cameras, notices, rights, error texts and operation logs.

#include "Viewdex/ErrorInfo.h"
#include "Viewdex/Information.h"
#include "Viewdex/LocalLog.h"
#include "Viewdex/LogicModel.h"
#include "Viewdex/Permission.h"
#include "Viewdex/SendEmail.h"
#include "Viewdex/SystemStatus.h"

#pragma once
// The host's foundation library: everything that callers use of it.

#include "CodePage.h"
#include "Error.h"
#include "Guid.h"
#include "Log.h"
#include "Observers.h"
#include "Singleton.h"
#include "StringUtil.h"
#include "Task.h"
#include "Time.h"

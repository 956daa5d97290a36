#pragma once
// The client's widget toolkit: what its modules build their windows from.

#include "KestroGUIToolkit/CalendarTime.h"
#include "KestroGUIToolkit/DataMapper.h"
#include "KestroGUIToolkit/Dialogs.h"
#include "KestroGUIToolkit/Icons.h"
#include "KestroGUIToolkit/ItemData.h"
#include "KestroGUIToolkit/Menus.h"
#include "KestroGUIToolkit/PrintCapture.h"
#include "KestroGUIToolkit/Singletons.h"
#include "KestroGUIToolkit/Tables.h"
#include "KestroGUIToolkit/TagEditDialog.h"
#include "KestroGUIToolkit/TimeSlider.h"
#include "KestroGUIToolkit/Toolbar.h"
#include "KestroGUIToolkit/Tools.h"
#include "KestroGUIToolkit/Waiting.h"
#include "KestroGUIToolkit/Widgets.h"

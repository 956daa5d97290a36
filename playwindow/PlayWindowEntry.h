#pragma once
// Entry and exit of the play-window library.

#include <kestro/kestro.h>

namespace KestroPlayWindow {

// On the GUI thread, once, before any window is built; both objects must outlive UninitPlayWindow.
void InitPlayWindow(kestro::IGroupManager* pGroupManager, kestro::ILocalDataManager* pLocalDataManager);
void UninitPlayWindow();
const char* GetPlayWindowVersion();

} // namespace KestroPlayWindow

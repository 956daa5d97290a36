#pragma once
// What a cell leaves to its owner of the camera's device: the submenu for its electric lock, its lamp and
// its audio detection, and the toolbar's extended buttons.

class CLivePlayWindow;

namespace KestroPlayWindow {
struct ToolBarAbility;
}

void AddDeviceMenu(CLivePlayWindow& cell);

// Adds the device's alarm outputs, and takes away what its camera would refuse.
void FitToDevice(KestroPlayWindow::ToolBarAbility& ability, const CLivePlayWindow& cell);
// When a camera has started, and when it has stopped.
void SendToolBarAbility(CLivePlayWindow& cell);

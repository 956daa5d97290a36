#pragma once
// What a cell leaves to its owner of the camera's device: the submenu for its electric lock, its lamp and
// its audio detection, and the toolbar's extended buttons.

class CStreamPlayWindowWithTask;

void AddDeviceMenu(CStreamPlayWindowWithTask& cell);

// When a camera has started, and when it has stopped.
void SendToolBarAbility(CStreamPlayWindowWithTask& cell);

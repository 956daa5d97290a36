#pragma once
// What the tracking module watches until the user has chosen otherwise.

// Chooses the devices before which something happens, and the plates of the cars that come by. Only
// where there was no file of settings.
void WriteFirstSettings();

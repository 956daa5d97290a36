#pragma once
// The camera whose recordings a controller plays, and what its device allows the user.

#include <kestro/kestro.h>

#include <memory>

namespace KestroPlayWindow {

class CBaseCameraPlaybackController;

// Null when the camera has been removed, and for any other element.
std::shared_ptr<kestro::ICamera> PlayedCamera(const CBaseCameraPlaybackController& controller);

// Asks the device whether the user of its login may see this camera's recordings without their masks.
bool MayPlayUnmasked(const kestro::ICamera& camera);

} // namespace KestroPlayWindow

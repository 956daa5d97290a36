#pragma once
// Asks a device whether the key of its encrypted video is the right one, without sending the key itself.

#include <kestro/kestro.h>

#include <string>

namespace KestroPlayWindow {

// Only a device that checks keys can refuse one; a key that could not be checked counts as right.
// The key is given in UTF-8.
bool IsStreamKeyRefused(const kestro::ICamera& camera, const std::string& strKey);

} // namespace KestroPlayWindow

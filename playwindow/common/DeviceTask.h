#pragma once
// Slow device calls go to the client's pool for them, away from the GUI thread.

#include <functional>

namespace KestroPlayWindow {

bool PostDeviceTask(std::function<void()> work);

} // namespace KestroPlayWindow

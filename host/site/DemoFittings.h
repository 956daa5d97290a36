#pragma once
// The doors, locks, lamps and alarm outputs of the demonstration site.

namespace host {

void AddDemoFittings();

} // namespace host

#pragma once
// The demonstration site: a small company with a gate, a car park, a yard and an office, and the people and
// cars that pass through it. To change the site, change the tables in DemoSite.cpp.

namespace host {

// Empties the site and fills it.
void BuildDemoSite();

} // namespace host

#pragma once
// Which devices hand out their recordings by a web server of their own, and how.

#include <string>

namespace host {

enum class WebAccess { None, Http, Https };

void SetWebAccess(const std::string& strDeviceGuid, WebAccess access);
WebAccess WebAccessOf(const std::string& strDeviceGuid);

} // namespace host

#pragma once
// How the host's libraries reach a simulated device: through the site's journal and scripted refusals, and
// only while the device is online. A call that fails sets the last error of the client and of the SDK.

#include "site/Errors.h"
#include "site/Site.h"

namespace host {

// The journal knows the call by the camera's id, else by the device's. Channel 0 means the whole device.
bool CallDevice(const char* szOperation, int iLogin, int iChannel, const std::string& strArguments = {});
bool CallDevice(const char* szOperation, const std::string& strDeviceGuid,
                const std::string& strArguments = {});

// For a device that answers with an error of its own. Returns false.
bool FailDeviceCall(const Fundra::Error::ErrorCode& error);

// How devices compare the keys of their videos: as a hexadecimal digest.
std::string DigestKey(const std::string& strText);

} // namespace host

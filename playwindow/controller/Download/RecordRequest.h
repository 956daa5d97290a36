#pragma once
// The request that fetches a recording from a device's HTTP API.

#include <Fundra/libcurlUtil.h>

namespace KestroPlayWindow {

struct DevicePorts
{
    int iHttp = 80;
    int iHttps = 0; // none: the device is asked by plain HTTP
    int iRtsp = 554;
};

// All but login, file and progress. The recording is named by the body, or without one by its stream address,
// whose host is replaced by the device's.
Fundra::libcurlUtil::libcurlRequestParam RecordRequest(const std::string& strAddress,
                                                       const DevicePorts& ports,
                                                       const std::string& strPlaybackUrl,
                                                       const std::string& strBody);

} // namespace KestroPlayWindow

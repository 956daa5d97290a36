#pragma once
// The ports on which a device is reached.

#include <string>

namespace Traitbook {

struct NetPort
{
    // Changes the ports that differ from the usual ones; an HTTPS port of 0 means that there is none.
    static bool getUpnpInfo(int& iHttpPort, int& iHttpsPort, int& iRtspPort, const std::string& strAddress,
                            int iLogin);
};

} // namespace Traitbook

/*
 * Looks up a device's web port by its address alone, without using the login.
 */
#include "Traitbook/NetPort.h"

#include "site/Errors.h"
#include "site/Site.h"
#include "site/transfer/DeviceServer.h"

namespace Traitbook {

// Known since the first login, so also while the device is offline.
bool NetPort::getUpnpInfo(int& iHttpPort, int& iHttpsPort, int&, const std::string& strAddress, int)
{
    host::Site& site = host::Site::Instance();
    for (const host::Device& device : site.Devices()) {
        const host::WebAccess access = host::WebAccessOf(device.strGuid);
        // Devices without web access are passed over, so another one at the same address can still
        // answer; the first that fits decides.
        if (device.data.strAddress != strAddress || access == host::WebAccess::None)
            continue;
        // Only the port of the device's own kind of access is written below; the other keeps the
        // caller's value.
        if (!site.Call("getUpnpInfo", device.strGuid))
            return false;
        (access == host::WebAccess::Https ? iHttpsPort : iHttpPort) = host::DeviceServerPort(device);
        return true;
    }
    return host::Fail(host::NotOffered);
}

} // namespace Traitbook

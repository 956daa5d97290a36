#pragma once
// The user's account with the cloud's connect service, through which any cloud camera can be talked to.

namespace hubcore {

struct CCloudP2PManager
{
    static bool isZorvConnectLogin() { return false; } // the site has no such service
};

} // namespace hubcore

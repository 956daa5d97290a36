/*
 * Keeps a device's web access in Site as the enumerator's number, so reordering WebAccess would
 * change what kept values mean.
 */
#include "site/WebAccess.h"

#include "site/Site.h"

namespace host {

void SetWebAccess(const std::string& strDeviceGuid, WebAccess access)
{
    Site::Instance().Keep("WebAccess " + strDeviceGuid, std::to_string(static_cast<int>(access)));
}

WebAccess WebAccessOf(const std::string& strDeviceGuid)
{
    return static_cast<WebAccess>(std::stoi(Site::Instance().Answer("WebAccess " + strDeviceGuid, "0")));
}

} // namespace host

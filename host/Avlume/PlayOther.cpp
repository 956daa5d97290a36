/*
 * Asks the site about fisheye support; bSupported is set only if the call succeeds, and any answer
 * but "no" means yes.
 */
#include "Avlume/PlayOther.h"

#include "site/Site.h"

namespace Avlume {

bool PlayOther::isSupportFisheye(bool& bSupported, bool bDecoding)
{
    host::Site& site = host::Site::Instance();
    if (!site.Call("isSupportFisheye", {}, std::to_string(bDecoding)))
        return false;
    bSupported = site.Answer("FisheyeSupport") != "no";
    return true;
}

} // namespace Avlume

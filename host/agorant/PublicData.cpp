#include "agorant/PublicData.h"

#include "site/Site.h"

namespace agorant {

void PublicDataMgr::init()
{
    host::Site::Instance().Call("PublicDataMgr::init", {});
}

} // namespace agorant

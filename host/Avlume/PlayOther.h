#pragma once
// What this machine's players can do.

namespace Avlume {

class PlayOther
{
public:
    // The site's answer "FisheyeSupport" can say "no".
    static bool isSupportFisheye(bool& bSupported, bool bDecoding);
};

} // namespace Avlume

/*
 * Decides by number alone which presets are special and which fisheye display modes allow a
 * cruise.
 */
#include "playwindow/ui/PTZ/Private/PTZAbilityJudge.h"

#include <algorithm>

bool CPTZAbilityJudge::IsSpecialPreset(int iPresetNo, const Traitbook::Preset& capability) const
{
    const std::vector<int>& vecSpecial = capability.vecSpecialNo;
    // A list from the camera replaces the built-in ranges altogether: with only 40 listed, preset
    // 33 is an ordinary one.
    if (!vecSpecial.empty())
        return std::find(vecSpecial.begin(), vecSpecial.end(), iPresetNo) != vecSpecial.end();
    return (iPresetNo >= 33 && iPresetNo <= 44) || (iPresetNo >= 92 && iPresetNo <= 105);
}

bool CPTZAbilityJudge::IsCruiseSupportedFisheyeMode(int iDisplayMode) const
{
    return iDisplayMode >= 7 && iDisplayMode <= 16;
}

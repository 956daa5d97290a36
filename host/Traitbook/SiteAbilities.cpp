/*
 * Turns the site's description of a camera into the ability records that CapabilityCache hands
 * out. The results depend on the camera alone, and nothing is stored between calls.
 */
#include "Traitbook/SiteAbilities.h"

namespace Traitbook {

PTZAbility HeadAbility(const host::Camera& camera)
{
    PTZAbility ability;
    ability.struPreset.bPresent = true;
    if (!camera.bPtz) { // of what a camera doesn't tell, its users expect the usual number
        // Zero is a told limit, while an empty one would count as unknown.
        ability.struPreset.iMaxPresetNum = 0;
        ability.struPatrol.iMaxPatrolNum = 0;
        return ability;
    }
    ability.bPTZ = true;
    ability.struPreset.iMaxPresetNum = 255;
    ability.struPreset.bPresetName = true;
    ability.struPreset.iMaxNameLen = 32;
    ability.struPatrol.iMaxPatrolNum = 8;
    ability.struPatrol.iMaxPointNum = 32;
    // Minimum and maximum; the default stay time stays empty and so counts as not told, while the
    // default speed of 30 lies within 1 to 40.
    ability.struPatrol.struStayTime = {15, 30};
    ability.struPatrol.struSpeed = {1, 40};
    ability.struPatrol.iDefaultSpeed = 30;
    ability.struPattern.bSupport = true;
    ability.struPattern.uMinPatternNo = 1;
    ability.struPattern.uMaxPatternNo = 4;
    ability.struRemoveWiperStatus.bPresent = true;
    ability.struRemoveWiperStatus.vecOptions = {"open", "close"};
    return ability;
}

Track TrackAbility(const host::Camera& camera)
{
    Track track;
    // Having a head is all that following a target takes here.
    track.bTrackEnable = camera.bPtz;
    return track;
}

ChannelInfoAbility ChannelAbility(const host::Camera& camera)
{
    ChannelInfoAbility ability;
    ability.bSkyglass = camera.ability.bSkyglass;
    return ability;
}

} // namespace Traitbook

#pragma once
// What the cameras of the simulated site can do.

#include "Traitbook/Abilities.h"
#include "site/Site.h"

namespace Traitbook {

PTZAbility HeadAbility(const host::Camera& camera);
Track TrackAbility(const host::Camera& camera);
ChannelInfoAbility ChannelAbility(const host::Camera& camera);

// None does: such a camera would get no plain command any more.
constexpr bool Supports3DPTZ()
{
    return false;
}

} // namespace Traitbook

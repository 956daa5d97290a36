#include "playwindow/controller/Playback/Base/PlaybackAbilityManager.h"

#include <Traitbook/Abilities.h>
#include <kestro/kestro.h>

namespace KestroPlayWindow {

void CPlaybackAbilityManager::AddReversePlayback(Replora::CPlaybackCamera* pPlayback)
{
    if (!m_listReverse.contains(pPlayback))
        m_listReverse.append(pPlayback);
}

bool CPlaybackAbilityManager::IsSupportedAccessKind(int iAccessKind)
{
    constexpr int ForwardPlaybackOnly = 2;
    return iAccessKind != ForwardPlaybackOnly;
}

bool CPlaybackAbilityManager::GetPanoramicAbility(const kestro::ICamera* pCamera)
{
    Traitbook::ChannelInfoAbility ability;
    return pCamera &&
           Traitbook::ChannelInfoAbility::GetChannelInfoAbility(
               ability, pCamera->GetLoginHandle(), static_cast<int>(pCamera->GetChannelNo()), {}) &&
           ability.bSkyglass;
}

} // namespace KestroPlayWindow

/*
 * Records which playbacks run in reverse and answers device questions. The map has no lock, but
 * the static questions do not touch it.
 */
#include "playwindow/controller/Playback/Base/PlaybackAbilityManager.h"

#include <Traitbook/Abilities.h>
#include <kestro/kestro.h>

namespace KestroPlayWindow {

void CPlaybackAbilityManager::AddReversePlayback(const Replora::CPlaybackCamera* pPlayback,
                                                 const std::string& strName)
{
    // Registers without checking, so a caller asks IsReversePlaybackFull first; adding the same
    // playback again only replaces its name.
    m_mapReverse[pPlayback] = strName;
}

std::string CPlaybackAbilityManager::GetReverseName() const
{
    return m_mapReverse.empty() ? std::string() : m_mapReverse.begin()->second;
}

bool CPlaybackAbilityManager::IsSupportedAccessKind(int iAccessKind)
{
    constexpr int ForwardPlaybackOnly = 2;
    return iAccessKind != ForwardPlaybackOnly;
}

bool CPlaybackAbilityManager::GetPanoramicAbility(const kestro::ICamera* pCamera)
{
    return pCamera &&
           GetPanoramicAbility(pCamera->GetLoginHandle(), static_cast<int>(pCamera->GetChannelNo()));
}

bool CPlaybackAbilityManager::GetPanoramicAbility(int iLogin, int iChannel)
{
    Traitbook::ChannelInfoAbility ability;
    // A failed question counts as not panoramic.
    return Traitbook::ChannelInfoAbility::GetChannelInfoAbility(ability, iLogin, iChannel, {}) &&
           ability.bSkyglass;
}

} // namespace KestroPlayWindow

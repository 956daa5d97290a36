#include "playwindow/ui/Playback/PlayedCamera.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/Log.h"
#include "playwindow/controller/Playback/Base/BaseCameraPlaybackController.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Traitbook/PlaybackAbilities.h>

namespace KestroPlayWindow {

namespace {

bool Refuse(const char* szReason, const Place& place = Place::current())
{
    LogError("PlayWindow", szReason, place);
    return false;
}

} // namespace

std::shared_ptr<kestro::ICamera> PlayedCamera(const CBaseCameraPlaybackController& controller)
{
    const kestro::IGroupManager* pGroups = CPlayWindowContext::Instance().GetGroupManager();
    const Replora::PlaybackCameraInfo info = controller.GetElementInfo();
    return pGroups
               ? std::dynamic_pointer_cast<kestro::ICamera>(pGroups->GetElement(info.strAreaId, info.strGuid))
               : nullptr;
}

bool MayPlayUnmasked(const kestro::ICamera& camera)
{
    const int iLogin = camera.GetLoginHandle();
    const int iChannel = ARVEX_DVR_SDKChannelToKaplet(iLogin, int(camera.GetChannelNo()), 1);

    Traitbook::AllUserInfo users;
    if (!Traitbook::AllUserInfo::GetUserIndexId(users, iLogin, {}))
        return false;
    const auto itUser = users.mapUserIndex.find(camera.GetDeviceData().strUserName);
    if (itUser == users.mapUserIndex.end())
        return Refuse("AllUserInfo::GetUserIndexId find UserId Failed.");

    Traitbook::UserRemotePermission rights;
    if (!Traitbook::UserRemotePermission::GetUserRemotePermissionAbility(rights, iLogin, itUser->second))
        return false;
    const auto itChannel = rights.mapChannel.find(iChannel);
    if (itChannel == rights.mapChannel.end())
        return Refuse("UserRemotePermission::GetUserRemotePermissionAbility find noKapletChannel Failed.");
    return itChannel->second.bPlayback && itChannel->second.bUnmasked;
}

} // namespace KestroPlayWindow

/*
 * Tells what the site's devices offer for playback and what their one user may see. Methods return
 * false when CallDevice refuses, and most look at the site only after it agrees. User rights take
 * two steps: GetUserIndexId gives the index for the login's user name, and
 * GetUserRemotePermissionAbility accepts just that index.
 */
#include "Traitbook/PlaybackAbilities.h"

#include "ArvexSDK/DeviceCall.h"

#include <algorithm>

namespace Traitbook {

namespace {

// Handed out by GetUserIndexId and compared in GetUserRemotePermissionAbility, so both must use
// the same value.
constexpr int Administrator = 1;

std::vector<host::Camera> CamerasOf(int iLogin)
{
    host::Device device;
    host::Site::Instance().GetDevice(iLogin, device);
    std::vector<host::Camera> vecCameras = host::Site::Instance().Cameras();
    // Filters a copy of the site's list by device, since Cameras covers the whole site.
    std::erase_if(vecCameras,
                  [&](const host::Camera& camera) { return camera.strDeviceGuid != device.strGuid; });
    return vecCameras;
}

} // namespace

bool RecordAbility::GetRecordAbility(RecordAbility& ability, int iLogin)
{
    if (!host::CallDevice("GetRecordAbility", iLogin, 0))
        return false;
    // The members not named here, such as the list of conversion resolutions, keep what the
    // caller's record held.
    ability.bTag = ability.bPlayConvert = true;
    ability.struTraversingPlane.bSupport = ability.struIntrusion.bSupport = true;
    return true;
}

bool PrivacyAbility::GetRecordPrivacyAbility(PrivacyAbility& ability, int iLogin)
{
    if (!host::CallDevice("GetRecordPrivacyAbility", iLogin, 0))
        return false;
    // One camera with a privacy mask is enough to set this for the whole device.
    ability.bRecordPrivacy = std::ranges::any_of(
        CamerasOf(iLogin), [](const host::Camera& camera) { return !camera.privacyMask.isEmpty(); });
    return true;
}

// The site's cameras record nothing but their video.
bool ChannelInputAbility::GetChannelInputAbility(ChannelInputAbility& ability, int iLogin, int iChannel)
{
    ability.vecInputs.clear();
    return host::CallDevice("GetChannelInputAbility", iLogin, iChannel);
}

bool FishEyeAbility::GetFishEyeAbility(FishEyeAbility& ability, int iLogin, int iChannel)
{
    if (!host::CallDevice("GetFishEyeAbility", iLogin, iChannel))
        return false;
    const host::Site& site = host::Site::Instance();
    const auto element = site.FindCamera(iLogin, iChannel);
    host::Camera camera;
    ability.bSupport = element && site.GetCamera(element->GetGuid(), camera) &&
                       camera.picture == host::PictureKind::Circular;
    // A camera without a circular picture is a failed call with NotOffered, not a success that
    // says no.
    return ability.bSupport || host::FailDeviceCall(host::NotOffered);
}

// Each device has the one user as whom the client logs in.
bool AllUserInfo::GetUserIndexId(AllUserInfo& users, int iLogin, const std::string&)
{
    host::Device device;
    if (!host::CallDevice("GetUserIndexId", iLogin, 0) || !host::Site::Instance().GetDevice(iLogin, device))
        return false;
    users.mapUserIndex = {{device.data.strUserName, Administrator}};
    return true;
}

// The site's answer "DeviceAllowsUnmasked", when "0", takes the right from that user.
bool UserRemotePermission::GetUserRemotePermissionAbility(UserRemotePermission& permission, int iLogin,
                                                          int iUserIndex)
{
    if (!host::CallDevice("GetUserRemotePermissionAbility", iLogin, 0))
        return false;
    if (iUserIndex != Administrator)
        return host::FailDeviceCall(host::NotOffered);
    const bool bUnmasked = host::Site::Instance().Answer("DeviceAllowsUnmasked", "1") != "0";
    // The values follow the order of Channel's members: playback known and granted, then unmasked
    // known and granted. With the answer "0" a channel gets true, true, true, false, so the right
    // is known but refused. Without an answer the default "1" grants it.
    for (const host::Camera& camera : CamerasOf(iLogin))
        permission.mapChannel[camera.iChannel] = {true, true, true, bUnmasked};
    return true;
}

} // namespace Traitbook

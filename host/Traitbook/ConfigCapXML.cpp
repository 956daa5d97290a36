/*
 * Answers configuration calls from the state of the simulated site. Each call is announced through
 * CallDevice under its own name, and a failure's SDK error reaches the caller through WithError,
 * except in GetLockPTZXML, which has no error argument. The two capability getters fill their
 * record before the call, so it is set even when they return false.
 */
#include "Traitbook/ConfigCapXML.h"

#include "ArvexSDK/ArvexSDK.h"
#include "ArvexSDK/DeviceCall.h"
#include "site/Errors.h"
#include "site/PtzUnit.h"

#include <Fundra/CodePage.h>
#include <algorithm>

namespace Traitbook {

namespace {

bool WithError(bool bDone, unsigned& uError)
{
    // Reads the last error right after the failed step, before another SDK call can replace it; on
    // success uError keeps the caller's value.
    if (!bDone)
        uError = ARVEX_DVR_GetLastError();
    return bDone;
}

std::shared_ptr<host::PtzUnit> UnitOf(int iLogin, int iChannel)
{
    const auto camera = host::Site::Instance().FindCamera(iLogin, iChannel);
    return camera ? host::Site::Instance().FindPtz(camera->GetGuid()) : nullptr;
}

} // namespace

bool ConfigCapXML::getManualPersonTrackCap(ManualPersonTrackCap& capability, int iLogin, unsigned& uError)
{
    const host::Site& site = host::Site::Instance();
    host::Device device;
    site.GetDevice(iLogin, device);
    const auto cameras = site.Cameras();
    capability.bSupport = std::any_of(cameras.begin(), cameras.end(), [&device](const host::Camera& camera) {
        return camera.bPtz && camera.strDeviceGuid == device.strGuid;
    });
    return WithError(host::CallDevice("getManualPersonTrackCap", iLogin, 0), uError);
}

bool ConfigCapXML::SetManualRangingXML(bool bEnable, unsigned& uError, int iLogin, int iChannel)
{
    const auto unit = UnitOf(iLogin, iChannel);
    // The missing unit is reported only once the call has gone through, so an earlier error isn't
    // overwritten. Success implies a unit, which the dereference below relies on.
    const bool bDone = host::CallDevice("SetManualRangingXML", iLogin, iChannel, bEnable ? "on" : "off") &&
                       (unit || host::FailDeviceCall(host::NotOffered));
    if (bDone)
        unit->Set(host::PtzUnit::Distance, bEnable);
    return WithError(bDone, uError);
}

int ConfigCapXML::GetLockPTZXML(int iLogin, int iChannel)
{
    constexpr int iCruiseLockSeconds = 60;
    const auto unit = UnitOf(iLogin, iChannel);
    // A failed call, a missing unit and a head that isn't cruising all give 0, so the caller can't
    // tell them apart.
    return host::CallDevice("GetLockPTZXML", iLogin, iChannel) && unit &&
                   unit->IsOn(host::PtzUnit::AutomaticCruise)
               ? iCruiseLockSeconds
               : 0;
}

bool ConfigCapXML::GetCheckInfoCfg(NetworkCap& capability, unsigned& uError, int iLogin)
{
    host::Device device;
    host::Site::Instance().GetDevice(iLogin, device);
    capability.bCheckInfo = !device.strVideoKey.empty();
    return WithError(host::CallDevice("GetCheckInfoCfg", iLogin, 0), uError);
}

bool ConfigCapXML::SetCheckInfoCfg(const CheckInfoCfg& config, ResponseStatus& status, unsigned& uError,
                                   int iLogin)
{
    if (!host::CallDevice("SetCheckInfoCfg", iLogin, 0))
        return WithError(false, uError);
    host::Device device;
    host::Site::Instance().GetDevice(iLogin, device);
    // Clients type their key in the local code page and put the first 32 characters of the salt before it.
    const std::string strExpected =
        host::DigestKey(config.strSalt.substr(0, 32) + Fundra::UTF8ToLocal(device.strVideoKey));
    // A salt of 40 characters gives its first 32 and one of 20 is used whole, since substr stops
    // at the end. The comparison is exact, letter case included.
    const bool bRight = config.strDigest == strExpected;
    // A wrong key shows both in the status and as the call's error; when the call itself fails,
    // the status is left untouched.
    status.iStatusCode = bRight ? 1 : host::WrongVideoKey.second;
    status.strStatus = bRight ? "OK" : "Invalid Key";
    return WithError(bRight || host::FailDeviceCall(host::WrongVideoKey), uError);
}

} // namespace Traitbook

/*
 * Derives a device's door and network abilities from the fittings and access mode that the site
 * holds for it. Each query goes through AskDevice first, which makes the call and finds the
 * device, or stores the SDK's error and gives nothing. The rest is worked out from the device
 * found, so a device without doors still answers, with no locks.
 */
#include "Traitbook/IntercomAbilities.h"

#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"

#include "ArvexSDK/ArvexSDK.h"
#include "ArvexSDK/DeviceCall.h"
#include "site/Fittings.h"

namespace Traitbook {

namespace {

// The device that answers, or none with the SDK's error.
std::optional<host::Device> AskDevice(const char* szOperation, int iLogin, unsigned& uError)
{
    host::Device device;
    if (host::CallDevice(szOperation, iLogin, 0) && host::Site::Instance().GetDevice(iLogin, device))
        return device;
    uError = ARVEX_DVR_GetLastError();
    return {};
}

std::vector<host::Fitting> DoorsOf(const host::Device& device)
{
    return host::Fittings::Instance().Of(device.strGuid, host::Fitting::Door);
}

} // namespace

bool IntercomDeviceWorkStatusAbility::GetIntercomDeviceWorkStatusAbility(
    IntercomDeviceWorkStatusAbility& ability, unsigned& uError, int iLogin, int)
{
    const auto device = AskDevice("GetIntercomDeviceWorkStatusAbility", iLogin, uError);
    // The comparison is stored as a number: two or three doors give 1, one or none gives 0.
    if (device)
        ability.iSecondLock = DoorsOf(*device).size() > 1;
    return device.has_value();
}

bool IntercomDeviceIpViewAbility::GetIntercomDeviceIpViewAbility(IntercomDeviceIpViewAbility& ability,
                                                                 unsigned& uError, int iLogin, int)
{
    const auto device = AskDevice("GetIntercomDeviceIpViewAbility", iLogin, uError);
    if (!device)
        return false;
    SplitString(ability.vecCommands, host::Fittings::Instance().DoorWords(device->strGuid), ',');
    // Without a door these two flags are false, and then the words don't count even if some were
    // split above.
    ability.bRemoteControl = ability.bDoorControl = !DoorsOf(*device).empty();
    ability.bCommands = !ability.vecCommands.empty();
    return true;
}

bool IntercomDeviceWorkStatus::GetIntercomDeviceWorkStatus(IntercomDeviceWorkStatus& status, unsigned& uError,
                                                           int iLogin, int)
{
    const auto device = AskDevice("GetIntercomDeviceWorkStatus", iLogin, uError);
    if (!device)
        return false;
    // Locks are appended, so a record that is passed in twice keeps those of the first call.
    for (const host::Fitting& door : DoorsOf(*device))
        status.vecLocks.push_back({door.iNumber, door.strLockState});
    return true;
}

bool NetAppAbility::GetNetAppAbility(NetAppAbility& ability, unsigned& uError, int iLogin, const std::string&)
{
    const auto device = AskDevice("GetNetAppAbility", iLogin, uError);
    ability.bPresent = device.has_value();
    // The check of device comes first because the dereference needs a value; after a failed call
    // both flags are false, not left as they were.
    ability.bConfigurable = device && device->data.iAccessMode == 0; // only over a direct line
    return device.has_value();
}

} // namespace Traitbook

#include "ArvexSDK/AuxiliaryControl.h"

#include "ArvexSDK/DeviceCall.h"
#include "site/Fittings.h"

using host::Fitting;
using host::Fittings;

bool ARVEX_DVR_AlarmHostAssistantControl(int iLogin, unsigned uType, unsigned uNumber, unsigned uParameter)
{
    const std::string strArguments =
        std::to_string(uType) + " " + std::to_string(uNumber) + " " + std::to_string(uParameter);
    if (!host::CallDevice("ARVEX_DVR_AlarmHostAssistantControl", iLogin, 0, strArguments))
        return false;
    host::Device device;
    host::Site::Instance().GetDevice(iLogin, device);
    const bool bKnown = (uType == ARVEX_DVR_ELECTRIC_LOCK || uType == ARVEX_DVR_ALARM_LAMP) && uNumber == 1;
    const Fitting::Kind kind = uType == ARVEX_DVR_ELECTRIC_LOCK ? Fitting::ElectricLock : Fitting::AlarmLamp;
    return (bKnown && Fittings::Instance().SwitchAll(device.strGuid, kind, uParameter != 0)) ||
           host::FailDeviceCall(host::NotOffered);
}

bool host::ReadOtherStatus(int iLogin, ARVEX_DVR_OTHER_STATUS& status)
{
    if (!CallDevice("ARVEX_DVR_GetDVRConfig", iLogin, 0, std::to_string(ARVEX_DVR_GET_OTHER_STATUS)))
        return false;
    Device device;
    Site::Instance().GetDevice(iLogin, device);
    const auto statusOf = [&](Fitting::Kind kind) -> std::uint8_t {
        const std::vector<Fitting> fittings = Fittings::Instance().Of(device.strGuid, kind);
        return fittings.empty() ? 255 : Fittings::Instance().IsOn(fittings.front().strGuid);
    };
    status = {};
    status.byStatus[0] = statusOf(Fitting::ElectricLock);
    status.byStatus[1] = statusOf(Fitting::AlarmLamp);
    return true;
}

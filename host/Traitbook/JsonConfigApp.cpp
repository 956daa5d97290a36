#include "Traitbook/JsonConfigApp.h"

#include "ArvexSDK/DeviceCall.h"

#include <algorithm>

namespace Traitbook {

bool JsonConfigApp::GetDetectorSilenceCap(DetectorSilenceCap& capability, int iLogin)
{
    host::Device device;
    host::Site::Instance().GetDevice(iLogin, device);
    const auto cameras = host::Site::Instance().Cameras();
    capability.bClearAlarm = std::any_of(cameras.begin(), cameras.end(), [&](const host::Camera& camera) {
        return camera.strDeviceGuid == device.strGuid && camera.ability.bLockOperations;
    });
    return host::CallDevice("GetDetectorSilenceCap", iLogin, 0);
}

bool JsonConfigApp::SetDetectorSilence(JsonStatus& status, const DetectorSilence& command,
                                       const DetectorSilenceCap& capability, int iLogin, int /*iReserved*/,
                                       int iChannel)
{
    if (!host::CallDevice("SetDetectorSilence", iLogin, iChannel,
                          command.strCommand + " " + std::to_string(iChannel)))
        return false;
    const bool bKnown = capability.bClearAlarm && command.strCommand == "clearAlarm";
    status.iStatusCode = bKnown ? 1 : 4;
    status.strStatus = bKnown ? "OK" : "Invalid Operation";
    return bKnown || host::FailDeviceCall(50, 23);
}

} // namespace Traitbook

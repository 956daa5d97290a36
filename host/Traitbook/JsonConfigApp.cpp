/*
 * Carries out commands to devices on the simulated site: silencing detectors, sounding sirens,
 * flashing lights, measuring a point and framing a person. Each method announces itself through
 * CallDevice and acts on the site only if that succeeds. Where a status record is passed, code 1
 * with "OK" means done and 4 with "Invalid Operation" means refused.
 */
#include "Traitbook/JsonConfigApp.h"

#include "ArvexSDK/ArvexSDK.h"
#include "ArvexSDK/DeviceCall.h"
#include "site/Fittings.h"
#include "site/PtzUnit.h"

#include <algorithm>

namespace Traitbook {

namespace {

bool Warn(const char* szOperation, host::Fitting::Kind kind, const WarningConfig& config, unsigned& uError,
          int iLogin)
{
    host::Device device;
    host::Site::Instance().GetDevice(iLogin, device);
    // The command and strength travel as one text, such as "start 50". Only "start" switches the
    // fittings on; another word switches them off. SwitchAll is reached only after the call
    // succeeds, and its refusal becomes NotOffered.
    const bool bDone =
        host::CallDevice(szOperation, iLogin, 0,
                         config.strCommand + " " + std::to_string(config.iStrength)) &&
        (host::Fittings::Instance().SwitchAll(device.strGuid, kind, config.strCommand == "start") ||
         host::FailDeviceCall(host::NotOffered));
    if (!bDone)
        uError = ARVEX_DVR_GetLastError();
    return bDone;
}

} // namespace

bool JsonConfigApp::GetDetectorSilenceCap(DetectorSilenceCap& capability, int iLogin)
{
    host::Device device;
    host::Site::Instance().GetDevice(iLogin, device);
    const auto cameras = host::Site::Instance().Cameras();
    // One camera of the device that has lock operations is enough for the whole device to accept
    // clearing.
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
    // Judged by the capability passed in, not by asking again, so the caller has to fill it with
    // GetDetectorSilenceCap first; a default record refuses every command.
    const bool bKnown = capability.bClearAlarm && command.strCommand == "clearAlarm";
    status.iStatusCode = bKnown ? 1 : 4;
    status.strStatus = bKnown ? "OK" : "Invalid Operation";
    return bKnown || host::FailDeviceCall(host::NotOffered);
}

bool JsonConfigApp::SetAudioAlarmInfo(const setAudioAlarmConfig& config, unsigned& uError, int iLogin)
{
    return Warn("SetAudioAlarmInfo", host::Fitting::Siren, config, uError, iLogin);
}

bool JsonConfigApp::SetLightAlarmConfig(const setLightAlarmConfig& config, unsigned& uError, int iLogin)
{
    return Warn("SetLightAlarmConfig", host::Fitting::WarningLight, config, uError, iLogin);
}

bool JsonConfigApp::SetMaunalClickThermomtry(JsonStatus& status, const ManualClickThermometry& rule,
                                             unsigned& uError, int iLogin, int iChannel)
{
    const bool bDone = host::CallDevice("SetMaunalClickThermomtry", iLogin, iChannel) &&
                       host::AddMeasuredPoint(iLogin, iChannel, {rule.fX, rule.fY});
    // Set after a failed call too, whereas SetDetectorSilence leaves its status alone when the
    // call fails.
    status.iStatusCode = bDone ? 1 : 4;
    status.strStatus = bDone ? "OK" : "Invalid Operation";
    if (!bDone)
        uError = ARVEX_DVR_GetLastError();
    return bDone;
}

bool JsonConfigApp::setManualPersonTrack(const ManualPersonArmingTrack& track, unsigned& uError, int iLogin,
                                         int iChannel)
{
    const auto camera = host::Site::Instance().FindCamera(iLogin, iChannel);
    const auto unit = camera ? host::Site::Instance().FindPtz(camera->GetGuid()) : nullptr;
    const bool bDone = host::CallDevice("setManualPersonTrack", iLogin, iChannel) &&
                       (unit || host::FailDeviceCall(host::NotOffered));
    // Aims at the middle of the box, with the height turned to count from the top. A box from 0.2
    // to 0.4 across and 0.6 to 0.8 up gives 0.3 across and 1 - 0.7 = 0.3 down. Success implies
    // that unit is set.
    if (bDone)
        unit->Frame((track.fStartX + track.fEndX) / 2, 1 - (track.fStartY + track.fEndY) / 2, 1);
    else
        uError = ARVEX_DVR_GetLastError();
    return bDone;
}

} // namespace Traitbook

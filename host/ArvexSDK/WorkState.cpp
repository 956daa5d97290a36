/*
 * Answers a request for a device's work state by marking which of its channels are recording. The
 * call must pass CallDevice first, then the command and both sizes must match.
 */
#include "ArvexSDK/WorkState.h"

#include "ArvexSDK/DeviceCall.h"
#include "site/Scene.h"

bool ARVEX_DVR_GetDeviceConfig(int iLogin, unsigned uCommand, unsigned, const void*, unsigned uConditionSize,
                               std::uint32_t* pStatus, void* pResult, unsigned uResultSize)
{
    if (!host::CallDevice("ARVEX_DVR_GetDeviceConfig", iLogin, 0, std::to_string(uCommand)))
        return false;
    const host::Site& site = host::Site::Instance();
    host::Device device;
    if (uCommand != ARVEX_DVR_GET_WORK_STATE || uConditionSize != sizeof(ARVEX_DVR_WORK_STATE_COND) ||
        uResultSize != sizeof(ARVEX_DVR_WORK_STATE) || !site.GetDevice(iLogin, device))
        return host::FailDeviceCall(host::NotOffered);

    const std::string strWhen = site.Answer("Recording " + device.strGuid);
    for (const host::Camera& camera : site.Cameras()) {
        // Channels 1 to 512 land in elements 0 to 511; any other would fall outside the array.
        if (camera.strDeviceGuid != device.strGuid || camera.iChannel < 1 ||
            camera.iChannel > ARVEX_DVR_MAX_CHANNELS)
            continue;
        // Only this byte is written, so the rest of the caller's block keeps what it held.
        static_cast<ARVEX_DVR_WORK_STATE*>(pResult)->aChannels[camera.iChannel - 1].byRecording =
            strWhen == "always" ||
            (strWhen == "motion" && !host::Scene::At(camera.strGuid, host::Scene::Now()).empty());
    }
    *pStatus = 0;
    return true;
}

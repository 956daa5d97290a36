/*
 * Derives the first settings of the tracking module from the scene: it goes through the arrivals
 * of a first stretch of time and collects the devices that see persons, those that see vehicles,
 * and the plates. Each list is saved as one text with commas. The site must stand before this
 * runs, for cameras and devices are looked up there.
 */
#include "FirstSettings.h"

#include "Trailmark/model/SavedSettings.h"

#include "mindware/mindware.h"

#include "site/Scene.h"
#include "site/Site.h"

#include <algorithm>

namespace {

constexpr std::int64_t SOME_MINUTES = 200'000;

void AddOnce(const std::string& strText, std::vector<std::string>& vecTexts)
{
    // Keeps the order of first arrival.
    if (std::find(vecTexts.begin(), vecTexts.end(), strText) == vecTexts.end())
        vecTexts.push_back(strText);
}

std::string Join(const std::vector<std::string>& vecTexts)
{
    // An empty list gives an empty text, and "A" and "B" give "A,B".
    std::string strJoined;
    for (const std::string& strText : vecTexts)
        strJoined += (strJoined.empty() ? "" : ",") + strText;
    return strJoined;
}

} // namespace

void WriteFirstSettings()
{
    auto* pConfig = KestroGUIToolkit::CUiSingleton<mindware::CClientConfigManager>::Instance();
    if (pConfig->WasFileThere())
        return;
    std::vector<std::string> vecVehicleDevices, vecHumanDevices, vecPlates;
    for (const host::Sighting& sighting : host::Scene::Arrivals(0, SOME_MINUTES)) {
        host::Camera camera;
        host::Device device;
        host::Site::Instance().GetCamera(sighting.strCameraGuid, camera);
        host::Site::Instance().GetDevice(camera.strDeviceGuid, device);
        // Skips the whole sighting, so a plate seen only by offline devices is not saved either.
        if (!device.bOnline)
            continue;
        if (sighting.target.kind == host::TargetKind::Person) {
            AddOnce(device.strGuid, vecHumanDevices);
        } else {
            // The plate counts even where the device has no vehicle tasks.
            AddOnce(sighting.target.strPlate, vecPlates);
            if (device.bVehicleTasks)
                AddOnce(device.strGuid, vecVehicleDevices);
        }
    }
    using Trailmark::SavedSetting;
    const auto save = [&](SavedSetting setting, const std::string& strText) {
        pConfig->SaveConfigXml(int(setting), strText, true);
    };
    save(SavedSetting::Mode, std::to_string(int(Trailmark::MonitorMode::Human)));
    save(SavedSetting::VehicleDevices, Join(vecVehicleDevices));
    save(SavedSetting::HumanDevices, Join(vecHumanDevices));
    save(SavedSetting::Plates, Join(vecPlates));
}

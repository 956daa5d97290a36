/*
 * Keeps settings as plain texts under the number of their enum value. Devices are turned into
 * lists of ids and lists into one text, so each save ends in saveClientConfig and each read begins
 * with readClientConfig.
 */
#include "Trailmark/model/SavedSettings.h"

#include <mindware/mindware.h>

#include <sstream>

namespace Trailmark {

namespace {

mindware::CClientConfigManager& Configuration()
{
    return *KestroGUIToolkit::CUiSingleton<mindware::CClientConfigManager>::Instance();
}

} // namespace

std::string readClientConfig(SavedSetting setting)
{
    const mindware::CClientConfig* config = Configuration().GetClientConfig(static_cast<int>(setting));
    return config ? config->strValue : std::string();
}

void saveClientConfig(SavedSetting setting, const std::string& value)
{
    Configuration().SaveConfigXml(static_cast<int>(setting), value, true);
}

std::vector<std::string> readList(SavedSetting setting)
{
    std::vector<std::string> entries;
    std::istringstream text(readClientConfig(setting));
    // The text "a,,b" gives a and b, and an empty text gives an empty list. A comma always
    // separates, so no entry may contain one.
    for (std::string entry; std::getline(text, entry, ',');)
        if (!entry.empty())
            entries.push_back(entry);
    return entries;
}

void saveList(SavedSetting setting, const std::vector<std::string>& entries)
{
    std::string text;
    for (const std::string& entry : entries) {
        if (!text.empty())
            text += ',';
        text += entry;
    }
    saveClientConfig(setting, text);
}

std::vector<DevInfo> readDevices(SavedSetting setting)
{
    std::vector<DevInfo> devices;
    // Only the id was stored, so name and plate come back empty.
    for (const std::string& id : readList(setting))
        devices.push_back({{}, id, {}});
    return devices;
}

void saveDevices(SavedSetting setting, const std::vector<DevInfo>& devices)
{
    std::vector<std::string> ids;
    for (const DevInfo& device : devices)
        ids.push_back(device.id);
    saveList(setting, ids);
}

} // namespace Trailmark

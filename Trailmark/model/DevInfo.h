#pragma once
// A watched device, as the setup dialog, the displays and the cards pass it around.

#include <QtCore/QMetaType>
#include <QtCore/QString>

#include <string>
#include <vector>

struct DevInfo
{
    QString name;
    std::string id;    // as the host's device model gives it and as alarms name their source
    std::string plate; // the last plate that the device saw
};
Q_DECLARE_METATYPE(DevInfo)

// Same devices in the same order; what they have seen does not count.
bool isSameDevices(const std::vector<DevInfo>& first, const std::vector<DevInfo>& second);

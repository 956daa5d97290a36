#pragma once
// What a camera's head can do, as the panel keeps it while the camera is bound.

#include "playwindow/ui/PTZ/Private/PTZRecords.h"

#include <QtCore/QString>

#include <functional>

namespace kestro {
class ICamera;
}

namespace KestroPlayWindow {

// 255 unless the device tells.
int PresetCount(const Traitbook::Preset& capability);
// Whether the device keeps the presets' names itself.
bool HasDeviceNames(const Traitbook::Preset& capability);
// Of one patrol.
int PatrolPointLimit(const Traitbook::Patrol& capability);

// Its numbers are never more than the records hold, whatever the device tells.
struct PTZCapabilities
{
    // An ability that could not be read: the error's text and the key of what failed.
    using Failure = std::function<void(const QString& strError, const char* szMessage)>;

    // False, and nothing known, unless the cache has all of them.
    bool LoadFromCache(kestro::ICamera& camera);
    void LoadFromDevice(kestro::ICamera& camera, const Failure& onFailure);

    Traitbook::Track track;
    Traitbook::Preset preset;
    Traitbook::Patrol patrol;
    Traitbook::Pattern pattern;
    Traitbook::OptElement<std::string> removeWiperStatus;

private:
    void LimitNumbers();
};

// Whether the camera shows a whole panorama and steers by picture. Asks the device what the cache lacks.
bool IsSkyglassChannel(kestro::ICamera& camera);

// Whether the head takes three-dimensional commands: told for the device and, more exactly, for the channel.
bool IsChannel3DPTZ(kestro::ICamera& camera);
// The channel is asked only when the device says no.
bool IsAny3DPTZ(kestro::ICamera& camera);

} // namespace KestroPlayWindow

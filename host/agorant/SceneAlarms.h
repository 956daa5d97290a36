#pragma once
// The analytics of the site's devices: they raise an alarm for each person and car that they know.

#include "agorant/AlarmEventInfo.h"

#include "site/Scene.h"

#include <optional>
#include <thread>

namespace agorant {

// The alarm that the camera's device raises for it. A person must be in a face library; a car's plate must be
// one that the device was told to watch, and its task must run.
std::optional<IntelAlarmEventInfo> AlarmOf(const host::Sighting& sighting, std::int64_t iMilliseconds);

// Raises the alarms of the scene as long as it lives.
class SceneAlarms
{
public:
    SceneAlarms();

private:
    static void Run(std::stop_token stop);

    std::jthread m_thread;
};

} // namespace agorant

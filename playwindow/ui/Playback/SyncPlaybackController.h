#pragma once
// What a display needs of an owner that plays several cameras in step. The owner is also a QObject.

#include <ctime>

namespace KestroPlayWindow {

class ISyncPlaybackController
{
public:
    virtual ~ISyncPlaybackController() = default;

    virtual bool IsSyncPlaybacking() const = 0;
    virtual void StopSyncPlayback() = 0;
    virtual void SetPlaybackTime(std::time_t tmTime) = 0;
};

} // namespace KestroPlayWindow

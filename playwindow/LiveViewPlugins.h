#pragma once
// What the owner of a cell window gives it: how to find its elements and, perhaps, what time it plays back.

#include <ctime>
#include <string>

namespace kestro {
class IElement;
}

class CLiveViewControllerPlugin
{
public:
    virtual ~CLiveViewControllerPlugin() = default;

    virtual kestro::IElement* FindElement(const std::string& strElementId) = 0; // null: no usable camera
};

// The times from which a cell computes an instant playback, for owners that show the past themselves.
class CLiveViewPlaybackPlugin
{
public:
    virtual ~CLiveViewPlaybackPlugin() = default;

    virtual std::time_t GetBeginTime() = 0;
    virtual std::time_t GetEndTime() = 0;
    virtual std::time_t GetCurrentTime() = 0;
};

#pragma once
// How fast recordings leave the site. Without a script, as fast as they can: the answer "DownloadPace" gives
// a multiple of real time, and "DownloadHold" a percentage at which all transfers stand until it is taken
// back.

#include <chrono>
#include <ctime>
#include <functional>

namespace host {

class Pace
{
public:
    using Clock = std::chrono::steady_clock;

    // The length of the recording, and when its transfer began.
    explicit Pace(std::time_t tSeconds, Clock::time_point begin = Clock::now());

    // Waits until that fraction of the transfer is due. False as soon as the function says so.
    bool WaitFor(double dFraction, const std::function<bool()>& fnGoOn) const;

private:
    bool IsDue(double dFraction) const;

    std::chrono::duration<double> m_length;
    Clock::time_point m_begin;
};

} // namespace host

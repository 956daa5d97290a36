#include "site/transfer/Pace.h"

#include "site/Site.h"

#include <thread>

namespace host {

Pace::Pace(std::time_t tSeconds, Clock::time_point begin)
    : m_length(static_cast<double>(tSeconds)), m_begin(begin)
{
}

bool Pace::WaitFor(double dFraction, const std::function<bool()>& fnGoOn) const
{
    while (fnGoOn()) {
        if (IsDue(dFraction))
            return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return false;
}

bool Pace::IsDue(double dFraction) const
{
    const Site& site = Site::Instance();
    const std::string strHold = site.Answer("DownloadHold");
    const std::string strPace = site.Answer("DownloadPace");
    if (!strHold.empty() && dFraction * 100 > std::stoi(strHold))
        return false;
    return strPace.empty() || (Clock::now() - m_begin) * std::stoi(strPace) >= m_length * dFraction;
}

} // namespace host

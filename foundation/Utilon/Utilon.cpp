#include "Utilon.h"

#include "../Fundra/BoundedList.h"

#include <algorithm>
#include <array>

namespace utilon {

namespace {

Fundra::CBoundedList<CEventUploadMgr::Event>& UploadedEvents()
{
    static Fundra::CBoundedList<CEventUploadMgr::Event> events;
    return events;
}

} // namespace

int CEventUploadMgr::getConsumptionLevel(long long milliseconds)
{
    constexpr std::array<long long, 5> limits{500, 1000, 2000, 5000, 10000};
    return static_cast<int>(std::upper_bound(limits.begin(), limits.end(), milliseconds) - limits.begin());
}

bool CEventUploadMgr::uploadEvent(int kind, const std::map<std::string, std::string>& values, bool flag)
{
    UploadedEvents().Append({kind, values, flag});
    return true;
}

std::vector<CEventUploadMgr::Event> CEventUploadMgr::Events()
{
    return UploadedEvents().Entries();
}

} // namespace utilon

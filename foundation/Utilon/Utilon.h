#pragma once
// Usage events that the client would report to its maker: here they only stay readable.

#include <map>
#include <string>
#include <vector>

namespace utilon {

class CEventUploadMgr
{
public:
    struct Event
    {
        int kind = 0;
        std::map<std::string, std::string> values;
        bool flag = false;
    };

    // 0 below half a second, then 1, 2 … with each limit that the duration reaches.
    static int getConsumptionLevel(long long milliseconds);
    static bool uploadEvent(int kind, const std::map<std::string, std::string>& values, bool flag);

    static std::vector<Event> Events();
};

} // namespace utilon

// How much the messages add to cJSON: the whole alarm record is read and written back, against cJSON parsing
// and printing the same text.

#include "JSONStruct/Alarm/IntelAlarmInfo.h"
#include "tests/JSONStruct/Filler.h"

#include <algorithm>
#include <cjson/cJSON.h>
#include <cstdio>
#include <ctime>
#include <string>

namespace {

constexpr double allowedRatio = 1.4;

std::string FilledAlarm()
{
    cJSON* json = testsupport::Filled<protocol::IntelAlarmInfoStruct>().ToJson();
    char* text = cJSON_PrintUnformatted(json);
    const std::string copy = text;
    cJSON_free(text);
    cJSON_Delete(json);
    return copy;
}

void Print(cJSON* json)
{
    cJSON_free(cJSON_PrintUnformatted(json));
    cJSON_Delete(json);
}

void ThroughCJSON(const std::string& text)
{
    Print(cJSON_Parse(text.c_str()));
}

void ThroughMessages(const std::string& text)
{
    cJSON* json = cJSON_Parse(text.c_str());
    const protocol::IntelAlarmInfoStruct alarm(json);
    cJSON_Delete(json);
    Print(alarm.ToJson());
}

// Time of this program only: others may be running.
double Seconds(void (*work)(const std::string&), const std::string& text)
{
    const std::clock_t start = std::clock();
    for (int i = 0; i < 20; ++i) {
        work(text);
    }
    return double(std::clock() - start) / CLOCKS_PER_SEC;
}

double Ratio(const std::string& text)
{
    double plain = 1e9;
    double messages = 1e9;
    for (int round = 0; round < 300; ++round) {
        plain = std::min(plain, Seconds(ThroughCJSON, text));
        messages = std::min(messages, Seconds(ThroughMessages, text));
    }
    return messages / plain;
}

} // namespace

int main()
{
    const std::string text = FilledAlarm();
    double ratio = Ratio(text);
    // A busy machine spoils a measurement now and then.
    for (int retry = 0; retry < 2 && ratio > allowedRatio; ++retry) {
        ratio = std::min(ratio, Ratio(text));
    }
    const bool passes = ratio <= allowedRatio;
    std::printf("%s  alarm record of %zu bytes, read and written: %.2f times cJSON alone (at most %.1f)\n",
                passes ? "PASS" : "FAIL", text.size(), ratio, allowedRatio);
    return passes ? 0 : 1;
}

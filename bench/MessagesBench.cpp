// How much the messages add to cJSON: the whole alarm record is read and written back, against cJSON parsing
// and printing the same text.

#include "JSONStruct/Alarm/IntelAlarmInfo.h"
#include "tests/JSONStruct/Filler.h"

#include <algorithm>
#include <chrono>
#include <cjson/cJSON.h>
#include <cstdio>
#include <string>

namespace {

// 1.3 with cJSON 1.7.15 and 1.4 with 1.7.18: the messages take as long, but it prints whole numbers faster.
constexpr double allowedRatio = 1.5;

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

double Seconds(void (*work)(const std::string&), const std::string& text)
{
    const auto start = std::chrono::steady_clock::now();
    work(text);
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// The best time of each, taken in turns: among thousands of short runs some have the processor to themselves.
double Ratio(const std::string& text)
{
    double plain = 1e9;
    double messages = 1e9;
    for (int round = 0; round < 5000; ++round) {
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
    for (int retry = 0; retry < 4 && ratio > allowedRatio; ++retry)
        ratio = std::min(ratio, Ratio(text));
    const bool passes = ratio <= allowedRatio;
    std::printf("%s  alarm record of %zu bytes, read and written: %.2f times cJSON alone (at most %.1f)\n",
                passes ? "PASS" : "FAIL", text.size(), ratio, allowedRatio);
    return passes ? 0 : 1;
}

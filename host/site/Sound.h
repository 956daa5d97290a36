#pragma once
// What a microphone, or a camera's own, hears of the scene: a hum, and murmur that swells as somebody comes
// near.

#include <cstdint>
#include <string>
#include <vector>

namespace host {

constexpr int SoundRate = 8000; // samples a second, one channel

// From that moment of the scene on; the same moment always sounds the same. From any thread.
std::vector<std::int16_t> SoundAt(const std::string& strElementGuid, std::int64_t iMilliseconds,
                                  int iLengthMilliseconds);

float SoundLevel(const std::vector<std::int16_t>& vecSamples); // their peak, from 0 to 100

} // namespace host

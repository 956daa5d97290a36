/*
 * Synthesises 16-bit samples from sine waves: a steady hum, and a voice whose strength follows the
 * sightings of the element's camera. SoundAt asks Nearness for that strength as it goes along;
 * SoundLevel measures a finished block.
 */
#include "site/Sound.h"

#include "site/Elements.h"
#include "site/Scene.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace host {

namespace {

constexpr int SamplesPerMillisecond = SoundRate / 1000;
constexpr int StepMilliseconds = 40; // so often the scene is asked who is there
constexpr double Hum = 0.06;

double Wave(double dHertz, double dSeconds)
{
    return std::sin(2 * std::numbers::pi * dHertz * dSeconds);
}

double Nearness(const std::string& strCameraGuid, std::int64_t iMilliseconds)
{
    double dNearness = 0;
    for (const Sighting& sighting : Scene::At(strCameraGuid, iMilliseconds))
        dNearness += 0.2 + sighting.rect.height() * 1.5;
    // Voice and hum together reach at most 0.94 + 0.06 = 1, so the sample fits into 16 bits. One
    // sighting of height 0.4 gives 0.8; two give 1.6, cut to 0.94.
    return std::min(dNearness, 1 - Hum);
}

} // namespace

std::vector<std::int16_t> SoundAt(const std::string& strElementGuid, std::int64_t iMilliseconds,
                                  int iLengthMilliseconds)
{
    const std::string strCameraGuid = Elements::Instance().CameraOf(strElementGuid);
    std::vector<std::int16_t> vecSamples;
    double dNearness = 0;
    for (int i = 0; i < iLengthMilliseconds * SamplesPerMillisecond; ++i) {
        // True at i = 0, which sets the first value, and then once in 320 samples.
        if (i % (StepMilliseconds * SamplesPerMillisecond) == 0)
            dNearness = Nearness(strCameraGuid, iMilliseconds + i / SamplesPerMillisecond);
        // Counted in scene time, not from the block's start, so the waves run on smoothly from one
        // block into the next.
        const double t = double(iMilliseconds) / 1000 + double(i) / SoundRate;
        const double dSyllables = 0.55 + 0.3 * Wave(2.3, t) + 0.15 * Wave(0.7, t);
        const double dVoice = 0.7 * Wave(180, t) + 0.3 * Wave(540, t);
        const double dHum = Hum * (0.75 + 0.25 * Wave(1.3, t)) * Wave(100, t);
        vecSamples.push_back(std::int16_t(32767 * (dHum + dNearness * dSyllables * dVoice)));
    }
    return vecSamples;
}

float SoundLevel(const std::vector<std::int16_t>& vecSamples)
{
    int iPeak = 0;
    for (const std::int16_t sample : vecSamples)
        iPeak = std::max(iPeak, std::abs(sample));
    // A lone -32768 would come out slightly above 100.
    return std::min(100.F, float(iPeak) * 100 / 32767);
}

} // namespace host

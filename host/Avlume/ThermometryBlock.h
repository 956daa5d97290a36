#pragma once
// The results of a thermal camera's rules, as its stream carries them beside each picture.
// Sizes and offsets are the device's.

#include <cstddef>
#include <cstdint>

namespace Avlume {

// Which temperatures a rule or a reading has.
enum ThermometryType {
    THERMOMETRY_AREA = 1, // average, highest, lowest and their difference
    THERMOMETRY_LINE = 2, // average, highest and lowest
    THERMOMETRY_POINT = 3
};

enum TemperatureUnit { TEMPERATURE_CELSIUS = 0, TEMPERATURE_FAHRENHEIT = 1, TEMPERATURE_KELVIN = 2 };

struct ThermometryRule
{
    static constexpr int MaxPoints = 16;

    struct Point // in thousandths of the picture
    {
        std::int32_t iX = 0;
        std::int32_t iY = 0;
    };

    std::int32_t iType = 0;
    std::uint8_t byReserved1[36] = {};
    float fMin = 0;
    float fMax = 0;
    float fAverage = 0; // of a point: its temperature
    float fDifference = 0;
    std::uint8_t byReserved2[16] = {};
    std::int32_t iPointCount = 0;
    Point struPoints[MaxPoints];
    std::uint8_t byReserved3[4] = {};
};
static_assert(sizeof(ThermometryRule) == 208);
static_assert(offsetof(ThermometryRule, fMin) == 40 && offsetof(ThermometryRule, iPointCount) == 72);

struct ThermometryBlock
{
    static constexpr int MaxRules = 21;

    std::uint8_t byReserved1[40] = {};
    std::int32_t iUnit = 0;
    std::uint8_t byReserved2[27] = {};
    std::uint8_t byRuleCount = 0; // of those that have a shape; 0: not counted
    std::uint8_t byReserved3[44] = {};
    ThermometryRule struRules[MaxRules];
    std::uint8_t byReserved4[4056] = {};
};
static_assert(sizeof(ThermometryBlock) == 8540);
static_assert(offsetof(ThermometryBlock, byRuleCount) == 71 && offsetof(ThermometryBlock, struRules) == 116);

} // namespace Avlume

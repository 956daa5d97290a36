#pragma once
// Records of the device SDK. Sizes and offsets are the protocol's.

#include <cstddef>
#include <cstdint>

struct ARVEX_DVR_PRESET_NAME
{
    std::uint32_t dwSize = 0;
    std::uint16_t wPresetNum = 0;
    std::uint16_t wReserved = 0;
    char byName[32] = {}; // a full name has no terminating zero
    std::uint8_t byReserved[64] = {};
};
static_assert(sizeof(ARVEX_DVR_PRESET_NAME) == 104);

struct ARVEX_DVR_CRUISEPOINT
{
    std::uint16_t wPreset = 0;
    std::uint16_t wDwell = 0;
    std::uint8_t bySpeed = 0;
    std::uint8_t by256Preset = 0; // 1: the point counts although its preset number is 0
    std::uint8_t byReserved[6] = {};
};

struct ARVEX_DVR_CRUISEPOINT_V50
{
    std::uint32_t dwSize = 0;
    ARVEX_DVR_CRUISEPOINT struPoint[256];
    std::uint8_t byReserved[64] = {};
};
static_assert(sizeof(ARVEX_DVR_CRUISEPOINT_V50) == 3140);

// A device's clock, in local time.
struct ARVEX_DVR_TIME
{
    std::uint32_t dwYear = 0;
    std::uint32_t dwMonth = 0;
    std::uint32_t dwDay = 0;
    std::uint32_t dwHour = 0;
    std::uint32_t dwMinute = 0;
    std::uint32_t dwSecond = 0;
};
static_assert(sizeof(ARVEX_DVR_TIME) == 24);

// Whether the camera follows by itself what moves.
struct ARVEX_DVR_TRACK
{
    std::uint32_t dwSize = sizeof(ARVEX_DVR_TRACK);
    std::uint8_t byEnable = 0;
    std::uint8_t byReserved[63] = {};
};
static_assert(sizeof(ARVEX_DVR_TRACK) == 68);

struct ARVEX_DVR_HEAD_POSITION
{
    std::uint16_t wReserved = 0;
    std::int16_t nPan = 0; // tenths of a degree
    std::int16_t nTilt = 0;
    std::uint16_t wZoom = 1; // as a factor
};
static_assert(sizeof(ARVEX_DVR_HEAD_POSITION) == 8);

// How the device switches its alarm outputs; only the device reads it.
struct ARVEX_DVR_ALARM_OUTPUT
{
    std::uint32_t dwSize = sizeof(ARVEX_DVR_ALARM_OUTPUT);
    std::uint8_t byReserved[1040] = {};
};
static_assert(sizeof(ARVEX_DVR_ALARM_OUTPUT) == 1044);

// Corners of a box drawn on the picture.
struct ARVEX_DVR_POINT_FRAME
{
    int xTop = 0;
    int yTop = 0;
    int xBottom = 0;
    int yBottom = 0;
    int bCounter = 0;
};

struct KB3DPTZCONTROL
{
    int iPan = 0;
    int iTilt = 0;
    int iZoom = 0;
    int iSpeed = 0;
    int iReserved = 0;
};

// In fractions of the picture.
struct ARVEX_VCA_POINT
{
    float fX = 0;
    float fY = 0;
};

// Whether a zero channel shows one of its pictures large, and which.
struct ARVEX_DVR_ZERO_ZOOM
{
    std::uint32_t dwSize = 0;
    ARVEX_VCA_POINT struPoint;
    std::uint8_t byState = 0;
    std::uint8_t byDisabled = 0;
    std::uint8_t byReserved[62] = {};
};
static_assert(sizeof(ARVEX_DVR_ZERO_ZOOM) == 76);

struct ARVEX_DVR_FISHEYE_MOUNT
{
    std::uint32_t dwSize = 0;
    std::uint8_t byReserved1 = 0;
    std::uint8_t byMountType = 0; // 0 wall, 1 floor, 2 ceiling
    std::uint8_t byReserved2[62] = {};
};
static_assert(sizeof(ARVEX_DVR_FISHEYE_MOUNT) == 68);

// One temperature rule of a thermal camera with its present reading.
struct ARVEX_SDK_MANUAL_THERMOMETRY
{
    std::uint32_t dwSize = 0;
    std::uint32_t dwChannel = 0;
    std::uint8_t byReserved1[8] = {};
    std::uint8_t byThermometryUnit = 0; // 0 Celsius, 1 Fahrenheit, 2 Kelvin
    std::uint8_t byDataType = 0;        // 2: last record of a batch
    std::uint8_t byReserved2[6] = {};
    std::uint8_t byRuleID = 0; // 0: no rule
    std::uint8_t byEnable = 0;
    std::uint8_t byReserved3[34] = {};
    std::uint8_t byRuleCalibType = 0; // 0 point, 1 frame, 2 line
    std::uint8_t byReserved4[3] = {};
    float fPointTemperature = 0;
    ARVEX_VCA_POINT struPoint;
    std::uint8_t byReserved5[20] = {};
    float fRegionTemperature[4] = {}; // the first is shown
    std::uint32_t dwPointNum = 0;
    ARVEX_VCA_POINT struRegion[140];
    std::uint8_t byReserved6[4] = {};
};
static_assert(sizeof(ARVEX_SDK_MANUAL_THERMOMETRY) == 1240);
static_assert(offsetof(ARVEX_SDK_MANUAL_THERMOMETRY, byRuleID) == 24);
static_assert(offsetof(ARVEX_SDK_MANUAL_THERMOMETRY, byRuleCalibType) == 60);
static_assert(offsetof(ARVEX_SDK_MANUAL_THERMOMETRY, fRegionTemperature) == 96);
static_assert(offsetof(ARVEX_SDK_MANUAL_THERMOMETRY, struRegion) == 116);

#pragma once
// What a device is doing on each of its channels. A device of the site records as the site's answer
// "Recording " + its GUID says: "always", "motion" (while somebody is in view), or else never.

#include <cstdint>

enum : unsigned { ARVEX_DVR_GET_WORK_STATE = 6189 };
enum : int { ARVEX_DVR_MAX_CHANNELS = 512 };

struct ARVEX_DVR_WORK_STATE_COND
{
    std::uint32_t dwSize = sizeof(ARVEX_DVR_WORK_STATE_COND);
    std::uint8_t abyReserved[2248] = {};
};

struct ARVEX_DVR_WORK_STATE
{
    struct Channel
    {
        std::uint8_t byRecording = 0;
        std::uint8_t abyReserved[891] = {};
    };

    std::uint8_t abyReserved1[404] = {};
    Channel aChannels[ARVEX_DVR_MAX_CHANNELS]; // from channel 1 on
    std::uint8_t abyReserved2[33156] = {};
};
static_assert(sizeof(ARVEX_DVR_WORK_STATE_COND) == 2252 && sizeof(ARVEX_DVR_WORK_STATE) == 490264);

bool ARVEX_DVR_GetDeviceConfig(int iLogin, unsigned uCommand, unsigned uCount, const void* pCondition,
                               unsigned uConditionSize, std::uint32_t* pStatus, void* pResult,
                               unsigned uResultSize);

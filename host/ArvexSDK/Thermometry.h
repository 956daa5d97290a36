#pragma once
// Points that a thermal camera measures for its viewers, and the links over which it sends the readings: a
// batch each second and at each change. It keeps five points, and forgets them when its last link closes.

#include "ArvexSDK/Records.h"

enum : unsigned {
    ARVEX_DVR_GET_MANUAL_THERMOMETRY = 6706,
    ARVEX_DVR_SET_MANUAL_THERMOMETRY = 6708,
    ARVEX_DVR_DELETE_MANUAL_THERMOMETRY = 6778,
};

struct ARVEX_DVR_THERMOMETRY_COND
{
    std::uint32_t dwSize = sizeof(ARVEX_DVR_THERMOMETRY_COND);
    std::uint32_t dwChannel = 0;
    std::uint8_t byRuleID = 0;
    std::uint8_t byReserved[63] = {};
};
static_assert(sizeof(ARVEX_DVR_THERMOMETRY_COND) == 72);

// Called on the link's own thread, with one record at a time.
using ARVEX_DVR_RemoteConfigCallback = void (*)(unsigned uKind, const void* pBuffer, unsigned uLength,
                                                void* pUser);

// The link's handle, negative on failure.
int ARVEX_DVR_StartRemoteConfig(int iLogin, unsigned uCommand, const void* pCondition,
                                unsigned uConditionSize, ARVEX_DVR_RemoteConfigCallback pCallback,
                                void* pUser);
bool ARVEX_DVR_StopRemoteConfig(int iHandle);

struct ARVEX_DVR_STD_CONTROL
{
    const void* pCondition = nullptr;
    unsigned uConditionSize = 0;
};

bool ARVEX_DVR_STDControl(int iLogin, unsigned uCommand, const ARVEX_DVR_STD_CONTROL& control);

// --- for the host's other ways to the device, after their CallDevice ---
namespace host {

bool AddMeasuredPoint(int iLogin, int iChannel, const ARVEX_VCA_POINT& point);
bool WriteMeasuredPoint(int iLogin, int iChannel, const ARVEX_SDK_MANUAL_THERMOMETRY& rule);

} // namespace host

#pragma once
// What is wired to a device beside its cameras: an electric lock and an alarm lamp.

#include <cstdint>

enum ARVEX_DVR_AUXILIARY : unsigned { ARVEX_DVR_ELECTRIC_LOCK = 1, ARVEX_DVR_ALARM_LAMP = 4 };

// Parameter 1 opens the lock or lights the lamp, 0 ends that.
bool ARVEX_DVR_AlarmHostAssistantControl(int iLogin, unsigned uType, unsigned uNumber, unsigned uParameter);

// A configuration of the whole device, which can only be read.
inline constexpr unsigned ARVEX_DVR_GET_OTHER_STATUS = 1191;
inline constexpr int ARVEX_DVR_ALL_CHANNELS = -1;

struct ARVEX_DVR_OTHER_STATUS
{
    std::uint32_t dwSize = sizeof(ARVEX_DVR_OTHER_STATUS);
    std::uint8_t byStatus[8] = {}; // lock, lamp: 0 off, 1 on, 255 not fitted
    std::uint8_t byReserved[92] = {};
};
static_assert(sizeof(ARVEX_DVR_OTHER_STATUS) == 104);

namespace host {
bool ReadOtherStatus(int iLogin, ARVEX_DVR_OTHER_STATUS& status);
}

#pragma once
// The errors that the client's libraries report. What a user reads of them stands in DemoSite.cpp.

#include <Fundra/Error.h>

namespace host {

inline constexpr Fundra::Error::ErrorCode ChannelGone{17, 4514};
inline constexpr Fundra::Error::ErrorCode NotPermitted{50, 2};
inline constexpr Fundra::Error::ErrorCode DeviceOffline{50, 7};
inline constexpr Fundra::Error::ErrorCode NoSuchPreset{50, 17}; // nor patrol nor pattern
inline constexpr Fundra::Error::ErrorCode NotOffered{50, 23};
inline constexpr Fundra::Error::ErrorCode WrongVideoKey{50, 1111};
inline constexpr Fundra::Error::ErrorCode NoSuchRule{50, 3004};
inline constexpr Fundra::Error::ErrorCode OutsidePicture{50, 3005};
inline constexpr Fundra::Error::ErrorCode NoMoreRules{50, 3006};
inline constexpr Fundra::Error::ErrorCode ZoomedIn{50, 3505}; // a camera follows only with its widest view
inline constexpr Fundra::Error::ErrorCode NothingPlays{54, 12};
inline constexpr Fundra::Error::ErrorCode FileDamaged{54, 16};
inline constexpr Fundra::Error::ErrorCode NoPicture{54, 17};
inline constexpr Fundra::Error::ErrorCode FileNotWritten{54, 18};
inline constexpr Fundra::Error::ErrorCode NoRecordings{54, 20};
inline constexpr Fundra::Error::ErrorCode NoSuchTag{54, 21};
inline constexpr Fundra::Error::ErrorCode Paused{54, 22};
inline constexpr Fundra::Error::ErrorCode NoSuchSpeed{54, 23};
inline constexpr Fundra::Error::ErrorCode Busy{54, 31};

// Sets the last error and gives false, for the caller to return.
inline bool Fail(const Fundra::Error::ErrorCode& error)
{
    Fundra::Error::SetLastError(error);
    return false;
}

} // namespace host

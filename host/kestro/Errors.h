#pragma once
// The errors that the client's libraries report and that its modules know or report themselves. What a user
// reads of them is the host's.

#include <Fundra/Error.h>

namespace kestro::errors {

using Fundra::Error::ErrorCode;

inline constexpr ErrorCode NoSuchCamera{2, 202};
inline constexpr ErrorCode NoAudioInput{2, 403};
inline constexpr ErrorCode NoSuchTask{2, 427};
inline constexpr ErrorCode AlreadyRuns{4, 2};
inline constexpr ErrorCode NoCloudSession{4, 3};
inline constexpr ErrorCode DiskFull{4, 112};
inline constexpr ErrorCode RecordingTooShort{4, 1625};
inline constexpr ErrorCode DeviceBusy{4, 1633};
inline constexpr ErrorCode NotLoggedIn{4, 4524};
inline constexpr ErrorCode ChannelGone{17, 4514};
inline constexpr ErrorCode NotPermitted{50, 2};
inline constexpr ErrorCode DeviceOffline{50, 7};
inline constexpr ErrorCode NoSuchPreset{50, 17}; // nor patrol nor pattern
inline constexpr ErrorCode NotOffered{50, 23};
inline constexpr ErrorCode WrongVideoKey{50, 1111};
inline constexpr ErrorCode LoginLocked{50, 2206};
inline constexpr ErrorCode NoSuchRule{50, 3004};
inline constexpr ErrorCode OutsidePicture{50, 3005};
inline constexpr ErrorCode NoMoreRules{50, 3006};
inline constexpr ErrorCode ZoomedIn{50, 3505}; // a camera follows only with its widest view
inline constexpr ErrorCode NothingPlays{54, 12};
inline constexpr ErrorCode FileDamaged{54, 15};
inline constexpr ErrorCode NothingRecorded{54, 16}; // whoever gets it deletes the file
inline constexpr ErrorCode NoPicture{54, 17};
inline constexpr ErrorCode FileNotWritten{54, 18};
inline constexpr ErrorCode NoRecordings{54, 20};
inline constexpr ErrorCode NoSuchTag{54, 21};
inline constexpr ErrorCode Paused{54, 22};
inline constexpr ErrorCode NoSuchSpeed{54, 23};
inline constexpr ErrorCode PlayerBusy{54, 31};
inline constexpr ErrorCode NotOverTheCloud{62, 320015};
inline constexpr ErrorCode StreamKeyNeeded{65, 104};

} // namespace kestro::errors

#pragma once
// Whether what a device has sent is a whole recording: it may answer with anything, and end early without a
// word.

#include <Fundra/Error.h>

#include <string>

namespace KestroPlayWindow {

constexpr int SmallestRecording = 512; // bytes

// What is wrong with the file, or (0, 0). Its path is UTF-8.
Fundra::Error::ErrorCode JudgeRecording(const std::string& strPath);

} // namespace KestroPlayWindow

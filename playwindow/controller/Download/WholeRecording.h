#pragma once
// Whether what a device sends is a whole recording: it may answer with anything, end early without a word, or
// never end.

#include <Fundra/libcurlUtil.h>

namespace KestroPlayWindow {

constexpr int SmallestRecording = 512; // bytes

std::unique_ptr<Fundra::libcurlUtil::IAnswerJudge> NewRecordingJudge();

} // namespace KestroPlayWindow

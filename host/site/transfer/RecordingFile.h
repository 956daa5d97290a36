#pragma once
// Writes what a device has recorded into files, as it hands them out: always with the privacy mask. From any
// thread. Paths use the local code page. On a failure the last error is set; the file is the caller's to
// remove.

#include "site/Recordings.h"

#include <functional>

namespace host {

// Hears the fraction that is done, below 1; false ends the writing.
using WriteProgress = std::function<bool(double)>;

// An MP4 file of 640 x 360 with 5 pictures a second, from the first recording's begin to the last one's end.
// In a gap the last picture stands.
bool WriteRecording(const std::string& strCameraGuid, const std::vector<Recording>& vecRecordings,
                    const std::string& strPath, const WriteProgress& fnGoOn);

// A WAV file of the same length, silent in a gap.
bool WriteSound(const std::string& strElementGuid, const std::vector<Recording>& vecRecordings,
                const std::string& strPath, const WriteProgress& fnGoOn);

bool WritePicture(const std::string& strCameraGuid, std::time_t tTime, const std::string& strPath); // JPEG

} // namespace host

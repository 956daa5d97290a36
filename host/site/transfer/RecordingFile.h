#pragma once
// Writes what a device has recorded into files, as it hands them out: always with the privacy mask. From any
// thread. Paths use the local code page. On a failure the last error is set; the file is the caller's to
// remove.

#include "site/Recordings.h"

#include "Avlume/VideoWriter.h"

#include <functional>

namespace Fundra {
class CWholeFile;
}

namespace host {

// Hears the fraction that is done, below 1; false ends the writing.
using WriteProgress = std::function<bool(double)>;

// An MP4 file of 640 x 360 with 5 pictures a second, from the first recording's begin to the last one's end.
// In a gap the last picture stands. Between two pictures, what the file holds is final: it only grows.
class RecordingWriter
{
public:
    RecordingWriter(std::string strCameraGuid, std::vector<Recording> vecRecordings);

    bool Open(const std::string& strPath);
    bool WritePicture(); // the next one; with the last the file is closed
    bool IsDone() const { return m_iMoment >= m_iLength; }
    double Fraction() const { return static_cast<double>(m_iMoment) / static_cast<double>(m_iLength); }

private:
    const std::string m_strCameraGuid;
    const std::vector<Recording> m_vecRecordings;
    const QSize m_size;
    Avlume::VideoWriter m_file;
    std::int64_t m_iMoment = 0; // both in milliseconds
    std::int64_t m_iLength = 0;
};

// The same in one go.
bool WriteRecording(const std::string& strCameraGuid, const std::vector<Recording>& vecRecordings,
                    const std::string& strPath, const WriteProgress& fnGoOn);

// A WAV file of the same length, silent in a gap.
bool WriteSound(const std::string& strElementGuid, const std::vector<Recording>& vecRecordings,
                const std::string& strPath, const WriteProgress& fnGoOn);

bool WritePicture(const std::string& strCameraGuid, std::time_t tTime, Fundra::CWholeFile& file);

} // namespace host

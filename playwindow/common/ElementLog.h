#pragma once
// Writes what the user did with an element into the client's operation log. Holds copies, so that an entry
// can be written when the element has long gone.

#include <kestro/kestro.h>

#include <ctime>
#include <string>

namespace KestroPlayWindow {

class CElementLog
{
public:
    enum Operation {
        LiveViewStarted = 200,
        LiveViewStopped = 201,
        CycleStarted = 202,
        CyclePaused = 203,
        SnapshotTaken = 204,
        RecordStarted = 205,
        RecordStopped = 206,
        CycleStopped = 207,
        CycleResumed = 208,
        PTZOperated = 300,
        TalkStarted = 400,
        TalkStopped = 401,
        PlaybackStarted = 802,
        PlaybackEnded = 803,
        DownloadStarted = 804,
        DownloadFileWritten = 805,
        PlaybackSnapshotTaken = 806,
        ClipStarted = 807,
        ClipEnded = 808,
    };
    enum ElementKind { Camera = 0, Cycle = 13, Task = 61, AudioInput = 62 };

    explicit CElementLog(const kestro::IElement& element, ElementKind kind = Camera);
    // With the device as it was when the operation began.
    CElementLog(const kestro::IElement& element, const kestro::CameraDeviceData& device);
    // From a record of the element, as notifications carry one.
    CElementLog(const kestro::CameraInfoData& element, const kestro::CameraDeviceData& device,
                ElementKind kind = Camera);

    void Write(Operation operation, const std::string& strDetail1 = {},
               const std::string& strDetail2 = {}) const;
    void WriteWithTime(std::time_t tStart, Operation operation, const std::string& strDetail1) const;

private:
    std::string m_strDevice;
    int m_iDeviceCategory;
    std::string m_strText;
    std::string m_strName;
    int m_iElementKind;
    std::string m_strGuid;
};

} // namespace KestroPlayWindow

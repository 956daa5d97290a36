#pragma once
// What the downloaders tell their observers, each from a thread of its own.

#include "Replora/Records.h"

#include "kestro/Elements.h"

#include <ctime>
#include <string>

namespace Replora {

// A download tells STARTED, PROGRESS for each new percentage, then FILE_WRITTEN and FINISHED, or STOPPED, or
// FAILED. With an audio input, the recombination is told between the file and the end.
struct DownloadStates
{
    enum State {
        PROGRESS = 1,
        STARTED = 2,
        FILE_WRITTEN = 3, // it is complete on disk
        STOPPED = 4,
        FINISHED = 5,
        FAILED = 6,
        RECOMBINATION_STARTED = 7,
        RECOMBINATION_FINISHED = 8,
        RECOMBINATION_FAILED = 9
    };
};

// What all of them tell. Paths are UTF-8.
struct DownloadNotification
{
    int iState = 0;
    int iFileIndex = -1;
    int iPercent = 0;
    std::string strFilePath; // of a picture download: its folder
    std::string strText;
    std::string strPicturePath;
    std::time_t tBegin = -1;
    std::time_t tEnd = -1;
    int iValue = 0;
    int iErrorModule = 4;
    int iErrorCode = 0;
};

class CDownloaderObserver : public kestro::IBaseObserver
{
public:
    struct Param : DownloadNotification
    {
        kestro::CameraInfoData camera; // or the audio input
        int iSecondValue = 7;
    };

    virtual void UpdateDownload(const Param& param) = 0;
};

class CPictureDownloaderObserver : public kestro::IBaseObserver
{
public:
    struct Param : DownloadNotification
    {
        kestro::CameraInfoData camera;
    };

    virtual void UpdateDownload(const Param& param) = 0;
};

class CTaskDownloaderObserver : public kestro::IBaseObserver
{
public:
    struct Param : DownloadNotification
    {
        PlaybackTaskInfo task;
    };

    virtual void UpdateDownload(const Param& param) = 0;
};

} // namespace Replora

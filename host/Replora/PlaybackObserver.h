#pragma once
// How a playback is started, and what it reports on a thread of its own.

#include "Avlume/PlayBase.h"
#include "Replora/Records.h"

#include <cstdint>

namespace Replora {

struct PlaybackParam
{
    std::time_t tStart = -1; // -1: where the files begin, or backwards where they end
    bool bSync = false;      // one of several playbacks that run together: it pauses with SYNC_PAUSED
    bool bConvert = false;   // forwards: transcoded by the three codes below
    int iResolution = 0;
    int iBitRate = 0;
    int iFrameRate = 0;
    int iStreamIndex = -1; // -1: automatic
    bool bSkyglass = false;
    unsigned char abyChannel[16] = {};
    bool bPrivacy = false; // set: without the privacy mask
};

class CPlaybackObserver : public kestro::IBaseObserver
{
public:
    enum Code {
        CONNECTING = 1, // a start sends 1, 2, 13, 28
        STARTED = 2,
        CONNECTING_AGAIN = 3,
        NEXT_FILE = 4, // also after a seek
        STOPPED = 5,
        COMPLETED = 6,
        FAILED = 7,
        PAUSED = 8,
        SYNC_PAUSED = 9,
        RESUMED = 10,
        SPEED_CHANGED = 11,
        SINGLE_FRAME = 12,
        PLAYING = 13,
        PICTURE_SAVED = 17,
        CLIP_STARTED = 18,
        CLIP_STOPPED = 19,
        CLIP_FILE_FINISHED = 20,
        CLIP_LAST_FILE_FINISHED = 21,
        CLIP_FAILED = 22,
        CLIP_WRITE_FAILED = 23,
        SOUND_OPENED = 24,
        SOUND_CLOSED = 25,
        SOUND_FAILED = 27,
        FIRST_PICTURE = 28,
        STREAM_KEY_NEEDED = 29,
        NUBRA_KEY_NEEDED = 31,
        STREAM_DETAILS = 32 // each second
    };

    struct StreamInfo
    {
        int iWidth = 0;
        int iHeight = 0;
        int iByteRate = 0;
        int iFrameRate = 0;
        int iFraction = 0; // 1: the frame rate is one frame in so many seconds
    };

    struct Param
    {
        int iCode = 0;
        bool bReverse = false;
        PlaybackCameraInfo camera; // also of a task
        PlaybackTaskInfo task;
        int iFirstValue = -1;
        Avlume::VideoFileInfo file; // of a clip; its path uses the local code page
        int iSecondValue = -1;
        bool bNotify = false; // with COMPLETED
        int iErrorModule = 4;
        int iErrorCode = 0;
        StreamInfo struStream;
        std::int64_t llExtra = 0;
    };

    virtual void UpdatePlayback(const Param& param) = 0;
};

} // namespace Replora

using Replora::CPlaybackObserver; // signals carry CPlaybackObserver::Param under this name

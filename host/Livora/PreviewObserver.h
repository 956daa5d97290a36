#pragma once
// What a preview reports about its stream, on a thread of its own.

#include "kestro/Elements.h"

#include <string>

namespace Livora {

class CPreviewObserver : public kestro::IBaseObserver
{
public:
    enum Kind {
        STARTED = 0,
        STOPPED = 1,
        RECORD_STARTED = 2,
        RECORD_CHANGED = 3,
        RECORD_FILE_FINISHED = 4, // the text is the file's path
        DISK_FULL = 5,
        STREAM_CONNECTED = 6,
        STREAM_LOST = 7,    // again with each attempt that fails, every 5 seconds
        CONNECT_FAILED = 8, // only for the first attempt of a start
        PLAYING = 9,
        SOUND_OPENED = 10,
        SOUND_CLOSED = 11,
        PICTURE_SIZE_KNOWN = 13,
        STREAM_KEY_REFUSED = 14, // after these two no start follows
        STREAM_KEY_NEEDED = 15,
        STATISTICS = 17,
        TALK_ERROR = 18,
        PTZ_EXCEPTION = 19,
        PTZ_REFUSED = 20,
        VOICE_ENDED = 22,
        RESTART_WANTED = 24,
        CLOUD_TIME_LIMIT = 25
    };

    struct StreamInfo
    {
        int iWidth = 0;
        int iHeight = 0;
        int iByteRate = 0; // bytes a second
        int iFrameRate = 0;
        int iFraction = 0; // 1: the frame rate is one frame in so many seconds
    };

    struct Param
    {
        int iKind = STOPPED;
        std::string strGuid; // of the camera or task
        std::string strText;
        bool bFlag = true;
        int iStatus = 0;
        StreamInfo struStream;
        int iErrorModule = 4;
        int iErrorCode = 0;
    };

    virtual void UpdatePreview(const Param& param) = 0;
};

} // namespace Livora

using Livora::CPreviewObserver; // signals carry CPreviewObserver::Param under this name

#pragma once
// FFmpeg's objects as owning pointers, and the opening of a recording. For this folder's sources only.

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavcodec/bsf.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

#include <ctime>
#include <memory>
#include <string>

namespace Avlume::ffmpeg {

struct Free
{
    void operator()(AVBSFContext* p) const { av_bsf_free(&p); }
    void operator()(AVCodecContext* p) const { avcodec_free_context(&p); }
    void operator()(AVFormatContext* p) const; // with its file
    void operator()(AVFrame* p) const { av_frame_free(&p); }
    void operator()(AVPacket* p) const { av_packet_free(&p); }
    void operator()(SwsContext* p) const { sws_freeContext(p); }
};

template <class T>
using Ptr = std::unique_ptr<T, Free>;

// Paths use the local code page. Both files have one stream, the video; null on failure.
Ptr<AVFormatContext> OpenInput(const std::string& strPath); // MP4 or AVI, with at least one picture
Ptr<AVFormatContext> OpenOutput(const std::string& strPath, const char* szContainer, std::time_t tBegin);

std::time_t Begin(const AVFormatContext& file);
Ptr<AVFrame> NewFrame(int iWidth, int iHeight, AVPixelFormat format);

} // namespace Avlume::ffmpeg

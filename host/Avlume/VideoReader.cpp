/*
 * Opens a recording with FFmpeg and finds single pictures by time. Open keeps a file only once a
 * first picture has been decoded from it. PictureAt turns milliseconds into the stream's time
 * base, and DecodeUpTo seeks back to a key frame and decodes forward to the wanted picture. File,
 * decoder and last frame live together in Private; without one, nothing is open.
 */
#include "Avlume/VideoReader.h"

#include "Avlume/FFmpeg.h"

#include <algorithm>

namespace Avlume {

namespace {

constexpr AVRational Millisecond{1, 1000};

ffmpeg::Ptr<AVCodecContext> OpenDecoder(const AVCodecParameters& stream)
{
    ffmpeg::Ptr<AVCodecContext> decoder(avcodec_alloc_context3(avcodec_find_decoder(stream.codec_id)));
    const bool bOpen = avcodec_parameters_to_context(decoder.get(), &stream) >= 0 &&
                       avcodec_open2(decoder.get(), nullptr, nullptr) >= 0;
    return bOpen ? std::move(decoder) : nullptr;
}

QImage ToImage(const AVFrame& frame)
{
    const ffmpeg::Ptr<SwsContext> scaler(
        sws_getContext(frame.width, frame.height, static_cast<AVPixelFormat>(frame.format), frame.width,
                       frame.height, AV_PIX_FMT_RGB32, SWS_BILINEAR, nullptr, nullptr, nullptr));
    // Not straight into the image: the scaler needs room beyond the end of each line.
    const ffmpeg::Ptr<AVFrame> rgb = ffmpeg::NewFrame(frame.width, frame.height, AV_PIX_FMT_RGB32);
    if (!scaler || !rgb || sws_scale_frame(scaler.get(), rgb.get(), &frame) < 0)
        return {};
    // The inner QImage only borrows the frame's buffer, which goes when this returns; copy() gives
    // the result pixels of its own.
    return QImage(rgb->data[0], rgb->width, rgb->height, rgb->linesize[0], QImage::Format_RGB32).copy();
}

} // namespace

struct VideoReader::Private
{
    AVStream* Stream() const { return file->streams[0]; }
    bool DecodeUpTo(std::int64_t iTime);

    ffmpeg::Ptr<AVFormatContext> file;
    ffmpeg::Ptr<AVCodecContext> decoder;
    ffmpeg::Ptr<AVFrame> frame{av_frame_alloc()};
};

// From the key frame before that time. Recordings keep their pictures in the order in which they are shown.
bool VideoReader::Private::DecodeUpTo(std::int64_t iTime)
{
    if (av_seek_frame(file.get(), 0, iTime, AVSEEK_FLAG_BACKWARD) < 0)
        return false;
    // The decoder still holds pictures from its former place, and the new ones must not build on
    // them.
    avcodec_flush_buffers(decoder.get());
    const ffmpeg::Ptr<AVPacket> packet(av_packet_alloc());
    bool bDecoded = false;
    // Each picture on the way is decoded, as later ones build on earlier ones. With pictures at 0,
    // 40 and 80, time 50 ends with that of 40 in frame.
    while (av_read_frame(file.get(), packet.get()) >= 0 && packet->dts <= iTime) {
        // An empty packet brings no picture, so the one before it stays.
        if (packet->stream_index == 0 && packet->size > 0) {
            bDecoded = avcodec_send_packet(decoder.get(), packet.get()) >= 0 &&
                       avcodec_receive_frame(decoder.get(), frame.get()) >= 0;
        }
        av_packet_unref(packet.get());
    }
    return bDecoded;
}

VideoReader::VideoReader() = default;
VideoReader::~VideoReader() = default;

bool VideoReader::Open(const std::string& strPath)
{
    // Closed first, so that a failed open leaves no former file behind.
    Close();
    auto p = std::make_unique<Private>();
    p->file = ffmpeg::OpenInput(strPath);
    if (p->file)
        p->decoder = OpenDecoder(*p->Stream()->codecpar);
    if (!p->decoder || !p->DecodeUpTo(0))
        return false;
    m_p = std::move(p);
    return true;
}

void VideoReader::Close()
{
    m_p.reset();
}

int VideoReader::FrameCount() const
{
    return IsOpen() ? avformat_index_get_entries_count(m_p->Stream()) : 0;
}

QSize VideoReader::PictureSize() const
{
    return IsOpen() ? QSize(m_p->decoder->width, m_p->decoder->height) : QSize();
}

std::int64_t VideoReader::Milliseconds() const
{
    // FFmpeg marks an unknown duration with a negative value; it counts as 0 here.
    if (!IsOpen() || m_p->Stream()->duration < 0)
        return 0;
    return av_rescale_q(m_p->Stream()->duration, m_p->Stream()->time_base, Millisecond);
}

std::time_t VideoReader::Begin() const
{
    return IsOpen() ? ffmpeg::Begin(*m_p->file) : 0;
}

std::time_t VideoReader::End() const
{
    // Rounds up to full seconds: 2001 ms make 3, 2000 ms make 2.
    return Begin() + (Milliseconds() + 999) / 1000;
}

QImage VideoReader::PictureAt(std::int64_t iMilliseconds)
{
    if (!IsOpen())
        return {};
    // Rounded down so that no picture comes early: with 25 units a second, 79 ms is 1.975 and
    // becomes 1, the picture from 40 ms. The nearest would be 2, which starts only at 80 ms.
    const std::int64_t iTime = av_rescale_q_rnd(std::max<std::int64_t>(iMilliseconds, 0), Millisecond,
                                                m_p->Stream()->time_base, AV_ROUND_DOWN);
    return m_p->DecodeUpTo(iTime) ? ToImage(*m_p->frame) : QImage();
}

} // namespace Avlume

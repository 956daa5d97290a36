/*
 * Turns single pictures into H.264 packets and writes them to a fragmented MP4. Open makes the
 * muxer, the encoder and one frame that is used again for each picture, then writes the header.
 * Write turns milliseconds into a frame number, Convert scales the picture into the shared frame,
 * and Encode sends it through the encoder into the file. Flush notes how many bytes have gone out
 * without error. Close needs that count when the end of the file cannot be written: it cuts the
 * file back to it.
 */
#include "Avlume/VideoWriter.h"

#include "Avlume/FFmpeg.h"

#include <QtGui/QImage>

extern "C" {
#include <libavutil/opt.h>
}

#include <algorithm>
#include <filesystem>

namespace Avlume {

namespace {

// 1500 MiB are 1,572,864,000 bytes, which leaves over 500 million bytes below 2 GB for what is
// still written after the limit is passed.
constexpr std::int64_t LargeFile = 1500LL << 20;

ffmpeg::Ptr<AVCodecContext> OpenEncoder(const QSize& size, int iFramesPerSecond)
{
    ffmpeg::Ptr<AVCodecContext> encoder(avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_H264)));
    // YUV 4:2:0 keeps one colour sample for two pixels each way, so both sides must be even:
    // clearing the lowest bit makes 640 of 641.
    encoder->width = size.width() & ~1;
    encoder->height = size.height() & ~1;
    encoder->pix_fmt = AV_PIX_FMT_YUV420P;
    encoder->colorspace = AVCOL_SPC_SMPTE170M; // what the scaler makes
    // One tick is one frame, so a timestamp given to the encoder is simply a frame number.
    encoder->time_base = {1, iFramesPerSecond};
    encoder->framerate = {iFramesPerSecond, 1};
    encoder->thread_count = 1;
    // MP4 holds the codec's parameters in its header. WriteHeader copies them from the encoder,
    // which must therefore be open by then.
    encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    av_opt_set(encoder->priv_data, "preset", "ultrafast", 0);
    av_opt_set(encoder->priv_data, "tune", "zerolatency", 0); // each picture comes out at once
    return avcodec_open2(encoder.get(), nullptr, nullptr) >= 0 ? std::move(encoder) : nullptr;
}

} // namespace

struct VideoWriter::Private
{
    bool WriteHeader();
    bool Convert(const QImage& picture);
    bool Encode(std::int64_t iFrame);
    bool Flush();

    std::string strPath;
    ffmpeg::Ptr<AVFormatContext> file;
    ffmpeg::Ptr<AVCodecContext> encoder;
    ffmpeg::Ptr<SwsContext> scaler;
    ffmpeg::Ptr<AVFrame> frame;
    ffmpeg::Ptr<AVPacket> packet{av_packet_alloc()};
    // -1 until the first picture is placed.
    std::int64_t iLastFrame = -1;
    std::int64_t iNextKeyFrame = 0;
    // Close compares this with iSoundBytes to see whether any fragment followed the header.
    std::int64_t iHeaderBytes = 0;
    std::int64_t iSoundBytes = 0; // up to the end of the last fragment that the disk took whole
};

bool VideoWriter::Private::WriteHeader()
{
    AVStream* const pStream = file->streams[0];
    pStream->time_base = encoder->time_base;
    // The index goes out at once without samples, and each key frame starts a new fragment with
    // its own. So what is on the disk can be played without the trailer.
    av_opt_set(file->priv_data, "movflags", "frag_keyframe+empty_moov", 0);
    const bool bWritten = avcodec_parameters_from_context(pStream->codecpar, encoder.get()) >= 0 &&
                          avformat_write_header(file.get(), nullptr) >= 0 && Flush();
    iHeaderBytes = iSoundBytes;
    return bWritten;
}

bool VideoWriter::Private::Convert(const QImage& picture)
{
    const QImage rgb = picture.convertToFormat(QImage::Format_RGB32);
    // The old scaler is handed over and either comes back or is freed and replaced when the
    // picture's size has changed; release() and reset() keep it from being freed twice.
    scaler.reset(sws_getCachedContext(scaler.release(), rgb.width(), rgb.height(), AV_PIX_FMT_RGB32,
                                      frame->width, frame->height, AV_PIX_FMT_YUV420P, SWS_BILINEAR, nullptr,
                                      nullptr, nullptr));
    const std::uint8_t* const planes[4] = {rgb.constBits()};
    const int strides[4] = {rgb.bytesPerLine()};
    // The encoder may still hold the frame's buffer from the last picture; writing into it would
    // change that picture.
    return scaler && av_frame_make_writable(frame.get()) >= 0 &&
           sws_scale(scaler.get(), planes, strides, 0, rgb.height(), frame->data, frame->linesize) > 0;
}

bool VideoWriter::Private::Encode(std::int64_t iFrame)
{
    const bool bKey = iFrame >= iNextKeyFrame; // it ends a fragment
    // At 25 frames a second a key frame at 40 puts the next at 65 or, after a gap, at the first
    // picture beyond that.
    if (bKey)
        iNextKeyFrame = iFrame + encoder->framerate.num;
    frame->pict_type = bKey ? AV_PICTURE_TYPE_I : AV_PICTURE_TYPE_NONE;
    frame->pts = iLastFrame = iFrame;
    // One packet is expected for each frame. This holds only with "zerolatency"; an encoder that
    // keeps frames back would look like a failure here.
    if (avcodec_send_frame(encoder.get(), frame.get()) < 0 ||
        avcodec_receive_packet(encoder.get(), packet.get()) < 0)
        return false;
    packet->duration = 1;
    // The muxer may have replaced the stream's time base while it wrote the header.
    av_packet_rescale_ts(packet.get(), encoder->time_base, file->streams[0]->time_base);
    return av_write_frame(file.get(), packet.get()) >= 0 && Flush();
}

bool VideoWriter::Private::Flush()
{
    // avio_flush returns nothing and leaves a failure in the error field. The count then stays at
    // the last good position.
    avio_flush(file->pb);
    if (file->pb->error < 0)
        return false;
    iSoundBytes = avio_tell(file->pb);
    return true;
}

VideoWriter::VideoWriter() = default;

VideoWriter::~VideoWriter()
{
    Close();
}

bool VideoWriter::Open(const std::string& strPath, const QSize& size, std::time_t tBegin,
                       int iFramesPerSecond)
{
    Close();
    // Built aside and stored only at the end, so IsOpen() stays false after a failure.
    auto p = std::make_unique<Private>();
    p->strPath = strPath;
    p->file = ffmpeg::OpenOutput(strPath, "mp4", tBegin);
    if (!p->file)
        return false;
    p->encoder = OpenEncoder(size, iFramesPerSecond);
    if (p->encoder)
        p->frame = ffmpeg::NewFrame(p->encoder->width, p->encoder->height, AV_PIX_FMT_YUV420P);
    if (!p->frame || !p->WriteHeader()) {
        std::error_code error;
        std::filesystem::remove(strPath, error);
        return false;
    }
    m_p = std::move(p);
    return true;
}

bool VideoWriter::Write(const QImage& picture, std::int64_t iMilliseconds)
{
    if (!IsOpen())
        return false;
    const std::int64_t iFrame = av_rescale_q(iMilliseconds, {1, 1000}, m_p->encoder->time_base);
    // A picture that is left out is no failure. At 25 frames a second 90 ms is 2.25, so frame 2:
    // if 2 was the last frame, the picture goes to 3. Another one at 90 ms then lies before 3 and
    // is dropped.
    if (picture.isNull() || iFrame < m_p->iLastFrame)
        return true;
    // The first picture stands from the begin; one that comes a little early takes the next place.
    const std::int64_t iPlace = m_p->iLastFrame < 0 ? 0 : std::max(iFrame, m_p->iLastFrame + 1);
    return m_p->Convert(picture) && m_p->Encode(iPlace);
}

bool VideoWriter::IsLarge() const
{
    return IsOpen() && m_p->iSoundBytes > LargeFile;
}

bool VideoWriter::Close()
{
    const std::unique_ptr<Private> p = std::move(m_p);
    if (!p)
        return false;
    if (av_write_trailer(p->file.get()) >= 0 && p->Flush())
        return true;
    // Closes the file before it is cut or removed by its path.
    p->file.reset();
    std::error_code error;
    if (p->iSoundBytes > p->iHeaderBytes)
        std::filesystem::resize_file(p->strPath, static_cast<std::uintmax_t>(p->iSoundBytes), error);
    else
        std::filesystem::remove(p->strPath, error);
    return false;
}

} // namespace Avlume

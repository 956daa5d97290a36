/*
 * Opens video files through libavformat for reading and for writing, in pointers that free what
 * they hold. An input is accepted only if its first stream is video with an index. An output comes
 * back with an empty stream and an open file, but no header written yet. The recording's begin
 * travels as metadata text in UTC, written when an output is opened and read back by Begin.
 */
#include "Avlume/FFmpeg.h"

#include <QtCore/QDateTime>

#include <mutex>

namespace Avlume::ffmpeg {

namespace {

// MP4 keeps the begin under the first name, AVI under the second.
constexpr const char* BeginKeys[] = {"creation_time", "date"};

void KeepLogQuiet()
{
    static std::once_flag s_once;
    // The log level holds for the whole process, so setting it once is enough.
    std::call_once(s_once, av_log_set_level, AV_LOG_QUIET);
}

// Without the prefix, a name with a colon would choose a protocol.
std::string Url(const std::string& strPath)
{
    return "file:" + strPath;
}

} // namespace

void Free::operator()(AVFormatContext* p) const
{
    // Only an input has iformat set, and avformat_close_input closes its file too. An output's
    // file must be closed by hand before the context goes.
    if (p->iformat) {
        avformat_close_input(&p);
    } else {
        avio_closep(&p->pb);
        avformat_free_context(p);
    }
}

Ptr<AVFormatContext> OpenInput(const std::string& strPath)
{
    KeepLogQuiet();
    AVDictionary* pOptions = nullptr;
    av_dict_set(&pOptions, "format_whitelist", "mp4,avi", 0);
    AVFormatContext* pFile = nullptr;
    avformat_open_input(&pFile, Url(strPath).c_str(), nullptr, &pOptions);
    av_dict_free(&pOptions);

    // A failed open leaves pFile null, so the checks below begin with the pointer.
    Ptr<AVFormatContext> file(pFile);
    const bool bVideo = file && file->nb_streams > 0 &&
                        file->streams[0]->codecpar->codec_type == AVMEDIA_TYPE_VIDEO &&
                        avformat_index_get_entries_count(file->streams[0]) > 0;
    return bVideo ? std::move(file) : nullptr;
}

Ptr<AVFormatContext> OpenOutput(const std::string& strPath, const char* szContainer, std::time_t tBegin)
{
    KeepLogQuiet();
    AVFormatContext* pFile = nullptr;
    avformat_alloc_output_context2(&pFile, nullptr, szContainer, nullptr);
    Ptr<AVFormatContext> file(pFile);
    if (!file || !avformat_new_stream(pFile, nullptr) ||
        avio_open(&file->pb, Url(strPath).c_str(), AVIO_FLAG_WRITE) < 0)
        return nullptr;
    const QByteArray begin = QDateTime::fromSecsSinceEpoch(tBegin, Qt::UTC).toString(Qt::ISODate).toLatin1();
    for (const char* szKey : BeginKeys)
        av_dict_set(&file->metadata, szKey, begin.constData(), 0);
    return file;
}

std::time_t Begin(const AVFormatContext& file)
{
    for (const char* szKey : BeginKeys) {
        const AVDictionaryEntry* pEntry = av_dict_get(file.metadata, szKey, nullptr, 0);
        const QDateTime begin = QDateTime::fromString(pEntry ? pEntry->value : "", Qt::ISODate);
        if (begin.isValid())
            return begin.toSecsSinceEpoch();
    }
    // 0 also stands for a begin that is missing or cannot be parsed.
    return 0;
}

Ptr<AVFrame> NewFrame(int iWidth, int iHeight, AVPixelFormat format)
{
    Ptr<AVFrame> frame(av_frame_alloc());
    frame->width = iWidth;
    frame->height = iHeight;
    frame->format = format;
    // The size and format must be set before this call, which derives the buffers from them.
    return av_frame_get_buffer(frame.get(), 0) >= 0 ? std::move(frame) : nullptr;
}

} // namespace Avlume::ffmpeg

/*
 * Copies the first stream of a recording into an AVI file without encoding it anew, on a worker
 * thread, and tells the observers how it ended. startConvert claims the running flag and starts
 * Run, which has CopyIntoAvi write to an unfinished path and calls Finish only after a full copy.
 * Caller and worker share just the atomic flags and the progress; the copy asks before each packet
 * whether to go on.
 */
#include "Avlume/AVIConverter.h"

#include "Avlume/FFmpeg.h"

#include "site/Errors.h"
#include <Fundra/CodePage.h>
#include <Fundra/WholeFile.h>

#include <atomic>
#include <functional>
#include <numeric>
#include <thread>

namespace Avlume {

namespace {

// AVI knows only whole frames: the longest step of which all the stream's times are multiples.
AVRational FrameTime(AVStream* pStream)
{
    // With a time base of 1/90000, a duration of 10800 and times 0, 3600 and 7200, the step is
    // 3600 and a frame lasts 1/25 second. A missing duration counts as 1, which makes the step a
    // single tick.
    std::int64_t iStep = std::max<std::int64_t>(pStream->duration, 1);
    for (int i = 0; i < avformat_index_get_entries_count(pStream); ++i)
        iStep = std::gcd(iStep, avformat_index_get_entry(pStream, i)->timestamp);
    return av_mul_q(pStream->time_base, av_d2q(static_cast<double>(iStep), INT_MAX));
}

// In AVI each key frame carries the stream's parameters.
ffmpeg::Ptr<AVBSFContext> OpenFilter(const AVStream& stream)
{
    // The filter turns H.264 with length prefixes into start codes. It refuses other codecs on
    // init, and the result is then null.
    AVBSFContext* pFilter = nullptr;
    av_bsf_alloc(av_bsf_get_by_name("h264_mp4toannexb"), &pFilter);
    ffmpeg::Ptr<AVBSFContext> filter(pFilter);
    const bool bOpen =
        filter && avcodec_parameters_copy(filter->par_in, stream.codecpar) >= 0 && av_bsf_init(pFilter) >= 0;
    return bOpen ? std::move(filter) : nullptr;
}

// Copies the pictures as they are. The function hears the percentage, and ends the copy by answering false.
bool CopyIntoAvi(const std::string& strSource, const std::string& strTarget,
                 const std::function<bool(int)>& fnGoOn)
{
    const ffmpeg::Ptr<AVFormatContext> source = ffmpeg::OpenInput(strSource);
    if (!source)
        return false;
    AVStream* const pFrom = source->streams[0];
    const ffmpeg::Ptr<AVBSFContext> filter = OpenFilter(*pFrom);
    const ffmpeg::Ptr<AVFormatContext> target = ffmpeg::OpenOutput(strTarget, "avi", ffmpeg::Begin(*source));
    // The parameters come from the filter's output, because that is what the packets look like
    // when they are written.
    if (!filter || !target || avcodec_parameters_copy(target->streams[0]->codecpar, filter->par_out) < 0)
        return false;
    AVStream* const pTo = target->streams[0];
    // Zero lets the AVI muxer choose its own tag; the source container's may not be valid there.
    pTo->codecpar->codec_tag = 0;
    pTo->time_base = FrameTime(pFrom);
    if (avformat_write_header(target.get(), nullptr) < 0)
        return false;

    const ffmpeg::Ptr<AVPacket> packet(av_packet_alloc());
    const std::int64_t iCount = avformat_index_get_entries_count(pFrom);
    for (std::int64_t iDone = 0; iDone < iCount; ++iDone) {
        // Of 250 packets, number 125 reports 50. The loop never reports 100.
        if (!fnGoOn(static_cast<int>(iDone * 100 / iCount)) ||
            av_read_frame(source.get(), packet.get()) < 0 ||
            av_bsf_send_packet(filter.get(), packet.get()) < 0 ||
            av_bsf_receive_packet(filter.get(), packet.get()) < 0)
            return false;
        // Writing the header may change the target's time base, so it is read here and not kept
        // from before.
        av_packet_rescale_ts(packet.get(), pFrom->time_base, pTo->time_base);
        if (av_interleaved_write_frame(target.get(), packet.get()) < 0)
            return false;
    }
    // Closing is checked too, since the last buffered bytes may fail to reach the disk only then.
    return av_write_trailer(target.get()) >= 0 && avio_closep(&target->pb) >= 0;
}

} // namespace

struct CFormatConverter::Private
{
    std::string source;
    std::string target;
    std::thread thread;
    std::atomic<bool> running = false;
    std::atomic<bool> stop = false;
    std::atomic<int> progress = 0;
};

CFormatConverter::CFormatConverter() : m_p(std::make_unique<Private>()) {}

CFormatConverter::~CFormatConverter()
{
    // Waits for the worker, except when called on the worker itself. The thread then stays
    // joinable, and destroying a joinable std::thread would end the program.
    stopConvert();
    if (m_p->thread.joinable()) // deleted by an observer that it is just telling
        m_p->thread.detach();
}

bool CFormatConverter::inputHeader(const void* pHeader, int iLength)
{
    return pHeader && iLength > 0; // a recording carries its own
}

bool CFormatConverter::setConvertParam(const std::string& strSourcePath, const std::string& strTargetPath)
{
    if (m_p->running)
        return false;
    m_p->source = strSourcePath;
    m_p->target = strTargetPath;
    return true;
}

void CFormatConverter::setDecryptKey(const std::string&) {} // recordings of the client are not encrypted

bool CFormatConverter::startConvert(bool)
{
    // The exchange tests and claims in one step, so two callers cannot both start a conversion.
    if (m_p->running.exchange(true))
        return host::Fail(host::PlayerBusy);
    // A thread that has finished its work is still joinable, and must be joined or detached before
    // another is assigned over it.
    if (m_p->thread.joinable()) {
        if (m_p->thread.get_id() == std::this_thread::get_id())
            m_p->thread.detach(); // started anew by an observer
        else
            m_p->thread.join();
    }
    m_p->stop = false;
    m_p->progress = 0;
    // The paths are copied, so a later setConvertParam does not touch this conversion.
    m_p->thread = std::thread([this, source = m_p->source, target = m_p->target] { Run(source, target); });
    return true;
}

void CFormatConverter::stopConvert()
{
    m_p->stop = true;
    // An observer calling this on the worker does not wait, as a thread cannot join itself.
    if (m_p->thread.joinable() && m_p->thread.get_id() != std::this_thread::get_id())
        m_p->thread.join();
}

int CFormatConverter::getProgress() const
{
    return m_p->progress;
}

void CFormatConverter::Run(const std::string& strSource, const std::string& strTarget)
{
    Fundra::CWholeFile target(Fundra::LocalToUTF8(strTarget));
    const bool good = target.Open() &&
                      CopyIntoAvi(strSource, Fundra::UTF8ToLocal(target.UnfinishedPath()),
                                  [this](int iPercent) {
                                      m_p->progress = iPercent;
                                      return !m_p->stop;
                                  }) &&
                      !m_p->stop && target.Finish();
    // A stop that comes after Finish has succeeded changes nothing: the conversion counts as
    // finished.
    const bool stopped = !good && m_p->stop;
    if (good)
        m_p->progress = 100; // only now is the file complete

    CFormatConvertObserver::Param param;
    param.iKind = stopped ? CFormatConvertObserver::CONVERT_STOPPED
                  : good  ? CFormatConvertObserver::CONVERT_FINISHED
                          : CFormatConvertObserver::CONVERT_FAILED;
    param.strConvertedPath = strTarget;
    param.strSourcePath = strSource;
    m_p->running = false; // an observer may start the next one
    NotifyObservers([&param](CFormatConvertObserver& observer) { observer.UpdateConvert(param); });
}

} // namespace Avlume

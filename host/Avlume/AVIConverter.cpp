#include "Avlume/AVIConverter.h"

#include "Avlume/MotionJpegFile.h"

#include "site/Errors.h"
#include <Fundra/CodePage.h>

#include <QtCore/QFile>

#include <atomic>
#include <thread>

namespace Avlume {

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
    stopConvert();
    if (m_p->thread.joinable()) // deleted by an observer that it is just telling
        m_p->thread.detach();
}

bool CFormatConverter::inputHeader(const void* pHeader, int iLength)
{
    return pHeader && iLength > 0; // each frame of a recording is complete in itself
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
    if (m_p->running.exchange(true))
        return host::Fail(host::Busy);
    if (m_p->thread.joinable()) {
        if (m_p->thread.get_id() == std::this_thread::get_id())
            m_p->thread.detach(); // started anew by an observer
        else
            m_p->thread.join();
    }
    m_p->stop = false;
    m_p->progress = 0;
    m_p->thread = std::thread([this, source = m_p->source, target = m_p->target] { Run(source, target); });
    return true;
}

void CFormatConverter::stopConvert()
{
    m_p->stop = true;
    if (m_p->thread.joinable() && m_p->thread.get_id() != std::this_thread::get_id())
        m_p->thread.join();
}

int CFormatConverter::getProgress() const
{
    return m_p->progress;
}

void CFormatConverter::Run(const std::string& strSource, const std::string& strTarget)
{
    MotionJpegReader reader;
    MotionJpegWriter writer;
    bool good = strSource != strTarget && reader.Open(strSource) &&
                writer.Open(strTarget, reader.PictureSize(), reader.Begin());
    const int count = reader.FrameCount();
    for (int frame = 0; good && frame < count && !m_p->stop; ++frame) {
        good = writer.Append(reader.Frame(frame));
        m_p->progress = (frame + 1) * 100 / count;
    }
    good = good && writer.Close();
    const bool stopped = m_p->stop;
    if (!good || stopped) {
        writer.Close();
        QFile::remove(QString::fromStdString(Fundra::LocalToUTF8(strTarget)));
    }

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

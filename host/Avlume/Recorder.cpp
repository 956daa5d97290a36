#include "Avlume/Recorder.h"

#include <ULM/ULM.h>

namespace Avlume {

bool Recorder::Start(const std::string& strPath, const QSize& size, std::int64_t iMilliseconds,
                     std::time_t tBegin)
{
    const std::lock_guard lock(m_mutex);
    m_strPath = strPath;
    m_size = size;
    m_iBegin = iMilliseconds;
    return m_writer.Open(strPath, size, tBegin);
}

std::string Recorder::Stop()
{
    const std::lock_guard lock(m_mutex);
    const bool bAny = m_writer.IsOpen() && (m_writer.Close() || ULM_AccessFile(m_strPath) == 0);
    return bAny ? m_strPath : std::string();
}

bool Recorder::IsRunning() const
{
    const std::lock_guard lock(m_mutex);
    return m_writer.IsOpen();
}

QSize Recorder::PictureSize() const
{
    const std::lock_guard lock(m_mutex);
    return m_size;
}

Recorder::State Recorder::Add(const QImage& picture, std::int64_t iMilliseconds)
{
    const std::lock_guard lock(m_mutex);
    if (!m_writer.IsOpen())
        return State::Fine; // stopped meanwhile
    if (!m_writer.Write(picture, iMilliseconds - m_iBegin))
        return State::DiskFull;
    return m_writer.IsLarge() ? State::FileFull : State::Fine;
}

} // namespace Avlume

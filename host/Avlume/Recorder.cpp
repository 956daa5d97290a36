/*
 * Passes a player's pictures to a video writer under one mutex, so that a stop cannot fall into
 * the middle of a write. Start sets the moment from which Add counts, and Stop settles whether
 * there is a file to name.
 */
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
    if (!m_writer.IsOpen())
        return {};
    // Asked before closing, because Close may remove the file itself; afterwards the two cases
    // would look the same.
    const bool bLost = ULM_AccessFile(m_strPath) != 0; // the writer removes only one without a picture
    const bool bWhole = m_writer.Close();
    return bLost || bWhole || ULM_AccessFile(m_strPath) == 0 ? m_strPath : std::string();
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
    // The writer counts from the start: begun at 5000, a picture of 5040 goes in at 40.
    const State state = StateAfterWrite(m_writer.Write(picture, iMilliseconds - m_iBegin), m_strPath);
    return state == State::Fine && m_writer.IsLarge() ? State::FileFull : state;
}

} // namespace Avlume

#pragma once
// Writes the pictures of a running player into a file. Started and stopped on one thread, fed from another.

#include "Avlume/Files.h"
#include "Avlume/VideoWriter.h"

#include <QtGui/QImage>

#include <mutex>
#include <string>

namespace Avlume {

class Recorder
{
public:
    bool Start(const std::string& strPath, const QSize& size, std::int64_t iMilliseconds, std::time_t tBegin);
    std::string Stop(); // the path of the finished file, or of one that has gone; empty: nothing was recorded
    bool IsRunning() const;
    QSize PictureSize() const;

    using State = WriteState;
    State Add(const QImage& picture, std::int64_t iMilliseconds);

private:
    mutable std::mutex m_mutex;
    VideoWriter m_writer;
    std::string m_strPath;
    QSize m_size;
    std::int64_t m_iBegin = 0;
};

} // namespace Avlume

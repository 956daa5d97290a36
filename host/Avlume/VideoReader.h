#pragma once
// Reads a recording, MP4 or AVI: its times and its pictures. One thread at a time.

#include <QtGui/QImage>

#include <cstdint>
#include <ctime>
#include <memory>
#include <string>

namespace Avlume {

class VideoReader
{
public:
    VideoReader();
    ~VideoReader();

    // Paths use the local code page. False also for a damaged file or one without a picture.
    bool Open(const std::string& strPath);
    void Close();
    bool IsOpen() const { return m_p != nullptr; }

    int FrameCount() const;
    QSize PictureSize() const;
    std::int64_t Milliseconds() const;
    std::time_t Begin() const;
    std::time_t End() const; // a part of a second counts, so that no recording ends when it began

    // The picture that stands at that moment from the begin; null when nothing is open or it is damaged.
    QImage PictureAt(std::int64_t iMilliseconds);

private:
    struct Private;
    std::unique_ptr<Private> m_p;
};

} // namespace Avlume

#pragma once
// Writes pictures into an MP4 file with H.264. The file grows by whole seconds, so it stays playable when the
// disk runs full or the process dies. One thread at a time.

#include <QtCore/QSize>

#include <cstdint>
#include <ctime>
#include <memory>
#include <string>

class QImage;

namespace Avlume {

class VideoWriter
{
public:
    VideoWriter();
    ~VideoWriter(); // closes the file

    // Paths use the local code page. An existing file is replaced. An odd width or height loses one pixel.
    bool Open(const std::string& strPath, const QSize& size, std::time_t tBegin, int iFramesPerSecond = 25);
    bool IsOpen() const { return m_p != nullptr; }

    // The moment counts from the file's begin. A picture stands until the next one's moment, and one whose
    // moment has passed is left out. It is scaled to the file's size. False: the disk takes no more.
    bool Write(const QImage& picture, std::int64_t iMilliseconds);
    bool IsLarge() const; // time for another file: old players stop at 2 GB
    // False: the disk has not taken all. The file then ends with the last whole second; without one it is
    // gone.
    bool Close();

private:
    struct Private;
    std::unique_ptr<Private> m_p;
};

} // namespace Avlume

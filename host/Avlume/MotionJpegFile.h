#pragma once
// Recordings: AVI files whose frames are JPEG pictures,
// so that any player opens them and nobody needs a codec.

#include <QtCore/QByteArray>
#include <QtCore/QFile>
#include <QtCore/QSize>

#include <cstdint>
#include <ctime>
#include <string>
#include <vector>

namespace Avlume {

class MotionJpegWriter
{
public:
    static constexpr int FramesPerSecond = 25;

    ~MotionJpegWriter();

    // Paths use the local code page. An existing file is replaced.
    bool Open(const std::string& strPath, const QSize& size, std::time_t tBegin);
    bool IsOpen() const { return m_file.isOpen(); }

    // The moment counts from the file's begin; where frames are missing before it, the last one stands on.
    // False: the disk takes no more.
    bool Write(const QByteArray& jpeg, std::int64_t iMilliseconds);
    bool Append(const QByteArray& jpeg); // an empty frame repeats the one before
    bool IsLarge() const;                // time for another file: old players stop at 2 GB
    bool Close();

private:
    struct Entry
    {
        std::uint32_t offset;
        std::uint32_t length;
    };

    QByteArray Header(std::uint32_t movieBytes, std::uint32_t indexBytes) const;
    QByteArray IndexChunk() const;
    std::uint32_t NextOffset() const; // from the name of the list that holds the frames
    std::int64_t FramesEnd() const;
    bool WriteAt(std::int64_t place, const QByteArray& data);

    QFile m_file;
    QSize m_size;
    std::time_t m_tBegin = 0;
    std::uint32_t m_largest = 0;
    std::vector<Entry> m_index;
};

class MotionJpegReader
{
public:
    bool Open(const std::string& strPath); // false also for a damaged file or one without a frame
    void Close();
    bool IsOpen() const { return m_file.isOpen(); }

    int FrameCount() const { return static_cast<int>(m_index.size()); }
    QByteArray Frame(int iFrame); // as JPEG; empty where the one before is repeated
    QSize PictureSize() const { return m_size; }
    std::time_t Begin() const { return m_tBegin; }
    std::time_t End() const;

private:
    struct Entry
    {
        std::int64_t offset;
        std::uint32_t length;
    };

    bool ReadHeader();
    bool ReadIndex(std::int64_t movie);

    QFile m_file;
    QSize m_size;
    std::time_t m_tBegin = 0;
    std::vector<Entry> m_index;
};

} // namespace Avlume

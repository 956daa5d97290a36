/*
 * Writes and reads AVI files in which each frame is a JPEG picture or an empty chunk that repeats
 * the one before. The writer first puts down a header with zero sizes, appends frames while it
 * collects their places in memory, and on Close adds the index and writes the final header over
 * the first. The reader walks the top-level chunks up to the index and then fetches frames by
 * number straight from their places. A file whose writer was never closed has no index, so the
 * reader refuses it.
 */
#include "Avlume/MotionJpegFile.h"

#include <Fundra/CodePage.h>

#include <QtCore/QDateTime>
#include <QtCore/QtEndian>

#include <algorithm>

namespace Avlume {

namespace {

constexpr std::uint32_t KeyFrame = 0x10;
constexpr std::uint32_t HasIndex = 0x10;
// 1,572,864,000 bytes, which leaves room below 2 GB for the index and for frames still to come.
constexpr std::int64_t LargeFile = 1500LL << 20;
const char* const TimeFormat = "yyyy-MM-dd HH:mm:ss";

class Bytes // a RIFF file's little-endian numbers and four-letter names
{
public:
    Bytes& Name(const char* szName)
    {
        // Takes exactly four bytes, so shorter names need blanks, as in "AVI ".
        m_data.append(szName, 4);
        return *this;
    }
    Bytes& Int(std::uint32_t uValue)
    {
        const std::uint32_t little = qToLittleEndian(uValue);
        m_data.append(reinterpret_cast<const char*>(&little), 4);
        return *this;
    }
    Bytes& Short(std::uint16_t wValue)
    {
        const std::uint16_t little = qToLittleEndian(wValue);
        m_data.append(reinterpret_cast<const char*>(&little), 2);
        return *this;
    }
    // The length leaves out the padding that brings the next chunk to an even place: 5 bytes of
    // content take 8 + 5 + 1 = 14 in the file.
    Bytes& Chunk(const char* szName, const QByteArray& content)
    {
        Name(szName).Int(static_cast<std::uint32_t>(content.size()));
        m_data.append(content);
        if (content.size() % 2)
            m_data.append('\0');
        return *this;
    }
    // The list's own name is part of its content, so the length counts those four bytes too.
    Bytes& List(const char* szName, const QByteArray& content)
    {
        return Chunk("LIST", QByteArray(szName, 4) + content);
    }
    const QByteArray& Data() const { return m_data; }

private:
    QByteArray m_data;
};

std::uint32_t IntAt(const QByteArray& data, int offset)
{
    // Reading past the end gives 0, so a list that was cut short yields zeros.
    return data.size() < offset + 4 ? 0 : qFromLittleEndian<std::uint32_t>(data.constData() + offset);
}

QString FileName(const std::string& strPath)
{
    return QString::fromStdString(Fundra::LocalToUTF8(strPath));
}

} // namespace

MotionJpegWriter::~MotionJpegWriter()
{
    // Completes a file that its owner left open; whether that worked is then not reported.
    Close();
}

// Its length never changes, so that it can be written again over itself when the file is complete.
QByteArray MotionJpegWriter::Header(std::uint32_t movieBytes, std::uint32_t indexBytes) const
{
    const std::uint32_t frames = static_cast<std::uint32_t>(m_index.size());
    const std::uint32_t width = static_cast<std::uint32_t>(m_size.width());
    const std::uint32_t height = static_cast<std::uint32_t>(m_size.height());

    Bytes main;
    // The time for one frame in microseconds, 40000 at 25 frames, and then the highest number of
    // bytes per second.
    main.Int(1000000 / FramesPerSecond)
        .Int(m_largest * FramesPerSecond)
        .Int(0)
        .Int(HasIndex)
        .Int(frames)
        .Int(0);
    main.Int(1).Int(m_largest).Int(width).Int(height).Int(0).Int(0).Int(0).Int(0);
    Bytes stream;
    // The 1 and FramesPerSecond are scale and rate, whose quotient gives the frame rate.
    stream.Name("vids").Name("MJPG").Int(0).Int(0).Int(0).Int(1).Int(FramesPerSecond).Int(0).Int(frames);
    stream.Int(m_largest).Int(0xFFFFFFFF).Int(0);
    stream.Short(0)
        .Short(0)
        .Short(static_cast<std::uint16_t>(width))
        .Short(static_cast<std::uint16_t>(height));
    Bytes format;
    format.Int(40).Int(width).Int(height).Short(1).Short(24).Name("MJPG").Int(width * height * 3);
    format.Int(0).Int(0).Int(0).Int(0);

    // Always 19 characters for a four-digit year, and 20 with the zero byte, which keeps the
    // header at 264 bytes.
    const QByteArray created =
        QDateTime::fromSecsSinceEpoch(m_tBegin, Qt::UTC).toString(TimeFormat).toLatin1();
    const QByteArray streamList =
        Bytes().List("strl", Bytes().Chunk("strh", stream.Data()).Chunk("strf", format.Data()).Data()).Data();
    Bytes lists;
    lists.List("hdrl", Bytes().Chunk("avih", main.Data()).Data() + streamList);
    lists.List("INFO", Bytes().Chunk("ICRD", created + '\0').Data());

    Bytes header;
    const std::uint32_t listBytes = static_cast<std::uint32_t>(lists.Data().size());
    // Everything after the first 8 bytes of the file: "AVI ", the lists, the 12 bytes that open
    // the frame list, the frames and the whole index chunk.
    header.Name("RIFF").Int(4 + listBytes + 12 + movieBytes + indexBytes).Name("AVI ");
    return header.Data() + lists.Data() + Bytes().Name("LIST").Int(4 + movieBytes).Name("movi").Data();
}

bool MotionJpegWriter::Open(const std::string& strPath, const QSize& size, std::time_t tBegin)
{
    Close();
    m_size = size;
    m_tBegin = tBegin;
    m_largest = 0;
    m_index.clear();
    m_file.setFileName(FileName(strPath));
    // Unbuffered: a full disk shows at once.
    if (!m_file.open(QIODevice::WriteOnly | QIODevice::Truncate | QIODevice::Unbuffered))
        return false;
    // Reserves the place; the true sizes and the frame count are known only in Close.
    const QByteArray header = Header(0, 0);
    return m_file.write(header) == header.size();
}

bool MotionJpegWriter::Write(const QByteArray& jpeg, std::int64_t iMilliseconds)
{
    // The frame number that belongs to the moment: 400 ms gives 10. A negative moment counts as 0.
    const std::size_t place =
        static_cast<std::size_t>(std::max<std::int64_t>(iMilliseconds, 0)) * FramesPerSecond / 1000;
    // With 3 frames written and a moment of 200 ms, place is 5: two empty frames become 3 and 4,
    // and the picture becomes 5. The very first picture has none before it to repeat, so it
    // becomes frame 0 whatever its moment. A picture that comes too early is not dropped but takes
    // the next place.
    while (!m_index.empty() && m_index.size() < place)
        if (!Append({}))
            return false;
    return Append(jpeg);
}

bool MotionJpegWriter::Append(const QByteArray& jpeg)
{
    if (!IsOpen())
        return false;
    const std::uint32_t length = static_cast<std::uint32_t>(jpeg.size());
    const std::uint32_t offset = NextOffset();
    const QByteArray chunk = Bytes().Chunk("00dc", jpeg).Data();
    // A chunk written only in part stays out of the index, and Close writes over its remains.
    if (m_file.write(chunk) != chunk.size())
        return false;
    m_index.push_back({offset, length});
    m_largest = std::max(m_largest, length);
    return true;
}

bool MotionJpegWriter::IsLarge() const
{
    return m_file.pos() > LargeFile;
}

std::uint32_t MotionJpegWriter::NextOffset() const
{
    // The first frame follows the four letters of "movi". A frame of 5 bytes at 4 puts the next at
    // 4 + 8 + 5 + 1 = 18.
    return m_index.empty() ? 4
                           : m_index.back().offset + 8 + m_index.back().length + m_index.back().length % 2;
}

std::int64_t MotionJpegWriter::FramesEnd() const
{
    // Offsets count from "movi", the header's last four bytes, hence the 4 taken off. Without
    // frames this is the header's end, 264.
    return Header(0, 0).size() - 4 + NextOffset();
}

QByteArray MotionJpegWriter::IndexChunk() const
{
    Bytes index;
    // 16 bytes for each frame. All are marked as key frames, since a JPEG needs no other frame to
    // be decoded.
    for (const Entry& entry : m_index)
        index.Name("00dc").Int(KeyFrame).Int(entry.offset).Int(entry.length);
    return Bytes().Chunk("idx1", index.Data()).Data();
}

bool MotionJpegWriter::WriteAt(std::int64_t place, const QByteArray& data)
{
    return m_file.seek(place) && m_file.write(data) == data.size();
}

bool MotionJpegWriter::Close()
{
    // Hence a second Close returns false as well.
    if (!IsOpen())
        return false;
    QByteArray index = IndexChunk();
    bool good = WriteAt(FramesEnd(), index);
    if (!good) {
        // On a full disk the last frames give their place to the index.
        while (!m_index.empty() && FramesEnd() + index.size() > m_file.size())
            m_index.pop_back();
        index = IndexChunk();
        good = !m_index.empty() && WriteAt(FramesEnd(), index);
    }
    const auto movieBytes = static_cast<std::uint32_t>(FramesEnd() - Header(0, 0).size());
    // Cuts off what is left behind the index. The header comes last, so its sizes are filled in
    // only once the index is written.
    good = good && m_file.resize(FramesEnd() + index.size()) &&
           WriteAt(0, Header(movieBytes, static_cast<std::uint32_t>(index.size())));
    m_file.close();
    return good;
}

bool MotionJpegReader::Open(const std::string& strPath)
{
    Close();
    m_file.setFileName(FileName(strPath));
    if (m_file.open(QIODevice::ReadOnly) && ReadHeader() && !m_index.empty())
        return true;
    // Drops whatever a failed read had already collected, so the reader is empty again.
    Close();
    return false;
}

void MotionJpegReader::Close()
{
    m_file.close();
    m_index.clear();
    m_size = {};
    m_tBegin = 0;
}

bool MotionJpegReader::ReadHeader()
{
    const QByteArray riff = m_file.read(12);
    if (!riff.startsWith("RIFF") || !riff.endsWith("AVI "))
        return false;
    std::int64_t movie = -1;
    while (true) {
        const QByteArray head = m_file.read(8);
        if (head.size() < 8)
            return false;
        const std::int64_t content = m_file.pos();
        const std::uint32_t length = IntAt(head, 4);
        // The index gives places relative to the frame list, so that list must have come first.
        if (head.startsWith("idx1"))
            return movie >= 0 && ReadIndex(movie);
        if (head.startsWith("LIST")) {
            const QByteArray name = m_file.read(4);
            if (name == "movi") {
                // The position of the name "movi" itself, from which the writer counts its
                // offsets.
                movie = content;
            } else {
                // The chunks inside are found by searching for their names, within the first 4096
                // bytes at most.
                const QByteArray list = m_file.read(std::min<std::uint32_t>(length, 4096));
                const int main = list.indexOf("avih");
                if (main >= 0)
                    m_size = {static_cast<int>(IntAt(list, main + 8 + 32)),
                              static_cast<int>(IntAt(list, main + 8 + 36))};
                const int created = list.indexOf("ICRD");
                if (created >= 0) {
                    QDateTime begin =
                        QDateTime::fromString(QString::fromLatin1(list.mid(created + 8, 19)), TimeFormat);
                    // Changes only the zone and keeps the digits, which the writer put down in
                    // UTC.
                    begin.setTimeSpec(Qt::UTC);
                    m_tBegin = begin.isValid() ? begin.toSecsSinceEpoch() : 0;
                }
            }
        }
        // Counted from the chunk's start, so it does not matter how much of it was read above.
        // This also leaps over all the frames.
        if (!m_file.seek(content + length + length % 2))
            return false;
    }
}

bool MotionJpegReader::ReadIndex(std::int64_t movie)
{
    const QByteArray index = m_file.read(m_file.size() - m_file.pos());
    for (int at = 0; at + 16 <= index.size(); at += 16) {
        // The index points at the frame's chunk; 8 more bytes lead past its name and length to the
        // JPEG.
        const Entry entry{movie + IntAt(index, at + 8) + 8, IntAt(index, at + 12)};
        // A single frame beyond the file's end makes the whole file count as damaged.
        if (entry.offset + entry.length > m_file.size())
            return false;
        m_index.push_back(entry);
    }
    return true;
}

QByteArray MotionJpegReader::Frame(int iFrame)
{
    if (iFrame < 0 || iFrame >= FrameCount())
        return {};
    const Entry& entry = m_index[static_cast<std::size_t>(iFrame)];
    return m_file.seek(entry.offset) ? m_file.read(entry.length) : QByteArray();
}

std::time_t MotionJpegReader::End() const
{
    // A part of a second counts, so that no recording ends when it began.
    const int rate = MotionJpegWriter::FramesPerSecond;
    // Rounds up: 25 frames last 1 second, 26 last 2.
    return m_tBegin + (FrameCount() + rate - 1) / rate;
}

} // namespace Avlume

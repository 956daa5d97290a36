/*
 * Appends 16-bit mono samples behind a 44-byte header and rewrites that header after each block,
 * so that its two lengths keep up with the data. Between calls the file position stands at the
 * end, where the next block begins.
 */
#include "Avlume/WaveFile.h"

#include "site/Sound.h"

#include <Fundra/CodePage.h>

#include <QtCore/QDataStream>

namespace Avlume {

bool WaveFile::Open(const std::string& strPath)
{
    m_strPath = strPath;
    m_uBytes = 0;
    m_file.setFileName(QString::fromStdString(Fundra::LocalToUTF8(strPath)));
    if (!m_file.open(QIODevice::WriteOnly | QIODevice::Unbuffered))
        return false;
    const bool bWritten = WriteHeader();
    // This closes the file too, so IsOpen() is false afterwards.
    if (!bWritten)
        m_file.remove();
    return bWritten;
}

WriteState WaveFile::Write(const std::vector<std::int16_t>& vecSamples)
{
    return StateAfterWrite(Append(vecSamples), m_strPath);
}

bool WaveFile::Append(const std::vector<std::int16_t>& vecSamples)
{
    const qint64 iEnd = m_file.pos();
    const auto iBytes = static_cast<qint64>(vecSamples.size() * sizeof(std::int16_t));
    if (m_file.write(reinterpret_cast<const char*>(vecSamples.data()), iBytes) != iBytes) {
        // Drops what was written of the block; the header was not touched and still fits.
        m_file.resize(iEnd);
        return false;
    }
    m_uBytes += static_cast<std::uint32_t>(iBytes);
    // The header follows the samples: if the process dies in between, it tells too little rather
    // than too much.
    return m_file.seek(0) && WriteHeader() && m_file.seek(iEnd + iBytes);
}

std::string WaveFile::Close()
{
    m_file.close();
    return m_strPath;
}

bool WaveFile::WriteHeader()
{
    constexpr quint16 Pcm = 1, Channels = 1, SampleBytes = 2;
    QByteArray header;
    QDataStream out(&header, QIODevice::WriteOnly);
    out.setByteOrder(QDataStream::LittleEndian);
    out.writeRawData("RIFF", 4);
    // Counts all that follows this field: 100 samples are 200 bytes, which gives 236 here in a
    // file of 244.
    out << quint32(36 + m_uBytes);
    out.writeRawData("WAVEfmt ", 8);
    out << quint32(16) << Pcm << Channels << quint32(host::SoundRate)
        << quint32(host::SoundRate * SampleBytes) << SampleBytes << quint16(8 * SampleBytes);
    out.writeRawData("data", 4);
    out << quint32(m_uBytes);
    return m_file.write(header) == header.size();
}

} // namespace Avlume

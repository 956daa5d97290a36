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
    if (!bWritten)
        m_file.remove();
    return bWritten;
}

bool WaveFile::Write(const std::vector<std::int16_t>& vecSamples)
{
    const auto iBytes = static_cast<qint64>(vecSamples.size() * sizeof(std::int16_t));
    if (m_file.write(reinterpret_cast<const char*>(vecSamples.data()), iBytes) != iBytes)
        return false;
    m_uBytes += static_cast<std::uint32_t>(iBytes);
    return true;
}

std::string WaveFile::Close()
{
    m_file.seek(0);
    if (WriteHeader())                          // now with the length
        m_file.resize(m_file.pos() + m_uBytes); // a full disk may have taken part of the last samples
    m_file.close();
    return m_strPath;
}

bool WaveFile::WriteHeader()
{
    constexpr quint16 Pcm = 1, Channels = 1, SampleBytes = 2;
    QDataStream out(&m_file);
    out.setByteOrder(QDataStream::LittleEndian);
    out.writeRawData("RIFF", 4);
    out << quint32(36 + m_uBytes);
    out.writeRawData("WAVEfmt ", 8);
    out << quint32(16) << Pcm << Channels << quint32(host::SoundRate)
        << quint32(host::SoundRate * SampleBytes) << SampleBytes << quint16(8 * SampleBytes);
    out.writeRawData("data", 4);
    out << quint32(m_uBytes);
    return out.status() == QDataStream::Ok;
}

} // namespace Avlume

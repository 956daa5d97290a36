#pragma once
// Writes the site's sound into a WAV file. Its header always tells its length, so it stays playable when the
// process dies. A full disk takes only whole samples.

#include "Avlume/Files.h"

#include <QtCore/QFile>

#include <cstdint>
#include <string>
#include <vector>

namespace Avlume {

class WaveFile
{
public:
    bool Open(const std::string& strPath); // in the local code page
    bool IsOpen() const { return m_file.isOpen(); }
    WriteState Write(const std::vector<std::int16_t>& vecSamples);
    std::string Close(); // gives the path

private:
    bool Append(const std::vector<std::int16_t>& vecSamples);
    bool WriteHeader();

    QFile m_file;
    std::string m_strPath;
    std::uint32_t m_uBytes = 0;
};

} // namespace Avlume

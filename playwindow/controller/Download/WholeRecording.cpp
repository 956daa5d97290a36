#include "playwindow/controller/Download/WholeRecording.h"

#include <kestro/Errors.h>

#include <QtCore/QtEndian>

#include <algorithm>
#include <limits>
#include <map>

namespace KestroPlayWindow {

namespace {

using Fundra::Error::ErrorCode;

// An MP4 file is a row of boxes. Each begins with its length and four letters. Length 1 means that a longer
// one follows, and 0 that the box takes the rest of the file.
class Mp4Judge : public Fundra::libcurlUtil::IAnswerJudge
{
public:
    ErrorCode Look(std::string_view data) override;
    ErrorCode JudgeAll() override;

private:
    static constexpr std::size_t ShortHead = 8, LongHead = 16, StartBytes = 4096;
    static constexpr std::uint64_t RestOfFile = std::numeric_limits<std::uint64_t>::max();

    bool ReadHead();
    void EndBox();
    bool IsWhole() const;

    std::uint64_t m_uBytes = 0;
    std::string m_strStart;                        // of the present box
    std::uint64_t m_uLeft = 0;                     // of it, once its head is there
    std::map<std::string, std::string> m_mapBoxes; // what the last of each kind begins with
};

ErrorCode Mp4Judge::Look(std::string_view data)
{
    m_uBytes += data.size();
    while (!data.empty()) {
        if (m_uLeft == 0) {
            m_strStart += data.front();
            data.remove_prefix(1);
            if (!ReadHead())
                return kestro::errors::FileDamaged;
            continue;
        }
        const std::size_t uPart = std::size_t(std::min<std::uint64_t>(data.size(), m_uLeft));
        m_strStart += data.substr(0, std::min(uPart, StartBytes - m_strStart.size()));
        data.remove_prefix(uPart);
        if (m_uLeft != RestOfFile)
            m_uLeft -= uPart;
        if (m_uLeft == 0)
            EndBox();
    }
    return {};
}

// False: this begins no box.
bool Mp4Judge::ReadHead()
{
    if (m_strStart.size() != ShortHead && m_strStart.size() != LongHead)
        return true;
    const std::uint64_t uShortLength = qFromBigEndian<quint32>(m_strStart.data());
    if (std::any_of(m_strStart.begin() + 4, m_strStart.begin() + 8, [](unsigned char c) { return c < ' '; }))
        return false;
    if (uShortLength == 1 && m_strStart.size() < LongHead)
        return true;
    const std::uint64_t uLength = uShortLength == 1   ? qFromBigEndian<quint64>(m_strStart.data() + 8)
                                  : uShortLength == 0 ? RestOfFile
                                                      : uShortLength;
    if (uLength < m_strStart.size())
        return false;
    m_uLeft = uLength == RestOfFile ? RestOfFile : uLength - m_strStart.size();
    if (m_uLeft == 0)
        EndBox();
    return true;
}

void Mp4Judge::EndBox()
{
    m_mapBoxes[m_strStart.substr(4, 4)] = m_strStart;
    m_strStart.clear();
}

ErrorCode Mp4Judge::JudgeAll()
{
    if (m_uBytes < SmallestRecording)
        return kestro::errors::RecordingTooShort;
    if (m_uLeft == RestOfFile)
        EndBox();
    return m_strStart.empty() && IsWhole() ? ErrorCode() : kestro::errors::FileDamaged;
}

// Pictures, and the index that a player needs. A file that is written in pieces may lack its last ones
// without a trace. Only the writer that signs as Lavf is known to close such a file with an index of the
// pieces, unless each has one of its own. Lengths prove nothing: a recording may begin late, end early and
// have gaps.
bool Mp4Judge::IsWhole() const
{
    const auto index = m_mapBoxes.find("moov");
    if (index == m_mapBoxes.end() || !m_mapBoxes.contains("mdat"))
        return false;
    const auto Mentions = [&](const char* szWord) { return index->second.find(szWord) != std::string::npos; };
    const bool bEndsWithIndex = Mentions("mvex") && Mentions("Lavf") && !m_mapBoxes.contains("sidx");
    return !bEndsWithIndex || m_mapBoxes.contains("mfra");
}

} // namespace

std::unique_ptr<Fundra::libcurlUtil::IAnswerJudge> NewRecordingJudge()
{
    return std::make_unique<Mp4Judge>();
}

} // namespace KestroPlayWindow

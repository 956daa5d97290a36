#include "Replora/PlaybackFile.h"

namespace Replora {

std::uint64_t RecordedBytes(int iKind, std::time_t tSeconds)
{
    constexpr std::uint64_t VideoRate = 768000;
    constexpr std::uint64_t AudioRate = 16000;
    return tSeconds > 0
               ? std::uint64_t(tSeconds) * (iKind == CPlaybackFile::AUDIO_CONTINUOUS ? AudioRate : VideoRate)
               : 0;
}

std::uint64_t CPlaybackFile::GetFileSize() const
{
    return RecordedBytes(m_iKind, GetStreamEndTime() - GetStreamBegTime());
}

CPlaybackFile* CPlaybackFile::Duplicate(std::time_t tBegin, std::time_t tEnd) const
{
    if (tBegin >= tEnd)
        return nullptr;
    CPlaybackFile* pCopy = Clone();
    pCopy->m_tBegin = tBegin;
    pCopy->m_tEnd = tEnd;
    return pCopy;
}

} // namespace Replora

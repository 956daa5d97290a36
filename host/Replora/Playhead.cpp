/*
 * Keeps a playing position within a sorted list of recorded spans; building, seeking and advancing
 * all go through Seek, which alone moves it.
 */
#include "Replora/Playhead.h"

#include <algorithm>

namespace Replora {

Playhead::Playhead(std::vector<Span> vecSpans, bool bReverse, std::int64_t llTime)
    : m_vecSpans(std::move(vecSpans)), m_bReverse(bReverse)
{
    Seek(llTime < 0 && bReverse ? m_vecSpans.back().llEnd : llTime);
}

bool Playhead::Seek(std::int64_t llTime)
{
    for (std::size_t i = 0; i < m_vecSpans.size(); ++i) {
        const std::size_t uSpan = m_bReverse ? m_vecSpans.size() - 1 - i : i;
        const Span& span = m_vecSpans[uSpan];
        // With spans 0 to 100 and 200 to 300, time 150 lands forwards on 200, the begin of the
        // second, and backwards on 100, the end of the first.
        if (m_bReverse ? llTime >= span.llBegin : llTime <= span.llEnd) {
            m_uSpan = uSpan;
            m_llTime = std::clamp(llTime, span.llBegin, span.llEnd);
            return true;
        }
    }
    return false;
}

Playhead::Step Playhead::Advance(std::int64_t llMilliseconds)
{
    const std::size_t uBefore = m_uSpan;
    if (!Seek(m_llTime + (m_bReverse ? -llMilliseconds : llMilliseconds)))
        return End;
    return m_uSpan == uBefore ? SameFile : NextFile;
}

} // namespace Replora

#pragma once
// Where a playback stands in its files. Times are the clock's, in milliseconds; gaps are jumped.

#include <cstdint>
#include <vector>

namespace Replora {

class Playhead
{
public:
    struct Span
    {
        std::int64_t llBegin;
        std::int64_t llEnd;
    };

    Playhead() = default;
    // At least one span, in order. A time of -1 is where the direction begins.
    Playhead(std::vector<Span> vecSpans, bool bReverse, std::int64_t llTime);

    // To the next recorded moment in the direction of play. False, and nothing changes, when there is none.
    bool Seek(std::int64_t llTime);
    enum Step { SameFile, NextFile, End };
    Step Advance(std::int64_t llMilliseconds);

    bool IsPlaced() const { return m_llTime >= 0; }
    std::int64_t Time() const { return m_llTime; }
    bool IsReverse() const { return m_bReverse; }

private:
    std::vector<Span> m_vecSpans;
    bool m_bReverse = false;
    std::size_t m_uSpan = 0;
    std::int64_t m_llTime = -1;
};

} // namespace Replora

#pragma once
// Bends one picture into another: a table that says for each pixel where in the source it lies.

#include <QtGui/QImage>

#include <cstdint>
#include <functional>
#include <vector>

namespace host {

class PixelMap
{
public:
    // From a point of the picture to one of the source, both in fractions. It must be smooth: it is asked
    // only every few pixels.
    using Lookup = std::function<QPointF(const QPointF&)>;

    enum class Outside {
        Edge,         // the source's edge goes on
        BlackOfCircle // nothing but the circle that fills the source counts
    };

    PixelMap() = default;
    PixelMap(const QSize& size, const QSize& sourceSize, Outside outside, const Lookup& lookup);

    bool Fits(const QSize& size, const QSize& sourceSize) const;
    QImage Apply(const QImage& source) const; // both 32-bit RGB; null for a source of another size

private:
    struct Entry
    {
        std::int32_t iPixel = -1; // the upper left of four; -1 black
        std::uint8_t right = 0;   // share of the neighbours, in 256ths
        std::uint8_t below = 0;
    };

    Entry EntryAt(float x, float y, Outside outside) const;

    QSize m_size;
    QSize m_sourceSize;
    std::vector<Entry> m_entries;
};

} // namespace host

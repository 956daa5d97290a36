/*
 * Resamples a picture through a table that is computed once and can then be applied to many
 * frames. The constructor asks the costly lookup only at the points of a coarse mesh and
 * interpolates between them, and EntryAt turns each result into a source pixel and two shares.
 * Apply then needs nothing but integer arithmetic per pixel, blending four neighbours. Fits tells
 * whether a table still suits the sizes at hand.
 */
#include "site/picture/PixelMap.h"

#include "site/picture/RecycledImage.h"

#include <algorithm>

namespace host {

namespace {

constexpr int Mesh = 8; // pixels between the points that are asked for

// Four channels at a time, each in 16 bits of its own.
constexpr std::uint64_t Channels = 0x00ff00ff00ff00ff;

// Share 0 gives the first colour. A channel's sum is at most 255 * 256 = 65280, which fits its 16
// bits, so nothing carries into the next one.
inline std::uint64_t Blend(std::uint64_t first, std::uint64_t second, std::uint64_t share)
{
    return (first * (256 - share) + second * share) >> 8 & Channels;
}

// The colour between two neighbours and the two under them.
inline std::uint32_t Between(const std::uint32_t* upper, const std::uint32_t* lower, int right, int below)
{
    // Both neighbours go into one word, the left one in the low half, so that one Blend mixes two
    // pixels downwards at once.
    const std::uint64_t top = upper[0] | std::uint64_t(upper[1]) << 32;
    const std::uint64_t bottom = lower[0] | std::uint64_t(lower[1]) << 32;
    const std::uint64_t redBlue = Blend(top & Channels, bottom & Channels, below);
    const std::uint64_t green = Blend(top >> 8 & Channels, bottom >> 8 & Channels, below);
    // Low half the left column's red and blue, high half its green; then the same of the right column.
    const std::uint64_t all =
        Blend(std::uint32_t(redBlue) | green << 32, redBlue >> 32 | green >> 32 << 32, right);
    // The shift by 24 brings green from bit 32 to bit 8, between blue and red; the cast drops the
    // rest.
    return std::uint32_t(all | all >> 24);
}

} // namespace

PixelMap::PixelMap(const QSize& size, const QSize& sourceSize, Outside outside, const Lookup& lookup)
{
    // Blending needs a neighbour to the right and one below. The table stays empty for smaller
    // sources, and Apply then returns a null image.
    if (size.isEmpty() || sourceSize.width() < 2 || sourceSize.height() < 2)
        return;
    m_size = size;
    m_sourceSize = sourceSize;
    m_entries.resize(std::size_t(size.width()) * std::size_t(size.height()));

    const auto meshRow = [&](int y) {
        std::vector<QPointF> row;
        // Runs past the right edge so that the last pixels also lie between two points: a width of
        // 20 asks at 0, 8, 16 and 24. The lookup must therefore answer for fractions a little
        // above 1.
        for (int x = 0; x < size.width() + Mesh; x += Mesh)
            row.push_back(lookup({(x + 0.5) / size.width(), (y + 0.5) / size.height()}));
        return row;
    };
    Entry* entry = m_entries.data();
    std::vector<QPointF> above;
    std::vector<QPointF> below = meshRow(0);
    for (int y = 0; y < size.height(); ++y) {
        // Every eighth row the lower mesh row becomes the upper one and only one new row is asked
        // for.
        if (y % Mesh == 0)
            above = std::exchange(below, meshRow(y + Mesh));
        const double down = double(y % Mesh) / Mesh;
        const auto between = [&](std::size_t i) { return above[i] + (below[i] - above[i]) * down; };
        for (int x = 0; x < size.width(); x += Mesh) {
            const QPointF from = between(std::size_t(x / Mesh));
            const QPointF step = (between(std::size_t(x / Mesh) + 1) - from) / Mesh;
            const auto fromX = float(from.x()), fromY = float(from.y());
            const auto stepX = float(step.x()), stepY = float(step.y());
            const int count = std::min(Mesh, size.width() - x);
            for (int i = 0; i < count; ++i)
                *entry++ = EntryAt(fromX + stepX * float(i), fromY + stepY * float(i), outside);
        }
    }
}

PixelMap::Entry PixelMap::EntryAt(float x, float y, Outside outside) const
{
    const bool inCircle = (x - 0.5F) * (x - 0.5F) + (y - 0.5F) * (y - 0.5F) <= 0.25F;
    if (outside == Outside::BlackOfCircle && !inCircle)
        return {};
    // In 256ths of a pixel, short of the last one: it has no neighbour.
    const auto place = [](float fraction, int pixels) {
        // The half moves from pixel edges to pixel centres. For 640 pixels, fraction 0.5 gives
        // 319.5 * 256 = 81792: pixel 319 in the upper bits and a share of 128 in the lowest eight.
        const float at = (fraction * float(pixels) - 0.5F) * 256;
        // For 640 pixels this is pixel 638 with share 255, so the neighbour that Apply reads is
        // still in the source.
        const int last = (pixels - 1) * 256 - 1;
        return at > float(last) ? last : at > 0 ? int(at) : 0;
    };
    const int width = m_sourceSize.width();
    const int column = place(x, width);
    const int row = place(y, m_sourceSize.height());
    return {(row >> 8) * width + (column >> 8), std::uint8_t(column), std::uint8_t(row)};
}

bool PixelMap::Fits(const QSize& size, const QSize& sourceSize) const
{
    return size == m_size && sourceSize == m_sourceSize;
}

QImage PixelMap::Apply(const QImage& source) const
{
    if (m_entries.empty() || source.size() != m_sourceSize)
        return {};
    constexpr std::uint32_t black = 0xff000000;
    QImage picture = RecycledImage(m_size);
    const auto* const pixels = reinterpret_cast<const std::uint32_t*>(source.constBits());
    auto* out = reinterpret_cast<std::uint32_t*>(picture.bits());
    const int width = m_sourceSize.width();
    for (const Entry *entry = m_entries.data(), *end = entry + m_entries.size(); entry != end; ++entry) {
        if (entry->iPixel < 0) {
            *out++ = black;
            continue;
        }
        // Entries count pixels across the whole source, which works because 32-bit rows have no
        // padding; one width further on is the pixel below.
        const std::uint32_t* const at = pixels + entry->iPixel;
        *out++ = black | Between(at, at + width, entry->right, entry->below);
    }
    return picture;
}

} // namespace host

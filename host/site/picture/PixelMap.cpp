#include "site/picture/PixelMap.h"

#include <algorithm>

namespace host {

namespace {

constexpr int Mesh = 8; // pixels between the points that are asked for

// Red and blue are weighed in one go.
inline std::uint32_t Blend(std::uint32_t first, std::uint32_t second, std::uint32_t share)
{
    const std::uint32_t rest = 256 - share;
    return (((first & 0xff00ff) * rest + (second & 0xff00ff) * share) >> 8 & 0xff00ff) |
           (((first & 0xff00) * rest + (second & 0xff00) * share) >> 8 & 0xff00);
}

} // namespace

PixelMap::PixelMap(const QSize& size, const QSize& sourceSize, Outside outside, const Lookup& lookup)
{
    if (size.isEmpty() || sourceSize.width() < 2 || sourceSize.height() < 2)
        return;
    m_size = size;
    m_sourceSize = sourceSize;
    m_entries.resize(std::size_t(size.width()) * std::size_t(size.height()));

    const auto meshRow = [&](int y) {
        std::vector<QPointF> row;
        for (int x = 0; x < size.width() + Mesh; x += Mesh)
            row.push_back(lookup({(x + 0.5) / size.width(), (y + 0.5) / size.height()}));
        return row;
    };
    Entry* entry = m_entries.data();
    std::vector<QPointF> above;
    std::vector<QPointF> below = meshRow(0);
    for (int y = 0; y < size.height(); ++y) {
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
        const float at = (fraction * float(pixels) - 0.5F) * 256;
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
    QImage picture(m_size, QImage::Format_RGB32);
    const auto* const pixels = reinterpret_cast<const std::uint32_t*>(source.constBits());
    auto* out = reinterpret_cast<std::uint32_t*>(picture.bits());
    const int width = m_sourceSize.width();
    for (const Entry *entry = m_entries.data(), *end = entry + m_entries.size(); entry != end; ++entry) {
        if (entry->iPixel < 0) {
            *out++ = black;
            continue;
        }
        const std::uint32_t* const at = pixels + entry->iPixel;
        *out++ = black | Blend(Blend(at[0], at[1], entry->right),
                               Blend(at[width], at[width + 1], entry->right), entry->below);
    }
    return picture;
}

} // namespace host

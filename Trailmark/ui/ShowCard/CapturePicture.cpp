#include "Trailmark/ui/ShowCard/CapturePicture.h"

#include <QtCore/QBuffer>
#include <QtGui/QImageReader>

#include <algorithm>
#include <cmath>

namespace Trailmark {

namespace {

// The client waits for the decoder. JPEG leaves out what a small picture does not need, the others read each
// pixel.
constexpr qint64 maxJpegPixels = 36'000'000;
constexpr qint64 maxPixels = 12'000'000;

// No vector formats: such a document may name files of this computer, which its reader would open.
constexpr const char* rasterFormats[] = {"jpeg", "png", "bmp", "gif", "tiff", "webp", "ppm"};

QByteArray RasterFormatOf(QBuffer& buffer)
{
    for (const char* szFormat : rasterFormats) {
        QImageReader reader(&buffer, szFormat);
        reader.setAutoDetectImageFormat(false);
        const bool bReadable = reader.canRead();
        buffer.seek(0);
        if (bReadable)
            return szFormat;
    }
    return {};
}

} // namespace

QRect PixelRect(const protocol::PictureRect& rect, const QSize& picture)
{
    // Devices send what they like: even what no integer holds.
    const auto pixels = [](double dFraction, int iLength) {
        return std::isnan(dFraction) ? 0 : static_cast<int>(std::clamp(dFraction, -100.0, 100.0) * iLength);
    };
    const QRect whole(QPoint(), picture);
    const QRect part =
        whole & QRect(pixels(rect.x, picture.width()), pixels(rect.y, picture.height()),
                      pixels(rect.width, picture.width()), pixels(rect.height, picture.height()));
    return part.isEmpty() ? whole : part;
}

QImage DecodePicture(const std::string& bytes, const protocol::PictureRect& part, const QSize& atMost,
                     Qt::AspectRatioMode mode)
{
    QByteArray data = QByteArray::fromRawData(bytes.data(), static_cast<int>(bytes.size()));
    QBuffer buffer(&data);
    buffer.open(QIODevice::ReadOnly);
    const QByteArray format = RasterFormatOf(buffer);
    if (format.isEmpty())
        return {};
    QImageReader reader(&buffer, format);
    reader.setAutoDetectImageFormat(false);
    const QSize size = reader.size();
    const qint64 pixelLimit = format == "jpeg" ? maxJpegPixels : maxPixels;
    if (size.isEmpty() || qint64(size.width()) * size.height() > pixelLimit)
        return {};
    const QRect shown = PixelRect(part, size);
    if (shown.size() != size)
        reader.setClipRect(shown);
    const QSize wanted = shown.size().scaled(atMost, mode);
    if (wanted.width() < shown.width() || wanted.height() < shown.height())
        reader.setScaledSize(wanted.boundedTo(shown.size()));
    return reader.read().convertToFormat(QImage::Format_RGB32);
}

} // namespace Trailmark

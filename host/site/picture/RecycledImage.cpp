/*
 * Lends out the memory of earlier pictures. The image returned only wraps the memory of another
 * one on the heap; when its last copy goes, Qt calls KeepAsSpare, which puts that one back for
 * TakeSpare to find by its exact size.
 */
#include "site/picture/RecycledImage.h"

#include <algorithm>
#include <list>
#include <memory>
#include <mutex>

namespace host {

namespace {

constexpr qsizetype MostSpareBytes = 32 << 20; // a fisheye's circle and its views on a whole screen

struct Spares
{
    std::mutex mutex;
    std::list<QImage> images; // the newest first
};

Spares& TheSpares()
{
    static Spares& spares = *new Spares; // a kept picture may outlive every static object
    return spares;
}

QImage TakeSpare(const QSize& size)
{
    Spares& spares = TheSpares();
    const std::lock_guard lock(spares.mutex);
    const auto it = std::ranges::find(spares.images, size, &QImage::size);
    if (it == spares.images.end())
        return {size, QImage::Format_RGB32};
    QImage image = std::move(*it);
    spares.images.erase(it);
    return image;
}

void KeepAsSpare(void* pMemory)
{
    const std::unique_ptr<QImage> pImage(static_cast<QImage*>(pMemory));
    Spares& spares = TheSpares();
    const std::lock_guard lock(spares.mutex);
    spares.images.push_front(std::move(*pImage));
    qsizetype bytes = 0;
    // Adds up from the newest, so the oldest go first. At 1920 by 1080 a picture has 8,294,400
    // bytes, and four of them fit.
    spares.images.remove_if(
        [&](const QImage& each) { return (bytes += each.sizeInBytes()) > MostSpareBytes; });
}

} // namespace

QImage RecycledImage(const QSize& size)
{
    if (size.isEmpty())
        return {};
    auto* const pMemory = new QImage(TakeSpare(size));
    return {pMemory->bits(), size.width(), size.height(), QImage::Format_RGB32, &KeepAsSpare, pMemory};
}

} // namespace host

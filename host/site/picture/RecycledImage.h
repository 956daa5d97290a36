#pragma once
// Large pictures that are made 25 times a second use the memory of those before them. Fresh memory can cost
// more than painting: the allocator may give it back to the system after each frame.

#include <QtGui/QImage>

namespace host {

// 32-bit RGB, not cleared. From any thread.
QImage RecycledImage(const QSize& size);

} // namespace host

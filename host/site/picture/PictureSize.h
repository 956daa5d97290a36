#pragma once
// Not every camera's picture has the proportions of its stream.

#include <QtCore/QSize>

#include <string>

namespace host {

// The largest picture of the camera's own proportions that a stream of this size carries.
QSize PictureSizeOf(const std::string& strCameraGuid, const QSize& stream);

} // namespace host

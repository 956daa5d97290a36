/*
 * Fits the stream's size to the proportions of the camera's picture, if that is wide or circular.
 */
#include "site/picture/PictureSize.h"

#include "site/Site.h"
#include "site/picture/PlacePainter.h"

namespace host {

QSize PictureSizeOf(const std::string& strCameraGuid, const QSize& stream)
{
    Camera camera;
    Site::Instance().GetCamera(strCameraGuid, camera);
    switch (camera.picture) {
    case PictureKind::Wide: // encoders want even numbers
        // An extent of 4800 x 1700 in a stream of 1920 x 1080 fits half of it as 960 x 340;
        // doubled, that is 1920 x 680.
        return ExtentOf(camera.place, true).size().toSize().scaled(stream / 2, Qt::KeepAspectRatio) * 2;
    case PictureKind::Circular:
        return {stream.height(), stream.height()};
    default:
        return stream;
    }
}

} // namespace host

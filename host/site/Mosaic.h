#pragma once
// The picture of a zero channel: its device's other cameras side by side, or one of them enlarged.

#include <QtCore/QRectF>

#include <optional>
#include <string>
#include <vector>

namespace host {

struct MosaicTile
{
    std::string strCameraGuid;
    QRectF rect; // in fractions of the picture
};

std::vector<MosaicTile> MosaicTiles(const std::string& strMosaicGuid);

// Enlarges the camera that is nearest to the point; without a point all are back.
void EnlargeInMosaic(const std::string& strMosaicGuid, const std::optional<QPointF>& point);

} // namespace host

/*
 * Lays out a device's cameras in a square grid and remembers, under a name kept by the site, which
 * of them is enlarged. Both public functions work out the grid anew, so it follows the cameras as
 * they come and go.
 */
#include "site/Mosaic.h"

#include "site/Site.h"

#include <QtCore/QLineF>

#include <algorithm>
#include <cmath>

namespace host {

namespace {

// Where the site keeps the id of the enlarged camera.
std::string EnlargedName(const std::string& strMosaicGuid)
{
    return "Enlarged in " + strMosaicGuid;
}

std::vector<MosaicTile> AllTiles(const std::string& strMosaicGuid)
{
    Camera mosaic;
    Site::Instance().GetCamera(strMosaicGuid, mosaic);
    std::vector<Camera> cameras = Site::Instance().Cameras();
    std::erase_if(cameras, [&](const Camera& camera) {
        return camera.strDeviceGuid != mosaic.strDeviceGuid || camera.picture == PictureKind::Mosaic;
    });

    // Each keeps its proportions; rows that are not needed stay free above and below.
    const double columns = std::ceil(std::sqrt(cameras.size()));
    std::vector<MosaicTile> tiles;
    for (const Camera& camera : cameras) {
        const double freeRows = columns - std::ceil(double(cameras.size()) / columns);
        const auto number = double(tiles.size());
        const QPointF place(std::fmod(number, columns), std::floor(number / columns) + freeRows / 2);
        tiles.push_back({camera.strGuid, {place / columns, QSizeF(1, 1) / columns}});
    }
    return tiles;
}

} // namespace

std::vector<MosaicTile> MosaicTiles(const std::string& strMosaicGuid)
{
    const std::vector<MosaicTile> tiles = AllTiles(strMosaicGuid);
    const std::string enlarged = Site::Instance().Answer(EnlargedName(strMosaicGuid));
    // No choice, or a camera that has since gone, matches no tile and brings the whole grid back.
    if (std::ranges::find(tiles, enlarged, &MosaicTile::strCameraGuid) == tiles.end())
        return tiles;
    return {{enlarged, {0, 0, 1, 1}}};
}

void EnlargeInMosaic(const std::string& strMosaicGuid, const std::optional<QPointF>& point)
{
    // The full grid even while one camera is enlarged, so the point always refers to the grid.
    // Distance to the centres decides, so a point in a free row finds a camera too.
    const std::vector<MosaicTile> tiles = AllTiles(strMosaicGuid);
    std::string enlarged;
    if (point && !tiles.empty())
        enlarged = std::ranges::min(tiles, {}, [&](const MosaicTile& tile) {
                       return QLineF(tile.rect.center(), *point).length();
                   }).strCameraGuid;
    Site::Instance().Keep(EnlargedName(strMosaicGuid), enlarged);
}

} // namespace host

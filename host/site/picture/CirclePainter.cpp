/*
 * Paints a fisheye picture in two parts: the empty place, bent pixel by pixel, and the targets,
 * bent by their corners on top. EmptyCircle keeps both the bent places and a few ready cuts of
 * them behind one mutex, so a further picture of the same size and part only needs its targets
 * painted. CirclePoint and the map in PaintEmptyCircle go opposite ways through the same plane, so
 * they must use the same distance and axis.
 */
#include "site/picture/CirclePainter.h"

#include "site/picture/FisheyeLens.h"
#include "site/picture/PixelMap.h"
#include "site/picture/PlacePainter.h"
#include "site/picture/RecycledImage.h"
#include "site/picture/TargetPainter.h"

#include <algorithm>
#include <map>
#include <mutex>

namespace host {

namespace {

constexpr double PlaneDistance = 760; // in the place's points
constexpr double PlaneScale = 0.8;    // pixels for each point
constexpr QSize CircleSize(1600, 1600);

// The lens's axis meets the plane in the middle of what a plain camera sees.
constexpr QPointF Axis(Eye::Width / 2, Eye::Height / 2);

QPointF CirclePoint(const QPointF& placePoint)
{
    // A point 760 to the right of the axis lies at 45 degrees, a quarter of the half circle, and
    // lands at 0.75 across.
    return PointOfRay({placePoint.x() - Axis.x(), placePoint.y() - Axis.y(), PlaneDistance});
}

QImage PaintEmptyCircle(Place place)
{
    const QRectF extent = ExtentOf(place, true);
    QImage plane((extent.size() * PlaneScale).toSize(), QImage::Format_RGB32);
    {
        QPainter painter(&plane);
        // The painter applies the later call first: the extent's corner moves to the origin, and
        // the result is then scaled.
        painter.scale(PlaneScale, PlaneScale);
        painter.translate(-extent.topLeft());
        PaintPlace(painter, place, extent);
    }
    // Works backwards: for a point of the circle it tells which point of the plane to fetch, both
    // in fractions, so no pixel of the circle is left without a source.
    const PixelMap map(CircleSize, plane.size(), PixelMap::Outside::Edge, [&](const QPointF& point) {
        constexpr double flattest = 0.05; // rays along the wall never meet the plane
        const Ray ray = RayOfPoint(point);
        const QPointF at =
            Axis + QPointF(ray.x, ray.y) * PlaneDistance / std::max(ray.z, flattest) - extent.topLeft();
        return QPointF(at.x() / extent.width(), at.y() / extent.height());
    });
    QImage circle = map.Apply(plane);

    QRadialGradient rim(QRectF(circle.rect()).center(), circle.width() / 2.0);
    // Beyond the last stop the gradient stays black, which also blackens the corners outside the
    // circle.
    rim.setStops({{0.78, Qt::transparent}, {0.97, QColor(0, 0, 0, 130)}, {1, Qt::black}});
    QPainter(&circle).fillRect(circle.rect(), rim);
    return circle;
}

// The place is bent once; the sizes last asked for are kept.
QImage EmptyCircle(Place place, const QSize& size, const QRectF& part)
{
    struct Still
    {
        Place place;
        QRectF part;
        QImage image;
    };
    constexpr std::size_t mostStills = 4;
    static std::mutex mutex;
    static std::map<Place, QImage> circles;
    static std::vector<Still> stills;

    // Held while painting too, so two threads that ask for a new place at once do not both bend
    // it.
    const std::lock_guard lock(mutex);
    for (const Still& still : stills)
        if (still.place == place && still.part == part && still.image.size() == size)
            return still.image;
    QImage& circle = circles[place];
    if (circle.isNull())
        circle = PaintEmptyCircle(place);
    // Rounded outwards to whole pixels, so the cut does not lose an edge of the part.
    const QRect cut = QTransform::fromScale(circle.width(), circle.height()).mapRect(part).toAlignedRect();
    // Drops the still that was made first, even if it was used a moment ago.
    if (stills.size() == mostStills)
        stills.erase(stills.begin());
    stills.push_back(
        {place, part, circle.copy(cut).scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation)});
    return stills.back().image;
}

} // namespace

QImage PaintCircle(const Camera& camera, std::int64_t iMilliseconds, const QSize& size, const QRectF& part)
{
    QImage image = RecycledImage(size);
    // The left factor applies first: the part's corner moves to 0, then the part is stretched to
    // the picture. With a part from 0.5 to 1 and 800 pixels, 0.75 becomes 0.25 * 1600 = 400.
    const QTransform toPixels =
        QTransform::fromTranslate(-part.x(), -part.y()) *
        QTransform::fromScale(size.width() / part.width(), size.height() / part.height());
    QPainter painter(&image);
    painter.drawImage(0, 0, EmptyCircle(camera.place, size, part));
    // A target is small enough to be bent by its corners.
    for (const Sighting& sighting : Scene::At(camera.strGuid, iMilliseconds)) {
        const QRectF rect = QTransform::fromScale(Eye::Width, Eye::Height).mapRect(sighting.rect);
        const QPolygonF flat({rect.topLeft(), rect.topRight(), rect.bottomRight(), rect.bottomLeft()});
        QPolygonF bent;
        for (const QPointF& corner : flat)
            bent << toPixels.map(CirclePoint(corner));
        QTransform bend;
        // Corners that allow no such transform leave the target out of this picture.
        if (!QTransform::quadToQuad(flat, bent, bend))
            continue;
        // Replaces the last target's transform rather than adding to it. The target is painted in
        // the place's flat points and bent on its way to the pixels.
        painter.setTransform(bend);
        PaintTarget(painter, rect, sighting.target, sighting.bFacing, double(iMilliseconds) / 1000);
    }
    painter.end();
    return image;
}

} // namespace host

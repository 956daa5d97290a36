/*
 * Makes the picture of a camera at a given moment. PaintCamera finds the camera, chooses the way
 * by its kind of picture and writes the captions on top; a mosaic calls it again for each tile. A
 * flat picture starts from a copy of the place that Background keeps, and only fixtures, targets
 * and overlays are painted anew; a wide one is put together from flat ones. The JPEGs of a
 * sighting go through PaintPart, which paints the place without that store. Positions in a place
 * are in points of Eye::Width by Eye::Height, and Show maps the visible ones to pixels.
 */
#include "site/picture/ScenePainter.h"

#include "site/Elements.h"
#include "site/Mosaic.h"
#include "site/PtzUnit.h"
#include "site/Voices.h"
#include "site/picture/Canvas.h"
#include "site/picture/CirclePainter.h"
#include "site/picture/FixturePainter.h"
#include "site/picture/HeatMap.h"
#include "site/picture/HousingPainter.h"
#include "site/picture/PlacePainter.h"
#include "site/picture/TargetPainter.h"

#include <QtCore/QBuffer>
#include <QtCore/QDateTime>
#include <QtCore/QLocale>
#include <QtGui/QFont>

#include <algorithm>
#include <cmath>
#include <list>
#include <mutex>

namespace host {

namespace {

// 25 frames a second; the frame number in the captions counts in these steps.
constexpr int FrameMilliseconds = 40;
constexpr double PanoramaScale = 0.8;       // pixels for each point of the picture
constexpr std::size_t MostStills = 4;       // windows that show the same camera in different sizes
constexpr std::size_t MostBackgrounds = 32; // more cameras than a client shows at once

// Compares exactly, so even the smallest movement counts as turning.
bool Same(const View& a, const View& b)
{
    return a.dPan == b.dPan && a.dTilt == b.dTilt && a.dZoom == b.dZoom;
}

// The part of the place that the view shows, in the place's points.
QRectF Visible(const View& view, const QRectF& part)
{
    // The part is in fractions of what the view shows, not of the place. If the view shows 0.25 to
    // 0.75 of the width, the right half of it begins at 0.25 + 0.5 * 0.5 = 0.5 and is 0.25 wide.
    const QRectF shown = ShownPart(view);
    return {Eye::Width * (shown.x() + part.x() * shown.width()),
            Eye::Height * (shown.y() + part.y() * shown.height()), Eye::Width * part.width() * shown.width(),
            Eye::Height * part.height() * shown.height()};
}

// Afterwards the painter takes points of the place. The scale is set first, so the shift counts in
// points: with 800 points from 400 on shown in 1600 pixels, point 600 lands at pixel 400.
void Show(QPainter& painter, const QRectF& visible, const QSize& size)
{
    painter.scale(size.width() / visible.width(), size.height() / visible.height());
    painter.translate(-visible.topLeft());
}

// A camera's place as it was last shown. While the camera looks the same way, a frame starts from a copy;
// while it turns, from a cut-out of the whole panorama.
class Background
{
public:
    // Tries a still that fits exactly, then a cut-out if the camera moves, and paints the place
    // only if neither will do. The lock is held while painting, so a second window on the same
    // camera waits and then finds the still instead of painting it again.
    QImage Get(const Camera& camera, const View& view, const QRectF& part, const QSize& size)
    {
        const std::lock_guard lock(m_mutex);
        const QRectF visible = Visible(view, part);
        const auto known = std::find_if(m_stills.begin(), m_stills.end(), [&](const Still& still) {
            return still.image.size() == size && still.visible == visible && still.place == camera.place;
        });
        if (known != m_stills.end()) {
            // Brings the still to the front and keeps the order of the others, so the one dropped
            // below is the one unused for longest.
            std::rotate(m_stills.begin(), known, known + 1);
            // The copy shares its pixels until someone paints on it; only then does it get its
            // own, and the still stays as it is.
            return m_stills.front().image;
        }
        // The home view, which recordings show, is always worth a still.
        const bool turning = camera.bPtz && !Same(view, {}) && !Same(view, std::exchange(m_view, view));
        const bool wide = camera.picture == PictureKind::Wide;
        // Remembers this part and compares it with the one before. For a picture that is not wide
        // the exchange is not reached.
        const bool panning = wide && visible != std::exchange(m_visible, visible);
        // The very first frame is painted as a still even if the camera is turned away from home.
        // The large panorama is made only when a later frame shows movement.
        if ((turning || panning) && m_painted)
            return Cut(camera.place, visible, size);

        m_painted = true;
        // The painter lives in a block of its own because copying an image that is still being
        // painted on duplicates all its pixels.
        Still still{QImage(size, QImage::Format_RGB32), visible, camera.place};
        {
            QPainter painter(&still.image);
            Show(painter, visible, size);
            // A camera that can turn, or a wide one, can show what lies beyond the plain picture,
            // so it needs the larger extent.
            PaintPlace(painter, camera.place, ExtentOf(camera.place, camera.bPtz || wide));
        }
        m_stills.insert(m_stills.begin(), still);
        // The min keeps resize from adding empty stills while there are fewer than four.
        m_stills.resize(std::min(m_stills.size(), MostStills));
        return still.image;
    }

private:
    struct Still
    {
        QImage image;
        QRectF visible;
        Place place = Place::Gate;
    };

    QImage Cut(Place place, const QRectF& visible, const QSize& size)
    {
        const QRectF extent = ExtentOf(place, true);
        // Painted once and kept, as cutting from it costs far less than painting the place for
        // each frame.
        if (m_panorama.isNull()) {
            m_panorama = QImage((extent.size() * PanoramaScale).toSize(), QImage::Format_RGB32);
            QPainter painter(&m_panorama);
            Show(painter, extent, m_panorama.size());
            PaintPlace(painter, place, extent);
        }
        QImage image(size, QImage::Format_RGB32);
        QPainter painter(&image);
        painter.setRenderHint(QPainter::SmoothPixmapTransform);
        // From points of the place to pixels of the panorama. If the extent begins at -400, a view
        // that begins at 0 is cut from (0 + 400) * 0.8 = 320 on.
        const QRectF source((visible.topLeft() - extent.topLeft()) * PanoramaScale,
                            visible.size() * PanoramaScale);
        painter.drawImage(QRectF(QPointF(), size), m_panorama, source);
        return image;
    }

    std::mutex m_mutex;
    std::vector<Still> m_stills; // the last used first
    QImage m_panorama;
    View m_view;
    QRectF m_visible; // of a wide picture, whose viewers turn by themselves
    bool m_painted = false;
};

// The lock here covers only the search. Painting happens under the lock of the single Background,
// so different cameras do not wait for each other.
std::shared_ptr<Background> BackgroundOf(const std::string& strCameraGuid)
{
    using Entry = std::pair<std::string, std::shared_ptr<Background>>;
    static std::mutex mutex;
    static std::list<Entry> backgrounds; // the last used first
    const std::lock_guard lock(mutex);
    const auto known = std::ranges::find(backgrounds, strCameraGuid, &Entry::first);
    if (known != backgrounds.end())
        backgrounds.splice(backgrounds.begin(), backgrounds, known);
    else
        backgrounds.emplace_front(strCameraGuid, std::make_shared<Background>());
    // The 33rd camera pushes out the one unused for longest. A thread that still paints with that
    // one holds its own shared pointer, so it is not destroyed under it.
    backgrounds.resize(std::min(backgrounds.size(), MostBackgrounds));
    return backgrounds.front().second;
}

// Sightings are in fractions of the plain picture and become points here. Later ones cover earlier
// ones, so their order matters.
void PaintTargets(QPainter& painter, const std::vector<Sighting>& sightings, std::int64_t iMilliseconds)
{
    for (const Sighting& sighting : sightings) {
        const QRectF rect(sighting.rect.x() * Eye::Width, sighting.rect.y() * Eye::Height,
                          sighting.rect.width() * Eye::Width, sighting.rect.height() * Eye::Height);
        PaintTarget(painter, rect, sighting.target, sighting.bFacing,
                    static_cast<double>(iMilliseconds) / 1000);
    }
}

void PaintText(QPainter& painter, const QRectF& rect, int iAlignment, const QString& text)
{
    // Measures the text itself, so that the dark box lies only behind the letters and not over the
    // whole rectangle.
    const QRectF letters = painter.boundingRect(rect, iAlignment, text);
    const double edge = letters.height() / 4;
    painter.fillRect(letters.adjusted(-edge, 0, edge, 0), QColor(0, 0, 0, 140)); // readable on a lamp too
    painter.setPen(QColor(246, 248, 250));
    painter.drawText(rect, iAlignment, text);
}

// Name, clock, voices and frame number, as the camera writes them into its picture.
void PaintCaptions(QPainter& painter, const Camera& camera, const QSize& size, std::int64_t iMilliseconds,
                   const QStringList& voices)
{
    const double margin = size.height() * 0.03;
    const QRectF rect = QRectF(QPointF(), size).adjusted(margin, margin * 0.8, -margin, -margin * 0.8);
    const QDateTime time = QDateTime::fromMSecsSinceEpoch(Scene::ClockOf(iMilliseconds));
    QFont font("DejaVu Sans");
    const int lines = camera.picture == PictureKind::Circular ? 48 : 24; // they keep to the black corners
    // A height of 1080 gives letters of 45 pixels, or 22 for a circular picture. The 9 keeps small
    // tiles readable.
    font.setPixelSize(std::max(size.height() / lines, 9));
    painter.setFont(font);
    PaintText(painter, rect, Qt::AlignLeft | Qt::AlignTop,
              QLocale::c().toString(time, "yyyy-MM-dd  HH:mm:ss"));
    // At most 80 percent of the width, which leaves room for the frame number in the other corner.
    const QString name = painter.fontMetrics().elidedText(QString::fromStdString(camera.strName),
                                                          Qt::ElideRight, int(rect.width() * 0.8));
    PaintText(painter, rect, Qt::AlignRight | Qt::AlignBottom, name);
    // One and a half lines lower, so the voices do not cover the clock.
    if (!voices.isEmpty())
        PaintText(painter, rect.translated(0, font.pixelSize() * 1.5), Qt::AlignLeft | Qt::AlignTop,
                  voices.join('\n'));
    font.setPixelSize(std::max(size.height() * 2 / 3 / lines, 8));
    painter.setFont(font);
    painter.setPen(QColor(246, 248, 250, 150));
    // Counts the frames since midnight by the clock shown above: at one o'clock it is 3,600,000 /
    // 40 = 90,000.
    painter.drawText(rect, Qt::AlignLeft | Qt::AlignBottom,
                     QString::number(time.time().msecsSinceStartOfDay() / FrameMilliseconds));
}

// A part of the whole picture, without captions:
// the target of the sighting where it was seen, the others around it.
QImage PaintPart(const Sighting& sighting, std::int64_t iMilliseconds, const View& view, const QRectF& part,
                 const QSize& size)
{
    Camera camera;
    Site::Instance().GetCamera(sighting.strCameraGuid, camera);
    std::vector<Sighting> sightings = Scene::At(sighting.strCameraGuid, iMilliseconds);
    // The target may be in the list at another position. It is taken out and added again as it was
    // sighted, which avoids showing it twice and, being last, puts it in front of the others.
    std::erase_if(sightings, [&](const Sighting& other) { return other.target.iId == sighting.target.iId; });
    sightings.push_back(sighting);

    QImage image(size, QImage::Format_RGB32);
    QPainter painter(&image);
    Show(painter, Visible(view, part), size);
    PaintPlace(painter, camera.place, ExtentOf(camera.place, camera.bPtz));
    PaintFixtures(painter, camera.place, Fittings::Instance().Levels(iMilliseconds), iMilliseconds);
    PaintTargets(painter, sightings, iMilliseconds);
    PaintOverlays(painter, camera, {});
    return image;
}

QByteArray Jpeg(const QImage& image)
{
    constexpr int quality = 88;
    QByteArray bytes;
    QBuffer buffer(&bytes);
    image.save(&buffer, "JPG", quality);
    return bytes;
}

// The part is in fractions of a plain picture; a wide one reaches beyond that on all sides.
QImage PaintThermal(const Camera& camera, std::int64_t iMilliseconds, const QSize& size, const QRectF& part,
                    const Overlays& overlays)
{
    QImage image(size, QImage::Format_RGB32);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    Show(painter, Visible({}, part), size);
    // The heat map is stretched over the whole plain picture, and the mapping set above picks the
    // part from it.
    painter.drawImage(QRectF(0, 0, Eye::Width, Eye::Height), HeatMap(camera, iMilliseconds).FalseColours());
    PaintOverlays(painter, camera, overlays);
    return image;
}

QImage PaintFlat(const Camera& camera, std::int64_t iMilliseconds, const QSize& size, const QRectF& part,
                 const Overlays& overlays)
{
    // A recording does not follow where the camera looks now; it shows the home view. A camera
    // without a unit does the same.
    const std::shared_ptr<PtzUnit> unit =
        overlays.bRecorded ? nullptr : Site::Instance().FindPtz(camera.strGuid);
    const View view = unit ? unit->GetView() : View{};

    QImage image = BackgroundOf(camera.strGuid)->Get(camera, view, part, size);
    {
        QPainter painter(&image);
        Show(painter, Visible(view, part), size);
        // The levels of the fittings are live too, so a recording gets the default ones.
        PaintFixtures(painter, camera.place,
                      overlays.bRecorded ? FixtureLevels() : Fittings::Instance().Levels(iMilliseconds),
                      iMilliseconds);
        PaintTargets(painter, Scene::At(camera.strGuid, iMilliseconds), iMilliseconds);
        PaintOverlays(painter, camera, overlays);
    }
    // Works on the finished image and not through a painter, which is why the one above has ended
    // by now.
    if (unit)
        PaintHousing(image, *unit, iMilliseconds);
    return image;
}

// What of the part reaches over the right edge comes from the left one.
QImage PaintWide(const Camera& camera, std::int64_t iMilliseconds, const QSize& size, const QRectF& part,
                 const Overlays& overlays)
{
    const QRectF extent = ExtentOf(camera.place, true);
    // Applied from left to right: fractions of the wide picture become points of the place, then
    // fractions of a plain picture. If the extent reaches from -0.5 to 1.5 plain widths, 0 becomes
    // -0.5 and 0.25 becomes 0.
    const QTransform toPlain = QTransform::fromScale(extent.width(), extent.height()) *
                               QTransform::fromTranslate(extent.x(), extent.y()) *
                               QTransform::fromScale(1 / Eye::Width, 1 / Eye::Height);
    QImage image = PaintFlat(camera, iMilliseconds, size, toPlain.mapRect(part), overlays);
    // The column at which the right edge of the panorama falls. A part from 0.8 with a width of
    // 0.4 in 1000 pixels gives 0.2 / 0.4 * 1000 = 500; without an overhang the seam is at or past
    // the last column.
    const int seam = qRound((1 - part.x()) / part.width() * size.width());
    if (seam < size.width()) {
        // The same part one whole turn to the left, in the same size, so its columns match: in the
        // example it begins at -0.2, and column 500 shows the left edge. Only the columns from the
        // seam on are copied.
        const QImage beyond =
            PaintFlat(camera, iMilliseconds, size, toPlain.mapRect(part.translated(-1, 0)), overlays);
        QPainter(&image).drawImage(seam, 0, beyond, seam, 0);
    }
    return image;
}

// Each tile carries its own camera's captions.
QImage PaintMosaic(const Camera& camera, std::int64_t iMilliseconds, const QSize& size, const QRectF& part,
                   bool bRecorded)
{
    const QTransform toPixels =
        QTransform::fromTranslate(-part.x(), -part.y()) *
        QTransform::fromScale(size.width() / part.width(), size.height() / part.height());
    QImage image(size, QImage::Format_RGB32);
    // The memory of a new image is not cleared, and the tiles need not cover all of it.
    image.fill(Qt::black);
    QPainter painter(&image);
    for (const MosaicTile& tile : MosaicTiles(camera.strGuid)) {
        const QRectF seen = tile.rect & part;
        const QRect pixels = toPixels.mapRect(seen).toRect();
        if (pixels.isEmpty())
            continue;
        // The visible piece in fractions of its own tile. Of a tile from 0.5 to 1 of which 0.75 to
        // 1 is seen, this gives 0.5 to 1.
        const QRectF ofTile = QTransform::fromScale(1 / tile.rect.width(), 1 / tile.rect.height())
                                  .mapRect(seen.translated(-tile.rect.topLeft()));
        // Each tile is painted in its final size and never scaled, so its captions stay sharp.
        // Only the mark for a recording is passed on; the other overlays keep their defaults.
        painter.drawImage(pixels.topLeft(), PaintCamera(tile.strCameraGuid, iMilliseconds, pixels.size(),
                                                        ofTile, {.bRecorded = bRecorded}));
    }
    painter.end();
    return image;
}

} // namespace

QImage PaintCamera(const std::string& strCameraGuid, std::int64_t iMilliseconds, const QSize& size,
                   const QRectF& part, const Overlays& overlays)
{
    Camera camera;
    if (!Site::Instance().GetCamera(strCameraGuid, camera)) {
        // The guid may belong to an element that is no camera itself. It then shows the picture of
        // the camera it belongs to, under its own name.
        if (const auto pTask = Elements::Instance().Find(strCameraGuid)) {
            Site::Instance().GetCamera(Elements::Instance().CameraOf(strCameraGuid), camera);
            camera.strName = pTask->GetDisplayName();
        }
    }
    QImage image;
    switch (camera.picture) {
    case PictureKind::Plain:
        image = PaintFlat(camera, iMilliseconds, size, part, overlays);
        break;
    case PictureKind::Wide:
        image = PaintWide(camera, iMilliseconds, size, part, overlays);
        break;
    case PictureKind::Circular:
        image = PaintCircle(camera, iMilliseconds, size, part);
        break;
    case PictureKind::Thermal:
        image = PaintThermal(camera, iMilliseconds, size, part, overlays);
        break;
    case PictureKind::Mosaic:
        // Returns before the captions, which the tiles already have.
        return PaintMosaic(camera, iMilliseconds, size, part, overlays.bRecorded);
    }
    QPainter painter(&image);
    // Voices are those of the present moment and have no place in a recording.
    PaintCaptions(painter, camera, size, iMilliseconds,
                  overlays.bRecorded ? QStringList() : Voices::Captions(camera));
    return image;
}

QByteArray SceneJpeg(const Sighting& sighting, std::int64_t iMilliseconds, const View& view)
{
    return Jpeg(PaintPart(sighting, iMilliseconds, view, {0, 0, 1, 1}, {1920, 1080}));
}

QByteArray TargetJpeg(const Sighting& sighting, std::int64_t iMilliseconds)
{
    constexpr QSize size(400, 480);
    constexpr double ratio = 400.0 / 480;
    const QRectF& rect = sighting.rect;
    // Of a person the face and the shoulders, of a car all of it; in the shape of a portrait in both cases.
    const bool person = sighting.target.kind == TargetKind::Person;
    const double width = rect.width() * (person ? 0.72 : 1.12);
    // Width and height are fractions of different lengths, so the shape has to be worked out in
    // points. In a place of 1600 by 900, a width of 0.072 is 115.2 points; divided by the ratio
    // that is 138.24 points, or 0.1536 of the height.
    const double height = width * Eye::Width / Eye::Height / ratio;
    // A person's part begins a little above the head and is cut off below the shoulders by its
    // height; a car sits in the middle.
    const double top = person ? rect.top() - height * 0.06 : rect.center().y() - height / 2;
    return Jpeg(
        PaintPart(sighting, iMilliseconds, {}, {rect.center().x() - width / 2, top, width, height}, size));
}

QByteArray PortraitJpeg(const Target& target)
{
    const QSize size(360, 480);
    QImage image(size, QImage::Format_RGB32);
    QPainter painter(&image);
    QLinearGradient wall(0, 0, 0, size.height());
    wall.setColorAt(0, QColor(198, 208, 218));
    wall.setColorAt(1, QColor(150, 164, 178));
    painter.fillRect(image.rect(), wall);
    // The figure is much larger than the picture: 1728 high and about 657 wide. It begins 57.6
    // below the top, so only its upper 422 points, about a quarter, are seen, and the sides are
    // cut off evenly.
    const double height = size.height() * 3.6; // head and shoulders of the whole figure
    const double width = height * 0.38;
    PaintPerson(painter, QRectF((size.width() - width) / 2, size.height() * 0.12, width, height), target,
                true, 0);
    painter.end();
    return Jpeg(image);
}

} // namespace host

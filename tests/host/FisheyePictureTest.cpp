// The optics of the fisheye views, and how a view moves by itself.

#include "orbiscope/Projection.h"
#include "orbiscope/ViewMotion.h"
#include "site/picture/FisheyeLens.h"
#include "support/TestMain.h"

#include <QtGui/QPainter>

using namespace orbiscope;
using host::PixelMap;

// The first test goes the whole way: a flat wall is bent into a fisheye circle and a view is then
// straightened out of it. The others take the parts one by one: the pixel map, the layouts and the
// motion.
class FisheyePictureTest : public QObject
{
    Q_OBJECT

private slots:
    void AnEdgeIsBentInTheCircleAndStraightInAView();
    void EmptyPicturesAndWildNumbersDoNoHarm();
    void LayoutsShareTheirRoomWithoutGapOrOverlap();
    void AScanTurnsBackAtAWallAndGoesRoundBelowACeiling();
    void ACruiseStaysAtEachPointAndEndsAtAnEmptyOne();
};

namespace {

// How far the upper edge of what is bright lies from the straight line between its ends, in pixels.
int Sag(const QImage& picture)
{
    // Goes down one column to the first bright pixel. A column that is dark throughout gives the
    // height of the picture.
    const auto edge = [&](double dShare) {
        int y = 0;
        while (y < picture.height() && qGray(picture.pixel(int(picture.width() * dShare), y)) < 128)
            ++y;
        return y;
    };
    // On a straight edge, even a tilted one, the middle lies halfway between the quarter points:
    // 100 and 120 with 110 between them give 0, while 95 between them gives 15.
    return std::abs(edge(0.5) - (edge(0.25) + edge(0.75)) / 2);
}

} // namespace

void FisheyePictureTest::AnEdgeIsBentInTheCircleAndStraightInAView()
{
    QImage wall(800, 800, QImage::Format_RGB32);
    wall.fill(Qt::white);
    // The edge lies at row 340, above the middle at 400, because a line through the centre stays
    // straight even in a fisheye picture. The painter ends with the statement, before the wall is
    // used.
    QPainter(&wall).fillRect(0, 0, 800, 340, Qt::black);
    const QImage circle =
        PixelMap({600, 600}, wall.size(), PixelMap::Outside::Edge, [](const QPointF& point) {
            // Dividing by z puts the ray on a flat wall in front of the lens. Where x equals z,
            // the point lies an eighth of the wall's width from its middle. The lower bound keeps
            // rays to the side or behind from dividing by zero or changing sides.
            const host::Ray ray = host::RayOfPoint(point);
            return QPointF(0.5, 0.5) + QPointF(ray.x, ray.y) / 8 / std::max(ray.z, 0.01);
        }).Apply(wall);
    // Without a clear bend here, the straight edge in the views would prove nothing.
    QVERIFY(Sag(circle) > 10);

    const QSize size(400, 400);
    for (const WndCtrlParam position : {WndCtrlParam{0, -20, 1}, {30, -25, 1.5}}) {
        const Projection projection{ViewKind::Ptz, MountType::Wall, position};
        const QImage view =
            PixelMap(size, circle.size(), PixelMap::Outside::BlackOfCircle, projection.LookupFor(size))
                .Apply(circle);
        // A view that is all dark or all bright would have no sag either, so first make sure that
        // the edge crosses it.
        QVERIFY(qGray(view.pixel(200, 0)) == 0 && qGray(view.pixel(200, 399)) == 255);
        // One pixel is allowed because the edge is measured in whole rows.
        QVERIFY(Sag(view) <= 1);
    }
}

void FisheyePictureTest::EmptyPicturesAndWildNumbersDoNoHarm()
{
    const QImage source(4, 4, QImage::Format_RGB32);
    const auto same = [](const QPointF& point) { return point; };
    // A target without any size gives a null picture.
    QVERIFY(PixelMap({0, 0}, source.size(), PixelMap::Outside::Edge, same).Apply(source).isNull());
    // The map was made for a source of 8 by 8 pixels. Applied to one of 4 by 4 it would read
    // outside, so the answer is a null picture.
    QVERIFY(PixelMap({9, 9}, {8, 8}, PixelMap::Outside::Edge, same).Apply(source).isNull());
    // Numbers this large do not fit an int, and a NaN fails every ordering test, so neither may
    // reach a pixel index unchecked.
    for (const double dWild : {-1e30, 1e30, qQNaN()})
        QCOMPARE(PixelMap({9, 9}, source.size(), PixelMap::Outside::Edge,
                          [=](const QPointF&) { return QPointF(dWild, dWild); })
                     .Apply(source)
                     .size(),
                 QSize(9, 9));
    // One infinite value resets the whole position: the zoom of 2 goes back to 1 as well.
    QVERIFY(Bounded({float(qInf()), 0, 2}, MountType::Ceiling) == WndCtrlParam(0, 0, 1));
}

void FisheyePictureTest::LayoutsShareTheirRoomWithoutGapOrOverlap()
{
    // Neither side can be divided by two, three or four, so a layout that rounds each share on its
    // own would leave a gap or an overlap.
    const QRect room(0, 0, 641, 479);
    for (const Layout& layout : Layouts()) {
        QVERIFY(layout.ViewCount() <= MostViews);
        QRegion covered;
        for (int i = 0; i < layout.ViewCount(); ++i) {
            QVERIFY(!covered.intersects(layout.Place(i, room)));
            covered += layout.Place(i, room);
        }
        // Equality also rules out a view that reaches beyond the room.
        QCOMPARE(covered, QRegion(room));
    }
}

void FisheyePictureTest::AScanTurnsBackAtAWallAndGoesRoundBelowACeiling()
{
    for (const auto& [mount, fPan] : {std::pair(MountType::Wall, 30.F), {MountType::Ceiling, 115.F}}) {
        // Two seconds at 30 degrees from 55 make 115. Below a ceiling the scan arrives there; on a
        // wall it has turned on the way and is back at 30.
        ViewMotion motion(mount, {55, 0, 1});
        motion.Scan(10); // 30 degrees a second
        motion.Advance(1);
        motion.Advance(1);
        QCOMPARE(motion.Position().fPan, fPan);
        // A step by hand ends the scan on either mount.
        motion.Step(PTZCtrlCmd::Up, 1);
        QVERIFY(!motion.IsScanning());
    }
}

void FisheyePictureTest::ACruiseStaysAtEachPointAndEndsAtAnEmptyOne()
{
    ViewMotion motion(MountType::Wall, {0, 0, 1});
    // A cruise whose first point is empty has nowhere to go and is refused.
    QVERIFY(!motion.Cruise({{}, {10, 0, 1, 1, 20}}));
    // The fourth number of a point is its stay, the fifth the speed towards it. The empty third
    // point ends the list, so the point at 50 is never visited.
    QVERIFY(motion.Cruise({{20, 0, 1, 2, 10}, {-10, 0, 1, 1, 30}, {}, {50, 0, 1, 1, 100}}));
    QList<float> pans;
    for (int i = 0; i < 6; ++i) {
        motion.Advance(1);
        pans << motion.Position().fPan;
    }
    // At speed 10 the view reaches 20 in the second step and stays for two, counting the arrival.
    // At speed 30 it is at -10 in one step and stays for one. Then it sets out for the first point
    // again at 10 a step: 0, 10.
    QCOMPARE(pans, QList<float>({10, 20, 20, -10, 0, 10}));
}

TEST_MAIN(FisheyePictureTest)
#include "FisheyePictureTest.moc"

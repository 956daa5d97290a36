// The pictures of an alarm: cut to the target, whatever the device says that the target is.

#include "Trailmark/ui/ShowCard/CapturePicture.h"
#include "Trailmark/model/CaptureKind.h"
#include "Trailmark/ui/ShowCard/ShowCard.h"
#include "support/TestMain.h"

#include <QtGui/QPainter>

#include <limits>

using namespace Trailmark;

// Covers the path of an alarm picture: the target as fractions of the picture, the pixels it
// stands for, and the decoded, scaled cut. Qt runs a function once for each row of its namesake
// ending in _data.
class CapturePictureTest : public QObject
{
    Q_OBJECT

private slots:
    void TargetInPixels_data();
    void TargetInPixels();
    void OnlyTheTargetIsDecoded();
    void BytesThatAreNoPicture();
    void PicturesThatWouldDoHarm();
    void APictureNeedsBytes();
    void SimilarityAsPercentage_data();
    void SimilarityAsPercentage();
};

void CapturePictureTest::TargetInPixels_data()
{
    constexpr double nan = std::numeric_limits<double>::quiet_NaN();
    QTest::addColumn<QRectF>("rect");
    QTest::addColumn<QRect>("pixels");
    const QRect whole(0, 0, 1920, 1080);
    // Fractions of 1920 by 1080: 0.25 * 1920 = 480, 0.1 * 1080 = 108, 0.5 * 1920 = 960 and 0.8 *
    // 1080 = 864.
    QTest::newRow("inside") << QRectF(0.25, 0.1, 0.5, 0.8) << QRect(480, 108, 960, 864);
    QTest::newRow("whole") << QRectF(0, 0, 1, 1) << whole;
    // 0.999 * 1080 is 1078.92, and the part of a pixel is dropped, not rounded up.
    QTest::newRow("a little less") << QRectF(0, 0, 1, 0.999) << QRect(0, 0, 1920, 1078);
    // From 1440 a width of 960 would end at 2400, so 480 remain; the height is cut from 1080 to
    // 540 in the same way.
    QTest::newRow("beyond the edge") << QRectF(0.75, 0.5, 0.5, 1) << QRect(1440, 540, 480, 540);
    // From here on the target leaves no usable area, and the whole picture is expected instead of
    // an empty cut. The last row also has values far outside the range of int.
    QTest::newRow("outside") << QRectF(2, 2, 1, 1) << whole;
    QTest::newRow("empty") << QRectF(0.5, 0.5, 0, 0) << whole;
    QTest::newRow("no number") << QRectF(nan, nan, nan, nan) << whole;
    QTest::newRow("huge") << QRectF(-1e300, 0, 1e300, 1) << whole;
}

void CapturePictureTest::TargetInPixels()
{
    QFETCH(QRectF, rect);
    QFETCH(QRect, pixels);
    const protocol::PictureRect target(rect.x(), rect.y(), rect.width(), rect.height());
    QCOMPARE(PixelRect(target, {1920, 1080}), pixels);
}

void CapturePictureTest::OnlyTheTargetIsDecoded()
{
    QImage scene(1920, 1080, QImage::Format_RGB32);
    scene.fill(Qt::blue);
    // Red covers just the target that is decoded below, so blue in the cut means wrong edges. The
    // painter is a temporary and ends with this statement, before the scene is saved.
    QPainter(&scene).fillRect(480, 108, 960, 864, Qt::red);
    for (const char* format : {"PNG", "JPG", "BMP"}) {
        QByteArray bytes;
        QBuffer buffer(&bytes);
        buffer.open(QIODevice::WriteOnly);
        QVERIFY(scene.save(&buffer, format, 95));
        const QImage cut =
            DecodePicture(bytes.toStdString(), {0.25, 0.1, 0.5, 0.8}, {260, 436}, Qt::IgnoreAspectRatio);
        QCOMPARE(cut.size(), QSize(260, 436));
        // The points near the edges keep 3 pixels away from them, and the colours have some
        // tolerance, because JPEG and scaling both blend neighbouring pixels.
        for (const QPoint& point : {QPoint(3, 3), QPoint(256, 3), QPoint(130, 218), QPoint(256, 432)}) {
            const QColor color = cut.pixelColor(point);
            QVERIFY2(color.red() > 240 && color.blue() < 15, format);
        }
        const QImage fitted =
            DecodePicture(bytes.toStdString(), {0, 0, 1, 1}, {260, 436}, Qt::KeepAspectRatio);
        // The width is the tighter limit: 260 * 1080 / 1920 = 146.25, hence 146 rows.
        QCOMPARE(fitted.size(), QSize(260, 146));
    }
}

void CapturePictureTest::BytesThatAreNoPicture()
{
    // The last one starts with the signature of a BMP file but ends within its header.
    for (const std::string& bytes : {std::string(), std::string("no picture"), std::string("BM12")})
        QVERIFY(DecodePicture(bytes, {0, 0, 1, 1}, {260, 436}, Qt::IgnoreAspectRatio).isNull());
}

void CapturePictureTest::PicturesThatWouldDoHarm()
{
    // One bit per pixel keeps about twelve million pixels down to some 1.5 MB here. The same
    // picture is accepted as JPEG and refused as PNG, so its size alone does not decide.
    QImage huge(4001, 3000, QImage::Format_Mono);
    huge.fill(0);
    QBuffer png, jpeg;
    QVERIFY(huge.save(&png, "PNG") && huge.save(&jpeg, "JPG"));
    const std::string quick = jpeg.data().toStdString(); // it is read in a fraction of the time
    QVERIFY(!DecodePicture(quick, {0, 0, 1, 1}, {260, 436}, Qt::IgnoreAspectRatio).isNull());
    // Well-formed SVG, so the refusal is for the kind of document and not for damage.
    const std::string document =
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9"/></svg>)";
    for (const std::string& bytes : {png.data().toStdString(), document})
        QVERIFY(DecodePicture(bytes, {0, 0, 1, 1}, {260, 436}, Qt::IgnoreAspectRatio).isNull());
}

void CapturePictureTest::APictureNeedsBytes()
{
    protocol::AlarmPictureInfo picture(nullptr);
    QVERIFY(!HasPicture(picture));
    picture.picBinary->bytes = std::string("x");
    QVERIFY(HasPicture(picture));
    const protocol::AlarmPictureInfo taker = std::move(picture);
    QVERIFY(HasPicture(taker));
    // A missing picBinary has to count as no picture, just like one without bytes at the start.
    picture.picBinary.reset();
    QVERIFY(!HasPicture(picture));
}

void CapturePictureTest::SimilarityAsPercentage_data()
{
    QTest::addColumn<double>("similarity");
    QTest::addColumn<int>("percentage");
    // 87.5 and 12.5 are exact in binary, so these two rows show that halves go up; rounding to
    // even would give 12 for the second.
    QTest::newRow("rounded up") << 0.875 << 88;
    QTest::newRow("small") << 0.125 << 13;
    QTest::newRow("full") << 1.0 << 100;
    // Not taken for a percentage that is ready to use: anything above 1 ends at 100.
    QTest::newRow("above") << 87.5 << 100;
    QTest::newRow("below") << -1.0 << 0;
    QTest::newRow("no number") << std::numeric_limits<double>::quiet_NaN() << 0;
}

void CapturePictureTest::SimilarityAsPercentage()
{
    QFETCH(double, similarity);
    QTEST(Percentage(similarity), "percentage");
}

TEST_MAIN(CapturePictureTest)
#include "CapturePictureTest.moc"

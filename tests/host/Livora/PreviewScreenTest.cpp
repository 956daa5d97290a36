// The picture surface on a real screen: it shows although Qt's own painting is off, lies below raised
// neighbours, and lets the mouse through.

#include "support/TestMain.h"

#include <Avlume/VideoSurface.h>
#include <Livora/Livora.h>
#include <site/DemoSite.h>
#include <site/Site.h>

#include <QtGui/QGuiApplication>
#include <QtGui/QMouseEvent>
#include <QtGui/QScreen>
#include <QtWidgets/QLabel>
#include <QtWidgets/QWidget>

namespace {

// Remembers where the pointer last moved, as proof that mouse events pass through the picture to
// the widget beneath it. It starts at a place that the test does not expect.
class Surface : public QWidget
{
public:
    using QWidget::QWidget;
    void mouseMoveEvent(QMouseEvent* pEvent) override { pointer = pEvent->pos(); }
    QPoint pointer{-1, -1};
};

// Reads one pixel from the screen itself, so it sees what the window system shows, including what
// Qt did not paint.
QColor OnScreen(const QWidget& widget, const QPoint& point)
{
    const QPoint global = widget.mapToGlobal(point);
    return QGuiApplication::primaryScreen()
        ->grabWindow(0, global.x(), global.y(), 1, 1)
        .toImage()
        .pixelColor(0, 0);
}

// Adds up the differences of the three channels. The tests allow less than 12, so colours that are
// off by 3, 4 and 4 still match.
int Distance(const QColor& a, const QColor& b)
{
    return std::abs(a.red() - b.red()) + std::abs(a.green() - b.green()) + std::abs(a.blue() - b.blue());
}

} // namespace

class PreviewScreenTest : public QObject
{
    Q_OBJECT

private slots:
    void surface()
    {
        host::BuildDemoSite();
        const auto camera = host::Site::Instance().FindCamera("cam-staff");
        QWidget window;
        window.setGeometry(100, 100, 640, 360);
        Surface video(&window);
        video.setGeometry(0, 0, 640, 360);
        QLabel title("title", &window);
        title.setGeometry(0, 0, 200, 40);
        title.setAutoFillBackground(true);
        title.setPalette(QColor(10, 200, 10));
        // Asking for the handle makes the label a native window, so that raise() can put it above
        // the picture in the window system too.
        title.winId();
        window.show();
        QVERIFY(QTest::qWaitForWindowExposed(&window));

        Livora::CPreviewICamera preview;
        preview.SetParam(camera.get());
        QVERIFY(preview.StartPreview(video.winId(), 0, 0, false));
        // From here on Qt no longer paints the widget, so whatever shows there comes from the
        // preview.
        video.setUpdatesEnabled(false);
        title.raise();

        // Lies outside the title, which covers only the top left 200 by 40.
        const QPoint wall(600, 100);
        // The frame is null until the first picture arrives, so this is tested before a pixel is
        // read.
        QTRY_VERIFY(!preview.LastFrame().isNull() &&
                    Distance(OnScreen(video, wall), preview.LastFrame().pixelColor(wall)) < 12);
        QTRY_VERIFY(Distance(OnScreen(title, {190, 5}), QColor(10, 200, 10)) < 12);

        // The screen itself chooses who hears of the pointer.
        video.setMouseTracking(true);
        QCursor::setPos(video.mapToGlobal({290, 190}));
        // Two different places, so the pointer really moves even if it already was at one of them.
        QCursor::setPos(video.mapToGlobal({300, 200}));
        QTRY_COMPARE(video.pointer, QPoint(300, 200));

        QVERIFY(!Avlume::VideoSurface::AreAllBlank());
        window.resize(800, 450);
        video.resize(800, 450);
        // No events are handled between the resize and this check, so the surface must know at
        // once that it is empty. It fills again with a frame of the new size.
        QVERIFY(Avlume::VideoSurface::AreAllBlank()); // the screen has emptied it
        QTRY_COMPARE(preview.LastFrame().size(), QSize(800, 450));
        QTRY_VERIFY(!Avlume::VideoSurface::AreAllBlank());
        preview.StopPreview();
        video.setUpdatesEnabled(true);
        // Once the preview has stopped and Qt paints again, the plain background must return and
        // no last picture may stay behind.
        QTRY_COMPARE(OnScreen(video, wall), video.palette().window().color());
    }

    // Nothing is drawn for a picture that nobody sees; it comes back as it is now, not as it was.
    void hiddenPicture()
    {
        host::BuildDemoSite();
        const auto camera = host::Site::Instance().FindCamera("cam-staff");
        QWidget window;
        window.setGeometry(100, 100, 640, 360);
        QWidget page(&window);
        page.resize(640, 360);
        QWidget video(&page);
        video.resize(640, 360);
        window.show();
        QVERIFY(QTest::qWaitForWindowExposed(&window));
        Livora::CPreviewICamera preview;
        preview.SetParam(camera.get());
        QVERIFY(preview.StartPreview(video.winId(), 0, 0, false));
        video.setUpdatesEnabled(false);
        const QPoint wall(600, 100);
        QTRY_VERIFY(!preview.LastFrame().isNull() &&
                    Distance(OnScreen(video, wall), preview.LastFrame().pixelColor(wall)) < 12);
        // The old colour at this point, by which the loop below recognises an outdated picture.
        const QColor before = OnScreen(video, wall);

        page.hide();
        Avlume::Sharp box;
        box.iType = Avlume::Sharp::RECTANGLE;
        box.byFlag = 1;
        box.uColor = 0x00FF00;
        // The box encloses the point at 600, 100, so a picture drawn after this change is green
        // there.
        box.vecPoints = {{500, 50}, {640, 200}};
        preview.SetRegion({box}, 0);
        // Two frames 200 ms apart are equal only if nothing new was drawn in between, or nothing
        // that differs.
        const auto rests = [&] {
            const QImage last = preview.LastFrame();
            QTest::qWait(200);
            return preview.LastFrame() == last;
        };
        QTRY_VERIFY(rests()); // a frame may be under way

        constexpr int LONGEST_WAIT_MS = 120; // for the next picture; then the surface shows the old one
        QElapsedTimer sinceShown;
        sinceShown.start();
        page.show();
        QColor seen;
        // Samples the screen until the new green shows. The old colour 40 ms after show() fails
        // the test, while at 150 ms it is accepted and the loop goes on.
        do {
            // The loop never returns to the event loop, so showing the page and delivering new
            // pictures depend on this call.
            QCoreApplication::processEvents();
            seen = OnScreen(video, wall);
            QVERIFY(seen != before || sinceShown.hasExpired(LONGEST_WAIT_MS));
        } while (seen != QColor(0, 255, 0));
    }
};

TEST_MAIN(PreviewScreenTest)
#include "PreviewScreenTest.moc"

// The contract of live previews:
// what is true when a call returns, what is told afterwards, and what never comes after an end.

#include "Watcher.h"
#include "support/Host.h"
#include "support/TestMain.h"

#include <Avlume/Avlume.h>
#include <Avlume/VideoReader.h>
#include <Fundra/Error.h>
#include <site/DemoSite.h>

#include <QtCore/QTemporaryDir>
#include <QtWidgets/QWidget>

namespace {

// Members are destroyed in reverse order, so preview goes first, while the watcher it reports to,
// the widget it draws in and the camera it was given still exist. Keep preview as the last member.
struct Cell
{
    // SetParam takes a bare pointer, so the camera member holds the shared pointer for as long as
    // the cell lives. The observer is registered before any start, so that the first notifications
    // are caught too.
    explicit Cell(const std::string& strCamera) : camera(Site().FindCamera(strCamera))
    {
        widget.resize(320, 180);
        widget.show();
        preview.SetParam(camera.get());
        preview.RegisterObserver(&watcher);
    }

    // Asks for stream type 2. streamFollowsTheSize passes 100 in the same place to leave the
    // choice of the stream to the preview.
    bool Start() { return preview.StartPreview(widget.winId(), 2, 0, false); }

    const std::shared_ptr<kestro::ICamera> camera;
    QWidget widget;
    Watcher watcher;
    Livora::CPreviewICamera preview;
};

} // namespace

class PreviewTest : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls this before each test function and before each row of a data-driven one, so
    // the site is built again even between the rows of endsWait.
    void init() { host::BuildDemoSite(); }

    void startAndStop()
    {
        Cell cell("cam-lobby");
        QVERIFY(cell.Start());
        QVERIFY(cell.preview.IsPreview());
        // The notifications come from another thread, so the list is polled until it is complete.
        // Kinds leaves out STATISTICS, so the exact list does not depend on how many seconds have
        // passed.
        QTRY_COMPARE(cell.watcher.Kinds(), QVector<int>({6, 9, 0, 13}));
        QTRY_VERIFY(cell.watcher.Last(CPreviewObserver::STATISTICS).struStream.iByteRate > 0);
        QTRY_COMPARE(cell.preview.LastFrame().size(), QSize(320, 180));

        cell.preview.StopPreview();
        QVERIFY(!cell.preview.IsPreview());
        // Compared without polling: when StopPreview returns, the closing 1 must already be in the
        // list, directly after the 13.
        QCOMPARE(cell.watcher.Kinds(), QVector<int>({6, 9, 0, 13, 1}));
        QVERIFY(cell.watcher.OnlyOwnThread());
        QCOMPARE(cell.watcher.Last(CPreviewObserver::STARTED).strGuid, std::string("cam-lobby"));
    }

    void refusedStart()
    {
        Cell cell("cam-lobby");
        // Makes the next start of this camera fail with module 50 and code 23. The second start
        // below succeeds with nothing undone in between, so the refusal is used up by one call.
        Site().Refuse("StartPreview", "cam-lobby", 50, 23);
        QVERIFY(!cell.Start());
        QVERIFY(!cell.preview.IsPreview());
        QCOMPARE(Fundra::Error::GetLastError(), (Fundra::Error::ErrorCode{50, 23}));
        // A failed start must leave the camera in place and tell the observer nothing, so that the
        // caller can simply start again.
        QCOMPARE(cell.preview.GetPreviewCamera(), cell.camera.get());
        QVERIFY(cell.watcher.Kinds().isEmpty());
        QVERIFY(cell.Start());
    }

    // Each way to end something waits for the callback that runs in that moment.
    void endsWait_data()
    {
        QTest::addColumn<int>("way");
        QTest::newRow("stop") << 0;
        QTest::newRow("unregister") << 1;
        QTest::newRow("delete") << 2;
    }
    void endsWait()
    {
        QFETCH(int, way);
        // Held by a pointer so that the third way can destroy the whole cell while a callback is
        // running.
        auto cell = std::make_unique<Cell>("cam-lobby");
        std::atomic<int> inside = 0;
        cell->watcher.during = [&](const CPreviewObserver::Param&) {
            ++inside;
            QThread::msleep(150);
            --inside;
        };
        QVERIFY(cell->Start());
        // Goes on only when the reporting thread is inside the callback. From here it stays there
        // for up to 150 ms, so the ending call meets a running one.
        QTRY_COMPARE(inside.load(), 1);
        if (way == 0)
            cell->preview.StopPreview();
        else if (way == 1)
            cell->preview.AsyncUnregisterObserver(&cell->watcher);
        else
            cell.reset();
        // Read directly after the call: 0 means that the call waited for the callback to leave.
        QCOMPARE(inside.load(), 0);
        // A notification that began during these 100 ms would still be in its 150 ms sleep at the
        // next check and be counted there as 1.
        QTest::qWait(100);
        QCOMPARE(inside.load(), 0);
    }

    // While it is chosen automatically, and nothing records it.
    void streamFollowsTheSize()
    {
        Cell cell("cam-lobby");
        std::atomic<int> seconds = 0;
        cell.watcher.during = [&](const CPreviewObserver::Param& param) {
            seconds += param.iKind == CPreviewObserver::STATISTICS;
        };
        // STATISTICS come once a second. The first one counted may follow right after the resize,
        // but the second shows that about a second has gone by in which the stream could have
        // changed.
        const auto resizeAndWait = [&](int iWidth, int iHeight) {
            cell.widget.resize(iWidth, iHeight);
            seconds = 0;
            return testsupport::Eventually([&] { return seconds >= 2; });
        };
        QVERIFY(cell.preview.StartPreview(cell.widget.winId(), 100, 0, false));
        QCOMPARE(cell.preview.GetLastStreamTypeOfRealStream(), 2);
        // The width tells which stream really arrives: type 2 is 960 wide here, type 0 is 1920
        // wide.
        QTRY_COMPARE(cell.watcher.Last(CPreviewObserver::PICTURE_SIZE_KNOWN).struStream.iWidth, 960);
        cell.widget.resize(1366, 768);
        QVERIFY(cell.preview.StartRecord()); // at once, and yet as large as the picture
        QCOMPARE(cell.preview.GetLastStreamTypeOfRealStream(), 0);
        QTRY_COMPARE(cell.watcher.Last(CPreviewObserver::PICTURE_SIZE_KNOWN).struStream.iWidth, 1920);
        // Back at the small size the stream must stay at type 0, since a change would alter the
        // picture in the middle of the recording.
        QVERIFY(resizeAndWait(320, 180));
        QCOMPARE(cell.preview.GetLastStreamTypeOfRealStream(), 0);
        QVERIFY(cell.preview.StopRecord());
        // With the recording over, the size counts again: type 2 returns without another resize.
        QTRY_COMPARE(cell.preview.GetLastStreamTypeOfRealStream(), 2);

        // With the automatic change switched off for the camera, the growth to 1366 x 768 that led
        // to type 0 before has no effect.
        QVERIFY(cell.camera->SetAutoStreamChange(false));
        QVERIFY(resizeAndWait(1366, 768));
        QCOMPARE(cell.preview.GetLastStreamTypeOfRealStream(), 2);
        // seconds is declared after cell and so goes out of scope first, while the watcher still
        // refers to it. The stop makes sure that no callback touches it any more.
        cell.preview.StopPreview();
    }

    // The stop runs on the reporting thread itself. Waiting for the running callback, as endsWait
    // demands of other threads, would here mean waiting for itself, so the call has to return from
    // within the callback.
    void stopFromInsideANotification()
    {
        Cell cell("cam-lobby");
        cell.watcher.during = [&cell](const CPreviewObserver::Param& param) {
            if (param.iKind == CPreviewObserver::PLAYING)
                cell.preview.StopPreview();
        };
        QVERIFY(cell.Start());
        QTRY_VERIFY(cell.watcher.Kinds().contains(1));
        QTest::qWait(100);
        QVERIFY(!cell.preview.IsPreview());
        // Last gives iKind -1 when no such notice was noted, so this proves that no STATISTICS
        // followed the stop.
        QCOMPARE(cell.watcher.Last(CPreviewObserver::STATISTICS).iKind, -1);
    }

    void drawCallbackEndsOnRequest()
    {
        // Declared before cell, so that it outlives the preview that draws into it through pUser.
        struct Counter
        {
            std::atomic<int> calls = 0;
            std::atomic<bool> inside = false;
        } counter;
        Cell cell("cam-lobby");
        // The lambda captures nothing, because it has to convert to a plain function pointer. Its
        // state travels through pUser instead.
        cell.preview.RegisterDrawFun(
            [](long, HDC hDC, void* pUser) {
                auto* const counter = static_cast<Counter*>(pUser);
                counter->inside = true;
                // Left 10, top 20, right 30, bottom 40: the pixel (20, 30) read below lies in the
                // middle.
                const RECT rect{10, 20, 30, 40};
                // A COLORREF keeps red in its lowest byte, so 0x0000FF is the red that LastFrame
                // returns as QColor(255, 0, 0).
                FillRect(hDC, &rect, CreateSolidBrush(0x0000FF));
                // Stretches each call, so that taking the function away is likely to meet one that
                // is still running.
                QThread::msleep(20);
                ++counter->calls;
                counter->inside = false;
            },
            &counter);
        QVERIFY(cell.Start());
        QTRY_VERIFY(counter.calls > 2);
        QCOMPARE(cell.preview.LastFrame().pixelColor(20, 30), QColor(255, 0, 0));
        // After this returns, no call may be running or begin, as the caller may then destroy what
        // pUser points to. Hence inside is read at once and the count must stand still.
        cell.preview.RegisterDrawFun(nullptr, nullptr);
        QVERIFY(!counter.inside);
        const int calls = counter.calls;
        QTest::qWait(100);
        QCOMPARE(counter.calls.load(), calls);
    }

    void zoomedPartAndShapes()
    {
        Cell cell("cam-store"); // nobody walks where the test looks
        QVERIFY(cell.Start());
        const QPoint corner(310, 60);
        QTRY_VERIFY(!cell.preview.LastFrame().isNull());
        // The colour of the unzoomed picture at this pixel is the reference for the rest of the
        // test: each change must alter it, and each undoing must bring it back.
        const QColor whole = cell.preview.LastFrame().pixelColor(corner);
        QVERIFY(cell.preview.SetDisplayRegion(0.4F, 0.F, 0.6F, 0.2F));
        QTRY_VERIFY(cell.preview.LastFrame().pixelColor(corner) != whole);
        // These values ask for the whole picture again.
        QVERIFY(cell.preview.SetDisplayRegion(1, 1, 0, 0));
        QTRY_COMPARE(cell.preview.LastFrame().pixelColor(corner), whole);

        Avlume::Sharp box;
        box.iType = Avlume::Sharp::RECTANGLE;
        box.uColor = 0x0000FF;
        // Two opposite points make the rectangle, here its upper right and lower left. The first
        // lies exactly on the tested pixel, so the outline must cover it.
        box.vecPoints = {{corner.x(), corner.y()}, {200, 150}};
        cell.preview.SetRegion({box}, 0);
        QTRY_COMPARE(cell.preview.LastFrame().pixelColor(corner), QColor(255, 0, 0));
        // An empty list takes the shapes away.
        cell.preview.SetRegion({}, 0);
        QTRY_COMPARE(cell.preview.LastFrame().pixelColor(corner), whole);
    }

    // Whoever may see what the mask hides sees it; the camera's recordings and pictures keep the mask.
    void privacyMask()
    {
        Cell cell("cam-staff");
        QVERIFY(cell.Start());
        // Until a frame covers the point this returns an invalid colour, which differs from the
        // mask, so the comparisons with the mask keep waiting.
        const auto window = [&cell] {
            const QImage frame = cell.preview.LastFrame();
            return frame.rect().contains(97, 80) ? frame.pixelColor(97, 80) : QColor();
        };
        const QColor mask(34, 38, 44);
        QTRY_COMPARE(window(), mask);
        // Without the right the call fails with 50-2. The false in the later ForbidCamera call
        // gives the right back, and the same request then succeeds.
        ForbidCamera(Rights::UnmaskedPlayback, "cam-staff");
        QVERIFY(!cell.preview.SetEnableShowShieldedArea(true, 1));
        QCOMPARE(Fundra::Error::GetLastError(), (Fundra::Error::ErrorCode{50, 2}));
        ForbidCamera(Rights::UnmaskedPlayback, "cam-staff", false);
        QVERIFY(cell.preview.SetEnableShowShieldedArea(true, 1));
        QTRY_VERIFY(window() != mask);
        cell.preview.StopPreview(); // the next start is masked again
        QVERIFY(cell.Start());
        QTRY_COMPARE(window(), mask);
    }

    void fireInformation()
    {
        Cell cell("cam-dock");
        QVERIFY(cell.Start());
        // Counts the pixels of exactly this orange in a part 70 wide and 50 high. The index runs
        // row by row: i = 75 is column 5 of row 1. Before the first frame the copy is empty and
        // the count 0.
        const auto countOrange = [&cell] {
            const QImage frame = cell.preview.LastFrame().copy(205, 70, 70, 50);
            int iCount = 0;
            for (int i = 0; i < frame.width() * frame.height(); ++i)
                iCount += frame.pixelColor(i % frame.width(), i / frame.width()) == QColor(255, 138, 60);
            return iCount;
        };
        QTRY_VERIFY(countOrange() > 0);
        const int iAll = countOrange();
        // Switching off 4 removes a part of the orange, switching off 1 removes the rest. The
        // counts are compared because the exact number of pixels does not matter.
        QVERIFY(cell.preview.SetFirePointInfo(4, false));
        QTRY_VERIFY(countOrange() < iAll);
        QVERIFY(countOrange() > 0); // the frame is left
        QVERIFY(cell.preview.SetFirePointInfo(1, false));
        QTRY_COMPARE(countOrange(), 0);

        Cell other("cam-lobby");
        QVERIFY(other.Start());
        // For cam-lobby the same kind of request is refused, although its preview runs.
        QVERIFY(!other.preview.SetFirePointInfo(1, true));
        QCOMPARE(Fundra::Error::GetLastError(), (Fundra::Error::ErrorCode{50, 23}));
    }

    void snapshot()
    {
        host::Camera camera;
        Site().GetCamera("cam-gate", camera);
        camera.strGuid = "cam-odd";
        // The name contains %2, a place marker of QString::arg. A file name put together by
        // chained arg calls would have it replaced, and the pattern below would not match.
        camera.strName = "Gate 50 %2";
        // Must come before the cell, whose constructor looks the camera up.
        Site().AddCamera(camera);
        Cell cell("cam-odd");
        QVERIFY(!cell.preview.Snapshot());
        QVERIFY(cell.Start());
        // Tried repeatedly, since a started preview may not have a picture yet.
        QTRY_VERIFY(cell.preview.Snapshot());
        const QString path = QString::fromStdString(cell.preview.GetLastSnapshotPath());
        QVERIFY2(path.contains(QRegularExpression("/Gate 50 %2_\\d{14}_\\d{4}\\.jpg$")), qPrintable(path));
        // The picture is saved at its own size, not at the 320 x 180 of the widget.
        QCOMPARE(QImage(path).size(), QSize(1920, 1080));
        QVERIFY(QFile::remove(path));
    }

    void offlineDeviceComesBack()
    {
        host::Site& site = Site();
        Cell cell("cam-lobby");
        QVERIFY(cell.Start());
        QTRY_COMPARE(cell.watcher.Kinds().size(), 4);
        site.SetDeviceOnline("dev-office", false);
        // mid(4) skips the four kinds of the start, so that only what the lost device causes is
        // compared.
        QTRY_COMPARE(cell.watcher.Kinds().mid(4), QVector<int>({7}));
        QCOMPARE(cell.watcher.Last(7).iErrorModule, 50);
        QCOMPARE(cell.watcher.Last(7).iErrorCode, 7);
        // The preview counts as running while the device is away, which is why nobody has to start
        // it again.
        QVERIFY(cell.preview.IsPreview());
        site.SetDeviceOnline("dev-office", true);
        // Index 5 is the first kind after the 7. The return tells 6 and 13 alone, without the 9
        // and 0 of a first start.
        QTRY_COMPARE(cell.watcher.Kinds().mid(5), QVector<int>({6, 13}));
    }

    void streamKey_data()
    {
        QTest::addColumn<QString>("key");
        QTest::addColumn<int>("kind");
        QTest::newRow("right") << "harbour7" << 13;
        QTest::newRow("wrong") << "other" << 14;
        QTest::newRow("none") << "" << 15;
    }
    void streamKey()
    {
        QFETCH(QString, key);
        QFETCH(int, kind);
        Cell cell("cam-store");
        cell.camera->SetStreamKey(key.toStdString(), true);
        // The start succeeds with each of the three keys. Whether the key fits is told only
        // afterwards, by a notification.
        QVERIFY(cell.Start());
        QTRY_VERIFY(cell.watcher.Kinds().contains(kind));
        // Kind 0 must be there for the right key and absent otherwise. It needs no polling, as it
        // comes before the 13 in the order startAndStop checks.
        QCOMPARE(cell.watcher.Kinds().contains(0), kind == 13);
    }

    void siteSendsNotifications()
    {
        Cell cell("cam-lobby");
        Cell other("cam-gate");
        QVERIFY(cell.Start() && other.Start());
        host::Site::Notification notification;
        notification.iKind = CPreviewObserver::PTZ_REFUSED;
        notification.iModule = 50;
        notification.iCode = 9;
        Site().Notify("cam-lobby", notification);
        QTRY_COMPARE(cell.watcher.Last(20).iErrorCode, 9);
        // Checked once the first cell has its notice: a notice for one camera must not reach the
        // preview of another.
        QVERIFY(!other.watcher.Kinds().contains(20));
    }

    // A recording is complete when the stop returns, any player opens it, and it becomes an AVI file.
    void recording()
    {
        // Declared before cell, so that it is still there when the cell's destructor ends the
        // callbacks.
        std::atomic<int> statistics = 0;
        Cell cell("cam-gate");
        cell.watcher.during = [&](const CPreviewObserver::Param& param) {
            statistics += param.iKind == CPreviewObserver::STATISTICS;
        };
        const std::time_t before = std::time(nullptr);
        QVERIFY(cell.Start());
        QVERIFY(cell.preview.StartRecord());
        QVERIFY(cell.preview.IsRecord());
        statistics = 0;
        QTRY_VERIFY(statistics >= 3); // they come once a second, the first perhaps from before the recording
        QVERIFY(cell.preview.StopRecord());
        QVERIFY(!cell.preview.IsRecord());
        QTRY_VERIFY(cell.watcher.Kinds().endsWith(4));
        const QVector<int> kinds = cell.watcher.Kinds();
        QCOMPARE(kinds.indexOf(2) < kinds.indexOf(3), true);
        const std::string path = cell.watcher.Last(4).strText;
        QVERIFY(QString::fromStdString(path).contains(QRegularExpression("Main gate_\\d{4}\\.mp4$")));

        Avlume::CPlayLocalFile player;
        QVERIFY(player.StartPlay(path, 0, ""));
        QVERIFY(player.GetEndTime() > player.GetBegTime());
        // Both times are whole seconds, so the begin may lie one second before the noted time.
        QVERIFY(player.GetBegTime() >= before - 1 && player.GetBegTime() <= std::time(nullptr));
        player.StopPlay();

        QTemporaryDir folder;
        const std::string avi = folder.filePath("film.avi").toStdString();
        struct Observer : CFormatConvertObserver
        {
            void UpdateConvert(const Param& param) override { kind = param.iKind; }
            // Atomic, since the test polls it while the converter may report from another thread.
            std::atomic<int> kind = 0;
        } observer;
        Avlume::CAVIConverter converter;
        converter.RegisterObserver(&observer);
        QVERIFY(converter.setConvertParam(path, avi));
        QVERIFY(converter.startConvert(true));
        QTRY_COMPARE(observer.kind.load(), 1);

        Avlume::VideoReader reader;
        QVERIFY(reader.Open(avi));
        Avlume::VideoReader source;
        QVERIFY(source.Open(path));
        QVERIFY(source.Milliseconds() >= 900);
        // The conversion may neither lose nor add a picture.
        QCOMPARE(reader.FrameCount(), source.FrameCount());
        QCOMPARE(reader.PictureAt(0).size(), reader.PictureSize());
        QFile::remove(QString::fromStdString(path));

        // No file has this name, yet startConvert still returns true: the failure is told to the
        // observer as 2, where a success is 1.
        QVERIFY(converter.setConvertParam(avi + "x", avi));
        QVERIFY(converter.startConvert(true));
        QTRY_COMPARE(observer.kind.load(), 2);
    }

    void damagedFileIsRefused()
    {
        QTemporaryDir folder;
        QFile file(folder.filePath("broken.mp4"));
        QVERIFY(file.open(QIODevice::WriteOnly));
        // In the RIFF layout the four bytes after LIST are the size of the list. Here they claim
        // 4294967295 bytes in a file that ends right there.
        file.write("RIFF____AVI LIST\xff\xff\xff\xff");
        file.close();
        Avlume::CPlayLocalFile player;
        QVERIFY(!player.StartPlay(file.fileName().toStdString(), 0, ""));
        QCOMPARE(Fundra::Error::GetLastError(), (Fundra::Error::ErrorCode{54, 16}));
        // A player that has refused its file has no picture to save.
        QVERIFY(!player.SnapshotByCBFunc(folder.filePath("x.jpg").toStdString(), 0));
    }

    void cyclingShowsTheQueueInTurn()
    {
        host::Site& site = Site();
        // SetParams takes bare pointers, so these shared pointers keep the cameras alive while the
        // cycle runs.
        const auto gate = site.FindCamera("cam-gate");
        const auto lobby = site.FindCamera("cam-lobby");
        Cell cell("cam-gate");
        Livora::CPreviewStreamCycle cycle;
        QVERIFY(cycle.SetParams({cell.widget.winId()}, {2}, {&cell.preview}, {gate.get(), lobby.get()}, 5));
        QVERIFY(cycle.StartCycle());
        // The first NextCycle shows the first camera of the queue, not the second, and the third
        // call comes round to it again.
        for (const auto& expected : {gate, lobby, gate}) {
            QVERIFY(cycle.NextCycle());
            QCOMPARE(cell.preview.GetPreviewCamera(), expected.get());
        }
        // From the first camera the way back leads to the last one, so the queue is a ring in both
        // directions.
        QVERIFY(cycle.PrevCycle());
        QCOMPARE(cell.preview.GetPreviewCamera(), lobby.get());
        cycle.StopCycle();
        QVERIFY(!cell.preview.IsPreview());
    }
};

TEST_MAIN(PreviewTest)
#include "PreviewTest.moc"

// The contract of searches and playbacks: what is true when a call returns, and what is told afterwards.

#include "support/TestMain.h"

#include <Avlume/VideoReader.h>
#include <Fundra/Error.h>
#include <Replora/Playhead.h>
#include <Replora/Replora.h>
#include <site/DemoSite.h>
#include <site/Elements.h>
#include <site/Recordings.h>
#include <site/Site.h>

#include <QtWidgets/QWidget>

#include <mutex>

using host::Site;
using namespace Replora;
using Codes = QVector<int>;

namespace {

constexpr std::time_t T = 1700000000;

class Watcher : public CPlaybackObserver, public CSearchObserver
{
public:
    void UpdatePlayback(const CPlaybackObserver::Param& param) override
    {
        // Stored before the code is noted, so a test that has seen the code through Told finds the
        // file complete.
        if (param.iCode == CLIP_FILE_FINISHED)
            clip = param.file;
        if (param.iCode != STREAM_DETAILS)
            Note(param.iCode, param.iErrorCode);
    }
    void UpdateSearch(const CSearchObserver::Param& param) override { Note(param.iResult, param.iErrorCode); }

    Codes Told() const
    {
        const std::lock_guard lock(m_mutex);
        return Codes(m_codes.begin(), m_codes.end()); // shares nothing with the reporting thread
    }
    // Returns the codes and empties the list in one step, so that the next comparison sees only
    // what comes later.
    Codes Take()
    {
        const std::lock_guard lock(m_mutex);
        return std::exchange(m_codes, {});
    }

    Avlume::VideoFileInfo clip;
    std::atomic<int> iErrorCode = 0;

private:
    void Note(int iCode, int iError)
    {
        // Set before the code is listed: whoever sees the code can already read its error. It
        // holds the error of the latest notice only.
        iErrorCode = iError;
        const std::lock_guard lock(m_mutex);
        // A notice on the GUI thread is noted as -1, so the comparisons of whole lists also check
        // the thread.
        m_codes << (QThread::currentThread() == qApp->thread() ? -1 : iCode);
    }

    mutable std::mutex m_mutex;
    Codes m_codes;
};

// Two files with a gap between them.
struct Player
{
    // The files cover T to T + 60 and T + 100 to T + 160, which leaves a gap of 40 seconds.
    // playback is the last member and thus destroyed first, while its watcher and widget still
    // exist.
    explicit Player(const std::string& strGuid = "cam-lobby")
    {
        widget.resize(320, 180);
        widget.show();
        playback.RegisterObserver(&watcher);
        CDVRContinuousFile first(T, T + 60), second(T + 100, T + 160);
        playback.SetParams(widget.winId(), host::Elements::Instance().Find(strGuid).get(), {&first, &second});
    }

    // Returns true only when the start has told exactly 1, 2, 13 and 28. The list is then emptied,
    // so the tests compare only what follows the start.
    bool Play(std::time_t tStart)
    {
        const bool bPlays = playback.StartSequencePlayback({.tStart = tStart}, true) &&
                            testsupport::Eventually([this] { return watcher.Told() == Codes{1, 2, 13, 28}; });
        watcher.Take();
        return bPlays;
    }

    QWidget widget;
    Watcher watcher;
    CPlaybackCamera playback{false};
};

} // namespace

class ReploraTest : public QObject
{
    Q_OBJECT

private slots:
    void init() { host::BuildDemoSite(); }

    // As a start, -1 means the beginning in the direction of play: 100 forwards, 400 backwards. As
    // a result it means that nothing is left to play. From the gap at 250 the playhead moves on to
    // 300 forwards and to 200 backwards.
    void playheadJumpsGaps_data()
    {
        QTest::addColumn<bool>("bReverse");
        QTest::addColumn<int>("iStart");
        QTest::addColumn<int>("iPlaced");
        QTest::newRow("begin") << false << -1 << 100;
        QTest::newRow("gap") << false << 250 << 300;
        QTest::newRow("beyond") << false << 500 << -1;
        QTest::newRow("back from the end") << true << -1 << 400;
        QTest::newRow("back from beyond") << true << 500 << 400;
        QTest::newRow("back from the gap") << true << 250 << 200;
        QTest::newRow("back from before") << true << 50 << -1;
    }

    void playheadJumpsGaps()
    {
        QFETCH(bool, bReverse);
        QFETCH(int, iStart);
        // Cast to int because QTEST needs the same type as the column it compares with.
        QTEST(int(Playhead({{100, 200}, {300, 400}}, bReverse, iStart).Time()), "iPlaced");
    }

    void aSearchEndsExactlyOnce()
    {
        const auto pCamera = Site::Instance().FindCamera("cam-lobby");
        const std::time_t tNow = std::time(nullptr);
        Watcher watcher;
        CSearchFileCamera search;
        search.RegisterObserver(&watcher);
        // Holds the answers back, so that the first search is still open when the second one
        // replaces it.
        Site::Instance().SetAnswer("SearchHeld", "1");
        QVERIFY(search.SearchRecordFiles({pCamera.get(), T, T + 1}));
        QVERIFY(search.SearchRecordFiles({pCamera.get(), tNow - 7200, tNow + 3600}));
        // When the second call returns, the first search must have been told its start and its
        // end, 0 and 1. The start of the second may already follow, so only two codes are
        // compared.
        QCOMPARE(watcher.Told().mid(0, 2), (Codes{0, 1}));
        Site::Instance().SetAnswer("SearchHeld", "0");
        QTRY_COMPARE(watcher.Told(), (Codes{0, 1, 0, 3}));

        std::vector<CPlaybackFile*> vecFiles;
        search.GetFiles(vecFiles);
        QCOMPARE(vecFiles.front()->GetFileBegTime(), tNow - 7200);
        // The search asks for an hour beyond now, but the last file must end at the present. One
        // second is allowed for the clock moving on.
        QVERIFY(vecFiles.back()->GetFileEndTime() <= std::time(nullptr) + 1);
        int iGaps = 0;
        // Counts the places where a file does not begin exactly where the one before it ends.
        for (std::size_t i = 1; i < vecFiles.size(); ++i)
            iGaps += vecFiles[i]->GetFileBegTime() != vecFiles[i - 1]->GetFileEndTime();
        QCOMPARE(iGaps, 1);

        watcher.Take();
        Site::Instance().SetDeviceOnline("dev-office", false);
        QVERIFY(search.SearchRecordFiles({pCamera.get(), T, T + 1}));
        QTRY_COMPARE(watcher.Told(), (Codes{0, 2}));
        QCOMPARE(watcher.iErrorCode.load(), 7);
    }

    void playsAcrossFilesToTheEndAndStartsAgainByASeek()
    {
        Player player;
        // One second before the end of the first file, so that the jump over the gap, told as 4,
        // comes soon.
        QVERIFY(player.Play(T + 59));
        QTRY_COMPARE(player.watcher.Told(), Codes{4});
        QVERIFY(player.playback.GetOSDTime() >= T + 100);
        // T + 500 lies behind the last file, which ends at T + 160. The seek is refused and
        // playing goes on.
        QVERIFY(!player.playback.SetPlaybackTime(T + 500, false, false));
        QVERIFY(player.playback.SetSpeedTo(4, true));
        QVERIFY(!player.playback.Fast());
        // Leaves two seconds up to the end of the last file. Code 6 follows there, and the time is
        // then -1.
        QVERIFY(player.playback.SetPlaybackTime(T + 158, false, false));
        QTRY_COMPARE(player.watcher.Told(), (Codes{4, 11, 4, 6}));
        QCOMPARE(player.playback.GetOSDTime(), -1);

        player.watcher.Take();
        // After the end a seek acts as a new start and tells the same four codes as one.
        QVERIFY(player.playback.SetPlaybackTime(T + 10, false, false));
        QTRY_COMPARE(player.watcher.Told(), (Codes{1, 2, 13, 28}));
        QVERIFY(player.playback.StartReversePlayback({.tStart = T + 10}));
        QTRY_VERIFY(player.playback.GetOSDTime() < T + 10);
        QVERIFY(!player.watcher.Told().contains(5));
    }

    void aSlowDeviceSwallowsNothing()
    {
        // The connection takes three seconds. If the playhead ran from the moment of the call, the
        // time would be near T + 3 and fail the check below T + 2.
        Site::Instance().Delay("ConnectPlayback", "cam-lobby", 3000);
        Player player;
        QVERIFY(player.Play(T));
        QVERIFY(player.playback.GetOSDTime() < T + 2);
    }

    void aPausedPictureStandsButFollowsTheZoom()
    {
        Player player;
        QVERIFY(player.Play(T));
        QVERIFY(player.playback.Pause(true));
        // Runs the action and waits for a picture that differs from the one before. In a paused
        // playback only the action can bring it.
        const auto Changes = [&](const auto& action) {
            const QImage before = player.playback.LastFrame();
            return action() && testsupport::Eventually([&] { return player.playback.LastFrame() != before; });
        };
        QVERIFY(Changes([&] { return player.playback.SetDisplayRegion(0, 0, 0.5F, 0.5F); }));
        const std::time_t tPaused = player.playback.GetOSDTime();
        // 25 single steps of 40 ms make one second, so the time must have advanced by exactly 1.
        for (int i = 0; i < 25; ++i)
            QVERIFY(Changes([&] { return player.playback.Frame(); }));
        QCOMPARE(player.playback.GetOSDTime(), tPaused + 1);
    }

    void lessDataKeepsThePicturesShape()
    {
        Player player;
        QVERIFY(player.Play(T));
        unsigned uWidth = 0, uHeight = 0;
        // Width divided by height, or 0 without a picture, which fails the comparison below. It
        // also leaves the size in uWidth and uHeight, so the last check of the test sees that of
        // resolution 29.
        const auto Shape = [&] {
            return player.playback.GetPictureSize(uWidth, uHeight) ? double(uWidth) / uHeight : 0;
        };
        const double dShape = Shape();
        for (const int iResolution : {0, 2, 17, 29}) { // narrower and wider ones
            QVERIFY(player.playback.StartSequencePlayback(
                {.tStart = T, .bConvert = true, .iResolution = iResolution}, true));
            QVERIFY2(std::abs(Shape() / dShape - 1) < 0.02, qPrintable(QString::number(iResolution)));
        }
        QVERIFY(uWidth < 1600 && uHeight <= 304);
    }

    void aLostDeviceFinishesTheClipFirst()
    {
        Player player("task-gate");
        QVERIFY(player.Play(T + 20));
        QVERIFY(player.playback.StartClips());
        QVERIFY(player.playback.SetSpeedTo(3, true));
        QTRY_VERIFY(player.playback.GetOSDTime() >= T + 26);
        Site::Instance().SetDeviceOnline("dev-gate", false);
        // The 18 and 11 answer the clip and the speed. The loss of the device, 7, may be told only
        // after 19 and 20 have finished the clip.
        QTRY_COMPARE(player.watcher.Told(), (Codes{18, 11, 19, 20, 7}));

        const Avlume::VideoFileInfo clip = player.watcher.clip;
        Avlume::VideoReader reader;
        QVERIFY(reader.Open(clip.strPath));
        // Removed before the checks, since a failing QVERIFY leaves the function at once.
        QFile::remove(QString::fromStdString(clip.strPath));
        // At 40 ms a picture, a clip of 6000 ms needs at least 149. The faster playback must not
        // thin out the clip.
        QVERIFY(reader.FrameCount() >= reader.Milliseconds() / 40 - 1);
        QCOMPARE(reader.Begin(), clip.tBegin);
        QVERIFY(clip.tBegin >= T + 20 && clip.tEnd >= T + 25);
        QVERIFY(std::abs(reader.End() - clip.tEnd) <= 1);
    }

    void aClipThatEndsAtOnceIsPlayable()
    {
        Player player;
        QVERIFY(player.Play(T));
        QVERIFY(player.playback.StartClips() && player.playback.StopClips());
        QTRY_COMPARE(player.watcher.Told(), (Codes{18, 19, 20}));
        // The result is kept first, so that the file is removed even if the check fails.
        const bool bPlayable = Avlume::VideoReader().Open(player.watcher.clip.strPath);
        QFile::remove(QString::fromStdString(player.watcher.clip.strPath));
        QVERIFY(bPlayable);
    }
};

TEST_MAIN(ReploraTest)
#include "ReploraTest.moc"

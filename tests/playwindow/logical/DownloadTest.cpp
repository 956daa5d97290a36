/*
 * Tests the download centre with its kinds of jobs: camera recordings, sound, videos of tasks,
 * target searches and pictures, and besides them a cloud controller on its own. A test orders jobs
 * through Rig or Downloads() and steers the demonstration site with answers, refusals and held
 * calls. It then reads the result from the story of each download, the folder, the notices and the
 * site's count of calls. An answer has to be set before the job reaches the step it concerns, and
 * a hold has to be lifted before the test waits for completion.
 */
#include "DownloadRig.h"
#include "playwindow/controller/Download/CameraDownloadController.h"
#include "playwindow/logical/tasks/DownloadPicTask.h"
#include "support/TestMain.h"

#include "site/Recordings.h"
#include "site/picture/ScenePainter.h"
#include <Avlume/VideoReader.h>

#include <QtCore/QAbstractEventDispatcher>
#include <QtWidgets/QDialog>

#include <sys/resource.h>
#include <unistd.h>

using namespace download;

// Compares the whole story, so a download that stopped twice does not pass for one that stopped
// once.
#define AWAIT_STORY(rig, guid, story) QTRY_COMPARE(rig.Story(guid), QString(story))

namespace {

// Without an id it counts the transfers of all cameras together.
int Starts(const std::string& strGuid = {})
{
    return Site().CountCalls("Transfer", strGuid);
}

// While it lives, the process can open only this many more files at a time.
class FewHandles
{
public:
    // dup gives the lowest free number, and the limit is one above the highest number allowed:
    // with 30 free and 20 more, the limit is 50 and the numbers 30 to 49 remain. The hard limit
    // stays as it was, so the destructor may raise the soft one again.
    explicit FewHandles(rlim_t uMore)
    {
        getrlimit(RLIMIT_NOFILE, &m_former);
        const int iNext = dup(0);
        close(iNext);
        const rlimit few{static_cast<rlim_t>(iNext) + uMore, m_former.rlim_max};
        setrlimit(RLIMIT_NOFILE, &few);
    }
    ~FewHandles() { setrlimit(RLIMIT_NOFILE, &m_former); }

private:
    rlimit m_former{};
};

// Agrees to every dialog, and counts them.
struct Agreement : QTimer
{
    Agreement()
    {
        // A modal dialog runs an event loop of its own, in which this timer still fires. That is
        // how a dialog gets its answer while the code that opened it waits.
        callOnTimeout([this] {
            if (auto* pDialog = qobject_cast<QDialog*>(QApplication::activeModalWidget())) {
                ++iDialogs;
                pDialog->accept();
            }
        });
        start(10);
    }

    int iDialogs = 0;
};

// For whoever set a limit of a minute.
void LetAMinutePass()
{
    // QTimer::singleShot keeps its pending timers as children of the dispatcher, so they can be
    // found here. Sending the timer event by hand makes them fire at once, without the wait; only
    // an interval of exactly 60,000 ms is touched.
    auto* const pDispatcher = QAbstractEventDispatcher::instance();
    for (QObject* pObject : pDispatcher->findChildren<QObject*>())
        for (const QAbstractEventDispatcher::TimerInfo& timer : pDispatcher->registeredTimers(pObject))
            if (timer.interval == 60'000) {
                QTimerEvent event(timer.timerId);
                QCoreApplication::sendEvent(pObject, &event);
            }
}

// Summed over the picture.
qint64 Difference(const QImage& one, const QImage& other)
{
    // Differences in grey of up to 24 count as nothing, so that the small errors of compression do
    // not add up: 30 counts as 6, 20 as 0. The second picture must be at least as large as the
    // first.
    qint64 iSum = 0;
    for (int y = 0; y < one.height(); ++y)
        for (int x = 0; x < one.width(); ++x)
            iSum += std::max(0, std::abs(qGray(one.pixel(x, y)) - qGray(other.pixel(x, y))) - 24);
    return iSum;
}

} // namespace

// Tests leave their answers behind, such as the full disk at the end of refusals(), and rely on
// the next Rig to build the site anew.
class DownloadTest : public QObject
{
    Q_OBJECT

private slots:
    void downloadsTheSpan()
    {
        Rig rig;
        const std::string strGuid = rig.Add("cam-gate", 3);
        AWAIT_STORY(rig, strGuid, "add autoStop");
        QCOMPARE(rig.Files().size(), 1);
        // Without a given name the file is called after the camera, its channel and a time of 14
        // digits.
        QVERIFY(rig.Files()[0].contains(QRegularExpression(R"(^Main_gate_Channel_1_\d{14}\.mp4$)")));
        const QString strPath = rig.Folder().filePath(rig.Files()[0]);
        QTRY_COMPARE(Rig::NoticeTexts().count("DownloadingCompleted"), 1);
        QVERIFY(Rig::NoticeTexts().contains(strPath));
        QCOMPARE(rig.m_mapLast[strGuid].fileSize, QFileInfo(strPath).size());

        const std::vector<Viewdex::OperationLog> vecLogs = Viewdex::CLocalLogManager::Instance().Logs();
        QCOMPARE(vecLogs.size(), 2U);
        QVERIFY(vecLogs[0].iType == 804 && vecLogs[1].iType == 805 && vecLogs[1].iDeviceCategory == -1);

        Avlume::VideoReader reader;
        QVERIFY(reader.Open(strPath.toStdString()));
        QVERIFY(reader.Begin() == rig.m_tBegin && reader.Milliseconds() == 3000);
        // Compares the picture at 1000 ms with scenes painted for seconds 0, 1 and 2 of the span.
        // Compression rules out an exact match, but second 1 must be the closest, which exposes a
        // recording that is shifted by a second.
        const auto differenceFrom = [&](int iSecond) {
            return Difference(reader.PictureAt(1000),
                              host::PaintCamera("cam-gate",
                                                host::Scene::MomentOf((rig.m_tBegin + iSecond) * 1000),
                                                {640, 360}, {0, 0, 1, 1}, {.bRecorded = true}));
        };
        QVERIFY(differenceFrom(1) < differenceFrom(0) && differenceFrom(1) < differenceFrom(2));
    }

    void givenNameStaysInTheFolderAndOverwritesNothing()
    {
        Rig rig;
        // Both are added before either is finished, so the second name must give way to a file
        // that is still being written.
        const std::string strFirst = rig.Add("cam-gate", 1, "../a"),
                          strSecond = rig.Add("cam-gate", 1, "../a");
        AWAIT_STORY(rig, strFirst, "add autoStop");
        AWAIT_STORY(rig, strSecond, "add autoStop");
        QCOMPARE(rig.Files(), QStringList({".._a.mp4", ".._a_0001.mp4"}));
    }

    void refusals()
    {
        Rig rig;
        // An unknown camera arrives as null, and zero seconds make an empty span. These refusals
        // and the next two bring no notice; the later ones must explain themselves.
        QVERIFY(rig.Add("no-camera").empty() && rig.Add("cam-gate", 0).empty());
        Site().Refuse("AddDownload", "", 4, 1);
        QVERIFY(rig.Add("cam-gate").empty());
        Downloads().addDownloadPicTask(-1, {{"a", 1}}, "folder", {}, "test", false);
        QVERIFY(rig.NewGuid().empty());
        QCOMPARE(Rig::NoticeTexts(), QString());

        ForbidCamera(Rights::Download, "cam-yard");
        QVERIFY(rig.Add("cam-yard").empty() && !Rig::NoticeTexts().isEmpty());
        // The recordings end ten seconds before the span begins, so the search succeeds and finds
        // nothing.
        host::Recordings::Set("cam-ramp", {{rig.m_tBegin - 60, rig.m_tBegin - 10}});
        QVERIFY(rig.Add("cam-ramp").empty() && Rig::NoticeTexts().contains("NoFilesForDownloading"));
        // A search can fail when it is asked for and again when its answer comes. Notices pile up,
        // so each step is checked for exactly one more.
        for (const char* szStep : {"SearchRecordFiles", "SearchAnswer"}) {
            const int iBefore = Rig::NoticeTexts().count("SearchingTheFileFailed");
            Site().Refuse(szStep, "task-dock", 4, 1);
            Downloads().addTaskVideoDownloadTask(Element<kestro::ITask>("task-dock"), rig.m_tBegin,
                                                 rig.m_tBegin + 2, "test", {}, nullptr);
            QVERIFY(rig.NewGuid().empty() &&
                    Rig::NoticeTexts().count("SearchingTheFileFailed") == iBefore + 1);
        }
        Site().SetAnswer("RecordSpace", "full");
        QVERIFY(rig.Add("cam-gate").empty() && Rig::NoticeTexts().contains("NoEnoughHDDSpace"));
        // None of the refused downloads may have reached a device.
        QCOMPARE(Starts(), 0);
    }

    void queuePauseDeleteAndFullDisk()
    {
        Rig rig;
        Site().SetAnswer("DownloadHold", "0");
        // 1 + 15 + 1 = 17 downloads for 16 places: cam-yard, added last, has to wait.
        const std::string strPaused = rig.Add("cam-gate");
        for (int i = 0; i < 15; ++i)
            rig.Add("cam-ramp");
        const std::string strLast = rig.Add("cam-yard");
        QTRY_COMPARE(Starts(), 16);
        QTRY_COMPARE(rig.m_lastPeriodic.progressDList.size(), 17U);
        QCOMPARE(rig.m_lastPeriodic.WaitDownloadNum, 1);

        // Commands are matched with their exact case, so "Pause" does nothing, and neither does an
        // unknown id.
        Rig::Command(strPaused, "Pause");
        Rig::Command("unknown", "pause");
        QCOMPARE(Site().CountCalls("StopDownload"), 0);
        Rig::Command(strPaused, "pause");
        AWAIT_STORY(rig, strPaused, "add manualStop");
        // The pause has freed a place, and the waiting download takes it.
        QTRY_COMPARE(Starts("cam-yard"), 1);

        const std::string strDeleted = rig.Add("cam-park"), strWaiting = rig.Add("cam-dock");
        Rig::Command(strDeleted, "delete");
        Rig::Command(strPaused, "continue");
        Rig::Command(strLast, "pause");
        // One place is free after the pause of cam-yard. The continued cam-gate takes it ahead of
        // cam-dock, which was added earlier and still has no start below.
        QTRY_COMPARE(Starts("cam-gate"), 2);

        // A full disk stops running and waiting downloads alike, and they count as stopped by
        // hand. The deleted one keeps the story "add", since a deletion is not reported as a
        // state.
        Site().SetAnswer("RecordSpace", "full");
        AWAIT_STORY(rig, strWaiting, "add manualStop");
        AWAIT_STORY(rig, strPaused, "add manualStop manualStop");
        QTRY_VERIFY(Rig::NoticeTexts().contains("NoEnoughHDDSpace"));
        QCOMPARE(rig.Story(strDeleted), QString("add"));
        QCOMPARE(Starts("cam-park") + Starts("cam-dock"), 0);
        QTRY_COMPARE(rig.Files(), QStringList());

        Site().SetAnswer("RecordSpace", "");
        // Emptied, so that the next list can only come from a new periodic report. It holds one
        // entry, because stopped downloads are not listed.
        rig.m_lastPeriodic.progressDList.clear();
        Rig::Command(strWaiting, "continue");
        QTRY_COMPARE(rig.m_lastPeriodic.progressDList.size(), 1U); // the reports go on
    }

    void continueAtOnceAndTwiceGivesOneFile()
    {
        Rig rig;
        Site().SetAnswer("DownloadHold", "50");
        const std::string strGuid = rig.Add("cam-gate");
        QTRY_COMPARE(Starts(), 1);
        // No event loop runs between these commands. The second "continue" must not start a second
        // transfer into the same file.
        for (const char* szCommand : {"pause", "continue", "continue"})
            Rig::Command(strGuid, szCommand);
        // One start before the pause and one after it; the count must still be 2 at the end, after
        // a further "continue" during the transfer.
        QTRY_COMPARE(Starts(), 2);
        Rig::Command(strGuid, "continue");
        Site().SetAnswer("DownloadHold", "");
        AWAIT_STORY(rig, strGuid, "add manualStop autoStop");
        QCOMPARE(rig.Files().size(), 1);
        QCOMPARE(Starts(), 2);
    }

    void continuedDownloadsBeginAtNothing()
    {
        Rig rig;
        Site().SetAnswer("DownloadHold", "50");
        for (const std::string& strGuid : {rig.Add("cam-gate"), rig.AddFromDevice("cam-staff")}) {
            QTRY_VERIFY(rig.m_mapLast[strGuid].progress > 0);
            Rig::Command(strGuid, "pause");
            AWAIT_STORY(rig, strGuid, "add manualStop");
            int iFirstReport = -1; // all that the centre hears while it waits for a worker
            // The listener lives in the same thread, so a report sent from within Command reaches
            // it at once, and the value can be checked without running the event loop. The
            // download had made progress before the pause, and the report must show 0 again.
            QObject listener;
            connect(&Viewdex::DownloadComm::Instance(), &Viewdex::DownloadComm::SignalProgress, &listener,
                    [&](const protocol::ShowDownloadProgressRequestData& message) {
                        iFirstReport = message.progressDList.at(0).progress;
                    });
            Rig::Command(strGuid, "continue");
            QCOMPARE(iFirstReport, 0);
        }
    }

    // The row's name is the site's operation that will be held.
    void slowDeviceHoldsNoCommand_data()
    {
        QTest::addColumn<bool>("bFromDevice");
        QTest::newRow("SetDownloadParams") << false;
        QTest::newRow("StartDownload") << false;
        QTest::newRow("getUpnpInfo") << true;
    }

    void slowDeviceHoldsNoCommand()
    {
        QFETCH(bool, bFromDevice);
        const char* const szOperation = QTest::currentDataTag();
        Rig rig;
        // The named call does not return until the answer is emptied, which leaves the download's
        // worker stuck in it.
        Site().SetAnswer("HeldCall", szOperation);
        const auto add = [&] { return bFromDevice ? rig.AddFromDevice("cam-staff") : rig.Add("cam-gate"); };
        const std::string strPaused = add(), strDeleted = add();
        QTRY_COMPARE(Site().CountCalls(szOperation), 2);
        // Both commands run in the thread that lifts the hold further down. If they waited for the
        // worker, the test would hang.
        Rig::Command(strPaused, "pause");
        Rig::Command(strDeleted, "delete");
        AWAIT_STORY(rig, strPaused, "add manualStop");
        const int iStarts = Site().CountCalls("StartDownload");
        Site().SetAnswer("HeldCall", ""); // only now, so a command that waited would wait for ever
        // Lets the stuck workers run out. One that was paused or deleted during SetDownloadParams
        // must not go on to StartDownload, so the count stays the same.
        Downloads().AwaitStops();
        QCOMPARE(Site().CountCalls("StartDownload"), iStarts);
        Rig::Command(strPaused, "continue");
        AWAIT_STORY(rig, strPaused, "add manualStop autoStop");
        QCOMPARE(rig.Files().size(), 1);
    }

    void continuedBeforeTheDeviceAnswersThePausedStart()
    {
        Rig rig;
        // The starts of three kinds of job hang while each is paused and continued. When the late
        // answers arrive, they belong to abandoned attempts and must neither end the new ones nor
        // leave a second file.
        Site().SetAnswer("HeldCall", "StartDownload");
        const std::time_t tBegin = rig.m_tBegin, tEnd = tBegin + 2;
        Downloads().addDownloadWithAudioTask(Element("cam-gate"), nullptr, tBegin, tEnd, "test", {}, nullptr,
                                             true, false, {});
        Downloads().addTaskVideoDownloadTask(Element<kestro::ITask>("task-dock"), tBegin, tEnd, "test", {},
                                             nullptr);
        Downloads().addDownloadPicTask(0, {{"a", int(tBegin)}}, rig.Folder().path().toStdString(),
                                       Element("cam-gate")->GetCameraInfo(), "test", false);
        QTRY_COMPARE(Site().CountCalls("StartDownload"), 3);
        QTRY_COMPARE(rig.m_vecGuids.size(), 3U);
        // All three are paused before the first one continues.
        for (const char* szCommand : {"pause", "continue"})
            for (const std::string& strGuid : rig.m_vecGuids)
                Rig::Command(strGuid, szCommand);
        Site().SetAnswer("HeldCall", "");
        for (const std::string& strGuid : rig.m_vecGuids)
            AWAIT_STORY(rig, strGuid, "add manualStop autoStop");
        QCOMPARE(rig.Files().size(), 3);
    }

    void withdrawnRightEndsAPause()
    {
        Rig rig;
        Site().SetAnswer("DownloadHold", "50");
        for (const char* szCamera : {"cam-gate", "cam-staff"}) {
            const std::string strGuid =
                szCamera == std::string("cam-gate") ? rig.Add(szCamera) : rig.AddFromDevice(szCamera);
            QTRY_VERIFY(rig.m_mapLast[strGuid].progress > 0);
            Rig::Command(strGuid, "pause");
            AWAIT_STORY(rig, strGuid, "add manualStop");
            // The right is withdrawn during the pause, so "continue" has to check it again. The
            // refusal shows as a second manualStop and a notice for each camera.
            ForbidCamera(Rights::Download, szCamera);
            Rig::Command(strGuid, "continue");
            AWAIT_STORY(rig, strGuid, "add manualStop manualStop");
        }
        QCOMPARE(Rig::NoticeTexts().count("no permission"), 2);
        QTRY_COMPARE(rig.Files(), QStringList());
    }

    void anyNameGivesAFile_data()
    {
        QTest::addColumn<QString>("letter");
        QTest::newRow("Latin") << "x";
        QTest::newRow("Cyrillic") << "Ж";
        QTest::newRow("Chinese") << "门";
    }

    void anyNameGivesAFile()
    {
        QFETCH(QString, letter);
        Rig rig;
        for (const char* szCamera : {"cam-gate", "cam-staff"}) {
            host::Camera camera;
            // The camera is taken out and put back under a name of 200 letters. In UTF-8 these are
            // 200, 400 or 600 bytes, and the last byte is cut off, which leaves half a letter in
            // the Cyrillic and Chinese names. The longer ones exceed the 255 bytes that Linux file
            // systems commonly allow for a name.
            QVERIFY(Site().GetCamera(szCamera, camera));
            Site().RemoveCamera(szCamera);
            camera.strName = letter.repeated(200).toStdString();
            camera.strName.pop_back(); // as a device cuts it
            Site().AddCamera(camera);
        }
        const std::string strName = Element("cam-staff")->GetDisplayName() + "_20240501100000.mp4";
        for (const std::string& strGuid : {rig.Add("cam-gate"), rig.AddFromDevice("cam-staff", strName)}) {
            AWAIT_STORY(rig, strGuid, "add autoStop");
            const QString strPath = QString::fromStdString(rig.m_mapLast[strGuid].filePath);
            QVERIFY(QFile::exists(strPath));
            QTRY_VERIFY(Rig::NoticeTexts().contains(strPath));
        }
        // Shortening must spare the end of the name: the time and the extension have to survive in
        // both files.
        QCOMPARE(rig.Files().filter(QRegularExpression("_20\\d{12}\\.mp4$")).size(), 2);
    }

    void failures_data()
    {
        QTest::addColumn<QString>("reason");
        // The numbers are those that failures() passes to the refusal, 4 and 77.
        QTest::newRow("start") << "Error 4-77";
        QTest::newRow("folder") << "cannot be written";
        QTest::newRow("offline") << "offline";
        QTest::newRow("removed") << "no longer there";
    }

    void failures()
    {
        QFETCH(QString, reason);
        const QString strCause = QTest::currentDataTag();
        Rig rig;
        // Keeps the transfer unfinished, so that the device can vanish in the middle of it.
        Site().SetAnswer("DownloadHold", "10");
        if (strCause == "start")
            Site().Refuse("StartDownload", "", 4, 77, -1);
        if (strCause == "folder")
            Rig::Configure("/dev/null/", 0);
        const std::string strGuid = rig.Add("cam-gate");
        // Once the file exists, the transfer has begun, and the loss strikes a running download.
        if (strCause == "offline" || strCause == "removed")
            QTRY_COMPARE(rig.Files().size(), 1);
        if (strCause == "offline")
            Site().SetDeviceOnline("dev-gate", false);
        if (strCause == "removed")
            Site().RemoveCamera("cam-gate");
        AWAIT_STORY(rig, strGuid, "add exceptionStop");
        QTRY_COMPARE(Rig::NoticeTexts().count(reason), 1);
        // The cause still holds, so a second attempt must fail in the same way and again leave no
        // file.
        Rig::Command(strGuid, "continue");
        AWAIT_STORY(rig, strGuid, "add exceptionStop exceptionStop");
        QCOMPARE(rig.Files(), QStringList());
    }

    void deviceWithoutStreamsHintsOnce()
    {
        Rig rig;
        Agreement user;
        // Two dialogs are expected in the whole test, each with one warning. Qt Test fails if an
        // announced message does not come.
        for (int i = 0; i < 2; ++i) // no translation is loaded
            QTest::ignoreMessage(QtWarningMsg,
                                 QRegularExpression("Argument missing: DownloadMay.*Main gate"));
        Site().Refuse("Transfer", "", 50, 5, -1);
        const std::string strGuid = rig.Add("cam-gate");
        AWAIT_STORY(rig, strGuid, "add exceptionStop");
        // The dialog appears for the first failure; the second one, after "continue", is only
        // reported.
        QTRY_COMPARE(user.iDialogs, 1);
        Rig::Command(strGuid, "continue");
        AWAIT_STORY(rig, strGuid, "add exceptionStop exceptionStop");

        // Made without the download centre, so the test starts the task itself, twice. The first
        // failure leaves no report, the second is reported as usual, and together they add a
        // single dialog.
        const auto pPictures = CBaseDownloadTask::Create<DownloadPicTask>(
            0, DownloadPicTask::Pictures{{"a", 1}}, rig.Folder().path().toStdString(),
            Element("cam-gate")->GetCameraInfo(), "test", false, "pictures", nullptr, nullptr);
        pPictures->PromptOnFailure();
        QVERIFY(pPictures->start());
        QTRY_VERIFY(pPictures->IsStopped());
        QCOMPARE(rig.Story("pictures"), QString());
        QVERIFY(pPictures->start());
        AWAIT_STORY(rig, "pictures", "exceptionStop");
        QCOMPARE(user.iDialogs, 2);
    }

    void everythingEndsTwiceWhileAllKindsRunAndWait()
    {
        Rig rig;
        Site().SetAnswer("DownloadHold", "10");
        const auto* pMicrophone = Element<kestro::IAudioInput>("mic-lobby");
        const std::time_t tBegin = rig.m_tBegin, tEnd = tBegin + 2;
        // 4 rounds of 5 kinds give 20 downloads. 16 of them run and have a file; the other 4 wait.
        for (int i = 0; i < 4; ++i) {
            rig.Add("cam-lobby");
            rig.AddFromDevice("cam-staff");
            Downloads().addDownloadAudioTask(pMicrophone, tBegin, tEnd, "test", {}, nullptr);
            Downloads().addDownloadWithAudioTask(Element("cam-lobby"), pMicrophone, tBegin, tEnd, "test", {},
                                                 nullptr, true, false, {});
            Downloads().addTaskVideoDownloadTask(Element<kestro::ITask>("task-dock"), tBegin, tEnd, "test",
                                                 {}, nullptr);
        }
        QTRY_COMPARE(rig.m_vecGuids.size(), 20U);
        QTRY_COMPARE(rig.Files().size(), 16);
        ForbidCamera(Rights::Download, "cam-staff");
        // NewGuid first marks the 20 ids as known. Otherwise the refused download would seem to
        // have one of them as its own.
        QVERIFY(rig.NewGuid().size() && rig.AddFromDevice("cam-staff").empty());
        for (int iRound = 0; iRound < 2; ++iRound) {
            Downloads().StopAllTasks();
            Downloads().AwaitStops();
            // AwaitStops returns only when the files are gone, hence no retry here.
            QCOMPARE(rig.Files(), QStringList());
            QCoreApplication::processEvents();
            for (const std::string& strGuid : rig.m_vecGuids)
                Rig::Command(strGuid, "continue");
        }
        // cam-lobby is named twice: removing a camera that is already gone must do no harm.
        for (const char* szCamera : {"cam-lobby", "cam-staff", "cam-dock", "cam-lobby"})
            Site().RemoveCamera(szCamera);
        Downloads().StopAllTasks();
        Downloads().AwaitStops();
        QCoreApplication::processEvents();
        const auto failuresOf = [&](const std::string& strGuid) {
            return rig.Story(strGuid).count("exceptionStop");
        };
        for (const std::string& strGuid : rig.m_vecGuids) {
            const int iBefore = failuresOf(strGuid);
            // With the cameras gone, each attempt must end in exactly one more failure. The second
            // "delete" meets an id that is already unknown.
            Rig::Command(strGuid, "continue");
            QTRY_COMPARE(failuresOf(strGuid), iBefore + 1);
            Rig::Command(strGuid, "delete");
            Rig::Command(strGuid, "delete");
        }
        QCOMPARE(rig.Files(), QStringList());
    }

    void leavingEndsTheWaitForASearch()
    {
        Rig rig;
        Site().SetAnswer("SearchHeld", "1");
        QElapsedTimer waited;
        waited.start();
        // Add waits for its search in an event loop of its own. The inner timer is set before
        // that, so quit arrives while the search is still held, and it must end both loops without
        // a download or a notice.
        QTimer::singleShot(0, &rig, [&rig] {
            QTimer::singleShot(0, &rig, &QCoreApplication::quit);
            rig.Add("cam-gate");
        });
        QCoreApplication::exec();
        QVERIFY(waited.elapsed() < testsupport::PatienceMs); // the search alone would wait a minute
        QVERIFY(rig.m_vecGuids.empty() && Rig::NoticeTexts().isEmpty());
    }

    void searchCountsInTimeThoughAnotherHoldsItsLoop()
    {
        Rig rig;
        // Runs inside the search loop of the first Add. Once that search has its answer, the
        // second Add holds up the loop, and then the time limit fires. The answer came in time, so
        // the first search must still count as successful.
        QTimer::singleShot(0, &rig, [&rig] {
            QTRY_COMPARE(Site().CountCalls("SearchAnswer", "cam-gate"), 1);
            rig.Add("cam-yard");
            LetAMinutePass();
        });
        rig.Add("cam-gate");
        // The outer Add returns after the nested one, so both ids are there by now.
        QCOMPARE(rig.m_vecGuids.size(), 2U);
        QCOMPARE(Rig::NoticeTexts(), QString());
    }

    void soundAloneAndBesideTheVideo()
    {
        Rig rig;
        const auto* pMicrophone = Element<kestro::IAudioInput>("mic-lobby");
        Downloads().addDownloadAudioTask(pMicrophone, rig.m_tBegin, rig.m_tBegin + 2, "test", "sound",
                                         nullptr);
        const std::string strSound = rig.NewGuid();
        AWAIT_STORY(rig, strSound, "add finishAFile autoStop");
        // A WAV header of 44 bytes and two seconds of 16,000 bytes each: 32,044.
        QCOMPARE(QFileInfo(rig.Folder().filePath("sound.wav")).size(), 44 + 2 * 16000);

        const auto addBoth = [&](const char* szName) {
            Downloads().addDownloadWithAudioTask(Element("cam-lobby"), pMicrophone, rig.m_tBegin,
                                                 rig.m_tBegin + 1, "test", szName, nullptr, true, false, {});
            return rig.NewGuid();
        };
        const std::string strBoth = addBoth("both");
        AWAIT_STORY(rig, strBoth, "add startStreamRecombination autoStopStreamRecombination autoStop");
        // The sound can then not be joined to the video. The download still ends well, with the
        // failed step in its story, and leaves mute.mp4 as its only file.
        Site().Refuse("Recombine", "", 4, 78);
        const std::string strMute = addBoth("mute");
        AWAIT_STORY(rig, strMute, "add startStreamRecombination exceptionStopStreamRecombination autoStop");
        QCOMPARE(rig.Files(), QStringList({"both.mp4", "both.wav", "mute.mp4", "sound.wav"}));
    }

    void targetSearch()
    {
        Rig rig;
        // The target also serves as the file's name.
        const auto add = [&](const char* szTarget) {
            Downloads().addDownloadWithAudioTask(Element("cam-lobby"), nullptr, rig.m_tBegin,
                                                 rig.m_tBegin + 40, "test", szTarget, nullptr, true, false,
                                                 szTarget);
            return rig.NewGuid();
        };
        const std::string strCars = add("vehicle");
        AWAIT_STORY(rig, strCars, "add exceptionStop");
        // The camera's name and the text follow each other without a gap, and this must be the
        // only notice.
        QTRY_COMPARE(Rig::NoticeTexts(), QString("LobbyNoFileFound"));

        Site().SetAnswer("SearchHeld", "1");
        const std::string strPeople = add("human");
        // The first call was the search for vehicles, so the second shows that the search for
        // people is under way.
        QTRY_COMPARE(Site().CountCalls("SearchRecordFilesTarget"), 2);
        Rig::Command(strPeople, "pause"); // holds this thread, whose event loop the search needs
        Site().SetAnswer("SearchHeld", "");
        Rig::Command(strPeople, "continue");
        AWAIT_STORY(rig, strPeople, "add manualStop autoStop");
        QCOMPARE(rig.Files(), QStringList("human.mp4"));
    }

    void pictures()
    {
        Rig rig;
        QVERIFY(rig.Folder().mkpath("."));
        // An empty file that already has the first picture's name. It must stay as it is, and the
        // picture becomes 10_0001.jpg.
        QVERIFY(QFile(rig.Folder().filePath("10.jpg")).open(QIODevice::WriteOnly));
        DownloadPicTask::Pictures pictures;
        // Numbers from 10 to 49 have two digits each, so sorting by name keeps them in order.
        for (int i = 10; i < 50; ++i)
            pictures[std::to_string(i)] = static_cast<int>(rig.m_tBegin) + i;
        {
            // 40 pictures with 20 handles: the task fails unless it closes files as it goes. The
            // block ends before the folder is read, which restores the limit.
            const FewHandles few(20);
            Downloads().addDownloadPicTask(0, pictures, rig.Folder().path().toStdString(),
                                           Element("cam-gate")->GetCameraInfo(), "test", false);
            const std::string strGuid = rig.NewGuid();
            AWAIT_STORY(rig, strGuid, "add autoStop");
        }
        const QStringList all =
            rig.Folder().entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot);
        // 40 pictures and the earlier file make 41. Folders and hidden entries are listed too, so
        // a leftover of the work would show.
        QCOMPARE(all.size(), 41);
        QCOMPARE(all.mid(0, 3), QStringList({"10.jpg", "10_0001.jpg", "11.jpg"}));
        // Leaves out the first entry, the empty 10.jpg, which is no picture.
        for (const QString& strName : all.mid(1))
            QVERIFY(!QImage(rig.Folder().filePath(strName)).isNull());
        QVERIFY(Rig::NoticeTexts().contains(rig.Folder().path() + "/"));
    }

    void taskVideoBecomesAvi()
    {
        Rig rig;
        // File format 1 asks for AVI, where the other tests use 0 and get MP4.
        Rig::Configure(rig.Folder().path() + "/", 1);
        Downloads().addTaskVideoDownloadTask(Element<kestro::ITask>("task-dock"), rig.m_tBegin,
                                             rig.m_tBegin + 2, "test", "task", nullptr);
        const std::string strGuid = rig.NewGuid();
        AWAIT_STORY(rig, strGuid, "add autoStop");
        QTRY_COMPARE(Viewdex::CLocalLogManager::Instance().Logs().size(), 2U);
        QCOMPARE(Viewdex::CLocalLogManager::Instance().Logs()[1].iElementType, 61);
        QCOMPARE(rig.Files(), QStringList("task.avi"));
        QVERIFY(Avlume::VideoReader().Open(rig.Folder().filePath("task.avi").toStdString()));
        QCOMPARE(Rig::NoticeTexts(), QString());
    }

    void cloudDownloadWithFlowControl()
    {
        Rig rig;
        Site().SetAnswer("DownloadHold", "10");
        // Passed by pointer and declared before the controller, so it outlives it.
        Replora::CNubraFile file(rig.m_tBegin, rig.m_tBegin + 2);
        auto pController = std::make_unique<CCameraDownloadController>();
        // Refused with a notice as long as nothing is being downloaded. The same call succeeds
        // after the start, with a notice of its own.
        QVERIFY(!pController->SetFlowControl(100));
        QVERIFY(pController->SetParams(Element("cam-hut"), true, 0, nullptr, false));
        pController->StartNubraDownload(0, {&file}, rig.m_tBegin, rig.m_tBegin + 2, rig.m_tBegin,
                                        rig.m_tBegin + 2, "hut");
        QVERIFY(std::ranges::any_of(Site().Journal(), [](const host::JournalLine& line) {
            return line.strOperation == "setNubraSession" && line.strArguments == "open";
        }));
        QVERIFY(pController->SetFlowControl(100));
        QCOMPARE(Rig::NoticeTexts(),
                 QString("TheFlowControlCanOnlyBeSetWhenDownloading\nCompletedToConfigureTheFlowControl"));
        QTRY_COMPARE(rig.Files(), QStringList("hut.mp4.part"));
        // Destroying the controller in the middle of the transfer has to end it and remove the
        // partial file before reset returns, so the folder is compared at once.
        pController.reset();
        QCOMPARE(rig.Files(), QStringList());
    }
};

TEST_MAIN(DownloadTest)
#include "DownloadTest.moc"

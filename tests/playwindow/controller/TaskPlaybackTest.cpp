// Playing back an analysis task and a door station.

#include "PlaybackRig.h"
#include "playwindow/controller/Playback/AccessDevicePlaybackController.h"
#include "playwindow/controller/Playback/TaskPlaybackController.h"
#include "site/Elements.h"

using namespace playback;

class TaskPlaybackTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void PlaysAndSteers();
    void ReportsEveryFailure_data();
    void ReportsEveryFailure();
    void PlaysOnlyWhatWasLastAskedFor();
    void GoesOnWhereItBrokeOff();
    void SaysThatAClipOrItsSoundGoesOn();
    void FinishesAClip_data();
    void FinishesAClip();
    void SaysAtOnceThatAClipIsGone();
    void PlaysADoorStation();
};

namespace {

// Null if the site has no such element, as after its removal, or if the element is not a task.
const kestro::ITask* Task()
{
    return dynamic_cast<const kestro::ITask*>(host::Elements::Instance().Find("task").get());
}

// The widget is both the window that is played in and the controller's parent. Member initialisers
// run before the constructor's body, so pController exists when the signals are connected.
struct TaskPlayer : QWidget
{
    TaskPlayer()
    {
        connect(pController, &TaskPlaybackController::signalPlaybackSucceed, this, [this] { ++iStarts; });
        connect(pController, &TaskPlaybackController::signalPlaybackFailed, this,
                [this](const std::string& strGuid, bool bLiveview) {
                    // Adds one only if the failure names this task and is not marked as live view,
                    // so a wrong argument shows up as a missing failure.
                    iFailures += strGuid == "task" && !bLiveview;
                });
    }

    TaskPlaybackController* operator->() { return pController; }
    bool Start(std::time_t tStart = Begin + 60)
    {
        return pController->StartPlayback(Task(), winId(), Begin, End, tStart);
    }
    bool Play()
    {
        // iStarts is never reset, so this proves only the first start; after that it would return
        // true without waiting.
        return Start() && testsupport::Eventually([this] { return iStarts > 0; });
    }

    // Deleted with the widget. A test may delete it earlier, since a QObject then removes itself
    // from its parent.
    TaskPlaybackController* pController = new TaskPlaybackController(this);
    int iStarts = 0;
    int iFailures = 0;
};

} // namespace

void TaskPlaybackTest::init()
{
    BuildRecordedSite();
    host::Elements::Instance().Add(host::Task{"task", "Gate count", "CAM-A"});
}

void TaskPlaybackTest::PlaysAndSteers()
{
    Rig rig;
    TaskPlayer player;
    QSignalSpy ticks(player.pController, &TaskPlaybackController::signalUpdateTimeBar);
    QVERIFY(player.Play() && ticks.wait(testsupport::PatienceMs));
    // While paused, Fast is accepted but does not reach the site, and stepping by a picture is
    // then refused.
    QVERIFY(player->Pause(true) && player->Fast() && !player->Frame());
    QCOMPARE(Site().CountCalls("Fast"), 0);
    player->SetPlaybackTime(Begin + 400);
    QVERIFY(player->GetOSDTime() >= Begin + 400);
    // After the jump, stepping works again, and it leaves the playback in a state in which pausing
    // is refused.
    QVERIFY(player->Frame() && !player->Pause(true));
    player->Capture();
    QCOMPARE(FilesOf(rig, "*.jpg").size(), 1);
    QCOMPARE(Logs(), QStringList({"802 task", "806 task"}));
    QCOMPARE(Viewdex::CLocalLogManager::Instance().Logs().front().iElementType, 61);

    // One second before the end, so that the end comes by itself. It is announced as completed and
    // must not count as a failure.
    player->SetPlaybackTime(End - 1);
    QTRY_COMPARE(Titles().last(), "|Gate count PlaybackCompleted");
    player->DisableParams();
    player->SetPlaybackTime(Begin);
    // After DisableParams a jump back must not start the playback again.
    QVERIFY(!player->IsPlaybacking());
    QCOMPARE(player.iFailures, 0);
}

void TaskPlaybackTest::ReportsEveryFailure_data()
{
    QTest::addColumn<QString>("strRefused");
    // right is not a call of the site. In that row the right to play back is taken away instead,
    // and the refusal set below meets no call.
    for (const char* szRefused :
         {"SearchRecordFiles", "SearchAnswer", "right", "StartSequencePlayback", "ConnectPlayback"})
        QTest::newRow(szRefused) << szRefused;
}

void TaskPlaybackTest::ReportsEveryFailure()
{
    QFETCH(QString, strRefused);
    ForbidCamera(Rights::Playback, "task", strRefused == "right");
    Site().Refuse(strRefused.toStdString(), "task", 50, 7);
    TaskPlayer player;
    player.Start();
    // Exactly one message is expected, however far the playback got before it failed.
    QTRY_COMPARE(Titles().size(), 1);
    QTRY_COMPARE(player.iFailures, strRefused == "ConnectPlayback" ? 0 : 1); // it can be started again
    QVERIFY(!player->IsPlaybacking());
}

void TaskPlaybackTest::PlaysOnlyWhatWasLastAskedFor()
{
    TaskPlayer player;
    std::time_t tBegin = 1;
    std::time_t tEnd = 2;
    // Without a playback the two arguments must stay as they were.
    player->GetPlaybackTime(tBegin, tEnd);
    QVERIFY(tBegin == 1 && tEnd == 2);

    QSignalSpy interrupted(player.pController, &TaskPlaybackController::signalSearchFileInterruptOrFailed);
    // Holding back the answers makes sure that the second start comes while the first is still
    // searching.
    Site().SetAnswer("SearchHeld", "1");
    QVERIFY(player.Start(Begin) && player.Start(Begin + 400));
    Site().SetAnswer("SearchHeld", "");
    QTRY_COMPARE(player.iStarts, 1);
    // The one start that arrives belongs to the second request: from Begin the clock would be far
    // below Begin + 400. The first is dropped without a signal.
    QVERIFY(player->GetOSDTime() >= Begin + 400 && interrupted.isEmpty());

    int iFinds = 0;
    connect(player.pController, &TaskPlaybackController::signalSearchFileSucceed, this, [&] { ++iFinds; });
    QVERIFY(player->SearchRecordFiles(Task(), Begin, End));
    QTRY_COMPARE(iFinds, 1);
    QVERIFY(player.Start());
    // Stopped while the search still runs. The search itself is reported as succeeded, but no
    // second sequence may be started from it.
    player->StopPlayback();
    QTRY_COMPARE(iFinds, 2);
    QCOMPARE(Site().CountCalls("StartSequencePlayback"), 1);
    QCOMPARE(player.iFailures, 0);
}

void TaskPlaybackTest::GoesOnWhereItBrokeOff()
{
    TaskPlayer player;
    QVERIFY(player.Play());
    player->SetPlaybackTime(Begin + 400);
    Site().SetDeviceOnline("device", false);
    QTRY_COMPARE(Titles(), QStringList{"Gate count|PlaybackFailed: Error 50-7"});
    Site().SetDeviceOnline("device", true);
    // This is the controller's own Play, not the helper's. After a break it goes on from the last
    // position, Begin + 400; after StopPlayback it starts from the time first asked for, Begin +
    // 60. The ten seconds allow for what has played meanwhile.
    QVERIFY(player->Play());
    QVERIFY(std::abs(player->GetOSDTime() - (Begin + 400)) < 10);
    player->StopPlayback();
    QVERIFY(player->Play());
    QVERIFY(std::abs(player->GetOSDTime() - (Begin + 60)) < 10);
}

void TaskPlaybackTest::SaysThatAClipOrItsSoundGoesOn()
{
    Rig rig;
    TaskPlayer player;
    QVERIFY(player.Play() && player->OpenSound());
    player->StartClips();
    // Both calls are refused, so the clip and the sound really go on. The controller must say so
    // and keep both states on.
    for (const char* szRefused : {"StopClips", "CloseSound"})
        Site().Refuse(szRefused, "task", 50, 7);
    player->StopClips();
    player->CloseSound();
    QVERIFY(player->IsClips() && player->IsOpenSound());
    QCOMPARE(Titles(),
             (QStringList{"Gate count|StopRecording: Error 50-7", "Gate count|CloseVoice: Error 50-7"}));
}

void TaskPlaybackTest::FinishesAClip_data()
{
    QTest::addColumn<QString>("strEnd");
    for (const char* szEnd : {"left", "closed", "task removed", "folder full"})
        QTest::newRow(szEnd) << szEnd;
}

void TaskPlaybackTest::FinishesAClip()
{
    QFETCH(QString, strEnd);
    Rig rig;
    TaskPlayer player;
    QVERIFY(player.Play());
    player->StartClips();
    const std::time_t tClip = player->GetOSDTime();
    // The clock counts whole seconds, so a clip begun at Begin + 60 runs until at least Begin + 62
    // and has pictures to keep.
    QTRY_VERIFY(player->GetOSDTime() > tClip + 1);
    if (strEnd == "left")
        player->DisableParams();
    else if (strEnd == "closed")
        delete player.pController;
    else if (strEnd == "folder full")
        Site().SetAnswer("RecordSpace", "full");
    else
        host::Elements::Instance().Remove("task");
    // Each way of ending must leave the same log and one film. Only the full folder adds a
    // message.
    QTRY_COMPARE(Logs(), QStringList({"802 task", "807 task", "808 task"}));
    QCOMPARE(FilesOf(rig, "*.mp4").size(), 1);
    QCOMPARE(Titles().filter("NoEnoughHDDSpace").size(), strEnd == "folder full" ? 1 : 0);
}

void TaskPlaybackTest::SaysAtOnceThatAClipIsGone()
{
    Rig rig;
    Player camera;
    TaskPlayer task;
    QVERIFY(camera.Play() && camera->StartClips());
    QVERIFY(task.Play());
    task->StartClips();
    QVERIFY(QDir(rig.m_folder.path()).removeRecursively());
    // Taking the folder away ends both clips, the camera's and the task's, with one message each
    // and without the log lines a finished clip leaves.
    QTRY_COMPARE(Titles().filter("ClippingFailed: Error 54-18").size(), 2);
    QCOMPARE(Logs().filter(QRegularExpression("^80[78]")), QStringList());
}

void TaskPlaybackTest::PlaysADoorStation()
{
    QWidget window;
    AccessDevicePlaybackController controller;
    // Stopping before anything was started has to be allowed.
    controller.StopPlayback();
    // Nothing is recorded after End, so the call itself is refused. The distance of ten seconds
    // keeps the range from touching the last file.
    QVERIFY(!controller.StartPlayback(Camera(), End + 10, End + 70, window.winId()));
    QVERIFY(controller.StartPlayback(Camera(), Begin, End, window.winId()) && controller.IsPlaybacking());
    controller.StopPlayback();
    QVERIFY(!controller.IsPlaybacking());
}

TEST_MAIN(TaskPlaybackTest)
#include "TaskPlaybackTest.moc"

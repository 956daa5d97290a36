// Tasks and access devices in a cell: live, played back, and in each other's way.

#include "playwindow/PlayWindowContext.h"
#include "playwindow/controller/PlaybackRig.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/LiveView/cell/CellTasks.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"
#include "site/Elements.h"
#include "support/SmallDisk.h"

#include <hubcore/hubcore.h>

using namespace playback;
using Cell = CStreamPlayWindowWithTask;
using Bar = CStreamPlayStateBarSupportTimeSlider;

// Drives one cell that can show a task live, play back the task's recordings, play an access
// device's recordings or show a plain camera, and checks that starting one ends the others. Before
// each test init builds the site anew; the test makes a TaskCell, which is the cell's owner for
// live view and playback alike, and steers it through menu entries, toolbar actions and signals.
// Much of the outcome arrives through the event loop, so such checks poll with the QTRY macros.
// They look at the outside: bar, tip, notice titles, logs and recorded files.
class TaskCellTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void PlaysLosesAndFindsATask();
    void DropsLateReportsOfAFormerTask();
    void RefusesWhatIsNoTask();
    void FinishesARecording_data();
    void FinishesARecording();
    void PlaysBackAndReturns();
    void LeavesAPlaybackThatFails_data();
    void LeavesAPlaybackThatFails();
    void PlaysOneThingAtATime();
    void ShowsTheIconsOfWhatPlays();
    void SaysThatADoorsRecordingsHaveEnded_data();
    void SaysThatADoorsRecordingsHaveEnded();
    void SteersAPlayback();
    void KnowsWhichMinutesItPlays();
    void StopsAPlaybackBeforeItsPicture();
    void KeepsWhatAFullDiskHolds();
    void EndsWhateverRuns_data();
    void EndsWhateverRuns();
};

namespace {

// Stands in for both owners that the cell expects, by handing itself over twice in the
// constructor. The cell calls back into this object, so it must not outlive it; holding it in a
// unique_ptr also lets a test delete the cell early and still read the rig's files and logs.
struct TaskCell : CLiveViewControllerPlugin, CLiveViewPlaybackPlugin
{
    TaskCell()
    {
        // The context gets its group manager before the cell exists, so that whatever the cell
        // looks up while it is being built finds one.
        CPlayWindowContext::Instance().SetGroupManager(&groups);
        pCell = std::make_unique<Cell>(QList<CLiveViewMenuMgr::LiveViewActionType>(),
                                       QList<PlaybackMenuParam::PlaybackActionType>(), this, this, nullptr,
                                       true, 1, true);
        pCell->resize(480, 320);
        pCell->show();
    }

    kestro::IElement* FindElement(const std::string& strId) override
    {
        return groups.GetElementByGuid(strId).get();
    }
    std::time_t GetBeginTime() override { return Begin; }
    std::time_t GetEndTime() override { return End; }
    // Instant playback counts back from here: the 30 second entry starts at End - 130, which is
    // the time that PlaysBackAndReturns looks for.
    std::time_t GetCurrentTime() override { return End - 100; }

    Cell* operator->() { return pCell.get(); }
    QAction* Entry(TaskLiveviewMenu enMenu)
    {
        return pCell->findChild<TaskLiveviewMenuMgr*>()->GetAction(enMenu);
    }
    QAction* Entry(TaskPlaybackMenu enMenu)
    {
        return pCell->findChild<TaskPlaybackMenuMgr*>()->GetAction(enMenu);
    }
    TaskPlaybackController& Player() { return *pCell->findChild<TaskPlaybackController*>(); }
    int BarType() { return pCell->findChild<Bar*>()->GetToolBarType(); }
    // isHidden() asks for the widget's own state, so the answer does not depend on whether the
    // window around it is on screen. The child has to exist, as the pointer is not checked.
    bool HasTip() { return !pCell->findChild<QWidget*>("m_pLiveViewEventTip")->isHidden(); }

    // Succeeds if the first result reported for the task is true. QSignalSpy::wait() counts just
    // what is emitted after it begins, so the result has to come through the event loop and not
    // from within StartTaskLiveView.
    bool Play()
    {
        QSignalSpy spy(pCell.get(), &Cell::signalPlayResult);
        return pCell->StartTaskLiveView("task-1") && spy.wait(testsupport::PatienceMs) &&
               spy.first().first().toBool();
    }
    // Needs a task that is playing live. It takes the vanished live view as the sign that playback
    // has begun, so signalPlaybackResult may still be on its way when this returns true; a test
    // that needs it must wait for it.
    bool PlayBack()
    {
        ChooseEntry(Entry(TaskMenuInstantPlayback30s));
        return testsupport::Eventually([this] { return !pCell->IsLiveViewShown(); });
    }

    // Members are destroyed from the last to the first: the cell goes while the rig and the group
    // manager still stand. Keep pCell at the end.
    hubcore::CGroupManagerDeletage groups;
    Rig rig;
    std::unique_ptr<Cell> pCell;
};

// Matches part of a title, and counts over the titles gathered so far and not since the last call.
// An expected count of 1 therefore also says that the notice was not repeated.
int NoticesWith(const QString& strText)
{
    return Titles().filter(strText).size();
}

// Counts the recordings that a local player agrees to open. A file that was cut off without a
// proper end may have a name and a size and still fail here.
int PlayableFiles(const Rig& rig)
{
    return int(std::ranges::count_if(FilesOf(rig, "*.mp4"), [&](const QString& strName) {
        return Avlume::CPlayLocalFile().StartPlay(rig.m_folder.filePath(strName).toStdString(), {}, {});
    }));
}

} // namespace

// Qt Test calls this before each test function and again before each data row, so a right
// withdrawn or a task removed in one row is back in the next.
void TaskCellTest::init()
{
    BuildRecordedSite();
    host::Elements::Instance().Add(host::Task{"task-1", "Gate count", "CAM-A", "channel", "Channel"});
}

void TaskCellTest::PlaysLosesAndFindsATask()
{
    TaskCell cell;
    QVERIFY(cell.Play());
    QCOMPARE(Arguments("StartPreview"), "100,0");
    QCOMPARE(Logs(), QStringList{"200 task-1"});
    QCOMPARE(cell.BarType(), Bar::TaskLiveView);

    QSignalSpy results(cell.pCell.get(), &Cell::signalPlayResult);
    Report("task-1", CPreviewObserver::STREAM_LOST);
    Report("task-1", CPreviewObserver::STREAM_LOST);
    // Both losses have to be handled before the notices are counted; otherwise a count of 1 could
    // merely mean that the second report had not arrived. Each loss gives a result, but the two
    // share one notice.
    QTRY_COMPARE(results.size(), 2);
    QCOMPARE(NoticesWith("FailedToGetStreamStartReconnection"), 1);
    QTRY_VERIFY(cell.HasTip());
    Report("task-1", CPreviewObserver::STREAM_CONNECTED);
    QTRY_VERIFY(!cell.HasTip());
    QCOMPARE(NoticesWith("Gate countReconnected"), 1);

    ChooseEntry(cell.Entry(TaskMenuSound));
    QTRY_COMPARE(cell.Entry(TaskMenuSound)->text(), "CloseVoice");
    ChooseEntry(cell.Entry(TaskMenuScreenshot));
    ChooseEntry(cell.Entry(TaskMenuStopLiveView));
    // The list is compared whole, so order counts too: three entries were chosen, and they add
    // just two lines to the first.
    QCOMPARE(Logs(), (QStringList{"200 task-1", "204 task-1", "201 task-1"}));
    QCOMPARE(cell.Entry(TaskMenuSound)->text(), "AudioOn");
}

void TaskCellTest::DropsLateReportsOfAFormerTask()
{
    TaskCell cell;
    // Starting the camera makes task-1 the former task of this cell.
    QVERIFY(cell.Play() && cell->StartLiveView("CAM-B", 2, false));
    QSignalSpy results(cell.pCell.get(), &Cell::signalPlayResult);
    CPreviewObserver::Param late;
    late.strGuid = "task-1";
    for (const int iKind : {CPreviewObserver::STREAM_LOST, CPreviewObserver::CONNECT_FAILED,
                            CPreviewObserver::STREAM_CONNECTED, CPreviewObserver::PLAYING}) {
        late.iKind = iKind;
        // The reports go straight into the controller under the old guid, whatever the cell plays
        // now. Each kind would otherwise leave a trace: a result, a notice or a change of the tip.
        cell->findChild<TaskLiveViewController*>()->UpdatePreview(late);
    }
    QCOMPARE(results.size(), 0);
    QCOMPARE(Titles(), QStringList());
    QVERIFY(!cell.HasTip());
}

void TaskCellTest::RefusesWhatIsNoTask()
{
    TaskCell cell;
    // A camera that exists is refused just like an id that nobody has: the id must be that of a
    // task.
    for (const char* szId : {"CAM-A", "nothing"})
        QVERIFY(!cell->StartTaskLiveView(szId) && cell.HasTip());
    // This call wants the id of the analysing channel. The task's own id is refused, while
    // "channel" leads to task-1, provided that the right to view the task is there.
    QVERIFY(!cell->StartTaskLiveViewWithAnalyzeChannel("task-1"));
    ForbidCamera(Rights::LiveView, "task-1");
    QVERIFY(!cell->StartTaskLiveViewWithAnalyzeChannel("channel"));
    ForbidCamera(Rights::LiveView, "task-1", false);
    QVERIFY(cell->StartTaskLiveViewWithAnalyzeChannel("channel"));
    QCOMPARE(cell->GetPreviewTask()->GetGuid(), "task-1");

    // Once the preview is released the controller takes no further task, not even one that played
    // a moment ago.
    cell->findChild<TaskLiveViewController*>()->ReleasePreview();
    QVERIFY(!cell->GetPreviewTask() && !cell->StartTaskLiveView("task-1"));
}

void TaskCellTest::FinishesARecording_data()
{
    QTest::addColumn<QString>("end");
    for (const char* szEnd : {"entry", "task removed", "cell deleted"})
        QTest::newRow(szEnd) << szEnd;
}

void TaskCellTest::FinishesARecording()
{
    QFETCH(QString, end);
    TaskCell cell;
    QVERIFY(cell.Play());
    // Two reports of statistics have a second's pictures between them.
    int iSeconds = 0;
    // The cell is the context object of this connection, so the connection ends with it in the row
    // that deletes the cell.
    connect(cell->findChild<TaskLiveViewController*>(), &TaskLiveViewController::signalUpdatePreview,
            cell.pCell.get(), [&](const CPreviewObserver::Param& param) {
                iSeconds += param.iKind == CPreviewObserver::STATISTICS;
            });
    ChooseEntry(cell.Entry(TaskMenuRecording));
    QTRY_VERIFY(iSeconds >= 2);
    QCOMPARE(cell.Entry(TaskMenuRecording)->text(), "StopRecording");
    if (end == "entry") {
        ChooseEntry(cell.Entry(TaskMenuRecording));
    } else if (end == "task removed") {
        // Nothing connects the site to the cell in this test, so the cell is told by hand after
        // the task is gone.
        host::Elements::Instance().Remove("task-1");
        cell->OnPlaybackElementRemoved("task-1");
        QVERIFY(!cell->IsOtherPlaying());
    } else {
        cell.pCell.reset();
    }
    // However the recording ends, it has to be closed properly: one log line, one film and one
    // still picture that goes with it.
    QTRY_VERIFY(Logs().contains("206 task-1"));
    QCOMPARE(FilesOf(cell.rig, "*_*_*_0001.mp4").size(), 1);
    QCOMPARE(FilesOf(cell.rig, "*_*_*_0001.jpg").size(), 1);
}

void TaskCellTest::PlaysBackAndReturns()
{
    TaskCell cell;
    QSignalSpy results(cell.pCell.get(), &Cell::signalPlaybackResult);
    QVERIFY(cell.Play() && cell.PlayBack());
    QTRY_COMPARE(results.size(), 1);
    QVERIFY(results.first().first().toBool());
    QCOMPARE(cell.BarType(), Bar::TaskPlayback);
    ChooseEntry(cell.Entry(TaskPlaybackMenuPause));
    QTRY_COMPARE(cell.Entry(TaskPlaybackMenuPause)->text(), "Play");
    // The owner's time is End - 100 and the entry goes back 30 seconds, which gives End - 130. The
    // margin of 10 covers what played before the pause; without the pause the time would run on
    // during the check.
    QVERIFY(std::abs(cell.Player().GetOSDTime() - (End - 130)) < 10);
    QVERIFY(cell->HandlePlaybackToolBarAction(PlaybackMenuParam::PlaybackActionScreenshot));

    cell->SetReturnToLiveView(false); // not for the user's own wish
    ChooseEntry(cell.Entry(TaskPlaybackMenuSwitchToLiveView));
    QVERIFY(cell->IsLiveViewShown() && cell->GetPreviewTask());
    QCOMPARE(cell.BarType(), Bar::TaskLiveView);
    // The playback was left while paused, and its entry must not carry that into the next
    // playback.
    QCOMPARE(cell.Entry(TaskPlaybackMenuPause)->text(), "Pause");
    // A time chosen on the slider after the playback was left must not start it again.
    emit cell->findChild<Bar*>()->signalTaskPlaybackSetTime(Begin + 10);
    QVERIFY(!cell.Player().IsPlaybacking());

    QVERIFY(cell.PlayBack());
    // Returning is still switched off here, yet an explicit stop brings the live view back all the
    // same.
    cell->StopTaskPlayback();
    QVERIFY(cell->IsLiveViewShown() && !cell.Player().IsPlaybacking());
}

void TaskCellTest::LeavesAPlaybackThatFails_data()
{
    QTest::addColumn<bool>("forbidden");
    QTest::addColumn<bool>("returns");
    QTest::newRow("no recordings") << false << true;
    QTest::newRow("no right") << true << true;
    QTest::newRow("the owner is told") << true << false;
}

void TaskCellTest::LeavesAPlaybackThatFails()
{
    QFETCH(bool, forbidden);
    QFETCH(bool, returns);
    if (forbidden)
        ForbidCamera(Rights::Playback, "task-1");
    else
        host::Recordings::Set("CAM-A", {});
    TaskCell cell;
    cell->SetReturnToLiveView(returns);
    QSignalSpy results(cell.pCell.get(), &Cell::signalPlaybackResult);
    QVERIFY(cell.Play());
    ChooseEntry(cell.Entry(TaskMenuInstantPlayback1m));
    QTRY_COMPARE(cell.BarType(), Bar::TaskLiveView);
    QVERIFY(cell->IsLiveViewShown() && cell->GetPreviewTask() && !Titles().isEmpty());
    // The live picture returns in all three rows. The setting decides who deals with the failure:
    // if the cell returns by itself it sends no result, otherwise the owner gets exactly one.
    QCOMPARE(results.size(), returns ? 0 : 1);
}

void TaskCellTest::PlaysOneThingAtATime()
{
    TaskCell cell;
    const auto* pDoor = cell->findChild<AccessDevicePlaybackController*>();
    // The && chains in this test rely on evaluation from left to right: each call starts something
    // while the thing before it is still playing.
    QVERIFY(cell->StartLiveView("CAM-B", 2, false) && cell.Play());
    QVERIFY(!cell->IsLiveViewWorking());
    QVERIFY(cell.PlayBack() && cell->StartAccessDevicePlayback(Camera(), Begin, End));
    // The door's playback ends two things at once, the task's playback and the live task that
    // waited behind it.
    QVERIFY(pDoor->IsPlaybacking() && !cell.Player().IsPlaybacking() && !cell->GetPreviewTask());
    const auto* pPlaybackIcon = cell->findChild<QWidget*>("m_pLabPlaybackState");
    QVERIFY(!pPlaybackIcon->isHidden());
    QVERIFY(cell.Play() && !pDoor->IsPlaybacking() && pPlaybackIcon->isHidden());
    QVERIFY(cell.PlayBack() && cell->StartLiveView("CAM-B", 2, false));
    QVERIFY(!cell->IsOtherPlaying() && !cell.Player().IsPlaybacking() && cell->IsLiveViewShown());
    QCOMPARE(cell.BarType(), Bar::LiveView);
    QVERIFY(cell.Play() && cell.PlayBack());
    cell->OnCloseBtnClicked();
    QVERIFY(!cell->IsOtherPlaying() && !cell.Player().IsPlaybacking());
    // A span that lies wholly before Begin is refused at once.
    QVERIFY(!cell->StartAccessDevicePlayback(Camera(), Begin - 900, Begin - 800));
}

void TaskCellTest::ShowsTheIconsOfWhatPlays()
{
    TaskCell cell;
    const auto IsShown = [&](const char* szIcon) { return !cell->findChild<QWidget*>(szIcon)->isHidden(); };
    QVERIFY(cell->StartLiveView("CAM-B", 2, false));
    // The start is tried again until it succeeds, since recording may be impossible until the
    // camera's picture has arrived. The macro can evaluate the call several times, so it must bear
    // repetition.
    QTRY_VERIFY(cell->m_pLiveViewController->StartRecord());
    QTRY_VERIFY(IsShown("m_pLabRecordState"));
    bool bEnded = false;
    // The flag is only ever raised, so events that follow STOPPED do not clear it.
    connect(cell.pCell.get(), &Cell::SignalUpdateLiveViewState, this,
            [&](const CLiveViewEvent& event) { bEnded |= event.GetType() == CPreviewObserver::STOPPED; });
    QVERIFY(cell->StartAccessDevicePlayback(Camera(), Begin, End));
    // The record icon must be gone as soon as the playback starts, without waiting for the STOPPED
    // event.
    QVERIFY(!IsShown("m_pLabRecordState"));
    QTRY_VERIFY(bEnded); // what is told of the former picture comes late
    QVERIFY(IsShown("m_pLabPlaybackState"));
}

void TaskCellTest::SaysThatADoorsRecordingsHaveEnded_data()
{
    QTest::addColumn<bool>("lost");
    QTest::addColumn<bool>("returns");
    QTest::newRow("played") << false << true;
    QTest::newRow("lost") << true << true;
    QTest::newRow("without live view") << false << false;
}

void TaskCellTest::SaysThatADoorsRecordingsHaveEnded()
{
    QFETCH(bool, lost);
    QFETCH(bool, returns);
    TaskCell cell;
    cell->SetReturnToLiveView(returns);
    // One second of recordings is soon played to its end. The row that loses the device takes the
    // whole span instead, so that the loss comes in the middle.
    QVERIFY(cell->StartAccessDevicePlayback(Camera(), lost ? Begin : End - 1, End));
    Site().SetDeviceOnline("device", !lost);
    // value(0) gives an empty string while there is no title yet, so polling does no harm.
    QTRY_COMPARE(Titles().value(0), lost ? "|Gate PlaybackFailed" : "|Gate PlaybackCompleted");
    QVERIFY(!cell->IsOtherPlaying());
    QCOMPARE(cell->GetPreviewCamera() != nullptr, returns);
}

void TaskCellTest::SteersAPlayback()
{
    TaskCell cell;
    QVERIFY(cell.Play() && cell.PlayBack());
    // The reference is used until after the return to live view, which relies on the controller
    // keeping the same playback object throughout.
    const Replora::CPlaybackTask& player = *cell.Player().GetPlayback();
    const auto JumpTo = [&](std::time_t tTime) {
        emit cell->findChild<Bar*>()->signalTaskPlaybackSetTime(tTime);
    };
    // Each choice moves the speed by one step: slow goes from 0 to -1, and two times fast goes
    // over 0 to 1.
    ChooseEntry(cell.Entry(TaskPlaybackMenuSlowForward));
    QCOMPARE(player.GetPlaybackSpeed(), -1);
    for (int i = 0; i < 2; ++i)
        ChooseEntry(cell.Entry(TaskPlaybackMenuFastForward));
    QCOMPARE(player.GetPlaybackSpeed(), 1);
    ChooseEntry(cell.Entry(TaskPlaybackMenuSound));
    QTRY_COMPARE(cell.Entry(TaskPlaybackMenuSound)->text(), "CloseVoice");

    ChooseEntry(cell.Entry(TaskPlaybackMenuPause));
    QTRY_COMPARE(cell.Entry(TaskPlaybackMenuPause)->text(), "Play");
    // A jump also ends a pause: the entry offers "Pause" again without having been chosen.
    JumpTo(Begin + 10);
    QTRY_COMPARE(cell.Entry(TaskPlaybackMenuPause)->text(), "Pause");

    // The first choice switches to single frames, so the time is read after it. The 25 steps that
    // follow make one second of recording.
    ChooseEntry(cell.Entry(TaskPlaybackMenuSingleFrame));
    const std::time_t tFirstFrame = player.GetOSDTime();
    for (int i = 0; i < 25; ++i)
        ChooseEntry(cell.Entry(TaskPlaybackMenuSingleFrame));
    QCOMPARE(player.GetOSDTime(), tFirstFrame + 1);

    ChooseEntry(cell.Entry(TaskPlaybackMenuStop));
    QTRY_COMPARE(cell.Entry(TaskPlaybackMenuSound)->text(), "AudioOn");
    // After Stop the slider can start the playback again, and at normal running, not frame by
    // frame. This differs from a playback that was left for the live view.
    JumpTo(Begin + 400);
    QVERIFY(player.IsPlaybacking() && !player.IsFrame());
    QVERIFY(cell->HandlePlaybackToolBarAction(PlaybackMenuParam::PlaybackActionSwitchToLiveView));
    QVERIFY(cell->IsLiveViewShown() && cell->GetPreviewTask() && !player.IsPlaybacking());
}

void TaskCellTest::KnowsWhichMinutesItPlays()
{
    // Three stretches with gaps between them: 100 to 400 and 450 to 500 seconds after Begin.
    host::Recordings::Set("CAM-A", {{Begin, Begin + 100}, {Begin + 400, Begin + 450}, {Begin + 500, End}});
    TaskCell cell;
    QVERIFY(cell.Play());
    ChooseEntry(cell.Entry(TaskMenuInstantPlayback5m)); // from a gap
    QTRY_VERIFY(!cell->IsLiveViewShown());
    // Asks for the 30 seconds that a download would take from the present place. Begin + 400 is
    // the start of the next stretch after the gap, so the answer ends at Begin + 430.
    const auto Downloaded = [&] { return cell.Player().GetMeantSpan(30); };
    QCOMPARE(Downloaded(), std::pair(Begin + 400, Begin + 430));

    const auto JumpTo = [&](std::time_t tTime) {
        emit cell->findChild<Bar*>()->signalTaskPlaybackSetTime(tTime);
    };
    // Begin + 460 lies in the second gap, so the playback moves on to Begin + 500, without a
    // notice.
    JumpTo(Begin + 460);
    QCOMPARE(Downloaded(), std::pair(Begin + 500, Begin + 530));
    QCOMPARE(Titles(), QStringList());
    // Times outside the playback's span are another matter: each gives a notice and leaves the
    // playback where it was.
    JumpTo(End + 1);
    JumpTo(Begin - 3600);
    QCOMPARE(NoticesWith("Gate count|TheTimeLiesOutsideThisPlayback"), 2);
    QVERIFY(cell.Player().IsPlaybacking());
    QCOMPARE(Downloaded(), std::pair(Begin + 500, Begin + 530));
}

void TaskCellTest::StopsAPlaybackBeforeItsPicture()
{
    TaskCell cell;
    QVERIFY(cell.Play());
    ChooseEntry(cell.Entry(TaskMenuInstantPlayback1m));
    // No wait comes before this, so Stop meets a playback that has no picture yet. The cell goes
    // straight back to the live task and can play back again.
    ChooseEntry(cell.Entry(TaskPlaybackMenuStop));
    QCOMPARE(cell.BarType(), Bar::TaskLiveView);
    QVERIFY(cell.PlayBack());
}

void TaskCellTest::KeepsWhatAFullDiskHolds()
{
    TaskCell cell;
    QVERIFY(cell.Play());
    // The object lives to the end of the test, so both the live recording and the clip run into
    // the limit.
    const SmallDisk disk(200000);
    ChooseEntry(cell.Entry(TaskMenuRecording));
    QTRY_VERIFY(Logs().contains("206 task-1"));
    QCOMPARE(NoticesWith("InsufficientHDDSpaceForFiles"), 1);
    QTRY_COMPARE(cell.Entry(TaskMenuRecording)->text(), "StartRecording");

    QVERIFY(cell.PlayBack());
    ChooseEntry(cell.Entry(TaskPlaybackMenuRecording));
    QTRY_VERIFY(Logs().contains("808 task-1"));
    QCOMPARE(NoticesWith("ClippingFailed"), 1);
    QCOMPARE(cell.Entry(TaskPlaybackMenuRecording)->text(), "StartRecording");
    // One file from the live recording and one from the clip: what was written before the disk was
    // full must still open.
    QCOMPARE(PlayableFiles(cell.rig), 2);

    // Here the lack of space is known beforehand, so no clip is begun, and the playback goes on
    // undisturbed.
    Site().SetAnswer("RecordSpace", "full");
    ChooseEntry(cell.Entry(TaskPlaybackMenuRecording));
    QCOMPARE(NoticesWith("NoEnoughHDDSpace"), 1);
    QVERIFY(cell.Player().IsPlaybacking() && !cell.Player().IsClips());
}

void TaskCellTest::EndsWhateverRuns_data()
{
    QTest::addColumn<bool>("clips");
    QTest::addColumn<QString>("end");
    // Two states times five ends give ten rows, with names such as "clips, device lost".
    for (const bool bClips : {false, true})
        for (const char* szEnd : {"closed", "deleted", "camera removed", "device lost", "rights withdrawn"})
            QTest::addRow("%s, %s", bClips ? "clips" : "searches", szEnd) << bClips << szEnd;
}

// The live picture is being recorded meanwhile.
void TaskCellTest::EndsWhateverRuns()
{
    QFETCH(bool, clips);
    QFETCH(QString, end);
    TaskCell cell;
    QVERIFY(cell.Play());
    // Waits for the exact number of files, each with more than 20000 bytes, so that there is
    // something to play however abruptly the recording ends.
    const auto HoldsPictures = [&](int iFiles) {
        const QStringList lstNames = FilesOf(cell.rig, "*.mp4");
        return lstNames.size() == iFiles && std::ranges::all_of(lstNames, [&](const QString& strName) {
                   return QFileInfo(cell.rig.m_folder.filePath(strName)).size() > 20000;
               });
    };
    ChooseEntry(cell.Entry(TaskMenuRecording));
    QTRY_VERIFY(HoldsPictures(1));
    if (clips) {
        QVERIFY(cell.PlayBack());
        ChooseEntry(cell.Entry(TaskPlaybackMenuRecording));
        QTRY_VERIFY(HoldsPictures(2));
    } else {
        // The search is held back, so the end below strikes while it is still under way. Waiting
        // with PlayBack() would be no use here.
        Site().SetAnswer("SearchHeld", "1");
        ChooseEntry(cell.Entry(TaskMenuInstantPlayback1m));
    }

    if (end == "closed") {
        cell->OnCloseBtnClicked();
        // A second click on a cell that is already closed must do nothing further.
        cell->OnCloseBtnClicked();
    } else if (end == "deleted") {
        cell.pCell.reset();
    } else if (end == "camera removed") {
        // Passes the removal on to the cell while the camera still exists, as the signal comes
        // before the element goes.
        connect(&host::Elements::Instance(), &host::Elements::aboutToBeRemoved, cell.pCell.get(),
                [&](const QString& strGuid) { cell->OnPlaybackElementRemoved(strGuid.toStdString()); });
        Site().RemoveCamera("CAM-A");
    } else if (end == "device lost") {
        Site().SetDeviceOnline(Camera()->GetDeviceGuid(), false);
    } else {
        for (const int iRight : {Rights::LiveView, Rights::Playback})
            ForbidCamera(iRight, "task-1");
        // A running playback is left through the entry, and the live view it returns to is now
        // forbidden. A search needs no such step: it goes on when it is released below.
        if (clips)
            ChooseEntry(cell.Entry(TaskPlaybackMenuSwitchToLiveView));
    }
    Site().SetAnswer("SearchHeld", "");
    // A clip's playback that loses its device stays in view with its failure told, and it is the
    // user who leaves it.
    if (clips && end == "device lost") {
        QTRY_COMPARE(NoticesWith("PlaybackFailed"), 1);
        QVERIFY(!cell->IsLiveViewShown() && cell.Entry(TaskPlaybackMenuPause)->isEnabled());
        ChooseEntry(cell.Entry(TaskPlaybackMenuSwitchToLiveView));
    }

    // == binds more tightly than &&: the live recording's line must be there in each row, the
    // clip's line exactly in the rows with clips.
    QTRY_VERIFY(Logs().contains("206 task-1") && Logs().contains("808 task-1") == clips);
    QCOMPARE(PlayableFiles(cell.rig), clips ? 2 : 1);
    if (!cell.pCell)
        return;
    QVERIFY(cell->IsLiveViewShown() && !cell.Player().IsPlaybacking());
    // A lost device leaves the task in the cell, so its bar stays. After the other ends the cell
    // holds no task and shows the plain bar.
    QCOMPARE(cell.BarType(), end == "device lost" ? Bar::TaskLiveView : Bar::LiveView);
    QVERIFY(cell->StartLiveView("CAM-B", 2, false));
}

TEST_MAIN(TaskCellTest)
#include "TaskCellTest.moc"

// Where a cell's recordings and its live picture meet: each start ends what was before, and nothing of one
// shows or sounds in the other.

#include "PlaybackCellRig.h"
#include "playwindow/controller/LiveView/PreviewCycleWrapper.h"
#include "playwindow/controller/LiveView/TaskLiveViewController.h"
#include "playwindow/ui/LiveView/menu/TaskLiveviewMenuMgr.h"
#include "playwindow/ui/LiveView/menu/TaskPlaybackMenuMgr.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"

#include <QtCore/QTimer>

using namespace playbackcell;

// Drives one cell back and forth between live view and playback, and checks after a change which
// of the two is shown, what is playing, and what sound, menus, caption and signs make of it. A
// test gets a fresh site from init, builds its own Player on it and starts things through the cell
// or its display. Much of this completes later, so the tests wait for one state before they ask
// for the next. Where two steps have to overlap, they hold back an answer of the site (SearchHeld,
// HeldCall) and let it go afterwards.
class PlaybackAndLiveViewTest : public QObject
{
    Q_OBJECT

    std::optional<RecordedSite> m_site;

private slots:
    void init()
    {
        m_site.emplace();
        host::Elements::Instance().Add(host::AudioInput{"MIC", "Microphone", "CAM-A"});
        host::Elements::Instance().Add(host::Task{"task", "Gate count", "CAM-A"});
        // CAM-L hangs on a device with a video key and has recordings for the two hours before
        // TEN. Asking for the last 300 seconds therefore finds something to play, but gets no
        // further than the window that asks for the key.
        host::Device device;
        device.strGuid = "locked";
        device.strVideoKey = "key";
        device.data.iAccessMode = 0;
        Site().AddDevice(device);
        host::Camera camera;
        camera.strGuid = "CAM-L";
        camera.strName = "Locked";
        camera.strAreaId = "area";
        camera.strDeviceGuid = "locked";
        Site().AddCamera(camera);
        host::Recordings::Set("CAM-L", {{TEN - 7200, TEN}});
    }
    // The Player is a local of the test function, so it is gone before the site it works with is
    // taken down.
    void cleanup() { m_site.reset(); }

    void AStartEndsWhateverElseThereIs_data()
    {
        QTest::addColumn<QString>("running");
        QTest::addColumn<QString>("start");
        // Four things that run, times six ways to start: 24 rows.
        for (const char* szRunning : {"microphone", "recordings", "slow search", "asked for its key"})
            for (const char* szStart : {"live view", "lost camera", "live view by the controller", "cycle",
                                        "next of a cycle", "end of a cycle"})
                QTest::addRow("%s, %s", szRunning, szStart) << szRunning << szStart;
    }

    void AStartEndsWhateverElseThereIs()
    {
        QFETCH(QString, running);
        QFETCH(QString, start);
        Player player;
        // True for "next of a cycle" and "end of a cycle", which need a cycle running beforehand,
        // but not for "cycle", which is itself the start under test.
        const bool bCycles = start.endsWith("of a cycle");
        QSignalSpy reports(player.pCell, &Cell::SignalUpdateLiveViewState);
        const auto HasStarted = [&] {
            return std::ranges::any_of(reports, [](const QVariantList& arguments) {
                return arguments.first().value<CLiveViewEvent>().GetType() == CPreviewObserver::STARTED;
            });
        };
        if (bCycles) {
            // Two cameras, so that there is a next one to go to. The playback below is started on
            // top of this cycle.
            QVERIFY(player.pCell->StartCycle({"CAM-A", "CAM-B"}, {2, 2}, 60));
            QTRY_VERIFY(HasStarted());
        }
        TimeSpan span{QDateTime::fromSecsSinceEpoch(TEN - 60), QDateTime::fromSecsSinceEpoch(TEN)};
        if (running == "microphone") {
            QVERIFY(player.Display()->StartPlaybackBySpans(host::Elements::Instance().Find("MIC").get(),
                                                           {&span}, -1));
        } else if (running == "asked for its key") {
            player.pCell->StartInstantPlayback(Site().FindCamera("CAM-L").get(), 300);
            // The window has to be open before the start under test comes, or there would be no
            // question left to overtake.
            QTRY_VERIFY(!player.pCell->IsStreamKeyWindowHidden());
        } else {
            Site().SetAnswer("SearchHeld", running == "slow search" ? "1" : "");
            player.pCell->StartInstantPlayback(Site().FindCamera("CAM-A").get(), 300);
        }
        // The other two are still on their way to a picture, held by the search or by the question
        // for the key, so there is no change of view to wait for.
        if (running == "microphone" || running == "recordings")
            QTRY_VERIFY(!player.pCell->IsLiveViewShown());

        if (start == "cycle") {
            QVERIFY(player.pCell->StartCycle({"CAM-B"}, {2}, 60));
        } else if (start == "end of a cycle") {
            player.pCell->StopCycle();
        } else if (start == "live view by the controller") {
            QVERIFY(player.pCell->m_pLiveViewController->StartLiveView("CAM-B", 2, false));
        } else if (bCycles) {
            // The spy still holds the STARTED of the cycle's first camera. Without clearing it,
            // the wait below would be over at once and prove nothing about the next camera.
            reports.clear();
            QVERIFY(player.pCell->m_pLiveViewController->GetCycleWrapper()->NextCycle());
            QTRY_VERIFY(HasStarted());
        } else {
            // The lost camera differs by its device being offline. Its start may fail, so the
            // result is not checked here; what ran before has to end all the same.
            Site().SetDeviceOnline("device", start == "live view");
            player.pCell->StartLiveView("CAM-B", 2, false);
        }
        // Now the answers that were held back arrive, after the live view has been started: the
        // search may finish, and the key turns out to be correct. Neither may bring the playback
        // back.
        Site().SetAnswer("SearchHeld", "");
        if (running == "asked for its key") {
            Site().StoreStreamKey("CAM-L", "key");
            player.pCell->OnStreamKeyCorrect();
        }
        // Nothing announces that a playback did not come, so this is a fixed wait and not a QTRY
        // that would pass at the first look.
        QTest::qWait(300); // for what may come late
        QVERIFY(player.pCell->IsLiveViewShown() && !player->IsPlaybacking() && !player->IsEnable());
    }

    void PlaysBackTheCameraThatIsNamed()
    {
        Player player;
        QVERIFY(player.Watch());
        // The cell watches CAM-A, but the recordings asked for are those of CAM-B. The playback
        // must follow the argument, while the camera beneath stays as it was: back in live view it
        // is still CAM-A, and five minutes asked for there are those of CAM-A.
        player.pCell->StartInstantPlayback(Site().FindCamera("CAM-B").get(), 300);
        QTRY_VERIFY(player->IsSequencePlaybacking() && !player.pCell->IsLiveViewShown());
        QCOMPARE(player->GetElementInfo().strGuid, "CAM-B");
        player.pCell->GotoLiveView(true);
        QCOMPARE(player.pCell->GetPreviewCamera()->GetGuid(), "CAM-A");
        player.AskForFiveMinutes(); // of what the cell shows by now
        QTRY_COMPARE(player->GetElementInfo().strGuid, "CAM-A");
    }

    void WaitsForTheNextCamera_data()
    {
        QTest::addColumn<QString>("played");
        QTest::newRow("microphone") << "MIC";
        QTest::newRow("recordings of the camera") << "CAM-B";
    }

    // A device takes its time to connect; whatever is played back meanwhile goes on.
    void WaitsForTheNextCamera()
    {
        QFETCH(QString, played);
        Player player;
        QVERIFY(player.Watch());
        // Made after Watch has succeeded, so that the reports of the first camera's start are not
        // among those searched.
        QSignalSpy reports(player.pCell, &Cell::SignalUpdateLiveViewState);
        const auto Reports = [&](int iType) {
            return std::ranges::any_of(reports, [=](const QVariantList& arguments) {
                return arguments.first().value<CLiveViewEvent>().GetType() == iType;
            });
        };
        // Must be set before the start, so that CAM-B stays unconnected until the answer is
        // released. In between, the cell has neither the old picture nor the new one.
        Site().SetAnswer("HeldCall", "ConnectStream");
        QVERIFY(player.pCell->StartLiveView("CAM-B", 2, false));
        QTRY_VERIFY(Reports(CPreviewObserver::STOPPED));
        player.pCell->BottomBar().SetToolBarAbility(
            player.pCell->GetToolBarAbility()); // as the owner does then
        // Without a picture there is nothing to take a screenshot of or to go back from, so both
        // entries have to be barred.
        for (const auto enType :
             {CLiveViewMenuMgr::ActionScreenshot, CLiveViewMenuMgr::ActionInstantPlayback})
            QVERIFY(!CanChoose(*player.LiveMenu()->GetAction(enType)));

        TimeSpan span{QDateTime::fromSecsSinceEpoch(TEN - 60), QDateTime::fromSecsSinceEpoch(TEN)};
        const auto pPlayed = host::Elements::Instance().Find(played.toStdString());
        QVERIFY(player.Display()->StartPlaybackBySpans(pPlayed.get(), {&span}, -1));
        QTRY_VERIFY(!player.pCell->IsLiveViewShown());
        // Lets the device connect while the playback runs. The picture's size shows that the live
        // stream has really arrived; only then does it mean something that the playback is still
        // in front and the label still names what is played.
        Site().SetAnswer("HeldCall", "");
        QTRY_VERIFY(Reports(CPreviewObserver::PICTURE_SIZE_KNOWN));
        QVERIFY(player->IsPlaybacking() && !player.pCell->IsLiveViewShown());
        QCOMPARE(player.pCell->findChild<QLabel*>("m_pWndLabel")->text().toStdString(),
                 pPlayed->GetDisplayName());
        // The stream is connected by now, so the live picture has to be there at once, without
        // waiting, and instant playback can be chosen again.
        player.pCell->HandlePlaybackToolBarAction(PlaybackActionSwitchToLiveView);
        QVERIFY(player.pCell->IsLiveViewShown() && !player->IsPlaybacking());
        QVERIFY(CanChoose(*player.LiveMenu()->GetAction(CLiveViewMenuMgr::ActionInstantPlayback)));
    }

    void OutlivesTheCameraBeneath()
    {
        Player player;
        QVERIFY(player.Watch("CAM-B"));
        TimeSpan span{QDateTime::fromSecsSinceEpoch(TEN - 60), QDateTime::fromSecsSinceEpoch(TEN)};
        QVERIFY(player.Display()->StartPlaybackBySpans(host::Elements::Instance().Find("MIC").get(), {&span},
                                                       -1));
        QTRY_VERIFY(!player.pCell->IsLiveViewShown());
        // The camera goes from the site first and the cell is told afterwards, so that it can't
        // find the camera any more when it looks. The microphone is another element, so its
        // playback has no reason to end.
        Site().RemoveCamera("CAM-B");
        player.pCell->OnCameraRemoved("CAM-B");
        QCoreApplication::processEvents(); // the notice of its end
        // The cell has let go of its camera, yet neither stops the playback nor brings an empty
        // live view to the front.
        QVERIFY(!player.pCell->GetPreviewCamera());
        QVERIFY(player->IsPlaybacking() && !player.pCell->IsLiveViewShown());
    }

    void ShowsTheLinkageOverTheLivePictureAlone()
    {
        Player player;
        QVERIFY(player.Watch());
        const auto* pSign = player.pCell->findChild<QWidget*>("m_pLabLinkageState");
        COnScreenPtzController& onScreen = *player.pCell->m_pOnScreenPtzController;
        onScreen.SetOperationMode(COnScreenPtzController::BallLinkage, true, true);
        // isHidden tells whether the sign itself was hidden, whatever its parents do, so it shows
        // the cell's own decision.
        QVERIFY(!pSign->isHidden());
        player.pCell->StartInstantPlayback(Site().FindCamera("CAM-A").get(), 300);
        QTRY_VERIFY(!player.pCell->IsLiveViewShown());
        QVERIFY(pSign->isHidden());
        // The mode is not set a second time: the cell has to remember it during the playback and
        // show the sign again by itself.
        player.pCell->GotoLiveView(true);
        QVERIFY(!pSign->isHidden());
    }

    void LetsTheLiveSoundRest_data()
    {
        QTest::addColumn<bool>("ofTask");
        QTest::newRow("camera") << false;
        QTest::newRow("task") << true;
    }

    void LetsTheLiveSoundRest()
    {
        QFETCH(bool, ofTask);
        Player player;
        // A task and a camera keep their sound in different controllers. The lambda looks the
        // object up at every call, since the preview may be another one after a change of camera.
        const auto Hears = [&] {
            return ofTask ? player.pCell->findChild<TaskLiveViewController*>()->IsOpenSound()
                          : player.pCell->m_pLiveViewController->GetPreview()->IsOpenSound();
        };
        if (ofTask) {
            QVERIFY(player.pCell->StartTaskLiveView("task"));
            ChooseEntry(player.pCell->findChild<TaskLiveviewMenuMgr*>()->GetAction(TaskMenuSound));
            QVERIFY(Hears());
            player.pCell->StartTaskInstantPlayback(player.pCell->GetPreviewTask(), 300);
        } else {
            QVERIFY(player.Watch() && player.pCell->m_pLiveViewController->OpenSound());
            player.AskForFiveMinutes();
        }
        QTRY_VERIFY(!player.pCell->IsLiveViewShown());
        // The live sound is silent during the playback, but the choice is kept: switching back
        // turns it on again without anyone asking.
        QVERIFY(!Hears());
        player.pCell->HandlePlaybackToolBarAction(PlaybackActionSwitchToLiveView);
        QTRY_VERIFY(Hears());

        // Another camera begins in silence.
        if (ofTask)
            return;
        // Goes into playback once more while the sound is waiting to return. Starting CAM-B from
        // there must drop that wish, or the new camera would be heard unasked.
        player.AskForFiveMinutes();
        QTRY_VERIFY(!player.pCell->IsLiveViewShown());
        QVERIFY(player.Watch("CAM-B") && !Hears());
    }

    void ClosesTheMenuOfAPictureThatGoes()
    {
        Player player;
        QVERIFY(player.Watch());
        bool bAppeared = false;
        // OnShowMenu blocks until the menu closes, so what removes the picture has to be queued
        // beforehand and runs inside the menu's own event loop. If the menu stayed open, the call
        // would not return and the test would hang.
        QTimer::singleShot(0, this, [&] {
            player.AskForFiveMinutes();
            bAppeared = testsupport::Eventually([&] { return !player.pCell->IsLiveViewShown(); });
        });
        player.pCell->OnShowMenu({50, 50}); // returns when the menu has closed
        // Tells that the menu closed after the playback had appeared, and not because it had never
        // opened for long enough.
        QVERIFY(bAppeared);
        // The same the other way round: the menu now belongs to the playback and has to close when
        // the live picture returns.
        QTimer::singleShot(0, this, [&] { player.pCell->GotoLiveView(false); });
        player.pCell->OnShowMenu({50, 50});
        QVERIFY(player.pCell->IsLiveViewShown());
    }

    void KeepsItsButtonsWhenTheClientsToolbarChanges()
    {
        Player player;
        QVERIFY(player.Replay());
        // The texts of the visible entries in their order, without separators, so that an entry
        // that is missing, added or moved makes the lists differ.
        const auto Offered = [&] {
            QStringList listTexts;
            for (const QAction* pEntry : player.Menu()->actions())
                if (pEntry->isVisible() && !pEntry->isSeparator())
                    listTexts << pEntry->text();
            return listTexts;
        };
        // The first pass compares while playing and then pauses; the second compares while paused
        // and then plays on. The toolbar handed over is the one for live view, which must not
        // replace the playback's entries in either state.
        for (const auto enEntry : {PlaybackActionPause, PlaybackActionPlay}) {
            const QStringList listBefore = Offered();
            player.pCell->OnChangedCustomPlayWindowToolBar(
                *CLiveViewController::GetToolbarConfig()->GetToolbar());
            QCOMPARE(Offered(), listBefore);
            player.Choose(enEntry);
        }
    }

    void SaysWhatHasEnded()
    {
        Player player;
        QVERIFY(player.Replay());
        QVERIFY(player.Display()->Caption().isEmpty());
        // Jumps to one second before TEN, so that the end is reached within the wait.
        player.Display()->SetPlaybackTime(TEN - 1);
        QTRY_COMPARE(player.Display()->Caption(), "Gate\nPlaybackCompleted");
        // Playing again takes the notice away. Stopping then leaves the bare name: a stop by hand
        // is not a completed playback, and the name of what was played is still known.
        player.Choose(PlaybackActionPlay);
        QTRY_VERIFY(player.Display()->Caption().isEmpty());
        player.Choose(PlaybackActionStop);
        QTRY_COMPARE(player.Display()->Caption(), "Gate");
        QCOMPARE(player->GetElementInfo().strName, "Gate");
    }

    void IsPlainlyLiveAgainWithoutAPicture_data()
    {
        QTest::addColumn<bool>("ofTask");
        QTest::addColumn<bool>("refused");
        QTest::newRow("camera, refused") << false << true;
        QTest::newRow("camera, stopped") << false << false;
        QTest::newRow("task, refused") << true << true;
        QTest::newRow("task, stopped") << true << false;
    }

    void IsPlainlyLiveAgainWithoutAPicture()
    {
        QFETCH(bool, ofTask);
        QFETCH(bool, refused);
        Player player;
        QVERIFY(ofTask ? player.pCell->StartTaskLiveView("task") : player.Watch());
        const auto* pBar = player.pCell->findChild<CStreamPlayStateBarSupportTimeSlider*>();
        // Taken before the playback is asked for, as the value to which the bar has to return.
        const int iLive = pBar->GetToolBarType();
        // Two ways to get no picture: the connection is refused, or it is held open so that the
        // user can stop it while it is still connecting.
        if (refused)
            Site().Refuse("ConnectPlayback", ofTask ? "task" : "CAM-A", 50, 7);
        else
            Site().SetAnswer("HeldCall", "ConnectPlayback");
        if (ofTask)
            player.pCell->StartTaskInstantPlayback(player.pCell->GetPreviewTask(), 300);
        else
            player.AskForFiveMinutes();
        // Without this the stop could come before the connection was even tried, and the test
        // would cover another case.
        QVERIFY(Site().WaitFor("ConnectPlayback", ofTask ? "task" : "CAM-A", testsupport::PatienceMs));
        // A task has its own playback menu. In the refused rows nothing is chosen at all: the cell
        // has to find its way back alone.
        if (!refused && ofTask)
            ChooseEntry(player.pCell->findChild<TaskPlaybackMenuMgr*>()->GetAction(TaskPlaybackMenuStop));
        else if (!refused)
            player.Choose(PlaybackActionStop);
        QTRY_COMPARE(pBar->GetToolBarType(), iLive);
        QVERIFY(player.pCell->IsLiveViewShown());
        // Lets the held connection go before the player and the site are taken down.
        Site().SetAnswer("HeldCall", "");
    }

    void LetsATaskWaitWhileAMicrophonePlays_data()
    {
        QTest::addColumn<bool>("recorded");
        QTest::newRow("live task") << false;
        QTest::newRow("recordings of a task") << true;
    }

    void LetsATaskWaitWhileAMicrophonePlays()
    {
        QFETCH(bool, recorded);
        Player player;
        QVERIFY(player.pCell->StartTaskLiveView("task"));
        if (recorded) {
            player.pCell->StartTaskInstantPlayback(player.pCell->GetPreviewTask(), 300);
            QTRY_VERIFY(!player.pCell->IsLiveViewShown());
        }
        TimeSpan span{QDateTime::fromSecsSinceEpoch(TEN - 60), QDateTime::fromSecsSinceEpoch(TEN)};
        QVERIFY(player.Display()->StartPlaybackBySpans(host::Elements::Instance().Find("MIC").get(), {&span},
                                                       -1));
        // In the row with recordings the live view is hidden already, so there the wait rests on
        // IsOtherPlaying: the task's playback has to give way to the microphone.
        QTRY_VERIFY(!player.pCell->IsLiveViewShown() && !player.pCell->IsOtherPlaying());
        // The task was waiting and not dropped: it is still the cell's preview task and its live
        // view comes back.
        player.pCell->HandlePlaybackToolBarAction(PlaybackActionSwitchToLiveView);
        QVERIFY(player.pCell->IsLiveViewShown() && player.pCell->GetPreviewTask());
        QVERIFY(player.Display()->StartPlaybackBySpans(host::Elements::Instance().Find("MIC").get(), {&span},
                                                       -1));
        QTRY_VERIFY(!player.pCell->IsLiveViewShown() && !player.pCell->IsOtherPlaying());
        // Closing while the microphone plays over the waiting task must not set the task's
        // playback going again.
        player.pCell->OnCloseBtnClicked();
        QVERIFY(!player.pCell->IsOtherPlaying());
    }

    void MarksTheRecordingsOfATask()
    {
        Player player;
        QVERIFY(player.pCell->StartTaskLiveView("task"));
        const QWidget* pIcon = player.Child("m_pLabPlaybackState");
        const QWidget* pRecording = player.Child("m_pLabRecordState"); // of the picture that is shown
        QVERIFY(pIcon->isHidden());
        QTRY_VERIFY(!player.Child("m_pLiveViewWindow")->updatesEnabled());
        ChooseEntry(player.pCell->findChild<TaskLiveviewMenuMgr*>()->GetAction(TaskMenuRecording));
        QTRY_VERIFY(!pRecording->isHidden());
        // The live recording is not stopped here. Its sign disappears because the picture now
        // shown, the played one, is not being recorded, while the playback icon appears.
        player.pCell->StartTaskInstantPlayback(player.pCell->GetPreviewTask(), 300);
        QTRY_VERIFY(!player.pCell->IsLiveViewShown());
        QVERIFY(!pIcon->isHidden() && pRecording->isHidden());
        // The same entry starts the recording of the playback and ends it, and the sign follows
        // both times.
        ChooseEntry(player.pCell->findChild<TaskPlaybackMenuMgr*>()->GetAction(TaskPlaybackMenuRecording));
        QTRY_VERIFY(!pRecording->isHidden());
        ChooseEntry(player.pCell->findChild<TaskPlaybackMenuMgr*>()->GetAction(TaskPlaybackMenuRecording));
        QTRY_VERIFY(pRecording->isHidden());
        player.pCell->StopTaskPlayback();
        // The sign returns without a new choice, since the live recording begun at the start was
        // left alone by what was done in the playback.
        QVERIFY(pIcon->isHidden() && !pRecording->isHidden());
    }
};

TEST_MAIN(PlaybackAndLiveViewTest)
#include "PlaybackAndLiveViewTest.moc"

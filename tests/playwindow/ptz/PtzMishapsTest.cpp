// A guard's hand on a camera that is slow, busy, or whose answers get lost.

#include "SteeredCell.h"

#include <QtWidgets/QPushButton>

using namespace ptz;

namespace {

// Points on the pad in its own coordinates: UP lies 43 pixels straight above CENTER. A press on UP
// moves the dome, a click on CENTER begins or ends a scan.
constexpr QPoint UP(68, 25);
constexpr QPoint CENTER(68, 68);
const char* const PATROLS = "m_pPatrolView";
const char* const POINTS = "m_pPatrolEditView";

// Saves a patrol on a slow camera, and goes on to another before the answer.
void SaveAndLeave(Panel& panel)
{
    panel.OpenTab("m_pTabCruise");
    panel.ClickIcon(PATROLS, 1, Panel::EditIcon);
    // The editor has to be filled before a point can be added. The delay is set after this, so
    // that it holds up the saving alone.
    panel.Settle();
    panel.Click("m_pAddBtn");
    Site().Delay("setCruise", "cam-1", 1500);
    panel.Click("m_pConfirmBtn");
    // Comes well within the 1500 ms, so the answer to the saving finds the panel at another
    // camera.
    panel.SetCamera(Site().FindCamera("cam-2").get(), {});
}

} // namespace

using Steps = std::function<void(SteeredCell&)>;
// Needed for the column of steps in ShowsWhatTheDomeDoes_data, which carries functions.
Q_DECLARE_METATYPE(Steps)

class PtzMishapsTest : public QObject
{
    Q_OBJECT
private slots:
    void init()
    {
        BuildSite();
        // Fetched anew for each test, as the site has just been rebuilt. Presets 1 and 2 are the
        // points of patrol 1, so they are set before it, with a change of view between them.
        pDome = Site().FindPtz("cam-1");
        pDome->SetPreset(1);
        pDome->SetView({20, 0, 1});
        pDome->SetPreset(2, "Gate");
        pDome->SetPatrol(1, {{1, 15, 30}, {2, 15, 30}});
    }

    // It turns up, and is busy for a moment: for the direction he drags to, and for the stop.
    void StopsAfterARefusedChangeOfDirection()
    {
        SteeredCell cell;
        Press(cell.rig.Cell(), cell.TOP);
        Settle();
        // The first refusal meets the new direction, the second the stop at the release. The dome
        // is still turning up from the press, so the stop has to be repeated until it is accepted.
        Site().Refuse("Control", "cam-1", 50, 23, 2);
        cell.Drag(cell.LEFT);
        Release(cell.rig.Cell(), cell.LEFT);
        QTRY_VERIFY(!pDome->IsMovedByHand());
    }
    void StopsWhatBeganWithoutAnAnswer()
    {
        Panel panel;
        // One refusal for the press and one for the release. The client is told that the movement
        // never began, yet it has to send a stop, and repeat it when that is refused as well.
        Site().Refuse("Control", "cam-1", 50, 10, 2);
        Press(panel.Pad(), UP);
        Settle();
        pDome->Move(0, 5, 1); // the command has arrived, its answer has not
        Release(panel.Pad(), UP);
        QTRY_VERIFY(!pDome->IsMovedByHand());
    }
    void EndsAScanAfterARefusedDirection()
    {
        Panel panel;
        // Meets the click on UP, so the scan begins after a direction that failed. The second
        // refusal below meets the end of the scan, which has to be tried again until both the dome
        // and the panel's own note say that it is over.
        Site().Refuse("Control", "cam-1", 50, 23);
        QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, UP);
        Settle();
        QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, CENTER);
        Settle();
        Site().Refuse("Control", "cam-1", 50, 23);
        QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, CENTER);
        QTRY_VERIFY(!pDome->RunsByItself());
        QTRY_VERIFY(!panel.GetPTZControl()->IsAutoScanRunning());
    }

    void ShowsWhatTheDomeDoes_data()
    {
        QTest::addColumn<Steps>("steps");
        QTest::addColumn<bool>("runs"); // at the end
        // Each row gives its steps and whether the dome should still run by itself when all
        // repeated commands have settled.
        const auto row = [](const char* szName, bool bRuns, const Steps& steps) {
            QTest::newRow(szName) << steps << bRuns;
        };
        // A click in the middle of the picture begins a scan. It settles at once, so the refusals
        // and delays that a row sets afterwards meet later commands.
        const auto scan = [](SteeredCell& cell) {
            QTest::mouseClick(cell.rig.Cell(), Qt::LeftButton, {}, cell.MIDDLE);
            Settle();
        };
        const auto patrol = [](SteeredCell& cell) {
            cell.panel.PtzControl(Panel::PtzRunPatrol, false, 1, -1, false, {});
        };
        // The end of a zoom follows some time after the wheel was turned, here when the scan is
        // already running. It must still be sent, and must not take the scan for its own movement.
        row("begins to scan before a zoom has ended", true, [=](SteeredCell& cell) {
            cell.TurnWheel();
            scan(cell);
            QTRY_VERIFY(Calls("Control").contains("zoom in ends"));
        });
        // The beginning of the zoom is refused, but its end is sent all the same, in case it began
        // unnoticed. The scan has to survive both.
        row("refuses to zoom while it scans", true, [=](SteeredCell& cell) {
            scan(cell);
            Site().Refuse("Control", "cam-1", 50, 23);
            cell.TurnWheel();
            QTRY_VERIFY(Calls("Control").contains("zoom in ends"));
        });
        // The line is down for half a second while the wheel turns. The patrol runs on in the
        // dome, and the panel must not take the failed zoom for its end.
        row("cannot be reached for a zoom", true, [=](SteeredCell& cell) {
            patrol(cell);
            Site().SetDeviceOnline("device", false);
            cell.TurnWheel();
            QTest::qWait(500);
            Site().SetDeviceOnline("device", true);
        });
        // The end of the patrol is refused once, then two commands of the zoom. The patrol's end
        // must not get lost among them, so nothing runs in the end.
        row("is busy when its patrol ends", false, [=](SteeredCell& cell) {
            patrol(cell);
            Site().Refuse("Cruise", "cam-1", 50, 23);
            cell.panel.GetPTZControl()->Cruise(KestroPlayWindow::PTZ_STOP_PATROL, 1, 0, 0);
            Site().Refuse("Control", "cam-1", 50, 23, 2);
            cell.TurnWheel();
        });
        // The recording is begun before the scan and ended during it. Ending the one must not end
        // the other, neither at the dome nor in the panel.
        row("ends a recording while it scans", true, [=](SteeredCell& cell) {
            cell.panel.GetPTZControl()->TrackEx(KestroPlayWindow::PTZ_RECORD_PATTERN, 1);
            scan(cell);
            cell.panel.GetPTZControl()->TrackEx(KestroPlayWindow::PTZ_STOP_RECORDING, 1);
        });
        // The delay begins after the scan has settled. A direction takes the dome out of the scan,
        // and the late answers must not make the panel show it as running.
        row("turns out of a scan, and answers late", false, [=](SteeredCell& cell) {
            scan(cell);
            Site().Delay("Control", "cam-1", 100);
            QTest::mouseClick(cell.rig.Cell(), Qt::LeftButton, {}, cell.TOP);
        });
        row("refuses a patrol while it scans", true, [=](SteeredCell& cell) {
            scan(cell);
            Site().Refuse("Cruise", "cam-1", 50, 23);
            patrol(cell);
            QTest::qWait(1500); // until what was refused would be ended
        });
        // The order to scan is refused although the dome scans. The client must end what may have
        // begun, so that the dome does not go on unnoticed.
        row("scans without having said so", false, [=](SteeredCell& cell) {
            Site().Refuse("Control", "cam-1", 50, 10);
            scan(cell);
            Site().FindPtz("cam-1")->Scan(10);
        });
    }
    void ShowsWhatTheDomeDoes()
    {
        QFETCH(Steps, steps);
        QFETCH(bool, runs);
        SteeredCell cell;
        steps(cell);
        QTRY_COMPARE(pDome->RunsByItself(), runs);
        QTRY_COMPARE(cell.panel.IsAnythingRunning(), runs);
        QTRY_VERIFY(!pDome->IsMovedByHand());
        // Asked a second time, because a late stop or repeat could have changed the dome while the
        // two checks above were waiting.
        QCOMPARE(pDome->RunsByItself(), runs);
    }

    void EndsWhatAPanelHeldThatHasGone()
    {
        // On the heap so that it can be destroyed in the middle of the test, with the pad still
        // pressed. No release will follow, so the stop has to come from the destruction.
        auto pPanel = std::make_unique<Panel>();
        Press(pPanel->Pad(), UP);
        Settle();
        pPanel.reset();
        QTRY_VERIFY(!pDome->IsMovedByHand());
    }

    // While it still refuses to end something else.
    void ShowsThatAPatrolHasEnded()
    {
        Panel panel;
        KestroPlayWindow::CPTZControl& control = *panel.GetPTZControl();
        Press(panel.Child("m_pBtnFocusPointAdd"));
        Settle();
        // Every further Control command is refused, so the end of the focus movement is never
        // accepted. The patrol's end is refused only once, and its repetition must not queue up
        // behind the other.
        Site().Refuse("Control", "cam-1", 50, 23, -1);
        Release(panel.Child("m_pBtnFocusPointAdd"));
        panel.PtzControl(Panel::PtzRunPatrol, false, 1, -1, false, {});
        QVERIFY(control.IsPatrolRunning());
        Site().Refuse("Cruise", "cam-1", 50, 23);
        control.Cruise(KestroPlayWindow::PTZ_STOP_PATROL, 1, 0, 0);
        QTRY_VERIFY(!pDome->RunsByItself());
        QTRY_VERIFY(!control.IsPatrolRunning());
    }

    // It takes its time for a call, and refuses twice.
    void StopsBeforeTheClientIsLeft()
    {
        Panel panel;
        Press(panel.Pad(), UP);
        Settle();
        Site().Delay("Control", "cam-1", 450);
        Site().Refuse("Control", "cam-1", 50, 23, 2);
        Release(panel.Pad(), UP);
        // Three tries of 450 ms each take 1350 ms, and the pauses between them have to fit into
        // the rest of the 3 seconds.
        KestroPlayWindow::CDeviceLine::Finish(std::chrono::seconds(3));
        // Checked at once and without waiting: after Finish the client could be gone, so a stop
        // that came later would not count.
        QVERIFY(!pDome->IsMovedByHand());
    }

    // It is slower than the pause between two tries, so that there is always an end to repeat.
    void TellsWhatWaitsBetweenTwoEnds()
    {
        Panel panel;
        KestroPlayWindow::CPTZControl& control = *panel.GetPTZControl();
        // With 0 both movements begin, with 1 both end. Two ends are thus refused and due again at
        // the same time.
        const auto tell = [&](int iStop) {
            for (const int iCommand : {KestroPlayWindow::PTZ_UP, KestroPlayWindow::PTZ_ZOOM_IN})
                control.Control(iCommand, iStop, 4, {});
        };
        tell(0);
        Settle();
        Site().Delay("Control", "cam-1", 1300);
        Site().Refuse("Control", "cam-1", 50, 23, 2);
        tell(1);
        QVERIFY(control.Preset(KestroPlayWindow::PTZ_GO_TO_PRESET, 1));
        // Two beginnings, two refused ends and one repeated end make 5. A sixth call would mean
        // that the preset had to wait for the other end too.
        QCOMPARE(Calls("Control").size(), 5); // of the ends, only the first was due again
    }

    void AnswersAfterOneEndOfMany()
    {
        Panel panel;
        KestroPlayWindow::CPTZControl& control = *panel.GetPTZControl();
        const auto tell = [&](int iStop) {
            for (const int iCommand : {KestroPlayWindow::PTZ_UP, KestroPlayWindow::PTZ_ZOOM_IN,
                                       KestroPlayWindow::PTZ_FOCUS_NEAR, KestroPlayWindow::PTZ_IRIS_OPEN})
                control.Control(iCommand, iStop, 4, {});
            Settle();
        };
        tell(0);
        // Refused without limit, so all four ends stay open and are repeated again and again.
        Site().Refuse("Control", "cam-1", 50, 23, -1);
        tell(1);
        Site().Delay("Control", "cam-1", 300);
        // Four beginnings and four ends make 8 calls, so the ninth is the first repetition. From
        // then on each call takes 300 ms.
        QTRY_COMPARE(Site().CountCalls("Control", "cam-1"), 9); // the first is repeated
        QVERIFY(control.Preset(KestroPlayWindow::PTZ_GO_TO_PRESET, 1));
        // One more call may slip in before the preset, which makes 10. Waiting for a whole round
        // of four ends would make at least 12.
        QVERIFY(Site().CountCalls("Control", "cam-1") <= 10);
    }

    // The tries have become rare by then, and those after the removal are few.
    void StopsAfterItsRemoval()
    {
        Panel panel;
        Press(panel.Pad(), UP);
        Settle();
        Site().Refuse("Control", "cam-1", 50, 23, 4);
        Release(panel.Pad(), UP);
        // One beginning and four refused ends. The refusals are used up now, so the next try would
        // be accepted, and it comes after the camera has been removed.
        QTRY_COMPARE(Calls("Control").size(), 5);
        Site().RemoveCamera("cam-1");
        panel.SetCamera(nullptr, {});
        // The test holds the dome by a shared pointer of its own, so it can still be asked after
        // the camera has left the site.
        QTRY_VERIFY(!pDome->IsMovedByHand());
    }

    void StopsWhileAPatrolIsDeleted()
    {
        Panel panel;
        Site().Delay("Cruise", "cam-1", 100); // of which each point needs one
        panel.GetPTZControl()->DelDevicePatrolByNo(panel.GetPTZControl()->GetCamera(), 2, {});
        // The same command switches the scan on in the first round and off in the second.
        for (const bool bRuns : {true, false}) {
            panel.PtzControl(Panel::PtzAutoScan, false, -1, -1, false, {});
            QTRY_COMPARE(pDome->RunsByItself(), bRuns);
        }
        // Fewer than ten of the many Cruise calls have been made, so the deletion was still going
        // on. Beginning and ending the scan got in between and did not wait for it.
        QVERIFY(Site().CountCalls("Cruise", "cam-1") < 10);
    }

    void RestsSoonAfterTheHand_data()
    {
        QTest::addColumn<bool>("wheel");
        QTest::newRow("wheel") << true;
        QTest::newRow("direction") << false;
    }
    void RestsSoonAfterTheHand()
    {
        QFETCH(bool, wheel);
        SteeredCell cell;
        Panel panel;
        Site().Delay("Control", "cam-1", 400);
        QElapsedTimer timer;
        timer.start();
        // In 3 seconds at most about 20 turns or clicks are made. Even with a single call of 400
        // ms for each, telling them one by one would take 8 seconds, so a short rest means that
        // outdated commands are not all sent.
        while (timer.elapsed() < 3000) {
            wheel ? cell.TurnWheel() : QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, UP);
            QTest::qWait(150);
        }
        // Started anew, to measure only how long things go on after the last movement of the hand.
        timer.start();
        Settle();
        QVERIFY(timer.elapsed() < 2000);
    }

    void BeginsNoScanByADoubleClick()
    {
        SteeredCell cell;
        // A single click at this point begins a scan, and a double click starts with one. It
        // therefore has to be held back until it is clear that no second follows.
        QTest::mouseDClick(cell.rig.Cell(), Qt::LeftButton, {}, cell.MIDDLE);
        Settle();
        QVERIFY(!pDome->RunsByItself());
    }

    void EndsThePadsScanOnThePictureWithoutTheRight()
    {
        SteeredCell cell;
        // Calls the pad's handler directly, so the scan is begun by the panel and not by the
        // picture.
        cell.panel.onPressSection(nullptr, CPTZCloud::Center);
        QVERIFY(pDome->RunsByItself());
        ForbidCamera(Rights::PtzControl, "cam-1");
        // The click would need the right to begin a scan. Here it ends one, which has to work
        // without it, or a guard who loses the right could not stop the dome.
        QTest::mouseClick(cell.rig.Cell(), Qt::LeftButton, {}, cell.MIDDLE);
        Settle();
        QVERIFY(!pDome->RunsByItself());
    }

    void EndsAOneTouchPatrolThatIsStillBeginning()
    {
        Panel panel;
        Site().Delay("OneTouchCurise", "cam-1", 500);
        panel.Click("m_pBtnCurise");
        // Falls inside the 500 ms for which the first command is still unanswered. The second
        // click has to count as an end, though the patrol has not been confirmed.
        QTest::qWait(200);
        panel.Click("m_pBtnCurise");
        Settle();
        QVERIFY(!pDome->RunsByItself());
    }

    void KeepsTheEditorOfAnotherPatrol()
    {
        Panel panel;
        SaveAndLeave(panel);
        QCOMPARE(panel.Child<QPushButton>("m_pConfirmBtn")->text(), "Confirm"); // "Saving": not this one's
    }
    void KeepsTheEditorOfAnotherPatrolOpen()
    {
        Panel panel;
        SaveAndLeave(panel);
        panel.SetCamera(Site().FindCamera("cam-1").get(), {});
        panel.Child<QTabWidget>("m_pTabWidget")->setCurrentWidget(panel.Child("m_pTabCruise"));
        // The list is loaded again after the return to cam-1. Three icons in row 0 show that the
        // patrol is there and can be edited.
        QTRY_VERIFY(panel.isEnabled() && panel.Icons(PATROLS, 0) == 3);
        panel.ClickIcon(PATROLS, 0, Panel::EditIcon);
        QTRY_VERIFY(panel.Child(POINTS)->isVisible());
        Settle(); // patrol 2 has been saved
        // The same check as before Settle, and the one that matters: the late answer about patrol
        // 2 must not close the editor opened for patrol 1.
        QVERIFY(panel.Child(POINTS)->isVisible());
    }
    void OpensNoEditorOfAClosedView()
    {
        Panel panel;
        panel.OpenTab("m_pTabCruise");
        // Set once the tab has loaded its list, so that it holds up the points asked for by the
        // edit icon. The view is switched in the meantime, and the answer must not open the editor
        // any more.
        Site().Delay("getCruise", "cam-1", 300);
        panel.ClickIcon(PATROLS, 0, Panel::EditIcon);
        panel.SetFishEyeMode(true);
        Settle();
        QVERIFY(!panel.Child(POINTS)->isVisible());
    }

    // It refuses whatever it is told, and nobody has it any more.
    void LetsARemovedCameraGo_data()
    {
        QTest::addColumn<bool>("leaves");
        QTest::newRow("after a while") << false;
        QTest::newRow("when the client is left") << true;
    }
    void LetsARemovedCameraGo()
    {
        QFETCH(bool, leaves);
        Panel panel;
        Press(panel.Pad(), UP);
        Settle();
        Site().Refuse("Control", "cam-1", 50, 23, -1);
        Release(panel.Pad(), UP);
        Settle();
        // A weak pointer does not keep the camera alive. Once the panel and the site have let go,
        // it expires only if the endless repetition of the stop releases its hold as well.
        const std::weak_ptr<kestro::ICamera> pCamera = Site().FindCamera("cam-1");
        panel.SetCamera(nullptr, {});
        Site().RemoveCamera("cam-1");
        if (leaves) {
            QElapsedTimer timer;
            timer.start();
            KestroPlayWindow::CDeviceLine::Finish(std::chrono::seconds(20));
            // Finish may take up to 20 seconds, but for a camera that was removed it has to give
            // up much sooner.
            QVERIFY(timer.elapsed() < 5000);
        }
        QTRY_VERIFY(pCamera.expired());
    }

    void TellsNothingMoreOnceGivenUp()
    {
        Panel panel;
        Press(panel.Pad(), UP);
        Settle();
        Site().Refuse("Control", "cam-1", 50, 23, -1);
        Site().Delay("Control", "cam-1", 300);
        Release(panel.Pad(), UP);
        // The beginning and the first try to end it. The call is counted when it arrives, so its
        // answer is still 300 ms away.
        QTRY_COMPARE(Site().CountCalls("Control", "cam-1"), 2);
        // An empty duration leaves no time for further tries. The 1500 ms after it are long enough
        // for the pending answer to come in and for a repetition to show itself.
        KestroPlayWindow::CDeviceLine::Finish({}); // before it has answered
        QTest::qWait(1500);
        QCOMPARE(Site().CountCalls("Control", "cam-1"), 2);
    }

    void GoesOnWhileHeld()
    {
        Panel panel;
        Press(panel.Child("m_pBtnFocusDistanceAdd"));
        Settle();
        Site().Refuse("Control", "cam-1", 50, 23);
        Release(panel.Child("m_pBtnFocusDistanceAdd"));
        Settle();
        Press(panel.Pad(), UP);
        // Long enough for the repeated stop to fall into the time while the pad is held. It is
        // meant for the zoom and must not halt the movement that began later.
        QTest::qWait(2500); // the zoom's stop is repeated
        // Noted before the release but checked after it, so that a failure does not leave the test
        // with the pad still pressed.
        const bool bMoves = pDome->IsMovedByHand();
        Release(panel.Pad(), UP);
        QVERIFY(bMoves);
    }

    // The window manager activates the other window first; the panel hears of it then.
    void KeepsANameWhenAnotherWindowIsActivated()
    {
        Panel panel;
        panel.activateWindow();
        auto* pList = panel.Child<QTreeView>("m_pTreeViewPreset");
        // Column 1 of the first row holds the name of preset 1. The first click selects the row,
        // and the double click opens the editor.
        const QPoint pt = pList->visualRect(pList->model()->index(0, 1)).center();
        QTest::mouseClick(pList->viewport(), Qt::LeftButton, {}, pt);
        QTest::mouseDClick(pList->viewport(), Qt::LeftButton, {}, pt);
        QLineEdit* pEditor = nullptr;
        QTRY_VERIFY((pEditor = pList->viewport()->findChild<QLineEdit*>()) && pEditor->hasFocus());
        pEditor->setText("Yard");
        struct OwnWindow : QWidget
        {
            explicit OwnWindow(Panel& panel) : panel(panel) {}
            void changeEvent(QEvent* pEvent) override
            {
                // Changes the camera from within the activation, when the text field may not have
                // lost the focus yet. The name typed so far has to be saved before the list goes
                // over to cam-2.
                if (pEvent->type() == QEvent::ActivationChange && isActiveWindow())
                    panel.SetCamera(Site().FindCamera("cam-2").get(), {});
            }
            Panel& panel;
        } other(panel);
        other.show();
        other.activateWindow();
        QTRY_COMPARE(panel.GetPTZControl()->GetCamera()->GetGuid(), "cam-2");
        Settle();
        // pDome belongs to cam-1, so the name must have gone to the camera it was typed for and
        // not to the one the panel has now.
        QCOMPARE(pDome->Presets().at(1).strName, "Yard");
    }

    void ShowsAPatternUntilItHasEnded()
    {
        Panel panel;
        panel.OpenTab("tab_2");
        for (int iTime = 0; iTime < 2; ++iTime) {
            panel.ClickIcon("m_pPatternView", 1, Panel::EditIcon); // record, and end that
            Settle();
        }
        panel.ClickIcon("m_pPatternView", 1, Panel::CallIcon);
        Settle();
        // A plain index, good only while the rows of the model stay as they are. Nothing between
        // here and the last check may load the list anew.
        const QModelIndex miPattern = panel.Rows("m_pPatternView").index(1, 2);
        Site().Refuse("TrackEx", "cam-1", 50, 23);
        panel.Click("m_pBtnFocusPointAdd"); // has to end it first
        Settle();
        // The end has been refused once and the pattern still runs, so the row must go on showing
        // it. The mark disappears after the repeated end.
        QVERIFY(miPattern.data(KestroGUIToolkit::RoleCalling).toBool());
        QTRY_VERIFY(!miPattern.data(KestroGUIToolkit::RoleCalling).toBool());
    }

    // Another module keeps its notes in the same place.
    void EndsAScanThatWasNotedElsewhere()
    {
        Panel panel;
        kestro::IPresetStore& store = *Site().FindCamera("cam-1")->GetPresetStore();
        // The note and the dome are both set without the panel, which then only gets the order to
        // refresh its buttons.
        store.SetAutoScanState(true);
        pDome->Scan(20);
        panel.OnUpdateBtnsState();
        panel.Click("m_pBtnFocusPointAdd"); // ends it
        Settle();
        QVERIFY(!store.IsAutoScanRunning() && !pDome->RunsByItself());
        // This click has to begin a scan. If the panel still believed in the old one, it would
        // send an end and the dome would stay at rest.
        QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, CENTER);
        Settle();
        QVERIFY(store.IsAutoScanRunning() && pDome->RunsByItself());
    }

    // It may have none, and refuse the question.
    void RunsAPatrolOfAnUnknownListAgain()
    {
        // Refused before the panel exists and without limit, so the list of patrols is never
        // known. The icon must still begin, end and begin the patrol in turn.
        Site().Refuse("getCruise", "cam-1", 50, 23, -1);
        Panel panel;
        panel.OpenTab("m_pTabCruise");
        for (const bool bRuns : {true, false, true}) {
            panel.ClickIcon(PATROLS, 0, Panel::CallIcon);
            Settle();
            QCOMPARE(pDome->RunsByItself(), bRuns);
        }
    }

    void AsksAgainWhenTheLineIsBack()
    {
        SteeredCell cell;
        cell.panel.ShowFullView(true);
        Site().SetDeviceOnline("device", false);
        // Taking the camera away and handing it over again makes the panel ask about it while the
        // device is offline.
        cell.panel.SetCamera(nullptr, {});
        cell.manager.UpdatePTZControlWnd(cell.rig.Cell(), true);
        // The button carries an icon as long as the automatic cruise is taken to be unavailable,
        // so an empty icon means that it can be used.
        const auto isGrey = [&] {
            return !cell.panel.findChild<QPushButton*>("m_pBtnAutomaticCruise")->icon().isNull();
        };
        QTRY_VERIFY(isGrey());
        Site().SetDeviceOnline("device", true);
        liveview::Report("cam-1", CPreviewObserver::STREAM_CONNECTED); // it may not have noticed the loss
        QTRY_VERIFY(!isGrey());
    }

    // Its lit button then ends nothing that the guard has begun, and begins nothing.
    void LosesTheAutomaticCruiseToAnotherClient()
    {
        Panel panel;
        // The button bears this name only while it is lit, so finding a child by it is the check
        // itself.
        const char* const szLit = "m_pBtnAutomaticCruiseSel";
        panel.Click("m_pBtnAutomaticCruise");
        QTRY_VERIFY(panel.Child(szLit));
        Settle(); // it has asked once more
        pDome->Set(host::PtzUnit::AutomaticCruise, false);
        QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, CENTER);
        // Meets the question behind the first click on the lit button. The state stays unknown, so
        // the user gets a notice and the button stays lit. The second click gets its answer and
        // puts the light out.
        Site().Refuse("GetAutomaticCruiseState", "cam-1", 50, 7);
        panel.Click(szLit);
        QTRY_COMPARE(NoticeTexts().size(), 1);
        panel.Click(szLit);
        QTRY_VERIFY(!panel.Child(szLit));
        QVERIFY(panel.GetPTZControl()->IsAutoScanRunning() && pDome->RunsByItself());
        // The one call is the beginning by the guard. Neither click on the lit button has sent
        // another, so his scan was left alone and no cruise was begun again.
        QCOMPARE(Calls("SetAutomaticCruise").size(), 1);
    }

private:
    // Shared with the site, so that a test can go on asking the dome after RemoveCamera. Replaced
    // in init for each test.
    std::shared_ptr<host::PtzUnit> pDome;
};

TEST_MAIN(PtzMishapsTest)
#include "PtzMishapsTest.moc"

// Turning, zooming and the function buttons: what reaches which camera, and that every motion ends.

#include "SteeredCell.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"

#include <QtWidgets/QPushButton>

using namespace ptz;

// Drives the steering panel and the picture of a cell with simulated mouse, key and wheel input,
// and compares the commands a simulated site has written to its journal. A test sets the scene
// through Site() (refusals, delays, presets, lost devices), acts on a Panel or a SteeredCell, and
// then reads Calls() for the commands and the site's view or dome for the real motion. Functions
// ending in _data put whole sequences of steps into the table as std::function, and the function
// of the same name runs one row. The site is shared state, so init builds it anew before a test
// touches it.
class PtzSteeringTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void EndsEachMotionOnce_data();
    void EndsEachMotionOnce();
    void SteersThroughThePicture();
    void EndsEachMotionOfThePictureOnce_data();
    void EndsEachMotionOfThePictureOnce();
    void FollowsTheSelectedCell();
    void ShowsOneStateInAllPanels();
    void WorksOnItsOwnCamera();
    void SaysOnceWhatFailed();
    void StaysStillWithoutTheRight();
    void RepeatsAStopUntilItIsAccepted_data();
    void RepeatsAStopUntilItIsAccepted();
    void LeavesALaterMotionAlone();
    void ShowsWhatTheCameraGoesOnDoing_data();
    void ShowsWhatTheCameraGoesOnDoing();
    void ShowsWhatEndsAPatrol_data();
    void ShowsWhatEndsAPatrol();
    void KeepsTheLaterChoice();
    void GivesTheSpeedBack();
    void EndsWithoutTheRight_data();
    void EndsWithoutTheRight();
    void WaitsForNoStop();
    void ForgetsTheScanOfAClosedFisheyeView();
    void ShowsARefusedScanAsStopped();
    void EndsTheScanThatItShowsAsEnded_data();
    void EndsTheScanThatItShowsAsEnded();
    void EndsWhatMovesAView();
    void TellsHowToEndTheScan();
    void CoversNoPartOfThePad();
    void ShowsNoLightOfAFormerCamera();
    void ShowsNoFunctionOfAFormerCamera();
    void ChangesTheHeaterOfOneCamera();
    void TakesBackARefusedPatrol();
    void SaysWhyTheCameraRefuses_data();
    void SaysWhyTheCameraRefuses();
    void AsksNothingWithoutItsFullView();
};

namespace {

// Points in the pad's own coordinates. The centre is (68, 68), so UP lies 43 above it and RIGHT 42
// to its right; a click on CENTER toggles the scan instead of moving in a direction.
constexpr QPoint UP(68, 25);
constexpr QPoint RIGHT(110, 68);
constexpr QPoint CENTER(68, 68);
constexpr QPoint OUTSIDE(300, 300);

using Steps = std::function<void(Panel&)>;

// Delivers the key straight to the widget and returns when it has been handled, whatever has the
// focus. The caller chooses the auto-repeat flag, which the rows about held keys depend on.
void SendKey(QWidget& widget, QEvent::Type enType, int iKey, bool bRepeat)
{
    QKeyEvent event(enType, iKey, Qt::NoModifier, {}, bRepeat);
    QCoreApplication::sendEvent(&widget, &event);
}

// A new panel asks for its buttons' states on other threads.
void ClearJournalAfterTheStates()
{
    // Waiting for each of the four questions before clearing matters: one that arrived after the
    // clearing would be taken for a call caused by the test.
    for (const char* const szState : {"GetManualFaceSnap", "GetManualDeicingStatus",
                                      "GetManualPTDeicingStatus", "GetAutomaticCruiseState"})
        QTRY_VERIFY(!Calls(szState).isEmpty());
    Site().ClearJournal();
}

using CellSteps = std::function<void(SteeredCell&)>;

} // namespace

// QTest::addColumn and QFETCH carry values as QVariant, so the function types must be known as
// metatypes. The macro has to stand outside any namespace.
Q_DECLARE_METATYPE(Steps)
Q_DECLARE_METATYPE(CellSteps)

void PtzSteeringTest::init()
{
    // Qt Test runs init before each test function and again before each data row, so refusals and
    // presets of one row do not reach the next.
    BuildSite();
}

// The column "commands" is the complete expected list in its order, so a second stop fails a row
// just as a missing one does.
void PtzSteeringTest::EndsEachMotionOnce_data()
{
    QTest::addColumn<Steps>("steps");
    QTest::addColumn<QStringList>("commands");
    const QStringList up{"up 4", "up ends"};
    const auto row = [](const char* szName, const QStringList& commands, const Steps& steps) {
        QTest::newRow(szName) << steps << commands;
    };
    // Builds a row that presses up, ends the motion in the given way and then releases once more.
    // For "released" that makes two releases, and the second must send nothing.
    const auto pressed = [&](const char* szName, const Steps& end) {
        row(szName, up, [=](Panel& panel) {
            Press(panel.Pad(), UP);
            end(panel);
            Release(panel.Pad(), UP); // the late one of a real mouse
        });
    };
    pressed("released", [](Panel& panel) { Release(panel.Pad(), UP); });
    pressed("released outside", [](Panel& panel) { Release(panel.Pad(), OUTSIDE); });
    pressed("released over the centre", [](Panel& panel) { Release(panel.Pad(), CENTER); });
    pressed("right lost", [](Panel& panel) { panel.SetContentEnabled(false); });
    pressed("panel disabled", [](Panel& panel) {
        panel.setEnabled(false);
        panel.setEnabled(true);
    });
    pressed("panel hidden", [](Panel& panel) { panel.hide(); });
    pressed("another camera", [](Panel& panel) { panel.Select("cam-2"); });
    pressed("no camera", [](Panel& panel) { panel.Select(""); });
    pressed("steering forbidden", [](Panel& panel) { panel.GetPTZControl()->SetAllowed(false); });
    // Calls the control directly with 0, 0, 1 as the stop flag. The refused start is in the
    // journal too, hence two "up 4"; the second start must not be swallowed as a repetition of the
    // first, and the 1 gives "up ends".
    row("refused, then again", {"up 4", "up 4", "up ends"}, [](Panel& panel) {
        Site().Refuse("Control", "cam-1", 50, 23);
        for (const int iStop : {0, 0, 1}) {
            panel.GetPTZControl()->Control(KestroPlayWindow::PTZ_UP, iStop, 4, {});
            Settle();
        }
    });
    // It may have moved all the same, with only the answer lost.
    row("start refused, and released", up, [](Panel& panel) {
        // Only the start is refused. The stop goes out nevertheless and is accepted, so the one
        // notice is that of the start.
        Site().Refuse("Control", "cam-1", 50, 23);
        Press(panel.Pad(), UP);
        Release(panel.Pad(), UP);
        Settle();
        QCOMPARE(NoticeTexts().size(), 1);
    });
    // The stop bears the direction under the pointer at the release, here right, though up was
    // started. One stop is enough, as the check of the tilt in the test body shows.
    row("released over another direction", {"up 4", "right ends"}, [](Panel& panel) {
        Press(panel.Pad(), UP);
        Release(panel.Pad(), RIGHT);
    });
    // The button was pressed inside and is released far outside it, where no click results; the
    // zoom must end all the same.
    row("lens", {"zoom in 4", "zoom in ends"}, [](Panel& panel) {
        Press(panel.Child("m_pBtnFocusDistanceAdd"));
        Release(panel.Child("m_pBtnFocusDistanceAdd"), OUTSIDE);
    });
    // The zoom is nested in the arrow's motion and has its own start and end. Without the wait for
    // three commands the key could be released before the zoom has ended, and the order of the two
    // ends would be open.
    row("lens while an arrow is held", {"up 4", "zoom in 4", "zoom in ends", "up ends"}, [](Panel& panel) {
        SendKey(panel, QEvent::KeyPress, Qt::Key_Up, false);
        panel.Click("m_pBtnFocusDistanceAdd");
        QTRY_COMPARE(Calls("Control").size(), 3); // the zoom has ended
        SendKey(panel, QEvent::KeyRelease, Qt::Key_Up, false);
    });
    // No key release is sent here, so the loss of focus alone has to end the motion. The panel
    // must really have the focus first, or there would be nothing to lose; hence the wait for
    // hasFocus before the key goes down.
    row("focus lost while an arrow is held", up, [](Panel& panel) {
        QWidget elsewhere;
        panel.activateWindow();
        panel.setFocus();
        QTRY_VERIFY(panel.hasFocus());
        SendKey(panel, QEvent::KeyPress, Qt::Key_Up, false);
        elsewhere.show();
        elsewhere.activateWindow();
        QTRY_VERIFY(!panel.hasFocus());
    });
    // Between the first press and the last release come three pairs of release and press, eight
    // key events in all, and still just one start and one end are expected. Unmarked pairs look
    // like separate strokes, so a release directly followed by a press of the same key must not
    // count as the end.
    for (const bool bMarked : {true, false})
        row(bMarked ? "held key" : "held key whose repeats look like strokes", up, [=](Panel& panel) {
            SendKey(panel, QEvent::KeyPress, Qt::Key_Up, false);
            for (int iRepeat = 0; iRepeat < 3; ++iRepeat) {
                SendKey(panel, QEvent::KeyRelease, Qt::Key_Up, bMarked);
                SendKey(panel, QEvent::KeyPress, Qt::Key_Up, bMarked);
            }
            SendKey(panel, QEvent::KeyRelease, Qt::Key_Up, false);
        });
    // The key goes down, in one row with a single repeat after it, and no release follows. The
    // panel has to end the motion by itself, and the wait for the second command gives it the
    // time.
    for (const bool bRepeated : {false, true})
        row(bRepeated ? "key that no longer repeats" : "key that never repeats", up, [=](Panel& panel) {
            SendKey(panel, QEvent::KeyPress, Qt::Key_Up, false);
            if (bRepeated)
                SendKey(panel, QEvent::KeyPress, Qt::Key_Up, true);
            QTRY_COMPARE(Calls("Control").size(), 2);
        });
    // The four key events follow one another without a wait. The end of up must therefore be sent
    // before right starts, even if the panel was still waiting to see whether the release of up
    // was a repeat.
    row("one arrow after the other", {"up 4", "up ends", "right 4", "right ends"}, [](Panel& panel) {
        for (const int iKey : {Qt::Key_Up, Qt::Key_Right})
            for (const auto enType : {QEvent::KeyPress, QEvent::KeyRelease})
                SendKey(panel, enType, iKey, false);
    });
}

void PtzSteeringTest::EndsEachMotionOnce()
{
    QFETCH(Steps, steps);
    QFETCH(QStringList, commands);
    Panel panel;
    steps(panel);
    // Polls instead of comparing at once, since a stop after a key may be sent some time after the
    // release.
    QTRY_COMPARE(Calls("Control"), commands);
    QVERIFY(Calls("Control", "cam-2").isEmpty());
    // The simulated camera moves on as time passes. Equal tilts 30 ms apart show that the motion
    // itself has ended, not merely that a stop was written down.
    const host::View view = Site().GetView("cam-1");
    QTest::qWait(30);
    QCOMPARE(Site().GetView("cam-1").dTilt, view.dTilt);
}

// Steers by pressing in the picture and dragging. The change from up left to up is sent without a
// stop between the two, and the release ends the last direction.
void PtzSteeringTest::SteersThroughThePicture()
{
    SteeredCell cell;
    // If a second binding connected the cell twice, the commands below would appear twice.
    cell.manager.SetPlayWindows({cell.rig.Cell()}); // binding again changes nothing
    // Setting up the cell may have written logs; without the clearing the count of two below would
    // not be that of the steering alone.
    Viewdex::CLocalLogManager::Instance().ClearLogs();

    Press(cell.rig.Cell(), {50, 50});
    cell.Drag(cell.TOP);
    Release(cell.rig.Cell(), cell.TOP);
    QCOMPARE(Calls("Control"), QStringList({"up left 4", "up 4", "up ends"}));
    // Three commands went out, but just two log entries are expected: a change of direction on the
    // way adds none.
    const auto vecLogs = Viewdex::CLocalLogManager::Instance().Logs();
    QCOMPARE(vecLogs.size(), size_t(2));
    QCOMPARE(vecLogs.front().iType, 300);
}

// The same rule as for the panel, one end for each start, but with the cell, its camera or the
// right disappearing in the middle of the motion.
void PtzSteeringTest::EndsEachMotionOfThePictureOnce_data()
{
    QTest::addColumn<CellSteps>("steps");
    QTest::addColumn<QStringList>("commands");
    const auto row = [](const char* szName, const QStringList& commands, const CellSteps& steps) {
        QTest::newRow(szName) << steps << commands;
    };
    const QStringList up{"up 4", "up ends"};
    // Waits for the zoom to end before the button is released, so that the order of the two ends
    // is fixed.
    row("wheel meanwhile", {"up 4", "zoom in 4", "zoom in ends", "up ends"}, [](SteeredCell& cell) {
        Press(cell.rig.Cell(), cell.TOP);
        cell.TurnWheel();
        QTRY_COMPARE(Calls("Control").size(), 3); // the zoom has ended
        Release(cell.rig.Cell(), cell.TOP);
    });
    // Withdrawing the right must block new motions but not the stop of one that is already
    // running.
    row("right withdrawn", up, [](SteeredCell& cell) {
        Press(cell.rig.Cell(), cell.TOP);
        ForbidCamera(Rights::PtzControl, "cam-1");
        Release(cell.rig.Cell(), cell.TOP);
    });
    // Without the right, the drag to the middle and the release there are two occasions to stop,
    // and one stop is expected from both together.
    row("right withdrawn on the way to the centre", up, [](SteeredCell& cell) {
        Press(cell.rig.Cell(), cell.TOP);
        ForbidCamera(Rights::PtzControl, "cam-1");
        cell.Drag(cell.MIDDLE);
        Release(cell.rig.Cell(), cell.MIDDLE);
    });
    // The cell is gone when the button comes up, so the release goes to the card. The deletion
    // itself must have sent the stop and taken the camera from the panel.
    row("cell deleted during a press", up, [](SteeredCell& cell) {
        Press(cell.rig.Cell(), cell.TOP);
        cell.rig.DeleteCell();
        QVERIFY(!cell.panel.GetPTZControl()->GetCamera());
        QTest::mouseRelease(&cell.rig.Card(), Qt::LeftButton);
    });
    // The zero timer fires when the event loop runs next, so the cell is deleted while the wheel
    // step is under way. The lambda holds the cell by reference, which works because the test body
    // keeps it alive until the commands have been compared.
    row("cell deleted during a wheel step", {"zoom in 4", "zoom in ends"}, [](SteeredCell& cell) {
        cell.rig->SetSelected(true);
        QTimer::singleShot(0, &cell.display, [&] { cell.rig.DeleteCell(); });
        cell.TurnWheel();
    });
    // Stopping and removing are done twice to show that the second round sends no second stop. The
    // count is taken before the site loses the camera, since a stop sent later could not reach it.
    row("camera removed during a press", up, [](SteeredCell& cell) {
        Press(cell.rig.Cell(), cell.TOP);
        for (int iTime = 0; iTime < 2; ++iTime) {
            cell.rig->StopLiveView();
            cell.rig->OnCameraRemoved("cam-1");
        }
        QCOMPARE(Calls("Control").size(), 2); // while the camera can still be told
        Site().RemoveCamera("cam-1");
        Release(cell.rig.Cell(), cell.TOP);
    });
    // The stop belongs to cam-1, where the motion began. The late release falls on a cell that
    // already shows cam-2 and must not send that camera anything.
    row("camera replaced during a press", up, [](SteeredCell& cell) {
        Press(cell.rig.Cell(), cell.TOP);
        QVERIFY(cell.rig.Play("cam-2"));
        Release(cell.rig.Cell(), cell.TOP);
        QVERIFY(Calls("Control", "cam-2").isEmpty());
    });
    // The start of the cycle takes the camera out of the cell as a replacement does; the wait
    // keeps the cell alive until the stop has been written.
    row("cycle started during a press", up, [](SteeredCell& cell) {
        Press(cell.rig.Cell(), cell.TOP);
        QVERIFY(cell.rig->StartCycle({"cam-2"}, {0}, 60));
        Release(cell.rig.Cell(), cell.TOP);
        QTRY_COMPARE(Calls("Control").size(), 2);
    });
    row("cell stopped during a wheel step", {"zoom in 4", "zoom in ends"}, [](SteeredCell& cell) {
        cell.rig->SetSelected(true);
        QTimer::singleShot(0, &cell.display, [&] { cell.rig->StopLiveView(); });
        cell.TurnWheel();
    });
    // A scan goes on after the mouse button is up, so no release will end it. Choosing the menu
    // entry for the control has to stop it.
    row("scan ends with the control", {"scan 4", "scan ends"}, [](SteeredCell& cell) {
        QTest::mouseClick(cell.rig.Cell(), Qt::LeftButton, {}, cell.MIDDLE);
        ChooseEntry(cell.rig.Entry(liveview::Menu::ActionPTZControl));
        QTRY_VERIFY(!cell.panel.GetPTZControl()->IsAutoScanRunning());
    });
    // Three occasions to stop follow one another: the drag to the middle, the release there and
    // the loss of the camera. Together they may give one end.
    row("released over the middle", up, [](SteeredCell& cell) {
        Press(cell.rig.Cell(), cell.TOP);
        cell.Drag(cell.MIDDLE);
        Release(cell.rig.Cell(), cell.MIDDLE);
        cell.panel.SetCamera(nullptr, {});
    });
}

void PtzSteeringTest::EndsEachMotionOfThePictureOnce()
{
    QFETCH(CellSteps, steps);
    QFETCH(QStringList, commands);
    SteeredCell cell;
    steps(cell);
    QTRY_COMPARE(Calls("Control"), commands);
}

// Checks which camera the panel steers as cells are selected, played, replaced and stopped. The
// panel must hold the camera of the selected cell, or none.
void PtzSteeringTest::FollowsTheSelectedCell()
{
    liveview::CellRig one;
    // Declared before the panel and the manager that have it as parent, so those are destroyed
    // first and it does not try to delete objects on the stack.
    QWidget display;
    CPTZControlWnd panel(&display, false, false, true);
    CPlayWindowsPtzMgr manager(&display);
    // The cells are given once before and once after the panel, so neither order may break the
    // binding.
    manager.SetPlayWindows({one.Cell()}); // without a panel yet
    manager.SetPTZControlWnd(&panel);
    manager.SetPlayWindows({one.Cell()});
    // An empty string stands for no camera, which lets the checks below compare without a null
    // pointer.
    const auto steered = [&panel] {
        const kestro::ICamera* pCamera = panel.GetPTZControl()->GetCamera();
        return pCamera ? pCamera->GetGuid() : std::string();
    };
    auto* const pContent = panel.findChild<QWidget*>("m_pContentFrame");

    QVERIFY(one.Play("cam-1"));
    // Playing in a cell that is not selected leaves the panel without a camera; the selection
    // hands it over.
    QCOMPARE(steered(), std::string());
    one->SetSelected(true);
    QCOMPARE(steered(), "cam-1");
    panel.SetCamera(Site().FindCamera("cam-2").get(), {}); // as when another cell is selected
    // The cell still shows cam-1 while the panel holds cam-2. A zoom asked for by this cell must
    // reach neither, as it would otherwise move a camera that the cell does not show.
    one->OnPtzControl(CPTZControlWnd::PtzZoomAdd, false, false);
    QVERIFY(Calls("Control").isEmpty() && Calls("Control", "cam-2").isEmpty());
    // The cell counts as selected already; selecting it again must still give the panel back its
    // camera. After that a new camera in the cell is followed without another selection.
    one->SetSelected(true);
    QVERIFY(pContent->isEnabled());
    QVERIFY(one.Play("cam-2"));
    QCOMPARE(steered(), "cam-2");

    ForbidCamera(Rights::PtzControl, "cam-2");
    // Without the right the camera stays bound and only the content is disabled.
    // EndsWithoutTheRight relies on such a binding to end what still runs.
    one->SetSelected(true);
    QCOMPARE(steered(), "cam-2");
    QVERIFY(!pContent->isEnabled());
    one->StopLiveView();
    QTRY_COMPARE(steered(), std::string());

    one->SetSelected(true);
    // The list may hold a null entry, and the selected cell plays nothing at this point; the panel
    // has to stay disabled.
    manager.SetPlayWindows({one.Cell(), nullptr});
    QVERIFY(!pContent->isEnabled());
}

// Two panels on one camera must agree on light and patrol, whichever of them was used, while a
// panel on another camera is left alone.
void PtzSteeringTest::ShowsOneStateInAllPanels()
{
    Panel one;
    Panel other;
    Panel elsewhere("cam-2");
    // The white border is the sign of a function that is on. The whole style sheet is compared, so
    // a change to its text must be made here too.
    const auto framed = [](Panel& panel) {
        return panel.Child("m_pBtnLight")->styleSheet() == "QPushButton{border: 1px solid rgb(255,255,255);}";
    };
    one.Click("m_pBtnLight");
    QVERIFY(framed(one) && framed(other) && !framed(elsewhere));
    // QIcon gives a new cache key when the icon is replaced. The second panel was not clicked, so
    // the change shows that its lit button is kept up to date too.
    const qint64 llIcon = other.Child<QPushButton>("m_pBtnLight")->icon().cacheKey();
    QTRY_VERIFY(other.Child<QPushButton>("m_pBtnLight")->icon().cacheKey() != llIcon);
    // The click goes to the other panel. As the state is shared it must read as switching off and
    // give "light ends"; a state of its own would send "light 4" again.
    other.Click("m_pBtnLight");
    QVERIFY(!framed(one) && !framed(other));
    QCOMPARE(Calls("Control"), QStringList({"light 4", "light ends"}));

    Site().FindPtz("cam-1")->SetPreset(1);
    Site().FindPtz("cam-1")->SetPatrol(2, {{1, 15, 30}});
    one.OpenTab("m_pTabCruise");
    other.OpenTab("m_pTabCruise");
    // Patrols count from 1 and rows from 0, so patrol 2 is found in row 1.
    const auto running = [](Panel& panel) {
        return panel.Rows("m_pPatrolView").index(1, 2).data(KestroGUIToolkit::RoleCalling).toBool();
    };
    one.ClickIcon("m_pPatrolView", 1, Panel::CallIcon);
    QVERIFY(running(one) && running(other));
    Press(other.Pad(), UP); // whoever steers ends it
    Release(other.Pad(), UP);
    Settle();
    QVERIFY(!running(one) && !running(other));
}

// The second panel is made last on purpose: a command that went to the most recently bound camera
// would show up at cam-2.
void PtzSteeringTest::WorksOnItsOwnCamera()
{
    Panel one;
    Panel other("cam-2"); // bound last
    Viewdex::CLocalLogManager::Instance().ClearLogs();
    one.Click("m_pBtnMenu"); // the dome knows no menu command, only the preset for it
    QTRY_COMPARE(Viewdex::CLocalLogManager::Instance().Logs().size(), size_t(1));
    QCOMPARE(Viewdex::CLocalLogManager::Instance().Logs().front().strElementGuid, "cam-1");
    // The refused menu command and the preset that takes its place are two calls, but the log
    // above holds a single entry for them.
    QCOMPARE(Calls("Control"), QStringList("menu -1"));
    QCOMPARE(Calls("Preset"), QStringList("go to preset 95"));

    // What was started stays with its camera when the panel goes on to another, or goes away.
    Site().Delay("ResetLens", "", 60);
    one.Click("m_pBtnResetPos");
    one.Select("cam-2");
    // This panel is destroyed while its request is still delayed, so the answer must not rely on
    // the panel being alive.
    auto pGone = std::make_unique<Panel>();
    pGone->Click("m_pBtnResetPos");
    pGone.reset();
    QTRY_COMPARE(Calls("ResetLens").size(), 2);
    // Longer than the delay of 60 ms, so late answers have come in before the checks that nothing
    // reached cam-2 and no notice appeared.
    QTest::qWait(100);
    QVERIFY(Calls("ResetLens", "cam-2").isEmpty() && Calls("Control", "cam-2").isEmpty());
    QVERIFY(NoticeTexts().isEmpty());
}

void PtzSteeringTest::SaysOnceWhatFailed()
{
    Panel one;
    Panel other("cam-2");
    // The dome does not know the menu command and now refuses the preset as well. Two failures
    // from one click must still give one notice.
    Site().Refuse("Preset", "cam-1", 50, 23);
    one.Click("m_pBtnMenu");
    QTRY_COMPARE(NoticeTexts().size(), 1);
    // The first notice is there already; this wait gives a second one the chance to appear, which
    // the polling above would not notice.
    QTest::qWait(50);
    QCOMPARE(NoticeTexts().size(), 1);
    QVERIFY(NoticeTexts().front().contains("ControllingPTZFailed"));
    Site().Refuse("SetManualFaceSnap", "cam-1", 50, 23);
    one.Click("m_pBtnManualFaceSnap");
    QTRY_COMPARE(NoticeTexts().size(), 2);

    // The camera is lost in the middle of a move.
    Notices().ClearNotices();
    // The start is accepted and the stop finds the device offline. That is worth one notice, and
    // the panel must stay usable.
    Press(one.Pad(), UP);
    Settle();
    Site().SetDeviceOnline("device", false);
    Release(one.Pad(), UP);
    Settle();
    QCOMPARE(NoticeTexts().size(), 1);
    QVERIFY(one.isEnabled());
}

// Tries the buttons, the list icons, the pad, a key and the direct calls without the right.
// Nothing of this may reach the site.
void PtzSteeringTest::StaysStillWithoutTheRight()
{
    Site().FindPtz("cam-1")->SetPreset(1);
    Panel panel;
    ForbidCamera(Rights::PtzControl, "cam-1");
    panel.SetContentEnabled(false);
    // The questions of the new panel must be over first, because the whole journal is checked
    // below.
    ClearJournalAfterTheStates();
    for (auto* pButton : panel.findChildren<KestroGUIToolkit::CPushButton*>())
        QTest::mouseClick(pButton, Qt::LeftButton);
    QVERIFY(!panel.GetPTZControl()->Preset(KestroPlayWindow::PTZ_GO_TO_PRESET, 1));
    for (const auto enIcon : {Panel::CallIcon, Panel::EditIcon, Panel::ClearIcon}) {
        panel.ClickIcon("m_pTreeViewPreset", 0, enIcon);
        panel.ClickIcon("m_pPatternView", 0, enIcon);
        panel.ClickIcon("m_pPatrolView", 0, enIcon);
    }
    Press(panel.Pad(), UP);
    Release(panel.Pad(), UP);
    QTest::keyClick(&panel, Qt::Key_Up);
    // The second argument true asks for an end. The light was not switched on, so there is nothing
    // to end and nothing may be sent.
    panel.PtzControl(Panel::PtzLight, true, -1, -1, false, {});
    QTest::qWait(50);
    for (const host::JournalLine& line : Site().Journal())
        QCOMPARE(QString::fromStdString(line.strOperation), "GetLockPTZXML"); // asked every second
    QVERIFY(NoticeTexts().contains("You have no permission for this"));
}

void PtzSteeringTest::RepeatsAStopUntilItIsAccepted_data()
{
    QTest::addColumn<Steps>("ending");
    const auto row = [](const char* szName, const Steps& ending) { QTest::newRow(szName) << ending; };
    row("released", [](Panel& panel) { Release(panel.Pad(), UP); });
    row("another camera", [](Panel& panel) { panel.SetCamera(Site().FindCamera("cam-2").get(), {}); });
    row("camera removed", [](Panel& panel) {
        panel.SetCamera(nullptr, {});
        Site().RemoveCamera("cam-1");
    });
}

// A stop that fails is sent again until the camera takes it, even if the panel has moved on or the
// camera has been removed, because the dome would otherwise keep turning.
void PtzSteeringTest::RepeatsAStopUntilItIsAccepted()
{
    QFETCH(Steps, ending);
    // Fetched before the ending runs, since one row takes cam-1 out of the site.
    const auto pDome = Site().FindPtz("cam-1");
    Panel panel;
    Press(panel.Pad(), UP);
    Settle();
    // The count of 2 refuses the first stop and the next attempt. The device then stays offline
    // for 1.5 seconds, and once it is back a further attempt must get through. All these failures
    // together give one notice.
    Site().Refuse("Control", "cam-1", 50, 23, 2);
    ending(panel);
    Settle();
    QVERIFY(pDome->IsMovedByHand());
    Site().SetDeviceOnline("device", false);
    QTest::qWait(1500);
    QVERIFY(pDome->IsMovedByHand());
    Site().SetDeviceOnline("device", true);
    QTRY_VERIFY(!pDome->IsMovedByHand());
    QCOMPARE(NoticeTexts().size(), 1);
}

// A stop still waiting to be repeated would cut short the motion that has begun since. Once the
// camera has accepted the preset, the old stop must be dropped.
void PtzSteeringTest::LeavesALaterMotionAlone()
{
    Panel panel;
    Press(panel.Pad(), UP);
    Settle();
    Site().Refuse("Control", "cam-1", 50, 23);
    Release(panel.Pad(), UP);
    Settle();
    Site().FindPtz("cam-1")->SetPreset(1);
    QVERIFY(panel.GetPTZControl()->Preset(KestroPlayWindow::PTZ_GO_TO_PRESET, 1));
    // Cleared after the preset was accepted, so the list below holds only what is sent during the
    // 1.5 seconds in which a repetition would be due.
    Site().ClearJournal();
    QTest::qWait(1500);
    QCOMPARE(Calls("Control"), QStringList()); // the stop is not repeated any more
}

// Commands that the camera does not carry out while it scans. Preset 9 and patrol 9 do not exist
// on the fresh site.
void PtzSteeringTest::ShowsWhatTheCameraGoesOnDoing_data()
{
    QTest::addColumn<Steps>("refused");
    const auto row = [](const char* szName, const Steps& refused) { QTest::newRow(szName) << refused; };
    row("stop of the scan", [](Panel& panel) {
        Site().Refuse("Control", "cam-1", 50, 23);
        QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, CENTER);
    });
    row("missing preset",
        [](Panel& panel) { panel.PtzControl(Panel::PtzCallPreset, false, 9, -1, false, {}); });
    row("missing patrol",
        [](Panel& panel) { panel.PtzControl(Panel::PtzRunPatrol, false, 9, -1, false, {}); });
    row("missing pattern",
        [](Panel& panel) { panel.PtzControl(Panel::PtzPlayPattern, false, -1, -1, false, {}); });
    row("box", [](Panel& panel) {
        Site().Refuse("SelZoomIn", "cam-1", 50, 23);
        panel.SelZoomIn(10, 10, 20, 20);
    });
}

// A refused command must not make the panel show the scan as ended, since the camera is still
// turning.
void PtzSteeringTest::ShowsWhatTheCameraGoesOnDoing()
{
    QFETCH(Steps, refused);
    Panel panel;
    QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, CENTER);
    refused(panel);
    Settle();
    const auto* const pCenter = static_cast<const CPathWithStatus*>(panel.Child("sectionCenter"));
    QCOMPARE(pCenter->m_enStatus, CPathWithStatus::Check);
    // The changing pan proves that the display tells the truth: the scan really goes on.
    const double dPan = Site().GetView("cam-1").dPan;
    QTRY_VERIFY(Site().GetView("cam-1").dPan != dPan);
}

// Commands that replace a running patrol in the camera without being a stop of that patrol, so the
// list has to learn of its end from them.
void PtzSteeringTest::ShowsWhatEndsAPatrol_data()
{
    QTest::addColumn<Steps>("command");
    const auto row = [](const char* szName, const Steps& command) { QTest::newRow(szName) << command; };
    row("manual tracking", [](Panel& panel) { panel.ManualTrack(0.1f, 0.1f, 0.3f, 0.3f, 0); });
    row("field of view", [](Panel& panel) { panel.Click("m_pBtnSynchronizeFOV"); });
    row("lens initialisation", [](Panel& panel) { panel.Click("m_pBtnResetPos"); });
    row("one-touch patrol", [](Panel& panel) { panel.Click("m_pBtnCurise"); });
    row("one-touch park", [](Panel& panel) {
        // The click on the button does not return while the modal dialog is open. The timer is set
        // beforehand, fires inside the dialog's own event loop and fills it in; the typed 60 then
        // appears in "1,60".
        QTimer::singleShot(0, &panel, [] {
            QWidget* const pDialog = QApplication::activeModalWidget();
            QTest::keyClicks(pDialog->focusWidget(), "60"); // in place of the proposed time
            QTest::keyClick(pDialog, Qt::Key_Return);
        });
        panel.Click("m_pBtnLighthouse");
        QCOMPARE(Calls("OneTouchLightHouse"), QStringList("1,60"));
    });
}

void PtzSteeringTest::ShowsWhatEndsAPatrol()
{
    QFETCH(Steps, command);
    const auto pDome = Site().FindPtz("cam-1");
    pDome->SetPreset(1);
    pDome->SetPatrol(1, {{1, 1, 30}});
    Panel panel;
    panel.OpenTab("m_pTabCruise");
    const auto isShown = [&] {
        return panel.Rows("m_pPatrolView").index(0, 2).data(KestroGUIToolkit::RoleCalling).toBool();
    };
    panel.ClickIcon("m_pPatrolView", 0, Panel::CallIcon);
    QVERIFY(isShown());
    command(panel);
    Settle();
    QVERIFY(!isShown());

    // And whatever else moves the camera ends the one-touch patrol.
    panel.GetPTZControl()->OneTouchCurise(true);
    panel.PtzControl(Panel::PtzCallPreset, false, 1, -1, false, {});
    Site().ClearJournal();
    panel.Click("m_pBtnCurise");
    QCOMPARE(Calls("OneTouchCurise"), QStringList("1"));
}

// The camera's answer about regional focus is held back for 50 ms, and 3D is chosen meanwhile.
// When the answer comes it must not open the mode that the user has already left.
void PtzSteeringTest::KeepsTheLaterChoice()
{
    Panel panel;
    QSignalSpy spyFocus(&panel, &Panel::SignalOpenRegionalFocus);
    Site().Delay("IsSupportRegionalFocus", "cam-1", 50);
    panel.Click("m_pBtnRegionalFocus");
    panel.Click("m_pBtn3D");
    Settle();
    QVERIFY(spyFocus.isEmpty());
}

// Checks that a value forced by one camera does not replace the user's choice. The slider goes
// from 6 to 2 for the cloud camera and back to 6 for cam-1.
void PtzSteeringTest::GivesTheSpeedBack()
{
    host::Device cloud;
    cloud.strGuid = "cloud";
    cloud.data.iAccessMode = 1;
    Site().AddDevice(cloud);
    host::Camera camera;
    // Copies the data of cam-1, so that the new camera differs only in its own identifier and its
    // device.
    Site().GetCamera("cam-1", camera);
    camera.strGuid = "cam-cloud";
    camera.strDeviceGuid = "cloud";
    Site().AddCamera(camera);
    Panel panel;
    auto* const pSpeed = panel.Child<QSlider>("m_pSliderSpeed");
    pSpeed->setValue(6);
    panel.Select("cam-cloud");
    QCOMPARE(pSpeed->value(), 2);
    panel.Select("cam-1");
    QCOMPARE(pSpeed->value(), 6);
}

// The steps of a row run three times in the test body, so a row must hold the click that both
// starts and ends its function, with the right tab opened first.
void PtzSteeringTest::EndsWithoutTheRight_data()
{
    QTest::addColumn<Steps>("toggle");
    const auto row = [](const char* szName, const Steps& toggle) { QTest::newRow(szName) << toggle; };
    row("scan", [](Panel& panel) { QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, CENTER); });
    row("patrol", [](Panel& panel) {
        panel.OpenTab("m_pTabCruise");
        panel.ClickIcon("m_pPatrolView", 0, Panel::CallIcon);
    });
    row("pattern", [](Panel& panel) {
        panel.OpenTab("tab_2");
        panel.ClickIcon("m_pPatternView", 0, Panel::CallIcon);
    });
    // Row 1 is pattern 2, which is still empty, since the test body records pattern 1 beforehand.
    row("pattern recorded", [](Panel& panel) {
        panel.OpenTab("tab_2");
        panel.ClickIcon("m_pPatternView", 1, Panel::EditIcon);
    });
    // Going to cam-2 and back before the click shows that the running patrol is still known after
    // a change of camera; otherwise the second click would try to start it again.
    row("one-touch patrol", [](Panel& panel) {
        panel.Select("cam-2");
        panel.Select("cam-1");
        panel.Click("m_pBtnCurise");
    });
    for (const char* const szSwitch :
         {"m_pBtnLight", "m_pBtnWiper", "m_pBtnDeicing", "m_pBtnPTDeicing", "m_pBtnManualFaceSnap"})
        row(szSwitch, [=](Panel& panel) {
            panel.Settle(); // the button shows what the dome has told
            panel.Click(szSwitch);
        });
    row("automatic cruise", [](Panel& panel) {
        panel.Settle();
        // The button has another object name while the cruise runs, so the one that exists at the
        // moment is clicked.
        const char* const szOn = "m_pBtnAutomaticCruiseSel";
        panel.Click(panel.Child(szOn) ? szOn : "m_pBtnAutomaticCruise");
    });
}

// What runs by itself, and is ended by the same click when the right has been withdrawn.
void PtzSteeringTest::EndsWithoutTheRight()
{
    QFETCH(Steps, toggle);
    const auto pDome = Site().FindPtz("cam-1");
    pDome->SetPreset(1);
    // The second preset is stored at a pan of 20, apart from the first, so that the patrol has a
    // way to go. The return to the default view falls into the recording and gives pattern 1 a
    // movement to play.
    pDome->SetView({20, 0, 1});
    pDome->SetPreset(2);
    pDome->SetPatrol(1, {{1, 1, 30}, {2, 1, 30}});
    pDome->RecordPattern(1);
    pDome->SetView({});
    pDome->EndPatternRecording();
    using Dome = host::PtzUnit;
    // True if the dome records, runs by itself or has one of the five switches on, which covers
    // the rows with one question.
    const auto isActive = [&] {
        const auto aSwitches = {Dome::Lamp, Dome::Wiper, Dome::LensHeater, Dome::PanTiltHeater,
                                Dome::FaceCapture};
        return pDome->IsRecordingPattern() || pDome->RunsByItself() ||
               std::ranges::any_of(aSwitches, [&](auto enSwitch) { return pDome->IsOn(enSwitch); });
    };
    Site().Keep("WarningDlg", "1"); // a heater asks before it starts
    Panel panel;
    toggle(panel);
    QTRY_VERIFY(isActive());
    ForbidCamera(Rights::PtzControl, "cam-1");
    panel.SetContentEnabled(false); // as when the cell is selected again
    toggle(panel);
    QTRY_VERIFY(!isActive());
    // The third click comes after the function has ended. Without the right it must not start it
    // again.
    toggle(panel);
    Settle();
    QVERIFY(!isActive());
}

// The delay is set after the start has gone out, so only the stop takes a second. Releasing and
// changing the camera must return in under 500 ms, which they could not if they waited for the
// answer; the stop still has to arrive.
void PtzSteeringTest::WaitsForNoStop()
{
    Panel panel;
    Press(panel.Pad(), UP);
    Settle();
    Site().Delay("Control", "cam-1", 1000);
    QElapsedTimer timer;
    timer.start();
    Release(panel.Pad(), UP);
    panel.SetCamera(Site().FindCamera("cam-2").get(), {});
    QVERIFY(timer.elapsed() < 500);
    QTRY_VERIFY(!Site().FindPtz("cam-1")->IsMovedByHand());
}

// In fisheye mode the scan belongs to the view. When the mode is left, the centre has to go back
// to Normal, or the pad would show a scan that no longer exists.
void PtzSteeringTest::ForgetsTheScanOfAClosedFisheyeView()
{
    Panel panel;
    const auto* const pCenter = static_cast<const CPathWithStatus*>(panel.Child("sectionCenter"));
    panel.SetFishEyeMode(true);
    panel.Settle();
    Press(panel.Pad(), CENTER);
    Release(panel.Pad(), CENTER);
    QCOMPARE(pCenter->m_enStatus, CPathWithStatus::Check);
    panel.SetFishEyeMode(false);
    QCOMPARE(pCenter->m_enStatus, CPathWithStatus::Normal);
}

// The first click is refused, so the centre must not stay checked. That is why the second click
// sends "scan 4" again and only the third sends "scan ends".
void PtzSteeringTest::ShowsARefusedScanAsStopped()
{
    Panel panel;
    const auto* const pCenter = panel.Child("sectionCenter");
    const auto status = [=] { return static_cast<const CPathWithStatus*>(pCenter)->m_enStatus; };
    Site().Refuse("Control", "cam-1", 50, 23);
    Press(panel.Pad(), CENTER);
    Release(panel.Pad(), CENTER);
    QVERIFY(status() != CPathWithStatus::Check);
    Press(panel.Pad(), CENTER);
    Release(panel.Pad(), CENTER);
    QCOMPARE(status(), CPathWithStatus::Check);
    Press(panel.Pad(), CENTER);
    Release(panel.Pad(), CENTER);
    QCOMPARE(Calls("Control"), QStringList({"scan 4", "scan 4", "scan ends"}));
}

// Actions after which the panel no longer shows the scan. The camera must then really stand still.
void PtzSteeringTest::EndsTheScanThatItShowsAsEnded_data()
{
    QTest::addColumn<Steps>("steps");
    const auto row = [](const char* szName, const Steps& steps) { QTest::newRow(szName) << steps; };
    row("zoom", [](Panel& panel) { panel.Click("m_pBtnFocusDistanceAdd"); });
    row("focus", [](Panel& panel) { panel.Click("m_pBtnFocusPointAdd"); });
    row("iris", [](Panel& panel) { panel.Click("m_pBtnApertureSub"); });
    row("preset saved", [](Panel& panel) { panel.ClickIcon("m_pTreeViewPreset", 0, Panel::EditIcon); });
    row("preset cleared", [](Panel& panel) { panel.ClickIcon("m_pTreeViewPreset", 0, Panel::ClearIcon); });
    row("pattern recorded", [](Panel& panel) {
        panel.OpenTab("tab_2");
        panel.ClickIcon("m_pPatternView", 0, Panel::EditIcon);
    });
}

void PtzSteeringTest::EndsTheScanThatItShowsAsEnded()
{
    QFETCH(Steps, steps);
    // Stores preset 1 so that row 0 has something to clear, and the answer is laid ready for a
    // question that a row may raise.
    Site().FindPtz("cam-1")->SetPreset(1);
    Site().SetAnswer("WarningDlg", "1");
    Panel panel;
    QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, CENTER);
    // Waits until the scan has moved the camera; a scan that had not begun would pass the check
    // for standstill without proving anything.
    QTRY_VERIFY(Site().GetView("cam-1").dPan > 0);
    steps(panel);
    Settle();
    QVERIFY(!panel.GetPTZControl()->IsAutoScanRunning());
    const double dPan = Site().GetView("cam-1").dPan;
    QTest::qWait(30);
    // Compared with == because QCOMPARE allows doubles a small tolerance, and here even a slight
    // movement counts.
    QVERIFY(Site().GetView("cam-1").dPan == dPan);
}

// With this device kind or in fisheye mode the panel emits signals that move a view. Their ends
// must come as reliably as those of a camera.
void PtzSteeringTest::EndsWhatMovesAView()
{
    BuildSite([](host::Device& device) { device.data.iDeviceKind = KestroPlayWindow::SkyglassDevice; });
    Panel panel;
    QSignalSpy spyScan(&panel, &Panel::SignalSkyglassAutoScanClicked);
    QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, CENTER);
    panel.PtzControl(Panel::PtzZoomAdd, false, -1, -1, false, {}); // the wheel
    panel.PtzControl(Panel::PtzZoomAdd, true, -1, -1, false, {});
    // The scan gives 4 at its start and 0 at its end. The start of the zoom ends it, and the end
    // of the zoom must not add another 0.
    QCOMPARE(spyScan, QList<QList<QVariant>>({{4}, {0}}));

    // The right is withdrawn while a direction is held.
    Panel fisheye("cam-2");
    fisheye.SetFishEyeMode(true);
    fisheye.Settle();
    QSignalSpy spyPanorama(&panel, &Panel::SignalSkyglassControlStop);
    QSignalSpy spyFisheye(&fisheye, &Panel::SignalPTZControlStop);
    // For each panel the right to its own camera is withdrawn between press and release. The
    // release gives the one expected stop; the click afterwards starts nothing and so must not add
    // a second.
    for (Panel* pPanel : {&panel, &fisheye}) {
        Press(pPanel->Pad(), UP);
        ForbidCamera(Rights::PtzControl, pPanel->GetPTZControl()->GetCamera()->GetGuid());
        Release(pPanel->Pad(), UP);
        QTest::mouseClick(pPanel->Pad(), Qt::LeftButton, {}, UP); // starts nothing any more
    }
    QCOMPARE(spyPanorama.size(), 1);
    QCOMPARE(spyFisheye.size(), 1);
}

void PtzSteeringTest::TellsHowToEndTheScan()
{
    Panel panel;
    // A move without a button tells the pad that the pointer is over the centre, where the tooltip
    // depends on the scan.
    QMouseEvent move(QEvent::MouseMove, CENTER, Qt::NoButton, Qt::NoButton, {});
    QCoreApplication::sendEvent(panel.Pad(), &move);
    // The tip is read before each click: start, then stop while the scan runs, then start again.
    for (const char* const szTip : {"StartAutoRotation", "StopAudoRotation", "StartAutoRotation"}) {
        QTRY_COMPARE(panel.Child("m_pPTZCloud")->toolTip(), szTip);
        QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, CENTER);
    }
}

// The edit view needs additional height in a small window. The layout must not make up for it by
// pushing the speed controls over the pad.
void PtzSteeringTest::CoversNoPartOfThePad()
{
    Site().FindPtz("cam-1")->SetPreset(1);
    Panel panel;
    panel.resize(300, 560); // beside the pictures on a small screen
    panel.OpenTab("m_pTabCruise");
    panel.ClickIcon("m_pPatrolView", 0, Panel::EditIcon);
    QTRY_VERIFY(panel.Child("m_pPatrolEditView")->isVisible());
    QCoreApplication::processEvents(); // the layout's
    const QWidget* const pPad = panel.Child("m_pPTZCloud");
    const QWidget* const pSpeed = panel.Child("m_pFrameSpeed");
    // The two widgets may have different parents, so the pad's lower edge is converted to the
    // coordinates of the speed frame's parent before the heights are compared.
    QVERIFY(pPad->mapTo(pSpeed->parentWidget(), pPad->rect().bottomLeft()).y() < pSpeed->y());
}

// The border must go when no camera is selected and return with cam-1, whose light has stayed on
// meanwhile.
void PtzSteeringTest::ShowsNoLightOfAFormerCamera()
{
    Panel panel;
    const auto framed = [&panel] { return panel.Child("m_pBtnLight")->styleSheet().contains("solid"); };
    panel.Click("m_pBtnLight");
    panel.Select("");
    QVERIFY(!framed());
    panel.Select("cam-1");
    QVERIFY(framed());
}

void PtzSteeringTest::ShowsNoFunctionOfAFormerCamera()
{
    Panel panel;
    const auto capturesFaces = [&panel] {
        return panel.Child("m_pBtnManualFaceSnap")->styleSheet().contains("solid");
    };
    QSignalSpy picture(&panel, &CPTZControlWnd::SignalOpen3DPos);
    // The second click comes while the first is still being carried out. It must not undo it: face
    // capture is expected to be on at the dome and in the panel.
    panel.Click("m_pBtnManualFaceSnap");
    panel.Click("m_pBtnManualFaceSnap"); // before the camera has answered
    panel.Click("m_pBtnAutomaticCruise");
    QTRY_COMPARE(picture.size(), 2);
    QTRY_VERIFY(panel.Child("m_pBtnAutomaticCruiseSel"));
    QVERIFY(Site().FindPtz("cam-1")->IsOn(host::PtzUnit::FaceCapture));
    QVERIFY(capturesFaces() && picture.last().first().toBool());

    panel.Select("");
    // Without a camera the cruise button must also be back under the name it has when stopped.
    QVERIFY(!capturesFaces() && panel.Child("m_pBtnAutomaticCruise"));
}

// Both panels exist while the question is asked, but only the one that was clicked may ask it and
// change its heater. The short wait lets a second dialog or call show itself before the counts are
// checked.
void PtzSteeringTest::ChangesTheHeaterOfOneCamera()
{
    Panel one;
    Panel other("cam-2");
    Site().SetAnswer("WarningDlg", "1");
    one.Click("m_pBtnDeicing");
    QTRY_COMPARE(Calls("SetManualDeicingStatus"), QStringList("1"));
    QTest::qWait(30);
    QCOMPARE(Site().CountCalls("CWarningDlg"), 1);
    QVERIFY(Calls("SetManualDeicingStatus", "cam-2").isEmpty());
}

// The refused start must reset the button. The second click then sends "1" once more instead of
// trying to end a patrol that never ran.
void PtzSteeringTest::TakesBackARefusedPatrol()
{
    Panel panel;
    Site().Refuse("OneTouchCurise", "cam-1", 50, 23);
    panel.Click("m_pBtnCurise");
    QTRY_COMPARE(NoticeTexts().size(), 1);
    panel.Click("m_pBtnCurise");
    QTRY_COMPARE(Calls("OneTouchCurise"), QStringList({"1", "1"}));
}

// A row names the button, the operation that is refused, the error code and the exact notice. Some
// notices contain the numbers, as 50 and 7 become "50-7"; for the cruise, the codes 4502 and 23
// select different texts.
void PtzSteeringTest::SaysWhyTheCameraRefuses_data()
{
    QTest::addColumn<QString>("button");
    QTest::addColumn<QString>("operation");
    QTest::addColumn<int>("code");
    QTest::addColumn<QString>("notice");
    // Here the reading of the heater's state is refused, not the switching, and the click has to
    // report that.
    QTest::newRow("heater unread") << "m_pBtnPTDeicing"
                                   << "GetManualPTDeicingStatus" << 7
                                   << "YuntaiDeicingFailedTnJJIwHrJError 50-7";
    QTest::newRow("heater offline") << "m_pBtnDeicing"
                                    << "SetManualDeicingStatus" << 7
                                    << "FailedToEnableManualDe-icingHeaterError 50-7";
    QTest::newRow("no patrol") << "m_pBtnAutomaticCruise"
                               << "SetAutomaticCruise" << 4502 << "Kestro_Client.pspadffkvb3434.msg";
    QTest::newRow("no cruise") << "m_pBtnAutomaticCruise"
                               << "SetAutomaticCruise" << 23 << "Kestro_Client.MVbddkf121zza.msg";
}

void PtzSteeringTest::SaysWhyTheCameraRefuses()
{
    QFETCH(QString, button);
    QFETCH(QString, operation);
    QFETCH(int, code);
    QFETCH(QString, notice);
    Panel panel;
    Site().SetAnswer("WarningDlg", "1");
    Site().Refuse(operation.toStdString(), "cam-1", 50, code, -1);
    panel.Click(qPrintable(button));
    // value(0) gives an empty string as long as there is no notice, so the polling can go on
    // without reaching beyond the list.
    QTRY_COMPARE(NoticeTexts().value(0), notice);
    QTRY_VERIFY(panel.Child("m_pBtnAutomaticCruise")); // under this name it shows as stopped
}

// A folded panel shows no function buttons, so news about their states must not make it ask the
// camera. The whole journal has to stay empty after the three notifications.
void PtzSteeringTest::AsksNothingWithoutItsFullView()
{
    Panel folded;
    folded.ShowFullView(false);
    ClearJournalAfterTheStates();
    folded.OnPTZStateNotify(CPTZWndCameraMap::FunctionsChanged, -1);
    folded.OnPTZStateNotify(CPTZWndCameraMap::DeicingChanged, -1);
    folded.OnUpdateAutomaticCruise();
    folded.Settle();
    QVERIFY(Site().Journal().empty());
}

TEST_MAIN(PtzSteeringTest)
#include "PtzSteeringTest.moc"

// What a dome's picture takes the mouse for: how that begins and ends, and what it leaves the dome.

#include "SteeredCell.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"

using namespace ptz;
using OnScreen = COnScreenPtzController;

// Each function ending in _data fills the table for its namesake. Several tables carry whole steps
// as functions, so one test body can check many ways of leaving or changing a mode.
class PictureModesTest : public QObject
{
    Q_OBJECT

private slots:
    void init() { BuildSite(); }

    void GivesTheLinkageBackThatItTook_data();
    void GivesTheLinkageBackThatItTook();
    void ShowsNoLinkageThatWasRefused();
    void LinksNoOtherCamera();
    void KeepsWhatWasChosenSince_data();
    void KeepsWhatWasChosenSince();
    void OnlySelectsByTheFirstPress_data();
    void OnlySelectsByTheFirstPress();
    void DrawsNothingWithoutTheRight_data();
    void DrawsNothingWithoutTheRight();
    void ShowsTheModeOfTheSelectedCell();
    void OpensAgainForItsOwnCameraAlone_data();
    void OpensAgainForItsOwnCameraAlone();
};

namespace {

using Menu = CLiveViewMenuMgr;
using CellSteps = std::function<void(SteeredCell&)>;

// Settles before it asks, since a linkage is given back without anyone waiting for it. A camera
// unknown to the site would be a null pointer here.
bool IsLinked(const std::string& strCamera = "cam-1")
{
    Settle();
    return Site().FindPtz(strCamera)->IsOn(host::PtzUnit::Linkage);
}

// The same entry begins and ends the steering, and a SteeredCell starts out with it on. So the
// first call in a test ends it and the second begins it again; adding or removing one call turns
// the meaning of all that follow.
void SwitchPtzControl(SteeredCell& cell)
{
    ChooseEntry(cell.rig.Entry(Menu::ActionPTZControl));
}

void Link(SteeredCell& cell, Menu::BallLinkActionType enChoice)
{
    emit cell.rig->LiveMenu().SignalBallLinkActionTriggered(enChoice);
}

bool ShowsLinkage(SteeredCell& cell)
{
    return cell.rig.Child("m_pLabLinkageState")->isVisible();
}

// Returned as int because the tables hold the modes in int columns, and QCOMPARE wants the same
// type on both sides.
int Mode(SteeredCell& cell)
{
    return cell.rig->m_pOnScreenPtzController->GetOperationMode();
}

} // namespace

// Lets std::function travel through a test data column. The macro has to stand in the global
// namespace, and before the first addColumn or QFETCH that uses the type.
Q_DECLARE_METATYPE(CellSteps)

// The mouse steers when the steps begin.
void PictureModesTest::GivesTheLinkageBackThatItTook_data()
{
    QTest::addColumn<bool>("linked");
    QTest::addColumn<CellSteps>("ending");
    const auto row = [](const char* szName, bool bLinked, const CellSteps& ending) {
        QTest::newRow(szName) << bLinked << ending;
    };
    // Each ending is tried on a dome that was free and on one that was linked before the steering.
    // The free one must stay free, so giving back cannot simply mean linking.
    for (const bool bLinked : {false, true}) {
        const char* const szLinked = bLinked ? "linked" : "free";
        const auto addRow = [&](const char* szEnding, const CellSteps& ending) {
            // The joined text is a temporary that lives until row returns, so the pointer is still
            // good when newRow takes the name.
            row(qPrintable(QString(szLinked) + ", " + szEnding), bLinked, ending);
        };
        addRow("closed", &SwitchPtzControl);
        // The first choice goes from steering to the zoom, the second ends the zoom. What the
        // steering took has to be remembered across that change.
        addRow("over to the zoom and closed", [](SteeredCell& cell) {
            for (int iTime = 0; iTime < 2; ++iTime)
                ChooseEntry(cell.rig.Entry(Menu::ActionDigitalZoom));
        });
        addRow("cell closed while another dome is steered", [](SteeredCell& cell) {
            // The panel is moved on before the cell stops. The linkage must go back to cam-1, the
            // camera of the cell, and not to the one that the panel has now.
            cell.panel.SetCamera(Site().FindCamera("cam-2").get(), {});
            cell.rig->StopLiveView();
        });
        addRow("cell deleted", [](SteeredCell& cell) { cell.rig.DeleteCell(); });
        addRow("stream ended by itself",
               [](SteeredCell& cell) { cell.rig->SetLiveViewStopState(cell.rig->GetPreviewCamera()); });
    }
}

void PictureModesTest::GivesTheLinkageBackThatItTook()
{
    QFETCH(bool, linked);
    QFETCH(CellSteps, ending);
    SteeredCell cell;
    // Steering is on at first, so it is ended, the dome linked, and steering begun again, which
    // takes the linkage away. Both kinds of row thus reach the next check with a free dome and a
    // steering mouse.
    if (linked) {
        SwitchPtzControl(cell);
        Link(cell, Menu::BallLinkManual);
        QVERIFY(IsLinked());
        SwitchPtzControl(cell);
    }
    QVERIFY(!IsLinked());

    // Slowed only now, so that the preparation is not held up. An ending that waited for the
    // command would need at least 500 ms and miss the limit of 400.
    Site().Delay("SetLinkageStatus", "cam-1", 500);
    QElapsedTimer timer;
    timer.start();
    ending(cell);
    QVERIFY(timer.elapsed() < 400); // nobody waits for it
    QCOMPARE(IsLinked(), linked);
    QVERIFY(!IsLinked("cam-2"));
}

void PictureModesTest::ShowsNoLinkageThatWasRefused()
{
    SteeredCell cell;
    SwitchPtzControl(cell);
    Link(cell, Menu::BallLinkManual);
    QVERIFY(IsLinked());
    SwitchPtzControl(cell);
    QVERIFY(!IsLinked());
    // Clears what the preparation may have caused, so that the counts below belong to the refusals
    // alone.
    Notices().ClearNotices();
    Site().Refuse("SetLinkageStatus", "cam-1", 50, 7, -1);
    SwitchPtzControl(cell); // would give it back
    QVERIFY(!IsLinked() && !ShowsLinkage(cell));
    QCOMPARE(NoticeTexts().size(), 1);
    // A linkage asked for by hand is refused like one given back: no sign stays behind, and a
    // second notice is added to the first.
    Link(cell, Menu::BallLinkManual);
    QVERIFY(!IsLinked() && !ShowsLinkage(cell));
    QCOMPARE(NoticeTexts().size(), 2);
}

void PictureModesTest::LinksNoOtherCamera()
{
    SteeredCell cell;
    QTest::mouseClick(cell.rig.Cell(), Qt::LeftButton, {}, SteeredCell::TOP);
    Panel other("cam-2"); // the last to hand the manager its stream
    OnScreen& onScreen = *cell.rig->m_pOnScreenPtzController;
    onScreen.SetOperationMode(OnScreen::BallLinkage, true, true, true);
    // The linking first frees the dome and then links it, hence "0" before "1". Although another
    // panel was opened for cam-2 in between, both go to the camera of the cell.
    QTRY_COMPARE(Calls("SetLinkageStatus"), QStringList({"0", "1"}));

    // The cell stops while its panel serves another.
    onScreen.SetOperationMode(OnScreen::PtzDirections, true, true, false);
    cell.panel.SetCamera(Site().FindCamera("cam-2").get(), {});
    cell.rig->StopLiveView();
    // Stopping may give a linkage back, but nothing of that may reach cam-2, which is merely what
    // the panel serves at that moment.
    QCOMPARE(Calls("SetLinkageStatus", "cam-2"), QStringList());
}

void PictureModesTest::KeepsWhatWasChosenSince_data()
{
    QTest::addColumn<CellSteps>("choice");
    QTest::addColumn<int>("mode");
    const auto row = [](const char* szName, const CellSteps& choice, int iMode) {
        QTest::newRow(szName) << choice << iMode;
    };
    // With no choice in between, the late answer decides, and the cell takes up the linkage. In
    // the other two rows the choice is newer than the question and has to win over the answer.
    row("nothing", [](SteeredCell&) {}, OnScreen::BallLinkage);
    row("PTZ control", &SwitchPtzControl, OnScreen::PtzDirections);
    row(
        "end of the linkage", [](SteeredCell& cell) { Link(cell, Menu::BallLinkClose); },
        OnScreen::NoOperation);
}

// A menu asks a slow dome whether it is linked.
void PictureModesTest::KeepsWhatWasChosenSince()
{
    QFETCH(CellSteps, choice);
    QFETCH(int, mode);
    SteeredCell cell;
    // Ends the steering with which the fixture begins, so that the cell has no mode when the
    // question goes out.
    SwitchPtzControl(cell);
    Settle();
    Site().FindPtz("cam-1")->Set(host::PtzUnit::Linkage, true);
    // The steps in choice run within these 200 ms, after the question and before its answer.
    Site().Delay("GetLinkageStatus", "cam-1", 200);
    cell.rig->UpdateMenuByDeviceType();
    choice(cell);
    Settle();
    QCOMPARE(Mode(cell), mode);
    // Of the three rows, only the one that closes the linkage expects a free dome. With PTZ
    // control the mouse steers, yet the linkage set by others stays.
    QCOMPARE(IsLinked(), mode != OnScreen::NoOperation);
}

void PictureModesTest::OnlySelectsByTheFirstPress_data()
{
    QTest::addColumn<int>("mode");
    QTest::newRow("directions") << int(OnScreen::PtzDirections);
    QTest::newRow("box") << int(OnScreen::Position3D);
    QTest::newRow("tracking") << int(OnScreen::ManualTracking);
    QTest::newRow("linkage") << int(OnScreen::BallLinkage);
}

void PictureModesTest::OnlySelectsByTheFirstPress()
{
    QFETCH(int, mode);
    SteeredCell cell;
    cell.rig->m_pOnScreenPtzController->SetOperationMode(mode, true, false);
    Settle();
    cell.rig->SetSelected(false); // as when another is selected
    // The modes act through different commands, so the calls of three kinds are added up and one
    // test body serves all rows.
    const auto countCommands = [] {
        return Calls("Control").size() + Calls("SelZoomIn").size() + Calls("ManualTrack").size();
    };
    // Counted after the mode has been set and the cell deselected, as the preparation may have
    // sent commands itself.
    const int iBefore = countCommands();
    QTest::mouseClick(cell.rig.Cell(), Qt::LeftButton, {}, SteeredCell::TOP);
    QVERIFY(cell.rig->IsSelected());
    QCOMPARE(countCommands(), iBefore);
    QTest::mouseClick(cell.rig.Cell(), Qt::LeftButton, {}, SteeredCell::TOP);
    // Any increase will do, since a click is a press and a release and the number of commands
    // differs with the mode.
    QVERIFY(countCommands() > iBefore);
}

void PictureModesTest::DrawsNothingWithoutTheRight_data()
{
    QTest::addColumn<int>("mode");
    QTest::newRow("box") << int(OnScreen::Position3D);
    QTest::newRow("tracking") << int(OnScreen::ManualTracking);
    QTest::newRow("exposure") << int(OnScreen::RegionalExposure);
}

void PictureModesTest::DrawsNothingWithoutTheRight()
{
    QFETCH(int, mode);
    const auto pDome = Site().FindPtz("cam-1");
    pDome->SetPreset(1);
    pDome->SetPatrol(1, {{1, 1, 30}});
    SteeredCell cell;
    cell.rig->m_pOnScreenPtzController->SetOperationMode(mode, true, false);
    // The patrol is begun while the right is still there. It is what a forbidden gesture could
    // wrongly interrupt.
    QVERIFY(cell.panel.PtzControl(Panel::PtzRunPatrol, false, 1, -1, false, {}));
    Settle();
    ForbidCamera(Rights::PtzControl, "cam-1");
    Notices().ClearNotices();
    // A whole gesture of press, drag and release, as drawing needs it. It must leave the patrol
    // running, both at the dome and in the panel's notes, and lead to one notice rather than one
    // for each step.
    Press(cell.rig.Cell(), SteeredCell::TOP);
    cell.Drag(SteeredCell::MIDDLE);
    Release(cell.rig.Cell(), SteeredCell::MIDDLE);
    Settle();
    QVERIFY(pDome->RunsByItself() && cell.panel.GetPTZControl()->IsPatrolRunning());
    QCOMPARE(NoticeTexts().size(), 1);
}

void PictureModesTest::ShowsTheModeOfTheSelectedCell()
{
    SteeredCell cell;
    OnScreen& onScreen = *cell.rig->m_pOnScreenPtzController;
    const std::pair<int, const char*> MODES[] = {{OnScreen::Position3D, "m_pBtn3D"},
                                                 {OnScreen::ManualTracking, "m_pBtnManualTrack"},
                                                 {OnScreen::PersonTracking, "m_pBtnManualPersonTrack"},
                                                 {OnScreen::RegionalExposure, "m_pBtnRegionalExposure"},
                                                 {OnScreen::RegionalFocus, "m_pBtnRegionalFocus"}};
    for (const auto& [iMode, szButton] : MODES) {
        // The button is looked up once, when the lambda is made. A "solid" border in its style
        // sheet is taken as the sign that its mode is on.
        const auto isFramed = [&, pButton = cell.panel.findChild<QWidget*>(szButton)] {
            return pButton->styleSheet().contains("solid");
        };
        onScreen.SetOperationMode(iMode, true, true);
        QVERIFY2(isFramed(), szButton);
        onScreen.SetPTZControlWnd(nullptr); // the panel hears nothing, as when another cell is selected
        onScreen.SetOperationMode(OnScreen::NoOperation, true, true);
        onScreen.SetPTZControlWnd(&cell.panel);
        // The mode ended while the panel was detached, so its button is still framed. Handing the
        // cell to the panel again has to bring the frame in line with the mode that the cell has
        // now.
        cell.manager.UpdatePTZControlWnd(cell.rig.Cell(), true);
        QVERIFY2(!isFramed(), szButton);
    }
}

void PictureModesTest::OpensAgainForItsOwnCameraAlone_data()
{
    QTest::addColumn<CellSteps>("between");
    QTest::addColumn<QString>("next");
    QTest::addColumn<int>("mode");
    const auto row = [](const char* szName, const CellSteps& between, const char* szNext, int iMode) {
        QTest::newRow(szName) << between << szNext << iMode;
    };
    // Stopping goes on after the call returns. The picture widget accepts updates again once that
    // is over, and only then may the next steps begin.
    const auto awaitEnd = [](SteeredCell& cell) {
        QTRY_VERIFY(cell.rig.Child("m_pLiveViewWindow")->updatesEnabled());
    };
    // Captured by value here and below: the steps are kept in the table and run after this
    // function has returned, when references to its locals would dangle.
    const auto close = [=](SteeredCell& cell) {
        cell.rig->StopLiveView();
        awaitEnd(cell);
    };
    row("closed and opened", close, "cam-1", OnScreen::RegionalFocus);
    row("started anew", [](SteeredCell&) {}, "cam-1", OnScreen::RegionalFocus);
    row("another", close, "cam-2", OnScreen::NoOperation);
    // The failed start of cam-2 shows no mode, but must not wipe out what is remembered for cam-1
    // either: the next picture of cam-1 gets its focus mode back.
    const auto refuseOther = [=](SteeredCell& cell) {
        close(cell);
        Site().Refuse("StartPreview", "cam-2", 50, 7);
        QVERIFY(!cell.rig->StartLiveView("cam-2", 2, false));
        QCOMPARE(Mode(cell), int(OnScreen::NoOperation));
    };
    row("again after a refused one", refuseOther, "cam-1", OnScreen::RegionalFocus);
    // A cycle begins with the very camera that had the mode, and still shows none while it runs.
    // The mode returns when cam-1 is opened by itself afterwards.
    const auto cycle = [](SteeredCell& cell) {
        QVERIFY(cell.rig->StartCycle({"cam-1", "cam-2"}, {2, 2}, 60));
        QCOMPARE(Mode(cell), int(OnScreen::NoOperation));
        cell.rig->StopCycle();
    };
    row("again after a cycle", cycle, "cam-1", OnScreen::RegionalFocus);
    // The first choice replaces the focus mode by the zoom, the second ends the zoom. The mode was
    // left before the cell closed, so nothing may come back.
    const auto zoom = [=](SteeredCell& cell) {
        for (int iTime = 0; iTime < 2; ++iTime)
            ChooseEntry(cell.rig.Entry(Menu::ActionDigitalZoom));
        close(cell);
    };
    row("left for the zoom", zoom, "cam-1", OnScreen::NoOperation);
    const auto remove = [=](SteeredCell& cell) {
        for (const char* szCamera : {"cam-2", "cam-1"})
            QVERIFY(cell.rig.Play(szCamera));
        // Playing two cameras has changed what the cell shows, so the mode is set anew on cam-1,
        // just before that camera is removed. The next one, cam-2, must not inherit it.
        cell.rig->m_pOnScreenPtzController->OnRegionalFocusChange(true);
        cell.rig->OnCameraRemoved("cam-1");
        awaitEnd(cell);
    };
    row("another after a removed one", remove, "cam-2", OnScreen::NoOperation);
    const auto forbid = [=](SteeredCell& cell) {
        close(cell);
        // Taken away after closing, so the mode was rightly on before. The right is what counts
        // when the picture opens again.
        ForbidCamera(Rights::PtzControl, "cam-1");
    };
    row("without the right", forbid, "cam-1", OnScreen::NoOperation);
}

void PictureModesTest::OpensAgainForItsOwnCameraAlone()
{
    QFETCH(CellSteps, between);
    QFETCH(QString, next);
    QFETCH(int, mode);
    SteeredCell cell;
    // Each row begins from regional focus on cam-1. Whether the mode then returns depends on the
    // steps between and on the camera played next.
    cell.rig->m_pOnScreenPtzController->OnRegionalFocusChange(true);
    between(cell);
    QVERIFY(cell.rig.Play(next.toStdString()));
    QCOMPARE(Mode(cell), mode);
}

TEST_MAIN(PictureModesTest)
#include "PictureModesTest.moc"

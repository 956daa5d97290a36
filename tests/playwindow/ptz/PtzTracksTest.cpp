// Patrols and patterns: read, edited, run, recorded and deleted.

#include "PtzRig.h"

#include <QtWidgets/QLabel>
#include <QtWidgets/QPushButton>

using namespace ptz;

// Drives the PTZ panel's patrol and pattern tabs against a simulated site and compares what the
// rows show with the calls that reached the camera and with what the simulated dome holds
// afterwards. Qt Test runs init() before each test function, so a test starts from a rebuilt site
// where cam-1 has two presets and a patrol 1 of two points. A typical test opens a tab, clicks the
// icon of a row and settles before it looks, because the camera's answers arrive later than the
// click. Rows count from 0 and patrols and patterns from 1, so row 0 is patrol 1.
class PtzTracksTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void EditsAPatrol();
    void RunsAPatrol();
    void LimitsThePoints();
    void SurvivesALostCamera();
    void DropsThePatrolOfAnotherCamera();
    void ShowsAgainWhatRuns();
    void KeepsAnAnswerWithItsPatrol();
    void KeepsPointsThatItCannotShow();
    void TellsPresetsOfOneNameApart();
    void BelievesNoImpossibleNumbers();
    void HoldsNobodyUp();
    void DeletesTheRunningPatrol();
    void TellsOfAChangeWhateverIsSelected();
    void RunsNoFisheyePatrolWithoutTheRight();
    void RecordsAndPlaysPatterns();
    void GivesFisheyePointsTheirPosition();
    void FinishesAFisheyePatrolOnItsOwnCamera();
    void ReadsPatrolsOverHttp();
};

namespace {

const char* const PATROLS = "m_pPatrolView";
const char* const POINTS = "m_pPatrolEditView";
const char* const PATTERNS = "m_pPatternView";
const char* const PATROL_TAB = "m_pTabCruise";

bool IsRunning(Panel& panel, const char* szList, int iRow)
{
    // Column 2 holds the icons, and the running state travels with them as a role. Both lists use
    // the same layout, so this serves patrols and patterns alike.
    return panel.Rows(szList).index(iRow, 2).data(KestroGUIToolkit::RoleCalling).toBool();
}

// Clicks and waits until the save has been answered. Tests that need the moment in between, such
// as the "Saving" text or a change of camera, click the button themselves.
void ConfirmPatrol(Panel& panel)
{
    panel.Click("m_pConfirmBtn");
    panel.Settle();
}

} // namespace

void PtzTracksTest::init()
{
    BuildSite();
    const auto pDome = Site().FindPtz("cam-1");
    pDome->SetPreset(1);
    // The dome stands at pan 20 when a test begins. RunsAPatrol waits for the pan to fall below 15
    // to see that the patrol really moves it, so a smaller start value would make that check pass
    // at once.
    pDome->SetView({20, 0, 1});
    pDome->SetPreset(2, "Gate");
    // The members of a point are preset, dwell and speed: {1, 15, 30} stays 15 at speed 30. The
    // editor's columns show speed before dwell, the other way round.
    pDome->SetPatrol(1, {{1, 15, 30}, {2, 15, 30}});
}

void PtzTracksTest::EditsAPatrol()
{
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    // Opening the tab reads the patrols one by one, also the empty ones.
    QCOMPARE(Calls("getCruise"), QStringList({"1", "2", "3", "4", "5", "6", "7", "8"}));
    // A patrol with points offers edit, call and clear. An empty one keeps a single icon, the edit
    // icon, through which LimitsThePoints fills patrol 2.
    QCOMPARE(panel.Icons(PATROLS, 0), 3);
    QCOMPARE(panel.Icons(PATROLS, 1), 1);

    panel.ClickIcon(PATROLS, 0, Panel::EditIcon);
    panel.Settle();
    QCOMPARE(panel.Child<QLabel>("m_pPtrolName")->text(), "1  Patrol1");
    QVERIFY(panel.Child(POINTS)->isVisible() && !panel.Child(PATROLS)->isVisible());
    panel.Click("m_pAddBtn");
    // A new point is appended with the first preset and default values: column 1 is the speed, 30,
    // and column 2 the dwell, 15.
    QCOMPARE(panel.Text(POINTS, 2, 0), "Preset 1");
    QCOMPARE(panel.Text(POINTS, 2, 1), "30");
    QCOMPARE(panel.Text(POINTS, 2, 2), "15");

    // The new one goes to the top, and the one that was there goes away.
    panel.Child<QTreeView>(POINTS)->setCurrentIndex(panel.Rows(POINTS).index(2, 0));
    QVERIFY(!panel.Child("m_pDownBtn")->isEnabled());
    panel.Click("m_pUpBtn");
    panel.Click("m_pUpBtn");
    QVERIFY(!panel.Child("m_pUpBtn")->isEnabled());
    // Two moves up turned the presets [1, 2, new 1] into [new 1, 1, 2]. Removing row 1 leaves [new
    // 1, 2], which is what the dome must hold after the save.
    panel.Child<QTreeView>(POINTS)->setCurrentIndex(panel.Rows(POINTS).index(1, 0));
    panel.Click("m_pDelBtn");

    panel.Click("m_pConfirmBtn");
    // This has to be read before Settle(), since the button gets its "Confirm" back as soon as the
    // dome has answered.
    QCOMPARE(panel.Child<QPushButton>("m_pConfirmBtn")->text(), "Saving");
    panel.Settle();
    QCOMPARE(panel.Child<QPushButton>("m_pConfirmBtn")->text(), "Confirm");
    QVERIFY(panel.Child(PATROLS)->isVisible());
    const auto vecPoints = Site().FindPtz("cam-1")->GetPatrol(1);
    QCOMPARE(vecPoints.size(), size_t(2));
    QCOMPARE(vecPoints[0].iPreset, 1);
    QCOMPARE(vecPoints[0].iDwell, 15);
    QCOMPARE(vecPoints[0].iSpeed, 30);
    QCOMPARE(vecPoints[1].iPreset, 2);
}

void PtzTracksTest::RunsAPatrol()
{
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    QSignalSpy spyRun(&panel, &CPTZControlWnd::SignalRunPratrol);
    QSignalSpy spyStop(&panel, &CPTZControlWnd::SinalStopPratrol);
    // The refusal holds for one call: the first click fails and leaves the row idle, the second
    // one starts the patrol.
    Site().Refuse("Cruise", "cam-1", 50, 23);
    panel.ClickIcon(PATROLS, 0, Panel::CallIcon);
    QVERIFY(!IsRunning(panel, PATROLS, 0));
    panel.ClickIcon(PATROLS, 0, Panel::CallIcon);
    QVERIFY(IsRunning(panel, PATROLS, 0));
    // The signal goes out for the refused attempt as well, hence 2 and not 1.
    QCOMPARE(spyRun.size(), 2);
    QTRY_VERIFY(Site().GetView("cam-1").dPan < 15);

    // A panel that is opened later knows it too.
    Panel later;
    later.OpenTab(PATROL_TAB);
    QVERIFY(IsRunning(later, PATROLS, 0));
    later.ClickIcon(PATROLS, 0, Panel::CallIcon);
    Settle();
    // The stop was clicked in the later panel, yet the first one must drop its running mark too,
    // because the state belongs to the camera and not to a panel.
    QVERIFY(!IsRunning(later, PATROLS, 0) && !IsRunning(panel, PATROLS, 0));
    QCOMPARE(Calls("Cruise"), QStringList({"run patrol 1", "run patrol 1", "stop patrol 1"}));
    // The spy watches the first panel, and the stop came from the other one.
    QCOMPARE(spyStop.size(), 0);
}

void PtzTracksTest::LimitsThePoints()
{
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    panel.ClickIcon(PATROLS, 1, Panel::EditIcon);
    panel.Settle();
    // An empty patrol has no point to delete and nothing to save, so both buttons stay off until
    // the first point is added.
    QVERIFY(!panel.Child("m_pDelBtn")->isEnabled() && !panel.Child("m_pConfirmBtn")->isEnabled());
    // One click more than the limit of 32: the last one adds no row and gives the single notice
    // instead.
    for (int iPoint = 0; iPoint < 33; ++iPoint)
        panel.Click("m_pAddBtn");
    QCOMPARE(panel.Rows(POINTS).rowCount(), 32);
    QCOMPARE(NoticeTexts(), QStringList("NoMoreKeyPointIsAllowed"));
    ConfirmPatrol(panel);
    QCOMPARE(Site().FindPtz("cam-1")->GetPatrol(2).size(), size_t(32));
    QCOMPARE(panel.Icons(PATROLS, 1), 3);
}

void PtzTracksTest::SurvivesALostCamera()
{
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    panel.ClickIcon(PATROLS, 0, Panel::EditIcon);
    panel.Settle();
    // The device goes after the points were read and before they are saved, so it is the save that
    // fails.
    Site().SetDeviceOnline("device", false);
    ConfirmPatrol(panel);
    QVERIFY(NoticeTexts().last().contains("FailedToModifyPatrol"));
    // The editor stays open after a failed save, so the user's points are not lost and can be
    // confirmed again.
    QVERIFY(panel.Child(POINTS)->isVisible());
    panel.Click("m_pCancelBtn");
    // The failed save left its own notice. Without clearing, first() would find that one and not
    // the one about the reading.
    Notices().ClearNotices();
    panel.OnTabChanged(0);
    panel.Settle();
    QVERIFY(NoticeTexts().first().contains("FailedToGetPatrolInformation"));
    // The panel is disabled while it waits for the camera, so a failed read has to enable it
    // again.
    QVERIFY(panel.isEnabled());
}

void PtzTracksTest::DropsThePatrolOfAnotherCamera()
{
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    // The answer takes 30 ms, the camera is changed at once, and the wait of 60 ms lets the late
    // answer arrive while cam-2 is selected. It must neither open the editor with cam-1's points
    // nor leave the panel disabled.
    Site().Delay("getCruise", "cam-1", 30);
    panel.onPatrolEdit(panel.Rows(PATROLS).index(0, 0));
    panel.Select("cam-2");
    QTest::qWait(60);
    QVERIFY(panel.isEnabled());
    panel.OpenTab(PATROL_TAB);
    QVERIFY(panel.Child(PATROLS)->isVisible() && !panel.Child(POINTS)->isVisible());
    QCOMPARE(panel.Icons(PATROLS, 0), 1);
    QVERIFY(NoticeTexts().isEmpty());
}

void PtzTracksTest::TellsOfAChangeWhateverIsSelected()
{
    Panel panel;
    Panel other;
    panel.OpenTab(PATROL_TAB);
    other.OpenTab(PATROL_TAB);
    panel.ClickIcon(PATROLS, 1, Panel::EditIcon);
    panel.Settle();
    panel.Click("m_pAddBtn");
    ConfirmPatrol(panel);
    // The other panel shows the same camera and was not touched. Its row goes from one icon to
    // three only if the change is announced to it.
    QTRY_COMPARE(other.Icons(PATROLS, 1), 3);

    panel.ClickIcon(PATROLS, 1, Panel::EditIcon);
    panel.Settle();
    Site().Refuse("setCruise", "cam-1", 50, 7);
    panel.Click("m_pConfirmBtn");
    // The refusal comes back when cam-2 is already selected. The notice must still appear, under
    // the title of the camera that refused.
    panel.Select("cam-2");
    QTRY_COMPARE(NoticeTexts().size(), 1);
    QVERIFY(NoticeTexts().front().contains("FailedToModifyPatrol"));
    QCOMPARE(Notices().Notices().front().strTitle, "Dome 1");
}

void PtzTracksTest::RunsNoFisheyePatrolWithoutTheRight()
{
    Panel panel;
    panel.SetFishEyeMode(true);
    panel.Settle();
    // The right is withdrawn only after the panel has filled its rows, so it has to be checked at
    // the moment of the action.
    ForbidCamera(Rights::PtzControl, "cam-1");
    QSignalSpy spy(&panel, &CPTZControlWnd::SignalRunPratrol);
    panel.onPatrolPlayCtl(panel.Rows(PATROLS).index(0, 2), true);
    panel.onPresetTableClicked(panel.Rows("m_pTreeViewPreset").index(0, 0),
                               KestroGUIToolkit::RoleCellButton); // opens no dialog
    QVERIFY(spy.isEmpty());
}

void PtzTracksTest::ShowsAgainWhatRuns()
{
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    panel.ClickIcon(PATROLS, 0, Panel::CallIcon);
    // Leaving and reopening the full view must not lose the running mark. The click on the call
    // icon below proves it: on a row that was taken for idle it would start the patrol again and
    // not stop it.
    panel.ShowFullView(false);
    panel.ShowFullView(true);
    panel.Settle();
    QCOMPARE(panel.Icons(PATROLS, 1), 1);
    QVERIFY(IsRunning(panel, PATROLS, 0));
    panel.ClickIcon(PATROLS, 0, Panel::CallIcon);
    Settle();
    QVERIFY(!Site().FindPtz("cam-1")->RunsByItself());
}

// The camera takes its time, and the user has gone on.
void PtzTracksTest::KeepsAnAnswerWithItsPatrol()
{
    const auto pDome = Site().FindPtz("cam-1");
    pDome->SetPatrol(2, {{1, 15, 30}});
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    panel.ClickIcon(PATROLS, 0, Panel::CallIcon);
    // Answers the warning dialog in advance, so that the deletion goes ahead without a user.
    Site().SetAnswer("WarningDlg", "1");
    Site().Delay("Cruise", "cam-1", 20);
    panel.ClickIcon(PATROLS, 1, Panel::ClearIcon);
    QVERIFY(!panel.isEnabled());
    // The current row moves to patrol 1 while patrol 2 is still being deleted. The result must go
    // to the row that was clicked: patrol 2 loses its icons, and patrol 1 keeps its points and
    // goes on running.
    panel.Child<QTreeView>(PATROLS)->setCurrentIndex(panel.Rows(PATROLS).index(0, 0));
    panel.Settle();
    QVERIFY(pDome->RunsByItself() && pDome->GetPatrol(2).empty());
    QVERIFY(IsRunning(panel, PATROLS, 0));
    QCOMPARE(panel.Icons(PATROLS, 0), 3);
    QCOMPARE(panel.Icons(PATROLS, 1), 1);
}

void PtzTracksTest::KeepsPointsThatItCannotShow()
{
    const auto pDome = Site().FindPtz("cam-1");
    pDome->SetPatrol(1, {{1, 15, 30}, {40, 15, 30}, {2, 15, 30}, {95, 15, 30}}); // two are special
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    panel.ClickIcon(PATROLS, 0, Panel::EditIcon);
    panel.Settle();
    // A point whose preset the panel doesn't offer still gets a row with its number. Otherwise
    // confirming without a change would write back fewer than the four points that were read.
    QCOMPARE(panel.Text(POINTS, 1, 0), "Preset 40");
    ConfirmPatrol(panel);
    QCOMPARE(pDome->GetPatrol(1).size(), size_t(4));
    QCOMPARE(pDome->GetPatrol(1).at(3).iPreset, 95);
}

void PtzTracksTest::TellsPresetsOfOneNameApart()
{
    const auto pDome = Site().FindPtz("cam-1");
    pDome->SetPreset(1, "Gate"); // as the second one
    pDome->SetPatrol(1, {{2, 15, 30}});
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    panel.ClickIcon(PATROLS, 0, Panel::EditIcon);
    panel.Settle();
    auto* const pPoints = panel.Child<QTreeView>(POINTS);
    const QPoint ptPreset = pPoints->visualRect(panel.Rows(POINTS).index(0, 0)).center();
    // The first click makes the cell current, and the double click opens its editor, a combo box
    // inside the viewport.
    QTest::mouseClick(pPoints->viewport(), Qt::LeftButton, {}, ptPreset);
    QTest::mouseDClick(pPoints->viewport(), Qt::LeftButton, {}, ptPreset);
    auto* const pChoice = pPoints->viewport()->findChild<QComboBox*>();
    QVERIFY(pChoice);
    // Both entries read "Gate", so only the number kept as item data tells them apart. A search by
    // text would stop at preset 1, and the commit would quietly change the patrol.
    QCOMPARE(pChoice->currentData().toInt(), 2);
    emit pPoints->itemDelegate()->commitData(pChoice); // as when the user clicks elsewhere
    ConfirmPatrol(panel);
    QCOMPARE(pDome->GetPatrol(1).at(0).iPreset, 2);
}

void PtzTracksTest::BelievesNoImpossibleNumbers()
{
    Traitbook::Patrol patrol;
    patrol.iMaxPatrolNum = -1;
    Traitbook::Pattern pattern;
    pattern.bSupport = true;
    pattern.uMinPatternNo = 1;
    pattern.uMaxPatternNo = UINT_MAX;
    const auto tell = [&] {
        Traitbook::PTZAbility::SavePatrolAbility("SN", "", 1, patrol);
        Traitbook::PTZAbility::SavePatternAbility("SN", "", 1, pattern);
    };
    // The abilities must be stored before the panel is created, because it takes its row counts
    // from them.
    tell();
    Panel panel;
    QCOMPARE(panel.Rows(PATROLS).rowCount(), 0);
    // From 1 to UINT_MAX there are 4294967295 patterns, and the list stops at 255 rows. The patrol
    // count of -1 gives no rows.
    QCOMPARE(panel.Rows(PATTERNS).rowCount(), 255);

    patrol.iMaxPatrolNum = patrol.iMaxPointNum = INT_MAX;
    // The width of this range doesn't fit an int, so code that subtracts the limits would
    // overflow.
    patrol.struStayTime = patrol.struSpeed = Traitbook::Patrol::Range{INT_MIN, INT_MAX};
    tell();
    // Going to the other camera and back makes the panel take up the new abilities.
    panel.Select("cam-2");
    panel.Select("cam-1");
    panel.OpenTab(PATROL_TAB);
    QCOMPARE(panel.Rows(PATROLS).rowCount(), 255);
    Site().SetAnswer("WarningDlg", "1");
    // A deletion goes through the places for points one by one, as the count in
    // DeletesTheRunningPatrol shows. With INT_MAX places taken at their word it would not end in
    // any useful time.
    panel.ClickIcon(PATROLS, 0, Panel::ClearIcon);
    panel.Settle();
    QVERIFY(Site().FindPtz("cam-1")->GetPatrol(1).empty());
}

void PtzTracksTest::HoldsNobodyUp()
{
    QElapsedTimer timer;
    {
        Panel panel;
        Site().Delay("getCruise", "cam-1", 300);
        panel.Child<QTabWidget>("m_pTabWidget")->setCurrentWidget(panel.Child(PATROL_TAB));
        // The clock starts only when the read is under way on cam-1, so the panel really has a
        // slow call to get away from.
        QVERIFY(Site().WaitFor("getCruise", "cam-1", testsupport::PatienceMs));
        timer.start();
        panel.SetCamera(Site().FindCamera("cam-2").get(), {});
        QTRY_VERIFY(panel.isEnabled());
        // The third-to-last argument is 0 to start a movement and 1 to stop it. The start must
        // reach cam-2 while cam-1 still holds its answer back.
        QVERIFY(panel.GetPTZControl()->Control(KestroPlayWindow::PTZ_RIGHT, 0, 4, {}));
        QVERIFY(Site().WaitFor("Control", "cam-2", testsupport::PatienceMs));
        panel.GetPTZControl()->Control(KestroPlayWindow::PTZ_RIGHT, 1, 4, {});
    }
    // The panel is destroyed inside the block, so the time covers its destructor too, which must
    // not wait out the 300 ms either.
    QVERIFY(timer.elapsed() < 300);
    QCOMPARE(Calls("getCruise").size(), 1); // the others were no longer wanted
}

void PtzTracksTest::DeletesTheRunningPatrol()
{
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    panel.ClickIcon(PATROLS, 0, Panel::CallIcon);
    Site().SetAnswer("WarningDlg", "1");
    panel.ClickIcon(PATROLS, 0, Panel::ClearIcon);
    panel.Settle();
    // The run, the stop and one call for each of the 32 places, although the patrol had only two
    // points.
    QCOMPARE(Calls("Cruise").size(), 1 + 1 + 32);
    QVERIFY(Calls("Cruise").contains("stop patrol 1"));
    QVERIFY(Site().FindPtz("cam-1")->GetPatrol(1).empty());
    QCOMPARE(panel.Icons(PATROLS, 0), 1);
    QVERIFY(!Site().FindCamera("cam-1")->GetPresetStore()->IsPatrolRunning());
}

void PtzTracksTest::RecordsAndPlaysPatterns()
{
    Panel panel;
    panel.OpenTab("tab_2");
    const auto recording = [&](int iRow) {
        return panel.Rows(PATTERNS).index(iRow, 2).data(KestroGUIToolkit::RoleRecording).toBool();
    };
    panel.ClickIcon(PATTERNS, 0, Panel::EditIcon);
    QVERIFY(recording(0));
    // No "play pattern 1" appears in the journal below, so this click sent nothing.
    panel.ClickIcon(PATTERNS, 0, Panel::CallIcon); // not while it is being recorded
    panel.ClickIcon(PATTERNS, 1, Panel::EditIcon); // ends the first recording
    QVERIFY(!recording(0) && recording(1));
    panel.ClickIcon(PATTERNS, 1, Panel::EditIcon);
    Settle();
    panel.ClickIcon(PATTERNS, 1, Panel::CallIcon);
    QVERIFY(!recording(1) && IsRunning(panel, PATTERNS, 1));
    panel.ClickIcon(PATTERNS, 1, Panel::CallIcon);
    Settle();
    QVERIFY(!IsRunning(panel, PATTERNS, 1));
    // The stop entry carries the number 1 although pattern 2 was playing.
    QCOMPARE(Calls("TrackEx"), QStringList({"record pattern 1", "stop recording 1", "record pattern 2",
                                            "stop recording 2", "play pattern 2", "stop pattern 1"}));

    // A pattern that is deleted while it plays ends: its row offers no stop any more.
    Site().SetAnswer("WarningDlg", "1");
    panel.ClickIcon(PATTERNS, 1, Panel::CallIcon);
    panel.ClickIcon(PATTERNS, 1, Panel::ClearIcon);
    Settle();
    QVERIFY(!IsRunning(panel, PATTERNS, 1));
    // Skips the six calls that were compared above.
    QCOMPARE(Calls("TrackEx").mid(6), QStringList({"play pattern 2", "delete pattern 2", "stop pattern 1"}));

    panel.ClickIcon(PATTERNS, 2, Panel::EditIcon);
    Site().ClearJournal();
    // Playing through the general control call is turned down as well while row 2 records: it
    // returns false, shows one warning, sends nothing and leaves the recording on.
    QVERIFY(!panel.PtzControl(Panel::PtzPlayPattern, false, -1, -1, false, {}));
    QCOMPARE(Site().CountCalls("CWarningDlg"), 1);
    QVERIFY(recording(2) && Calls("TrackEx").isEmpty());
}

void PtzTracksTest::GivesFisheyePointsTheirPosition()
{
    Livora::CFishEyePTZCtrlStream stream;
    stream.SetStream(Site().FindCamera("cam-1").get());
    stream.AddPreset({3, 40, 10, 2});
    for (int iPoint = 0; iPoint < 3; ++iPoint) {
        // The points name preset index 9, which was never stored; only index 3 exists. Indexes
        // count from 0 and names from 1, so the rows read "Preset 10".
        stream.AddPresetToCruise(0, iPoint, {9, 1, 1, 1}, true);
        stream.SetCruisePtDwell(0, iPoint, 5, true);
        stream.SetCruisePtSpeed(0, iPoint, 5, true);
    }
    Panel panel;
    panel.SetFishEyeMode(true);
    panel.Settle();
    panel.OpenTab(PATROL_TAB);
    panel.ClickIcon(PATROLS, 0, Panel::EditIcon);
    panel.Settle();
    QCOMPARE(panel.Text(POINTS, 2, 0), "Preset 10"); // gone, but the user may want it back
    for (int iPoint = 0; iPoint < 3; ++iPoint) {
        // Always row 0, because the remaining rows move up after each deletion.
        panel.Child<QTreeView>(POINTS)->setCurrentIndex(panel.Rows(POINTS).index(0, 0));
        panel.Click("m_pDelBtn");
    }
    panel.Click("m_pAddBtn");
    ConfirmPatrol(panel);

    panel.Child<QTreeView>(PATROLS)->setCurrentIndex(panel.Rows(PATROLS).index(0, 0));
    std::vector<Livora::FishEyeCruisePoint> vecPoints;
    panel.GetSelectedFishEyeCruisePath(vecPoints);
    QCOMPARE(vecPoints.at(0).struPreset.iIndex, 3);
    // The pan comes from the stored preset 3. The former points carried 1, so a position taken
    // over from them would show here.
    QCOMPARE(vecPoints.at(0).struPreset.fPan, 40.f);
    QCOMPARE(vecPoints.at(0).byDwell, 2);
    QCOMPARE(vecPoints.at(1).bySpeed, 0); // no former point is left
}

void PtzTracksTest::FinishesAFisheyePatrolOnItsOwnCamera()
{
    Panel panel;
    panel.SetFishEyeMode(true);
    panel.Settle();
    Site().ClearJournal();
    Site().Delay("FishEyeGetAllPresets", "cam-1", 200);
    CruisePathStruct path{1, {{}}};
    path.vecPoints[0].iPresetNo = 1;
    // The camera is handed over with the job, so the job can go on with it after the panel has
    // turned to another one.
    panel.GetPTZControl()->SetDevicePatrol(panel.GetPTZControl()->GetCamera(), 32, path);
    QVERIFY(Site().WaitFor("FishEyeGetAllPresets", "cam-1", testsupport::PatienceMs));
    // The job still waits for the presets of cam-1. Had it asked for the current camera after the
    // wait, it would have cleared points on cam-2.
    panel.Select("cam-2");
    QCOMPARE(Calls("FishEyeRemovePresetFromCurisePt", "cam-2"), QStringList());
    QTRY_COMPARE(Calls("FishEyeAddPresetToCruise").size(), 1);
}

void PtzTracksTest::ReadsPatrolsOverHttp()
{
    Site().SetAnswer("PatrolsOverHttp", "1");
    Site().FindPtz("cam-1")->SetPatrol(3, {{2, 15, 30}});
    Panel panel;
    panel.OpenTab(PATROL_TAB);
    // One list brings all patrols, so no single reads are sent, and patrol 3 still has its icons
    // in row 2.
    QCOMPARE(Calls("getCruise"), QStringList());
    QCOMPARE(panel.Icons(PATROLS, 0), 3);
    QCOMPARE(panel.Icons(PATROLS, 1), 1);
    QCOMPARE(panel.Icons(PATROLS, 2), 3);

    // A device that refuses the list is asked patrol by patrol.
    Site().Refuse("getCruiseByKaplet", "cam-1", 50, 23);
    // Reads the tab again. The refused list leads to eight single reads, the same number that
    // EditsAPatrol sees.
    panel.OnTabChanged(0);
    QTRY_COMPARE(Calls("getCruise").size(), 8);
}

TEST_MAIN(PtzTracksTest)
#include "PtzTracksTest.moc"

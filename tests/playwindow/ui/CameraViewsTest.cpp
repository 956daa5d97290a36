// Cameras whose picture is more than a picture: panoramic view, fisheye expansion and zero channel in a cell.

#include "CellRig.h"
#include "orbiscope/FisheyeView.h"
#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/SkyglassMotion.h"
#include "playwindow/controller/SkyglassController.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/PTZ/Private/PTZTableModels.h"
#include "playwindow/ui/PlayWindowsPtzMgr.h"
#include "site/Mosaic.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Avlume/PlayPort.h>
#include <Replora/Records.h>
#include <hubcore/hubcore.h>
#include <orbiscope/orbiscope.h>

#include <QtWidgets/QAbstractItemView>
#include <QtWidgets/QGraphicsView>
#include <QtWidgets/QToolButton>

using namespace liveview;
using namespace KestroPlayWindow;
using Cell = CStreamPlayWindowWithTask;
using orbiscope::FisheyeStateInfo;
using orbiscope::Orbiscope;

// Drives a live view cell through panel signals, mouse, wheel and touch events, then judges it by
// what reached the simulated site, by the player's view position and by the texts the user sees. A
// test builds a ViewRig, opens the panorama or the fisheye expansion, and reads the site's journal
// or the current position. Several tests start a movement, end it in some way and wait a little,
// because a timer left running shows up only with time. The journal is shared by whatever runs in
// a test, so it is cleared before a stretch in which calls are counted.
class CameraViewsTest : public QObject
{
    Q_OBJECT

private slots:
    // QtTest calls this before each test function and again before each data row, so a refusal, a
    // withdrawn right or a removed camera in one row must not reach the next.
    void init();

    void StepsOfCommands_data();
    void StepsOfCommands();
    void PanoramicViewFollowsPanelMouseAndFingers();
    void PanoramicEntryShowsTheTrueState();
    void PanoramicViewRestsAfterAnEnd_data();
    void PanoramicViewRestsAfterAnEnd();
    void PanoramicViewHaltsWithALostStream();
    void OnlyTheSelectedCellTurns();
    void RecordsMovesWithTheCamera();

    void FisheyeKeepsPresetsAndRunsPatrols();
    void FisheyeWritesTheMounting();
    void FisheyeShowsOneViewAloneByItsDoubleClick();
    void FisheyeComesBackAsItWas();
    void FisheyeEndsWithItsStream_data();
    void FisheyeEndsWithItsStream();
    void FisheyeStaysClosed();
    void FisheyeOfAnotherCellLeavesThePanel();
    void FisheyeSnapshots();

    void ViewRestsWhenTheRightIsWithdrawn_data();
    void ViewRestsWhenTheRightIsWithdrawn();

    void ZeroChannelEnlargesOneCamera();
    void BallLinkageFollowsItsMenu();
};

namespace {

// The panel's command for turning right. At speed 3 it gives a pan step of 0.00195, which is 3
// times 0.00065; the row with speed 2 in StepsOfCommands_data gives 0.0013 by the same factor.
constexpr int RIGHT = 24;
constexpr int SOME_STEPS_MS = 150; // in which a running timer would have fired several times

// Adds a camera of the given picture kind. A mosaic belongs to the existing "device" and gets
// channel type 2; the other kinds get a device of their own, named after the camera, which is
// added before the camera that refers to it. A plain camera alone gets bPtz, so turning the wide
// and the round one happens in the picture.
void AddSpecialCamera(const std::string& strGuid, host::PictureKind picture, int iChannel)
{
    host::Camera camera;
    camera.strGuid = strGuid;
    camera.strName = "Hall/" + strGuid;
    camera.strAreaId = "area";
    camera.strDeviceGuid = picture == host::PictureKind::Mosaic ? "device" : strGuid + " device";
    camera.iChannel = iChannel;
    camera.iChannelType = picture == host::PictureKind::Mosaic ? 2 : 1;
    camera.picture = picture;
    camera.bPtz = picture == host::PictureKind::Plain;
    if (picture != host::PictureKind::Mosaic) {
        host::Device device;
        device.strGuid = camera.strDeviceGuid;
        device.data.strDeviceName = strGuid;
        device.data.iAccessMode = 0;
        device.data.iDeviceKind = picture == host::PictureKind::Wide ? 47 : 0;
        Site().AddDevice(device);
    }
    Site().AddCamera(camera);
}

// Returns the arguments of the journal's lines for one operation, in the order in which they were
// called. Refused calls are found here too: PanoramicEntryShowsTheTrueState counts a rotation that
// the site has turned down.
QStringList Calls(const std::string& strOperation)
{
    QStringList calls;
    for (const host::JournalLine& line : Site().Journal())
        if (line.strOperation == strOperation)
            calls << QString::fromStdString(line.strArguments);
    return calls;
}

QStringList Moves()
{
    return Calls("SkyglassRotate");
}

// A selected cell with a picture of 800 x 400, a panel, and an owner who keeps the fisheye's state.
class ViewRig : public CellRig
{
public:
    // The card is two pixels larger each way than the picture of 800 x 400. The cell gets its
    // panel and its selection here, since panel signals move the view of a selected cell only.
    // Window index 3 comes back in the kept fisheye state.
    ViewRig()
        : CellRig({Menu::ActionScreenshot, Menu::ActionFisheyeExpansion, Menu::ActionPanoramicView},
                  {802, 402})
    {
        Cell()->SetWindowIndex(3);
        Cell()->SetPTZControlWnd(&panel);
        Cell()->SetSelected(true);
        QObject::connect(Cell(), &::Cell::signalSetFisheyeInfo, [this](auto& state) { kept = state; });
        // The cell asks through a reference. Before anything has been kept, value_or hands the
        // cell's own state back unchanged, so a first expansion opens with its defaults.
        QObject::connect(Cell(), &::Cell::signalGetFisheyeInfo,
                         [this](auto& state) { state = kept.value_or(state); });
    }

    void Choose(Menu::LiveViewActionType enType) { Cell()->OnLiveViewActionTriggered(enType, 0, 0); }

    // The result tells whether the stream plays, not whether the panorama opened.
    // PanoramicEntryShowsTheTrueState relies on this: its first attempt is refused and the
    // function still returns true.
    bool OpenPanorama()
    {
        const bool bPlays = Play("WIDE");
        Choose(Menu::ActionPanoramicView);
        return bPlays;
    }

    // The panel needs the playing camera before the expansion opens. Waiting for a frame in view 3
    // makes sure that later comparisons of pictures start from a painted one. Views() is checked
    // first, because View() would otherwise go through a null pointer.
    bool OpenFisheye()
    {
        if (!Play("ROUND"))
            return false;
        panel.SetCamera(Cell()->GetPreviewCamera(), {});
        Choose(Menu::ActionFisheyeExpansion);
        return Views() && testsupport::Eventually([this] { return !View(3)->LastFrame().isNull(); });
    }

    // Returns the expansion opened last, or null when there is none on show. Asking for the last
    // child matters after closing and reopening, when an older one may still be waiting for its
    // deletion.
    Orbiscope* Views() // those of a closed expansion are hidden until they go
    {
        const QList<Orbiscope*> all = Cell()->findChildren<Orbiscope*>();
        return all.isEmpty() || all.last()->isHidden() ? nullptr : all.last();
    }
    // Needs an open expansion and an index that exists, for neither is checked. Views that the
    // layout hides are included, so a test can ask for view 8 and find it invisible.
    orbiscope::FisheyeView* View(int iView)
    {
        std::vector<QWidget*> vecViews;
        Views()->getAllWnd(vecViews);
        return static_cast<orbiscope::FisheyeView*>(vecViews[size_t(iView)]);
    }
    // The position belongs to the view chosen last by a click, not to the expansion as a whole. A
    // test that clicks another view therefore reads another position afterwards.
    orbiscope::WndCtrlParam Position()
    {
        orbiscope::WndCtrlParam position;
        Views()->getPTZ(position);
        return position;
    }
    // The click on the mode button comes first, so that the frame with the layouts is there to be
    // searched. Buttons are found by their text; a text that matches none clicks nothing and
    // reports nothing, and the failure appears in the checks that follow.
    void ClickInModeFrame(const QString& strText)
    {
        Cell()->onFisheyeModeBtnClicked();
        for (auto* pButton : Cell()->findChild<orbiscope::FishEyeModeFrame*>()->findChildren<QToolButton*>())
            if (pButton->text() == strText)
                pButton->click();
    }
    bool PanelIsFisheye() { return panel.GetPTZControl()->IsFishEyeMode(); }
    // Reads the position from the player behind the cell's port, so it shows what was really
    // applied and not what was asked for. Without an open panorama value() throws.
    Avlume::PTZInfo Panorama()
    {
        const long lPort = Cell()->m_pLiveViewController->GetPreview()->GetPlayPort();
        return Avlume::PlayPort::Find(lPort)->PanoramicView().value();
    }

    CPTZControlWnd panel{nullptr, false, false, true};
    std::optional<FisheyeStateInfo> kept;
};

// Takes a temporary event and delivers it at once. It has been handled when the function returns,
// which lets the journal be compared without waiting.
void Send(QWidget* pWidget, QEvent&& event)
{
    QCoreApplication::sendEvent(pWidget, &event);
}

// Qt counts 120 for one notch of a usual wheel. The angle has two axes, since a wheel can also
// report its turn sideways.
void TurnWheel(QWidget* pWidget, const QPoint& angle)
{
    Send(pWidget, QWheelEvent({50, 50}, {}, {}, angle, Qt::NoButton, {}, Qt::NoScrollPhase, false));
}

void Pinch(QWidget* pWidget, double dSpread)
{
    QList<QTouchEvent::TouchPoint> fingers{QTouchEvent::TouchPoint(0), QTouchEvent::TouchPoint(1)};
    fingers[1].setStartPos({100, 0});
    fingers[1].setPos({100 + dSpread, 0});
    QTouchEvent event(QEvent::TouchUpdate, nullptr, {}, Qt::TouchPointMoved, fingers);
    static_cast<QObject*>(pWidget)->event(&event);
}

// The ways in which a cell's stream ends.
void AddEnds()
{
    using End = std::function<void(Cell&, const std::string&)>;
    QTest::addColumn<End>("end");
    QTest::newRow("stopped") << End([](Cell& cell, auto&) { cell.StopLiveView(); });
    QTest::newRow("replaced") << End([](Cell& cell, auto&) { cell.StartLiveView("CAM-A", 2, false); });
    QTest::newRow("removed") << End([](Cell& cell, auto& strGuid) { cell.OnCameraRemoved(strGuid); });
    QTest::newRow("cycling") << End(
        [](Cell& cell, auto&) { cell.StartCycle({"CAM-A", "CAM-B"}, {2, 2}, 60); });
}

} // namespace

using End = std::function<void(Cell&, const std::string&)>;
// The alias is needed for the macro: the comma between the function's parameter types would
// otherwise split it into two macro arguments.
Q_DECLARE_METATYPE(End)
Q_DECLARE_METATYPE(SkyglassMotion::Move)

void CameraViewsTest::init()
{
    BuildSite();
    AddSpecialCamera("WIDE", host::PictureKind::Wide, 1);
    AddSpecialCamera("ROUND", host::PictureKind::Circular, 1);
    AddSpecialCamera("ALL", host::PictureKind::Mosaic, 9);
}

// --- panoramic view ---

void CameraViewsTest::StepsOfCommands_data()
{
    using Move = SkyglassMotion::Move;
    QTest::addColumn<int>("command");
    QTest::addColumn<int>("speed");
    QTest::addColumn<Move>("move");
    // Zoom steps do not grow evenly with the speed: 0.0075 at speed 1, but 0.0375 at speed 7,
    // which is five times as much and not seven.
    QTest::newRow("in") << 11 << 7 << Move{0, 0, 0, 0.0375F};
    QTest::newRow("out") << 12 << 1 << Move{0, 0, 0, -0.0075F};
    // The sign of the speed does not turn the direction round. Speed -2 up and to the right gives
    // steps of 2 times 0.00065, the same size as speed 2 gives down and to the left.
    QTest::newRow("up and right") << 26 << -2 << Move{0.0013F, -0.0013F, 0, 0};
    QTest::newRow("down and left") << 27 << 2 << Move{-0.0013F, 0.0013F, 0, 0};
    // A command that does not move the view, a speed above the range and a speed of zero all give
    // the empty move, so the caller has nothing to apply.
    QTest::newRow("focus") << 13 << 3 << Move{};
    QTest::newRow("too fast") << 24 << 8 << Move{};
    QTest::newRow("no speed") << 11 << 0 << Move{};
}

void CameraViewsTest::StepsOfCommands()
{
    QFETCH(int, command);
    QFETCH(int, speed);
    QFETCH(SkyglassMotion::Move, move);
    QVERIFY(SkyglassMotion::OfCommand(command, speed) == move);
}

void CameraViewsTest::PanoramicViewFollowsPanelMouseAndFingers()
{
    ViewRig rig;
    rig->SetPTZControlWnd(&rig.panel); // bound twice, it still hears each signal once
    QVERIFY(rig.OpenPanorama());
    QCOMPARE(Calls("SkyglassSetParam"), {"1177,1,0,1,0,1"});

    emit rig.panel.SignalSkyglassControl(RIGHT, -3);
    // The first step is made within the signal itself, before any timer has run; the next line
    // then waits for the repeats. A second binding of the panel that counted twice would show two
    // steps here.
    QCOMPARE(Moves(), {"0.00195,0,0,0"});
    QTRY_VERIFY(Moves().count("0.00195,0,0,0") >= 3);
    emit rig.panel.SignalSkyglassControlStop();
    Site().ClearJournal();
    QTest::qWait(SOME_STEPS_MS);

    // The press sends no move. Dragging 40 pixels to the right gives one pan of 1.25664, which is
    // 0.4 pi, and the movement after the release gives none, so exactly one line of the four
    // expected comes from the mouse.
    QTest::mousePress(rig.Cell(), Qt::LeftButton, {}, {100, 100});
    Send(rig.Cell(), QMouseEvent(QEvent::MouseMove, {140, 100}, Qt::NoButton, Qt::LeftButton, {}));
    QTest::mouseRelease(rig.Cell(), Qt::LeftButton, {}, {140, 100});
    Send(rig.Cell(), QMouseEvent(QEvent::MouseMove, {180, 100}, Qt::NoButton, Qt::NoButton, {}));
    // A wheel reporting on its horizontal axis has to zoom as well: -120 sideways gives -0.3 and
    // 120 upright gives 0.3.
    TurnWheel(rig.Cell(), {-120, 0});
    TurnWheel(rig.Cell(), {0, 120});
    Pinch(rig.Cell(), 600.9);
    QCOMPARE(Moves(), QStringList({"1.25664,0,0,0", "0,0,0,-0.3", "0,0,0,0.3", "0,0,0,0.5"}));

    // Far beyond every limit on purpose. The player must end within about pi for the pan and 1.1
    // for the tilt, and at a zoom of exactly 8.
    const SkyglassMotion::Move far{100, 100, 0, 100};
    rig->SkyglassRotate(SkyglassMotion::TransformOf(far));
    QVERIFY(std::abs(rig.Panorama().fPan) < 3.15 && rig.Panorama().fTilt < 1.1);
    QCOMPARE(rig.Panorama().fZoom, 8.F);
}

void CameraViewsTest::PanoramicEntryShowsTheTrueState()
{
    ViewRig rig;
    const QAction* pEntry = rig.Entry(Menu::ActionPanoramicView);
    // The entry's text names what choosing it would bring: "PanoramicView" while the view is off,
    // "OriginalView" while it is on. A refused opening must therefore leave the text alone and
    // tell the user.
    Site().Refuse("SkyglassSetParam", "WIDE", 50, 23);
    QVERIFY(rig.OpenPanorama());
    QCOMPARE(pEntry->text(), "PanoramicView");
    QVERIFY(Titles().join('\n').contains("FailedToSetParameters"));

    rig.Choose(Menu::ActionPanoramicView);
    // The same for the way back. The line before has opened the view, so the refusal now meets the
    // closing, and the entry must go on offering the original view.
    Site().Refuse("SkyglassSetParam", "WIDE", 50, 23);
    rig.Choose(Menu::ActionPanoramicView);
    QCOMPARE(pEntry->text(), "OriginalView");

    // This refusal has to last, unlike the earlier ones, which were used up by a single call. An
    // automatic scan at speed 2 tries one step of 0.0013, fails, reports it and must then stop;
    // otherwise each tick of the timer would fail and report again.
    Site().Refuse("SkyglassRotate", "WIDE", 50, 23, -1);
    emit rig.panel.SignalSkyglassAutoScanClicked(2);
    QTRY_VERIFY(Titles().join('\n').contains("MovingTheViewFailed"));
    QTest::qWait(SOME_STEPS_MS);
    QCOMPARE(Moves(), {"0.0013,0,0,0"});

    rig.Choose(Menu::ActionPanoramicView);
    QCOMPARE(pEntry->text(), "PanoramicView");
}

void CameraViewsTest::PanoramicViewRestsAfterAnEnd_data()
{
    AddEnds();
}

void CameraViewsTest::PanoramicViewRestsAfterAnEnd()
{
    QFETCH(End, end);
    ViewRig rig;
    QVERIFY(rig.OpenPanorama());
    // Scan and held button are both running when the stream ends, so that an end which stops one
    // and forgets the other is noticed. Reopening the panorama must find no step being made and a
    // pan of 0.
    emit rig.panel.SignalSkyglassAutoScanClicked(4);
    emit rig.panel.SignalSkyglassControl(RIGHT, 3);
    end(*rig.Cell(), "WIDE");
    QCOMPARE(rig.Entry(Menu::ActionPanoramicView)->text(), "PanoramicView");

    Site().ClearJournal();
    QVERIFY(rig.OpenPanorama());
    QTest::qWait(SOME_STEPS_MS);
    QCOMPARE(Moves(), {});
    QCOMPARE(rig.Panorama().fPan, 0.F);
}

void CameraViewsTest::PanoramicViewHaltsWithALostStream()
{
    ViewRig rig;
    QVERIFY(rig.OpenPanorama());
    emit rig.panel.SignalSkyglassAutoScanClicked(4);
    emit rig.panel.SignalSkyglassControl(RIGHT, 3);
    bool bLost = false;
    // Declared after bLost and so destroyed before it. The connection goes with the listener, and
    // the lambda can no longer write to a variable that has gone, even if the rig reports
    // something while it is taken down.
    const QObject listener;
    connect(rig.Cell(), &Cell::SignalUpdateLiveViewState, &listener,
            [&](const CLiveViewEvent& event) { bLost |= event.GetType() == CPreviewObserver::STREAM_LOST; });
    Report("WIDE", CPreviewObserver::STREAM_LOST, 50, 7);
    QTRY_VERIFY(bLost);

    Site().ClearJournal();
    QTest::qWait(SOME_STEPS_MS);
    QCOMPARE(Moves(), {});
    // The loss has stopped the movement without making the panel deaf: a new press makes its first
    // step. Its timer is then left running on purpose while the rig is destroyed.
    emit rig.panel.SignalSkyglassControl(RIGHT, 3); // and the cell goes while it is held
    QCOMPARE(Moves().size(), 1);
}

void CameraViewsTest::OnlyTheSelectedCellTurns()
{
    ViewRig rig;
    QVERIFY(rig.OpenPanorama());
    emit rig.panel.SignalSkyglassControl(RIGHT, 3);
    // Losing the selection has to stop the movement already running. One step was made before it;
    // the two later signals and the old timer would each raise the count above 1.
    rig->SetSelected(false);
    emit rig.panel.SignalSkyglassControl(RIGHT, 3);
    emit rig.panel.SignalSkyglassAutoScanClicked(4);
    QTest::qWait(SOME_STEPS_MS);
    QCOMPARE(Moves().size(), 1);
}

void CameraViewsTest::RecordsMovesWithTheCamera()
{
    ViewRig rig;
    QVERIFY(rig.OpenPanorama());
    const int iPort = int(rig->m_pLiveViewController->GetPreview()->GetPlayPort());
    Replora::PlaybackCameraInfo camera;
    camera.strAreaId = "area";
    camera.strGuid = "WIDE";
    // Applied twice further down, this gives a stored pan of 2, a tilt of 0.5 and a zoom of 4. The
    // call with true as its last argument is not part of the sum, for the pan would then be 3, and
    // neither is the one that fails on port -1.
    const SkyglassMotion::Move move{1, 0.25F, 9, 2};
    const SkyglassTransformParam transform = SkyglassMotion::TransformOf(move);
    kestro::ICamera::SkyglassPlayBackStruct view;
    CSkyglassController controller;
    QVERIFY(!controller.RotateAndRecord(view, iPort, camera, &transform, false)); // nobody knows the camera

    hubcore::CGroupManagerDeletage groups;
    CPlayWindowContext::Instance().SetGroupManager(&groups);
    QVERIFY(controller.RotateAndRecord(view, iPort, camera, &transform, true));
    QVERIFY(!controller.RotateAndRecord(view, -1, camera, &transform, false));
    QCOMPARE(view.iFlag, 0);
    for (int i = 0; i < 2; ++i)
        QVERIFY(controller.RotateAndRecord(view, iPort, camera, &transform, false));
    const auto stored = Site().FindCamera("WIDE")->GetSkyglassPlayBackParam();
    QVERIFY(stored.iFlag == 1 && stored.fPan == 2 && stored.fTilt == 0.5F && stored.fZoom == 4);
    // The context is a singleton and would outlive the local group manager, so it has to let go of
    // the pointer before the function returns.
    CPlayWindowContext::Instance().SetGroupManager(nullptr);
}

// --- fisheye expansion ---

void CameraViewsTest::FisheyeKeepsPresetsAndRunsPatrols()
{
    ViewRig rig;
    rig.panel.ShowFullView(true);
    QVERIFY(rig.OpenFisheye());
    QVERIFY(rig.PanelIsFisheye());
    QTRY_VERIFY(rig.panel.isEnabled()); // it has read its presets
    QTest::mouseClick(rig.View(2), Qt::LeftButton);
    const orbiscope::WndCtrlParam saved = rig.Position();
    emit rig.panel.SignalSetPreset(4);

    // Turning view 2 must not cost the other views anything: the tables of view 1 are counted
    // before and after, and the number has to stay the same.
    const int iTablesOfOther = rig.View(1)->TablesComputed();
    const QImage before = rig.View(2)->LastFrame();
    emit rig.panel.SignalPTZControlStart(RIGHT, 7);
    QTRY_VERIFY(rig.Position().fPan > saved.fPan + 5);
    emit rig.panel.SignalPTZControlStop();
    QTRY_VERIFY(rig.View(2)->LastFrame() != before);
    QCOMPARE(rig.View(1)->TablesComputed(), iTablesOfOther);

    // The argument is a row of the panel's list, not the number given on saving. With one preset
    // saved, row 0 is the one that exists, and -1 and 1 must leave the view where it is.
    for (const int iNoRow : {-1, 1})
        emit rig.panel.SignalCallPreset(iNoRow);
    QVERIFY(rig.Position() != saved);
    emit rig.panel.SignalCallPreset(0);
    QVERIFY(rig.Position() == saved);

    Livora::CFishEyePTZCtrlStream& stream = rig.panel.GetPTZControl()->GetFishEyeStream();
    QVERIFY(stream.AddPresetToCruise(20, 0, {0, 5, 5, 1000}, true) &&
            stream.SetCruisePtSpeed(20, 0, 200, true));
    // The patrol was given preset 0 at 5, 5 and 1000. Saving that preset again at -20, 10 and 2000
    // must change where the patrol goes: it refers to the preset and keeps no position of its own.
    // The last value is in thousandths, so 2000 arrives as a zoom of 2.
    rig.panel.AddFishEyePreset({0, -20, 10, 2000}); // saved anew since
    auto* pPatrols = rig.panel.findChild<QAbstractItemView*>("m_pPatrolView");
    QCOMPARE(pPatrols->model()->rowCount(), 32);
    pPatrols->setCurrentIndex(pPatrols->model()->index(20, 0));
    emit rig.panel.SignalRunPratrol();
    QTRY_VERIFY(rig.Position() == orbiscope::WndCtrlParam(-20, 10, 2));
    QVERIFY(stream.AddPresetToCruise(21, 0, {0, 5, 5, 1000}, true));
    QTest::mouseClick(rig.View(1), Qt::LeftButton); // which runs another one
    pPatrols->setCurrentIndex(pPatrols->model()->index(21, 0));
    emit rig.panel.SignalRunPratrol();
    const auto* pRows = rig.panel.findChild<CPatrolTableModel*>();
    QCOMPARE(pRows->GetCallingRow(), 21);
    // Patrols belong to the views. View 1 runs patrol 21 and view 2 still runs patrol 20, so the
    // marked row has to change with the view that is chosen.
    QTest::mouseClick(rig.View(2), Qt::LeftButton);
    QCOMPARE(pRows->GetCallingRow(), 20);
    emit rig.panel.SinalStopPratrol();
    QVERIFY(!rig.Views()->isCurise());

    // Nothing may have been reported so far, so the message compared below can come only from
    // running a patrol in a layout that does not allow it.
    QCOMPARE(Titles(), {});
    rig.ClickInModeFrame("Panorama");
    emit rig.panel.SignalRunPratrol();
    QCOMPARE(Titles(), {"Information|PleaseUseTheCruiseFunctionInTheFollowingMode2PTZ,4PTZ,Fisheye+3PTZ,"
                        "Fisheye+8PTZ,360Panorama+1PTZ,360Panorama+3PTZ,360Panorama+6PTZ,360Panorama+8PTZ,"
                        "1Panorama+3PTZ,Panorama+8PTZ"});
}

void CameraViewsTest::FisheyeWritesTheMounting()
{
    ViewRig rig;
    QVERIFY(rig.OpenFisheye());
    const int iLogin = Site().FindCamera("ROUND")->GetLoginHandle();
    // Filling the block with x makes a change to any other byte visible. The cell has to read the
    // whole block, change byte 5 to the mounting and write the rest back as it was.
    std::string strBlock(68, 'x');
    QVERIFY(ARVEX_DVR_SetDVRConfig(iLogin, 3212, 1, strBlock.data(), 68));
    const auto stored = [&] {
        std::string strRead(68, '\0');
        unsigned uReturned = 0;
        ARVEX_DVR_GetDVRConfig(iLogin, 3211, 1, strRead.data(), 68, uReturned);
        return strRead;
    };
    for (const auto& [szButton, byMount] : {std::pair("CeilingMounting", 2), {"FloorMounting", 1}}) {
        const QImage before = rig.View(0)->LastFrame();
        rig.ClickInModeFrame(szButton);
        strBlock[5] = char(byMount);
        QCOMPARE(stored(), strBlock);
        QTRY_VERIFY(rig.View(0)->LastFrame() != before);
    }
    // The click uses the refusal up, so stored() reads the real block again. It must be unchanged:
    // a cell that wrote without having read would replace the device's other settings with
    // invented ones.
    Site().Refuse("ARVEX_DVR_GetDVRConfig", "ROUND", 50, 7);
    rig.ClickInModeFrame("WallMounting");
    QCOMPARE(stored(), strBlock);
}

void CameraViewsTest::FisheyeShowsOneViewAloneByItsDoubleClick()
{
    ViewRig rig;
    QVERIFY(rig.OpenFisheye());
    rig.ClickInModeFrame("Fisheye+8PTZ");
    QTest::mouseDClick(rig.View(1), Qt::LeftButton); // the first press has chosen the layout
    QVERIFY(rig.View(8)->isVisible());
    for (const bool bAll : {false, true}) {
        // Computed anew in each round, because the view has another place and size once it stands
        // alone. The double click goes to the window, so Qt itself finds the widget under the
        // point.
        const QPoint pt = rig.View(1)->mapTo(&rig.Card(), rig.View(1)->rect().center());
        QTest::mouseDClick(rig.Card().windowHandle(), Qt::LeftButton, {}, pt);
        QCOMPARE(rig.View(8)->isVisible(), bAll);
    }
}

void CameraViewsTest::FisheyeComesBackAsItWas()
{
    ViewRig rig;
    QVERIFY(rig.OpenFisheye());
    rig.ClickInModeFrame("Fisheye+8PTZ");
    QVERIFY(rig->findChild<orbiscope::FishEyeModeFrame*>()->isHidden());
    QTest::mouseClick(rig.View(8), Qt::LeftButton);
    // Given to view 8, which the click has just chosen. After reopening, Position() can return
    // these values only if the layout, the chosen view and its position have all come back.
    rig.Views()->setPTZ({12, -7, 3});
    rig.Choose(Menu::ActionFisheyeExpansion);
    QVERIFY(!rig.Views() && !rig.PanelIsFisheye());
    QCOMPARE(rig->contextMenuPolicy(), Qt::CustomContextMenu);
    QVERIFY(rig.kept->iWindowIndex == 3 && rig.kept->strCameraGuid == "ROUND" &&
            rig.kept->iDisplayMode == 10);

    rig.Choose(Menu::ActionFisheyeExpansion);
    QVERIFY(rig.View(8)->isVisible());
    QVERIFY(rig.Position() == orbiscope::WndCtrlParam(12, -7, 3));
    rig->resize(500, 300);
    QCOMPARE(rig.Views()->geometry(), rig->rect());
    emit rig.panel.SignalPTZControlStart(RIGHT, 7); // and the cell goes while it is held
}

void CameraViewsTest::FisheyeEndsWithItsStream_data()
{
    AddEnds();
    QTest::newRow("lost") << End([](Cell&, auto& strGuid) { Report(strGuid, 7, 50, 7); });
}

void CameraViewsTest::FisheyeEndsWithItsStream()
{
    QFETCH(End, end);
    ViewRig rig;
    QVERIFY(rig.OpenFisheye());
    const QWidget* pModeButton = rig.Child("m_pExpandModeBtn");
    QVERIFY(!pModeButton->isHidden());
    // A turn is held while the stream ends. After reopening, the position must still equal the
    // first one kept, even after a wait; a timer that had survived would have moved it on.
    emit rig.panel.SignalPTZControlStart(RIGHT, 1);
    end(*rig.Cell(), "ROUND");
    QTRY_VERIFY(!rig->IsFishEyeExpanded());
    QVERIFY(rig.kept && pModeButton->isHidden() && !rig.PanelIsFisheye());

    QVERIFY(rig.OpenFisheye());
    QTest::qWait(SOME_STEPS_MS);
    QVERIFY(rig.Position() == rig.kept->vecViews.front());
}

void CameraViewsTest::FisheyeStaysClosed()
{
    ViewRig rig;
    // Nothing plays yet, which is the first of three reasons to stay closed. The others follow: a
    // camera that does not support the expansion, and a cell whose owner says that it is cycling.
    rig->onShowFisheye();
    QVERIFY(!rig->IsFishEyeExpanded());

    QVERIFY(rig.Play("ROUND"));
    Site().SetAnswer("FisheyeSupport", "no");
    Site().SetAnswer("WarningDlg", "1");
    rig->onShowFisheye();
    QVERIFY(!rig->IsFishEyeExpanded());

    Site().SetAnswer("FisheyeSupport", "yes");
    connect(rig.Cell(), &Cell::signalIsCycle, [](bool& bCycle) { bCycle = true; });
    rig->onShowFisheye();
    QVERIFY(!rig->IsFishEyeExpanded() && !rig.PanelIsFisheye());
}

void CameraViewsTest::FisheyeOfAnotherCellLeavesThePanel()
{
    ViewRig rig;
    rig->SetSelected(false);
    QVERIFY(rig.OpenFisheye());
    QVERIFY(!rig.PanelIsFisheye());
    const orbiscope::WndCtrlParam before = rig.Position();
    emit rig.panel.SignalPTZControlStart(RIGHT, 7);
    emit rig.panel.SignalPTZAutoScanClicked(7);
    QVERIFY(rig.Position() == before && !rig.Views()->isAutoScan());

    // The mode now stands for another cell, the selected one. Closing the expansion of this
    // unselected cell must not switch it off.
    rig.panel.SetFishEyeMode(true); // for the selected cell
    rig->onCloseFisheye();
    QVERIFY(rig.PanelIsFisheye());
}

void CameraViewsTest::FisheyeSnapshots()
{
    ViewRig rig;
    QVERIFY(rig.OpenFisheye());
    const QDir folder(
        QString::fromStdString(agorant::CLocalDataManagerDelegate::GetSettings().strCaptureFolder));
    // A failed snapshot has to be reported to the user and must leave no entry in the log. The
    // second attempt writes four files, one for each view, yet makes a single log entry.
    Site().Refuse("FisheyeSnapshot", "ROUND", 54, 18);
    rig.Choose(Menu::ActionScreenshot);
    QVERIFY(Titles().join('\n').contains("CaptureFailed"));
    QVERIFY(!Logs().contains("204 ROUND"));

    rig.Choose(Menu::ActionScreenshot);
    const QStringList names = folder.entryList({"*Hall*ROUND*"}, QDir::Files);
    QCOMPARE(names.size(), 4);
    QCOMPARE(Logs().count("204 ROUND"), 1);
    // The user waits for them: together they are one large picture, however many they are.
    const QSize size = QImage(folder.filePath(names.first())).size();
    // Four pictures share the area of 1920 x 1080, which leaves each at most 518400 pixels; 960 x
    // 540 would just fit. The lower bound on the width keeps them from being saved at the size of
    // their small views.
    QVERIFY(size.width() > 900 && 4 * size.width() * size.height() <= 1920 * 1080);
}

// --- both kinds of view ---

void CameraViewsTest::ViewRestsWhenTheRightIsWithdrawn_data()
{
    QTest::addColumn<bool>("fisheye");
    QTest::addColumn<bool>("released");
    QTest::newRow("panorama, released") << false << true;
    QTest::newRow("panorama, panel turns grey") << false << false;
    QTest::newRow("fisheye, released") << true << true;
    QTest::newRow("fisheye, panel turns grey") << true << false;
}

void CameraViewsTest::ViewRestsWhenTheRightIsWithdrawn()
{
    QFETCH(bool, fisheye);
    QFETCH(bool, released);
    ViewRig rig;
    CPlayWindowsPtzMgr manager(&rig.panel);
    manager.SetPTZControlWnd(&rig.panel);
    manager.SetPlayWindows({rig.Cell()});
    // The rig selected the cell before the manager knew it, so the selection is repeated now that
    // the manager is in place.
    rig->SetSelected(true);
    rig.panel.show();
    QVERIFY(fisheye ? rig.OpenFisheye() : rig.OpenPanorama());
    QWidget* pPad = rig.panel.findChild<QGraphicsView*>()->viewport();
    QTRY_VERIFY(pPad->isEnabled());
    const auto pan = [&] { return fisheye ? rig.Position().fPan : rig.Panorama().fPan; };
    constexpr QPoint ptRight(110, 68);

    QTest::mousePress(pPad, Qt::LeftButton, {}, ptRight);
    // Taken after the press, whose first step is already included. A further change therefore
    // proves that the movement repeats by itself while the button is held.
    const float fPressed = pan();
    QTRY_VERIFY(pan() != fPressed);
    ForbidCamera(Rights::PtzControl, fisheye ? "ROUND" : "WIDE");
    if (released)
        QTest::mouseRelease(pPad, Qt::LeftButton, {}, ptRight);
    else
        rig->SetSelected(true); // asks for the right anew; a grey pad gets no release
    const float fEnded = pan();
    QTest::qWait(SOME_STEPS_MS);
    QCOMPARE(pan(), fEnded);

    // With the right gone, a fresh click must not make even a first step. No "Control" call may
    // appear either: these views turn in the picture, and the camera itself is not asked to move.
    QTest::mouseClick(pPad, Qt::LeftButton, {}, ptRight);
    QCOMPARE(pan(), fEnded);
    QCOMPARE(Calls("Control"), {});
}

// --- zero channel ---

void CameraViewsTest::ZeroChannelEnlargesOneCamera()
{
    CellRig rig;
    CLiveViewController& controller = *rig->m_pLiveViewController;
    QVERIFY(rig.Play("CAM-A"));
    Site().ClearJournal();
    QVERIFY(!rig->IsZeroChannelZoomAllowed() && !controller.SetZeroChannelZoom(0.5, 0.5, true));
    // An ordinary camera must be turned down without asking its device, so the journal shows no
    // reading of the configuration.
    QCOMPARE(Calls("ARVEX_DVR_GetDVRConfig"), {});

    QVERIFY(rig.Play("ALL"));
    QVERIFY(rig->IsZeroChannelZoomAllowed() && rig->GetZeroChannelZoomState());
    // The point is given in fractions of the picture. The mosaic has two tiles, and 0.8 across
    // falls on that of CAM-B, which is then left alone.
    QVERIFY(controller.SetZeroChannelZoom(0.8, 0.5, true));
    QCOMPARE(host::MosaicTiles("ALL").size(), 1U);
    QCOMPARE(host::MosaicTiles("ALL").front().strCameraGuid, "CAM-B");

    Site().Refuse("ARVEX_DVR_GetDVRConfig", "ALL", 50, 7);
    QVERIFY(!controller.SetZeroChannelZoom(0, 0, false));
    QVERIFY(Titles().join('\n').contains("ScalingFailed"));
    // The one writing is that of the first enlargement. As the state could not be read, nothing
    // more may have been written, and the mosaic stays enlarged.
    QCOMPARE(Calls("ARVEX_DVR_SetDVRConfig"), {"1106"});

    CellRig other; // whoever has enlarged it
    QVERIFY(other.Play("ALL"));
    // Switching goes by the device's state and not by what a cell remembers. This cell has never
    // enlarged anything, yet its first switch goes back to two tiles; the first cell's next switch
    // enlarges again.
    QVERIFY(other->m_pLiveViewController->SwitchZeroChannelZoom(0.8, 0.5));
    QCOMPARE(host::MosaicTiles("ALL").size(), 2U);
    QVERIFY(controller.SwitchZeroChannelZoom(0.8, 0.5));
    QCOMPARE(host::MosaicTiles("ALL").size(), 1U);

    ARVEX_DVR_ZERO_ZOOM disabled;
    disabled.byDisabled = 1;
    // Written past the cell, straight to channel 9, where init() put the mosaic. The cell must
    // notice the change when it is next asked, without being told.
    QVERIFY(ARVEX_DVR_SetDVRConfig(Site().FindCamera("ALL")->GetLoginHandle(), 1106, 9, &disabled, 76));
    QVERIFY(!rig->IsZeroChannelZoomAllowed() && !rig->GetZeroChannelZoomState());
}

void CameraViewsTest::BallLinkageFollowsItsMenu()
{
    AddSpecialCamera("DOME", host::PictureKind::Plain, 1);
    ViewRig rig;
    QVERIFY(rig.Play("DOME"));
    rig.panel.SetCamera(rig->GetPreviewCamera(), {});
    const std::tuple<Menu::BallLinkActionType, bool, int> steps[] = {
        {Menu::BallLinkManual, true, 1}, {Menu::BallLinkClose, false, 0}, {Menu::BallLinkAuto, false, 0}};
    const auto isMarking = [&] {
        return rig->m_pOnScreenPtzController->GetOperationMode() == COnScreenPtzController::BallLinkage;
    };
    // Marking in the picture belongs to the manual choice alone. It changes at once with the
    // menu's signal, while the panel's status may follow later and is waited for.
    for (const auto& [enChoice, bMarking, iLinked] : steps) {
        emit rig->findChild<Menu*>()->SignalBallLinkActionTriggered(enChoice);
        QCOMPARE(isMarking(), bMarking);
        QTRY_COMPARE(rig.panel.GetLinkageStatus(), iLinked);
    }
    // Once the right is withdrawn, the same manual choice that worked in the first step must
    // change neither the marking nor the panel.
    ForbidCamera(Rights::PtzControl, "DOME");
    emit rig->findChild<Menu*>()->SignalBallLinkActionTriggered(Menu::BallLinkManual);
    QVERIFY(!isMarking());
    QCOMPARE(rig.panel.GetLinkageStatus(), 0);
}

TEST_MAIN(CameraViewsTest)
#include "CameraViewsTest.moc"

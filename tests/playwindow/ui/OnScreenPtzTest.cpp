// What the mouse on a picture becomes: directions, boxes, zoom.

#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "support/TestMain.h"

#include <QtWidgets/QWidget>

using OnScreen = COnScreenPtzController;
using Menu = CLiveViewMenuMgr;
using Panel = CPTZControlWnd;

// Calls the controller with plain points and needs no shown window. What it decides is read from
// its signals, and each test builds its own Rig, so no mode or zoom region carries over.
class OnScreenPtzTest : public QObject
{
    Q_OBJECT

private slots:
    void MovesInTheDirectionPressed_data();
    void MovesInTheDirectionPressed();
    void TurnsWithTheMouse();
    void PassesTheMiddle();
    void SendsDrawnBoxes_data();
    void SendsDrawnBoxes();
    void IgnoresWhatIsCovered();
    void ZoomsDigitally();
    void ZoomsWithTheWheel();
    void FollowsThePanel();
};

namespace {

// A picture of 640 x 480 with a bar of 24 pixels below.
struct Rig
{
    // The menu needs both entries because the controller marks them as opened when its mode
    // changes. Of the two rectangles the first is the whole picture, the scale for fractions; the
    // second ends at 457 and is where a press counts. A point at y = 470 is inside the first only.
    Rig()
    {
        menu.CreateMenu({Menu::ActionPTZControl, Menu::ActionDigitalZoom});
        onScreen.SetPictureRects({0, 0, 640, 480}, {0, 0, 640, 457});
    }

    // The members are built in this order, and the later ones take the addresses of the earlier,
    // so the cell has to stay first.
    QWidget cell;
    Menu menu{&cell};
    OnScreen onScreen{&cell, &menu};
    QCursor cursor;

    // Makes a single move with the button held and releases where it ended, so a test can foresee
    // how many signals a drag causes.
    void Drag(const QPoint& from, const QPoint& to)
    {
        onScreen.OnMousePress(from, cursor);
        onScreen.OnMouseMove(to, cursor, true);
        onScreen.OnMouseRelease(to);
    }
};

// Puts every stop down as "stop", whatever direction it carries, since only the order of starts
// and stops matters to the tests.
QVariantList Commands(const QSignalSpy& spy)
{
    QVariantList commands;
    for (const QVariantList& arguments : spy)
        commands << (arguments[1].toBool() ? QVariant("stop")
                                           : QVariant(int(arguments[0].value<Panel::PtzControlType>())));
    return commands;
}

// Takes the latest region, so the spy must have caught one. Rounding to four decimals makes values
// such as 0.255, which have no exact binary form, comparable.
QList<double> Region(const QSignalSpy& spy)
{
    QList<double> region;
    for (const QVariant& value : spy.last())
        region << qRound(value.toDouble() * 10000) / 10000.0;
    return region;
}

} // namespace

void OnScreenPtzTest::MovesInTheDirectionPressed_data()
{
    QTest::addColumn<QPoint>("point");
    QTest::addColumn<QVariantList>("commands");
    QTest::newRow("up-left") << QPoint(10, 10) << QVariantList{Panel::PtzUpLeft, "stop"};
    // In whole numbers a third of 640 is 213, and x = 213 already counts as the middle column. One
    // pixel less would belong to the left.
    QTest::newRow("a third is still the middle") << QPoint(213, 10) << QVariantList{Panel::PtzUp, "stop"};
    QTest::newRow("right") << QPoint(600, 240) << QVariantList{Panel::PtzRight, "stop"};
    QTest::newRow("down") << QPoint(320, 450) << QVariantList{Panel::PtzDown, "stop"};
    // A press in the middle starts a scan that has to outlast the click, so this is the one
    // direction whose release sends no stop.
    QTest::newRow("scanning goes on") << QPoint(320, 240) << QVariantList{Panel::PtzAutoScan};
    // The bar covers this point, so neither a command nor a stop may be sent.
    QTest::newRow("on the bar") << QPoint(320, 470) << QVariantList();
}

void OnScreenPtzTest::MovesInTheDirectionPressed()
{
    QFETCH(QPoint, point);
    Rig rig;
    rig.onScreen.SetOperationMode(OnScreen::PtzDirections, true, false);
    // The menu is changed by the controller itself; a caller that sets the mode need not update
    // it.
    QVERIFY(rig.menu.IsActionOpened(Menu::ActionPTZControl));
    QSignalSpy spy(&rig.onScreen, &OnScreen::SignalOnScreenPtzCtrl);
    rig.onScreen.OnMousePress(point, rig.cursor);
    rig.onScreen.OnMouseRelease(point);
    QTEST(Commands(spy), "commands");
}

void OnScreenPtzTest::TurnsWithTheMouse()
{
    Rig rig;
    rig.onScreen.SetOperationMode(OnScreen::PtzDirections, true, false);
    QSignalSpy spy(&rig.onScreen, &OnScreen::SignalOnScreenPtzCtrl);
    // Without a press the mouse only hovers, and the camera must not follow it.
    rig.onScreen.OnMouseMove({10, 10}, rig.cursor, false);
    QVERIFY(spy.isEmpty());
    rig.onScreen.OnMousePress({10, 10}, rig.cursor);
    // Still the same field as the press: no second command, or every small movement would send
    // one.
    rig.onScreen.OnMouseMove({12, 12}, rig.cursor, true);
    // A new field sends its direction at once, without a stop in between.
    rig.onScreen.OnMouseMove({320, 12}, rig.cursor, true);
    // The button is still down. Changing the mode has to send the stop, because in the new mode
    // the release would no longer do it and the camera would go on turning.
    rig.onScreen.SetOperationMode(OnScreen::DigitalZoom, true, false);
    QCOMPARE(Commands(spy), QVariantList({Panel::PtzUpLeft, Panel::PtzUp, "stop"}));
    QVERIFY(!rig.menu.IsActionOpened(Menu::ActionPTZControl) &&
            rig.menu.IsActionOpened(Menu::ActionDigitalZoom));
}

// Only a click there starts a scan.
void OnScreenPtzTest::PassesTheMiddle()
{
    Rig rig;
    rig.onScreen.SetOperationMode(OnScreen::PtzDirections, true, false);
    QSignalSpy spy(&rig.onScreen, &OnScreen::SignalOnScreenPtzCtrl);
    rig.onScreen.OnMousePress({10, 240}, rig.cursor);
    // In the middle the old direction simply goes on: the mouse may be on its way to the other
    // side, and a scan here would take over the camera.
    rig.onScreen.OnMouseMove({320, 240}, rig.cursor, true);
    rig.onScreen.OnMouseMove({600, 240}, rig.cursor, true);
    rig.onScreen.OnMouseRelease({600, 240});
    // Ends in the middle. The release has to stop the movement to the left and must not start a
    // scan.
    rig.Drag({10, 240}, {320, 240});
    QCOMPARE(Commands(spy), QVariantList({Panel::PtzLeft, Panel::PtzRight, "stop", Panel::PtzLeft, "stop"}));
}

// All rows come from one drag over a tenth to a half of the picture: 64 / 640 = 48 / 480 = 0.1 and
// 320 / 640 = 240 / 480 = 0.5. They differ in the units each signal uses.
void OnScreenPtzTest::SendsDrawnBoxes_data()
{
    QTest::addColumn<int>("mode");
    QTest::addColumn<QVariantList>("box");
    // Whole numbers that fit a scale of 255: 64 * 255 / 640 = 25.5 is cut to 25, and 127.5 to 127.
    QTest::newRow("3D positioning") << int(OnScreen::Position3D) << QVariantList{25, 25, 127, 127};
    // Thousandths of the picture: 0.1 becomes 100 and 0.5 becomes 500.
    QTest::newRow("exposure") << int(OnScreen::RegionalExposure) << QVariantList{100, 100, 500, 500};
    QTest::newRow("focus") << int(OnScreen::RegionalFocus) << QVariantList{100, 100, 500, 500};
    QTest::newRow("tracking") << int(OnScreen::ManualTracking) << QVariantList{0.1f, 0.1f, 0.5f, 0.5f};
    // The height is counted from below, so the start at 0.1 from the top becomes 1 - 0.1 = 0.9,
    // while 0.5 stays the same.
    QTest::newRow("person, from the bottom")
        << int(OnScreen::PersonTracking) << QVariantList{0.1f, 0.9f, 0.5f, 0.5f};
    QTest::newRow("linked ball") << int(OnScreen::BallLinkage) << QVariantList{0.1f, 0.1f, 0.5f, 0.5f, 1};
}

void OnScreenPtzTest::SendsDrawnBoxes()
{
    QFETCH(int, mode);
    Rig rig;
    rig.onScreen.SetOperationMode(mode, true, false);
    QSignalSpy spyShapes(&rig.onScreen, &OnScreen::SignalDrawDigitalZoom);
    // Listens to every kind of box at once. The single entry expected below shows that the mode's
    // own signal came and that no other one did.
    QSignalSpy spies[] = {{&rig.onScreen, &OnScreen::Signal3DPosition},
                          {&rig.onScreen, &OnScreen::SignalRegionalExposurePosition},
                          {&rig.onScreen, &OnScreen::SignalRegionalFocusPosition},
                          {&rig.onScreen, &OnScreen::SignalManualTrack},
                          {&rig.onScreen, &OnScreen::signalManualPersonTrack},
                          {&rig.onScreen, &OnScreen::SignalBallLinkage}};
    rig.Drag({64, 48}, {320, 240});
    QList<QVariantList> boxes;
    for (const QSignalSpy& spy : spies)
        boxes += spy;
    QCOMPARE(boxes.size(), 1);
    QTEST(boxes.first(), "box");
    const auto shapes = [&](int i) { return spyShapes.at(i).first().value<QVector<Avlume::Sharp>>(); };
    // The last two drawings tell the story of the frame: one shape while the mouse is dragged,
    // then an empty list that wipes it on release. Without the second the frame would stay on the
    // picture.
    QCOMPARE(shapes(spyShapes.size() - 2).size(), 1);
    QVERIFY(shapes(spyShapes.size() - 1).isEmpty());
}

void OnScreenPtzTest::IgnoresWhatIsCovered()
{
    Rig rig;
    rig.onScreen.SetOperationMode(OnScreen::Position3D, true, false);
    QSignalSpy spy(&rig.onScreen, &OnScreen::Signal3DPosition);
    // Where the drag starts decides: ending on the free part of the picture does not make up for a
    // start on the bar.
    rig.Drag({320, 470}, {400, 100}); // begins on the bar
    QVERIFY(spy.isEmpty());

    // Empty rectangles mean that there is no picture, so no point is on it and there is no size to
    // divide by.
    rig.onScreen.SetPictureRects({}, {});
    rig.Drag({10, 10}, {100, 100});
    QVERIFY(spy.isEmpty());
}

void OnScreenPtzTest::ZoomsDigitally()
{
    Rig rig;
    rig.onScreen.SetOperationMode(OnScreen::DigitalZoom, true, false);
    QSignalSpy spy(&rig.onScreen, &OnScreen::SignalEZoomCtrl);
    rig.Drag({160, 120}, {480, 360});
    QCOMPARE(Region(spy), QList<double>({0.25, 0.25, 0.75, 0.75}));
    // The same drag now refers to the visible part, which begins at 0.25 and is 0.5 wide: 0.25 +
    // 0.25 * 0.5 = 0.375 and 0.25 + 0.75 * 0.5 = 0.625.
    rig.Drag({160, 120}, {480, 360}); // on what is shown now
    QCOMPARE(Region(spy), QList<double>({0.375, 0.375, 0.625, 0.625}));
    // A drag up and to the left is the gesture for leaving the zoom. It sends fixed values, with
    // the corners swapped, and not the box that was drawn.
    rig.Drag({480, 360}, {160, 120});
    QCOMPARE(Region(spy), QList<double>({1, 1, 0, 0}));

    // The smallest view stays, and the frame goes all the same.
    for (int i = 0; i < 4; ++i)
        rig.Drag({100, 100}, {101, 101});
    QSignalSpy spyShapes(&rig.onScreen, &OnScreen::SignalDrawDigitalZoom);
    // The four drags before this ask for boxes one pixel wide, far below the limit. The region is
    // read now, before the next drag, which can no longer change the view but still has to remove
    // its frame.
    const QList<double> smallest = Region(spy);
    rig.Drag({100, 100}, {300, 300});
    QVERIFY(spyShapes.last().first().value<QVector<Avlume::Sharp>>().isEmpty());
    // A side of the region must not shrink below this, however small the boxes drawn.
    QVERIFY(smallest[2] - smallest[0] >= 0.0062);
}

void OnScreenPtzTest::ZoomsWithTheWheel()
{
    Rig rig;
    rig.onScreen.SetOperationMode(OnScreen::DigitalZoom, true, false);
    QSignalSpy spy(&rig.onScreen, &OnScreen::SignalEZoomCtrl);
    rig.Drag({160, 120}, {480, 360});
    rig.onScreen.WheelZoomIn({320, 240});
    rig.onScreen.UpdateDigitalZoomRegion();
    // One step at the middle narrows the region from 0.5 to 0.49, evenly: 0.25 + 0.005 and 0.75 -
    // 0.005.
    QCOMPARE(Region(spy), QList<double>({0.255, 0.255, 0.745, 0.745}));
    for (int i = 0; i < 200; ++i)
        rig.onScreen.WheelZoomOut({0, 0});
    // Far more steps than needed, and at a corner, so the region is pushed against its limits. It
    // has to end as the whole picture, 0 to 1, and neither grow past it nor drift.
    rig.onScreen.UpdateDigitalZoomRegion();
    QCOMPARE(Region(spy), QList<double>({0, 0, 1, 1}));
}

void OnScreenPtzTest::FollowsThePanel()
{
    Rig rig;
    auto pPanel = std::make_unique<Panel>(nullptr, false, false, true);
    rig.onScreen.SetPTZControlWnd(pPanel.get());
    // The same panel twice must be harmless.
    rig.onScreen.SetPTZControlWnd(pPanel.get());
    emit pPanel->SignalOpenRegionalFocus(true);
    QCOMPARE(rig.onScreen.GetOperationMode(), int(OnScreen::RegionalFocus));
    emit pPanel->SignalOpen3DPos(false); // another button's affair
    QCOMPARE(rig.onScreen.GetOperationMode(), int(OnScreen::RegionalFocus));
    // The panel serves several cells, so its buttons are meant only for the one this function says
    // yes for. The controller asks it when a button's signal arrives and keeps its mode otherwise.
    rig.onScreen.SetIsSteered([] { return false; });
    emit pPanel->SignalOpen3DPos(true); // for another cell
    QCOMPARE(rig.onScreen.GetOperationMode(), int(OnScreen::RegionalFocus));

    // The panel goes while the controller still knows it. The change of mode below has to work
    // without it and ask exactly once for the old cursor.
    pPanel.reset();
    QSignalSpy spy(&rig.onScreen, &OnScreen::SignalRestoreMouseCursor);
    rig.onScreen.SetOperationMode(OnScreen::NoOperation, true, true);
    QCOMPARE(spy.size(), 1);
}

TEST_MAIN(OnScreenPtzTest)
#include "OnScreenPtzTest.moc"

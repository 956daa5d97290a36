// Temperatures in a live cell: the camera's rules, the tip, and the points that the user has it measure.

#include "CellRig.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/LiveView/thermometry/LiveManualThermometry.h"
#include "site/Scene.h"
#include "site/picture/HeatMap.h"

#include <QtWidgets/QToolTip>

using namespace liveview;

// Plays cameras that measure heat in a live cell and checks what the user gets to see: the tip
// under a click, readings written into the picture, and notices when the camera refuses. init sets
// up a camera with fixed rules and one that can measure any point; ThermalCell plays them and
// turns fractions of the picture into clicks. Points that are clicked go to the camera over a link
// that belongs to the played stream, and come back in batches that Readings keeps. One test drives
// the on-screen controller alone, without a cell.
class ThermometryScreenTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void TellsTheRuleUnderThePress();
    void TellsTheTemperatureOfAnyPoint();
    void TellsARefusal();
    void MeasuresFivePoints();
    void DeletesPoints();
    void ReportsADraggedFrame();
    void ForgetsWhenTheStreamEnds_data();
    void ForgetsWhenTheStreamEnds();
    void OpensNoLinkThatNobodyCouldSee();
    void MeasuresThroughALentObject();
};

namespace {

const MenuEntries ENTRIES = {Menu::ActionTemperatureInformation, Menu::ActionManualTemperatureDisplay,
                             Menu::ActionDigitalZoom};
// Too high for its width: at 16 to 9 a picture 642 wide is about 361 high, which leaves black bars
// above and below for the click that must find nothing.
constexpr QSize WITH_BARS(642, 602);
// Places are fractions of the picture, not of the cell, so they stay right whatever the bars take
// up.
constexpr QPointF HEATER(0.671, 0.584);
constexpr QPointF FLOOR(0.5, 0.8);

host::Camera Dock(const std::string& strGuid, int iChannel, bool bEveryPoint)
{
    host::Camera camera;
    camera.strGuid = camera.strName = strGuid;
    camera.strAreaId = "area";
    camera.strDeviceGuid = "device";
    camera.iChannel = iChannel;
    camera.place = host::Place::Dock;
    camera.heat = {3.6, 20, {0.8, 1.1}, 86};
    // One flag makes two kinds of camera: with it any point can be measured, without it there are
    // just the rules, and the cell hides the manual entry.
    camera.picture = bEveryPoint ? host::PictureKind::Thermal : host::PictureKind::Plain;
    camera.ability.bAlarmOutputControl = bEveryPoint;
    return camera;
}

struct ThermalCell : CellRig
{
    ThermalCell() : CellRig(ENTRIES, WITH_BARS) { Cell()->SetScaleType(CLivePlayWindow::Scale16To9); }

    QAction* Information() { return Entry(Menu::ActionTemperatureInformation); }
    QAction* Manual() { return Entry(Menu::ActionManualTemperatureDisplay); }

    void Click(const QPointF& fraction, const QPoint& beside = {})
    {
        const QRect picture = Child("m_pLiveViewWindow")->geometry();
        // In a picture of 640 by 360 HEATER comes to 429, 210. The offset is added in pixels
        // afterwards, so a distance from a rule does not grow with the picture.
        const QPoint pt(qRound(picture.width() * fraction.x()), qRound(picture.height() * fraction.y()));
        QTest::mouseClick(Cell(), Qt::LeftButton, {}, picture.topLeft() + pt + beside);
    }

    // The lines of the tip after a click. A tip that is to go fades for a moment.
    QStringList TipAt(const QPointF& fraction, const QPoint& beside = {})
    {
        // The old tip must be gone first, or its text would be taken for the answer to the new
        // click. If it stays, the returned line makes the comparison fail with a reason.
        QToolTip::hideText();
        if (!testsupport::Eventually([] { return !QToolTip::isVisible(); }))
            return {"the former tip stays"};
        Click(fraction, beside);
        QCoreApplication::processEvents();
        if (!QToolTip::isVisible())
            return {};
        return QToolTip::text().split('\n');
    }

    // Readings are written in pure green.
    bool ShowsReadings()
    {
        const QImage frame = Cell()->m_pLiveViewController->GetPreview()->LastFrame();
        // Reads the frame as one run of 32-bit pixels, which needs a format of that depth. An
        // empty frame gives an empty run and so false.
        const auto* pPixels = reinterpret_cast<const QRgb*>(frame.constBits());
        return std::any_of(pPixels, pPixels + frame.width() * frame.height(),
                           [](QRgb pixel) { return qGreen(pixel) > 220 && qRed(pixel) < 40; });
    }
};

// Takes the first number of the first line and rounds it, so 85.7 becomes 86. Without a tip the
// result is 0. A sign is not part of the match, so this is for readings above zero.
int Degrees(const QStringList& tip)
{
    return qRound(QRegularExpression("[0-9.]+").match(tip.value(0)).captured().toDouble());
}

// The newest batch of a cell's link.
struct Readings : QObject
{
    explicit Readings(CLiveManualThermometryData* pData)
    {
        // Each batch replaces the one before, so the size of vec is the number of points measured
        // now. The object listens to the link it was given, and the connection ends with it.
        connect(pData, &CLiveManualThermometryData::SignalManualThermometryData, this,
                [this](const auto& vecBatch) { vec = vecBatch; });
    }
    std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> vec;
};

void StandInFront(const std::string& strCamera)
{
    const host::Target person{1, host::TargetKind::Person, "", "", "", QColor(128, 128, 128)};
    host::Scene::SetRoutes({{person, 0, 1e6, {{strCamera, 0, 1e6, {0, 10}, {0, 10}}}}});
}
// Reads below 15 degrees while nobody is there and 34 once StandInFront has put a person before
// the camera.
constexpr QPointF CHEST(0.5, 0.7);

} // namespace

void ThermometryScreenTest::init()
{
    BuildSite();
    // The routes are static and outlast a test; a person left over from the one before would warm
    // CHEST.
    host::Scene::SetRoutes({});
    Site().AddCamera(Dock("RULES", 3, false));
    Site().AddCamera(Dock("THERMAL", 4, true));
}

void ThermometryScreenTest::TellsTheRuleUnderThePress()
{
    // Computed from the same description that init gave to the site, so the shapes match those of
    // the camera: a point, a line and an area.
    const std::vector<QPolygonF> rules = host::HeatRules(Dock("RULES", 3, false));
    const QPointF lineMiddle = rules[1].boundingRect().center();
    ThermalCell cell;
    QVERIFY(cell.Play("RULES"));
    QVERIFY(!cell.Manual()->isVisible());
    QCOMPARE(cell.TipAt(lineMiddle), QStringList());

    ChooseEntry(cell.Information());
    QCOMPARE(cell.Information()->text(), "HideTemperatureInformation");
    // Polls because the rules' readings may take a moment to arrive; each try clicks anew.
    QTRY_COMPARE(Degrees(cell.TipAt(rules[0].first())), 86);
    // Three pixels beside the line still count as on it, while twelve do not. The expression cuts
    // off everything from the first digit, which leaves the labels.
    QCOMPARE(cell.TipAt(lineMiddle, {0, 3}).replaceInStrings(QRegularExpression("[0-9].*"), ""),
             (QStringList{"AverageTemperature", "MaxTemperature", "MinTemperature"}));
    QCOMPARE(cell.TipAt(rules[2].boundingRect().center()).size(), 4);
    QCOMPARE(cell.TipAt(lineMiddle, {0, 12}), QStringList());

    QVERIFY(cell.Play("CAM-A"));
    QCOMPARE(cell.Information()->text(), "ShowTemperatureInformation");
    QCOMPARE(cell.TipAt(lineMiddle), QStringList());
}

void ThermometryScreenTest::TellsTheTemperatureOfAnyPoint()
{
    ThermalCell cell;
    QVERIFY(cell.Play("THERMAL"));
    ChooseEntry(cell.Information());
    QCOMPARE(Degrees(cell.TipAt(HEATER)), 86);
    QVERIFY(qAbs(Degrees(cell.TipAt(FLOOR)) - 12) <= 1);
    StandInFront("THERMAL");
    QCOMPARE(Degrees(cell.TipAt(CHEST)), 34);
    QCOMPARE(cell.TipAt({0.5, -0.1}), QStringList()); // on the black bar
}

void ThermometryScreenTest::TellsARefusal()
{
    ThermalCell cell;
    QVERIFY(cell.Play("THERMAL"));
    // The last argument is how often the call is refused: once for each of the two entries below,
    // which gives the two notices.
    Site().Refuse("OpenShowRegion", "THERMAL", 50, 23, 2);
    ChooseEntry(cell.Information());
    ChooseEntry(cell.Manual());
    QCOMPARE(Titles().size(), 2);
    QCOMPARE(cell.Information()->text(), "ShowTemperatureInformation");
    QCOMPARE(cell.Manual()->text(), "EnableManualTemperatureDisplay");
    QCOMPARE(cell->m_pOnScreenPtzController->GetOperationMode(), 0);

    Site().Refuse("ARVEX_DVR_StartRemoteConfig", "THERMAL", 50, 23, 2);
    // Another camera in between closes the link, so that playing THERMAL opens it again. That uses
    // up the first refusal, the manual entry meets the second, and the next try succeeds.
    QVERIFY(cell.Play("CAM-A") && cell.Play("THERMAL")); // that one is refused, and troubles nobody
    ChooseEntry(cell.Manual());
    QTRY_COMPARE(Titles().size(), 3);
    QCOMPARE(cell.Manual()->text(), "EnableManualTemperatureDisplay");

    ChooseEntry(cell.Manual());
    Site().Refuse("SetMaunalClickThermomtry", "THERMAL", 50, 9);
    cell.Click(FLOOR);
    QVERIFY2(Titles().last().contains("SettingRuleFailedError 50-9"), qPrintable(Titles().last()));
}

void ThermometryScreenTest::MeasuresFivePoints()
{
    ThermalCell cell;
    QVERIFY(cell.Play("THERMAL"));
    const Readings readings(cell->GetManualThermometryData());
    ChooseEntry(cell.Manual());
    // Switching on manual measuring switches on the information as well.
    QCOMPARE(cell.Information()->text(), "HideTemperatureInformation");
    for (const QPointF& point : {CHEST, HEATER, FLOOR, {0.2, 0.2}, {0.3, 0.3}})
        cell.Click(point);
    QTRY_COMPARE(readings.vec.size(), 5u);
    // A batch keeps the order of the clicks, so 0 is CHEST and 1 is HEATER.
    QCOMPARE(qRound(readings.vec[1].fPointTemperature), 86);
    QVERIFY(readings.vec[0].fPointTemperature < 15);
    QTRY_VERIFY(cell.ShowsReadings());
    QCOMPARE(Titles(), QStringList());

    // Five points are the limit; the sixth click gives a notice.
    cell.Click({0.4, 0.4});
    QCOMPARE(Titles().filter("NoMoreRulesAllowed").size(), 1);
    StandInFront("THERMAL");
    // The point was set before the person came, so the camera goes on measuring it without another
    // click.
    QTRY_COMPARE(qRound(readings.vec[0].fPointTemperature), 34);

    ChooseEntry(cell.Information()); // ends both
    QCOMPARE(cell.Manual()->text(), "EnableManualTemperatureDisplay");
    QTRY_VERIFY(!cell.ShowsReadings());

    ChooseEntry(cell.Manual()); // the camera still measures them, and nobody has moved the mouse yet
    QTRY_VERIFY(cell.ShowsReadings());
}

void ThermometryScreenTest::ReportsADraggedFrame()
{
    QWidget window;
    COnScreenPtzController onScreen(&window, nullptr);
    onScreen.SetPictureRects({0, 0, 640, 480}, {0, 0, 640, 480});
    onScreen.SetOperationMode(COnScreenPtzController::ManualThermometry, true, false);
    QSignalSpy rules(&onScreen, &COnScreenPtzController::SignalManualTherData);
    // Presses at 100, 100, moves and releases. An empty list stands for a release that made no
    // rule.
    const auto dragTo = [&](const QPoint& pt) {
        QCursor cursor;
        onScreen.OnMousePress({100, 100}, cursor);
        onScreen.OnMouseMove(pt, cursor, true);
        return onScreen.OnMouseRelease(pt) ? rules.takeLast() : QVariantList();
    };
    QCOMPARE(dragTo({200, 200}), QVariantList()); // no shape is chosen
    onScreen.SetManualThermometryState(COnScreenPtzController::FrameShape);
    QCOMPARE(dragTo({100, 100}), QVariantList());
    // A frame 9 wide is reported as drawn. At 8 wide, or dragged up and to the left, it becomes 10
    // by 10 from the point of the press, whatever its height was.
    QCOMPARE(dragTo({109, 150}), (QVariantList{100, 100, 109, 150, 3}));
    QCOMPARE(dragTo({108, 150}), (QVariantList{100, 100, 110, 110, 3}));
    QCOMPARE(dragTo({20, 20}), (QVariantList{100, 100, 110, 110, 3}));
}

void ThermometryScreenTest::DeletesPoints()
{
    ThermalCell cell;
    QVERIFY(cell.Play("THERMAL"));
    CLiveManualThermometryData* pData = cell->GetManualThermometryData();
    Readings readings(pData);
    ChooseEntry(cell.Manual());
    for (const QPointF& point : {CHEST, HEATER, FLOOR, {0.2, 0.2}})
        cell.Click(point);
    QTRY_COMPARE(readings.vec.size(), 4u);

    kestro::ICamera* pCamera = cell->GetPreviewCamera();
    // Cut to eight bits, 257 would be 1, which is a point that exists; it must be refused rather
    // than delete that one.
    QVERIFY(!pData->DeleteManualTherData(pCamera, 257));
    QVERIFY(pData->DeleteManualTherData(pCamera, 2));
    // Whether or not the batch without point 2 has arrived, the first entry is still point 1.
    // After both are deleted the first one left is 3.
    QVERIFY(cell->DeleteManualTherData(pCamera, readings.vec[0]));
    QTRY_COMPARE(readings.vec.size(), 2u);
    QCOMPARE(readings.vec[0].byRuleID, 3);

    // Refused once, so the first attempt fails with its code and the second goes through.
    Site().Refuse("ARVEX_DVR_SetSTDConfig", "THERMAL", 50, 9);
    QVERIFY(!pData->DeleteAllManualTherData(pCamera));
    QCOMPARE(pData->GetLastErrorCode(), 9);
    QVERIFY(pData->DeleteAllManualTherData(pCamera));
    QTRY_VERIFY(readings.vec.empty());
}

void ThermometryScreenTest::ForgetsWhenTheStreamEnds_data()
{
    QTest::addColumn<QString>("end");
    for (const char* szEnd : {"stopped", "removed", "lost"})
        QTest::newRow(szEnd) << szEnd;
}

void ThermometryScreenTest::ForgetsWhenTheStreamEnds()
{
    QFETCH(QString, end);
    ThermalCell cell;
    QVERIFY(cell.Play("THERMAL"));
    ChooseEntry(cell.Information());
    ChooseEntry(cell.Manual());
    cell.Click(HEATER);
    QTRY_VERIFY(cell.ShowsReadings());

    if (end == "stopped")
        cell->StopLiveView();
    else if (end == "removed")
        cell->OnCameraRemoved("THERMAL");
    else
        Report("THERMAL", CPreviewObserver::STREAM_LOST, 50, 7);
    QTRY_COMPARE(cell.Information()->text(), "ShowTemperatureInformation");
    // A lost stream is not checked for a closed link or a reset manual entry, as the cell is still
    // on that camera.
    if (end != "lost") {
        QTRY_COMPARE(Site().CountCalls("ARVEX_DVR_StopRemoteConfig"), 1);
        QCOMPARE(cell.Manual()->text(), "EnableManualTemperatureDisplay");
    }

    QVERIFY(cell.Play("THERMAL"));
    const Readings readings(cell->GetManualThermometryData());
    ChooseEntry(cell.Manual());
    QCOMPARE(cell.Information()->text(), "HideTemperatureInformation");
    cell.Click(FLOOR);
    // Exactly one point, and a cool one: the hot point from before the end has not come back with
    // the new stream.
    QTRY_COMPARE(readings.vec.size(), 1u); // and the cell goes while results arrive
    QVERIFY(readings.vec[0].fPointTemperature < 15);
}

void ThermometryScreenTest::OpensNoLinkThatNobodyCouldSee()
{
    // This rig is built without the thermometry entries, so even a camera that can measure is not
    // asked for a link.
    QVERIFY(CellRig().Play("THERMAL"));
    QCOMPARE(Site().CountCalls("ARVEX_DVR_StartRemoteConfig"), 0);
    QVERIFY(ThermalCell().Play("CAM-A")); // a plain camera is asked, and its refusal troubles nobody
    QCOMPARE(Site().CountCalls("ARVEX_DVR_StartRemoteConfig"), 1);
    QCOMPARE(Titles(), QStringList());
}

void ThermometryScreenTest::MeasuresThroughALentObject()
{
    // Declared outside the block, so it outlives the cell that borrows it, and the last check can
    // still ask it.
    CLiveManualThermometryData lent;
    {
        ThermalCell cell;
        QVERIFY(cell.Play("THERMAL"));
        const CLiveManualThermometryData* pOwn = cell->GetManualThermometryData();
        cell->SetManualThermometryData(&lent);
        // The link moves over at once: the lent object has it and the cell's own has given it up.
        QVERIFY(lent.IsCallBackStarted() && !pOwn->IsCallBackStarted());
        // The former link takes the points with it.
        QTRY_COMPARE(Site().CountCalls("ARVEX_DVR_StartRemoteConfig"), 2);
        ChooseEntry(cell.Manual());
        cell.Click(HEATER);
        QTRY_VERIFY(cell.ShowsReadings());
    }
    // The cell has to close the link on the lent object when it goes, although it does not own
    // that object.
    QVERIFY(!lent.IsCallBackStarted());
}

TEST_MAIN(ThermometryScreenTest)
#include "ThermometryScreenTest.moc"

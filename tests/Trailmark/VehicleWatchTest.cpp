// A guard's way through the vehicle watch list: tasks on the devices, plates on the cards, lost cameras.

#include "TrackingSite.h"

#include "Trailmark/TrailmarkWid.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"

#include <QtCore/QTimer>

#include <functional>

using namespace tracking;

// Each test builds a fresh client, acts as the guard, and then compares two records: the site's
// journal of what devices and cameras were asked, and the text on the cards. Qt Test runs init()
// before each test and again before each data row, so none of them relies on an earlier one. The
// class is declared in a .cpp file, so its moc output has to be included after it.
class VehicleWatchTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void StartsWithTheSavedDevices();
    void ReportsDevicesThatRefuse();
    void ShowsWhereAPlateWasSeen();
    void LetsGoOfRemovedCameras();
    void OutlivesACameraInAnyState_data();
    void OutlivesACameraInAnyState();
    void MayBeClosedWhileTasksStart();
    void HearsNothingFromTheCloseOn();
    void StaysQuietWhenClosedAtOnce();
    void EmptiesItsCardsBeforeTheOtherModePlays();
    void KeepsItsLayoutWhateverThePlate();
    void MayBeDeletedWhileTasksStart();
    void ButtonsStayWithinReach();
};

namespace {

// The verbs of the requests to the devices: "start dev-1", "stop dev-1". They are asked side by side, so only
// the order of each device's own counts.
QStringList Tasks()
{
    QStringList tasks;
    for (const host::JournalLine& line : Site().Journal()) {
        const QString request = QString::fromStdString(line.strArguments);
        // A request without "/startTask?" counts as a stop.
        if (line.strOperation == "kapletRequest")
            tasks += (request.contains("/startTask?") ? "start " : "stop ") +
                     QString::fromStdString(line.strSubject);
    }
    // The key is the device after the blank, and the sort must be stable. "start dev-2", "start
    // dev-1", "stop dev-2" becomes "start dev-1", "start dev-2", "stop dev-2", with the start of
    // dev-2 still ahead of its stop.
    std::stable_sort(tasks.begin(), tasks.end(), [](const QString& a, const QString& b) {
        return a.section(' ', 1) < b.section(' ', 1);
    });
    return tasks;
}

QAbstractButton* MonitorButton(Client& client)
{
    return client.Module().findChild<mindware::MovieBtn*>();
}

void WaitForAnswers()
{
    QVERIFY(Trailmark::CAppRscManager::Instance().GetVehicleWatch().WaitForAnswers(std::chrono::minutes(1)));
}

void WaitUntilWatching(Client& client)
{
    // The macro runs the event loop while it waits, and in that time the devices are asked. On a
    // timeout it leaves only this helper: the test is marked as failed, but its caller goes on.
    QTRY_VERIFY(MonitorButton(client)->isChecked());
}

// Within the event loop, as a click comes: the view waits for its devices in a loop of its own. A device that
// has not been told to start need not be told to stop.
void WhenAllAreAsked(QTimer& poll, const std::function<void()>& act)
{
    QObject::connect(&poll, &QTimer::timeout, &poll, [&poll, act] {
        // Three devices are saved, so with three requests each one has been told to start.
        if (Tasks().size() < 3)
            return;
        // Stopped before the call, for act may run an event loop in which the timer would fire
        // again and call it a second time.
        poll.stop();
        act();
    });
    poll.start(10);
}

} // namespace

void VehicleWatchTest::init()
{
    BuildSite();
    // A device whose camera was removed could not be told to stop.
    Trailmark::CAppRscManager::Instance().GetVehicleWatch().Want({}, {});
    // The answers must be in before the journal is cleared, or a late stop would count among the
    // next test's requests.
    WaitForAnswers();
    Site().ClearJournal();
    // The empty entries have to be skipped: the tests find Gate, Yard and Hall side by side for
    // dev-1, dev-2 and dev-3.
    SaveSettings("", "dev-1,,dev-2,dev-3,", "AB123,CD45");
}

void VehicleWatchTest::StartsWithTheSavedDevices()
{
    QVERIFY(!getAIWidget(nullptr));
    Client client;
    // Building the client asks no device yet. The starts come once the event loop runs, in the
    // wait below.
    QCOMPARE(Tasks(), QStringList());
    QCOMPARE(client.Find<QPushButton>("m_pChangeBtn")->text(), QString("VehicleMonitorNEMVbVEO"));

    WaitUntilWatching(client);
    QCOMPARE(Tasks(), QStringList({"start dev-1", "start dev-2", "start dev-3"}));
    for (const host::JournalLine& line : Site().Journal()) {
        if (line.strOperation != "kapletRequest")
            continue;
        const std::string request =
            "PUT /Kaplet/Traffic/channels/1/vehicleMonitor/1/startTask?format=json\r\n";
        // Only the beginning is compared. The plates may stand anywhere in the rest of the
        // request.
        QCOMPARE(line.strArguments.substr(0, request.size()), request);
        QVERIFY(line.strArguments.find("AB123") != std::string::npos);
        QVERIFY(line.strArguments.find("CD45") != std::string::npos);
        QVERIFY(!line.bGuiThread);
    }
    // dev-1 has two cameras, the others one each. cam-3 plays as well, although its card is not
    // among the three that are visible.
    QCOMPARE(Calls("StartPreview"), QStringList({"cam-1b", "cam-1a", "cam-2", "cam-3"}));
    // The middle card is the main one. With the first device there, nothing is left for the card
    // before it.
    QCOMPARE(client.Shown(), QString(", Gate, Yard"));
    QVERIFY(client.VisibleCards()[1]->findChild<QLabel*>("labelCamera")->property("MainDevice").toBool());

    Site().ClearJournal();
    client.Module().onCloseBtnClicked();
    // Compared without a wait: the stops must have been asked by the time the close returns.
    QCOMPARE(Tasks(), QStringList({"stop dev-1", "stop dev-2", "stop dev-3"}));
    QCOMPARE(Calls("StopPreview").size(), 4);
    QCOMPARE(Trailmark::readClientConfig(Trailmark::SavedSetting::Mode), std::string("0"));
}

void VehicleWatchTest::ReportsDevicesThatRefuse()
{
    Site().Refuse("kapletRequest", "dev-1", 50, 7);
    // dev-3 refuses twice, dev-1 once. So the first round fails for both, and the second only for
    // dev-3.
    Site().Refuse("kapletRequest", "dev-3", 50, 7, 2);
    Client client;
    // The button gets checked although two of the three devices refuse.
    WaitUntilWatching(client);
    QCOMPARE(Notices().Notices().back().strText,
             QString("FailedToControlTheFollowingEquipmentGatedouhaoHall"));

    // A look at the settings asks only those again that refused.
    Site().ClearJournal();
    client.Module().onConfigBtnClicked();
    client.Click("btnClose");
    QCOMPARE(Tasks(), QStringList({"start dev-1", "start dev-3"}));
    QCOMPARE(Notices().Notices().back().strText, QString("FailedToControlTheFollowingEquipmentHall"));
    QVERIFY(MonitorButton(client)->isChecked());

    Site().ClearJournal();
    QTest::mouseClick(MonitorButton(client), Qt::LeftButton);
    // A stop also goes to dev-3, which has refused both starts: being told to start is what
    // counts, not the answer.
    QCOMPARE(Tasks(), QStringList({"stop dev-1", "stop dev-2", "stop dev-3"}));
    QVERIFY(!MonitorButton(client)->isChecked());
}

void VehicleWatchTest::ShowsWhereAPlateWasSeen()
{
    Client client;
    WaitUntilWatching(client);
    // The alarm brings dev-3 to the middle card. Only AB123 is shown, as ZZ9 is not on the saved
    // list.
    Raise(PlateAlarm("dev-3", {"AB123", "ZZ9"}));
    QCOMPARE(client.Shown(), QString("Yard, Hall[AB123], "));

    Site().ClearJournal();
    Raise(PlateAlarm("dev-3", {"CD45"}));
    QCOMPARE(client.Shown(), QString("Yard, Hall[CD45], "));
    // The device already stands in the middle, so a new plate changes the text and leaves the
    // pictures alone.
    QCOMPARE(Calls("Preview"), QStringList());

    client.Click("btnLeft");
    client.Click("btnLeft");
    QCOMPARE(client.Shown(), QString(", Gate, Yard"));
    for (int press = 0; press < 3; ++press) // there is nothing beyond the last device
        client.Click("btnRight");
    // The plate has stayed with its device while the card was out of sight.
    QCOMPARE(client.Shown(), QString("Yard, Hall[CD45], "));

    // Neither may move the cards: the first alarm carries no plate, and the second has a listed
    // plate but comes from a device that is not on the list.
    Raise(PlateAlarm("dev-1", {}));
    Raise(PlateAlarm("dev-4", {"AB123"}));
    QCOMPARE(client.Shown(), QString("Yard, Hall[CD45], "));
}

void VehicleWatchTest::LetsGoOfRemovedCameras()
{
    Client client;
    WaitUntilWatching(client);
    auto* const cell = client.VisibleCards()[1]->GetPlayWindows()[0];
    // Selecting the cell hands its camera to the steering panel, which thus becomes another holder
    // that has to let go.
    QTest::mouseClick(cell, Qt::LeftButton);
    const auto* const panel = cell->window()->findChildren<CPTZControlWnd*>().front();
    QTRY_VERIFY(panel->GetPTZControl()->GetCamera());

    Site().ClearJournal();
    Site().RemoveArea("north");
    // Sorted because the order of the two stops does not matter.
    QStringList stopped = Calls("StopPreview");
    stopped.sort();
    QCOMPARE(stopped, QStringList({"cam-1a", "cam-1b"}));
    // Checked without a wait: the panel must have dropped the camera when the removal returns. The
    // card itself keeps its place and name.
    QVERIFY(!panel->GetPTZControl()->GetCamera());
    QCOMPARE(client.Shown(), QString(", Gate, Yard"));

    QTest::qWait(0); // the site frees the cameras
    QTest::qWait(0);
    Site().ClearJournal();
    // Moving away and back makes the view handle the card of dev-1 anew, and no call may name a
    // camera that is gone.
    client.Click("btnRight");
    client.Click("btnLeft");
    QCOMPARE(client.Shown(), QString(", Gate, Yard"));
    for (const char* camera : {"cam-1a", "cam-1b"})
        QVERIFY(!Calls("").contains(camera));

    // One of them comes back: it plays where its device still stands.
    host::Camera camera;
    camera.strGuid = "cam-1a";
    camera.strAreaId = "north";
    camera.strDeviceGuid = "dev-1";
    // The area comes first, for the camera names it.
    Site().AddArea({"north", "North"});
    Site().AddCamera(camera);
    QCOMPARE(Calls("StartPreview"), QStringList("cam-1a"));
}

void VehicleWatchTest::OutlivesACameraInAnyState_data()
{
    QTest::addColumn<QString>("state");
    for (const char* state : {"refused", "forbidden", "offline", "closed", "steered", "zoomed"})
        QTest::newRow(state) << state;
}

void VehicleWatchTest::OutlivesACameraInAnyState()
{
    QFETCH(QString, state);
    if (state == "refused")
        Site().Refuse("StartPreview", "cam-2", 50, 7);
    // Called for each row, but the last argument is true only for the "forbidden" one. The online
    // state below is set in the same way.
    ForbidCamera(Rights::LiveView, "cam-2", state == "forbidden");
    Site().SetDeviceOnline("dev-2", state != "offline");
    Client client;
    WaitUntilWatching(client);
    // The third card is Yard, which is dev-2 with cam-2.
    auto* const cell = client.VisibleCards()[2]->GetPlayWindows()[0];
    QTest::mouseClick(cell, Qt::LeftButton);
    if (state == "closed")
        cell->m_pCloseBtn->click();
    if (state == "steered" || state == "zoomed") {
        cell->OnLiveViewActionTriggered(state == "steered" ? CLiveViewMenuMgr::ActionPTZControl
                                                           : CLiveViewMenuMgr::ActionDigitalZoom,
                                        0, 0);
        // The button is held down while the camera goes, so the release and the double click below
        // reach a cell that has lost its camera.
        QTest::mousePress(cell, Qt::LeftButton, {}, {40, 60});
    }

    // A weak pointer, so that the test does not keep the camera alive itself. It expires only when
    // the last owner, in the view or elsewhere, has let go.
    const std::weak_ptr<kestro::ICamera> camera = Site().FindCamera("cam-2");
    Site().RemoveCamera("cam-2");
    QTRY_VERIFY(camera.expired());
    QTest::mouseRelease(cell, Qt::LeftButton);
    QTest::mouseDClick(cell, Qt::LeftButton);
    emit cell->customContextMenuRequested({10, 10});
    client.Click("btnRight");
    QCOMPARE(client.Shown(), QString("Gate, Yard, Hall"));
    QVERIFY(!cell->IsLiveViewWorking());

    client.Module().onCloseBtnClicked();
    WaitForAnswers(); // a device without its camera refuses, and is just then asked again, perhaps
    Site().ClearJournal();
    client.Module().onCloseBtnClicked();
    // The first close has settled all tasks, so a second one has nothing left to ask.
    QCOMPARE(Tasks(), QStringList());
}

void VehicleWatchTest::MayBeClosedWhileTasksStart()
{
    // The delay keeps the starts unanswered until the close comes in between.
    Site().Delay("kapletRequest", {}, 100);
    Client client;
    // Declared after the client and so destroyed before it: the timer cannot call into a client
    // that is being torn down.
    QTimer poll;
    bool closed = false;
    WhenAllAreAsked(poll, [&] {
        client.Module().onCloseBtnClicked();
        closed = true;
    });
    QTRY_VERIFY(closed);
    // The list is grouped by device. Each start must be followed by its own stop, although the
    // start had no answer yet when the view was closed.
    QCOMPARE(Tasks(), QStringList({"start dev-1", "stop dev-1", "start dev-2", "stop dev-2", "start dev-3",
                                   "stop dev-3"}));
    QVERIFY(!MonitorButton(client)->isChecked());
    // This alarm would bring Hall to the middle of an open view. After the close the cards must
    // stay empty.
    Raise(PlateAlarm("dev-3", {"AB123"}));
    QCOMPARE(client.Shown(), QString(", , "));
}

void VehicleWatchTest::HearsNothingFromTheCloseOn()
{
    Site().Delay("kapletRequest", {}, 100);
    Site().SetAnswer("HeldCall", "kapletRequest");
    Client client;
    QTimer alarms;
    connect(&alarms, &QTimer::timeout, this, [&] { // comes only if the event loop goes on during the close
        Raise(PlateAlarm("dev-3", {"AB123"}));
        Site().SetAnswer("HeldCall", "");
    });
    QTimer poll;
    WhenAllAreAsked(poll, [&] {
        alarms.start(10); // the view waits for the first start
        client.Module().onCloseBtnClicked();
    });
    // Three starts and three stops.
    QTRY_COMPARE(Tasks().size(), 6);
    QCOMPARE(client.Shown(), QString(", , "));
    // Whatever began to play around the close must have been stopped again. How many that were is
    // left open.
    QCOMPARE(Calls("StartPreview").size(), Calls("StopPreview").size());
}

void VehicleWatchTest::StaysQuietWhenClosedAtOnce()
{
    Client client;
    client.Module().onConfigBtnClicked();
    client.Module().hide();
    client.Module().onCloseBtnClicked();
    client.Module().show();
    // No event has been handled since the client was built, so what it had queued arrives only
    // now, after the close, and must start nothing.
    QCoreApplication::processEvents();
    QVERIFY(Tasks().isEmpty() && Calls("StartPreview").isEmpty());
    QVERIFY(!client.Find<QPushButton>("btnClose")->isVisible());

    // The same client can still be started afterwards, from the saved devices.
    client.Module().readState();
    WaitUntilWatching(client);
    QCOMPARE(client.Shown(), QString(", Gate, Yard"));
}

void VehicleWatchTest::EmptiesItsCardsBeforeTheOtherModePlays()
{
    Client client;
    WaitUntilWatching(client);
    Site().ClearJournal();
    client.Click("m_pChangeBtn");
    int stopped = 0;
    // The journal is in the order of the calls. By the first start of the other mode, all four
    // pictures must have stopped: two of dev-1 and one each of dev-2 and dev-3.
    for (const host::JournalLine& line : Site().Journal()) {
        stopped += line.strOperation == "StopPreview";
        if (line.strOperation == "StartPreview")
            QCOMPARE(stopped, 4);
    }
}

void VehicleWatchTest::KeepsItsLayoutWhateverThePlate()
{
    Client client;
    WaitUntilWatching(client);
    const auto layout = [&] {
        // Delivers the layout requests that are still queued. Without this the old geometry would
        // be read and the comparison would prove nothing.
        QCoreApplication::sendPostedEvents();
        const auto* const card = client.VisibleCards()[1];
        return QList{card->findChild<QLabel*>("labelCamera")->geometry(),
                     card->GetPlayWindows()[0]->geometry()};
    };
    // An ordinary plate gives the measure for the two extreme ones.
    Raise(PlateAlarm("dev-1", {"AB123"}));
    const QList<QRect> before = layout();
    // One plate would make the label 101 lines high, the other a million letters wide.
    for (const std::string& plate : {"A" + std::string(100, '\n') + "B", std::string(1'000'000, 'W')}) {
        Raise(PlateAlarm("dev-1", {plate}));
        QCOMPARE(layout(), before);
    }
}

void VehicleWatchTest::MayBeDeletedWhileTasksStart()
{
    Site().Delay("kapletRequest", {}, 100);
    auto client = std::make_unique<Client>();
    QTimer poll;
    // The client is destroyed inside the event loop in which its view waits for the devices.
    WhenAllAreAsked(poll, [&] { client.reset(); });
    // The stops must still go out, although the view that asked for the starts is gone.
    QTRY_COMPARE(Tasks().size(), 6);
    QVERIFY(!client);
    QCOMPARE(Tasks().back(), QString("stop dev-3"));
}

void VehicleWatchTest::ButtonsStayWithinReach()
{
    using namespace Trailmark;
    QCOMPARE(monitorButtonPlace({1920, 1040}), QPoint(1804, 93));
    QCOMPARE(monitorButtonPlace({1920, 1080}), QPoint(1804, 99));
    // The button may begin above the edge: its picture starts 22 pixels further down, as the
    // margins below show, and so at 17.
    QCOMPARE(monitorButtonPlace({800, 300}), QPoint(684, -5));
    // Centred with whole numbers: (1921 - 226) / 2 gives 847. In the next line (199 - 226) / 2
    // gives -13, rounded towards zero.
    QCOMPARE(modeButtonPlace({1921, 1080}, 226), QPoint(847, 48));
    QCOMPARE(modeButtonPlace({199, 1040}, 226), QPoint(-13, 46));

    Client client;
    client.Window().resize(640, 480);
    QTRY_COMPARE(client.Module().width(), 640);
    // Without the button's margins, which may reach over the edge. Only the picture has to lie
    // within the module.
    const QRect picture = MonitorButton(client)->geometry().adjusted(26, 22, -24, -24);
    QVERIFY(client.Module().rect().contains(picture));
    const QPushButton* const mode = client.Find<QPushButton>("m_pChangeBtn");
    QCOMPARE(mode->geometry().center().x(), client.Module().rect().center().x());
    QVERIFY(mode->width() >= mode->sizeHint().width()); // untranslated keys are as long as any language
    WaitUntilWatching(client);
}

TEST_MAIN(VehicleWatchTest)
#include "VehicleWatchTest.moc"

// What a device does after an outage is what the guard has last asked for, and what the screen says.

#include "TrackingSite.h"

#include <linkwell/VehicleTasks.h>

#include <QtCore/QTimer>

using namespace tracking;

// Plays outages of the simulated devices in vehicle mode and checks both ends: which plates a
// device watches afterwards, and which names the monitor button lists in its notWatching property.
// Before each test function and data row, init sets up a fresh site with three saved devices and
// the plate OLD 1. Five tests act through a Client and its buttons; two drive a
// Trailmark::VehicleWatch of their own without a window. Device answers come later and are polled
// with the QTRY macros, while a plain QCOMPARE marks what must hold at once.
class OutageTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void ADeviceDoesWhatWasAskedMeanwhile_data();
    void ADeviceDoesWhatWasAskedMeanwhile();
    void ARefusalIsNotTheLastWord();
    void ASilentDeviceHoldsNobodyUp();
    void ManyAreAskedSideBySide();
    void HearsThoseThatWatchAlready();
    void StrayCarsDoNotMoveThePeople();
    void MayBeDeletedFromWithinANotice_data();
    void MayBeDeletedFromWithinANotice();
};

namespace {

// Found by its type alone, so this relies on the monitor button being the first MovieBtn in the
// module's object tree.
QAbstractButton* MonitorButton(Client& client)
{
    return client.Module().findChild<mindware::MovieBtn*>();
}

// The list holds device names, not ids: "Yard" for dev-2. An unset property reads as an empty
// list, the same as when nobody is missing.
QStringList NotWatching(Client& client)
{
    return MonitorButton(client)->property("notWatching").toStringList();
}

// Overwrites the text in the first row (column 0 is its number). With the single plate from init
// this replaces the whole list, so OLD 1 becomes NEW 2.
void SavePlate(Client& client, const char* plate)
{
    client.Module().onConfigBtnClicked();
    auto* const table = client.Find<KestroGUIToolkit::CTableView>("tablePlate")->model();
    table->setData(table->index(0, 1), plate);
    client.Click("btnClose");
}

// The row counts from 0 in the saved order, so 1 is dev-2. The table is looked up below tabDev
// because the device picker has one of the same name.
void TakeOffTheList(Client& client, int row)
{
    client.Module().onConfigBtnClicked();
    auto* const tab = client.Find<QWidget>("tabDev");
    tab->findChild<KestroGUIToolkit::CTableView*>("tableDevice")->model()->removeRow(row);
    client.Click("btnClose");
}

} // namespace

void OutageTest::init()
{
    BuildSite();
    SaveSettings("0", "dev-1,dev-2,dev-3", "OLD 1");
}

void OutageTest::ADeviceDoesWhatWasAskedMeanwhile_data()
{
    QTest::addColumn<QString>("action");
    QTest::addColumn<QString>("watched"); // afterwards; none: the device rests
    QTest::newRow("nothing") << ""
                             << "OLD 1";
    QTest::newRow("the device forgets its task") << "restart"
                                                 << "OLD 1";
    QTest::newRow("start") << "start"
                           << "OLD 1";
    QTest::newRow("new plates") << "plates"
                                << "NEW 2";
    QTest::newRow("stop") << "stop"
                          << "";
    QTest::newRow("other mode") << "mode"
                                << "";
    QTest::newRow("close") << "close"
                           << "";
    QTest::newRow("deleted") << "delete"
                             << "";
    QTest::newRow("off the list") << "list"
                                  << "";
}

// The action falls between the two SetDeviceOnline calls, so dev-2 cannot hear of it until it is
// back. The client is held by pointer because the "deleted" row destroys it halfway, hence the
// checks for null further down.
void OutageTest::ADeviceDoesWhatWasAskedMeanwhile()
{
    QFETCH(QString, action);
    QFETCH(QString, watched);
    auto client = std::make_unique<Client>();
    QTRY_VERIFY(MonitorButton(*client)->isChecked());
    // The "start" row needs a client that is not watching: this click stops it, and the same click
    // during the outage starts it again. The "stop" row clicks only once, during the outage.
    if (action == "start")
        MonitorButton(*client)->click();

    Site().SetDeviceOnline("dev-2", false);
    if (action == "start" || action == "stop")
        MonitorButton(*client)->click();
    else if (action == "restart")
        linkwell::LoseVehicleTask("dev-2");
    else if (action == "plates")
        SavePlate(*client, "NEW 2");
    else if (action == "mode")
        client->Click("m_pChangeBtn");
    else if (action == "close")
        client->Module().onCloseBtnClicked();
    else if (action == "delete")
        client.reset();
    else if (action == "list")
        TakeOffTheList(*client, 1);
    // Not polled, as the list must be right at once. Yard is missing only while somebody still
    // wants it to watch; in rows without a plate nobody does, so the list is empty.
    if (client)
        QCOMPARE(NotWatching(*client), watched.isEmpty() ? QStringList() : QStringList("Yard"));

    Site().SetDeviceOnline("dev-2", true);
    // Both plates are checked in each row. For "new plates" OLD 1 must be gone and NEW 2 watched;
    // where the expected plate is empty, neither comparison is true and the device must watch
    // neither.
    for (const char* plate : {"OLD 1", "NEW 2"})
        QTRY_COMPARE(linkwell::IsPlateWatched("dev-2", plate), watched == plate);
    if (client)
        QTRY_COMPARE(NotWatching(*client), QStringList());
}

// dev-1 refuses first the start and then the stop. Want is called once for each, so the watch
// itself has to ask again until the device does what was wanted last.
void OutageTest::ARefusalIsNotTheLastWord()
{
    using namespace std::chrono_literals;
    Trailmark::VehicleWatch watch(20ms);
    Site().Refuse("kapletRequest", "dev-1", 50, 7, 3);
    watch.Want({"dev-1"}, {"AB 1"});
    QTRY_VERIFY(watch.IsWatching("dev-1"));
    // Set up only after the start has succeeded, so that this refusal meets the stop.
    Site().Refuse("kapletRequest", "dev-1", 50, 7, 3);
    watch.Want({}, {});
    QTRY_VERIFY(!linkwell::IsPlateWatched("dev-1", "AB 1"));
    QVERIFY(!watch.IsWatching("dev-1"));
}

void OutageTest::ASilentDeviceHoldsNobodyUp()
{
    // Set before the client opens, because opening it already asks the devices. The answer takes
    // 6000 ms and the limit below is 5000, so the button can only become checked without waiting
    // for dev-2.
    Site().Delay("kapletRequest", "dev-2", 6000);
    Client client;
    QElapsedTimer clock;
    clock.start();
    QTRY_VERIFY(MonitorButton(client)->isChecked());
    QVERIFY(clock.elapsed() < 5000);
    QCOMPARE(Notices().Notices().back().strText, QString("FailedToControlTheFollowingEquipmentYard"));
    QCOMPARE(NotWatching(client), QStringList("Yard"));
    QTRY_COMPARE(NotWatching(client), QStringList()); // it was only slow
}

void OutageTest::ManyAreAskedSideBySide()
{
    std::vector<std::string> ids;
    for (int i = 0; i < 100; ++i) {
        host::Device device;
        device.strGuid = "many-" + std::to_string(i);
        device.data.strDeviceName = "Many " + std::to_string(i);
        Site().AddDevice(device);
        ids.push_back(device.strGuid);
    }
    Site().Delay("kapletRequest", {}, 50);
    Trailmark::VehicleWatch watch(std::chrono::hours(1));
    QElapsedTimer clock;
    clock.start();
    watch.Want(ids, {});
    // Want must return without waiting for the devices; the waiting is done by WaitForAnswers.
    QVERIFY(clock.elapsed() < 1000);
    QVERIFY(watch.WaitForAnswers(std::chrono::minutes(1)));
    // The limit is 100 * 50 / 2 = 2500 ms, counted from before Want.
    QVERIFY(clock.elapsed() < 100 * 50 / 2); // one after the other they would take 5 s
}

// The slow dev-1 keeps the button unchecked for a while, and in that time dev-3, which watches
// already, reports a car.
void OutageTest::HearsThoseThatWatchAlready()
{
    Site().Delay("kapletRequest", "dev-1", 500);
    Client client;
    QTimer cars;
    // Raises cars only until the button is checked, so the plate found on the card at the end must
    // have been heard before that.
    connect(&cars, &QTimer::timeout, this, [&] {
        if (!MonitorButton(client)->isChecked() && linkwell::IsPlateWatched("dev-3", "OLD 1"))
            Raise(PlateAlarm("dev-3", {"OLD 1"}));
    });
    cars.start(20);
    QTRY_VERIFY(MonitorButton(client)->isChecked());
    // The car has brought Hall to the middle card; it is the last device, so the card to its right
    // is empty.
    QCOMPARE(client.Shown(), QString("Yard, Hall[OLD 1], "));
}

// dev-3 goes offline before the mode changes, so it cannot be told to stop and may still report
// cars. In people mode such an alarm must not turn the carousel to Hall.
void OutageTest::StrayCarsDoNotMoveThePeople()
{
    Client client;
    QTRY_VERIFY(MonitorButton(client)->isChecked());
    Site().SetDeviceOnline("dev-3", false);
    client.Click("m_pChangeBtn");
    Raise(PlateAlarm("dev-3", {"OLD 1"}));
    QCOMPARE(client.Shown(), QString("Gate, Yard"));
}

void OutageTest::MayBeDeletedFromWithinANotice_data()
{
    QTest::addColumn<QString>("notice");
    for (const char* notice : {"FailedToGetStream", "Reconnecting"})
        QTest::newRow(notice) << notice;
}

void OutageTest::MayBeDeletedFromWithinANotice()
{
    QFETCH(QString, notice);
    auto client = std::make_unique<Client>();
    QTRY_VERIFY(MonitorButton(*client)->isChecked());
    const auto connection =
        connect(&Notices(), &Viewdex::CInformationMgr::SignalNotice, this, [&](const Viewdex::Notice& told) {
            if (told.strText.contains(notice))
                client.reset();
        });
    Site().SetDeviceOnline("dev-2", false);
    // An empty pointer also proves that the expected notice came.
    QTRY_VERIFY(!client);
    // The lambda refers to local variables, and its context object outlives this function, so the
    // connection has to end first.
    disconnect(connection);
}

TEST_MAIN(OutageTest)
#include "OutageTest.moc"

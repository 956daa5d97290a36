// Device lists: merged with the user's ticks, compared, and kept in the client's configuration.

#include "Trailmark/model/DeviceList.h"
#include "Trailmark/model/SavedSettings.h"
#include "support/TestMain.h"

using namespace Trailmark;

// The lists are written as short texts, and isSameDevices does the comparing. The last test goes
// through the stored configuration, where each step builds on what was saved before it.
class DeviceListTest : public QObject
{
    Q_OBJECT

private slots:
    void MergeKeepsTheUsersOrder_data();
    void MergeKeepsTheUsersOrder();
    void WhatTheUserDidNotSeeStaysInItsPlace_data();
    void WhatTheUserDidNotSeeStaysInItsPlace();
    void PlatesDoNotMakeAListDifferent();
    void ListsAreStoredWithCommas();
};

namespace {

// "id" or "id=name"
std::vector<DevInfo> Devices(const QString& text)
{
    // The name comes first in DevInfo and stays empty without a "=". Empty parts are skipped, so
    // an empty text gives an empty list and not one device without an id.
    std::vector<DevInfo> devices;
    for (const QString& entry : text.split(' ', Qt::SkipEmptyParts))
        devices.push_back({entry.section('=', 1), entry.section('=', 0, 0).toStdString(), {}});
    return devices;
}

} // namespace

void DeviceListTest::MergeKeepsTheUsersOrder_data()
{
    QTest::addColumn<QString>("saved");
    QTest::addColumn<QString>("ticked");
    QTest::addColumn<QString>("merged");
    // b is no longer ticked and goes, d is new and joins at the end, and the names come from the
    // ticked list.
    QTest::newRow("one gone, one new") << "a b c"
                                       << "a=A c=C d=D"
                                       << "a=A c=C d=D";
    QTest::newRow("own order") << "c a"
                               << "a=A b=B c=C"
                               << "c=C a=A b=B";
    QTest::newRow("renamed") << "a=old"
                             << "a=new"
                             << "a=new";
    QTest::newRow("nothing ticked") << "a b"
                                    << ""
                                    << "";
    // A ticked device is used up by the first entry with its id; the second stays as it was,
    // without the name.
    QTest::newRow("doubled entry") << "a a"
                                   << "a=A"
                                   << "a=A a";
}

void DeviceListTest::MergeKeepsTheUsersOrder()
{
    QFETCH(QString, saved);
    QFETCH(QString, ticked);
    QFETCH(QString, merged);
    std::vector<DevInfo> devices = Devices(saved);
    // The first list is changed in place: it gives the order, the second gives the content.
    mergeCheckedDevices(devices, Devices(ticked));
    QVERIFY(isSameDevices(devices, Devices(merged)));
}

void DeviceListTest::WhatTheUserDidNotSeeStaysInItsPlace_data()
{
    QTest::addColumn<QString>("shown"); // of "a b c d"
    QTest::addColumn<QString>("left");
    QTest::addColumn<QString>("saved");
    QTest::newRow("nothing shown") << ""
                                   << ""
                                   << "a b c d";
    QTest::newRow("only looked") << "a c"
                                 << "a c"
                                 << "a b c d";
    // b was not shown and keeps the second place. The other three places are filled with d, c and
    // a in the user's new order.
    QTest::newRow("turned round") << "a c d"
                                  << "d c a"
                                  << "d b c a";
    // a and b were shown and are gone from what is left, so they were deleted; d was not shown and
    // must not be lost.
    QTest::newRow("deleted") << "a b c"
                             << "c"
                             << "c d";
    // d was not shown but is in the user's list, so it appears once, where the user put it.
    QTest::newRow("came meanwhile, and was chosen") << "a b c"
                                                    << "d a b c"
                                                    << "d a b c";
}

void DeviceListTest::WhatTheUserDidNotSeeStaysInItsPlace()
{
    QFETCH(QString, shown);
    QFETCH(QString, left);
    QFETCH(QString, saved);
    QVERIFY(
        isSameDevices(withUnseenDevices(Devices(left), Devices("a b c d"), Devices(shown)), Devices(saved)));
}

void DeviceListTest::PlatesDoNotMakeAListDifferent()
{
    std::vector<DevInfo> seen = Devices("a=A b=B");
    // The plate is the one difference that is ignored: order, name and length each make the lists
    // differ below.
    seen[1].plate = "AB123";
    QVERIFY(isSameDevices(seen, Devices("a=A b=B")));
    QVERIFY(!isSameDevices(seen, Devices("b=B a=A")));
    QVERIFY(!isSameDevices(seen, Devices("a=A b=Other")));
    QVERIFY(!isSameDevices(seen, Devices("a=A")));
}

void DeviceListTest::ListsAreStoredWithCommas()
{
    // Needs a configuration in which no plates have been saved yet.
    QCOMPARE(readClientConfig(SavedSetting::Plates), std::string());
    // The empty entries between and after the commas are dropped on reading. What comes back has
    // ids and no names, as Devices("a b") has.
    saveClientConfig(SavedSetting::VehicleDevices, "a,,b,");
    const std::vector<DevInfo> devices = readDevices(SavedSetting::VehicleDevices);
    QVERIFY(isSameDevices(devices, Devices("a b")));
    saveDevices(SavedSetting::HumanDevices, devices);
    QCOMPARE(readClientConfig(SavedSetting::HumanDevices), std::string("a,b"));
    // Spaces belong to the entry: neither the leading one nor the inner one is trimmed.
    saveList(SavedSetting::Plates, {" P 1", "P2"});
    QCOMPARE(readList(SavedSetting::Plates), (std::vector<std::string>{" P 1", "P2"}));
    // Saving an empty list has to clear the two plates from above, not leave them standing.
    saveList(SavedSetting::Plates, {});
    QCOMPARE(readClientConfig(SavedSetting::Plates), std::string());
}

PLAIN_TEST_MAIN(DeviceListTest)
#include "DeviceListTest.moc"

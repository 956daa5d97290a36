// Which menu entries a cell offers, by the camera that plays.

#include "playwindow/ui/LiveView/cell/CellEntries.h"
#include "support/TestMain.h"

using namespace KestroPlayWindow;
using Menu = ILiveViewMenu;
using Entries = std::vector<Menu::LiveViewActionType>;
// Lets a whole list of entries travel through a QTest data column, since addColumn and QFETCH need
// a type that the meta-type system knows.
Q_DECLARE_METATYPE(Entries)

class CellEntriesTest : public QObject
{
    Q_OBJECT

private slots:
    void FitsTheDevice_data();
    void FitsTheDevice();
};

void CellEntriesTest::FitsTheDevice_data()
{
    QTest::addColumn<int>("category");
    QTest::addColumn<int>("deviceClass");
    QTest::addColumn<Entries>("shown");
    QTest::addColumn<Entries>("hidden");

    // Neither list has to be complete: a row names only the entries whose state matters for it.
    QTest::newRow("camera") << 0 << 0
                            << Entries{Menu::ActionStream, Menu::ActionPTZControl, Menu::ActionDigitalZoom,
                                       Menu::ActionShieldedArea, Menu::ActionSound}
                            << Entries{Menu::ActionCancelAlarm};
    QTest::newRow("unknown category") << -1 << 0 << Entries{Menu::ActionPTZControl, Menu::ActionDigitalZoom}
                                      << Entries{Menu::ActionExhaustGasInfo};
    QTest::newRow("door station") << 19 << 0
                                  << Entries{Menu::ActionStream, Menu::ActionSynchronization,
                                             Menu::ActionSound}
                                  << Entries{Menu::ActionPTZControl, Menu::ActionDigitalZoom,
                                             Menu::ActionShieldedArea, Menu::ActionFireSourceInformation};
    // Class 6 decides here: the category is 0 as in the first row, yet stream, PTZ and sound are
    // hidden.
    QTest::newRow("access gateway") << 0 << 6 << Entries{Menu::ActionStopLiveView, Menu::ActionScreenshot}
                                    << Entries{Menu::ActionStream, Menu::ActionPTZControl, Menu::ActionSound,
                                               Menu::ActionSynchronization, Menu::ActionShieldedArea};
}

void CellEntriesTest::FitsTheDevice()
{
    QFETCH(Entries, shown);
    QFETCH(Entries, hidden);
    LiveViewMenuFacts facts;
    facts.bCamera = true;
    facts.iChannelType = 1;
    facts.device.iAccessMode = 0;
    QFETCH(int, category);
    QFETCH(int, deviceClass);
    facts.device.iDeviceCategory = category;
    facts.device.iDeviceClass = deviceClass;
    const CLiveViewMenuChanges changes = EntriesOfCamera(facts, false);
    // IsVisible can hold no decision at all, as the check below shows. An undecided entry equals
    // neither true nor false, so an entry in either list must be decided outright, not merely left
    // alone.
    for (const auto enType : shown)
        QVERIFY2(changes.IsVisible(enType) == true, qPrintable(QString::number(enType)));
    for (const auto enType : hidden)
        QVERIFY2(changes.IsVisible(enType) == false, qPrintable(QString::number(enType)));

    // These two are asked of the device rules alone. Category 19 leaves them undecided; otherwise
    // they are offered unless the class is 6. The first row (0, 0) thus expects true, and the
    // gateway row (0, 6) expects false.
    for (const auto enType : {Menu::ActionFisheyeExpansion, Menu::ActionBallLinkage}) {
        const std::optional<bool> bOffered = EntriesOfDevice(facts.device).IsVisible(enType);
        QVERIFY(category == 19 ? !bOffered.has_value() : bOffered == (deviceClass != 6));
    }
}

PLAIN_TEST_MAIN(CellEntriesTest)
#include "CellEntriesTest.moc"

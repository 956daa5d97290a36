// What the right-click menu of a live cell holds, says and reports.

#include "playwindow/controller/LiveViewRig.h"
#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"

#include <QtWidgets/QMenu>

using namespace liveview;
using Menu = CLiveViewMenuMgr;
using Entries = QList<Menu::LiveViewActionType>;
// Lets the list travel in a QVariant, which addColumn and QFETCH depend on. It has to stand at
// global scope and before the first use.
Q_DECLARE_METATYPE(Entries)

class LiveViewMenuTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void ListsItsEntries_data();
    void ListsItsEntries();
    void ReportsWhatIsChosen();
    void ChecksTheStreamThatWasChosen();
    void FollowsTheCamera();
    void ShowsRulesAsTheClientIsSet();
    void OffersAudioChannels();
    void ReplacesTheConfigurationPages();
    void AsksForFreshEntriesBeforeItOpens();
};

namespace {

// Lists hidden entries too, as it never asks for visibility. An entry missing from the text is
// therefore not in the menu at all.
QString TextOf(const QMenu* pMenu)
{
    QStringList texts;
    for (const QAction* pAction : pMenu->actions())
        texts << (pAction->isSeparator() ? "|" : pAction->text());
    return texts.join(' ');
}

// The menu is made before the constructor's body runs, so CreateMenu finds it ready. Being a
// member, it is also destroyed before the QWidget base deletes its remaining children, so the two
// do not collide.
class Window : public QWidget
{
public:
    explicit Window(const Entries& entries = {}) { menu.CreateMenu(entries); }

    Menu menu{this};
};

} // namespace

void LiveViewMenuTest::init()
{
    BuildSite();
}

void LiveViewMenuTest::ListsItsEntries_data()
{
    QTest::addColumn<Entries>("entries");
    QTest::addColumn<QString>("text");

    // The entries come shuffled and with the sound twice. The menu has an order of its own, shows
    // the repeated entry once and puts lines between its groups.
    QTest::newRow("a card's, in any order")
        << Entries{Menu::ActionSound,      Menu::ActionDigitalZoom, Menu::ActionStopLiveView,
                   Menu::ActionPTZControl, Menu::ActionScreenshot,  Menu::ActionRecording,
                   Menu::ActionSound}
        << "StopLiveView | Screenshot StartRecording OpenPTZControl OpenDigitalZoom | AudioOn |";
    // Only the line is left: the two entries are absent, not merely hidden, because TextOf would
    // still list hidden ones.
    QTest::newRow("lock and lamp wait for a device that has them")
        << Entries{Menu::ActionElectricLock, Menu::ActionAlarmLamp} << "|";
    QTest::newRow("no line after these")
        << Entries{Menu::ActionPanoramicView, Menu::ActionOpenLock} << "PanoramicView OpenLock";
    // Asking for an entry the menu does not know must neither add an empty one nor disturb the
    // next.
    QTest::newRow("cycling has no entries") << Entries{Menu::ActionCycle, Menu::ActionDoor} << "DoorAction";
}

void LiveViewMenuTest::ListsItsEntries()
{
    QFETCH(Entries, entries);
    Window window(entries);
    QTEST(TextOf(window.menu.GetMainMenu()), "text");
    QVERIFY(!window.menu.GetAction(Menu::ActionOtherCaptureModes));
    // No row asks for this action, and still it exists. A pointer from GetAction thus does not
    // prove that the entry is in the menu; the missing capture modes show that it can also be
    // null, so callers have to check.
    QVERIFY(window.menu.GetAction(Menu::ActionAudioRecord));
}

void LiveViewMenuTest::ReportsWhatIsChosen()
{
    Window window({Menu::ActionInstantPlayback, Menu::ActionScreenshot, Menu::ActionDoor});
    QSignalSpy spy(&window.menu, &Menu::SignalLiveViewActionTriggered);
    window.menu.GetAction(Menu::ActionScreenshot)->trigger();
    // Besides the action, the signal carries a value and a channel. An entry without a value sends
    // -1, and the channel is 1 unless a channel was picked.
    QCOMPARE(spy.takeFirst(), QVariantList({QVariant::fromValue(Menu::ActionScreenshot), -1, 1u}));
    window.menu.GetInstantPlaybackMenu()->actions().at(4)->trigger();
    // Here the second argument matters: the entry at index 4 stands for 480. takeFirst also
    // empties the spy, which the last check relies on.
    QCOMPARE(spy.takeFirst(), QVariantList({QVariant::fromValue(Menu::ActionInstantPlayback), 480, 1u}));

    QSignalSpy spyDoor(&window.menu, &Menu::SignalDoorActionTriggered);
    window.menu.GetAction(Menu::ActionCloseDoor)->trigger();
    // The slot finds out which entry was chosen from the sender of the signal. A direct call has
    // none, so it must report nothing and leave the count at 1.
    window.menu.OnDoorActionTriggered(); // no entry has asked
    QCOMPARE(spyDoor.size(), 1);
    window.menu.onCloseBallLinkActionTriggered(); // this menu has no such entries
    QVERIFY(spy.isEmpty());
}

void LiveViewMenuTest::ChecksTheStreamThatWasChosen()
{
    Window window({Menu::ActionStream});
    const auto pCamera = Site().FindCamera("CAM-A");
    window.menu.SetCamera(pCamera.get());
    // Closes the circle that the cell closes in the program: the choice is stored in the camera,
    // and the menu then reads its check mark back from there.
    connect(&window.menu, &Menu::siganlStreamTyperActionTriggered, this,
            [&](auto enType) { pCamera->SetStreamType(Menu::StreamTypeOfCheckAction(enType)); });
    const QList<QAction*> streams = window.menu.GetStreamTypeMenu()->actions();
    for (int i = 0; i < 10; ++i) {
        streams[i]->trigger();
        // Puts the mark on the wrong entry first. UpdateStreamTypeChecked has to move it, so a
        // function that did nothing would fail here.
        streams.last()->setChecked(true);
        window.menu.UpdateStreamTypeChecked();
        QVERIFY2(streams[i]->isChecked() && !streams.last()->isChecked(), qPrintable(streams[i]->text()));
    }
    // Stream types count from 0, so type 6 is the seventh stream.
    QCOMPARE(Menu::CheckActionOfStreamType(6), Menu::CheckSeventhStream);

    // The camera still has the type of the tenth entry, yet the automatic change wins and the mark
    // goes to the last entry.
    pCamera->SetAutoStreamChange(true);
    window.menu.UpdateStreamTypeChecked();
    QVERIFY(streams.last()->isChecked());
}

void LiveViewMenuTest::FollowsTheCamera()
{
    host::Device device;
    device.strGuid = "cloud";
    Site().AddDevice(device);
    host::Camera camera;
    camera.strGuid = "CAM-C";
    camera.strDeviceGuid = "cloud";
    Site().AddCamera(camera);

    Window window({Menu::ActionStream});
    const QList<QAction*> streams = window.menu.GetStreamTypeMenu()->actions();
    // For this camera the entry at index 1 has another name and the one at index 3 is hidden. The
    // QAction pointers fetched before stay valid, so SetCamera has to change the entries in place.
    window.menu.SetCamera(Site().FindCamera("CAM-C").get());
    QVERIFY(streams[1]->text() == "Fluent" && !streams[3]->isVisible() && streams.last()->isVisible());
    // The way back counts as well: names and visibility set for one camera must not stay behind
    // for the next.
    window.menu.SetCamera(Site().FindCamera("CAM-A").get());
    QVERIFY(streams[1]->text() == "Sub-stream" && streams[3]->isVisible());
}

void LiveViewMenuTest::ShowsRulesAsTheClientIsSet()
{
    agorant::CLocalDataManagerDelegate localData;
    // The play window keeps using localData until UninitPlayWindow, so the object has to live that
    // long. It is a local here, and the last line ends its use in time.
    KestroPlayWindow::InitPlayWindow(nullptr, &localData);
    Window window({Menu::ActionSmartRule});
    window.menu.SetCamera(Site().FindCamera("CAM-A").get());
    window.menu.UpdateSmartRuleState(); // the camera learns the setting,
    window.menu.UpdateSmartRuleState(); // from then on it has its own
    QCOMPARE(window.menu.GetAction(Menu::ActionSmartRule)->text(), "Kestro_Client.DisableSmartRule.button");
    KestroPlayWindow::UninitPlayWindow();
}

void LiveViewMenuTest::OffersAudioChannels()
{
    Window window({Menu::ActionAudio});
    window.menu.SetActionEnabled(Menu::ActionAudio, true);
    // More than one channel turns the entry into a submenu with one entry each.
    window.menu.SetAudioChannelCount(3);
    const QMenu* pChannels = window.menu.GetAction(Menu::ActionAudio)->menu();
    QCOMPARE(pChannels->actions().size(), 3);

    QSignalSpy spy(&window.menu, &Menu::SignalLiveViewActionTriggered);
    // The device may change while a channel is reporting.
    connect(&window.menu, &Menu::SignalLiveViewActionTriggered, this,
            [&] { window.menu.SetAudioChannelCount(1); });
    // While this entry is still reporting, the slot above takes the count down to 1 and with it
    // the submenu the entry belongs to. The menu has to survive that, and pChannels must not be
    // used afterwards.
    pChannels->actions().at(1)->trigger();
    // Channels count from 1, so the entry at index 1 reports channel 2.
    QCOMPARE(spy.first().at(2).toUInt(), 2u);
    QVERIFY(!window.menu.GetAction(Menu::ActionAudio)->menu());

    window.menu.SetAudioChannelCount(2);
    // While the sound is on there is nothing to pick, so the submenu goes even with two channels.
    // Once it is off the submenu returns without the count being set again.
    window.menu.SetAudioState(true);
    QVERIFY(!window.menu.GetAction(Menu::ActionAudio)->menu());
    window.menu.SetAudioState(false);
    QVERIFY(window.menu.GetAction(Menu::ActionAudio)->menu());
}

void LiveViewMenuTest::ReplacesTheConfigurationPages()
{
    Window window({Menu::ActionRemoteConfiguration});
    QAction* pEntry = window.menu.GetAction(Menu::ActionRemoteConfiguration);
    pEntry->setEnabled(true);
    QSignalSpy spy(&window.menu, &Menu::SignalLiveViewActionTriggered);
    // The second round replaces pages that are already there; they must not pile up.
    for (int i = 0; i < 2; ++i) {
        window.menu.SetRemoteConfigSubMenu(true);
        QCOMPARE(TextOf(pEntry->menu()), "BasicSettings AdvancedConfig");
        // With pages below it the entry only opens them, so triggering the entry itself reports
        // nothing.
        pEntry->trigger();
        QVERIFY(spy.isEmpty());
    }
    // The second call finds no pages to remove. Afterwards the entry has to report again, and only
    // once, however often the pages came and went.
    window.menu.SetRemoteConfigSubMenu(false);
    window.menu.SetRemoteConfigSubMenu(false);
    pEntry->trigger();
    QCOMPARE(spy.size(), 1);
}

void LiveViewMenuTest::AsksForFreshEntriesBeforeItOpens()
{
    Window window({Menu::ActionPanoramicView});
    // Hides the only entry. The signal that asks for fresh entries must come nevertheless, since
    // its listeners may be the ones to show some again.
    window.menu.SetActionVisible(Menu::ActionPanoramicView, false);
    QSignalSpy spy(&window.menu, &Menu::SignalMenuShow);
    // PopupMenu returns only when the menu has closed. The timer has to be set before the call, so
    // that it fires in the menu's own event loop and closes it.
    QTimer::singleShot(0, window.menu.GetMainMenu(), &QMenu::close);
    window.menu.PopupMenu({});
    QCOMPARE(spy.size(), 1);
}

TEST_MAIN(LiveViewMenuTest)
#include "LiveViewMenuTest.moc"

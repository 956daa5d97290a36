// Locks, linked doors, the electric lock and the lamp: from a cell's menu, and as tasks of the device pool.

#include "playwindow/controller/LiveView/DeviceCfgController.h"
#include "playwindow/controller/LiveView/PreviewCycleWrapper.h"
#include "playwindow/ui/DoorRig.h"
#include "playwindow/ui/LiveView/door/GroupComboBox.h"
#include "playwindow/ui/LiveView/door/LinkageAccessPoint.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayToolBar.h"
#include "resources/KeyTranslator.h"
#include "site/Scene.h"

#include <Fundra/Fundra.h>
#include <Viewdex/ModalDialog.h>

#include <QtWidgets/QTreeView>

using namespace liveview;
using namespace KestroPlayWindow;
using Manager = CDeviceCfgManager;

namespace {

const MenuEntries DOOR_ENTRIES = {Menu::ActionElectricLock,
                                  Menu::ActionAlarmLamp,
                                  Menu::ActionOpenLock,
                                  Menu::ActionOpenLockChoice,
                                  Menu::ActionLockOperations,
                                  Menu::ActionLinkToAccessControlPoint,
                                  Menu::ActionDoor};

// The numbers of the lock entries that show.
QString LockEntries(CellRig& cell)
{
    // Goes by the entries' numbers in the menu's enum, so expected values read like "30 33 35 36";
    // no visible entry gives an empty text.
    QStringList numbers;
    for (const int iEntry : {26, 27, 30, 33, 34, 35, 36})
        if (cell.Entry(Menu::LiveViewActionType(iEntry))->isVisible())
            numbers << QString::number(iEntry);
    return numbers.join(' ');
}

// The dialog blocks in its own event loop, so the act is queued beforehand and runs inside it,
// while the captured references are still alive. The act must close the dialog, or the call does
// not return. Deleting the cell is also a way out.
void InLinkDialog(CellRig& cell, const std::function<void(CLinkageAccessPoint&)>& act)
{
    QTimer::singleShot(0, cell.Cell(), [&] { act(*cell->findChild<CLinkageAccessPoint*>()); });
    cell->OnLiveViewActionTriggered(Menu::ActionLinkToAccessControlPoint, -1, 1);
}

// The popup has to show first, because visualRect has a place for a row only then. The search goes
// down through the groups and takes the first row with exactly this text; the text must exist, or
// at(0) fails.
void PressRow(CGroupComboBox& box, const QString& strText)
{
    box.showPopup();
    auto* pTree = box.findChild<QTreeView*>();
    const QAbstractItemModel& model = *pTree->model();
    const QModelIndex index =
        model.match(model.index(0, 0), Qt::DisplayRole, strText, 1, Qt::MatchRecursive).at(0);
    QTest::mouseClick(pTree->viewport(), Qt::LeftButton, {}, pTree->visualRect(index).center());
}

void Choose(CLinkageAccessPoint& dialog, const QString& strDoor)
{
    dialog.findChild<QCheckBox*>()->setChecked(true);
    PressRow(*dialog.findChild<CGroupComboBox*>(), strDoor);
}

// Return may leave the dialog open: with the link ticked and no door chosen, nothing is saved.
void Save(CLinkageAccessPoint& dialog)
{
    QTest::keyClick(&dialog, Qt::Key_Return);
}

} // namespace

class DoorsTest : public QObject
{
    Q_OBJECT

private slots:
    void init() { BuildSite(); }

    void OffersTheLocksOfTheDevice_data();
    void OffersTheLocksOfTheDevice();
    void OpensTheSecondLockOnlyWhenItIsOnline();
    void GatewayHasOneDoor();
    void LinksADoorAndMovesIt();
    void MovesTheLinkedDoorFromTheDialog();
    void SavesNothingForACameraOrCellThatWent();
    void MenusCloseWithTheirCamera();
    void TellsWhenTheBarMayOfferMore();
    void BoxKeepsItsDoorWhileTheModelChanges();
    void RefusalLeavesLockAndLampAsTheyWere();
    void DoorShutsByItself();
    void SendsDoorCommandsFromThePool();
    void AsksBeforeTrackingWithoutHoldingThePool();
};

// Two doors on type 603 give 27. One door gives 26, or, where the device has words, 30 and an
// entry for each further word it knows. The gateway, class 6, gives 30 even for two doors, and its
// empty second word leaves out 33, which the station's close brings. With no door it falls back to
// 26.
void DoorsTest::OffersTheLocksOfTheDevice_data()
{
    QTest::addColumn<int>("typeCode");
    QTest::addColumn<int>("deviceClass");
    QTest::addColumn<int>("doors");
    QTest::addColumn<QString>("words");
    QTest::addColumn<QString>("entries");
    QTest::newRow("another type") << 604 << 0 << 2 << "open"
                                  << "";
    QTest::newRow("two locks") << 603 << 0 << 2 << "open"
                               << "27";
    QTest::newRow("no words") << 603 << 0 << 1 << ""
                              << "26";
    QTest::newRow("station") << 603 << 0 << 1 << "Open,close,normalOpen,resume"
                             << "30 33 35 36";
    QTest::newRow("station, a gateway's word") << 605 << 0 << 1 << "alwaysClose"
                                               << "30";
    QTest::newRow("gateway") << 605 << 6 << 2 << "open,,alwaysOpen,resume"
                             << "30 34 35";
    QTest::newRow("gateway that refuses") << 605 << 6 << 0 << "open"
                                          << "26";
}

void DoorsTest::OffersTheLocksOfTheDevice()
{
    QFETCH(int, typeCode);
    QFETCH(int, deviceClass);
    QFETCH(int, doors);
    QFETCH(QString, words);
    AddDoorDevice(typeCode, 19, deviceClass);
    for (int i = 0; i < doors; ++i)
        AddDoor(i);
    Fittings().SetDoorWords("T", words.toStdString());
    CellRig cell(DOOR_ENTRIES);
    QVERIFY(cell.Play("CAM-T"));
    QTEST(LockEntries(cell), "entries");

    // Rebuilding the tool bar must use the answers already there: the emptied journal shows that
    // no new question about the device's abilities went out.
    Site().ClearJournal();
    cell->OnChangedCustomPlayWindowToolBar({});
    QTEST(LockEntries(cell), "entries");
    QCOMPARE(Site().CountCalls("GetIntercomDeviceWorkStatusAbility"), 0);
    QVERIFY(cell.Play("CAM-A"));
    QCOMPARE(LockEntries(cell), "");
}

void DoorsTest::OpensTheSecondLockOnlyWhenItIsOnline()
{
    AddDoorDevice(603, 19);
    AddDoor(0);
    AddDoor(1, "offline");
    CellRig cell(DOOR_ENTRIES);
    QVERIFY(cell.Play("CAM-T"));
    // Puts a second door with the given state in place of the old one, presses lock 2 and returns
    // the part of the notice after its first colon.
    const auto OpenWhen = [&](const char* szState) {
        Fittings().Remove("D2");
        AddDoor(1, szState);
        ChooseEntry(cell.Entry(Menu::ActionOpenLock2));
        return TakeNotices().join('|').section(": ", 1);
    };
    QCOMPARE(OpenWhen("offline"), "TheLockIsOffline");
    // The state must match letter for letter: with a capital O it counts as neither online nor
    // offline, and as with offline no command is sent.
    QCOMPARE(OpenWhen("Online"), "OperationFailed");
    QCOMPARE(Sent("resourceControlGateway"), QStringList{});
    QCOMPARE(OpenWhen("online"), "OperatingCompleted");
    QCOMPARE(Sent("resourceControlGateway"), QStringList{"1 OPEN 0"});
    QVERIFY(Fittings().IsOn("D2") && !Fittings().IsOn("D1"));

    // An error whose first number is 0 comes out with 50, in the log as well as in the last error:
    // 0-9 becomes 50-9.
    Site().Refuse("resourceControlGateway", "T", 0, 9);
    QCOMPARE(OpenWhen("online"), "OperationFailed");
    QCOMPARE(Fundra::details::CLog::Instance().Lines().back().message,
             "ARVEX_DVR_GetLastErrorModelCode failed, [50]-[9].");
    QVERIFY(Fundra::Error::GetLastError() == Fundra::Error::ErrorCode(50, 9));
}

// Category 15 with class 6 uses another operation than the 603 station, and its door is number 1
// whichever lock is asked for: the last call names lock 0 and still sends 1. Its command 7 goes
// out as OPEN.
void DoorsTest::GatewayHasOneDoor()
{
    AddDoorDevice(605, 15, 6);
    AddDoor(1);
    CellRig cell(DOOR_ENTRIES);
    QVERIFY(cell.Play("CAM-T"));
    for (const int iEntry : {26, 33, 35, 36})
        cell->OnLiveViewActionTriggered(Menu::LiveViewActionType(iEntry), -1, 1);
    cell->UnlockDoor(0, 7);
    QCOMPARE(Sent("corvoKapletControlGateway").join(','),
             "1 OPEN 0,1 CLOSE 0,1 ALWAYSOPEN 0,1 ALWAYSCLOSE 0,1 OPEN 0");
}

void DoorsTest::LinksADoorAndMovesIt()
{
    AddDoorDevice(603, 102);
    AddDoor(0);
    AddDoor(1);
    CellRig cell(DOOR_ENTRIES);
    QVERIFY(cell.Play("CAM-A"));
    QVERIFY(cell.Entry(Menu::ActionLinkToAccessControlPoint)->isVisible());
    QVERIFY(!cell.Entry(Menu::ActionDoor)->isVisible());
    // With no door linked this must do nothing; the exact lists of notices and commands below
    // would show it.
    cell->OnDoorActionTriggered(Menu::ActionOpenDoor);

    bool bStayed = false;
    // Choosing Clear takes the door back while the link stays ticked, so the first Save has
    // nothing to store and the dialog stays. Door 2 can then be saved in the same dialog.
    InLinkDialog(cell, [&](CLinkageAccessPoint& dialog) {
        Choose(dialog, "Door 1");
        Choose(dialog, "Clear");
        Save(dialog);
        bStayed = dialog.isVisible() && Viewdex::CModalDialogRAII::IsAnyOpen();
        Choose(dialog, "Door 2");
        Save(dialog);
    });
    QVERIFY(bStayed && !Viewdex::CModalDialogRAII::IsAnyOpen());
    InLinkDialog(cell, Save); // it shows the link, so nothing changes
    QCOMPARE(Sent("SetLinkedAccessPoint"), QStringList{"area D2"});
    QCOMPARE(TakeNotices(), QStringList({"Saved", "Saved"}));
    QVERIFY(cell.Entry(Menu::ActionDoor)->isVisible());

    // Six entries, but only four of them are commands to the door; the other two send nothing.
    for (int iEntry = 43; iEntry <= 48; ++iEntry)
        cell->OnDoorActionTriggered(Menu::LiveViewActionType(iEntry));
    QCOMPARE(Sent("DoorControl").join(','), "OPEN D2,CLOSE D2,ALWAYSOPEN D2,ALWAYSCLOSE D2");
    QCOMPARE(TakeNotices().last(), "AccessControlPointsInTheGroupAreaDoor 2AlwaysClose Succeed");
    Site().Refuse("DoorRequest", "T", 17, 0); // no result, and an error that looks like success
    ChooseEntry(cell.Entry(Menu::ActionOpenDoor));
    QVERIFY(TakeNotices().last().endsWith("OpenDoorOperationFailedErrorCode17-0"));

    const auto Unlink = [](CLinkageAccessPoint& dialog) {
        dialog.findChild<QCheckBox*>()->setChecked(false);
        Save(dialog);
    };
    // The refusal holds for one call. A failed save must keep the old link, so the door entry
    // stays; the same act again succeeds and hides it.
    Site().Refuse("SetLinkedAccessPoint", "CAM-A", 17, 1);
    InLinkDialog(cell, Unlink);
    QCOMPARE(TakeNotices(), QStringList{"SaveFailed"});
    QVERIFY(cell.Entry(Menu::ActionDoor)->isVisible());
    InLinkDialog(cell, Unlink);
    QVERIFY(!cell.Entry(Menu::ActionDoor)->isVisible());

    QTRY_VERIFY(CDeviceLine::AreQuiet()); // a click joins a question that is under way
    Site().Refuse("GetAllDeviceInfo", "", 17, 1, -1);
    QTest::mouseClick(cell.Cell(), Qt::LeftButton);
    QTRY_VERIFY(!cell.Entry(Menu::ActionLinkToAccessControlPoint)->isVisible());
}

void DoorsTest::MovesTheLinkedDoorFromTheDialog()
{
    host::KeyTranslator translator; // takes a text without blanks apart
    AddDoorDevice(603, 102);
    // A name without a blank is what the translator would change, so the notice below shows
    // whether door names are kept from translation.
    Fittings().Add({"D1", "DockB2", host::Fitting::Door, "T", host::Fixture::None, "area"});
    CellRig cell(DOOR_ENTRIES);
    QVERIFY(cell.Play("CAM-A"));
    kestro::LinkedAccessPointData point;
    point.strLinkKey = "area";
    point.strPointKey = "D1";
    QVERIFY(cell->GetPreviewCamera()->SetLinkedAccessPoint(point));
    QCoreApplication::installTranslator(&translator);
    InLinkDialog(cell, [&](CLinkageAccessPoint& dialog) {
        for (const bool bLinked : {false, true}) { // the switch has the keyboard first
            QTest::keyClick(dialog.focusWidget(), Qt::Key_Space);
            QVERIFY(dialog.isVisible() && dialog.m_bEnabled == bLinked);
        }
        // The first press moves the saved door. After Clear the choice differs from what is saved,
        // so the second press sends no command and asks for saving first.
        dialog.findChild<QPushButton*>("m_pBtnOpenDoor")->click();
        Choose(dialog, "Clear");
        dialog.findChild<QPushButton*>("m_pBtnOpenDoor")->click();
        dialog.reject();
    });
    QCOMPARE(Sent("DoorControl"), QStringList{"OPEN D1"});
    const QStringList notices = TakeNotices();
    QVERIFY2(notices.first().contains("DockB2"), qPrintable(notices.first()));
    QCOMPARE(notices.last(), "Save the chosen door first");
}

void DoorsTest::SavesNothingForACameraOrCellThatWent()
{
    AddDoorDevice(603, 102);
    AddDoor(0);
    CellRig cell(DOOR_ENTRIES);
    QVERIFY(cell.Play("CAM-A"));
    // The dialog was opened for CAM-A. By the time it is saved, that camera is gone and the cell
    // plays CAM-B, which must not get the link.
    InLinkDialog(cell, [&](CLinkageAccessPoint& dialog) {
        Choose(dialog, "Door 1");
        cell->OnCameraRemoved("CAM-A");
        Site().RemoveCamera("CAM-A");
        cell.Play("CAM-B");
        Save(dialog);
    });
    QCOMPARE(TakeNotices(), QStringList{"SaveFailed"});
    // Deleting the cell from within its own dialog must end the dialog and let the blocked call
    // return, with no modal dialog still counted as open. The rig has no cell afterwards.
    InLinkDialog(cell, [&](CLinkageAccessPoint&) { cell.DeleteCell(); });
    QCOMPARE(Sent("SetLinkedAccessPoint"), QStringList{});
    QVERIFY(!Viewdex::CModalDialogRAII::IsAnyOpen());
}

// Left open, a click that was meant for one camera would work the next.
void DoorsTest::MenusCloseWithTheirCamera()
{
    AddDoorDevice(603, 19);
    AddDoor(0);
    AddCamera("CAM-U", "Second eye", 2);
    CellRig cell(DOOR_ENTRIES);
    QVERIFY(cell.Play("CAM-T"));
    cell->BottomBar().SetToolBarAbility(cell->GetToolBarAbility());
    QVERIFY(cell->StartCycle({"CAM-T", "CAM-U"}, {2, 2}, 60));
    QMenu* pMenu = cell->findChild<Menu*>()->GetMainMenu();
    pMenu->popup({});
    cell->findChild<CStreamPlayToolBar*>()->onShowClockMenu();
    // Only the newest popup counts as active, so this is the bar's lock menu while the main menu
    // is still open under it.
    const QWidget* pLocks = QApplication::activePopupWidget();
    QVERIFY(pMenu->isVisible() && pLocks && pLocks != pMenu);

    Site().SetAnswer("HeldCall", "ConnectStream"); // the next camera takes its time
    // Moves on by hand. The stream is held, so both menus must close when the change begins and
    // not when the next picture comes.
    QVERIFY(cell->m_pLiveViewController->GetCycleWrapper()->NextCycle());
    QTRY_VERIFY(!pMenu->isVisible() && !pLocks->isVisible());
    // The press falls between two cameras, so it must not reach a lock of either.
    ChooseEntry(cell.Entry(Menu::ActionOpenLock1)); // which the bar still offers
    QCOMPARE(Sent("resourceControlGateway"), QStringList{});
    Site().SetAnswer("HeldCall", "");
}

// Its owner asks devices for what the bar may offer: a click alone must not cause that.
void DoorsTest::TellsWhenTheBarMayOfferMore()
{
    CellRig cell(DOOR_ENTRIES);
    QVERIFY(cell.Play("CAM-A"));
    Site().SetAnswer("HeldCall", "ConnectStream");
    CellRig connecting(DOOR_ENTRIES); // will tell by its start
    QVERIFY(connecting->StartLiveView("CAM-B", 2, false));
    const QSignalSpy news(cell.Cell(), &CLivePlayWindow::SignalToolBarAbilityChanged);
    const QSignalSpy early(connecting.Cell(), &CLivePlayWindow::SignalToolBarAbilityChanged);
    const auto Click = [&] {
        for (CLivePlayWindow* pCell : {cell.Cell(), connecting.Cell()})
            QTest::mouseClick(pCell, Qt::LeftButton);
        return testsupport::Eventually(&CDeviceLine::AreQuiet);
    };
    QVERIFY(Click() && news.isEmpty());
    AddDoorDevice(603, 19);
    AddDoor(0);
    // Two clicks, one signal: the first finds the new door, the second finds nothing further and
    // stays silent. The cell that is still connecting says nothing.
    QVERIFY(Click() && Click());
    QCOMPARE(news.size(), 1);
    QVERIFY(early.isEmpty());
    Site().SetAnswer("HeldCall", "");
    QVERIFY(cell->GetToolBarAbility().bLinkAccessPoint);
    QVERIFY(cell.Play("CAM-T") && Click());
    QCOMPARE(news.size(), 2);
    QVERIFY(cell->GetToolBarAbility().bLockOperations);
}

void DoorsTest::BoxKeepsItsDoorWhileTheModelChanges()
{
    QStandardItemModel model;
    CGroupComboBox box(nullptr);
    box.SetLocationModel(&model);
    QSignalSpy changes(&box, &CGroupComboBox::SignalCurrentIndexChanged);
    const auto InsertGroup = [&](int iRow, const QStringList& doors) {
        auto* pGroup = new QStandardItem("Group");
        model.insertRow(iRow, pGroup);
        for (const QString& strDoor : doors)
            pGroup->appendRow(new QStandardItem(strDoor));
    };
    // Joins the shown text with the text behind the current index, so a box that shows one door
    // and means another fails.
    const auto Chosen = [&] { return box.currentText() + "=" + box.CurrentIndex().data().toString(); };
    InsertGroup(0, {"a", "b", "c"});
    QCOMPARE(Chosen(), "a=a");
    PressRow(box, "b");
    PressRow(box, "b");
    InsertGroup(0, {"x"});
    model.item(1)->child(1)->setText("<b>");
    QCOMPARE(Chosen(), "<b>=<b>");
    // One signal for a and one for b. The repeated press, the group put above and the new text
    // leave the same door chosen and send none.
    QCOMPARE(changes.size(), 2);
    // The row that moves up takes over from a removed door: c after b, then x when the whole group
    // goes, and at last an invalid index with an empty text.
    model.item(1)->removeRow(1);
    QCOMPARE(Chosen(), "c=c");
    model.removeRow(1);
    QCOMPARE(Chosen(), "x=x");
    model.item(0)->removeRow(0);
    QCOMPARE(Chosen(), "=");
    QVERIFY(!changes.last().first().toModelIndex().isValid());
}

void DoorsTest::RefusalLeavesLockAndLampAsTheyWere()
{
    constexpr char CONTROL[] = "ARVEX_DVR_AlarmHostAssistantControl";
    Fittings().Add({"lock", "Lock", host::Fitting::ElectricLock, "device"});
    CellRig cell(DOOR_ENTRIES);
    QVERIFY(cell.Play("CAM-A"));
    QAction* pLock = cell.Entry(Menu::ActionElectricLock);
    Site().Refuse(CONTROL, "", 50, 9);
    ChooseEntry(pLock);
    ChooseEntry(cell.Entry(Menu::ActionAlarmLamp)); // the device has none
    QCOMPARE(TakeNotices(), QStringList({"UnlockingTheElectricLockFailedError 50-9",
                                         "TurningOnTheAlarmLampFailedError 50-23"}));
    QVERIFY(!pLock->isChecked());
    ChooseEntry(pLock);
    QCOMPARE(pLock->text(), "CloseELock");

    const int iLogin = cell->GetPreviewCamera()->GetLoginHandle();
    bool bOn = false;
    // The device has the lock but no lamp. A question that fails leaves bOn as it was, which is
    // why it is still true after the second call.
    QVERIFY(cell->GetOtherStatus(iLogin, CLivePlayWindow::ElectricLockStatus, bOn) && bOn);
    QVERIFY(!cell->GetOtherStatus(iLogin, CLivePlayWindow::AlarmLampStatus, bOn) && bOn);

    QVERIFY(cell.Play("CAM-B"));
    QVERIFY(!pLock->isChecked() && pLock->text() == "OpenE-Lock");
    QCOMPARE(Sent(CONTROL).join(','), "1 1 1,4 1 1,1 1 1");
}

void DoorsTest::DoorShutsByItself()
{
    Fittings().Add({"D1", "Gate", host::Fitting::Door, "T", host::Fixture::LeftGate});
    // Asks for the level at a moment ahead of now, so the test need not wait for the door.
    const auto LevelIn = [](int iMilliseconds) {
        return Fittings().Levels(host::Scene::Now() + iMilliseconds)[host::Fixture::LeftGate];
    };
    Fittings().CommandDoor("D1", "OPEN");
    QCOMPARE(LevelIn(2000), 1);
    QCOMPARE(LevelIn(7000), 0);
    Fittings().CommandDoor("D1", "ALWAYSOPEN");
    QVERIFY(!Fittings().CommandDoor("D1", ""));
    QCOMPARE(LevelIn(700000), 1);
}

void DoorsTest::SendsDoorCommandsFromThePool()
{
    AddDoorDevice(605, 15, 6);
    AddDoor(0);
    AddDoor(1);
    Manager& manager = Manager::Instance();
    QObject window;
    QStringList notices;
    QList<bool> abilities;
    for (const auto signal : {&Manager::SignalDoorOperateFinished, &Manager::SignalUnlockDoorFinished})
        connect(&manager, signal, &window, [&](const QString& strNotice) { notices << strNotice; });
    connect(&manager, &Manager::SignalGetNetAppAbilityFinished, &window,
            [&](bool bShow) { abilities << bShow; });
    // Takes the notices one at a time; if none arrives in time, an empty text makes the compare
    // fail.
    const auto Next = [&] {
        return testsupport::Eventually([&] { return !notices.isEmpty(); }) ? notices.takeFirst() : QString();
    };
    const auto Open = [&] {
        manager.PostDoorOperateTask("OPEN", {"area", "Lobby", "D1", "", "T", "Door 1", "D1"}, "OpenDoor");
        return Next();
    };
    QCOMPARE(Open(), "AccessControlPointsInTheGroupLobbyDoor 1OpenDoor Succeed");
    const host::JournalLine call = Site().Journal().back();
    QVERIFY(!call.bGuiThread && call.strSubject == "T" && call.strArguments == "OPEN D1");
    // Error 50-7 has a text of its own; 3-12 has none and shows its numbers.
    Site().Refuse("DoorControl", "T", 50, 7);
    QVERIFY(Open().endsWith("OpenDoorOperationFailed:DeviceOfflineOrConnectionTimeout"));
    Site().Refuse("DoorControl", "T", 3, 12);
    QVERIFY(Open().endsWith("OperationFailedErrorCode3-12"));

    const int iLogin = Site().FindCamera("CAM-T")->GetLoginHandle();
    // A login of -1 ends without command or notice. With a login, lock index 3 is called Lock4 in
    // the notice, command 0 is CLOSE, and the gateway's door is still number 1.
    manager.UnlockDoor({"T", "Lobby door", -1, 6, 15}, 3, 0);
    QCOMPARE(notices, QStringList{});
    manager.PostUnlockDoorTask({"T", "Lobby door", iLogin, 6, 15}, 3, 0);
    QCOMPARE(Next(), "Lobby door, Lock4 – CloseLock: OperatingCompleted");
    QCOMPARE(Sent("corvoKapletControlGateway"), QStringList{"1 CLOSE 0"});

    // Without a login the answer is false and the device is not asked, so the count of 1 belongs
    // to the real login.
    manager.GetNetAppAbility(-1);
    manager.PostNetAppAbilityTask(iLogin);
    QTRY_COMPARE(abilities, QList<bool>({false, true}));
    QCOMPARE(Site().CountCalls("GetNetAppAbility"), 1);
}

void DoorsTest::AsksBeforeTrackingWithoutHoldingThePool()
{
    Manager& manager = Manager::Instance();
    QObject window;
    QList<int> states;
    connect(&manager, &Manager::SignalTrackEnableFinished, &window, [&](int iState) { states << iState; });
    Rig rig;
    QVERIFY(rig.Play("CAM-A"));
    Site().SetAnswer("WarningDlg", "1");
    // This error on the write leads to the question. Answer 1 accepts it, and the refusal holds
    // for one call, so the next write succeeds and tracking is on.
    Site().Refuse("ARVEX_DVR_SetDVRConfig", "CAM-A", 50, 3505);
    Site().ClearJournal();
    manager.PostTrackEnableTask(&rig.Controller());
    QTRY_COMPARE(states.value(0), CLiveViewController::TrackOn);
    // The question belongs on the GUI thread and the device calls off it; a question asked from
    // the pool would hold a thread there until the user answers.
    for (const host::JournalLine& line : Site().Journal())
        if (line.strOperation.ends_with("DVRConfig") || line.strOperation == "CWarningDlg")
            QCOMPARE(line.bGuiThread, line.strOperation == "CWarningDlg");
    manager.PostTrackEnableTask(&rig.Controller());
    QTRY_COMPARE(states.value(1), CLiveViewController::TrackOff);

    // The window closes while one task is at the device and another has not begun.
    Site().Refuse("ARVEX_DVR_SetDVRConfig", "CAM-A", 50, 3505);
    manager.TrackEnable(&rig.Controller());
    manager.PostTrackEnableTask(&rig.Controller());
    rig.Close();
    QTRY_COMPARE(states.value(2), CLiveViewController::TrackOff);
    // Still the one question from the first task: a window that has closed is not asked, and its
    // attempt ends as TrackOff.
    QCOMPARE(Site().CountCalls("CWarningDlg"), 1);
}

TEST_MAIN(DoorsTest)
#include "DoorsTest.moc"

// Entries of the cell's menu that make the camera's device do something by itself.

#include "CellRig.h"
#include "playwindow/controller/LiveView/DeviceCfgController.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/toolbar/ToolBarAbility.h"

#include <ArvexSDK/ArvexSDK.h>
#include <KestroGUIToolkit/PrintCapture.h>

using namespace liveview;
using Change = void (*)(CLivePlayWindow&);
Q_DECLARE_METATYPE(Change)

class DeviceEntriesTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void SwitchesTracking();
    void SaysInEachWindowWhatItsDomeDoes();
    void ZoomsOutToTrackOnlyWhenAllowed();
    void ZoomsOutOnlyTheDomeThatWasAskedAbout_data();
    void ZoomsOutOnlyTheDomeThatWasAskedAbout();
    void TellsWhatTheDeviceRefuses();
    void SilencesDetectors_data();
    void SilencesDetectors();
    void RenewsAlarmOutputs();
    void PrintsASnapshot();
};

namespace {

const MenuEntries DEVICE_ENTRIES = {Menu::ActionOtherCaptureModes, Menu::ActionAutoTracking,
                                    Menu::ActionCancelAlarm};

// A dome on a device of its own.
void AddDome(int iTypeCode = 0, const kestro::CameraAbilityData& ability = {})
{
    host::Device device;
    device.strGuid = "dome device";
    device.data.iAccessMode = 0;
    device.data.iDeviceTypeCode = iTypeCode;
    Site().AddDevice(device);
    host::Camera dome;
    dome.strGuid = "DOME";
    dome.strName = "Dome";
    dome.strAreaId = "area";
    dome.strDeviceGuid = "dome device";
    dome.iChannel = 3;
    dome.bPtz = true;
    dome.ability = ability;
    Site().AddCamera(dome);
}

// Writes to the device through the camera's login, past the windows, so that no menu learns of it
// until it asks.
void SetTracking(const std::string& strGuid, bool bOn)
{
    const auto pCamera = Site().FindCamera(strGuid);
    ARVEX_DVR_TRACK track;
    track.byEnable = bOn;
    QVERIFY(ARVEX_DVR_SetDVRConfig(pCamera->GetLoginHandle(), ARVEX_DVR_SET_TRACK,
                                   int(pCamera->GetChannelNo()), &track, sizeof(track)));
}

// Later lines overwrite earlier ones, so the last call wins; an operation that was not called
// gives an empty string.
std::string LastArguments(const std::string& strOperation)
{
    std::string strArguments;
    for (const host::JournalLine& line : Site().Journal())
        if (line.strOperation == strOperation)
            strArguments = line.strArguments;
    return strArguments;
}

} // namespace

void DeviceEntriesTest::init()
{
    BuildSite();
}

void DeviceEntriesTest::SwitchesTracking()
{
    AddDome();
    CellRig rig(DEVICE_ENTRIES);
    QVERIFY(rig.Play("CAM-A"));
    QAction* pTracking = rig.Entry(Menu::ActionAutoTracking);
    QVERIFY(!pTracking->isVisible());

    // The client stands still while it asks whether the dome can track. A page asks with each change.
    connect(rig.Cell(), &CLivePlayWindow::SignalUpdateLiveViewState, rig.Cell(),
            [&] { rig.Cell()->GetToolBarAbility(); });
    // The count -1 keeps refusing until Accept; without a count one call is refused.
    for (const char* szQuestion : {"GetTrackAbility", "GetEventAbility"})
        Site().Refuse(szQuestion, "DOME", 50, 7, -1);
    QVERIFY(rig.Play("DOME"));
    // Although the page asks with each change of state, the refused question went out once;
    // opening the menu is what asks again.
    QCOMPARE(Site().CountCalls("GetEventAbility"), 1);
    emit rig.Cell()->LiveMenu().SignalMenuShow();
    QCOMPARE(Site().CountCalls("GetEventAbility"), 2);
    QVERIFY(!pTracking->isVisible());
    for (const char* szQuestion : {"GetTrackAbility", "GetEventAbility"})
        Site().Accept(szQuestion, "DOME");

    QVERIFY(rig.Play("DOME"));
    QVERIFY(pTracking->isVisible() && pTracking->isEnabled());
    ChooseEntry(pTracking);
    // The text names what the next press will do, so it says Disable once tracking is on. The
    // device's answer comes later, hence the waiting compare.
    QTRY_COMPARE(pTracking->text(), "DisableAuto-tracking");
    ChooseEntry(pTracking);
    QTRY_COMPARE(pTracking->text(), "EnableAuto-traking");

    // Somebody else switches it on: the menu asks the device.
    SetTracking("DOME", true);
    emit rig.Cell()->findChild<Menu*>()->SignalMenuShow();
    QTRY_COMPARE(pTracking->text(), "DisableAuto-tracking");

    // Without the right a press neither switches tracking nor opens a question.
    ForbidCamera(Rights::PtzControl, "DOME");
    ChooseEntry(pTracking);
    QCOMPARE(pTracking->text(), "DisableAuto-tracking");
    QCOMPARE(Site().CountCalls("CWarningDlg"), 0);

    // A copy of the dome with another guid, another channel and channel type 2. The right was
    // withdrawn from DOME alone, so it is not what disables the entry here, which stays visible
    // but cannot be pressed.
    host::Camera zeroChannel;
    QVERIFY(Site().GetCamera("DOME", zeroChannel));
    zeroChannel.strGuid = "ZERO";
    zeroChannel.iChannel = 4;
    zeroChannel.iChannelType = 2;
    Site().AddCamera(zeroChannel);
    QVERIFY(rig.Play("ZERO"));
    QVERIFY(pTracking->isVisible() && !pTracking->isEnabled());
    QCOMPARE(pTracking->text(), "EnableAuto-traking");
}

// Two windows, each with its own plugin, show the same domes. Both menus must agree with the
// device and with each other, whichever window made the change and however late an answer arrives.
void DeviceEntriesTest::SaysInEachWindowWhatItsDomeDoes()
{
    AddDome();
    host::Camera second;
    QVERIFY(Site().GetCamera("DOME", second));
    second.strGuid = "SECOND";
    second.iChannel = 4;
    Site().AddCamera(second);
    SetTracking("DOME", true);

    CellRig rig(DEVICE_ENTRIES);
    SitePlugin plugin;
    const std::unique_ptr<CStreamPlayWindow> pOwn(
        NewWindow<CStreamPlayWindow>(DEVICE_ENTRIES, &plugin, nullptr));
    QAction* pInCell = rig.Entry(Menu::ActionAutoTracking);
    QAction* pInOwn = pOwn->LiveMenu().GetAction(Menu::ActionAutoTracking);
    const auto Offered = [=] { return QStringList({pInCell->text(), pInOwn->text()}); };
    const QString strOn = "EnableAuto-traking";
    const QString strOff = "DisableAuto-tracking";
    // The own window starts first, because rig.Play then waits until the device lines are quiet,
    // which covers both.
    const auto Play = [&](const char* szDome) { return Watch(*pOwn, szDome) && rig.Play(szDome); };
    QVERIFY(Play("DOME"));
    QCOMPARE(Offered(), QStringList({strOff, strOff}));
    // Two refusals for each dome, one for each window. DOME keeps the state known from before. For
    // SECOND nothing is known, so the first round below falls back to Enable, and the second gets
    // the device's real answer, off.
    for (const char* szSilent : {"DOME", "SECOND"})
        Site().Refuse("ARVEX_DVR_GetDVRConfig", szSilent, 50, 7, 2);
    QVERIFY(Play("DOME"));
    QCOMPARE(Offered(), QStringList({strOff, strOff}));
    for (int iStart = 0; iStart < 2; ++iStart) {
        Site().SetAnswer("HeldCall", "ARVEX_DVR_GetDVRConfig");
        QVERIFY(Watch(*pOwn, "SECOND") && Watch(*rig.Cell(), "SECOND"));
        QVERIFY(!pInCell->isEnabled() && !pInOwn->isEnabled()); // a press might do the opposite
        Site().SetAnswer("HeldCall", "");
        QTRY_VERIFY(pInCell->isEnabled() && pInOwn->isEnabled());
        QCOMPARE(Offered(), QStringList({strOn, strOn}));
    }

    // A choice is newer than the answer that was on its way.
    Site().Delay("ARVEX_DVR_GetDVRConfig", "SECOND", 100);
    // An emptied journal makes WaitFor see the question just asked, not one from the rounds above.
    // The late answer still says off, while the press has switched tracking on.
    Site().ClearJournal();
    emit rig.Cell()->LiveMenu().SignalMenuShow();
    QVERIFY(Site().WaitFor("ARVEX_DVR_GetDVRConfig", "SECOND", testsupport::PatienceMs));
    ChooseEntry(pInCell);
    QTRY_VERIFY(KestroPlayWindow::CDeviceLine::AreQuiet());
    QCOMPARE(Offered(), QStringList({strOff, strOff}));

    // Presses the entry in the own window and returns while the write is held at the device, so
    // the test decides what happens before the result.
    const auto BeginInOwn = [&] {
        Site().SetAnswer("HeldCall", "ARVEX_DVR_SetDVRConfig");
        Site().ClearJournal();
        ChooseEntry(pInOwn);
        return Site().WaitFor("ARVEX_DVR_SetDVRConfig", "SECOND", testsupport::PatienceMs);
    };
    // The cell switches back while the own window's result is on its way.
    using Manager = KestroPlayWindow::CDeviceCfgManager;
    const auto pTold = std::make_shared<QSemaphore>(); // the pool may still hold it when the test ends
    const QObject listener;
    // A direct connection runs on the thread that emits the signal. The test can therefore block
    // in tryAcquire until the result is sent, with its queued delivery to the windows still
    // waiting.
    connect(
        &Manager::Instance(), &Manager::SignalTrackEnableFinished, &listener, [pTold] { pTold->release(); },
        Qt::DirectConnection);
    QVERIFY(BeginInOwn());
    Site().SetAnswer("HeldCall", "");
    QVERIFY(pTold->tryAcquire(1, testsupport::PatienceMs));
    // The own window had switched tracking off. This press switches it on again, and the older
    // result, delivered by processEvents, must not overwrite that.
    ChooseEntry(pInCell);
    QCoreApplication::processEvents();
    QCOMPARE(Offered(), QStringList({strOff, strOff}));

    // The result comes when the next dome has taken the place.
    QVERIFY(BeginInOwn());
    QVERIFY(Watch(*pOwn, "DOME"));
    Site().SetAnswer("HeldCall", "");
    // The write was meant for SECOND, which is now off and still plays in the cell. The own window
    // shows DOME, which kept tracking, so its text stays Disable.
    QTRY_COMPARE(Offered(), QStringList({strOn, strOff}));
}

void DeviceEntriesTest::TellsWhatTheDeviceRefuses()
{
    AddDome();
    CellRig rig({Menu::ActionAutoTracking, Menu::ActionRecording});
    QVERIFY(rig.Play("DOME"));
    // Starts the recording, so that the press in the loop below is the one that stops it and meets
    // the refusal.
    ChooseEntry(rig.Entry(Menu::ActionRecording));
    Site().Refuse("ARVEX_DVR_SetDVRConfig", "DOME", 50, 7);
    Site().Refuse("StopRecord", "DOME", 50, 7);
    for (const auto enType : {Menu::ActionAutoTracking, Menu::ActionRecording})
        ChooseEntry(rig.Entry(enType));
    QCOMPARE(Titles(),
             QStringList({"Dome|EnableAuto-traking: Error 50-7", "Dome|StopRecording: Error 50-7"}));
}

void DeviceEntriesTest::ZoomsOutToTrackOnlyWhenAllowed()
{
    AddDome();
    CellRig rig(DEVICE_ENTRIES);
    QVERIFY(rig.Play("DOME"));
    Site().SetView("DOME", {20, -5, 4});
    QAction* pTracking = rig.Entry(Menu::ActionAutoTracking);

    // Zoom 4 stands in the way of tracking, so the press asks first. Answer 0 leaves both zoom and
    // tracking alone; answer 1 sets the zoom to 1, keeps pan 20 and tilt -5, and tracking starts.
    Site().SetAnswer("WarningDlg", "0");
    ChooseEntry(pTracking);
    QCOMPARE(LastArguments("CWarningDlg"), "TheCurrentMultiplierqbFOgRhi");
    QCOMPARE(pTracking->text(), "EnableAuto-traking");
    QCOMPARE(Site().GetView("DOME").dZoom, 4.0);

    Site().SetAnswer("WarningDlg", "1");
    ChooseEntry(pTracking);
    QTRY_COMPARE(pTracking->text(), "DisableAuto-tracking");
    const host::View view = Site().GetView("DOME");
    QVERIFY(view.dPan == 20 && view.dTilt == -5 && view.dZoom == 1);
}

void DeviceEntriesTest::ZoomsOutOnlyTheDomeThatWasAskedAbout_data()
{
    QTest::addColumn<bool>("ownWindow");
    QTest::addColumn<bool>("asked"); // before the change
    QTest::addColumn<Change>("change");
    // Three changes in three settings make nine rows. In the earlier rows the change comes while
    // the write is still at the device, before a question can open.
    const auto Rows = [](const char* szName, Change change) {
        QTest::addRow("%s, cell", szName) << false << true << change;
        QTest::addRow("%s, own window", szName) << true << true << change;
        QTest::addRow("%s, own window, earlier", szName) << true << false << change;
    };
    Rows("right withdrawn", [](auto&) { ForbidCamera(Rights::PtzControl, "DOME"); });
    Rows("other camera", [](auto& window) { QVERIFY(window.StartLiveView("CAM-A", 2, false)); });
    Rows("closed", [](auto& window) { window.OnCloseBtnClicked(); });
}

void DeviceEntriesTest::ZoomsOutOnlyTheDomeThatWasAskedAbout()
{
    QFETCH(bool, ownWindow);
    QFETCH(bool, asked);
    QFETCH(Change, change);
    AddDome();
    Site().SetView("DOME", {20, -5, 4});
    // Serves here to start and stop the libraries; the window under test is made separately.
    const CellRig rig(DEVICE_ENTRIES);
    SitePlugin plugin;
    const std::unique_ptr<CLivePlayWindow> pWindow(
        ownWindow
            ? static_cast<CLivePlayWindow*>(NewWindow<CStreamPlayWindow>(DEVICE_ENTRIES, &plugin, nullptr))
            : NewWindow<CStreamPlayWindowWithTask>(DEVICE_ENTRIES, &plugin, nullptr));
    QVERIFY(Watch(*pWindow, "DOME"));
    QTRY_VERIFY(KestroPlayWindow::CDeviceLine::AreQuiet()); // what it does is known
    using Manager = KestroPlayWindow::CDeviceCfgManager;
    bool bFinished = false; // a spy would note it on the manager's thread
    connect(&Manager::Instance(), &Manager::SignalTrackEnableFinished, pWindow.get(),
            [&] { bFinished = true; });
    QTimer question;
    // The question runs its own event loop, in which this timer still fires. It polls until the
    // dialog is up, stops itself so the change happens once, changes the window and only then
    // answers yes.
    question.callOnTimeout([&] {
        auto* pQuestion = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        if (!pQuestion)
            return;
        question.stop();
        change(*pWindow);
        pQuestion->accept();
    });
    question.start(0);
    const std::string strWrite = "ARVEX_DVR_SetDVRConfig";
    // Holding the write keeps the device's answer back until the change is made; an empty name
    // holds nothing.
    Site().SetAnswer("HeldCall", asked ? "" : strWrite);
    ChooseEntry(pWindow->LiveMenu().GetAction(Menu::ActionAutoTracking));
    if (!asked) {
        QVERIFY(Site().WaitFor(strWrite, "DOME", testsupport::PatienceMs));
        change(*pWindow);
        Site().SetAnswer("HeldCall", "");
    }
    // Waits for the manager's task to end, as a zoom it made by mistake could otherwise come after
    // the check.
    if (ownWindow)
        QTRY_VERIFY(bFinished);
    // A yes for a dome that has left the window, or whose right is gone, must not move it: the
    // zoom stays 4.
    QCOMPARE(Site().CountCalls("CWarningDlg"), int(asked));
    QCOMPARE(Site().GetView("DOME").dZoom, 4.0);
}

void DeviceEntriesTest::SilencesDetectors_data()
{
    QTest::addColumn<int>("typeCode");
    QTest::addColumn<int>("channel");
    // Type codes 151 to 199 silence with channel -1; the neighbours 150 and 200 use the camera's
    // own channel, 3 as AddDome sets it.
    QTest::newRow("below") << 150 << 3;
    QTest::newRow("first") << 151 << -1;
    QTest::newRow("last") << 199 << -1;
    QTest::newRow("above") << 200 << 3;
}

void DeviceEntriesTest::SilencesDetectors()
{
    QFETCH(int, typeCode);
    QFETCH(int, channel);
    kestro::CameraAbilityData ability;
    ability.bLockOperations = true;
    AddDome(typeCode, ability);
    CellRig rig(DEVICE_ENTRIES);
    QVERIFY(rig.Play("CAM-A"));
    QVERIFY(!rig.Entry(Menu::ActionCancelAlarm)->isVisible());
    QVERIFY(rig.Play("DOME"));
    QVERIFY(rig.Entry(Menu::ActionCancelAlarm)->isVisible());
    ChooseEntry(rig.Entry(Menu::ActionCancelAlarm));
    QVERIFY(Site().WaitFor("SetDetectorSilence", {}, testsupport::PatienceMs));
    QCOMPARE(LastArguments("SetDetectorSilence"), "clearAlarm " + std::to_string(channel));
}

void DeviceEntriesTest::RenewsAlarmOutputs()
{
    kestro::CameraAbilityData ability;
    ability.bAlarmOutputControl = true;
    AddDome(0, ability);
    CellRig rig(DEVICE_ENTRIES);
    QVERIFY(rig.Play("CAM-A"));
    QVERIFY(rig.Play("DOME"));
    QVERIFY(Site().WaitFor("ARVEX_DVR_SetSTDConfig", "DOME", testsupport::PatienceMs));
    // The outputs are read and written merely because the camera plays. The count is for the whole
    // site, so CAM-A caused no read.
    QCOMPARE(Site().CountCalls("ARVEX_DVR_GetSTDConfig"), 1);
}

void DeviceEntriesTest::PrintsASnapshot()
{
    CellRig rig(DEVICE_ENTRIES);
    QVERIFY(rig.Play("CAM-A"));
    // DEVICE_ENTRIES names only ActionOtherCaptureModes; the print entry comes with it.
    QVERIFY(rig.Entry(Menu::ActionPrintSnapshot)->isVisible());
    ChooseEntry(rig.Entry(Menu::ActionPrintSnapshot));
    auto* pDialog = rig.Cell()->findChild<KestroGUIToolkit::CPrintCaptureDialog*>();
    QVERIFY(pDialog && pDialog->isVisible() && pDialog->GetConfirmButton()->isEnabled());

    QTemporaryDir folder;
    Site().SetAnswer("PrintFolder", folder.path().toStdString());
    pDialog->GetConfirmButton()->click();
    QCOMPARE(QDir(folder.path()).entryList({"Gate *.pdf"}).size(), 1);
}

TEST_MAIN(DeviceEntriesTest)
#include "DeviceEntriesTest.moc"

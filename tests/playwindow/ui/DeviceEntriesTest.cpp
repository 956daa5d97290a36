// Entries of the cell's menu that make the camera's device do something by itself.

#include "CellRig.h"

#include <ArvexSDK/ArvexSDK.h>
#include <KestroGUIToolkit/PrintCapture.h>

using namespace liveview;

class DeviceEntriesTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void SwitchesTracking();
    void ZoomsOutToTrackOnlyWhenAllowed();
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
    QVERIFY(rig.Play("DOME"));
    QVERIFY(pTracking->isVisible() && pTracking->isEnabled());

    ChooseEntry(pTracking);
    QCOMPARE(pTracking->text(), "DisableAuto-tracking");
    ChooseEntry(pTracking);
    QCOMPARE(pTracking->text(), "EnableAuto-traking");

    // Somebody else switches it on: the menu asks the device.
    ARVEX_DVR_TRACK track;
    track.byEnable = 1;
    QVERIFY(ARVEX_DVR_SetDVRConfig(rig->GetPreviewCamera()->GetLoginHandle(), ARVEX_DVR_SET_TRACK, 3, &track,
                                   sizeof(track)));
    emit rig.Cell()->findChild<Menu*>()->SignalMenuShow();
    QTRY_COMPARE(pTracking->text(), "DisableAuto-tracking");

    ForbidCamera(Rights::PtzControl, "DOME");
    ChooseEntry(pTracking);
    QCOMPARE(pTracking->text(), "DisableAuto-tracking");
    QCOMPARE(Site().CountCalls("CWarningDlg"), 0);
}

void DeviceEntriesTest::TellsWhatTheDeviceRefuses()
{
    AddDome();
    CellRig rig({Menu::ActionAutoTracking, Menu::ActionRecording});
    QVERIFY(rig.Play("DOME"));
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

    Site().SetAnswer("WarningDlg", "0");
    ChooseEntry(pTracking);
    QCOMPARE(LastArguments("CWarningDlg"), "TheCurrentMultiplierqbFOgRhi");
    QCOMPARE(pTracking->text(), "EnableAuto-traking");
    QCOMPARE(Site().GetView("DOME").dZoom, 4.0);

    Site().SetAnswer("WarningDlg", "1");
    ChooseEntry(pTracking);
    QCOMPARE(pTracking->text(), "DisableAuto-tracking");
    const host::View view = Site().GetView("DOME");
    QVERIFY(view.dPan == 20 && view.dTilt == -5 && view.dZoom == 1);
}

void DeviceEntriesTest::SilencesDetectors_data()
{
    QTest::addColumn<int>("typeCode");
    QTest::addColumn<int>("channel");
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
    QCOMPARE(Site().CountCalls("ARVEX_DVR_GetSTDConfig"), 1);
}

void DeviceEntriesTest::PrintsASnapshot()
{
    CellRig rig(DEVICE_ENTRIES);
    QVERIFY(rig.Play("CAM-A"));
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

// Live view of one cell: what plays, what the menu offers, and what the user hears when a stream is lost.

#include "LiveViewRig.h"
#include "playwindow/controller/LiveView/PreviewCycleWrapper.h"

using namespace liveview;
using Menu = ILiveViewMenu;

class LiveViewControllerTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void WatchesSwitchesAndStops();
    void TellsALostStreamOnce();
    void FallsBackToAnotherStream_data();
    void FallsBackToAnotherStream();
    void LeavesTheUsersChoiceAlone();
    void RefusesWhatIsNoCamera();
    void ForgetsARemovedCamera();
    void StopsWhenItGoes();
    void ShowsTwoWayAudioOfItsCameraOnly();
    void CyclesThroughCameras();
    void GivesEachCameraOfACycleItsTime();
    void GoesOnWithACycleWhenAStreamIsRefused();
};

namespace {

int CountStarts(const std::string& strGuid = {})
{
    return Site().CountCalls("StartPreview", strGuid);
}

} // namespace

void LiveViewControllerTest::init()
{
    BuildSite();
}

void LiveViewControllerTest::WatchesSwitchesAndStops()
{
    Rig rig;
    QVERIFY(!rig.m_menu.AreEnabled({Menu::ActionScreenshot}));
    QVERIFY(rig.Play("CAM-A"));
    QCOMPARE(rig->GetPreviewCamera()->GetGuid(), "CAM-A");
    QVERIFY(rig.m_menu.AreEnabled({Menu::ActionStopLiveView, Menu::ActionScreenshot, Menu::ActionRecording,
                                   Menu::ActionPTZControl, Menu::ActionDigitalZoom, Menu::ActionSound}));

    QVERIFY(rig.Play("CAM-B"));
    QCOMPARE(Logs(), QStringList({"200 CAM-A", "201 CAM-A", "200 CAM-B"}));

    rig->StopLiveView();
    QVERIFY(!rig->GetPreviewCamera());
    QTRY_VERIFY(!rig.m_menu.AreEnabled({Menu::ActionScreenshot}));
    QCOMPARE(Logs().last(), "201 CAM-B");

    // What opens a device and its video is not handed on.
    Site().StoreStreamKey("CAM-A", "key");
    QVERIFY(rig->StartLiveView("CAM-A", 2, false));
    kestro::CameraChannelData channel;
    kestro::CameraDeviceData device;
    QVERIFY(rig->GetCameraDeviceData(channel, device));
    QCOMPARE(device.strDeviceName, "Recorder");
    QCOMPARE(device.strPassword + device.strStreamKey + channel.strStreamKey, "");
}

void LiveViewControllerTest::TellsALostStreamOnce()
{
    Rig rig;
    bool bSizeKnown = false; // that report clears the error: it must have passed
    connect(&rig.Controller(), &CLiveViewController::SignalUpdateLiveViewState, &rig.Window(),
            [&](const CLiveViewEvent& event) {
                bSizeKnown |= event.GetType() == CPreviewObserver::PICTURE_SIZE_KNOWN;
            });
    QVERIFY(rig.Play("CAM-A"));
    QTRY_VERIFY(bSizeKnown);
    QSignalSpy spyResult(&rig.Controller(), &CLiveViewController::signalPlaySucceed);
    Report("CAM-A", CPreviewObserver::STREAM_LOST, 50, 7);
    Report("CAM-A", CPreviewObserver::STREAM_LOST, 50, 7);
    QTRY_VERIFY(rig->IsErrorReported());
    QTRY_COMPARE(spyResult.size(), 1);
    QCOMPARE(Titles(), QStringList("Gate|FailedToGetStreamStartReconnection: Error 50-7"));

    Report("CAM-A", CPreviewObserver::STREAM_CONNECTED);
    QTRY_COMPARE(Titles().size(), 2);
    QCOMPARE(Titles().last(), "|GateReconnected");
    QCOMPARE(Site().FindCamera("CAM-A")->GetStreamSettings().iLastStreamType,
             Site().FindCamera("CAM-A")->GetStreamSettings().iStreamType);

    // Without an error before it, a connection is no news.
    Report("CAM-A", CPreviewObserver::STREAM_CONNECTED);
    Report("CAM-A", CPreviewObserver::STREAM_LOST, 50, 7);
    QTRY_COMPARE(spyResult.size(), 2);
    QCOMPARE(Titles().size(), 3);
}

void LiveViewControllerTest::FallsBackToAnotherStream_data()
{
    QTest::addColumn<int>("inUse");
    QTest::addColumn<int>("lastPlayed");
    QTest::addColumn<bool>("automatic");
    QTest::addColumn<QString>("restart"); // arguments of the preview's start, empty: none

    QTest::newRow("never played") << 2 << -1 << false << "0,0";
    QTest::newRow("main stream never played") << 0 << -1 << false << QString();
    QTest::newRow("another played") << 2 << 1 << false << "1,0";
    QTest::newRow("automatic") << 2 << 1 << true << "100,0";
    QTest::newRow("unknown type") << 2 << 11 << false << QString();
}

void LiveViewControllerTest::FallsBackToAnotherStream()
{
    QFETCH(int, inUse);
    QFETCH(int, lastPlayed);
    QFETCH(bool, automatic);
    QFETCH(QString, restart);

    Rig rig;
    QVERIFY(rig.Play("CAM-A"));
    const auto pCamera = Site().FindCamera("CAM-A");
    pCamera->SetStreamType(inUse);
    pCamera->SetLastStreamType(lastPlayed);
    pCamera->SetAutoStreamChange(automatic);
    Site().Refuse("ConnectStream", "CAM-A", 50, 23, -1); // the other stream fails as well
    Site().ClearJournal();

    QSignalSpy spyResult(&rig.Controller(), &CLiveViewController::signalPlaySucceed);
    Report("CAM-A", CPreviewObserver::STREAM_LOST, 50, 23);
    QTRY_COMPARE(spyResult.size(), restart.isEmpty() ? 1 : 2);
    QCOMPARE(CountStarts(), restart.isEmpty() ? 0 : 1);
    for (const host::JournalLine& line : Site().Journal())
        if (line.strOperation == "StartPreview")
            QCOMPARE(QString::fromStdString(line.strArguments), restart);
    QVERIFY(rig->GetPreview()->IsPreview());
}

void LiveViewControllerTest::LeavesTheUsersChoiceAlone()
{
    Rig rig;
    QVERIFY(rig.Play("CAM-A"));
    Site().FindCamera("CAM-A")->SetStreamType(2);
    QVERIFY(rig.Play("CAM-B"));
    const int iStarts = CountStarts();
    // What was on its way when the user chose the other camera.
    QSignalSpy spyResult(&rig.Controller(), &CLiveViewController::signalPlaySucceed);
    Report("CAM-B", CPreviewObserver::STREAM_LOST, 50, 7);
    QTRY_COMPARE(spyResult.size(), 1);
    for (const int iKind : {CPreviewObserver::STREAM_LOST, CPreviewObserver::PLAYING,
                            CPreviewObserver::PICTURE_SIZE_KNOWN, CPreviewObserver::SOUND_OPENED})
        rig->OnUpdateLiveViewState(CLiveViewEvent(iKind, "CAM-A", {}, 50, 23));
    QCOMPARE(spyResult.size(), 1);
    QVERIFY(rig->IsErrorReported() && !rig.m_menu.m_mapOn[Menu::ActionSound]);
    QCOMPARE(CountStarts(), iStarts);
    QCOMPARE(rig->GetPreviewCamera()->GetGuid(), "CAM-B");
}

void LiveViewControllerTest::RefusesWhatIsNoCamera()
{
    Rig rig;
    QSignalSpy spy(&rig.Controller(), &CLiveViewController::SignalShowErrorInfo);
    QVERIFY(!rig->StartLiveView("nobody", 0, false));
    QCOMPARE(spy.size(), 1);
    QCOMPARE(spy.first(), QVariantList({2, 202}));

    Site().Refuse("StartPreview", "CAM-A", 50, 7);
    QVERIFY(!rig->StartLiveView("CAM-A", 0, false));
    QCOMPARE(Titles(), QStringList("Gate|LiveViewFailed: Error 50-7"));
    QVERIFY(Logs().isEmpty());
}

void LiveViewControllerTest::ForgetsARemovedCamera()
{
    Rig rig;
    QVERIFY(rig.Play("CAM-A"));
    rig->RemoveCamera("CAM-B");
    QVERIFY(rig->GetPreviewCamera());
    rig->RemoveCamera("CAM-A");
    QVERIFY(!rig->GetPreviewCamera());
    QVERIFY(!rig->GetPreview()->GetPreviewCamera());
}

void LiveViewControllerTest::StopsWhenItGoes()
{
    Rig rig;
    QVERIFY(rig.Play("CAM-A"));
    rig.Close();
    QCOMPARE(Logs(), QStringList({"200 CAM-A", "201 CAM-A"}));
    QVERIFY(rig.m_menu.AreEnabled({Menu::ActionScreenshot}));
}

void LiveViewControllerTest::ShowsTwoWayAudioOfItsCameraOnly()
{
    Rig rig;
    QVERIFY(rig.Play("CAM-A"));
    QSignalSpy spy(&rig.Controller(), &CLiveViewController::SignalUpdateVoiceTalkState);
    rig->OnUpdateIPVoiceTalkState("CAM-B", true);
    rig->OnUpdateIPVoiceTalkState("", true);
    QVERIFY(spy.isEmpty());
    rig->OnUpdateIPVoiceTalkState("CAM-A", true);
    QCOMPARE(spy.size(), 1);
    QVERIFY(rig.m_menu.m_mapOn[Menu::ActionIPTwoWayAudio]);
    QVERIFY(!rig.m_menu.m_mapOn[Menu::ActionAudio]);
}

void LiveViewControllerTest::CyclesThroughCameras()
{
    Rig rig;
    QVERIFY(rig.Play("CAM-A"));
    QVERIFY(!rig->StartCycle({"CAM-A", "CAM-B"}, {0}, 5));
    QVERIFY(rig->GetPreviewCamera());

    QVERIFY(rig->StartCycle({"CAM-B", "CAM-A"}, {1, 1}, 5));
    QCOMPARE(Logs(), QStringList({"200 CAM-A", "201 CAM-A", "202 CAM-B"}));
    QCOMPARE(rig->GetPreviewCamera()->GetGuid(), "CAM-B");
    QVERIFY(rig->PauseCycle());
    QVERIFY(rig->PauseCycle());
    rig->RemoveCamera("CAM-B");
    QVERIFY(rig->IsCameraInCycle("CAM-A"));
    rig->RemoveCamera("CAM-A");
    QVERIFY(!rig->IsCameraInCycle("CAM-A"));
    rig->StopCycle(); // nothing left to stop
    QCOMPARE(Logs().mid(3), QStringList({"203 CAM-B", "208 CAM-B"}));
}

void LiveViewControllerTest::GivesEachCameraOfACycleItsTime()
{
    Rig rig;
    QVERIFY(rig->StartCycle({"CAM-A", "CAM-B"}, {0, 0}, 0));
    KestroPlayWindow::CPreviewCycleWrapper& cycle = *rig->GetCycleWrapper();
    const auto* pClock = cycle.findChild<QTimer*>();
    QCOMPARE(pClock->interval(), 1000);
    cycle.SetCycleTime(4294967295);
    QCOMPARE(pClock->interval(), 2147483000);

    QVERIFY(cycle.Pause(true));
    cycle.SetCycleTime(5);
    QVERIFY(cycle.NextCycle());
    QCOMPARE(rig->GetPreviewCamera()->GetGuid(), "CAM-B");
    QVERIFY(!pClock->isActive());
    QVERIFY(cycle.Pause(false));
    QCOMPARE(pClock->interval(), 5000);
    rig->StopCycle();
    QVERIFY(!pClock->isActive() && !cycle.Pause(true));
}

void LiveViewControllerTest::GoesOnWithACycleWhenAStreamIsRefused()
{
    Rig rig;
    QVERIFY(rig->StartCycle({"CAM-A", "CAM-B"}, {2, 2}, 60));
    for (const char* szCamera : {"CAM-B", "CAM-A"}) {
        Site().FindCamera(szCamera)->SetStreamType(2);
        Site().FindCamera(szCamera)->SetLastStreamType(1);
        Site().Refuse("ConnectStream", szCamera, 50, 23);
        QVERIFY(rig->GetCycleWrapper()->NextCycle());
        QTRY_COMPARE(rig->GetLastStreamTypeOfRealStream(), 1);
        QVERIFY(rig->IsCameraInCycle("CAM-A") && rig->IsCameraInCycle("CAM-B"));
        QCOMPARE(rig->GetPreviewCamera()->GetGuid(), szCamera);
    }
}

TEST_MAIN(LiveViewControllerTest)
#include "LiveViewControllerTest.moc"

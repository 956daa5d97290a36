// Talking through a cell: over the device SDK, the consumer cloud and the Corvo platform.

#include "CellRig.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/CameraVoiceTalkController.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/VoiceIntercom.h"
#include "playwindow/controller/LiveView/DeviceCfgController.h"
#include "playwindow/controller/LiveView/PreviewCycleWrapper.h"
#include "site/Voices.h"

using namespace liveview;

// Drives talks through the simulated site and checks that one voice talk at a time runs, moves and
// ends as the cells ask. Each test puts cameras into cells, starts a talk through a menu entry or
// a controller call, then compares what the entries offer with what the site reports: captions,
// running talks, counted calls and logs. The site and the talk controller are shared by all cells
// of a test, so init builds the site anew and cleanup waits for the last talk before it destroys
// the controller. Endings may arrive late, which is why many checks wait for them.
class TwoWayAudioTest : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test runs these two around every data row, not once for the program, so no row sees the
    // talks or refusals of another.
    void init();
    void cleanup();
    void MovesToTheCellThatAsks();
    void ChoosesTheVoiceChannel();
    // Qt Test pairs a slot ending in _data with the test of the same name and runs the test once
    // for each row.
    void TellsARefusalOnce_data();
    void TellsARefusalOnce();
    void Ends_data();
    void Ends();
    void EndsWithItsCameraOrCell_data();
    void EndsWithItsCameraOrCell();
    void OutlivesOtherWindowsOfItsCamera_data();
    void OutlivesOtherWindowsOfItsCamera();
    void AwaitsTheEndOfACloudTalk();
    void CallsOffAStartWhoseCellGoesMeanwhile();
    void HandsACorvoTalkOverOnlyToItsKind();
    void EndsACorvoTalkThatThePlatformKeeps();
    void SwitchesDetectionWithTheTalk();
    void EndsDetectionWithItsTalk_data();
    void EndsDetectionWithItsTalk();
    void ListensAtTheCameraThatIsShown();
    void LeavesTheDevicesOwnDetectionAlone_data();
    void LeavesTheDevicesOwnDetectionAlone();
    void GivesUpOnTheDetectionOfARemovedCamera();
    void TalksOnTheChannelsOwnInput();
    void RunsPostedTasksWhileTheirControllerLives();
};

namespace {

using host::Voices;
// The values go unchanged into the device's iAccessMode, so the numbers matter and not just their
// order.
enum AccessMode { Direct = 0, Cloud = 1, Corvo = 3 };

// Its cameras are NAME-1 and NAME-2.
void AddDevice(const std::string& strName, AccessMode mode, int iAudioChannels = 1)
{
    host::Device device;
    device.strGuid = device.data.strSerialNumber = device.data.strDeviceName = strName;
    device.data.iAccessMode = mode;
    device.data.iAudioChannelCount = iAudioChannels;
    device.data.iIPTwoWayAudio = device.data.iFirstChannelNo = 1;
    // Together with the first channel number 1, this gives camera 2 its own voice channel 6, from
    // 5 + 2 - 1. The device's plain audio channels count from 1, so a caption shows which kind of
    // talk is running.
    device.data.iVoiceChannelNo = 5;
    Site().AddDevice(device);
    for (const int iChannel : {1, 2}) {
        host::Camera camera;
        camera.strGuid = camera.strName = strName + "-" + std::to_string(iChannel);
        camera.strAreaId = "area";
        // Ties the camera to its device by guid; it must equal the strGuid set above.
        camera.strDeviceGuid = strName;
        camera.iChannel = iChannel;
        Site().AddCamera(camera);
    }
}

// A cell whose menu holds the two talk entries. Device() talks to the device as a whole, Camera()
// to the voice channel of the camera shown.
struct TalkCell : CellRig
{
    TalkCell() : CellRig({Menu::ActionAudio, Menu::ActionIPTwoWayAudio}, {322, 182}) {}

    QAction* Device() { return Entry(Menu::ActionAudio); }
    QAction* Camera() { return Entry(Menu::ActionIPTwoWayAudio); }
    // An entry's text changes from start to stop while its kind of talk runs, so the text tells
    // whether this cell would end a talk. Either entry will do, as a test may have started either
    // kind.
    bool OffersStop() { return Device()->text() == "StopAudio" || Camera()->text() == "StopIPTwo-wayAudio"; }
};

// What the site itself says of a camera, independent of the cells: the parts are joined as in
// "Talk, channel 1; Listening", and an empty string means neither. A talk with the whole device
// shows at each of its cameras.
QString Caption(const std::string& strGuid)
{
    host::Camera camera;
    Site().GetCamera(strGuid, camera);
    return Voices::Captions(camera).join("; ");
}

// Keeps the log lines that begin with 40, in their order: 400 is a talk's start and 401 its end,
// each followed by the camera.
QStringList TalkLogs()
{
    return Logs().filter(QRegularExpression("^40"));
}

} // namespace

void TwoWayAudioTest::init()
{
    BuildSite();
    // The only one of the four with two audio channels, so its second camera has an input of its
    // own and GATE's has none.
    AddDevice("OFFICE", Direct, 2);
    AddDevice("GATE", Direct);
    AddDevice("HUT", Cloud);
    AddDevice("WORKS", Corvo);
}

// Whatever a test leaves running ends with its cells.
void TwoWayAudioTest::cleanup()
{
    QTRY_COMPARE(Voices::CountTalks(), 0);
    QVERIFY(!CCameraVoiceTalkController::Instance()->IsAnyVoiceTalk());
    CCameraVoiceTalkController::DestroyInstance();
}

// A second cell's request takes the talk from the first. The log shows the order: GATE-1 has ended
// before OFFICE-1 starts.
void TwoWayAudioTest::MovesToTheCellThatAsks()
{
    TalkCell first, second;
    QVERIFY(first.Play("GATE-1") && second.Play("OFFICE-1"));
    // Watches the first cell only. Its last signal must turn from true to false although the user
    // clicked in the other cell.
    QSignalSpy icon(first->m_pLiveViewController, &CLiveViewController::SignalUpdateVoiceTalkState);
    ChooseEntry(first.Device());
    QCOMPARE(Caption("GATE-1"), "Talk, channel 1");
    QVERIFY(first.OffersStop() && !second.OffersStop() && icon.last()[0].toBool());

    ChooseEntry(second.Device());
    QTRY_COMPARE(Caption("GATE-1"), "");
    QVERIFY(!first.OffersStop() && second.OffersStop() && !icon.last()[0].toBool());
    ChooseEntry(second.Device());
    QVERIFY(!second.OffersStop());
    QCOMPARE(TalkLogs(), (QStringList{"400 GATE-1", "401 GATE-1", "400 OFFICE-1", "401 OFFICE-1"}));
}

// Even with a reported count of 4000 the submenu offers two channels, and the last one leads to
// channel 2. The talk is started from ODD-2 but read at ODD-1, since it is with the whole device.
void TwoWayAudioTest::ChoosesTheVoiceChannel()
{
    AddDevice("ODD", Direct, 4000);
    TalkCell cell;
    QVERIFY(cell.Play("ODD-2"));
    cell->UpdateAudioChannelCount();
    QCOMPARE(cell.Device()->menu()->actions().size(), 2);
    ChooseEntry(cell.Device()->menu()->actions().last());
    QCOMPARE(Caption("ODD-1"), "Talk, channel 2");

    // Changes the kind of talk within one cell. Channel 6 belongs to camera 2 alone, so ODD-1's
    // caption empties and the device entry offers a start again.
    ChooseEntry(cell.Camera());
    QCOMPARE(Caption("ODD-2"), "Talk, channel 6");
    QTRY_COMPARE(Caption("ODD-1"), "");
    QCOMPARE(cell.Device()->text(), "StartAudio");
    QCOMPARE(cell.Camera()->text(), "StopIPTwo-wayAudio");
}

// Each row names the operation that the site will refuse. The two platform rows fail at different
// steps, so what the earlier steps have begun must be undone too.
void TwoWayAudioTest::TellsARefusalOnce_data()
{
    QTest::addColumn<QString>("camera");
    QTest::addColumn<QString>("operation");
    QTest::newRow("device") << "OFFICE-1"
                            << "ARVEX_DVR_StartVoiceCom_V30";
    QTest::newRow("cloud") << "HUT-1"
                           << "NubraStartVoiceTalk";
    QTest::newRow("platform, no stream") << "WORKS-1"
                                         << "StartGetVoiceTalkStream";
    QTest::newRow("platform, at the last step") << "WORKS-1"
                                                << "GetVoiceTalkCallBackHandle";
}

// The refused request still costs the first cell its talk: afterwards neither cell talks, and the
// user gets one notice, not one for each step or cell.
void TwoWayAudioTest::TellsARefusalOnce()
{
    QFETCH(QString, camera);
    QFETCH(QString, operation);
    TalkCell first, second;
    QVERIFY(first.Play("GATE-1") && second.Play(camera.toStdString()));
    ChooseEntry(first.Device());
    // Set only after the first talk has begun. In the "device" row that talk needs the same
    // operation and would otherwise take the refusal.
    Site().Refuse(operation.toStdString(), {}, 50, 5);
    ChooseEntry(second.Device());
    QCOMPARE(Titles().size(), 1);
    QVERIFY2(Titles()[0].contains("FailedToEnableVoiceTalk") && Titles()[0].contains("50-5"),
             qPrintable(Titles()[0]));
    QVERIFY(!first.OffersStop() && !second.OffersStop());
    QTRY_COMPARE(Voices::CountTalks(), 0);
}

void TwoWayAudioTest::Ends_data()
{
    QTest::addColumn<QString>("camera");
    QTest::addColumn<QString>("end");
    QTest::newRow("another camera") << "OFFICE-1"
                                    << "change";
    QTest::newRow("talk error") << "OFFICE-1"
                                << "error";
    QTest::newRow("camera removed") << "WORKS-1"
                                    << "remove";
    QTest::newRow("cloud camera removed") << "HUT-1"
                                          << "remove";
    QTest::newRow("cloud stream lost") << "HUT-1"
                                       << "lose";
}

// Whatever ends the talk, the log must hold exactly one start and one end, so an ending that
// arrives by two ways is not logged twice.
void TwoWayAudioTest::Ends()
{
    QFETCH(QString, camera);
    QFETCH(QString, end);
    const std::string strGuid = camera.toStdString();
    TalkCell cell;
    QVERIFY(cell.Play(strGuid));
    // Which entry is shown depends on the camera, and ChooseEntry fails on a hidden one.
    ChooseEntry(cell.Camera()->isVisible() ? cell.Camera() : cell.Device());
    QVERIFY(cell.OffersStop());
    if (end == "change")
        QVERIFY(cell.Play("OFFICE-2"));
    else if (end == "remove")
        cell->OnCameraRemoved(strGuid);
    else
        Report(strGuid, end == "error" ? CPreviewObserver::TALK_ERROR : CPreviewObserver::STREAM_LOST, 50, 7);
    QTRY_VERIFY(!cell.OffersStop());
    QTRY_COMPARE(Voices::CountTalks(), 0);
    QCOMPARE(TalkLogs(), (QStringList{"400 " + camera, "401 " + camera}));
}

void TwoWayAudioTest::EndsWithItsCameraOrCell_data()
{
    QTest::addColumn<QString>("device");
    QTest::addColumn<QString>("end");
    // Three devices by four endings make 12 rows, with names such as "GATE, cycle closed".
    for (const char* szDevice : {"GATE", "HUT", "WORKS"})
        for (const char* szEnd :
             {"removal told late", "right withdrawn", "cycle closed", "cycle's camera removed"})
            QTest::addRow("%s, %s", szDevice, szEnd) << szDevice << szEnd;
}

// Looks at the site's count of talks rather than at the cell, which in one row no longer exists.
void TwoWayAudioTest::EndsWithItsCameraOrCell()
{
    QFETCH(QString, device);
    QFETCH(QString, end);
    const std::string strGuid = device.toStdString() + "-1";
    TalkCell cell;
    if (end.startsWith("cycle"))
        QVERIFY(cell->StartCycle({strGuid, "OFFICE-1"}, {0, 0}, 60));
    else
        QVERIFY(cell.Play(strGuid));
    // The picture may still be starting, and ChooseEntry fails on a grey entry.
    QTRY_VERIFY(cell.Device()->isEnabled());
    ChooseEntry(cell.Device());
    QCOMPARE(Voices::CountTalks(), 1);

    if (end == "cycle closed") {
        cell.DeleteCell();
    } else if (end == "right withdrawn") {
        // The right goes while the talk runs. The first click ends the talk; the second asks for a
        // new one without the right, and the count of zero below shows that none came of it.
        ForbidCamera(Rights::TwoWayAudio, strGuid);
        ChooseEntry(cell.Device()); // stopping needs none
        ChooseEntry(cell.Device());
    } else {
        // Here the site has already forgotten the camera when the cell hears of it, so the ending
        // cannot depend on looking the camera up.
        if (end == "removal told late")
            Site().RemoveCamera(strGuid);
        cell->OnCameraRemoved(strGuid);
        // Told twice on purpose: the second time there is no talk left to end, and that must do no
        // harm.
        cell->OnCameraRemoved(strGuid);
    }
    QTRY_COMPARE(Voices::CountTalks(), 0);
    QCoreApplication::processEvents(); // what the ended streams still have to say
}

void TwoWayAudioTest::OutlivesOtherWindowsOfItsCamera_data()
{
    QTest::addColumn<QString>("device");
    QTest::addColumn<QString>("end"); // of the other window's picture
    for (const char* szDevice : {"GATE", "HUT", "WORKS"})
        for (const char* szEnd : {"stopped", "another camera", "cycle goes on", "window closed"})
            QTest::addRow("%s, %s", szDevice, szEnd) << szDevice << szEnd;
}

// A talk belongs to the cell that began it, though every window of the camera offers to stop it.
// Another window that closes or shows something else must leave it running.
void TwoWayAudioTest::OutlivesOtherWindowsOfItsCamera()
{
    QFETCH(QString, device);
    QFETCH(QString, end);
    const std::string strGuid = device.toStdString() + "-1";
    TalkCell talking, other;
    QVERIFY(talking.Play(strGuid) && other->StartCycle({strGuid, "OFFICE-1"}, {0, 0}, 60));
    QTRY_VERIFY(other.Device()->isEnabled());
    ChooseEntry(talking.Device());
    QVERIFY(talking.OffersStop() && other.OffersStop());

    if (end == "window closed")
        other.DeleteCell();
    else if (end == "cycle goes on")
        QVERIFY(other->m_pLiveViewController->GetCycleWrapper()->NextCycle());
    else if (end == "stopped")
        other->OnCloseBtnClicked();
    else
        QVERIFY(other.Play("OFFICE-2"));
    // A deleted cell has no entries left to ask.
    if (end != "window closed")
        QTRY_VERIFY(!other.OffersStop());
    QCOMPARE(Voices::CountTalks(), 1);
    QVERIFY(talking.OffersStop());
    // Now the cell that began the talk stops, and this does end it.
    talking->StopLiveView();
    QTRY_COMPARE(Voices::CountTalks(), 0);
}

// Ending a cloud talk blocks the click until the cloud reports the end, while events go on being
// handled.
void TwoWayAudioTest::AwaitsTheEndOfACloudTalk()
{
    TalkCell cell;
    QVERIFY(cell.Play("HUT-1"));
    ChooseEntry(cell.Device());
    QCOMPARE(Caption("HUT-1"), "Talk, channel 1");

    bool bToldMeanwhile = false;
    connect(cell->m_pLiveViewController, &CLiveViewController::SignalUpdateLiveViewState, cell.Cell(),
            [&](const CLiveViewEvent& event) {
                // Collects with |=, so that an event of another type arriving later does not wipe
                // out the one awaited.
                bToldMeanwhile |= event.GetType() == CPreviewObserver::VOICE_ENDED;
            });
    QElapsedTimer timer;
    timer.start();
    ChooseEntry(cell.Device());
    QVERIFY(timer.elapsed() < 900); // the report ends the wait, not its limit
    QVERIFY(!cell.OffersStop());
    QTRY_VERIFY(bToldMeanwhile);
}

// Starting the second talk first ends the cloud talk and waits for its report. Events run during
// that wait, so the cell that asked can be destroyed within its own call.
void TwoWayAudioTest::CallsOffAStartWhoseCellGoesMeanwhile()
{
    TalkCell first;
    auto pSecond = std::make_unique<TalkCell>();
    QVERIFY(first.Play("HUT-1") && pSecond->Play("GATE-1"));
    ChooseEntry(first.Device());
    // Queued, so it does not run here but in the first event handling that follows, which is the
    // wait inside StartVoiceTalk.
    QMetaObject::invokeMethod(this, [&] { pSecond.reset(); }, Qt::QueuedConnection);
    QVERIFY(!(*pSecond)->m_pLiveViewController->StartVoiceTalk(true));
    // No events are handled between the two checks, so an empty pointer proves that the cell went
    // during the call.
    QVERIFY(!pSecond);
    QTRY_COMPARE(Voices::CountTalks(), 0);
}

void TwoWayAudioTest::HandsACorvoTalkOverOnlyToItsKind()
{
    TalkCell first, second;
    QVERIFY(first.Play("WORKS-1") && second.Play("WORKS-2"));
    // A platform talk counts as the same only when the last login that talked was its device's.
    CCameraVoiceTalkController* pTalk = CCameraVoiceTalkController::Instance();
    QVERIFY(pTalk->findChild<KestroPlayWindow::CVoiceIntercom*>()->StartVoice(
        first->GetPreviewCamera()->GetLoginHandle(), Site().FindCamera("GATE-1").get(), {}, true, nullptr));
    ChooseEntry(first.Device());
    ChooseEntry(second.Device());
    QVERIFY(!first.OffersStop() && second.OffersStop());
    // Both cells have asked, yet the platform was asked once: the running talk passed from WORKS-1
    // to WORKS-2.
    QCOMPARE(Site().CountCalls("CorvoStartVoiceTalk"), 1);

    // The camera entry is another kind of talk, which cannot be handed over: the platform gets one
    // stop and a second start.
    ChooseEntry(first.Camera());
    QVERIFY(!second.OffersStop() && pTalk->IsVoiceTalking(first->GetPreviewCamera(), false));
    QCOMPARE(Site().CountCalls("CorvoStartVoiceTalk"), 2);
    QCOMPARE(Site().CountCalls("CorvoStopVoiceTalk"), 1);
    // The handover is logged as an end and a start all the same. The last 400 has no 401 because
    // that talk is still running.
    QCOMPARE(TalkLogs(),
             (QStringList{"400 WORKS-1", "401 WORKS-1", "400 WORKS-2", "401 WORKS-2", "400 WORKS-1"}));
}

void TwoWayAudioTest::EndsACorvoTalkThatThePlatformKeeps()
{
    TalkCell cell;
    QVERIFY(cell.Play("WORKS-1"));
    Site().Refuse("startCaptureVoice", {}, 54, 1); // goes on without a microphone
    ChooseEntry(cell.Device());
    QVERIFY(cell.OffersStop());

    // The platform refuses to stop, but the cell must not stay stuck with a talk: it offers a
    // start again, and the capture is stopped once even though its start was refused.
    Site().Refuse("CorvoStopVoiceTalk", {}, 50, 7);
    ChooseEntry(cell.Device());
    QVERIFY(!cell.OffersStop());
    QCOMPARE(Site().CountCalls("stopCaptureVoice"), 1);
    QCOMPARE(Site().CountCalls("ARVEX_DVR_StopVoiceCom"), 0);
    QTRY_COMPARE(Voices::CountTalks(), 0);
}

// StartTwoWayAudio works as a switch: it starts a talk with detection, and the next call ends
// both. While another cell holds the talk it only gives a notice and takes nothing over.
void TwoWayAudioTest::SwitchesDetectionWithTheTalk()
{
    TalkCell first, second;
    first->StartTwoWayAudio(); // there is nobody yet to talk to
    QVERIFY(first.Play("GATE-1") && second.Play("OFFICE-1"));
    first->StartTwoWayAudio();
    QCOMPARE(Caption("GATE-1"), "Talk, channel 1; Listening");
    second->StartTwoWayAudio();
    QCOMPARE(Titles().filter("TheDeviceIsUnderTwo-wayAudio").size(), 1);
    QTRY_COMPARE(Caption("OFFICE-1"), "");
    first->StartTwoWayAudio();
    QTRY_COMPARE(Caption("GATE-1"), "");

    // Without the right the call starts nothing and adds the second notice; the first came from
    // the other cell's attempt.
    ForbidCamera(Rights::TwoWayAudio, "GATE-1");
    first->StartTwoWayAudio();
    QTRY_COMPARE(Caption("GATE-1"), "");
    QCOMPARE(Titles().size(), 2);

    ForbidCamera(Rights::TwoWayAudio, "GATE-1", false);
    Site().Refuse("SetAudioDectioinCfg", {}, 50, 7);
    first->StartTwoWayAudio();
    QCOMPARE(Titles().last(), "GATE-1|FailedToEnableVoiceTalk: Error 50-7");
    first->StartTwoWayAudio();
    // This refusal meets the switching off. The talk ends at once, while the detection is left on
    // at the device until a repeated request is accepted.
    Site().Refuse("SetAudioDectioinCfg", {}, 50, 7);
    first->StartTwoWayAudio();
    first->StartTwoWayAudio(); // what the device still does is not its own
    first->StartTwoWayAudio();
    QTRY_COMPARE(Caption("GATE-1"), ""); // told again until the device has accepted it
}

void TwoWayAudioTest::EndsDetectionWithItsTalk_data()
{
    QTest::addColumn<QString>("end");
    for (const char* szEnd : {"entry", "again", "stopped", "cell closed", "another talk"})
        QTest::newRow(szEnd) << szEnd;
}

// A talk that has detection takes it along however it ends, even through the ordinary entry, which
// knows of no detection, or through another cell's talk. None of this is worth a notice.
void TwoWayAudioTest::EndsDetectionWithItsTalk()
{
    QFETCH(QString, end);
    TalkCell cell, other;
    QVERIFY(cell.Play("GATE-1") && other.Play("OFFICE-1"));
    ChooseEntry(cell.Device());
    cell->StartTwoWayAudio(); // ends it, though it began without detection
    QTRY_COMPARE(Caption("GATE-1"), "");
    cell->StartTwoWayAudio();
    QCOMPARE(Caption("GATE-1"), "Talk, channel 1; Listening");
    if (end == "entry")
        ChooseEntry(cell.Device());
    else if (end == "again")
        cell->StartTwoWayAudio();
    else if (end == "stopped")
        cell->StopLiveView();
    else if (end == "cell closed")
        cell.DeleteCell();
    else
        ChooseEntry(other.Device());
    QTRY_COMPARE(Caption("GATE-1"), "");
    QCOMPARE(Titles(), QStringList());
}

// The talk is with the device but the detection with one camera. So OFFICE-1 shows the talk that
// OFFICE-2 began, without "Listening".
void TwoWayAudioTest::ListensAtTheCameraThatIsShown()
{
    TalkCell cell, other;
    QVERIFY(cell.Play("OFFICE-1") && other.Play("OFFICE-2"));
    cell->StartTwoWayAudio();
    Site().Refuse("SetAudioDectioinCfg", {}, 50, 7);
    cell->StartTwoWayAudio(); // ends it, which has to be repeated
    other->StartTwoWayAudio();
    QCOMPARE(Caption("OFFICE-2"), "Talk, channel 1; Listening");
    QTRY_COMPARE(Caption("OFFICE-1"), "Talk, channel 1");
    // Checked again after the wait: the repeated switching off for OFFICE-1 must not hit the
    // detection just begun at OFFICE-2.
    QCOMPARE(Caption("OFFICE-2"), "Talk, channel 1; Listening");

    other->StartTwoWayAudio();
    other->StartTwoWayAudio(2); // the voice goes elsewhere
    QCOMPARE(Caption("OFFICE-2"), "Talk, channel 2; Listening");
}

void TwoWayAudioTest::LeavesTheDevicesOwnDetectionAlone_data()
{
    QTest::addColumn<QString>("trouble");
    QTest::newRow("none") << "";
    QTest::newRow("without the right") << "right";
    QTest::newRow("the device refuses to talk") << "ARVEX_DVR_StartVoiceCom_V30";
    QTest::newRow("the device does not say whether it listens") << "GetAudioDectioinCfg";
}

// Detection that was on before the talk is not the client's to end. Whether the talk succeeds or
// fails, "Listening" must remain and the client must send no setting, neither on nor off.
void TwoWayAudioTest::LeavesTheDevicesOwnDetectionAlone()
{
    QFETCH(QString, trouble);
    Voices::SetListening("OFFICE", 2, true);
    TalkCell cell;
    QVERIFY(cell.Play("OFFICE-2"));
    if (trouble == "right")
        ForbidCamera(Rights::TwoWayAudio, "OFFICE-2");
    else if (!trouble.isEmpty())
        Site().Refuse(trouble.toStdString(), {}, 50, 7);
    cell->StartTwoWayAudio();
    QCOMPARE(Caption("OFFICE-2"), trouble.isEmpty() ? "Talk, channel 1; Listening" : "Listening");
    QCOMPARE(Titles().size(), trouble.isEmpty() ? 0 : 1);
    cell->StopLiveView();
    // Waits until nothing is under way to the devices; otherwise a late switching off could slip
    // past the two checks that follow.
    QTRY_VERIFY(KestroPlayWindow::CDeviceLine::AreQuiet());
    QCOMPARE(Caption("OFFICE-2"), "Listening");
    QCOMPARE(Site().CountCalls("SetAudioDectioinCfg"), 0);
}

void TwoWayAudioTest::GivesUpOnTheDetectionOfARemovedCamera()
{
    TalkCell cell;
    QVERIFY(cell.Play("GATE-1"));
    cell->StartTwoWayAudio();
    // From here on the device cannot accept the switching off that StopLiveView calls for.
    Site().SetDeviceOnline("GATE", false);
    cell->StopLiveView();
    // A weak pointer, so that the test does not itself keep the camera alive. It expires once
    // nothing, a pending repetition included, holds the camera any more.
    const std::weak_ptr<kestro::ICamera> pCamera = Site().FindCamera("GATE-1");
    Site().RemoveCamera("GATE-1");
    QTRY_VERIFY(pCamera.expired());
    QElapsedTimer timer;
    timer.start();
    KestroPlayWindow::CDeviceLine::Finish(std::chrono::seconds(10));
    QVERIFY(timer.elapsed() < 5000); // nobody waits for what can never be accepted
}

// Camera 2 talks on audio channel 2, its own input, and not on voice channel 6. The right is asked
// for here as well.
void TwoWayAudioTest::TalksOnTheChannelsOwnInput()
{
    Rig rig;
    QVERIFY(rig.Play("OFFICE-2"));
    ForbidCamera(Rights::TwoWayAudio, "OFFICE-2");
    QVERIFY(!rig->StartAnalogVoiceTalk());
    ForbidCamera(Rights::TwoWayAudio, "OFFICE-2", false);
    QVERIFY(rig->StartAnalogVoiceTalk());
    QVERIFY(rig.m_menu.m_mapOn[Menu::ActionChannelVoiceTalk]);
    QCOMPARE(Caption("OFFICE-2"), "Talk, channel 2");

    QVERIFY(rig.Play("GATE-2")); // has no audio input of its own
    QSignalSpy errors(&rig.Controller(), &CLiveViewController::SignalShowErrorString);
    QVERIFY(!rig->StartAnalogVoiceTalk());
    // value(0) yields an empty list when no signal came, so the comparison fails instead of
    // reading past the end.
    QCOMPARE(errors.value(0), (QVariantList{"", "GATE-2", "DeviceNotSupportediDbsFCJu"}));
}

// Posted tasks run later, hence the waits. For the same camera the three kinds lead to different
// channels: 2 is its own input, 6 its voice channel (5 + 2 - 1) and 1 the channel passed in.
void TwoWayAudioTest::RunsPostedTasksWhileTheirControllerLives()
{
    auto& manager = KestroPlayWindow::CDeviceCfgManager::Instance();
    Rig rig;
    QVERIFY(rig.Play("OFFICE-2"));
    manager.PostAnalogVoiceTalkTask(&rig.Controller());
    QTRY_COMPARE(Caption("OFFICE-2"), "Talk, channel 2");
    manager.PostIPVoiceTalkTask(&rig.Controller(), false);
    QTRY_COMPARE(Caption("OFFICE-2"), "Talk, channel 6");
    manager.PostVoiceTalkTask(&rig.Controller(), 1);
    QTRY_COMPARE(Caption("OFFICE-2"), "Talk, channel 1");

    // Closed before the task has had its turn. It must then be dropped, and the count stays at the
    // three starts made above.
    manager.PostIPVoiceTalkTask(&rig.Controller(), false);
    rig.Close();
    QCoreApplication::processEvents();
    QCOMPARE(Site().CountCalls("ARVEX_DVR_StartVoiceCom_V30"), 3);
}

TEST_MAIN(TwoWayAudioTest)
#include "TwoWayAudioTest.moc"

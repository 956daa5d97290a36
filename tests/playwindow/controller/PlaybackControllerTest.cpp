// Playing, steering and capturing the recordings of a camera.

#include "PlaybackRig.h"
#include "playwindow/common/DeviceLine.h"
#include "playwindow/controller/Playback/Base/PlaybackThermometricData.h"
#include "support/SmallDisk.h"

#include <Avlume/VideoReader.h>
#include <Utilon/Utilon.h>

using namespace playback;
using Controller = CInstantPlaybackController;

// Each test drives a controller through a Player and judges it by its signals, its usable
// controls, and the calls, notices and log entries left at the fake site. Most starts finish later
// than the call that makes them, hence the many waits: Play and Shows are used where the picture
// has to be there, Start where the test wants to act before that.
class PlaybackControllerTest : public QObject
{
    Q_OBJECT

private slots:
    // QtTest calls this before every test function and again before every data row, so refusals
    // and forbidden rights set by one case do not reach the next.
    void init() { BuildRecordedSite(); }
    void SearchesAndPlays();
    void FailsToStart_data();
    void FailsToStart();
    void PlaysGivenFilesInPlaceOfASearch();
    void LetsASlowDeviceAnswerInTheBackground();
    void PlaysInTheCloudSessionOfItsSearch();
    void OffersTheControlsOfEachState();
    void LimitsTheSpeed_data();
    void LimitsTheSpeed();
    void PlaysOnlyOneCameraBackwards();
    void KeepsSoundAndSpeed();
    void BeginsEachStartAtNormalSpeed();
    void NamesInTheLogWhatItHasPlayed();
    void KeepsItsClockAfterARefusedJump();
    void WaitsForABusyPlayerButNotForEver();
    void CompletesAndBeginsAnew();
    void SaysThatAClipOrItsSoundGoesOn();
    void ReportsALockedLoginOnce();
    void LiftsTheMaskOnlyWithTheRight();
    void RestoresAState();
    void ForgetsAStateThatItCannotRestore();
    void TakesSnapshots();
    void FinishesAClipThatIsCutShort_data();
    void FinishesAClipThatIsCutShort();
    void ForgetsARefusedDisplay();
    void ReadsAbilitiesOnce();
    void ScalesThermometryToTheWindow();
};

void PlaybackControllerTest::SearchesAndPlays()
{
    Player player;
    QSignalSpy setTime(player.Get(), &Controller::SignalSetPlayTime);
    QSignalSpy ticks(player.Get(), &Controller::SignalUpdateOSDTime);
    // The mark is set before the start, and the last uploaded event is then expected to report
    // PlaybackGetPictureSucc.
    player->MarkPictureRequestTime();
    QVERIFY(player.Play());
    // The search spans everything from Begin to End, whereas the stream starts at Begin + 60. The
    // two ranges are independent, and GetPlaybackTime later returns the searched one.
    QCOMPARE(Arguments("SearchRecordFiles"),
             QString("%1,%2,1,255,255,0,,0,4294967295,0").arg(Begin).arg(End));
    QCOMPARE(Arguments("StartSequencePlayback"), QString("%1,0,0,1").arg(Begin + 60));
    QCOMPARE(Logs(), QStringList{"802 CAM-A"});
    QCOMPARE(utilon::CEventUploadMgr::Events().back().values["operation_type"], "PlaybackGetPictureSucc");
    // The clock ticks repeatedly, but the play time may be set only once per start.
    QTRY_VERIFY(ticks.size() >= 2);
    QCOMPARE(setTime.size(), 1);

    std::time_t tBegin = 0;
    std::time_t tEnd = 0;
    player->GetPlaybackTime(tBegin, tEnd);
    QVERIFY(tBegin == Begin && tEnd == End);
    // While a camera plays, Qt's own updates of the window are off. Stopping has to switch them on
    // again, or the widget would no longer repaint.
    QVERIFY(!player.m_window.updatesEnabled());

    player->StopPlayback();
    QVERIFY(!player->IsEnable() && !player->GetElement() && player.m_window.updatesEnabled());
    // The log entry may arrive after StopPlayback has returned, so it is waited for.
    QTRY_COMPARE(Logs().last(), "803 CAM-A");
    QCOMPARE(Titles(), QStringList());
}

void PlaybackControllerTest::FailsToStart_data()
{
    // strCause is either the name of an operation for the site to refuse or one of the words
    // "empty" and "right", which the test body handles itself.
    QTest::addColumn<QString>("strCause");
    QTest::addColumn<QString>("strNotice");
    QTest::newRow("search refused") << "SearchRecordFiles"
                                    << "";
    QTest::newRow("search failed") << "SearchAnswer"
                                   << "Gate|SearchingTheFileFailed";
    QTest::newRow("start refused") << "StartSequencePlayback"
                                   << "Gate|PlaybackFailed";
    QTest::newRow("no recordings") << "empty"
                                   << "|Error 54-20";
    QTest::newRow("no right") << "right"
                              << "Gate|You have no permission";
}

void PlaybackControllerTest::FailsToStart()
{
    QFETCH(QString, strCause);
    QFETCH(QString, strNotice);
    if (strCause == "empty")
        host::Recordings::Set("CAM-A", {});
    // The last argument makes this take effect only in the "right" row, so the call can stand here
    // without a branch.
    ForbidCamera(Rights::Playback, "CAM-A", strCause == "right");
    Site().Refuse(strCause.toStdString(), "CAM-A", 50, 7);
    Player player;
    int iFailures = 0;
    // As the cell does.
    for (const auto signal :
         {&Controller::SignalSearchCameraFileFailed, &Controller::SignalSignalStartPlaybackFailed}) {
        // The controller is stopped from inside its own failure signal, so the code that emits it
        // must cope with the playback being gone when the handler returns.
        connect(player.Get(), signal, this, [&] {
            ++iFailures;
            player->StopPlayback();
        });
    }
    // The result is ignored because a cause may show at once or only after an answer from the
    // device. The failure signals cover both.
    player.Start();
    QTRY_VERIFY(iFailures > 0);
    QVERIFY(!player->IsPlaybacking());
    // An empty strNotice asks for no notice at all, any other for exactly one that starts with
    // that text.
    QCOMPARE(Titles().size(), strNotice.isEmpty() ? 0 : 1);
    QVERIFY2(Titles().value(0, "").startsWith(strNotice), qPrintable(Titles().value(0)));
    // The obstacles above all concern CAM-A, so the same controller must still be able to play
    // CAM-B. This fails if a failed start leaves anything behind.
    QVERIFY(player.Play("CAM-B"));
}

void PlaybackControllerTest::PlaysGivenFilesInPlaceOfASearch()
{
    // The controller is handed the address of this object. It is declared before the player, so it
    // is still alive when the player is destroyed.
    Replora::CDVRContinuousFile file(Begin, End);
    Player player;
    QSignalSpy searchFailed(player.Get(), &Controller::SignalSearchCameraFileFailed);
    QSignalSpy startFailed(player.Get(), &Controller::SignalSignalStartPlaybackFailed);
    // With SearchHeld set, the start by files overtakes the search of the first start. Neither
    // failure signal may come from the search that was given up.
    Site().SetAnswer("SearchHeld", "1");
    QVERIFY(player.Start());
    QVERIFY(player.Shows(
        [&] { return player->StartPlaybackByFiles(&player.m_window, Camera(), {&file}, Begin); }));
    QVERIFY(searchFailed.isEmpty() && startFailed.isEmpty());
    Controller::Files vFiles;
    player->GetPlaybackFiles(vFiles);
    // The vectors hold pointers, so this demands the very file that was passed in and not an equal
    // one.
    QVERIFY(vFiles == Controller::Files{&file});

    player->StopPlayback();
    // The vector still holds the file from before, so the call has to empty it and not merely add
    // nothing.
    player->GetPlaybackFiles(vFiles);
    QVERIFY(vFiles.empty());
    // An empty list is not refused by the return value. The call succeeds and the failure is
    // signalled once, later.
    QVERIFY(player->StartPlaybackByFiles(&player.m_window, Camera(), {}, Begin));
    QTRY_COMPARE(startFailed.size(), 1);
}

void PlaybackControllerTest::LetsASlowDeviceAnswerInTheBackground()
{
    Player player;
    Site().Delay("GetRecordAbility", "device", 300);
    QVERIFY(player.Start());
    // CAM-B may start only when the question for CAM-A is already on its way. Otherwise there
    // would be no late answer to ignore.
    QTRY_COMPARE(Site().CountCalls("GetRecordAbility"), 1);
    QVERIFY(player.Start("CAM-B")); // the first answer comes too late
    QTRY_COMPARE(Site().CountCalls("GetRecordAbility"), 2);
    // Waiting for the lines to fall quiet gives the late answer time to do harm. Only then does a
    // count of zero starts for CAM-A prove anything.
    QTRY_VERIFY(player->IsPlaybacking() && CDeviceLine::AreQuiet());
    QCOMPARE(Site().CountCalls("StartSequencePlayback", "CAM-A"), 0);
    QVERIFY(player->IsSupportTag());
    // Reading an ability can block for as long as the device takes, so no operation whose name
    // ends in "Ability" may run on the GUI thread.
    for (const host::JournalLine& line : Site().Journal())
        QVERIFY2(!line.bGuiThread || !line.strOperation.ends_with("Ability"), line.strOperation.c_str());
}

void PlaybackControllerTest::PlaysInTheCloudSessionOfItsSearch()
{
    host::Device device;
    host::Camera camera;
    // One id goes into both objects, which ties the camera to this device. Access mode 1 is what
    // makes its search open a session.
    device.strGuid = camera.strDeviceGuid = "cloud";
    device.data.iAccessMode = 1;
    camera.strGuid = "CAM-C";
    camera.strAreaId = "area";
    Site().AddDevice(device);
    Site().AddCamera(camera);
    host::Recordings::Set("CAM-C", {{Begin, End}});

    Player player;
    QVERIFY(player.Play("CAM-C") && !player->GetNubraSession().empty());
    QCOMPARE(Arguments("SetNubraSession"), QString::fromStdString(player->GetNubraSession()));
    // Compared with the directly connected camera at the end of this test, controls 1, 5 and 6 are
    // missing in a cloud session.
    QCOMPARE(player.Usable(), "3 4 8 24");
    player->StopPlayback();
    // The same controller goes on to a camera without a session. It must pass on an empty one, or
    // CAM-A would be played in the session of CAM-C.
    QVERIFY(player->GetNubraSession().empty() && player.Play());
    QCOMPARE(Arguments("SetNubraSession"), "");
    QCOMPARE(player.Usable(), "1 3 4 5 6 8 24");
}

void PlaybackControllerTest::OffersTheControlsOfEachState()
{
    Player player;
    QCOMPARE(player.Usable(), "");
    QVERIFY(player.Play());
    QCOMPARE(player.Usable(), "1 3 4 5 6 8 24");
    // Pausing takes away 3, 5, 6 and 8 and adds 2. The calls behind missing controls must fail as
    // well, as Fast and Frame do next.
    QVERIFY(player->Pause(true));
    QCOMPARE(player.Usable(), "1 2 4 24");
    QVERIFY(!player->Fast() && !player->Frame());
    // A single frame is possible only after the pause has ended. It leaves a state of its own, in
    // which 8 remains usable and a further Pause(true) is refused.
    QVERIFY(player->Pause(false) && player->Frame());
    QCOMPARE(player.Usable(), "1 2 4 8 24");
    QVERIFY(!player->Pause(true));
    // Backwards, 7 takes the place of 8, and 24 is missing because no sound is on. The converted
    // stream that follows plays forwards and brings both back.
    QVERIFY(player.Shows([&] { return player->StartReversePlayback(Begin + 200, false); }));
    QCOMPARE(player.Usable(), "2 3 4 5 6 7");
    QVERIFY(player.Shows([&] { return player->StartConvertPlayback(2, 0, 6, Begin + 100); }));
    QCOMPARE(player.Usable(), "2 3 4 5 6 8 24");
    // The qualified name runs the base class version and bypasses any override. The camera stays
    // assigned, so 1 and 2 remain usable until ClearPlayback.
    player->CBaseCameraPlaybackController::StopPlayback();
    QCOMPARE(player.Usable(), "1 2");
    player->ClearPlayback();
    QCOMPARE(player.Usable(), "");
    QCOMPARE(Titles(), QStringList());
}

void PlaybackControllerTest::LimitsTheSpeed_data()
{
    QTest::addColumn<bool>("bNarrow");
    QTest::addColumn<bool>("bCloud");
    QTest::addColumn<int>("iSpeed");
    QTest::addColumn<QString>("strChanges");
    // Read as control=enabled: at the fastest speed 15 goes off, at the slowest 17 does. A narrow
    // stream reaches these limits at 3 and 0, a wide one at 4 and -4.
    QTest::newRow("fastest") << false << false << 4 << "15=0 17=1 13=1";
    QTest::newRow("slowest") << false << false << -4 << "15=1 17=0 13=1";
    QTest::newRow("narrow, fastest") << true << false << 3 << "15=0 17=1 13=1";
    QTest::newRow("narrow, normal") << true << false << 0 << "15=1 17=0 13=1";
    // In a cloud session 17 and 13 are not mentioned at all, and between the limits nothing
    // changes, hence the empty expectation.
    QTest::newRow("cloud, between") << false << true << 1 << "";
    QTest::newRow("cloud, fastest") << false << true << 4 << "15=0";
}

void PlaybackControllerTest::LimitsTheSpeed()
{
    QFETCH(bool, bNarrow);
    QFETCH(bool, bCloud);
    QFETCH(int, iSpeed);
    PlaybackFacts facts;
    facts.bPlaying = true;
    facts.bNarrowStream = bNarrow;
    facts.bCloudSession = bCloud;
    facts.iSpeed = iSpeed;
    QStringList lstChanges;
    // Changes that concern several controls at once are skipped, leaving only the speed limits.
    // The joined text also fixes their order.
    for (const ControlChange& change : SpeedControls(facts))
        if (change.target == ControlChange::MapperKeys && change.vecNumbers.size() == 1)
            lstChanges << QString("%1=%2").arg(change.vecNumbers[0]).arg(change.bValue);
    // QTEST fetches the expected value from the named column itself, so strChanges needs no
    // QFETCH.
    QTEST(lstChanges.join(' '), "strChanges");
}

void PlaybackControllerTest::PlaysOnlyOneCameraBackwards()
{
    Player first;
    Player second;
    QVERIFY(first.Play() && second.Play("CAM-B"));
    QVERIFY(first->StartReversePlayback(End, false));
    // The limit also holds against the player that already runs backwards. Both refusals together
    // leave a single notice, and it names the camera that occupies the place.
    QVERIFY(!first->StartReversePlayback(End, false));
    QVERIFY(!second->StartReversePlayback(End, false));
    QCOMPARE(Titles(), QStringList{"|NoMoreCameraCanBeAllowedForReversePlayback: Gate"});
    // Destroying the first player must give the place back, otherwise no other camera could play
    // backwards from then on.
    first.Close();
    QVERIFY(second->StartReversePlayback(End, false));
}

void PlaybackControllerTest::KeepsSoundAndSpeed()
{
    Player player;
    QVERIFY(player.Play() && player->OpenSound() && player->SetVolume(1234));
    // Each change of direction is a new start, so sound and volume have to be carried over by the
    // controller.
    QVERIFY(player.Shows([&] { return player->StartReversePlayback(Begin + 200, false); }));
    QVERIFY(player.Shows([&] { return player->StartSequencePlayback(Begin + 100, true); }));
    QVERIFY(player->IsOpenSound());
    QCOMPARE(player->GetVolume(), 1234);

    // Normal() is called on the camera itself, past the controller. The speed of 2 expected after
    // the jump is therefore the one set through the controller.
    QVERIFY(player->SetPlaySpeed(2) && player->GetPlaybackCamera()->Normal());
    QVERIFY(player->SetPlaybackTime(Begin + 400));
    QTRY_COMPARE(player->GetPlaybackSpeed(), 2);

    QSignalSpy jumped(player.Get(), &Controller::SignalSwitchFile);
    // The sound is closed before the jump, so whatever restores it for the next file must use the
    // present wish and not the earlier one.
    player->CloseSound();
    QVERIFY(player->SetPlaybackTime(Begin + 100) && jumped.wait(testsupport::PatienceMs));
    QVERIFY(!player->IsOpenSound());
}

// What comes back with the next file is what the user has set last.
void PlaybackControllerTest::BeginsEachStartAtNormalSpeed()
{
    Player player;
    QSignalSpy jumped(player.Get(), &Controller::SignalSwitchFile);
    // wait() returns only for a signal that arrives after it is called, so Jump relies on the
    // switch being reported from the event loop and not within SetPlaybackTime.
    const auto Jump = [&](std::time_t tTime) {
        return player->SetPlaybackTime(tTime) && jumped.wait(testsupport::PatienceMs);
    };
    QVERIFY(player.Play() && player->OpenSound() && player->SetVolume(1234) && player->SetPlaySpeed(3));
    // Slow() takes the speed from 3 to 2, and the jump must keep 2, the latest value, not the 3
    // given to SetPlaySpeed.
    QVERIFY(player->Slow() && Jump(Begin + 200));
    QCOMPARE(player->GetPlaybackSpeed(), 2);

    QVERIFY(player.Shows([&] { return player->StartReversePlayback(Begin + 200, false); }));
    QTRY_VERIFY(player->IsOpenSound());
    QVERIFY(player.Usable().endsWith("24")); // it can be switched off
    // The volume is changed while playing backwards, so after the jump 4321 has to win over the
    // 1234 carried into this start. The speed is 0 because a new start drops the earlier 2.
    QVERIFY(player->SetVolume(4321) && Jump(Begin + 100));
    QCOMPARE(player->GetPlaybackSpeed(), 0);
    QCOMPARE(player->GetVolume(), 4321);
    player->CloseSound();
    QTRY_VERIFY(!player.Usable().endsWith("24"));
}

void PlaybackControllerTest::NamesInTheLogWhatItHasPlayed()
{
    host::Device device;
    host::Camera camera;
    device.strGuid = camera.strDeviceGuid = "other";
    device.data.strDeviceName = "Other";
    device.data.iAccessMode = 0;
    camera.strGuid = "CAM-O";
    camera.strAreaId = "area";
    Site().AddDevice(device);
    Site().AddCamera(camera);
    host::Recordings::Set("CAM-O", {{Begin, End}});

    Player player;
    // The second Play comes without a stop. The controller has to close the entry of the first
    // camera itself, under the name of the device it was playing and not of the one coming next.
    QVERIFY(player.Play() && player.Play("CAM-O"));
    player->StopPlayback();
    QVERIFY(player.Play());
    // Destroying the player must also write the closing 803. The log is read straight afterwards,
    // without waiting.
    player.Close();
    QStringList lstEntries;
    for (const Viewdex::OperationLog& log : Viewdex::CLocalLogManager::Instance().Logs())
        lstEntries << QString("%1 %2").arg(log.iType).arg(QString::fromStdString(log.strDevice));
    QCOMPARE(lstEntries, (QStringList{"802 Recorder", "803 Recorder", "802 Other", "803 Other",
                                      "802 Recorder", "803 Recorder"}));
}

void PlaybackControllerTest::KeepsItsClockAfterARefusedJump()
{
    Player player;
    QVERIFY(player.Play());
    QSignalSpy ticks(player.Get(), &Controller::SignalUpdateOSDTime);
    // This time lies 100 seconds past the last recording, so the jump is refused. The ticks
    // awaited next show that the refusal has not stopped the clock.
    QVERIFY(!player->SetPlaybackTime(End + 100));
    QVERIFY(ticks.wait(testsupport::PatienceMs));
    QVERIFY(player->SetPlaybackTime(Begin + 400));
    QVERIFY(ticks.wait(testsupport::PatienceMs));
    // The later, accepted jump must move the clock forward, so a clock frozen at the old position
    // would fail here.
    QVERIFY(player->GetOSDTime() >= Begin + 400);
}

void PlaybackControllerTest::WaitsForABusyPlayerButNotForEver()
{
    Player player;
    QVERIFY(player.Play());
    // The last argument is how many times the site refuses: after three busy answers the fourth
    // attempt gets through, so Frame has to try again by itself.
    Site().Refuse("Frame", "CAM-A", 54, 31, 3);
    QVERIFY(player->Frame());
    // With -1 the refusals do not run out. Frame must then give up, return false and leave one
    // notice, however many attempts it made.
    Site().Refuse("Frame", "CAM-A", 54, 31, -1);
    QVERIFY(!player->Frame());
    QCOMPARE(Titles(), QStringList{"Gate|PlaybackFailed: Error 54-31"});
}

void PlaybackControllerTest::CompletesAndBeginsAnew()
{
    Player player;
    // Starting one second before the end makes the playback run out by itself almost at once.
    QVERIFY(player.Play("CAM-A", End - 1));
    QTRY_COMPARE(Titles(), QStringList{"|Gate PlaybackCompleted"});
    QCOMPARE(player.Usable(), "1 2");
    QVERIFY(player.Play());
    QSignalSpy stopped(player.Get(), &Controller::SignalPlaybackStopped);
    QSignalSpy ticks(player.Get(), &Controller::SignalUpdateOSDTime);
    // A start time of -1 leaves the position to the controller. The 10 seconds of tolerance allow
    // for the time that passes until the picture shows.
    const auto PlaysFrom = [&](std::time_t tTime) {
        return player.Shows([&] { return player->StartSequencePlayback(-1, true); }) &&
               std::abs(player->GetOSDTime() - tTime) < 10;
    };
    // After running out, the next start goes back to where the playback was begun, Begin + 60, and
    // not to the target of the last jump.
    QVERIFY(player->SetPlaybackTime(End - 1) && stopped.wait(testsupport::PatienceMs));
    QVERIFY(PlaysFrom(Begin + 60)); // where it was begun
    // One tick is awaited before the device goes offline, so that the clock has taken over the new
    // position and there is a place to resume from.
    QVERIFY(player->SetPlaybackTime(Begin + 400) && ticks.wait(testsupport::PatienceMs));
    Site().SetDeviceOnline("device", false);
    QVERIFY(stopped.wait(testsupport::PatienceMs));
    QCOMPARE(Titles().last(), "Gate|PlaybackFailed: Error 50-7");
    Site().SetDeviceOnline("device", true);
    QVERIFY(PlaysFrom(Begin + 400)); // where it broke off
    QVERIFY(ticks.wait(testsupport::PatienceMs));
    Site().SetDeviceOnline("device", false);
    QVERIFY(stopped.wait(testsupport::PatienceMs));
    Site().SetDeviceOnline("device", true);
    // Even with FromTheEnd the controller prefers the point where the playback broke off: the
    // clock must read about Begin + 400, not End.
    QVERIFY(player->StartReversePlayback(Controller::FromTheEnd, false));
    QVERIFY(std::abs(player->GetOSDTime() - (Begin + 400)) < 10);
}

void PlaybackControllerTest::SaysThatAClipOrItsSoundGoesOn()
{
    Rig rig;
    Player player;
    QVERIFY(player.Play() && player->StartClips() && player->OpenSound());
    // The refusals are set only once the clip and the sound are running, and they concern just the
    // stopping of them.
    for (const char* szRefused : {"StopClips", "CloseSound"})
        Site().Refuse(szRefused, "CAM-A", 50, 7);
    player->StopClips();
    player->CloseSound();
    // A refused stop changes nothing at the device, so the controller must go on reporting both as
    // running, besides showing one notice for each.
    QVERIFY(player->IsClips() && player->IsOpenSound());
    QCOMPARE(Titles(), (QStringList{"Gate|StopRecording: Error 50-7", "Gate|CloseVoice: Error 50-7"}));
}

void PlaybackControllerTest::ReportsALockedLoginOnce()
{
    Player player;
    QSignalSpy exceptions(player.Get(), &Controller::signalPlaybackException);
    // Codes 1 and 2 straight after 2206 are swallowed. 3 is shown, and the 1 after it is shown
    // too, since the run was broken. 62-9 brings no notice, which leaves three notices for six
    // failures.
    for (const auto& [iModule, iCode] : {std::pair{50, 2206}, {50, 1}, {50, 2}, {50, 3}, {50, 1}, {62, 9}})
        player.Tell(CPlaybackObserver::FAILED, iModule, iCode);
    QCOMPARE(Titles().replaceInStrings("Gate|PlaybackFailed: Error ", "").join(' '), "50-2206 50-3 50-1");
    // Suppressing a notice must not suppress the signal: every one of the six failures is passed
    // on.
    QCOMPARE(exceptions.size(), 6);
}

void PlaybackControllerTest::LiftsTheMaskOnlyWithTheRight()
{
    Player player;
    QVERIFY(player.Play());
    // The menu starts this test at false, so the true expected at the end can only have been set
    // by the controller.
    player.m_menu.SetPrivacyState(false);
    QVERIFY(player.Shows([&] { return player->StartSequencePlaybackWithPrivacy(true, Begin); }));
    QVERIFY(player.Shows([&] { return player->StartReversePlayback(End, false); }));
    QCOMPARE(Arguments("StartReversePlayback"), QString("%1,0,1").arg(End));

    // The right is withdrawn while the camera plays. The unmasked start is now refused, but an
    // ordinary one still works, and the menu returns to the masked state.
    ForbidCamera(Rights::UnmaskedPlayback, "CAM-A");
    QVERIFY(!player->StartSequencePlaybackWithPrivacy(true, Begin));
    QVERIFY(player->StartSequencePlayback(Begin, true));
    QCOMPARE(Arguments("StartSequencePlayback"), QString("%1,0,0,1").arg(Begin));
    QVERIFY(player.m_menu.GetPrivacyState());
}

void PlaybackControllerTest::RestoresAState()
{
    Player player;
    QVERIFY(player.Play("CAM-A", Begin + 400) && player->SetPlaySpeed(1) && player->OpenSound() &&
            player->Pause(true));
    PlaybackResumeState state;
    // The state has to be taken while the camera still plays, because the stop that follows would
    // change the position, speed and sound it describes.
    player->GetPlaybackState(state);
    player->CBaseCameraPlaybackController::StopPlayback();
    QTRY_COMPARE(Logs().last(), "803 CAM-A");

    // The flag is set by hand to check that restoring also restricts the controls: only 4 and 24
    // are left until SetRestrictedMode(false) gives the full set back.
    state.bRestricted = true;
    QVERIFY(player->RestorePlaybackState(state));
    // Pause and sound are applied after the start has succeeded, so they are waited for. Speed and
    // position can be read once they are there.
    QTRY_VERIFY(player->IsPause() && player->IsOpenSound());
    QCOMPARE(player->GetPlaybackSpeed(), 1);
    QVERIFY(player->GetOSDTime() >= state.tPlay);
    QVERIFY(player->Pause(false));
    QCOMPARE(player.Usable(), "4 24");
    player->SetRestrictedMode(false);
    QCOMPARE(player.Usable(), "1 3 4 5 6 8 24");
}

void PlaybackControllerTest::ForgetsAStateThatItCannotRestore()
{
    Rig rig;
    Player player;
    QVERIFY(player.Play() && player->StartClips());
    PlaybackResumeState state;
    player->GetPlaybackState(state);
    player->CBaseCameraPlaybackController::StopPlayback();
    // The refusals make the restore fail after it has taken over a state with a running clip. The
    // ordinary start that follows must not pick up that leftover and begin a clip.
    Site().Refuse("StartSequencePlayback", "CAM-A", 50, 7);
    Site().Refuse("SetPlaybackTime", "CAM-A", 50, 7);
    player->RestorePlaybackState(state);
    QVERIFY(player.Shows([&] { return player->StartSequencePlayback(Begin, true); }));
    QVERIFY(!player->IsClips());
}

void PlaybackControllerTest::TakesSnapshots()
{
    Rig rig;
    Player player;
    // Without a playing camera there is no picture, so the call fails instead of writing an empty
    // file.
    QVERIFY(!player->Capture(true));
    QVERIFY(player.Play() && player->Capture(true));
    // Loading the file again proves that a readable image was written under the reported path.
    QVERIFY(!QImage(QString::fromStdString(player->GetLastSnapshotPath())).isNull());
    QCOMPARE(Logs().last(), "806 CAM-A");
    QVERIFY(!Viewdex::CLocalLogManager::Instance().Logs().back().astrDetail[1].empty());

    Notices().ClearNotices();
    Site().SetAnswer("SnapshotSpace", "full");
    // Both captures fail, yet just one notice is expected for the two.
    QVERIFY(!player->Capture(false) && !player->Capture(true));
    QCOMPARE(Titles(), QStringList{"|NoEnoughHDDSpace"});
    Site().SetAnswer("SnapshotSpace", "");
    ForbidCamera(Rights::Snapshot, "CAM-A");
    QVERIFY(!player->Capture(true));
    // Of all the attempts only the first may leave a file. Failed and forbidden ones must not
    // leave remains in the folder.
    QCOMPARE(FilesOf(rig, "*.jpg").size(), 1);
}

void PlaybackControllerTest::FinishesAClipThatIsCutShort_data()
{
    QTest::addColumn<QString>("strEnd");
    // The row's name is also its value, and the test body picks the way of ending the clip from
    // it.
    for (const char* szEnd : {"stopped", "left", "closed", "disk full", "write refused"})
        QTest::newRow(szEnd) << szEnd;
}

void PlaybackControllerTest::FinishesAClipThatIsCutShort()
{
    QFETCH(QString, strEnd);
    Rig rig;
    Player player;
    QVERIFY(player.Play() && player->StartClips());
    // A second clip is refused while one is being written, so the single file expected below
    // remains the only one.
    QVERIFY(!player->StartClips());
    const std::time_t tClip = player->GetOSDTime();
    // The clip needs more than a second of recorded time before it is cut short, otherwise there
    // might be nothing to read back.
    QTRY_VERIFY(player->GetOSDTime() > tClip + 1);
    // Engaged only in the "write refused" row, where it is given the clip's present size plus
    // 50,000 bytes, so a clip of 200,000 gets 250,000. It lasts until the test ends and later
    // serves as the sign of that row.
    std::optional<SmallDisk> disk;
    if (strEnd == "stopped")
        player->StopClips();
    else if (strEnd == "left")
        player->StopPlayback();
    else if (strEnd == "closed")
        player.Close();
    else if (strEnd == "disk full")
        Site().SetAnswer("RecordSpace", "full");
    else
        disk.emplace(QFileInfo(rig.m_folder.filePath(FilesOf(rig, "*.mp4").at(0))).size() + 50'000);
    // Entry 0 is the start of the playback. The two after it must be the start and end of the
    // clip, whichever way it ended, with the end logged before any stop of the playback.
    QTRY_COMPARE(Logs().mid(1, 2), QStringList({"807 CAM-A", "808 CAM-A"}));
    QCOMPARE(FilesOf(rig, "*.mp4").size(), 1);
    QCOMPARE(Titles().filter("NoEnoughHDDSpace").size(), strEnd == "disk full" ? 1 : 0);
    QCOMPARE(Titles().filter("ClippingFailed").size(), disk ? 1 : 0);
    Avlume::VideoReader reader;
    // The path comes from the last notice, so each way of ending a clip has to finish by telling
    // the user where the file is.
    const std::string strPath = Notices().Notices().back().strPath.toStdString();
    QVERIFY(reader.Open(strPath) && std::abs(reader.Begin() - tClip) < 2);
    // The span stored for the clip must match what the file really contains, also when writing
    // broke off early.
    QCOMPARE(agorant::CLocalDataManagerDelegate::GetRecordedSpan(strPath),
             std::make_pair(reader.Begin(), reader.End()));
}

void PlaybackControllerTest::ForgetsARefusedDisplay()
{
    QWidget other;
    Player player;
    QVERIFY(player.Play());
    // The first two attempts are refused and the third succeeds. This works only if a refused
    // display is forgotten, so that the same number and window can be tried again.
    Site().Refuse("DisplayOnAnotherWindow", "CAM-A", 50, 23, 2);
    QVERIFY(!player->DisplayOnAnotherWindow(1, &other));
    QVERIFY(!player->DisplayOnAnotherWindow(1, &other));
    QVERIFY(player->DisplayOnAnotherWindow(1, &other) && !other.updatesEnabled());
    {
        // This window is destroyed while it is still a display. Number 2 must become free for
        // another window, and the stop below must not touch the dead one.
        QWidget gone;
        QVERIFY(player->DisplayOnAnotherWindow(2, &gone));
    }
    QWidget next;
    QVERIFY(player->DisplayOnAnotherWindow(2, &next) && !next.updatesEnabled());
    player->StopPlayback();
    // Stopping has to give every surviving window its updates back, not just the player's own.
    QVERIFY(other.updatesEnabled() && next.updatesEnabled());
}

void PlaybackControllerTest::ReadsAbilitiesOnce()
{
    host::Camera fisheye;
    // The camera is copied from CAM-A and differs in id, channel and picture, so the fisheye
    // result can only come from the kind of picture.
    Site().GetCamera("CAM-A", fisheye);
    fisheye.strGuid = "CAM-F";
    fisheye.iChannel = 3;
    fisheye.picture = host::PictureKind::Circular;
    Site().AddCamera(fisheye);

    CPlaybackAbility ability;
    // A reading that fails because the device is offline must not count as done. The same call
    // succeeds once the device is back.
    Site().SetDeviceOnline("device", false);
    ability.InitCameraAbility(Camera("CAM-F"), nullptr);
    QVERIFY(!ability.IsSupportTag());
    Site().SetDeviceOnline("device", true);
    ability.InitCameraAbility(Camera("CAM-F"), nullptr);
    // This call names another camera but must change nothing: after one successful reading the
    // abilities stand until ResetAbility, so CAM-F's fisheye is still reported.
    ability.InitCameraAbility(Camera(), nullptr);
    QVERIFY(ability.IsSupportTag() && ability.IsSupportReversePlayback() && ability.IsSupportFishEye());
    QVERIFY(ability.GetFishEyeMountType() != -1);

    // After the reset the abilities are read anew, and CAM-A has no fisheye. Without this call a
    // controller would carry over the abilities of the previous camera.
    ability.ResetAbility();
    ability.InitCameraAbility(Camera(), nullptr);
    QVERIFY(ability.IsSupportTag() && !ability.IsSupportFishEye());
    QVERIFY(ability.CheckListedDeviceType(2102) && !ability.CheckListedDeviceType(2103));
}

void PlaybackControllerTest::ScalesThermometryToTheWindow()
{
    Avlume::ThermometryBlock block;
    Avlume::ThermometryRule& rule = block.struRules[5];
    rule.iType = Avlume::THERMOMETRY_POINT;
    // Temperatures are rounded to one decimal place, so 36.46 is reported as 36.5.
    rule.fAverage = 36.46F;
    rule.iPointCount = 1;
    // Coordinates are in thousandths of the picture. In the 400 by 300 set below, 500 gives 500 *
    // 400 / 1000 = 200 and 1000 gives 1000 * 300 / 1000 = 300.
    rule.struPoints[0] = {500, 1000};
    const auto* pBytes = reinterpret_cast<const unsigned char*>(&block);

    Player player;
    CPlaybackThermometricData& data = *player->GetThermometricData();
    data.SetPictureSize(400, 300);
    unsigned uWidth = 0;
    unsigned uHeight = 0;
    QVERIFY(player.Play() && player->GetPictureSize(uWidth, uHeight));
    data.ParseAdditionData(pBytes, sizeof(block));
    QCOMPARE(data.GetRuleTemperature(5).fCurrentTemperature, 36.5F);
    // Only rule 5 was filled in, so any other rule must be marked invalid and not pass as a
    // temperature of zero.
    QVERIFY(data.GetRuleTemperature(21).bInvalid);

    // Blocks that are too short, or empty, must not be read as a full structure. They make the
    // temperature of rule 5 invalid, while its point is still returned by GetRealRects.
    data.ParseAdditionData(pBytes, 10);
    data.ParseAdditionData(pBytes, 0);
    QVERIFY(data.GetRuleTemperature(5).bInvalid);
    QMap<int, QPolygon> mapRects;
    player->GetRealRects(mapRects);
    QCOMPARE(mapRects.value(5), QPolygon(QVector<QPoint>{{200, 300}}));

    player->SetThermometricShown(true);
    // The playback is left to run out instead of being stopped, so the next start of another
    // camera is what has to clear the old thermometry.
    QVERIFY(player->SetPlaybackTime(End - 1));
    QTRY_VERIFY(!player->IsPlaybacking());
    QVERIFY(player.Play("CAM-B"));
    mapRects.clear();
    player->GetRealRects(mapRects);
    // Neither the points nor the display switch may pass from CAM-A to CAM-B, and the menu text
    // must return to offering to show them.
    QVERIFY(mapRects.isEmpty() && !player->IsThermometricShown());
    QCOMPARE(player.m_menu.GetAction(PlaybackMenuParam::PlaybackActionTemperatureInformation)->text(),
             "ShowTemperatureInformation");
}

TEST_MAIN(PlaybackControllerTest)
#include "PlaybackControllerTest.moc"

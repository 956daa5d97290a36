// Instant playback in a cell, from its menu entry back to the live picture.

#include "PlaybackCellRig.h"
#include "playwindow/common/CustomCaptureDialog.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayBackStateBarSupportTimeSlider.h"
#include "playwindow/ui/Playback/SyncPlaybackController.h"
#include "playwindow/ui/Playback/draw/RuleSearchDelegate.h"
#include "playwindow/ui/Playback/menu/ConvertPlaybackMenuWidget.h"
#include "playwindow/ui/Playback/tags/PlaybackEditTag.h"
#include "playwindow/ui/Playback/tags/TagFileModel.h"
#include "site/Sound.h"

#include <Avlume/VideoReader.h>
#include <Traitbook/PlaybackAbilities.h>

#include <QtCore/QDirIterator>
#include <QtCore/QTimer>
#include <QtWidgets/QApplication>
#include <QtWidgets/QCalendarWidget>
#include <QtWidgets/QTimeEdit>
#include <QtWidgets/QToolTip>

using namespace playbackcell;
using namespace KestroGUIToolkit;

namespace {

// Plays the part of other cells that run in step with this one. It claims to be running until it
// is told to stop, and keeps the last time it was asked to jump to, so a test can see whether the
// display handed a jump over or ended the common playback.
class InStep : public QObject, public ISyncPlaybackController
{
public:
    bool IsSyncPlaybacking() const override { return bRunning; }
    void StopSyncPlayback() override { bRunning = false; }
    void SetPlaybackTime(time_t tmTime) override { tmAsked = tmTime; }
    time_t tmAsked = 0;
    bool bRunning = true;
};

// A part of the title is enough, but upper and lower case must match.
bool Noticed(const QString& strText)
{
    return !Titles().filter(strText).isEmpty();
}

// Leaves the button down, so a test can look at or break off a drag that is under way. The move is
// built by hand to carry the left button as held, which tells a drag from mere hovering.
void Press(QWidget* pWidget, const QPoint& ptFrom, const QPoint& ptTo)
{
    QTest::mousePress(pWidget, Qt::LeftButton, {}, ptFrom);
    QMouseEvent move(QEvent::MouseMove, ptTo, Qt::NoButton, Qt::LeftButton, {});
    QApplication::sendEvent(pWidget, &move);
}

// The whole way is one single move, and the release comes at the point where that move ended.
void Drag(QWidget* pWidget, const QPoint& ptFrom, const QPoint& ptTo)
{
    Press(pWidget, ptFrom, ptTo);
    QTest::mouseRelease(pWidget, Qt::LeftButton, {}, ptTo);
}

// Into the dialog for a tag that is about to open.
void TypeName(const QString& strName)
{
    // To be called before the action that opens the dialog. The dialog blocks its caller in an
    // event loop of its own, and the timer fires inside that loop.
    QTimer::singleShot(0, [strName] {
        auto* pDialog = qobject_cast<CTagEditDialog*>(QApplication::activeModalWidget());
        pDialog->SetInputText(strName);
        pDialog->GetConfirmButton()->click();
    });
}

// The menu opens, takes the mouse and is gone again when this returns. A drag under way in another
// widget is thereby cut short without a release.
void PassMenu()
{
    QMenu menu;
    menu.addAction("entry");
    menu.popup({});
    QCoreApplication::processEvents();
}

// A delta of 120 is one notch of a common wheel, and its sign gives the direction.
void Wheel(QWidget* pWidget, const QPoint& pt, int iDelta)
{
    QWheelEvent wheel(pt, pWidget->mapToGlobal(pt), {}, {0, iDelta}, Qt::NoButton, {}, Qt::NoScrollPhase,
                      false);
    QApplication::sendEvent(pWidget, &wheel);
}

// The first finger rests at the origin and the second moves from 100 to 100 + dSpread. A spread of
// 600 thus takes them from 100 to 700 pixels apart.
void Pinch(QWidget* pWidget, double dSpread)
{
    QList<QTouchEvent::TouchPoint> fingers{QTouchEvent::TouchPoint(0), QTouchEvent::TouchPoint(1)};
    fingers[1].setStartPos({100, 0});
    fingers[1].setPos({100 + dSpread, 0});
    QTouchEvent event(QEvent::TouchUpdate, nullptr, {}, Qt::TouchPointMoved, fingers);
    // QWidget::event is protected but QObject::event is public. As it is virtual, the call still
    // reaches the widget's own handler.
    static_cast<QObject*>(pWidget)->event(&event);
}

// "CAM-X" on a device of its own, with two recorded hours.
void AddSpecialCamera(const std::function<void(host::Device&, host::Camera&)>& fnEquip)
{
    // fnEquip runs on the finished defaults and before anything joins the site, so it may overrule
    // each of them, the access mode included. The recording has no gap, unlike those of CAM-A and
    // CAM-B.
    host::Device device;
    host::Camera camera;
    device.strGuid = camera.strDeviceGuid = "special";
    device.data.iAccessMode = 0;
    camera.strGuid = "CAM-X";
    camera.strAreaId = "area";
    fnEquip(device, camera);
    Site().AddDevice(device);
    Site().AddCamera(camera);
    host::Recordings::Set("CAM-X", {{TEN - 7200, TEN}});
}

void AddMaskedCamera()
{
    AddSpecialCamera([](host::Device&, host::Camera& camera) { camera.privacyMask = {0.1, 0.1, 0.5, 0.5}; });
}

// Two points far apart have the same colour only when the mask lies over both. Without a frame the
// answer is false for either value of bMasked, so a missing picture does not pass for an unmasked
// one.
bool IsMasked(const Player& player, bool bMasked)
{
    const QImage frame = player.Frame();
    return !frame.isNull() && (frame.pixel(100, 70) == frame.pixel(350, 270)) == bMasked;
}

} // namespace

// Each test, and each row of a test with data, gets a fresh site from init and loses it in
// cleanup. The players are locals of the tests, so they are gone before the site is taken down.
// Most tests follow one path: replay a camera, choose entries of the playback menu, then compare
// position, picture, notices and menu with what the choice should have brought.
class PlaybackCellTest : public QObject
{
    Q_OBJECT

    std::optional<RecordedSite> m_site;

private slots:
    void init() { m_site.emplace(); }
    void cleanup() { m_site.reset(); }

    void PlaysTheLastMinutesAndReturns()
    {
        Player player;
        QSignalSpy results(player.pCell, &Cell::signalPlaybackResult);
        QVERIFY(player.Replay());
        QVERIFY(player.IsAbout(TEN - 300));
        // Exactly one report, and a good one. A second report for the same start would fail here.
        QCOMPARE(results, (QList<QVariantList>{{true}}));
        QVERIFY(player.Child("m_pLiveViewWindow")->isHidden());
        // The bar sits on the lower border: 433 + 48 = 481 in a cell 482 high. Back in the live
        // view it is only 24 high.
        QCOMPARE(player.Child("m_pToolBar")->geometry(), QRect(1, 433, 640, 48));
        QVERIFY(player.Menu()->IsActionVisible(PlaybackActionPause));
        QVERIFY(!player.Menu()->IsActionVisible(PlaybackActionPlay));

        auto* pSlider = player.pCell->findChild<CMultiTimeSlider*>();
        // Sending the slider's own signal names the time directly, without working out which pixel
        // stands for it.
        emit pSlider->SignalMouseClick(TEN - 120);
        QVERIFY(player.IsAbout(TEN - 120));
        const auto* pSpeed = player.pCell->findChild<QLabel*>("m_pLabPlaybackSpeed");
        QCOMPARE(pSpeed->text(), "1x");
        player.Choose(PlaybackActionFastForward);
        QTRY_COMPARE(pSpeed->text(), "2x");

        player.Choose(PlaybackActionSwitchToLiveView);
        // The live stream has to run again, not only its window be shown.
        QVERIFY(player.pCell->IsLiveViewShown() && player.pCell->IsPreviewing() && !player->IsPlaybacking());
        QCOMPARE(player.Child("m_pToolBar")->height(), 24);
        QVERIFY(!pSpeed->isVisible());
        for (const auto enType :
             {CLiveViewMenuMgr::ActionScreenshot, CLiveViewMenuMgr::ActionInstantPlayback})
            QVERIFY(player.LiveMenu()->GetAction(enType)->isVisible());
    }

    void JumpsToAChosenTimeOrSaysWhyNot()
    {
        Player player;
        QVERIFY(player.Replay());
        QMenu* pPicker = player.Menu()->GetAction(PlaybackActionAccuratePositioning)->menu();
        // Date and time of day are set apart, both in local time, and the button then sends them
        // as one choice.
        const auto Pick = [pPicker](time_t tmTime) {
            pPicker->show();
            pPicker->findChild<QCalendarWidget*>()->setSelectedDate(
                QDateTime::fromSecsSinceEpoch(tmTime).date());
            pPicker->findChild<QTimeEdit*>()->setTime(QDateTime::fromSecsSinceEpoch(tmTime).time());
            pPicker->findChild<QPushButton*>()->click();
            pPicker->hide();
        };
        // TEN - 3300 falls between the end of the first recording at TEN - 3600 and the start of
        // the second at TEN - 3000. Playback goes on to the next recording and gives no notice.
        Pick(TEN - 3300); // in the gap
        QVERIFY(player.IsAbout(TEN - 3000) && Titles().isEmpty());
        // A day too late, a day too early and a minute past the end by way of the slider: three
        // refusals, so three notices, and playback stays where the last good jump put it.
        Pick(TEN + 86400);
        Pick(TEN - 86400);
        emit player.pCell->findChild<CMultiTimeSlider*>()->SignalMouseClick(TEN + 60);
        QCOMPARE(Titles().filter("Gate|TheTimeLiesOutsideThisPlayback").size(), 3);
        QVERIFY(player->IsPlayingNormally() && player.IsAbout(TEN - 3000));

        // The slider follows a jump out of its sight.
        QSignalSpy ticks(player.operator->(), &CInstantPlaybackController::SignalUpdateOSDTime);
        // One tick before the jump and one after it, so that the slider has followed the playback
        // to both places.
        QVERIFY(ticks.wait(testsupport::PatienceMs));
        Pick(TEN - 7000);
        QVERIFY(ticks.wait(testsupport::PatienceMs));
        player.Child("m_pToolBar")->show();
        auto* pSlider = player.pCell->findChild<CMultiTimeSlider*>();
        // A click without a position lands in the middle of the slider. The middle must now mean a
        // time within ten minutes of TEN - 7000, which holds only if the visible range has moved
        // along.
        QTest::mouseClick(pSlider, Qt::LeftButton);
        QVERIFY(std::abs(player->GetOSDTime() - (TEN - 7000)) < 600);
    }

    void StepsBackwardsFrameByFrame()
    {
        Player player;
        QVERIFY(player.Replay());
        // Made after the replay has begun, so the signal it waits for belongs to the first picture
        // played backwards.
        QSignalSpy started(player.Display(), &CInstantPlaybackDisplayWnd::SignalScaleTypeChanged);
        player.Choose(PlaybackActionBackPlay);
        QVERIFY(started.wait(testsupport::PatienceMs));
        // This first step only leaves normal play for single frames. The count starts from the
        // time read after it.
        player.Choose(PlaybackActionSingleFrameReverse);
        const time_t tmFrom = player->GetOSDTime();
        // The recording has 25 frames a second, so 25 steps back are exactly one second.
        for (int i = 0; i < 25; ++i)
            player.Choose(PlaybackActionSingleFrameReverse);
        QCOMPARE(player->GetOSDTime(), tmFrom - 1);
        // Chosen while stepping, the entry goes on backwards at normal pace instead of turning
        // round.
        player.Choose(PlaybackActionBackPlay);
        QVERIFY(player->IsPlayingNormally() && player->IsReversePlaybacking());
    }

    void StepsToAndFroAroundOneMoment()
    {
        Player player;
        QVERIFY(player.Replay());
        // A bar of the test's own on the same display, so its frame buttons can be pressed
        // whatever the cell's own bar shows.
        CStreamPlayBackStateBarSupportTimeSlider bar(player.Display(), false, nullptr);
        const auto Click = [&](const char* szButton) {
            auto* pButton = bar.findChild<QPushButton*>(szButton);
            QTRY_VERIFY(pButton->isEnabled());               // once the last turn has been reported
            Site().SetAnswer("HeldCall", "ConnectPlayback"); // a busy machine would play on before the step
            pButton->click();
            Site().SetAnswer("HeldCall", "");
        };
        // Asks until a snapshot succeeds and reads it back from its file. If none succeeds in time
        // the image is null, which the check on the first picture below would catch.
        const auto Shown = [&] {
            Replora::CBasePlayback& playback = *player->GetPlaybackCamera();
            return testsupport::Eventually([&] { return playback.Snapshot(); })
                       ? QImage(QString::fromStdString(playback.GetLastSnapshotPath()))
                       : QImage();
        };
        player.Choose(PlaybackActionPause);
        Click("m_pFrameBtn");
        const QImage first = Shown();
        Click("m_pFrameBtn");
        const QImage second = Shown();
        QVERIFY(!first.isNull() && first != second);
        // Each turn of direction must land on exactly the same two pictures. A step that lost or
        // gained a frame in turning would show up within the three rounds.
        for (int i = 0; i < 3; ++i) {
            Click("m_pRevFrameBtn");
            QVERIFY(Shown() == first);
            Click("m_pFrameBtn");
            QVERIFY(Shown() == second);
        }
        // When the device refuses to turn round, the step must leave the picture as it was.
        Site().Refuse("StartReversePlayback", "CAM-A", 50, 7);
        Click("m_pRevFrameBtn");
        QVERIFY(Shown() == second);
    }

    void KeepsThePanoramicViewForTheNextPlayback()
    {
        // The device has to be of this kind, and the picture wide, before the camera joins the
        // site and a playback looks at them.
        AddSpecialCamera([](host::Device& device, host::Camera& camera) {
            device.data.iDeviceKind = 47;
            camera.picture = host::PictureKind::Wide;
        });
        Player player;
        QVERIFY(player.Replay("CAM-X"));
        player.Choose(PlaybackActionPanoramicView);
        Pinch(player.Display(), 600);
        Wheel(player.Display(), {50, 50}, 120);
        Drag(player.Display(), {100, 100}, {110, 400}); // far beyond the lower edge
        Avlume::PTZInfo atEdge, view;
        // The drag went ten pixels sideways as well. That part must count even though the tilt has
        // come to its limit.
        QVERIFY(player->GetPTZInfo(atEdge) && atEdge.fPan != 0);
        QCOMPARE(atEdge.fZoom, 1.8F);
        // Ten pixels back up must move the view at once. If the way beyond the edge had been added
        // up, this short drag would be swallowed by it.
        Drag(player.Display(), {100, 100}, {100, 90});
        QVERIFY(player->GetPTZInfo(view) && view.fTilt < atEdge.fTilt);
        // Compares with the view kept above and allows for rounding. No PTZ information at all
        // counts as not showing it.
        const auto ShowsTheView = [&] {
            Avlume::PTZInfo now;
            return player->GetPTZInfo(now) && qFuzzyCompare(now.fPan, view.fPan) &&
                   qFuzzyCompare(now.fTilt, view.fTilt) && qFuzzyCompare(now.fZoom, view.fZoom);
        };

        // Off and on again brings the same pan, tilt and zoom back, and so does a new playback of
        // the camera after a visit to the live view.
        player.Choose(PlaybackActionPanoramicView);
        QVERIFY(!ShowsTheView());
        player.Choose(PlaybackActionPanoramicView);
        QVERIFY(ShowsTheView());
        player.Choose(PlaybackActionSwitchToLiveView);
        QVERIFY(player.Replay("CAM-X") && ShowsTheView());
        // The entry names what choosing it would do next, so it offers the original view while the
        // panorama is on.
        QCOMPARE(player.Menu()->GetAction(PlaybackActionPanoramicView)->text(), "OriginalView");
    }

    void TellsTemperaturesUntilItsCellCloses()
    {
        AddSpecialCamera(
            [](host::Device&, host::Camera& camera) { camera.heat = {3.6, 20, {0.8, 1.1}, 86}; });
        Player player;
        QVERIFY(player.Replay("CAM-X"));
        player.Choose(PlaybackActionTemperatureInformation);
        QMap<int, QPolygon> mapRules;
        // The comma fetches the rules anew at each try, since they arrive only with the readings
        // of the running playback.
        QTRY_VERIFY((player->GetRealRects(mapRules), !mapRules.isEmpty()));
        // The middle of a rule's rectangle is sure to lie inside it, wherever the picture puts it.
        QTest::mouseClick(player.Display(), Qt::LeftButton, {}, mapRules.first().boundingRect().center());
        QVERIFY2(QToolTip::text().contains("Temperature"), qPrintable(QToolTip::text()));
        delete player.pCell; // while the player still sends readings
    }

    void GoesByTheDeviceClockWithoutAPlugin()
    {
        // The device's clock is set before the cell exists. With no plugin to ask, the five
        // minutes are counted back from this answer.
        Site().SetAnswer("DeviceClock", std::to_string(TEN));
        Player player(false);
        QVERIFY(player.Replay());
        QVERIFY(player.IsAbout(TEN - 300));
        // Empties the journal, so the transfer found below can only come from the download.
        Site().ClearJournal();
        player.pCell->DownloadPlaybackRecord({});
        QVERIFY(Site().WaitFor("Transfer", "CAM-A", testsupport::PatienceMs));
    }

    void MayGoWhileItReadsTheClock()
    {
        Player player(false);
        QVERIFY(player.Watch());
        // Makes the reading of the clock take long enough for the timer to fire in the middle of
        // it. The cell is then deleted inside its own SwitchToPlayback, which has to notice this,
        // touch nothing of itself any more and return false.
        Site().Delay("ARVEX_DVR_GetDVRConfig", "device", 200);
        QTimer::singleShot(0, [&] { delete player.pCell; });
        QVERIFY(!player.pCell->SwitchToPlayback() && !player.pCell);
    }

    void BeginsAnewAfterItsEnd()
    {
        Player player;
        QVERIFY(player.Replay());
        // One second before the end, so the end comes by itself soon after.
        player.Display()->SetPlaybackTime(QDateTime::fromSecsSinceEpoch(TEN - 1));
        QTRY_VERIFY(Noticed("PlaybackCompleted"));
        // Reaching the end does not lead back to the live view. Only the guard's choice does.
        QVERIFY(!player.pCell->IsLiveViewShown());
        player.Choose(PlaybackActionPlay);
        // Play starts the same five minutes over, not from the point where it ended.
        QVERIFY(player.IsAbout(TEN - 300));
    }

    void OnlyOneCellPlaysBackwards()
    {
        Player first, second;
        QVERIFY(first.Replay() && second.Replay("CAM-B"));
        first.Choose(PlaybackActionBackPlay);
        // Turning round keeps the place: the first cell goes backwards from where it was, near TEN
        // - 300.
        QVERIFY(first->IsReversePlaybacking() && first.IsAbout(TEN - 300));
        second.Choose(PlaybackActionBackPlay);
        QVERIFY(Noticed("NoMoreCameraCanBeAllowedForReversePlayback") && !second->IsReversePlaybacking());
        // Stopping the first cell frees the one reverse playback there is, and the second may have
        // it now.
        first.Choose(PlaybackActionStop);
        second.Choose(PlaybackActionBackPlay);
        QVERIFY(second->IsReversePlaybacking());
    }

    // The first two rows change the site itself. The other two carry the name of the call that the
    // device is to refuse, and the test passes that name on as it stands.
    void AFailedStartLeavesTheLiveView_data()
    {
        QTest::addColumn<QString>("fault");
        for (const char* szFault :
             {"no recordings", "no right", "SearchRecordFiles", "StartSequencePlayback"})
            QTest::newRow(szFault) << szFault;
    }

    void AFailedStartLeavesTheLiveView()
    {
        QFETCH(QString, fault);
        Player player;
        QVERIFY(player.Watch());
        // The fault is set only once the live picture is up, so that there is something to be left
        // alone.
        if (fault == "no recordings")
            host::Recordings::Set("CAM-A", {});
        else if (fault == "no right")
            ForbidCamera(Rights::Playback, "CAM-A");
        else
            Site().Refuse(fault.toStdString(), "CAM-A", 50, 7);
        QSignalSpy results(player.pCell, &Cell::signalPlaybackResult);
        player.AskForFiveMinutes();
        QTRY_VERIFY(results.contains({false}));
        // No good report may slip out before the bad one.
        QVERIFY(!results.contains({true}));
        QVERIFY(player.pCell->IsLiveViewShown() && player.pCell->IsPreviewing());
        QCOMPARE(player.Child("m_pToolBar")->height(), 24);
    }

    void BearsTheLossOfItsDevice()
    {
        Player player;
        QVERIFY(player.Replay());
        Site().SetDeviceOnline("device", false);
        // Losing the device ends the playback with a notice and takes the live stream away too.
        QTRY_VERIFY(Noticed("PlaybackFailed") && !player.pCell->IsPreviewing());
        const QWidget* pTip = player.Child("m_pLiveViewEventTip");
        QVERIFY(pTip->isHidden()); // it is about the live picture
        // Back in the live view, the hint about the lost picture has its place again and must
        // appear.
        player.Choose(PlaybackActionSwitchToLiveView);
        QTRY_VERIFY(!pTip->isHidden());
    }

    void OffersItsPictureForPrintAndMail()
    {
        Player player;
        QVERIFY(player.Replay());
        player.Choose(PlaybackActionPrintSnapshot);
        QVERIFY(player.pCell->findChild<CPrintCaptureDialog*>()->isVisible());
        player.Choose(PlaybackActionSendCaptureFileEmail);
        QVERIFY(player.pCell->findChild<Viewdex::CSendEmailDlg*>()->isVisible());
        // One log entry for the print and one for the mail.
        QCOMPARE(Logs().count("806 CAM-A"), 2);
    }

    void ALateReportDoesNotBringItBack()
    {
        Player player;
        QVERIFY(player.Watch());
        // Declared after the player and so destroyed before it. That cuts the connection, and no
        // signal from the player's end reaches the lambda.
        const QObject during;
        // Goes back to the live view at the one awkward moment, when the playback already runs but
        // the cell still shows the live picture. The rest of the start must not switch the cell
        // over afterwards.
        connect(player.operator->(), &CInstantPlaybackController::SignalPlayStateChanged, &during, [&] {
            if (player->IsPlaybacking() && player.pCell->IsLiveViewShown())
                player.pCell->GotoLiveView(true);
        });
        QSignalSpy stopped(player.Display(), &CInstantPlaybackDisplayWnd::SignalPlaybackStopped);
        player.AskForFiveMinutes();
        QVERIFY(stopped.wait(testsupport::PatienceMs));
        QVERIFY(player.pCell->IsLiveViewShown());
    }

    void ZoomsByDragAndWheel()
    {
        // Leaves 400 by 300 inside the border, so pixels turn into round fractions of the picture.
        Player player(true, {402, 302});
        QVERIFY(player.Replay());
        QWidget* pDisplay = player.Display();
        auto* pZoom = player.Display()->GetDrawDelegate(CAbstractDrawDelegate::DigitalZoom);
        QString strRegion;
        connect(static_cast<CMouseDrawDelegate*>(pZoom), &CMouseDrawDelegate::SignalDigitalZoomRegion, this,
                [&](float fLeft, float fTop, float fRight, float fBottom) {
                    strRegion = QString::asprintf("%g %g %g %g", fLeft, fTop, fRight, fBottom);
                });
        // The picture is held, so a change in the frame can only come from the zoom and not from
        // the playback moving on.
        player.Choose(PlaybackActionPause);
        player.Choose(PlaybackActionDigitalZoom);
        QCOMPARE(player.Menu()->GetAction(PlaybackActionDigitalZoom)->text(), "CloseDigitalZoom");

        const QImage whole = player.Frame();
        Drag(pDisplay, {100, 75}, {300, 225});
        // 100 / 400 and 75 / 300 are both 0.25, and 300 / 400 and 225 / 300 are both 0.75.
        QCOMPARE(strRegion, "0.25 0.25 0.75 0.75");
        QTRY_VERIFY(player.Frame() != whole);
        Drag(pDisplay, {100, 75}, {300, 225});
        // The same drag now counts within the region already shown. That region is half the
        // picture wide, so the left edge is 0.25 + 0.25 * 0.5 = 0.375 and the right one 0.25 +
        // 0.75 * 0.5 = 0.625.
        QCOMPARE(strRegion, "0.375 0.375 0.625 0.625");
        // A drag from right to left gives the whole picture back, reported as four times -1.
        Drag(pDisplay, {300, 75}, {100, 225});
        QCOMPARE(strRegion, "-1 -1 -1 -1");
        // The whole picture cannot be made smaller, so the notch changes nothing. The drag after
        // it is only 32 pixels wide and too small to count. Further down, 33 pixels are enough.
        Wheel(pDisplay, {200, 150}, -120);
        Drag(pDisplay, {100, 75}, {132, 175});
        QCOMPARE(strRegion, "-1 -1 -1 -1");
        Wheel(pDisplay, {200, 150}, 120);
        // One notch at the middle takes a hundredth off each side.
        QCOMPARE(strRegion, "0.01 0.01 0.99 0.99");
        Drag(pDisplay, {300, 75}, {100, 225});
        Drag(pDisplay, {100, 75}, {133, 175});
        // The region was reset before, so these are fractions of the whole picture: 133 / 400 =
        // 0.3325 and 175 / 300 = 0.583333.
        QCOMPARE(strRegion, "0.25 0.25 0.3325 0.583333");

        // A menu takes the release.
        int iFrames = 0;
        connect(pZoom, &CAbstractDrawDelegate::SignalDrawDigitalZoom, this,
                [&](const QVector<Avlume::Sharp>& shapes) { iFrames = shapes.size(); });
        Press(pDisplay, {10, 10}, {300, 225});
        QCOMPARE(iFrames, 1);
        PassMenu();
        // The frame drawn while dragging has to vanish with the broken drag, and the late release
        // must not turn it into a new region.
        QCOMPARE(iFrames, 0);
        QTest::mouseRelease(pDisplay, Qt::LeftButton, {}, {300, 225});
        QCOMPARE(strRegion, "0.25 0.25 0.3325 0.583333");

        player.Choose(PlaybackActionDigitalZoom);
        QCOMPARE(strRegion, "-1 -1 -1 -1");
        QCOMPARE(player.Menu()->GetAction(PlaybackActionDigitalZoom)->text(), "OpenDigitalZoom");
        // The two lambdas hold references to locals that are gone before the player is, while
        // their context, the test object, lives on. Without this, a signal from the player's end
        // would write to dead variables.
        pZoom->disconnect(this);
    }

    void DragsASearchRule()
    {
        Player player(true, {402, 302});
        QVERIFY(player.Replay());
        CInstantPlaybackDisplayWnd* pDisplay = player.Display();
        auto* pRule = pDisplay->findChild<CRuleSearchDelegate*>();
        pDisplay->StartDrawDelegate(CAbstractDrawDelegate::RuleSearch);
        // The rule begins with its left side at a quarter of the width, which is pixel 100 of 400.
        // Waiting for green there means waiting until it is drawn into the picture.
        QTRY_COMPARE(player.Frame().pixelColor(100, 150), QColor(0, 255, 0));
        Drag(pDisplay, {200, 150}, {10, 150}); // stops at the edge in its shape
        // 190 pixels to the left would be 0.475, but only 0.25 is free. The rule stops at 0 and
        // keeps its size of 0.5 by 0.5.
        QCOMPARE(pRule->GetRulePolygon().boundingRect(), QRectF(0, 0.25, 0.5, 0.5));
        // The corner lies at (0.5, 0.75), pixel (200, 225), and is caught from two pixels away.
        // Dragged out of the picture its x stops at 1, while y becomes 270 / 300 = 0.9.
        Drag(pDisplay, {198, 223}, {500, 270});
        QCOMPARE(pRule->GetRulePolygon().at(2), QPointF(1, 0.9));
        Press(pDisplay, {100, 150}, {150, 150});
        // The menu breaks the drag off, and the rule goes back to where it was before the press,
        // in its data and in the picture.
        PassMenu();
        QCOMPARE(pRule->GetRulePolygon().first(), QPointF(0, 0.25));
        QTRY_COMPARE(player.Frame().pixelColor(100, 75), QColor(0, 255, 0));

        pRule->SetRuleType(CRuleSearchDelegate::Line);
        // Drawing starts anew, so that the rule takes on its new shape as a line.
        pDisplay->StartDrawDelegate(CAbstractDrawDelegate::RuleSearch);
        Drag(pDisplay, {340, 255}, {300, 255}); // in line with it, but beyond its end
        // Pressed two pixels beside the line, which is near enough. 40 pixels to the right are 40
        // / 400 = 0.1, so its first point goes from 0.25 to 0.35.
        Drag(pDisplay, {200, 152}, {240, 152});
        QCOMPARE(pRule->GetRulePolygon().first(), QPointF(0.35, 0.25));
    }

    // Its text alone would mean the first of the two hours.
    void KeepsTagsOfTheHourThatComesTwice()
    {
        // The zone belongs to the whole process, so the guard puts it back however the test ends.
        // It tells a zone that was not set from an empty one. Declared before the player, it acts
        // after the player has gone.
        const QByteArray former = qgetenv("TZ");
        const auto guard = qScopeGuard([&] {
            former.isNull() ? qunsetenv("TZ") : qputenv("TZ", former);
            tzset();
        });
        // Say TEN is 10:00 UTC. Summer time, an hour ahead, then ends at 10:30 by its own clock,
        // which is 9:30 UTC. The tag falls at 9:55 UTC and reads 9:55, but summer time had a 9:55
        // too, an hour earlier.
        const QDateTime utc = QDateTime::fromSecsSinceEpoch(TEN, Qt::UTC);
        // The clocks go back an hour half an hour before.
        qputenv(
            "TZ",
            QString("STD0DST-1,J1,J%1/%2:30").arg(utc.date().dayOfYear()).arg(utc.time().hour()).toUtf8());
        tzset();
        Player player;
        QSignalSpy found(player.operator->(), &CInstantPlaybackController::SignalSearchLabelFileComplete);
        QVERIFY(player.Replay());
        QTRY_VERIFY(!found.isEmpty());
        TypeName("van");
        player.Choose(PlaybackActionAddCustomTag);
        // A tag put into the wrong one of the two hours would be 3600 seconds off, far more than
        // the minute allowed.
        QVERIFY(std::abs(host::Recordings::Tags("CAM-A").front().tTime - (TEN - 300)) < 60);
    }

    void KeepsTags()
    {
        host::Recordings::AddTag("CAM-A", TEN - 2000, "<b>first");
        host::Recordings::AddTag("CAM-A", TEN - 1000, "second");
        Player player;
        // Listens before the replay, because the search for tags starts with the playback and may
        // be over early.
        QSignalSpy found(player.operator->(), &CInstantPlaybackController::SignalSearchLabelFileComplete);
        QVERIFY(player.Replay());
        QTRY_VERIFY(!found.isEmpty());
        player.Choose(PlaybackActionAddDefaultTag);
        QCOMPARE(Titles().filter("Gate TagAdded").size(), 1);

        TypeName("van");
        player.Choose(PlaybackActionAddCustomTag);
        // Playback must be running as usual once the dialog for the name has closed.
        QVERIFY(player->IsPlayingNormally());

        player.Choose(PlaybackActionEditTag);
        auto* pPopup = player.pCell->findChild<CPlaybackEditTag*>();
        QCOMPARE(pPopup->windowTitle(), "EditTag(Gate)");
        auto* pView = pPopup->findChild<CTableView*>();
        const QAbstractItemModel* pModel = pView->model();
        // Sends the signal that the table gives for a click on an icon. Of the columns used below,
        // 4 deletes the tag, 3 renames it and 5 jumps to it.
        const auto Click = [&](int iRow, int iColumn) {
            emit pView->SignalClicked(pModel->index(iRow, iColumn), RoleIcon1);
        };
        // Two tags from before, one with a default name and one called van.
        QCOMPARE(pModel->rowCount(), 4);
        Click(0, 4);
        QTRY_COMPARE(pModel->index(0, 0).data(), "1");
        TypeName("renamed");
        Click(0, 3);
        // With the first row deleted, the tag at TEN - 1000 has moved up to row 0. It is therefore
        // the one that gets the new name, in the table and in the recordings, and the one jumped
        // to below.
        QCOMPARE(pModel->index(0, 1).data(), "renamed");
        QCOMPARE(host::Recordings::Tags("CAM-A").front().strName, "renamed");
        Click(0, 5);
        QVERIFY(player.IsAbout(TEN - 1000));

        player.pCell->GotoLiveView(true);
        QVERIFY(pPopup->isHidden());
        QVERIFY(player.Replay());
        // The second replay searches again. Three rows, one less than before, show that the
        // deletion reached the recordings and not just the table.
        QTRY_COMPARE(found.size(), 2);
        QCOMPARE(pModel->rowCount(), 3);
    }

    void OnlyLiftingTheMaskNeedsARight()
    {
        AddMaskedCamera();
        Player player;
        QVERIFY(player.Replay("CAM-X"));
        player.Choose(PlaybackActionPrivacy);
        // The state is true while the mask is on, so this first choice has lifted it.
        QVERIFY(!player.Menu()->GetPrivacyState());
        QTRY_VERIFY(IsMasked(player, false));
        // Both rights and the device's consent are taken away while the picture is unmasked.
        // Putting the mask back must work all the same and give no notice.
        ForbidCamera(Rights::UnmaskedPlayback, "CAM-X");
        ForbidCamera(Rights::Playback, "CAM-X");
        Site().SetAnswer("DeviceAllowsUnmasked", "0");
        player.Choose(PlaybackActionPrivacy);
        QTRY_VERIFY(IsMasked(player, true));
        QCOMPARE(Titles(), QStringList());
        // Playback is allowed again and the device agrees, but the right to unmasked playback is
        // still missing. That alone has to keep the mask on.
        ForbidCamera(Rights::Playback, "CAM-X", false);
        Site().SetAnswer("DeviceAllowsUnmasked", "1");
        player.Choose(PlaybackActionPrivacy);
        QVERIFY(player.Menu()->GetPrivacyState());
    }

    void IsEnlargedWhateverTheLivePictureHasOpen()
    {
        using OnScreen = COnScreenPtzController;
        Player player;
        QVERIFY(player.Replay());
        QSignalSpy spy(player.pCell, &Cell::SignalLiveViewPlayWindowDoubleClick);
        for (const int iMode : {OnScreen::PtzDirections, OnScreen::Position3D, OnScreen::ManualTracking,
                                OnScreen::BallLinkage}) {
            // Each of these modes lets the mouse move the camera in the live picture. The playback
            // lies over it, so a double click must still reach the cell as a wish to enlarge it.
            player.pCell->m_pOnScreenPtzController->SetOperationMode(iMode, true, true);
            QVERIFY(player.pCell->m_pOnScreenPtzController->MovesCamera());
            QTest::mousePress(player.Display(), Qt::LeftButton);
            QTest::mouseDClick(player.Display(), Qt::LeftButton);
            QTest::mouseRelease(player.Display(), Qt::LeftButton);
        }
        // One signal for each of the four modes.
        QCOMPARE(spy.size(), 4);
    }

    void AJumpAfterAStopIsMaskedAgain()
    {
        AddMaskedCamera();
        Player player;
        QVERIFY(player.Replay("CAM-X"));
        QVERIFY(IsMasked(player, true));
        player.Choose(PlaybackActionPrivacy);
        QTRY_VERIFY(IsMasked(player, false));
        player.Choose(PlaybackActionStop);
        // After a stop, a jump starts a new playback. The mask lifted in the old one must be back,
        // and the menu must say so.
        QVERIFY(player.Display()->SetPlaybackTime(TEN - 600));
        QTRY_VERIFY(!player.Frame().isNull());
        QVERIFY(IsMasked(player, true) && player.Menu()->GetPrivacyState());
    }

    // The access mode decides between device and cloud. The second column tells what the cell
    // shows beforehand: nothing, the picture of CAM-A, or that picture after its device was lost.
    void AsksForTheKeyOfEncryptedRecordings_data()
    {
        QTest::addColumn<int>("accessMode");
        QTest::addColumn<QString>("live");
        QTest::newRow("device") << 0 << "";
        QTest::newRow("device, over another's picture") << 0 << "CAM-A";
        QTest::newRow("cloud") << 1 << "";
        QTest::newRow("cloud, over another's picture") << 1 << "CAM-A";
        QTest::newRow("cloud, over another's lost picture") << 1 << "CAM-A, lost";
    }

    void AsksForTheKeyOfEncryptedRecordings()
    {
        QFETCH(int, accessMode);
        QFETCH(QString, live);
        // The key belongs to the device of CAM-X alone, so CAM-A can be watched without one.
        AddSpecialCamera([=](host::Device& device, host::Camera&) {
            device.data.iAccessMode = accessMode;
            device.strVideoKey = "key";
        });
        Player player;
        QVERIFY(live.isEmpty() || player.Watch("CAM-A"));
        if (live.endsWith("lost")) {
            Site().SetDeviceOnline("device", false);
            QTRY_VERIFY(!player.pCell->IsPreviewing());
        }
        // Starts the playback straight from the camera, since the menu of the cell would offer the
        // camera it is showing.
        player.pCell->StartInstantPlayback(Site().FindCamera("CAM-X").get(), 300);
        QTRY_VERIFY(!player.pCell->IsStreamKeyWindowHidden());
        // While the key is being asked for nothing plays, and the cell stays in its live view.
        QVERIFY(player.pCell->IsLiveViewShown() && !player->IsPlaybacking());
        player.pCell->findChild<QLineEdit*>("m_pLineEditStreamKey")->setText("key");
        player.pCell->findChild<QPushButton*>("m_pBtnOK")->click();
        // Feeds in the end of the refused attempt by hand, after the key was given. It must not be
        // taken for the end of the new attempt.
        CPlaybackObserver::Param param;
        param.iCode = CPlaybackObserver::STOPPED; // the refused one's end may come late
        player->UpdatePlayback(param);
        QTRY_VERIFY(!player.pCell->IsLiveViewShown() && player.pCell->IsStreamKeyWindowHidden());

        // A device that has learnt the key by itself only wants a new start.
        QVERIFY(player.Display()->SetPlaybackTime(TEN - 2000));
        // The jump to TEN - 2000 makes the new start visible, because only a playback begun afresh
        // stands near TEN - 300 again.
        param.iCode = 31;
        player->UpdatePlayback(param);
        QTRY_VERIFY(player.IsAbout(TEN - 300));
    }

    void RestartsWithTheRightStreamKey()
    {
        Player player;
        QVERIFY(player.Replay());
        // Reports a problem with the key in the middle of a playback. The playback ends and the
        // key is asked for.
        player.pCell->onPlaybckInputStreamKey("CAM-A", true);
        QVERIFY(!player.pCell->IsStreamKeyWindowHidden() && !player->IsPlaybacking());
        // A right key starts the playback from its beginning and takes the window for the key
        // away.
        player.pCell->OnStreamKeyCorrect();
        QTRY_VERIFY(player->IsSequencePlaybacking() && player.pCell->IsStreamKeyWindowHidden());
        QVERIFY(player.IsAbout(TEN - 300));
        // Stopping the live view ends a playback lying over it as well.
        player.pCell->StopLiveView();
        QVERIFY(player.pCell->IsLiveViewShown() && !player->IsPlaybacking());
    }

    void LeavesTheJumpToThoseInStep()
    {
        Player player;
        QVERIFY(player.Replay());
        InStep inStep;
        player.Display()->SetSyncPlaybackController(&inStep);
        player.Display()->SetPlaybackTime(QDateTime::fromSecsSinceEpoch(TEN - 900));
        // The jump goes to the controller alone. This display keeps its own place and waits to be
        // moved with the others.
        QCOMPARE(inStep.tmAsked, TEN - 900);
        QVERIFY(player.IsAbout(TEN - 300));
    }

    void AsksBeforeItLeavesThoseInStep()
    {
        AddSpecialCamera([](host::Device& device, host::Camera&) { device.data.iAccessMode = 2; });
        Player player;
        QVERIFY(player.Replay("CAM-X"));
        InStep inStep;
        player.Display()->SetSyncPlaybackController(&inStep);
        player.Choose(PlaybackActionPause);
        // First the guard declines: the cell stays paused and the others run on. Then he agrees:
        // the cell plays and the common playback is stopped.
        for (const bool bLeave : {false, true}) {
            // Set up before the choice, as Choose does not return until the question is answered.
            // done takes 0 for rejected and 1 for accepted.
            QTimer::singleShot(
                0, [bLeave] { qobject_cast<QDialog*>(QApplication::activeModalWidget())->done(bLeave); });
            player.Choose(PlaybackActionPlay);
            QCOMPARE(player->IsPlayingNormally(), bLeave);
            QCOMPARE(inStep.bRunning, !bLeave);
        }
    }

    void ShowsTheLevelOfAMicrophone()
    {
        host::Elements::Instance().Add(host::AudioInput{"MIC", "Microphone", "CAM-A"});
        kestro::IElement* pMicrophone = host::Elements::Instance().Find("MIC").get();
        Player player;
        TimeSpan span{QDateTime::fromSecsSinceEpoch(TEN - 60), QDateTime::fromSecsSinceEpoch(TEN)};
        // Without a span there is nothing to play, and the start has to say so.
        QVERIFY(!player.Display()->StartPlaybackBySpans(pMicrophone, {}, -1));
        for (int i = 0; i < 2; ++i) // the second over the first
            QVERIFY(player.Display()->StartPlaybackBySpans(pMicrophone, {&span}, -1));
        // A microphone has no picture, yet frames arrive, because the level is drawn as one. The
        // colour near the upper right corner is that of its empty ground.
        QTRY_VERIFY(!player.Frame().isNull() &&
                    player.Frame().pixelColor(630, 5) == QColor(0x19, 0x1C, 0x1F));
        QTRY_VERIFY(player.pCell->findChild<QWidget*>("m_pAnalyzeResultLabel")->isHidden()); // of a picture
        // Entries that need a camera picture must not be offered for sound.
        for (const auto enPicture : {PlaybackActionScreenshot, PlaybackActionDigitalZoom})
            QVERIFY(!player.Menu()->IsActionVisible(enPicture));
        player.Choose(PlaybackActionRecording);
        const time_t tmClip = player->GetOSDTime();
        QVERIFY(player->IsClips());
        // Lets the clip grow by more than a second, which the size checked at the end depends on.
        QTRY_VERIFY(player->GetOSDTime() > tmClip + 1);
        // Removing the microphone ends the playback, and the clip still has to be finished as a
        // file.
        player.pCell->OnPlaybackElementRemoved("MIC");
        QVERIFY(player.pCell->IsLiveViewShown() && !player->IsPlaybacking());
        QTRY_VERIFY(!Titles().isEmpty() && Notices().Notices().back().strPath.endsWith(".wav"));
        QVERIFY(QFileInfo(Notices().Notices().back().strPath).size() > 2 * host::SoundRate); // a second
    }

    // Nine moments with four ends each make 36 rows, named for example "closed in zoom".
    void EndsAtAnyMoment_data()
    {
        QTest::addColumn<QString>("moment");
        QTest::addColumn<QString>("end");
        for (const char* szMoment :
             {"search", "clip", "zoom", "reverse", "menu", "new tag", "renaming", "capture", "mail"})
            for (const char* szEnd : {"left", "closed", "removed", "forbidden"})
                QTest::addRow("%s in %s", szEnd, szMoment) << szMoment << szEnd;
    }

    void EndsAtAnyMoment()
    {
        QFETCH(QString, moment);
        QFETCH(QString, end);
        host::Recordings::AddTag("CAM-A", TEN - 1000, "van");
        Player player;
        const auto End = [&] {
            // Twice over, because an end may meet a playback that has already ended. The second
            // delete meets a null QPointer and does nothing.
            for (int i = 0; i < 2; ++i) {
                if (end == "left") {
                    player.pCell->GotoLiveView(true);
                } else if (end == "closed") {
                    delete player.pCell;
                } else if (end == "removed") {
                    player.pCell->OnCameraRemoved("CAM-A");
                    Site().RemoveCamera("CAM-A");
                } else {
                    ForbidCamera(Rights::Playback, "CAM-A");
                    // A playback may have begun since the live menu was opened.
                    player.LiveMenu()->GetInstantPlaybackMenu()->actions().at(3)->trigger();
                }
            }
        };
        QSignalSpy tagsFound(player.operator->(), &CInstantPlaybackController::SignalSearchLabelFileComplete);
        QSignalSpy clipping(player.pCell, &Cell::signalPlaybackRecordStateChange);
        // A search is caught before any playback runs, so for that moment the live picture is
        // enough.
        QVERIFY(moment == "search" ? player.Watch() : player.Replay());
        if (moment == "search") {
            // The end follows at once, while the search for recordings is still under way.
            player.pCell->StartInstantPlayback(Site().FindCamera("CAM-A").get(), 300);
            End();
        } else if (moment == "menu") {
            // The menu blocks in its own event loop, where the timer fires. Its context is the
            // page and not the cell, because the end may delete the cell.
            QTimer::singleShot(0, &player.Page(), End);
            player.pCell->OnShowMenu({50, 50});
        } else if (moment == "new tag") {
            QTimer::singleShot(0, &player.Page(), End);
            player.Choose(PlaybackActionAddCustomTag);
        } else if (moment == "renaming") {
            QTRY_VERIFY(!tagsFound.isEmpty());
            player.Choose(PlaybackActionEditTag);
            const auto* pView = player.pCell->findChild<CPlaybackEditTag*>()->findChild<CTableView*>();
            // The fourth column holds the icon for renaming. A real click on it, 16 pixels from
            // the left edge, goes through the table's own mouse handling and opens the dialog.
            const QRect rcEdit = pView->visualRect(pView->model()->index(0, 3));
            QTimer::singleShot(0, &player.Page(), End);
            QTest::mouseClick(pView->viewport(), Qt::LeftButton, {},
                              rcEdit.topLeft() + QPoint(16, rcEdit.height() / 2));
            QVERIFY(!player.pCell || !player->IsPlaybacking()); // it has ended inside the dialog
        } else {
            player.Choose(moment == "clip"      ? PlaybackActionRecording
                          : moment == "zoom"    ? PlaybackActionDigitalZoom
                          : moment == "reverse" ? PlaybackActionBackPlay
                          : moment == "capture" ? PlaybackActionCustomCapture
                                                : PlaybackActionSendCaptureFileEmail);
            for (int i = 0; i < 3; ++i) { // the first may have been begun before
                // Each new frame has another cache key. Three changes make sure that pictures have
                // come since the choice, so a clip has something in it.
                const qint64 iFrame = player.Frame().cacheKey();
                QTRY_VERIFY(player.Frame().cacheKey() != iFrame);
            }
            End();
        }
        // The capture dialog already has its picture, so it must still save it after the playback
        // has ended, as long as the cell lives.
        if (moment == "capture" && player.pCell) {
            auto* pDialog = player.pCell->findChild<CCustomCaptureDialog*>();
            pDialog->SetFileName("named");
            pDialog->OnOKBtnClicked();
            QVERIFY(pDialog->GetPicPath().contains("named") && QFile::exists(pDialog->GetPicPath()));
        }
        // Whatever ended the playback, the clip must have been closed properly, so that a reader
        // can open it. This is looked up in the site's folder, as the cell may be gone.
        if (moment == "clip") {
            QVERIFY(clipping.contains({true}));
            QDirIterator clips(m_site->Folder(), {"*.mp4"}, QDir::Files, QDirIterator::Subdirectories);
            QVERIFY(clips.hasNext());
            QVERIFY(Avlume::VideoReader().Open(clips.next().toStdString()));
        }
        if (!player.pCell)
            return;
        if (end == "forbidden") // known only when the search has ended
            QTRY_VERIFY(Noticed("You have no permission"));
        QVERIFY(player.pCell->IsLiveViewShown() && !player->IsPlaybacking());
        QCoreApplication::processEvents();
        player.pCell->StopLiveView();
        // Painting of the live window must be switched on again, or it would stay frozen after the
        // interrupted change.
        QTRY_VERIFY(player.Child("m_pLiveViewWindow")->updatesEnabled());
        // The cell has to be of further use. CAM-B is taken because CAM-A may be removed or
        // forbidden by now.
        QVERIFY(player.Replay("CAM-B"));
        // Fails if the ended playback still held the single reverse playback there is.
        QVERIFY(player->StartReversePlayback(TEN, false));
    }

    // --- the menu alone ---

    void TheMenuReportsEachChoiceOnce()
    {
        CPlaybackMenuManager menu(nullptr);
        menu.CreateMenu(
            {PlaybackActionOtherCaptureModes, PlaybackActionTagControl, PlaybackActionTranscodingPlayback});
        // No separator may stand at the top when the groups before it are left out, and an entry
        // that was not asked for is null.
        QVERIFY(!menu.actions().first()->isSeparator() && !menu.GetAction(PlaybackActionPlay));
        // Without an entry for the mask the state cannot be switched off, so it still reads as
        // masked.
        menu.SetPrivacyState(false);
        QVERIFY(menu.GetPrivacyState());

        QStringList listChosen;
        connect(&menu, &CPlaybackMenuManager::SignalPlaybackMenuTriggered, this,
                [&](const PlaybackMenuParam& param) {
                    listChosen << QString::asprintf("%d %d %d %d", param.enActionType, param.iResolution,
                                                    param.iBitRate, param.iFrameRate);
                });
        for (const auto enType : {PlaybackActionAddCustomTag, PlaybackActionSendCaptureFileEmail}) {
            // A disabled QAction ignores trigger, so each entry is enabled first.
            menu.SetActionEnabled(enType, true);
            menu.GetAction(enType)->trigger();
        }
        menu.SetActionEnabled(PlaybackActionTranscodingPlayback, true);
        auto* pStart = menu.findChild<QPushButton*>("m_pBtnPlayback");
        // Once with the form as it opens and once with all three boxes changed, to see that each
        // box reaches its own field.
        pStart->click();
        menu.findChild<QComboBox*>("m_pComboResolution")->setCurrentText("HD1080i");
        menu.findChild<QComboBox*>("m_pComboVideoBitrate")->setCurrentText("4096");
        menu.findChild<QComboBox*>("m_pComboFrameRate")->setCurrentText("15");
        pStart->click();
        // The fields carry codes and not the texts of the boxes: "HD1080i" arrives as 27, "4096"
        // as 25 and "15" as 14. Each choice appears once and in the order made.
        QCOMPARE(listChosen, (QStringList{"12 0 0 0", "20 0 0 0", "14 0 1 0", "14 27 25 14"}));
    }

    void OffersWhatACameraCanTranscode()
    {
        CConvertPlaybackMenuWidget form(nullptr);
        // Camera A lists 99 among its frame rates and its bit rates, which the form has no text
        // for. It must leave them out: 0 and 14 become "FullFrame" and "15", and 19 and 23 become
        // "1024" and "2048".
        form.SetResolutionAbility(
            {{7, "A", {0, 14, 99}, 0, 0, 0, true, {19, 99, 23}}, {8, "B", {5}, 32, 64, 48, false, {}}});
        const auto Items = [&](const char* szBox) {
            QStringList listItems;
            const auto* pBox = form.findChild<QComboBox*>(szBox);
            for (int i = 0; i < pBox->count(); ++i)
                listItems << pBox->itemText(i);
            return listItems.join(' ');
        };
        QCOMPARE(Items("m_pComboVideoBitrate"), "1024 2048");
        QCOMPARE(Items("m_pComboFrameRate"), "FullFrame 15");
        // B has no bit rates of its own, so those of A must go and the box stays empty.
        form.findChild<QComboBox*>("m_pComboResolution")->setCurrentText("B");
        QCOMPARE(Items("m_pComboVideoBitrate"), "");
    }
};

// The moc file is included below because the class with Q_OBJECT is defined in this source and not
// in a header.
TEST_MAIN(PlaybackCellTest)
#include "PlaybackCellTest.moc"

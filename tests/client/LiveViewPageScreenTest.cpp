/*
 * Plays a guard's work on the live-view page with mouse events and compares what cells, camera
 * tree, PTZ panel and demonstration site then show. For each test init builds the site and opens a
 * page, and cleanup closes it. The helpers at the end come in two groups, one reading the screen
 * by cell number, the other clicking, choosing and dragging. Tests steer the far side through
 * Site(), which refuses calls, sends notices or takes cameras away. What must hold at once is
 * checked with QVERIFY, what may take the event loop a while with the QTRY macros.
 */
#include "GuardHands.h"
#include "LivePageRig.h"
#include "client/LiveView/CameraTree.h"
#include "client/LiveView/CellGrid.h"
#include "client/LiveView/OwnWindow.h"
#include "client/LiveView/OwnWindowStrip.h"
#include "client/NoticePopups.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/LiveView/alarm/AlarmIOControlWidget.h"
#include "playwindow/ui/LiveView/badges/CameraStateParentBar.h"
#include "playwindow/ui/LiveView/badges/StreamStateBadges.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/LiveView/overlay/LiveViewWndTitle.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayToolBar.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"
#include "site/Fittings.h"
#include "site/PtzUnit.h"
#include "site/transfer/DeviceServer.h"
#include "support/ChooseEntry.h"
#include "support/Host.h"
#include "support/TestMain.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtGui/QDrag>
#include <QtGui/QScreen>
#include <QtGui/QWindow>
#include <QtWidgets/QAbstractButton>
#include <QtWidgets/QCheckBox>
#include <QtWidgets/QGraphicsView>
#include <QtWidgets/QLabel>
#include <QtWidgets/QLineEdit>
#include <QtWidgets/QMenu>
#include <QtWidgets/QTreeView>

using Cell = CStreamPlayWindowWithTask;

// The live-view page over the demonstration site, used as a guard does: with the mouse.
class LiveViewPageScreenTest : public QObject, private LivePageRig
{
    Q_OBJECT

private slots:
    void initTestCase() { ApplyLook(); }

    void init()
    {
        OpenPage();
        // The tree belongs to the page, so the pointer is looked up again for every new one.
        m_pTree = m_pPage->findChild<CameraTree*>();
    }

    // Qt Test calls it after a failed test too, so the next one starts without the old page.
    void cleanup() { ClosePage(); }

    void playsACameraWhereItIsDropped()
    {
        QCOMPARE(Invitation(2), "Drag a camera here");
        const int iCameras = m_pTree->model()->rowCount(Find("Entrance"));
        DropCamera("Main gate", 2);
        QCOMPARE(CameraIn(2), "cam-gate");
        QTRY_VERIFY2(CountColors(2) > 1000, "no live picture is seen");
        QCOMPARE(Invitation(2), "");
        QCOMPARE(m_pTree->model()->rowCount(Find("Entrance")),
                 iCameras); // the camera is not taken out of the tree

        // Another one in the same cell takes its place, a second look at the tree finds it again.
        DropCamera("Lobby", 2);
        QCOMPARE(CameraIn(2), "cam-lobby");
        DropCamera("Car park", 0);
        // Lobby already plays in cell 2, so choosing it selects that cell and opens no second
        // picture in the free cell 1.
        Choose("Lobby");
        QCOMPARE(Playing(), (QStringList{"cam-park", "", "cam-lobby", ""}));
        QCOMPARE(m_pPage->focusWidget(), At(2));

        NoticePopups notices(m_pPage.get());
        notices.KeepClear(m_pPage->GetPtzSide());
        notices.Show({{}, Viewdex::Notice::Kind::Information, "High", QString("\n").repeated(4), {}});
        const auto* pNotice = m_pPage->findChild<NoticePopup*>();
        QVERIFY(QTest::qWaitForWindowExposed(pNotice->windowHandle()));
        // The point is the one where Drag lets go. The notice must cover it, or the drop that
        // follows would not show that a camera can be dropped through a notice.
        QVERIFY(pNotice->geometry().contains(At(3)->mapToGlobal(At(3)->rect().center() + QPoint(20, 20))));
        DropCamera("Main gate", 3);
        QCOMPARE(CameraIn(3), "cam-gate");
    }

    void exchangesCellsWithoutStartingThemAgain()
    {
        DropCamera("Main gate", 0);
        DropCamera("Lobby", 1);
        QTRY_VERIFY(At(0)->IsPreviewing() && At(1)->IsPreviewing());
        // Counted before the drags and again after them: an equal number shows that the running
        // previews were moved and not started anew.
        const int iStarts = Site().CountCalls("StartPreview");
        Drag(*At(0), At(0)->rect().center(), *At(1));
        QCOMPARE(Playing(), (QStringList{"cam-lobby", "cam-gate", "", ""}));
        Drag(*At(1), At(1)->rect().center(), *At(3));
        QCOMPARE(Playing(), (QStringList{"cam-lobby", "", "", "cam-gate"}));
        QCOMPARE(Site().CountCalls("StartPreview"), iStarts);
        QTRY_VERIFY(CountColors(3) > 1000 && CountColors(1) < 100);
    }

    // The release comes with the last part of the way, as when the client has stood still.
    void endsADragWithTheButton()
    {
        DropCamera("Main gate", 0);
        QTRY_VERIFY(At(0)->IsPreviewing());
        QWindow* const pWindow = m_pPage->windowHandle();
        const QPoint ptRow = m_pTree->visualRect(Find("Lobby")).center();
        for (const QPoint& pt : {At(0)->mapTo(m_pPage.get(), At(0)->rect().center()),
                                 m_pTree->viewport()->mapTo(m_pPage.get(), ptRow)}) {
            int iLooks = 0; // while something is dragged
            QTimer hand;
            hand.callOnTimeout([&] {
                // Level 0 means that no drag is running its loop yet, and such a tick is not
                // counted.
                if (thread()->loopLevel() == 0)
                    return;
                // The first tick moves the pointer with no button held, which has to end the drag.
                // A second tick would mean that it goes on, and cancels it so that the test does
                // not hang.
                if (++iLooks == 1)
                    QTest::mouseMove(pWindow, pt + QPoint(40, 0));
                else
                    QDrag::cancel();
            });
            hand.start(10);
            QTest::mousePress(pWindow, Qt::LeftButton, {}, pt);
            QTest::mouseMove(pWindow, pt + QPoint(5, 0));
            // Qt delivers a release at a new place as a move followed by the release, so a drag
            // that begins in this move runs its loop before the release is delivered.
            QTest::mouseRelease(pWindow, Qt::LeftButton, {}, pt + QPoint(30, 0));
            // 0 would mean that no drag began, 2 that it outlived the released button.
            QCOMPARE(iLooks, 1);
        }
    }

    void endsOwnWindowsWithTheirElementAndWithThePage()
    {
        // A QPointer turns null when its window is deleted, which is how the end is seen below.
        const QPointer<OwnWindow> pGate = m_pPage->OpenOwnWindow("cam-gate");
        Choose("Lobby microphone");
        Choose("Lobby microphone"); // brings the same window to the front
        QCOMPARE(m_pPage->findChildren<OwnWindow*>().size(), 2);
        const QPointer<OwnWindow> pMicrophone = m_pPage->findChildren<OwnWindow*>().last();
        QTRY_VERIFY(pGate->GetPlayWindow().IsPreviewing() && pMicrophone->GetPlayWindow().IsOtherPlaying());

        Site().RemoveCamera("cam-lobby"); // and its microphone
        // Playing ends within the call itself, while the window is deleted later; EndWork keeps
        // the same order.
        QVERIFY(!pMicrophone->GetPlayWindow().IsOtherPlaying());
        QTRY_VERIFY(!pMicrophone);
        m_pPage->EndWork();
        QVERIFY(!pGate->GetPlayWindow().IsLiveViewWorking());
        QTRY_VERIFY(!pGate);
    }

    void downloadsTheMinutesThatArePlayed()
    {
        host::Site& site = Site();
        site.Refuse("DeviceDownload", "cam-lobby", 4, 1, -1); // the question is enough
        DropCamera("Lobby", 0);
        QVERIFY(guard::Choose(*At(0), {"Instant playback", "Last 5 min"}));
        QTRY_VERIFY(At(0)->IsSequencePlaybacking());
        const std::time_t tClicked = std::time(nullptr) - 900;
        emit At(0)->findChild<KestroGUIToolkit::CMultiTimeSlider*>()->SignalMouseClick(tClicked);

        const auto asksFor = [&](std::time_t tBegin, std::time_t tEnd) {
            std::string strSpan = host::StreamAddressOf("", 1, tBegin, tEnd);
            // Only the part from the question mark on is compared, which carries the time span, so
            // what stands before it does not matter.
            strSpan.erase(0, strSpan.find('?'));
            return guard::Choose(*At(0), {"Download"}) && testsupport::Eventually([&] {
                       return std::ranges::any_of(site.Journal(), [&](const host::JournalLine& line) {
                           return line.strOperation == "DeviceDownload" &&
                                  line.strArguments.ends_with(strSpan);
                       });
                   });
        };
        // Before Stop the span runs from the clicked time for 300 seconds: a click at 10:00:00
        // asks for 10:00:00 to 10:05:00.
        QVERIFY(asksFor(tClicked, tClicked + 300));
        QVERIFY(guard::Choose(*At(0), {"Stop"}));
        const std::time_t tShown = At(0)->GetInstantPlaybackWnd()->Controller()->GetShownTime();
        // After Stop the span lies around the time shown, 150 seconds to each side: 10:00:04 gives
        // 09:57:34 to 10:02:34.
        QVERIFY(std::abs(tShown - tClicked) < 100 && asksFor(tShown - 150, tShown + 150));
    }

    // A menu writes into itself after its entry has returned.
    void keepsAnOwnWindowUntilItsMenuHasReturned()
    {
        const QPointer<OwnWindow> pOwn = m_pPage->OpenOwnWindow("cam-ramp");
        QTRY_VERIFY(pOwn->GetPlayWindow().IsPreviewing());
        // -1 stands for a window that still exists; any other value is the loop level at which it
        // was destroyed.
        int iLoopsAtTheEnd = -1;
        QTimer trouble;
        // The timer is the context object, so the connection ends with it and the lambda cannot
        // touch locals that are gone.
        connect(pOwn, &QObject::destroyed, &trouble, [&] { iLoopsAtTheEnd = thread()->loopLevel(); });
        trouble.callOnTimeout([] {
            // An active modal widget means that the menu entry is still waiting for its dialog, so
            // the camera goes away in the middle of the entry.
            if (QApplication::activeModalWidget())
                Site().RemoveCamera("cam-ramp");
        });
        trouble.start(10);
        QVERIFY(guard::Choose(*pOwn, {"Link a door"}));
        // The window may go only outside of nested loops, when menu and dialog have returned.
        QTRY_COMPARE(iLoopsAtTheEnd, 0);
    }

    void keepsAnOwnWindowTidyToItsEnd()
    {
        const QPointer<OwnWindow> pOwn = m_pPage->OpenOwnWindow("cam-fisheye");
        CStreamPlayWindow& window = pOwn->GetPlayWindow();
        QTRY_VERIFY(window.findChild<CCameraStateParentBar*>());
        const QWidget* pBadges = window.findChild<CCameraStateParentBar*>();
        window.onShowAudioAlarmSign(true);
        QTRY_VERIFY(pBadges->isVisible());
        window.OnLiveViewActionTriggered(CLiveViewMenuMgr::ActionInstantPlayback, 300, 1);
        QTRY_VERIFY(!window.IsLiveViewShown());
        QVERIFY(!pBadges->isVisible());
        const auto lstSliders = pOwn->findChildren<KestroGUIToolkit::CMultiTimeSlider*>();
        // isHidden tells what was hidden on purpose, whatever the state of the parents, so a
        // second slider left open would be counted.
        QCOMPARE(std::ranges::count_if(lstSliders, [](const QWidget* p) { return !p->isHidden(); }), 1);
        window.GotoLiveView(true);
        QVERIFY(pBadges->isVisible());

        const QList<QCheckBox*> lstBoxes = pOwn->findChild<OwnWindowStrip*>()->findChildren<QCheckBox*>();
        QCOMPARE(std::ranges::count_if(lstBoxes, &QWidget::isVisible), 1); // it sees no goods
        QTRY_VERIFY(pOwn->minimumWidth() < 200);                           // the playback bar has gone
        // The width of 200 can be reached only after the wait above, since Qt does not shrink a
        // widget below its minimum.
        pOwn->resize(200, 300);
        QTRY_VERIFY(std::ranges::none_of(lstBoxes, &QWidget::isVisible));

        // As a window manager does it: the native windows go before the widgets, without a warning.
        window.onShowFisheye();
        QVERIFY(window.IsFishEyeExpanded());
        pOwn->windowHandle()->close();
        QTRY_VERIFY(!pOwn);
        QGuiApplication::sync();
    }

    void keepsTheStripOfAnOwnWindowInLineWithItsPlayback()
    {
        const QPointer<OwnWindow> pOwn = m_pPage->OpenOwnWindow("cam-gate");
        CStreamPlayWindow& window = pOwn->GetPlayWindow();
        const auto* pStrip = pOwn->findChild<OwnWindowStrip*>();
        const auto* pSound = pStrip->findChild<QToolButton*>();
        const auto* pSiren = pStrip->findChild<CStreamAudioAlarmStateBar*>();
        QTRY_VERIFY(window.IsPreviewing());
        emit window.BottomBar().signalOpenAudio(true);
        QVERIFY(pSiren->isVisible() && pSound->isEnabled());

        window.OnLiveViewActionTriggered(CLiveViewMenuMgr::ActionInstantPlayback, 300, 1);
        QTRY_VERIFY(!window.IsLiveViewShown());
        QVERIFY(!pSiren->isVisible());
        QTRY_VERIFY(pSound->isEnabled());
        KestroPlayWindow::CBaseCameraPlaybackController& player =
            *window.GetInstantPlaybackWnd()->Controller();
        QVERIFY(player.StartReversePlayback(player.GetOSDTime(), false));
        // Pause being offered is taken as the sign that reverse playback runs; before that the
        // next check would prove little.
        QTRY_VERIFY(player.Offers(KestroPlayWindow::PlaybackMenuParam::PlaybackActionPause));
        QVERIFY(!pSound->isEnabled()); // backwards nothing is to be heard
        player.StopPlayback();
        QVERIFY(!pSound->isEnabled());
        window.GotoLiveView(true);
        QVERIFY(pSiren->isVisible() && pSound->isEnabled());
    }

    void playsBackInTheSameCell()
    {
        DropCamera("Main gate", 0);
        QTRY_VERIFY(CountColors(0) > 1000);
        ChooseEntry(At(0)->findChild<CLiveViewMenuMgr*>()->GetInstantPlaybackMenu()->actions().at(3));
        QTRY_VERIFY(!At(0)->IsLiveViewShown());
        QTRY_VERIFY2(CountColors(0) > 1000, "no recording is seen");
        Choose("Main gate"); // in the tree
        QVERIFY(At(0)->IsLiveViewShown());

        // A microphone chosen in the tree plays in the selected cell, so cell 0 is selected first.
        At(0)->SetSelected(true);
        emit m_pTree->MicrophoneChosen("mic-lobby");
        QTRY_VERIFY(At(0)->IsSequencePlaybacking() && CountColors(0) < 1000);
        // Unlike a plain index, a persistent one follows its row and turns invalid when the row is
        // removed.
        const QPersistentModelIndex row = Find("Lobby microphone");
        Site().RemoveCamera("cam-lobby"); // and its microphone
        QVERIFY(At(0)->IsLiveViewShown() && !row.isValid());
        QTRY_VERIFY2(CountColors(0) > 1000, "the live picture has not come back");
    }

    void saysWhenACameraMayNotBeSeen()
    {
        host::Site& site = Site();
        ForbidCamera(Rights::LiveView, "cam-lobby");
        DropCamera("Lobby", 1);
        // The right is checked before the site is asked, so no start has reached it.
        QCOMPARE(site.CountCalls("StartPreview"), 0);
        QCOMPARE(Playing(), (QStringList{"", "", "", ""}));
        QCOMPARE(Message(1), "You have no permission for this");
        QCOMPARE(Invitation(1), "");

        QTest::mouseMove(At(1));
        QTest::mouseClick(At(1)->m_pCloseBtn, Qt::LeftButton);
        QCOMPARE(Message(1), "");
        QCOMPARE(Invitation(1), "Drag a camera here");
    }

    void asksForTheRightOfAnOwnWindowEachTime_data()
    {
        // The enum travels as an int, a type that Qt Test can store without a declaration; QFETCH
        // reads it under the same name.
        QTest::addColumn<int>("notice");
        QTest::newRow("plays on after the time limit") << int(CPreviewObserver::CLOUD_TIME_LIMIT);
        QTest::newRow("gets its key") << int(CPreviewObserver::STREAM_KEY_NEEDED);
        QTest::newRow("begins anew") << int(CPreviewObserver::RESTART_WANTED);
    }

    // A running own window loses its right, and then one of three notices makes it start again.
    // Each way has to ask for the right anew and end in the same message.
    void asksForTheRightOfAnOwnWindowEachTime()
    {
        QFETCH(int, notice);
        OwnWindow* pOwn = m_pPage->OpenOwnWindow("cam-store");
        const CStreamPlayWindow& window = pOwn->GetPlayWindow();
        QTRY_VERIFY(guard::ShowsPicture(window)); // its start would hide the question for the key
        ForbidCamera(Rights::LiveView, "cam-store");
        host::Site::Notification notification;
        notification.iKind = notice;
        notification.bFlag = true;
        Site().Notify("cam-store", notification);
        // The third notice needs no branch: RESTART_WANTED makes the window begin anew without a
        // press.
        if (notice == CPreviewObserver::CLOUD_TIME_LIMIT) {
            QVERIFY(guard::Press(window, "m_pCenterPlayBtn"));
        } else if (notice == CPreviewObserver::STREAM_KEY_NEEDED) {
            QTRY_VERIFY(!window.IsStreamKeyWindowHidden());
            window.findChild<QLineEdit*>("m_pLineEditStreamKey")->setText("harbour7");
            QVERIFY(guard::Press(window, "m_pBtnOK"));
        }
        QTRY_VERIFY(guard::Says(window, "You have no permission for this"));
        QVERIFY(!window.IsLiveViewWorking());
        // The one call is the start from before the right was withdrawn.
        QCOMPARE(Site().CountCalls("StartPreview", "cam-store"), 1);
    }

    void followsACameraThatGoesOffline()
    {
        DropCamera("Main gate", 0);
        QTRY_VERIFY(At(0)->IsPreviewing());
        const QVariant vPlaying = Icon("Main gate");
        Site().SetDeviceOnline("dev-gate", false);
        QTRY_VERIFY(Message(0).contains("offline"));
        QCOMPARE(Title(0), "Main gate");
        QVERIFY(Icon("Main gate") != vPlaying);
        QCOMPARE(Find("Main gate").data(Qt::ToolTipRole).toString(), "Offline");
        Site().SetDeviceOnline("dev-gate", true);
        // Nobody has touched the cell: it plays on by itself when the device is back.
        QTRY_VERIFY(At(0)->IsPreviewing() && Message(0).isEmpty() && Title(0).isEmpty());
        QVERIFY(Icon("Main gate") == vPlaying);
    }

    void keepsThePlaceOfACameraThatWaitsToPlayOn()
    {
        Choose("Site hut");
        QTRY_VERIFY(At(0)->IsPreviewing());
        QCOMPARE(Title(0), ""); // the picture has the name in it
        host::Site::Notification limit;
        limit.iKind = CPreviewObserver::CLOUD_TIME_LIMIT;
        Site().Notify("cam-hut", limit);
        QTRY_VERIFY(!At(0)->IsLiveViewWorking());
        QCOMPARE(Title(0), "Site hut");
        QCOMPARE(Invitation(0), "");

        Choose("Lobby");
        // Cell 0 plays nothing but is not free: Lobby goes to cell 1, and Site hut later returns
        // to cell 0.
        QCOMPARE(Playing(), (QStringList{"", "cam-lobby", "", ""}));
        Choose("Site hut");
        QCOMPARE(Playing(), (QStringList{"cam-hut", "cam-lobby", "", ""}));
        QTRY_VERIFY(At(0)->IsPreviewing() && Title(0).isEmpty());

        // Brings cell 0 into the waiting state again; it is used before each further way in which
        // that state can end.
        const auto awaitLimit = [&] {
            Site().Notify("cam-hut", limit);
            return testsupport::Eventually([this] { return !At(0)->GetWaitingCameraGuid().empty(); });
        };
        QVERIFY(awaitLimit());
        auto* pPlay = At(0)->findChild<QAbstractButton*>("m_pCenterPlayBtn");
        // The refusal meets the first click only. The cell goes on waiting with button and title,
        // and the second click plays.
        Site().Refuse("StartPreview", "cam-hut", 50, 7);
        pPlay->click();
        QVERIFY(pPlay->isVisible() && Title(0) == "Site hut");
        pPlay->click();
        QTRY_VERIFY(At(0)->IsPreviewing());

        QVERIFY(awaitLimit());
        Choose("Site hut"); // selects its cell
        QTRY_VERIFY(At(0)->IsPreviewing());
        QVERIFY(awaitLimit());
        // A recording takes over the waiting cell. After it the cell is empty, for it no longer
        // waits for Site hut.
        m_pPage->findChild<CellGrid*>()->PlayBackMicrophone("mic-lobby");
        QTRY_VERIFY(!At(0)->IsLiveViewShown());
        QVERIFY(!pPlay->isVisible());
        At(0)->GotoLiveView(true);
        QCOMPARE(Invitation(0), "Drag a camera here");

        Choose("Site hut");
        QTRY_VERIFY(At(0)->IsPreviewing());
        QVERIFY(awaitLimit());
        using Permission = Viewdex::CPermissionManager;
        // A camera that may not be seen still replaces the one waiting: the cell shows its
        // message, and no longer the title Site hut.
        Site().Forbid(Permission::CameraResource, Permission::LiveView, "cam-dock");
        DropCamera("Loading dock", 0);
        QVERIFY(!Message(0).isEmpty() && Title(0) != "Site hut");

        Choose("Site hut");
        QTRY_VERIFY(At(0)->IsPreviewing());
        QVERIFY(awaitLimit());
        Site().RemoveCamera("cam-hut");
        QCOMPARE(Invitation(0), "Drag a camera here");
    }

    void offersWhatTheDeviceHasFitted()
    {
        DropCamera("Loading dock", 0);
        QTRY_VERIFY(HasButton(*At(0), "Alarm outputs"));
        // Same cell, other device: the button must go again with the camera it belonged to.
        DropCamera("Main gate", 0);
        QTRY_VERIFY(!HasButton(*At(0), "Alarm outputs"));
        DropCamera("Staff door", 1);
        QTRY_VERIFY(HasButton(*At(1), "Lock operations"));
        const OwnWindow* pOwn = m_pPage->OpenOwnWindow("cam-intercom");
        QTRY_VERIFY(HasButton(*pOwn, "Lock operations"));

        const auto* pEntries = At(0)->findChild<CLiveViewMenuMgr*>();
        // The signal is emitted by hand to have the menu brought up to date without opening it.
        emit pEntries->GetMainMenu()->aboutToShow();
        const QMenu* pDevice = pEntries->GetMainMenu()->actions().last()->menu();
        QCOMPARE(pDevice->title(), "Device");
        ChooseEntry(pDevice->actions().first());
        QVERIFY(host::Fittings::Instance().IsOn("lock-gate"));
    }

    // Two cells show the same camera, and each must offer what fits the state the other has
    // brought about.
    void saysWhetherTheLockIsOpen()
    {
        DropCamera("Main gate", 0);
        DropCamera("Main gate", 1);
        QTRY_VERIFY(At(0)->IsPreviewing() && At(1)->IsPreviewing());
        QVERIFY(guard::Choose(*At(0), {"Device", "Open electric lock"}));
        QVERIFY(guard::Choose(*At(1), {"Device", "Turn on alarm lamp"}));
        DropCamera("Main gate", 0); // anew
        QTRY_VERIFY(At(0)->IsPreviewing());
        // The lamp was turned on in cell 1, so the newly started cell 0 has to offer the opposite.
        QVERIFY(guard::Choose(*At(0), {"Device", "Turn off alarm lamp"}));
        // The refused call leaves the lock open, and the entry must go on saying Close; the second
        // attempt then gets through.
        Site().Refuse("ARVEX_DVR_AlarmHostAssistantControl", "dev-gate", 50, 9);
        QVERIFY(guard::Choose(*At(1), {"Device", "Close electric lock"}));
        QVERIFY(host::Fittings::Instance().IsOn("lock-gate"));
        QVERIFY(guard::Choose(*At(1), {"Device", "Close electric lock"}));
        QVERIFY(!host::Fittings::Instance().IsOn("lock-gate"));
        // Open is offered in cell 0 although cell 1 closed the lock.
        QVERIFY(guard::Choose(*At(0), {"Device", "Open electric lock"}));
    }

    void offersWhatTheCameraCanDo()
    {
        DropCamera("Staff entrance", 0);
        DropCamera("Loading dock", 1);
        QTRY_VERIFY(At(0)->IsPreviewing() && At(1)->IsPreviewing());
        const auto isOffered = [this](int iCell, CLiveViewMenuMgr::LiveViewActionType enType) {
            return At(iCell)->findChild<CLiveViewMenuMgr*>()->GetAction(enType)->isVisible();
        };
        QTRY_VERIFY(!isOffered(0, CLiveViewMenuMgr::ActionFireSourceInformation) &&
                    isOffered(0, CLiveViewMenuMgr::ActionShieldedArea));
        QTRY_VERIFY(!isOffered(1, CLiveViewMenuMgr::ActionShieldedArea) &&
                    isOffered(1, CLiveViewMenuMgr::ActionFireSourceInformation) &&
                    !isOffered(1, CLiveViewMenuMgr::ActionPTZControl));

        const QList<QAction*> lstStreams =
            At(1)->findChild<CLiveViewMenuMgr*>()->GetStreamTypeMenu()->actions();
        QCOMPARE(std::ranges::count_if(lstStreams, &QAction::isVisible),
                 4); // three, and the automatic choice
        DropCamera("Car park", 1);
        QTRY_VERIFY(isOffered(1, CLiveViewMenuMgr::ActionPTZControl));
    }

    void saysWhyItCannotSteer()
    {
        const auto* pLine = m_pPage->findChild<QLabel*>("PtzLine");
        const auto* pButtons = m_pPage->findChild<QWidget*>("m_pContentFrame");
        DropCamera("Car park", 0);
        DropCamera("Lobby", 1);
        QTRY_COMPARE(pLine->text(), "Lobby is a fixed camera");
        QVERIFY(!pButtons->isEnabled());
        QTest::mouseClick(At(0), Qt::LeftButton);
        QTRY_VERIFY(pButtons->isEnabled());

        Site().SetDeviceOnline("dev-dome", false);
        QTRY_COMPARE(pLine->text(), "Car park is offline");
        QVERIFY(!pButtons->isEnabled());
        Site().SetDeviceOnline("dev-dome", true);
        QTRY_VERIFY(pButtons->isEnabled());

        // A copy of the fixed Lobby camera with an id and a channel of its own, and a name that
        // looks like markup.
        host::Camera camera;
        QVERIFY(Site().GetCamera("cam-lobby", camera));
        camera.strGuid = "cam-new";
        camera.strName = "<b>Gate</b>";
        camera.iChannel = 3;
        Site().AddCamera(camera);
        DropCamera("<b>Gate</b>", 0);
        QTRY_COMPARE(pLine->text(), "<b>Gate</b> is a fixed camera");
        // Qt shows a tooltip as rich text when it looks like it, so the name has to be escaped
        // there, while the label carries it unchanged.
        QVERIFY(pLine->toolTip().contains("&lt;b&gt;Gate"));
        DropCamera("Yard panorama", 0);
        QTRY_COMPARE(pLine->text(), "Yard panorama turns in its panoramic view");
    }

    void showsOneCellLargeAndBack()
    {
        DropCamera("Main gate", 0);
        DropCamera("Lobby", 3);
        const QRect place = At(3)->geometry();
        const QSize grid = At(3)->parentWidget()->size();
        DoubleClick(*At(3));
        // The large cell fills the grid except for 4 pixels in each direction: a grid of 900 x 600
        // gives 896 x 596.
        QCOMPARE(At(3)->size(), grid - QSize(4, 4));
        QVERIFY(!At(0)->isVisible() && At(0)->IsLiveViewWorking());
        DoubleClick(*At(3));
        QCOMPARE(At(3)->geometry(), place);
        QVERIFY(At(0)->isVisible());
        DoubleClick(*At(1)); // empty: nothing to enlarge
        QVERIFY(At(0)->isVisible());
    }

    void keepsTheSelectedCellInSight()
    {
        Click("9 pictures");
        QCOMPARE(Shown(), 9);
        // Dropping a camera selects cell 6, which lies outside the first four, so the smaller
        // layouts have to make room for it.
        DropCamera("Lobby", 6);
        Click("One picture");
        QCOMPARE(Shown(), 1);
        QVERIFY(At(6)->isVisible());
        Click("4 pictures");
        QCOMPARE(Shown(), 4);
        QVERIFY(At(6)->isVisible());
        Click("9 pictures");
        QCOMPARE(Shown(), 9);
        QCOMPARE(CameraIn(6), "cam-lobby");
    }

    void showsPicturesBeforeEmptyCells()
    {
        Click("9 pictures");
        const std::pair<const char*, int> aPlaces[] = {
            {"Main gate", 0}, {"Lobby", 3}, {"Corridor", 7}, {"Car park", 8}};
        for (const auto& [szName, iCell] : aPlaces)
            DropCamera(szName, iCell);
        // Cell 5 is selected and empty. The four playing cells 0, 3, 7 and 8 just fill the layout,
        // so the selection has to move to cell 0.
        QTest::mouseClick(At(5), Qt::LeftButton);
        Click("4 pictures");
        QCOMPARE(Shown(), 4);
        for (const auto& [szName, iCell] : aPlaces)
            QVERIFY2(At(iCell)->isVisible(), szName);
        QVERIFY(At(0)->IsSelected()); // the empty one has no place

        // Closing empties cell 3, and the layout is asked for again: the cell keeps its place and
        // is selected though only three pictures remain.
        At(3)->OnCloseBtnClicked();
        Click("4 pictures");
        QVERIFY(At(3)->isVisible() && At(3)->IsSelected() && Shown() == 4);
    }

    void findsCameras()
    {
        auto* pSearch = m_pPage->findChild<QWidget*>("CameraList")->findChild<QLineEdit*>();
        QTest::keyClicks(pSearch, "gate");
        QVERIFY(!IsHidden("Main gate") && !IsHidden("Back gate"));
        QVERIFY(IsHidden("Lobby") && IsHidden("Car park"));
        pSearch->clear();
        QVERIFY(!IsHidden("Lobby") && !IsHidden("Car park"));
    }

    void showsThatAnotherCellHasEndedAPatternRecording()
    {
        DropCamera("Car park", 1);
        // Both cells play the same camera; the one dropped last, in cell 0, is what the panel
        // steers.
        DropCamera("Car park", 0);
        auto* pPatterns = m_pPage->findChild<CPTZControlWnd*>()->findChild<QTreeView*>("m_pPatternView");
        const auto first = [&] { return pPatterns->model()->index(0, 2); };
        QTRY_VERIFY(At(0)->IsPreviewing() && At(1)->IsPreviewing() && first().isValid());
        // The view is known here only as a QTreeView, so its signal is called by name.
        QMetaObject::invokeMethod(pPatterns, "signalRecordControl", Q_ARG(QModelIndex, first()),
                                  Q_ARG(bool, true));
        QVERIFY(first().data(KestroGUIToolkit::RoleRecording).toBool());
        // Cell 1 ends the recording from outside; the panel on cell 0 must notice.
        At(1)->StopPreviewAndPlayback();
        QTRY_VERIFY(!first().data(KestroGUIToolkit::RoleRecording).toBool());
    }

    void steersTheSelectedCell()
    {
        DropCamera("Car park", 0);
        DropCamera("Loading yard", 1);
        CPTZControlWnd* pPanel = m_pPage->findChild<CPTZControlWnd*>();
        QTRY_COMPARE(pPanel->GetPTZControl()->GetCamera(), At(1)->GetPreviewCamera());
        QTest::mouseClick(At(0), Qt::LeftButton);
        QCOMPARE(pPanel->GetPTZControl()->GetCamera(), At(0)->GetPreviewCamera());

        const int iWidth = At(0)->width();
        Click("PTZ control");
        QVERIFY(!pPanel->isVisible());
        QTRY_VERIFY(At(0)->width() > iWidth);

        Site().RemoveCamera("cam-park");
        // Without waiting: the panel must have let go of the camera by the time the call returns.
        QVERIFY(!pPanel->GetPTZControl()->GetCamera());
        QCOMPARE(Playing(), (QStringList{"", "cam-yard", "", ""}));
        QTRY_COMPARE(Invitation(0), "Drag a camera here");
    }

    void shortensALongNameAboveThePanel()
    {
        host::Site& site = host::Site::Instance();
        host::Camera dome;
        QVERIFY(site.GetCamera("cam-park", dome));
        dome.strGuid = "cam-long";
        // 200 wide letters cannot fit in the line, so it has to be cut and end in an ellipsis.
        dome.strName = std::string(200, 'W');
        site.AddCamera(dome);
        QVERIFY(At(0)->StartLiveView("cam-long", 2, false));
        QTest::mouseClick(At(0), Qt::LeftButton);
        const auto* pLine = m_pPage->findChild<QLabel*>("PtzLine");
        QTRY_VERIFY(pLine->text().startsWith("WWW") && pLine->text().endsWith("…"));
        QVERIFY(pLine->fontMetrics().horizontalAdvance(pLine->text()) < pLine->width());
    }

    void positionsOnlyInTheCellThatWasChosen()
    {
        DropCamera("Car park", 0);
        DropCamera("Loading yard", 1);
        QTest::mouseClick(At(0), Qt::LeftButton);
        CPTZControlWnd& panel = *m_pPage->findChild<CPTZControlWnd*>();
        QTRY_VERIFY(panel.isEnabled());
        QTest::mouseClick(panel.findChild<QWidget*>("m_pBtn3D"), Qt::LeftButton);
        using OnScreen = COnScreenPtzController;
        // Only the selected cell may change its mode; the other stays without an operation.
        QCOMPARE(At(0)->m_pOnScreenPtzController->GetOperationMode(), int(OnScreen::Position3D));
        QCOMPARE(At(1)->m_pOnScreenPtzController->GetOperationMode(), int(OnScreen::NoOperation));
    }

    void endsAScanWhileRecordingsPlay()
    {
        DropCamera("Car park", 0);
        QTest::mouseClick(At(0), Qt::LeftButton);
        const CPTZControlWnd& panel = *m_pPage->findChild<CPTZControlWnd*>();
        QTRY_VERIFY(panel.isEnabled());
        QWidget* const pPad = panel.findChild<QGraphicsView*>()->viewport();
        const auto pDome = Site().FindPtz("cam-park");
        // The first click in the middle of the pad starts a scan, and the second, after the change
        // to playback, has to end it though the cell no longer shows live view.
        QTest::mouseClick(pPad, Qt::LeftButton, {}, pPad->rect().center());
        QTRY_VERIFY(pDome->RunsByItself());
        QVERIFY(guard::Choose(*At(0), {"Instant playback", "Last 5 min"}));
        QTRY_VERIFY(!At(0)->IsLiveViewShown());
        QCoreApplication::processEvents(); // the panel hears of it
        QTest::mouseClick(pPad, Qt::LeftButton, {}, pPad->rect().center());
        QTRY_VERIFY(!pDome->RunsByItself());
    }

    void keepsTheAlarmPopupUntilThePointerLeaves()
    {
        using Popup = KestroPlayWindow::CAlarmIOControlWidget;
        DropCamera("Loading dock", 0);
        QTRY_VERIFY(HasButton(*At(0), "Alarm outputs"));
        At(0)->findChild<CStreamPlayToolBar*>()->onShowAlarmOutPutDialog();
        Popup& popup = *At(0)->findChild<Popup*>();
        auto* pView = popup.findChild<QTreeView*>();
        // The switch is part of a row in the last column and no widget of its own, so the click
        // goes to a point 16 pixels in from the column's left edge.
        const QRect rcSwitch = pView->visualRect(pView->model()->index(0, pView->model()->columnCount() - 1));
        const QPoint ptSwitch(rcSwitch.left() + 16, rcSwitch.center().y());
        QCursor::setPos(pView->viewport()->mapToGlobal(ptSwitch)); // it enters
        QTRY_VERIFY(popup.underMouse());
        Site().Delay("AlarmOutputControl", {}, 600); // the wait dialog covers the popup
        QTest::mouseClick(pView->viewport(), Qt::LeftButton, {}, ptSwitch);
        QTRY_VERIFY(host::Fittings::Instance().IsOn("out-flood"));
        QVERIFY(popup.isVisible());
        // The popup has to outlive the dialog and regain the pointer; the click in between must
        // not close it.
        QTRY_VERIFY(popup.underMouse());
        // 50 pixels beyond the corner is outside the popup, and leaving it is what closes it.
        QCursor::setPos(popup.geometry().bottomRight() + QPoint(50, 50));
        QTRY_VERIFY(!popup.isVisible());
    }

private:
    // --- what the guard sees ---
    Cell* At(int iCell) const { return m_pPage->findChild<CellGrid*>()->GetCells().at(iCell); }
    // An empty string stands for a cell without a camera, as Playing relies on.
    QString CameraIn(int iCell) const
    {
        const kestro::ICamera* pCamera = At(iCell)->GetPreviewCamera();
        return pCamera ? QString::fromStdString(pCamera->GetId()) : QString();
    }
    QStringList Playing() const { return {CameraIn(0), CameraIn(1), CameraIn(2), CameraIn(3)}; }
    QString Invitation(int iCell) const { return At(iCell)->findChild<QLabel*>("m_pLiveViewWindow")->text(); }
    // The label may still hold its last text when the tip is hidden, so only a visible tip counts.
    QString Message(int iCell) const
    {
        const auto* pTip = At(iCell)->findChild<QWidget*>("m_pLiveViewEventTip");
        return pTip->isVisible() ? pTip->findChild<QLabel*>("m_pLabel_Info")->text() : QString();
    }
    QString Title(int iCell) const
    {
        const auto* pTitle = At(iCell)->findChild<CLiveViewWndTitle*>();
        return pTitle->isVisible() ? pTitle->findChild<QLabel*>("m_pWndLabel")->text() : QString();
    }
    static bool HasButton(const QWidget& window, const QString& strTip)
    {
        return std::ranges::any_of(window.findChildren<QAbstractButton*>(), [&](const QWidget* pButton) {
            // isHidden looks at the button alone: it is false also when the toolbar around it is
            // not on the screen, so no hovering is needed.
            return pButton->toolTip() == strTip && !pButton->isHidden();
        });
    }
    int Shown() const
    {
        const auto& vecCells = m_pPage->findChild<CellGrid*>()->GetCells();
        return std::count_if(vecCells.begin(), vecCells.end(),
                             [](Cell* pCell) { return pCell->isVisible(); });
    }
    // Counts the different colours in every 7th pixel of the cell's place on the screen. Whatever
    // lies over the cell is counted too.
    int CountColors(int iCell) const // on the screen: the picture is a window of its own
    {
        const QRect place(At(iCell)->mapToGlobal({}), At(iCell)->size());
        const QImage picture = QGuiApplication::primaryScreen()
                                   ->grabWindow(0, place.x(), place.y(), place.width(), place.height())
                                   .toImage();
        QSet<QRgb> setColors;
        // i runs through the pixels row by row: with a width of 400, i = 805 is column 5 in row 2.
        for (int i = 0; i < picture.width() * picture.height(); i += 7)
            setColors.insert(picture.pixel(i % picture.width(), i / picture.width()));
        return setColors.size();
    }

    // The name has to be in the tree, because last() needs at least one match. Matches come parent
    // first, so an area stands before the camera inside it.
    QModelIndex Find(const QString& strName) const
    {
        const QAbstractItemModel& model = *m_pTree->model();
        return model
            .match(model.index(0, 0), Qt::DisplayRole, strName, -1, Qt::MatchExactly | Qt::MatchRecursive)
            .last(); // an area may be called like its camera
    }
    // Icons cannot be compared with each other, so both sides are drawn as images of 24 pixels and
    // compared by content.
    QVariant Icon(const QString& strName) const
    {
        return Find(strName).data(Qt::DecorationRole).value<QIcon>().pixmap(24).toImage();
    }
    bool IsHidden(const QString& strName) const
    {
        const QModelIndex index = Find(strName);
        // A row is out of sight also when the area above it is hidden, so the parent is asked as
        // well.
        return m_pTree->isRowHidden(index.row(), index.parent()) ||
               m_pTree->isRowHidden(index.parent().row(), index.parent().parent());
    }

    // --- what the guard does ---
    void Click(const QString& strTip)
    {
        for (auto* pButton : m_pPage->findChildren<QAbstractButton*>()) {
            // The tip alone may fit buttons elsewhere on the page, so the button must also sit in
            // PageTitle.
            if (pButton->toolTip() == strTip && pButton->parent()->objectName() == "PageTitle") {
                QTest::mouseClick(pButton, Qt::LeftButton);
                return;
            }
        }
        // QFAIL marks the test as failed but returns only from this helper.
        QFAIL(qPrintable("no button " + strTip));
    }
    void DoubleClick(QWidget& widget)
    {
        // The click goes to the native window, so the place is given in its coordinates and Qt
        // finds the widget there.
        const QPoint pt = widget.mapTo(widget.window(), widget.rect().center());
        QTest::mouseDClick(widget.window()->windowHandle(), Qt::LeftButton, {}, pt);
    }
    // Within this class the name hides guard::Choose, which picks menu entries and is therefore
    // written out in full.
    void Choose(const QString& strName)
    {
        const QPoint pt = m_pTree->visualRect(Find(strName)).center();
        QTest::mouseClick(m_pTree->viewport(), Qt::LeftButton, {}, pt);
        QTest::mouseDClick(m_pTree->viewport(), Qt::LeftButton, {}, pt);
    }
    void DropCamera(const QString& strName, int iCell)
    {
        Drag(*m_pTree->viewport(), m_pTree->visualRect(Find(strName)).center(), *At(iCell));
    }

    // A drag runs an event loop inside the move that begins it: all further steps are under way before.
    void Drag(QWidget& from, const QPoint& ptPress, QWidget& to)
    {
        QWindow* pWindow = m_pPage->windowHandle();
        const QPoint ptFrom = from.mapTo(m_pPage.get(), ptPress);
        const QPoint ptTo = to.mapTo(m_pPage.get(), to.rect().center() + QPoint(20, 20));
        constexpr int STEPS = 8;
        constexpr int STEP_MS = 15;
        bool bReleased = false;
        QTest::mousePress(pWindow, Qt::LeftButton, {}, ptFrom);
        for (int i = 1; i <= STEPS; ++i) {
            // Multiplied before it is divided: for a way of 80 by 40 each step is 10 by 5, and the
            // eighth ends exactly on ptTo.
            const QPoint pt = ptFrom + (ptTo - ptFrom) * i / STEPS;
            // Copied, because pt is gone when the timer fires.
            QTimer::singleShot(i * STEP_MS, this, [=] { QTest::mouseMove(pWindow, pt); });
        }
        // Comes after the last step, at 135 ms. References will do, since the function waits below
        // until this has run.
        QTimer::singleShot((STEPS + 1) * STEP_MS, this, [&] {
            QTest::mouseRelease(pWindow, Qt::LeftButton, {}, ptTo);
            bReleased = true;
        });
        QTRY_VERIFY(bReleased);
    }

    // Owned by the page; valid from init to cleanup.
    CameraTree* m_pTree = nullptr;
};

TEST_MAIN(LiveViewPageScreenTest)
#include "LiveViewPageScreenTest.moc"

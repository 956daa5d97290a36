/*
 * Brings live view windows into the states listed in underway::WORKS, makes the demo site answer
 * late, ends the work and checks that the GUI thread kept running meanwhile. A test begins its
 * work while the site still answers at once, then calls SetDelay() and creates a Pulse, does what
 * should not block, and has Pulse::Check() judge the longest gap between two beats. Begin() leaves
 * the started windows in m_begun, in the order in which they were begun. As cleanup() runs after
 * each test, a delay never outlives the test that set it.
 */
#include "LivePageRig.h"
#include "Trailmark/model/SavedSettings.h"
#include "UnderWay.h"
#include "client/LiveView/CellGrid.h"
#include "client/LiveView/OwnWindow.h"
#include "client/TrackingPage.h"
#include "support/TestMain.h"

#include <agorant/agorant.h>
#include <mindware/mindware.h>

using underway::Window;
using underway::Work;
using Ending = void (*)(const Work&, Window&);
// QTest keeps the values of its columns in QVariants, so the function pointer type has to be known
// to the meta-object system before it can be a column.
Q_DECLARE_METATYPE(Ending)

// A device that answers nothing for 15 seconds holds nobody up who ends something, nor anybody who has asked
// for nothing.
class SlowDeviceScreenTest : public QObject, private LivePageRig
{
    Q_OBJECT

private slots:
    void initTestCase() { ApplyLook(); }

    void cleanup()
    {
        // The delay goes first, so that the page closes against a site that answers at once again,
        // also after a test that returned early.
        SetDelay(0);
        ClosePage();
    }

    void endsAtOnce_data()
    {
        QTest::addColumn<int>("round");
        QTest::addColumn<bool>("ownWindows");
        QTest::addColumn<Ending>("end");
        // Adds one row for each round: "closes cells" becomes "closes cells, 1" to "closes cells,
        // 6". With five endings that makes 30 rows. The lambdas passed in must not capture, or
        // they would not convert to an Ending.
        const auto add = [](const char* szEnding, bool bOwnWindows, Ending end) {
            for (int iRound = 0; iRound < underway::ROUNDS; ++iRound)
                QTest::addRow("%s, %d", szEnding, iRound + 1) << iRound << bOwnWindows << end;
        };
        const Ending removeCamera = [](const Work& work, Window&) { Site().RemoveCamera(work.szCamera); };
        add("closes cells", false, [](const Work&, Window& window) { window.m_pCloseBtn->click(); });
        add("shows other cameras", false,
            [](const Work&, Window& window) { window.StartLiveView("cam-dock", 2, false); });
        add("loses cameras", false, removeCamera);
        // Work without an entry that ends it has an empty strOff and passes here without a click.
        // The QVERIFY leaves just this lambda, which is why endsAtOnce() asks for failures after
        // calling it.
        add("switches off", false, [](const Work& work, Window& window) {
            QVERIFY(work.strOff.isEmpty() || guard::Choose(window, work.strOff.split('/')));
        });
        add("loses cameras of own windows", true, removeCamera); // which closes them
    }

    void endsAtOnce()
    {
        QFETCH(int, round);
        QFETCH(bool, ownWindows);
        QFETCH(Ending, end);
        Begin(round, ownWindows);
        // A failed QVERIFY inside Begin() returns from Begin() alone, so the failure has to be
        // asked for here.
        if (QTest::currentTestFailed())
            return;
        // Set after Begin(), because getting pictures, talks and playbacks under way needs a site
        // that answers.
        SetDelay(SILENT_MS);
        Pulse pulse;
        std::ranges::reverse(m_begun); // the mouse still holds the last
        for (const auto& [pWork, pWindow] : m_begun) {
            // Several works of a round can share a camera. Removing it may delete their windows
            // too, and the QPointer then reads null.
            if (!pWindow)
                continue; // its camera was removed with another window's
            pWindow->SetSelected(true);
            end(*pWork, *pWindow);
            // Checked after each window, so that a failure names the work that blocked. Check()
            // also runs the event loop, which lets deferred deletions happen before the next
            // window is looked at.
            pulse.Check(pWork->Name());
            if (QTest::currentTestFailed())
                return;
        }
    }

    void leavesASilentSite_data()
    {
        QTest::addColumn<int>("round");
        for (int iRound = 0; iRound < underway::ROUNDS; ++iRound)
            QTest::addRow("%d", iRound + 1) << iRound;
    }
    void leavesASilentSite()
    {
        QFETCH(int, round);
        Begin(round, false);
        if (QTest::currentTestFailed())
            return;
        SetDelay(SILENT_MS);
        Pulse pulse;
        m_pPage->EndWork();
        pulse.Check("the page");
        QElapsedTimer timer;
        timer.start();
        // Timed as a whole, since closing may take a little while but has to stay below 7500 ms.
        // cleanup() calls ClosePage() again afterwards, so it must bear a second call.
        ClosePage(); // a moving camera gets its chance to hear of the end
        QVERIFY2(timer.elapsed() < SILENT_MS / 2, qPrintable(QString::number(timer.elapsed())));
    }

    // Takes the camera away while a modal dialog of its window is open. The timer is started
    // before the entry is chosen, because a modal dialog may run an event loop of its own and keep
    // Choose() from returning until it is closed.
    void closesUnderADialog()
    {
        OpenPage();
        Window& window = *m_pPage->findChild<CellGrid*>()->GetCells().first();
        QVERIFY(window.StartLiveView("cam-gate", 0, false));
        QTimer trouble;
        trouble.callOnTimeout([&] {
            QWidget* pDialog = QApplication::activeModalWidget();
            if (!pDialog)
                return;
            // Stopped before anything else: Check() runs the event loop, and another timeout would
            // enter this lambda a second time.
            trouble.stop();
            SetDelay(SILENT_MS);
            Pulse pulse;
            Site().RemoveCamera("cam-gate");
            pDialog->close();
            pulse.Check("the dialog");
        });
        trouble.start(10);
        QVERIFY(guard::Choose(window, {"Link a door"}));
        // The timer stops once it has found a dialog. If it is still active in the end, none came
        // up and nothing was tested.
        QTRY_VERIFY(!trouble.isActive());
    }

    void slidesCardsAway()
    {
        host::BuildDemoSite();
        auto* pSettings = KestroGUIToolkit::CUiSingleton<mindware::CClientConfigManager>::Instance();
        using Trailmark::SavedSetting;
        // The settings are written before the page is created, so it finds them when it starts.
        pSettings->SaveConfigXml(int(SavedSetting::Mode), "0", false);
        pSettings->SaveConfigXml(int(SavedSetting::VehicleDevices),
                                 "dev-dome,dev-yard,dev-gate,dev-ramp,dev-works,dev-store", false);
        const AIModule module("Trailmark");
        TrackingPage page(module);
        page.setWindowFlag(Qt::FramelessWindowHint);
        page.setGeometry(0, 0, 1366, 768);
        page.show();
        // Gathers the windows anew at each call and drops those without a preview, so that
        // QTRY_COMPARE can wait until two pictures are running.
        const auto domes = [&] {
            QList<Window*> lstWindows = guard::Seen<Window>(page);
            lstWindows.erase(std::remove_if(lstWindows.begin(), lstWindows.end(),
                                            [](Window* p) { return !p->IsPreviewing(); }),
                             lstWindows.end());
            return lstWindows;
        };
        QTRY_COMPARE(domes().size(), 2);
        for (Window* pWindow : domes())
            QVERIFY(guard::Choose(*pWindow, {"Open PTZ control"}));

        SetDelay(SILENT_MS);
        Pulse pulse;
        agorant::IntelAlarmEventInfo alarm;
        alarm.strDeviceGuid = "dev-store";
        alarm.iEventType = agorant::VehicleAlarm;
        alarm.struAlarmInfo.IntelAlarmVehicleInfoList.emplace_back(nullptr);
        agorant::AlarmTransfer::Instance().RaiseFromThisThread(alarm);
        // A stop call for cam-park shows that a card with a running picture has really gone.
        // Without it the pulse might have measured a page on which nothing happened.
        QTRY_VERIFY(Site().CountCalls("StopPreview", "cam-park") > 0);
        pulse.Check("the cards");
    }

    void looksForLostDevices()
    {
        Begin(0, false);
        SetDelay(SILENT_MS);
        Pulse pulse;
        m_pPage->OpenOwnWindow("cam-store");
        // All devices go offline and then come back, with 300 ms of running event loop after each
        // change. The 6000 ms that follow are long enough for one further try of the search.
        for (const bool bOnline : {false, true}) {
            for (const host::Device& device : Site().Devices())
                Site().SetDeviceOnline(device.strGuid, bOnline);
            QTest::qWait(300);
        }
        QTest::qWait(6000); // it tries again every five seconds
        pulse.Check("the search");
    }

private:
    // Twice the 7500 ms that Pulse::Check() allows. A thread that waits for one delayed call
    // misses the limit clearly, while a slow machine has room below it.
    static constexpr int SILENT_MS = 15'000;

    // Of the GUI thread.
    class Pulse
    {
    public:
        // The timer beats every 10 ms as long as the event loop of the creating thread runs, and
        // restart() returns the time since the previous beat. If the thread stands still for 15000
        // ms, the next beat comes that late and m_llLongest keeps about 15000.
        Pulse()
        {
            m_beats.callOnTimeout([this] { m_llLongest = std::max(m_llLongest, m_sinceBeat.restart()); });
            m_beats.start(10);
            m_sinceBeat.start();
        }

        void Check(const QString& strWhat)
        {
            // Lets the overdue beat arrive. A block that ended just before this call has not been
            // recorded yet, as no timer event was handled since.
            QTest::qWait(20);
            // Whoever waits for a call is silent for all of it. A sanitized client on a busy machine may be
            // so for seconds, without waiting for anybody.
            QVERIFY2(m_llLongest < SILENT_MS / 2,
                     qPrintable(QString("silent for %1 ms: %2").arg(m_llLongest).arg(strWhat)));
            // The next Check() then judges just the time after this one.
            m_llLongest = 0;
        }

    private:
        QTimer m_beats;
        QElapsedTimer m_sinceBeat;
        qint64 m_llLongest = 0;
    };

    // Each work of the round in a window of its own.
    void Begin(int iRound, bool bOwnWindows)
    {
        OpenPage();
        CellGrid& grid = *m_pPage->findChild<CellGrid*>();
        // A round has eight works, 48 entries divided by 6 rounds, so nine cells are enough.
        grid.ShowCells(9);
        m_begun.clear();
        // Takes every sixth entry: round 0 gets the entries 0, 6, 12 and so on up to 42. The size
        // of m_begun is at the same time the index of the next free cell.
        for (int i = iRound; i < int(std::size(underway::WORKS)); i += underway::ROUNDS) {
            const Work& work = underway::WORKS[i];
            Window* pWindow = grid.GetCells().at(int(m_begun.size()));
            if (bOwnWindows)
                pWindow = &m_pPage->OpenOwnWindow(work.szCamera)->GetPlayWindow();
            else
                QVERIFY(pWindow->StartLiveView(work.szCamera, 2, false));
            m_begun.emplace_back(&work, pWindow);
        }
        // A second loop, so that the pictures have been started before the first menu is opened or
        // the mouse pressed. Work that holds the mouse comes last in its round and is not
        // disturbed by a later one.
        for (const auto& [pWork, pWindow] : m_begun) {
            pWindow->activateWindow(); // or an own window would select itself later
            QVERIFY(QTest::qWaitForWindowActive(pWindow->window()));
            // The buttons of PtzSide are looked up on the page and not in the window, so the
            // window has to be selected before its choices are made.
            pWindow->SetSelected(true);
            for (const QString& strChoice : pWork->lstChoices)
                QVERIFY2(underway::Choose(*m_pPage, *pWindow, strChoice), qPrintable(pWork->Name()));
            if (pWork->more)
                pWork->more(*m_pPage, *pWindow);
            if (QTest::currentTestFailed())
                return;
        }
    }

    // Delays go by subject, so a camera gets one under its own guid and one under the guid of its
    // device. A value of 0 takes them back.
    static void SetDelay(int iMilliseconds)
    {
        for (const host::Camera& camera : Site().MountedCameras())
            for (const std::string& strSubject : {camera.strGuid, camera.strDeviceGuid})
                Site().Delay("", strSubject, iMilliseconds);
    }

    // The works lie in the static table and stay valid. The windows may be deleted during a test,
    // hence the QPointer.
    std::vector<std::pair<const Work*, QPointer<Window>>> m_begun;
};

TEST_MAIN(SlowDeviceScreenTest)
#include "SlowDeviceScreenTest.moc"

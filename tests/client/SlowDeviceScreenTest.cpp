#include "GuardHands.h"
#include "LivePageRig.h"
#include "client/LiveView/CellGrid.h"
#include "client/LiveView/OwnWindow.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "site/Voices.h"
#include "support/Host.h"
#include "support/TestMain.h"

#include <memory>
#include <optional>

class SlowDeviceScreenTest;
using Step = void (*)(SlowDeviceScreenTest&);
Q_DECLARE_METATYPE(Step)

// A recorder that takes two seconds for every answer holds nobody up who ends something, nor anybody who has
// asked for nothing.
class SlowDeviceScreenTest : public QObject, private LivePageRig
{
    Q_OBJECT

private slots:
    void initTestCase() { ApplyLook(); }

    void init()
    {
        OpenPage();
        for (const int iCell : {0, 1, 2, 3})
            QVERIFY(Cell(iCell).StartLiveView(iCell == 1 ? "cam-gate" : "cam-park", 0, false));
        QTRY_VERIFY(Cell(0).IsPreviewing() && Cell(1).IsPreviewing() && Cell(3).IsPreviewing());
        Cell(0).SetSelected(true);
        QTRY_VERIFY(Panel().isEnabled());
    }

    void cleanup()
    {
        for (const host::Camera& camera : Site().Cameras())
            SetDelay(camera, 0);
        ClosePage();
    }

    void goesOnAtOnce_data()
    {
        QTest::addColumn<Step>("before"); // while the device is still quick
        QTest::addColumn<Step>("ending");
        const Step nothing = [](Self&) {};
        const Step playback = [](Self& self) {
            QVERIFY(guard::Choose(self.Cell(0), {"Instant playback", "Last 5 min"}));
            QTRY_VERIFY(self.Cell(0).IsSequencePlaybacking());
        };
        const auto row = [](const char* szName, Step before, Step ending) {
            QTest::newRow(szName) << before << ending;
        };
        row("nothing", nothing, nothing);
        row("closes a cell", nothing, [](Self& self) { self.Cell(0).OnCloseBtnClicked(); });
        row("closes a playback", playback, [](Self& self) { self.Cell(0).OnCloseBtnClicked(); });
        row("leaves a playback", playback, [](Self& self) { self.Cell(0).GotoLiveView(true); });
        row("leaves a search", nothing, [](Self& self) {
            QVERIFY(guard::Choose(self.Cell(0), {"Instant playback", "Last 5 min"}));
            self.Cell(0).OnCloseBtnClicked();
        });
        row("takes another camera", nothing,
            [](Self& self) { self.Cell(0).StartLiveView("cam-lobby", 0, false); });
        const Step talk = [](Self& self) {
            self.Talk();
            QCOMPARE(host::Voices::CountTalks(), 1);
        };
        row("ends a talk", talk, [](Self& self) { self.Talk(); });
        row("closes a cell that talks", talk, [](Self& self) { self.Cell(1).OnCloseBtnClicked(); });
        row("selects another cell", nothing, [](Self& self) { self.Cell(1).SetSelected(true); });
        row(
            "releases a direction",
            [](Self& self) { self.Panel().PtzControl(CPTZControlWnd::PtzUp, false, -1, -1, false, {}); },
            [](Self& self) { self.Panel().PtzControl(CPTZControlWnd::PtzUp, true, -1, -1, false, {}); });
        row(
            "closes an own window",
            [](Self& self) {
                OwnWindow* const pOwn = self.m_pPage->OpenOwnWindow("cam-park");
                QTRY_VERIFY(pOwn->GetPlayWindow().IsPreviewing());
            },
            [](Self& self) { self.m_pPage->findChild<OwnWindow*>()->close(); });
        row("opens an own window", nothing, [](Self& self) { self.m_pPage->OpenOwnWindow("cam-gate"); });
        row("the device goes and comes back", nothing, [](Self&) {
            host::Camera camera;
            Site().GetCamera("cam-park", camera);
            Site().SetDeviceOnline(camera.strDeviceGuid, false);
            QTest::qWait(300);
            Site().SetDeviceOnline(camera.strDeviceGuid, true);
            QTest::qWait(6000); // it tries again every five seconds
        });
        row("leaves the page", nothing, [](Self& self) { self.m_pPage->EndWork(); });
    }

    void goesOnAtOnce()
    {
        QFETCH(Step, before);
        QFETCH(Step, ending);
        before(*this);
        for (const host::Camera& camera : Site().Cameras())
            SetDelay(camera, CALL_MS);

        QElapsedTimer sinceBeat;
        qint64 llLongest = 0;
        QTimer beats;
        beats.callOnTimeout([&] { llLongest = std::max(llLongest, sinceBeat.restart()); });
        sinceBeat.start();
        beats.start(10);
        ending(*this);
        QTest::qWait(1500);
        // Whoever waits for a call is silent for all of it; a sanitized client is slow by itself.
        QVERIFY2(llLongest < CALL_MS / 2, qPrintable(QString("silent for %1 ms").arg(llLongest)));
    }

private:
    using Self = SlowDeviceScreenTest;
    static constexpr int CALL_MS = 2000;

    static void SetDelay(const host::Camera& camera, int iMilliseconds)
    {
        for (const std::string& strSubject : {camera.strGuid, camera.strDeviceGuid})
            Site().Delay("", strSubject, iMilliseconds);
    }

    CStreamPlayWindowWithTask& Cell(int iCell) const
    {
        return *m_pPage->findChild<CellGrid*>()->GetCells().at(iCell);
    }
    void Talk() { Cell(1).m_pLiveViewController->StartVoiceTalk(true); } // or ends it
    CPTZControlWnd& Panel() const { return *m_pPage->findChild<CPTZControlWnd*>(); }
};

TEST_MAIN(SlowDeviceScreenTest)
#include "SlowDeviceScreenTest.moc"

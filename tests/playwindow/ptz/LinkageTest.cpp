// A dome that another camera shows where to look: what its windows show of it, and what they do to it.

#include "SteeredCell.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"

using namespace ptz;
using OnScreen = COnScreenPtzController;
using Menu = CLiveViewMenuMgr;

namespace {

// Both cells of the fixture below are made with these same entries, so the linkage entry can be
// used in either.
const liveview::MenuEntries ENTRIES = liveview::CARD_ENTRIES + liveview::MenuEntries{Menu::ActionBallLinkage};

host::PtzUnit& Dome()
{
    return *Site().FindPtz("cam-1");
}

// Settles first, so that a command still under way can arrive, and then asks the dome itself. What
// a window shows of it is read by Look instead.
bool IsLinked()
{
    Settle();
    return Dome().IsOn(host::PtzUnit::Linkage);
}

// What the user sees of it.
QString Look(CLivePlayWindow& window)
{
    Settle();
    // Sign and mouse mode are read apart, which gives four possible texts. A plain "no sign"
    // therefore also proves that the mouse has stopped leading: otherwise the text would be "no
    // sign, the mouse leads it" and the comparison would fail.
    const bool bSign = window.findChild<QWidget*>("m_pLabLinkageState")->isVisible();
    const bool bMarks = window.m_pOnScreenPtzController->GetOperationMode() == OnScreen::BallLinkage;
    return QString(bSign ? "sign" : "no sign") + (bMarks ? ", the mouse leads it" : "");
}

const QString LED = "sign, the mouse leads it";

// Emits the menu's signal directly, so a choice can be made in a cell that is not selected and
// without opening a menu.
void Link(CLivePlayWindow& window, Menu::BallLinkActionType enChoice)
{
    emit window.LiveMenu().SignalBallLinkActionTriggered(enChoice);
}

// Two windows over one panel.
template <class Second>
struct TwoWindows
{
    TwoWindows() : pSecond(liveview::NewWindow<Second>(ENTRIES, &plugin, &card))
    {
        manager.SetPTZControlWnd(&panel);
        // A braced QVector takes one pointer type, so a second window of another type needs a call
        // of its own. Two cells of the same type go in together.
        if constexpr (std::is_same_v<Second, CStreamPlayWindow>) {
            manager.SetPlayWindows(QVector{rig.Cell()});
            manager.SetPlayWindows(QVector<CStreamPlayWindow*>{pSecond.get()});
        } else {
            manager.SetPlayWindows(QVector{rig.Cell(), pSecond.get()});
        }
        // Look relies on isVisible, which Qt grants a child only when its ancestors are shown.
        card.show();
    }

    void Open(CLivePlayWindow& window)
    {
        // A failed check here returns from Open alone. The test that called it goes on, though Qt
        // Test has already recorded the failure.
        QVERIFY(liveview::Watch(window, "cam-1"));
        window.SetSelected(true);
        Settle();
    }

    liveview::CellRig rig{ENTRIES, {300, 300}};
    liveview::SitePlugin plugin;
    QWidget card;
    QWidget display;
    CPTZControlWnd panel{&display, false, false, true};
    CPlayWindowsPtzMgr manager{&display};
    // Has to stay the last member. Its initializer passes the addresses of plugin and card, and
    // members are destroyed in reverse order, so the window goes while the card, the panel and the
    // manager still exist.
    const std::unique_ptr<Second> pSecond;
};

using TwoCells = TwoWindows<CStreamPlayWindowWithTask>;

} // namespace

class LinkageTest : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test runs this before each test function and each data row, so no linkage, refusal or
    // delay is carried over into the next.
    void init() { BuildSite(); }

    // Looking into a menu then changes nothing.
    void ComesWithThePicture()
    {
        TwoCells cells;
        // Set at the dome before the cell opens: the cell has sent no command from which it could
        // know of the linkage.
        Dome().Set(host::PtzUnit::Linkage, true);
        cells.Open(*cells.rig.Cell());
        QCOMPARE(Look(*cells.rig.Cell()), LED);
        cells.rig->UpdateMenuByDeviceType();
        QCOMPARE(Look(*cells.rig.Cell()), LED);
        // Stopping the picture must leave a linkage alone that the cell did not begin. The
        // reopened cell shows it again, and the last line asks the dome.
        cells.rig->StopLiveView();
        cells.Open(*cells.rig.Cell());
        QCOMPARE(Look(*cells.rig.Cell()), LED);
        QVERIFY(IsLinked());
    }

    void LooksTheSameInAllCells()
    {
        TwoCells cells;
        for (CLivePlayWindow* pCell : {cells.rig.Cell(), cells.pSecond.get()})
            cells.Open(*pCell);
        // Chosen in the second cell and checked in both, so the first has to learn of it without
        // any action of its own.
        Link(*cells.pSecond, Menu::BallLinkManual);
        QCOMPARE(Look(*cells.pSecond), LED);
        QCOMPARE(Look(*cells.rig.Cell()), LED);
        Link(*cells.pSecond, Menu::BallLinkClose);
        QCOMPARE(Look(*cells.rig.Cell()), "no sign");
        QVERIFY(!IsLinked());
    }

    // The zoom has freed the dome, and would link it again.
    void FollowsTheLastChoice()
    {
        TwoCells cells;
        for (CLivePlayWindow* pCell : {cells.rig.Cell(), cells.pSecond.get()})
            cells.Open(*pCell);
        // One round per outcome. With bStop false the zoom ends with nothing chosen since, and the
        // dome is linked again. With bStop true the other cell has closed the linkage meanwhile,
        // and the end of the zoom must leave the dome free.
        for (const bool bStop : {false, true}) {
            cells.rig->SetSelected(true);
            Link(*cells.rig.Cell(), Menu::BallLinkManual);
            ChooseEntry(cells.rig.Entry(Menu::ActionDigitalZoom));
            QVERIFY(!IsLinked());
            cells.pSecond->SetSelected(true);
            if (bStop)
                Link(*cells.pSecond, Menu::BallLinkClose);
            ChooseEntry(cells.rig.Entry(Menu::ActionDigitalZoom));
            QCOMPARE(IsLinked(), !bStop);
            QCOMPARE(Look(*cells.pSecond), bStop ? "no sign" : LED);
        }
    }

    void HearsThatItHasEndedElsewhere()
    {
        TwoCells cells;
        cells.Open(*cells.rig.Cell());
        Link(*cells.rig.Cell(), Menu::BallLinkManual);
        QCOMPARE(Look(*cells.rig.Cell()), LED);
        // Changed at the dome directly, so no window is told. Refreshing the menu is what makes
        // the cell notice.
        Dome().Set(host::PtzUnit::Linkage, false);
        cells.rig->UpdateMenuByDeviceType();
        QCOMPARE(Look(*cells.rig.Cell()), "no sign");
    }

    void IsEndedUntilTheDomeAccepts_data()
    {
        QTest::addColumn<bool>("byOthers");
        QTest::newRow("linked here") << false;
        QTest::newRow("linked by others, who have not told") << true;
    }

    void IsEndedUntilTheDomeAccepts()
    {
        QFETCH(bool, byOthers);
        TwoCells cells;
        cells.Open(*cells.rig.Cell());
        if (byOthers)
            Dome().Set(host::PtzUnit::Linkage, true);
        else
            Link(*cells.rig.Cell(), Menu::BallLinkManual);
        QVERIFY(IsLinked());
        Site().Refuse("SetLinkageStatus", "cam-1", 50, 7);
        // Keeps the answer about the dome's state away for a second, so that the choice below is
        // made before the window can know of the linkage.
        if (byOthers)
            Site().Delay("GetLinkageStatus", "cam-1", 1000);
        Link(*cells.rig.Cell(), Menu::BallLinkClose);
        QVERIFY(cells.panel.GetPTZControl()->FocusOnePush());
        QCOMPARE(KestroPlayWindow::CDeviceLine::AreQuiet(), !byOthers); // no command waits for that question
        // The refused end leaves the sign up, as the dome is still linked, but the mouse has
        // already let go. The sign disappears once a repeated try is accepted, with a single
        // notice for the whole course.
        QCOMPARE(Look(*cells.rig.Cell()), "sign");
        QCOMPARE(NoticeTexts().size(), 1);
        QTRY_COMPARE(Look(*cells.rig.Cell()), "no sign");
        QVERIFY(!IsLinked());
    }

    void EndsByItsEntryToo()
    {
        TwoCells cells;
        Dome().Set(host::PtzUnit::Linkage, true);
        cells.Open(*cells.rig.Cell());
        // The entry works as a switch: on a dome that is already linked it ends the linkage, even
        // one that was begun elsewhere.
        cells.rig->OnLiveViewActionTriggered(Menu::ActionBallLinkage, 0, 0);
        QCOMPARE(Look(*cells.rig.Cell()), "no sign");
        QVERIFY(!IsLinked());
    }

    void ShowsNoneThatTheDomeRefuses_data()
    {
        QTest::addColumn<bool>("followsOthers");
        QTest::newRow("usual window") << true;
        QTest::newRow("window that only knows its own") << false;
    }

    void ShowsNoneThatTheDomeRefuses()
    {
        QFETCH(bool, followsOthers);
        TwoCells cells;
        cells.rig->m_bSyncBallLinkage = followsOthers;
        cells.Open(*cells.rig.Cell());
        // Two refusals, one for the freeing and one for the linking that follows. The user still
        // gets one notice, not two.
        Site().Refuse("SetLinkageStatus", "cam-1", 50, 7, 2); // it is freed first
        Link(*cells.rig.Cell(), Menu::BallLinkManual);
        QCOMPARE(Look(*cells.rig.Cell()), "no sign");
        QCOMPARE(NoticeTexts().size(), 1);
    }

    void NeedsTheRight_data()
    {
        QTest::addColumn<int>("entry");
        QTest::newRow("zoom") << int(Menu::ActionDigitalZoom);
        QTest::newRow("directions") << int(Menu::ActionPTZControl);
    }

    void NeedsTheRight()
    {
        QFETCH(int, entry);
        TwoCells cells;
        Dome().Set(host::PtzUnit::Linkage, true);
        ForbidCamera(Rights::PtzControl, "cam-1");
        cells.Open(*cells.rig.Cell());
        cells.rig->UpdateMenuByDeviceType();
        Settle();
        // Triggered twice, as the second click on an entry would undo the first. The dome is asked
        // after each, so a linkage freed and then given back would not pass unseen.
        for (int iTime = 0; iTime < 2; ++iTime) {
            cells.rig.Entry(Menu::LiveViewActionType(entry))->trigger();
            QVERIFY(IsLinked());
        }
        // An empty list is stronger than a linked dome: not even a command without effect may have
        // been sent.
        QCOMPARE(Calls("SetLinkageStatus"), QStringList());
        Link(*cells.rig.Cell(), Menu::BallLinkClose); // which is no start
        QVERIFY(!IsLinked());
    }

    void LeadsItAgainWithTheRight()
    {
        TwoCells cells;
        Dome().Set(host::PtzUnit::Linkage, true);
        ForbidCamera(Rights::PtzControl, "cam-1");
        cells.Open(*cells.rig.Cell());
        QCOMPARE(Look(*cells.rig.Cell()), "sign");
        // Selecting the other cell first makes the later selection of this one a real change, and
        // it is with that change that the regained right takes effect.
        cells.pSecond->SetSelected(true);
        ForbidCamera(Rights::PtzControl, "cam-1", false);
        cells.rig->SetSelected(true);
        QCOMPARE(Look(*cells.rig.Cell()), LED);
    }

    void IsNotTakenOverByAnOwnWindow()
    {
        // The second window is a plain CStreamPlayWindow here, not a cell with a task. It shows
        // the linkage begun by others, but its mouse does not start to lead the dome, not even
        // after the menu has been refreshed.
        TwoWindows<CStreamPlayWindow> windows;
        Dome().Set(host::PtzUnit::Linkage, true);
        CLivePlayWindow& window = *windows.pSecond;
        windows.Open(window);
        window.UpdateMenuByDeviceType();
        QCOMPARE(Look(window), "sign");
    }
};

TEST_MAIN(LinkageTest)
#include "LinkageTest.moc"

/*
 * Shows something in a window of the live page and reads from the site's journal which cameras and
 * devices have been called. Begin() opens the page and starts cam-gate in a cell or in an own
 * window; the tests then put recordings, a microphone or a task in its place, and cleanup() closes
 * the page after each. The main test goes through its table and tries what the right-click menu
 * offers, entry by entry. The others look at the change itself: what counts as shown before it and
 * after it, and what becomes of the camera beneath.
 */
#include "LivePageRig.h"
#include "UnderWay.h"
#include "client/LiveView/CellGrid.h"
#include "client/LiveView/OwnWindow.h"
#include "playwindow/common/DeviceLine.h"
#include "site/Elements.h"
#include "support/ChooseEntry.h"
#include "support/TestMain.h"

using underway::Window;
using Show = void (*)(QWidget& page, Window& window);
// Lets the function pointer be a column of the test data, which Qt keeps as a meta type.
Q_DECLARE_METATYPE(Show)

// Whatever a window shows, all that is offered there works what its title names, and nothing else.
class ShownCameraScreenTest : public QObject, private LivePageRig
{
    Q_OBJECT

private slots:
    void initTestCase() { ApplyLook(); }
    void cleanup() { ClosePage(); }

    // A door station's recordings and a live microphone have no menu.
    void worksWhatIsShown_data()
    {
        QTest::addColumn<bool>("ownWindow");
        QTest::addColumn<Show>("show");
        QTest::addColumn<QStringList>("shown"); // an element and its device
        // Makes two rows of each call, so the four calls below give eight. The two tasks are shown
        // in a cell only, which makes ten.
        const auto add = [](const char* szWhat, Show show, const QStringList& lstShown) {
            for (const bool bOwnWindow : {false, true})
                QTest::addRow("%s, %s", szWhat, bOwnWindow ? "own window" : "cell")
                    << bOwnWindow << show << lstShown;
        };
        add("live", [](QWidget&, Window& window) { window.GotoLiveView(true); }, {"cam-gate", "dev-gate"});
        add("its recordings", [](QWidget&, Window& window) { PlayBack(window, "cam-gate"); },
            {"cam-gate", "dev-gate"});
        add("another's recordings", [](QWidget&, Window& window) { PlayBack(window, "cam-lobby"); },
            {"cam-lobby", "dev-office"});
        add("a microphone's recordings", [](QWidget&, Window& window) { Hear(window); },
            {"mic-lobby", "dev-office"});
        QTest::newRow("a task") << false << Show(underway::WatchTask) << QStringList("task-gate");
        QTest::newRow("a task's recordings") << false << Show(underway::PlayTask) << QStringList("task-gate");
    }

    void worksWhatIsShown()
    {
        QFETCH(bool, ownWindow);
        QFETCH(Show, show);
        QFETCH(QStringList, shown);
        Window& window = Begin(ownWindow);
        // An offer may open a modal dialog, and then trigger() does not return until it is closed.
        // The timer goes on running in the dialog's own event loop and closes it there.
        QTimer dialogs;
        dialogs.callOnTimeout([] {
            QWidget* pDialog = QApplication::activeModalWidget();
            if (pDialog && pDialog->isActiveWindow())
                pDialog->close();
        });
        dialogs.start(10);
        show(*m_pPage, window);
        const bool bLive = window.IsLiveViewShown();
        const QList<QAction*> lstOffers = Offers(window);
        QVERIFY(!lstOffers.isEmpty());
        // The calls made by show() itself are not to be counted against the offers.
        Site().ClearJournal();
        for (QAction* pOffer : lstOffers) {
            const QString strText = pOffer->text();
            if (strText == "Stop live view" || strText == underway::LIVE)
                continue; // it would show something else
            // An offer may have changed what is shown or made the next one unavailable. Showing it
            // again makes calls too, so the journal is emptied once more.
            if (window.IsLiveViewShown() != bLive || !CanChoose(*pOffer)) {
                show(*m_pPage, window); // the last choice has ended it
                Site().ClearJournal();
            }
            QVERIFY2(guard::Soon([&] { return CanChoose(*pOffer); }), qPrintable(strText));
            pOffer->trigger();
            // The journal is not emptied after each offer, so a call that comes late is still
            // found at a later check, though under another offer.
            QCOMPARE(OthersWorked(shown), "");
        }
        // Waits for calls that are still under way, so that the last check sees them too.
        QVERIFY(guard::Soon(&KestroPlayWindow::CDeviceLine::AreQuiet));
        if (!ownWindow)
            for (QAbstractButton* pButton : guard::Seen<QAbstractButton>(*m_pPage))
                if (pButton->toolTip() == "Own window")
                    pButton->click();
        QCOMPARE(OthersWorked(shown), "");
    }

    void worksTheLiveCameraUntilOthersAppear()
    {
        Window& window = Begin(false);
        Site().SetAnswer("HeldCall", "ConnectPlayback");
        RecentPast::PlayMicrophone(window, "mic-lobby");
        QVERIFY(Site().WaitFor("ConnectPlayback", "mic-lobby", testsupport::PatienceMs));
        // The recordings are asked for but not yet connected, so the camera beneath is still the
        // one shown. Once they appear it is null, as a microphone is no camera.
        QCOMPARE(window.GetShownCamera(), Site().FindCamera("cam-gate").get());
        Site().SetAnswer("HeldCall", "");
        QVERIFY(guard::Soon([&] { return !window.GetShownCamera(); }));
    }

    void endsATalkBeneathRecordings()
    {
        Window& window = Begin(false);
        QVERIFY(guard::Choose(window, {"Device", "Talk and listen for noise"}));
        QVERIFY(guard::Soon([&] { return window.m_pLiveViewController->IsAnyVoiceTalk(); }));
        // The talk belongs to the camera, which the recordings now cover. The menu must still
        // offer to end it.
        Hear(window);
        QVERIFY(guard::Choose(window, {"Device", "Stop talking and listening"}));
        QVERIFY(guard::Soon([&] { return !window.m_pLiveViewController->IsAnyVoiceTalk(); }));
    }

    void playsOnWithoutTheCameraBeneath()
    {
        Window& window = Begin(false);
        Hear(window);
        Site().RemoveCamera("cam-gate");
        QCoreApplication::processEvents(); // its end has been told
        QVERIFY(!window.GetPreviewCamera() && window.IsSequencePlaybacking());
    }

private:
    Window& Begin(bool bOwnWindow)
    {
        OpenPage();
        Window& window = bOwnWindow
                             ? m_pPage->OpenOwnWindow("cam-gate")->GetPlayWindow()
                             : static_cast<Window&>(*m_pPage->findChild<CellGrid*>()->GetCells().first());
        // The own window has been opened with its camera; a cell has to be told.
        if (!bOwnWindow)
            window.StartLiveView("cam-gate", 2, false);
        // The connection ends with this object, so the lambda cannot touch the local flag after
        // the return.
        QObject listener;
        bool bPictureKnown = false; // the last word of a start
        connect(&window, &Window::SignalUpdateLiveViewState, &listener, [&](const CLiveViewEvent& event) {
            bPictureKnown |= event.GetType() == CPreviewObserver::PICTURE_SIZE_KNOWN;
        });
        guard::Soon([&] { return bPictureKnown; });
        return window;
    }

    static void PlayBack(Window& window, const char* szCamera)
    {
        window.StartInstantPlayback(Site().FindCamera(szCamera).get(), 300);
        QVERIFY(guard::Soon([&] { return window.IsSequencePlaybacking() && !window.IsLiveViewShown(); }));
    }

    static void Hear(Window& window)
    {
        RecentPast::PlayMicrophone(window, "mic-lobby");
        QVERIFY(guard::Soon([&] { return window.IsSequencePlaybacking() && !window.IsLiveViewShown(); }));
    }

    // A question works nothing.
    static QString OthersWorked(const QStringList& lstShown)
    {
        host::Device device;
        for (const host::JournalLine& line : Site().Journal()) {
            // Subjects that the site knows neither as an element nor as a device are passed over.
            // With cam-gate and dev-gate shown, a call to cam-lobby comes back as its operation
            // and name, unless "Get" occurs in the operation. The first one found is enough, and
            // its text appears in the failed comparison.
            const bool bKnown =
                host::Elements::Instance().Find(line.strSubject) || Site().GetDevice(line.strSubject, device);
            if (bKnown && !lstShown.contains(line.strSubject.c_str()) &&
                line.strOperation.find("Get") == std::string::npos)
                return QString("%1 %2").arg(line.strOperation.c_str(), line.strSubject.c_str());
        }
        return "";
    }

    // All that the right-click menu and its submenus let the guard choose.
    static QList<QAction*> Offers(Window& window)
    {
        QList<QAction*> lstOffers;
        QTimer look; // the click returns when the menu has closed
        look.callOnTimeout([&] {
            if (auto* pMenu = qobject_cast<QMenu*>(QApplication::activePopupWidget())) {
                AddOffers(*pMenu, lstOffers);
                pMenu->close();
            }
        });
        // Without an interval it fires whenever the event loop is free, also in the loop of the
        // open menu, where it gathers the entries and closes it.
        look.start();
        guard::Soon([&] {
            // Clicks again on later tries only if no menu has yielded anything so far.
            if (lstOffers.isEmpty())
                QTest::mouseClick(window.window()->windowHandle(), Qt::RightButton, {},
                                  window.mapTo(window.window(), window.rect().center()));
            return !lstOffers.isEmpty();
        });
        return lstOffers;
    }

    static void AddOffers(QMenu& menu, QList<QAction*>& lstOffers)
    {
        for (QAction* pEntry : menu.actions()) {
            if (!pEntry->isVisible() || !pEntry->isEnabled() || pEntry->isSeparator())
                continue;
            if (QMenu* pSubMenu = pEntry->menu()) {
                // Submenus are not opened here, so those that fill themselves on opening are told
                // by hand. Only the entries at the end of a branch are gathered, not the one that
                // leads there.
                emit pSubMenu->aboutToShow();
                AddOffers(*pSubMenu, lstOffers);
            } else {
                lstOffers.append(pEntry);
            }
        }
    }
};

TEST_MAIN(ShownCameraScreenTest)
#include "ShownCameraScreenTest.moc"

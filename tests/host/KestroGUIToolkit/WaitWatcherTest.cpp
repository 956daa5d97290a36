// A wait must outlast its work: callers hand it references to what they destroy right afterwards.

#include "support/TestMain.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <atomic>

using namespace KestroGUIToolkit;

// Run keeps its caller waiting until the work has ended but still handles events. The tests use
// this: a timer set before the call acts in the middle of the wait.
class WaitWatcherTest : public QObject
{
    Q_OBJECT

private slots:
    // Input is held back from the first moment, though a short run never shows the dialog.
    void shortRunsHoldInputBackWithoutADialog()
    {
        QPushButton button;
        button.show();
        QSignalSpy clicked(&button, &QPushButton::clicked);
        bool bDialog = false;
        // Fires 20 ms into a run of 60 ms, so both the click and the look for a dialog happen
        // during the wait.
        QTimer::singleShot(20, this, [&] {
            QTest::mouseClick(&button, Qt::LeftButton);
            bDialog = QApplication::activeModalWidget();
        });
        CUiSingleton<CWaitWatcher>::Instance()->Run([] { QThread::msleep(60); }, &button);
        QVERIFY(!bDialog);
        QCOMPARE(clicked.count(), 0);
        // The same click counts once Run has returned, which shows that the earlier one was held
        // back and did not simply miss the button.
        QTest::mouseClick(&button, Qt::LeftButton);
        QCOMPARE(clicked.count(), 1);
    }

    void leavesADialogThatOpensMeanwhileToTheUser_data()
    {
        QTest::addColumn<int>("milliseconds");
        QTest::newRow("short run") << 60;
        QTest::newRow("long run") << 300;
    }

    void leavesADialogThatOpensMeanwhileToTheUser()
    {
        QFETCH(int, milliseconds);
        QWidget window;
        window.show();
        bool bAnswered = false;
        // The dialog opens inside the wait and runs its own event loop there, as when a timer or
        // message brings one up during long work.
        QTimer::singleShot(20, this, [&] {
            CBaseDialogWithBottom dialog(&window);
            QTimer poll;
            connect(&poll, &QTimer::timeout, &dialog, [&] {
                // The click waits until this dialog is the active modal one, so a dialog of the
                // wait that stayed on top of it would keep it from being answered.
                if (QApplication::activeModalWidget() == &dialog)
                    QTest::mouseClick(dialog.GetConfirmButton(), Qt::LeftButton);
            });
            poll.start(10);
            // Ends exec() with Rejected if no click gets through, so the test fails and does not
            // hang.
            QTimer::singleShot(testsupport::PatienceMs, &dialog, &QDialog::reject);
            bAnswered = dialog.exec() == QDialog::Accepted;
        });
        CUiSingleton<CWaitWatcher>::Instance()->Run([=] { QThread::msleep(milliseconds); }, &window);
        QVERIFY(bAnswered);
    }

    void returnsAfterTheRun_data()
    {
        QTest::addColumn<int>("attack");
        QTest::newRow("undisturbed") << 0;
        QTest::newRow("dialog closed and rejected") << 1;
        QTest::newRow("parent destroyed") << 2;
        QTest::newRow("application quits") << 3; // the last of all: from then on no event loop runs
    }

    void returnsAfterTheRun()
    {
        QFETCH(int, attack);
        // A plain pointer, because one row destroys the window during the wait and the others only
        // at the end.
        auto* pWindow = new QWidget;
        pWindow->show();

        // The work and the event handling run side by side and share these flags, hence the
        // atomics. The work cannot end before bRelease is set, so each disturbance meets a wait
        // that is still going on.
        std::atomic_bool bRelease = false;
        std::atomic_bool bEnded = false;
        QPointer<CChaseDialog> pDialog;
        QTimer poll;
        connect(&poll, &QTimer::timeout, this, [&] {
            pDialog = qobject_cast<CChaseDialog*>(QApplication::activeModalWidget());
            if (!pDialog)
                return;
            // Stops first, because the steps below may handle events and must not start this slot
            // again.
            poll.stop();
            if (attack == 1) {
                pDialog->close();
                QTest::keyClick(pDialog, Qt::Key_Escape);
                QVERIFY(pDialog->isVisible());
            } else if (attack == 2) {
                delete pWindow;
                // The dialog goes with its parent, and the QPointer becomes null. Run must cope
                // with losing both while the work continues.
                QVERIFY(!pDialog);
            } else if (attack == 3) {
                QApplication::quit();
            }
            QVERIFY(!bEnded);
            bRelease = true;
        });
        poll.start(10);

        const int iResult = CUiSingleton<CWaitWatcher>::Instance()->Run(
            [&] {
                while (!bRelease)
                    QThread::msleep(1);
                // The work goes on for 50 ms after its release, so a Run that returned because of
                // the disturbance would be back before bEnded is set.
                QThread::msleep(50);
                bEnded = true;
                return 42;
            },
            pWindow);

        QVERIFY(bEnded);
        QCOMPARE(iResult, 42);
        QVERIFY(!pDialog);
        if (attack != 2)
            delete pWindow;
    }
};

TEST_MAIN(WaitWatcherTest)
#include "WaitWatcherTest.moc"

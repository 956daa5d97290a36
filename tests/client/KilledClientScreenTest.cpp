/*
 * Kills a busy client and checks that the recordings it leaves behind can be played. The test
 * program takes both parts: started again with VICTIM it runs the client, clicks its way to a busy
 * state and prints one word, on which the test kills it. A second client then runs and leaves in
 * the test's own process, and only after that are the files counted and tried.
 */
#include "ClientRig.h"
#include "GuardHands.h"
#include "client/LiveView/CellGrid.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "support/Host.h"
#include "support/TestMain.h"

#include <QtCore/QProcess>

#include <cstdio>

using namespace guard;

namespace {

const char* const VICTIM = "--victim";

// The client in a process of its own, which says when two recordings, a clip and two downloads are under way.
class Victim
{
public:
    explicit Victim(MainWindow& window) : m_window(window)
    {
        Site().SetAnswer("DownloadHold", "60");
        // The chain ends at the first step that fails, so "busy" means that all of them came
        // about.
        const bool bBusy = Press(window, "Live view") && Play("Main gate", 0) && Record() &&
                           Play("Warehouse", 1) && Record() && PlayBack("Garage ramp", 2) &&
                           Choose(Cell(), {"Download"}) && Record() && PlayBack("Lobby", 3) &&
                           Choose(Cell(), {"Download"}) && Soon([] { return Files("*.part") == 2; });
        QTest::qWait(2000); // more than the first second of each
        std::puts(bBusy ? "busy" : "stuck");
        // Standard output is a pipe here and therefore buffered: without the flush the word would
        // stay in this process, and the kill would lose it.
        std::fflush(stdout);
    }

private:
    static int Files(const QString& strPattern)
    {
        QDirIterator files(QDir::homePath(), {strPattern}, QDir::Files, QDirIterator::Subdirectories);
        int iCount = 0;
        for (; files.hasNext(); files.next())
            ++iCount;
        return iCount;
    }

    CStreamPlayWindowWithTask& Cell() const { return m_window.findChild<CellGrid*>()->GetSelected(); }

    bool Play(const QString& strName, int iCell)
    {
        QTest::mouseClick(m_window.findChild<CellGrid*>()->GetCells().at(iCell), Qt::LeftButton);
        DoubleClickRow(m_window, strName);
        return Soon([&] { return ShowsPicture(Cell()); });
    }

    bool PlayBack(const QString& strName, int iCell)
    {
        // A live picture already satisfies ShowsPicture, so the wait also asks that live view has
        // gone.
        return Play(strName, iCell) && Choose(Cell(), {"Instant playback", "Last 10 min"}) &&
               Soon([&] { return !Cell().IsLiveViewShown() && ShowsPicture(Cell()); });
    }

    bool Record()
    {
        // Earlier files count too: the third call starts from 2 and waits for a third *.mp4.
        const int iBefore = Files("*.mp4");
        return Choose(Cell(), {"Start recording"}) && Soon([&] { return Files("*.mp4") > iBefore; });
    }

    MainWindow& m_window;
};

int BeVictim()
{
    // Waits in the queue until RunClient has an event loop running; by then the main window must
    // exist.
    QTimer::singleShot(0, [] {
        for (QWidget* pWindow : QApplication::topLevelWidgets())
            if (auto* pMain = qobject_cast<MainWindow*>(pWindow))
                return void(Victim(*pMain));
    });
    return RunClient({"client", "--size", "1366x768"});
}

} // namespace

// What a client that was killed has left behind.
class KilledClientScreenTest : public QObject
{
    Q_OBJECT

private slots:
    void whatLooksFinishedPlaysToItsEnd()
    {
        const ClientRig rig;
        qputenv("TMPDIR", QDir::homePath().toLocal8Bit()); // nobody else would clear up after it
        QProcess client;
        client.setProcessChannelMode(QProcess::ForwardedErrorChannel);
        client.start(QCoreApplication::applicationFilePath(), {VICTIM});
        QVERIFY(client.waitForReadyRead(PATIENCE_MS * 2));
        QCOMPARE(client.readAllStandardOutput().trimmed(), QByteArray("busy"));
        client.kill();
        QVERIFY(client.waitForFinished());

        QCOMPARE(ClientRig::Run([](MainWindow&) { ClientRig::Leave(); }), 0);
        // Two recordings and one clip; the downloads were *.part files when the kill came.
        QCOMPARE(rig.Files({"*.mp4"}).size(), 3);
        // Joined, so that a failure names the files.
        QCOMPARE(rig.UnplayableFiles().join(", "), "");
    }
};

int main(int argc, char** argv)
{
    testsupport::ChoosePlatform(argv[0]);
    QApplication application(argc, argv);
    if (application.arguments().contains(VICTIM))
        return BeVictim();
    KilledClientScreenTest test;
    return testsupport::Run(test, argc, argv);
}
#include "KilledClientScreenTest.moc"

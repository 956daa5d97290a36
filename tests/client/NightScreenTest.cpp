#include "ClientRig.h"
#include "Mishaps.h"
#include "RandomGuard.h"
#include "playwindow/logical/DownloadInterface.h"
#include "site/transfer/DeviceServer.h"
#include "support/TestMain.h"

#include <Fundra/Task.h>

#include <semaphore>
#include <thread>

using namespace std::chrono_literals;

namespace {

constexpr auto PATIENCE = 60s; // for a machine that is busy and a program that is sanitized
constexpr auto BETWEEN_EVENTS = 4ms;
constexpr int EVENTS_PER_MISHAP = 120;

int Option(const char* szName, int iDefault)
{
    return qEnvironmentVariableIsSet(szName) ? qEnvironmentVariableIntValue(szName) : iDefault;
}

int CountThreads()
{
    QThreadPool::globalInstance()->waitForDone(); // ends its idle workers
    return QDir("/proc/self/task").entryList(QDir::Dirs | QDir::NoDotAndDotDot).size();
}

QStringList OpenFiles()
{
    QStringList lstPaths;
    // Qt keeps the system's tables open once it has read them.
    for (const QFileInfo& file : QDir("/proc/self/fd").entryInfoList(QDir::Files | QDir::System))
        if (!file.symLinkTarget().startsWith("/usr/share/"))
            lstPaths << QFileInfo(file.symLinkTarget()).fileName().remove(" (deleted)");
    lstPaths.removeAll({}); // the listing's own
    // Pipes are the sanitizer's, to the program that names its stacks; the client opens none.
    return lstPaths.filter(QRegExp("^(?!pipe:)"));
}

// What lives as long as the process is made when it is first needed, and must not count as left behind.
void StartWhatStays()
{
    QCOMPARE(ClientRig::Run([](MainWindow&) { ClientRig::Leave(); }), 0);
    Fundra::CThreadPoolDevCfg::Instance();
    KestroPlayWindow::DownloadInterface::Instance();
    for (const host::Device& device : host::Site::Instance().Devices()) {
        if (host::WebAccessOf(device.strGuid) != host::WebAccess::None)
            host::DeviceServerPort(device);
    }
}

QString Added(QStringList lstNow, const QStringList& lstBefore)
{
    for (const QString& strName : lstBefore)
        lstNow.removeOne(strName);
    return lstNow.join(", ");
}

// Ends the program when it is not fed: a hanging GUI thread cannot fail a test.
class Watchdog
{
public:
    ~Watchdog() { m_stop.release(); }
    void Feed() { m_bFed = true; }

private:
    std::atomic<bool> m_bFed = false;
    std::binary_semaphore m_stop{0};
    std::jthread m_thread{[this] {
        while (!m_stop.try_acquire_for(PATIENCE)) {
            if (!m_bFed.exchange(false))
                qFatal("The client hangs.");
        }
    }};
};

} // namespace

// A night of random work and mishaps in the whole client.
//   NIGHT_SECONDS=600  how long it lasts
//   NIGHT_SEED=7       the dice of an earlier night; what they meet also depends on the machine's pace
//   NIGHT_DIARY=1      tells every gesture and mishap
class NightScreenTest : public QObject
{
    Q_OBJECT

public:
    NightScreenTest() { qputenv("QTEST_FUNCTION_TIMEOUT", QByteArray::number(INT_MAX)); }

public slots:
    void OpenUrl(const QUrl&) {} // no file manager is started

private slots:
    void cleanupTestCase() { QDesktopServices::unsetUrlHandler("file"); }

    void leavesNothingBehind()
    {
        const int iSeed = Option("NIGHT_SEED", QRandomGenerator::system()->bounded(1'000'000));
        qInfo("NIGHT_SEED=%d", iSeed);
        QDesktopServices::setUrlHandler("file", this, "OpenUrl");
        const ClientRig rig;
        StartWhatStays();
        const int iThreads = CountThreads();
        const QStringList lstOpenFiles = OpenFiles();

        const int iExitCode = ClientRig::Run([&](MainWindow& window) {
            m_guard.emplace(window, iSeed);
            m_mishaps.emplace(iSeed);
            m_mishaps->MakeCamerasTurn();
            m_morning.setRemainingTime(Option("NIGHT_SECONDS", 30) * 1s);
            Step();
        });
        m_mishaps.reset();
        qInfo("%d gestures, %d different menu entries, %d files", m_iGestures, m_guard->CountEntriesChosen(),
              rig.Files({}).size());
        m_guard.reset();
        QCOMPARE(iExitCode, 0);
        QVERIFY2(m_morning.hasExpired() || QTest::currentTestFailed(), "the client has ended by itself");
        const std::pair<const char*, std::function<QString()>> LEFT_BEHIND[] = {
            {"moving", [] { return ClientRig::MovingCameras().join(", "); }},
            {"still recording a pattern", [] { return ClientRig::CamerasRecordingPatterns().join(", "); }},
            {"more threads",
             [&] {
                 const int iMore = CountThreads() - iThreads;
                 return iMore > 0 ? QString::number(iMore) : "";
             }},
            {"open files", [&] { return Added(OpenFiles(), lstOpenFiles); }}};
        for (const auto& [szWhat, look] : LEFT_BEHIND) {
            QString strLeft;
            testsupport::Eventually([&] {
                m_watchdog->Feed();
                return (strLeft = look()).isEmpty();
            });
            QVERIFY2(strLeft.isEmpty(), qPrintable(QString("left %1: %2").arg(szWhat, strLeft)));
        }
        m_watchdog.reset(); // a long night's files take long to read
        QCOMPARE(rig.UnplayableFiles().join(", "), "");
    }

private:
    void Step()
    {
        if (m_morning.hasExpired() || QTest::currentTestFailed()) {
            m_mishaps->RepairAll(); // else the client could not stop what it still moves
            return ClientRig::Leave();
        }
        // First, for an event may not return before later ones have closed what it opens.
        QTimer::singleShot(BETWEEN_EVENTS, this, &NightScreenTest::Step);
        if (IsInputHeldBack() || (m_guard->IsIdle() && !HaveCamerasStopped()))
            return;
        m_watchdog->Feed();
        if (++m_iEvents % EVENTS_PER_MISHAP == 0) {
            Tell(QString::fromStdString(m_mishaps->Next()));
        } else if (m_guard->IsIdle()) {
            ++m_iGestures;
            m_strGesture = "the guard " + m_guard->Plan();
            Tell(m_strGesture);
        } else {
            m_guard->SendNextEvent();
        }
    }

    // An inner event loop that is no menu's, dialog's or drag's waits for something, and takes no input.
    bool IsInputHeldBack() const
    {
        return thread()->loopLevel() > 1 && !QApplication::activePopupWidget() &&
               !QApplication::activeModalWidget() && !m_guard->HoldsButton();
    }

    // After each gesture, before the next one could stop what this one has left turning.
    bool HaveCamerasStopped()
    {
        if (ClientRig::MovingCameras().isEmpty())
            m_strMover.clear();
        else if (m_strMover.isEmpty())
            m_strMover = m_strGesture;
        const QStringList lstMoving = ClientRig::MovingCameras(ClientRig::Online);
        if (lstMoving.isEmpty())
            m_stopDue = QDeadlineTimer(QDeadlineTimer::Forever);
        else if (m_stopDue.isForever())
            m_stopDue.setRemainingTime(PATIENCE / 2);
        else if (m_stopDue.hasExpired())
            QTest::qFail(qPrintable("left moving: " + lstMoving.join(", ") + ", since " + m_strMover),
                         __FILE__, __LINE__);
        return lstMoving.isEmpty();
    }

    void Tell(const QString& strLine) const
    {
        if (m_bDiary)
            std::fprintf(stderr, "%s %s\n", qPrintable(QTime::currentTime().toString("hh:mm:ss.zzz")),
                         qPrintable(strLine));
    }

    const bool m_bDiary = Option("NIGHT_DIARY", 0);
    std::unique_ptr<Watchdog> m_watchdog = std::make_unique<Watchdog>();
    std::optional<RandomGuard> m_guard;
    std::optional<Mishaps> m_mishaps;
    QDeadlineTimer m_morning;
    QDeadlineTimer m_stopDue{QDeadlineTimer::Forever};
    QString m_strGesture;
    QString m_strMover; // the gesture after which cameras were first seen moving
    int m_iEvents = 0;
    int m_iGestures = 0;
};

TEST_MAIN(NightScreenTest)
#include "NightScreenTest.moc"

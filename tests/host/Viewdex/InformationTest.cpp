/*
 * Checks how notices, rights, error texts and disk space reach the user, with the answers of the
 * site set by each test. Notices end up in one shared list behind Notices(), from which the tests
 * read the newest entry, the oldest or the number. The site and this list outlive a single test,
 * so init empties both before each one.
 */
#include "support/Host.h"
#include "support/TestMain.h"

#include <thread>

using Viewdex::CPermissionManager;
using Viewdex::Notice;

class InformationTest : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        Site().Reset();
        Notices().ClearNotices();
    }

    // First, so that the manager is made on the other thread.
    void noticeFromAnotherThreadArrivesOnTheGuiThread()
    {
        QThread* pArrived = nullptr;
        // The context of the connection: when it goes out of scope the connection ends, and the
        // lambda can no longer write to pArrived.
        const QObject listener;
        // After the join the notice must already be in the list. The signal is connected only
        // afterwards and still arrives, as it is sent later from the event loop.
        std::thread([] { Notices().ShowInformationAtScreenRightBottom("from afar", nullptr); }).join();
        // A direct connection runs the lambda on the thread that emits, so pArrived shows that
        // thread. A queued one would show the listener's thread in any case.
        connect(
            &Notices(), &Viewdex::CInformationMgr::SignalNotice, &listener,
            [&](const Notice&) { pArrived = QThread::currentThread(); }, Qt::DirectConnection);
        QCOMPARE(Notices().Notices().back().strText, QString("from afar"));
        QTRY_COMPARE(pArrived, thread());
    }

    void errorNamesObjectAndReason_data()
    {
        QTest::addColumn<QString>("error");
        QTest::addColumn<QString>("message");
        QTest::addColumn<QString>("shown");
        QTest::newRow("both") << "Disk full"
                              << "Snapshot failed"
                              << "Snapshot failed: Disk full";
        // A message that ends like this one is joined as it stands, without the colon of the row
        // before.
        QTest::newRow("sentence") << "Disk full"
                                  << "Trying again... "
                                  << "Trying again... Disk full";
        QTest::newRow("no reason") << ""
                                   << "Snapshot failed"
                                   << "Snapshot failed";
        QTest::newRow("reason alone") << "Disk full"
                                      << ""
                                      << "Disk full";
    }
    void errorNamesObjectAndReason()
    {
        QFETCH(QString, error);
        QFETCH(QString, message);
        Notices().ShowLastErrorInfo(error, "Gate", message, nullptr);
        const Notice notice = Notices().Notices().back();
        QCOMPARE(notice.strTitle, QString("Gate"));
        QTEST(notice.strText, "shown");
    }

    void listForgetsTheOldest()
    {
        // Of the notices 0 to 599 the list keeps 500. The first hundred, 0 to 99, are dropped, so
        // 100 is at the front.
        for (int i = 0; i < 600; ++i)
            Notices().ShowEventInformation(QString::number(i));
        QCOMPARE(Notices().Notices().size(), std::size_t(500));
        QCOMPARE(Notices().Notices().front().strText, QString("100"));
    }

    void refusedRightIsToldOnlyWhenAsked()
    {
        CPermissionManager permissions;
        ForbidCamera(Rights::Snapshot, "cam-1");
        const auto verify = [&](const char* szCamera, CPermissionManager::ShowNoPrivilegeWay way) {
            return permissions.verityResPermission(Rights::CameraResource, Rights::Snapshot, szCamera,
                                                   nullptr, way);
        };
        QVERIFY(verify("cam-2", CPermissionManager::ShowNotice));
        QVERIFY(!verify("cam-1", CPermissionManager::ShowNothing));
        // Covers both calls before it: neither a granted right nor a refusal with ShowNothing
        // leaves a notice.
        QVERIFY(Notices().Notices().empty());
        QVERIFY(!verify("cam-1", CPermissionManager::ShowNotice));
        QCOMPARE(Notices().Notices().size(), std::size_t(1));
    }

    void errorTexts()
    {
        auto& errors = Viewdex::CErrorInfoMgr::Instance();
        // 0-0 stands for no error: the text is empty and GetErrorCode leaves its arguments alone.
        // The 8 and 9 are there to reveal a write.
        Fundra::Error::SetLastError(0, 0);
        int iModule = 8, iCode = 9;
        errors.GetErrorCode(iModule, iCode);
        QCOMPARE(errors.GetErrorInfo(), std::string());
        QCOMPARE(std::make_pair(iModule, iCode), std::make_pair(8, 9));

        Fundra::Error::SetLastError(50, 7);
        // Without a text of its own an error is shown by its module and code. Once the site has a
        // text, that one is used.
        QCOMPARE(errors.GetErrorInfo(), std::string("Error 50-7"));
        Site().SetErrorText(50, 7, "Offline");
        QCOMPARE(errors.GetErrorInfo(), std::string("Offline"));
        errors.GetErrorCode(iModule, iCode);
        QCOMPARE(std::make_pair(iModule, iCode), std::make_pair(50, 7));
    }

    void fullDiskIsTold()
    {
        Viewdex::CSystemStatusMonitor monitor;
        QSignalSpy full(&monitor, &Viewdex::CSystemStatusMonitor::SignalRecordSpaceNotEnough);
        QVERIFY(monitor.IsRecordSapceEnough());
        Site().SetAnswer("RecordSpace", "full");
        QVERIFY(!monitor.IsRecordSapceEnough());
        // The two kinds of space are judged separately: a full disk for recordings does not stop
        // snapshots.
        QVERIFY(monitor.IsSnapshotSpaceEnough());
        // wait runs the event loop and counts only a signal that comes while it waits, so the
        // signal has to follow the call and not happen inside it.
        QVERIFY(full.wait(testsupport::PatienceMs));
    }
};

TEST_MAIN(InformationTest)
#include "InformationTest.moc"

#include "support/TestMain.h"

#include "site/Site.h"

#include <KestroGUIToolkit/Singletons.h>
#include <Viewdex/Viewdex.h>

#include <thread>

using Viewdex::CPermissionManager;
using Viewdex::Notice;

class InformationTest : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        host::Site::Instance().Reset();
        Information().ClearNotices();
    }

    // First, so that the manager is made on the other thread.
    void noticeFromAnotherThreadArrivesOnTheGuiThread()
    {
        QThread* pArrived = nullptr;
        const QObject listener;
        std::thread([] { Information().ShowInformationAtScreenRightBottom("from afar", nullptr); }).join();
        connect(
            &Information(), &Viewdex::CInformationMgr::SignalNotice, &listener,
            [&](const Notice&) { pArrived = QThread::currentThread(); }, Qt::DirectConnection);
        QCOMPARE(Information().Notices().back().strText, QString("from afar"));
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
        Information().ShowLastErrorInfo(error, "Gate", message, nullptr);
        const Notice notice = Information().Notices().back();
        QCOMPARE(notice.strTitle, QString("Gate"));
        QTEST(notice.strText, "shown");
    }

    void listForgetsTheOldest()
    {
        for (int i = 0; i < 600; ++i)
            Information().ShowEventInformation(QString::number(i));
        QCOMPARE(Information().Notices().size(), std::size_t(500));
        QCOMPARE(Information().Notices().front().strText, QString("100"));
    }

    void refusedRightIsToldOnlyWhenAsked()
    {
        CPermissionManager permissions;
        host::Site::Instance().Forbid(CPermissionManager::CameraResource, CPermissionManager::Snapshot,
                                      "cam-1");
        const auto verify = [&](const char* szCamera, CPermissionManager::ShowNoPrivilegeWay way) {
            return permissions.verityResPermission(2, 3, szCamera, nullptr, way);
        };
        QVERIFY(verify("cam-2", CPermissionManager::ShowNotice));
        QVERIFY(!verify("cam-1", CPermissionManager::ShowNothing));
        QVERIFY(Information().Notices().empty());
        QVERIFY(!verify("cam-1", CPermissionManager::ShowNotice));
        QCOMPARE(Information().Notices().size(), std::size_t(1));
    }

    void errorTexts()
    {
        auto& errors = Viewdex::CErrorInfoMgr::Instance();
        Fundra::Error::SetLastError(0, 0);
        int iModule = 8, iCode = 9;
        errors.GetErrorCode(iModule, iCode);
        QCOMPARE(errors.GetErrorInfo(), std::string());
        QCOMPARE(std::make_pair(iModule, iCode), std::make_pair(8, 9));

        Fundra::Error::SetLastError(50, 7);
        QCOMPARE(errors.GetErrorInfo(), std::string("Error 50-7"));
        host::Site::Instance().SetErrorText(50, 7, "Offline");
        QCOMPARE(errors.GetErrorInfo(), std::string("Offline"));
        errors.GetErrorCode(iModule, iCode);
        QCOMPARE(std::make_pair(iModule, iCode), std::make_pair(50, 7));
    }

    void fullDiskIsTold()
    {
        Viewdex::CSystemStatusMonitor monitor;
        QSignalSpy full(&monitor, &Viewdex::CSystemStatusMonitor::SignalRecordSpaceNotEnough);
        QVERIFY(monitor.IsRecordSapceEnough());
        host::Site::Instance().SetAnswer("RecordSpace", "full");
        QVERIFY(!monitor.IsRecordSapceEnough());
        QVERIFY(monitor.IsSnapshotSpaceEnough());
        QVERIFY(full.wait(testsupport::PatienceMs));
    }

private:
    static Viewdex::CInformationMgr& Information()
    {
        return *KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance();
    }
};

TEST_MAIN(InformationTest)
#include "InformationTest.moc"

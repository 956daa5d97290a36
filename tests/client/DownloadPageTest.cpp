/*
 * Checks the download page against the simulated site: the rig adds downloads, the page makes a
 * row for each, and the tests read the row's texts and press its buttons. The site's answers are
 * set beforehand to make a device fail or to hold a download, so that each state lasts long enough
 * to be seen. The work runs beside the test, which is why most states are waited for.
 */
#include "client/DownloadPage.h"
#include "client/DownloadRow.h"
#include "playwindow/common/DeviceLine.h"
#include "support/TestMain.h"
#include "tests/playwindow/logical/DownloadRig.h"

#include <QtWidgets/QProgressBar>

using namespace download;

namespace {

QString StateOf(const DownloadRow& row)
{
    return row.findChild<QLabel*>("DownloadState")->text();
}

bool Press(const DownloadRow& row, const char* szCommand)
{
    auto* pButton = row.findChild<QPushButton*>(szCommand);
    // Asks whether the button would be seen if the row were. The page is never shown here, so
    // isVisible() would be false for each button.
    const bool bOffered = pButton->isVisibleTo(&row);
    if (bOffered)
        pButton->click();
    return bOffered;
}

} // namespace

class DownloadPageTest : public QObject
{
    Q_OBJECT

private slots:
    void rowFollowsItsDownload()
    {
        Rig rig;
        DownloadPage page;
        // Set before the download is added, so that its first attempt fails.
        Site().SetDeviceOnline("dev-office", false);
        rig.AddFromDevice("cam-lobby");
        const QPointer pRow = page.findChild<DownloadRow*>();
        QVERIFY(pRow);
        QTRY_VERIFY(StateOf(*pRow).startsWith("Failed. The device does not answer"));
        QCOMPARE(pRow->findChild<QProgressBar*>()->value(), 0); // though the report says 100

        Site().SetDeviceOnline("dev-office", true);
        Site().SetAnswer("DownloadHold", "50");
        // A failed download offers no pause, only another attempt.
        QVERIFY(!Press(*pRow, "pause") && Press(*pRow, "continue"));
        QTRY_VERIFY(StateOf(*pRow).startsWith("Downloading"));
        QTRY_VERIFY(pRow->findChild<QProgressBar*>()->value() > 0);
        const auto* pRemove = pRow->findChild<QPushButton*>("delete");
        QVERIFY(pRemove->toolTip().contains("deletes its file"));
        QVERIFY(Press(*pRow, "pause"));
        QTRY_COMPARE(StateOf(*pRow), QString("Paused"));
        QCOMPARE(pRow->findChild<QProgressBar*>()->value(), 0); // for it will begin anew
        QCOMPARE(pRow->findChild<QLabel*>("DownloadSize")->text(), QString("–"));

        Site().SetAnswer("DownloadHold", "");
        QVERIFY(Press(*pRow, "continue"));
        QTRY_COMPARE(StateOf(*pRow), QString("Finished"));
        QVERIFY(pRemove->toolTip().contains("file stays"));
        QVERIFY(!Press(*pRow, "continue") && Press(*pRow, "delete"));
        // The row goes, but the finished film stays on the disk.
        QTRY_VERIFY(!page.findChild<DownloadRow*>()); // its last report makes no new one
        QCOMPARE(rig.Files(), QStringList("film.mp4"));
    }

    void leavingStopsAllAndLeavesNoFile()
    {
        Rig rig;
        DownloadPage page;
        Site().SetAnswer("DownloadHold", "50");
        rig.Add("cam-gate");
        rig.AddFromDevice("cam-staff");
        // Asked once: on a busy machine a first attempt may fail, and its file goes for a moment.
        QVERIFY(testsupport::Eventually([&] { return rig.Files().size() == 2; }));
        Site().SetAnswer("HeldCall", "StopDownload"); // would hold up whoever waits for the device
        QElapsedTimer waited;
        waited.start();
        page.EndWork();
        page.EndWork(); // as the window does when it closes, and when it goes
        // Leaving must not wait for the device, whose stop is being held.
        QVERIFY(waited.elapsed() < 1000);
        Site().SetAnswer("HeldCall", "");
        // Waits for the work left to the device line. The files may be counted only after it.
        KestroPlayWindow::CDeviceLine::Finish(std::chrono::milliseconds(testsupport::PatienceMs));
        QCOMPARE(rig.Files(), QStringList());
    }
};

TEST_MAIN(DownloadPageTest)
#include "DownloadPageTest.moc"

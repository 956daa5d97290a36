// A disk that refuses the last byte: whoever writes a file says that it has failed, and leaves none.

#include "DownloadRig.h"
#include "support/SmallDisk.h"
#include "support/TestMain.h"

#include <KestroGUIToolkit/PrintCapture.h>
#include <Viewdex/SendEmail.h>
#include <mindware/mindware.h>

#include <optional>

using namespace download;

// Each writes one file into the rig's folder. True: it says that the file is there.
using Writer = bool (*)(Rig&);
// Runs a writer twice in one rig: first with room, to learn how long its file is, then under a
// SmallDisk one byte short of that, where it has to answer false and leave the folder empty. The
// writers share one signature, so that a data table can carry them as function pointers; for that
// the pointer type must be known to the meta-type system. Their answers come from what the program
// itself reports: a return value, a dialog's result, a label's text or the story of a download.
Q_DECLARE_METATYPE(Writer)

namespace {

QImage Picture()
{
    QImage picture(64, 36, QImage::Format_RGB32);
    picture.fill(Qt::blue);
    return picture;
}

// Lies one level above the rig's folder, so that rig.Files() counts what the writer made and not
// what it was given.
QString PictureBeside(const Rig& rig)
{
    const QString strPath = rig.Folder().filePath("../picture.png");
    Picture().save(strPath);
    return strPath;
}

bool SaveSettings(Rig& rig)
{
    mindware::CClientConfigManager settings;
    settings.SetFile(rig.Folder().filePath("settings.xml"));
    return settings.SaveConfigXml(13, "AB 123", true);
}

bool SendMail(Rig& rig)
{
    Site().SetAnswer("Outbox", rig.Folder().path().toStdString());
    Viewdex::CSendEmailDlg dialog(nullptr, {PictureBeside(rig)}, "Picture", "Camera: Gate");
    dialog.findChild<QLineEdit*>("MailTo")->setText("chief@example.com");
    dialog.GetConfirmButton()->click();
    return dialog.result() == QDialog::Accepted;
}

bool Print(Rig& rig)
{
    Site().SetAnswer("PrintFolder", rig.Folder().path().toStdString());
    KestroGUIToolkit::CPrintCaptureDialog dialog;
    dialog.SetPixmapPath(PictureBeside(rig));
    dialog.LoadPrint();
    dialog.GetConfirmButton()->click();
    return dialog.findChild<QLabel*>("PrintResult")->text().startsWith("Printed");
}

bool SavePicture(Rig& rig)
{
    return Avlume::SavePicture(Picture(), rig.Folder().filePath("picture.jpg").toStdString());
}

bool Finishes(Rig& rig, const std::string& strGuid)
{
    // Waits for any stop, then judges by its kind: a story that ends with "autoStop" is a finished
    // download, another stop is a failure. If the wait runs out without a stop, the answer is
    // false too.
    testsupport::Eventually([&] { return rig.Story(strGuid).contains("Stop"); });
    return rig.Story(strGuid).endsWith("autoStop");
}

bool Download(Rig& rig)
{
    return Finishes(rig, rig.Add("cam-gate"));
}

bool DownloadSound(Rig& rig)
{
    Downloads().addDownloadAudioTask(Element<kestro::IAudioInput>("mic-lobby"), rig.m_tBegin,
                                     rig.m_tBegin + 2, "test", "sound", nullptr);
    return Finishes(rig, rig.NewGuid());
}

bool DownloadPicture(Rig& rig)
{
    Downloads().addDownloadPicTask(0, {{"a", static_cast<int>(rig.m_tBegin)}},
                                   rig.Folder().path().toStdString(), Element("cam-gate")->GetCameraInfo(),
                                   "test", false);
    return Finishes(rig, rig.NewGuid());
}

bool DownloadFromDevice(Rig& rig)
{
    // The device has written it before the disk was full.
    const QString strPrepared = rig.Folder().filePath("../prepared");
    // The first run downloads in the plain way and keeps a copy outside the folder. The second run
    // finds that copy and names it as the device's prepared file, so that the limit falls on this
    // side's writing alone.
    if (!QFile::exists(strPrepared)) {
        const bool bWhole = Finishes(rig, rig.AddFromDevice("cam-staff"));
        QFile::copy(rig.Folder().filePath("film.mp4"), strPrepared);
        return bWhole;
    }
    Site().SetAnswer("PreparedDownload", strPrepared.toStdString());
    return Finishes(rig, rig.AddFromDevice("cam-staff"));
}

} // namespace

class FullDiskTest : public QObject
{
    Q_OBJECT

private slots:
    void refusesTheLastByte_data()
    {
        QTest::addColumn<Writer>("write");
        QTest::newRow("settings") << Writer(SaveSettings);
        QTest::newRow("mail") << Writer(SendMail);
        QTest::newRow("print") << Writer(Print);
        QTest::newRow("picture") << Writer(SavePicture);
        QTest::newRow("download") << Writer(Download);
        QTest::newRow("sound") << Writer(DownloadSound);
        QTest::newRow("pictures") << Writer(DownloadPicture);
        QTest::newRow("from the device") << Writer(DownloadFromDevice);
    }

    void refusesTheLastByte()
    {
        QFETCH(Writer, write);
        Rig rig;
        QVERIFY(rig.Folder().mkpath("."));
        QVERIFY(write(rig));
        // Exactly one file, so that the first entry is surely the one whose size is taken.
        QCOMPARE(rig.Files().size(), 1);
        const QString strPath = rig.Folder().filePath(rig.Files()[0]);
        const qint64 iWhole = QFileInfo(strPath).size();
        QVERIFY(QFile::remove(strPath));

        // A file of 1000 bytes gets a limit of 999. The optional lets the limit end before the
        // checks, and the answer is kept in a variable until then.
        std::optional<SmallDisk> disk(std::in_place, iWhole - 1);
        const bool bSaidSo = write(rig);
        disk.reset(); // the test's own report may go into a file
        QVERIFY(!bSaidSo);
        QCOMPARE(rig.Files(), QStringList());
    }
};

TEST_MAIN(FullDiskTest)
#include "FullDiskTest.moc"

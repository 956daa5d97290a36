// A snapshot that the user names, live and played back.

#include "PlaybackRig.h"
#include "playwindow/common/CustomCaptureDialog.h"

using namespace playback;

class CustomCaptureTest : public QObject
{
    Q_OBJECT

private slots:
    void init() { BuildRecordedSite(); }
    void NamesThePicture_data();
    void NamesThePicture();
    void ProposesWhatItAccepts();
    void CancelDeletesAndEscapeKeeps();
    void SaysThatThePictureIsGone();
    void OutlivesItsPlayer();
};

void CustomCaptureTest::NamesThePicture_data()
{
    QTest::addColumn<QString>("strTyped");
    QTest::addColumn<QString>("strFile"); // empty: refused
    const QString strWide = QString::fromUtf8("\xF0\x9F\x9A\x90");
    QTest::newRow("plain") << " van "
                           << "van.jpg";
    QTest::newRow("with extension") << "van.jpg"
                                    << "van.jpg";
    QTest::newRow("in capitals") << "van.JPG"
                                 << "van.JPG.jpg";
    QTest::newRow("longest") << QString(64, 'a') << QString(60, 'a') + ".jpg";
    QTest::newRow("cut at a character") << "a" + strWide.repeated(15) << "a" + strWide.repeated(14) + ".jpg";
    QTest::newRow("too many bytes") << "a" + strWide.repeated(16) << "";
    QTest::newRow("blank") << "  "
                           << "";
    QTest::newRow("leaves the folder") << "../van"
                                       << "";
    QTest::newRow("taken") << "taken"
                           << "";
}

void CustomCaptureTest::NamesThePicture()
{
    QFETCH(QString, strTyped);
    QFETCH(QString, strFile);
    Rig rig;
    QVERIFY(QFile(rig.m_folder.filePath("taken.jpg")).open(QIODevice::WriteOnly));
    QVERIFY(rig.Play("CAM-A") && rig->CustomCapture());
    auto* pDialog = rig.Window().findChild<CCustomCaptureDialog*>();
    const QString strPath = strFile.isEmpty() ? pDialog->GetPicPath() : rig.m_folder.filePath(strFile);
    pDialog->SetFileName(strTyped);
    QTest::keyClick(pDialog->findChild<QLineEdit*>(), Qt::Key_Return);

    QCOMPARE(pDialog->isVisible(), strFile.isEmpty());
    QVERIFY(!QImage(strPath).isNull());
    QCOMPARE(QString::fromStdString(rig->GetPreview()->GetLastSnapshotPath()), strPath);
    QCOMPARE(Logs().count("204 CAM-A"), strFile.isEmpty() ? 0 : 1);
}

void CustomCaptureTest::ProposesWhatItAccepts()
{
    AddCamera("CAM-X", QString::fromUtf8("北门").repeated(20).toStdString(), 3);
    Rig rig;
    QVERIFY(rig.Play("CAM-X"));
    QVERIFY(rig->CustomCapture());
    rig.Window().findChild<CCustomCaptureDialog*>()->GetConfirmButton()->click();
    QCOMPARE(Logs().count("204 CAM-X"), 1);
    QCOMPARE(FilesOf(rig, QString::fromUtf8("北门*_20????????????_0001.jpg")).size(), 1); // the time stays
}

void CustomCaptureTest::CancelDeletesAndEscapeKeeps()
{
    Rig rig;
    QVERIFY(rig.Play("CAM-A") && rig->CustomCapture());
    auto* pDialog = rig.Window().findChild<CCustomCaptureDialog*>();
    pDialog->GetCancelButton()->click();
    QCOMPARE(FilesOf(rig, "*.jpg").size(), 0);
    QVERIFY(rig->CustomCapture());
    QTest::keyClick(pDialog, Qt::Key_Escape);
    QVERIFY(!pDialog->isVisible());
    QCOMPARE(FilesOf(rig, "*.jpg").size(), 1);
}

void CustomCaptureTest::SaysThatThePictureIsGone()
{
    Rig rig;
    QVERIFY(rig.Play("CAM-A"));
    for (const char* szName : {"", "van"}) { // as proposed, and another one
        QVERIFY(rig->CustomCapture());
        auto* pDialog = rig.Window().findChild<CCustomCaptureDialog*>();
        QVERIFY(QFile::remove(pDialog->GetPicPath()));
        if (*szName)
            pDialog->SetFileName(szName);
        pDialog->GetConfirmButton()->click();
        QVERIFY(!pDialog->isVisible());
        QVERIFY(Titles().last().contains("CaptureFailed"));
        QCOMPARE(Logs().count("204 CAM-A"), 0);
    }
}

void CustomCaptureTest::OutlivesItsPlayer()
{
    Rig rig;
    Player player;
    QVERIFY(player.Play());
    player->CustomNameCapture();
    player.Close();
    auto* pDialog = player.m_window.findChild<CCustomCaptureDialog*>();
    pDialog->SetFileName("van");
    pDialog->GetConfirmButton()->click();
    QCOMPARE(FilesOf(rig, "*.jpg"), QStringList{"van.jpg"});
    QCOMPARE(Logs().last(), "806 CAM-A");
}

TEST_MAIN(CustomCaptureTest)
#include "CustomCaptureTest.moc"

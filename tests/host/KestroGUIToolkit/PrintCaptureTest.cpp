#include "support/TestMain.h"

#include "site/Site.h"

#include <KestroGUIToolkit/PrintCapture.h>

class PrintCaptureTest : public QObject
{
    Q_OBJECT

private slots:
    void printsOnlyWhatItCanReadAndWrite()
    {
        QTemporaryDir folder;
        const QString strPicture = folder.filePath("gate.png");
        QImage picture(640, 360, QImage::Format_RGB32);
        picture.fill(Qt::blue);
        picture.save(strPicture);

        KestroGUIToolkit::CPrintCaptureDialog dialog;
        const auto* pResult = dialog.findChild<QLabel*>("PrintResult");
        QPushButton* pPrint = dialog.GetConfirmButton();
        dialog.SetName("Gate/<b>1");
        dialog.SetTime("2026-01-02 03:04:05");
        dialog.SetPixmapPath(folder.filePath("gone.png"));
        dialog.LoadPrint();
        QVERIFY(!pPrint->isEnabled());

        dialog.SetPixmapPath(strPicture);
        dialog.LoadPrint();
        host::Site::Instance().SetAnswer("PrintFolder", strPicture.toStdString()); // no folder
        pPrint->click();
        QCOMPARE(pResult->text(), "The file cannot be written.");

        host::Site::Instance().SetAnswer("PrintFolder", folder.filePath("prints").toStdString());
        pPrint->click();
        QFile file(folder.filePath("prints/Gateb1 2026-01-02 03.04.05.pdf"));
        QVERIFY2(file.open(QIODevice::ReadOnly), qPrintable(pResult->text()));
        QVERIFY(file.readAll().startsWith("%PDF"));
        QVERIFY(pResult->text().contains("Gateb1 2026-01-02 03.04.05.pdf</a>"));
    }
};

TEST_MAIN(PrintCaptureTest)
#include "PrintCaptureTest.moc"

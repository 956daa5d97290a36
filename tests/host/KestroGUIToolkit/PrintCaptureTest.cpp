/*
 * Checks a print dialog: when its button can be used, what it reports, what file it writes and how
 * it lays out a long name. A test sets the name, time and picture path and then calls LoadPrint,
 * which brings the button and the page up to date. The folder for the PDF comes from the answer
 * that the test gives the site under PrintFolder. Both tests print a plain blue picture from a
 * temporary folder.
 */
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
        const QString strPicture = SaveBluePicture(folder);

        KestroGUIToolkit::CPrintCaptureDialog dialog;
        const auto* pResult = dialog.findChild<QLabel*>("PrintResult");
        QPushButton* pPrint = dialog.GetConfirmButton();
        // The slash and angle brackets cannot stay in the file name, nor can the colons of the
        // time: the file is expected as Gateb1 with 03.04.05.
        dialog.SetName("Gate/<b>1");
        dialog.SetTime("2026-01-02 03:04:05");
        // Nothing ever writes this file, so LoadPrint finds no picture and the button has to be
        // disabled.
        dialog.SetPixmapPath(folder.filePath("gone.png"));
        dialog.LoadPrint();
        QVERIFY(!pPrint->isEnabled());

        dialog.SetPixmapPath(strPicture);
        dialog.LoadPrint();
        // The answer is the path of an existing file, so nothing can be created below it. The
        // dialog must report that and remain usable for the second click.
        host::Site::Instance().SetAnswer("PrintFolder", strPicture.toStdString()); // no folder
        pPrint->click();
        QCOMPARE(pResult->text(), "The file cannot be written.");

        // This folder does not exist yet, so printing has to create it.
        host::Site::Instance().SetAnswer("PrintFolder", folder.filePath("prints").toStdString());
        pPrint->click();
        QFile file(folder.filePath("prints/Gateb1 2026-01-02 03.04.05.pdf"));
        QVERIFY2(file.open(QIODevice::ReadOnly), qPrintable(pResult->text()));
        QVERIFY(file.readAll().startsWith("%PDF"));
        QVERIFY(pResult->text().contains("Gateb1 2026-01-02 03.04.05.pdf</a>"));
    }

    void leavesTheTimeFreeOfALongName()
    {
        QTemporaryDir folder;
        const QString strPicture = SaveBluePicture(folder);
        KestroGUIToolkit::CPrintCaptureDialog dialog;
        dialog.SetPixmapPath(strPicture);
        // Returns the page as the dialog previews it, taken from the first label that holds a
        // pixmap, or a null image if none does.
        const auto page = [&](const QString& strName, const QString& strTime) {
            dialog.SetName(strName);
            dialog.SetTime(strTime);
            dialog.LoadPrint();
            for (const QLabel* pLabel : dialog.findChildren<QLabel*>())
                if (!pLabel->pixmap(Qt::ReturnByValue).isNull())
                    return pLabel->pixmap(Qt::ReturnByValue).toImage();
            return QImage();
        };
        const QString strTime = "2026-01-02 03:04:05";
        // The pages differ only in their text. Comparing the first two shows which columns the
        // time covers, and the third adds a name far too long for the line.
        const QImage empty = page({}, {}), time = page({}, strTime), both = page(QString(200, 'x'), strTime);
        const auto differs = [&](int x) {
            return time.copy(x, 0, 1, time.height()) != empty.copy(x, 0, 1, time.height());
        };
        int iBeforeTime = 0;
        while (iBeforeTime < time.width() && !differs(iBeforeTime))
            ++iBeforeTime;
        // Without any column that differs, the time was not drawn and the check below would prove
        // nothing.
        QVERIFY(iBeforeTime < time.width());
        // This covers the seven columns from 8 to 2 pixels left of the time. If the time began at
        // 500, they would be 492 to 498.
        for (int x = iBeforeTime - 8; x < iBeforeTime - 1; ++x)
            for (int y = 0; y < both.height(); ++y)
                QCOMPARE(qBlue(both.pixel(x, y)), 255); // the paper or the picture
    }

private:
    static QString SaveBluePicture(const QTemporaryDir& folder)
    {
        const QString strPath = folder.filePath("gate.png");
        QImage picture(640, 360, QImage::Format_RGB32);
        picture.fill(Qt::blue);
        picture.save(strPath);
        return strPath;
    }
};

TEST_MAIN(PrintCaptureTest)
#include "PrintCaptureTest.moc"

/*
 * Drives the mail dialog as a user would and reads the outcome from a folder on disk. The
 * simulated site is told where its outbox is before the dialog exists, so that a sent mail becomes
 * a file there. One dialog serves the whole test: it first refuses bad addresses and an unreadable
 * picture, then gets a good picture and is accepted.
 */
#include "support/TestMain.h"

#include "site/Site.h"

#include <Viewdex/SendEmail.h>

#include <QtGui/QImage>

class SendEmailTest : public QObject
{
    Q_OBJECT

private slots:
    void mailWithItsPictureReachesTheOutbox()
    {
        QTemporaryDir folder;
        host::Site::Instance().SetAnswer("Outbox", folder.filePath("outbox").toStdString());
        const QString strPicture = folder.filePath("gate.png");
        QImage(64, 36, QImage::Format_RGB32).save(strPicture);

        // The picture named here was never created, so a good address alone must not be enough to
        // send.
        Viewdex::CSendEmailDlg dialog(nullptr, {folder.filePath("gone.png")}, "Picture", "Camera: Gate");
        QSignalSpy accepted(&dialog, &QDialog::accepted);
        QPushButton* pSend = dialog.GetConfirmButton();
        const auto refusalOf = [&](const char* szTo) {
            dialog.findChild<QLineEdit*>("MailTo")->setText(szTo);
            pSend->click();
            return dialog.findChild<QLabel*>("errorText")->text();
        };
        QCOMPARE(refusalOf(" "), "Enter an address.");
        for (const char* szTo : {"chief", "chief@", "@example.com"})
            QCOMPARE(refusalOf(szTo), "An address looks like name@example.com.");
        // A line break would end the To header and make the rest a header of its own, so each kind
        // of break is tried, the Unicode ones too.
        for (const char* szBreak : {"\n", "\r", "\v", "\u0085", "\u2028", "\u2029"})
            QCOMPARE(refusalOf(("chief@example.com" + std::string(szBreak) + "Bcc: x@y.z").c_str()),
                     "An address looks like name@example.com.");
        QCOMPARE(refusalOf("chief@example.com"), "The picture cannot be read.");
        QCOMPARE(accepted.count(), 0);
        QVERIFY(!QFileInfo::exists(folder.filePath("outbox")));

        // The last refused try left a good address in the field, so the picture is all that
        // changes.
        dialog.SetListPicture({strPicture});
        pSend->click();
        QCOMPARE(accepted.count(), 1);
        const QDir outbox(folder.filePath("outbox"));
        QCOMPARE(outbox.entryList(QDir::Files).size(), 1);
        // Base64 in a mail is wrapped into lines. Joining them lets the unwrapped toBase64 strings
        // below be found.
        const QByteArray mail =
            Read(outbox.filePath(outbox.entryList(QDir::Files).first())).replace("\r\n", "");
        QVERIFY(mail.contains("To: chief@example.com"));
        QVERIFY(mail.contains(QByteArray("Camera: Gate").toBase64()));
        QVERIFY(mail.contains(Read(strPicture).toBase64()));
    }

private:
    static QByteArray Read(const QString& strPath)
    {
        QFile file(strPath);
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }
};

TEST_MAIN(SendEmailTest)
#include "SendEmailTest.moc"

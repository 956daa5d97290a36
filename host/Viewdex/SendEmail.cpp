#include "Viewdex/SendEmail.h"

#include "KestroGUIToolkit/Singletons.h"
#include "Viewdex/Information.h"

#include "site/Site.h"
#include <Fundra/WholeFile.h>

#include <QtCore/QDateTime>
#include <QtCore/QDir>
#include <QtCore/QMimeDatabase>
#include <QtCore/QRegularExpression>
#include <QtCore/QStandardPaths>
#include <QtCore/QUuid>
#include <QtGui/QImageReader>
#include <QtWidgets/QFormLayout>
#include <QtWidgets/QLabel>
#include <QtWidgets/QPlainTextEdit>

namespace Viewdex {

namespace {

const char* const BOUNDARY = "----=_picture_mail";

QByteArray Base64Lines(const QByteArray& data)
{
    const QByteArray encoded = data.toBase64();
    QByteArray lines;
    for (int i = 0; i < encoded.size(); i += 76)
        lines += encoded.mid(i, 76) + "\r\n";
    return lines;
}

QByteArray EncodedWord(const QString& strText)
{
    return "=?UTF-8?B?" + strText.toUtf8().toBase64() + "?=";
}

QByteArray Part(const QByteArray& type, const QByteArray& furtherHeaders, const QByteArray& data)
{
    return QByteArray("--") + BOUNDARY + "\r\nContent-Type: " + type +
           "\r\nContent-Transfer-Encoding: base64\r\n" + furtherHeaders + "\r\n" + Base64Lines(data);
}

// Empty when a picture cannot be read.
QByteArray ComposeMail(const QString& strTo, const QString& strSubject, const QString& strContent,
                       const QStringList& lstPictures)
{
    QByteArray mail = "To: " + strTo.toUtf8() + "\r\nSubject: " + EncodedWord(strSubject) +
                      "\r\nDate: " + QDateTime::currentDateTime().toString(Qt::RFC2822Date).toLatin1() +
                      "\r\nMIME-Version: 1.0\r\nContent-Type: multipart/mixed; boundary=\"" + BOUNDARY +
                      "\"\r\n\r\n";
    mail += Part("text/plain; charset=utf-8", {}, strContent.toUtf8());
    for (const QString& strPath : lstPictures) {
        QFile file(strPath);
        if (!file.open(QIODevice::ReadOnly))
            return {};
        const QByteArray name = EncodedWord(QFileInfo(strPath).fileName());
        mail += Part(QMimeDatabase().mimeTypeForFile(strPath).name().toLatin1(),
                     "Content-Disposition: attachment; filename=\"" + name + "\"\r\n", file.readAll());
    }
    return mail + "--" + BOUNDARY + "--\r\n";
}

// Gives the file's path, or nothing when it cannot be written.
QString PutIntoOutbox(const QByteArray& mail)
{
    const QString strFolder = CSendEmailDlg::GetOutboxFolder();
    QDir().mkpath(strFolder);
    const QString strPath = strFolder + "/" + QUuid::createUuid().toString(QUuid::WithoutBraces) + ".eml";
    return Fundra::CWholeFile::Save(strPath.toStdString(), mail.toStdString()) ? strPath : QString();
}

} // namespace

CSendEmailDlg::CSendEmailDlg(QWidget* pParent, const QStringList& lstPictures, const QString& strTitle,
                             const QString& strContent)
    : CBaseDialogWithBottom(pParent), m_lstPictures(lstPictures), m_pTo(new QLineEdit),
      m_pSubject(new QLineEdit), m_pContent(new QPlainTextEdit), m_pPicture(new QLabel), m_pError(new QLabel)
{
    SetTitle(strTitle);
    m_pTo->setObjectName("MailTo");
    m_pTo->setPlaceholderText("name@example.com");
    SetDefultContent(strContent);
    m_pContent->setFixedHeight(96);
    m_pContent->setTabChangesFocus(true);
    m_pPicture->setAlignment(Qt::AlignCenter);
    m_pError->setObjectName("errorText");

    GetConfirmButton()->setText("Send");
    GetConfirmButton()->disconnect(this);
    connect(GetConfirmButton(), &QPushButton::clicked, this, &CSendEmailDlg::Send);

    auto* pForm = new QFormLayout(GetSetupWidget());
    pForm->setContentsMargins(20, 16, 20, 12);
    pForm->setLabelAlignment(Qt::AlignLeft);
    pForm->addRow(m_pPicture);
    pForm->addRow("To", m_pTo);
    pForm->addRow("Subject", m_pSubject);
    pForm->addRow("Message", m_pContent);
    pForm->addRow(m_pError);
    setFixedWidth(460);
    m_pTo->setFocus();
}

QString CSendEmailDlg::GetOutboxFolder()
{
    const QString strDefault = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation) + "/outbox";
    return QString::fromStdString(host::Site::Instance().Answer("Outbox", strDefault.toStdString()));
}

void CSendEmailDlg::SetListPicture(const QStringList& lstPictures)
{
    m_lstPictures = lstPictures;
}

void CSendEmailDlg::SetDefultContent(const QString& strContent)
{
    m_pSubject->setText(strContent.section('\n', 0, 0));
    m_pContent->setPlainText(strContent);
}

void CSendEmailDlg::SetPicPath(const QString& strPath)
{
    QImageReader reader(strPath);
    reader.setScaledSize(reader.size().scaled(QSize(420, 236) * devicePixelRatioF(), Qt::KeepAspectRatio));
    QPixmap picture = QPixmap::fromImage(reader.read());
    picture.setDevicePixelRatio(devicePixelRatioF());
    m_pPicture->setPixmap(picture);
}

void CSendEmailDlg::Send()
{
    // Something on both sides of an @, and nothing pasted that might begin another header.
    static const QRegularExpression address(R"((?s)^(?!.*[\p{C}\p{Zl}\p{Zp}]).*[^@\s]@[^@\s].*$)");
    const QString strTo = m_pTo->text().trimmed();
    if (!address.match(strTo).hasMatch()) {
        m_pError->setText(strTo.isEmpty() ? "Enter an address." : "An address looks like name@example.com.");
        m_pTo->setFocus();
        return;
    }
    const QByteArray mail = ComposeMail(strTo, m_pSubject->text(), m_pContent->toPlainText(), m_lstPictures);
    const QString strPath = mail.isEmpty() ? QString() : PutIntoOutbox(mail);
    if (strPath.isEmpty()) {
        m_pError->setText(mail.isEmpty() ? "The picture cannot be read." : "The outbox cannot be written.");
        return;
    }
    m_pError->clear();
    accept();
    KestroGUIToolkit::CUiSingleton<CInformationMgr>::Instance()->Add(
        Notice::Kind::File, "Mail put into the outbox", "For " + strTo + ", not sent yet", strPath);
}

} // namespace Viewdex

#include "playwindow/common/SnapshotDialogs.h"

#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtCore/QCoreApplication>
#include <QtCore/QDateTime>
#include <QtCore/QFileInfo>

namespace KestroPlayWindow {

namespace {

constexpr int iLargestMailMegabytes = 5;

// A picture that the index does not date is the one just taken.
QString TimeText(std::time_t tTaken)
{
    const QDateTime time =
        tTaken == -1 ? QDateTime::currentDateTime() : QDateTime::fromSecsSinceEpoch(tTaken);
    return QLocale::c().toString(time, "yyyy-MM-dd hh:mm:ss"); // also part of a file's name
}

void Present(QDialog& dialog)
{
    dialog.show();
    dialog.raise();
}

} // namespace

bool MaySendMails(QWidget* pParent, bool bShowRefusal)
{
    using Manager = Viewdex::CPermissionManager;
    return KestroGUIToolkit::CObjectSingleton<Manager>::CreateInstance()->verityFunPermission(
        1, 1, pParent, bShowRefusal ? Manager::ShowNotice : Manager::ShowNothing);
}

void CSnapshotDialogs::Print(const std::string& strCameraName, const std::string& strPath, std::time_t tTaken)
{
    if (!m_pPrintCaptureDlg)
        m_pPrintCaptureDlg = new KestroGUIToolkit::CPrintCaptureDialog(m_pWindow);
    m_pPrintCaptureDlg->SetName(QString::fromStdString(strCameraName));
    m_pPrintCaptureDlg->SetPixmapPath(QString::fromStdString(strPath));
    m_pPrintCaptureDlg->SetTime(TimeText(tTaken));
    m_pPrintCaptureDlg->LoadPrint();
    Present(*m_pPrintCaptureDlg);
}

void CSnapshotDialogs::Mail(const std::string& strCameraName, const std::string& strPath)
{
    const auto picture = FindPicture(strPath);
    if (!picture)
        return;
    const QStringList lstPictures{QString::fromStdString(strPath)};
    if (QFileInfo(lstPictures.first()).size() > iLargestMailMegabytes * 1024 * 1024) {
        ShowInformation(Tr("TheFilesSizeCantBeLargerThan%1M").arg(iLargestMailMegabytes), m_pWindow);
        return;
    }
    const QString strText = Tr("CameraName") + " " + QString::fromStdString(strCameraName) + "\n" +
                            Tr("Created") + " " + TimeText(picture->tTime);
    if (!m_pSendEmailDlg)
        m_pSendEmailDlg =
            new Viewdex::CSendEmailDlg(m_pWindow, lstPictures, Tr("SendCaptureFileEmail"), strText);
    m_pSendEmailDlg->SetListPicture(lstPictures);
    m_pSendEmailDlg->SetDefultContent(strText);
    m_pSendEmailDlg->SetPicPath(QString::fromStdString(picture->strPath));
    Present(*m_pSendEmailDlg);
}

QString CSnapshotDialogs::Tr(const char* szKey) const
{
    return QCoreApplication::translate(m_szContext, szKey);
}

} // namespace KestroPlayWindow

#include "Viewdex/Information.h"

#include <QtCore/QCoreApplication>
#include <QtCore/QFileInfo>
#include <QtCore/QThread>

namespace Viewdex {

CInformationMgr::CInformationMgr()
{
    if (const auto* pApplication = QCoreApplication::instance())
        moveToThread(pApplication->thread()); // the first notice may come from any thread
}

void CInformationMgr::ShowInformationAtScreenRightBottom(const QString& strText, QWidget*, bool bFile, bool,
                                                         bool)
{
    if (bFile)
        Add(Notice::Kind::File, "Recording saved", QFileInfo(strText).fileName(), strText);
    else
        Add(Notice::Kind::Information, {}, strText);
}

void CInformationMgr::ShowInfoAtRightBottomANDAddEvent(const QString& strText, QWidget*)
{
    Add(Notice::Kind::Information, {}, strText);
}

void CInformationMgr::ShowLastErrorInfo(const QString& strError, const QString& strObject,
                                        const QString& strMessage, QWidget*)
{
    QString strText = strMessage.trimmed();
    if (!strText.isEmpty() && !strError.isEmpty())
        strText += strText.back().isPunct() ? " " : ": ";
    Add(Notice::Kind::Error, strObject, strText + strError);
}

void CInformationMgr::ShowSnapshotAtScreenRightBottom(const QString& strPath, QWidget*)
{
    Add(Notice::Kind::Picture, "Screenshot saved", QFileInfo(strPath).fileName(), strPath);
}

void CInformationMgr::ShowExportInfoAtScreenRightBottom(const QString& strPath, QWidget*, int)
{
    Add(Notice::Kind::File, "File saved", QFileInfo(strPath).fileName(), strPath);
}

void CInformationMgr::ShowMessageInfo(const QString& strTitle, const QString& strText)
{
    Add(Notice::Kind::Information, strTitle, strText);
}

void CInformationMgr::ShowEventInformation(const QString& strText)
{
    if (!strText.isEmpty())
        Add(Notice::Kind::Event, {}, strText.simplified());
}

void CInformationMgr::Add(Notice::Kind kind, const QString& strTitle, const QString& strText,
                          const QString& strPath)
{
    const Notice notice{QDateTime::currentDateTime(), kind, strTitle, strText, strPath};
    m_notices.Append(notice);
    QMetaObject::invokeMethod(this, [this, notice] { emit SignalNotice(notice); });
}

} // namespace Viewdex

#include "NoticeFolder.h"

#include "KestroGUIToolkit/Singletons.h"
#include "Viewdex/Information.h"

#include <QtCore/QDir>
#include <QtCore/QUrl>
#include <QtGui/QDesktopServices>

QString FolderText(const QString& strFilePath)
{
    const QString strFolder = QFileInfo(strFilePath).absolutePath();
    const QString strHome = QDir::homePath();
    return strFolder.startsWith(strHome + '/') ? '~' + strFolder.mid(strHome.size()) : strFolder;
}

void OpenFolderOf(const QString& strFilePath)
{
    const QString strFolder = QFileInfo(strFilePath).absolutePath();
    if (!QFileInfo::exists(strFolder) || !QDesktopServices::openUrl(QUrl::fromLocalFile(strFolder)))
        KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->ShowLastErrorInfo(
            {}, "The folder could not be opened", strFolder, nullptr);
}

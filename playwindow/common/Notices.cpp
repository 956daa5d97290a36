#include "playwindow/common/Notices.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

namespace KestroPlayWindow {

namespace {

Viewdex::CInformationMgr& Information()
{
    return *KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance();
}

void ShowFailure(const kestro::IElement& element, const std::string& strError, const QString& strMessage,
                 QWidget* pParent)
{
    Information().ShowLastErrorInfo(QString::fromStdString(strError),
                                    QString::fromStdString(element.GetDisplayName()), strMessage, pParent);
}

} // namespace

void ShowFailure(const kestro::IElement& element, const QString& strMessage, QWidget* pParent)
{
    ShowFailure(element, Viewdex::CErrorInfoMgr::Instance().GetErrorInfo(), strMessage, pParent);
}

void ShowFailure(const kestro::IElement& element, int iModule, int iCode, const QString& strMessage,
                 QWidget* pParent)
{
    ShowFailure(element, Viewdex::CErrorInfoMgr::Instance().GetErrorInfoByCode(iModule, iCode), strMessage,
                pParent);
}

void ShowInformation(const QString& strText, QWidget* pParent)
{
    Information().ShowInformationAtScreenRightBottom(strText, pParent);
}

void ShowFileWritten(const QString& strPath, QWidget* pParent)
{
    Information().ShowInformationAtScreenRightBottom(strPath, pParent, true);
}

void ShowPictureTaken(const QString& strPath, QWidget* pParent)
{
    Information().ShowSnapshotAtScreenRightBottom(strPath, pParent);
}

void ShowInformationAndEvent(const QString& strText, QWidget* pParent)
{
    Information().ShowInfoAtRightBottomANDAddEvent(strText, pParent);
}

bool HasRight(Viewdex::CPermissionManager::CameraRight right, const kestro::IElement& element,
              QWidget* pParent)
{
    using Manager = Viewdex::CPermissionManager;
    return KestroGUIToolkit::CObjectSingleton<Manager>::CreateInstance()->verityResPermission(
        Manager::CameraResource, right, element.GetGuid(), pParent, Manager::ShowNotice);
}

} // namespace KestroPlayWindow

#include "playwindow/common/Notices.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

namespace KestroPlayWindow {

namespace {

Viewdex::CInformationMgr& Information()
{
    return *KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance();
}

void ShowFailure(const kestro::IElement& element, const QString& strError, const QString& strMessage,
                 QWidget* pParent)
{
    Information().ShowLastErrorInfo(strError, QString::fromStdString(element.GetDisplayName()), strMessage,
                                    pParent);
}

} // namespace

void ShowFailure(const kestro::IElement& element, const QString& strMessage, QWidget* pParent)
{
    ShowFailure(element, QString::fromStdString(Viewdex::CErrorInfoMgr::Instance().GetErrorInfo()),
                strMessage, pParent);
}

void ShowFailure(const kestro::IElement& element, const Fundra::Error::ErrorCode& error,
                 const QString& strMessage, QWidget* pParent)
{
    ShowFailure(element, ErrorText(error), strMessage, pParent);
}

QString ErrorText(const Fundra::Error::ErrorCode& error)
{
    return QString::fromStdString(
        Viewdex::CErrorInfoMgr::Instance().GetErrorInfoByCode(error.first, error.second));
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

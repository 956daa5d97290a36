/*
 * Passes notices and questions about rights on to the Viewdex managers. The overloads that take an
 * element only fetch its name or GUID and call those that take a string, so the work is done in
 * one place for both. Failures differ in where the reason comes from: the client's last error or a
 * code given by the caller.
 */
#include "playwindow/common/Notices.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

namespace KestroPlayWindow {

namespace {

Viewdex::CInformationMgr& Information()
{
    return *KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance();
}

} // namespace

void ShowFailure(const kestro::IElement& element, const QString& strMessage, QWidget* pParent)
{
    ShowFailure(element.GetDisplayName(), strMessage, pParent);
}

void ShowFailure(const kestro::IElement& element, const Fundra::Error::ErrorCode& error,
                 const QString& strMessage, QWidget* pParent)
{
    ShowFailure(element.GetDisplayName(), error, strMessage, pParent);
}

void ShowFailure(const std::string& strElementName, const QString& strMessage, QWidget* pParent)
{
    // The reason is looked up only now. Whatever sets another last error between the failure and
    // this call changes what the user reads; a caller that has kept the code should use the
    // overload that takes it.
    Information().ShowLastErrorInfo(QString::fromStdString(Viewdex::CErrorInfoMgr::Instance().GetErrorInfo()),
                                    QString::fromStdString(strElementName), strMessage, pParent);
}

void ShowFailure(const std::string& strElementName, const Fundra::Error::ErrorCode& error,
                 const QString& strMessage, QWidget* pParent)
{
    // Uses the given code alone, so it also suits a failure that is reported later, when the last
    // error may be another one.
    Information().ShowLastErrorInfo(ErrorText(error), QString::fromStdString(strElementName), strMessage,
                                    pParent);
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
    // The third argument is all that sets this call apart from ShowInformation; the text shown is
    // the path.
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
    return HasRight(right, element.GetGuid(), pParent);
}

bool HasRight(Viewdex::CPermissionManager::CameraRight right, const std::string& strGuid, QWidget* pParent)
{
    using Manager = Viewdex::CPermissionManager;
    // The resource type is fixed, so the GUID must be that of a camera. ShowNotice leaves telling
    // the user to the manager, and a caller that gets false needs no message of its own.
    return KestroGUIToolkit::CObjectSingleton<Manager>::CreateInstance()->verityResPermission(
        Manager::CameraResource, right, strGuid, pParent, Manager::ShowNotice);
}

} // namespace KestroPlayWindow

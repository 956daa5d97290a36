#include "Viewdex/Permission.h"

#include "KestroGUIToolkit/Singletons.h"
#include "Viewdex/Information.h"

#include "site/Site.h"

namespace Viewdex {

bool CPermissionManager::verityResPermission(int iKind, int iRight, const std::string& strGuid,
                                             QWidget* pParent, ShowNoPrivilegeWay way)
{
    return Verify(iKind, iRight, strGuid, pParent, way);
}

bool CPermissionManager::verityFunPermission(int iFunction, int iKind, QWidget* pParent,
                                             ShowNoPrivilegeWay way)
{
    return Verify(iKind, iFunction, {}, pParent, way);
}

bool CPermissionManager::Verify(int iKind, int iRight, const std::string& strGuid, QWidget* pParent,
                                ShowNoPrivilegeWay way)
{
    const host::Site& site = host::Site::Instance();
    if (site.IsAllowed(iKind, iRight, strGuid))
        return true;
    if (way == ShowNotice) {
        host::Camera camera;
        site.GetCamera(strGuid, camera); // no name without a camera
        KestroGUIToolkit::CUiSingleton<CInformationMgr>::Instance()->ShowLastErrorInfo(
            {}, QString::fromStdString(camera.strName), "You have no permission for this", pParent);
    }
    return false;
}

} // namespace Viewdex

#pragma once
// What tests and measurements over the host share: its simulated site, its notices and its user's rights.

#include "site/Site.h"

#include <KestroGUIToolkit/Singletons.h>
#include <Viewdex/Viewdex.h>

using Rights = Viewdex::CPermissionManager;

inline host::Site& Site()
{
    return host::Site::Instance();
}

inline Viewdex::CInformationMgr& Notices()
{
    return *KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance();
}

inline void ForbidCamera(int iRight, const std::string& strGuid, bool bForbidden = true)
{
    Site().Forbid(Rights::CameraResource, iRight, strGuid, bForbidden);
}

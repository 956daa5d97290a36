#pragma once
// The client's live-view library: camera previews, cycling, PTZ.

#include "Livora/FishEyePTZCtrlStream.h"
#include "Livora/NubraDataMgr.h"
#include "Livora/PTZCtrlStream.h"
#include "Livora/Preview.h"
#include "Livora/PreviewCamera.h"
#include "Livora/PreviewObserver.h"
#include "Livora/PreviewStreamCycle.h"
#include "Livora/PreviewTask.h"

#include "kestro/LocalData.h"

namespace kestro {
class IAbstractSMSManager;
}

namespace Livora {

// The local data manager says where recordings and pictures go; without one they go to a temporary folder.
void InitLivora(kestro::IAbstractSMSManager* pSMSManager, kestro::ILocalDataManager* pLocalDataManager);
void UninitLivora();

struct SourceInfo
{
    std::string strText;
};
struct TargeInfo
{
    std::string strText;
};
// The digest by which a device compares stream keys, as hexadecimal text. 0: failed.
int SHAEncrypt(TargeInfo& target, const SourceInfo& source, int iMode);

} // namespace Livora

#include "playwindow/controller/SkyglassController.h"

#include "playwindow/PlayWindowContext.h"

#include <Replora/Records.h>

namespace KestroPlayWindow {

bool CSkyglassController::SkyglassRotate(int iPort, const SkyglassTransformParam* pMove)
{
    return m_linkage.SkyglassRotate(iPort, pMove);
}

bool CSkyglassController::SkyglassSetParam(int iPort, int iCommand, void* pParam)
{
    return m_linkage.SkyglassSetParam(iPort, iCommand, pParam);
}

bool CSkyglassController::RotateAndRecord(kestro::ICamera::SkyglassPlayBackStruct& struView, int iPort,
                                          const Replora::PlaybackCameraInfo& struCamera,
                                          const SkyglassTransformParam* pMove, bool bRotateOnly)
{
    if (!SkyglassRotate(iPort, pMove))
        return false;
    if (bRotateOnly)
        return true;
    const kestro::IGroupManager* pGroups = CPlayWindowContext::Instance().GetGroupManager();
    if (!pGroups)
        return false;
    struView.iFlag = 1;
    struView.fPan += pMove->pValues[Avlume::SKYGLASS_PAN];
    struView.fTilt += pMove->pValues[Avlume::SKYGLASS_TILT];
    struView.fZoom += pMove->pValues[Avlume::SKYGLASS_ZOOM];
    const auto pElement = pGroups->GetElement(struCamera.strAreaId, struCamera.strGuid);
    if (auto* pCamera = dynamic_cast<kestro::ICamera*>(pElement.get()))
        pCamera->SetSkyglassPlayBackParam(struView);
    return true;
}

} // namespace KestroPlayWindow

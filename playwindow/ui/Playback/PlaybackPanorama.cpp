#include "playwindow/ui/Playback/PlaybackPanorama.h"

#include "playwindow/common/Notices.h"
#include "playwindow/controller/Playback/Base/BaseCameraPlaybackController.h"
#include "playwindow/controller/SkyglassController.h"
#include "playwindow/ui/Playback/PlayedCamera.h"

#include <QtCore/QCoreApplication>
#include <QtWidgets/QWidget>

#include <utility>

namespace KestroPlayWindow {

namespace {

using View = kestro::ICamera::SkyglassPlayBackStruct;

// Null unless it is a Skyglass camera whose recordings play.
std::shared_ptr<kestro::ICamera> PlayingSkyglass(const CBaseCameraPlaybackController* pController)
{
    const bool bPlays = pController && pController->IsSkyglassDevice() && pController->IsPlaybacking();
    return bPlays ? PlayedCamera(*pController) : nullptr;
}

} // namespace

CPlaybackPanorama::CPlaybackPanorama(QWidget* pDisplay)
    : m_pDisplay(pDisplay), m_pSkyglass(new CSkyglassController(pDisplay))
{
}

bool CPlaybackPanorama::Switch(CBaseCameraPlaybackController* pController, int iCommand,
                               Avlume::SkyglassSwitchParam block)
{
    const auto pCamera = PlayingSkyglass(pController);
    if (!pCamera)
        return false;
    const bool bSwitched = m_pSkyglass->SkyglassSetParam(pController->GetPort(), iCommand, &block);
    if (!bSwitched && block.byEnable)
        ShowFailed(*pController, "SwitchingToPanoramicViewFailed");

    View view = pCamera->GetSkyglassPlayBackParam();
    view.iFlag = block.byEnable ? 1 : 0; // the wish is kept even so
    pCamera->SetSkyglassPlayBackParam(view);
    pController->SetSkyglassPlaybackParam(view);
    if (block.byEnable) {
        const SkyglassMotion::Move back = {view.fPan, view.fTilt, 0, view.fZoom};
        const SkyglassTransformParam transform = SkyglassMotion::TransformOf(back);
        m_pSkyglass->SkyglassRotate(pController->GetPort(), &transform);
    }
    return bSwitched;
}

void CPlaybackPanorama::Move(CBaseCameraPlaybackController* pController, const SkyglassTransformParam* pMove)
{
    const auto pCamera = m_bOpen ? PlayingSkyglass(pController) : nullptr;
    if (!pCamera)
        return;
    View view = pCamera->GetSkyglassPlayBackParam();
    if (m_pSkyglass->RotateAndRecord(view, pController->GetPort(), pController->GetElementInfo(), pMove,
                                     false))
        pController->SetSkyglassPlaybackParam(view);
    else
        ShowFailed(*pController, "MovingTheViewFailed");
}

void CPlaybackPanorama::ShowFailed(const CBaseCameraPlaybackController& controller, const char* szKey) const
{
    ShowFailure(controller.GetElementInfo().strName,
                QCoreApplication::translate("KestroPlayWindow::CBasePlaybackDisplayWnd", szKey),
                m_pDisplay->window());
}

void CPlaybackPanorama::SetOpen(bool bOpen)
{
    m_bOpen = bOpen;
    if (!bOpen)
        m_ptDrag.reset();
}

void CPlaybackPanorama::BeginDrag(const QPoint& pt)
{
    if (m_bOpen)
        m_ptDrag = pt;
}

std::optional<SkyglassMotion::Move> CPlaybackPanorama::DragTo(const QPoint& pt)
{
    if (!m_ptDrag)
        return std::nullopt;
    return SkyglassMotion::OfDrag(pt - std::exchange(*m_ptDrag, pt), m_pDisplay->size());
}

} // namespace KestroPlayWindow

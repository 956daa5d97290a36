// Zooming a zero channel onto one of its pictures.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "playwindow/controller/LiveView/ZeroChannelImpl.h"

#include <optional>

using namespace KestroPlayWindow;

namespace {

// Empty for a null camera, an empty guid or another channel type. Callers rely on this as their
// only check.
std::optional<CZeroChannelImpl> ZeroChannelOf(const kestro::ICamera* pCamera)
{
    if (!pCamera || pCamera->GetGuid().empty() || pCamera->GetChannelData().iChannelType != ZeroChannel)
        return {};
    return CZeroChannelImpl(pCamera->GetLoginHandle(), int(pCamera->GetChannelNo()));
}

struct ZoomFlags
{
    bool bZoomed = false;
    bool bAllowed = false;
};

// For anything but a zero channel both flags stay false, so it counts as neither zoomed nor open
// to zooming.
ZoomFlags ReadZoom(const kestro::ICamera* pCamera)
{
    ZoomFlags flags;
    float fX = 0;
    float fY = 0;
    if (const auto channel = ZeroChannelOf(pCamera))
        channel->GetZeroState(fX, fY, flags.bZoomed, flags.bAllowed);
    return flags;
}

} // namespace

bool CLiveViewController::GetZeroChannelZoomState() const
{
    return ReadZoom(GetPreviewCamera()).bZoomed;
}

bool CLiveViewController::IsZeroChannelZoomAllowed() const
{
    return ReadZoom(GetPreviewCamera()).bAllowed;
}

bool CLiveViewController::SwitchZeroChannelZoom(double dX, double dY)
{
    const auto channel = ZeroChannelOf(GetPreviewCamera());
    // Without a channel the device is not asked for its state. Otherwise the zoom is turned round:
    // enlarged goes back, not enlarged zooms in at the given point.
    return channel && SetZeroChannelZoom(dX, dY, !channel->IsEnlarged());
}

bool CLiveViewController::SetZeroChannelZoom(double dX, double dY, bool bZoom)
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    const auto channel = ZeroChannelOf(pCamera);
    // Also covers a null pCamera, for which ZeroChannelOf is empty; the failure message below can
    // therefore dereference it.
    if (!channel)
        return false;
    unsigned long ulModule = 0;
    unsigned long ulCode = 0;
    if (channel->SetZeroState(float(dX), float(dY), bZoom, ulModule, ulCode))
        return true;
    ShowFailure(*pCamera, {int(ulModule), int(ulCode)}, tr("ScalingFailed"), m_pParentWnd);
    return false;
}

/*
 * Reads and writes the zoom settings of a zero channel through the ArvexSDK. Both getters read
 * anew, and SetZeroState reads, changes the point and the state, and writes the whole structure
 * back.
 */
#include "playwindow/controller/LiveView/ZeroChannelImpl.h"

#include "playwindow/common/Log.h"
#include "playwindow/common/SdkError.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Fundra/Fundra.h>

namespace KestroPlayWindow {

namespace {

bool Read(int iLogin, int iChannel, ARVEX_DVR_ZERO_ZOOM& zoom)
{
    unsigned uReturned = 0;
    return ARVEX_DVR_GetDVRConfig(iLogin, ARVEX_DVR_GET_ZERO_ZOOM, iChannel, &zoom, sizeof(zoom), uReturned);
}

} // namespace

bool CZeroChannelImpl::GetZeroState(float& fX, float& fY, bool& bZoomState, bool& bZoomAllowed) const
{
    ARVEX_DVR_ZERO_ZOOM zoom;
    // The four outputs stay untouched when the read fails.
    if (!Read(m_iLogin, m_iChannel, zoom))
        return false;
    fX = zoom.struPoint.fX;
    fY = zoom.struPoint.fY;
    bZoomAllowed = zoom.byDisabled == 0;
    // With byDisabled 0 and byState 0 this gives true, while IsEnlarged, which looks at byState
    // alone, gives false.
    bZoomState = zoom.byState == 1 || bZoomAllowed;
    return true;
}

bool CZeroChannelImpl::IsEnlarged() const
{
    ARVEX_DVR_ZERO_ZOOM zoom;
    return Read(m_iLogin, m_iChannel, zoom) && zoom.byState == 1;
}

bool CZeroChannelImpl::SetZeroState(float fX, float fY, bool bZoom, unsigned long& ulModule,
                                    unsigned long& ulCode) const
{
    ARVEX_DVR_ZERO_ZOOM zoom;
    // The read comes first so that the fields not set here go back as the device had them. If it
    // fails, nothing is written and the log names the read.
    const bool bRead = Read(m_iLogin, m_iChannel, zoom);
    zoom.struPoint = {fX, fY};
    zoom.byState = bZoom;
    if (bRead && ARVEX_DVR_SetDVRConfig(m_iLogin, ARVEX_DVR_SET_ZERO_ZOOM, m_iChannel, &zoom, sizeof(zoom)))
        return true;

    int iModule = 0;
    int iCode = 0;
    utilon::getLastSDKError(iModule, iCode, true);
    LogError("PlayWindow", Fundra::StringUtil::FormatString(
                               "%s failed, [%d]-[%d].",
                               bRead ? "ARVEX_DVR_SetDVRConfig" : "ARVEX_DVR_GetDVRConfig", iModule, iCode));
    ulModule = static_cast<unsigned long>(iModule);
    ulCode = static_cast<unsigned long>(iCode);
    return false;
}

} // namespace KestroPlayWindow

#pragma once
// The zoom of a zero channel, which shows several of its device's channels in one picture. Each call waits
// for the device.

namespace KestroPlayWindow {

class CZeroChannelImpl
{
public:
    CZeroChannelImpl(int iLogin, int iChannel) : m_iLogin(iLogin), m_iChannel(iChannel) {}

    // The point is in fractions of the picture. A channel that may be zoomed always counts as zoomed.
    bool GetZeroState(float& fX, float& fY, bool& bZoomState, bool& bZoomAllowed) const;
    bool IsEnlarged() const; // whether it shows one of its pictures alone
    // The error pair is set on failure only.
    bool SetZeroState(float fX, float fY, bool bZoom, unsigned long& ulModule, unsigned long& ulCode) const;

private:
    int m_iLogin;
    int m_iChannel;
};

} // namespace KestroPlayWindow

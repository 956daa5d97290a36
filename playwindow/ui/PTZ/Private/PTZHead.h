#pragma once
// What one camera's head does, as far as the client knows, and the two ways to its device: one for what it is
// told, one for what it is asked, so that no command waits behind a slow list. All panels and windows that
// show the camera share it. The GUI thread's alone.

#include "playwindow/common/DeviceLine.h"

#include <kestro/kestro.h>

#include <atomic>
#include <string>

namespace Livora {
class CPTZCtrlStream;
}

namespace KestroPlayWindow {

class CPTZHead : public std::enable_shared_from_this<CPTZHead>, Fundra::CNoncopyable
{
public:
    explicit CPTZHead(std::shared_ptr<kestro::ICamera> pCamera);
    ~CPTZHead();

    // The one of this camera. It lasts while the client has the camera, or somebody holds it.
    static std::shared_ptr<CPTZHead> Of(kestro::ICamera& camera);

    const std::shared_ptr<kestro::ICamera>& Camera() const { return m_pCamera; }
    CDeviceLine& Reads() { return m_reads; }

    // Tells the device; see CDeviceLine. What the order moves, no longer does what it did before.
    void Send(DeviceOrder order) { m_commands.Send(Watched(std::move(order))); }
    bool Ask(DeviceOrder order) { return m_commands.Ask(Watched(std::move(order))); }

    void EndRecording(); // of a pattern; nothing happens when there is none

    // What a hand has set in motion, by DeviceOrder::Part. The lines know it; an order may outlive the head.
    const std::shared_ptr<std::atomic_uint> pMoving = std::make_shared<std::atomic_uint>(0);

    const void* pRecordedBy = nullptr; // the command object that has begun to record a pattern
    bool bOneTouchPatrol = false;      // or it has been asked for
    // Begun as the ninth direction of the picture: any direction's stop ends it.
    bool bScanAsDirection = false;

private:
    DeviceOrder Watched(DeviceOrder order);
    void ForgetActions(unsigned uParts);

    const std::shared_ptr<kestro::ICamera> m_pCamera;
    const std::shared_ptr<Livora::CPTZCtrlStream> m_pStream;
    CDeviceLine m_commands;
    CDeviceLine m_reads;
};

} // namespace KestroPlayWindow

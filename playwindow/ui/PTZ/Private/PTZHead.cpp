#include "playwindow/ui/PTZ/Private/PTZHead.h"

#include "playwindow/common/Log.h"
#include "playwindow/ui/PTZ/PTZCommands.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"

#include <Livora/Livora.h>
#include <hubcore/hubcore.h>

#include <map>

namespace KestroPlayWindow {

namespace {

// Keeps a head for as long as the client has its camera, also while no panel shows it.
class Heads : public Fundra::CSingleton<Heads>, public kestro::IElementObserver
{
public:
    ~Heads()
    {
        for (const auto& [strGuid, pHead] : m_mapByCamera)
            pHead->Camera()->UnregisterObserver(this);
    }

    std::shared_ptr<CPTZHead> Of(kestro::ICamera& camera)
    {
        std::shared_ptr<CPTZHead>& pKnown = m_mapByCamera[camera.GetGuid()];
        if (pKnown)
            return pKnown;
        const auto pCamera = std::dynamic_pointer_cast<kestro::ICamera>(
            hubcore::CGroupManagerDeletage().GetElementByGuid(camera.GetGuid()));
        if (pCamera.get() != &camera) { // unknown to the client: its owner keeps it
            m_mapByCamera.erase(camera.GetGuid());
            return std::make_shared<CPTZHead>(
                std::shared_ptr<kestro::ICamera>(std::shared_ptr<void>(), &camera));
        }
        pKnown = std::make_shared<CPTZHead>(pCamera);
        pCamera->RegisterObserver(this);
        return pKnown;
    }

    void UpdateElementState(const Param& param) override
    {
        if (param.iChange == ELEMENT_REMOVED)
            m_mapByCamera.erase(param.strId);
    }

private:
    std::map<std::string, std::shared_ptr<CPTZHead>> m_mapByCamera;
};

} // namespace

CPTZHead::CPTZHead(std::shared_ptr<kestro::ICamera> pCamera)
    : m_pCamera(std::move(pCamera)), m_pStream(std::make_shared<Livora::CPTZCtrlStream>())
{
    m_pStream->SetStream(m_pCamera.get());
}

CPTZHead::~CPTZHead() = default;

std::shared_ptr<CPTZHead> CPTZHead::Of(kestro::ICamera& camera)
{
    return Heads::Instance().Of(camera);
}

DeviceOrder CPTZHead::Watched(DeviceOrder order)
{
    // An answer that comes too late for the application must not keep the head that waits for it.
    order.answer = [pWeak = weak_from_this(), uParts = order.uParts,
                    answer = std::move(order.answer)](bool bAccepted, Fundra::Error::ErrorCode error) {
        const auto pThis = pWeak.lock();
        if (pThis && bAccepted)
            pThis->ForgetActions(uParts);
        else if (pThis && (uParts & DeviceOrder::OneTouchPatrol))
            pThis->bOneTouchPatrol = false;
        if (answer)
            answer(bAccepted, error);
    };
    return order;
}

void CPTZHead::ForgetActions(unsigned uParts)
{
    kestro::IPresetStore* const pStore = m_pCamera->GetPresetStore();
    if (!pStore)
        return;
    const auto tell = [this](int iKind) {
        CPTZWndCameraMap::Instance().TellOthers(nullptr, m_pCamera->GetGuid(), iKind);
    };
    if (uParts & DeviceOrder::View) {
        const bool bOneTouch = uParts & DeviceOrder::OneTouchPatrol;
        const bool bScan = pStore->IsAutoScanRunning();
        const bool bTrack =
            pStore->IsPatrolRunning() || pStore->IsPatternRunning() || bOneTouchPatrol != bOneTouch;
        bOneTouchPatrol = bOneTouch;
        bScanAsDirection = false;
        if (bScan)
            pStore->SetAutoScanState(false);
        if (pStore->IsPatrolRunning())
            pStore->SetPatrolRunState(false, 0);
        if (pStore->IsPatternRunning())
            pStore->SetPatternRunState(false, 0);
        if (bScan)
            tell(CPTZWndCameraMap::AutoScanChanged);
        if (bTrack)
            tell(CPTZWndCameraMap::TracksChanged);
    }
    if ((uParts & DeviceOrder::Recording) && pStore->IsPatternRecording()) {
        pStore->SetPatternRecordState(false, 0);
        tell(CPTZWndCameraMap::TracksChanged);
    }
}

void CPTZHead::EndRecording()
{
    const kestro::IPresetStore* const pStore = m_pCamera->GetPresetStore();
    const int iPattern = pStore && pStore->IsPatternRecording() ? pStore->GetRecordingPattern() : 0;
    if (iPattern == 0)
        return;
    Send({[pStream = m_pStream, iPattern] { return pStream->TrackEx(PTZ_STOP_RECORDING, iPattern); },
          [](bool bAccepted, auto) {
              if (!bAccepted)
                  LogError("PlayWindow", "STO_MEM_CRUISE failed");
          },
          DeviceOrder::Recording, DeviceOrder::Ends});
}

} // namespace KestroPlayWindow

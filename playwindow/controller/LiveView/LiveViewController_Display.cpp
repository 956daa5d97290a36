// Cycling through several cameras, and what changes the picture itself.

#include "playwindow/common/ElementLog.h"
#include "playwindow/common/ThermometryLinks.h"
#include "playwindow/controller/LiveView/GoodsInfoOverlay.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "playwindow/controller/LiveView/PreviewCycleWrapper.h"

#include <QtWidgets/QWidget>

#include <algorithm>

using namespace KestroPlayWindow;

namespace {

// Runs a cycle over several cameras and passes on what changes the picture. The cycle wrapper
// works with the same m_pPreview as the plain live view, so StartCycle ends that view first; the
// other cycle methods ask IsCycle before they act. Starting, pausing and stopping are signalled,
// and logged under the first usable camera. Callbacks for thermometric and goods data are
// registered for the current play port with a raw user pointer, which has to stay valid until the
// matching Unregister call.
constexpr int iThermometricDataLength = 8540;

// On the frame thread.
void ThermometricDataCallBack(long /*lPort*/, Avlume::AdditionDataInfo* pData, void* pUser)
{
    // Lengths of zero or less are dropped here, because a negative one would become huge in the
    // cast to unsigned below.
    if (!pData || !pData->pBuffer || !pUser || pData->iLength <= 0)
        return;
    // Caps what the sink gets: of 9000 it is told 8540, while 100 stays 100.
    const int iLength = std::min(pData->iLength, iThermometricDataLength);
    static_cast<CThermometricSink*>(pUser)->SetThermometricData(pData->pBuffer,
                                                                static_cast<unsigned>(iLength));
}

} // namespace

bool CLiveViewController::StartCycle(const std::vector<std::string>& vecElementId,
                                     const std::vector<int>& vecStreamType, int iCycleTime)
{
    // Tested before StopLiveView, so that a call with lists of different length leaves the running
    // picture alone. A failure further down leaves it stopped.
    if (!m_pPlugin || vecElementId.size() != vecStreamType.size())
        return false;
    StopLiveView();

    std::vector<kestro::ICamera*> vecCameras;
    // A camera that is not found goes in as null instead of being left out, so each camera keeps
    // the same position as its stream type.
    for (const std::string& strElementId : vecElementId)
        vecCameras.push_back(FindCamera(strElementId));
    // Negative times become 0; cast directly, -5 would turn into about four billion.
    const auto uCycleTime = static_cast<unsigned>(std::max(iCycleTime, 0));
    if (!m_pCycleWrapper->SetParams({m_pVideoWidget->winId()}, vecStreamType, {m_pPreview.get()}, vecCameras,
                                    uCycleTime) ||
        !m_pCycleWrapper->StartCycle())
        return false;

    emit SignalUpdateCycleState(Cycling);
    if (const kestro::ICamera* pCamera = GetFirstCycleCamera())
        CElementLog(*pCamera, CElementLog::Cycle).Write(CElementLog::CycleStarted);
    return true;
}

void CLiveViewController::StopCycle()
{
    if (!m_pCycleWrapper->IsCycle())
        return;
    // Fetched before the cycle stops, because GetFirstCycleCamera returns null as soon as IsCycle
    // is false. The log entry at the end needs it.
    const kestro::ICamera* pCamera = GetFirstCycleCamera();
    EndOwnVoiceTalk(); // a window that is going no longer hears of the stream's end
    m_pCycleWrapper->StopCycle();
    m_pCycleWrapper->Clear();
    emit SignalUpdateCycleState(CycleStopped);
    if (pCamera)
        CElementLog(*pCamera).Write(CElementLog::CycleStopped);
}

bool CLiveViewController::PauseCycle()
{
    if (!m_pCycleWrapper->IsCycle())
        return false;
    // Read before Pause changes the state: a paused cycle gives false here, so it goes on, is
    // logged as CycleResumed and signalled as Cycling.
    const bool bPause = !m_pCycleWrapper->IsPause();
    const bool bDone = m_pCycleWrapper->Pause(bPause);
    if (const kestro::ICamera* pCamera = GetFirstCycleCamera())
        CElementLog(*pCamera, CElementLog::Cycle)
            .Write(bPause ? CElementLog::CyclePaused : CElementLog::CycleResumed);
    emit SignalUpdateCycleState(bPause ? CyclePaused : Cycling);
    return bDone;
}

kestro::ICamera* CLiveViewController::GetFirstCycleCamera() const
{
    if (!m_pCycleWrapper->IsCycle())
        return nullptr;
    std::vector<kestro::ICamera*> vecCameras;
    m_pCycleWrapper->GetICameraQue(vecCameras);
    // Skips the null entries that StartCycle may have put in, and cameras without an id.
    const auto it = std::find_if(vecCameras.begin(), vecCameras.end(), [](const kestro::ICamera* pCamera) {
        return pCamera && !pCamera->GetId().empty();
    });
    return it == vecCameras.end() ? nullptr : *it;
}

void CLiveViewController::InsertCycleCamera(const std::string& strElementId, int iIndex)
{
    kestro::ICamera* pCamera = m_pCycleWrapper->IsCycle() ? FindCamera(strElementId) : nullptr;
    // A negative index means the front: -1 becomes 0 before the cast to unsigned.
    if (pCamera && !pCamera->GetGuid().empty())
        m_pCycleWrapper->InsertCamera(pCamera, static_cast<unsigned>(std::max(iIndex, 0)));
}

bool CLiveViewController::IsCameraInCycle(const std::string& strElementId) const
{
    return m_pCycleWrapper->IsCycle() && m_pPlugin &&
           m_pCycleWrapper->IsInICameraQue(FindCamera(strElementId));
}

void CLiveViewController::TemporaryPreviewInCycle(const std::string& strElementId, int iStreamType)
{
    kestro::ICamera* pCamera = m_pCycleWrapper->IsCycle() ? FindCamera(strElementId) : nullptr;
    if (pCamera && !pCamera->GetGuid().empty())
        m_pCycleWrapper->TemporaryPreview(pCamera, m_pVideoWidget->winId(), iStreamType);
}

void CLiveViewController::SetStreamType(int iStreamType, bool bFlag)
{
    // In a cycle the wrapper takes a list, here with a single type, and bFlag is not used.
    if (m_pCycleWrapper->IsCycle())
        m_pCycleWrapper->SetStreamTypes({iStreamType});
    else
        m_pPreview->SetStreamType(iStreamType, bFlag);
}

bool CLiveViewController::SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom)
{
    return m_pPreview->SetDisplayRegion(fLeft, fTop, fRight, fBottom);
}

void CLiveViewController::OnDrawDigitalZoom(const QVector<Avlume::Sharp>& vsSharp)
{
    SetDigitalZoomRegion(vsSharp);
}

bool CLiveViewController::SetDigitalZoomRegion(const QVector<Avlume::Sharp>& vsSharp)
{
    // SetRegion takes another container, so the points are copied over; an empty vsSharp is passed
    // on as an empty list.
    return m_pPreview->SetRegion({vsSharp.begin(), vsSharp.end()}, 0);
}

void CLiveViewController::RefreshPlay()
{
    m_pPreview->RefreshPlay();
}

void CLiveViewController::ClearAllBuffer()
{
    m_pPreview->ClearAllBuffer();
}

int CLiveViewController::GetLastStreamTypeOfRealStream() const
{
    return m_pPreview->GetLastStreamTypeOfRealStream();
}

bool CLiveViewController::RegisterGoodsInfoDataFun(void* pUser)
{
    // Bound to the play port of this moment. pUser has to point to a CGoodsInfoOverlay, because
    // GoodsInfoDataCallBack casts it back unchecked.
    return m_pPreview->RegisterGoodsInfoDataFun(m_pPreview->GetPlayPort(), &GoodsInfoDataCallBack, pUser);
}

bool CLiveViewController::UnregisterGoodsInfoDataFun()
{
    // Registering null for the same port is what ends the callbacks. The overlay may be destroyed
    // after this, not before.
    return m_pPreview->RegisterGoodsInfoDataFun(m_pPreview->GetPlayPort(), nullptr, nullptr);
}

void CLiveViewController::GoodsInfoDataCallBack(long /*lPort*/, HDC hDC, FRAME_INFO* pFrame,
                                                _INTEL_INFO_EX* pBlock, void* pUser)
{
    if (pUser)
        static_cast<CGoodsInfoOverlay*>(pUser)->Draw(hDC, pFrame, pBlock);
}

bool CLiveViewController::OpenSmartRule(bool bOpen)
{
    return m_pPreview->OpenSmartRule(bOpen);
}

bool CLiveViewController::SetEnableShowShieldedArea(bool bEnable, int iType)
{
    return m_pPreview->SetEnableShowShieldedArea(bEnable, iType);
}

bool CLiveViewController::SetEnableShowWasteGasInfo(bool bEnable, int iType)
{
    return m_pPreview->SetEnableShowWasteGasInfo(bEnable, iType);
}

bool CLiveViewController::SetFirePointInfo(int iMask, bool bEnable)
{
    return m_pPreview->SetFirePointInfo(iMask, bEnable);
}

bool CLiveViewController::GetPreviewFlag() const
{
    return m_pPreview->GetPreviewFlag();
}

bool CLiveViewController::RegisterDrawFun(Livora::CBasePreview::DrawFun pfnDraw, void* pUser)
{
    // Without a live camera nothing is registered, and the caller learns it from the false.
    if (!GetPreviewCamera())
        return false;
    m_pPreview->RegisterDrawFun(pfnDraw, pUser);
    return true;
}

bool CLiveViewController::GetTemperatureData(Avlume::TemperatureData& data, int iWidth, int iHeight, float fX,
                                             float fY)
{
    return m_pPreview->GetTemperatureData(data, iWidth, iHeight, fX, fY);
}

bool CLiveViewController::RegisterThermometricDataFun(CThermometricSink* pSink)
{
    // pSink travels as a void pointer and is called on the frame thread, so SetThermometricData
    // has to cope with that thread. It must outlive the registration.
    return m_pPreview->RegisterThermometricDataFun(m_pPreview->GetPlayPort(), ThermometricDataCallBack,
                                                   pSink);
}

bool CLiveViewController::UnregisterThermometricDataFun()
{
    return m_pPreview->RegisterThermometricDataFun(m_pPreview->GetPlayPort(), nullptr, nullptr);
}

bool CLiveViewController::StartManualThermometry(CManualThermometryLink* pLink)
{
    kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pLink || !pCamera)
        return false;
    m_bManualThermometryStarted = pLink->StartCallBack(pCamera);
    return true;
}

bool CLiveViewController::StopManualThermometry(CManualThermometryLink* pLink)
{
    if (!pLink)
        return false;
    // The result is kept while the data are cleared, which happens even if the callback could not
    // be stopped.
    const bool bStopped = pLink->StopCallBack();
    pLink->ClearManualTherData();
    return bStopped;
}

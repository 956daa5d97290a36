#include "playwindow/ui/PTZ/PTZCfgManager.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/DeviceTask.h"
#include "playwindow/ui/PTZ/PTZCommands.h"

#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>

#include <iterator>

namespace KestroPlayWindow {

namespace {

using Manager = CPTZCfgManager;

constexpr bool ON_STREAM = true;
constexpr bool BY_LOGIN = false;

// By task type.
constexpr void (Manager::*TASKS[])(PTZStream) = {
    &Manager::DoGetDeicingState,
    &Manager::DoGetManualFaceSnapStatus,
    &Manager::DoGetManualPTDeicingStatus,
    &Manager::DoGetAutomaticCruiseStatus,
    &Manager::DoChangeDeicing,
    &Manager::DoChangePTDeicing,
    &Manager::DoSetAutomaticCruise,
    &Manager::DoSetOneKeyFocus,
    &Manager::DoSetPTZResetPosition,
    &Manager::DoSetMenu,
    &Manager::DoSetRegionalExposure,
    &Manager::DoSetRegionalFocus,
};

} // namespace

CPTZCfgManager::CPTZCfgManager() : m_pGate(std::make_shared<Fundra::CCallGate>())
{
    qRegisterMetaType<AsyncResult>("AsyncResult");
    qRegisterMetaType<AsyncResult>("KestroPlayWindow::AsyncResult");
    qRegisterMetaType<PTZStream>("KestroPlayWindow::PTZStream");
    m_pGate->Add(this);
}

CPTZCfgManager::~CPTZCfgManager()
{
    m_pGate->Remove(this);
}

void CPTZCfgManager::SetPTZCtrlStream(const PTZStream& pStream)
{
    const std::lock_guard lock(m_mutex);
    m_pStream = pStream;
}

void CPTZCfgManager::ClearPTZCtrlStream(const PTZStream& pStream)
{
    const std::lock_guard lock(m_mutex);
    if (m_pStream == pStream)
        m_pStream.reset();
}

bool CPTZCfgManager::Resolve(PTZStream& pStream) const
{
    const std::lock_guard lock(m_mutex);
    if (!pStream)
        pStream = m_pStream;
    return pStream != nullptr;
}

// --- posting ---

template <class Work, class... Args>
bool CPTZCfgManager::Post(bool bNeedsStream, Work pfnWork, Args... args)
{
    PTZStream pStream;
    if (!Resolve(pStream) && bNeedsStream)
        return false;
    PostDeviceTask([pfnWork, pStream, pGate = m_pGate, args...] {
        pGate->ForEach(
            [&](void* pManager) { (static_cast<Manager*>(pManager)->*pfnWork)(args..., pStream); });
    });
    return true;
}

bool CPTZCfgManager::PostTask(int iTaskType)
{
    return iTaskType >= 0 && iTaskType < int(std::size(TASKS)) && Post(ON_STREAM, TASKS[iTaskType]);
}

void CPTZCfgManager::SetManualPersonTrack(int iLogin)
{
    Post(BY_LOGIN, &Manager::DoManualPersonTrack, iLogin);
}

void CPTZCfgManager::SetManualRanging(bool bEnable, int iLogin, int iChannel)
{
    Post(BY_LOGIN, &Manager::DoManualRanging, bEnable, iLogin, iChannel);
}

void CPTZCfgManager::OneTouchLightHouse(bool bEnable, int iSeconds)
{
    Post(ON_STREAM, &Manager::DoOneTouchLightHouse, bEnable, iSeconds);
}

void CPTZCfgManager::OneTouchCurise(bool bEnable)
{
    Post(ON_STREAM, &Manager::DoOneTouchCurise, bEnable);
}

void CPTZCfgManager::PTZControl(unsigned uCommand, bool bStop, int iSpeed)
{
    Post(ON_STREAM, &Manager::DoPTZControl, uCommand, bStop, iSpeed);
}

void CPTZCfgManager::PTZControlWithNubra(unsigned uCommand, bool bStop, int iSpeed,
                                         const std::string& strSession)
{
    Post(ON_STREAM, &Manager::DoPTZControlWithNubra, uCommand, bStop, iSpeed, strSession);
}

void CPTZCfgManager::SetBallLinkState(bool bOn)
{
    Post(ON_STREAM, &Manager::DoSetBallLinkState, bOn);
}

void CPTZCfgManager::SetManualFaceSnapStatus(bool bOn)
{
    Post(ON_STREAM, &Manager::DoSetManualFaceSnapStatus, bOn);
}

void CPTZCfgManager::SynchronizeFOV(bool bOn)
{
    Post(ON_STREAM, &Manager::DoSynchronizeFOV, bOn);
}

// --- the work ---

void CPTZCfgManager::DoGetDeicingState(PTZStream pStream)
{
    if (!Resolve(pStream))
        return;
    unsigned uError = 0;
    emit singalGetDeicingStateFinished(pStream->GetManualDeicingStatus(uError) == 1, pStream);
}

void CPTZCfgManager::DoGetManualFaceSnapStatus(PTZStream pStream)
{
    if (!Resolve(pStream))
        return;
    bool bOn = false;
    const bool bRead = pStream->GetManualFaceSnap(bOn);
    emit signalManualFaceSnapStatusFinished(bRead && bOn, pStream);
}

void CPTZCfgManager::DoGetManualPTDeicingStatus(PTZStream pStream)
{
    if (!Resolve(pStream))
        return;
    unsigned uError = 0;
    emit signalManualPTDeicingStatusFinished(pStream->GetManualPTDeicingStatus(uError) == 1, pStream);
}

void CPTZCfgManager::DoGetAutomaticCruiseStatus(PTZStream pStream)
{
    if (!Resolve(pStream))
        return;
    unsigned uError = 0;
    emit signalAutomaticCruiseStateFinished(pStream->GetAutomaticCruiseState(uError), pStream);
}

void CPTZCfgManager::DoChangeDeicing(PTZStream pStream)
{
    if (!Resolve(pStream))
        return;
    unsigned uError = 0;
    const bool bOn = pStream->GetManualDeicingStatus(uError) == 1;
    emit signalChangeDeicingFinished(bOn, uError, pStream);
}

void CPTZCfgManager::DoChangePTDeicing(PTZStream pStream)
{
    if (!Resolve(pStream))
        return;
    unsigned uError = 0;
    const bool bOn = pStream->GetManualPTDeicingStatus(uError) == 1;
    emit signalChangePTDeicingFinished(bOn, uError, pStream);
}

void CPTZCfgManager::DoSetAutomaticCruise(PTZStream pStream)
{
    if (!Resolve(pStream))
        return;
    unsigned uError = 0;
    int iLockTime = -1;
    const bool bDone = pStream->SetAutomaticCruise(uError, iLockTime);
    emit signalSetAutomaticCruiseFinished(bDone, uError, iLockTime, pStream);
}

void CPTZCfgManager::DoSetOneKeyFocus(PTZStream pStream)
{
    if (Resolve(pStream))
        emit signalAsyncResultFinished(OneKeyFocusResult, pStream->FocusOnePush(), pStream);
}

void CPTZCfgManager::DoSetPTZResetPosition(PTZStream pStream)
{
    if (Resolve(pStream))
        emit signalAsyncResultFinished(LensResetResult, pStream->ResetLens(), pStream);
}

void CPTZCfgManager::DoSetMenu(PTZStream pStream)
{
    if (!Resolve(pStream))
        return;
    const bool bDone =
        pStream->Control(PTZ_MENU, false, -1) || pStream->Preset(PTZ_GO_TO_PRESET, MENU_PRESET);
    emit signalAsyncResultFinished(MenuResult, bDone, pStream);
}

void CPTZCfgManager::DoSetRegionalExposure(PTZStream pStream)
{
    if (Resolve(pStream))
        emit signalSetRegionalExposureFinished(pStream->IsSupportRegionalExposure(), pStream);
}

void CPTZCfgManager::DoSetRegionalFocus(PTZStream pStream)
{
    if (Resolve(pStream))
        emit signalRegionalFocusFinished(pStream->IsSupportRegionalFocus(), pStream);
}

void CPTZCfgManager::DoManualPersonTrack(int iLogin, PTZStream pStream)
{
    Resolve(pStream); // only names who is to hear the answer
    Traitbook::ManualPersonTrackCap capability("");
    unsigned uError = 0;
    if (!Traitbook::ConfigCapXML::getManualPersonTrackCap(capability, iLogin, uError))
        emit signalSetManualPersonTrackFinished(false, tr("FailedToGetDeviceTraitbook"), pStream);
    else if (!capability.bSupport)
        emit signalSetManualPersonTrackFinished(false, tr("ItIsNotSupportedByTheDevice"), pStream);
    else
        emit signalSetManualPersonTrackFinished(true, {}, pStream);
}

void CPTZCfgManager::DoManualRanging(bool bEnable, int iLogin, int iChannel, PTZStream pStream)
{
    Resolve(pStream); // only names who is to hear the answer
    unsigned uError = 0;
    if (iLogin == NoLogin)
        emit signalShowErrorInfo(tr("ConnectionFailedDeviceOff-lineOrConnectionTimeout"), pStream);
    else if (!Traitbook::ConfigCapXML::SetManualRangingXML(bEnable, uError, iLogin, iChannel))
        emit signalShowErrorInfo(tr("Kestro_Client.56273f04728b47c8ab498605e029bc4f.msg"), pStream);
}

void CPTZCfgManager::DoOneTouchLightHouse(bool bEnable, int iSeconds, PTZStream pStream)
{
    if (Resolve(pStream))
        emit signalAsyncResultFinished(OneTouchParkResult, pStream->OneTouchLightHouse(bEnable, iSeconds),
                                       pStream);
}

void CPTZCfgManager::DoOneTouchCurise(bool bEnable, PTZStream pStream)
{
    if (Resolve(pStream))
        emit signalAsyncResultFinished(OneTouchCruiseResult, pStream->OneTouchCurise(bEnable), pStream);
}

void CPTZCfgManager::DoPTZControl(unsigned uCommand, bool bStop, int iSpeed, PTZStream pStream)
{
    if (Resolve(pStream))
        emit signalPTZControlFinished(pStream->Control(uCommand, bStop, iSpeed), bStop, pStream);
}

void CPTZCfgManager::DoPTZControlWithNubra(unsigned uCommand, bool bStop, int iSpeed,
                                           const std::string& strSession, PTZStream pStream)
{
    if (Resolve(pStream))
        emit signalPTZControlFinished(pStream->Control(strSession, uCommand, bStop, iSpeed), bStop, pStream);
}

void CPTZCfgManager::DoSetBallLinkState(bool bOn, PTZStream pStream)
{
    if (!Resolve(pStream))
        return;
    pStream->SetLinkageStatus(false); // the device takes up a new target only then
    if (bOn)
        pStream->SetLinkageStatus(true);
}

void CPTZCfgManager::DoSetManualFaceSnapStatus(bool bOn, PTZStream pStream)
{
    if (Resolve(pStream))
        emit signalSetManualFaceSnapFinished(pStream->SetManualFaceSnap(bOn), pStream);
}

void CPTZCfgManager::DoSynchronizeFOV(bool bOn, PTZStream pStream)
{
    if (!Resolve(pStream))
        return;
    if (pStream->SupportSynchronizeFOV())
        emit signalAsyncResultFinished(SynchronizeFOVResult, pStream->SetSynchronizeFOV(bOn), pStream);
    else
        emit signalShowErrorInfo(QObject::tr("ControllingPTZFailed"), pStream);
}

} // namespace KestroPlayWindow

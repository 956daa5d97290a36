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
using Answer = std::function<void(Manager&)>;

// The work of each task type.
const std::function<Answer(const PTZStream&)> TASKS[] = {
    [](const PTZStream& pStream) -> Answer {
        unsigned uError = 0;
        const bool bOn = pStream->GetManualDeicingStatus(uError) == 1;
        return [=](Manager& manager) { emit manager.singalGetDeicingStateFinished(bOn, pStream); };
    },
    [](const PTZStream& pStream) -> Answer {
        bool bOn = false;
        bOn = pStream->GetManualFaceSnap(bOn) && bOn;
        return [=](Manager& manager) { emit manager.signalManualFaceSnapStatusFinished(bOn, pStream); };
    },
    [](const PTZStream& pStream) -> Answer {
        unsigned uError = 0;
        const bool bOn = pStream->GetManualPTDeicingStatus(uError) == 1;
        return [=](Manager& manager) { emit manager.signalManualPTDeicingStatusFinished(bOn, pStream); };
    },
    [](const PTZStream& pStream) -> Answer {
        unsigned uError = 0;
        const int iState = pStream->GetAutomaticCruiseState(uError);
        return [=](Manager& manager) { emit manager.signalAutomaticCruiseStateFinished(iState, pStream); };
    },
    [](const PTZStream& pStream) -> Answer {
        unsigned uError = 0;
        const bool bOn = pStream->GetManualDeicingStatus(uError) == 1;
        return [=](Manager& manager) { emit manager.signalChangeDeicingFinished(bOn, uError, pStream); };
    },
    [](const PTZStream& pStream) -> Answer {
        unsigned uError = 0;
        const bool bOn = pStream->GetManualPTDeicingStatus(uError) == 1;
        return [=](Manager& manager) { emit manager.signalChangePTDeicingFinished(bOn, uError, pStream); };
    },
    [](const PTZStream& pStream) -> Answer {
        unsigned uError = 0;
        int iLockTime = -1;
        const bool bDone = pStream->SetAutomaticCruise(uError, iLockTime);
        return [=](Manager& manager) {
            emit manager.signalSetAutomaticCruiseFinished(bDone, uError, iLockTime, pStream);
        };
    },
    [](const PTZStream& pStream) -> Answer {
        const bool bDone = pStream->FocusOnePush();
        return [=](Manager& manager) {
            emit manager.signalAsyncResultFinished(OneKeyFocusResult, bDone, pStream);
        };
    },
    [](const PTZStream& pStream) -> Answer {
        const bool bDone = pStream->ResetLens();
        return [=](Manager& manager) {
            emit manager.signalAsyncResultFinished(LensResetResult, bDone, pStream);
        };
    },
    [](const PTZStream& pStream) -> Answer {
        const bool bDone =
            pStream->Control(PTZ_MENU, false, -1) || pStream->Preset(PTZ_GO_TO_PRESET, MENU_PRESET);
        return [=](Manager& manager) { emit manager.signalAsyncResultFinished(MenuResult, bDone, pStream); };
    },
    [](const PTZStream& pStream) -> Answer {
        const bool bOffered = pStream->IsSupportRegionalExposure();
        return [=](Manager& manager) { emit manager.signalSetRegionalExposureFinished(bOffered, pStream); };
    },
    [](const PTZStream& pStream) -> Answer {
        const bool bOffered = pStream->IsSupportRegionalFocus();
        return [=](Manager& manager) { emit manager.signalRegionalFocusFinished(bOffered, pStream); };
    },
};

void Nothing(Manager&) {}

Answer Error(const QString& strText, const PTZStream& pStream)
{
    return [=](Manager& manager) { emit manager.signalShowErrorInfo(strText, pStream); };
}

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

void CPTZCfgManager::ClearPTZCtrlStream(const PTZStream& pStream)
{
    if (m_pStream == pStream)
        m_pStream.reset();
}

void CPTZCfgManager::Post(const Work& work)
{
    PostDeviceTask([work, pStream = m_pStream, pGate = m_pGate] {
        const Answer answer = work(pStream);
        pGate->ForEach([&](void* pManager) { answer(*static_cast<CPTZCfgManager*>(pManager)); });
    });
}

bool CPTZCfgManager::PostOnStream(const Work& work)
{
    if (m_pStream)
        Post(work);
    return m_pStream != nullptr;
}

bool CPTZCfgManager::PostTask(int iTaskType)
{
    return iTaskType >= 0 && iTaskType < int(std::size(TASKS)) && PostOnStream(TASKS[iTaskType]);
}

void CPTZCfgManager::SetManualPersonTrack(int iLogin)
{
    Post([=](const PTZStream& pStream) -> Answer {
        Traitbook::ManualPersonTrackCap capability("");
        unsigned uError = 0;
        const bool bRead = Traitbook::ConfigCapXML::getManualPersonTrackCap(capability, iLogin, uError);
        const bool bSupport = bRead && capability.bSupport;
        const QString strError = !bRead      ? tr("FailedToGetDeviceTraitbook")
                                 : !bSupport ? tr("ItIsNotSupportedByTheDevice")
                                             : QString();
        return [=](Manager& manager) {
            emit manager.signalSetManualPersonTrackFinished(bSupport, strError, pStream);
        };
    });
}

void CPTZCfgManager::SetManualRanging(bool bEnable, int iLogin, int iChannel)
{
    Post([=](const PTZStream& pStream) -> Answer {
        if (iLogin == NoLogin)
            return Error(tr("ConnectionFailedDeviceOff-lineOrConnectionTimeout"), pStream);
        unsigned uError = 0;
        if (Traitbook::ConfigCapXML::SetManualRangingXML(bEnable, uError, iLogin, iChannel))
            return Nothing;
        return Error(tr("Kestro_Client.56273f04728b47c8ab498605e029bc4f.msg"), pStream);
    });
}

void CPTZCfgManager::OneTouchLightHouse(bool bEnable, int iSeconds)
{
    PostOnStream([=](const PTZStream& pStream) -> Answer {
        const bool bDone = pStream->OneTouchLightHouse(bEnable, iSeconds);
        return [=](Manager& manager) {
            emit manager.signalAsyncResultFinished(OneTouchParkResult, bDone, pStream);
        };
    });
}

void CPTZCfgManager::OneTouchCurise(bool bEnable)
{
    PostOnStream([=](const PTZStream& pStream) -> Answer {
        const bool bDone = pStream->OneTouchCurise(bEnable);
        return [=](Manager& manager) {
            emit manager.signalAsyncResultFinished(OneTouchCruiseResult, bDone, pStream);
        };
    });
}

void CPTZCfgManager::PTZControl(unsigned uCommand, bool bStop, int iSpeed)
{
    PostOnStream([=](const PTZStream& pStream) -> Answer {
        const bool bDone = pStream->Control(uCommand, bStop, iSpeed);
        return [=](Manager& manager) { emit manager.signalPTZControlFinished(bDone, bStop, pStream); };
    });
}

void CPTZCfgManager::PTZControlWithNubra(unsigned uCommand, bool bStop, int iSpeed,
                                         const std::string& strSession)
{
    PostOnStream([=](const PTZStream& pStream) -> Answer {
        const bool bDone = pStream->Control(strSession, uCommand, bStop, iSpeed);
        return [=](Manager& manager) { emit manager.signalPTZControlFinished(bDone, bStop, pStream); };
    });
}

// Off first: the device takes up a new target only then.
void CPTZCfgManager::SetBallLinkState(bool bOn)
{
    PostOnStream([=](const PTZStream& pStream) -> Answer {
        pStream->SetLinkageStatus(false);
        if (bOn)
            pStream->SetLinkageStatus(true);
        return Nothing;
    });
}

void CPTZCfgManager::SetManualFaceSnapStatus(bool bOn)
{
    PostOnStream([=](const PTZStream& pStream) -> Answer {
        const bool bDone = pStream->SetManualFaceSnap(bOn);
        return [=](Manager& manager) { emit manager.signalSetManualFaceSnapFinished(bDone, pStream); };
    });
}

void CPTZCfgManager::SynchronizeFOV(bool bOn)
{
    PostOnStream([=](const PTZStream& pStream) -> Answer {
        if (!pStream->SupportSynchronizeFOV())
            return Error(QObject::tr("ControllingPTZFailed"), pStream);
        const bool bDone = pStream->SetSynchronizeFOV(bOn);
        return [=](Manager& manager) {
            emit manager.signalAsyncResultFinished(SynchronizeFOVResult, bDone, pStream);
        };
    });
}

} // namespace KestroPlayWindow

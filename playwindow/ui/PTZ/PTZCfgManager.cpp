/*
 * Device calls can block, so the public methods wrap them as closures in Post and hand them to the
 * camera's head when one is set, or else to PostDeviceTask. The closure reaches the manager
 * through a call gate and runs a Do method, which asks the device and, save for the ball link,
 * emits a signal naming the stream. Stream and head are shared state under m_mutex, which is not
 * held while the device is asked. A stream has to be set before reads and commands are posted; the
 * login calls go without.
 */
#include "playwindow/ui/PTZ/PTZCfgManager.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/DeviceTask.h"
#include "playwindow/ui/PTZ/PTZCommands.h"
#include "playwindow/ui/PTZ/Private/PTZHead.h"

#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>

#include <iterator>

namespace KestroPlayWindow {

namespace {

using Manager = CPTZCfgManager;

// By task type.
struct Task
{
    // Default arguments are not part of a member pointer, so whoever calls through it has to pass
    // the stream itself.
    bool (Manager::*pfnWork)(PTZStream);
    // An entry that names just its function is a read; a command has to say false, or it would be
    // dropped once its panel lets go of the stream.
    bool bRead = true;
    HeadCommand::Kind enKind = HeadCommand::Stays;
};
// PostTask uses the TaskType value as the index here, so the order has to be that of the enum:
// SetAutomaticCruise is 6 and finds the seventh entry. A type added in the middle of one needs its
// entry at the same place in the other.
constexpr Task TASKS[] = {
    {&Manager::DoGetDeicingState},
    {&Manager::DoGetManualFaceSnapStatus},
    {&Manager::DoGetManualPTDeicingStatus},
    {&Manager::DoGetAutomaticCruiseStatus},
    {&Manager::DoChangeDeicing},
    {&Manager::DoChangePTDeicing},
    {&Manager::DoSetAutomaticCruise, false, HeadCommand::Moves},
    {&Manager::DoSetOneKeyFocus, false},
    {&Manager::DoSetPTZResetPosition, false, HeadCommand::Moves},
    {&Manager::DoSetMenu, false},
    {&Manager::DoSetRegionalExposure},
    {&Manager::DoSetRegionalFocus},
};

} // namespace

// Posted closures share the gate, so it may outlive the manager.
CPTZCfgManager::CPTZCfgManager() : m_pGate(std::make_shared<Fundra::CCallGate>())
{
    // Queued connections look up an argument type by the name spelled in the signature, hence the
    // enum under both its short and its qualified name.
    qRegisterMetaType<AsyncResult>("AsyncResult");
    qRegisterMetaType<AsyncResult>("KestroPlayWindow::AsyncResult");
    qRegisterMetaType<PTZStream>("KestroPlayWindow::PTZStream");
    m_pGate->Add(this);
}

CPTZCfgManager::~CPTZCfgManager()
{
    // Has to come before the members go: a closure that runs later still holds the gate, but finds
    // no manager in it.
    m_pGate->Remove(this);
}

void CPTZCfgManager::SetPTZCtrlStream(const PTZStream& pStream, const std::shared_ptr<CPTZHead>& pHead)
{
    const std::lock_guard lock(m_mutex);
    m_pStream = pStream;
    m_pHead = pHead;
}

void CPTZCfgManager::ClearPTZCtrlStream(const PTZStream& pStream)
{
    const std::lock_guard lock(m_mutex);
    // Another panel may have set its own stream meanwhile. If A goes after B has set its stream,
    // the two differ and B's stays.
    if (m_pStream != pStream)
        return;
    m_pStream.reset();
    m_pHead.reset();
}

// A stream that was passed in is kept; just an empty one is filled. The copy is taken under the
// lock and keeps the stream alive, so the device can be asked after the lock is gone.
bool CPTZCfgManager::Resolve(PTZStream& pStream) const
{
    const std::lock_guard lock(m_mutex);
    if (!pStream)
        pStream = m_pStream;
    return pStream != nullptr;
}

// --- posting ---

template <class Work, class... Args>
bool CPTZCfgManager::Post(Way way, HeadCommand command, Work pfnWork, Args... args)
{
    // Starts empty, so Resolve always takes the stream set at this moment, not the one set when
    // the work runs.
    PTZStream pStream;
    if (!Resolve(pStream) && way != Way::Login)
        return false;
    // A read holds its stream weakly and a command strongly: a waiting command still reaches the
    // camera after its panel has gone, a waiting read does not.
    const std::weak_ptr<Livora::CPTZCtrlStream> pPanelsStream = pStream;
    // Has to happen before the closure below copies pStream, or the read would keep the stream
    // alive after all.
    if (way == Way::Read)
        pStream.reset();
    command.call = [=, pGate = m_pGate] {
        // Stays false when the read's stream has gone or the gate holds no manager.
        std::optional<bool> done = false;
        const PTZStream pTarget = way == Way::Read ? pPanelsStream.lock() : pStream;
        if (pTarget || way == Way::Login)
            pGate->ForEach([&](void* pManager) {
                // The cast is right because the constructor added this very type. The stream goes
                // last, as in the parameter lists of the Do methods, and an empty optional from
                // DoEndAutomaticCruise passes through unchanged.
                done = (static_cast<Manager*>(pManager)->*pfnWork)(args..., pTarget);
            });
        return done;
    };
    // Unlocked again before anything is handed on, as the Do methods take this mutex in Resolve;
    // work run at once on this thread would lock it twice.
    std::unique_lock lock(m_mutex);
    const std::shared_ptr<CPTZHead> pHead = m_pHead;
    lock.unlock();
    // The callback of a read is empty because its Do method has already emitted the answer.
    if (!pHead)
        PostDeviceTask(command.call);
    else if (way == Way::Read)
        pHead->Reads().Query(command.call, [](auto) {});
    else
        pHead->Send(std::move(command));
    // Tells that the work was handed on, not that the device has done it.
    return true;
}

bool CPTZCfgManager::PostTask(int iTaskType)
{
    // With twelve entries, 0 to 11 pass, while -1 and 12 are turned down before the table is
    // touched.
    if (iTaskType < 0 || iTaskType >= int(std::size(TASKS)))
        return false;
    const Task& task = TASKS[iTaskType];
    return Post(task.bRead ? Way::Read : Way::Command, {task.enKind}, task.pfnWork);
}

// The login number picks the device, so this is posted even when no stream is set.
void CPTZCfgManager::SetManualPersonTrack(int iLogin)
{
    Post(Way::Login, {}, &Manager::DoManualPersonTrack, iLogin);
}

void CPTZCfgManager::SetManualRanging(bool bEnable, int iLogin, int iChannel)
{
    Post(Way::Login, {}, &Manager::DoManualRanging, bEnable, iLogin, iChannel);
}

void CPTZCfgManager::OneTouchLightHouse(bool bEnable, int iSeconds)
{
    Post(Way::Command, {HeadCommand::Moves}, &Manager::DoOneTouchLightHouse, bEnable, iSeconds);
}

// Starting and stopping name the same action, so the head can match an end to its beginning.
void CPTZCfgManager::OneTouchCurise(bool bEnable)
{
    Post(Way::Command, {bEnable ? HeadCommand::Begins : HeadCommand::Ends, OneTouchPatrolling},
         &Manager::DoOneTouchCurise, bEnable);
}

void CPTZCfgManager::PTZControl(unsigned uCommand, bool bStop, int iSpeed)
{
    Post(Way::Command, {HeadCommand::Moves}, &Manager::DoPTZControl, uCommand, bStop, iSpeed);
}

// Post takes its arguments by value, so the closure owns a copy of the session string and the
// caller's may go at once.
void CPTZCfgManager::PTZControlWithNubra(unsigned uCommand, bool bStop, int iSpeed,
                                         const std::string& strSession)
{
    Post(Way::Command, {HeadCommand::Moves}, &Manager::DoPTZControlWithNubra, uCommand, bStop, iSpeed,
         strSession);
}

// DoSetBallLinkState emits no signal, so the outcome is told through the answer that travels with
// the command.
void CPTZCfgManager::SetBallLinkState(bool bOn, std::function<void(bool, Fundra::Error::ErrorCode)> answer)
{
    Post(Way::Command,
         {.enKind = bOn ? HeadCommand::Begins : HeadCommand::Ends,
          .enAction = Linked,
          .answer = std::move(answer)},
         &Manager::DoSetBallLinkState, bOn);
}

void CPTZCfgManager::SetManualFaceSnapStatus(bool bOn)
{
    Post(Way::Command, {}, &Manager::DoSetManualFaceSnapStatus, bOn);
}

// The state is read when the work runs, not here, since the cruise may end while the command
// waits.
void CPTZCfgManager::EndAutomaticCruise()
{
    Post(Way::Command, {HeadCommand::Moves}, &Manager::DoEndAutomaticCruise);
}

void CPTZCfgManager::SynchronizeFOV(bool bOn)
{
    Post(Way::Command, {HeadCommand::Moves}, &Manager::DoSynchronizeFOV, bOn);
}

// --- the work ---

bool CPTZCfgManager::DoGetDeicingState(PTZStream pStream)
{
    // Work that was posted brings its stream; this serves direct callers who gave none.
    if (!Resolve(pStream))
        return false;
    unsigned uError = 0;
    // The signal's bool is the state, true for 1, and not whether the read succeeded; that shows
    // in the return value alone.
    emit singalGetDeicingStateFinished(pStream->GetManualDeicingStatus(uError) == 1, pStream);
    return uError == 0;
}

bool CPTZCfgManager::DoGetManualFaceSnapStatus(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    bool bOn = false;
    const bool bRead = pStream->GetManualFaceSnap(bOn);
    // A failed read is reported as off, whatever bOn holds.
    emit signalManualFaceSnapStatusFinished(bRead && bOn, pStream);
    return bRead;
}

bool CPTZCfgManager::DoGetManualPTDeicingStatus(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    unsigned uError = 0;
    emit signalManualPTDeicingStatusFinished(pStream->GetManualPTDeicingStatus(uError) == 1, pStream);
    return uError == 0;
}

bool CPTZCfgManager::DoGetAutomaticCruiseStatus(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    unsigned uError = 0;
    // The state goes out as the device gave it. DoEndAutomaticCruise takes above 0 as running, 0
    // as not running and below 0 as unknown.
    emit signalAutomaticCruiseStateFinished(pStream->GetAutomaticCruiseState(uError), pStream);
    return uError == 0;
}

bool CPTZCfgManager::DoChangeDeicing(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    unsigned uError = 0;
    const bool bOn = pStream->GetManualDeicingStatus(uError) == 1;
    // The error goes along, so that the listener can tell a state that is off from one that could
    // not be read before changing it.
    emit signalChangeDeicingFinished(bOn, uError, pStream);
    return uError == 0;
}

bool CPTZCfgManager::DoChangePTDeicing(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    unsigned uError = 0;
    const bool bOn = pStream->GetManualPTDeicingStatus(uError) == 1;
    emit signalChangePTDeicingFinished(bOn, uError, pStream);
    return uError == 0;
}

bool CPTZCfgManager::DoSetAutomaticCruise(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    unsigned uError = 0;
    // Goes out as -1 unless the call fills it in.
    int iLockTime = -1;
    const bool bDone = pStream->SetAutomaticCruise(uError, iLockTime);
    emit signalSetAutomaticCruiseFinished(bDone, uError, iLockTime, pStream);
    return bDone;
}

// SetAutomaticCruise switches over, so it may be called just when a cruise is known to run. State
// 1 leads to the switch and its result; 0 reports the state and returns nothing; -1 reports a
// failure, with the -1 in the place of the lock time, and returns nothing.
std::optional<bool> CPTZCfgManager::DoEndAutomaticCruise(PTZStream pStream)
{
    if (!Resolve(pStream))
        return std::nullopt;
    unsigned uError = 0;
    const int iState = pStream->GetAutomaticCruiseState(uError);
    if (iState > 0)
        return DoSetAutomaticCruise(pStream);
    if (iState == 0)
        emit signalAutomaticCruiseStateFinished(iState, pStream);
    else // whatever it does: to switch it over might start it
        emit signalSetAutomaticCruiseFinished(false, uError, iState, pStream);
    return std::nullopt;
}

bool CPTZCfgManager::DoSetOneKeyFocus(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    const bool bDone = pStream->FocusOnePush();
    emit signalAsyncResultFinished(OneKeyFocusResult, bDone, pStream);
    return bDone;
}

bool CPTZCfgManager::DoSetPTZResetPosition(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    const bool bDone = pStream->ResetLens();
    emit signalAsyncResultFinished(LensResetResult, bDone, pStream);
    return bDone;
}

bool CPTZCfgManager::DoSetMenu(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    // The preset is tried just when the menu command fails, so a camera that takes the first never
    // gets the second.
    const bool bDone =
        pStream->Control(PTZ_MENU, false, -1) || pStream->Preset(PTZ_GO_TO_PRESET, MENU_PRESET);
    emit signalAsyncResultFinished(MenuResult, bDone, pStream);
    return bDone;
}

bool CPTZCfgManager::DoSetRegionalExposure(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    // Asks whether the camera offers it and sets nothing; the signal's bool means offered.
    const bool bDone = pStream->IsSupportRegionalExposure();
    emit signalSetRegionalExposureFinished(bDone, pStream);
    return bDone;
}

bool CPTZCfgManager::DoSetRegionalFocus(PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    const bool bDone = pStream->IsSupportRegionalFocus();
    emit signalRegionalFocusFinished(bDone, pStream);
    return bDone;
}

bool CPTZCfgManager::DoManualPersonTrack(int iLogin, PTZStream pStream)
{
    Resolve(pStream); // only names who is to hear the answer
    Traitbook::ManualPersonTrackCap capability("");
    unsigned uError = 0;
    // The failed query is told apart first, so that a device that did not answer is not called
    // unsupported. Tracking itself is not switched here.
    if (!Traitbook::ConfigCapXML::getManualPersonTrackCap(capability, iLogin, uError))
        emit signalSetManualPersonTrackFinished(false, tr("FailedToGetDeviceTraitbook"), pStream);
    else if (!capability.bSupport)
        emit signalSetManualPersonTrackFinished(false, tr("ItIsNotSupportedByTheDevice"), pStream);
    else
        emit signalSetManualPersonTrackFinished(true, {}, pStream);
    return capability.bSupport;
}

bool CPTZCfgManager::DoManualRanging(bool bEnable, int iLogin, int iChannel, PTZStream pStream)
{
    Resolve(pStream); // only names who is to hear the answer
    unsigned uError = 0;
    // Without a login the right side is not evaluated, so no device is asked. Success emits
    // nothing; both failures have their own text.
    const bool bDone =
        iLogin != NoLogin && Traitbook::ConfigCapXML::SetManualRangingXML(bEnable, uError, iLogin, iChannel);
    if (iLogin == NoLogin)
        emit signalShowErrorInfo(tr("ConnectionFailedDeviceOff-lineOrConnectionTimeout"), pStream);
    else if (!bDone)
        emit signalShowErrorInfo(tr("Kestro_Client.56273f04728b47c8ab498605e029bc4f.msg"), pStream);
    return bDone;
}

bool CPTZCfgManager::DoOneTouchLightHouse(bool bEnable, int iSeconds, PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    const bool bDone = pStream->OneTouchLightHouse(bEnable, iSeconds);
    emit signalAsyncResultFinished(OneTouchParkResult, bDone, pStream);
    return bDone;
}

bool CPTZCfgManager::DoOneTouchCurise(bool bEnable, PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    const bool bDone = pStream->OneTouchCurise(bEnable);
    emit signalAsyncResultFinished(OneTouchCruiseResult, bDone, pStream);
    return bDone;
}

bool CPTZCfgManager::DoPTZControl(unsigned uCommand, bool bStop, int iSpeed, PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    // bStop goes back with the answer, so that a listener can tell a failed start from a failed
    // stop.
    const bool bDone = pStream->Control(uCommand, bStop, iSpeed);
    emit signalPTZControlFinished(bDone, bStop, pStream);
    return bDone;
}

bool CPTZCfgManager::DoPTZControlWithNubra(unsigned uCommand, bool bStop, int iSpeed,
                                           const std::string& strSession, PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    const bool bDone = pStream->Control(strSession, uCommand, bStop, iSpeed);
    emit signalPTZControlFinished(bDone, bStop, pStream);
    return bDone;
}

bool CPTZCfgManager::DoSetBallLinkState(bool bOn, PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    const bool bOff = pStream->SetLinkageStatus(false); // the device takes up a new target only then
    // When switching on, the second call alone decides: off may fail and on succeed, and the
    // result is true. When switching off, the first call is the result.
    return bOn ? pStream->SetLinkageStatus(true) : bOff;
}

bool CPTZCfgManager::DoSetManualFaceSnapStatus(bool bOn, PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    const bool bDone = pStream->SetManualFaceSnap(bOn);
    emit signalSetManualFaceSnapFinished(bDone, pStream);
    return bDone;
}

bool CPTZCfgManager::DoSynchronizeFOV(bool bOn, PTZStream pStream)
{
    if (!Resolve(pStream))
        return false;
    // A camera that does not offer it gets no command, and the listener gets an error text in
    // place of the SynchronizeFOVResult.
    const bool bOffered = pStream->SupportSynchronizeFOV();
    const bool bDone = bOffered && pStream->SetSynchronizeFOV(bOn);
    if (bOffered)
        emit signalAsyncResultFinished(SynchronizeFOVResult, bDone, pStream);
    else
        emit signalShowErrorInfo(QObject::tr("ControllingPTZFailed"), pStream);
    return bDone;
}

} // namespace KestroPlayWindow

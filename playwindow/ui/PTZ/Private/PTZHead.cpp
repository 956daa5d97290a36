/*
 * Keeps one head for each camera the client knows and carries its commands to the device,
 * repeating the ends that did not get through. A command enters through Send or Ask, is noted in
 * the record by Want, and is told by Commands::Tell when the order's turn on the line comes. The
 * answer updates the record, and Show then copies the outcome to the preset store and the panels.
 * Commands holds what the head shares with the lines' threads; its mutex guards the record and is
 * released during device calls. Linkage is read over another line, and such a reading must not
 * overwrite a newer answer.
 */
#include "playwindow/ui/PTZ/Private/PTZHead.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Log.h"
#include "playwindow/common/SdkError.h"
#include "playwindow/ui/PTZ/PTZCommands.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"

#include <Livora/Livora.h>
#include <hubcore/hubcore.h>
#include <kestro/Errors.h>

#include <condition_variable>
#include <mutex>
#include <tuple>
#include <utility>

namespace KestroPlayWindow {

using Fundra::Error::ErrorCode;

namespace {

CHeadRecord::Time Now()
{
    using namespace std::chrono;
    // A steady clock, so that a change of the system's time cannot upset the record's intervals.
    return duration_cast<CHeadRecord::Time>(steady_clock::now().time_since_epoch());
}

// The line has failed, not the device: nobody knows whether that has heard the command.
bool IsUnheard(const ErrorCode& error)
{
    // The two names bound a range, 7 to 10, so 8 and 9 count as unheard too. The same numbers from
    // another module do not.
    constexpr int CONNECTING_FAILED = 7;
    constexpr int RECEIVING_TIMED_OUT = 10;
    return error.first == utilon::SdkModule && error.second >= CONNECTING_FAILED &&
           error.second <= RECEIVING_TIMED_OUT;
}

// Keeps a head for as long as the client has its camera, also while no panel shows it.
class Heads : public Fundra::CSingleton<Heads>, public kestro::IElementObserver
{
public:
    ~Heads()
    {
        // The cameras still known here would otherwise go on calling an observer that no longer
        // exists.
        for (const auto& [strGuid, pHead] : m_mapByCamera)
            pHead->Camera()->UnregisterObserver(this);
    }

    std::shared_ptr<CPTZHead> Of(kestro::ICamera& camera)
    {
        // Indexing makes an empty entry for a new GUID, which is either filled below or erased
        // again.
        std::shared_ptr<CPTZHead>& pKnown = m_mapByCamera[camera.GetGuid()];
        if (pKnown)
            return pKnown;
        const auto pCamera = std::dynamic_pointer_cast<kestro::ICamera>(
            hubcore::CGroupManagerDeletage().GetElementByGuid(camera.GetGuid()));
        if (pCamera.get() != &camera) { // unknown to the client: its owner keeps it
            m_mapByCamera.erase(camera.GetGuid());
            // A pointer with an empty owner refers to the camera without keeping it alive, so this
            // head must not be used after its camera has gone. It is not kept in the map either,
            // and the next call makes another one.
            return std::make_shared<CPTZHead>(
                std::shared_ptr<kestro::ICamera>(std::shared_ptr<void>(), &camera));
        }
        pKnown = std::make_shared<CPTZHead>(pCamera);
        pCamera->RegisterObserver(this);
        return pKnown;
    }

    void UpdateElementState(const Param& param) override
    {
        // Only the map's share is dropped: whoever still holds the head can go on using it.
        if (param.iChange == ELEMENT_REMOVED)
            m_mapByCamera.erase(param.strId);
    }

private:
    std::map<std::string, std::shared_ptr<CPTZHead>> m_mapByCamera;
};

} // namespace

// Opposite commands share one action: PTZ_ZOOM_IN, 11, and PTZ_ZOOM_OUT, 12, both give Zooming,
// and 21 to 28 all give Turning. Presets, light and wiper give NoAction.
HeadAction ActionOf(int iCommand)
{
    switch (iCommand) {
    case PTZ_ZOOM_IN:
    case PTZ_ZOOM_OUT:
        return Zooming;
    case PTZ_FOCUS_NEAR:
    case PTZ_FOCUS_FAR:
        return Focusing;
    case PTZ_IRIS_OPEN:
    case PTZ_IRIS_CLOSE:
        return MovingIris;
    case PTZ_AUTO_SCAN:
        return Scanning;
    default:
        return IsDirection(iCommand) ? Turning : NoAction;
    }
}

// What the lines' threads share with the head, which may go first.
struct CPTZHead::Commands : std::enable_shared_from_this<Commands>
{
    struct Told
    {
        std::function<void(bool, ErrorCode)> answer;
        bool bAccepted = false;
        ErrorCode error;
    };

    // What has to be repeated, and one of the commands that wait, when its outcome is asked for. Gives the
    // actions that are still to end.
    unsigned Tell(Told* pTold);
    // Expects the lock to be held and returns with it held, but lets go of it in between, so the
    // record may have changed when it comes back.
    Told TellOne(const HeadCommand& command, std::unique_lock<std::mutex>& lock);
    bool Carry(const HeadCommand& command);                 // without a call of its own
    void Doubt(const HeadCommand& ending, ErrorCode error); // that was refused

    std::mutex mutex;
    CHeadRecord record;
    int iDoubted = 0; // a refused end, by its answer's number: the dome is asked whether it is linked at all
    std::condition_variable answered;
    std::weak_ptr<CPTZHead> pHead;
    Livora::CPTZCtrlStream stream;
    std::weak_ptr<kestro::ICamera> pCamera;
    bool bThere = true; // the device can be reached
};

unsigned CPTZHead::Commands::Tell(Told* pTold)
{
    const std::shared_ptr<kestro::ICamera> pPresent = pCamera.lock();
    // Asked before the mutex is taken. Without a camera to ask, the device counts as reachable.
    const bool bIsThere = !pPresent || pPresent->GetLoginHandle(0) != NoLogin;
    std::unique_lock lock(mutex);
    // When the camera has gone, its line tries only a few times more: not before the doubt is settled.
    const bool bLast = pHead.expired() || CDeviceLine::IsFinishing();
    if (bLast && !pTold)
        answered.wait(lock, [this] { return iDoubted == 0; });
    // Hurries in the last rounds, without a camera, and when the device has just come back, that
    // is when bThere turns from false to true.
    if (bLast || !pPresent || (!std::exchange(bThere, bIsThere) && bIsThere))
        record.Hurry();
    const CHeadRecord::Time begin = Now(); // each end once
    if (!pTold) {
        // Looked at again after each repeated end, because TellOne gives the lock away and Want
        // may have added a command meanwhile.
        while (!record.IsAnythingWaiting()) { // which a slow device would hear too late
            const auto repeated = record.NextRepeated(begin);
            if (!repeated)
                break;
            TellOne(*repeated, lock);
        }
    } else {
        // At most one repeated end goes before the waiting command, so a new command is not held
        // up by a whole row of them.
        if (const auto repeated = record.NextRepeated(begin))
            TellOne(*repeated, lock);
        // With nothing waiting, pTold keeps its empty answer and nobody is called.
        if (const auto next = record.Next(Now()))
            *pTold = TellOne(*next, lock);
    }
    // An open doubt keeps the Linked bit set, so the order is repeated until the question about
    // the dome is settled.
    return record.ToEnd() | (iDoubted ? Linked : NoAction);
}

CPTZHead::Commands::Told CPTZHead::Commands::TellOne(const HeadCommand& command,
                                                     std::unique_lock<std::mutex>& lock)
{
    // With the mutex held through the call, the GUI thread would wait in Does or IsWanted for as
    // long as the device takes.
    lock.unlock();
    const std::optional<bool> told = command.call ? command.call() : Carry(command);
    bool bAccepted = told.value_or(false);
    const ErrorCode error = bAccepted ? ErrorCode() : Fundra::Error::GetOwnLastError();
    if (command.enKind == HeadCommand::Ends && error == kestro::errors::NoSuchPreset)
        bAccepted = true; // there is nothing to end
    lock.lock();
    // Only a call that gave a result can be unheard. One that returned no value counts as refused,
    // whatever error is found.
    const CHeadRecord::Answer enRefusal =
        told && IsUnheard(error) ? CHeadRecord::Unheard : CHeadRecord::Refused;
    const bool bNews = record.Take(command, bAccepted ? CHeadRecord::Accepted : enRefusal, Now());
    // An accepted linkage command settles an open doubt. A refused end raises one only when the
    // record does not have the dome as linked.
    if (command.enAction == Linked && bAccepted)
        iDoubted = 0;
    else if (command.enAction == Linked && command.enKind == HeadCommand::Ends && !record.Does(Linked))
        Doubt(command, error);
    return {bNews ? command.answer : nullptr, bAccepted, error};
}

// Others may have linked the dome: then its refusal counts. The question waits for no slow list, and no
// command for the question.
void CPTZHead::Commands::Doubt(const HeadCommand& ending, ErrorCode error)
{
    // One question at a time is enough. The caller holds the mutex.
    if (iDoubted)
        return;
    // The number identifies this doubt: if a linkage command is accepted meanwhile, iDoubted
    // becomes 0 and the late reply is dropped by the comparison below.
    iDoubted = record.CountAnswers(Linked);
    CDeviceLine().Query(
        [=, pThis = shared_from_this(), iAsked = iDoubted] {
            const bool bLinked = pThis->stream.GetLinkageStatus() == 1;
            const std::lock_guard lock(pThis->mutex);
            if (pThis->iDoubted != iAsked)
                return false;
            pThis->iDoubted = 0;
            pThis->answered.notify_all();
            // If the dome is still linked, the record learns that first and then takes the
            // refusal, so the end counts as failed. If it is not linked, the end has reached its
            // goal and the refusal is not passed on.
            if (bLinked) {
                pThis->record.Learn(Linked, true);
                pThis->record.Take(ending, CHeadRecord::Refused, Now());
            }
            return bLinked;
        },
        [=, pWeak = pHead](bool bCounts) {
            if (const auto pThis = pWeak.lock())
                pThis->Show();
            if (bCounts && ending.answer)
                ending.answer(false, error);
        });
}

// For a patrol or a recorded pattern iNumber is that item's number; in the default case it is the
// device command itself, as with the PTZ_AUTO_SCAN that LearnFromStore notes. Only the linkage
// looks at whether the command begins or ends something.
bool CPTZHead::Commands::Carry(const HeadCommand& command)
{
    switch (command.enAction) {
    case Patrolling:
        return stream.Cruise(PTZ_STOP_PATROL, std::uint8_t(command.iNumber), 0, 0, false);
    case PlayingPattern:
        return stream.Track(PTZ_STOP_PATTERN);
    case OneTouchPatrolling:
        return stream.OneTouchCurise(false);
    case RecordingPattern:
        return stream.TrackEx(PTZ_STOP_RECORDING, command.iNumber);
    case Linked:
        return stream.SetLinkageStatus(command.enKind == HeadCommand::Begins);
    default:
        return command.strSession.empty()
                   ? stream.Control(unsigned(command.iNumber), true, command.iSpeed)
                   : stream.Control(command.strSession, unsigned(command.iNumber), true, command.iSpeed);
    }
}

CPTZHead::CPTZHead(std::shared_ptr<kestro::ICamera> pCamera)
    : m_pCamera(std::move(pCamera)), m_pCommands(std::make_shared<Commands>())
{
    m_pCommands->stream.SetStream(m_pCamera.get());
    // Weak, because an order can keep Commands alive after the head has gone, and that must not
    // hold the camera.
    m_pCommands->pCamera = m_pCamera;
}

CPTZHead::~CPTZHead() = default;

std::shared_ptr<CPTZHead> CPTZHead::Of(kestro::ICamera& camera)
{
    return Heads::Instance().Of(camera);
}

// The order tells whatever comes first, and is repeated until nothing goes on of what nobody wanted then.
DeviceOrder CPTZHead::Want(HeadCommand command)
{
    // Comes first, so that the record knows what another module has begun before it takes the new
    // command.
    LearnFromStore();
    if (command.enAction == Linked)
        pFreedBy = nullptr;
    {
        const std::lock_guard lock(m_pCommands->mutex);
        m_pCommands->record.Want(std::move(command), Now());
        // Not possible in the constructor, where weak_from_this is still empty. It is set under
        // the mutex because the lines' threads read it.
        m_pCommands->pHead = weak_from_this();
    }
    // What is wanted has changed already, though the device has heard nothing yet. The mutex is
    // free again here, as ShowLinkage needs it.
    ShowLinkage();
    const auto pTold = std::make_shared<Commands::Told>();
    DeviceOrder order;
    order.bRepeated = true;
    order.call = [pCommands = m_pCommands, pTold, uToEnd = ~0U]() mutable {
        // All bits set marks the first call, the only one that gets pTold. After that the mask can
        // only lose bits: if 6 was left and Tell now gives 3, 2 remains, so actions begun by later
        // commands do not keep this order going.
        uToEnd &= pCommands->Tell(uToEnd == ~0U ? pTold.get() : nullptr);
        return uToEnd == 0;
    };
    order.answer = [pTold, pWeak = weak_from_this()](auto...) {
        if (const auto pThis = pWeak.lock())
            pThis->Show();
        // Taken out before it is called, so it runs once at most. It is called even when the head
        // has gone.
        if (const auto answer = std::exchange(pTold->answer, nullptr))
            answer(pTold->bAccepted, pTold->error);
    };
    return order;
}

void CPTZHead::Send(HeadCommand command)
{
    m_commands.Send(Want(std::move(command)));
}

bool CPTZHead::Ask(HeadCommand command)
{
    // Shared, because an end in doubt may be answered from another line after Ask has returned.
    // Until an answer comes the command counts as not accepted.
    const auto pTold = std::make_shared<Commands::Told>();
    command.answer = [pTold, answer = std::move(command.answer)](bool bAccepted, ErrorCode error) {
        *pTold = {nullptr, bAccepted, error};
        if (answer)
            answer(bAccepted, error);
    };
    m_commands.Ask(Want(std::move(command)));
    // The call may have failed on the line's thread, so its error is set again for the caller's.
    if (!pTold->bAccepted)
        Fundra::Error::SetLastError(pTold->error);
    return pTold->bAccepted;
}

bool CPTZHead::Does(HeadAction enAction) const
{
    const std::lock_guard lock(m_pCommands->mutex);
    return m_pCommands->record.Does(enAction);
}

bool CPTZHead::IsWanted(HeadAction enAction) const
{
    const std::lock_guard lock(m_pCommands->mutex);
    return m_pCommands->record.IsWanted(enAction);
}

// Another module may have noted there what the camera does.
void CPTZHead::LearnFromStore()
{
    const kestro::IPresetStore* const pStore = m_pCamera->GetPresetStore();
    if (!pStore)
        return;
    const std::tuple<HeadAction, bool, int> notes[] = {
        {Scanning, pStore->IsAutoScanRunning(), PTZ_AUTO_SCAN},
        {Patrolling, pStore->IsPatrolRunning(), pStore->GetCurrentPatrol()},
        {PlayingPattern, pStore->IsPatternRunning(), pStore->GetRecordingPattern()},
        {RecordingPattern, pStore->IsPatternRecording(), pStore->GetRecordingPattern()}};
    for (const auto& [enAction, bDoes, iNumber] : notes) {
        // m_mapShown is what this head last wrote or learnt, so only a difference from it is news
        // from elsewhere. A changed number alone is not noticed.
        if (bDoes == (m_mapShown.count(enAction) > 0))
            continue;
        if (bDoes)
            m_mapShown[enAction] = iNumber;
        else
            m_mapShown.erase(enAction);
        const std::lock_guard lock(m_pCommands->mutex);
        m_pCommands->record.Learn(enAction, bDoes, iNumber);
    }
}

// The one place that writes what the client keeps with the camera, and all its panels show.
void CPTZHead::Show()
{
    ShowLinkage();
    std::map<HeadAction, int> mapDoes;
    // Turning, zooming, focusing and iris movements are not shown, and the linkage has its own
    // signal.
    for (const HeadAction enAction :
         {Scanning, Patrolling, PlayingPattern, OneTouchPatrolling, RecordingPattern}) {
        const std::lock_guard lock(m_pCommands->mutex);
        if (m_pCommands->record.Does(enAction))
            mapDoes[enAction] = m_pCommands->record.NumberOf(enAction);
    }
    // Spares the store and the panels an update after answers that changed nothing they show.
    if (mapDoes == m_mapShown)
        return;
    m_mapShown = mapDoes;
    if (kestro::IPresetStore* const pStore = m_pCamera->GetPresetStore()) {
        const auto does = [&](HeadAction enAction) { return mapDoes.count(enAction) > 0; };
        pStore->SetAutoScanState(does(Scanning));
        pStore->SetPatrolRunState(does(Patrolling), does(Patrolling) ? mapDoes[Patrolling] : 0);
        // Patterns keep their number in one place.
        pStore->SetPatternRunState(false, 0);
        pStore->SetPatternRecordState(does(RecordingPattern),
                                      does(RecordingPattern) ? mapDoes[RecordingPattern] : 0);
        // Comes last because of the shared number: with pattern 3 playing and none recording, the
        // call above writes 0, and this one puts 3 back.
        if (does(PlayingPattern))
            pStore->SetPatternRunState(true, mapDoes[PlayingPattern]);
    }
    for (const int iKind : {CPTZWndCameraMap::AutoScanChanged, CPTZWndCameraMap::TracksChanged})
        CPTZWndCameraMap::Instance().TellOthers(nullptr, m_pCamera->GetGuid(), iKind);
}

void CPTZHead::ShowLinkage()
{
    // Does and IsWanted each lock the mutex, which is not recursive, so the caller must have let
    // go of it.
    const std::pair linkage(Does(Linked), IsWanted(Linked));
    if (std::exchange(m_linkageShown, linkage) != linkage)
        emit SignalLinkageChanged();
}

void CPTZHead::AskWhetherLinked()
{
    std::unique_lock lock(m_pCommands->mutex);
    // Counted before the question goes out. If a linkage command is answered meanwhile, the count
    // goes from 4 to 5, say, and TakeLinkage drops the status as out of date.
    const int iAnswers = m_pCommands->record.CountAnswers(Linked);
    lock.unlock();
    m_reads.Query([pCommands = m_pCommands] { return pCommands->stream.GetLinkageStatus(); },
                  [pWeak = weak_from_this(), iAnswers](int iStatus) {
                      // A negative status says nothing about the dome and leaves the record as it
                      // is.
                      if (const auto pThis = pWeak.lock(); pThis && iStatus >= 0)
                          pThis->TakeLinkage(iStatus == 1, iAnswers);
                  });
}

void CPTZHead::TakeLinkage(bool bLinked, int iAnswersBefore)
{
    std::unique_lock lock(m_pCommands->mutex);
    // While a doubt is open, its own question decides and this reading is ignored.
    if (m_pCommands->iDoubted == 0 && m_pCommands->record.CountAnswers(Linked) == iAnswersBefore)
        m_pCommands->record.Learn(Linked, bLinked);
    lock.unlock();
    ShowLinkage();
}

void CPTZHead::EndRecording()
{
    if (!Does(RecordingPattern))
        return;
    // No call is set, so Carry sends PTZ_STOP_RECORDING with the number last shown.
    HeadCommand command;
    command.enKind = HeadCommand::Ends;
    command.enAction = RecordingPattern;
    command.iNumber = m_mapShown[RecordingPattern];
    command.answer = [](bool bAccepted, auto) {
        if (!bAccepted)
            LogError("PlayWindow", "STO_MEM_CRUISE failed");
    };
    Send(std::move(command));
}

} // namespace KestroPlayWindow

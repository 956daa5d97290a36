#include "playwindow/common/DeviceLine.h"

#include <Fundra/Fundra.h>

#include <QtCore/QCoreApplication>

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <thread>
#include <utility>
#include <vector>

namespace KestroPlayWindow {

using Fundra::Error::ErrorCode;
using namespace std::chrono_literals;

namespace {

using Clock = std::chrono::steady_clock;

constexpr auto REPEAT_AFTER = 1s;
constexpr auto REPEAT_AT_THE_END = 200ms; // while the client waits
constexpr int LAST_REPEATS = 5;           // of a line that has gone
constexpr Clock::time_point NO_CALL = Clock::time_point::max();

// What all lines share. The mutex also guards their states: it is held only to put something in or take it
// out.
struct Lines : Fundra::CSingleton<Lines>
{
    Lines() { Fundra::details::CLog::Instance(); } // device calls log to the very end
    ~Lines()
    {
        for (std::unique_lock lock(mutex); !mapCalls.empty(); changed.wait_for(lock, 100ms))
            GiveUp(); // also what has been refused meanwhile
    }

    void Finish(std::chrono::milliseconds patience)
    {
        std::unique_lock lock(mutex);
        bFinishing = true;
        changed.notify_all();
        const Clock::time_point end = Clock::now() + patience;
        const auto isSilent = [&](const auto& line) { return Clock::now() - line.second >= patience; };
        while (Clock::now() < end && !std::ranges::all_of(mapCalls, isSilent))
            changed.wait_for(lock, 20ms);
        bFinishing = false;
        if (!mapCalls.empty())
            GiveUp();
    }

    void GiveUp()
    {
        ++iGivenUp;
        changed.notify_all();
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::map<const void*, Clock::time_point> mapCalls; // of each line with a thread: since when it waits
    int iUnanswered = 0;
    std::atomic_bool bFinishing = false; // changed under the mutex
    int iGivenUp = 0;                    // how often: what had been told by then is not repeated
};

} // namespace

// Shared with the thread, which may outlive the line.
struct CDeviceLine::State : std::enable_shared_from_this<State>
{
    struct Outcome
    {
        bool bAccepted = false;
        ErrorCode error;
        std::function<void(bool, ErrorCode)> answer;
        bool bFirst = false;
    };

    void Add(DeviceOrder order);
    void Run();
    void Carry(DeviceOrder order, bool bFirst, std::unique_lock<std::mutex>& lock);
    void Deliver(); // on the GUI thread

    std::deque<DeviceOrder> deqOrders;
    std::vector<DeviceOrder> vecRefused; // to be repeated
    int iGivenUp = 0;                    // of the lines, when the last of them was told
    std::vector<Outcome> vecOutcomes;    // to be delivered
    bool bRuns = false;
    std::atomic_bool bAbandoned = false; // the line has gone, as with a removed camera
    int iLastRepeats = 0;
};

void CDeviceLine::State::Add(DeviceOrder order)
{
    Lines& lines = Lines::Instance();
    const std::lock_guard lock(lines.mutex);
    deqOrders.push_back(std::move(order));
    ++lines.iUnanswered;
    lines.changed.notify_all();
    if (std::exchange(bRuns, true))
        return;
    lines.mapCalls[this] = NO_CALL;
    std::thread([pThis = shared_from_this()] { pThis->Run(); }).detach();
}

void CDeviceLine::State::Run()
{
    Lines& lines = Lines::Instance();
    std::unique_lock lock(lines.mutex);
    const auto isDone = [&] {
        return vecRefused.empty() || iGivenUp != lines.iGivenUp ||
               (bAbandoned && (lines.bFinishing || iLastRepeats == LAST_REPEATS));
    };
    while (!deqOrders.empty() || !isDone()) {
        if (!deqOrders.empty()) {
            DeviceOrder next = std::move(deqOrders.front());
            deqOrders.pop_front();
            Carry(std::move(next), true, lock);
        } else if (const bool bFinishing = lines.bFinishing; !lines.changed.wait_for(
                       lock, bFinishing ? REPEAT_AT_THE_END : std::chrono::milliseconds(REPEAT_AFTER),
                       [&] { return !deqOrders.empty() || isDone() || bFinishing != lines.bFinishing; })) {
            iLastRepeats += bAbandoned;
            const int iGivenUpBefore = lines.iGivenUp;
            for (DeviceOrder& order : std::exchange(vecRefused, {}))
                if (iGivenUpBefore == lines.iGivenUp)
                    Carry(std::move(order), false, lock);
        }
    }
    vecRefused.clear();
    bRuns = false;
    lines.mapCalls.erase(this);
    lines.changed.notify_all();
}

void CDeviceLine::State::Carry(DeviceOrder order, bool bFirst, std::unique_lock<std::mutex>& lock)
{
    Lines& lines = Lines::Instance();
    const int iGivenUpBefore = lines.iGivenUp;
    lines.mapCalls[this] = Clock::now();
    lock.unlock();
    const bool bAccepted = order.call();
    const ErrorCode error = bAccepted ? ErrorCode() : Fundra::Error::GetOwnLastError();
    lock.lock();
    lines.mapCalls[this] = NO_CALL;

    vecOutcomes.push_back({bAccepted, error, order.answer, bFirst});
    if (QCoreApplication* pApplication = QCoreApplication::instance())
        QMetaObject::invokeMethod(
            pApplication, [pThis = shared_from_this()] { pThis->Deliver(); }, Qt::QueuedConnection);
    if (!bAccepted && order.bRepeated) {
        vecRefused.push_back(std::move(order));
        iGivenUp = iGivenUpBefore;
    }
    lines.changed.notify_all();
}

void CDeviceLine::State::Deliver()
{
    Lines& lines = Lines::Instance();
    std::unique_lock lock(lines.mutex);
    while (!vecOutcomes.empty()) {
        const Outcome outcome = std::move(vecOutcomes.front());
        vecOutcomes.erase(vecOutcomes.begin());
        lock.unlock();
        if (outcome.answer)
            outcome.answer(outcome.bAccepted, outcome.error);
        lock.lock();
        lines.iUnanswered -= outcome.bFirst;
    }
}

CDeviceLine::CDeviceLine() : m_pState(std::make_shared<State>()) {}

CDeviceLine::~CDeviceLine()
{
    m_pState->bAbandoned = true;
}

void CDeviceLine::Send(DeviceOrder order)
{
    m_pState->Add(std::move(order));
}

bool CDeviceLine::Ask(DeviceOrder order)
{
    const auto pOutcome = std::make_shared<std::optional<State::Outcome>>();
    order.answer = [pOutcome, answer = std::move(order.answer)](bool bAccepted, ErrorCode error) {
        *pOutcome = {bAccepted, error, nullptr};
        if (answer)
            answer(bAccepted, error);
    };
    const std::shared_ptr<State> pState = m_pState; // an answer may end the line
    pState->Add(std::move(order));
    Lines& lines = Lines::Instance();
    while (!*pOutcome) {
        std::unique_lock lock(lines.mutex);
        lines.changed.wait(lock, [&] { return !pState->vecOutcomes.empty(); });
        lock.unlock();
        pState->Deliver();
    }
    if (!(*pOutcome)->bAccepted)
        Fundra::Error::SetLastError((*pOutcome)->error);
    return (*pOutcome)->bAccepted;
}

bool CDeviceLine::AreQuiet()
{
    Lines& lines = Lines::Instance();
    const std::lock_guard lock(lines.mutex);
    return lines.iUnanswered == 0;
}

void CDeviceLine::Finish(std::chrono::milliseconds patience)
{
    Lines::Instance().Finish(patience);
}

bool CDeviceLine::IsFinishing()
{
    return Lines::Instance().bFinishing;
}

} // namespace KestroPlayWindow

#include "playwindow/ui/PTZ/Private/HeadRecord.h"

#include <algorithm>
#include <utility>

namespace KestroPlayWindow {

namespace {

using namespace std::chrono_literals;

constexpr CHeadRecord::Time TOO_LATE = 300ms;
constexpr CHeadRecord::Time FIRST_PAUSE = 1s;
constexpr CHeadRecord::Time LONGEST_PAUSE = 8s; // a dome may be turning

constexpr unsigned BY_ITSELF = Scanning | Patrolling | PlayingPattern | OneTouchPatrolling;
constexpr unsigned TURNS_HEAD = Turning | BY_ITSELF; // one of them at a time

// What a command ends besides, once accepted. Of an end that depends on the device.
unsigned EndedBy(const HeadCommand& command)
{
    if (command.enKind == HeadCommand::Moves)
        return TURNS_HEAD | Zooming;
    if (command.enAction == Zooming)
        return command.enKind == HeadCommand::Begins ? BY_ITSELF : NoAction;
    return command.enAction & TURNS_HEAD ? TURNS_HEAD & ~command.enAction : NoAction;
}

HeadCommand EndOf(HeadCommand begun)
{
    begun.enKind = HeadCommand::Ends;
    begun.call = nullptr;
    begun.answer = nullptr;
    return begun;
}

} // namespace

void CHeadRecord::Want(HeadCommand command, Time now)
{
    m_deqWaiting.push_back({std::move(command), now});
}

std::optional<HeadCommand> CHeadRecord::NextRepeated(Time now)
{
    for (const auto& [enAction, action] : m_mapActions)
        if (!action.bWanted && action.next <= now)
            return action.ending;
    return {};
}

std::optional<HeadCommand> CHeadRecord::Next(Time now)
{
    DropLate(now);
    // An end need not wait for anything but the start of the same.
    auto itNext = m_deqWaiting.begin();
    for (auto it = itNext; it != m_deqWaiting.end(); ++it) {
        const auto isSame = [=](const Waiting& earlier) {
            return earlier.command.enAction == it->command.enAction;
        };
        if (it->command.enKind == HeadCommand::Ends && std::none_of(m_deqWaiting.begin(), it, isSame)) {
            itNext = it;
            break;
        }
    }
    if (itNext == m_deqWaiting.end())
        return {};
    HeadCommand next = std::move(itNext->command);
    m_deqWaiting.erase(itNext);
    if (next.enKind == HeadCommand::Ends && !IsNeeded(next))
        return Next(now);
    m_told = {next.enAction, next.enKind};
    return next;
}

// A slow device would go on long after the hand rests.
void CHeadRecord::DropLate(Time now)
{
    unsigned uEndsLater = 0;
    for (auto it = m_deqWaiting.end(); it != m_deqWaiting.begin();) {
        const HeadCommand& command = (--it)->command;
        const unsigned uEnds = command.enKind == HeadCommand::Ends ? command.enAction : NoAction;
        if ((uEndsLater & command.enAction) && now - it->since > TOO_LATE)
            it = m_deqWaiting.erase(it);
        uEndsLater |= uEnds;
    }
}

// Also when nothing is known to go on, for others may steer the device. But it must not halt what has taken
// the place of what it ends.
bool CHeadRecord::IsNeeded(const HeadCommand& ending) const
{
    return m_mapActions.count(ending.enAction) || !(ending.enAction & TURNS_HEAD) ||
           std::ranges::none_of(m_mapActions, [](const auto& entry) {
               return (entry.first & TURNS_HEAD) && entry.second.bSure && entry.second.bWanted;
           });
}

bool CHeadRecord::Take(const HeadCommand& told, Answer enAnswer, Time now)
{
    if (m_told == std::pair(told.enAction, told.enKind)) // else a later one is under way
        m_told = {};
    ++m_mapAnswers[told.enAction];
    const unsigned uEnded = EndedBy(told);
    if (enAnswer == Accepted && told.enKind != HeadCommand::Ends)
        std::erase_if(m_mapActions, [=](const auto& entry) { return entry.first & uEnded; });
    for (auto& [enAction, action] : m_mapActions)
        if (enAnswer != Refused && (enAction & uEnded))
            action.bWanted = false; // perhaps it has ended: then it shall

    if (told.enKind == HeadCommand::Begins)
        TakeStart(told, enAnswer, now);
    if (told.enKind != HeadCommand::Ends)
        return true;
    if (enAnswer == Accepted)
        m_mapActions.erase(told.enAction);
    const auto it = m_mapActions.find(told.enAction);
    if (it == m_mapActions.end())
        return enAnswer == Accepted;
    Action& action = it->second;
    const bool bNews = action.bSure && action.pause == Time();
    action.bWanted = false;
    const int iNumber = std::exchange(action.ending, EndOf(told)).iNumber;
    if (!IsHeld(told.enAction)) // it goes on as it was begun
        action.ending.iNumber = iNumber;
    action.pause = std::clamp(2 * action.pause, FIRST_PAUSE, LONGEST_PAUSE);
    action.next = now + action.pause;
    return bNews;
}

void CHeadRecord::TakeStart(const HeadCommand& told, Answer enAnswer, Time now)
{
    if (enAnswer == Refused && !m_mapActions.count(told.enAction))
        return; // it has not begun
    Action& action = m_mapActions[told.enAction];
    if (enAnswer == Accepted)
        action = {true, true, EndOf(told), {}, {}};
    else if (!action.bSure) // perhaps it has begun: the hand will end it, or it shall end
        action = {false, IsHeld(told.enAction), EndOf(told), now + FIRST_PAUSE, {}};
    else if (IsHeld(told.enAction) || enAnswer == Unheard)
        action.bWanted = false; // it goes on as before, say in another direction
    else if (told.enAction == Linked)
        action.bWanted = false; // it is freed before it is linked anew, and may be free by now
}

void CHeadRecord::Hurry()
{
    for (auto& [enAction, action] : m_mapActions)
        action.next = {};
}

void CHeadRecord::Learn(HeadAction enAction, bool bDoes, int iNumber)
{
    if (!bDoes) {
        m_mapActions.erase(enAction);
        return;
    }
    const auto [it, bNew] = m_mapActions.try_emplace(enAction);
    Action& action = it->second;
    action.bSure = true;
    action.bWanted |= bNew; // what has to end still has to
    action.ending.enKind = HeadCommand::Ends;
    action.ending.enAction = enAction;
    action.ending.iNumber = iNumber;
}

int CHeadRecord::CountAnswers(HeadAction enAction) const
{
    const auto it = m_mapAnswers.find(enAction);
    return it == m_mapAnswers.end() ? 0 : it->second;
}

bool CHeadRecord::Does(HeadAction enAction) const
{
    const auto it = m_mapActions.find(enAction);
    return it != m_mapActions.end() && it->second.bSure;
}

int CHeadRecord::NumberOf(HeadAction enAction) const
{
    return Does(enAction) ? m_mapActions.at(enAction).ending.iNumber : 0;
}

bool CHeadRecord::IsWanted(HeadAction enAction) const
{
    const auto itLast = std::find_if(m_deqWaiting.rbegin(), m_deqWaiting.rend(), [=](const Waiting& waiting) {
        return waiting.command.enAction == enAction;
    });
    if (itLast != m_deqWaiting.rend())
        return itLast->command.enKind == HeadCommand::Begins;
    if (m_told.first == enAction)
        return m_told.second == HeadCommand::Begins;
    return Does(enAction) && m_mapActions.at(enAction).bWanted;
}

unsigned CHeadRecord::ToEnd() const
{
    unsigned uActions = 0;
    for (const auto& [enAction, action] : m_mapActions)
        uActions |= action.bWanted ? NoAction : enAction;
    return uActions;
}

} // namespace KestroPlayWindow

#pragma once
// What a camera's head does, as far as is known, what of that is wanted, and what the device must be told
// next. Plain rules, without a thread, a clock or a widget: whoever tells the device asks here first, and
// says here what came of it.

#include <Fundra/Error.h>

#include <chrono>
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace KestroPlayWindow {

// What a head goes on doing until it is told to end it.
enum HeadAction : unsigned {
    NoAction = 0,
    Turning = 1, // the first four while a hand holds them
    Zooming = 2,
    Focusing = 4,
    MovingIris = 8,
    Scanning = 16, // by itself
    Patrolling = 32,
    PlayingPattern = 64,
    OneTouchPatrolling = 128,
    RecordingPattern = 256,
    Linked = 512 // another camera shows it where to look, whatever else it does
};

constexpr bool IsHeld(HeadAction enAction)
{
    return enAction != NoAction && enAction <= MovingIris;
}

struct HeadCommand
{
    enum Kind {
        Stays, // changes nothing that goes on
        Moves, // takes the head elsewhere
        Begins,
        Ends
    };

    Kind enKind = Stays;
    HeadAction enAction = NoAction; // that it begins or ends
    int iNumber = 0;                // of the device's command, the patrol or the pattern
    int iSpeed = 1;
    std::string strSession{};
    // Tells the device; true when that has accepted it, nothing when there was nothing to tell. An end needs
    // none, nor does a linkage.
    std::function<std::optional<bool>()> call{};
    // Of an end, a refusal is news only while the action is known to go on. Of what is never told: nothing.
    std::function<void(bool bAccepted, Fundra::Error::ErrorCode error)> answer{};
};

class CHeadRecord
{
public:
    using Time = std::chrono::milliseconds; // of any clock
    enum Answer { Accepted, Refused, Unheard };

    void Want(HeadCommand command, Time now);
    // What the device is told, one at a time. First an end that has to be repeated: ever more slowly, until
    // it is accepted. Then what waits, of which ends go first.
    std::optional<HeadCommand> NextRepeated(Time now);
    std::optional<HeadCommand> Next(Time now);
    bool IsAnythingWaiting() const { return !m_deqWaiting.empty(); }
    bool Take(const HeadCommand& told, Answer enAnswer, Time now); // true: it is news
    void Hurry(); // the device is back, or the client is left: what has to end is due

    // What others have begun or ended. Of what the device is asked for that: worth nothing once a command
    // about the same has been answered since.
    void Learn(HeadAction enAction, bool bDoes, int iNumber = 0);
    int CountAnswers(HeadAction enAction) const;

    // As far as is known. What was begun without an answer does not count, and is ended.
    bool Does(HeadAction enAction) const;
    int NumberOf(HeadAction enAction) const;
    bool IsWanted(HeadAction enAction) const; // also when the device has not heard of it yet
    unsigned ToEnd() const;                   // the actions that go on, and that nobody wants

private:
    struct Action
    {
        bool bSure = false; // else only the answer to its start may be lost
        bool bWanted = false;
        HeadCommand ending;
        Time next{}; // try to end it
        Time pause{};
    };
    struct Waiting
    {
        HeadCommand command;
        Time since;
    };

    void DropLate(Time now);
    bool IsNeeded(const HeadCommand& ending) const;
    void TakeStart(const HeadCommand& told, Answer enAnswer, Time now);

    std::map<HeadAction, Action> m_mapActions; // what goes on, or perhaps does
    std::deque<Waiting> m_deqWaiting;
    std::pair<HeadAction, HeadCommand::Kind> m_told{}; // has no answer yet
    std::map<HeadAction, int> m_mapAnswers;
};

} // namespace KestroPlayWindow

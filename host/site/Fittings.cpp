/*
 * Holds the state of doors, locks, lamps and outputs as movements in time instead of current
 * positions. Switching stores a starting level and two moments, and the level at a given moment is
 * calculated from them on demand, so no timer is needed to close a door again. All switching ends
 * in SwitchOnFor, and Levels hands the result to whoever draws the scene. One mutex guards the
 * entries and the door words, and is not held while a signal runs.
 */
#include "site/Fittings.h"

#include "site/Scene.h"
#include "site/Site.h"

#include <algorithm>
#include <limits>

namespace host {

namespace {

constexpr double MoveMilliseconds = 1200; // from shut to open
// Half of the largest value, so that adding the current time to it does not overflow.
constexpr std::int64_t Forever = std::numeric_limits<std::int64_t>::max() / 2;

} // namespace

// Rises from dFrom between iSince and iUntil, at most to 1, then falls at the same speed to 0.
// Opened from 0 at moment 0 until 5000, it is at 0.5 at 600, at 1 from 1200 on, at 0.5 again at
// 5600 and shut at 6200. Negative spans count as none, so a moment before iSince gives dFrom.
double Fittings::Entry::LevelAt(std::int64_t iMilliseconds) const
{
    const auto way = [](std::int64_t span) {
        return static_cast<double>(std::max<std::int64_t>(span, 0)) / MoveMilliseconds;
    };
    const double highest = std::min(dFrom + way(std::min(iMilliseconds, iUntil) - iSince), 1.0);
    return std::max(highest - way(iMilliseconds - iUntil), 0.0);
}

Fittings& Fittings::Instance()
{
    static Fittings fittings;
    return fittings;
}

Fittings::Fittings()
{
    const Site& site = Site::Instance();
    // Direct, so that the fittings are gone before the signal returns. A queued reset could run
    // later and wipe those added since.
    connect(&site, &Site::emptied, this, &Fittings::Reset, Qt::DirectConnection);
    moveToThread(site.thread()); // a camera's thread may be the first to ask
}

void Fittings::Reset()
{
    const std::lock_guard lock(m_mutex);
    m_entries.clear();
    m_doorWords.clear();
}

void Fittings::Add(const Fitting& fitting)
{
    {
        const std::lock_guard lock(m_mutex);
        m_entries.push_back({fitting});
    }
    emit added(QString::fromStdString(fitting.strGuid));
}

void Fittings::Remove(const std::string& strGuid)
{
    // Sent before the lock is taken, so that slots can still find the fitting. It is sent for an
    // unknown guid too.
    emit aboutToBeRemoved(QString::fromStdString(strGuid));
    const std::lock_guard lock(m_mutex);
    std::erase_if(m_entries, [&](const Entry& entry) { return entry.fitting.strGuid == strGuid; });
}

std::optional<Fitting> Fittings::Find(const std::string& strGuid) const
{
    const std::lock_guard lock(m_mutex);
    for (const Entry& entry : m_entries)
        if (entry.fitting.strGuid == strGuid)
            return entry.fitting;
    return {};
}

std::vector<Fitting> Fittings::All(Fitting::Kind kind) const
{
    std::vector<Fitting> fittings;
    const std::lock_guard lock(m_mutex);
    for (const Entry& entry : m_entries)
        if (entry.fitting.kind == kind)
            fittings.push_back(entry.fitting);
    return fittings;
}

std::vector<Fitting> Fittings::Of(const std::string& strDeviceGuid, Fitting::Kind kind) const
{
    std::vector<Fitting> fittings = All(kind);
    std::erase_if(fittings, [&](const Fitting& fitting) { return fitting.strDeviceGuid != strDeviceGuid; });
    return fittings;
}

void Fittings::SetDoorWords(const std::string& strDeviceGuid, const std::string& strWords)
{
    const std::lock_guard lock(m_mutex);
    m_doorWords[strDeviceGuid] = strWords;
}

std::string Fittings::DoorWords(const std::string& strDeviceGuid) const
{
    const std::lock_guard lock(m_mutex);
    const auto words = m_doorWords.find(strDeviceGuid);
    return words == m_doorWords.end() ? std::string() : words->second;
}

void Fittings::SwitchOnFor(const std::string& strGuid, std::int64_t iMilliseconds)
{
    const std::int64_t now = Scene::Now();
    const std::lock_guard lock(m_mutex);
    for (Entry& entry : m_entries) {
        if (entry.fitting.strGuid == strGuid) {
            // Must come before the two moments are overwritten, since the level depends on them.
            // Starting from it avoids a jump: a door that is half open when told to shut needs 600
            // milliseconds, not 1200.
            entry.dFrom = entry.LevelAt(now);
            entry.iSince = now;
            entry.iUntil = now + iMilliseconds;
        }
    }
}

void Fittings::Switch(const std::string& strGuid, bool bOn)
{
    // A duration of 0 puts the end at this very moment, so the fitting starts to go down at once.
    SwitchOnFor(strGuid, bOn ? Forever : 0);
}

bool Fittings::SwitchAll(const std::string& strDeviceGuid, Fitting::Kind kind, bool bOn)
{
    // The list is copied first because Switch takes the lock itself for each fitting.
    const std::vector<Fitting> fittings = Of(strDeviceGuid, kind);
    for (const Fitting& fitting : fittings)
        Switch(fitting.strGuid, bOn);
    return !fittings.empty();
}

// True means that the word is known, not that a door has this guid. Upper and lower case count,
// and the device's door words are not consulted.
bool Fittings::CommandDoor(const std::string& strGuid, const std::string& strCommand)
{
    if (strCommand == "OPEN")
        SwitchOnFor(strGuid, DoorOpenMilliseconds);
    else if (strCommand == "ALWAYSOPEN")
        Switch(strGuid, true);
    else if (strCommand == "CLOSE" || strCommand == "ALWAYSCLOSE")
        Switch(strGuid, false);
    else
        return false;
    return true;
}

bool Fittings::IsOn(const std::string& strGuid) const
{
    const std::int64_t now = Scene::Now();
    const std::lock_guard lock(m_mutex);
    return std::ranges::any_of(m_entries, [&](const Entry& entry) {
        // Off as soon as the way down begins, although Levels still shows the fitting moving for
        // up to 1200 milliseconds.
        return entry.fitting.strGuid == strGuid && now < entry.iUntil;
    });
}

FixtureLevels Fittings::Levels(std::int64_t iMilliseconds) const
{
    FixtureLevels levels;
    const std::lock_guard lock(m_mutex);
    // Where fittings share a fixture, the last one added that is above 0 decides; one that is off
    // does not hide another that is on.
    for (const Entry& entry : m_entries)
        if (const double level = entry.LevelAt(iMilliseconds); level > 0)
            levels[entry.fitting.fixture] = level;
    return levels;
}

} // namespace host

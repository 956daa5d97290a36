/*
 * Works out where a camera's head points at a given moment from a starting view, a starting time
 * and either a hand speed or a list of timed legs. Motion commands pass through Begin, which makes
 * the present view the new start, and then set a speed or legs; At evaluates them when somebody
 * asks. The one mutex is taken in the public methods and the private helpers rely on it being
 * held. It is not recursive, so a public method that calls another public one must not hold it.
 */
#include "site/PtzUnit.h"

#include <algorithm>
#include <cmath>

namespace host {

namespace {

double Seconds(std::chrono::steady_clock::duration duration)
{
    return std::chrono::duration<double>(duration).count();
}

View Between(const View& from, const View& to, double part)
{
    // Sets off and arrives gently, as a motor does.
    const double eased = part * part * (3 - 2 * part);
    // Zoom goes by equal factors, not equal steps: halfway from 1 to 4 it is 2, not 2.5.
    return {from.dPan + (to.dPan - from.dPan) * eased, from.dTilt + (to.dTilt - from.dTilt) * eased,
            from.dZoom * std::pow(to.dZoom / from.dZoom, eased)};
}

constexpr double TravelSpeed = 40; // degrees a second between presets
constexpr double CruiseSpeed = 20; // degrees a second
constexpr double CruiseWaits = 5;  // seconds after the last motion
constexpr int LensSteps = 5;       // to either side
constexpr std::chrono::seconds DistanceStays(15);

} // namespace

View PtzUnit::Bounded(View view)
{
    return {std::clamp(view.dPan, -MaxPan, MaxPan), std::clamp(view.dTilt, -MaxTilt, MaxTilt),
            std::clamp(view.dZoom, 1.0, MaxZoom)};
}

double PtzUnit::TravelTime(const View& from, const View& to, double dSpeed)
{
    // Pan and tilt run together, so the longer way decides, and a doubling of the zoom takes half
    // a second. With 30 degrees of pan at 40 a second and zoom 1 to 4 that is 0.75 against 1
    // second, so 1. The floor of 0.05 keeps the length of a round above zero, which Along divides
    // by.
    const double way = std::max(std::abs(to.dPan - from.dPan), std::abs(to.dTilt - from.dTilt));
    const double zoomTime = std::abs(std::log2(to.dZoom / from.dZoom)) * 0.5;
    return std::max({way / dSpeed, zoomTime, 0.05});
}

double PtzUnit::Length(const std::vector<Leg>& legs)
{
    double seconds = 0;
    for (const Leg& leg : legs)
        seconds += leg.dSeconds;
    return seconds;
}

// Round after round.
View PtzUnit::Along(const std::vector<Leg>& legs, View from, double time)
{
    // From the second round on, the way starts at the end of the last leg instead of the first
    // start. With legs of 3 and 2 seconds, time 12 becomes 2, two thirds into the first leg. The
    // legs must not be empty when a round is over; At sees to that.
    const double round = Length(legs);
    if (time >= round) {
        from = legs.back().to;
        time = std::fmod(time, round);
    }
    for (const Leg& leg : legs) {
        if (time < leg.dSeconds)
            return Between(from, leg.to, time / leg.dSeconds);
        time -= leg.dSeconds;
        from = leg.to;
    }
    // Reached only when rounding in the subtractions leaves a trace of time after the last leg.
    return from;
}

View PtzUnit::At(Clock::time_point now) const
{
    // By hand, pan and tilt grow evenly and zoom by a factor: speed 2 makes it 8 times as large in
    // 3 seconds. The result is bounded, not the motion, so at its limit the head stands still
    // while IsMoved stays true.
    const double time = Seconds(now - m_begin);
    if (IsMoved())
        return Bounded({m_start.dPan + m_speed.dPan * time, m_start.dTilt + m_speed.dTilt * time,
                        m_start.dZoom * std::pow(m_speed.dZoom, time)});
    // Seconds since the last leg ended, negative while a leg is still running. Without legs it
    // counts from the last Begin.
    const double rests = time - Length(m_legs);
    if (m_repeat || rests < 0)
        return Along(m_legs, m_start, time);
    const View end = m_legs.empty() ? m_start : m_legs.back().to;
    if (!m_switches[AutomaticCruise] || rests < CruiseWaits)
        return end;
    // The cruise is computed on top of the finished motion and changes no state, so RunsByItself
    // stays false during it.
    return Along(ToAndFro(end, CruiseSpeed), end, rests - CruiseWaits);
}

// A running recording of a pattern keeps the way up to here.
void PtzUnit::NoteWay()
{
    // Zero means that no pattern is being recorded.
    if (!m_recording)
        return;
    const Clock::time_point now = Clock::now();
    // The stretch is kept as a single leg to the present view, so it is played with the easing of
    // Between and not with its original course.
    m_patterns[m_recording].push_back({At(now), std::max(0.05, Seconds(now - m_recordedUntil))});
    m_recordedUntil = now;
}

// The present view becomes the start of what follows.
void PtzUnit::Begin()
{
    // The order matters: NoteWay and At still need the old start, speed and legs, which are
    // overwritten below.
    NoteWay();
    const Clock::time_point now = Clock::now();
    m_start = At(now);
    m_begin = now;
    // A neutral zoom speed is 1, as it is a factor. The iris and a running recording survive a new
    // motion; the focus does not.
    m_speed = {0, 0, 1};
    m_legs.clear();
    m_repeat = false;
    m_focus = 0;
    m_switches[Menu] = m_switches[Distance] = false;
}

void PtzUnit::Follow(std::vector<Leg> legs, bool bRepeat)
{
    // The legs come by value, so a stored pattern stays whole when it is played.
    Begin();
    m_legs = std::move(legs);
    m_repeat = bRepeat;
}

View PtzUnit::GetView()
{
    const std::lock_guard lock(m_mutex);
    return At(Clock::now());
}

void PtzUnit::SetView(const View& view)
{
    const std::lock_guard lock(m_mutex);
    Begin();
    // Replaces the start that Begin has just set, so the head jumps there without a way between.
    m_start = Bounded(view);
}

void PtzUnit::Move(double dPanPerSecond, double dTiltPerSecond, double dZoomPerSecond)
{
    const std::lock_guard lock(m_mutex);
    // Begin comes first because the division needs the present zoom: at zoom 4, 20 degrees a
    // second become 5. That speed then holds until the next command, even while the zoom changes.
    Begin();
    // A camera that is zoomed in turns more slowly, so that the picture moves as fast as before.
    m_speed = {dPanPerSecond / m_start.dZoom, dTiltPerSecond / m_start.dZoom, dZoomPerSecond};
}

void PtzUnit::Turn(double dPanPerSecond, double dTiltPerSecond)
{
    const std::lock_guard lock(m_mutex);
    // Saved first, as Begin sets it back to 1.
    const double zoom = m_speed.dZoom;
    Begin();
    m_speed = {dPanPerSecond / m_start.dZoom, dTiltPerSecond / m_start.dZoom, zoom};
}

void PtzUnit::Zoom(double dPerSecond)
{
    const std::lock_guard lock(m_mutex);
    const View speed = m_speed;
    // Returns before Begin, so a zoom speed that changes nothing does not break off a patrol or
    // hide the menu.
    if (speed.dZoom == dPerSecond)
        return;
    Begin();
    // Pan and tilt speeds were already divided by the zoom when they were set, so they are taken
    // over as they are.
    m_speed = {speed.dPan, speed.dTilt, dPerSecond};
}

void PtzUnit::Stop()
{
    const std::lock_guard lock(m_mutex);
    Begin();
}

bool PtzUnit::IsMovedByHand()
{
    const std::lock_guard lock(m_mutex);
    return IsMoved();
}

bool PtzUnit::IsMoved() const
{
    // Does not lock, so that At and others can ask it while the mutex is held.
    return m_speed.dPan != 0 || m_speed.dTilt != 0 || m_speed.dZoom != 1;
}

void PtzUnit::GoTo(const View& view, double dAfterSeconds)
{
    const std::lock_guard lock(m_mutex);
    const View from = At(Clock::now());
    const View to = Bounded(view);
    // The first leg waits at the present view. With no delay it lasts 0 seconds and Along passes
    // over it.
    Follow({{from, dAfterSeconds}, {to, TravelTime(from, to, TravelSpeed)}}, false);
}

void PtzUnit::Frame(double dCenterX, double dCenterY, double dWidth)
{
    View view = GetView();
    // At zoom 2 a centre of 0.75 lies 0.25 * 60 / 2 = 7.5 degrees to the right. Tilt is
    // subtracted, as the picture counts downwards, and a width of 0.5 doubles the zoom.
    view.dPan += (dCenterX - 0.5) * PictureWidthDegrees / view.dZoom;
    view.dTilt -= (dCenterY - 0.5) * PictureHeightDegrees / view.dZoom;
    view.dZoom /= dWidth;
    GoTo(view);
}

void PtzUnit::Scan(double dPanPerSecond)
{
    const std::lock_guard lock(m_mutex);
    Follow(ToAndFro(At(Clock::now()), dPanPerSecond), true);
}

std::vector<PtzUnit::Leg> PtzUnit::ToAndFro(const View& from, double dPanPerSecond)
{
    const View right{MaxPan, from.dTilt, from.dZoom};
    const View left{-MaxPan, from.dTilt, from.dZoom};
    // Both legs get the time of the full span: 120 degrees at 20 a second take 6 seconds. The
    // first one lasts as long even if it starts halfway.
    const double seconds = TravelTime(left, right, dPanPerSecond);
    return {{right, seconds}, {left, seconds}};
}

bool PtzUnit::RunsByItself()
{
    const std::lock_guard lock(m_mutex);
    return m_repeat;
}

void PtzUnit::SetPreset(int iPreset, const std::string& strName)
{
    const std::lock_guard lock(m_mutex);
    Preset& preset = m_presets[iPreset];
    preset.view = At(Clock::now());
    if (!strName.empty())
        preset.strName = strName;
    else if (preset.strName.empty())
        preset.strName = "Preset " + std::to_string(iPreset);
}

void PtzUnit::NamePreset(int iPreset, const std::string& strName)
{
    const std::lock_guard lock(m_mutex);
    // An existing preset is left alone by try_emplace, so it gets a new name and keeps its view.
    const auto [preset, isNew] = m_presets.try_emplace(iPreset);
    preset->second.strName = strName;
    if (isNew)
        preset->second.view = At(Clock::now());
}

bool PtzUnit::ClearPreset(int iPreset)
{
    const std::lock_guard lock(m_mutex);
    return m_presets.erase(iPreset) > 0;
}

bool PtzUnit::GoToPreset(int iPreset)
{
    // Works on a copy, as GoTo takes the mutex itself.
    const std::map<int, Preset> presets = Presets();
    const auto preset = presets.find(iPreset);
    if (preset == presets.end())
        return false;
    GoTo(preset->second.view);
    return true;
}

std::map<int, PtzUnit::Preset> PtzUnit::Presets()
{
    const std::lock_guard lock(m_mutex);
    return m_presets;
}

void PtzUnit::SetPatrol(int iPatrol, const std::vector<PatrolPoint>& points)
{
    const std::lock_guard lock(m_mutex);
    if (points.empty())
        m_patrols.erase(iPatrol);
    else
        m_patrols[iPatrol] = points;
}

std::vector<PtzUnit::PatrolPoint> PtzUnit::GetPatrol(int iPatrol)
{
    const std::lock_guard lock(m_mutex);
    const auto patrol = m_patrols.find(iPatrol);
    return patrol == m_patrols.end() ? std::vector<PatrolPoint>{} : patrol->second;
}

bool PtzUnit::RunPatrol(int iPatrol)
{
    const std::lock_guard lock(m_mutex);
    const auto patrol = m_patrols.find(iPatrol);
    if (patrol == m_patrols.end())
        return false;
    std::vector<Leg> legs;
    View from = At(Clock::now());
    for (const PatrolPoint& point : patrol->second) {
        const auto preset = m_presets.find(point.iPreset);
        // Points whose preset has been cleared are left out.
        if (preset == m_presets.end())
            continue;
        const View to = preset->second.view;
        const double speed = std::clamp(point.iSpeed, 1, 40);
        legs.push_back({to, TravelTime(from, to, speed)});
        // The stay is a leg to the same view, of at least a second. From pan 0 to 20 at speed 10
        // with a stay of 5, the two legs last 2 and 5 seconds.
        legs.push_back({to, static_cast<double>(std::max(point.iDwell, 1))});
        from = to;
    }
    // A patrol without one usable preset fails before Follow, so the running motion goes on.
    if (legs.empty())
        return false;
    Follow(std::move(legs), true);
    return true;
}

void PtzUnit::RecordPattern(int iPattern)
{
    const std::lock_guard lock(m_mutex);
    const Clock::time_point now = Clock::now();
    m_recording = iPattern;
    m_recordedUntil = now;
    // Playing starts with half a second to the view where the recording began.
    m_patterns[iPattern] = {{At(now), 0.5}};
}

bool PtzUnit::EndPatternRecording()
{
    const std::lock_guard lock(m_mutex);
    if (!m_recording)
        return false;
    // Must come before the number is cleared, or the last stretch would be lost.
    NoteWay();
    m_recording = 0;
    return true;
}

bool PtzUnit::IsRecordingPattern()
{
    const std::lock_guard lock(m_mutex);
    return m_recording != 0;
}

bool PtzUnit::PlayPattern(int iPattern)
{
    const std::lock_guard lock(m_mutex);
    const auto pattern = m_patterns.find(iPattern);
    // A pattern cannot be played while it is being recorded. Another one can, and its motion then
    // goes into the recording.
    if (pattern == m_patterns.end() || m_recording == iPattern)
        return false;
    Follow(pattern->second, true);
    return true;
}

bool PtzUnit::DeletePattern(int iPattern)
{
    const std::lock_guard lock(m_mutex);
    return m_patterns.erase(iPattern) > 0;
}

void PtzUnit::DeletePatterns()
{
    const std::lock_guard lock(m_mutex);
    m_patterns.clear();
}

void PtzUnit::Set(Switch which, bool bOn)
{
    const std::lock_guard lock(m_mutex);
    if (which == Menu || which == Distance)
        m_switches[Menu] = m_switches[Distance] = false; // one would hide the other
    m_switches.at(which) = bOn;
    if (which == Distance)
        m_measured = Clock::now();
}

bool PtzUnit::IsOn(Switch which)
{
    const std::lock_guard lock(m_mutex);
    // The distance goes out by time alone; its switch stays set until a motion or Set clears it.
    return m_switches.at(which) && (which != Distance || Clock::now() - m_measured < DistanceStays);
}

void PtzUnit::ChangeIris(int iSteps)
{
    const std::lock_guard lock(m_mutex);
    m_iris = std::clamp(m_iris + iSteps, -LensSteps, LensSteps);
}

int PtzUnit::Iris()
{
    const std::lock_guard lock(m_mutex);
    return m_iris;
}

void PtzUnit::ChangeFocus(int iSteps)
{
    const std::lock_guard lock(m_mutex);
    m_focus = std::clamp(m_focus + iSteps, -LensSteps, LensSteps);
}

int PtzUnit::Focus()
{
    const std::lock_guard lock(m_mutex);
    return m_focus;
}

void PtzUnit::FocusItself()
{
    const std::lock_guard lock(m_mutex);
    m_focus = 0;
}

void PtzUnit::ResetLens()
{
    const std::lock_guard lock(m_mutex);
    // Ends the motion and resets the focus; then only the zoom of the new start is changed, so pan
    // and tilt stay.
    Begin();
    m_start.dZoom = 1;
    m_iris = 0;
}

} // namespace host

/*
 * Turns PTZ commands into calls to the camera's control or into signals for the window that moves
 * a view. Two slots, one for the direction and one for the lens, remember each held motion with
 * its route and session, so that its stop goes the way its start went. A device motion, scan,
 * preset, patrol or pattern first ends what would collide with it. What runs by itself is asked of
 * the control, except for a view's scan, which m_bViewScanning holds.
 */
#include "playwindow/ui/PTZ/Private/PTZSteering.h"

#include "playwindow/ui/PTZ/PTZCommands.h"
#include "playwindow/ui/PTZ/PTZControl.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"

#include <utility>

namespace KestroPlayWindow {

namespace {

enum { Start = 0, Stop = 1 };

} // namespace

// --- held motions ---

// A new direction takes the former one over; zoom, focus and iris each wait for a stop of their own.
CPTZSteering::Motion& CPTZSteering::MakeRoomFor(int iCommand, Motion::Route enRoute)
{
    // An empty slot has route None, for which End sends nothing. Left followed by right on one
    // route gets no stop in between; zoom followed by focus stops the zoom first.
    Motion& held = IsDirection(iCommand) ? m_direction : m_lens;
    if (held.enRoute != enRoute || (!IsDirection(iCommand) && held.iCommand != iCommand))
        End(held, held.iCommand);
    return held;
}

void CPTZSteering::BeginMotion(int iCommand, const std::string& strSession)
{
    if (m_control.IsFishEyeMode()) {
        MakeRoomFor(iCommand, Motion::FishEye) = {Motion::FishEye, iCommand, {}};
        emit SignalFishEyeStart(iCommand, m_iSpeed);
    } else if (m_bSkyglass) {
        MakeRoomFor(iCommand, Motion::Skyglass) = {Motion::Skyglass, iCommand, {}};
        emit SignalSkyglassStart(iCommand, m_iSpeed);
    } else {
        BeginDeviceMotion(iCommand, m_iSpeed, strSession);
    }
}

bool CPTZSteering::BeginDeviceMotion(int iCommand, int iSpeed, const std::string& strSession)
{
    if (!m_control.IsAllowed())
        return false;
    Motion& held = MakeRoomFor(iCommand, Motion::Device);
    // A direction or zoom ends the device's scan by moving the camera; focus and iris do not, so
    // StandStill sends the scan its own stop.
    if (IsDirection(iCommand) || iCommand == PTZ_ZOOM_IN || iCommand == PTZ_ZOOM_OUT)
        StopActions(AllActions);
    else
        StandStill(strSession);
    // Noted before the command is sent and kept even if Control returns false, so a later
    // EndMotion still sends the stop.
    held = {Motion::Device, iCommand, strSession};
    return m_control.Control(iCommand, Start, iSpeed < 1 ? m_iSpeed : iSpeed, strSession);
}

bool CPTZSteering::End(Motion& held, int iCommand)
{
    // Empties the slot before the stop goes out, so a second End finds None, sends nothing and
    // returns true. The stop uses the session of the start, not that of whoever ends it.
    const Motion motion = std::exchange(held, {});
    switch (motion.enRoute) {
    case Motion::None:
        break;
    case Motion::FishEye:
        emit SignalFishEyeStop();
        break;
    case Motion::Skyglass:
        emit SignalSkyglassStop();
        break;
    case Motion::Device:
        return m_control.Control(iCommand, Stop, m_iSpeed, motion.strSession);
    }
    return true;
}

bool CPTZSteering::EndMotion(int iCommand)
{
    if (IsDirection(iCommand))
        return End(m_direction, iCommand);
    // A lens command that is not held counts as done: with zoom in held, an end for focus returns
    // true and the zoom goes on.
    return !IsHeld(iCommand) || End(m_lens, iCommand);
}

void CPTZSteering::EndMotions()
{
    End(m_direction, m_direction.iCommand);
    End(m_lens, m_lens.iCommand);
}

bool CPTZSteering::IsHeld(int iCommand) const
{
    return IsMotion(iCommand) && (m_direction.iCommand == iCommand || m_lens.iCommand == iCommand);
}

// --- auto scan, light and wiper ---

bool CPTZSteering::IsOfView() const
{
    return m_bSkyglass || m_control.IsFishEyeMode();
}

bool CPTZSteering::IsScanning() const
{
    return IsOfView() ? m_bViewScanning : m_control.IsAutoScanRunning();
}

void CPTZSteering::StopActions(int iActions)
{
    if ((iActions & AutoScanAction) && m_bSkyglass && m_bViewScanning)
        ScanView(false); // no command to the device would end a view's scan
    if ((iActions & PatternAction) && m_control.IsPatternRunning())
        StopPattern();
    // In fisheye mode the patrol bit is enough, so SignalPatrolStopped may come when no patrol
    // runs.
    if ((iActions & PatrolAction) && (m_control.IsFishEyeMode() || m_control.IsPatrolRunning()))
        StopPatrol();
}

void CPTZSteering::StandStill(const std::string& strSession)
{
    if (IsScanning())
        ToggleAutoScan(strSession);
    StopActions(PatternAction | PatrolAction);
}

// The window that shows the view then says what it does.
void CPTZSteering::ScanView(bool bScan)
{
    m_bViewScanning = bScan;
    emit SignalSkyglassAutoScan(bScan ? m_iSpeed : 0);
    emit SignalStateChanged(CPTZWndCameraMap::AutoScanChanged);
}

bool CPTZSteering::ToggleAutoScan(const std::string& strSession)
{
    m_bScanAsDirection = false;
    if (IsScanning() && !m_bSkyglass)
        return m_control.Control(PTZ_AUTO_SCAN, Stop, m_iSpeed, strSession);
    // With the direction's slot emptied here, the later release of its button sends no stop that
    // could cut the scan short.
    End(m_direction, m_direction.iCommand);
    if (m_bSkyglass) {
        ScanView(!m_bViewScanning);
        return true;
    }
    StopActions(PatternAction | PatrolAction);
    return m_control.Control(PTZ_AUTO_SCAN, Start, m_iSpeed, strSession);
}

bool CPTZSteering::ToggleAutoScanAsDirection(const std::string& strSession)
{
    const bool bDone = ToggleAutoScan(strSession);
    // Set after the toggle, which clears it, and only if a scan runs now; a click that ends the
    // scan leaves it false.
    m_bScanAsDirection = bDone && IsScanning();
    return bDone;
}

// Any call uses up the mark, whatever it then ends. After a scan click, pressing and releasing
// left sends only left's stop; with no direction held, the scan gets the stop instead.
bool CPTZSteering::EndDirection(int iCommand, const std::string& strSession)
{
    // A direction that is held has taken the scan's place, though the camera may not have said so yet.
    if (!std::exchange(m_bScanAsDirection, false) || m_direction.enRoute != Motion::None || !IsScanning())
        return EndMotion(iCommand);
    if (!m_bSkyglass)
        return m_control.Control(PTZ_AUTO_SCAN, Stop, m_iSpeed, strSession);
    ScanView(false);
    return true;
}

bool CPTZSteering::ToggleLight(const std::string& strSession)
{
    const bool bOn = m_control.IsLightOn();
    if (!m_control.Control(PTZ_LIGHT, bOn ? Stop : Start, m_iSpeed, strSession))
        return false;
    // Reached only once the command has succeeded, so a failed one changes neither the state nor
    // the display.
    m_control.SetLightState(!bOn);
    emit SignalStateChanged(CPTZWndCameraMap::LightChanged);
    return true;
}

bool CPTZSteering::ToggleWiper(const std::string& strSession)
{
    const bool bOn = m_control.IsWiperOn();
    if (!m_control.Control(PTZ_WIPER, bOn ? Stop : Start, m_iSpeed, strSession))
        return false;
    m_control.SetWiperState(!bOn);
    emit SignalStateChanged(CPTZWndCameraMap::WiperChanged);
    return true;
}

// --- presets, patrols and patterns ---

bool CPTZSteering::GoToPreset(int iPreset)
{
    EndMotions(); // their stop would end this, too
    StopActions(AllActions);
    return m_control.Preset(PTZ_GO_TO_PRESET, unsigned(iPreset));
}

bool CPTZSteering::RunPatrol(int iPatrol)
{
    EndMotions();
    StopActions(AutoScanAction | PatternAction);
    return m_control.Cruise(PTZ_RUN_PATROL, std::uint8_t(iPatrol), 0, 0);
}

void CPTZSteering::StopPatrol()
{
    if (!m_control.IsFishEyeMode())
        m_control.Cruise(PTZ_STOP_PATROL, std::uint8_t(m_control.GetCurrentPatrol()), 0, 0);
    emit SignalPatrolStopped();
}

bool CPTZSteering::PlayPattern(int iPattern)
{
    EndMotions();
    StopActions(AutoScanAction | PatrolAction);
    return m_control.TrackEx(PTZ_PLAY_PATTERN, iPattern);
}

bool CPTZSteering::PlayRecordedPattern(int iShownAs)
{
    EndMotions();
    StopActions(AutoScanAction | PatrolAction);
    return m_control.Track(PTZ_PLAY_PATTERN, iShownAs);
}

void CPTZSteering::StopPattern()
{
    m_control.Track(PTZ_STOP_PATTERN);
}

bool CPTZSteering::RecordPattern(int iPattern, const std::string& strSession)
{
    // Closes a former recording under its own number, then stops scan, pattern and patrol so that
    // they do not run into the new one.
    StopRecording();
    StandStill(strSession);
    if (!m_control.TrackEx(PTZ_RECORD_PATTERN, iPattern))
        return false;
    m_control.GetHead()->pRecordedBy = &m_control;
    return true;
}

void CPTZSteering::StopRecording()
{
    if (m_control.IsPatternRecording())
        m_control.TrackEx(PTZ_STOP_RECORDING, m_control.GetCurrentPattern());
}

bool CPTZSteering::DeletePattern(int iPattern)
{
    if (!m_control.TrackEx(PTZ_DELETE_PATTERN, iPattern))
        return false;
    if (iPattern == m_control.GetCurrentPattern())
        StopActions(PatternAction); // the camera would play on
    return true;
}

bool CPTZSteering::DeleteAllPatterns()
{
    if (!m_control.TrackEx(PTZ_DELETE_ALL_PATTERNS, 1))
        return false;
    // Unlike in DeletePattern no number is compared, since whichever pattern plays has been
    // deleted.
    StopActions(PatternAction);
    return true;
}

} // namespace KestroPlayWindow

#include "playwindow/ui/PTZ/Private/PTZSteering.h"

#include "playwindow/ui/PTZ/PTZCommands.h"
#include "playwindow/ui/PTZ/PTZControl.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"

#include <utility>

namespace KestroPlayWindow {

namespace {

enum { Start = 0, Stop = 1 };

} // namespace

std::string CPTZSteering::CameraGuid() const
{
    return m_control.GetCamera() ? m_control.GetCamera()->GetGuid() : std::string();
}

// --- held motions ---

// A new direction takes the former one over; zoom, focus and iris each wait for a stop of their own.
CPTZSteering::Motion& CPTZSteering::MakeRoomFor(int iCommand, Motion::Route enRoute)
{
    Motion& held = IsDirection(iCommand) ? m_direction : m_lens;
    if (held.enRoute != enRoute || (!IsDirection(iCommand) && held.iCommand != iCommand))
        End(held, held.iCommand);
    return held;
}

void CPTZSteering::BeginMotion(int iCommand, const std::string& strSession)
{
    if (m_control.IsFishEyeMode()) {
        MakeRoomFor(iCommand, Motion::FishEye) = {Motion::FishEye, iCommand, {}, false};
        emit SignalFishEyeStart(iCommand, m_iSpeed);
    } else if (m_bSkyglass) {
        MakeRoomFor(iCommand, Motion::Skyglass) = {Motion::Skyglass, iCommand, {}, false};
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
    if (IsDirection(iCommand) || iCommand == PTZ_ZOOM_IN || iCommand == PTZ_ZOOM_OUT)
        StopActions(AllActions);
    else
        StandStill(strSession);
    const bool bStarted = m_control.Control(iCommand, Start, iSpeed < 1 ? m_iSpeed : iSpeed, strSession);
    held = {Motion::Device, iCommand, strSession, !bStarted};
    return bStarted;
}

bool CPTZSteering::End(Motion& held, int iCommand)
{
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
        if (!motion.bRefused)
            return m_control.Control(iCommand, Stop, m_iSpeed, motion.strSession);
        // Perhaps only the answer was lost; the user knows of the failure already.
        m_control.ControlDirect(unsigned(iCommand), true, m_iSpeed, motion.strSession);
        break;
    }
    return true;
}

bool CPTZSteering::EndMotion(int iCommand)
{
    if (IsDirection(iCommand))
        return End(m_direction, iCommand);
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

void CPTZSteering::StopActions(int iActions)
{
    if ((iActions & AutoScanAction) && m_control.IsAutoScanRunning()) {
        if (m_bSkyglass)
            emit SignalSkyglassAutoScan(0); // no command to the device would end a view's scan
        SetAutoScanRunning(false);
    }
    if ((iActions & PatternAction) && m_control.IsPatternRunning())
        StopPattern();
    if ((iActions & PatrolAction) && (m_control.IsFishEyeMode() || m_control.IsPatrolRunning())) {
        if (!m_control.IsFishEyeMode())
            StopPatrol();
        emit SignalPatrolInterrupted();
    }
}

void CPTZSteering::StandStill(const std::string& strSession)
{
    if (m_control.IsAutoScanRunning())
        ToggleAutoScan(strSession);
    StopActions(PatternAction | PatrolAction);
}

void CPTZSteering::SetAutoScanRunning(bool bRunning)
{
    m_setScansAsDirection.erase(CameraGuid());
    m_control.SetAutoScanState(bRunning, m_iSpeed);
    emit SignalStateChanged(CPTZWndCameraMap::AutoScanChanged);
}

bool CPTZSteering::ToggleAutoScan(const std::string& strSession)
{
    const bool bStart = !m_control.IsAutoScanRunning();
    if (m_bSkyglass) {
        End(m_direction, m_direction.iCommand);
        emit SignalSkyglassAutoScan(bStart ? m_iSpeed : 0);
    } else {
        if (bStart)
            StopActions(PatternAction | PatrolAction);
        if (!m_control.Control(PTZ_AUTO_SCAN, bStart ? Start : Stop, m_iSpeed, strSession)) {
            End(m_direction, m_direction.iCommand);
            return false;
        }
        m_direction = {}; // the scan has taken its place: a late stop would halt that
    }
    SetAutoScanRunning(bStart);
    return true;
}

bool CPTZSteering::ToggleAutoScanAsDirection(const std::string& strSession)
{
    if (!ToggleAutoScan(strSession))
        return false;
    if (m_control.IsAutoScanRunning())
        m_setScansAsDirection.insert(CameraGuid());
    return true;
}

bool CPTZSteering::EndDirection(int iCommand, const std::string& strSession)
{
    if (!m_setScansAsDirection.contains(CameraGuid()) || !m_control.IsAutoScanRunning())
        return EndMotion(iCommand);
    if (m_bSkyglass)
        emit SignalSkyglassAutoScan(0);
    else if (!m_control.Control(iCommand, Stop, m_iSpeed, strSession))
        return false;
    SetAutoScanRunning(false);
    return true;
}

bool CPTZSteering::ToggleLight(const std::string& strSession)
{
    const bool bOn = m_control.IsLightOn();
    if (!m_control.Control(PTZ_LIGHT, bOn ? Stop : Start, m_iSpeed, strSession))
        return false;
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
    StopActions(AllActions);
    return m_control.Preset(PTZ_GO_TO_PRESET, unsigned(iPreset));
}

bool CPTZSteering::RunPatrol(int iPatrol)
{
    StopActions(AutoScanAction | PatternAction);
    if (!m_control.Cruise(PTZ_RUN_PATROL, std::uint8_t(iPatrol), 0, 0))
        return false;
    m_control.SetPatrolRunState(true, iPatrol);
    emit SignalStateChanged(CPTZWndCameraMap::TracksChanged);
    return true;
}

void CPTZSteering::StopPatrol()
{
    const int iPatrol = m_control.GetCurrentPatrol();
    if (!m_control.Cruise(PTZ_STOP_PATROL, std::uint8_t(iPatrol), 0, 0))
        return;
    m_control.SetPatrolRunState(false, iPatrol);
    emit SignalStateChanged(CPTZWndCameraMap::TracksChanged);
}

bool CPTZSteering::PlayPattern(int iPattern)
{
    StopActions(AutoScanAction | PatrolAction);
    return m_control.TrackEx(PTZ_PLAY_PATTERN, iPattern) && SetPatternRunning(true, iPattern);
}

bool CPTZSteering::PlayRecordedPattern(int iShownAs)
{
    StopActions(AutoScanAction | PatrolAction);
    return m_control.Track(PTZ_PLAY_PATTERN) && SetPatternRunning(true, iShownAs);
}

void CPTZSteering::StopPattern()
{
    if (m_control.Track(PTZ_STOP_PATTERN))
        SetPatternRunning(false, m_control.GetCurrentPattern());
}

bool CPTZSteering::SetPatternRunning(bool bRunning, int iPattern)
{
    m_control.SetPatternRunState(bRunning, iPattern);
    emit SignalStateChanged(CPTZWndCameraMap::TracksChanged);
    return true;
}

bool CPTZSteering::RecordPattern(int iPattern, const std::string& strSession)
{
    if (!StopRecording())
        return false;
    StandStill(strSession);
    if (!m_control.TrackEx(PTZ_RECORD_PATTERN, iPattern))
        return false;
    m_control.SetPatternRecordState(true, iPattern);
    emit SignalStateChanged(CPTZWndCameraMap::TracksChanged);
    return true;
}

bool CPTZSteering::StopRecording()
{
    if (!m_control.IsPatternRecording())
        return true;
    const int iPattern = m_control.GetCurrentPattern();
    if (!m_control.TrackEx(PTZ_STOP_RECORDING, iPattern))
        return false;
    m_control.SetPatternRecordState(false, iPattern);
    emit SignalStateChanged(CPTZWndCameraMap::TracksChanged);
    return true;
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
    StopActions(PatternAction);
    return true;
}

} // namespace KestroPlayWindow

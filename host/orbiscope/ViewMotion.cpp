/*
 * Moves the position of one view, by single steps or with time. Advance is called with the seconds
 * that have passed and follows a cruise if there is one, otherwise a scan. Positions pass through
 * Bounded, so the limits of the mounting hold throughout.
 */
#include "orbiscope/ViewMotion.h"

#include "orbiscope/Projection.h"

#include <algorithm>
#include <cmath>

namespace orbiscope {

namespace {

// For each level of speed.
constexpr float StepDegrees = 0.2F;
constexpr float StepZoom = 0.005F;
constexpr float ScanRate = 3;

constexpr float SlowestCruise = 10; // degrees a second
constexpr float ZoomAsDegrees = 15; // a cruise takes as long for one factor of zoom

} // namespace

ViewMotion::ViewMotion(MountType::Type mount, const WndCtrlParam& position)
    : m_mount(mount), m_position(Bounded(position, mount))
{
}

// Assigning a fresh object also clears the scan rate, the cruise points, their index and the time
// stayed.
void ViewMotion::SetPosition(const WndCtrlParam& position)
{
    *this = ViewMotion(m_mount, position);
}

void ViewMotion::Step(PTZCtrlCmd::Cmd command, int iSpeed)
{
    const auto way = [command](PTZCtrlCmd::Cmd more, PTZCtrlCmd::Cmd less) {
        return float((command == more) - (command == less));
    };
    // Dividing by zoom keeps the shift in the picture alike: speed 5 moves 1 degree at zoom 1, but
    // 0.5 at zoom 2.
    const float degrees = StepDegrees * float(iSpeed) / m_position.fZoom;
    const float nearer = way(PTZCtrlCmd::ZoomIn, PTZCtrlCmd::ZoomOut) * StepZoom * float(iSpeed);
    SetPosition({m_position.fPan + way(PTZCtrlCmd::Right, PTZCtrlCmd::Left) * degrees,
                 m_position.fTilt + way(PTZCtrlCmd::Down, PTZCtrlCmd::Up) * degrees,
                 m_position.fZoom * (1 + nearer)});
}

void ViewMotion::Scan(int iSpeed)
{
    // Advance prefers a cruise, so one left in place would keep the scan from moving.
    EndCruise();
    m_fScanRate = ScanRate * float(iSpeed);
}

bool ViewMotion::Cruise(const std::vector<FisheyeCruiseInfo>& vecPoints)
{
    const auto end = std::ranges::find(vecPoints, 0.F, &FisheyeCruiseInfo::fZoom);
    if (end == vecPoints.begin())
        return false;
    // Setting the position it already has ends a scan and restarts the path at its first point.
    SetPosition(m_position);
    m_vecPoints.assign(vecPoints.begin(), end);
    return true;
}

void ViewMotion::Advance(float fSeconds)
{
    if (IsCruising()) {
        AdvanceCruise(fSeconds);
    } else if (IsScanning()) {
        const float pan = m_position.fPan + m_fScanRate * fSeconds;
        m_position = Bounded({pan, m_position.fTilt, m_position.fZoom}, m_mount);
        // At the end of a wall's range Bounded has cut the pan, and the scan turns back. Elsewhere
        // a difference just means that the angle wrapped.
        if (!PanGoesRound(m_mount) && m_position.fPan != pan)
            m_fScanRate = -m_fScanRate;
    }
}

void ViewMotion::AdvanceCruise(float fSeconds)
{
    const FisheyeCruiseInfo& point = m_vecPoints[m_uPoint];
    const WndCtrlParam goal = Bounded({point.fPan, point.fTilt, point.fZoom}, m_mount);
    // From 170 to -170 this gives 20, not -340.
    const float pan = std::remainder(goal.fPan - m_position.fPan, 360.F); // the shorter way round
    const float tilt = goal.fTilt - m_position.fTilt;
    const float zoom = goal.fZoom - m_position.fZoom;
    // One combined distance makes pan, tilt and zoom arrive together.
    const float way = std::hypot(pan, tilt, zoom * ZoomAsDegrees);
    const float reach = std::max(float(point.bySpeed), SlowestCruise) * fSeconds;
    if (way > reach) {
        const float share = reach / way;
        m_position = Bounded(
            {m_position.fPan + pan * share, m_position.fTilt + tilt * share, m_position.fZoom + zoom * share},
            m_mount);
        return;
    }
    m_position = goal;
    m_fStayed += fSeconds;
    if (m_fStayed >= point.byDwell) {
        m_fStayed = 0;
        m_uPoint = (m_uPoint + 1) % m_vecPoints.size();
    }
}

} // namespace orbiscope

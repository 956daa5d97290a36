#pragma once
// Where one view looks, and how it moves on by itself. Whatever places it by hand ends that.

#include "orbiscope/Records.h"

namespace orbiscope {

class ViewMotion
{
public:
    ViewMotion() = default;
    ViewMotion(MountType::Type mount, const WndCtrlParam& position);

    const WndCtrlParam& Position() const { return m_position; }
    void SetPosition(const WndCtrlParam& position);
    void Step(PTZCtrlCmd::Cmd command, int iSpeed);

    void Scan(int iSpeed); // 0 ends it
    bool IsScanning() const { return m_fScanRate != 0; }

    // Points without a zoom are empty: the path ends at the first. False when that leaves none.
    bool Cruise(const std::vector<FisheyeCruiseInfo>& vecPoints);
    void EndCruise() { m_vecPoints.clear(); }
    bool IsCruising() const { return !m_vecPoints.empty(); }

    void Advance(float fSeconds);

private:
    void AdvanceCruise(float fSeconds);

    MountType::Type m_mount = MountType::Wall;
    WndCtrlParam m_position{0, 0, 1};
    float m_fScanRate = 0; // degrees a second
    std::vector<FisheyeCruiseInfo> m_vecPoints;
    std::size_t m_uPoint = 0; // the one it goes to or stays at
    float m_fStayed = 0;
};

} // namespace orbiscope

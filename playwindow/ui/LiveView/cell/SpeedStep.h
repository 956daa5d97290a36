#pragma once
// How far a view that the client itself moves goes in one step, by the PTZ panel's speed.

namespace KestroPlayWindow {

enum SpeedStepKind { CoarseStep = 0, ZoomStep = 1, DirectionStep = 2 };

// 0 for a speed outside 1 to 7 and for an unknown kind.
constexpr double SpeedStep(int iKind, int iSpeed)
{
    if (iSpeed < 1 || iSpeed > 7)
        return 0;
    switch (iKind) {
    case CoarseStep:
        return iSpeed * 0.001 + 0.004;
    case ZoomStep:
        return iSpeed * 0.005 + 0.0025;
    case DirectionStep:
        return iSpeed * 0.00065;
    default:
        return 0;
    }
}

} // namespace KestroPlayWindow

#pragma once
// What keys, mouse and fingers do to the panoramic view of a Skyglass camera, live or recorded.

#include <Avlume/Skyglass.h>

#include <array>
#include <optional>

class QEvent;
class QPoint;
class QSize;

namespace KestroPlayWindow::SkyglassMotion {

using Move = std::array<float, 4>; // in the order of Avlume::SkyglassValue

// Points into the move, which must outlive it.
inline SkyglassTransformParam TransformOf(const Move& move)
{
    return {move.data()};
}

enum StepKind { WideStep = 0, ZoomStep = 1, DirectionStep = 2 };

double Step(int iKind, int iSpeed); // 0 for a speed outside 1 to 7

// One step of a device's PTZ command; what neither turns nor zooms gives no movement. The sign of
// a speed does not count.
Move OfCommand(int iCommand, int iSpeed);
Move OfAutoScan(int iSpeed);
Move OfDrag(const QPoint& ptWay, const QSize& picture);
Move OfWheel(int iDelta);

bool IsTouch(const QEvent& event);
std::optional<Move> OfPinch(const QEvent& event); // only while two fingers move

// The block of the command Avlume::SKYGLASS_SWITCH_VIEW.
Avlume::SkyglassSwitchParam SwitchBlock(bool bEnable);

} // namespace KestroPlayWindow::SkyglassMotion

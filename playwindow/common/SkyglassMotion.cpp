/*
 * Turns PTZ commands, drags, the wheel and pinches into a Move of four numbers: sideways, up or
 * down, a third that stays 0 here, and zoom. Nothing is kept between calls, so applying a Move is
 * left to the caller. Input that means no movement gives zeros, except in OfPinch, which returns
 * no value when the event is not a pinch.
 */
#include "playwindow/common/SkyglassMotion.h"

#include <QtCore/QLineF>
#include <QtGui/QTouchEvent>

#include <algorithm>
#include <cstdlib>
#include <iterator>

namespace KestroPlayWindow::SkyglassMotion {

namespace {

constexpr int TOP_SPEED = 7;
constexpr double HALF_TURN = 3.1415926;
constexpr double PINCH_PIXELS = 1200; // for a zoom of 1
constexpr float WHEEL_NOTCH = 120;
constexpr double NOTCH_ZOOM = 0.3;

// Right, down and nearer are positive.
struct Direction
{
    int iCommand;
    int iRight;
    int iDown;
    int iNearer = 0;
};
// Commands 11 and 12 only zoom and the rest only turn. A diagonal takes the full step on both
// axes, so it goes further than a straight one.
constexpr Direction DIRECTIONS[] = {
    {11, 0, 0, 1}, {12, 0, 0, -1}, {21, 0, -1}, {22, 0, 1},  {23, -1, 0},
    {24, 1, 0},    {25, -1, -1},   {26, 1, -1}, {27, -1, 1}, {28, 1, 1},
};

float UnsignedStep(StepKind enKind, int iSpeed)
{
    // The lower bound comes before abs, which would overflow for the smallest int. Speed -3 counts
    // as 3; anything below -7 becomes 8, for which Step gives 0.
    return float(Step(enKind, std::abs(std::max(iSpeed, -TOP_SPEED - 1))));
}

} // namespace

double Step(int iKind, int iSpeed)
{
    if (iSpeed < 1 || iSpeed > TOP_SPEED)
        return 0;
    // At speed 7 the steps are 0.011 for WideStep, 0.0375 for ZoomStep and 0.00455 for
    // DirectionStep.
    switch (iKind) {
    case WideStep:
        return iSpeed * 0.001 + 0.004;
    case ZoomStep:
        return iSpeed * 0.005 + 0.0025;
    case DirectionStep:
        return iSpeed * 0.00065;
    default:
        return 0;
    }
}

Move OfCommand(int iCommand, int iSpeed)
{
    const auto* pDirection = std::ranges::find(DIRECTIONS, iCommand, &Direction::iCommand);
    if (pDirection == std::end(DIRECTIONS))
        return {};
    const float fTurn = UnsignedStep(DirectionStep, iSpeed);
    // Command 25 at speed 4 gives -0.0026 on both axes and no zoom; command 11 at speed 1 gives
    // only a zoom of 0.0075.
    return {float(pDirection->iRight) * fTurn, float(pDirection->iDown) * fTurn, 0,
            float(pDirection->iNearer) * UnsignedStep(ZoomStep, iSpeed)};
}

Move OfAutoScan(int iSpeed)
{
    return {UnsignedStep(DirectionStep, iSpeed), 0, 0, 0};
}

Move OfDrag(const QPoint& ptWay, const QSize& picture)
{
    // Also guards the divisions below against a width or height of 0.
    if (picture.isEmpty())
        return {};
    // Relative to the picture, so the same share of it gives the same turn at any size: 100 of 800
    // pixels sideways, or 150 of 600 down, gives about 3.14.
    return {float(float(ptWay.x()) / float(picture.width()) * HALF_TURN * 8),
            float(float(ptWay.y()) / float(picture.height()) * HALF_TURN * 4), 0, 0};
}

Move OfWheel(int iDelta)
{
    // Divided as float, so that wheels which report less than a full notch still zoom: 120 gives
    // 0.3, -60 gives -0.15.
    return {0, 0, 0, float(float(iDelta) / WHEEL_NOTCH * NOTCH_ZOOM)};
}

bool IsTouch(const QEvent& event)
{
    return event.type() == QEvent::TouchBegin || event.type() == QEvent::TouchUpdate ||
           event.type() == QEvent::TouchEnd;
}

std::optional<Move> OfPinch(const QEvent& event)
{
    if (event.type() != QEvent::TouchUpdate)
        return {};
    const QList<QTouchEvent::TouchPoint>& fingers = static_cast<const QTouchEvent&>(event).touchPoints();
    if (fingers.size() != 2)
        return {};
    // Measured from where the fingers first touched, not from the last event. The result is the
    // zoom of the whole gesture so far, and adding up successive results would count the earlier
    // part again. From 200 to 500 pixels apart gives 300 / 1200 = 0.25; fingers that close give a
    // negative zoom.
    const int iSpread = int(QLineF(fingers[0].pos(), fingers[1].pos()).length() -
                            QLineF(fingers[0].startPos(), fingers[1].startPos()).length());
    return Move{0, 0, 0, float(iSpread / PINCH_PIXELS)};
}

Avlume::SkyglassSwitchParam SwitchBlock(bool bEnable)
{
    return {bEnable, {}, {0, 1, 0, 1}};
}

} // namespace KestroPlayWindow::SkyglassMotion

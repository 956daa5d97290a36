#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"

#include <QtGui/QCursor>
#include <QtGui/QPixmap>

namespace {

constexpr int POSITION_SCALE = 255;
constexpr int REGION_SCALE = 1000;
constexpr int SMALLEST_FRAME = 10; // pixels, of one to measure

struct Direction
{
    CPTZControlWnd::PtzControlType enCommand;
    const char* szCursor;
};
constexpr Direction DIRECTIONS[3][3] = {
    {{CPTZControlWnd::PtzUpLeft, "PtzUpLeftCursor.png"},
     {CPTZControlWnd::PtzUp, "PtzUpCursor.png"},
     {CPTZControlWnd::PtzUpRight, "PtzUpRightCursor.png"}},
    {{CPTZControlWnd::PtzLeft, "PtzLeftCursor.png"},
     {CPTZControlWnd::PtzAutoScan, "PtzAutoCursor.png"},
     {CPTZControlWnd::PtzRight, "PtzRightCursor.png"}},
    {{CPTZControlWnd::PtzDownLeft, "PtzDownLeftCursor.png"},
     {CPTZControlWnd::PtzDown, "PtzDownCursor.png"},
     {CPTZControlWnd::PtzDownRight, "PtzDownRightCursor.png"}},
};

QCursor ImageCursor(const char* szName, const QPoint& ptHot = QPoint(-1, -1))
{
    return QCursor(QPixmap(QString(":/Kestro/PTZ/Images/Public/Component/PTZ/") + szName), ptHot.x(),
                   ptHot.y());
}

// 0 to 2: the third that holds the position; the lines between belong to the middle.
int ThirdOf(int iPosition, int iStart, int iLength)
{
    const int iThird = iLength / 3;
    if (iPosition < iStart + iThird)
        return 0;
    return iPosition > iStart + 2 * iThird ? 2 : 1;
}

Avlume::Sharp Shape(Avlume::Sharp::Type enType, unsigned uColor, const QPoint& a, const QPoint& b)
{
    Avlume::Sharp shape;
    shape.iType = enType;
    shape.uColor = uColor;
    shape.vecPoints = {{a.x(), a.y()}, {b.x(), b.y()}};
    return shape;
}

} // namespace

QPoint COnScreenPtzController::Clamped(const QPoint& pos) const
{
    return {qBound(m_rcVideo.left(), pos.x(), qMax(m_rcVideo.left(), m_rcVideo.right())),
            qBound(m_rcVideo.top(), pos.y(), qMax(m_rcVideo.top(), m_rcVideo.bottom()))};
}

CPTZControlWnd::PtzControlType COnScreenPtzController::DirectionAt(const QPoint& pos) const
{
    const int iColumn = ThirdOf(pos.x(), m_rcVideo.left(), m_rcVideo.width());
    const int iRow = ThirdOf(pos.y(), m_rcVideo.top(), m_rcVideo.height());
    return DIRECTIONS[iRow][iColumn].enCommand;
}

QCursor COnScreenPtzController::ModeCursor() const
{
    switch (m_draw.iMode) {
    case PtzDirections:
        for (const auto& row : DIRECTIONS) {
            for (const Direction& direction : row)
                if (direction.enCommand == m_enDirection)
                    return ImageCursor(direction.szCursor);
        }
        return QCursor();
    case DigitalZoom:
        return ImageCursor("EZoom.png", {11, 11});
    case Position3D:
    case PersonTracking:
        return ImageCursor("3DPosition.png", {14, 14});
    case RegionalExposure:
    case RegionalFocus:
        return ImageCursor("MouseCursor.png", {16, 16});
    case ManualTracking:
    case BallLinkage:
        return Qt::CrossCursor;
    default:
        return QCursor();
    }
}

void COnScreenPtzController::GetCursorAtPos(const QPoint& pos, QCursor& cursor)
{
    if (m_draw.iMode == PtzDirections)
        m_enDirection = DirectionAt(pos);
    cursor = ModeCursor();
}

void COnScreenPtzController::DrawBox(const QPoint& ptStart, const QPoint& ptEnd)
{
    emit SignalDrawDigitalZoom({Shape(Avlume::Sharp::RECTANGLE, FRAME_COLOR, ptStart, ptEnd)});
}

bool COnScreenPtzController::OnMousePress(const QPoint& pos, QCursor& cursor)
{
    const int iMode = m_draw.iMode;
    if (iMode == NoOperation)
        return false;
    SetDrag(false, {}, {});
    const QPoint pt = Clamped(pos);
    if (!m_rcActive.contains(pt) || (iMode == ManualThermometry && m_iThermometryShape == NoShape))
        return false;

    if (iMode == PtzDirections) {
        m_enDirection = DirectionAt(pt);
        m_bMoving = true;
        emit SignalOnScreenPtzCtrl(m_enDirection, false, false);
    } else if (KeepsMark()) {
        SetDrag(true, pos, pos);
        const QPoint radius(MARK_RADIUS, MARK_RADIUS);
        Avlume::Sharp mark = Shape(Avlume::Sharp::ELLIPSE, MARK_COLOR, pos - radius, pos + radius);
        mark.byFlag = 1;
        if (iMode == ManualThermometry)
            DrawOverRules(mark);
        else
            emit SignalDrawDigitalZoom({mark});
    } else {
        SetDrag(true, pt, pt);
    }
    cursor = ModeCursor();
    return true;
}

bool COnScreenPtzController::OnMouseMove(const QPoint& pos, QCursor& cursor, bool bLeftButton)
{
    const int iMode = m_draw.iMode;
    if (iMode == NoOperation || (m_bOverBars && !m_draw.bPressed && !m_bMoving))
        return false;
    const QPoint pt = Clamped(pos);

    if (iMode == PtzDirections) {
        const auto enDirection = DirectionAt(pt);
        const bool bCrossesMiddle = m_bMoving && enDirection == CPTZControlWnd::PtzAutoScan; // no click there
        if (!bCrossesMiddle && std::exchange(m_enDirection, enDirection) != enDirection && m_bMoving)
            emit SignalOnScreenPtzCtrl(enDirection, false, false);
    } else if (iMode == ManualThermometry) {
        MoveThermometryMark(pos);
    } else if (m_draw.bPressed && bLeftButton) {
        SetDrag(true, m_draw.ptStart, IsTrackingMode(iMode) ? pos : pt);
        DrawBox(m_draw.ptStart, m_draw.ptEnd);
    } else if (!m_draw.bPressed && IsTrackingMode(iMode)) {
        Unmark(); // what was clicked has been seen
    }
    cursor = ModeCursor();
    return true;
}

bool COnScreenPtzController::OnMouseRelease(const QPoint& pos)
{
    const int iMode = m_draw.iMode;
    if (iMode == PtzDirections) {
        if (!std::exchange(m_bMoving, false))
            return false;
        // Auto scan goes on until it is switched off.
        const auto enHeld = std::exchange(m_enDirection, DirectionAt(Clamped(pos)));
        if (m_enDirection != CPTZControlWnd::PtzAutoScan || enHeld != CPTZControlWnd::PtzAutoScan)
            StopMoving();
        return true;
    }
    // A press that was refused has no release.
    if (!m_draw.bPressed)
        return false;
    SetDrag(false, m_draw.ptStart, m_draw.ptEnd);
    if (m_rcVideo.isEmpty())
        return false;

    switch (iMode) {
    case ManualThermometry:
        return SendThermometryRule(pos);
    case DigitalZoom:
        SendZoom();
        break;
    case ManualTracking:
    case BallLinkage:
        SetDrag(false, m_draw.ptStart, pos);
        [[fallthrough]];
    case PersonTracking:
        SendTrack();
        break;
    default:
        SendBox();
    }
    emit SignalDrawDigitalZoom({});
    return true;
}

bool COnScreenPtzController::CancelPress()
{
    if (m_bMoving) {
        StopMoving(); // also a scan that the press has begun
        return true;
    }
    if (!m_draw.bPressed)
        return false;
    Unmark();
    if (m_draw.iMode == ManualThermometry)
        UpdateManualThermometrySharps();
    else
        emit SignalDrawDigitalZoom({});
    return true;
}

void COnScreenPtzController::SendBox()
{
    const int iScale = m_draw.iMode == Position3D ? POSITION_SCALE : REGION_SCALE;
    const QPoint a = m_draw.ptStart - m_rcVideo.topLeft();
    const QPoint b = m_draw.ptEnd - m_rcVideo.topLeft();
    const int iX1 = a.x() * iScale / m_rcVideo.width();
    const int iY1 = a.y() * iScale / m_rcVideo.height();
    const int iX2 = b.x() * iScale / m_rcVideo.width();
    const int iY2 = b.y() * iScale / m_rcVideo.height();
    if (m_draw.iMode == Position3D)
        emit Signal3DPosition(iX1, iY1, iX2, iY2);
    else if (m_draw.iMode == RegionalExposure)
        emit SignalRegionalExposurePosition(iX1, iY1, iX2, iY2);
    else if (m_draw.iMode == RegionalFocus)
        emit SignalRegionalFocusPosition(iX1, iY1, iX2, iY2);
}

void COnScreenPtzController::SendTrack()
{
    const QPoint a = m_draw.ptStart - m_rcVideo.topLeft();
    const QPoint b = m_draw.ptEnd - m_rcVideo.topLeft();
    const float fX1 = float(a.x()) / m_rcVideo.width();
    const float fY1 = float(a.y()) / m_rcVideo.height();
    const float fX2 = float(b.x()) / m_rcVideo.width();
    const float fY2 = float(b.y()) / m_rcVideo.height();
    if (m_draw.iMode == ManualTracking)
        emit SignalManualTrack(fX1, fY1, fX2, fY2);
    else if (m_draw.iMode == BallLinkage)
        emit SignalBallLinkage(fX1, fY1, fX2, fY2, 1);
    else
        emit signalManualPersonTrack(fX1, 1 - fY1, fX2, 1 - fY2); // measured from the bottom
}

void COnScreenPtzController::SendZoom()
{
    const QPoint a = m_draw.ptStart;
    const QPoint b = m_draw.ptEnd;
    if (a.x() >= b.x() || a.y() >= b.y())
        ResetZoom(); // drawn backwards: back to the whole picture
    else if (m_zoom.ZoomTo(QRect(a, QSize(b.x() - a.x(), b.y() - a.y())), m_rcVideo))
        UpdateDigitalZoomRegion();
}

void COnScreenPtzController::DrawOverRules(const Avlume::Sharp& shape)
{
    emit SignalDrawDigitalZoom(m_bUseShapeOverlay ? m_vecRuleShapes + QVector{shape}
                                                  : QVector<Avlume::Sharp>());
}

void COnScreenPtzController::MoveThermometryMark(const QPoint& pos)
{
    const bool bCarriesPoint = m_draw.bPressed && m_iThermometryShape == PointShape;
    SetDrag(m_draw.bPressed, bCarriesPoint ? pos : m_draw.ptStart, pos);
    if (m_draw.bPressed && !bCarriesPoint)
        DrawOverRules(Shape(Avlume::Sharp::RECTANGLE, ThermometryMarks::SHAPE_COLOR, m_draw.ptStart, pos));
}

bool COnScreenPtzController::SendThermometryRule(const QPoint& pos)
{
    constexpr int POINT_RULE = 2;
    constexpr int FRAME_RULE = 3;
    const QPoint a = m_draw.ptStart;
    if (m_iThermometryShape == NoShape || (m_iThermometryShape == FrameShape && a == m_draw.ptEnd))
        return false;

    if (m_iThermometryShape == PointShape) {
        emit SignalManualTherData(pos.x(), pos.y(), pos.x(), pos.y(), POINT_RULE);
    } else if (m_iThermometryShape == FrameShape) {
        const QRect rcFrame(a, pos);
        const bool bTooSmall = rcFrame.width() < SMALLEST_FRAME || rcFrame.height() < SMALLEST_FRAME;
        const QPoint b = bTooSmall ? a + QPoint(SMALLEST_FRAME, SMALLEST_FRAME) : pos;
        emit SignalManualTherData(a.x(), a.y(), b.x(), b.y(), FRAME_RULE);
    } else {
        emit SignalManualTherData(0, 0, 0, 0, 0);
    }
    if (!m_bUseShapeOverlay)
        UpdateManualThermometrySharps();
    return true;
}

void COnScreenPtzController::WheelZoomIn(const QPoint& pos)
{
    if (m_draw.iMode == DigitalZoom && m_rcVideo.contains(pos) && m_rcActive.contains(pos))
        m_zoom.StepIn(pos, m_rcVideo);
}

void COnScreenPtzController::WheelZoomOut(const QPoint& pos)
{
    if (m_draw.iMode == DigitalZoom && m_rcVideo.contains(pos) && m_rcActive.contains(pos))
        m_zoom.StepOut(pos, m_rcVideo);
}

void COnScreenPtzController::UpdateDigitalZoomRegion()
{
    if (m_draw.iMode == DigitalZoom)
        emit SignalEZoomCtrl(float(m_zoom.dLeft), float(m_zoom.dTop), float(m_zoom.dRight),
                             float(m_zoom.dBottom));
}

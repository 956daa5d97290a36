#pragma once
// Turns what the mouse does on a cell's picture into camera commands: PTZ directions, digital zoom, 3D
// positioning, tracking, regional exposure and focus, points to measure. Points are those of the widget that
// shows the picture.

#include "playwindow/common/ZoomRegion.h"
#include "playwindow/ui/LiveView/onscreen/ThermometryMarks.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"

#include <Avlume/Avlume.h>
#include <windows/windows.h>

#include <QtCore/QObject>
#include <QtCore/QPointer>
#include <QtCore/QVector>

#include <functional>
#include <mutex>
#include <utility>

class CLiveViewMenuMgr;
class QCursor;

class COnScreenPtzController : public QObject
{
    Q_OBJECT
public:
    enum OperationMode {
        NoOperation = 0,
        PtzDirections = 1,
        DigitalZoom = 2,
        Position3D = 3,
        ManualTracking = 4,
        BallLinkage = 5,
        ManualThermometry = 6,
        RegionalExposure = 7,
        RegionalFocus = 8,
        PersonTracking = 9
    };

    enum ThermometryShape { NoShape = -1, PointShape = 1, FrameShape = 2 };

    // Belongs to the cell, and clears its marks when the mouse leaves it. The menu may be null.
    COnScreenPtzController(QWidget* pCell, CLiveViewMenuMgr* pMenuMgr);
    ~COnScreenPtzController() override;

    void SetPTZControlWnd(CPTZControlWnd* pPTZControlWnd);
    // All cells hear the panel, which steers the camera of one. Without this it is always the cell's own.
    void SetIsSteered(std::function<bool()> isSteered) { m_isSteered = std::move(isSteered); }
    void SetMaySteer(std::function<bool()> maySteer) { m_maySteer = std::move(maySteer); } // has the right
    // After each change of the mode.
    void SetShowLinkage(std::function<void()> show) { m_showLinkage = std::move(show); }

    // bOpen false closes whatever is open. What opens on a linked dome takes its linkage away, unless that is
    // to be kept, and gives it back when it closes.
    void SetOperationMode(int iMode, bool bOpen, bool bKeepLinkage);
    // From now on, with bBallLinkConfigurable, ball linkage is also switched on the device.
    void SetOperationMode(int iMode, bool bOpen, bool bKeepLinkage, bool bBallLinkConfigurable);
    void SetBallLinkMode(int iMode, bool bBallLinkConfigurable); // only stores both
    int GetOperationMode() const { return m_draw.iMode; }
    // The mode in which the last live view has ended.
    void SetLastOperationMode(int iMode) { m_iLastOperationMode = iMode; }
    int GetLastOperationMode() const { return m_iLastOperationMode; }
    static bool IsRectangleMode(int iMode);
    bool MovesCamera() const; // by what the mouse does
    // The marks of what is measured stay on the picture after the click, of what is tracked until the next
    // move.
    bool KeepsMark() const { return IsTrackingMode(m_draw.iMode) || m_draw.iMode == ManualThermometry; }

    bool IsMoving() const { return m_bMoving; } // a direction is held

    // What belongs to one operation, without changing the mode. Closing also restores the cursor.
    void SetDigitalZoomState(bool bOpen) { SetState(DigitalZoom, bOpen); }
    void SetManualPersonTrackButton(bool bOpen) { SetState(PersonTracking, bOpen); }
    void SetBallLinkState(bool bOpen);
    void SetCursorState(bool bOpen);

    // Where the picture lies, and which part of it nothing covers.
    void SetPictureRects(const QRect& rcVideo, const QRect& rcActive);
    // While the mouse is over the cell's bars, only a drag goes on.
    void SetOverBars(bool bOverBars) { m_bOverBars = bOverBars; }

    // False: nothing to do with that event. The cursor is the one to show then.
    bool OnMousePress(const QPoint& pos, QCursor& cursor);
    bool OnMouseMove(const QPoint& pos, QCursor& cursor, bool bLeftButton);
    bool OnMouseRelease(const QPoint& pos);
    bool CancelPress(); // instead of the release: ends the motion, and throws away what is drawn
    void GetCursorAtPos(const QPoint& pos, QCursor& cursor);

    void WheelZoomIn(const QPoint& pos);
    void WheelZoomOut(const QPoint& pos);
    void UpdateDigitalZoomRegion();
    void ResetZoomRegion() { m_zoom = {}; }

    // Manual thermometry: what a click draws, and the rules that the camera has made of it.
    void SetManualThermometryState(int iShape) { m_iThermometryShape = iShape; }
    void SetWindowSize(int iWidth, int iHeight) { m_marks.SetWindowSize({iWidth, iHeight}); }
    void SetShowManualThermometry(bool bShow) { m_marks.SetShown(bShow); }
    void SetManualThermometryData(std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> vecResults);
    void SetThermometryRegions(const QMap<int, QPolygon>& mapRegions) { m_marks.SetRegions(mapRegions); }
    void SetDeleteRuleID(int iRuleID) { m_iDeletedRuleID = iRuleID; }
    // The rules also go to the preview as shapes.
    void SetUseShapeOverlay(bool bUse) { m_bUseShapeOverlay = bUse; }
    void UpdateManualThermometrySharps();

    // Draws what is being dragged or measured; called on the thread that shows the pictures.
    void OnDraw(HDC hDC);
    static void DrawCallback(long nPort, HDC hDC, void* pUser); // of the one that is given as the user

    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

signals:
    void SignalOnScreenPtzCtrl(CPTZControlWnd::PtzControlType enumCommand, bool bStop,
                               bool bNeedJudge3DPTZAbility);
    void SignalEZoomCtrl(float fLefPer, float fTopPer, float fRightPer, float fBottomPer);
    void Signal3DPosition(int iXStart, int iYStart, int iXEnd, int iYEnd);
    void SignalRegionalExposurePosition(int iXStart, int iYStart, int iXEnd, int iYEnd);
    void SignalRegionalFocusPosition(int iXStart, int iYStart, int iXEnd, int iYEnd);
    void SignalRestoreMouseCursor();
    void SignalManualTrack(float fStartX, float fStartY, float fEndX, float fEndY);
    void signalManualPersonTrack(float fStartX, float fStartY, float fEndX, float fEndY);
    void SignalBallLinkage(float fStartX, float fStartY, float fEndX, float fEndY, int iType);
    void SignalManualTherData(float fStartX, float fStartY, float fEndX, float fEndY, int iType);
    void SignalDrawDigitalZoom(QVector<Avlume::Sharp> vssharp);

public slots:
    void OnPTZCtrlWndClose();
    void On3DPositionChange(bool bOpen) { FollowPanel(Position3D, bOpen); }
    void OnManualTrackChange(bool bOpen) { FollowPanel(ManualTracking, bOpen); }
    void OnRegionalExposureChange(bool bOpen) { FollowPanel(RegionalExposure, bOpen); }
    void OnRegionalFocusChange(bool bOpen) { FollowPanel(RegionalFocus, bOpen); }
    void onOpenManualPersonTrack(bool bOpen) { FollowPanel(PersonTracking, bOpen); }

private:
    // What the drawing thread needs; the GUI thread writes it under the mutex.
    struct DrawState
    {
        int iMode = NoOperation;
        bool bPressed = false;
        QPoint ptStart;
        QPoint ptEnd;
    };

    static constexpr unsigned FRAME_COLOR = 0xA8A8AC; // 0x00BBGGRR
    static constexpr unsigned MARK_COLOR = 0x4141D5;
    static constexpr int MARK_RADIUS = 13;

    static bool IsTrackingMode(int iMode) { return iMode == ManualTracking || iMode == BallLinkage; }
    void SetMode(int iMode);
    void SetDrag(bool bPressed, const QPoint& ptStart, const QPoint& ptEnd);
    void Unmark();
    void FollowPanel(int iMode, bool bOpen);
    void SetState(int iMode, bool bOpen);
    void LeaveMode();
    void ShowOpened(int iMode, bool bOpen);
    void TakeLinkage();
    bool GiveLinkageBack();
    std::function<void(bool bAccepted, Fundra::Error::ErrorCode error)>
    LeaveUnlessLinked(const std::shared_ptr<KestroPlayWindow::CPTZHead>& pHead);
    void LinkBallOnDevice(bool bOn);
    void ResetZoom();
    void StopMoving();

    QPoint Clamped(const QPoint& pos) const;
    CPTZControlWnd::PtzControlType DirectionAt(const QPoint& pos) const;
    QCursor ModeCursor() const;
    void DrawBox(const QPoint& ptStart, const QPoint& ptEnd);
    void SendBox();
    void SendTrack();
    void SendZoom();
    void MoveThermometryMark(const QPoint& pos);
    bool SendThermometryRule(const QPoint& pos);
    void DrawOverRules(const Avlume::Sharp& shape);

    QWidget* const m_pCell;
    CLiveViewMenuMgr* const m_pMenuMgr;
    QPointer<CPTZControlWnd> m_pPTZControlWnd;
    std::function<bool()> m_isSteered = [] { return true; };
    std::function<bool()> m_maySteer = [] { return true; };
    std::function<void()> m_showLinkage = [] {};

    std::mutex m_mutex;
    DrawState m_draw;
    int m_iLastOperationMode = NoOperation;
    std::shared_ptr<KestroPlayWindow::CPTZHead> m_pFreed; // to be linked again
    CPTZControlWnd::PtzControlType m_enDirection = CPTZControlWnd::PtzNone;
    bool m_bMoving = false;
    bool m_bOverBars = false;
    bool m_bBallLinkConfigurable = false;
    QRect m_rcVideo;
    QRect m_rcActive;
    ZoomRegion m_zoom;

    ThermometryMarks m_marks;
    QVector<Avlume::Sharp> m_vecRuleShapes;
    int m_iThermometryShape = NoShape;
    int m_iDeletedRuleID = -1;
    bool m_bUseShapeOverlay = false;

    const HPEN m_hThinPen;
    const HPEN m_hThickPen;
    const HPEN m_hMarkPen;
    const HBRUSH m_hMarkBrush;
};

Q_DECLARE_METATYPE(Avlume::Sharp)

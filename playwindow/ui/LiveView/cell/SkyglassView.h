#pragma once
// The panoramic view of a Skyglass camera in a live window: its menu entry, and all that turns and zooms it.
// While it is closed nothing here moves anything.

#include "playwindow/common/SkyglassMotion.h"
#include "playwindow/controller/SkyglassController.h"

#include <QtCore/QPoint>
#include <QtCore/QTimer>

#include <functional>

class CLiveViewController;
class CLiveViewMenuMgr;
class QWidget;

namespace KestroPlayWindow {

class CSkyglassView
{
public:
    // The function is told when the auto scan ends or does not begin, unless its own switch asked for that.
    CSkyglassView(QWidget* pWindow, CLiveViewController* pController, CLiveViewMenuMgr* pMenuMgr,
                  std::function<void()> onScanEnded);

    bool IsOpen() const { return m_bSkyglassMode; }
    void Open();
    void ExitSkyglassMode(); // when the player refuses, the view stays open
    void Close();            // whatever the player says: its stream ends
    void FollowPreview();    // closes a view whose stream has ended

    bool SetSkyglassParam(int iCommand, void* pParam);
    void SkyglassRotate(const SkyglassTransformParam& struMove);

    // --- the panel: a direction repeats until it is stopped; the timers' owner calls the steps ---
    void StartDirection(int iCommand, int iSpeed);
    void EndDirection() { m_ptzControlTimer.stop(); }
    void DirectionStep();
    void SetAutoScan(int iSpeed); // 0 ends it
    void SkyglassAutoScanStep();
    void Stop();
    const QTimer* GetPTZControlTimer() const { return &m_ptzControlTimer; }
    const QTimer* GetAutoScanTimer() const { return &m_autoScanTimer; }

    // --- mouse and fingers ---
    void BeginDrag(const QPoint& pt);
    void Drag(const QPoint& pt, const QSize& picture);
    void Wheel(int iDelta);
    bool Touch(const QEvent& event); // true: it was a touch, and the view has taken it

private:
    bool Switch(bool bEnable);
    void SetMode(bool bOpen);
    void Rotate(const SkyglassMotion::Move& move);
    void ShowFailed(const char* szKey) const;
    int Port() const;

    QWidget* const m_pWindow;
    CLiveViewController* const m_pController;
    CLiveViewMenuMgr* const m_pMenuMgr;
    const std::function<void()> m_onScanEnded;
    CSkyglassController m_skyglassController;

    bool m_bSkyglassMode = false;
    int m_iPort = -1; // on which it was opened
    std::optional<QPoint> m_ptDrag;
    SkyglassMotion::Move m_direction{};
    int m_iScanSpeed = 0;
    QTimer m_ptzControlTimer;
    QTimer m_autoScanTimer;
};

} // namespace KestroPlayWindow

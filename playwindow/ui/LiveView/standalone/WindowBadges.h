#pragma once
// The badges over a stand-alone window's picture: which of them show, where their holder floats, and the
// window's one registration with the poller of recording states.

#include <kestro/kestro.h>

#include <QtCore/QPointer>
#include <QtCore/QTimer>

#include <optional>

class CCameraStateParentBar;
class CLiveViewController;
class CLiveViewMenuMgr;
class QWidget;

namespace KestroPlayWindow {

class CCellOverlays;

class CWindowBadges : public QObject
{
    Q_OBJECT
public:
    CWindowBadges(QWidget* pWindow, const CLiveViewController& controller, const CLiveViewMenuMgr& menu,
                  const CCellOverlays& overlays);
    ~CWindowBadges() override;

    QWidget* Holder() const;            // null until a badge was needed
    QTimer& Timer() { return m_timer; } // runs while the holder waits for its window

    void StartPolling(); // for the previewed camera, whenever its stream connects
    void StopPolling();  // and forgets all that belonged to the camera
    void FollowDisplaySwitch(bool bShow);

    void ShowCameraStateBar(); // with what is true of the camera now
    void SetShown(bool bShown);
    void FollowStaysOnTop();

    void ShowRecordState(bool bRecording, int iChannel, const std::string& strDeviceGuid);
    void ShowAlarm(kestro::Alarm::AlarmType enType, const QString& strName, bool bStart);
    void ShowSiren(bool bOn);
    void ShowLight(bool bOn);
    void SetCountDownVisible(bool bVisible);

    void UpdatePosition();
    void HideForNow();
    void SetEnabled(bool bEnabled);
    void SetCovered(bool bCovered);
    void SetMoving(bool bMoving); // also ends with the next move or resize

protected:
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

private:
    struct Channel
    {
        int iNumber;
        std::string strDeviceGuid;
    };

    CCameraStateParentBar& CreateHolder();
    void ShowBadge(int iType, bool bVisible);
    void ShowActiveAlarm();
    void Unregister();
    bool MayShow() const;

    QWidget* const m_pWindow;
    const CLiveViewController& m_controller;
    const CLiveViewMenuMgr& m_menu;
    const CCellOverlays& m_overlays;
    CCameraStateParentBar* m_pHolder = nullptr;
    QPointer<QWidget> m_pTopWindow; // whose moves the holder follows
    QTimer m_timer;

    std::optional<Channel> m_registered;
    bool m_bPolling = false;
    bool m_bShown = false;
    bool m_bEnabled = true;
    bool m_bCovered = false;
    bool m_bMoving = false;
    bool m_bSiren = false;
    bool m_bLight = false;
    bool m_bCountDown = false;
};

} // namespace KestroPlayWindow

#pragma once
// The badges over a stand-alone window's picture: which of them show, where their holder lies, and the
// window's one registration with the poller of recording states.

#include <kestro/kestro.h>

#include <QtCore/QObject>

#include <optional>

class CCameraStateParentBar;
class CLiveViewController;
class QWidget;

namespace KestroPlayWindow {

class CCellOverlays;

class CWindowBadges : public QObject
{
    Q_OBJECT
public:
    CWindowBadges(QWidget* pWindow, const CLiveViewController& controller, const CCellOverlays& overlays);
    ~CWindowBadges() override;

    void StartPolling(); // for the previewed camera, whenever its stream connects
    void StopPolling();  // and forgets all that belonged to the camera
    void FollowDisplaySwitch(bool bShow);

    void ShowCameraStateBar(); // with what is true of the camera now
    void SetShown(bool bShown);
    void SetEnabled(bool bEnabled);

    void ShowRecordState(bool bRecording, int iChannel, const std::string& strDeviceGuid);
    void ShowAlarm(kestro::Alarm::AlarmType enType, const QString& strName, bool bStart);
    void ShowSiren(bool bOn);
    void ShowLight(bool bOn);
    void SetCountDownVisible(bool bVisible);

    void UpdatePosition();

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

    QWidget* const m_pWindow;
    const CLiveViewController& m_controller;
    const CCellOverlays& m_overlays;
    CCameraStateParentBar* m_pHolder = nullptr; // until a badge is needed

    std::optional<Channel> m_registered;
    bool m_bPolling = false;
    bool m_bShown = false;
    bool m_bEnabled = true;
    bool m_bSiren = false;
    bool m_bLight = false;
    bool m_bCountDown = false;
};

} // namespace KestroPlayWindow

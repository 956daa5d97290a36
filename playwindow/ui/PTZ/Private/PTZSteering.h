#pragma once
// What moves a camera: the motions that the user holds, and the scan, patrol or pattern that runs by itself
// until the user steers. Every motion that was started gets exactly one stop, which needs no right. Knows no
// widget.

#include <QtCore/QObject>

#include <string>

namespace KestroPlayWindow {

class CPTZControl;

class CPTZSteering : public QObject
{
    Q_OBJECT
public:
    enum RunningAction { AutoScanAction = 1, PatternAction = 2, PatrolAction = 4, AllActions = 7 };

    explicit CPTZSteering(CPTZControl& control) : m_control(control) {}

    void SetSpeed(int iSpeed) { m_iSpeed = iSpeed; }
    // Such a camera stands still, and its view is moved by the window that shows it.
    void SetSkyglass(bool bSkyglass) { m_bSkyglass = bSkyglass; }
    // Of a view that the selected window moves: only the window knows.
    void SetViewScanning(bool bScanning) { m_bViewScanning = bScanning; }

    // --- held motions: one direction and one lens command at a time ---
    void BeginMotion(int iCommand, const std::string& strSession); // of the view, where there is one
    bool BeginDeviceMotion(int iCommand, int iSpeed,
                           const std::string& strSession); // speed below 1: the set one
    // Any direction ends the held one; a lens command ends only itself.
    bool EndMotion(int iCommand);
    void EndMotions();
    bool IsHeld(int iCommand) const;

    // --- what runs by itself; it counts as ended when the camera has accepted that ---
    bool IsScanning() const;
    void StopActions(int iActions); // before a command that moves the camera and so ends its scan
    void StandStill(const std::string& strSession); // for all others: the scan gets a stop of its own
    bool ToggleAutoScan(const std::string& strSession);
    // On the picture the scan is the ninth direction: it outlasts the click, and a direction's stop ends it.
    bool ToggleAutoScanAsDirection(const std::string& strSession);
    bool EndDirection(int iCommand, const std::string& strSession);
    bool ToggleLight(const std::string& strSession);
    bool ToggleWiper(const std::string& strSession);

    bool GoToPreset(int iPreset);
    bool RunPatrol(int iPatrol);
    void StopPatrol();
    bool PlayPattern(int iPattern);
    bool PlayRecordedPattern(int iShownAs); // the one that the device has recorded last
    void StopPattern();
    bool RecordPattern(int iPattern, const std::string& strSession);
    void StopRecording();
    bool DeletePattern(int iPattern);
    bool DeleteAllPatterns();

signals:
    void SignalStateChanged(int iKind); // a CPTZWndCameraMap::Kind
    void SignalPatrolStopped();         // a fisheye view's is its window's to stop

    void SignalFishEyeStart(int iCommand, int iSpeed);
    void SignalFishEyeStop();
    void SignalSkyglassStart(int iCommand, int iSpeed);
    void SignalSkyglassStop();
    void SignalSkyglassAutoScan(int iSpeed); // 0 ends it

private:
    struct Motion
    {
        enum Route { None, Device, FishEye, Skyglass };
        Route enRoute = None;
        int iCommand = 0;
        std::string strSession;
    };

    Motion& MakeRoomFor(int iCommand, Motion::Route enRoute);
    bool End(Motion& held, int iCommand);
    bool IsOfView() const;
    void ScanView(bool bScan);

    CPTZControl& m_control;
    int m_iSpeed = 1;
    bool m_bSkyglass = false;
    bool m_bViewScanning = false;
    bool m_bScanAsDirection = false; // the picture's: any direction's stop ends it
    Motion m_direction;
    Motion m_lens;
};

} // namespace KestroPlayWindow

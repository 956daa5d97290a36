#pragma once
// Carries out what a PTZ panel asks for: sends commands to the panel's camera, logs what was done, tells what
// failed, and reads and writes its presets and patrols. The guard waits for what he starts, but never for an
// end.

#include "playwindow/ui/PTZ/Private/PTZHead.h"
#include "playwindow/ui/PTZ/Private/PTZInfoConfig.h"

#include <kestro/kestro.h>

#include <QtCore/QPointer>
#include <QtWidgets/QWidget>

#include <atomic>

namespace KestroPlayWindow {

inline constexpr const char* CONTROLLING_FAILED = QT_TRANSLATE_NOOP("QObject", "ControllingPTZFailed");

class CPTZControl : public QObject
{
    Q_OBJECT
public:
    // While a request is under way, the panel is disabled; whoever handles the answer enables it again.
    CPTZControl(QWidget* pMessageParent, bool bFishEye, QWidget* pPanel);
    ~CPTZControl() override;

    // A zero channel cannot be steered and counts as none. Always true.
    bool SetCamera(kestro::ICamera* pCamera);
    // The camera under control, null when there is none. It lives at least until the next one is set.
    kestro::ICamera* GetCamera() const { return m_pHead ? m_pHead->Camera().get() : nullptr; }
    const std::shared_ptr<CPTZHead>& GetHead() const { return m_pHead; }
    const kestro::CameraDeviceData& GetDeviceData() const { return m_deviceData; }
    const std::shared_ptr<Livora::CPTZCtrlStream>& GetStream() const { return m_pStream; }
    Livora::CFishEyePTZCtrlStream& GetFishEyeStream() const { return *m_pFishEyeStream; }

    void SetFishEyeMode(bool bFishEye);
    bool IsFishEyeMode() const { return m_bFishEye; }
    // What the user may not steer takes no command but a stop.
    void SetAllowed(bool bAllowed) { m_bAllowed = bAllowed; }
    bool IsAllowed() const { return m_bAllowed; }

    static bool IsCameraValid(kestro::ICamera* pCamera);
    static bool IsNoPTZChannel(kestro::ICamera* pCamera);

    // --- commands: false without a camera, or when it refused and the user has been told ---
    // A motion that is held, and every stop, goes out without waiting: a refusal is told when it comes. A
    // stop is then repeated until the camera has accepted it, and needs no right.
    bool Control(int iCommand, int iStop, int iSpeed, const std::string& strSession);
    bool Control3D(KB3DPTZCONTROL* pControl, int iStop);
    bool Preset(unsigned uCommand, unsigned uPreset);
    bool PresetNubra(unsigned uCommand, unsigned& uPreset);
    bool SetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount);
    bool GetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount); // fails without a notice
    // The same in the background. There is no answer when it fails, or when the panel goes on to another
    // camera.
    void AskForPresetNames(int iCount, std::function<void(const ARVEX_DVR_PRESET_NAME* pNames)> answer);
    bool Cruise(unsigned uCommand, std::uint8_t byPatrol, std::uint8_t byPoint, std::uint16_t wValue);
    bool Track(unsigned uCommand, int iPattern = 0); // the one that the panels show for it
    bool TrackEx(unsigned uCommand, int iPattern);
    bool ManualTrack(float fStartX, float fStartY, float fEndX, float fEndY, int iType);
    bool SelZoomIn(ARVEX_DVR_POINT_FRAME* pFrame);
    bool RegionalExposure(int iX1, int iY1, int iX2, int iY2);
    bool RegionalFocus(int iX1, int iY1, int iX2, int iY2);
    bool FocusOnePush();
    bool ResetLens();
    bool CallMenu();
    bool OneTouchCurise(bool bOn);
    bool OneTouchLightHouse(bool bOn, int iSeconds);
    bool SetManualFaceSnap(bool bOn);
    bool SetSynchronizeFOV(bool bOn);
    bool IsSupportRegionalExposure();
    bool IsSupportRegionalFocus();
    bool SupportSynchronizeFOV();
    // The same direction at the same speed need not be sent twice in a row.
    bool IsRepeatedDirection(int iCommand, bool bStop, int iSpeed);

    // --- queries and switches that tell the user nothing, and wait for the answer ---
    bool ControlDirect(unsigned uCommand, bool bStop, int iSpeed, const std::string& strSession);
    int GetLinkageStatus(); // 1 on, 0 off, -1 none
    bool SetLinkageStatus(bool bOn);
    bool GetManualDeicingStatus(unsigned& uError);
    int SetManualDeicingStatus(bool bOn); // 0 done, 3001 and 3003 refused, -1 no camera
    bool GetManualPTDeicingStatus(unsigned& uError);
    bool SetManualPTDeicingStatus(unsigned& uError, bool bOn);
    bool GetManualFaceSnap();
    bool GetPTZPatrol(long lPatrol, ARVEX_DVR_CRUISEPOINT_V50& record, int iReserved);
    bool GetAllFishEyeCruisePaths(std::vector<Livora::FishEyeCruisePathInfo>& vecPaths);

    // --- what the client remembers with the camera, shared by all its panels ---
    bool IsLightOn() const;
    bool IsWiperOn() const;
    bool IsAutoScanRunning() const;
    bool IsPatternRecording() const;
    bool IsPatternRunning() const;
    bool IsPatrolRunning() const;
    int GetCurrentPatrol() const;
    int GetCurrentPattern() const; // running or being recorded
    void SetLightState(bool bOn);
    void SetWiperState(bool bOn);
    void SetAutoScanState(bool bRunning, int iSpeed); // the speed is not kept
    void SetPatternRecordState(bool bRecording, int iPattern);
    void SetPatternRunState(bool bRunning, int iPattern);
    void SetPatrolRunState(bool bRunning, int iPatrol);
    QString GetCameraPresetName(int iPreset) const;
    bool SetCameraPresetName(const QString& strName, int iPreset); // false: there is no store
    bool IsNubraPresetNameFree(const QString& strName) const;
    int GetNubraPresetNo(const QString& strName) const;
    bool SaveNubraPreset(const QString& strName, int iRowNo, int iPreset);

    // --- requests: answered by the finish signal of the same name ---
    // A read is dropped without an answer when the panel goes on to another camera.
    void SetDevicePatrol(kestro::ICamera* pICamera, int iPatrolPresetCap, const CruisePathStruct& path);
    void GetDevicePatrol(kestro::ICamera* pICamera, int iCruiseCount, const Traitbook::Patrol& capability);
    void GetDevicePatrolByNo(kestro::ICamera* pICamera, int iCruiseNo, const Traitbook::Patrol& capability);
    void GetDevicePreset(kestro::ICamera* pICamera, const Traitbook::Preset& capability, int iType);
    void DelDevicePatrolByNo(kestro::ICamera* pICamera, int iCruiseNo, const Traitbook::Patrol& capability);

signals:
    void signalSetDevicePatrol(kestro::ICamera* pICamera, int iPatrolPresetCap,
                               CruisePathStruct struCruisePath);
    void signalSetDevicePatrolFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                     int iCruiseNo);
    void signalGetDevicePatrol(kestro::ICamera* pICamera, int iCruiseCount, Traitbook::Patrol struCap);
    void signalGetDevicePatrolFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                     std::vector<CruisePathStruct> vecCruisePath);
    void signalGetDevicePatrolByNo(kestro::ICamera* pICamera, int iCruiseNo, Traitbook::Patrol struCap);
    void signalGetDevicePatrolByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                         CruisePathStruct struCruisePath);
    void signalGetDevicePreset(kestro::ICamera* pICamera, Traitbook::Preset struCap, int iType);
    void signalGetDevicePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                     std::vector<PresetStruct> vecPreset);
    void signalDelDevicePatrolByNo(kestro::ICamera* pICamera, int iCruiseNo, Traitbook::Patrol struCap);
    void signalDelDevicePatrolByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                         int iCruiseNo);
    void signalGetAllDevicePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                        std::shared_ptr<ARVEX_DVR_PRESET_NAME> pPresets);
    void signalGetAllFishEyePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                         std::vector<Livora::FishEyePresetInfo> vsFishEye);

private:
    using Stream = Livora::CPTZCtrlStream;
    using Info = CPTZInfoConfig;
    enum class Entry { None, Log }; // in the operation log, on success

    using StreamCall = std::function<bool(Stream&)>;
    // szFailure: what the notice says when the camera refuses; null for no notice.
    HeadCommand MakeCommand(HeadCommand::Kind enKind, Entry entry, const char* szFailure,
                            StreamCall call) const;
    bool Run(HeadCommand::Kind enKind, Entry entry, const char* szFailure, StreamCall call); // and wait
    bool Switch(bool bOn, HeadCommand::Kind enKind, Entry entry, const char* szFailure, StreamCall call);
    // What goes on until it is ended.
    bool Begin(HeadAction enAction, int iNumber, StreamCall call, int iSpeed = 1,
               const std::string& strSession = {});
    bool End(HeadAction enAction, int iNumber, int iSpeed = 1, const std::string& strSession = {});
    bool OperatePattern(unsigned uCommand, int iPattern, StreamCall call);
    // Without a camera, or without a store, the value's default.
    template <class Value, class... Params, class... Args>
    Value FromStore(Value (kestro::IPresetStore::*pfnRead)(Params...) const, const Args&... args) const;
    template <class... Params, class... Args>
    bool ToStore(void (kestro::IPresetStore::*pfnWrite)(Params...), const Args&... args);

    enum class Request { Read, Write };
    template <class... Args>
    void Serve(void (CPTZControl::*pfnAsked)(Args...), void (Info::*pfnWork)(Args...));
    template <class... Args>
    void Relay(Request request, const Info& info, void (Info::*pfnAnswer)(Args...),
               void (CPTZControl::*pfnFinish)(Args...));
    std::shared_ptr<Info> MakeInfo();
    void BeginRequest();

    const QPointer<QWidget> m_pMessageParent;
    QWidget* const m_pPanel;
    std::shared_ptr<CPTZHead> m_pHead; // null without a camera
    kestro::CameraDeviceData m_deviceData;
    // New ones for each camera: what still runs on the last ones stays with its camera.
    std::shared_ptr<Livora::CPTZCtrlStream> m_pStream;
    std::shared_ptr<Livora::CFishEyePTZCtrlStream> m_pFishEyeStream;
    std::shared_ptr<std::atomic_bool> m_pWanted; // what reads ask whether the panel still waits for them
    int m_iWaiting = 0;                          // requests of this camera
    bool m_bFishEye;
    bool m_bAllowed = true;
    int m_iLastDirection = 0;
    int m_iLastSpeed = -1;
};

} // namespace KestroPlayWindow

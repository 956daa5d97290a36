#pragma once
// Plays the live video of one cell window: owns the preview, keeps the menu in step with it, records, takes
// snapshots and tells the user what goes wrong.

#include "playwindow/common/LiveViewMenu.h"
#include "playwindow/common/SnapshotDialogs.h"
#include "playwindow/event/LiveViewEvent.h"

#include <Avlume/Avlume.h>
#include <Livora/Livora.h>

#include <QtCore/QObject>
#include <QtCore/QPointer>
#include <QtCore/QVector>

#include <memory>
#include <string>
#include <vector>

class CLiveViewControllerPlugin;
class CManualThermometryLink;
class CThermometricSink;
class QWidget;

namespace KestroPlayWindow {
class CCustomCaptureDialog;
class CPreviewCycleWrapper;
class CRecordFinisher;
class CRecordings;
class CStreamErrorFilter;
struct Recording;
} // namespace KestroPlayWindow

// Signals carry the short names, by which receivers know them.
using kestro::ToolbarStruct;
using KestroPlayWindow::CLiveViewEvent;

class CLiveViewController : public QObject, public CPreviewObserver, public CFormatConvertObserver
{
    Q_OBJECT

public:
    enum CycleState { CycleStopped = 0, Cycling = 1, CyclePaused = 2 };
    Q_ENUM(CycleState)
    enum TrackState { TrackUnknown = 0, TrackOff = 1, TrackOn = 2 };

    // The menu and the plug-in are lent and may be null; without a plug-in nothing can be started.
    CLiveViewController(QWidget* pParentWnd, QWidget* pVideoWidget, ILiveViewMenu* pMenuMgr,
                        CLiveViewControllerPlugin* pPlugin);
    ~CLiveViewController() override;

    // --- live view ---
    bool StartLiveView(const std::string& strElementId, int iStreamType, bool bReserved);
    void StopLiveView(); // also ends cycling
    void RemoveCamera(const std::string& strElementId);
    void ForgetPlugin() { m_pPlugin = nullptr; }

    Livora::CPreviewICamera* GetPreview() const { return m_pPreview.get(); }
    kestro::ICamera* GetPreviewCamera() const; // null when nothing is previewed
    bool GetCameraDeviceData(kestro::CameraChannelData& channel, kestro::CameraDeviceData& device) const;
    bool IsErrorReported() const; // the stream is lost and not back yet
    std::string GetNubraSession() const;
    std::string GetNubraStreamGUID() const;
    static kestro::IToolbarConfig* GetToolbarConfig();

    bool UpdateTrackMenu(); // true: the camera can track

    // --- recordings and snapshots ---
    bool StartRecord();
    void StopRecord();
    bool IsRecord() const;
    int GetRecordType() const; // 6 while recording, otherwise -1
    void SetRecordFinishFileState(const CLiveViewEvent& eventLiveView);
    bool Snapshot();
    bool CustomCapture(); // the user names the picture
    bool PrintSnapshot();
    void SendCaptureFileEmail();

    // --- cycling through several cameras ---
    bool StartCycle(const std::vector<std::string>& vecElementId, const std::vector<int>& vecStreamType,
                    int iCycleTime);
    void StopCycle();
    bool PauseCycle(); // and goes on again
    KestroPlayWindow::CPreviewCycleWrapper* GetCycleWrapper() const { return m_pCycleWrapper.get(); }
    kestro::ICamera* GetFirstCycleCamera() const;
    void InsertCycleCamera(const std::string& strElementId, int iIndex);
    bool IsCameraInCycle(const std::string& strElementId) const;
    void TemporaryPreviewInCycle(const std::string& strElementId, int iStreamType);
    void SetStreamType(int iStreamType, bool bFlag);

    // --- the picture ---
    bool SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom);
    bool SetDigitalZoomRegion(const QVector<Avlume::Sharp>& vsSharp);
    void RefreshPlay();
    void ClearAllBuffer();
    int GetLastStreamTypeOfRealStream() const;
    bool OpenSmartRule(bool bOpen);
    bool SetEnableShowShieldedArea(bool bEnable, int iType);
    bool SetEnableShowWasteGasInfo(bool bEnable, int iType);
    bool SetFirePointInfo(int iMask, bool bEnable);
    bool RegisterDrawFun(Livora::CBasePreview::DrawFun pfnDraw, void* pUser);
    bool GetTemperatureData(Avlume::TemperatureData& data, int iWidth, int iHeight, float fX, float fY);
    bool RegisterThermometricDataFun(CThermometricSink* pSink);
    bool UnregisterThermometricDataFun();
    bool RegisterGoodsInfoDataFun(void* pUser); // a CGoodsInfoOverlay
    bool UnregisterGoodsInfoDataFun();          // on return it no longer draws
    static void GoodsInfoDataCallBack(long lPort, HDC hDC, FRAME_INFO* pFrame, _INTEL_INFO_EX* pBlock,
                                      void* pUser);
    bool StartManualThermometry(CManualThermometryLink* pLink);
    bool StopManualThermometry(CManualThermometryLink* pLink);
    bool GetPreviewFlag() const;
    bool IsSkyglass() const { return m_bIsSkyglass; }

    // --- a zero channel; false for all others ---
    bool GetZeroChannelZoomState() const;
    bool IsZeroChannelZoomAllowed() const;
    bool SetZeroChannelZoom(double dX, double dY, bool bZoom); // in fractions of the picture
    bool SwitchZeroChannelZoom(double dX, double dY);          // in, or out again

    // --- two-way audio, with the device itself or with the camera behind it ---
    // Both stop a talk of their kind that runs. While a cloud talk ends, the controller may go.
    bool StartVoiceTalk(bool bVoiceToDevice);
    bool StartAnalogVoiceTalk();
    void EndOwnVoiceTalk(); // the one that this window began; without waiting
    // Whoever began it. With a window they wait for the end of a cloud talk.
    void StopVoiceTalk(kestro::ICamera* pCamera, const std::string& strSession, QWidget* pWnd);
    void StopCurrentVoiceTalk(QWidget* pWnd);
    bool IsVoiceTalking(const kestro::ICamera* pCamera, bool bVoiceToDevice) const;
    bool IsAnyVoiceTalk() const;
    void SetVoiceChannel(int iChannel);
    void NotifyVoiceTalkStopped(int iKind, unsigned uCode);
    bool SetAudioDection(bool bStop, unsigned uChannel);
    bool IsAudioDetection() const;
    void SetAudioDectionSwitching(bool bSwitching) { m_bAudioDectionSwitching = bSwitching; }

    // --- sound and the camera's device ---
    bool OpenSound();
    void CloseSound();
    bool MaySteer() const; // the camera's head; without the right the client says so
    TrackState GetTrackEnable() const;
    TrackState TrackEnable(); // switches over; may ask the user, and tells him of a refusal
    void ShowTrackingRefused(const std::string& strCameraName, const Fundra::Error::ErrorCode& error,
                             TrackState enStays);
    // As tracking needs. True: this camera still plays and may be steered; else the controller may be gone.
    bool AskToZoomOut(const std::string& strCameraGuid);
    void ClearAlarm();
    int CheckStreamEncryptKey(kestro::ICamera* pCamera); // 1: the device refuses the stored key
    bool IsSupportAlarmOutputControl() const;
    bool IsSupportLockOperations() const;

    // Called by the client's libraries on threads of their own.
    void UpdatePreview(const Livora::CPreviewObserver::Param& param) override;
    void UpdateConvert(const Avlume::CFormatConvertObserver::Param& param) override;

signals:
    void SignalLiveViewStarted(); // because somebody wants to see it now
    void SignalUpdateLiveViewState(const CLiveViewEvent& eventLiveView);
    void SignalUpdateCycleState(CLiveViewController::CycleState enumCycleState);
    void SignalUpdateVoiceTalkState(bool bTalk);
    void SignalCustomPlayWindowToolBarChanged(const ToolbarStruct& struToolbar);
    void SignalRecordFinishFileState();
    void SignalCloseShow();
    void SignalShowErrorInfo(int iFirstErrorCode, int iSecondErrorCode);
    void signalFinishConvert(const CFormatConvertObserver::Param& struParam);
    void signalPlaySucceed(bool bSucceed);
    void SignalShowErrorString(const QString& strErrorInfo, const QString& strObjectName,
                               const QString& strUnitInfo);

public slots:
    void OnUpdateLiveViewState(const CLiveViewEvent& eventLiveView);
    void OnUpdateVoiceTalkState(const std::string& strCameraGuid, bool bTalk);
    void OnUpdateIPVoiceTalkState(const std::string& strCameraGuid, bool bTalk);
    void OnUpdateAnalogChannelTalkState(const std::string& strCameraGuid, bool bTalk);
    void OnRecordSpaceNotEnough() {} // a preview that records reports the full disk itself
    void OnMenuShow();
    void OnDrawDigitalZoom(const QVector<Avlume::Sharp>& vsSharp);
    void onFinishConvert(const CFormatConvertObserver::Param& struParam);

private:
    bool Play(const std::string& strElementId, int iStreamType);
    kestro::ICamera* FindCamera(const std::string& strElementId) const;
    void ReadCameraRecords(const kestro::ICamera& camera);

    void OnStreamConnected(kestro::ICamera* pCamera, bool bWasLost);
    void OnStreamLost(kestro::ICamera* pCamera, const CLiveViewEvent& eventLiveView);
    void ShowStreamError(kestro::ICamera* pCamera, const CLiveViewEvent& eventLiveView);
    void FallBackToOtherStream(kestro::ICamera* pCamera, const CLiveViewEvent& eventLiveView);

    void DisableMenuAtFirst();
    void UpdateMenuOnPlaySucceed(kestro::ICamera* pCamera);
    void UpdateMenuOnPlayStopped();
    void UpdateRecordMenuState();
    bool CanTrack(const kestro::ICamera& camera);
    void AskForTracking(const kestro::ICamera& camera, bool bEnable);
    void OnTrackingSwitched(int iState, const std::string& strCameraGuid); // by whichever window
    void ShowTracking(int iState);
    bool IsLive(const std::string& strCameraGuid) const;
    void ShowVoiceTalkState(bool bDevice, bool bCamera, bool bChannel);
    bool BeginVoiceTalk(kestro::ICamera& camera, bool bVoiceToDevice);
    void OnVoiceStreamEnded(unsigned uCode);

    bool WriteSnapshot(const kestro::ICamera& camera);
    std::string LastSnapshotPath() const;
    KestroPlayWindow::Recording NewRecording(const kestro::ICamera& camera) const;

    QWidget* m_pParentWnd;
    QWidget* m_pVideoWidget;
    ILiveViewMenu* m_pMenuMgr;
    CLiveViewControllerPlugin* m_pPlugin;

    std::unique_ptr<Livora::CPreviewICamera> m_pPreview;
    std::unique_ptr<KestroPlayWindow::CPreviewCycleWrapper> m_pCycleWrapper;
    std::unique_ptr<KestroPlayWindow::CStreamErrorFilter> m_pStreamErrors;
    std::unique_ptr<KestroPlayWindow::CRecordFinisher> m_pRecordFinisher;
    std::unique_ptr<KestroPlayWindow::CRecordings> m_pRecordings;

    kestro::CameraChannelData m_struChannelData; // of the live camera
    kestro::CameraDeviceData m_struDeviceData;
    bool m_bIsSkyglass = false;
    bool m_bManualThermometryStarted = false;
    bool m_bAudioDectionSwitching = false;
    // Is not asked whether it can track until its picture starts or its menu opens.
    std::string m_strUnaskedCameraGuid;
    std::string m_strTrackingCameraGuid; // of which the menu says whether it tracks
    int m_iTrackingSwitches = 0;         // what was asked before the last one is out of date
    // Tried since the stream last ran, by that camera: a cycle changes it by itself.
    std::string m_strFallbackCameraGuid;
    int m_iFallbackStreamType = -1;

    KestroPlayWindow::CSnapshotDialogs m_snapshotDialogs{m_pParentWnd, "CLiveViewController"};
    QPointer<KestroPlayWindow::CCustomCaptureDialog> m_pCustomCaptureDlg;
};

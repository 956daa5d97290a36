#pragma once
// Runs the slow operations behind the panel's function buttons on the client's device pool. Each works on the
// stream that was set when it was posted, and its answer names that stream, for all panels hear all answers.

#include <Fundra/Fundra.h>
#include <Livora/Livora.h>

#include <QtCore/QObject>

#include <memory>
#include <mutex>

namespace Fundra {
class CCallGate;
}

namespace KestroPlayWindow {

// Whose outcome signalAsyncResultFinished reports.
enum AsyncResult : int {
    OneKeyFocusResult,
    LensResetResult,
    MenuResult,
    OneTouchCruiseResult,
    OneTouchParkResult,
    SynchronizeFOVResult
};

using PTZStream = std::shared_ptr<Livora::CPTZCtrlStream>;

class CPTZCfgManager : public QObject, public Fundra::CSingleton<CPTZCfgManager>
{
    Q_OBJECT
public:
    enum TaskType {
        GetDeicingState,
        GetManualFaceSnapStatus,
        GetPTDeicingState,
        GetAutomaticCruiseState,
        ChangeDeicing, // reads the state; who asked then decides and changes it
        ChangePTDeicing,
        SetAutomaticCruise,
        OneKeyFocus,
        LensReset,
        Menu,
        RegionalExposure, // whether the camera offers it
        RegionalFocus
    };

    CPTZCfgManager();
    ~CPTZCfgManager() override;

    void SetPTZCtrlStream(const PTZStream& pStream);
    // A panel that goes takes its stream along.
    void ClearPTZCtrlStream(const PTZStream& pStream);

    // False when nothing was posted: an unknown type, or no stream.
    bool PostTask(int iTaskType);
    void SetManualPersonTrack(int iLogin);
    void SetManualRanging(bool bEnable, int iLogin, int iChannel);
    void OneTouchLightHouse(bool bEnable, int iSeconds);
    void OneTouchCurise(bool bEnable);
    void PTZControl(unsigned uCommand, bool bStop, int iSpeed);
    void PTZControlWithNubra(unsigned uCommand, bool bStop, int iSpeed, const std::string& strSession);
    void SetBallLinkState(bool bOn);
    void SetManualFaceSnapStatus(bool bOn);
    void SynchronizeFOV(bool bOn);

    // The work itself: waits for the device and emits on the calling thread. Without a stream, on the set
    // one.
    void DoGetDeicingState(PTZStream pStream = {});
    void DoGetManualFaceSnapStatus(PTZStream pStream = {});
    void DoGetManualPTDeicingStatus(PTZStream pStream = {});
    void DoGetAutomaticCruiseStatus(PTZStream pStream = {});
    void DoChangeDeicing(PTZStream pStream = {});
    void DoChangePTDeicing(PTZStream pStream = {});
    void DoSetAutomaticCruise(PTZStream pStream = {});
    void DoSetOneKeyFocus(PTZStream pStream = {});
    void DoSetPTZResetPosition(PTZStream pStream = {});
    void DoSetMenu(PTZStream pStream = {});
    void DoSetRegionalExposure(PTZStream pStream = {});
    void DoSetRegionalFocus(PTZStream pStream = {});
    void DoManualPersonTrack(int iLogin, PTZStream pStream = {});
    void DoManualRanging(bool bEnable, int iLogin, int iChannel, PTZStream pStream = {});
    void DoOneTouchLightHouse(bool bEnable, int iSeconds, PTZStream pStream = {});
    void DoOneTouchCurise(bool bEnable, PTZStream pStream = {});
    void DoPTZControl(unsigned uCommand, bool bStop, int iSpeed, PTZStream pStream = {});
    void DoPTZControlWithNubra(unsigned uCommand, bool bStop, int iSpeed, const std::string& strSession,
                               PTZStream pStream = {});
    void DoSetBallLinkState(bool bOn, PTZStream pStream = {});
    void DoSetManualFaceSnapStatus(bool bOn, PTZStream pStream = {});
    void DoSynchronizeFOV(bool bOn, PTZStream pStream = {});

signals:
    void singalGetDeicingStateFinished(bool bSuccess, KestroPlayWindow::PTZStream pStream);
    void signalManualFaceSnapStatusFinished(bool bSuccess, KestroPlayWindow::PTZStream pStream);
    void signalManualPTDeicingStatusFinished(bool bSuccess, KestroPlayWindow::PTZStream pStream);
    void signalAutomaticCruiseStateFinished(int iState, KestroPlayWindow::PTZStream pStream);
    void signalSetManualFaceSnapFinished(bool bRet, KestroPlayWindow::PTZStream pStream);
    void signalSetAutomaticCruiseFinished(bool bRet, uint uErrorCode, int iLockTime,
                                          KestroPlayWindow::PTZStream pStream);
    void signalChangeDeicingFinished(bool bGetRet, uint iErrorCode, KestroPlayWindow::PTZStream pStream);
    void signalChangePTDeicingFinished(bool bGetRet, uint iErrorCode, KestroPlayWindow::PTZStream pStream);
    void signalAsyncResultFinished(KestroPlayWindow::AsyncResult enumRet, bool bSetRet,
                                   KestroPlayWindow::PTZStream pStream);
    void signalShowErrorInfo(QString strErrorInfo, KestroPlayWindow::PTZStream pStream);
    void signalSetManualPersonTrackFinished(bool bSupport, QString strErrorInfo,
                                            KestroPlayWindow::PTZStream pStream);
    void signalSetRegionalExposureFinished(bool bSetRet, KestroPlayWindow::PTZStream pStream);
    void signalRegionalFocusFinished(bool bSetRet, KestroPlayWindow::PTZStream pStream);
    void signalPTZControlFinished(bool bSuccess, bool bStop, KestroPlayWindow::PTZStream pStream);

private:
    // Puts the set stream in the place of none. False: there is none either.
    bool Resolve(PTZStream& pStream) const;
    // The work runs on the pool, and only while the manager lives.
    template <class Work, class... Args>
    bool Post(bool bNeedsStream, Work pfnWork, Args... args);

    mutable std::mutex m_mutex;
    PTZStream m_pStream; // of the panel that posts
    const std::shared_ptr<Fundra::CCallGate> m_pGate;
};

} // namespace KestroPlayWindow

Q_DECLARE_METATYPE(KestroPlayWindow::AsyncResult)
Q_DECLARE_METATYPE(KestroPlayWindow::PTZStream)

#pragma once
// Runs the slow operations behind the panel's function buttons on the client's device pool. Each works on the
// stream that was set when it was posted, and its answer names that stream, for all panels hear all answers.

#include <Fundra/Fundra.h>
#include <Livora/Livora.h>

#include <QtCore/QObject>

#include <functional>
#include <memory>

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

    void SetPTZCtrlStream(const PTZStream& pStream) { m_pStream = pStream; }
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
    using Answer = std::function<void(CPTZCfgManager&)>; // emits
    using Work = std::function<Answer(const PTZStream&)>;

    // The work runs on the pool; its answer comes only while the manager lives.
    void Post(const Work& work);
    bool PostOnStream(const Work& work); // needs a stream

    PTZStream m_pStream; // of the panel that posts
    const std::shared_ptr<Fundra::CCallGate> m_pGate;
};

} // namespace KestroPlayWindow

Q_DECLARE_METATYPE(KestroPlayWindow::AsyncResult)
Q_DECLARE_METATYPE(KestroPlayWindow::PTZStream)

#pragma once
// Runs the slow operations behind the panel's function buttons away from the GUI thread. Each works on the
// stream that was set when it was posted, and its answer names that stream, for all panels hear all answers.

#include <Fundra/Fundra.h>
#include <Livora/Livora.h>

#include <QtCore/QObject>

#include <memory>
#include <mutex>
#include <optional>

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

class CPTZHead;
struct HeadCommand;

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

    // With its camera's head, what is posted goes to the device in the order of all its commands.
    void SetPTZCtrlStream(const PTZStream& pStream, const std::shared_ptr<CPTZHead>& pHead = {});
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
    void SetBallLinkState(bool bOn,
                          std::function<void(bool bAccepted, Fundra::Error::ErrorCode error)> answer = {});
    void SetManualFaceSnapStatus(bool bOn);
    void EndAutomaticCruise(); // the task would start one that has ended meanwhile
    void SynchronizeFOV(bool bOn);

    // The work itself: waits for the device and emits on the calling thread. Without a stream, on the set
    // one. True when the device has done it.
    bool DoGetDeicingState(PTZStream pStream = {});
    bool DoGetManualFaceSnapStatus(PTZStream pStream = {});
    bool DoGetManualPTDeicingStatus(PTZStream pStream = {});
    bool DoGetAutomaticCruiseStatus(PTZStream pStream = {});
    bool DoChangeDeicing(PTZStream pStream = {});
    bool DoChangePTDeicing(PTZStream pStream = {});
    bool DoSetAutomaticCruise(PTZStream pStream = {});
    std::optional<bool> DoEndAutomaticCruise(PTZStream pStream = {}); // nothing: it was not told to end
    bool DoSetOneKeyFocus(PTZStream pStream = {});
    bool DoSetPTZResetPosition(PTZStream pStream = {});
    bool DoSetMenu(PTZStream pStream = {});
    bool DoSetRegionalExposure(PTZStream pStream = {});
    bool DoSetRegionalFocus(PTZStream pStream = {});
    bool DoManualPersonTrack(int iLogin, PTZStream pStream = {});
    bool DoManualRanging(bool bEnable, int iLogin, int iChannel, PTZStream pStream = {});
    bool DoOneTouchLightHouse(bool bEnable, int iSeconds, PTZStream pStream = {});
    bool DoOneTouchCurise(bool bEnable, PTZStream pStream = {});
    bool DoPTZControl(unsigned uCommand, bool bStop, int iSpeed, PTZStream pStream = {});
    bool DoPTZControlWithNubra(unsigned uCommand, bool bStop, int iSpeed, const std::string& strSession,
                               PTZStream pStream = {});
    bool DoSetBallLinkState(bool bOn, PTZStream pStream = {});
    bool DoSetManualFaceSnapStatus(bool bOn, PTZStream pStream = {});
    bool DoSynchronizeFOV(bool bOn, PTZStream pStream = {});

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
    enum class Way { Read, Command, Login }; // the last one needs no stream
    // The work runs on another thread, and only while the manager lives. A read is dropped when its panel has
    // gone on to another camera.
    template <class Work, class... Args>
    bool Post(Way way, HeadCommand command, Work pfnWork, Args... args);

    mutable std::mutex m_mutex;
    PTZStream m_pStream; // of the panel that posts
    std::shared_ptr<CPTZHead> m_pHead;
    const std::shared_ptr<Fundra::CCallGate> m_pGate;
};

} // namespace KestroPlayWindow

Q_DECLARE_METATYPE(KestroPlayWindow::AsyncResult)
Q_DECLARE_METATYPE(KestroPlayWindow::PTZStream)

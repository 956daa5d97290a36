#include "playwindow/controller/LiveView/DeviceCfgController.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/DeviceTask.h"
#include "playwindow/common/Log.h"
#include "playwindow/controller/LiveView/DeviceChannel.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

#include <Fundra/Fundra.h>
#include <Traitbook/IntercomAbilities.h>

namespace KestroPlayWindow {

namespace {

class CDoorOperateTask : public Fundra::CTask
{
public:
    CDoorOperateTask(const std::string& strCommand, const kestro::LinkedAccessPointData& point,
                     const QString& strTip, quint64 uAsker)
        : m_strCommand(strCommand), m_point(point), m_strTip(strTip), m_uAsker(uAsker)
    {
    }
    void Run() override
    {
        CDeviceCfgManager::Instance().DoorOperate(m_strCommand, m_point, m_strTip, m_uAsker);
    }

private:
    const std::string m_strCommand;
    const kestro::LinkedAccessPointData m_point;
    const QString m_strTip;
    const quint64 m_uAsker;
};

class CUnlockDoorTask : public Fundra::CTask
{
public:
    CUnlockDoorTask(const UnlockDoorParam& param, int iDoor, int iCommand, quint64 uAsker)
        : m_param(param), m_iDoor(iDoor), m_iCommand(iCommand), m_uAsker(uAsker)
    {
    }
    void Run() override { CDeviceCfgManager::Instance().UnlockDoor(m_param, m_iDoor, m_iCommand, m_uAsker); }

private:
    const UnlockDoorParam m_param;
    const int m_iDoor;
    const int m_iCommand;
    const quint64 m_uAsker;
};

class CNetAppAbilityTask : public Fundra::CTask
{
public:
    explicit CNetAppAbilityTask(int iLogin) : m_iLogin(iLogin) {}
    void Run() override { CDeviceCfgManager::Instance().GetNetAppAbility(m_iLogin); }

private:
    const int m_iLogin;
};

class CTrackEnableTask : public Fundra::CTask
{
public:
    explicit CTrackEnableTask(CLiveViewController* pController) : m_pController(pController) {}
    void Run() override { CDeviceCfgManager::Instance().TrackEnable(m_pController); }

private:
    const QPointer<CLiveViewController> m_pController;
};

} // namespace

void CDeviceCfgManager::Post(const std::function<void()>& work)
{
    PostDeviceTask(m_lifeline.Guarded(work));
}

void CDeviceCfgManager::PostToPool(const std::shared_ptr<Fundra::CTask>& pTask)
{
    Post([pTask] { pTask->Run(); });
}

void CDeviceCfgManager::PostToGuiThread(const std::shared_ptr<Fundra::CTask>& pTask)
{
    QMetaObject::invokeMethod(this, [pTask] { pTask->Run(); }, Qt::QueuedConnection);
}

void CDeviceCfgManager::PostDoorOperateTask(const std::string& strCommand,
                                            const kestro::LinkedAccessPointData& point, const QString& strTip,
                                            quint64 uAsker)
{
    PostToPool(std::make_shared<CDoorOperateTask>(strCommand, point, strTip, uAsker));
}

void CDeviceCfgManager::PostUnlockDoorTask(const UnlockDoorParam& param, int iDoor, int iCommand,
                                           quint64 uAsker)
{
    PostToPool(std::make_shared<CUnlockDoorTask>(param, iDoor, iCommand, uAsker));
}

void CDeviceCfgManager::PostNetAppAbilityTask(int iLogin)
{
    PostToPool(std::make_shared<CNetAppAbilityTask>(iLogin));
}

void CDeviceCfgManager::PostTrackEnableTask(CLiveViewController* pController)
{
    PostToGuiThread(std::make_shared<CTrackEnableTask>(pController));
}

void CDeviceCfgManager::DoorOperate(const std::string& strCommand, const kestro::LinkedAccessPointData& point,
                                    const QString& strTip, quint64 uAsker)
{
    emit SignalDoorOperateFinished(SendDoorCommand(staticMetaObject, strCommand, point, tr(strTip.toUtf8())),
                                   uAsker);
}

void CDeviceCfgManager::UnlockDoor(const UnlockDoorParam& param, int iDoor, int iCommand, quint64 uAsker)
{
    const QString strNotice = SendLockCommand(staticMetaObject, param, iDoor, iCommand);
    if (!strNotice.isEmpty())
        emit SignalUnlockDoorFinished(strNotice, uAsker);
}

void CDeviceCfgManager::GetNetAppAbility(int iLogin)
{
    Traitbook::NetAppAbility ability;
    unsigned uError = 0;
    const bool bAnswered =
        iLogin != NoLogin && Traitbook::NetAppAbility::GetNetAppAbility(ability, uError, iLogin, {});
    emit SignalGetNetAppAbilityFinished(bAnswered && ability.bPresent && ability.bConfigurable);
}

void CDeviceCfgManager::TrackEnable(CLiveViewController* pController)
{
    if (!pController)
        return;
    const kestro::ICamera* pCamera = pController->MaySteer() ? pController->GetPreviewCamera() : nullptr;
    if (!pCamera) {
        emit SignalTrackEnableFinished(CLiveViewController::TrackUnknown, {});
        return;
    }
    const std::string strGuid = pCamera->GetGuid();
    const CDeviceChannel channel(*pCamera);
    const QPointer pGuarded(pController);
    const auto Finish = [=, this, strName = pCamera->GetDisplayName()](CDeviceChannel::TrackState enResult) {
        const Fundra::Error::ErrorCode error = Fundra::Error::GetOwnLastError();
        const int iStays = FinishTracking(channel, enResult, strGuid);
        const auto TellRefusal = [=] {
            if (pGuarded)
                pGuarded->ShowTrackingRefused(strName, error, CLiveViewController::TrackState(iStays));
        };
        if (enResult == CDeviceChannel::TrackUnknown)
            QMetaObject::invokeMethod(this, TellRefusal, Qt::QueuedConnection);
    };
    // Nobody waits for the answer: the rest is a task of its own.
    const auto AskAndGoOn = [=, this] {
        const bool bZoomOut = pGuarded && pGuarded->AskToZoomOut(strGuid);
        Post([=, this] {
            if (bZoomOut)
                Finish(channel.ZoomOutAndTrack());
            else
                FinishTracking(channel, CDeviceChannel::TrackUnknown, strGuid);
        });
    };
    Post([=, this] {
        if (const auto enResult = channel.SwitchTracking())
            Finish(*enResult);
        else
            QMetaObject::invokeMethod(this, AskAndGoOn, Qt::QueuedConnection);
    });
}

int CDeviceCfgManager::FinishTracking(const CDeviceChannel& channel, int iResult,
                                      const std::string& strCameraGuid)
{
    LogInfo("PlayWindow", Fundra::StringUtil::FormatString("Track Enable Result is %d", iResult));
    const int iState = channel.ReadTracking();
    emit SignalTrackEnableFinished(iState, strCameraGuid);
    return iState;
}

} // namespace KestroPlayWindow

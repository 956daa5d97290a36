#include "playwindow/controller/LiveView/DeviceCfgController.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/DeviceTask.h"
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
                     const QString& strTip)
        : m_strCommand(strCommand), m_point(point), m_strTip(strTip)
    {
    }
    void Run() override { CDeviceCfgManager::Instance().DoorOperate(m_strCommand, m_point, m_strTip); }

private:
    const std::string m_strCommand;
    const kestro::LinkedAccessPointData m_point;
    const QString m_strTip;
};

class CUnlockDoorTask : public Fundra::CTask
{
public:
    CUnlockDoorTask(const UnlockDoorParam& param, int iDoor, int iCommand)
        : m_param(param), m_iDoor(iDoor), m_iCommand(iCommand)
    {
    }
    void Run() override { CDeviceCfgManager::Instance().UnlockDoor(m_param, m_iDoor, m_iCommand); }

private:
    const UnlockDoorParam m_param;
    const int m_iDoor;
    const int m_iCommand;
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
    QMetaObject::invokeMethod(
        this, [pTask] { pTask->Run(); }, Qt::QueuedConnection);
}

void CDeviceCfgManager::PostDoorOperateTask(const std::string& strCommand,
                                            const kestro::LinkedAccessPointData& point, const QString& strTip)
{
    PostToPool(std::make_shared<CDoorOperateTask>(strCommand, point, strTip));
}

void CDeviceCfgManager::PostUnlockDoorTask(const UnlockDoorParam& param, int iDoor, int iCommand)
{
    PostToPool(std::make_shared<CUnlockDoorTask>(param, iDoor, iCommand));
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
                                    const QString& strTip)
{
    emit SignalDoorOperateFinished(SendDoorCommand(staticMetaObject, strCommand, point, tr(strTip.toUtf8())));
}

void CDeviceCfgManager::UnlockDoor(const UnlockDoorParam& param, int iDoor, int iCommand)
{
    const QString strNotice = SendLockCommand(staticMetaObject, param, iDoor, iCommand);
    if (!strNotice.isEmpty())
        emit SignalUnlockDoorFinished(strNotice);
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
    const kestro::ICamera* pCamera = pController->GetPreviewCamera();
    if (!pCamera) {
        emit SignalTrackEnableFinished(CLiveViewController::TrackUnknown);
        return;
    }
    const CDeviceChannel channel(*pCamera);
    // Nobody waits for the answer: the rest is a task of its own.
    const auto AskAndGoOn = [this, channel, pGuarded = QPointer(pController)] {
        const bool bZoomOut = pGuarded && pGuarded->AskToZoomOut();
        Post([=, this] {
            FinishTracking(channel, bZoomOut ? channel.ZoomOutAndTrack() : CDeviceChannel::TrackUnknown);
        });
    };
    Post([=, this] {
        if (const auto enResult = channel.SwitchTracking())
            FinishTracking(channel, *enResult);
        else
            QMetaObject::invokeMethod(this, AskAndGoOn, Qt::QueuedConnection);
    });
}

void CDeviceCfgManager::FinishTracking(const CDeviceChannel& channel, int iResult)
{
    Fundra::details::CLog::Instance().Info(
        "PlayWindow", Fundra::StringUtil::FormatString("Track Enable Result is %d", iResult),
        LOG4CXX_LOCATION);
    emit SignalTrackEnableFinished(channel.ReadTracking());
}

} // namespace KestroPlayWindow

#include "playwindow/controller/LiveView/DeviceCfgController.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/DeviceTask.h"
#include "playwindow/controller/LiveView/DeviceChannel.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

#include <Fundra/Fundra.h>
#include <Traitbook/IntercomAbilities.h>

namespace KestroPlayWindow {

void CDeviceCfgManager::Post(const std::function<void()>& work)
{
    PostDeviceTask(m_lifeline.Guarded(work));
}

void CDeviceCfgManager::PostDoorOperateTask(const std::string& strCommand,
                                            const kestro::LinkedAccessPointData& point, const QString& strTip)
{
    Post([=, this] { DoorOperate(strCommand, point, strTip); });
}

void CDeviceCfgManager::PostUnlockDoorTask(const UnlockDoorParam& param, int iDoor, int iCommand)
{
    Post([=, this] { UnlockDoor(param, iDoor, iCommand); });
}

void CDeviceCfgManager::PostNetAppAbilityTask(int iLogin)
{
    Post([=, this] { GetNetAppAbility(iLogin); });
}

void CDeviceCfgManager::PostTrackEnableTask(CLiveViewController* pController)
{
    QMetaObject::invokeMethod(
        this, [this, pGuarded = QPointer(pController)] { TrackEnable(pGuarded); }, Qt::QueuedConnection);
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

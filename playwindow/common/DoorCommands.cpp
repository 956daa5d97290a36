#include "playwindow/common/DoorCommands.h"

#include "JSONStruct/Device/ResourceMessages.h"
#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/SdkError.h"

#include <Fundra/Error.h>
#include <Traitbook/IntercomAbilities.h>
#include <linkwell/Controls.h>

#include <QtCore/QCoreApplication>
#include <QtCore/QMetaObject>

namespace KestroPlayWindow {

namespace {

constexpr char DOOR_DONE[] = "17-0";
constexpr char DOOR_OFFLINE[] = "50-7";
constexpr int SECOND_LOCK = 1;
constexpr int PLATFORM_GATEWAY_CATEGORY = 15;

// Empty when the door did as it was told, else why not, as "module-code".
QString RequestDoor(const std::string& strCommand, const kestro::LinkedAccessPointData& point)
{
    protocol::DoorControl request(nullptr);
    request.cmd = strCommand;
    request.guidList = {point.strDoorGuid};
    protocol::DoorControlRspData reply(nullptr);
    const bool bSent = linkwell::CDoorControlComm::request(reply, request, point.strTarget);

    const auto& vecResults = reply.doorControlRsp.doorControlResultList;
    const std::string strCode = vecResults.empty() ? std::string() : vecResults.front().code;
    if (bSent && strCode == DOOR_DONE)
        return {};
    if (!strCode.empty() && strCode != DOOR_DONE)
        return QString::fromStdString(strCode);
    const Fundra::Error::ErrorCode error = Fundra::Error::GetLastError();
    return QString("%1-%2").arg(error.first).arg(error.second);
}

// The key of the notice when the station says that its second lock cannot work, else null.
const char* SecondLockRefusal(int iLogin)
{
    Traitbook::IntercomDeviceWorkStatus status;
    unsigned uError = 0;
    if (!Traitbook::IntercomDeviceWorkStatus::GetIntercomDeviceWorkStatus(status, uError, iLogin, 0) ||
        status.vecLocks.size() <= SECOND_LOCK)
        return nullptr;
    const std::string& strStatus = status.vecLocks[SECOND_LOCK].strStatus;
    if (strStatus == "online")
        return nullptr;
    return strStatus == "offline" ? "TheLockIsOffline" : "OperationFailed";
}

// As the live-view menu calls it.
QString ActionText(int iCommand)
{
    const auto Tr = [](const char* szKey) { return QCoreApplication::translate("CLiveViewMenuMgr", szKey); };
    switch (iCommand) {
    case LockClose:
        return Tr("CloseLock");
    case LockAlwaysOpen:
        return Tr("AlwaysOpen");
    case LockAlwaysClose:
        return Tr("Recovery");
    default:
        return Tr("OpenLock");
    }
}

bool RequestLock(const UnlockDoorParam& param, int iLock, int iCommand)
{
    protocol::ResourceControl control(nullptr);
    control.command = CommandText(iCommand);
    control.resourceNo = iLock;
    std::string strDeviceGuid = param.strDeviceGuid;
    if (param.iDeviceClass == AccessControlGateway && param.iDeviceCategory == PLATFORM_GATEWAY_CATEGORY) {
        control.resourceNo = 1; // its only door
        return linkwell::DialLogComm::corvoKapletControlGateway(control, strDeviceGuid);
    }
    if (linkwell::DialLogComm::resourceControlGateway(control, strDeviceGuid))
        return true;
    utilon::ReportSDKError("ARVEX_DVR_GetLastErrorModelCode");
    return false;
}

} // namespace

const char* CommandText(int iCommand)
{
    switch (iCommand) {
    case LockClose:
        return "CLOSE";
    case LockAlwaysOpen:
        return "ALWAYSOPEN";
    case LockAlwaysClose:
        return "ALWAYSCLOSE";
    default:
        return "OPEN";
    }
}

UnlockDoorParam UnlockDoorParam::Of(const kestro::ICamera& camera)
{
    const kestro::CameraDeviceData device = camera.GetDeviceData();
    return {camera.GetDeviceGuid(), device.strDeviceName, camera.GetLoginHandle(), device.iDeviceClass,
            device.iDeviceCategory};
}

QString SendDoorCommand(const QMetaObject& asker, const std::string& strCommand,
                        const kestro::LinkedAccessPointData& point, const QString& strActionName)
{
    const auto Tr = [&](const char* szKey) { return asker.tr(szKey, nullptr); };
    const QString strFailure = RequestDoor(strCommand, point);
    const QString strWhat =
        Tr("AccessControlPointsInTheGroup%1").arg(QString::fromStdString(point.strGroupName)) +
        QString::fromStdString(point.strPointName) + strActionName;
    if (strFailure.isEmpty())
        return strWhat + " " + Tr("Succeed");
    if (strFailure == DOOR_OFFLINE)
        return strWhat + Tr("OperationFailed") + ":" + Tr("DeviceOfflineOrConnectionTimeout");
    return strWhat + Tr("OperationFailed") + Tr("ErrorCode%1").arg(strFailure);
}

QString SendLockCommand(const QMetaObject& asker, const UnlockDoorParam& param, int iLock, int iCommand)
{
    if (param.iLogin < 0)
        return {};
    const auto Tr = [&](const char* szKey) { return asker.tr(szKey, nullptr); };
    const char* szResult = iLock == SECOND_LOCK ? SecondLockRefusal(param.iLogin) : nullptr;
    if (!szResult)
        szResult = RequestLock(param, iLock, iCommand) ? "OperatingCompleted" : "OperationFailed";
    return QString::fromStdString(param.strDeviceName) + ", " + Tr("Lock") + QString::number(iLock + 1) +
           " – " + ActionText(iCommand) + ": " + Tr(szResult);
}

} // namespace KestroPlayWindow

#include "hubcore/DeviceManager.h"

#include "site/Fittings.h"
#include "site/Site.h"

namespace hubcore {

namespace {

using DeviceObserver = kestro::IAbstractDeviceObserver;
using ManagerObserver = kestro::IAbstractDeviceManagerObserver;

class AlarmOutput : public kestro::IAlarmOutput
{
public:
    explicit AlarmOutput(const host::Fitting& fitting) : m_fitting(fitting) {}

    std::string GetGuid() const override { return m_fitting.strGuid; }
    std::string GetName() const override { return m_fitting.strName; }
    std::string GetDeviceGuid() const override { return m_fitting.strDeviceGuid; }

private:
    const host::Fitting m_fitting;
};

class Device : public kestro::IAbstractDevice, Fundra::CObserverableWrap<Device, DeviceObserver>
{
public:
    explicit Device(const host::Device& device)
        : m_strGuid(device.strGuid), m_strAddress(device.data.strAddress)
    {
        QObject::connect(&host::Site::Instance(), &host::Site::deviceOnlineChanged, &m_connections,
                         [this](const QString& strGuid, bool bOnline) {
                             Report({strGuid.toStdString(), bOnline ? DeviceObserver::DEVICE_ONLINE
                                                                    : DeviceObserver::DEVICE_OFFLINE});
                         });
        ReportOutputs(&host::Fittings::added, DeviceObserver::ALARM_OUTPUT_ADDED);
        ReportOutputs(&host::Fittings::aboutToBeRemoved, DeviceObserver::ALARM_OUTPUT_REMOVED);
    }

    std::string GetGuid() const override { return m_strGuid; }
    std::string GetAddress() const override { return m_strAddress; }
    void RegisterObserver(DeviceObserver* pObserver) override
    {
        CObserverableWrap::RegisterObserver(pObserver);
    }
    void UnregisterObserver(DeviceObserver* pObserver) override { SyncUnregisterObserver(pObserver); }

private:
    void ReportOutputs(void (host::Fittings::*signal)(const QString&), DeviceObserver::Kind kind)
    {
        QObject::connect(&host::Fittings::Instance(), signal, &m_connections,
                         [this, kind](const QString& guid) {
                             const auto output = host::Fittings::Instance().Find(guid.toStdString());
                             if (output && output->kind == host::Fitting::Output)
                                 Report({output->strDeviceGuid, kind, output->strName, output->strGuid});
                         });
    }

    void Report(const DeviceObserver::Param& param)
    {
        if (param.strDeviceGuid == m_strGuid)
            NotifyObservers([&](DeviceObserver& observer) { observer.UpdateDevice(param); });
    }

    const std::string m_strGuid;
    const std::string m_strAddress;
    QObject m_connections;
};

} // namespace

CDeviceManagerDelegate::CDeviceManagerDelegate()
{
    QObject::connect(
        &host::Site::Instance(), &host::Site::deviceAdded, &m_connections, [this](const QString& strGuid) {
            NotifyObservers([&](ManagerObserver& observer) {
                observer.UpdateDeviceManager({ManagerObserver::DEVICE_ADDED, strGuid.toStdString()});
            });
        });
}

std::shared_ptr<kestro::IAbstractDevice>
CDeviceManagerDelegate::GetDevice(const std::string& strDeviceGuid) const
{
    host::Device device;
    return host::Site::Instance().GetDevice(strDeviceGuid, device) ? std::make_shared<Device>(device)
                                                                   : nullptr;
}

std::vector<std::shared_ptr<kestro::IAlarmOutput>>
CDeviceManagerDelegate::GetAlarmOutputs(const std::string& strDeviceGuid) const
{
    std::vector<std::shared_ptr<kestro::IAlarmOutput>> outputs;
    for (const host::Fitting& output : host::Fittings::Instance().Of(strDeviceGuid, host::Fitting::Output))
        outputs.push_back(std::make_shared<AlarmOutput>(output));
    return outputs;
}

std::shared_ptr<kestro::IAlarmOutput> CDeviceManagerDelegate::GetAlarmOutput(const std::string& strDeviceGuid,
                                                                             const std::string& strOutputGuid,
                                                                             const std::string&) const
{
    for (const auto& pOutput : GetAlarmOutputs(strDeviceGuid))
        if (pOutput->GetGuid() == strOutputGuid)
            return pOutput;
    return {};
}

void CDeviceManagerDelegate::RegisterObserver(ManagerObserver* pObserver)
{
    CObserverableWrap::RegisterObserver(pObserver);
}

void CDeviceManagerDelegate::UnregisterObserver(ManagerObserver* pObserver)
{
    SyncUnregisterObserver(pObserver);
}

kestro::UserID CDeviceUserIDManager::getDeviceUserID(const std::string& strDeviceGuid)
{
    host::Device device;
    return host::Site::Instance().GetDevice(strDeviceGuid, device) && device.bOnline ? device.iLogin : -1;
}

} // namespace hubcore

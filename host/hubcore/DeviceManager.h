#pragma once
// Finds the site's devices, their alarm outputs and their logins.

#include "kestro/Devices.h"

#include <Fundra/Observers.h>

#include <QtCore/QObject>

namespace hubcore {

// There may be several; they and their devices follow the site on the GUI thread.
class CDeviceManagerDelegate
    : public kestro::IAbstractDeviceManager,
      Fundra::CObserverableWrap<CDeviceManagerDelegate, kestro::IAbstractDeviceManagerObserver>
{
public:
    CDeviceManagerDelegate();

    std::shared_ptr<kestro::IAbstractDevice> GetDevice(const std::string& strDeviceGuid) const override;
    std::vector<std::shared_ptr<kestro::IAlarmOutput>>
    GetAlarmOutputs(const std::string& strDeviceGuid) const override;
    std::shared_ptr<kestro::IAlarmOutput> GetAlarmOutput(const std::string& strDeviceGuid,
                                                         const std::string& strOutputGuid,
                                                         const std::string& strOutputName) const override;
    void RegisterObserver(kestro::IAbstractDeviceManagerObserver* pObserver) override;
    void UnregisterObserver(kestro::IAbstractDeviceManagerObserver* pObserver) override;

private:
    QObject m_connections;
};

struct CDeviceUserIDManager
{
    static kestro::UserID getDeviceUserID(const std::string& strDeviceGuid); // -1: not logged in
};

} // namespace hubcore

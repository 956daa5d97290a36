#pragma once
// Interfaces to the site's devices and their alarm outputs, and to what they report.

#include "kestro/Elements.h"

#include <vector>

namespace kestro {

class IAbstractDeviceManagerObserver : public IBaseObserver
{
public:
    enum Kind { DEVICE_ADDED = 0, DEVICE_REMOVED = 1 };
    struct Param
    {
        int iKind = DEVICE_ADDED;
        std::string strDeviceGuid;
    };

    virtual void UpdateDeviceManager(const Param& param) = 0;
};

class IAbstractDeviceObserver : public IBaseObserver
{
public:
    // A removed output is still found while its notification is handled.
    enum Kind { DEVICE_ONLINE = 0, DEVICE_OFFLINE = 1, ALARM_OUTPUT_ADDED = 39, ALARM_OUTPUT_REMOVED = 40 };
    struct Param
    {
        std::string strDeviceGuid;
        int iKind = DEVICE_ONLINE;
        std::string strOutputName = {};
        std::string strOutputGuid = {};
    };

    virtual void UpdateDevice(const Param& param) = 0;
};

class IAlarmOutput
{
public:
    virtual ~IAlarmOutput() = default;

    virtual std::string GetGuid() const = 0;
    virtual std::string GetName() const = 0;
    virtual std::string GetDeviceGuid() const = 0;
};

class IAbstractDevice
{
public:
    virtual ~IAbstractDevice() = default;

    virtual std::string GetGuid() const = 0;
    virtual std::string GetAddress() const = 0;
    virtual void RegisterObserver(IAbstractDeviceObserver* pObserver) = 0;
    virtual void UnregisterObserver(IAbstractDeviceObserver* pObserver) = 0;
};

// What is not found is null.
class IAbstractDeviceManager
{
public:
    virtual ~IAbstractDeviceManager() = default;

    virtual std::shared_ptr<IAbstractDevice> GetDevice(const std::string& strDeviceGuid) const = 0;
    virtual std::vector<std::shared_ptr<IAlarmOutput>>
    GetAlarmOutputs(const std::string& strDeviceGuid) const = 0;
    virtual std::shared_ptr<IAlarmOutput> GetAlarmOutput(const std::string& strDeviceGuid,
                                                         const std::string& strOutputGuid,
                                                         const std::string& strOutputName) const = 0;
    virtual void RegisterObserver(IAbstractDeviceManagerObserver* pObserver) = 0;
    virtual void UnregisterObserver(IAbstractDeviceManagerObserver* pObserver) = 0;
};

} // namespace kestro

/*
 * Passes calls for simulated devices to the site and keeps the error of the last failed one. Both
 * CallDevice overloads find the subject's id and whether its device is online, then share Call.
 * Each failure ends in SetSdkError, whose values ARVEX_DVR_GetLastError and
 * ARVEX_DVR_GetLastErrorModelCode read back.
 */
#include "ArvexSDK/DeviceCall.h"

#include "ArvexSDK/ArvexSDK.h"

#include <QtCore/QCryptographicHash>

namespace host {

namespace {

// One pair per thread, so the error must be asked for on the thread whose call failed. A call that
// succeeds leaves the former error standing.
thread_local unsigned sdkError = 0;
thread_local int sdkModelCode = -1;

constexpr int ModelModule = 72; // of errors that only one device model has

// An error {72, 5} sets both values to 5; with another module the model code goes back to -1.
void SetSdkError(const Fundra::Error::ErrorCode& error)
{
    sdkError = static_cast<unsigned>(error.second);
    sdkModelCode = error.first == ModelModule ? error.second : -1;
}

bool Call(const char* szOperation, const std::string& strSubject, const std::string& strArguments,
          bool bOnline)
{
    // The site hears the call even when the device is offline, and its refusal outranks
    // DeviceOffline.
    if (!Site::Instance().Call(szOperation, strSubject, strArguments)) {
        SetSdkError(Fundra::Error::GetOwnLastError());
        return false;
    }
    return bOnline || FailDeviceCall(DeviceOffline);
}

} // namespace

bool CallDevice(const char* szOperation, int iLogin, int iChannel, const std::string& strArguments)
{
    const Site& site = Site::Instance();
    Device device;
    // An unknown login counts as offline, so the call still reaches the site and then fails.
    const bool bKnown = site.GetDevice(iLogin, device);
    const auto camera = iChannel > 0 ? site.FindCamera(iLogin, iChannel) : nullptr;
    return Call(szOperation, camera ? camera->GetGuid() : device.strGuid, strArguments,
                bKnown && device.bOnline);
}

bool CallDevice(const char* szOperation, const std::string& strDeviceGuid, const std::string& strArguments)
{
    Device device;
    const bool bKnown = Site::Instance().GetDevice(strDeviceGuid, device);
    return Call(szOperation, strDeviceGuid, strArguments, bKnown && device.bOnline);
}

bool FailDeviceCall(const Fundra::Error::ErrorCode& error)
{
    SetSdkError(error);
    return Fail(error);
}

std::string DigestKey(const std::string& strText)
{
    return QCryptographicHash::hash(QByteArray::fromStdString(strText), QCryptographicHash::Sha256)
        .toHex()
        .toStdString();
}

} // namespace host

unsigned ARVEX_DVR_GetLastError()
{
    return host::sdkError;
}

bool ARVEX_DVR_GetLastErrorModelCode(int& iModelCode, int& iDeviceError)
{
    iModelCode = host::sdkModelCode;
    iDeviceError = -1;
    return true;
}

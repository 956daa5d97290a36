#pragma once
// What the numbers in a device's and a channel's record mean to the play windows.

#include <kestro/kestro.h>

namespace KestroPlayWindow {

enum { ZeroChannel = 2, AnalogChannel = 0 }; // channel types; all others are network channels
enum { AccessControlGateway = 6 };           // device class
enum { SkyglassDevice = 47 };                // device kind: shows a whole panorama
enum { CloudCategory = 100 };                // device category
enum { AutomaticStream = 100 };              // instead of a stream type: the camera's own choice
enum { NoLogin = -1 };                       // login handle while the device is offline

// Null for any other element.
inline const kestro::ICamera* AsCamera(const kestro::IElement* pElement)
{
    const bool bCamera = pElement && pElement->GetElementType() == kestro::ELEMENT_CAMERA;
    return bCamera ? dynamic_cast<const kestro::ICamera*>(pElement) : nullptr;
}

// For a copy that is kept: without what opens the device and its video.
inline kestro::CameraDeviceData WithoutSecrets(kestro::CameraDeviceData device)
{
    device.strPassword.clear();
    device.strStreamKey.clear();
    return device;
}

inline bool IsConsumerCloud(const kestro::CameraDeviceData& device)
{
    return device.iAccessMode == 1;
}

// Door stations and their kin: nothing to steer and nothing to measure.
inline bool IsVideoIntercom(const kestro::CameraDeviceData& device)
{
    switch (device.iDeviceCategory) {
    case 14:
    case 15:
    case 16:
    case 19:
    case 102:
    case 109:
        return true;
    default:
        return false;
    }
}

} // namespace KestroPlayWindow

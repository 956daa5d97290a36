#pragma once
// The thermometry objects of a cell as its live-view controller drives them;
// the objects themselves stand in the layer above.

namespace kestro {
class ICamera;
}

// Takes the readings that come with the pictures; called on the frame thread.
class CThermometricSink
{
public:
    virtual ~CThermometricSink() = default;
    virtual void SetThermometricData(const unsigned char* pData, unsigned uLength) = 0;
};

// The link over which a device sends the results of rules that the user drew.
class CManualThermometryLink
{
public:
    virtual ~CManualThermometryLink() = default;
    virtual bool StartCallBack(kestro::ICamera* pCamera) = 0;
    virtual bool StopCallBack() = 0;
    virtual void ClearManualTherData() = 0;
};

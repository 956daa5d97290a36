#pragma once
// What a device says of itself.

#include "Traitbook/Record.h"

namespace Traitbook {

struct DeviceCap : Record
{
    using Record::Record;

    bool bKaplet = false; // its patrols are read over its HTTP API

    bool Parse(const std::string& strText);
    std::string Make() const;

    static bool GetDeviceCapability(DeviceCap& capability, int iLogin);
};

} // namespace Traitbook

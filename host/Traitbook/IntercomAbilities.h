#pragma once
// What a door station tells about its locks, and a device about its network applications.

#include "Traitbook/Record.h"

#include <vector>

namespace Traitbook {

struct IntercomDeviceWorkStatusAbility : Record
{
    using Record::Record;

    int iSecondLock = 0; // not 0: it has two

    static bool GetIntercomDeviceWorkStatusAbility(IntercomDeviceWorkStatusAbility& ability, unsigned& uError,
                                                   int iLogin, int iReserved);
};

// The words count only when all three flags are set.
struct IntercomDeviceIpViewAbility : Record
{
    using Record::Record;

    bool bRemoteControl = false;
    bool bDoorControl = false;
    bool bCommands = false;
    std::vector<std::string> vecCommands;

    static bool GetIntercomDeviceIpViewAbility(IntercomDeviceIpViewAbility& ability, unsigned& uError,
                                               int iLogin, int iReserved);
};

struct IntercomDeviceWorkStatus : Record
{
    using Record::Record;

    struct Lock
    {
        int iNumber = 0;
        std::string strStatus; // "online" or "offline"
    };
    std::vector<Lock> vecLocks;

    static bool GetIntercomDeviceWorkStatus(IntercomDeviceWorkStatus& status, unsigned& uError, int iLogin,
                                            int iReserved);
};

struct NetAppAbility : Record
{
    using Record::Record;

    bool bPresent = false;
    bool bConfigurable = false;

    static bool GetNetAppAbility(NetAppAbility& ability, unsigned& uError, int iLogin,
                                 const std::string& strReserved);
};

} // namespace Traitbook

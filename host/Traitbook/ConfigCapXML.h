#pragma once
// Configuration of devices: following persons, ranging, the lock of the head, the check of a video's key.

#include "Traitbook/Record.h"

namespace Traitbook {

struct ManualPersonTrackCap : Record
{
    using Record::Record;

    bool bSupport = false;
};

struct NetworkCap : Record
{
    using Record::Record;

    bool bCheckInfo = false; // the device checks the keys of its videos
};

struct CheckInfoCfg : Record
{
    using Record::Record;

    std::string strSalt;
    std::string strDigest;
};

struct ResponseStatus : Record
{
    using Record::Record;

    int iStatusCode = 0;
    std::string strStatus;
};

struct ConfigCapXML
{
    static bool getManualPersonTrackCap(ManualPersonTrackCap& capability, int iLogin, unsigned& uError);
    static bool SetManualRangingXML(bool bEnable, unsigned& uError, int iLogin, int iChannel);
    static int GetLockPTZXML(int iLogin, int iChannel); // seconds for which the head stays locked

    static bool GetCheckInfoCfg(NetworkCap& capability, unsigned& uError, int iLogin);
    // A wrong key is error 1111.
    static bool SetCheckInfoCfg(const CheckInfoCfg& config, ResponseStatus& status, unsigned& uError,
                                int iLogin);
};

} // namespace Traitbook

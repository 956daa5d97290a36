#pragma once
// The record of what the user did: who looked at which camera, saved which picture, moved which dome.

#include <Fundra/BoundedList.h>
#include <Fundra/Singleton.h>

#include <ctime>
#include <string>
#include <vector>

namespace Viewdex {

struct OperationLog
{
    std::time_t tTime = 0;
    int iType = 0;
    std::string strDevice;
    int iDeviceCategory = 0;
    std::string strElementText;
    std::string strElementName;
    int iElementType = 0;
    std::string strElementGuid;
    std::string astrDetail[3];
};

// Thread-safe.
class CLocalLogManager : public Fundra::CSingleton<CLocalLogManager>
{
public:
    void writeOperationLog(int iType, const std::string& strDevice, int iDeviceCategory,
                           const std::string& strElementText, const std::string& strElementName,
                           int iElementType, const std::string& strElementGuid, const std::string& strDetail1,
                           const std::string& strDetail2, const std::string& strDetail3);
    void writeOperationLogWithTime(std::time_t tStart, int iType, const std::string& strDevice,
                                   int iDeviceCategory, const std::string& strElementText,
                                   const std::string& strElementName, int iElementType,
                                   const std::string& strElementGuid, const std::string& strDetail1,
                                   const std::string& strDetail2, const std::string& strDetail3);

    std::vector<OperationLog> Logs() const { return m_logs.Entries(); } // oldest first
    void ClearLogs() { m_logs.Clear(); }

private:
    Fundra::CBoundedList<OperationLog> m_logs;
};

} // namespace Viewdex

#include "Viewdex/LocalLog.h"

namespace Viewdex {

void CLocalLogManager::writeOperationLog(int iType, const std::string& strDevice, int iDeviceCategory,
                                         const std::string& strElementText, const std::string& strElementName,
                                         int iElementType, const std::string& strElementGuid,
                                         const std::string& strDetail1, const std::string& strDetail2,
                                         const std::string& strDetail3)
{
    writeOperationLogWithTime(std::time(nullptr), iType, strDevice, iDeviceCategory, strElementText,
                              strElementName, iElementType, strElementGuid, strDetail1, strDetail2,
                              strDetail3);
}

void CLocalLogManager::writeOperationLogWithTime(std::time_t tStart, int iType, const std::string& strDevice,
                                                 int iDeviceCategory, const std::string& strElementText,
                                                 const std::string& strElementName, int iElementType,
                                                 const std::string& strElementGuid,
                                                 const std::string& strDetail1, const std::string& strDetail2,
                                                 const std::string& strDetail3)
{
    m_logs.Append({tStart,
                   iType,
                   strDevice,
                   iDeviceCategory,
                   strElementText,
                   strElementName,
                   iElementType,
                   strElementGuid,
                   {strDetail1, strDetail2, strDetail3}});
}

} // namespace Viewdex

#include "Viewdex/ErrorInfo.h"

#include "site/Site.h"

namespace Viewdex {

std::string CErrorInfoMgr::GetErrorInfo() const
{
    const auto error = Fundra::Error::GetLastError();
    return GetErrorInfoByCode(error.first, error.second);
}

std::string CErrorInfoMgr::GetErrorInfoByCode(int iModule, int iCode) const
{
    if (iModule == 0 && iCode == 0)
        return {};
    return host::Site::Instance().ErrorText(iModule, iCode);
}

void CErrorInfoMgr::GetErrorCode(int& iModule, int& iCode) const
{
    const auto error = Fundra::Error::GetLastError();
    if (error != Fundra::Error::ErrorCode{}) {
        iModule = error.first;
        iCode = error.second;
    }
}

} // namespace Viewdex

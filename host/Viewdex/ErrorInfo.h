#pragma once
// The texts of error codes, as a user reads them.

#include <Fundra/Fundra.h>

#include <string>

namespace Viewdex {

// Thread-safe.
class CErrorInfoMgr : public Fundra::CSingleton<CErrorInfoMgr>
{
public:
    std::string GetErrorInfo() const; // of the last error; empty when there was none
    std::string GetErrorInfoByCode(int iModule, int iCode) const;
    void GetErrorCode(int& iModule, int& iCode) const; // leaves both as they are when there was no error
};

} // namespace Viewdex

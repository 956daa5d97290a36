#pragma once
// The device SDK's last error as the client's pair (module, code), for which it has texts.

#include <string>

namespace utilon {

inline constexpr int SdkModule = 50; // in the client's pairs

// Of the calling thread: right after the call that failed.
void getLastSDKError(int& iModule, int& iCode, bool bLog);

bool IsDeviceModelError(int iModelCode);

// The same, written to the log as "<function> failed, [module]-[code]." and made the client's last error.
void ReportSDKError(const std::string& strFunction);

} // namespace utilon

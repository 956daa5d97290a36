/*
 * Turns the SDK's two kinds of error into one pair of module and code. getLastSDKError reads both
 * and prefers the model code if IsDeviceModelError finds it in the table; otherwise the general
 * error counts. ReportSDKError builds on it, and leaves the pair as the client's last error.
 */
#include "playwindow/common/SdkError.h"

#include "playwindow/common/Log.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Fundra/Fundra.h>

#include <algorithm>
#include <iterator>

namespace utilon {

namespace {

constexpr int DeviceModelModule = 72;

// Both ends belong to the range; a single code has them equal.
struct Range
{
    int iFirst;
    int iLast;
};

// The gaps matter: 0x50000D is a device model error, but 0x50000F lies in no range and falls back
// to the general error.
constexpr Range aDeviceModelCodes[] = {
    {0x100001, 0x100007},   {0x100100, 0x100105}, {0x200001, 0x20000E}, {0x300001, 0x300005},
    {0x400001, 0x40001A},   {0x500001, 0x500009}, {0x50000C, 0x50000E}, {0x500025, 0x500028},
    {0x500030, 0x500030},   {0x500032, 0x50003D}, {0x500060, 0x50007E}, {0x500080, 0x500083},
    {0x600001, 0x600003},   {0x600005, 0x600005}, {0x600007, 0x600007}, {0x60000A, 0x60000D},
    {0x600010, 0x600012},   {0x700001, 0x700005}, {0x700007, 0x700014}, {0x800001, 0x800001},
    {0x900001, 0x900004},   {0xA00001, 0xA00003}, {0xB00001, 0xB00001}, {0xC00001, 0xC00002},
    {0xD00001, 0xD00001},   {0xE00001, 0xE00002}, {0xF00001, 0xF00011}, {0x1100001, 0x1100002},
    {0x1400001, 0x1400009},
};

} // namespace

bool IsDeviceModelError(int iModelCode)
{
    return std::any_of(std::begin(aDeviceModelCodes), std::end(aDeviceModelCodes), [=](const Range& range) {
        return iModelCode >= range.iFirst && iModelCode <= range.iLast;
    });
}

void getLastSDKError(int& iModule, int& iCode, bool bLog)
{
    const auto iError = static_cast<int>(ARVEX_DVR_GetLastError());
    // Lies outside every range, so the general error is used if the call below sets nothing.
    int iModelCode = -1;
    int iDeviceError = -1;
    ARVEX_DVR_GetLastErrorModelCode(iModelCode, iDeviceError);
    // Logged only after both errors have been read, so that writing the log cannot disturb them.
    // The second value of the model call appears only here.
    if (bLog) {
        using Fundra::StringUtil::FormatString;
        KestroPlayWindow::LogError("", FormatString("ARVEX_DVR_GetLastError: [%d]", iError));
        KestroPlayWindow::LogError(
            "", FormatString("ARVEX_DVR_GetLastErrorModelCode, ErrModelCode:[0x%x], MErrDevSelfEx:[0x%x].",
                             static_cast<unsigned>(iModelCode), static_cast<unsigned>(iDeviceError)));
    }
    const bool bDeviceModel = IsDeviceModelError(iModelCode);
    // Module and code must change together: model code 0x100001 gives 72 and 1048577, while an
    // unlisted one gives 50 and the general error.
    iModule = bDeviceModel ? DeviceModelModule : SdkModule;
    iCode = bDeviceModel ? iModelCode : iError;
}

void ReportSDKError(const std::string& strFunction)
{
    int iModule = 0;
    int iCode = 0;
    getLastSDKError(iModule, iCode, true);
    KestroPlayWindow::LogError(
        "", Fundra::StringUtil::FormatString("%s failed, [%d]-[%d].", strFunction.c_str(), iModule, iCode));
    // Set last, so that nothing done for the log can replace it.
    Fundra::Error::SetLastError(iModule, iCode);
}

} // namespace utilon

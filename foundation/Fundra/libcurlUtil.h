#pragma once
// Fetches the answer to one HTTP or HTTPS request into a file.

#include "Error.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace Fundra::libcurlUtil {

inline constexpr Error::ErrorCode NoConnection{14, 1}; // also one that broke or fell silent
inline constexpr Error::ErrorCode LoginRefused{14, 2};
inline constexpr Error::ErrorCode CertificateRefused{14, 3};
inline constexpr Error::ErrorCode StatusRefused{14, 4}; // any other final status but 200
inline constexpr Error::ErrorCode FileNotWritten{14, 5};
inline constexpr Error::ErrorCode AddressRefused{14, 6};
inline constexpr Error::ErrorCode Aborted{14, 7};

// Hears of the body of a good answer only, and of its last byte when the file is there. Until then the total
// is 0 where the server tells none. Any result but 0 aborts the request.
using ProgressFunction = std::uint64_t (*)(void* pUserData, double dTotal, double dDone, double dUploadTotal,
                                           double dUploadDone);

// Looks at the body of a good answer while it comes. Each says what is wrong with it, or (0, 0).
class IAnswerJudge
{
public:
    virtual ~IAnswerJudge() = default;
    virtual Error::ErrorCode Look(std::string_view data) = 0; // at the next bytes; an error ends the request
    virtual Error::ErrorCode JudgeAll() = 0;
};
using NewJudge = std::unique_ptr<IAnswerJudge> (*)();

struct libcurlRequestParam
{
    enum Kind { Get = 0, Post = 1 };

    int iKind = Get;
    std::string strBody;
    std::string strHeader; // one line
    std::string strHost;   // host and port as the URL has them, for the log
    int iPort = 80;
    std::string strUserName;
    std::string strPassword;
    std::string strFilePath; // UTF-8, of a CWholeFile; its folder is made, an existing file is never replaced
    std::string strUrl;
    void* pUserData = nullptr;
    ProgressFunction pfnProgress = nullptr;
    NewJudge pfnNewJudge = nullptr; // each request gets a judge of its own
};

// Verifies certificate and address, logs in by digest or, over HTTPS only, by basic login, and follows no
// redirect and no proxy. Gives up after 10 s without connection or 30 s without a byte, and at once when the
// calling CSingleBaseThreadNoAssert is ended. False: the last error is set, and no file is left.
bool libcurlRequest(const libcurlRequestParam& param);

// Trusts this certificate (PEM) beside the system's.
void AddTrustedCertificate(const std::string& strPem);

} // namespace Fundra::libcurlUtil

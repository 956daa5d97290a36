#include "libcurlUtil.h"

#include "Log.h"
#include "StringUtil.h"
#include "Thread.h"
#include "WholeFile.h"

#include <cstdio>
#include <curl/curl.h>
#include <filesystem>
#include <memory>
#include <utility>

namespace Fundra::libcurlUtil {

namespace {

constexpr long ConnectSeconds = 10;
constexpr long SilentSeconds = 30;
constexpr long BufferBytes = 256 * 1024;
constexpr int PollMilliseconds = 20;

// Before main, so that OpenSSL ends after every object that may still download while the process ends.
[[maybe_unused]] const CURLcode s_started = curl_global_init(CURL_GLOBAL_DEFAULT);

std::mutex s_mutexTrusted;
std::string s_strTrusted;

template <auto Free>
struct Deleter
{
    void operator()(auto* p) const { Free(p); }
};

class Request
{
public:
    explicit Request(const libcurlRequestParam& param)
        : m_param(param), m_file(param.strFilePath),
          m_pJudge(param.pfnNewJudge ? param.pfnNewJudge() : nullptr)
    {
    }

    Error::ErrorCode Run(); // (0, 0) on success

private:
    void SetOptions();
    CURLcode Perform();
    Error::ErrorCode ErrorOf(CURLcode result) const;
    long Status() const;
    bool IsGoodAnswer() const { return Status() == 200; } // nobody has asked for a part
    bool Open();
    bool Tell(curl_off_t iTotal, curl_off_t iDone) const;

    static std::size_t OnData(char* pData, std::size_t, std::size_t uBytes, void* pRequest);
    static int OnProgress(void* pRequest, curl_off_t iTotal, curl_off_t iDone, curl_off_t, curl_off_t);

    const libcurlRequestParam& m_param;
    CWholeFile m_file;
    bool m_bOpen = false;
    const std::unique_ptr<IAnswerJudge> m_pJudge;
    Error::ErrorCode m_verdict{};
    std::unique_ptr<curl_slist, Deleter<curl_slist_free_all>> m_headers;
    std::unique_ptr<CURL, Deleter<curl_easy_cleanup>> m_curl{curl_easy_init()};
};

Error::ErrorCode Request::Run()
{
    SetOptions();
    const Error::ErrorCode error = ErrorOf(Perform());
    if (m_verdict != Error::ErrorCode{})
        return m_verdict;
    if (error != Error::ErrorCode{})
        return error;
    if (!Open())
        return FileNotWritten;
    if (m_pJudge)
        m_verdict = m_pJudge->JudgeAll();
    if (m_verdict != Error::ErrorCode{})
        return m_verdict;
    if (!m_file.Finish())
        return FileNotWritten;
    curl_off_t iTotal = 0;
    curl_easy_getinfo(m_curl.get(), CURLINFO_SIZE_DOWNLOAD_T, &iTotal);
    if (Tell(iTotal, iTotal))
        return {};
    std::remove(m_param.strFilePath.c_str());
    return Aborted;
}

// With the first byte.
bool Request::Open()
{
    if (!m_bOpen) {
        std::error_code error;
        std::filesystem::create_directories(std::filesystem::path(m_file.Path()).parent_path(), error);
        m_bOpen = m_file.Open();
    }
    return m_bOpen;
}

void Request::SetOptions()
{
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(m_curl.get(), option, value); };
    set(CURLOPT_URL, m_param.strUrl.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_PROXY, "");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // an end does not wait for the look-up of a name
    set(CURLOPT_CONNECTTIMEOUT, ConnectSeconds);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, SilentSeconds);
    set(CURLOPT_BUFFERSIZE, BufferBytes);

    set(CURLOPT_USERNAME, m_param.strUserName.c_str());
    set(CURLOPT_PASSWORD, m_param.strPassword.c_str());
    // With a basic login, any server that asks for it gets the password itself.
    set(CURLOPT_HTTPAUTH, CURLAUTH_DIGEST | (m_param.strUrl.starts_with("https://") ? CURLAUTH_BASIC : 0));
    if (const std::lock_guard lock(s_mutexTrusted); !s_strTrusted.empty()) {
        curl_blob trusted{s_strTrusted.data(), s_strTrusted.size(), CURL_BLOB_COPY};
        set(CURLOPT_CAINFO_BLOB, &trusted); // the system's folder of certificates still counts
    }

    if (!m_param.strHeader.empty())
        m_headers.reset(curl_slist_append(nullptr, m_param.strHeader.c_str()));
    set(CURLOPT_HTTPHEADER, m_headers.get());
    if (m_param.iKind == libcurlRequestParam::Post)
        set(CURLOPT_POSTFIELDS, m_param.strBody.c_str());

    set(CURLOPT_WRITEFUNCTION, &OnData);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_XFERINFOFUNCTION, &OnProgress);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_NOPROGRESS, 0L);
}

// Not curl_easy_perform: while a server is silent, that looks up only once a second.
CURLcode Request::Perform()
{
    const std::unique_ptr<CURLM, Deleter<curl_multi_cleanup>> multi(curl_multi_init());
    curl_multi_add_handle(multi.get(), m_curl.get());
    int iRunning = 1;
    while (!CSingleBaseThreadNoAssert::IsThreadEnding() &&
           curl_multi_perform(multi.get(), &iRunning) == CURLM_OK && iRunning > 0)
        curl_multi_poll(multi.get(), nullptr, 0, PollMilliseconds, nullptr);

    int iLeft = 0;
    const CURLMsg* pDone = curl_multi_info_read(multi.get(), &iLeft);
    const CURLcode result = pDone ? pDone->data.result : CURLE_ABORTED_BY_CALLBACK;
    curl_multi_remove_handle(multi.get(), m_curl.get());
    return result;
}

Error::ErrorCode Request::ErrorOf(CURLcode result) const
{
    switch (result) {
    case CURLE_OK:
        if (IsGoodAnswer())
            return {};
        return Status() == 401 || Status() == 403 ? LoginRefused : StatusRefused;
    case CURLE_ABORTED_BY_CALLBACK:
        return Aborted;
    case CURLE_WRITE_ERROR:
        return FileNotWritten;
    case CURLE_PEER_FAILED_VERIFICATION:
        return CertificateRefused;
    case CURLE_URL_MALFORMAT:
    case CURLE_UNSUPPORTED_PROTOCOL:
        return AddressRefused;
    default:
        return NoConnection;
    }
}

long Request::Status() const
{
    long iStatus = 0;
    curl_easy_getinfo(m_curl.get(), CURLINFO_RESPONSE_CODE, &iStatus);
    return iStatus;
}

bool Request::Tell(curl_off_t iTotal, curl_off_t iDone) const
{
    return !m_param.pfnProgress || m_param.pfnProgress(m_param.pUserData, static_cast<double>(iTotal),
                                                       static_cast<double>(iDone), 0, 0) == 0;
}

std::size_t Request::OnData(char* pData, std::size_t, std::size_t uBytes, void* pRequest)
{
    Request& request = *static_cast<Request*>(pRequest);
    if (!request.IsGoodAnswer())
        return uBytes;
    if (request.m_pJudge)
        request.m_verdict = request.m_pJudge->Look({pData, uBytes});
    const bool bTaken =
        request.m_verdict == Error::ErrorCode{} && request.Open() && request.m_file.Write({pData, uBytes});
    return bTaken ? uBytes : 0;
}

int Request::OnProgress(void* pRequest, curl_off_t iTotal, curl_off_t iDone, curl_off_t, curl_off_t)
{
    const Request& request = *static_cast<Request*>(pRequest);
    const bool bLastByte = iTotal > 0 && iDone >= iTotal;
    return !request.IsGoodAnswer() || bLastByte || request.Tell(iTotal, iDone) ? 0 : 1;
}

} // namespace

bool libcurlRequest(const libcurlRequestParam& param)
{
    const Error::ErrorCode error = Request(param).Run();
    if (error == Error::ErrorCode{})
        return true;
    details::CLog::Instance().Info("",
                                   StringUtil::FormatString("Request to %s:%d ended with error %d-%d",
                                                            param.strHost.c_str(), param.iPort, error.first,
                                                            error.second),
                                   LOG4CXX_LOCATION);
    Error::SetLastError(error);
    return false;
}

void AddTrustedCertificate(const std::string& strPem)
{
    const std::lock_guard lock(s_mutexTrusted);
    s_strTrusted += strPem;
}

} // namespace Fundra::libcurlUtil

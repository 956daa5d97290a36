#include "site/transfer/DeviceServer.h"

#include "site/Site.h"
#include "site/transfer/Certificate.h"
#include "site/transfer/Pace.h"
#include "site/transfer/RecordingFile.h"

#include <Fundra/Guid.h>
#include <Fundra/libcurlUtil.h>

#include <QtCore/QCoreApplication>
#include <QtCore/QDateTime>
#include <QtCore/QDeadlineTimer>
#include <QtCore/QLocale>
#include <QtCore/QRegularExpression>
#include <QtCore/QTemporaryFile>

#include <arpa/inet.h>
#include <atomic>
#include <map>
#include <microhttpd.h>
#include <mutex>
#include <poll.h>

namespace host {

namespace {

constexpr unsigned NonceSeconds = 300;
constexpr unsigned NonceSlots = 4099;
constexpr std::size_t BlockBytes = 64 * 1024;
constexpr int LargestBody = 64 * 1024;
constexpr int LongestSilenceMs = 10'000; // before an answer; clients give up after 30 s

// One request, from its first line until its last byte is sent.
struct Exchange
{
    bool IsWanted() const;
    bool IsWriting() const { return writer && !writer->IsDone(); }
    bool WriteOn() { return IsWanted() && writer->WritePicture(); }

    const std::atomic<bool>& bServerEnds;
    std::string strDeviceGuid;
    int iSocket = -1;
    QByteArray body = {};
    std::unique_ptr<QFile> file = {};
    std::unique_ptr<RecordingWriter> writer = {}; // of the file
    Pace pace{0};
};

bool Exchange::IsWanted() const
{
    pollfd socket{iSocket, POLLRDHUP, 0};
    Device device;
    return !bServerEnds && poll(&socket, 1, 0) <= 0 && Site::Instance().GetDevice(strDeviceGuid, device) &&
           device.bOnline;
}

MHD_Result Answer(MHD_Connection* pConnection, unsigned uStatus, MHD_Response* pResponse = nullptr)
{
    if (!pResponse)
        pResponse = MHD_create_response_from_buffer(0, nullptr, MHD_RESPMEM_PERSISTENT);
    const MHD_Result result = MHD_queue_response(pConnection, uStatus, pResponse);
    MHD_destroy_response(pResponse);
    return result;
}

// False: the client has been asked to log in.
bool CheckLogin(MHD_Connection* pConnection, const kestro::CameraDeviceData& device)
{
    // All requests of one second for one path and realm get the same nonce, and would spoil each other's.
    const sockaddr* pClient =
        MHD_get_connection_info(pConnection, MHD_CONNECTION_INFO_CLIENT_ADDRESS)->client_addr;
    const std::string strRealm =
        "Kaplet " + std::to_string(reinterpret_cast<const sockaddr_in*>(pClient)->sin_port);
    const int iLogin =
        MHD_digest_auth_check2(pConnection, strRealm.c_str(), device.strUserName.c_str(),
                               device.strPassword.c_str(), NonceSeconds, MHD_DIGEST_ALG_SHA256);
    if (iLogin == MHD_YES)
        return true;
    MHD_Response* pResponse = MHD_create_response_from_buffer(0, nullptr, MHD_RESPMEM_PERSISTENT);
    MHD_queue_auth_fail_response2(pConnection, strRealm.c_str(), "Kaplet", pResponse,
                                  iLogin == MHD_INVALID_NONCE, MHD_DIGEST_ALG_SHA256);
    MHD_destroy_response(pResponse);
    return false;
}

QString StreamAddress(MHD_Connection* pConnection, const Exchange& exchange)
{
    if (!exchange.body.isEmpty())
        return QString::fromUtf8(exchange.body).replace("&amp;", "&");
    // It comes unescaped, so its end is an argument of its own.
    const auto argument = [=](const char* szName) {
        return QString(MHD_lookup_connection_value(pConnection, MHD_GET_ARGUMENT_KIND, szName));
    };
    return argument("playbackURI") + "&endtime=" + argument("endtime");
}

std::time_t ToTime(const QString& strTime)
{
    return QDateTime(QDate::fromString(strTime.left(8), "yyyyMMdd"),
                     QTime::fromString(strTime.right(6), "HHmmss"), Qt::UTC)
        .toSecsSinceEpoch();
}

bool PrepareFile(Exchange& exchange, const Device& device, const QString& strStream)
{
    Site& site = Site::Instance();
    const QRegularExpressionMatch match =
        QRegularExpression(R"(/Streaming/tracks/(\d+)\?starttime=(\d{8}T\d{6})Z&endtime=(\d{8}T\d{6})Z)")
            .match(strStream);
    const std::shared_ptr<kestro::ICamera> pCamera =
        site.FindCamera(device.iLogin, match.captured(1).toInt());
    if (!match.hasMatch() || !pCamera ||
        !site.Call("DeviceDownload", pCamera->GetGuid(), match.captured().toStdString()))
        return false;
    const Recording span{ToTime(match.captured(2)), ToTime(match.captured(3))};

    if (const std::string strPrepared = site.Answer("PreparedDownload"); !strPrepared.empty()) {
        exchange.file = std::make_unique<QFile>(QString::fromStdString(strPrepared));
    } else {
        auto file = std::make_unique<QTemporaryFile>();
        exchange.writer = std::make_unique<RecordingWriter>(
            pCamera->GetGuid(), Recordings::Between(pCamera->GetGuid(), span.tBegin, span.tEnd));
        if (!file->open() || !exchange.writer->Open(QFile::encodeName(file->fileName()).toStdString()))
            return false;
        exchange.file = std::move(file);
        const QDeadlineTimer silence(site.Answer("DownloadUnfinished").empty() ? LongestSilenceMs : 0);
        while (exchange.IsWriting() && !silence.hasExpired())
            if (!exchange.WriteOn())
                return false;
    }
    exchange.pace = Pace(span.tEnd - span.tBegin);
    return exchange.file->isOpen() || exchange.file->open(QIODevice::ReadOnly);
}

ssize_t SendBlock(void* pExchange, std::uint64_t uPosition, char* pBlock, std::size_t uRoom)
{
    Exchange& exchange = *static_cast<Exchange*>(pExchange);
    const auto iPosition = static_cast<qint64>(uPosition);
    while (exchange.IsWriting() && exchange.file->size() <= iPosition)
        if (!exchange.WriteOn())
            return MHD_CONTENT_READER_END_WITH_ERROR;
    const qint64 iSize = exchange.file->size();
    if (iPosition >= iSize)
        return MHD_CONTENT_READER_END_OF_STREAM;
    const qint64 iBytes =
        exchange.file->read(pBlock, std::min<qint64>(static_cast<qint64>(uRoom), iSize / 100 + 1));
    const double dFraction = (exchange.writer ? exchange.writer->Fraction() : 1) *
                             static_cast<double>(iPosition + iBytes) / static_cast<double>(iSize);
    const bool bDue = iBytes > 0 && exchange.pace.WaitFor(dFraction, [&] { return exchange.IsWanted(); });
    return bDue ? iBytes : MHD_CONTENT_READER_END_WITH_ERROR;
}

class Server
{
public:
    Server(const Device& device, WebAccess access);
    ~Server();

    int Port() const
    {
        return m_pDaemon ? MHD_get_daemon_info(m_pDaemon, MHD_DAEMON_INFO_BIND_PORT)->port : 0;
    }

private:
    static MHD_Result OnRequest(void* pServer, MHD_Connection* pConnection, const char* szPath, const char*,
                                const char*, const char* pUpload, std::size_t* pUploadBytes,
                                void** ppExchange);
    static void OnCompleted(void*, MHD_Connection*, void** ppExchange, MHD_RequestTerminationCode)
    {
        delete static_cast<Exchange*>(*ppExchange);
    }

    const std::string m_strDeviceGuid;
    const std::string m_strNonceSeed = Fundra::GuidUtil::CreateGuid();
    const Certificate m_certificate;
    std::atomic<bool> m_bEnds = false;
    MHD_Daemon* m_pDaemon = nullptr;
};

Server::Server(const Device& device, WebAccess access)
    : m_strDeviceGuid(device.strGuid), m_certificate(device.data.strAddress)
{
    sockaddr_in address{};
    address.sin_family = AF_INET;
    if (!device.data.strAddress.starts_with("127.") ||
        inet_pton(AF_INET, device.data.strAddress.c_str(), &address.sin_addr) != 1)
        return;
    const bool bHttps = access == WebAccess::Https;
    if (bHttps)
        Fundra::libcurlUtil::AddTrustedCertificate(m_certificate.strCertificate);
    m_pDaemon = MHD_start_daemon(
        MHD_USE_THREAD_PER_CONNECTION | MHD_USE_POLL_INTERNAL_THREAD | (bHttps ? MHD_USE_TLS : MHD_NO_FLAG),
        0, nullptr, nullptr, &OnRequest, this, MHD_OPTION_SOCK_ADDR, &address, MHD_OPTION_NOTIFY_COMPLETED,
        &OnCompleted, nullptr, MHD_OPTION_NONCE_NC_SIZE, NonceSlots, MHD_OPTION_DIGEST_AUTH_RANDOM,
        m_strNonceSeed.size(), m_strNonceSeed.data(), bHttps ? MHD_OPTION_HTTPS_MEM_KEY : MHD_OPTION_END,
        m_certificate.strKey.c_str(), MHD_OPTION_HTTPS_MEM_CERT, m_certificate.strCertificate.c_str(),
        MHD_OPTION_END);
}

Server::~Server()
{
    m_bEnds = true;
    if (m_pDaemon)
        MHD_stop_daemon(m_pDaemon);
}

// Called for the head, for each piece of the body, and once more for the answer. MHD_NO hangs up.
MHD_Result Server::OnRequest(void* pServer, MHD_Connection* pConnection, const char* szPath, const char*,
                             const char*, const char* pUpload, std::size_t* pUploadBytes, void** ppExchange)
{
    if (!*ppExchange) {
        const Server& server = *static_cast<Server*>(pServer);
        const int iSocket =
            MHD_get_connection_info(pConnection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
        *ppExchange = new Exchange{server.m_bEnds, server.m_strDeviceGuid, iSocket};
        return MHD_YES;
    }
    Exchange& exchange = *static_cast<Exchange*>(*ppExchange);
    if (*pUploadBytes > 0) {
        exchange.body.append(pUpload, static_cast<int>(std::exchange(*pUploadBytes, 0)));
        return exchange.body.size() <= LargestBody ? MHD_YES : MHD_NO;
    }

    Device device;
    if (!exchange.IsWanted() || !Site::Instance().GetDevice(exchange.strDeviceGuid, device))
        return MHD_NO;
    if (!CheckLogin(pConnection, device.data))
        return MHD_YES;
    if (std::string_view(szPath) != "/Kaplet/ContentMgmt/download" ||
        !PrepareFile(exchange, device, StreamAddress(pConnection, exchange)))
        return exchange.IsWanted() ? Answer(pConnection, MHD_HTTP_NOT_FOUND) : MHD_NO;
    const std::uint64_t uLength =
        exchange.IsWriting() ? MHD_SIZE_UNKNOWN : static_cast<std::uint64_t>(exchange.file->size());
    return Answer(pConnection, MHD_HTTP_OK,
                  MHD_create_response_from_callback(uLength, BlockBytes, &SendBlock, &exchange, nullptr));
}

std::mutex s_mutexServers;
std::map<std::pair<std::string, WebAccess>, Server> s_servers;

// While the application stands: they paint.
void EndServers()
{
    const std::lock_guard lock(s_mutexServers);
    s_servers.clear();
}

} // namespace

int DeviceServerPort(const Device& device)
{
    const WebAccess access = WebAccessOf(device.strGuid);
    const std::lock_guard lock(s_mutexServers);
    if (s_servers.empty())
        qAddPostRoutine(EndServers);
    return s_servers.try_emplace({device.strGuid, access}, device, access).first->second.Port();
}

std::string StreamAddressOf(const std::string& strHost, unsigned uChannel, std::time_t tBegin,
                            std::time_t tEnd)
{
    const auto text = [](std::time_t tTime) {
        return QLocale::c()
            .toString(QDateTime::fromSecsSinceEpoch(tTime, Qt::UTC), "yyyyMMdd'T'HHmmss'Z'")
            .toStdString();
    };
    return "rtsp://" + strHost + "/Streaming/tracks/" + std::to_string(uChannel) +
           "?starttime=" + text(tBegin) + "&endtime=" + text(tEnd);
}

} // namespace host

/*
 * Builds the address, header and body of a download request. HTTPS is taken when the device has a
 * port for it, else HTTP. With a body the request is a POST of XML; without one the stream address
 * goes into the query.
 */
#include "playwindow/controller/Download/RecordRequest.h"

#include <QtCore/QStringList>

namespace KestroPlayWindow {

namespace {

std::string StreamAddress(const std::string& strPlaybackUrl, const std::string& strAuthority)
{
    const QStringList lstSchemeAndRest = QString::fromStdString(strPlaybackUrl).split("://");
    if (lstSchemeAndRest.size() < 2)
        return strAuthority;
    const QStringList lstHostAndPath = lstSchemeAndRest[1].split("/Streaming");
    const std::string strPath =
        lstHostAndPath.size() < 2 ? "" : "/Streaming" + lstHostAndPath[1].toStdString();
    return "rtsp://" + strAuthority + strPath;
}

} // namespace

Fundra::libcurlUtil::libcurlRequestParam RecordRequest(const std::string& strAddress,
                                                       const DevicePorts& ports,
                                                       const std::string& strPlaybackUrl,
                                                       const std::string& strBody)
{
    // An IPv6 address needs brackets before a port is added, since its own colons could not be
    // told from the one before the port. An address that has brackets already stays as it is.
    const bool bBareIPv6 =
        strAddress.find(':') != std::string::npos && strAddress.find('[') == std::string::npos;
    Fundra::libcurlUtil::libcurlRequestParam request;
    request.strHost = bBareIPv6 ? "[" + strAddress + "]" : strAddress;
    request.iPort = ports.iHttps != 0 ? ports.iHttps : ports.iHttp;
    request.strUrl = (ports.iHttps != 0 ? "https://" : "http://") + request.strHost + ":" +
                     std::to_string(request.iPort) + "/Kaplet/ContentMgmt/download";
    if (strBody.empty()) {
        // Unescaped, as the devices expect it.
        request.strUrl += "?playbackURI=" +
                          StreamAddress(strPlaybackUrl, request.strHost + ":" + std::to_string(ports.iRtsp));
        request.strHeader = "Content-Type: video/mp4";
    } else {
        request.iKind = request.Post;
        request.strBody = strBody;
        request.strHeader = "Content-Type: application/xml";
    }
    return request;
}

} // namespace KestroPlayWindow

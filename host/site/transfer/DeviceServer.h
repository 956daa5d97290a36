#pragma once
// The web server of a device, from which its recordings are fetched: a real one, with digest login, on the
// device's loopback address. It answers /Kaplet/ContentMgmt/download, given a stream address
// rtsp://host/Streaming/tracks/<channel>?starttime=20240501T100000Z&endtime=... as the argument playbackURI
// or in an XML body. The answer "PreparedDownload" names a file that it sends in place of any recording.
// It writes the file first, to tell its length. Where that takes too long, it sends without a length and
// writes the rest on the way; with the answer "DownloadUnfinished" it always does.

#include "site/WebAccess.h"

#include <ctime>
#include <string>

namespace host {

struct Device;

// Starts the server when it is first asked for; it ends with the application. 0: it cannot be started.
int DeviceServerPort(const Device& device);

std::string StreamAddressOf(const std::string& strHost, unsigned uChannel, std::time_t tBegin,
                            std::time_t tEnd);

} // namespace host

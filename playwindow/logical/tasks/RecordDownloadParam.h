#pragma once
// What is asked of downloads straight from a device.

#include <cstdint>
#include <ctime>
#include <string>
#include <vector>

namespace kestro {
class ICamera;
}

namespace KestroPlayWindow {

struct RecordDownloadFileInfo
{
    std::time_t tBegin = 0;
    std::time_t tEnd = 0;
    std::int64_t llSize = 0;
};

struct RecordDownloadTaskOtherParam
{
    bool bNoDownloadCenter = false; // it also silences later downloads, until another such record is given
    std::uint16_t wReserved = 0;
    std::uint16_t wFastProgress = 0; // not 0: reports every 500 ms, unless they run already
    std::string strRequestXml;       // names the recording in place of its stream address
    std::vector<RecordDownloadFileInfo> vecFileInfo;
};

// One of a batch.
struct RecordDownloadRequest
{
    const kestro::ICamera* pCamera = nullptr;
    std::string strPlaybackUrl;
    std::time_t tBegin = 0;
    std::time_t tEnd = 0;
    std::string strFileName;
    std::string strComponent;
    std::int64_t llFileSize = 0;
    bool bOption = false;
};

} // namespace KestroPlayWindow

#include "Viewdex/DownloadComm.h"

#include "site/Site.h"

namespace Viewdex {

DownloadComm::DownloadComm()
{
    qRegisterMetaType<protocol::ShowDownloadProgressRequestData>();
}

DownloadComm& DownloadComm::Instance()
{
    static DownloadComm comm;
    return comm;
}

bool DownloadComm::DownloadProgress(const protocol::ShowDownloadProgressRequestData& message)
{
    for (const protocol::ProgressD& item : message.progressDList)
        if (item.updateType == "add" && !host::Site::Instance().Call("AddDownload", item.guid, item.name))
            return false;
    emit Instance().SignalProgress(message);
    return true;
}

} // namespace Viewdex

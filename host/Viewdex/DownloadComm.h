#pragma once
// The line on which downloads report to the client's download centre.

#include <JSONStruct/Component/ComponentMessages.h>

#include <QtCore/QObject>

namespace Viewdex {

class DownloadComm : public QObject
{
    Q_OBJECT

public:
    static DownloadComm& Instance();

    // From any thread, and never waits for the GUI. False: the centre takes no such new downloads.
    static bool DownloadProgress(const protocol::ShowDownloadProgressRequestData& message);

signals:
    void SignalProgress(const protocol::ShowDownloadProgressRequestData& message); // on the reporting thread

private:
    DownloadComm();
};

} // namespace Viewdex

Q_DECLARE_METATYPE(protocol::ShowDownloadProgressRequestData)

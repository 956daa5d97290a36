#pragma once
// Downloads one recording straight from its device.

#include "playwindow/logical/tasks/RecordDownloadParam.h"
#include "playwindow/logical/tasks/TransferTask.h"

namespace KestroPlayWindow {

class CRecordDownloader;

class DownloadRecordTask : public CTransferTask
{
    Q_OBJECT

public:
    DownloadRecordTask(const kestro::ICamera* pCamera, std::string strPlaybackUrl, std::time_t tBegin,
                       std::time_t tEnd, std::string strName, const std::string& strComponent,
                       const std::string& strGuid, QWidget* pParentWidget, QObject* pParent, bool bOption,
                       std::int64_t llFileSize, const RecordDownloadTaskOtherParam& otherParam);
    ~DownloadRecordTask() override;

    protocol::ProgressD GetProgressInfo() override; // each answer has the next number
    void AwaitEnd() override;

private:
    bool PrepareTransfer() override;
    bool StartTransfer() override;
    void StopTransfer() override;
    void OnFileWritten(const Avlume::VideoFileInfo& file) override;
    QString FailureText(const Fundra::Error::ErrorCode& error) const override;
    void onUpdateDownload(const CPlaybackDownloadEvent& eventDownload);

    const std::unique_ptr<CRecordDownloader> m_pDownloader;
    const std::string m_strPlaybackUrl;
    const std::time_t m_tBegin;
    const std::time_t m_tEnd;
    const std::int64_t m_llFileSize;
    const RecordDownloadTaskOtherParam m_otherParam;
    std::atomic<std::uint64_t> m_uReports = 0;
};

} // namespace KestroPlayWindow

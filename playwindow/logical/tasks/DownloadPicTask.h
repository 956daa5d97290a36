#pragma once
// Downloads pictures of a camera into a folder.

#include "playwindow/logical/tasks/TransferTask.h"

#include <unordered_map>

namespace KestroPlayWindow {

class CPictureDownloadController;

class DownloadPicTask : public CTransferTask
{
    Q_OBJECT

public:
    using Pictures = std::unordered_map<std::string, int>;

    DownloadPicTask(int iKind, const Pictures& pictures, const std::string& strFolder,
                    const kestro::CameraInfoData& camera, const std::string& strComponent, const bool& bFlag,
                    const std::string& strGuid, QWidget* pParentWidget, QObject* pParent);
    ~DownloadPicTask() override;

    using CTransferTask::PromptOnFailure;
    protocol::ProgressD GetProgressInfo() override;
    void AwaitEnd() override;
    bool IsAllowed(QWidget*) override { return true; } // pictures need no right

private:
    bool StartTransfer() override;
    void StopTransfer() override;
    void OnFileWritten(const Avlume::VideoFileInfo& folder) override;
    QString FailureText(const Fundra::Error::ErrorCode& error) const override;
    void onUpdateDownload(const CPictureDownloadEvent& eventDownload);

    CPictureDownloadController* const m_pController;
    const int m_iKind;
    const bool m_bFlag;
    const Pictures m_pictures;
};

} // namespace KestroPlayWindow

/*
 * Joins a download controller, which moves the data, to a playback object, which supplies the list
 * of files. The base class decides when each override is called.
 */
#pragma once
// Downloads a span of an analysis task's recordings, and converts it where the settings ask for AVI.

#include "playwindow/logical/tasks/SpanTask.h"

namespace KestroPlayWindow {

class CTaskVideoDownloadController;
class TaskPlaybackController;

class TaskVideoDownloadTask : public CSpanTask
{
    Q_OBJECT

public:
    TaskVideoDownloadTask(TaskPlaybackController* pPlayback, const kestro::ITask* pTask, std::time_t tBegin,
                          std::time_t tEnd, std::string strName, const std::string& strComponent,
                          const std::string& strGuid, QWidget* pParentWidget, QObject* pParent);
    ~TaskVideoDownloadTask() override;

    using CTransferTask::PromptOnFailure;
    protocol::ProgressD GetProgressInfo() override;
    void AwaitEnd() override;
    Files GetFoundFiles() override;
    bool StartSearch() override;

private slots:
    void onUpdateDownloadState(const KestroPlayWindow::CTaskPlaybackDownloadEvent& eventDownload);
    // This ends in the empty handler of CTransferTask, so a change of an element doesn't stop the
    // download, unlike in CChannelSpanTask.
    void UpdateElementState(const IElementObserver::Param& struParam) override
    {
        CSpanTask::UpdateElementState(struParam);
    }

private:
    void onUpdateDownload(const CTaskPlaybackDownloadEvent& eventDownload)
    {
        HandleNotification(eventDownload);
    }
    bool PrepareTransfer() override;
    bool StartTransfer() override;
    void StopTransfer() override;
    void OnFileWritten(const Avlume::VideoFileInfo& file) override;
    std::string ConvertToAvi(const std::string& strPath); // the path of the file that remains

    // Made in the constructor and deleted by hand in the destructor, after stop(), which still
    // needs it.
    CTaskVideoDownloadController* const m_pController;
    // Points to the submitter's playback or to m_pOwnSearch, and turns null by itself when either
    // is deleted.
    QPointer<TaskPlaybackController> m_pPlayback;
    // Empty until StartSearch is called.
    std::unique_ptr<TaskPlaybackController> m_pOwnSearch; // it plays nothing
};

} // namespace KestroPlayWindow

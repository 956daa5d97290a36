#pragma once
// Bases of the tasks that download a span of recordings through the client's playback library. They keep
// copies of the files that were found, for the search may be long gone when they start.

#include "playwindow/controller/Download/BaseDownloadController.h"
#include "playwindow/logical/tasks/TransferTask.h"

namespace KestroPlayWindow {

class CSearchCameraFileController;

class CSpanTask : public CTransferTask
{
    Q_OBJECT

public:
    using Files = std::vector<Replora::CPlaybackFile*>;

    ~CSpanTask() override;

    std::time_t GetBeginTime() const { return m_tBegin; }
    std::time_t GetEndTime() const { return m_tEnd; }

    // For the admission, on the GUI thread. Where the submitter's search has found nothing, the task makes
    // one of its own: the end of the submitter's would start a playback.
    virtual Files GetFoundFiles() = 0;
    virtual bool StartSearch() = 0;
    bool IsSearchPending() const { return m_bSearchPending; }
    void KeepFiles(const Files& vecFiles); // in place of those that it had

signals:
    void SignalSearchEnded();

protected:
    CSpanTask(const Manners& manners, const kestro::IElement& element, std::time_t tBegin, std::time_t tEnd,
              std::string strName, std::string strComponent, std::string strGuid, QWidget* pParentWidget,
              QObject* pParent);

    static int RecordFileFormat();
    void EndSearch();

    const std::time_t m_tBegin;
    const std::time_t m_tEnd;
    Files m_vecFiles; // owned
    std::atomic<bool> m_bSearchPending = false;
};

// Of a camera or an audio input.
class CChannelSpanTask : public CSpanTask
{
    Q_OBJECT

public:
    protocol::ProgressD GetProgressInfo() override;
    void UpdateElementState(const Param& param) override;
    void AwaitEnd() override;

    Files GetFoundFiles() override;
    bool StartSearch() override;

protected:
    using CSpanTask::CSpanTask;

    // The derived class calls the first in its constructor, the second in its destructor: it deletes the
    // controller, whose notifications use the whole task.
    void Attach(CBaseDownloadController* pController, CSearchCameraFileController* pSearch,
                Qt::ConnectionType connection);
    void Detach();

    void StopTransfer() override;

    std::string m_strNubraSession; // of the search that found the files

private:
    void onUpdateDownload(const CPlaybackDownloadEvent& eventDownload) { HandleNotification(eventDownload); }
    void UseSearch(CSearchCameraFileController* pSearch);

    CBaseDownloadController* m_pController = nullptr;
    QPointer<CSearchCameraFileController> m_pSearch;
    std::weak_ptr<kestro::ICamera> m_pObserved;
};

} // namespace KestroPlayWindow

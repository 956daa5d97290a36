#pragma once
// The cell of a live-view page: a live play window that stands among its like, and that also shows analysis
// tasks and the recordings of access devices. It plays one thing: each start ends what played before.

#include "playwindow/ui/LiveView/LivePlayWindow.h"

#include <Replora/PlaybackObserver.h>

enum TaskLiveviewMenu : int;
enum TaskPlaybackMenu : int;

class TaskPlaybackMenuMgr;
namespace KestroPlayWindow {
class CCellTasks;
}

class CStreamPlayWindowWithTask : public CLivePlayWindow
{
    Q_OBJECT
public:
    // Offers the listed entries. The first flag brings instant playback, the second its entry for tasks.
    CStreamPlayWindowWithTask(
        const QList<CLiveViewMenuMgr::LiveViewActionType>& listLiveViewActions,
        const QList<KestroPlayWindow::PlaybackMenuParam::PlaybackActionType>& listPlaybackActions,
        CLiveViewControllerPlugin* pLiveViewPlugin, CLiveViewPlaybackPlugin* pPlaybackPlugin,
        QWidget* pParent, bool bSupportInstantPlayback, int iWindowType, bool bInstantPlayback);
    ~CStreamPlayWindowWithTask() override;

    bool StartTaskLiveView(const std::string& strTaskGuid);
    bool StartTaskLiveViewWithAnalyzeChannel(const std::string& strChannelGuid);
    void StopTaskLiveView();
    void CloseTaskLiveSound();
    kestro::ITask* GetPreviewTask() const; // null when none is previewed

    // The task's recordings take its live picture's place as soon as they play. True: the search runs.
    bool StartTaskInstantPlayback(kestro::ITask* pTask, int iSeconds);
    void StopTaskPlayback();
    void DownloadTaskPlaybackRecord(const std::string& strComponent); // what the playback was started for
    void SetReturnToLiveView(bool bReturn) { m_bReturnToLiveView = bReturn; }
    void SetTaskLiveToolBar();
    void SetTaskPlaybackToolBar();
    bool HandlePlaybackToolBarAction(int iAction) override;

    // False: the last error tells why; the user is not told.
    bool StartAccessDevicePlayback(const kestro::ICamera* pCamera, const qint64& llStart,
                                   const qint64& llEnd);
    void StopAccessDevicePlayback();

    TaskPlaybackMenuMgr& PlaybackMenuOfTask() const;

    void StopLiveView() override;
    bool IsOtherPlaying() const override;                               // a task or an access device
    void OnPlaybackElementRemoved(const std::string& strGuid) override; // a task too
    void SetCustomAction(QAction* pAction) override;
    void OnShowMenu(const QPoint& ptShow) override;
    void OnPlaybackRecord(bool bRecord) override;

signals:
    void signalPlaybackRecordStateChange(bool bRecord);
    void SignalOtherPlayChanged(); // a task or an access device has started or ended

protected:
    bool event(QEvent* pEvent) override;
    void StopOtherPlay() override;
    QSize OtherPictureSize() const override;
    void ShowLiveToolBar() override;

private slots:
    void onUpdateTaskPreview(const CPreviewObserver::Param& param);
    void onTaskPreviewMenuTriggered(TaskLiveviewMenu enMenu);
    void onUpdateTaskPlayback(const CPlaybackObserver::Param& param);
    void onTaskPlaybackMenuTriggered(TaskPlaybackMenu enMenu);
    void onTaskPlaybackFailed(std::string strTaskGuid, bool bLiveview = false);

private:
    void ConnectTasks();
    void FollowOtherPlay();
    void SetTaskPreviewStartState(kestro::ITask* pTask);
    void ShowTaskPreviewError(kestro::ITask* pTask, const QString& strState, int iModule, int iCode);
    void UpdateTaskRecordState();
    void ShowTaskPlayback(bool bShown);
    void RestLiveSound(bool bRest);
    void OnAccessDevicePlaybackEnded(bool bCompleted);

    const std::unique_ptr<KestroPlayWindow::CCellTasks> m_pTasks;
    QPointer<QAction> m_pCustomActions;
};

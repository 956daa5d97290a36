#pragma once
// The one way to download recordings, sound, pictures and task videos: admits a request, queues it, reports
// to the client's download centre and obeys its commands. Submissions and commands come on the GUI thread; a
// submission may run the event loop while it searches for recordings.

#include "playwindow/common/DeviceLine.h"
#include "playwindow/controller/Playback/Base/PlaybackString.h"
#include "playwindow/logical/DownloadTimer.h"
#include "playwindow/logical/tasks/BaseDownloadTask.h"
#include "playwindow/logical/tasks/RecordDownloadParam.h"

#include <ULM/ULM.h>

#include <QtCore/QMap>

#include <unordered_map>

namespace KestroPlayWindow {

class CDownloadThreadPool;
class CSearchCameraFileController;
class CSpanTask;
class DownloadAudioTask;
class DownloadRecordTask;
class DownloadTask;
class DownloadWithAudioTask;
class TaskPlaybackController;
class TaskVideoDownloadTask;

class DownloadInterface : public QObject, public Fundra::CSingleton<DownloadInterface>, public CPlaybackString
{
    Q_OBJECT

public:
    using TaskPointer = QSharedPointer<CBaseDownloadTask>;

    explicit DownloadInterface(QObject* pParent = nullptr);
    ~DownloadInterface() override;

    // Through the client's playback library. An empty file name is built from the element's names and the
    // present time; the search may be null. The component is repeated in each report.
    bool addDownloadTask(const kestro::ICamera* pCamera, std::time_t tBegin, std::time_t tEnd,
                         const std::string& strComponent, const std::string& strFileName,
                         CSearchCameraFileController* pSearch, bool bOption, const std::string& strExtraText);
    void addDownloadAudioTask(const kestro::IAudioInput* pAudioInput, std::time_t tBegin, std::time_t tEnd,
                              const std::string& strComponent, const std::string& strFileName,
                              CSearchCameraFileController* pSearch);
    void addDownloadWithAudioTask(const kestro::ICamera* pCamera, const kestro::IAudioInput* pAudioInput,
                                  std::time_t tBegin, std::time_t tEnd, const std::string& strComponent,
                                  const std::string& strFileName, CSearchCameraFileController* pSearch,
                                  bool bOption, bool bSecondOption, const std::string& strTargetCondition);
    void addTaskVideoDownloadTask(const kestro::ITask* pTask, std::time_t tBegin, std::time_t tEnd,
                                  const std::string& strComponent, const std::string& strFileName,
                                  TaskPlaybackController* pPlayback);
    void addDownloadPicTask(int iKind, const std::unordered_map<std::string, int>& pictures,
                            const std::string& strFolder, const kestro::CameraInfoData& camera,
                            const std::string& strComponent, const bool& bFlag);

    // Straight from the device.
    void addDownlaodRecordTask(const kestro::ICamera* pCamera, const std::string& strPlaybackUrl,
                               std::time_t tBegin, std::time_t tEnd, const std::string& strFileName,
                               const std::string& strComponent, bool bOption, std::int64_t llFileSize,
                               const RecordDownloadTaskOtherParam& otherParam);
    void
    addDownloadRecordTasks(std::vector<RecordDownloadRequest> vecRequests); // the centre takes all or none

    void deleteDownloadTasks(const protocol::OperateDownloadRequestData& stru); // obeys only "delete"
    void StopAllTasks(); // from any thread; they can be continued
    void AwaitStops();   // until they have removed their files, but only some seconds
    void EndAllTasks();  // stops them; CDeviceLine::Finish waits for them as for the devices

signals:
    void signalDownloadProgressStatus(const protocol::ProgressD& struProgress); // on the timer's thread
    void signalChangeFile(CPlaybackDownloadEvent::StateType enumState, const std::string& strFileName);

public slots:
    void onDownloadOperate(const protocol::OperateDownloadRequestData& stru);
    void onShowInfoAtScreenRightBottom(const QString& strInfo, bool bShow = false);
    void onSignalChangeFile(CPlaybackDownloadEvent::StateType enumState, const std::string& strFileName);
    void onShowInfoAtScreenRightBottomForFolder(const QString& strPicFilePath);
    void OnNeedClosePlayback(const std::string& strName);
    void onCheckTimeOut();

private:
    // Submission.
    void ConnectSpanTask(const CBaseDownloadTask* pTask);
    void ConnectRecordTask(const CBaseDownloadTask* pTask);
    void Queue(const std::string& strGuid, const TaskPointer& pTask);
    void StartReports(bool bFast = false);
    bool sendAddProgressList(const std::vector<TaskPointer>& vecTasks);

    // Admission: whoever answers false has told the user or the log what there is to tell.
    bool canRecordDownload(const kestro::ICamera* pCamera, std::time_t tBegin, std::time_t tEnd,
                           DownloadRecordTask* pTask);
    bool canRecordListDownload(const kestro::ICamera* pCamera, std::time_t tBegin, std::time_t tEnd);
    bool canTaskDownload(const kestro::ITask* pHostTask, std::time_t tBegin, std::time_t tEnd,
                         TaskVideoDownloadTask* pTask);
    bool canVideoDownload(const kestro::ICamera* pCamera, std::time_t tBegin, std::time_t tEnd,
                          DownloadTask* pTask);
    bool canAudioDownload(const kestro::IAudioInput* pAudioInput, std::time_t tBegin, std::time_t tEnd,
                          DownloadAudioTask* pTask);
    bool canVideoWithAudioDownload(const kestro::ICamera* pCamera, std::time_t tBegin, std::time_t tEnd,
                                   DownloadWithAudioTask* pTask);
    bool MayDownload(const kestro::IElement* pElement, std::time_t tBegin, std::time_t tEnd);
    bool hasVideoFiles(DownloadTask* pTask);
    bool hasAudioFiles(DownloadAudioTask* pTask);
    bool hasVideoWithAudioFiles(DownloadWithAudioTask* pTask);
    bool hasTaskVideoFiles(TaskVideoDownloadTask* pTask);
    bool HasFiles(CSpanTask& task, bool bTouchIsEnough);
    bool checkRecordSpace(); // from any thread
    bool AnnounceUnlessSilent(CBaseDownloadTask* pTask);

    // Reports and commands.
    static bool SendAddProgress(CBaseDownloadTask* pTask);
    bool IsSilent() const;
    TaskPointer FindTask(const std::string& strGuid) const;
    QList<TaskPointer> AllTasks() const;
    void Pause(const QList<TaskPointer>& listTasks);
    bool Remove(const std::string& strGuid, const TaskPointer& pTask); // whether any task is left

    QWidget* const m_pParentWidget;
    CDownloadTimer m_timer;
    CDeviceLine m_ends;
    mutable ULM_Mutex m_mutexTask; // for the next two
    QMap<std::string, TaskPointer> m_mapTask;
    RecordDownloadTaskOtherParam m_otherParam;
    const std::shared_ptr<CDownloadThreadPool> m_pThreadPool; // a wait for its stops may outlive this object
};

} // namespace KestroPlayWindow

Q_DECLARE_METATYPE(protocol::ProgressD)

/*
 * Turns requests for recordings, sound, pictures and task videos into tasks for a pool of worker
 * threads. A submission makes the task under a fresh GUID, has it admitted, connects its signals,
 * and then enters it in the map and the pool and starts the report timer; only the batch connects
 * before it announces. The announcement to the download centre belongs to admission, so it comes
 * before a worker can take the task. Commands and reports find tasks through the map behind
 * m_mutexTask, while the pool decides when they run. A refused task reaches neither and goes away
 * with its last shared pointer.
 */
#include "playwindow/logical/DownloadInterface.h"

#include "playwindow/common/Log.h"
#include "playwindow/logical/DownloadThreadPool.h"
#include "playwindow/logical/ULM_Guard.h"
#include "playwindow/logical/tasks/DownloadAudioTask.h"
#include "playwindow/logical/tasks/DownloadPicTask.h"
#include "playwindow/logical/tasks/DownloadRecordTask.h"
#include "playwindow/logical/tasks/DownloadTask.h"
#include "playwindow/logical/tasks/DownloadWithAudioTask.h"
#include "playwindow/logical/tasks/TaskVideoDownloadTask.h"

#include <KestroGUIToolkit/Dialogs.h>
#include <Viewdex/DownloadComm.h>

#include <set>

namespace KestroPlayWindow {

namespace {

using Fundra::details::CLog;
using Fundra::GuidUtil::CreateGuid;
using Fundra::TimeUtil::TimeT2StrShortDatetime;

constexpr int Workers = 16;
constexpr int ReportMilliseconds = 2000;
// Used when addDownlaodRecordTask gets a wFastProgress other than zero: four reports in the time
// of one at the usual interval.
constexpr int FastReportMilliseconds = 500;

// Builds a name from the element and the present time when none is given. No extension is added
// here, unlike in UnusedName.
std::string FileName(const std::string& strGiven, const kestro::IElement* pElement)
{
    // The callers evaluate this before TaskFor looks at the element, so a null element must be
    // borne here; the empty name is then never used, for no task is made.
    if (!strGiven.empty() || !pElement)
        return strGiven;
    // A display name "Front Door" and a name "cam 1" become "Front_Door_cam_1", followed by "_"
    // and the time. Only the element's names pass through the replacement; a name given by the
    // caller is returned untouched.
    std::string strName =
        Fundra::StringUtil::StringReplaceInvalidChar(pElement->GetDisplayName() + "_" + pElement->GetName());
    std::ranges::replace(strName, ' ', '_');
    return strName + "_" + TimeT2StrShortDatetime(std::time(nullptr));
}

// Gives each request of one batch a name of its own. The set knows only the names of that batch.
// The camera must not be null, which canRecordListDownload has checked before.
std::string UnusedName(const RecordDownloadRequest& request, std::set<std::string>& setUsed)
{
    std::string strName = request.strFileName;
    // The insert tests and reserves a name in one step. If three requests for the same camera and
    // span all bring "a.mp4", the first keeps it, the second gets the built name with "_1.mp4",
    // and the third finds that taken and ends with "_2.mp4".
    for (int iNumber = 1; !setUsed.insert(strName).second; ++iNumber)
        strName = request.pCamera->GetDisplayName() + TimeT2StrShortDatetime(request.tBegin) + "-" +
                  TimeT2StrShortDatetime(request.tEnd) + "_" + std::to_string(iNumber) + ".mp4";
    return strName;
}

// Null without an element: a task is made of it.
template <class TTask, class... TArguments>
QSharedPointer<TTask> TaskFor(const kestro::IElement* pElement, TArguments&&... arguments)
{
    // Callers hand the result straight to a check that refuses a null task, so they need no test
    // of their own.
    return pElement ? CBaseDownloadTask::Create<TTask>(std::forward<TArguments>(arguments)...) : nullptr;
}

} // namespace

// A parent that is no widget, or no parent at all, leaves m_pParentWidget null.
DownloadInterface::DownloadInterface(QObject* pParent)
    : QObject(pParent), m_pParentWidget(qobject_cast<QWidget*>(pParent)),
      m_pThreadPool(std::make_shared<CDownloadThreadPool>())
{
    // Made before this object, they outlive it: tasks use them when they end with the process.
    CLog::Instance();
    Viewdex::DownloadComm::Instance();

    // Queued connections look up argument types by the name written in the signal, so the names
    // here must match the signal declarations. ConnectRecordTask needs the state and the string;
    // the progress is emitted on the timer's thread.
    qRegisterMetaType<CPlaybackDownloadEvent::StateType>("CPlaybackDownloadEvent::StateType");
    qRegisterMetaType<protocol::ProgressD>("protocol::ProgressD");
    qRegisterMetaType<std::string>("std::string");
    m_pThreadPool->Start(Workers);
}

// The timer's callback holds a bare this, so the timer must expire while the map, the mutex and
// the pool still exist. The pool is stopped explicitly because an order from EndAllTasks may share
// it and keep it beyond this object.
DownloadInterface::~DownloadInterface()
{
    StopAllTasks();
    m_timer.Expire();
    m_pThreadPool->Stop();
}

// Returns false when nothing was queued. The search inside admission may run the event loop, so
// other slots can be called before this returns; commands do not find the task until Queue has put
// it in the map.
bool DownloadInterface::addDownloadTask(const kestro::ICamera* pCamera, std::time_t tBegin, std::time_t tEnd,
                                        const std::string& strComponent, const std::string& strFileName,
                                        CSearchCameraFileController* pSearch, bool bOption,
                                        const std::string& strExtraText)
{
    const std::string strGuid = CreateGuid();
    const auto pTask =
        TaskFor<DownloadTask>(pCamera, pSearch, pCamera, tBegin, tEnd, FileName(strFileName, pCamera),
                              strComponent, strGuid, m_pParentWidget, this, bOption, strExtraText);
    // Announcing the task to the centre is the last step of this check, so after a true answer the
    // task has to be queued.
    if (!canVideoDownload(pCamera, tBegin, tEnd, pTask.data()))
        return false;
    ConnectSpanTask(pTask.data());
    Queue(strGuid, pTask);
    StartReports();
    return true;
}

// Works like addDownloadTask, but a refusal is not passed on to the caller.
void DownloadInterface::addDownloadAudioTask(const kestro::IAudioInput* pAudioInput, std::time_t tBegin,
                                             std::time_t tEnd, const std::string& strComponent,
                                             const std::string& strFileName,
                                             CSearchCameraFileController* pSearch)
{
    const std::string strGuid = CreateGuid();
    const auto pTask = TaskFor<DownloadAudioTask>(pAudioInput, pSearch, pAudioInput, tBegin, tEnd,
                                                  FileName(strFileName, pAudioInput), strComponent, strGuid,
                                                  m_pParentWidget, this, true);
    if (!canAudioDownload(pAudioInput, tBegin, tEnd, pTask.data()))
        return;
    ConnectSpanTask(pTask.data());
    Queue(strGuid, pTask);
    StartReports();
}

// The camera alone decides about the file name, the permission and whether a task is made; the
// audio input is just handed on to the task.
void DownloadInterface::addDownloadWithAudioTask(const kestro::ICamera* pCamera,
                                                 const kestro::IAudioInput* pAudioInput, std::time_t tBegin,
                                                 std::time_t tEnd, const std::string& strComponent,
                                                 const std::string& strFileName,
                                                 CSearchCameraFileController* pSearch, bool bOption,
                                                 bool bSecondOption, const std::string& strTargetCondition)
{
    const std::string strGuid = CreateGuid();
    const auto pTask = TaskFor<DownloadWithAudioTask>(
        pCamera, pSearch, pCamera, pAudioInput, tBegin, tEnd, FileName(strFileName, pCamera), strComponent,
        strGuid, m_pParentWidget, this, bOption, bSecondOption, strTargetCondition);
    if (!canVideoWithAudioDownload(pCamera, tBegin, tEnd, pTask.data()))
        return;
    ConnectSpanTask(pTask.data());
    Queue(strGuid, pTask);
    StartReports();
}

// The host task takes the place of the camera as the element for name and permission. Signals of
// this kind of task are not connected to slots here.
void DownloadInterface::addTaskVideoDownloadTask(const kestro::ITask* pTask, std::time_t tBegin,
                                                 std::time_t tEnd, const std::string& strComponent,
                                                 const std::string& strFileName,
                                                 TaskPlaybackController* pPlayback)
{
    const std::string strGuid = CreateGuid();
    const auto pDownload =
        TaskFor<TaskVideoDownloadTask>(pTask, pPlayback, pTask, tBegin, tEnd, FileName(strFileName, pTask),
                                       strComponent, strGuid, m_pParentWidget, this);
    if (!canTaskDownload(pTask, tBegin, tEnd, pDownload.data())) {
        LogError("", "the download task can not download video");
        return;
    }
    Queue(strGuid, pDownload);
    StartReports();
}

void DownloadInterface::addDownloadPicTask(int iKind, const std::unordered_map<std::string, int>& pictures,
                                           const std::string& strFolder, const kestro::CameraInfoData& camera,
                                           const std::string& strComponent, const bool& bFlag)
{
    const std::string strGuid = CreateGuid();
    const auto pTask = CBaseDownloadTask::Create<DownloadPicTask>(
        iKind, pictures, strFolder, camera, strComponent, bFlag, strGuid, m_pParentWidget, this);
    // The announcement stands last, so the centre hears only of requests with a kind, pictures and
    // a folder. The other conditions end the call without a message.
    if (iKind == -1 || pictures.empty() || strFolder.empty() || !SendAddProgress(pTask.data()))
        return;
    // The default connection type decides at each emission: directly on this object's thread,
    // queued from another one.
    connect(pTask.data(), &CBaseDownloadTask::signalShowInfoAtScreenRightBottom, this,
            &DownloadInterface::onShowInfoAtScreenRightBottom);
    connect(pTask.data(), &CBaseDownloadTask::signalShowInfoAtScreenRightBottomForFolder, this,
            &DownloadInterface::onShowInfoAtScreenRightBottomForFolder);
    Queue(strGuid, pTask);
    StartReports();
}

void DownloadInterface::addDownlaodRecordTask(const kestro::ICamera* pCamera,
                                              const std::string& strPlaybackUrl, std::time_t tBegin,
                                              std::time_t tEnd, const std::string& strFileName,
                                              const std::string& strComponent, bool bOption,
                                              std::int64_t llFileSize,
                                              const RecordDownloadTaskOtherParam& otherParam)
{
    const std::string strGuid = CreateGuid();
    ULM_Guard guard(&m_mutexTask);
    // Stored before admission, because canRecordDownload asks IsSilent, which reads this copy
    // under the same mutex. The value of the latest call also holds for the reports that follow,
    // whichever task they are about.
    m_otherParam = otherParam;
    guard.Release();
    // The file name is taken as given; an empty one is not filled in by FileName.
    const auto pTask =
        TaskFor<DownloadRecordTask>(pCamera, pCamera, strPlaybackUrl, tBegin, tEnd, strFileName, strComponent,
                                    strGuid, m_pParentWidget, this, bOption, llFileSize, otherParam);
    if (!canRecordDownload(pCamera, tBegin, tEnd, pTask.data())) {
        LogInfo("", "DownloadInterface::addDownlaodRecordTask,canRecordDownload false");
        return;
    }
    ConnectRecordTask(pTask.data());
    Queue(strGuid, pTask);
    StartReports(otherParam.wFastProgress != 0);
}

// Admits the requests one by one but announces them together. A request that fails its own check
// is skipped and the rest go on, whereas a refusal by the centre drops the whole batch before
// anything is queued.
void DownloadInterface::addDownloadRecordTasks(std::vector<RecordDownloadRequest> vecRequests)
{
    std::vector<TaskPointer> vecTasks;
    std::set<std::string> setNames;
    for (RecordDownloadRequest& request : vecRequests) {
        if (!canRecordListDownload(request.pCamera, request.tBegin, request.tEnd))
            continue;
        // Named after the check, so that a skipped request does not use up a name.
        request.strFileName = UnusedName(request, setNames);
        vecTasks.push_back(CBaseDownloadTask::Create<DownloadRecordTask>(
            request.pCamera, request.strPlaybackUrl, request.tBegin, request.tEnd, request.strFileName,
            request.strComponent, CreateGuid(), m_pParentWidget, this, request.bOption, request.llFileSize,
            RecordDownloadTaskOtherParam()));
        ConnectRecordTask(vecTasks.back().data());
    }
    if (!sendAddProgressList(vecTasks))
        return;
    // The key must be the GUID that was announced, since the centre's commands name the task by
    // it; it is therefore read back from the task's progress information.
    for (const TaskPointer& pTask : vecTasks)
        Queue(pTask->GetProgressInfo().guid, pTask);
    StartReports();
}

// Puts all tasks into one message, so there is one answer for the whole list. The update type is
// set on the copy in the message, not in the task. IsSilent is not asked here.
bool DownloadInterface::sendAddProgressList(const std::vector<TaskPointer>& vecTasks)
{
    protocol::ShowDownloadProgressRequestData message;
    for (const TaskPointer& pTask : vecTasks)
        message.progressDList.emplace_back(pTask->GetProgressInfo()).updateType = "add";
    return Viewdex::DownloadComm::DownloadProgress(message);
}

void DownloadInterface::ConnectSpanTask(const CBaseDownloadTask* pTask)
{
    connect(pTask, &CBaseDownloadTask::signalShowInfoAtScreenRightBottom, this,
            &DownloadInterface::onShowInfoAtScreenRightBottom);
    // Queued even on the same thread, so that the dialog opens from the event loop and not in the
    // middle of the code that emits the signal.
    connect(pTask, &CBaseDownloadTask::SignalNeedClosePlayback, this, &DownloadInterface::OnNeedClosePlayback,
            Qt::QueuedConnection);
}

// Both slots run later on this object's thread, whichever thread emits. The batch connects before
// its announcement; if that is refused, the connections vanish with the tasks.
void DownloadInterface::ConnectRecordTask(const CBaseDownloadTask* pTask)
{
    connect(pTask, &CBaseDownloadTask::signalShowInfoAtScreenRightBottom, this,
            &DownloadInterface::onShowInfoAtScreenRightBottom, Qt::QueuedConnection);
    connect(pTask, &CBaseDownloadTask::signalChangeFile, this, &DownloadInterface::onSignalChangeFile,
            Qt::QueuedConnection);
}

// The map comes first, so that a task a worker can already run is also found by commands and
// reports. The mutex is released before the call into the pool.
void DownloadInterface::Queue(const std::string& strGuid, const TaskPointer& pTask)
{
    ULM_Guard guard(&m_mutexTask);
    m_mapTask.insert(strGuid, pTask);
    guard.Release();
    m_pThreadPool->AddTask(pTask);
}

// The callback runs on the timer's thread and uses this object, which is why the destructor
// expires the timer.
void DownloadInterface::StartReports(bool bFast)
{
    m_timer.StartTimer(bFast ? FastReportMilliseconds : ReportMilliseconds, [this] { onCheckTimeOut(); });
}

void DownloadInterface::OnNeedClosePlayback(const std::string& strName)
{
    // The text is a translation key without a place marker; the translation has to supply the %1
    // that receives the name.
    KestroGUIToolkit::CWarningDlg::ConfirmMessageInfo(
        tr("Hint"),
        tr("DownloadMayHaveFailedDueToTheMaximumNumberOfDeviceFetchChannelsPleaseCloseItClickTheCorresponding"
           "PlaybackWindowAgainAfterDownloading")
            .arg(QString::fromStdString(strName)),
        tr("Confirm"), m_pParentWidget, QPixmap());
}

} // namespace KestroPlayWindow

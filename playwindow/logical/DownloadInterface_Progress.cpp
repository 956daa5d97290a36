// The conversation with the client's download centre: reports go out, commands come in.

#include "playwindow/logical/DownloadInterface.h"

#include "playwindow/common/Log.h"
#include "playwindow/logical/DownloadThreadPool.h"
#include "playwindow/logical/ULM_Guard.h"

#include <KestroGUIToolkit/Singletons.h>
#include <Viewdex/DownloadComm.h>
#include <Viewdex/Information.h>

namespace KestroPlayWindow {

namespace {

using Fundra::StringUtil::FormatString;

enum { ExportOfPictures = 2 };
constexpr std::chrono::seconds LongestEnd{4};

Viewdex::CInformationMgr& Information()
{
    return *KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance();
}

} // namespace

bool DownloadInterface::SendAddProgress(CBaseDownloadTask* pTask)
{
    return pTask->SendProgress("add");
}

// Runs on the timer's thread. All running tasks go into one message for the centre, and each is
// also emitted on its own as a signal.
void DownloadInterface::onCheckTimeOut()
{
    // A full disk stops the tasks but does not end this round; the loop below then skips those
    // that have stopped.
    if (!checkRecordSpace())
        StopAllTasks();

    protocol::ShowDownloadProgressRequestData message;
    // Works on a copy of the list, so the mutex is not held while tasks are asked for progress,
    // and the shared pointers keep a task alive that is deleted meanwhile.
    for (const TaskPointer& pTask : AllTasks()) {
        if (pTask->IsStopped())
            continue;
        try {
            protocol::ProgressD item = pTask->GetProgressInfo();
            item.updateType = "update";
            message.progressDList.push_back(item);
            message.WaitDownloadNum = m_pThreadPool->GetWaitingCount();
            // Catches a stop that came while the entry was being built. The message already holds
            // its own copy marked "update"; only the signal carries the changed type.
            if (pTask->IsStopped())
                item.updateType = "exceptionStop";
            LogWarning("", FormatString("onCheckTimeOut iProgress: %d", item.progress));
            emit signalDownloadProgressStatus(item);
        } catch (const std::exception& exception) { // the others are still reported
            LogError("", exception.what());
        }
    }
    if (!IsSilent())
        Viewdex::DownloadComm::DownloadProgress(message);
}

// Carries out the operations in the order given. One whose GUID is not in the map is skipped, as
// are unknown types.
void DownloadInterface::onDownloadOperate(const protocol::OperateDownloadRequestData& stru)
{
    LogInfo("", "DownloadInterface::onDownloadOperate=======");
    for (const protocol::Operation& operation : stru.operationList) {
        const TaskPointer pTask = FindTask(operation.strGuid);
        if (!pTask)
            continue;
        if (operation.strOperationType == "pause") {
            LogInfo("", FormatString("DownloadInterface::onDownloadOperate=======struOperation."
                                     "strOperationType[pause], struOperation.strGuid[%s]",
                                     operation.strGuid.c_str()));
            Pause({pTask});
        } else if (operation.strOperationType == "continue" && !pTask->IsAllowed(m_pParentWidget)) {
            // The right is asked again on each "continue"; if it is missing, the task stays out of
            // the queue and reports itself stopped.
            pTask->ReportStopped();
        } else if (operation.strOperationType == "continue") {
            pTask->SendProgress("update"); // first, so that it cannot overtake what the new start reports
            m_pThreadPool->AddTaskToFront(pTask);
            // StopAllTasks may have expired the timer since the task last ran.
            StartReports();
        } else if (operation.strOperationType == "delete") {
            const bool bAnyLeft = Remove(operation.strGuid, pTask);
            // The local pointer keeps the task alive after it has left the map, so it can still
            // send this last report.
            pTask->SendProgress("update");
            // With an empty map the remaining operations could not find a task.
            if (!bAnyLeft)
                return;
        }
    }
}

// Removes tasks like the "delete" branch of onDownloadOperate, but sends no closing report.
void DownloadInterface::deleteDownloadTasks(const protocol::OperateDownloadRequestData& stru)
{
    for (const protocol::Operation& operation : stru.operationList) {
        const TaskPointer pTask = FindTask(operation.strGuid);
        if (pTask && operation.strOperationType == "delete" && !Remove(operation.strGuid, pTask))
            return;
    }
}

// The tasks stay in the map, which is what lets a later "continue" find them. It may run inside
// the timer's own callback, through onCheckTimeOut.
void DownloadInterface::StopAllTasks()
{
    m_timer.ExpireAsync(); // first, so that a task that is continued meanwhile starts it anew
    Pause(AllTasks());
}

void DownloadInterface::AwaitStops()
{
    m_pThreadPool->AwaitStops(LongestEnd);
}

void DownloadInterface::EndAllTasks()
{
    StopAllTasks();
    DeviceOrder order;
    // The order holds the pool and not this object, so the wait can go on after this object is
    // gone.
    order.call = [pPool = m_pThreadPool] { return pPool->AwaitStops(LongestEnd); };
    m_ends.Send(std::move(order));
}

// With 16 busy workers and 4 waiting tasks, stopping first would let a freed worker take one of
// the 4 that are to be paused too. RemoveTask tells which tasks were still waiting; these are
// reported stopped at the end.
void DownloadInterface::Pause(const QList<TaskPointer>& listTasks)
{
    // All leave the queue before any is stopped, for each stop frees a worker.
    QList<TaskPointer> listWaiting;
    for (const TaskPointer& pTask : listTasks)
        if (m_pThreadPool->RemoveTask(pTask))
            listWaiting.append(pTask);
    for (const TaskPointer& pTask : listTasks)
        pTask->stop();
    for (const TaskPointer& pTask : qAsConst(listWaiting))
        pTask->ReportStopped(); // it has no transfer that would
}

// Takes the task out of the queue before stopping it, so that no worker picks it up in between.
bool DownloadInterface::Remove(const std::string& strGuid, const TaskPointer& pTask)
{
    m_pThreadPool->RemoveTask(pTask);
    pTask->stop();
    ULM_Guard guard(&m_mutexTask);
    m_mapTask.remove(strGuid);
    // Read under the same lock as the removal, so the answer fits the map as this call left it.
    // The lock is released before the timer is touched, whose callback takes the same mutex.
    const bool bAnyLeft = !m_mapTask.isEmpty();
    guard.Release();
    if (!bAnyLeft)
        m_timer.ExpireAsync();
    return bAnyLeft;
}

bool DownloadInterface::IsSilent() const
{
    const ULM_Guard guard(&m_mutexTask);
    return m_otherParam.bNoDownloadCenter;
}

// An unknown GUID gives a null pointer. The returned copy keeps the task alive even if it is
// removed from the map afterwards.
DownloadInterface::TaskPointer DownloadInterface::FindTask(const std::string& strGuid) const
{
    const ULM_Guard guard(&m_mutexTask);
    return m_mapTask.value(strGuid);
}

QList<DownloadInterface::TaskPointer> DownloadInterface::AllTasks() const
{
    const ULM_Guard guard(&m_mutexTask);
    return m_mapTask.values();
}

void DownloadInterface::onShowInfoAtScreenRightBottom(const QString& strInfo, bool bShow)
{
    Information().ShowInformationAtScreenRightBottom(strInfo, m_pParentWidget, bShow, false, false);
}

void DownloadInterface::onShowInfoAtScreenRightBottomForFolder(const QString& strPicFilePath)
{
    Information().ShowExportInfoAtScreenRightBottom(strPicFilePath, m_pParentWidget, ExportOfPictures);
}

void DownloadInterface::onSignalChangeFile(CPlaybackDownloadEvent::StateType enumState,
                                           const std::string& strFileName)
{
    // Record tasks reach this slot through a queued connection, so receivers get the signal from
    // this object's thread and not from a worker.
    emit signalChangeFile(enumState, strFileName);
    LogInfo("",
            FormatString("DownloadInterface::onSignalChangeFile  signalChangeFile[%s]", strFileName.c_str()));
}

} // namespace KestroPlayWindow

// Whether a download may run at all: a sound request, the right, recordings, room on the disk, and the
// download centre's consent.

#include "playwindow/logical/DownloadInterface.h"

#include "playwindow/common/Log.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"
#include "playwindow/logical/tasks/DownloadAudioTask.h"
#include "playwindow/logical/tasks/DownloadRecordTask.h"
#include "playwindow/logical/tasks/DownloadTask.h"
#include "playwindow/logical/tasks/DownloadWithAudioTask.h"
#include "playwindow/logical/tasks/TaskVideoDownloadTask.h"

#include <QtCore/QEventLoop>
#include <QtCore/QTimer>

namespace KestroPlayWindow {

namespace {

constexpr int SearchMilliseconds = 60'000;

// Lets a check log its reason and answer false in one statement.
bool Refuse(const char* szReason, const Place& place = Place::current())
{
    LogError("", szReason, place);
    return false;
}

// Runs the event loop. False: it takes too long. It also returns when the application is left, while the
// search is still pending.
bool AwaitSearch(const CSpanTask& task)
{
    // Must differ from 0, which exec returns after quit, so that a finished search and an expired
    // wait can be told apart.
    constexpr int TooLong = 1;
    QEventLoop loop;
    QObject::connect(&task, &CSpanTask::SignalSearchEnded, &loop, &QEventLoop::quit);
    // The loop is the context object: once it is destroyed, a timer still running no longer calls
    // the lambda, whose references would then be dangling.
    QTimer::singleShot(SearchMilliseconds, &loop, [&] {
        if (task.IsSearchPending()) // else the loop only waits for one inside it
            loop.exit(TooLong);
    });
    // A search that ended before the connection was made sends no further signal, so the loop is
    // entered only while one is pending.
    return !task.IsSearchPending() || loop.exec() != TooLong;
}

} // namespace

// The announcement comes last here as in the other checks, so that the centre is not told of a
// task that is then refused.
bool DownloadInterface::canRecordDownload(const kestro::ICamera* pCamera, std::time_t tBegin,
                                          std::time_t tEnd, DownloadRecordTask* pTask)
{
    return pTask && canRecordListDownload(pCamera, tBegin, tEnd) && AnnounceUnlessSilent(pTask);
}

// The batch uses this part alone, because it announces its tasks together afterwards. No files are
// searched for: these requests bring their playback address along.
bool DownloadInterface::canRecordListDownload(const kestro::ICamera* pCamera, std::time_t tBegin,
                                              std::time_t tEnd)
{
    return MayDownload(pCamera, tBegin, tEnd) && checkRecordSpace();
}

bool DownloadInterface::canTaskDownload(const kestro::ITask* pHostTask, std::time_t tBegin, std::time_t tEnd,
                                        TaskVideoDownloadTask* pTask)
{
    // MayDownload would refuse a bad span too, but testing it here first lets the log tell bad
    // input from a missing right.
    if (!pTask || !pHostTask || tBegin >= tEnd)
        return Refuse("the canTaskDownload input param is not availed");
    if (!MayDownload(pHostTask, tBegin, tEnd))
        return Refuse("the canTaskDownload task has no permission");
    if (!hasTaskVideoFiles(pTask))
        return Refuse("the canTaskDownload task not find video file");
    return checkRecordSpace() && AnnounceUnlessSilent(pTask);
}

// The cheap tests stand before the search, which can take up to a minute. The space is checked
// after it, close to the start of the download. The announcement is made without asking IsSilent.
bool DownloadInterface::canVideoDownload(const kestro::ICamera* pCamera, std::time_t tBegin, std::time_t tEnd,
                                         DownloadTask* pTask)
{
    return pTask && MayDownload(pCamera, tBegin, tEnd) && hasVideoFiles(pTask) && checkRecordSpace() &&
           SendAddProgress(pTask);
}

bool DownloadInterface::canAudioDownload(const kestro::IAudioInput* pAudioInput, std::time_t tBegin,
                                         std::time_t tEnd, DownloadAudioTask* pTask)
{
    return pTask && MayDownload(pAudioInput, tBegin, tEnd) && hasAudioFiles(pTask) && checkRecordSpace() &&
           SendAddProgress(pTask);
}

bool DownloadInterface::canVideoWithAudioDownload(const kestro::ICamera* pCamera, std::time_t tBegin,
                                                  std::time_t tEnd, DownloadWithAudioTask* pTask)
{
    return pTask && MayDownload(pCamera, tBegin, tEnd) && hasVideoWithAudioFiles(pTask) &&
           checkRecordSpace() && SendAddProgress(pTask);
}

bool DownloadInterface::MayDownload(const kestro::IElement* pElement, std::time_t tBegin, std::time_t tEnd)
{
    // The order protects the dereference of the element. An empty span, with equal begin and end,
    // is refused as well.
    return pElement && tBegin < tEnd &&
           HasRight(Viewdex::CPermissionManager::Download, *pElement, m_pParentWidget);
}

bool DownloadInterface::hasVideoFiles(DownloadTask* pTask)
{
    return HasFiles(*pTask, true);
}

bool DownloadInterface::hasAudioFiles(DownloadAudioTask* pTask)
{
    return HasFiles(*pTask, true);
}

bool DownloadInterface::hasVideoWithAudioFiles(DownloadWithAudioTask* pTask)
{
    // With a target condition no search is made and no files are kept in the task by this check.
    return pTask->HasTargetCondition() || HasFiles(*pTask, true);
}

bool DownloadInterface::hasTaskVideoFiles(TaskVideoDownloadTask* pTask)
{
    return HasFiles(*pTask, false);
}

// Uses files the task already has and searches only if there are none. The span is compared with
// the begin of the first file and the end of the last, so the files must be in time order. If the
// task ends at 100 and the first file begins at 100, bTouchIsEnough makes it 101 > 100 and passes;
// without it 100 > 100 fails.
bool DownloadInterface::HasFiles(CSpanTask& task, bool bTouchIsEnough)
{
    CSpanTask::Files vecFiles = task.GetFoundFiles();
    if (vecFiles.empty()) {
        if (!task.StartSearch())
            return false;
        if (!AwaitSearch(task)) {
            ShowInformation(tr("SearchingTheFileFailed"), task.GetParentWidget());
            return false;
        }
        // The loop ended without a result because the application is being left, so no message is
        // shown.
        if (task.IsSearchPending())
            return false;
        vecFiles = task.GetFoundFiles();
    }
    // Null entries must go before front and back are dereferenced below, and before the task keeps
    // the list.
    std::erase(vecFiles, nullptr);
    task.KeepFiles(vecFiles);
    // Gaps between the files do not matter.
    if (!vecFiles.empty() && task.GetBeginTime() < vecFiles.back()->GetFileEndTime() &&
        task.GetEndTime() + (bTouchIsEnough ? 1 : 0) > vecFiles.front()->GetFileBegTime())
        return true;
    ShowInformation(tr("NoFilesForDownloading"), task.GetParentWidget());
    return false;
}

bool DownloadInterface::checkRecordSpace()
{
    if (IsRecordSpaceEnough())
        return true;
    // Reports call this from the timer's thread, so the message is passed to this object's thread;
    // on that thread itself it is shown at once. The answer does not wait for a queued message.
    QMetaObject::invokeMethod(this, [this] { ShowInformation(GetNoEnoughHDDSpaceText(), m_pParentWidget); });
    return false;
}

bool DownloadInterface::AnnounceUnlessSilent(CBaseDownloadTask* pTask)
{
    // A silent client counts as consent, and nothing is sent. Otherwise the centre's answer
    // decides.
    if (IsSilent() || SendAddProgress(pTask))
        return true;
    LogInfo("", "DownloadTask isLimit");
    return false;
}

} // namespace KestroPlayWindow

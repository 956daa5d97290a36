/*
 * Searches for recordings and tags on a worker thread that belongs to the search object, one
 * search at a time. A concrete search packs its parameters into a function that makes the files
 * and hands it to Start, which ends a running search, tells the site and starts the thread. That
 * thread notifies the observers once before the search and once after it, with the result. The
 * files found lie behind a mutex of their own, and callers get plain pointers to them. Changes to
 * tags go to the site first and then to the list.
 */
#include "Replora/Search.h"

#include "site/Elements.h"
#include "site/Errors.h"
#include "site/Recordings.h"
#include "site/Scene.h"
#include "site/SessionThread.h"
#include "site/Site.h"

#include <QtCore/QDateTime>

#include <algorithm>
#include <atomic>
#include <thread>

namespace Replora {

namespace {

using Files = std::vector<std::unique_ptr<CPlaybackFile>>;

constexpr int AnyRecordType = 255;

template <class File, class Element>
std::function<Files()> FindRecordings(const SearchParam<Element>& param)
{
    // The GUID is read now and everything is captured by value, since this runs later on the
    // search's thread. A null element gives an empty GUID, but Start refuses such a search before
    // the function is called.
    return [strGuid = param.pElement ? param.pElement->GetGuid() : std::string(), param] {
        Files files;
        for (const host::Recording& found : host::Recordings::Between(strGuid, param.tBegin, param.tEnd))
            if (param.iRecordType == AnyRecordType || param.iRecordType == found.iRecordType)
                files.push_back(std::make_unique<File>(found.tBegin, found.tEnd, found.iRecordType));
        return files;
    };
}

template <class Element>
std::string SearchArguments(const SearchParam<Element>& param)
{
    return QString::asprintf("%lld,%lld,%d,%d,%d,%d,%s,%d,%u,%d", qint64(param.tBegin), qint64(param.tEnd),
                             param.iStreamType, param.iRecordType, param.iLockedType, param.iAtmInfoType,
                             param.strCardNo.c_str(), param.iTradeType, param.uAmount, param.bDrawFrame)
        .toStdString();
}

std::time_t TimeOf(const std::string& strIso)
{
    const QDateTime time = QDateTime::fromString(QString::fromStdString(strIso), Qt::ISODate);
    return time.isValid() ? time.toSecsSinceEpoch() : -1;
}

bool IsSeen(const std::string& strCameraGuid, const std::string& strTarget, std::time_t tTime)
{
    return std::ranges::any_of(host::Scene::At(strCameraGuid, host::Scene::MomentOf(tTime * 1000)),
                               [&](const host::Sighting& sighting) {
                                   const bool bCar = sighting.target.kind == host::TargetKind::Car;
                                   // A car matches whatever isn't "human", other targets whatever
                                   // isn't "vehicle", so a text that is neither finds both.
                                   return strTarget != (bCar ? "human" : "vehicle");
                               });
}

void AddSightings(Files& files, const std::string& strCameraGuid, const std::string& strTarget,
                  const host::Recording& recording)
{
    std::time_t tBegin = recording.tBegin;
    // Collects runs of seconds. In a recording from 100 to 110 with the target seen from 103 to
    // 105, tBegin moves up to 103 and second 106 closes the file 103 to 106. The last second
    // closes an open run, so no file reaches beyond the recording.
    for (std::time_t t = tBegin; t <= recording.tEnd; ++t) {
        if (t < recording.tEnd && IsSeen(strCameraGuid, strTarget, t))
            continue;
        if (tBegin < t)
            files.push_back(std::make_unique<CDVRContinuousFile>(tBegin, t, recording.iRecordType));
        tBegin = t + 1;
    }
}

} // namespace

// threadMutex guards the thread and mutex the two lists; the atomics are read from either side.
// The worker must not lock threadMutex, because Start and AwaitResult hold it while they join.
struct CBaseSearchFile::Private
{
    std::mutex threadMutex; // held while a search is started or ended
    std::thread thread;
    // Set by the worker before it notifies anyone, so that Start and InterruptSearch can recognise
    // a call made by an observer on that thread.
    std::atomic<std::thread::id> threadId;
    std::atomic<bool> bInterrupted = false;
    std::atomic<bool> bSucceeded = false;

    std::mutex mutex;
    std::vector<CPlaybackFile*> found;
    // Owns the listed files until ClearFiles or the end of the object. A new search and RemoveFile
    // only take them out of found, so pointers given out earlier stay good.
    Files kept;

    void Join()
    {
        if (thread.joinable())
            thread.join();
        // The id of an ended thread may be used again, and another caller must not be taken for
        // the worker.
        threadId = std::thread::id();
    }

    void Append(std::unique_ptr<CPlaybackFile> pFile)
    {
        pFile->SetFileIndex(found.size());
        found.push_back(pFile.get());
        kept.push_back(std::move(pFile));
    }

    CSearchObserver::Result Search(const std::string& strGuid, const std::function<Files()>& find)
    {
        host::Site& site = host::Site::Instance();
        while (!bInterrupted && site.Answer("SearchHeld") == "1")
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        const bool bAnswered =
            !bInterrupted && site.Call("SearchAnswer", strGuid) && host::Elements::Instance().Reach(strGuid);
        Files files = bAnswered ? find() : Files();
        // An interrupted search leaves the old list as it was, while a failed one empties it.
        if (bInterrupted)
            return CSearchObserver::INTERRUPTED;
        const std::lock_guard lock(mutex);
        found.clear();
        for (auto& pFile : files)
            Append(std::move(pFile));
        return bAnswered ? CSearchObserver::SUCCEEDED : CSearchObserver::FAILED;
    }
};

CBaseSearchFile::CBaseSearchFile() : m_p(std::make_unique<Private>()) {}

CBaseSearchFile::~CBaseSearchFile()
{
    // The worker uses this object, so it must be joined before the members go.
    InterruptSearch();
}

bool CBaseSearchFile::Start(const char* szOperation, const kestro::IElement* pElement,
                            const std::string& strArguments, std::function<Files()> find)
{
    // An observer that starts a search from its callback would wait for its own thread in Join.
    if (m_p->threadId == std::this_thread::get_id())
        return host::Fail(host::PlayerBusy);
    const std::lock_guard lock(m_p->threadMutex);
    // The flag goes up before the join to cut the old search short, and down only once that thread
    // is gone. A call with a null element thus still ends the running search.
    m_p->bInterrupted = true;
    m_p->Join();
    if (!pElement)
        return host::Fail(host::ChannelGone);
    if (!host::Site::Instance().Tell(szOperation, pElement->GetGuid(), strArguments))
        return false;

    CSearchObserver::Param param;
    param.camera = CameraInfoOf(PlaybackInfoOf(*pElement));
    m_p->bInterrupted = m_p->bSucceeded = false;
    m_p->thread = std::thread([this, param, find = std::move(find)]() mutable {
        const host::SessionThread session([this] { return m_p->bInterrupted.load(); });
        m_p->threadId = std::this_thread::get_id();
        // Reads param by reference: the first call announces the search with the initial result,
        // the second one carries the outcome.
        const auto notify = [&param](CSearchObserver& observer) { observer.UpdateSearch(param); };
        NotifyObservers(notify);
        param.iResult = m_p->Search(param.camera.strGuid, find);
        m_p->bSucceeded = param.iResult == CSearchObserver::SUCCEEDED;
        if (param.iResult == CSearchObserver::FAILED) {
            const Fundra::Error::ErrorCode error = Fundra::Error::GetOwnLastError();
            param.iErrorModule = error.first;
            param.iErrorCode = error.second;
        }
        NotifyObservers(notify);
    });
    return true;
}

void CBaseSearchFile::InterruptSearch()
{
    m_p->bInterrupted = true;
    // From an observer the flag alone must do; the thread ends after the callback has returned.
    if (m_p->threadId != std::this_thread::get_id())
        AwaitResult();
}

bool CBaseSearchFile::AwaitResult()
{
    // Waits for the search to end; without one running it gives the last result at once. An
    // observer must not call it, as the thread would join itself.
    const std::lock_guard lock(m_p->threadMutex);
    m_p->Join();
    return m_p->bSucceeded;
}

bool CBaseSearchFile::GetFiles(std::vector<CPlaybackFile*>& vecFiles) const
{
    const std::lock_guard lock(m_p->mutex);
    vecFiles = m_p->found;
    return true;
}

void CBaseSearchFile::ClearFiles()
{
    const std::lock_guard lock(m_p->mutex);
    m_p->found.clear();
    m_p->kept.clear();
}

std::uint64_t CBaseSearchFile::CalculateTotalSizeByTime(std::time_t tBegin, std::time_t tEnd) const
{
    std::uint64_t uBytes = 0;
    const std::lock_guard lock(m_p->mutex);
    // Counts the seconds that a file shares with the range: a file from 100 to 200 counts with 50
    // for a range from 150 to 400.
    for (const CPlaybackFile* pFile : m_p->found)
        uBytes += RecordedBytes(pFile->GetFileType(), std::min(tEnd, pFile->GetFileEndTime()) -
                                                          std::max(tBegin, pFile->GetFileBegTime()));
    return uBytes;
}

std::uint64_t CBaseSearchFile::AppendFile(std::unique_ptr<CPlaybackFile> pFile)
{
    const std::lock_guard lock(m_p->mutex);
    m_p->Append(std::move(pFile));
    return m_p->found.size() - 1;
}

void CBaseSearchFile::RemoveFile(std::uint64_t uIndex)
{
    const std::lock_guard lock(m_p->mutex);
    std::erase_if(m_p->found,
                  [uIndex](const CPlaybackFile* pFile) { return pFile->GetFileIndex() == uIndex; });
    // The index must stay the position in the list: removing 2 of five files turns 3 and 4 into 2
    // and 3.
    for (std::size_t i = 0; i < m_p->found.size(); ++i)
        m_p->found[i]->SetFileIndex(i);
}

bool CSearchFileCamera::SearchRecordFiles(const SearchRecordFilesParam& param)
{
    constexpr int ConsumerCloud = 1;
    const bool bCloud = param.pElement && param.pElement->GetDeviceData().iAccessMode == ConsumerCloud;
    if (!Start("SearchRecordFiles", param.pElement, SearchArguments(param),
               bCloud ? FindRecordings<CNubraFile>(param) : FindRecordings<CDVRContinuousFile>(param)))
        return false;
    // Set only once the search has started, so a refused one leaves the former value.
    // CalculateTotalSizeByTime derives bExact from it.
    m_strSession = bCloud ? "playback-" + param.pElement->GetGuid() : std::string();
    return true;
}

bool CSearchFileCamera::SearchNubraRecordFilesSync(const SearchRecordFilesParam& param)
{
    return SearchRecordFiles(param) && AwaitResult();
}

std::uint64_t CSearchFileCamera::CalculateTotalSizeByTime(bool& bExact, std::time_t tBegin,
                                                          std::time_t tEnd) const
{
    bExact = m_strSession.empty(); // the cloud only estimates
    return CalculateTotalSizeByTime(tBegin, tEnd);
}

bool CSearchAduioRecord::SearchRecordFiles(const SearchAudioRecordFilesParam& param)
{
    return Start("SearchRecordFiles", param.pElement, SearchArguments(param),
                 FindRecordings<CAudioContinuousFile>(param));
}

bool CSearchFileTask::SearchRecordFiles(const SearchTaskRecordFilesParam& param)
{
    // Looks the element up by its GUID to share its ownership, which keeps the task alive while
    // m_pTask holds it. Whatever is no task becomes null, and Start refuses it.
    const auto pFound = param.pElement ? host::Elements::Instance().Find(param.pElement->GetGuid()) : nullptr;
    m_pTask = std::dynamic_pointer_cast<const kestro::ITask>(pFound);
    return Start("SearchRecordFiles", m_pTask.get(), SearchArguments(param),
                 FindRecordings<CDVRContinuousFile>(param));
}

void CSearchFileTask::DisableParams()
{
    InterruptSearch();
    m_pTask.reset();
}

bool CSearchFileTarget::SearchRecordFilesTarget(const SearchTargetRecordFilesParam& param)
{
    m_vecConditions = param.vecConditions;
    const std::string strGuid = param.pCamera ? param.pCamera->GetGuid() : std::string();
    // The worker gets its own copy of the conditions, since the next call overwrites
    // m_vecConditions before Start has ended this search. Files come in the order of conditions
    // and times, and overlapping ones can list the same sighting twice.
    return Start("SearchRecordFilesTarget", param.pCamera, {}, [strGuid, vecConditions = m_vecConditions] {
        Files files;
        for (const SearchFilesTargetCond& condition : vecConditions)
            for (const SearchFilesTargetTime& time : condition.vecTimes)
                for (const host::Recording& recording :
                     host::Recordings::Between(strGuid, TimeOf(time.strBegin), TimeOf(time.strEnd)))
                    AddSightings(files, strGuid, condition.strTarget, recording);
        return files;
    });
}

std::vector<CPlaybackFile*> CSearchFileTarget::GetSearchTargetFiles() const
{
    std::vector<CPlaybackFile*> vecFiles;
    GetFiles(vecFiles);
    return vecFiles;
}

bool CSearchLabelFile::SearchLabelFiles(const kestro::ICamera* pCamera, std::vector<CPlaybackFile*> vecFiles,
                                        const std::string& strText)
{
    std::erase(vecFiles, nullptr);
    if (vecFiles.empty())
        return host::Fail(host::NoRecordings);
    m_strCameraGuid = pCamera ? pCamera->GetGuid() : std::string();
    // The first and the last file set the period, so vecFiles must be in order of time. Tags at
    // either limit still count.
    return Start("SearchLabelFiles", pCamera, strText,
                 [strGuid = m_strCameraGuid, tBegin = vecFiles.front()->GetFileBegTime(),
                  tEnd = vecFiles.back()->GetFileEndTime(), strText] {
                     Files files;
                     for (const host::Tag& tag : host::Recordings::Tags(strGuid))
                         if (tag.tTime >= tBegin && tag.tTime <= tEnd &&
                             tag.strName.find(strText) != std::string::npos)
                             files.push_back(
                                 std::make_unique<CDVRLabelFile>(tag.tTime, tag.strName, tag.iId));
                     return files;
                 });
}

std::uint64_t CSearchLabelFile::InsertLabelFile(std::time_t tTime, int iStreamHandle,
                                                const std::string& strName)
{
    const std::string strArguments =
        std::to_string(tTime) + "," + std::to_string(iStreamHandle) + "," + strName;
    if (!host::Site::Instance().Call("InsertLabelFile", m_strCameraGuid, strArguments) ||
        !host::Elements::Instance().Reach(m_strCameraGuid))
        return NO_INDEX;
    if (host::Recordings::Between(m_strCameraGuid, tTime - 1, tTime + 1).empty()) {
        host::Fail(host::NoRecordings);
        return NO_INDEX;
    }
    const std::string strKept = strName.empty() ? "Tag" : strName; // the device names a tag that has no name
    return AppendFile(std::make_unique<CDVRLabelFile>(
        tTime, strKept, host::Recordings::AddTag(m_strCameraGuid, tTime, strKept)));
}

CDVRLabelFile* CSearchLabelFile::Reach(const char* szOperation, std::uint64_t uIndex,
                                       const std::string& strName) const
{
    const std::string strArguments = std::to_string(uIndex) + (strName.empty() ? "" : "," + strName);
    if (!host::Site::Instance().Call(szOperation, m_strCameraGuid, strArguments) ||
        !host::Elements::Instance().Reach(m_strCameraGuid))
        return nullptr;
    std::vector<CPlaybackFile*> vecFiles;
    GetFiles(vecFiles);
    // The index is a position in the list. The cast holds only while nothing but CDVRLabelFile is
    // put there, as the search and InsertLabelFile do.
    if (uIndex < vecFiles.size())
        return static_cast<CDVRLabelFile*>(vecFiles[uIndex]);
    host::Fail(host::NoSuchTag);
    return nullptr;
}

bool CSearchLabelFile::DeleteLabelFiles(std::uint64_t uIndex)
{
    const CDVRLabelFile* pTag = Reach("DeleteLabelFiles", uIndex);
    if (!pTag)
        return false;
    host::Recordings::RemoveTag(m_strCameraGuid, pTag->GetTagId()); // another player may have been first
    RemoveFile(uIndex);
    return true;
}

bool CSearchLabelFile::ModifyLabelFile(std::uint64_t uIndex, const std::string& strName)
{
    CDVRLabelFile* pTag = Reach("ModifyLabelFile", uIndex, strName);
    if (!pTag)
        return false;
    // The site comes first, so the listed name stays as it was if the tag is gone there.
    if (!host::Recordings::RenameTag(m_strCameraGuid, pTag->GetTagId(), strName))
        return host::Fail(host::NoSuchTag);
    pTag->SetFileName(strName);
    return true;
}

} // namespace Replora

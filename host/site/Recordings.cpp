/*
 * Tells what a camera has recorded in a span of time, and keeps the tags on it. Unless Set has
 * given the camera a list of its own, Around computes ten-minute files from the clock, and Between
 * cuts either kind to the span. Lists and tags share one store and its mutex, and are dropped when
 * the site is emptied.
 */
#include "site/Recordings.h"

#include "site/Elements.h"
#include "site/Scene.h"
#include "site/Site.h"

#include <algorithm>
#include <map>
#include <mutex>

namespace host::Recordings {

namespace {

constexpr std::time_t FileSeconds = 600;
constexpr std::time_t KeptSeconds = 30 * 24 * 3600;
constexpr std::time_t GapFilesBack = 5;
constexpr RecordType Types[] = {RecordedByClock, RecordedByClock, RecordedOnMotion, RecordedByClock,
                                RecordedByClock, RecordedByClock, RecordedOnAlarm};

struct Store
{
    std::mutex mutex;
    std::map<std::string, std::vector<Recording>> scripted;
    std::map<std::string, std::vector<Tag>> tags;
    int iLastTagId = 0;
    // Runs in the thread that emits the signal, hence the lock. The last tag id is not reset, so
    // ids are not used twice after a reset.
    QMetaObject::Connection connection = QObject::connect(&Site::Instance(), &Site::emptied, [this] {
        const std::lock_guard lock(mutex);
        scripted.clear();
        tags.clear();
    });

    // The site is made no later than this store and therefore destroyed after it, so it still
    // exists here.
    ~Store() { QObject::disconnect(connection); }
};

Store& TheStore()
{
    static Store store;
    return store;
}

std::vector<Recording> Around(const std::string& strCameraGuid, std::time_t tBegin, std::time_t tEnd)
{
    {
        Store& store = TheStore();
        // A list that was set is returned whole, even an empty one: such a camera has no
        // recordings at all.
        const std::lock_guard lock(store.mutex);
        if (const auto found = store.scripted.find(strCameraGuid); found != store.scripted.end())
            return found->second;
    }
    const std::time_t tNow = Scene::ClockOf(Scene::Now()) / 1000;
    // The file five before the one in which the scene began. If that was at 12:03, the gap runs
    // from 11:10 to 11:20.
    const std::time_t gap = Scene::ClockOf(0) / 1000 / FileSeconds - GapFilesBack;
    std::vector<Recording> vecRecordings;
    // Files are numbered by whole ten minutes since 1970, so the first may start before the span;
    // Between cuts it.
    for (std::time_t file = std::max(tBegin, tNow - KeptSeconds) / FileSeconds;
         file <= std::min(tEnd, tNow) / FileSeconds; ++file) {
        // Depends only on the file's number and the length of the GUID, so a file keeps its type
        // whenever it is asked for. File 9 with 36 characters gives 45 % 7 = 3.
        const RecordType type = Types[(std::size_t(file) + strCameraGuid.size()) % std::size(Types)];
        if (file != gap)
            vecRecordings.push_back({file * FileSeconds, std::min((file + 1) * FileSeconds, tNow), type});
    }
    return vecRecordings;
}

} // namespace

std::vector<Recording> Between(const std::string& strElementGuid, std::time_t tBegin, std::time_t tEnd)
{
    const std::string strCameraGuid = Elements::Instance().CameraOf(strElementGuid);
    if (strCameraGuid.empty())
        return {};
    std::vector<Recording> vecRecordings = Around(strCameraGuid, tBegin, tEnd);
    for (Recording& recording : vecRecordings) {
        // For a span from 1500 to 1600, a file from 1200 to 1800 becomes the span itself. One from
        // 600 to 1200 becomes 1500 to 1200 and is erased below as empty.
        recording.tBegin = std::max(recording.tBegin, tBegin);
        recording.tEnd = std::min(recording.tEnd, tEnd);
    }
    std::erase_if(vecRecordings,
                  [](const Recording& recording) { return recording.tBegin >= recording.tEnd; });
    return vecRecordings;
}

void Set(const std::string& strCameraGuid, std::vector<Recording> vecRecordings)
{
    // Between does not sort, so the order has to be made here.
    std::ranges::sort(vecRecordings, {}, &Recording::tBegin);
    Store& store = TheStore();
    const std::lock_guard lock(store.mutex);
    store.scripted[strCameraGuid] = std::move(vecRecordings);
}

std::vector<Tag> Tags(const std::string& strCameraGuid)
{
    Store& store = TheStore();
    const std::lock_guard lock(store.mutex);
    return store.tags[strCameraGuid];
}

int AddTag(const std::string& strCameraGuid, std::time_t tTime, const std::string& strName)
{
    Store& store = TheStore();
    const std::lock_guard lock(store.mutex);
    std::vector<Tag>& vecTags = store.tags[strCameraGuid];
    // A tag goes behind those of the same time, which keeps the list sorted without sorting it
    // again. Ids are counted across all cameras.
    vecTags.insert(std::ranges::upper_bound(vecTags, tTime, {}, &Tag::tTime),
                   {++store.iLastTagId, tTime, strName});
    return store.iLastTagId;
}

bool RenameTag(const std::string& strCameraGuid, int iId, const std::string& strName)
{
    Store& store = TheStore();
    const std::lock_guard lock(store.mutex);
    std::vector<Tag>& vecTags = store.tags[strCameraGuid];
    const auto tag = std::ranges::find(vecTags, iId, &Tag::iId);
    if (tag == vecTags.end())
        return false;
    tag->strName = strName;
    return true;
}

bool RemoveTag(const std::string& strCameraGuid, int iId)
{
    Store& store = TheStore();
    const std::lock_guard lock(store.mutex);
    return std::erase_if(store.tags[strCameraGuid], [iId](const Tag& tag) { return tag.iId == iId; }) > 0;
}

} // namespace host::Recordings

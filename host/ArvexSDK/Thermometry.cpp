/*
 * Keeps the measured points by camera and streams their readings to viewers, each link on a thread
 * of its own. ARVEX_DVR_StartRemoteConfig enters a link and starts SendBatches, which runs for as
 * long as its handle is in the map. Points change through ChangePoints, which wakes the waiting
 * threads. One mutex guards points, links and the handle counter, and it is released while a batch
 * is measured and sent.
 */
#include "ArvexSDK/Thermometry.h"

#include "ArvexSDK/DeviceCall.h"
#include "site/Scene.h"
#include "site/picture/HeatMap.h"

#include <algorithm>
#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

namespace host {

namespace {

constexpr int MostPoints = 5;
constexpr unsigned DataCallback = 2;
constexpr int LastOfBatch = 2;
constexpr std::chrono::seconds BatchInterval(1);

using Points = std::map<int, ARVEX_VCA_POINT>; // by rule id, from 1 on

struct Link
{
    Camera camera;
    std::thread thread;
};

struct Thermometry
{
    std::mutex mutex;
    std::condition_variable changed;
    std::map<std::string, Points> points; // by camera
    std::map<int, Link> links;            // by handle
    int iNextHandle = 0;

    Thermometry()
    {
        // Only the points go; links stay open and then send the record of no rule.
        QObject::connect(&Site::Instance(), &Site::emptied, [this] {
            const std::lock_guard lock(mutex);
            points.clear();
        });
    }
};

Thermometry& State()
{
    static Thermometry state;
    return state;
}

// False with the SDK's error.
bool FindThermalCamera(int iLogin, int iChannel, Camera& camera)
{
    const auto found = Site::Instance().FindCamera(iLogin, iChannel);
    return (found && Site::Instance().GetCamera(found->GetGuid(), camera) &&
            camera.picture == PictureKind::Thermal) ||
           FailDeviceCall(NotOffered);
}

// Runs the change on the camera's points under the lock, and answers with the given refusal when
// the change returns false.
template <class Change>
bool ChangePoints(int iLogin, int iChannel, const Fundra::Error::ErrorCode& refusal, Change change)
{
    Camera camera;
    if (!FindThermalCamera(iLogin, iChannel, camera))
        return false;
    const std::lock_guard lock(State().mutex);
    // Waking before the change is sound because the lock is held: the woken threads can look at
    // the points only after it is released.
    State().changed.notify_all();
    return change(State().points[camera.strGuid]) || FailDeviceCall(refusal);
}

bool IsInPicture(const ARVEX_VCA_POINT& point)
{
    // The edges belong to the picture, and a NaN fails every comparison.
    return point.fX >= 0 && point.fX <= 1 && point.fY >= 0 && point.fY <= 1;
}

// Without points it is one record of no rule.
std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> Measure(const Camera& camera, const Points& points)
{
    // Three points give three records, of which the third is marked as the last; no points give
    // one record, marked as well, with rule id 0.
    std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> batch(std::max<std::size_t>(points.size(), 1),
                                                    {.dwSize = sizeof(ARVEX_SDK_MANUAL_THERMOMETRY),
                                                     .dwChannel = static_cast<unsigned>(camera.iChannel),
                                                     .struPoint = {},
                                                     .struRegion = {}});
    batch.back().byDataType = LastOfBatch;
    if (points.empty())
        return batch;
    // One map serves the whole batch, so all its readings are of the same moment.
    const HeatMap map(camera, Scene::Now());
    auto record = batch.begin();
    for (const auto& [id, point] : points) {
        record->byRuleID = static_cast<std::uint8_t>(id);
        record->byEnable = 1;
        record->struPoint = point;
        record->fPointTemperature = map.At({point.fX, point.fY});
        ++record;
    }
    return batch;
}

// Takes the mutex itself, so it must not be called with the mutex held.
bool IsOpen(int iHandle)
{
    const std::lock_guard lock(State().mutex);
    return State().links.contains(iHandle);
}

void SendBatches(int iHandle, const Camera& camera, ARVEX_DVR_RemoteConfigCallback pCallback, void* pUser)
{
    Thermometry& state = State();
    std::unique_lock lock(state.mutex);
    while (state.links.contains(iHandle)) {
        // A copy, because the lock must be free during the callbacks: a callback may stop the link
        // or change points, and both take the same mutex.
        const Points points = state.points[camera.strGuid];
        lock.unlock();
        Device device;
        // While the device is offline the batch is skipped, but the link stays open and tries
        // again in the next round.
        if (Site::Instance().GetDevice(camera.strDeviceGuid, device) && device.bOnline)
            for (const ARVEX_SDK_MANUAL_THERMOMETRY& record : Measure(camera, points))
                if (IsOpen(iHandle)) // the callback may have closed it
                    pCallback(DataCallback, &record, sizeof record, pUser);
        lock.lock();
        // Closing the link ends the wait at once, as does a point added or deleted, since the
        // count then differs from the batch just sent. The handle is checked first, so a closed
        // link does not create an entry for its camera again.
        state.changed.wait_for(lock, BatchInterval, [&] {
            return !state.links.contains(iHandle) || state.points[camera.strGuid].size() != points.size();
        });
    }
}

// Null for a block of the wrong size, which CallWith then refuses.
const ARVEX_DVR_THERMOMETRY_COND* AsCondition(const void* pCondition, unsigned uSize)
{
    return uSize == sizeof(ARVEX_DVR_THERMOMETRY_COND)
               ? static_cast<const ARVEX_DVR_THERMOMETRY_COND*>(pCondition)
               : nullptr;
}

// Begins a call whose command must be the known one and whose condition names the channel.
bool CallWith(const char* szOperation, int iLogin, unsigned uCommand, unsigned uKnown,
              const ARVEX_DVR_THERMOMETRY_COND* pCondition)
{
    // Without a condition the call goes to the whole device, so the site still hears of it before
    // it is refused. A true result therefore means that the condition is not null, and callers
    // rely on that.
    const int iChannel = pCondition ? static_cast<int>(pCondition->dwChannel) : 0;
    return CallDevice(szOperation, iLogin, iChannel, std::to_string(uCommand)) &&
           ((uCommand == uKnown && pCondition) || FailDeviceCall(NotOffered));
}

} // namespace

bool AddMeasuredPoint(int iLogin, int iChannel, const ARVEX_VCA_POINT& point)
{
    if (!IsInPicture(point))
        return FailDeviceCall(OutsidePicture);
    return ChangePoints(iLogin, iChannel, NoMoreRules, [&](Points& points) {
        // Takes the lowest free id, as try_emplace leaves a taken one alone: with 1, 2 and 4 in
        // use the new point becomes 3. With all five in use the call fails with NoMoreRules.
        for (int id = 1; id <= MostPoints; ++id)
            if (points.try_emplace(id, point).second)
                return true;
        return false;
    });
}

// Changes only a rule that exists: an enabled one moves to the new point, a disabled one is
// deleted.
bool WriteMeasuredPoint(int iLogin, int iChannel, const ARVEX_SDK_MANUAL_THERMOMETRY& rule)
{
    return ChangePoints(iLogin, iChannel, NoSuchRule, [&](Points& points) {
        const auto known = points.find(rule.byRuleID);
        if (known == points.end())
            return false;
        if (rule.byEnable)
            known->second = rule.struPoint;
        else
            points.erase(known);
        return true;
    });
}

} // namespace host

using namespace host;

int ARVEX_DVR_StartRemoteConfig(int iLogin, unsigned uCommand, const void* pCondition,
                                unsigned uConditionSize, ARVEX_DVR_RemoteConfigCallback pCallback,
                                void* pUser)
{
    const auto* condition = AsCondition(pCondition, uConditionSize);
    Camera camera;
    if (!CallWith("ARVEX_DVR_StartRemoteConfig", iLogin, uCommand, ARVEX_DVR_GET_MANUAL_THERMOMETRY,
                  condition) ||
        !FindThermalCamera(iLogin, static_cast<int>(condition->dwChannel), camera))
        return -1;
    // Held until the link is entered. The new thread begins by taking the mutex and looking for
    // its handle; without the lock it could look too early and end at once.
    const std::lock_guard lock(State().mutex);
    const int iHandle = State().iNextHandle++;
    // The thread gets its own copy of the camera, so it does not depend on the link, which may be
    // destroyed first when a callback closes it.
    State().links[iHandle] = {camera, std::thread(SendBatches, iHandle, camera, pCallback, pUser)};
    return iHandle;
}

bool ARVEX_DVR_StopRemoteConfig(int iHandle)
{
    Thermometry& state = State();
    std::unique_lock lock(state.mutex);
    // Taking the link out of the map is the thread's sign to end; the extracted node keeps the
    // thread object and the camera's id alive until this function returns.
    auto link = state.links.extract(iHandle);
    if (!link)
        return FailDeviceCall(NothingPlays);
    const std::string& strCamera = link.mapped().camera.strGuid;
    // With two links to one camera, closing the first keeps the points and closing the second
    // forgets them.
    if (std::ranges::none_of(state.links,
                             [&](const auto& other) { return other.second.camera.strGuid == strCamera; }))
        state.points.erase(strCamera);
    // The thread needs the mutex to see that its link is gone, so joining with the lock held would
    // wait forever.
    lock.unlock();
    state.changed.notify_all();

    std::thread& thread = link.mapped().thread;
    // True when a callback closes its own link. A thread cannot join itself, so it is let go and
    // ends by itself after the callback returns.
    if (thread.get_id() == std::this_thread::get_id())
        thread.detach();
    else
        thread.join();
    return Site::Instance().Tell("ARVEX_DVR_StopRemoteConfig", strCamera); // it ends whatever the device says
}

bool ARVEX_DVR_STDControl(int iLogin, unsigned uCommand, const ARVEX_DVR_STD_CONTROL& control)
{
    const auto* condition = AsCondition(control.pCondition, control.uConditionSize);
    // The condition is read only after CallWith has found it present; a rule id that is not in use
    // gives NoSuchRule.
    return CallWith("ARVEX_DVR_STDControl", iLogin, uCommand, ARVEX_DVR_DELETE_MANUAL_THERMOMETRY,
                    condition) &&
           ChangePoints(iLogin, static_cast<int>(condition->dwChannel), NoSuchRule,
                        [&](Points& points) { return points.erase(condition->byRuleID) != 0; });
}

/*
 * Keeps for each device what is wanted beside what it has answered, and sends requests from
 * detached threads until the two agree. Want, UpdateDevice and the timer's AskAgain only mark
 * devices as due and start threads; Work picks the due ones, and Ask sends the request with the
 * lock released. m_mutex guards the device map, the plates and the thread count, while
 * m_mapObserved is used without it. Changed also starts the pause that leads to the next AskAgain.
 */
#include "Trailmark/model/VehicleWatch.h"

#include "Trailmark/model/AppRscManager.h"

#include <hubcore/DeviceManager.h>

#include <algorithm>
#include <set>
#include <thread>
#include <utility>

namespace Trailmark {

VehicleWatch::VehicleWatch(std::chrono::milliseconds pause, QObject* pParent) : QObject(pParent)
{
    m_pause.setSingleShot(true);
    m_pause.setInterval(pause);
    connect(&m_pause, &QTimer::timeout, this, &VehicleWatch::AskAgain);
    // With this as context, a Changed from a worker thread is queued to the object's own thread,
    // where the QTimer has to be started. A running pause is not restarted, so frequent answers
    // cannot put the repetition off.
    connect(this, &VehicleWatch::Changed, this, [this] {
        if (!m_pause.isActive())
            m_pause.start();
    });
}

VehicleWatch::~VehicleWatch()
{
    for (const auto& [strId, pDevice] : m_mapObserved)
        pDevice->UnregisterObserver(this);
    std::unique_lock lock(m_mutex);
    // With nothing due, each thread ends after its present request. The threads use this object's
    // members, so the destructor must outlast them.
    for (auto& [strId, device] : m_mapDevices)
        device.bDue = false;
    m_answered.wait(lock, [this] { return m_iThreads == 0; });
}

void VehicleWatch::Want(const std::vector<std::string>& vecDeviceIds,
                        const std::vector<std::string>& vecPlates)
{
    const std::set<std::string> setWanted(vecDeviceIds.begin(), vecDeviceIds.end());
    std::unique_lock lock(m_mutex);
    const bool bNewPlates = std::exchange(m_vecPlates, vecPlates) != vecPlates;
    for (const std::string& strId : setWanted)
        m_mapDevices.try_emplace(strId);
    for (auto& [strId, device] : m_mapDevices) {
        const bool bWasWanted = std::exchange(device.bWanted, setWanted.contains(strId));
        const bool bNew = device.bWanted != bWasWanted || (device.bWanted && bNewPlates);
        device.bAccepted = device.bAccepted && !bNew;
        // An idle device is due exactly when it is not right yet. One that is being asked works
        // from the old wishes, so a change makes it due for a second round.
        device.bDue = device.bAsked ? device.bDue || bNew : !device.IsRight();
    }
    // ObserveDevices locks the same mutex, which is not recursive.
    lock.unlock();
    ObserveDevices();
    lock.lock();
    StartThreads();
}

// Those that have nothing to do any more are forgotten.
void VehicleWatch::ObserveDevices()
{
    std::set<std::string> setIds;
    {
        const std::lock_guard lock(m_mutex);
        // A device being asked must stay, since Ask holds a reference to its entry while the lock
        // is off.
        std::erase_if(m_mapDevices, [](const auto& entry) {
            const Device& device = entry.second;
            return !device.bWanted && device.IsRight() && !device.bAsked;
        });
        for (const auto& [strId, device] : m_mapDevices)
            setIds.insert(strId);
    }
    std::erase_if(m_mapObserved, [&](const auto& entry) {
        const bool bForgotten = !setIds.contains(entry.first);
        if (bForgotten)
            entry.second->UnregisterObserver(this);
        return bForgotten;
    });
    for (const std::string& strId : setIds) {
        if (m_mapObserved.contains(strId))
            continue;
        if (const auto pDevice = hubcore::CDeviceManagerDelegate().GetDevice(strId)) {
            pDevice->RegisterObserver(this);
            m_mapObserved[strId] = pDevice;
        }
    }
}

// Whoever comes back may have lost its task, or have kept one that is no longer wanted.
void VehicleWatch::UpdateDevice(const Param& param)
{
    if (param.iKind != DEVICE_ONLINE && param.iKind != DEVICE_OFFLINE)
        return;
    {
        const std::lock_guard lock(m_mutex);
        const auto found = m_mapDevices.find(param.strDeviceGuid);
        if (found == m_mapDevices.end())
            return;
        Device& device = found->second;
        device.bAway = param.iKind == DEVICE_OFFLINE;
        device.bAccepted = false;
        device.bDue = !device.bAway && (device.bAsked || !device.IsRight());
        StartThreads();
    }
    // Emitted without the lock, as a directly connected slot may call IsWatching, which takes it.
    emit Changed();
}

void VehicleWatch::AskAgain()
{
    const std::lock_guard lock(m_mutex);
    for (auto& [strId, device] : m_mapDevices)
        device.bDue = device.bDue || (!device.IsRight() && !device.bAway && !device.bAsked);
    StartThreads();
}

bool VehicleWatch::IsWatching(const std::string& strDeviceId) const
{
    const std::lock_guard lock(m_mutex);
    const auto found = m_mapDevices.find(strDeviceId);
    return found != m_mapDevices.end() && found->second.bAccepted && !found->second.bAway;
}

bool VehicleWatch::WaitForAnswers(std::chrono::milliseconds patience) const
{
    std::unique_lock lock(m_mutex);
    return m_answered.wait_for(lock, patience, [this] { return m_iThreads == 0; });
}

void VehicleWatch::StartThreads()
{
    constexpr std::ptrdiff_t maxThreads = 16;
    const auto due = std::ranges::count_if(m_mapDevices, [](const auto& entry) { return entry.second.bDue; });
    // With 20 due and 4 running, 12 more start. A thread that finds its device taken by another
    // just ends.
    for (auto i = std::min(due, maxThreads - m_iThreads); i > 0; --i) {
        ++m_iThreads;
        std::thread(&VehicleWatch::Work, this).detach();
    }
}

void VehicleWatch::Work()
{
    std::unique_lock lock(m_mutex);
    const auto isNext = [](const auto& entry) { return entry.second.bDue && !entry.second.bAsked; };
    // The search begins anew each time, because the map may have changed while Ask had released
    // the lock.
    for (auto next = m_mapDevices.begin();
         (next = std::ranges::find_if(m_mapDevices, isNext)) != m_mapDevices.end();)
        Ask(next->first, next->second, lock);
    --m_iThreads;
    // Notified under the lock, so that the destructor cannot finish during the call.
    m_answered.notify_all();
}

void VehicleWatch::Ask(const std::string& strId, Device& device, std::unique_lock<std::mutex>& lock)
{
    constexpr int channel = 1;
    const CAppRscManager& manager = CAppRscManager::Instance();
    Traitbook::VehicleMonitorTaskCtrl task{std::string()};
    task.vecPlates = m_vecPlates;
    const bool bStart = device.bWanted;
    // A running task is stopped before the start, so that the new plates replace the old ones.
    const bool bStop = !bStart || device.task == Task::Running;
    device.bDue = false;
    device.bAway = false;
    device.bAsked = true;

    lock.unlock();
    Fundra::Error::ErrorCode error;
    const bool bStopped = bStop && manager.StopVehicleMonitorTask(strId, task, channel, error);
    const bool bStarted = bStart && manager.StartVehicleMonitorTask(strId, task, channel, error);
    // Counted as away, the device is left out by AskAgain and waits for its online report.
    const bool bAway = !bStopped && !bStarted && hubcore::CDeviceUserIDManager::getDeviceUserID(strId) == -1;
    lock.lock();

    if (bStart)
        device.task = bStarted ? Task::Running : Task::Unknown;
    else if (bStopped)
        device.task = Task::None;
    // If it became due meanwhile, the answer belongs to outdated wishes or to an earlier
    // connection.
    device.bAccepted = bStarted && !device.bDue;
    device.bAway = device.bAway || bAway;
    device.bAsked = false;

    lock.unlock();
    emit Changed();
    lock.lock();
}

} // namespace Trailmark

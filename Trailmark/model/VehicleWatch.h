#pragma once
// Knows for each device whether it shall watch for plates, and brings it there: asks many side by side, and
// each again when it returns or has refused, until it has accepted.

#include <kestro/Devices.h>

#include <QtCore/QTimer>

#include <chrono>
#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>

namespace Trailmark {

class VehicleWatch : public QObject, kestro::IAbstractDeviceObserver
{
    Q_OBJECT
public:
    // The pause comes before a refused request is repeated.
    explicit VehicleWatch(std::chrono::milliseconds pause, QObject* pParent = nullptr);
    ~VehicleWatch() override; // waits for the requests that are under way

    // These devices shall watch for these plates, and no other device for any. Returns at once.
    void Want(const std::vector<std::string>& vecDeviceIds, const std::vector<std::string>& vecPlates);

    // On any thread.
    bool IsWatching(const std::string& strDeviceId) const; // as wanted, and its line holds
    bool WaitForAnswers(std::chrono::milliseconds patience) const;

signals:
    void Changed(); // what IsWatching tells

private:
    enum class Task { None, Unknown, Running }; // a device that refused a start may have one all the same
    struct Device
    {
        bool bWanted = false;
        bool bAccepted = false; // what is wanted
        bool bAway = false;     // offline: its return is awaited
        bool bDue = false;      // to be asked, or asked again after the present request
        bool bAsked = false;    // at this moment
        Task task = Task::None;

        bool IsRight() const { return bWanted ? bAccepted : task == Task::None; }
    };

    void UpdateDevice(const Param& param) override;
    void ObserveDevices();
    void AskAgain();
    void StartThreads(); // with the lock
    void Work();         // of one thread, for as long as a device is due
    void Ask(const std::string& strId, Device& device, std::unique_lock<std::mutex>& lock);

    std::map<std::string, std::shared_ptr<kestro::IAbstractDevice>> m_mapObserved;
    QTimer m_pause;

    mutable std::mutex m_mutex;
    mutable std::condition_variable m_answered;
    std::map<std::string, Device> m_mapDevices;
    std::vector<std::string> m_vecPlates;
    int m_iThreads = 0;
};

} // namespace Trailmark

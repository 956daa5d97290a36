#pragma once
// What the site's devices move and switch: doors, locks, lamps and alarm outputs. Added and removed on the
// GUI thread; read and switched from any.

#include <QtCore/QObject>

#include <cstdint>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

namespace host {

// What a fitting is in the picture of its place.
enum class Fixture {
    None,
    LeftGate,
    RightGate,
    StaffDoor,
    SideDoor,
    GateLamp,
    Floodlight,
    RollerDoor,
    Siren,
    WarningLight
};

using FixtureLevels = std::map<Fixture, double>; // from 0 (shut, off; then it is left out) to 1

struct Fitting
{
    enum Kind { Door, ElectricLock, AlarmLamp, Output, Siren, WarningLight };

    std::string strGuid;
    std::string strName;
    Kind kind = Door;
    std::string strDeviceGuid;
    Fixture fixture = Fixture::None;
    std::string strAreaId = {};          // of a door: where it is listed
    int iNumber = 0;                     // of a door: the number of its lock on the device
    std::string strLockState = "online"; // of a door, as its device reports it
};

class Fittings : public QObject
{
    Q_OBJECT

public:
    static constexpr std::int64_t DoorOpenMilliseconds = 5000;

    static Fittings& Instance();

    void Add(const Fitting& fitting);
    void Remove(const std::string& strGuid);
    std::optional<Fitting> Find(const std::string& strGuid) const;
    std::vector<Fitting> All(Fitting::Kind kind) const;
    std::vector<Fitting> Of(const std::string& strDeviceGuid, Fitting::Kind kind) const;

    // The commands that a device names in its capability, separated by commas.
    void SetDoorWords(const std::string& strDeviceGuid, const std::string& strWords);
    std::string DoorWords(const std::string& strDeviceGuid) const;

    void Switch(const std::string& strGuid, bool bOn);
    bool SwitchAll(const std::string& strDeviceGuid, Fitting::Kind kind, bool bOn); // false: it has none
    // "OPEN" opens it for a while, "ALWAYSOPEN" for good; false for a command that doors do not know.
    bool CommandDoor(const std::string& strGuid, const std::string& strCommand);
    bool IsOn(const std::string& strGuid) const; // of a door: open

    // How far each fixture has got at that moment of the scene.
    FixtureLevels Levels(std::int64_t iMilliseconds) const;

signals:
    // What is about to go is still found while the signal runs.
    void added(const QString& strGuid);
    void aboutToBeRemoved(const QString& strGuid);

private:
    // It goes up from a level until a moment, and down from then on.
    struct Entry
    {
        Fitting fitting;
        double dFrom = 0;
        std::int64_t iSince = 0;
        std::int64_t iUntil = 0;

        double LevelAt(std::int64_t iMilliseconds) const;
    };

    Fittings();
    void Reset();
    void SwitchOnFor(const std::string& strGuid, std::int64_t iMilliseconds);

    mutable std::mutex m_mutex;
    std::vector<Entry> m_entries;
    std::map<std::string, std::string> m_doorWords;
};

} // namespace host

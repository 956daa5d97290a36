/*
 * Registers the demonstration site's doors, locks, lamps and outputs with the shared Fittings
 * object. Rows name their device by its guid, so these must match the guids of the site's device
 * table.
 */
#include "site/DemoFittings.h"

#include "site/Fittings.h"

namespace host {

namespace {

// The two gates belong to one device and are told apart by the last number, 0 and 1.
const Fitting DemoFittings[] = {
    {"door-left", "Left gate", Fitting::Door, "dev-intercom", Fixture::LeftGate, "area-entrance", 0},
    {"door-right", "Right gate", Fitting::Door, "dev-intercom", Fixture::RightGate, "area-entrance", 1},
    {"door-staff", "Staff door", Fitting::Door, "dev-door", Fixture::StaffDoor, "area-parking", 1},
    {"door-back", "Back gate", Fitting::Door, "dev-back", Fixture::None, "area-works"},
    {"lock-gate", "Side door", Fitting::ElectricLock, "dev-gate", Fixture::SideDoor},
    {"lamp-gate", "Gate lamp", Fitting::AlarmLamp, "dev-gate", Fixture::GateLamp},
    {"out-flood", "Floodlight", Fitting::Output, "dev-works", Fixture::Floodlight},
    {"out-roller", "Roller door", Fitting::Output, "dev-works", Fixture::RollerDoor},
    {"siren-works", "Siren", Fitting::Siren, "dev-works", Fixture::Siren},
    {"light-works", "Warning light", Fitting::WarningLight, "dev-works", Fixture::WarningLight},
};

} // namespace

void AddDemoFittings()
{
    for (const Fitting& fitting : DemoFittings)
        Fittings::Instance().Add(fitting);
    // The words are set for a device, not for a fitting: dev-door has the staff door alone.
    Fittings::Instance().SetDoorWords("dev-door", "open,close,alwaysOpen,alwaysClose");
}

} // namespace host

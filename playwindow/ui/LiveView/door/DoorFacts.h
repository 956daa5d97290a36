#pragma once
// Which doors can be worked through a camera's picture: the locks of its own device, and a door linked to it.

#include <kestro/kestro.h>

#include <functional>

namespace KestroPlayWindow {

struct LockAbility
{
    enum Kind { NoLock, OneLock, TwoLocks, Commands };

    static LockAbility Of(const kestro::ICamera& camera); // waits for the device
    // Unknown words are ignored; without any word there is one lock.
    static LockAbility OfWords(const std::vector<std::string>& vecWords, bool bGateway);
    bool operator==(const LockAbility&) const = default;

    Kind enKind = NoLock;
    bool bOpen = false; // the four count for Commands
    bool bClose = false;
    bool bAlwaysOpen = false;
    bool bRecovery = false;
};

struct DoorFacts
{
    LockAbility locks;
    bool bDoorLinked = false;
    bool bSiteHasDoors = false; // there is something to link
};

bool IsDoorLinked(const kestro::LinkedAccessPointData& point);
// As far as is known. The client's list of devices is asked again in the background, and who wants to know is
// told when that brings something new.
bool HasSiteDoors(std::function<void()> changed);

} // namespace KestroPlayWindow

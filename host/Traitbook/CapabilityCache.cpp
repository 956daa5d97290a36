/*
 * Answers capability reads from the site as it stands, with values saved by a client laid over it.
 * Read gets fresh abilities through FromSite, then lets a saved part replace the one it asked for.
 * Saved entries are keyed by serial number, firmware version and channel, and adding a device
 * drops those that carry its serial and version.
 */
#include "Traitbook/CapabilityCache.h"

#include "Traitbook/SiteAbilities.h"

namespace Traitbook {

namespace {

bool Matches(const host::Device& device, const CacheKey& key)
{
    return device.data.strSerialNumber == key.strSerial && device.data.strFirmwareVersion == key.strVersion;
}

} // namespace

CapabilityCache& CapabilityCache::Instance()
{
    static CapabilityCache cache;
    return cache;
}

CapabilityCache::CapabilityCache()
{
    QObject::connect(&host::Site::Instance(), &host::Site::deviceAdded,
                     [this](const QString& strGuid) { Forget(strGuid.toStdString()); });
}

KnownAbilities CapabilityCache::FromSite(const CacheKey& key, std::string& strSubject)
{
    KnownAbilities known;
    const host::Site& site = host::Site::Instance();
    for (const host::Device& device : site.Devices()) {
        if (!Matches(device, key))
            continue;
        strSubject = device.strGuid;
        known.support3DPTZ = Supports3DPTZ();
        const auto pCamera = site.FindCamera(device.iLogin, key.iChannel);
        host::Camera camera;
        // Without a camera for this channel the search goes on, but the device stays the subject
        // and its 3D answer stays set.
        if (!pCamera || !site.GetCamera(pCamera->GetGuid(), camera))
            continue;
        strSubject = camera.strGuid;
        const PTZAbility head = HeadAbility(camera);
        known.track = TrackAbility(camera);
        known.preset = head.struPreset;
        known.patrol = head.struPatrol;
        known.pattern = head.struPattern;
        known.removeWiperStatus = head.struRemoveWiperStatus;
        known.channelInfo = ChannelAbility(camera);
        return known;
    }
    return known;
}

void CapabilityCache::Forget(const std::string& strDeviceGuid)
{
    host::Device device;
    if (!host::Site::Instance().GetDevice(strDeviceGuid, device))
        return;
    // Locked only after the site has answered, so the site isn't asked while the mutex is held;
    // Read keeps the same order.
    const std::lock_guard lock(m_mutex);
    std::erase_if(m_saved, [&device](const auto& entry) { return Matches(device, entry.first); });
}

} // namespace Traitbook

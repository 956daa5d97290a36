#pragma once
// The abilities known without asking the device. A device's are there from the moment it is added; what the
// client saves later goes before them until the device is added anew.

#include "Traitbook/Abilities.h"
#include "site/Site.h"

#include <map>
#include <mutex>
#include <tuple>

namespace Traitbook {

struct KnownAbilities
{
    std::optional<Track> track;
    std::optional<Preset> preset;
    std::optional<Patrol> patrol;
    std::optional<Pattern> pattern;
    std::optional<OptElement<std::string>> removeWiperStatus;
    std::optional<ChannelInfoAbility> channelInfo;
    std::optional<bool> support3DPTZ;
};

struct CacheKey
{
    std::string strSerial;
    std::string strVersion;
    int iChannel = 0; // 0: the device itself

    friend auto operator<=>(const CacheKey&, const CacheKey&) = default;
};

class CapabilityCache
{
public:
    static CapabilityCache& Instance();

    template <typename T>
    bool Read(const char* szOperation, const CacheKey& key, std::optional<T> KnownAbilities::* part, T& value)
    {
        std::string strSubject;
        std::optional<T> known = FromSite(key, strSubject).*part;
        if (!host::Site::Instance().Tell(szOperation, strSubject))
            return false;
        const std::lock_guard lock(m_mutex);
        const auto saved = m_saved.find(key);
        if (saved != m_saved.end() && saved->second.*part)
            known = saved->second.*part;
        if (known)
            value = *known;
        return known.has_value();
    }

    template <typename T>
    bool Save(const CacheKey& key, std::optional<T> KnownAbilities::* part, const T& value)
    {
        const std::lock_guard lock(m_mutex);
        m_saved[key].*part = value;
        return true;
    }

private:
    CapabilityCache();

    static KnownAbilities FromSite(const CacheKey& key, std::string& strSubject);
    void Forget(const std::string& strDeviceGuid);

    std::mutex m_mutex;
    std::map<CacheKey, KnownAbilities> m_saved;
};

} // namespace Traitbook

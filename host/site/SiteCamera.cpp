/*
 * Answers what the libraries ask about one camera of the simulated site, from a copy of its record
 * that a mutex guards. Facts about the device are not kept here but looked up in the site on each
 * request, so a lost connection shows at once. Changes that the site may refuse pass through its
 * Call or Tell first and reach the record only when accepted. Preset names go to the camera's
 * PtzUnit through the store below, which keeps the other panel states itself, in atomics.
 */
#include "site/SiteCamera.h"

#include "site/Fittings.h"

#include <atomic>

namespace host {

namespace {

// What the panels keep with the camera.
// Preset names are the camera's own, so that nobody has to match two lists.
class PresetStore : public kestro::IPresetStore
{
public:
    explicit PresetStore(std::shared_ptr<PtzUnit> pPtz) : m_pPtz(std::move(pPtz)) {}

    std::string GetPresetName(int iPreset) const override
    {
        // Without a unit there are no presets: names read as empty, and writing one does nothing.
        if (!m_pPtz)
            return {};
        const auto presets = m_pPtz->Presets();
        const auto preset = presets.find(iPreset);
        return preset == presets.end() ? std::string() : preset->second.strName;
    }

    void SetPresetName(int iPreset, const std::string& strName) override
    {
        if (!m_pPtz)
            return;
        // An empty name clears the preset, also when it arrives through SaveNubraPreset.
        if (strName.empty())
            m_pPtz->ClearPreset(iPreset);
        else
            m_pPtz->NamePreset(iPreset, strName);
    }

    int GetCurrentPatrol() const override { return m_iPatrol; }
    int GetRecordingPattern() const override { return m_iPattern; }

    bool IsLightOn() const override { return m_bLight; }
    bool IsWiperOn() const override { return m_bWiper; }
    bool IsAutoScanRunning() const override { return m_bAutoScan; }
    bool IsPatternRecording() const override { return m_bPatternRecording; }
    bool IsPatternRunning() const override { return m_bPatternRunning; }
    bool IsPatrolRunning() const override { return m_iPatrol != 0; }

    void SetLightState(bool bOn) override { m_bLight = bOn; }
    void SetWiperState(bool bOn) override { m_bWiper = bOn; }
    void SetAutoScanState(bool bRunning) override { m_bAutoScan = bRunning; }
    void SetPatternRecordState(bool bRecording, int iPattern) override
    {
        // The number is stored before the flag, so at a start a thread that sees the flag set does
        // not find the number from before.
        m_iPattern = bRecording ? iPattern : 0;
        m_bPatternRecording = bRecording;
    }
    void SetPatternRunState(bool bRunning, int iPattern) override
    {
        m_iPattern = bRunning ? iPattern : 0;
        m_bPatternRunning = bRunning;
    }
    // There is no separate flag: a patrol runs while the number is not 0. (true, 2) stores 2,
    // (false, 2) stores 0, so a patrol numbered 0 would never count as running.
    void SetPatrolRunState(bool bRunning, int iPatrol) override { m_iPatrol = bRunning ? iPatrol : 0; }

    bool IsNubraPresetNameFree(const std::string& strName) const override
    {
        return GetNubraPresetNo(strName) == 0;
    }
    // Returns the first preset with exactly this name. 0 means none, which IsNubraPresetNameFree
    // relies on; without a unit every name is free.
    int GetNubraPresetNo(const std::string& strName) const override
    {
        if (!m_pPtz)
            return 0;
        for (const auto& [iPreset, preset] : m_pPtz->Presets())
            if (preset.strName == strName)
                return iPreset;
        return 0;
    }
    // Fails only when there is no unit. The second argument is ignored.
    bool SaveNubraPreset(const std::string& strName, int, int iPreset) override
    {
        SetPresetName(iPreset, strName);
        return m_pPtz != nullptr;
    }

private:
    const std::shared_ptr<PtzUnit> m_pPtz;
    std::atomic<bool> m_bLight = false;
    std::atomic<bool> m_bWiper = false;
    std::atomic<bool> m_bAutoScan = false;
    std::atomic<bool> m_bPatternRecording = false;
    std::atomic<bool> m_bPatternRunning = false;
    std::atomic<int> m_iPatrol = 0;
    std::atomic<int> m_iPattern = 0;
};

} // namespace

// The id is also kept outside the record, so that it can be read without the lock. The store
// shares ownership of the unit.
SiteCamera::SiteCamera(const Camera& camera, std::shared_ptr<PtzUnit> pPtz)
    : m_strGuid(camera.strGuid), m_camera(camera), m_pStore(std::make_unique<PresetStore>(std::move(pPtz)))
{
}

// Returns a copy, so callers work on it without holding the lock. It takes the mutex itself and
// must not be called while that is held.
Camera SiteCamera::Record() const
{
    const std::lock_guard lock(m_mutex);
    return m_camera;
}

bool SiteCamera::IsChannelOf(const std::string& strDeviceGuid, int iChannel) const
{
    const std::lock_guard lock(m_mutex);
    return m_camera.iChannel == iChannel && m_camera.strDeviceGuid == strDeviceGuid;
}

void SiteCamera::TellRemoval()
{
    using kestro::IElementObserver;
    m_observers.ForEach([this](void* pObserver) {
        // The list hands out untyped pointers. The cast is valid only if each was registered as an
        // IElementObserver pointer.
        static_cast<IElementObserver*>(pObserver)->UpdateElementState(
            {m_strGuid, IElementObserver::ELEMENT_REMOVED});
    });
}

// Changes only the key that GetChannelData hands out; SetStreamKey also informs the site.
void SiteCamera::StoreStreamKey(const std::string& strKey)
{
    const std::lock_guard lock(m_mutex);
    m_strStreamKey = strKey;
}

std::string SiteCamera::GetName() const
{
    return "Channel " + std::to_string(GetChannelNo()); // as the device calls it
}

std::string SiteCamera::GetDisplayName() const
{
    return Record().strName;
}

std::string SiteCamera::GetDeviceGuid() const
{
    return Record().strDeviceGuid;
}

std::string SiteCamera::GetAlarmChannelGuid() const
{
    // Derived from the camera's id: "cam1" gives "cam1-alarm".
    return m_strGuid + "-alarm";
}

unsigned SiteCamera::GetChannelNo() const
{
    return static_cast<unsigned>(Record().iChannel);
}

kestro::CameraDeviceData SiteCamera::GetDeviceData() const
{
    Device device;
    Site::Instance().GetDevice(GetDeviceGuid(), device);
    return device.data;
}

// -1 stands for an unknown device as well as for one that is offline. The argument plays no part.
int SiteCamera::GetLoginHandle(int) const
{
    Device device;
    return Site::Instance().GetDevice(GetDeviceGuid(), device) && device.bOnline ? device.iLogin : -1;
}

kestro::CameraInfoData SiteCamera::GetCameraInfo() const
{
    const Camera camera = Record();
    kestro::CameraInfoData info;
    info.strAreaId = camera.strAreaId;
    info.strLogText = GetName();
    info.strGuid = camera.strGuid;
    info.strDeviceGuid = camera.strDeviceGuid;
    info.strAlarmChannelGuid = GetAlarmChannelGuid();
    info.strName = camera.strName;
    if (GetDeviceData().iAccessMode == PlatformAccess)
        info.strPlatform = camera.strDeviceGuid;
    info.iChannelNo = camera.iChannel;
    info.bOnline = info.bDeviceOnline = GetLoginHandle(0) != -1;
    // Locked only now, because the getters called above lock the same mutex through Record.
    const std::lock_guard lock(m_mutex);
    info.iSmartRuleShown = m_iSmartRuleShown;
    return info;
}

kestro::CameraChannelData SiteCamera::GetChannelData() const
{
    // Fetched before the lock, since GetDeviceData takes it too.
    const kestro::CameraDeviceData device = GetDeviceData();
    const std::lock_guard lock(m_mutex);
    kestro::CameraChannelData channel;
    channel.bCloudAudio = device.iAccessMode == CloudAccess && device.iAudioChannelCount > 0;
    channel.iChannelType = m_camera.iChannelType;
    channel.iSdkChannelNo = m_camera.iChannel;
    channel.strStreamKey = m_strStreamKey;
    return channel;
}

kestro::CameraStreamData SiteCamera::GetStreamSettings() const
{
    return Record().stream;
}

kestro::CameraAbilityData SiteCamera::GetAbility() const
{
    return Record().ability;
}

bool SiteCamera::SetStreamType(int iStreamType)
{
    // Asked before locking: the call can wait for a scripted delay, and other threads can still
    // read the camera meanwhile. After a refusal the old type stays.
    if (!Site::Instance().Call("SetStreamType", m_strGuid, std::to_string(iStreamType)))
        return false;
    const std::lock_guard lock(m_mutex);
    m_camera.stream.iStreamType = iStreamType;
    return true;
}

// Neither written to the journal nor open to refusal, unlike SetStreamType.
void SiteCamera::SetLastStreamType(int iStreamType)
{
    const std::lock_guard lock(m_mutex);
    m_camera.stream.iLastStreamType = iStreamType;
}

bool SiteCamera::SetAutoStreamChange(bool bAutoChange)
{
    if (!Site::Instance().Call("SetAutoStreamChange", m_strGuid, bAutoChange ? "on" : "off"))
        return false;
    const std::lock_guard lock(m_mutex);
    m_camera.stream.bAutoChange = bAutoChange;
    return true;
}

bool SiteCamera::SetSmartRuleShown(bool bShown)
{
    // Tell does not make the caller sit through a scripted delay, as Call would. The journal gets
    // "1" or "0" here, not "on" or "off".
    if (!Site::Instance().Tell("SetSmartRuleShown", m_strGuid, std::to_string(bShown)))
        return false;
    const std::lock_guard lock(m_mutex);
    m_iSmartRuleShown = bShown;
    return true;
}

kestro::LinkedAccessPointData SiteCamera::GetLinkedAccessPoint() const
{
    kestro::LinkedAccessPointData point;
    {
        // The keys are copied in a scope of their own, so the lock is free again before the
        // fittings and the site are asked.
        const std::lock_guard lock(m_mutex);
        point.strLinkKey = m_strLinkedAreaId;
        point.strPointKey = m_strLinkedDoorGuid;
    }
    // The door is looked up at each reading. If it is not found, the caller still gets the two
    // stored keys, without names.
    const std::optional<Fitting> door = Fittings::Instance().Find(point.strPointKey);
    if (!door)
        return point;
    // The group is named after the area where the door is, not after the stored link key.
    for (const Area& area : Site::Instance().Areas())
        if (area.strId == door->strAreaId)
            point.strGroupName = area.strName;
    point.strTarget = door->strDeviceGuid;
    point.strPointName = door->strName;
    point.strDoorGuid = door->strGuid;
    return point;
}

bool SiteCamera::SetLinkedAccessPoint(const kestro::LinkedAccessPointData& point)
{
    // The journal shows both keys with a space between: "A1 D7". Whether such a door exists is not
    // checked here.
    if (!Site::Instance().Call("SetLinkedAccessPoint", m_strGuid, point.strLinkKey + " " + point.strPointKey))
        return false;
    const std::lock_guard lock(m_mutex);
    m_strLinkedAreaId = point.strLinkKey;
    m_strLinkedDoorGuid = point.strPointKey;
    return true;
}

SiteCamera::SkyglassPlayBackStruct SiteCamera::GetSkyglassPlayBackParam() const
{
    const std::lock_guard lock(m_mutex);
    return m_skyglassView;
}

void SiteCamera::SetSkyglassPlayBackParam(const SkyglassPlayBackStruct& view)
{
    const std::lock_guard lock(m_mutex);
    m_skyglassView = view;
}

bool SiteCamera::CheckStreamKey(const std::string& strKey) const
{
    Device device;
    // Compares with the key that the device encrypts with, not with the stored one. For a device
    // that does not encrypt, only an empty key matches.
    return Site::Instance().GetDevice(GetDeviceGuid(), device) && device.strVideoKey == strKey;
}

// Stores the key without checking it; CheckStreamKey does that separately. The flag is ignored.
void SiteCamera::SetStreamKey(const std::string& strKey, bool)
{
    StoreStreamKey(strKey); // also when the site has removed the camera
    Site::Instance().StoreStreamKey(m_strGuid, strKey);
}

} // namespace host

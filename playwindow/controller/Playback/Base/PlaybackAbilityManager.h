#pragma once
// What holds for all playbacks of the process: only one of them may run in reverse. Used on the GUI thread.

#include <KestroGUIToolkit/Singletons.h>

#include <map>
#include <string>

namespace kestro {
class ICamera;
}
namespace Replora {
class CPlaybackCamera;
}

namespace KestroPlayWindow {

class CPlaybackAbilityManager : public KestroGUIToolkit::CUiSingleton<CPlaybackAbilityManager>
{
public:
    virtual ~CPlaybackAbilityManager() = default;

    void AddReversePlayback(const Replora::CPlaybackCamera* pPlayback, const std::string& strName = {});
    void RemoveReversePlayback(const Replora::CPlaybackCamera* pPlayback) { m_mapReverse.erase(pPlayback); }
    bool IsReversePlaybackFull() const { return !m_mapReverse.empty(); }
    std::string GetReverseName() const; // of the camera that plays so

    // Whether a device that is reached this way plays in reverse and in step with others.
    static bool IsSupportedAccessKind(int iAccessKind);
    // Both ask the device, on any thread.
    static bool GetPanoramicAbility(const kestro::ICamera* pCamera);
    static bool GetPanoramicAbility(int iLogin, int iChannel);

private:
    std::map<const Replora::CPlaybackCamera*, std::string> m_mapReverse;
};

} // namespace KestroPlayWindow

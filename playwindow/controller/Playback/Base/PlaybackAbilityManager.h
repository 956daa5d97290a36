#pragma once
// What holds for all playbacks of the process: only one of them may run in reverse. Used on the GUI thread.

#include <KestroGUIToolkit/Singletons.h>

#include <QtCore/QList>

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

    void AddReversePlayback(Replora::CPlaybackCamera* pPlayback);
    void RemoveReversePlayback(Replora::CPlaybackCamera* pPlayback) { m_listReverse.removeOne(pPlayback); }
    bool IsReversePlaybackFull() const { return !m_listReverse.isEmpty(); }

    // Whether a device that is reached this way plays in reverse and in step with others.
    static bool IsSupportedAccessKind(int iAccessKind);
    static bool GetPanoramicAbility(const kestro::ICamera* pCamera); // asks the device

private:
    QList<Replora::CPlaybackCamera*> m_listReverse;
};

} // namespace KestroPlayWindow

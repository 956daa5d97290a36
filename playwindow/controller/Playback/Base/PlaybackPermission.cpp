/*
 * Answers whether the user may take pictures of, play, hear, clip or see unmasked the recordings
 * behind a GUID. The public methods only pick the right; they all go through Ask, which puts the
 * question to the one shared permission manager. No answer is kept here between calls.
 */
#include "playwindow/controller/Playback/Base/PlaybackPermission.h"

#include <KestroGUIToolkit/Singletons.h>
#include <Viewdex/Permission.h>

namespace KestroPlayWindow {

namespace {

using Manager = Viewdex::CPermissionManager;

bool Ask(Manager::CameraRight right, const std::string& strGuid, QWidget* pParent, bool bShowRefusal)
{
    // The test stands first so that the manager is not asked about an empty GUID; no notice
    // appears then, even with bShowRefusal.
    return !strGuid.empty() &&
           KestroGUIToolkit::CObjectSingleton<Manager>::CreateInstance()->verityResPermission(
               Manager::CameraResource, right, strGuid, pParent,
               bShowRefusal ? Manager::ShowNotice : Manager::ShowNothing);
}

} // namespace

bool CPlaybackPermission::HasCapturePermission(const std::string& strGuid, QWidget* pParent,
                                               bool bShowRefusal)
{
    return Ask(Manager::Snapshot, strGuid, pParent, bShowRefusal);
}

bool CPlaybackPermission::HasPlaybackPermission(const std::string& strGuid, QWidget* pParent,
                                                bool bShowRefusal)
{
    return Ask(Manager::Playback, strGuid, pParent, bShowRefusal);
}

bool CPlaybackPermission::HasSoundPermission(const std::string& strGuid, QWidget* pParent, bool bShowRefusal)
{
    return Ask(Manager::Sound, strGuid, pParent, bShowRefusal);
}

bool CPlaybackPermission::HasClipPermission(const std::string& strGuid, QWidget* pParent, bool bShowRefusal)
{
    return Ask(Manager::Clip, strGuid, pParent, bShowRefusal);
}

// Asks for the unmasked right alone; whoever also needs the right to play has to ask for that
// separately.
bool CPlaybackPermission::HasPrivacyPlaybackPermission(const std::string& strGuid, QWidget* pParent,
                                                       bool bShowRefusal)
{
    return Ask(Manager::UnmaskedPlayback, strGuid, pParent, bShowRefusal);
}

} // namespace KestroPlayWindow

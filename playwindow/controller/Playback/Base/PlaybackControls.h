#pragma once
// Which playback controls are offered and usable in each state of a playback. A state is a list of changes,
// of which later ones override earlier ones.

#include "playwindow/controller/Playback/Base/PlaybackAbility.h"

#include <vector>

namespace KestroPlayWindow {

// Keys of the controller's data mapper, to which menu entries and widgets are bound.
enum PlaybackControlKey {
    KeyBackPlayEnabled = 1,
    KeyBackPlayVisible = 2,
    KeyPlayEnabled = 3,
    KeyPlayVisible = 4,
    KeyPauseEnabled = 5,
    KeyPauseVisible = 6,
    KeyStopEnabled = 7,
    KeyStopVisible = 8,
    KeyFrameEnabled = 9,
    KeyFrameVisible = 10,
    KeyFrameReverseEnabled = 11,
    KeyFrameReverseVisible = 12,
    KeySpeedEnabled = 13,
    KeyFastEnabled = 15,
    KeyFastVisible = 16,
    KeySlowEnabled = 17,
    KeySlowVisible = 18,
    KeyMotionEnabled = 19,
    KeyMotionVisible = 20,
    KeyTraversingEnabled = 25,
    KeyTraversingVisible = 26,
    KeyIntrusionEnabled = 30,
    KeyIntrusionVisible = 31,
    KeySoundEnabled = 40,
    KeyTemperatureEnabled = 41,
    KeyTemperatureVisible = 42,
    KeyPrivacyEnabled = 48,
    KeyPrivacyVisible = 49,
};

struct PlaybackFacts
{
    PlaybackAbilityFlags ability{};
    bool bRestricted = false; // another controller sets direction and speed
    bool bCloudDevice = false;
    bool bCloudSession = false;
    bool bNarrowStream = false; // few speeds, no clips
    bool bPanoramic = false;
    bool bAudio = false;        // has no picture
    bool bOtherCameras = false; // the menu offers some to switch to
    bool bTaggable = false;     // what plays now

    bool bEnabled = false;
    bool bPlaying = false;
    bool bAborting = false; // or not ready yet: there is nothing to do but to stop it
    bool bPaused = false;
    bool bSingleFrame = false;
    bool bForward = false;
    bool bReverse = false;
    bool bTranscoded = false;
    bool bSound = false;
    int iSpeed = 0;
};

struct ControlChange
{
    enum Target { MapperKeys, EntriesVisible, EntriesEnabled };

    Target target;
    std::vector<int> vecNumbers; // keys or menu entries
    bool bValue;
};
using ControlChanges = std::vector<ControlChange>;

// All that holds in the state that the facts tell of; the others are its steps.
ControlChanges ControlsOf(const PlaybackFacts& facts);
bool IsOfferedBy(const ControlChanges& changes, int iEntry); // shown and usable
bool OffersSound(const PlaybackFacts& facts);
bool IsMoving(const PlaybackFacts& facts); // else its picture stands, if there is one

ControlChanges InitialControls(const PlaybackFacts& facts);
ControlChanges ReadyControls(const PlaybackFacts& facts);
ControlChanges OpeningControls();
ControlChanges PlayingControls(const PlaybackFacts& facts);
ControlChanges PausedControls(const PlaybackFacts& facts);
ControlChanges SingleFrameControls(const PlaybackFacts& facts);
ControlChanges StoppedControls(const PlaybackFacts& facts);

// Parts of several states.
ControlChanges SpeedControls(const PlaybackFacts& facts);
ControlChanges TagControls(const PlaybackFacts& facts);
ControlChanges TemperatureControls();

ControlChanges RestrictedControls(const PlaybackFacts& facts);
ControlChanges UnrestrictedControls(const PlaybackFacts& facts);
ControlChanges RestrictedPauseControls();

} // namespace KestroPlayWindow

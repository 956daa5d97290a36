/*
 * Works out which playback controls are visible and enabled, purely from a PlaybackFacts, without
 * keeping any state. Each function returns an ordered list of changes, and ControlsOf joins the
 * lists that fit the current state, the general ones first. For the same key or entry a later
 * change overrides an earlier one, so the order of the joined lists is part of the result. Most
 * controls exist twice, as mapper keys and as menu entries, and the two sides are set separately.
 */
#include "playwindow/controller/Playback/Base/PlaybackControls.h"

#include "playwindow/common/PlaybackMenuParam.h"

#include <algorithm>

namespace KestroPlayWindow {

namespace {

using Menu = PlaybackMenuParam;

constexpr int BackPlay = Menu::PlaybackActionBackPlay;
constexpr int Play = Menu::PlaybackActionPlay;
constexpr int Pause = Menu::PlaybackActionPause;
constexpr int Stop = Menu::PlaybackActionStop;
constexpr int Fast = Menu::PlaybackActionFastForward;
constexpr int Slow = Menu::PlaybackActionSlowForward;
constexpr int FrameReverse = Menu::PlaybackActionSingleFrameReverse;
constexpr int Frame = Menu::PlaybackActionSingleFrame;
constexpr int Tags = Menu::PlaybackActionTagControl;
constexpr int DefaultTag = Menu::PlaybackActionAddDefaultTag;
constexpr int CustomTag = Menu::PlaybackActionAddCustomTag;
constexpr int EditTag = Menu::PlaybackActionEditTag;
constexpr int Transcoding = Menu::PlaybackActionTranscodingPlayback;
constexpr int Temperature = Menu::PlaybackActionTemperatureInformation;
constexpr int Clip = Menu::PlaybackActionRecording;
constexpr int Download = Menu::PlaybackActionDownload;
constexpr int Sound = Menu::PlaybackActionSound;
constexpr int SwitchCamera = Menu::PlaybackActionSwitchCamera;
constexpr int Fisheye = Menu::PlaybackActionFisheyeExpansion;
constexpr int Panoramic = Menu::PlaybackActionPanoramicView;
constexpr int LiveView = Menu::PlaybackActionSwitchToLiveView;
constexpr int VCASearch = Menu::PlaybackActionVCASearch;
constexpr int Motion = Menu::PlaybackActionMotionDetection;
constexpr int Traversing = Menu::PlaybackActionTraversingPlane;
constexpr int Intrusion = Menu::PlaybackActionIntrusionDetection;
constexpr int Privacy = Menu::PlaybackActionPrivacy;

// The entries that work on the picture, moving or not.
std::vector<int> PictureEntries()
{
    return {Menu::PlaybackActionDigitalZoom,          Temperature,
            Menu::PlaybackActionAccuratePositioning,  Menu::PlaybackActionScreenshot,
            Menu::PlaybackActionOtherCaptureModes,    Menu::PlaybackActionPrintSnapshot,
            Menu::PlaybackActionSendCaptureFileEmail, Menu::PlaybackActionCustomCapture};
}

// Set addresses mapper keys, whereas Show and Enable address menu entries. A new rule for a
// control that has both needs a change for each, since neither side follows from the other.
ControlChange Set(std::vector<int> vecKeys, bool bValue)
{
    return {ControlChange::MapperKeys, std::move(vecKeys), bValue};
}

ControlChange Show(std::vector<int> vecEntries, bool bVisible)
{
    return {ControlChange::EntriesVisible, std::move(vecEntries), bVisible};
}

ControlChange Enable(std::vector<int> vecEntries, bool bEnabled)
{
    return {ControlChange::EntriesEnabled, std::move(vecEntries), bEnabled};
}

// The right operand goes to the end and therefore wins. Swapping the operands of a sum changes the
// result wherever both name the same control.
ControlChanges operator+(ControlChanges changes, const ControlChanges& later)
{
    changes.insert(changes.end(), later.begin(), later.end());
    return changes;
}

bool OffersReverse(const PlaybackFacts& facts)
{
    // The restriction outranks the ability: a restricted playback offers no reverse even on a
    // device that could do it.
    return !facts.bRestricted && facts.ability.bReversePlayback;
}

ControlChanges SpeedOffer(const PlaybackFacts& facts)
{
    // Decides visibility only; whether the speed controls can be used is up to SpeedControls.
    const bool bOffered = !facts.bRestricted && !facts.bCloudDevice;
    return {Set({KeyFastVisible, KeySlowVisible}, bOffered), Show({Fast, Slow}, bOffered)};
}

// While the picture does not move, it can be started in either direction.
ControlChanges StartOffer(const PlaybackFacts& facts, bool bEnabled)
{
    // BackPlay is enabled together with Play even where it is hidden. That does not offer it,
    // because IsOfferedBy asks for visible and enabled alike. Pause is hidden here, as it trades
    // places with the start controls.
    return {
        Set({KeyBackPlayVisible}, OffersReverse(facts)),
        Set({KeyPlayVisible}, true),
        Set({KeyBackPlayEnabled, KeyPlayEnabled}, bEnabled),
        Set({KeyPauseVisible}, false),
        Show({BackPlay}, OffersReverse(facts)),
        Show({Play}, true),
        Enable({BackPlay, Play}, bEnabled),
        Show({Pause}, false),
    };
}

ControlChanges WithPicture(const PlaybackFacts& facts)
{
    // On a narrow stream Clip is enabled but hidden, so it is still not offered.
    return {
        Set({KeyStopEnabled}, true),        Enable({Stop}, true), Enable(PictureEntries(), true),
        Show({Clip}, !facts.bNarrowStream), Enable({Clip}, true),
    };
}

ControlChanges StillPicture(const PlaybackFacts& facts)
{
    // The common part of the paused and the single frame state. Both add their own frame rules
    // behind it.
    return StartOffer(facts, true) + ControlChanges{Set({KeyPauseEnabled}, false), Enable({Pause}, false)} +
           SpeedControls(facts) + WithPicture(facts);
}

ControlChanges Directions(const PlaybackFacts& facts)
{
    // Returns before the direction is looked at. The controls are only hidden here, and their
    // enabled state stays as earlier lists left it.
    if (facts.bRestricted) {
        return {
            Set({KeyBackPlayVisible, KeyPlayVisible, KeyFrameReverseVisible, KeyFrameVisible}, false),
            Show({BackPlay, Play, FrameReverse, Frame}, false),
        };
    }
    // Normally just the opposite direction is on offer. Forward on a device with reverse shows
    // BackPlay and hides Play; in reverse, with bForward false, it is the other way round. A
    // transcoded forward playback hides BackPlay and shows Play instead.
    const bool bBackPlay = facts.bForward && facts.ability.bReversePlayback && !facts.bTranscoded;
    const bool bPlay = !facts.bForward || facts.bTranscoded;
    return {
        Set({KeyBackPlayVisible}, bBackPlay),
        Set({KeyPlayVisible, KeyPlayEnabled}, bPlay),
        Set({KeyFrameReverseVisible, KeyFrameReverseEnabled}, facts.bReverse),
        Set({KeyBackPlayEnabled, KeyFrameVisible, KeyFrameEnabled}, facts.bForward),
        Show({BackPlay}, bBackPlay),
        Show({Play}, bPlay),
        Enable({Play}, bPlay),
        Show({FrameReverse}, facts.bReverse),
        Enable({FrameReverse}, facts.bReverse),
        Show({Frame}, facts.bForward),
        Enable({BackPlay, Frame}, facts.bForward),
    };
}

// Sound has neither a picture nor frames.
ControlChanges WithoutPicture()
{
    std::vector<int> vecEntries = PictureEntries();
    // Accurate positioning is taken out of the list, so sound alone does not hide it.
    std::erase(vecEntries, int(Menu::PlaybackActionAccuratePositioning));
    return {Set({KeyFrameVisible, KeyFrameReverseVisible}, false), Show(std::move(vecEntries), false),
            Show({Frame, FrameReverse, Tags, Fisheye}, false)};
}

} // namespace

ControlChanges ControlsOf(const PlaybackFacts& facts)
{
    // The order of these tests is the order of precedence: not enabled, aborting, not playing,
    // single frame, paused. A playback that is both playing and aborting thus gets OpeningControls
    // and none of the playing lists, and single frame wins over paused.
    if (!facts.bEnabled)
        return facts.bAborting ? InitialControls(facts) + OpeningControls() : InitialControls(facts);
    if (facts.bAborting)
        return ReadyControls(facts) + OpeningControls();
    if (!facts.bPlaying)
        return ReadyControls(facts) + StoppedControls(facts);
    // Paused and single frame are laid over the moving state. PlayingControls shows Pause, for
    // example, and the list added for a paused playback hides it again.
    const ControlChanges moving = ReadyControls(facts) + PlayingControls(facts);
    if (facts.bSingleFrame)
        return moving + SingleFrameControls(facts);
    return facts.bPaused ? moving + PausedControls(facts) : moving;
}

bool IsOfferedBy(const ControlChanges& changes, int iEntry)
{
    // An entry that no change mentions ends as visible but not enabled, so it is not offered.
    bool bVisible = true;
    bool bEnabled = false;
    for (const ControlChange& change : changes) {
        // Mapper keys are skipped because their numbers mean something else, even where one equals
        // the number of an entry.
        if (change.target == ControlChange::MapperKeys || !std::ranges::count(change.vecNumbers, iEntry))
            continue;
        (change.target == ControlChange::EntriesVisible ? bVisible : bEnabled) = change.bValue;
    }
    // With motion search on a playing device, ReadyControls shows Motion and disables it, then
    // PlayingControls enables it: the last values are true and true, so it is offered. With
    // ReadyControls alone it is not.
    return bVisible && bEnabled;
}

bool IsMoving(const PlaybackFacts& facts)
{
    return facts.bPlaying && !facts.bPaused && !facts.bSingleFrame;
}

// Backwards nothing is to be heard, but what sounds can be switched off.
bool OffersSound(const PlaybackFacts& facts)
{
    // In reverse with bSound still set this is true, so the sound can be switched off; after that
    // it is false until the playback no longer runs in reverse.
    return facts.bPlaying && !facts.bAborting && (!facts.bReverse || facts.bSound);
}

ControlChanges InitialControls(const PlaybackFacts& facts)
{
    // The entries are laid out but none can be used yet. Stop, Pause and the speed controls are
    // not mentioned, so this list says nothing about them.
    return {
        Set({KeyBackPlayVisible}, OffersReverse(facts)),
        Set({KeyPlayVisible}, true),
        Set({KeyBackPlayEnabled, KeyPlayEnabled}, false),
        Show({BackPlay}, facts.ability.bReversePlayback),
        Show({Transcoding}, facts.ability.bTranscodingPlayback),
        Show({Panoramic}, facts.bPanoramic),
        Show({Clip}, !facts.bNarrowStream),
        Show({Play, Tags, Fisheye, Download}, true),
        Enable({BackPlay, Play, Transcoding, Download, Tags, Fisheye, Panoramic, VCASearch}, false),
    };
}

ControlChanges ReadyControls(const PlaybackFacts& facts)
{
    const PlaybackAbilityFlags& ability = facts.ability;
    // The searches and privacy are shown according to ability but disabled, because only
    // PlayingControls enables them.
    const ControlChanges changes{
        Set({KeyStopVisible}, true),
        Set({KeyFrameReverseVisible}, false),
        Set({KeyFrameVisible}, !facts.bRestricted),
        Set({KeyMotionVisible}, ability.bMotionSearch),
        Set({KeyTraversingVisible}, ability.bTraversingPlaneSearch),
        Set({KeyIntrusionVisible}, ability.bIntrusionSearch),
        Set({KeyPrivacyVisible}, ability.bRecordPrivacy),
        Set({KeyMotionEnabled, KeyTraversingEnabled, KeyIntrusionEnabled, KeyPrivacyEnabled}, false),
        Show({FrameReverse}, false),
        Show({Frame}, !facts.bRestricted),
        Show({Motion}, ability.bMotionSearch),
        Show({Traversing}, ability.bTraversingPlaneSearch),
        Show({Intrusion}, ability.bIntrusionSearch),
        Show({Privacy}, ability.bRecordPrivacy),
        Show({Transcoding}, ability.bTranscodingPlayback),
        Show({Panoramic}, facts.bPanoramic),
        Show({Clip}, !facts.bNarrowStream),
        Show(PictureEntries(), true),
        Show({Stop, Sound, LiveView, Fisheye, Download}, true),
        Enable({Motion, Traversing, Intrusion, Privacy, Fisheye, Panoramic}, false),
        Enable({Transcoding, Tags, Download, VCASearch}, true),
    };
    // WithoutPicture has to come last, since it hides entries such as the picture entries and
    // Fisheye that the lists before it show.
    return StartOffer(facts, true) + SpeedOffer(facts) + TagControls(facts) + changes +
           (facts.bAudio ? WithoutPicture() : ControlChanges());
}

ControlChanges OpeningControls()
{
    // Changes only what is enabled and leaves visibility to the list in front of it. Stop has to
    // remain usable so that the user can end the attempt; after InitialControls this also turns
    // Download back on.
    return {
        Set({KeyBackPlayEnabled, KeyPlayEnabled, KeyPauseEnabled, KeyFrameEnabled, KeyFrameReverseEnabled,
             KeyFastEnabled, KeySlowEnabled, KeySpeedEnabled},
            false),
        Set({KeyStopEnabled}, true),
        Enable(
            {BackPlay, Play, Pause, Fast, Slow, FrameReverse, Frame, Transcoding, Tags, Fisheye, Panoramic},
            false),
        Enable(PictureEntries(), false),
        Enable({DefaultTag, CustomTag, Clip}, false),
        Enable({Stop, Download, Sound}, true),
        Set({KeySoundEnabled}, false),
    };
}

ControlChanges PlayingControls(const PlaybackFacts& facts)
{
    const PlaybackAbilityFlags& ability = facts.ability;
    // Transcoding disappears once the playback is transcoded. VCASearch needs at least one of
    // motion, traversing plane or intrusion; privacy alone does not enable it.
    const ControlChanges changes{
        Set({KeyPauseVisible}, !facts.bRestricted),
        Set({KeyPauseEnabled}, true),
        Set({KeyMotionEnabled}, ability.bMotionSearch),
        Set({KeyTraversingEnabled}, ability.bTraversingPlaneSearch),
        Set({KeyIntrusionEnabled}, ability.bIntrusionSearch),
        Show({Transcoding}, !facts.bTranscoded && ability.bTranscodingPlayback),
        Enable({Transcoding}, !facts.bTranscoded),
        Show({Pause}, !facts.bRestricted),
        Show({Fisheye}, true),
        Show({Panoramic}, facts.bPanoramic),
        Enable({Pause, Fisheye, Panoramic}, true),
        Enable({SwitchCamera}, facts.bOtherCameras),
        Enable({VCASearch}, ability.HasVCASearch()),
        Enable({Motion}, ability.bMotionSearch),
        Enable({Traversing}, ability.bTraversingPlaneSearch),
        Enable({Intrusion}, ability.bIntrusionSearch),
        Enable({Privacy}, ability.bRecordPrivacy),
    };
    // For sound alone, WithoutPicture must follow Directions and the changes, which would
    // otherwise bring Frame and Fisheye back.
    return Directions(facts) + changes + SpeedControls(facts) + WithPicture(facts) +
           (facts.bAudio ? WithoutPicture() : ControlChanges());
}

ControlChanges PausedControls(const PlaybackFacts& facts)
{
    // Takes back what PlayingControls did to Transcoding: a transcoded playback hides it while
    // moving and shows it again when paused, if the device has the ability. Stepping by frames is
    // disabled while paused.
    const ControlChanges changes{
        Set({KeyFrameEnabled, KeyFrameReverseEnabled}, false),
        Enable({Frame, FrameReverse}, false),
        Show({Transcoding}, facts.ability.bTranscodingPlayback),
        Enable({Transcoding}, !facts.bRestricted),
    };
    return StillPicture(facts) + changes;
}

ControlChanges SingleFrameControls(const PlaybackFacts& facts)
{
    // Stepping goes on only in the direction of the playback: with bReverse set, FrameReverse is
    // enabled and Frame disabled. Which of them is visible was already decided by Directions.
    const ControlChanges changes{
        Set({KeyFrameEnabled}, !facts.bReverse),
        Set({KeyFrameReverseEnabled}, facts.bReverse),
        Enable({Frame}, !facts.bReverse),
        Enable({FrameReverse}, facts.bReverse),
    };
    return StillPicture(facts) + changes;
}

ControlChanges StoppedControls(const PlaybackFacts& facts)
{
    // Picture entries are disabled but not hidden, so the menu keeps the layout that ReadyControls
    // gave it.
    const ControlChanges changes{
        Set({KeyFrameReverseVisible, KeyFrameReverseEnabled, KeyFrameVisible, KeyFrameEnabled,
             KeyPauseEnabled, KeyStopEnabled, KeyMotionEnabled, KeyTraversingEnabled, KeyIntrusionEnabled},
            false),
        Show({Transcoding}, facts.ability.bTranscodingPlayback),
        Enable({Transcoding}, facts.bEnabled && !facts.bRestricted),
        Enable(PictureEntries(), false),
        Enable({FrameReverse, Frame, Pause, Stop, Motion, Traversing, Intrusion, Privacy, DefaultTag,
                CustomTag, Clip, SwitchCamera, Fisheye, Panoramic, VCASearch},
               false),
    };
    // SpeedOffer is added explicitly because SpeedControls leaves visibility alone when nothing
    // plays. ControlsOf gets here only with bEnabled set, so the flag matters just for direct
    // calls.
    return StartOffer(facts, facts.bEnabled) + SpeedOffer(facts) + SpeedControls(facts) + changes;
}

ControlChanges SpeedControls(const PlaybackFacts& facts)
{
    const ControlChanges offer = facts.bPlaying ? SpeedOffer(facts) : ControlChanges();
    // Speed can be changed only while the picture moves; paused or stepping, both directions are
    // disabled whatever iSpeed is.
    if (!facts.bPlaying || facts.bPaused || facts.bSingleFrame) {
        return offer + ControlChanges{Set({KeyFastEnabled, KeySlowEnabled, KeySpeedEnabled}, false),
                                      Enable({Fast, Slow}, false)};
    }
    ControlChanges changes = offer;
    // In a cloud session a limit still disables its control, but none is ever enabled.
    const auto allow = [&](int iKey, int iEntry, bool bAllowed) {
        // In a cloud session at speed 4 Fast is disabled. Back at 3 nothing is added for it, so
        // its earlier setting stands.
        if (!bAllowed || !facts.bCloudSession)
            changes.insert(changes.end(), {Set({iKey}, bAllowed), Enable({iEntry}, bAllowed)});
    };
    // Speeds run from -4 to 4, or from 0 to 3 on a narrow stream, and a control is disabled at its
    // end of the range. At 3 Fast is still enabled normally (3 < 4) but not on a narrow stream (3
    // < 3 fails); at 0 a narrow stream disables Slow.
    allow(KeyFastEnabled, Fast, facts.iSpeed < (facts.bNarrowStream ? 3 : 4));
    allow(KeySlowEnabled, Slow, facts.iSpeed > (facts.bNarrowStream ? 0 : -4));
    if (!facts.bCloudSession)
        changes.push_back(Set({KeySpeedEnabled}, true));
    return changes;
}

ControlChanges TagControls(const PlaybackFacts& facts)
{
    // Adding a tag needs a playback that is running and taggable, whereas editing depends only on
    // the device not being a cloud device.
    return {
        Show({Tags}, facts.ability.bTag),
        Enable({Tags, EditTag}, !facts.bCloudDevice),
        Enable({DefaultTag, CustomTag}, facts.bPlaying && facts.bTaggable),
    };
}

ControlChanges TemperatureControls()
{
    // ControlsOf does not include this list, so it has to be applied separately.
    return {Set({KeyTemperatureEnabled, KeyTemperatureVisible}, true), Show({Temperature}, true),
            Enable({Temperature}, true)};
}

ControlChanges RestrictedControls(const PlaybackFacts& facts)
{
    // Play is offered only while nothing plays or aborts; a running restricted playback shows no
    // start control.
    const bool bIdle = !facts.bPlaying && !facts.bAborting;
    const ControlChanges changes{
        Set({KeyBackPlayVisible, KeyPauseVisible, KeyFrameReverseVisible, KeyFrameVisible}, false),
        Set({KeyPlayVisible}, bIdle),
        Show({BackPlay, Pause, FrameReverse, Frame}, false),
        Show({Play}, bIdle),
        Enable({Fisheye, Panoramic}, false),
    };
    // SpeedControls reads bRestricted itself, so the facts must already hold the new value; with
    // the old one a running playback would show the speed controls again.
    return changes + SpeedControls(facts);
}

ControlChanges UnrestrictedControls(const PlaybackFacts& facts)
{
    const ControlChanges changes{
        Set({KeyBackPlayVisible}, facts.ability.bReversePlayback),
        Set({KeyFrameVisible}, true),
        Show({BackPlay}, facts.ability.bReversePlayback),
        Show({Frame}, true),
        Enable({Fisheye, Panoramic}, true),
    };
    // Here too bRestricted must already be cleared in the facts, or the speed controls of a
    // running playback stay hidden.
    return changes + SpeedControls(facts);
}

ControlChanges RestrictedPauseControls()
{
    // With both start controls and Pause hidden, Stop is explicitly enabled so that the playback
    // can still be ended.
    return {
        Set({KeyBackPlayVisible, KeyPlayVisible, KeyPauseVisible}, false),
        Set({KeyStopEnabled}, true),
        Show({BackPlay, Play, Pause, Transcoding}, false),
        Enable({Stop}, true),
    };
}

} // namespace KestroPlayWindow

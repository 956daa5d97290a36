/*
 * Works out which live-view menu entries are shown and enabled, and touches the menu only at the
 * end. MenuWhilePlaying and MenuWhenStopped run their rules one after another on a
 * CLiveViewMenuChanges, which keeps two optional flags per action. A later rule overwrites an
 * earlier one, so the order of the calls is part of the result. ApplyTo then hands the flags that
 * were set to the menu and leaves the rest of it alone.
 */
#include "playwindow/controller/LiveView/LiveViewMenuRules.h"

#include "playwindow/common/DeviceFacts.h"

#include <hubcore/CloudP2PManager.h>

namespace KestroPlayWindow {

using Menu = ILiveViewMenu;

// Copies what the rules need, so they can run without the camera. Tracking is brought by the
// caller, because finding it out may mean asking the device.
LiveViewMenuFacts::LiveViewMenuFacts(const kestro::ICamera& camera, bool bCanTrack)
    : bCamera(true), device(camera.GetDeviceData()), iChannelType(camera.GetChannelData().iChannelType),
      iStreamKind(camera.GetStreamSettings().iStreamKind),
      bCloudTalk(hubcore::CCloudP2PManager::isZorvConnectLogin() || camera.GetChannelData().bCloudAudio),
      bTracking(bCanTrack)
{
}

void CLiveViewMenuChanges::Show(const Actions& actions, bool bVisible)
{
    // The index creates a missing action with both flags unset, so showing an entry does not
    // decide whether it is enabled.
    for (const Action action : actions)
        m_mapStates[action].visible = bVisible;
}

void CLiveViewMenuChanges::Enable(const Actions& actions, bool bEnabled)
{
    for (const Action action : actions)
        m_mapStates[action].enabled = bEnabled;
}

void CLiveViewMenuChanges::Offer(const Actions& actions, bool bOffered)
{
    Show(actions, bOffered);
    Enable(actions, bOffered);
}

// Works on a copy. The actions stay in the map, but IsEnabled has no answer for them and ApplyTo
// leaves their enabling alone.
CLiveViewMenuChanges CLiveViewMenuChanges::WithoutEnabling() const
{
    CLiveViewMenuChanges changes = *this;
    for (auto& [action, state] : changes.m_mapStates)
        state.enabled.reset();
    return changes;
}

// No value means that no rule has decided: the action is missing, or only its enabling was set.
std::optional<bool> CLiveViewMenuChanges::IsVisible(Action action) const
{
    const auto it = m_mapStates.find(action);
    return it == m_mapStates.end() ? std::nullopt : it->second.visible;
}

std::optional<bool> CLiveViewMenuChanges::IsEnabled(Action action) const
{
    const auto it = m_mapStates.find(action);
    return it == m_mapStates.end() ? std::nullopt : it->second.enabled;
}

void CLiveViewMenuChanges::ApplyTo(ILiveViewMenu& menu) const
{
    for (const auto& [action, state] : m_mapStates) {
        // Tests whether a flag was set, not its value; a stored false is passed on and hides the
        // entry.
        if (state.visible)
            menu.SetActionVisible(action, *state.visible);
        if (state.enabled)
            menu.SetActionEnabled(action, *state.enabled);
    }
}

namespace {

// Entries that can be chosen while there is a picture. One that is missing here stays as the menu has built
// it.
struct PictureEntry
{
    Menu::LiveViewActionType enType;
    // False does not hide the entry; it leaves visibility to the other rules.
    bool bAlwaysShown = false;
    // False keeps the entry out of the greying in MenuWhenStopped.
    bool bEndsWithIt = true;
};
constexpr PictureEntry PICTURE_ENTRIES[] = {
    {Menu::ActionStopLiveView, true},
    {Menu::ActionScreenshot, true},
    {Menu::ActionOtherCaptureModes, true},
    {Menu::ActionCustomCapture, true},
    {Menu::ActionPrintSnapshot, true},
    {Menu::ActionSendCaptureFileEmail, true},
    {Menu::ActionPTZControl, true},
    {Menu::ActionDigitalZoom, true},
    {Menu::ActionSound, true},
    {Menu::ActionRecording},
    {Menu::ActionAutoTracking},
    {Menu::ActionInstantPlayback},
    {Menu::ActionCameraStatus},
    {Menu::ActionRemoteConfiguration},
    {Menu::ActionSynchronization},
    {Menu::ActionTemperatureInformation},
    {Menu::ActionShieldedArea},
    {Menu::ActionExhaustGasInfo},
    {Menu::ActionManualTemperatureDisplay, false, false},
    {Menu::ActionCancelAlarm, false, false},
};

void AddTalkEntries(CLiveViewMenuChanges& changes, const LiveViewMenuFacts& facts)
{
    if (IsConsumerCloud(facts.device)) {
        changes.Offer({Menu::ActionAudio}, facts.bCloudTalk);
        changes.Offer({Menu::ActionIPTwoWayAudio, Menu::ActionChannelVoiceTalk}, false);
        return;
    }
    if (facts.device.iAudioChannelCount != 0)
        changes.Offer({Menu::ActionAudio}, true);
    else
        changes.Show({Menu::ActionAudio}, false);

    const bool bNetworkChannel = facts.iChannelType != AnalogChannel && facts.iChannelType != ZeroChannel;
    // On a network channel with iIPTwoWayAudio 1, talk with the camera is offered and channel talk
    // withdrawn. On an analog channel the same 1 has no effect, and channel talk is offered
    // instead.
    const bool bWithCamera = bNetworkChannel && facts.device.iIPTwoWayAudio != 0;
    changes.Show({Menu::ActionIPTwoWayAudio}, bWithCamera);
    if (bWithCamera)
        changes.Enable({Menu::ActionIPTwoWayAudio}, true);
    changes.Offer({Menu::ActionChannelVoiceTalk}, !bWithCamera);
}

void AddDeviceEntries(CLiveViewMenuChanges& changes, const LiveViewMenuFacts& facts)
{
    const bool bDirect = !IsConsumerCloud(facts.device);
    changes.Show({Menu::ActionSynchronization, Menu::ActionCameraStatus}, bDirect);
    changes.Show({Menu::ActionOpenLock}, false);
    changes.Show({Menu::ActionAutoTracking}, facts.bTracking);
    changes.Show({Menu::ActionRemoteConfiguration}, true);

    const int iTypeCode = facts.device.iDeviceTypeCode;
    // Both conditions must hold: type code 150 with stream kind 8 hides recording, while 151 with
    // kind 8, or 150 with another kind, shows it.
    const bool bCannotRecord = iTypeCode >= 1 && iTypeCode <= 150 && facts.iStreamKind == 8;
    changes.Show({Menu::ActionRecording}, !bCannotRecord);
}

// Must run after the picture entries, which enable all of these; on a zero channel this takes the
// enabling back.
void UpdateMenuByChannelType(CLiveViewMenuChanges& changes, const LiveViewMenuFacts& facts)
{
    const bool bOneCamera = facts.iChannelType != ZeroChannel;
    changes.Enable({Menu::ActionPTZControl, Menu::ActionAutoTracking, Menu::ActionInstantPlayback,
                    Menu::ActionSound, Menu::ActionCameraStatus},
                   bOneCamera);
    // Also reaches a consumer cloud device without cloud talk, whose entry AddTalkEntries
    // disabled. It stays out of sight there because it is still hidden.
    changes.Enable({Menu::ActionAudio}, true);
    if (bOneCamera)
        changes.Enable({Menu::ActionChannelVoiceTalk}, true);
}

} // namespace

CLiveViewMenuChanges MenuWhilePlaying(const LiveViewMenuFacts& facts)
{
    CLiveViewMenuChanges changes;
    if (facts.bCamera) {
        AddTalkEntries(changes, facts);
        AddDeviceEntries(changes, facts);
    }

    for (const PictureEntry& entry : PICTURE_ENTRIES) {
        changes.Enable({entry.enType}, true);
        if (entry.bAlwaysShown)
            changes.Show({entry.enType}, true);
    }
    changes.Enable({Menu::ActionVCAConfig}, false);

    // A device category of -1 is treated like having no camera at all.
    const bool bUnknown = !facts.bCamera || facts.device.iDeviceCategory == -1;
    if (bUnknown || IsVideoIntercom(facts.device)) {
        // Comes after the table on purpose: PTZ control and digital zoom are always shown there
        // and have to be hidden again.
        changes.Show({Menu::ActionPTZControl, Menu::ActionDigitalZoom, Menu::ActionFireSourceInformation,
                      Menu::ActionShieldedArea, Menu::ActionExhaustGasInfo, Menu::ActionSmartRule,
                      Menu::ActionTemperatureInformation, Menu::ActionFisheyeExpansion,
                      Menu::ActionBallLinkage},
                     false);
    } else {
        changes.Show({Menu::ActionSmartRule, Menu::ActionTemperatureInformation}, true);
    }

    if (facts.bCamera) {
        UpdateMenuByChannelType(changes, facts);
        // Stays last, or the temperature entry shown above would come back for a device class that
        // must not have it.
        HideForDeviceClass(changes, facts.device);
    }
    return changes;
}

// Needs no facts, since it mostly greys entries. Apart from channel talk, which is hidden,
// visibility stays as the last picture left it.
CLiveViewMenuChanges MenuWhenStopped()
{
    CLiveViewMenuChanges changes;
    changes.Show({Menu::ActionChannelVoiceTalk}, false);
    changes.Enable(
        {Menu::ActionAudio, Menu::ActionIPTwoWayAudio, Menu::ActionChannelVoiceTalk, Menu::ActionVCAConfig},
        false);
    for (const PictureEntry& entry : PICTURE_ENTRIES)
        if (entry.bEndsWithIt)
            changes.Enable({entry.enType}, false);
    return changes;
}

void HideForDeviceClass(CLiveViewMenuChanges& changes, const kestro::CameraDeviceData& device)
{
    if (device.iDeviceClass != AccessControlGateway)
        return;
    changes.Show({Menu::ActionStream, Menu::ActionPTZControl, Menu::ActionDigitalZoom,
                  Menu::ActionInstantPlayback, Menu::ActionFireSourceInformation, Menu::ActionShieldedArea,
                  Menu::ActionSound, Menu::ActionTemperatureInformation, Menu::ActionSynchronization,
                  Menu::ActionExhaustGasInfo},
                 false);
}

} // namespace KestroPlayWindow

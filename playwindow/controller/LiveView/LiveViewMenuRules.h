#pragma once
// Which entries the live-view menu offers, decided from plain facts about the camera and its device.

#include "playwindow/common/LiveViewMenu.h"

#include <kestro/kestro.h>

#include <initializer_list>
#include <map>
#include <optional>

namespace KestroPlayWindow {

struct LiveViewMenuFacts
{
    LiveViewMenuFacts() = default;
    LiveViewMenuFacts(const kestro::ICamera& camera, bool bCanTrack);

    bool bCamera = false; // the rest counts only with a camera
    kestro::CameraDeviceData device;
    int iChannelType = 0;
    int iStreamKind = 0;
    bool bCloudTalk = false; // two-way audio over the consumer cloud
    bool bTracking = false;  // the camera can follow by itself
};

// Entries to change; the later rule wins. What no rule names stays as it is.
class CLiveViewMenuChanges
{
public:
    using Action = ILiveViewMenu::LiveViewActionType;
    using Actions = std::initializer_list<Action>;

    void Show(const Actions& actions, bool bVisible);
    void Enable(const Actions& actions, bool bEnabled);
    void Offer(const Actions& actions, bool bOffered); // both

    CLiveViewMenuChanges WithoutEnabling() const; // only what they show and hide

    std::optional<bool> IsVisible(Action action) const;
    std::optional<bool> IsEnabled(Action action) const;
    void ApplyTo(ILiveViewMenu& menu) const;

private:
    struct State
    {
        std::optional<bool> visible;
        std::optional<bool> enabled;
    };
    std::map<Action, State> m_mapStates;
};

CLiveViewMenuChanges MenuWhilePlaying(const LiveViewMenuFacts& facts);
CLiveViewMenuChanges MenuWhenStopped();

// What a device of this class never offers, whatever its stream allows: apply it last.
void HideForDeviceClass(CLiveViewMenuChanges& changes, const kestro::CameraDeviceData& device);

} // namespace KestroPlayWindow

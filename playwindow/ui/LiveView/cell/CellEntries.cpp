#include "playwindow/ui/LiveView/cell/CellEntries.h"

#include "playwindow/common/DeviceFacts.h"

#include <algorithm>
#include <iterator>

namespace KestroPlayWindow {

namespace {

using Menu = ILiveViewMenu;

constexpr Menu::LiveViewActionType EXISTING[] = {
    Menu::ActionStopLiveView,
    Menu::ActionScreenshot,
    Menu::ActionOtherCaptureModes,
    Menu::ActionRecording,
    Menu::ActionPTZControl,
    Menu::ActionDigitalZoom,
    Menu::ActionAutoTracking,
    Menu::ActionStream,
    Menu::ActionSound,
    Menu::ActionCameraStatus,
    Menu::ActionVCAConfig,
    Menu::ActionSynchronization,
    Menu::ActionShieldedArea,
    Menu::ActionTemperatureInformation,
    Menu::ActionManualTemperatureDisplay,
    Menu::ActionExhaustGasInfo,
    Menu::ActionBallLinkage,
    Menu::ActionFisheyeExpansion,
    Menu::ActionPanoramicView,
    Menu::ActionRemoteConfiguration,
    Menu::ActionFireSourceInformation,
    Menu::ActionCancelAlarm,
};

} // namespace

QList<Menu::LiveViewActionType> OfferedEntries(const QList<Menu::LiveViewActionType>& listWanted)
{
    QList<Menu::LiveViewActionType> listOffered;
    std::copy_if(listWanted.begin(), listWanted.end(), std::back_inserter(listOffered),
                 [](auto enType) { return std::ranges::find(EXISTING, enType) != std::end(EXISTING); });
    return listOffered;
}

CLiveViewMenuChanges EntriesOfDevice(const kestro::CameraDeviceData& device)
{
    CLiveViewMenuChanges changes;
    const bool bGateway = device.iDeviceClass == AccessControlGateway;
    if (bGateway || !IsVideoIntercom(device))
        changes.Show({Menu::ActionFisheyeExpansion, Menu::ActionBallLinkage}, !bGateway);
    return changes;
}

CLiveViewMenuChanges EntriesOfCamera(const LiveViewMenuFacts& facts, bool bCancelAlarm)
{
    CLiveViewMenuChanges changes = MenuWhilePlaying(facts);
    changes.Show({Menu::ActionCancelAlarm}, bCancelAlarm);
    changes.Show({Menu::ActionStream, Menu::ActionSynchronization}, true);
    changes.Show({Menu::ActionPTZControl, Menu::ActionDigitalZoom, Menu::ActionShieldedArea,
                  Menu::ActionFireSourceInformation},
                 !IsVideoIntercom(facts.device));
    changes.Show({Menu::ActionBallLinkage}, !IsVideoIntercom(facts.device));
    changes.Show({Menu::ActionExhaustGasInfo}, false);
    HideForDeviceClass(changes, facts.device);
    return changes;
}

} // namespace KestroPlayWindow

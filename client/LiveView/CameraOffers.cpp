/*
 * Looks up a camera's record in the site and takes away the menu entries and toolbar buttons that
 * don't fit it. The menus are filtered by hiding entries, which has to be repeated whenever they
 * are shown anew; KeepEntriesFitting connects the signals after which that is done. The toolbar is
 * filtered earlier, in the abilities from which it is laid out. The public functions take a guid
 * and fetch the record afresh on each call, so no answer is kept here that could grow old.
 */
#include "CameraOffers.h"

#include "playwindow/common/PlaybackMenu.h"
#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"
#include "playwindow/ui/LiveView/toolbar/ToolBarAbility.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

#include "Avlume/GoodsInfo.h"

#include "site/Site.h"
#include "site/picture/HeatMap.h"
#include "site/picture/OverlayPainter.h"

#include <QtWidgets/QMenu>

namespace {

using Menu = CLiveViewMenuMgr;

host::Camera SiteCamera(const std::string& strGuid)
{
    host::Camera camera;
    host::Site::Instance().GetCamera(strGuid, camera);
    return camera;
}

bool IsFisheye(const host::Camera& camera)
{
    return camera.picture == host::PictureKind::Circular;
}

bool HasMotors(const host::Camera& camera)
{
    return camera.bPtz;
}

// The panel also steers views inside a picture.
bool Steers(const host::Camera& camera)
{
    return HasMotors(camera) || IsFisheye(camera) || camera.picture == host::PictureKind::Wide;
}

// An entry of the live menu and the test a camera must pass to keep it.
struct Need
{
    Menu::LiveViewActionType enEntry;
    bool (*isMet)(const host::Camera& camera);
};

// An entry that is not in this table is left as it is. An entry may stand here more than once, and
// then it is hidden as soon as one of its tests fails.
const Need NEEDS[] = {
    {Menu::ActionPTZControl, HasMotors},
    {Menu::ActionBallLinkage, HasMotors},
    {Menu::ActionFisheyeExpansion, IsFisheye},
    {Menu::ActionSmartRule, host::HasSmartRule},
    {Menu::ActionExhaustGasInfo, host::MeasuresExhaustGas},
    {Menu::ActionShieldedArea, [](const host::Camera& camera) { return !camera.privacyMask.isEmpty(); }},
    {Menu::ActionFireSourceInformation, host::MeasuresHeat},
    {Menu::ActionTemperatureInformation, host::MeasuresHeat},
};

// The menu lists the streams in their order; the site's cameras have three.
void HideMissingStreams(const QMenu& streams)
{
    // An entry's place in the list is its type less CheckMainStream, so the menu must hold one
    // action for each type up to CheckTenthStream, without separators between them.
    const QList<QAction*> lstEntries = streams.actions();
    for (int iType = Menu::CheckVirtualStream; iType <= Menu::CheckTenthStream; ++iType)
        lstEntries.at(iType - Menu::CheckMainStream)->setVisible(false);
}

} // namespace

bool CanBeSteered(const std::string& strCameraGuid)
{
    return Steers(SiteCamera(strCameraGuid));
}

bool HasMotors(const std::string& strCameraGuid)
{
    return HasMotors(SiteCamera(strCameraGuid));
}

// Ask CanBeSteered first: whatever has no motors and is not a fisheye gets the panoramic text,
// even a camera that can't be steered at all.
QString WhenSteered(const std::string& strCameraGuid)
{
    const host::Camera camera = SiteCamera(strCameraGuid);
    if (HasMotors(camera))
        return {};
    return IsFisheye(camera) ? " turns when it is expanded" : " turns in its panoramic view";
}

bool SeesGoods(const std::string& strCameraGuid)
{
    return !Avlume::GoodsSeenBy(strCameraGuid, {0, 0, 1, 1}).empty();
}

void HideRefusedEntries(KestroPlayWindow::IPlaybackMenu& menu, const std::string& strCameraGuid)
{
    using Entry = KestroPlayWindow::PlaybackMenuParam;
    // Entries are only hidden here, never shown again, so a menu that is used for another camera
    // must have brought its entries back before this runs.
    const host::Camera camera = SiteCamera(strCameraGuid);
    if (camera.privacyMask.isEmpty())
        menu.SetActionVisible(Entry::PlaybackActionPrivacy, false);
    if (camera.heat.metres.isEmpty())
        menu.SetActionVisible(Entry::PlaybackActionTemperatureInformation, false);
}

void HideRefusedEntries(CLiveViewMenuMgr& menu, const std::string& strCameraGuid)
{
    const host::Camera camera = SiteCamera(strCameraGuid);
    for (const Need& need : NEEDS) {
        if (!need.isMet(camera))
            menu.SetActionVisible(need.enEntry, false);
    }
    HideMissingStreams(*menu.GetStreamTypeMenu());
}

QList<Menu::LiveViewActionType> LiveEntries()
{
    QList<Menu::LiveViewActionType> listEntries;
    // Takes each value strictly between ActionNone and ActionCount, so an entry added to the
    // enumeration turns up here by itself unless it is removed below.
    for (int i = Menu::ActionNone + 1; i < Menu::ActionCount; ++i)
        listEntries.append(Menu::LiveViewActionType(i));
    for (const auto enType :
         {Menu::ActionRemoteConfiguration, Menu::ActionVCAConfig, Menu::ActionSynchronization})
        listEntries.removeOne(enType);
    return listEntries;
}

// It does when a picture starts or its bar changes, and with some of them before each menu.
void KeepEntriesFitting(CLivePlayWindow& window)
{
    using Bar = KestroPlayWindow::CStreamPlayStateBarSupportTimeSlider;
    auto* pMenu = &window.LiveMenu();
    const Bar* pBar = &window.BottomBar();
    // Asks for the camera at the moment it runs, since the window may play another one by then.
    // Without a camera it looks up an empty guid.
    const auto hideRefused = [=, &window] {
        const kestro::ICamera* pCamera = window.GetPreviewCamera();
        HideRefusedEntries(*pMenu, pCamera ? pCamera->GetId() : std::string());
    };
    // The menu is the context of these connections, so they end with it. The window is captured by
    // reference and must live as long as they do.
    QObject::connect(pMenu->GetMainMenu(), &QMenu::aboutToShow, pMenu, hideRefused);
    QObject::connect(pBar, &Bar::SignalAbilityChanged, pMenu, hideRefused);
    // Queued, so that it runs after the slots that the same signal calls directly, and what they
    // show again is hidden once more.
    QObject::connect(pBar, &Bar::SignalChangedToolBarHeight, pMenu, hideRefused, Qt::QueuedConnection);
    // Recordings have a menu of their own, and the guid then comes from the playback window
    // instead of the preview.
    QObject::connect(&window, &CLivePlayWindow::SignalPlayTypeChanged, pMenu, [=, &window](bool bPlayback) {
        if (bPlayback)
            HideRefusedEntries(window.PlaybackMenu(), window.GetInstantPlaybackWnd()->GetElementGuid());
        else
            hideRefused();
    });
}

void DropRefusedButtons(KestroPlayWindow::ToolBarAbility& ability, const std::string& strCameraGuid)
{
    // Each &= can only take an ability away: one that is already false stays false, even if the
    // camera would allow it.
    const host::Camera camera = SiteCamera(strCameraGuid);
    ability.bFisheye &= IsFisheye(camera);
    ability.bExhaustGas &= host::MeasuresExhaustGas(camera);
    ability.bShieldedArea &= !camera.privacyMask.isEmpty();
    ability.bFireSource &= host::MeasuresHeat(camera);
}

/*
 * Ties a cell's menus and toolbar to the fittings of the camera's device, such as locks, lamps and
 * sirens. AddDeviceMenu builds the submenu once per cell, and its entries are then brought up to
 * date whenever one of the menus is about to open, from the camera that shows at that moment. The
 * toolbar goes another way: SendToolBarAbility takes the cell's abilities, has FitToDevice adjust
 * them and passes them to the bottom bar. Both ways ask the same helpers, which take a null camera
 * for one without fittings.
 */
#include "DeviceMenu.h"

#include "CameraOffers.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

#include "KestroGUIToolkit/Singletons.h"
#include "Viewdex/Viewdex.h"

#include "site/Fittings.h"
#include "site/Site.h"

#include <QtWidgets/QMenu>

#include <algorithm>

namespace {

using Menu = CLiveViewMenuMgr;
using host::Fitting;

std::vector<Fitting> FittingsOf(const kestro::ICamera* pCamera, Fitting::Kind kind)
{
    return pCamera ? host::Fittings::Instance().Of(pCamera->GetDeviceGuid(), kind) : std::vector<Fitting>();
}

bool HasFitting(const kestro::ICamera* pCamera, Fitting::Kind kind)
{
    return !FittingsOf(pCamera, kind).empty();
}

// One fitting that is on is enough: with two lamps of which one is lit, the answer is true.
bool IsOn(const kestro::ICamera* pCamera, Fitting::Kind kind)
{
    return std::ranges::any_of(FittingsOf(pCamera, kind), [](const Fitting& fitting) {
        return host::Fittings::Instance().IsOn(fitting.strGuid);
    });
}

bool IsTalking(const CLivePlayWindow& cell)
{
    const kestro::ICamera* pCamera = cell.GetPreviewCamera();
    const CLiveViewController& controller = *cell.m_pLiveViewController;
    return controller.IsVoiceTalking(pCamera, true) || controller.IsVoiceTalking(pCamera, false);
}

// A picture that shows all cameras of a device does not.
bool HearsNoise(const kestro::ICamera* pCamera)
{
    return pCamera && pCamera->GetChannelData().iChannelType != KestroPlayWindow::ZeroChannel;
}

// The camera counts as online only when both it and its device are. All four texts go into one
// call of arg, so a device name that contains "%3" is not taken for a place to fill.
void ShowStatus(const kestro::ICamera& camera)
{
    const kestro::CameraInfoData info = camera.GetCameraInfo();
    const kestro::CameraDeviceData device = camera.GetDeviceData();
    const QString strText =
        QString("%1. %2 at %3, firmware %4.")
            .arg(info.bOnline && info.bDeviceOnline ? "Online" : "Offline",
                 QString::fromStdString(device.strDeviceName), QString::fromStdString(device.strAddress),
                 QString::fromStdString(device.strFirmwareVersion));
    KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->ShowMessageInfo(
        QString::fromStdString(camera.GetDisplayName()), strText);
}

} // namespace

void AddDeviceMenu(CLivePlayWindow& cell)
{
    auto* pEntries = &cell.LiveMenu();
    auto* pDevice = new QMenu("Device", &cell);
    pDevice->setIcon(QIcon(":/Symbols/settings.svg"));
    // These two actions belong to the cell's own menu and are only shown here as well, so enabling
    // or disabling them below holds in both places.
    QAction* pLock = pEntries->GetAction(Menu::ActionElectricLock);
    QAction* pLamp = pEntries->GetAction(Menu::ActionAlarmLamp);
    pDevice->addActions({pLock, pLamp});
    QAction* pListen = pDevice->addAction(pEntries->GetAction(Menu::ActionAudio)->icon(), QString(), &cell,
                                          [&cell] { cell.StartTwoWayAudio(); });
    cell.SetCustomAction(pDevice->menuAction());

    // The pointers are copied, for the lambda outlives this function; the cell is held by
    // reference. The submenu is the context of each connection below and a child of the cell, so
    // the connections end with it.
    const auto followDevice = [=, &cell] {
        const kestro::ICamera* pCamera = cell.GetShownCamera();
        const bool bTalks = IsTalking(cell); // perhaps beneath other recordings
        // A task or microphone has no device to work.
        pDevice->menuAction()->setVisible(pCamera || bTalks);
        pLock->setEnabled(HasFitting(pCamera, Fitting::ElectricLock));
        pLamp->setEnabled(HasFitting(pCamera, Fitting::AlarmLamp));
        pEntries->SetElecState(IsOn(pCamera, Fitting::ElectricLock)); // others switch them, too
        pEntries->SetSirenState(IsOn(pCamera, Fitting::AlarmLamp));
        pListen->setText(bTalks ? "Stop talking and listening" : "Talk and listen for noise");
        // While a talk runs the entry stays enabled whatever camera shows, or the talk could not
        // be ended from here.
        pListen->setEnabled(bTalks || HearsNoise(pCamera));
    };
    for (const QMenu* pMenu : {pEntries->GetMainMenu(), static_cast<QMenu*>(&cell.PlaybackMenu()), pDevice})
        QObject::connect(pMenu, &QMenu::aboutToShow, pDevice, followDevice);
    if (const auto* pWithTask = qobject_cast<CStreamPlayWindowWithTask*>(&cell))
        QObject::connect(pWithTask, &CStreamPlayWindowWithTask::SignalOtherPlayChanged, pDevice,
                         followDevice);
    QObject::connect(&cell, &CLivePlayWindow::SignalShowStreamState, pDevice,
                     [](const std::string& strCameraGuid) {
                         if (const auto pCamera = host::Site::Instance().FindCamera(strCameraGuid))
                             ShowStatus(*pCamera);
                     });
}

void FitToDevice(KestroPlayWindow::ToolBarAbility& ability, const CLivePlayWindow& cell)
{
    const kestro::ICamera* pCamera = cell.GetPreviewCamera(); // the toolbar is the live picture's
    ability.bAudibleWarning = HasFitting(pCamera, Fitting::Siren);
    ability.bLightAlarm = HasFitting(pCamera, Fitting::WarningLight);
    // Comes after the two lines above because it builds on them: a device with a siren and no
    // plain output still gets bAlarmOutput.
    ability.bAlarmOutput =
        HasFitting(pCamera, Fitting::Output) || ability.bAudibleWarning || ability.bLightAlarm;
    // Last, so that it can also take away what was just added.
    if (pCamera)
        DropRefusedButtons(ability, pCamera->GetGuid());
}

void SendToolBarAbility(CLivePlayWindow& cell)
{
    KestroPlayWindow::ToolBarAbility ability = cell.GetToolBarAbility();
    FitToDevice(ability, cell);
    cell.BottomBar().SetToolBarAbility(ability);
}

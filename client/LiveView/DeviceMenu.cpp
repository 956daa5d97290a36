#include "DeviceMenu.h"

#include "CameraOffers.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"

#include "KestroGUIToolkit/Singletons.h"
#include "Viewdex/Viewdex.h"

#include "site/Fittings.h"

#include <QtWidgets/QMenu>

namespace {

using Menu = CLiveViewMenuMgr;
using host::Fitting;

bool HasFitting(const CLivePlayWindow& cell, Fitting::Kind kind)
{
    const kestro::ICamera* pCamera = cell.GetPreviewCamera();
    return pCamera && !host::Fittings::Instance().Of(pCamera->GetDeviceGuid(), kind).empty();
}

QString ListeningText(const CLivePlayWindow& cell)
{
    const kestro::ICamera* pCamera = cell.GetPreviewCamera();
    const CLiveViewController& controller = *cell.m_pLiveViewController;
    return controller.IsVoiceTalking(pCamera, true) || controller.IsVoiceTalking(pCamera, false)
               ? "Stop talking and listening"
               : "Talk and listen for noise";
}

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
    const auto* pEntries = &cell.LiveMenu();
    auto* pDevice = new QMenu("Device", &cell);
    pDevice->setIcon(QIcon(":/Symbols/settings.svg"));
    QAction* pLock = pEntries->GetAction(Menu::ActionElectricLock);
    QAction* pLamp = pEntries->GetAction(Menu::ActionAlarmLamp);
    pDevice->addActions({pLock, pLamp});
    QAction* pListen = pDevice->addAction(pEntries->GetAction(Menu::ActionAudio)->icon(), QString(), &cell,
                                          [&cell] { cell.StartTwoWayAudio(); });
    cell.SetCustomAction(pDevice->menuAction());
    if (const auto* pWithTask = qobject_cast<CStreamPlayWindowWithTask*>(&cell)) {
        QObject::connect(pWithTask, &CStreamPlayWindowWithTask::SignalOtherPlayChanged, pDevice, [=] {
            pDevice->menuAction()->setVisible(!pWithTask->IsOtherPlaying()); // a task has no device to work
        });
    }

    const auto followDevice = [=, &cell] {
        pLock->setEnabled(HasFitting(cell, Fitting::ElectricLock));
        pLamp->setEnabled(HasFitting(cell, Fitting::AlarmLamp));
        pListen->setText(ListeningText(cell));
    };
    QObject::connect(pEntries->GetMainMenu(), &QMenu::aboutToShow, pDevice, followDevice);
    QObject::connect(pDevice, &QMenu::aboutToShow, pDevice, followDevice); // also in the playback menu
    QObject::connect(&cell, &CLivePlayWindow::SignalShowStreamState, pDevice,
                     [&cell] { ShowStatus(*cell.GetPreviewCamera()); });
}

void FitToDevice(KestroPlayWindow::ToolBarAbility& ability, const CLivePlayWindow& cell)
{
    ability.bAudibleWarning = HasFitting(cell, Fitting::Siren);
    ability.bLightAlarm = HasFitting(cell, Fitting::WarningLight);
    ability.bAlarmOutput =
        HasFitting(cell, Fitting::Output) || ability.bAudibleWarning || ability.bLightAlarm;
    if (const kestro::ICamera* pCamera = cell.GetPreviewCamera())
        DropRefusedButtons(ability, pCamera->GetGuid());
}

void SendToolBarAbility(CLivePlayWindow& cell)
{
    KestroPlayWindow::ToolBarAbility ability = cell.GetToolBarAbility();
    FitToDevice(ability, cell);
    cell.BottomBar().SetToolBarAbility(ability);
}

/*
 * Works out what is being watched from a button in the module's view, the saved device lists and
 * the site's devices. Follow attaches to that button and Forget lets go of it; Get and GetGap
 * compute their answer afresh on each call. Changed carries no data: listeners have to ask again.
 */
#include "WatchState.h"

#include "Trailmark/model/SavedSettings.h"

#include "mindware/mindware.h"

#include "site/Site.h"

#include <QtCore/QEvent>

namespace {

using Trailmark::SavedSetting;

mindware::CClientConfigManager* Settings()
{
    return KestroGUIToolkit::CUiSingleton<mindware::CClientConfigManager>::Instance();
}

QString ChosenDevices(bool bVehicles)
{
    const auto* pDevices = Settings()->GetClientConfig(
        int(bVehicles ? SavedSetting::VehicleDevices : SavedSetting::HumanDevices));
    return pDevices ? QString::fromStdString(pDevices->strValue) : QString();
}

} // namespace

WatchState::WatchState(QObject* pParent) : QObject(pParent)
{
    connect(Settings(), &mindware::CClientConfigManager::SignalChanged, this, &WatchState::Changed);
    connect(&host::Site::Instance(), &host::Site::deviceOnlineChanged, this, &WatchState::Changed);
}

void WatchState::Follow(const QWidget& module)
{
    m_pSwitch = module.findChild<mindware::MovieBtn*>();
    // Without a switch nothing is followed, and Get keeps answering Closed.
    if (m_pSwitch) {
        m_pSwitch->installEventFilter(this);
        connect(m_pSwitch, &QAbstractButton::toggled, this, &WatchState::Changed);
    }
}

void WatchState::Forget()
{
    if (!m_pSwitch)
        return;
    m_pSwitch->removeEventFilter(this);
    m_pSwitch->disconnect(this);
    m_pSwitch.clear();
}

WatchState::State WatchState::Get() const
{
    // Has to come first, for IsAboutVehicles dereferences the switch.
    if (!m_pSwitch)
        return Closed;
    if (ChosenDevices(IsAboutVehicles()).isEmpty())
        return NoDevices;
    return IsAboutVehicles() && !m_pSwitch->isChecked() ? VehiclesOff : Watching;
}

// A device watches for people by itself, but for vehicles only when it has taken the module's task.
WatchState::Gap WatchState::GetGap() const
{
    // Past this check the switch exists and the device list is not empty.
    if (Get() != Watching)
        return {};
    QStringList lstOffline;
    int iKnown = 0;
    for (const QString& strGuid : ChosenDevices(IsAboutVehicles()).split(',')) {
        host::Device device;
        // A saved id that the site does not know counts neither as known nor as offline.
        if (!host::Site::Instance().GetDevice(strGuid.toStdString(), device))
            continue;
        ++iKnown;
        if (!device.bOnline)
            lstOffline << QString::fromStdString(device.data.strDeviceName);
    }
    const QStringList lstDevices =
        IsAboutVehicles() ? m_pSwitch->property("notWatching").toStringList() : lstOffline;
    // With three known devices, two in the list give false and three give true.
    return {lstDevices, lstDevices.size() >= iKnown};
}

bool WatchState::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    const QEvent::Type type = pEvent->type();
    // The ToParent events arrive even while the page around the switch is hidden, when Show and
    // Hide would not. The property event covers "notWatching", which GetGap reads.
    if (type == QEvent::ShowToParent || type == QEvent::HideToParent || type == QEvent::DynamicPropertyChange)
        emit Changed();
    return QObject::eventFilter(pWatched, pEvent);
}

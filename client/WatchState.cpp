#include "WatchState.h"

#include "TrackingSettings.h"

#include "mindware/mindware.h"

#include <QtCore/QEvent>

namespace {

mindware::CClientConfigManager* Settings()
{
    return KestroGUIToolkit::CUiSingleton<mindware::CClientConfigManager>::Instance();
}

} // namespace

WatchState::WatchState(QObject* pParent) : QObject(pParent)
{
    connect(Settings(), &mindware::CClientConfigManager::SignalChanged, this, &WatchState::Changed);
}

void WatchState::Follow(const QWidget& module)
{
    m_pSwitch = module.findChild<mindware::MovieBtn*>();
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
    if (!m_pSwitch)
        return Closed;
    const bool bVehicles = !m_pSwitch->isHidden();
    const auto* pDevices = Settings()->GetClientConfig(bVehicles ? VEHICLE_DEVICES : HUMAN_DEVICES);
    if (!pDevices || pDevices->strValue.empty())
        return NoDevices;
    return bVehicles && !m_pSwitch->isChecked() ? VehiclesOff : Watching;
}

bool WatchState::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    if (pEvent->type() == QEvent::ShowToParent || pEvent->type() == QEvent::HideToParent)
        emit Changed();
    return QObject::eventFilter(pWatched, pEvent);
}

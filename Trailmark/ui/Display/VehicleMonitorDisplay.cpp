/*
 * Runs the watch for licence plates on a list of devices and shows in the carousel where a plate
 * was seen. Starting, toggling and resetting go through runMonitorTasks, which records the wanted
 * state, passes it to the shared VehicleWatch and waits for answers. Alarms count only while the
 * watch is on; they update the plate in the device list and, if their device is in the centre, on
 * the central card.
 */
#include "Trailmark/ui/Display/VehicleMonitorDisplay.h"

#include "Trailmark/model/AppRscManager.h"
#include "Trailmark/model/VehicleWatch.h"
#include "Trailmark/ui/Display/LiveViewCard.h"
#include "ui_VehicleMonitorDisplay.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <agorant/agorant.h>

#include <QtCore/QPointer>

namespace Trailmark {

namespace {

constexpr std::chrono::seconds patience{3}; // with devices that do not answer

VehicleWatch& Watch()
{
    return CAppRscManager::Instance().GetVehicleWatch();
}

} // namespace

CVehicleMonitorDisplay::CVehicleMonitorDisplay(QWidget* pParent)
    : CBaseMonitorDisplay({.cards = 5,
                           .centre = 2,
                           .centreMode = LiveViewCard::MainCardWithPlate,
                           .fillOrder = {2, 1, 3, 0, 4},
                           .refreshOrder = {2, 3, 4}},
                          pParent),
      m_ui(std::make_unique<Ui::VehicleMonitorDisplay>())
{
    m_ui->setupUi(this);
    setControls(m_ui->btnLeft, m_ui->btnRight,
                {m_ui->widgetPreview1, m_ui->widgetPreview2, m_ui->widgetPreview3});
}

CVehicleMonitorDisplay::~CVehicleMonitorDisplay()
{
    // The flag is cleared first, so that updateMonitor asks for no devices at all. There is no
    // wait here, as the view is going away.
    if (std::exchange(m_bMonitoring, false))
        updateMonitor();
}

void CVehicleMonitorDisplay::setDevices(const std::vector<DevInfo>& vecDevices,
                                        const std::vector<std::string>& vecPlates)
{
    // New plates alone also clear the cards. The watch itself hears nothing of the change until
    // updateMonitor or a run passes the lists on.
    if (!isSameDevices(m_vecDevices, vecDevices) || m_vecPlates != vecPlates) {
        clearCards();
        m_vecDevices = vecDevices;
        m_vecPlates = vecPlates;
    }
    refreshCards();
}

void CVehicleMonitorDisplay::startMonitor()
{
    runMonitorTasks(true, m_pWaitParent);
}

void CVehicleMonitorDisplay::toggleMonitor()
{
    runMonitorTasks(!m_bMonitoring, m_pWaitParent);
}

void CVehicleMonitorDisplay::reset()
{
    clearCards();
    if (m_bMonitoring)
        runMonitorTasks(false, this);
}

void CVehicleMonitorDisplay::updateMonitor()
{
    // While monitoring is off the list of ids stays empty, and that is how the watch is told to
    // end; the plates are passed either way.
    std::vector<std::string> vecIds;
    if (m_bMonitoring)
        for (const DevInfo& device : m_vecDevices)
            vecIds.push_back(device.id);
    Watch().Want(vecIds, m_vecPlates);
}

void CVehicleMonitorDisplay::runMonitorTasks(bool bMonitoring, QWidget* pDialogParent)
{
    // The view may be deleted or a further run started during the wait. The pointer shows the
    // first, the run number the second.
    const QPointer<CVehicleMonitorDisplay> alive = this;
    const int iRun = ++m_iRuns;
    m_bMonitoring = bMonitoring;
    m_bWaiting = true;
    updateMonitor();
    auto* const pWatcher = KestroGUIToolkit::CUiSingleton<KestroGUIToolkit::CWaitWatcher>::Instance();
    // The task captures the watch and not the view, so it does not depend on the view still being
    // there.
    pWatcher->Run([&watch = Watch()] { watch.WaitForAnswers(patience); }, pDialogParent);
    // The pointer is tested first, because m_iRuns is gone with the view. If run 2 starts while
    // run 1 waits, run 1 finds 1 against 2 and leaves the flag and the signal to run 2.
    if (!alive || iRun != m_iRuns)
        return;
    m_bWaiting = false;
    emit sigMonitorFinish();
}

// Empty while monitoring is off, since no device is then expected to watch.
QStringList CVehicleMonitorDisplay::notWatching() const
{
    QStringList listNames;
    for (const DevInfo& device : m_vecDevices)
        if (m_bMonitoring && !Watch().IsWatching(device.id))
            listNames.append(device.name);
    return listNames;
}

void CVehicleMonitorDisplay::getFailedDeviceNames(QString& strNames) const
{
    strNames = notWatching().join(tr("douhao"));
}

void CVehicleMonitorDisplay::onAlarmEvent(const agorant::IntelAlarmEventInfo& alarm)
{
    const auto& vecVehicles = alarm.struAlarmInfo.IntelAlarmVehicleInfoList;
    if (vecVehicles.empty() || !m_bMonitoring)
        return;
    const std::string& strPlate = vecVehicles.front().Plate;
    // The plate is kept in the list even if the device is not shown now, because DeviceAt copies
    // whole records from such a list.
    for (DevInfo& device : m_vecDevices)
        if (device.id == alarm.strDeviceGuid)
            device.plate = strPlate;
    // showDevice has to run before the central card is looked at, as the card must hold the
    // alarm's device by then to get the plate.
    if (showDevice(alarm.strDeviceGuid) && centralCard().GetCameraId() == alarm.strDeviceGuid)
        centralCard().SetPlate(strPlate);
}

} // namespace Trailmark

#include "Trailmark/ui/Display/VehicleMonitorDisplay.h"

#include "Trailmark/model/VehicleTasks.h"
#include "Trailmark/ui/Display/LiveViewCard.h"
#include "ui_VehicleMonitorDisplay.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <agorant/agorant.h>

#include <QtConcurrent/QtConcurrentRun>
#include <QtCore/QPointer>

namespace Trailmark {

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

// The windows are going, so the tasks end without a dialog and without an event loop.
CVehicleMonitorDisplay::~CVehicleMonitorDisplay()
{
    endRun();
    if (m_bMonitoring)
        runMonitorTasks({.stop = m_vecDevices, .start = {}, .plates = {}});
}

void CVehicleMonitorDisplay::setDevices(const std::vector<DevInfo>& vecDevices,
                                        const std::vector<std::string>& vecPlates)
{
    endRun();
    const bool bChanged = !isSameDevices(m_vecDevices, vecDevices) || m_vecPlates != vecPlates;
    const std::vector<DevInfo> vecStop = bChanged && m_bMonitoring ? m_vecDevices : std::vector<DevInfo>();
    if (bChanged) {
        CBaseMonitorDisplay::reset();
        m_vecDevices = vecDevices;
        m_vecPlates = vecPlates;
    }
    refreshCards();

    if (bChanged || !m_bMonitoring)
        beginStart(m_vecDevices, vecStop);
    else if (!m_vecFailedDevices.empty())
        beginStart(m_vecFailedDevices);
    waitForRun();
}

void CVehicleMonitorDisplay::toggleMonitor()
{
    endRun();
    if (m_bMonitoring)
        beginStop();
    else
        beginStart(m_vecDevices);
    waitForRun();
}

void CVehicleMonitorDisplay::reset()
{
    endRun();
    CBaseMonitorDisplay::reset();
    if (m_bMonitoring)
        beginStop();
    waitForRun();
}

void CVehicleMonitorDisplay::beginStart(const std::vector<DevInfo>& vecDevices,
                                        const std::vector<DevInfo>& vecStopFirst)
{
    m_bRunning = true;
    m_bMonitoringAfterRun = true;
    m_run = QtConcurrent::run(runMonitorTasks, VehicleTaskRun{vecStopFirst, vecDevices, m_vecPlates});
}

void CVehicleMonitorDisplay::beginStop()
{
    m_bRunning = true;
    m_bMonitoringAfterRun = false;
    m_run = QtConcurrent::run(runMonitorTasks, VehicleTaskRun{m_vecDevices, {}, m_vecPlates});
}

void CVehicleMonitorDisplay::waitForRun()
{
    if (!m_bRunning)
        return;
    const QPointer<CVehicleMonitorDisplay> alive = this;
    auto* const pWatcher = KestroGUIToolkit::CUiSingleton<KestroGUIToolkit::CWaitWatcher>::Instance();
    pWatcher->Run([run = m_run]() mutable { run.waitForFinished(); }, this);
    if (alive)
        endRun();
}

void CVehicleMonitorDisplay::endRun()
{
    if (!m_bRunning)
        return;
    m_vecFailedDevices = m_run.result();
    m_bRunning = false;
    m_bMonitoring = m_bMonitoringAfterRun;
    emit sigMonitorFinish();
}

QString CVehicleMonitorDisplay::getFailedDeviceNames() const
{
    QStringList listNames;
    for (const DevInfo& device : m_vecFailedDevices)
        listNames.append(device.name);
    return listNames.join(tr("douhao"));
}

void CVehicleMonitorDisplay::onAlarmEvent(const agorant::IntelAlarmEventInfo& alarm)
{
    const auto& vecVehicles = alarm.struAlarmInfo.IntelAlarmVehicleInfoList;
    if (vecVehicles.empty())
        return;
    const std::string& strPlate = vecVehicles.front().Plate;
    for (DevInfo& device : m_vecDevices)
        if (device.id == alarm.strDeviceGuid)
            device.plate = strPlate;
    if (showDevice(alarm.strDeviceGuid))
        centralCard().SetPlate(strPlate);
}

} // namespace Trailmark

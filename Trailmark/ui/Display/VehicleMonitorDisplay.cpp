#include "Trailmark/ui/Display/VehicleMonitorDisplay.h"

#include "Trailmark/model/AppRscManager.h"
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
    const bool bChanged = !isSameDevices(m_vecDevices, vecDevices) || m_vecPlates != vecPlates;
    const std::vector<DevInfo> vecStop = m_bMonitoringAfterRun ? m_vecDevices : std::vector<DevInfo>();
    if (bChanged) {
        clearCards();
        m_vecDevices = vecDevices;
        m_vecPlates = vecPlates;
    }
    refreshCards();

    if (bChanged || !m_bMonitoringAfterRun)
        beginRun({vecStop, m_vecDevices, m_vecPlates}, true);
    else if (!m_bRunning && !m_vecFailedDevices.empty())
        beginRun({{}, m_vecFailedDevices, m_vecPlates}, true);
    waitForRun(m_pWaitParent);
}

void CVehicleMonitorDisplay::toggleMonitor()
{
    if (m_bMonitoringAfterRun)
        beginRun({m_vecDevices, {}, m_vecPlates}, false);
    else
        beginRun({{}, m_vecDevices, m_vecPlates}, true);
    waitForRun(m_pWaitParent);
}

void CVehicleMonitorDisplay::reset()
{
    clearCards();
    if (m_bMonitoringAfterRun)
        beginRun({m_vecDevices, {}, m_vecPlates}, false);
    waitForRun(this);
}

std::vector<DevInfo> CVehicleMonitorDisplay::runMonitorTasks(const TaskRun& run)
{
    constexpr int channel = 1;
    const CAppRscManager& manager = CAppRscManager::Instance();
    Traitbook::VehicleMonitorTaskCtrl task{std::string()};
    task.vecPlates = run.plates;

    Fundra::Error::ErrorCode error;
    for (const DevInfo& device : run.stop)
        manager.StopVehicleMonitorTask(device.id, task, channel, error);
    std::vector<DevInfo> refused;
    for (const DevInfo& device : run.start)
        if (!manager.StartVehicleMonitorTask(device.id, task, channel, error))
            refused.push_back(device);
    return refused;
}

// Follows a run that is still under way, whose outcome then no longer counts.
void CVehicleMonitorDisplay::beginRun(TaskRun run, bool bMonitoringAfter)
{
    m_bRunning = true;
    m_bMonitoringAfterRun = bMonitoringAfter;
    m_run = QtConcurrent::run([former = QFuture<void>(m_run), run = std::move(run)] {
        QFuture<void>(former).waitForFinished();
        return runMonitorTasks(run);
    });
}

void CVehicleMonitorDisplay::waitForRun(QWidget* pDialogParent)
{
    if (!m_bRunning)
        return;
    const QPointer<CVehicleMonitorDisplay> alive = this;
    auto* const pWatcher = KestroGUIToolkit::CUiSingleton<KestroGUIToolkit::CWaitWatcher>::Instance();
    pWatcher->Run([run = m_run]() mutable { run.waitForFinished(); }, pDialogParent);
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

void CVehicleMonitorDisplay::getFailedDeviceNames(QString& strNames) const
{
    QStringList listNames;
    for (const DevInfo& device : m_vecFailedDevices)
        listNames.append(device.name);
    strNames = listNames.join(tr("douhao"));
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

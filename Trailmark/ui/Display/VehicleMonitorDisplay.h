#pragma once
// The page for the vehicle watch list: has the devices watch for plates and shows where one was seen.

#include "Trailmark/ui/Display/BaseMonitorDisplay.h"

#include <QtCore/QFuture>

#include <memory>

namespace Ui {
class VehicleMonitorDisplay;
}

namespace Trailmark {

class CVehicleMonitorDisplay : public CBaseMonitorDisplay
{
    Q_OBJECT
public:
    // One run over the devices that stops and starts their watch for plates.
    struct TaskRun
    {
        std::vector<DevInfo> stop; // first these, then
        std::vector<DevInfo> start;
        std::vector<std::string> plates;
    };

    explicit CVehicleMonitorDisplay(QWidget* pParent = nullptr);
    ~CVehicleMonitorDisplay() override;

    // These return when the devices have answered. Meanwhile the host may close or delete the view.

    // Sees that the tasks run with these lists: running ones are started again only when a list is new.
    void setDevices(const std::vector<DevInfo>& vecDevices, const std::vector<std::string>& vecPlates);
    void toggleMonitor() override;
    void reset() override; // also stops the tasks

    bool isMonitoring() const { return m_bMonitoring; }
    void getFailedDeviceNames(QString& strNames) const;

    // On any thread: asks one device after the other, waits for each, and returns those that refused to
    // start.
    static std::vector<DevInfo> runMonitorTasks(const TaskRun& run);

    void onAlarmEvent(const agorant::IntelAlarmEventInfo& alarm) override;

signals:
    void sigMonitorFinish(); // after a run of the tasks that no other run follows

private:
    void beginRun(TaskRun run, bool bMonitoringAfter);
    void waitForRun(QWidget* pDialogParent);
    void endRun();

    const std::unique_ptr<Ui::VehicleMonitorDisplay> m_ui;
    std::vector<std::string> m_vecPlates;
    bool m_bMonitoring = false; // a start ran last, whether or not every device took it

    QFuture<std::vector<DevInfo>> m_run;
    bool m_bRunning = false;
    bool m_bMonitoringAfterRun = false;      // the same once the run has ended
    std::vector<DevInfo> m_vecFailedDevices; // refused the last start
};

} // namespace Trailmark

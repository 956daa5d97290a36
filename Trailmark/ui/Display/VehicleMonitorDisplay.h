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
    explicit CVehicleMonitorDisplay(QWidget* pParent = nullptr);
    ~CVehicleMonitorDisplay() override;

    // These return when the devices have answered. Meanwhile the host may close or delete the view.

    // Sees that the tasks run with these lists: running ones are started again only when a list is new.
    void setDevices(const std::vector<DevInfo>& vecDevices, const std::vector<std::string>& vecPlates);
    void toggleMonitor();
    void reset() override; // also stops the tasks

    bool isMonitoring() const { return m_bMonitoring; }
    QString getFailedDeviceNames() const;

    void onAlarmEvent(const agorant::IntelAlarmEventInfo& alarm) override;

signals:
    void sigMonitorFinish(); // once after each run of the tasks

private:
    void beginStart(const std::vector<DevInfo>& vecDevices, const std::vector<DevInfo>& vecStopFirst = {});
    void beginStop();
    void waitForRun();
    void endRun();

    const std::unique_ptr<Ui::VehicleMonitorDisplay> m_ui;
    std::vector<std::string> m_vecPlates;
    bool m_bMonitoring = false; // a start ran last, whether or not every device took it

    QFuture<std::vector<DevInfo>> m_run;
    bool m_bRunning = false;
    bool m_bMonitoringAfterRun = false;
    std::vector<DevInfo> m_vecFailedDevices; // refused the last start
};

} // namespace Trailmark

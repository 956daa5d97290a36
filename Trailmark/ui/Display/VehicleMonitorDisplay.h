#pragma once
// The page for the vehicle watch list: has the devices watch for plates and shows where one was seen.

#include "Trailmark/ui/Display/BaseMonitorDisplay.h"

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

    // The same lists again change nothing on the screen. The devices hear of new ones by the next call.
    void setDevices(const std::vector<DevInfo>& vecDevices, const std::vector<std::string>& vecPlates);

    // These change what the devices shall do, and wait a moment for their answers. Whoever needs longer is
    // asked on behind. Meanwhile the host may close or delete the view.
    void startMonitor();
    void toggleMonitor() override;
    void reset() override; // also ends the watch

    // Has a watch that is on go by the present lists. Returns at once.
    void updateMonitor();

    bool isMonitoring() const { return m_bMonitoring; }
    bool isWaiting() const { return m_bWaiting; }
    QStringList notWatching() const; // the names of devices that should, in the order of the list
    void getFailedDeviceNames(QString& strNames) const; // the same as one text

    void onAlarmEvent(const agorant::IntelAlarmEventInfo& alarm) override;

signals:
    void sigMonitorFinish(); // after a wait that no other wait follows

private:
    void runMonitorTasks(bool bMonitoring, QWidget* pDialogParent);

    const std::unique_ptr<Ui::VehicleMonitorDisplay> m_ui;
    std::vector<std::string> m_vecPlates;
    bool m_bMonitoring = false; // the devices shall watch, whether or not each does
    bool m_bWaiting = false;
    int m_iRuns = 0;
};

} // namespace Trailmark

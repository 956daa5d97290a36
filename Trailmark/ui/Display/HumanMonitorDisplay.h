#pragma once
// The page for faces and bodies: follows people from device to device and lists their captures.

#include "Trailmark/ui/Display/BaseMonitorDisplay.h"

#include <memory>

namespace Ui {
class HumanMonitorDisplay;
}

namespace Trailmark {

class CaptureStrip;
class CShowCard;

class CHumanMonitorDisplay : public CBaseMonitorDisplay
{
    Q_OBJECT
public:
    explicit CHumanMonitorDisplay(QWidget* pParent = nullptr);
    ~CHumanMonitorDisplay() override;

    // The same list again changes nothing on the screen.
    void setDevices(const std::vector<DevInfo>& vecDevices);

    void addCaptureCard(CShowCard* pCard); // takes it over; null changes nothing
    void clearCaptureCards();

    void reset() override;
    void onAlarmEvent(const agorant::IntelAlarmEventInfo& alarm) override;

protected:
    void resizeEvent(QResizeEvent* pEvent) override;

private:
    const std::unique_ptr<Ui::HumanMonitorDisplay> m_ui;
    std::unique_ptr<CaptureStrip> m_strip;
};

} // namespace Trailmark

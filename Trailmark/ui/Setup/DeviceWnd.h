#pragma once
// The pop-up in which the user ticks the devices to watch.

#include "Trailmark/model/DevInfo.h"

#include <QtWidgets/QWidget>

#include <memory>

namespace agorant {
class CDeviceModel;
}
namespace Ui {
class DeviceWnd;
}

namespace Trailmark {

class DeviceWnd : public QWidget
{
    Q_OBJECT
public:
    explicit DeviceWnd(QWidget* pParent);
    ~DeviceWnd() override;

    // Those of them that the site has, with their names.
    std::vector<DevInfo> knownDevices(const std::vector<DevInfo>& vecDevices) const;

    // Ticks these devices and no others.
    void setChosenDevices(const std::vector<DevInfo>& vecDevices);

    // As last saved: the same devices in their order, without those no longer ticked, and the newly ticked
    // ones last.
    const std::vector<DevInfo>& chosenDevices() const { return m_vecDevices; }

signals:
    void sigAddDev();       // the user saved the choice
    void sigDevicesFound(); // the site has more devices

private slots:
    void onBtnSave();

private:
    void pushCheckedDevices();
    void mergeTicks();

    const std::unique_ptr<Ui::DeviceWnd> m_ui;
    agorant::CDeviceModel* const m_pDeviceModel;
    std::vector<DevInfo> m_vecDevices;
};

} // namespace Trailmark

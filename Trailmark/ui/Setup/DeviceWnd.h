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

    // Ticks these devices and no others.
    void setChosenDevices(const std::vector<DevInfo>& vecDevices);

    // With merging the ticks count, as if saved: the same devices in their order, without those no longer
    // ticked, and the newly ticked ones last.
    std::vector<DevInfo> chosenDevices(bool bMerge);

signals:
    void sigAddDev(); // the user saved the choice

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

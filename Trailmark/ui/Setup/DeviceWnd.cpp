/*
 * Lets the user tick devices in a table and keeps the choice as a list of its own.
 * setChosenDevices replaces that list and sets the ticks from it; saving goes the other way,
 * merging the ticks into the list before sigAddDev is emitted. Between the two, the ticks live
 * only in the device model and chosenDevices still returns the former choice.
 */
#include "Trailmark/ui/Setup/DeviceWnd.h"

#include "Trailmark/model/DeviceList.h"
#include "ui_DeviceWnd.h"

#include <agorant/agorant.h>

#include <map>

namespace Trailmark {

namespace {

Viewdex::VideoDeviceNodeParam AllDevices()
{
    Viewdex::VideoDeviceNodeParam nodes;
    nodes.bDevices = true;
    nodes.vecTypes = {Viewdex::VideoDeviceNodeType::VideoDevice};
    nodes.bCheckable = true;
    return nodes;
}

DevInfo deviceOf(const QModelIndex& index)
{
    return {index.data(Viewdex::RoleDeviceName).toString(),
            index.data(Viewdex::RoleDeviceId).toString().toStdString(),
            {}};
}

} // namespace

DeviceWnd::DeviceWnd(QWidget* pParent)
    : QWidget(pParent, Qt::Popup | Qt::FramelessWindowHint), m_ui(std::make_unique<Ui::DeviceWnd>()),
      m_pDeviceModel(new agorant::CDeviceModel(AllDevices(), this))
{
    m_ui->setupUi(this);
    setFixedSize(360, 482);
    m_ui->tableDevice->setModel(m_pDeviceModel);
    m_ui->locationViewWidget->SetView(m_ui->tableDevice);
    m_ui->widFilter->hide();
    m_ui->tableDevice->setFocus();
    m_ui->btnSave->setShortcut(Qt::Key_Return);
    connect(m_ui->btnSave, &QPushButton::clicked, this, &DeviceWnd::onBtnSave);
    // Devices may arrive after the window is built; an id that knownDevices left out before can be
    // found after this signal.
    connect(m_pDeviceModel, &QAbstractItemModel::rowsInserted, this, &DeviceWnd::sigDevicesFound);
}

DeviceWnd::~DeviceWnd() = default;

void DeviceWnd::setChosenDevices(const std::vector<DevInfo>& vecDevices)
{
    m_vecDevices = vecDevices;
    pushCheckedDevices();
}

void DeviceWnd::pushCheckedDevices()
{
    std::vector<std::string> vecIds;
    for (const DevInfo& device : m_vecDevices)
        vecIds.push_back(device.id);
    m_pDeviceModel->setCheckedDevices(vecIds);
}

// The model supplies the names and the argument the order. Ids without a row in the model are
// dropped, and the plates of the others come back empty.
std::vector<DevInfo> DeviceWnd::knownDevices(const std::vector<DevInfo>& vecDevices) const
{
    std::map<std::string, QString> mapNames;
    for (int iRow = 0; iRow < m_pDeviceModel->rowCount(); ++iRow) {
        const DevInfo device = deviceOf(m_pDeviceModel->index(iRow, 0));
        mapNames[device.id] = device.name;
    }
    std::vector<DevInfo> vecKnown;
    for (const DevInfo& device : vecDevices)
        if (const auto name = mapNames.find(device.id); name != mapNames.end())
            vecKnown.push_back({name->second, device.id, {}});
    return vecKnown;
}

// Merging instead of replacing keeps the user's order: with c, a saved and a, b, c ticked, the
// list becomes c, a, b.
void DeviceWnd::mergeTicks()
{
    std::vector<DevInfo> vecChecked;
    for (const QModelIndex& index : m_pDeviceModel->getCheckedDevices())
        vecChecked.push_back(deviceOf(index));
    mergeCheckedDevices(m_vecDevices, vecChecked);
}

void DeviceWnd::onBtnSave()
{
    // Must come before the signal, so that a receiver reading chosenDevices gets the new choice.
    mergeTicks();
    emit sigAddDev();
    hide();
}

} // namespace Trailmark

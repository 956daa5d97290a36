#include "agorant/DeviceModel.h"

#include "site/Site.h"

#include <algorithm>

namespace agorant {

CDeviceModel::CDeviceModel(const Viewdex::VideoDeviceNodeParam& nodes, QObject* pParent)
    : KestroGUIToolkit::CStandardItemModel(pParent), m_nodes(nodes)
{
    setHorizontalHeaderLabels({tr("DeviceName")});
    const host::Site& site = host::Site::Instance();
    for (const host::Device& device : site.Devices())
        AddDevice(device.strGuid);
    connect(&site, &host::Site::deviceAdded, this,
            [this](const QString& strGuid) { AddDevice(strGuid.toStdString()); });
}

QList<QModelIndex> CDeviceModel::getCheckedDevices() const
{
    QList<QModelIndex> lstChecked;
    for (int i = 0; i < rowCount(); ++i)
        if (item(i)->checkState() == Qt::Checked)
            lstChecked.push_back(index(i, 0));
    return lstChecked;
}

void CDeviceModel::setCheckedDevices(const std::vector<std::string>& vecDeviceIds)
{
    for (int i = 0; i < rowCount(); ++i) {
        const std::string strId = item(i)->data(Viewdex::RoleDeviceId).toString().toStdString();
        const bool bChecked =
            std::find(vecDeviceIds.begin(), vecDeviceIds.end(), strId) != vecDeviceIds.end();
        item(i)->setCheckState(bChecked ? Qt::Checked : Qt::Unchecked);
    }
}

void CDeviceModel::AddDevice(const std::string& strGuid)
{
    host::Device device;
    if (!m_nodes.bDevices || !host::Site::Instance().GetDevice(strGuid, device))
        return;
    const QString strName = QString::fromStdString(device.data.strDeviceName);
    auto* pItem = new KestroGUIToolkit::CStandardItem(strName);
    pItem->setEditable(false);
    pItem->setCheckable(m_nodes.bCheckable);
    pItem->setData(QString::fromStdString(strGuid), Viewdex::RoleDeviceId);
    pItem->setData(strName, Viewdex::RoleDeviceName);
    appendRow(pItem);
}

} // namespace agorant

#include "Trailmark/ui/Setup/SortDevTableModel.h"

namespace Trailmark {

namespace {

enum DeviceRole {
    IdRole = Qt::UserRole + 1,
    DeviceRecordRole = Qt::UserRole + 2,
};

} // namespace

SortDevTableModel::SortDevTableModel(QObject* pParent)
    : NumberedTableModel({tr("Index"), tr("DeviceName"), tr("Operation")}, pParent)
{
}

void SortDevTableModel::insertDevice(int iRow, const DevInfo& device)
{
    insertNumberedRow(
        iRow, device.name,
        {{MoveUp, ":/icon/Images/public/Icon/up.svg", KestroGUIToolkit::RoleIconTip1, "MoveUp"},
         {MoveDown, ":/icon/Images/public/Icon/dowm.svg", KestroGUIToolkit::RoleIconTip2, "MoveDown"}});
    item(iRow, IndexColumn)->setData(QString::fromStdString(device.id), IdRole);
    item(iRow, IndexColumn)->setData(QVariant::fromValue(device), DeviceRecordRole);
}

void SortDevTableModel::setDevices(const std::vector<DevInfo>& vecDevices)
{
    clearRows();
    for (const DevInfo& device : vecDevices)
        insertDevice(rowCount(), device);
}

std::vector<DevInfo> SortDevTableModel::devices() const
{
    std::vector<DevInfo> vecDevices;
    for (int iRow = 0; iRow < rowCount(); ++iRow)
        vecDevices.push_back(item(iRow, IndexColumn)->data(DeviceRecordRole).value<DevInfo>());
    return vecDevices;
}

int SortDevTableModel::moveRow(int iRow, KestroGUIToolkit::CItemDataRole direction)
{
    const int iTarget = direction == MoveUp ? iRow - 1 : direction == MoveDown ? iRow + 1 : iRow;
    if (iTarget == iRow || iTarget < 0 || iTarget >= rowCount())
        return iRow;
    insertRow(iTarget, takeRow(iRow));
    return iTarget;
}

} // namespace Trailmark

#include "playwindow/ui/LiveView/alarm/LiveViewAlarmControlModel.h"

#include <KestroGUIToolkit/ItemData.h>

namespace KestroPlayWindow {

namespace {

DeviceInfo InfoOf(const kestro::IAlarmOutput& output, const kestro::IAbstractDevice& device)
{
    return {DeviceInfo::AlarmOutput, QString::fromStdString(output.GetName()),
            QString::fromStdString(device.GetAddress()), output.GetGuid(), output.GetDeviceGuid()};
}

} // namespace

CLiveViewAlarmControlModel::CLiveViewAlarmControlModel(
    QObject* pParent, std::shared_ptr<kestro::IAbstractDeviceManager> pDeviceManager)
    : QStandardItemModel(pParent), m_pDeviceManager(std::move(pDeviceManager))
{
    using Model = CLiveViewAlarmControlModel;
    InitHeader();
    qRegisterMetaType<IAbstractDeviceManagerObserver::Param>("IAbstractDeviceManagerObserver::Param");
    qRegisterMetaType<IAbstractDeviceObserver::Param>("IAbstractDeviceObserver::Param");
    connect(this, &Model::signalUpdateDevMgr, this, &Model::onSignalUpdateDevMgr);
    connect(this, &Model::signalDeviceEvent, this, &Model::OnDeviceEvent);
}

CLiveViewAlarmControlModel::~CLiveViewAlarmControlModel()
{
    m_pDeviceManager->UnregisterObserver(this);
    for (const auto& pDevice : qAsConst(m_mapDevices))
        pDevice->UnregisterObserver(this);
}

void CLiveViewAlarmControlModel::InitHeader()
{
    setHorizontalHeaderLabels({tr("DeviceIO"), tr("IPAddress"), tr("Operation")});
    for (int iColumn = 0; iColumn < columnCount(); ++iColumn)
        horizontalHeaderItem(iColumn)->setTextAlignment(Qt::AlignLeft | Qt::AlignVCenter);
}

void CLiveViewAlarmControlModel::AddRow(const DeviceInfo& info)
{
    const QList<QStandardItem*> listCells = {new QStandardItem(info.strName),
                                             new QStandardItem(info.strAddress), new QStandardItem};
    for (QStandardItem* pCell : listCells)
        pCell->setEditable(false);
    listCells[AddressColumn]->setData(
        "All|" + info.strAddress + "|" + QString::fromStdString(info.strDeviceGuid), RoleFilter);
    listCells[OperationColumn]->setData(true, KestroGUIToolkit::RoleIconCursor);
    listCells[OperationColumn]->setData(info.iKind, RoleKind);
    appendRow(listCells);
    WriteOperationCell(rowCount() - 1, info);
}

void CLiveViewAlarmControlModel::AddOutputsOf(const kestro::IAbstractDevice& device)
{
    for (const auto& pOutput : m_pDeviceManager->GetAlarmOutputs(device.GetGuid()))
        if (const DeviceInfo info = InfoOf(*pOutput, device); !HasRow(info))
            AddRow(info);
}

void CLiveViewAlarmControlModel::UpdateRow(const DeviceInfo& info)
{
    if (const int iRow = FindRow(info); iRow >= 0)
        WriteOperationCell(iRow, info);
}

void CLiveViewAlarmControlModel::WriteOperationCell(int iRow, const DeviceInfo& info)
{
    QStandardItem* pCell = item(iRow, OperationColumn);
    pCell->setData(QString::fromStdString(info.strDeviceGuid), RoleDeviceGuid);
    if (!info.strOutputGuid.empty())
        pCell->setData(QString::fromStdString(info.strOutputGuid), RoleOutputGuid);
    pCell->setBackground(info.iOff ? Qt::red : Qt::green);
    pCell->setTextAlignment(Qt::AlignCenter);
    ShowSwitch(iRow, info.iOff, info.iOff ? tr("Close") : tr("Enable"));
}

void CLiveViewAlarmControlModel::ShowSwitch(int iRow, bool bOff, const QString& strTip)
{
    QStandardItem* pCell = item(iRow, OperationColumn);
    pCell->setData(int(bOff), RoleOff);
    pCell->setData(
        QPixmap(bOff ? ":/Tool/Images/VideoC/Tool/off_nor.svg" : ":/Tool/Images/VideoC/Tool/on_nor.svg"),
        KestroGUIToolkit::RoleIcon1);
    pCell->setToolTip(strTip);
    pCell->setData(strTip, KestroGUIToolkit::RoleIconTip1);
}

DeviceInfo CLiveViewAlarmControlModel::InfoAt(int iRow) const
{
    const QModelIndex operation = index(iRow, OperationColumn);
    return {operation.data(RoleKind).toInt(),
            index(iRow, NameColumn).data().toString(),
            index(iRow, AddressColumn).data().toString(),
            operation.data(RoleOutputGuid).toString().toStdString(),
            operation.data(RoleDeviceGuid).toString().toStdString(),
            operation.data(RoleOff).toInt()};
}

// Two outputs may have one name: then their ids tell them apart.
int CLiveViewAlarmControlModel::FindRow(const DeviceInfo& info) const
{
    for (int iRow = 0; iRow < rowCount(); ++iRow) {
        const DeviceInfo row = InfoAt(iRow);
        const bool bOtherOutput = !info.strOutputGuid.empty() && !row.strOutputGuid.empty() &&
                                  row.strOutputGuid != info.strOutputGuid;
        if (row.strDeviceGuid == info.strDeviceGuid && row.strName == info.strName &&
            row.strAddress == info.strAddress && !bOtherOutput)
            return iRow;
    }
    return -1;
}

void CLiveViewAlarmControlModel::RemoveRows(const std::string& strDeviceGuid, const QString& strAddress,
                                            const QString& strName)
{
    if (!strName.isEmpty()) {
        removeRow(FindRow({DeviceInfo::AlarmOutput, strName, strAddress, {}, strDeviceGuid}));
        return;
    }
    for (int iRow = rowCount() - 1; iRow >= 0; --iRow)
        if (const DeviceInfo row = InfoAt(iRow);
            row.strDeviceGuid == strDeviceGuid && row.strAddress == strAddress)
            removeRow(iRow);
}

void CLiveViewAlarmControlModel::GetDeviceGUIDs(std::vector<std::string>& vecGuids) const
{
    vecGuids.insert(vecGuids.end(), m_mapDevices.keyBegin(), m_mapDevices.keyEnd());
}

void CLiveViewAlarmControlModel::UpdateDeviceManager(const IAbstractDeviceManagerObserver::Param& param)
{
    emit signalUpdateDevMgr(param);
}

void CLiveViewAlarmControlModel::UpdateDevice(const IAbstractDeviceObserver::Param& param)
{
    emit signalDeviceEvent(param);
}

void CLiveViewAlarmControlModel::onSignalUpdateDevMgr(const IAbstractDeviceManagerObserver::Param& struParam)
{
    const std::string& strGuid = struParam.strDeviceGuid;
    if (struParam.iKind == DEVICE_ADDED) {
        const auto pDevice = m_mapDevices.value(strGuid, m_pDeviceManager->GetDevice(strGuid));
        if (!pDevice)
            return;
        m_mapDevices[pDevice->GetGuid()] = pDevice;
        pDevice->RegisterObserver(this);
        AddOutputsOf(*pDevice);
    } else if (struParam.iKind == DEVICE_REMOVED && m_mapDevices.contains(strGuid)) {
        const auto pDevice = m_mapDevices.take(strGuid);
        RemoveRows(strGuid, QString::fromStdString(pDevice->GetAddress()), {});
        pDevice->UnregisterObserver(this);
    }
}

void CLiveViewAlarmControlModel::OnDeviceEvent(const IAbstractDeviceObserver::Param& struParam)
{
    if (struParam.iKind == DEVICE_ONLINE)
        emit signalDeviceOnline(struParam.strDeviceGuid);
    if (struParam.iKind != ALARM_OUTPUT_ADDED && struParam.iKind != ALARM_OUTPUT_REMOVED)
        return;
    const auto pDevice = m_mapDevices.value(struParam.strDeviceGuid);
    const auto pOutput = m_pDeviceManager->GetAlarmOutput(struParam.strDeviceGuid, struParam.strOutputGuid,
                                                          struParam.strOutputName);
    if (!pDevice || !pOutput)
        return;
    const DeviceInfo info = InfoOf(*pOutput, *pDevice);
    if (struParam.iKind == ALARM_OUTPUT_REMOVED)
        removeRow(FindRow(info));
    else if (!HasRow(info))
        AddRow(info);
}

} // namespace KestroPlayWindow

#pragma once
// The rows of the alarm popup: a device's alarm outputs, its siren and its warning light, each with a switch.
// Registered with the device manager, it also follows devices and outputs as they come and go.

#include <kestro/Devices.h>

#include <QtCore/QMap>
#include <QtGui/QStandardItemModel>

// Signals carry the short names, by which receivers know them.
using kestro::IAbstractDeviceManagerObserver;
using kestro::IAbstractDeviceObserver;

namespace KestroPlayWindow {

struct DeviceInfo
{
    enum Kind { AlarmOutput = 0, AudibleWarning = 1, Light = 2 };

    int iKind = AlarmOutput;
    QString strName;
    QString strAddress;        // of alarm outputs only
    std::string strOutputGuid; // of alarm outputs only
    std::string strDeviceGuid;
    int iOff = 1;
};

class CLiveViewAlarmControlModel : public QStandardItemModel,
                                   public IAbstractDeviceManagerObserver,
                                   public IAbstractDeviceObserver
{
    Q_OBJECT
public:
    enum Column { NameColumn = 0, AddressColumn = 1, OperationColumn = 2 };
    enum Role {
        RoleKind = Qt::UserRole,
        RoleDeviceGuid = 706,
        RoleOutputGuid = 733,
        RoleOff = 734,
        RoleFilter = 1355
    };

    CLiveViewAlarmControlModel(QObject* pParent,
                               std::shared_ptr<kestro::IAbstractDeviceManager> pDeviceManager);
    ~CLiveViewAlarmControlModel() override;

    void ClearRows() { setRowCount(0); }
    void AddRow(const DeviceInfo& info);
    void AddOutputsOf(const kestro::IAbstractDevice& device); // those that have no row yet, as off
    void UpdateRow(const DeviceInfo& info);
    bool HasRow(const DeviceInfo& info) const { return FindRow(info) >= 0; }
    // Without a name: all of the device's rows at that address.
    void RemoveRows(const std::string& strDeviceGuid, const QString& strAddress, const QString& strName);
    void GetDeviceGUIDs(std::vector<std::string>& vecGuids) const;

    DeviceInfo InfoAt(int iRow) const;
    void ShowSwitch(int iRow, bool bOff, const QString& strTip);

    // Called by the client's libraries, on any thread.
    void UpdateDeviceManager(const IAbstractDeviceManagerObserver::Param& param) override;
    void UpdateDevice(const IAbstractDeviceObserver::Param& param) override;

signals:
    void signalUpdateDevMgr(IAbstractDeviceManagerObserver::Param struParam);
    void signalDeviceEvent(IAbstractDeviceObserver::Param struParam);
    void signalDeviceOnline(std::string strDeviceGUID);

private slots:
    void onSignalUpdateDevMgr(const IAbstractDeviceManagerObserver::Param& struParam);

private:
    void InitHeader();
    void OnDeviceEvent(const IAbstractDeviceObserver::Param& struParam);
    int FindRow(const DeviceInfo& info) const;
    void WriteOperationCell(int iRow, const DeviceInfo& info);

    const std::shared_ptr<kestro::IAbstractDeviceManager> m_pDeviceManager;
    QMap<std::string, std::shared_ptr<kestro::IAbstractDevice>> m_mapDevices; // observed
};

} // namespace KestroPlayWindow

Q_DECLARE_METATYPE(KestroPlayWindow::DeviceInfo)
Q_DECLARE_METATYPE(IAbstractDeviceManagerObserver::Param)
Q_DECLARE_METATYPE(IAbstractDeviceObserver::Param)

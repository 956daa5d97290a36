#pragma once
// The setup dialog: which devices to watch in each mode, and for which plates. Its close button saves.

#include "Trailmark/model/SavedSettings.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <array>
#include <memory>

namespace Ui {
class TMSetupWnd;
}

namespace Trailmark {

class DeviceWnd;
class PlateTableModel;
class SortDevTableModel;

class TMSetupWnd : public QDialog
{
    Q_OBJECT
public:
    explicit TMSetupWnd(QWidget* pParent);
    ~TMSetupWnd() override;

    void setMode(MonitorMode mode) { m_mode = mode; }
    void showForMode(); // drops what was changed and not saved

    std::vector<DevInfo> getDevices() const; // those that the site has
    const std::vector<std::string>& getPlates() const { return m_vecPlates; }

    // What is saved under a key of SavedSetting.
    static std::string readClientConfig(int iKey) { return Trailmark::readClientConfig(SavedSetting(iKey)); }

signals:
    void signalSaved();
    void signalDevicesFound(); // getDevices may tell more than before

private slots:
    void onBtnAddDev();
    void onAddDev();
    void onBtnAddPlate();
    void onAddPlate(const QString& strPlate);
    void onBtnCancel(); // the close button: saves
    void onTablePlateItemClicked(const QModelIndex& index, KestroGUIToolkit::CItemDataRole role);
    void onTableDevItemClicked(const QModelIndex& index, KestroGUIToolkit::CItemDataRole role);

private:
    void loadSettings();
    void refreshTables();
    void saveSettings();

    const std::unique_ptr<Ui::TMSetupWnd> m_ui;
    DeviceWnd* const m_pPicker;
    SortDevTableModel* const m_pDeviceTable;
    PlateTableModel* const m_pPlateTable;

    MonitorMode m_mode = MonitorMode::Vehicle;
    std::array<std::vector<DevInfo>, 2> m_devices; // by mode, also those that the site has not told of
    std::vector<DevInfo> m_vecShown;               // of the mode, when the table was filled
    std::vector<std::string> m_vecPlates;
};

} // namespace Trailmark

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

    const std::vector<DevInfo>& getDevices() const { return m_devices[static_cast<int>(m_mode)]; }
    const std::vector<std::string>& getPlates() const { return m_vecPlates; }

    // What is saved under a key of SavedSetting.
    static std::string readClientConfig(int iKey) { return Trailmark::readClientConfig(SavedSetting(iKey)); }

signals:
    void signalSaved();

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
    void refreshTables(MonitorMode mode);
    void saveSettings();

    const std::unique_ptr<Ui::TMSetupWnd> m_ui;
    DeviceWnd* const m_pPicker;
    SortDevTableModel* const m_pDeviceTable;
    PlateTableModel* const m_pPlateTable;

    MonitorMode m_mode = MonitorMode::Vehicle;
    std::array<std::vector<DevInfo>, 2> m_devices; // by mode
    std::vector<std::string> m_vecPlates;
};

} // namespace Trailmark

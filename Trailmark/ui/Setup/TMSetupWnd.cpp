#include "Trailmark/ui/Setup/TMSetupWnd.h"

#include "Trailmark/model/DeviceList.h"
#include "Trailmark/ui/Notice.h"
#include "Trailmark/ui/Setup/AddPlate.h"
#include "Trailmark/ui/Setup/DeviceWnd.h"
#include "Trailmark/ui/Setup/PlateTableModel.h"
#include "Trailmark/ui/Setup/SortDevTableModel.h"
#include "ui_TMSetupWnd.h"

#include <QtCore/QTimer>
#include <QtGui/QScreen>

namespace Trailmark {

namespace {

constexpr SavedSetting deviceSettings[] = {SavedSetting::VehicleDevices, SavedSetting::HumanDevices};

void ShowBelow(QWidget& popup, const QWidget& button)
{
    popup.move(button.mapToGlobal(QPoint(0, button.height())));
    popup.show();
}

void SetUpTable(KestroGUIToolkit::CTableView& table, QAbstractItemModel* pModel)
{
    table.setModel(pModel);
    table.setColumnWidth(NumberedTableModel::TextColumn, 300);
    table.setSortingEnabled(false);
}

} // namespace

TMSetupWnd::TMSetupWnd(QWidget* pParent)
    : QDialog(pParent), m_ui(std::make_unique<Ui::TMSetupWnd>()), m_pPicker(new DeviceWnd(this)),
      m_pDeviceTable(new SortDevTableModel(this)), m_pPlateTable(new PlateTableModel(this))
{
    m_ui->setupUi(this);
    setAttribute(Qt::WA_TranslucentBackground);
    setWindowFlag(Qt::FramelessWindowHint);

    SetUpTable(*m_ui->tableDevice, m_pDeviceTable);
    SetUpTable(*m_ui->tablePlate, m_pPlateTable);
    m_ui->btnClose->setToolTip(tr("Close"));

    using KestroGUIToolkit::CTableView;
    connect(m_pPicker, &DeviceWnd::sigAddDev, this, &TMSetupWnd::onAddDev);
    connect(m_ui->tableDevice, &CTableView::SignalClicked, this, &TMSetupWnd::onTableDevItemClicked);
    connect(m_ui->tablePlate, &CTableView::SignalClicked, this, &TMSetupWnd::onTablePlateItemClicked);
    connect(m_ui->btnAddDev, &QPushButton::clicked, this, &TMSetupWnd::onBtnAddDev);
    connect(m_ui->btnAddPlate, &QPushButton::clicked, this, &TMSetupWnd::onBtnAddPlate);
    connect(m_ui->btnClose, &QPushButton::clicked, this, &TMSetupWnd::onBtnCancel);
    const auto updateAddPlate = [this] { m_ui->btnAddPlate->setEnabled(m_pPlateTable->hasRoom()); };
    connect(m_pPlateTable, &QAbstractItemModel::rowsInserted, this, updateAddPlate);
    connect(m_pPlateTable, &QAbstractItemModel::rowsRemoved, this, updateAddPlate);

    // Devices come by the hundred: one call tells of them all.
    auto* const pFound = new QTimer(this);
    pFound->setSingleShot(true);
    connect(m_pPicker, &DeviceWnd::sigDevicesFound, pFound, [pFound] { pFound->start(0); });
    connect(pFound, &QTimer::timeout, this, &TMSetupWnd::signalDevicesFound);

    loadSettings();
}

TMSetupWnd::~TMSetupWnd() = default;

std::vector<DevInfo> TMSetupWnd::getDevices() const
{
    return m_pPicker->knownDevices(m_devices[static_cast<int>(m_mode)]);
}

void TMSetupWnd::refreshTables()
{
    m_vecShown = getDevices();
    m_pDeviceTable->setDevices(m_vecShown);
    m_pPlateTable->setPlates(m_vecPlates);
}

void TMSetupWnd::showForMode()
{
    const int iPlateTab = m_ui->tabWidget_Bk->indexOf(m_ui->tabPlate);
    if (m_mode == MonitorMode::Human && iPlateTab >= 0) {
        m_ui->tabWidget_Bk->removeTab(iPlateTab);
    } else if (m_mode == MonitorMode::Vehicle && iPlateTab < 0) {
        const QString strTitle = tr("HaveBeenSupervisedTheLicensePlate");
        m_ui->tabWidget_Bk->setTabToolTip(m_ui->tabWidget_Bk->addTab(m_ui->tabPlate, strTitle), strTitle);
    }
    refreshTables();
    setFixedSize(QSize(688, 768).boundedTo(screen()->availableSize())); // of a small or enlarged screen
    m_ui->tabWidget_Bk->setFocus();
    show();
    raise();          // has the window manager tell where the dialog stands: its pop-ups are placed by that
    activateWindow(); // Escape and Tab are meant for the dialog
}

void TMSetupWnd::onBtnAddDev()
{
    m_pPicker->setChosenDevices(m_pDeviceTable->devices());
    ShowBelow(*m_pPicker, *m_ui->btnAddDev);
}

void TMSetupWnd::onAddDev()
{
    m_pDeviceTable->setDevices(m_pPicker->chosenDevices());
}

void TMSetupWnd::onTableDevItemClicked(const QModelIndex& index, KestroGUIToolkit::CItemDataRole role)
{
    const int iRow = index.row();
    const int iTarget = m_pDeviceTable->moveRow(iRow, role);
    if (iTarget != iRow)
        m_ui->tableDevice->setCurrentIndex(m_pDeviceTable->index(iTarget, 0));
}

void TMSetupWnd::onBtnAddPlate()
{
    auto* const pPopup = new AddPlate(this);
    pPopup->setAttribute(Qt::WA_DeleteOnClose);
    connect(pPopup, &AddPlate::sigAddPlate, this, &TMSetupWnd::onAddPlate);
    ShowBelow(*pPopup, *m_ui->btnAddPlate);
}

void TMSetupWnd::onAddPlate(const QString& strPlate)
{
    if (m_pPlateTable->contains(strPlate)) {
        ShowNotice(tr("DoNotAddDuplicateLiclvATfmeP"), parentWidget());
        return;
    }
    m_pPlateTable->appendPlate(strPlate);
    m_ui->tablePlate->scrollToBottom();
}

void TMSetupWnd::onTablePlateItemClicked(const QModelIndex& index, KestroGUIToolkit::CItemDataRole role)
{
    if (role == PlateTableModel::Delete)
        m_pPlateTable->removeRow(index.row());
}

void TMSetupWnd::onBtnCancel()
{
    std::vector<DevInfo>& vecDevices = m_devices[static_cast<int>(m_mode)];
    vecDevices = withUnseenDevices(m_pDeviceTable->devices(), vecDevices, m_vecShown);
    m_vecPlates = m_pPlateTable->plates();
    saveSettings();
    close();
    emit signalSaved();
}

void TMSetupWnd::loadSettings()
{
    for (std::size_t i = 0; i < m_devices.size(); ++i)
        m_devices[i] = readDevices(deviceSettings[i]);
    m_vecPlates = readList(SavedSetting::Plates);
}

void TMSetupWnd::saveSettings()
{
    for (std::size_t i = 0; i < m_devices.size(); ++i)
        saveDevices(deviceSettings[i], m_devices[i]);
    saveList(SavedSetting::Plates, m_vecPlates);
}

} // namespace Trailmark

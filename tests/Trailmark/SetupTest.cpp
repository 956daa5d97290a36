// The setup dialog: devices and plates are chosen with clicks and keys, and are there again after a restart.

#include "TrackingSite.h"

#include "Trailmark/ui/Setup/TMSetupWnd.h"

#include <QtWidgets/QApplication>
#include <QtWidgets/QLineEdit>

using namespace tracking;
using KestroGUIToolkit::CTableView;
using Trailmark::SavedSetting;

// Works the setup dialog with mouse and keys, and compares three things: the rows in its tables,
// the saved settings, and what the client then shows or asks of the devices. init saves vehicle
// mode with two plates and four device ids, of which "gone" does not exist on the site. The helper
// Dialog opens the window of a Client; changes stay in its tables until Save writes them, and
// Escape drops them. The id "gone" never has a row, yet it must survive saving.
class SetupTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void PlatesAreAddedAndDeleted();
    void PastedTextBecomesAPlate();
    void UnsavedChangesAreDropped();
    void DevicesAreOrderedAndPicked();
    void EachModeHasItsDevices();
    void DevicesThatComeLateCount();
    void MoreThanAHundredPlates();
    void GoesAndComesWithItsView();
    void WorksWithTheKeyboardAlone();
};

namespace {

// The raw text, with its order and with ids that have no row in the dialog.
std::string Saved(SavedSetting setting)
{
    return Trailmark::readClientConfig(setting);
}

// The texts of a table's rows, without their numbers.
QStringList Rows(const CTableView* table)
{
    QStringList rows;
    for (int row = 0; row < table->model()->rowCount(); ++row)
        rows += table->model()->index(row, 1).data().toString();
    return rows;
}

// Starts in the middle of the cell and goes left in steps of 4 pixels, asking the delegate what
// lies there, and clicks the first point with the wanted role. The table's tab must be in front,
// so callers switch to the plates first.
void ClickIcon(CTableView* table, int row, KestroGUIToolkit::CItemDataRole role)
{
    const QModelIndex cell = table->model()->index(row, 2);
    const QRect rect = table->visualRect(cell);
    const auto* const delegate = qobject_cast<KestroGUIToolkit::CTableDelegate*>(table->itemDelegate());
    for (QPoint point = rect.center(); point.x() > rect.left(); point.rx() -= 4)
        if (delegate->RoleAt(rect, cell, point) == role)
            return QTest::mouseClick(table->viewport(), Qt::LeftButton, {}, point);
    // QFAIL leaves only this helper. The test is marked as failed, but its next lines still run.
    QFAIL("no such icon");
}

// Keeps only a reference, so the client must outlive it. Widgets are looked up anew on each call.
// Making one opens the setup window at once.
class Dialog
{
public:
    explicit Dialog(Client& client) : m_client(client) { Open(); }

    void Open() { m_client.Module().onConfigBtnClicked(); }

    // The picker's table has the same name, so the search is limited to the tab.
    CTableView* Devices() { return m_client.Find<QWidget>("tabDev")->findChild<CTableView*>("tableDevice"); }
    CTableView* Plates() { return m_client.Find<CTableView>("tablePlate"); }
    QPushButton* AddPlate() { return m_client.Find<QPushButton>("btnAddPlate"); }
    void Save() { m_client.Click("btnClose"); }
    void Escape() { QTest::keyClick(m_client.Find<QDialog>("TMSetupWnd"), Qt::Key_Escape); }

    void TypePlate(const QString& plate)
    {
        EnterPlate([&](QLineEdit* field) { QTest::keyClicks(field, plate); });
    }
    void PastePlate(const QString& text)
    {
        // insert() hands over the text in one go, including tabs and line breaks, as pasting does.
        EnterPlate([&](QLineEdit* field) { field->insert(text); });
    }

private:
    template <class Enter>
    void EnterPlate(Enter enter)
    {
        m_client.Find<QTabWidget>("tabWidget_Bk")->setCurrentIndex(1);
        QTest::mouseClick(AddPlate(), Qt::LeftButton);
        QWidget* const popup = QApplication::activePopupWidget();
        QVERIFY(popup);
        enter(popup->findChild<QLineEdit*>());
        // The key goes to whatever has the focus in the popup, not to a chosen button.
        QTest::keyClick(popup->focusWidget(), Qt::Key_Return);
        // The popup must close for a refused duplicate too; the next call would otherwise find the
        // old one.
        QTRY_VERIFY(!QApplication::activePopupWidget());
    }

    Client& m_client;
};

} // namespace

void SetupTest::init()
{
    BuildSite();
    SaveSettings("0", "dev-1,dev-2,gone,dev-3", "AB123,CD45");
}

void SetupTest::PlatesAreAddedAndDeleted()
{
    Client client;
    // Three requests for four saved ids, as "gone" cannot be asked. Waiting for them keeps them
    // out of the counts after ClearJournal.
    QTRY_COMPARE(Calls("kapletRequest").size(), 3);
    Dialog dialog(client);
    dialog.TypePlate("EF 67");
    QCOMPARE(Rows(dialog.Plates()), QStringList({"AB123", "CD45", "EF 67"}));
    // Case and separators do not tell plates apart, so this is "EF 67" once more.
    dialog.TypePlate("ef-67");
    QCOMPARE(Notices().Notices().back().strText, QString("DoNotAddDuplicateLiclvATfmeP"));
    QCOMPARE(dialog.Plates()->model()->rowCount(), 3);

    Site().ClearJournal();
    dialog.Save();
    QCOMPARE(Saved(SavedSetting::Plates), std::string("AB123,CD45,EF 67"));
    QCOMPARE(Calls("kapletRequest").size(), 6); // three stops, three starts

    Site().ClearJournal();
    dialog.Open();
    dialog.Save();
    // Saving without a change must leave the devices alone.
    QCOMPARE(Calls("kapletRequest"), QStringList());

    dialog.Open();
    client.Find<QTabWidget>("tabWidget_Bk")->setCurrentIndex(1);
    // In the plates table this icon deletes its row, here AB123.
    ClickIcon(dialog.Plates(), 0, KestroGUIToolkit::RoleIcon1);
    dialog.Save();
    QCOMPARE(Saved(SavedSetting::Plates), std::string("CD45,EF 67"));
}

void SetupTest::PastedTextBecomesAPlate()
{
    SaveSettings("0", "", "");
    Client client;
    Dialog dialog(client);
    // Space at the ends is cut off, and dashes, dots and commas become a single space. A comma
    // could not stay, as it separates the plates in the settings. The last text has 18 letters and
    // is cut to 16.
    for (const char* text : {"\tMÜ–AB 123\n", "B·MW 1", "AA 777, BB 888", "ABCDEFGHIJKLMNOPQR"})
        dialog.PastePlate(text);
    QCOMPARE(Rows(dialog.Plates()),
             QStringList({"MÜ AB 123", "B MW 1", "AA 777 BB 888", "ABCDEFGHIJKLMNOP"}));
}

void SetupTest::UnsavedChangesAreDropped()
{
    Client client;
    Dialog dialog(client);
    client.Find<QTabWidget>("tabWidget_Bk")->setCurrentIndex(1);
    ClickIcon(dialog.Plates(), 1, KestroGUIToolkit::RoleIcon1);
    dialog.TypePlate("NEW 1");
    dialog.Escape();

    // People mode has no plates tab. Saving there must not write the plates that were dropped a
    // moment ago.
    client.Click("m_pChangeBtn");
    dialog.Open();
    dialog.Save();
    QCOMPARE(Saved(SavedSetting::Plates), std::string("AB123,CD45"));

    client.Click("m_pChangeBtn");
    dialog.Open();
    dialog.TypePlate("NEW 1"); // not listed, so no duplicate
    QCOMPARE(Rows(dialog.Plates()), QStringList({"AB123", "CD45", "NEW 1"}));
    dialog.Escape();
}

void SetupTest::DevicesAreOrderedAndPicked()
{
    Client client;
    Dialog dialog(client);
    QCOMPARE(Rows(dialog.Devices()), QStringList({"Gate", "Yard", "Hall"}));
    // In the device table the first icon moves a row up and the second moves it down, so Hall
    // passes Yard. The next two clicks hit the ends of the list and change nothing.
    ClickIcon(dialog.Devices(), 2, KestroGUIToolkit::RoleIcon1);
    ClickIcon(dialog.Devices(), 0, KestroGUIToolkit::RoleIcon1); // stays first
    ClickIcon(dialog.Devices(), 2, KestroGUIToolkit::RoleIcon2); // stays last
    QCOMPARE(Rows(dialog.Devices()), QStringList({"Gate", "Hall", "Yard"}));

    // The picker starts from the table: the new order stays, the new device comes last.
    client.Click("btnAddDev");
    QWidget* const picker = QApplication::activePopupWidget();
    QVERIFY(picker);
    QAbstractItemModel* const devices = picker->findChild<CTableView*>("tableDevice")->model();
    // Looks the device up by its id, from the first row on; value(0) gives an invalid index if
    // there is none.
    const QModelIndex dock = devices->match(devices->index(0, 0), Viewdex::RoleDeviceId, "dev-4").value(0);
    const QModelIndex gate = devices->match(devices->index(0, 0), Viewdex::RoleDeviceId, "dev-1").value(0);
    QCOMPARE(gate.data(Qt::CheckStateRole).toInt(), int(Qt::Checked));
    devices->setData(dock, Qt::Checked, Qt::CheckStateRole);
    devices->setData(gate, Qt::Unchecked, Qt::CheckStateRole);
    // This confirms the picker only; the settings stay as they are until the dialog is saved.
    QTest::mouseClick(picker->findChild<QPushButton*>("btnSave"), Qt::LeftButton);
    QCOMPARE(Rows(dialog.Devices()), QStringList({"Hall", "Yard", "Dock"}));
    dialog.Save();
    // "gone" keeps its place behind dev-2, although no row ever showed it.
    QCOMPARE(Saved(SavedSetting::VehicleDevices), std::string("dev-3,dev-2,gone,dev-4"));
    // Vehicle mode has three cards with the first device in the middle, so the left one is empty.
    QCOMPARE(client.Shown(), QString(", Hall, Yard"));
}

void SetupTest::EachModeHasItsDevices()
{
    Client client;
    client.Click("m_pChangeBtn");
    Dialog dialog(client);
    QCOMPARE(client.Find<QTabWidget>("tabWidget_Bk")->count(), 1);
    // Moves Gate below Yard, in the list of people mode alone; the vehicle list is checked to be
    // unchanged.
    ClickIcon(dialog.Devices(), 0, KestroGUIToolkit::RoleIcon2);
    dialog.Save();
    QCOMPARE(Saved(SavedSetting::HumanDevices), std::string("dev-2,dev-1,gone,dev-3"));
    QCOMPARE(Saved(SavedSetting::VehicleDevices), std::string("dev-1,dev-2,gone,dev-3"));
    QCOMPARE(client.Shown(), QString("Yard, Gate"));

    client.Module().onCloseBtnClicked();
    Client again; // as after a restart
    QTRY_COMPARE(again.Shown(), QString("Yard, Gate"));
}

void SetupTest::DevicesThatComeLateCount()
{
    // Empties the site, so that the saved ids match no device while the client opens.
    Site().Reset();
    Client client;
    Dialog dialog(client);
    QCOMPARE(Rows(dialog.Devices()), QStringList());
    // Saving a table without rows must not wipe out the ids of devices that are not there yet.
    dialog.Save();
    QCOMPARE(Saved(SavedSetting::VehicleDevices), std::string("dev-1,dev-2,gone,dev-3"));
    QCOMPARE(client.Shown(), QString(", , "));

    // The devices appear while the client is open, and it must show and ask them without being
    // reopened.
    BuildSite();
    QTRY_COMPARE(client.Shown(), QString(", Gate, Yard"));
    QTRY_COMPARE(Calls("kapletRequest").size(), 3);
    dialog.Open();
    QCOMPARE(Rows(dialog.Devices()), QStringList({"Gate", "Yard", "Hall"}));
}

void SetupTest::MoreThanAHundredPlates()
{
    std::vector<std::string> plates;
    for (int i = 0; i < 120; ++i)
        plates.push_back("P" + std::to_string(i));
    saveList(SavedSetting::Plates, plates);
    Client client;
    Dialog dialog(client);
    // The dialog takes the first 100 of the 120 plates and then allows no more. Deleting one
    // leaves 99 and frees the button; the 20 beyond the limit are not saved.
    QCOMPARE(dialog.Plates()->model()->rowCount(), 100);
    QVERIFY(!dialog.AddPlate()->isEnabled());
    client.Find<QTabWidget>("tabWidget_Bk")->setCurrentIndex(1);
    ClickIcon(dialog.Plates(), 0, KestroGUIToolkit::RoleIcon1);
    QVERIFY(dialog.AddPlate()->isEnabled());
    dialog.Save();
    QCOMPARE(Trailmark::readList(SavedSetting::Plates).size(), std::size_t(99));
}

void SetupTest::GoesAndComesWithItsView()
{
    Client client;
    Dialog dialog(client);
    dialog.TypePlate("EF 67");
    // The dialog must vanish with its view and come back with the unsaved plate still in it.
    client.Module().hide(); // as when the host shows another page
    QVERIFY(!client.Find<QDialog>("TMSetupWnd")->isVisible());
    client.Module().show();
    QVERIFY(client.Find<QDialog>("TMSetupWnd")->isVisible());
    QCOMPARE(Rows(dialog.Plates()), QStringList({"AB123", "CD45", "EF 67"}));

    // Once dismissed, it must not come back when the view is shown again.
    dialog.Escape();
    client.Module().hide();
    client.Module().show();
    QVERIFY(!client.Find<QDialog>("TMSetupWnd")->isVisible());
}

void SetupTest::WorksWithTheKeyboardAlone()
{
    Client client;
    // Offscreen, no window manager hands the keyboard back when another window has had it.
    QVERIFY(testsupport::Eventually([&] {
        client.Window().activateWindow();
        return client.Window().isActiveWindow();
    }));
    Dialog dialog(client);
    // The focus moves with the window's activation, which arrives as an event; until then
    // focusWidget() could belong to another window.
    QTRY_COMPARE(QApplication::activeWindow()->objectName(), QString("TMSetupWnd"));
    QStringList order;
    for (int press = 0; press < 4; ++press) {
        // The name is noted before each Tab, so four presses record the first widget and the three
        // after it.
        order += QApplication::focusWidget()->objectName();
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Tab);
    }
    QCOMPARE(order, QStringList({"qt_tabwidget_tabbar", "btnAddDev", "tableDevice", "btnClose"}));

    QTest::keyClick(client.Find<QPushButton>("btnAddDev"), Qt::Key_Space);
    QWidget* const picker = QApplication::activePopupWidget();
    QVERIFY(picker);
    // End goes to the last device, Space ticks it, and Return confirms the picker. This adds Dock,
    // the one device that was not listed.
    for (Qt::Key key : {Qt::Key_End, Qt::Key_Space, Qt::Key_Return})
        QTest::keyClick(picker->focusWidget(), key);
    QTRY_COMPARE(Rows(dialog.Devices()), QStringList({"Gate", "Yard", "Hall", "Dock"}));

    QTest::keyClick(dialog.Devices(), Qt::Key_Return); // does not save and close
    QVERIFY(client.Find<QDialog>("TMSetupWnd")->isVisible());
    dialog.Escape();
    QVERIFY(!client.Find<QDialog>("TMSetupWnd")->isVisible());
}

TEST_MAIN(SetupTest)
#include "SetupTest.moc"

// The cameras' alarms, the toolbar's extended buttons, and the popup that switches alarm outputs.

#include "playwindow/ui/DoorRig.h"
#include "playwindow/ui/LiveView/alarm/AlarmIOControlWidget.h"
#include "playwindow/ui/LiveView/alarm/StreamPlayWindowAlarmListener.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayToolBar.h"
#include "site/AlarmStates.h"
#include "site/Scene.h"

#include <hubcore/DeviceManager.h>

#include <QtGui/QTextDocumentFragment>

using namespace liveview;
using namespace KestroPlayWindow;
using kestro::Alarm::AlarmType;
using Bar = CStreamPlayStateBarSupportTimeSlider;
using Listener = CStreamPlayWindowAlarmListener;
using Model = CLiveViewAlarmControlModel;
using Popup = CAlarmIOControlWidget;

namespace {

// Checks how a live view cell deals with alarms: which ones are kept for a camera, which ones the
// cell passes on, and how the toolbar and its popups for locks and alarm outputs follow the
// camera. AddOutputs() gives device "T" the two relays and the siren that the popup tests work
// with. They click rows through ClickSwitch(), read the result as digits from Switches() and
// compare it with what was sent to the site. The site is rebuilt before each test, so switched
// outputs and refusals don't carry over.
void AddOutputs()
{
    AddDoorDevice(603, 19);
    Fittings().Add({"O1", "Relay", host::Fitting::Output, "T"});
    Fittings().Add({"O2", "Relay", host::Fitting::Output, "T"});
    Fittings().Add({"siren", "Siren", host::Fitting::Siren, "T"});
}

// One digit for each row: 1 when it is on.
QString Switches(const Model& model)
{
    // Relays come first and the siren last, so "001" means that only the siren is on. The model
    // stores the opposite, iOff.
    QString strSwitches;
    for (int iRow = 0; iRow < model.rowCount(); ++iRow)
        strSwitches += model.InfoAt(iRow).iOff ? '0' : '1';
    return strSwitches;
}

void ClickSwitch(Popup& popup, int iRow)
{
    auto* pView = popup.findChild<QTreeView*>();
    const QRect rcCell = pView->visualRect(pView->model()->index(iRow, Model::OperationColumn));
    // The switch sits at the left of its cell, so the click goes 16 pixels in from the edge and
    // not to the centre. The popup must be shown, since the position comes from the view's layout.
    QTest::mouseClick(pView->viewport(), Qt::LeftButton, {}, {rcCell.left() + 16, rcCell.center().y()});
}

// The tips of the toolbar's buttons from left to right; the separator has none.
QStringList Placed(const QWidget& toolBar)
{
    // The map sorts by x, which turns the order of creation into the order on the screen.
    // isHidden() tells only of widgets hidden themselves, so buttons count even while the whole
    // bar is not shown.
    QMap<int, QString> tips;
    for (const QWidget* pWidget : toolBar.findChildren<QWidget*>(QString(), Qt::FindDirectChildrenOnly))
        if (!pWidget->isHidden())
            tips[pWidget->x()] = QTextDocumentFragment::fromHtml(pWidget->toolTip()).toPlainText();
    return tips.values();
}

QToolButton* Button(const QWidget& toolBar, const QString& strTip)
{
    // The tips are rich text, so the name is searched for inside them. The callers use the result
    // at once, so the tip has to exist.
    for (QToolButton* pButton : toolBar.findChildren<QToolButton*>())
        if (pButton->toolTip().contains(strTip))
            return pButton;
    return nullptr;
}

} // namespace

class AlarmsTest : public QObject
{
    Q_OBJECT

private slots:
    void init() { BuildSite(); }

    void KeepsTheLatestAlarmOfEachGroup();
    void CellPassesOnTheAlarmsOfItsCamera();
    void SiteReportsMotionAndCars();
    void PlacesExtendedButtonsFirst();
    void PopupsGoWithTheirCamera_data();
    void PopupsGoWithTheirCamera();
    void PopupBelongsToItsDevice();
    void PopupsAgreeAboutTheSiren();
    void PopupStaysWhileItsDeviceAnswers();
    void SwitchesTheOutputThatWasClicked();
    void SurvivesChangesDuringTheWait();
    void ModelFollowsDevicesAndOutputs();
};

void AlarmsTest::KeepsTheLatestAlarmOfEachGroup()
{
    CellRig cell;
    const auto pCamera = Site().FindCamera("CAM-A");
    const auto Report = [&](int iCode, bool bStart, const QString& strName = {}) {
        cell->OnUpdateAlarmState(pCamera->GetAlarmChannelGuid(), {}, AlarmType(iCode), bStart, strName);
    };
    const auto Has = [&](int iCode) {
        return Listener::Instance().HasCameraAlarm(pCamera.get(), AlarmType(iCode));
    };
    const auto Listed = [](kestro::ICamera* pOf) {
        // The entry put in beforehand must be gone afterwards: the call replaces the list and
        // doesn't append to it.
        QList<QVariant> alarms = {"left over"};
        QStringList lines;
        Listener::Instance().GetCameraAlarms(pOf, alarms);
        for (const QVariant& alarm : alarms)
            lines << QString::number(int(alarm.value<AlarmParam>().enumAlarmType)) +
                         alarm.value<AlarmParam>().strAlarmName;
        return lines.join(' ');
    };
    for (const int iCode : {100550, 209005, 100043, 3, 1103, 100188, 101063, 17})
        Report(iCode, true);
    Report(209017, true, "later");
    // Alarms of one group share a place, so 209017 with its name has taken over from 209005. The
    // order is fixed by the listener: 100550 was reported first and is listed last.
    QCOMPARE(Listed(pCamera.get()), "3 100043 209017later 100550");
    // 209514 and 101051 were never reported but belong to groups that have an alarm. 101063 and 17
    // were reported and are not kept.
    QVERIFY(Has(209514) && Has(101051) && Has(1103) && !Has(101063) && !Has(17));
    // An end counts for the whole group too: 209001 never started, yet it takes away 209017.
    Report(209001, false);
    QCOMPARE(Listed(pCamera.get()), "3 100043 100550");
    QCOMPARE(Listed(Site().FindCamera("CAM-B").get()) + Listed(nullptr), "");
    // The type is looked up by its registered name. Without the registration the lookup gives 0,
    // and the size would be 0 as well.
    QCOMPARE(QMetaType::sizeOf(QMetaType::type("Alarm::AlarmType")), 4);
}

void AlarmsTest::CellPassesOnTheAlarmsOfItsCamera()
{
    CellRig cell;
    QStringList changes;
    connect(
        cell.Cell(), &CLivePlayWindow::SignalCameraAlarmChanged,
        [&](AlarmType, const QString& strName, bool bStart) { changes << (bStart ? "+" : "-") + strName; });
    const auto Report = [&](const char* szCamera, int iCode, bool bStart, const QString& strName) {
        cell->OnUpdateAlarmState(Site().FindCamera(szCamera)->GetAlarmChannelGuid(), {}, AlarmType(iCode),
                                 bStart, strName);
    };
    // This alarm begins before the cell shows CAM-B, so the cell has to pass on a standing alarm
    // when play starts. Otherwise "+standing" would be missing.
    Report("CAM-B", 2, true, "standing");
    QVERIFY(cell.Play("CAM-B"));
    Report("CAM-A", 6, false, "another camera's");
    Report("CAM-B", 17, true, "not for a state bar");
    Report("CAM-B", 2, false, "standing");
    QCOMPARE(changes, QStringList({"+standing", "-standing"}));
}

void AlarmsTest::SiteReportsMotionAndCars()
{
    host::Target car;
    car.kind = host::TargetKind::Car;
    host::Scene::SetRoutes({{{}, 0, 60, {{"CAM-A", 1, 5, {}, {}}}}, {car, 0, 60, {{"CAM-A", 3, 7, {}, {}}}}});
    host::AlarmStates alarms;
    QList<int> changes;
    connect(&alarms, &host::AlarmStates::changed, [&](const std::string&, AlarmType type, bool bStart) {
        changes << (bStart ? 1 : -1) * int(type);
    });
    // Looks at 0, 2, 4, 6 and 8 seconds. The first target is in view from 1 to 5 and the car from
    // 3 to 7, so alarm 3 starts at 2, 100001 starts at 4, 3 ends at 6 and 100001 ends at 8. A
    // negative number is an end.
    for (int iSecond = 0; iSecond < 10; iSecond += 2)
        alarms.LookAt(iSecond * 1000);
    QCOMPARE(changes, QList<int>({3, 100001, -3, -100001}));
}

void AlarmsTest::PlacesExtendedButtonsFirst()
{
    AddDoorDevice(603, 19);
    AddDoor(0);
    AddDoor(1);
    CellRig cell({Menu::ActionScreenshot, Menu::ActionShieldedArea, Menu::ActionOpenLockChoice,
                  Menu::ActionLinkToAccessControlPoint, Menu::ActionAlarmOutputControl});
    Bar& bar = *cell->findChild<Bar*>();
    const auto& toolBar = *cell->findChild<CStreamPlayToolBar*>();
    QVERIFY(cell.Play("CAM-A"));
    bar.show();
    bar.SetToolBarAbility({});
    QCOMPARE(Placed(toolBar), QStringList{"Screenshot"});
    QVERIFY(cell.Entry(Menu::ActionShieldedArea)->isVisible());        // without its button too
    QVERIFY(!cell.Entry(Menu::ActionAlarmOutputControl)->isVisible()); // only its button does anything

    QVERIFY(cell.Play("CAM-T"));
    bar.show();
    bar.SetToolBarAbility(cell->GetToolBarAbility());
    // The extended buttons come first, then the separator as the empty string, then the ordinary
    // ones.
    QCOMPARE(Placed(toolBar), QStringList({"LockOperations", "LinkToAccessControlPoint", "", "Screenshot"}));
    Button(toolBar, "LockOperations")->click();
    auto* pLocks = qobject_cast<QMenu*>(QApplication::activePopupWidget());
    // While its menu is open the bar reports the mouse as being on it, and it must stop doing so
    // once the menu is hidden.
    QVERIFY(pLocks && bar.IsMouseEnterExtend());
    ChooseEntry(pLocks->actions().at(1));
    pLocks->hide();
    QVERIFY(Fittings().IsOn("D2") && !bar.IsMouseEnterExtend());

    kestro::ToolbarStruct toolbar;
    toolbar.abShow[1] = toolbar.abShow[24] = false;
    cell->OnChangedCustomPlayWindowToolBar(toolbar);
    // The separator goes with the buttons that were switched off, as there is nothing left for it
    // to separate.
    QCOMPARE(Placed(toolBar), QStringList{"LinkToAccessControlPoint"});

    // An entry that goes while the bar is hidden leaves no gap.
    bar.hide();
    cell->OnChangedCustomPlayWindowToolBar({});
    cell.Entry(Menu::ActionScreenshot)->setVisible(false);
    bar.show();
    // The link button must now end less than 5 pixels from the right edge. A bar that kept its old
    // width would leave the place of the hidden button empty.
    QVERIFY(toolBar.width() - Button(toolBar, "LinkToAccessControlPoint")->geometry().right() < 5);
}

void AlarmsTest::PopupsGoWithTheirCamera_data()
{
    QTest::addColumn<QString>("button");
    QTest::addColumn<QString>("end");
    // Two buttons and three ends make six runs, and Qt Test calls init() before each of them.
    for (const char* szButton : {"LockOperations", "AlarmOutputControl"})
        for (const char* szEnd : {"another device", "camera removed", "cell closed"})
            QTest::addRow("%s, %s", szButton, szEnd) << szButton << szEnd;
}

// Left open, they would work the locks and outputs of a camera that the user doesn't see or didn't mean.
void AlarmsTest::PopupsGoWithTheirCamera()
{
    QFETCH(QString, button);
    QFETCH(QString, end);
    AddOutputs();
    CellRig cell({Menu::ActionOpenLockChoice, Menu::ActionAlarmOutputControl});
    QVERIFY(cell.Play("CAM-T"));
    Bar& bar = *cell->findChild<Bar*>();
    ToolBarAbility ability = cell->GetToolBarAbility();
    ability.bAlarmOutput = true;
    bar.SetToolBarAbility(ability);
    bar.show();
    Button(bar, button)->click();
    // The menu of locks is found as the active popup of the application, the popup of outputs as a
    // child of the bar. The guarded pointer turns null when closing the cell deletes the popup,
    // which the last check accepts.
    const QPointer<QWidget> pPopup =
        button == "LockOperations" ? QApplication::activePopupWidget() : bar.findChild<Popup*>();
    QVERIFY(pPopup && pPopup->isVisible());

    if (end == "another device") {
        ability.strDeviceGuid = "device";
        bar.SetToolBarAbility(ability);
    } else if (end == "camera removed") {
        // The cell is told first, while the camera still exists, and only then does the site drop
        // it.
        cell->OnCameraRemoved("CAM-T");
        Site().RemoveCamera("CAM-T");
    } else {
        cell.DeleteCell();
    }
    QVERIFY(!pPopup || !pPopup->isVisible());
}

void AlarmsTest::PopupBelongsToItsDevice()
{
    AddOutputs();
    CellRig cell;
    Bar& bar = *cell->findChild<Bar*>();
    QSignalSpy sirens(&bar, &Bar::signalOpenAudio);
    ToolBarAbility ability;
    ability.strDeviceGuid = "T";
    ability.bAlarmOutput = ability.bAudibleWarning = true;
    bar.SetToolBarAbility(ability);
    bar.show();
    Button(bar, "AlarmOutputControl")->click();
    Popup& popup = *bar.findChild<Popup*>();
    const Model& model = *popup.findChild<Model*>();
    ClickSwitch(popup, 2);
    QCOMPARE(Sent("SetAudioAlarmInfo"), QStringList{"start 5"});
    QCOMPARE(Switches(model), "001");
    QCOMPARE(sirens.size(), 1);
    // The siren can be silenced without the popup, and its row must follow without a click.
    emit bar.signalHideAudio();
    QCOMPARE(Switches(model), "000");
    // Leaves the siren of "T" on, so that the next device shows whether its row starts from its
    // own state.
    ClickSwitch(popup, 2);

    ability.strDeviceGuid = "device";
    bar.SetToolBarAbility(ability);
    QVERIFY(!popup.isVisible() && !bar.IsMouseEnterExtend());
    Button(bar, "AlarmOutputControl")->click();
    // The other device has no outputs, so only the siren row is left, and it is off.
    QCOMPARE(Switches(model), "0");
    ClickSwitch(popup, 0); // this device has no siren
    QCOMPARE(TakeNotices(), QStringList{"Kestro_Client.d30356f5e80d41b09e21b072f68988d0.msg"});
    QCOMPARE(Switches(model), "0");
    bar.hide();
    QVERIFY(!popup.isVisible());
}

void AlarmsTest::PopupsAgreeAboutTheSiren()
{
    AddOutputs();
    Popup first(nullptr), second(nullptr);
    const auto Open = [](Popup& popup) {
        popup.SetDeviceGUID("T");
        popup.LoadRows(true, false);
        popup.show();
        return Switches(*popup.findChild<Model*>()).right(1);
    };
    for (int i = 0; i < 2; ++i) { // on and off, whichever comes first
        const QString strFormer = Open(first);
        ClickSwitch(first, 2);
        // The second popup loads its rows after the click in the first, so its siren digit must be
        // the opposite of what the first one showed before. The second round starts with the siren
        // on.
        QVERIFY(Open(second) != strFormer);
    }
}

void AlarmsTest::PopupStaysWhileItsDeviceAnswers()
{
    AddOutputs();
    CellRig cell;
    Bar& bar = *cell->findChild<Bar*>();
    ToolBarAbility ability;
    ability.strDeviceGuid = "T";
    ability.bAlarmOutput = true;
    bar.SetToolBarAbility(ability);
    bar.show();
    Button(bar, "AlarmOutputControl")->click();
    Popup& popup = *bar.findChild<Popup*>();
    Site().Delay("AlarmOutputControl", "T", 300); // long enough for the wait dialog
    ClickSwitch(popup, 0);
    QVERIFY(popup.isVisible());
    // Without bAudibleWarning there is no siren row, so two digits remain.
    QCOMPARE(Switches(*popup.findChild<Model*>()), "10");
    QEvent leave(QEvent::Leave);
    QCursor::setPos(popup.geometry().center()); // something covers it
    // The event alone doesn't close the popup; the position of the cursor decides. It is still
    // inside here, and 50 pixels beyond the corner below, where the same event closes it.
    QCoreApplication::sendEvent(&popup, &leave);
    QVERIFY(popup.isVisible());
    QCursor::setPos(popup.geometry().bottomRight() + QPoint(50, 50));
    QCoreApplication::sendEvent(&popup, &leave);
    QVERIFY(!popup.isVisible());
}

void AlarmsTest::SwitchesTheOutputThatWasClicked()
{
    AddOutputs();
    Fittings().Switch("O2", true);
    Popup popup(nullptr);
    const Model& model = *popup.findChild<Model*>();
    popup.SetDeviceGUID("T");
    popup.LoadRows(false, false);
    popup.show();
    // The states are read from the device after the popup is shown, so the digits need a moment.
    QTRY_COMPARE(Switches(model), "01");
    // Row 1 goes before row 0 to show that the row that was clicked is switched and not simply the
    // first one.
    ClickSwitch(popup, 1);
    ClickSwitch(popup, 0);
    QCOMPARE(Sent("AlarmOutputControl"), QStringList({"O2 off", "O1 on"}));
    QCOMPARE(Switches(model), "10");

    Site().Refuse("AlarmOutputControl", "T", 3, 12);
    ClickSwitch(popup, 1);
    QTRY_COMPARE(Notices().Notices().size(), 1u);
    QCOMPARE(Titles(), QStringList{"Relay|OperationFailed: Error 3-12"});
    TakeNotices();
    // Each of the two rights is withdrawn alone and given back, and each must be enough to stop
    // the click with one notice.
    for (const auto& [iKind, iRight] :
         {std::pair<int, int>(Rights::CameraResource, Rights::AlarmOutput), {Rights::DeviceResource, 0}}) {
        Site().Forbid(iKind, iRight, "T");
        ClickSwitch(popup, 1);
        QCOMPARE(TakeNotices().size(), 1);
        Site().Forbid(iKind, iRight, "T", false);
    }
    // Row 1 was off and stayed off through the refusal and both missing rights. Any of them taken
    // as a success would give "11".
    QCOMPARE(Switches(model), "10");
}

void AlarmsTest::SurvivesChangesDuringTheWait()
{
    AddOutputs();
    Site().Delay("AlarmOutputControl", "T", 50);
    // Created on the heap because the second part deletes it in the middle of a click.
    auto* pPopup = new Popup(nullptr);
    const auto SwitchWhile = [&](const std::function<void()>& meanwhile) {
        pPopup->SetDeviceGUID("T");
        pPopup->LoadRows(true, false);
        // The timer fires as soon as events are handled, and that happens while OnClickAction()
        // waits for the delayed device. So the change falls between the request and its answer.
        QTimer::singleShot(0, meanwhile);
        pPopup->OnClickAction(pPopup->findChild<QTreeView*>()->model()->index(0, Model::OperationColumn),
                              KestroGUIToolkit::RoleIcon1);
    };
    SwitchWhile([&] {
        pPopup->SetDeviceGUID("device");
        pPopup->LoadRows(true, false);
    });
    // Only the siren row of the new device is there, still off: the answer of "T" must not be
    // written into row 0 of another device.
    QCOMPARE(Switches(*pPopup->findChild<Model*>()), "0");

    Site().Delay("GetAlarmOutputs", "T", 20);
    Site().Refuse("AlarmOutputControl", "T", 3, 12);
    // The wait ends after the popup is gone, so nothing behind it may touch the popup's members.
    // The refusal has nobody left to tell and gives no notice.
    SwitchWhile([&] { delete pPopup; });
    QCOMPARE(TakeNotices(), QStringList{});
}

void AlarmsTest::ModelFollowsDevicesAndOutputs()
{
    const auto pDevices = std::make_shared<hubcore::CDeviceManagerDelegate>();
    auto pModel = std::make_unique<Model>(nullptr, pDevices);
    pDevices->RegisterObserver(pModel.get());
    AddOutputs();
    pModel->AddRow({DeviceInfo::Light, "Light", {}, {}, "T"});
    // O2 is already known from AddOutputs(), so the second report must not add a row. O1, O2 and
    // the light make 3.
    pModel->UpdateDevice({"T", Model::ALARM_OUTPUT_ADDED, "Relay", "O2"});
    QCOMPARE(pModel->rowCount(), 3);
    Fittings().Remove("O2");
    // The light has no output, so joining the two remaining rows gives "O1" whichever comes first.
    QCOMPARE(pModel->InfoAt(0).strOutputGuid + pModel->InfoAt(1).strOutputGuid, "O1");
    // Takes away O1 and the light, both of "T". The output added afterwards gets the only row.
    pModel->UpdateDeviceManager({Model::DEVICE_REMOVED, "T"});
    Fittings().Add({"O3", "Late", host::Fitting::Output, "T"});
    QCOMPARE(pModel->rowCount(), 1);

    // The model is still registered with the delegate, which outlives it, so its destructor has to
    // take it off the list before the next device is announced.
    pModel.reset();
    Site().AddDevice({}); // reaches nobody
}

TEST_MAIN(AlarmsTest)
#include "AlarmsTest.moc"

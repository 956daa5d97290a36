// A cell with a camera: starting, watching, losing and closing it, and what the menu and the mouse do.

#include "CellRig.h"

#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/PTZ/PTZCloud.h"
#include "playwindow/ui/PlayWindowsPtzMgr.h"
#include "site/PtzUnit.h"

#include <QtWidgets/QLineEdit>
#include <QtWidgets/QMenu>
#include <QtWidgets/QPushButton>

using namespace liveview;
using Cell = CStreamPlayWindowWithTask;

namespace {

// For what a stand-alone window does as a cell does.
void AddBothKinds()
{
    // RigOfRow fetches this value by its name, so the text here and the variable in QFETCH there
    // have to stay the same.
    QTest::addColumn<bool>("bStandAlone");
    QTest::newRow("cell") << false;
    QTest::newRow("stand-alone") << true;
}

// Works only inside a test function whose _data slot has called AddBothKinds, because QFETCH reads
// the row that is running. Each such test therefore runs twice with the same checks, first on a
// cell and then on a stand-alone window. The default width of 642 also enters the sums in
// RecordsAndPlaysSound.
WindowRig<CLivePlayWindow> RigOfRow(const QSize& size = {642, 482})
{
    using Rig = WindowRig<CLivePlayWindow>;
    QFETCH(bool, bStandAlone);
    // One branch is turned into Rig::Maker by hand so that the conditional has a common type; the
    // address in the other branch then converts to it.
    return Rig(CARD_ENTRIES, size,
               bStandAlone ? Rig::Maker(&NewWindow<CStreamPlayWindow>) : &NewWindow<Cell>);
}

} // namespace

// Slots with a _data partner run once per kind of window through RigOfRow; the others build a
// CellRig and run once. Most steps act on the window as a user or a stream would and then look at
// its child widgets by object name, so renaming such a child breaks tests here without a compile
// error. Waiting checks (QTRY) stand where an effect comes through the event loop, plain ones
// where it has to be there when the call returns.
class LiveCellTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void PlaysACamera_data() { AddBothKinds(); }
    void PlaysACamera();
    void NeedsTheRight();
    void SwitchesWithoutATrace_data() { AddBothKinds(); }
    void SwitchesWithoutATrace();
    void SaysWhenTheStreamIsLost_data() { AddBothKinds(); }
    void SaysWhenTheStreamIsLost();
    void ClosesWhenTheChannelHasGone_data() { AddBothKinds(); }
    void ClosesWhenTheChannelHasGone();
    void AsksForTheStreamKey_data() { AddBothKinds(); }
    void AsksForTheStreamKey();
    void OffersTheFormBesideASmallCell();
    void RecordsAndPlaysSound_data() { AddBothKinds(); }
    void RecordsAndPlaysSound();
    void TakesASnapshot_data() { AddBothKinds(); }
    void TakesASnapshot();
    void TogglesWhatTheMouseDoes();
    void ChangesTheStreamType();
    void SaysWhatTheCameraDoesNotOffer();
    void ShowsCamerasInTurn();
    void KeepsItsEntriesWhateverTheToolbarShows();
    void ForgetsARemovedCamera_data() { AddBothKinds(); }
    void ForgetsARemovedCamera();
    void ClosesByItsButton();
    void SteersTheSelectedCamera();
    void PointsAPersonOut();
    void OutlivesItsPanel();
    void MayGoDuringAStepOfTheWheel();
};

namespace {

// The press and release go to the middle of the button as mouse events, unlike click(), which
// ClosesByItsButton calls.
void PressButton(QAbstractButton* pButton)
{
    QTest::mouseClick(pButton, Qt::LeftButton);
}

// Keeps the journal's order and gives one string per call. Comparing the result with a list of one
// string thus proves two things: what was passed, and that the operation was called exactly once.
QStringList Arguments(const std::string& strOperation)
{
    QStringList lines;
    for (const host::JournalLine& line : Site().Journal())
        if (line.strOperation == strOperation)
            lines << QString::fromStdString(line.strArguments);
    return lines;
}

// bPtz is what sets this camera apart for the steering tests: its view can be read back with
// GetView("DOME") to see whether a command has moved it. Call it after BuildSite has run and
// before playing "DOME".
void AddDome()
{
    host::Camera dome;
    dome.strGuid = "DOME";
    dome.strName = "Dome";
    dome.strAreaId = "area";
    dome.strDeviceGuid = "device";
    dome.iChannel = 3;
    dome.bPtz = true;
    Site().AddCamera(dome);
}

// Only the device gets the key; the camera is left without one. Playing "CAM-S" therefore has to
// ask for it, and the key entered can later be told apart from a key that was there from the
// start.
void Encrypt(const std::string& strKey)
{
    host::Device device;
    device.strGuid = "safe";
    device.data.strDeviceName = "Safe";
    device.data.iAccessMode = 0;
    device.strVideoKey = strKey;
    Site().AddDevice(device);
    host::Camera camera;
    camera.strGuid = "CAM-S";
    camera.strName = "Safe";
    camera.strAreaId = "area";
    camera.strDeviceGuid = "safe";
    Site().AddCamera(camera);
}

} // namespace

// Qt Test calls this before every test function and again before every data row, so both kinds of
// window start from a freshly built site.
void LiveCellTest::init()
{
    BuildSite();
}

void LiveCellTest::PlaysACamera()
{
    auto rig = RigOfRow();
    QSignalSpy spyResult(rig.Cell(), &CLivePlayWindow::signalPlayResult);
    QVERIFY(rig.Play("CAM-A"));
    QCOMPARE(Arguments("StartPreview"), QStringList("2,0"));
    QCOMPARE(rig.Text("m_pWndLabel"), "Gate");
    // first() needs an entry in the list, so the result must have been signalled by the time Play
    // returns.
    QCOMPARE(spyResult.first().first().toBool(), true);
    for (const auto enType : CARD_ENTRIES)
        QVERIFY(rig.Entry(enType)->isEnabled() && rig.Entry(enType)->isVisible());
    // Updates of the live view widget are off while a picture runs and on again once it has
    // stopped. The tests below use this as their mark for playing, since it can be read without
    // looking at pixels.
    QVERIFY(!rig.Child("m_pLiveViewWindow")->updatesEnabled());

    rig->StopLiveView();
    QTRY_VERIFY(rig.Child("m_pLiveViewWindow")->updatesEnabled());
    QVERIFY(rig.Text("m_pWndLabel").isEmpty() && !rig.Entry(Menu::ActionScreenshot)->isEnabled());
    // The cell is already empty here. A second stop has to be harmless, and the test passes by
    // getting through it.
    rig->StopLiveView();
}

void LiveCellTest::NeedsTheRight()
{
    CellRig rig;
    QVERIFY(rig.Play("CAM-A"));
    ForbidCamera(Rights::LiveView, "CAM-B");
    // A refusal must not reach the stream layer: the count below stays at 1, which is the call
    // made for CAM-A. The former camera does not play on behind the message either, so the cell no
    // longer counts as working.
    QVERIFY(!rig->StartLiveView("CAM-B", 2, false));
    QCOMPARE(Site().CountCalls("StartPreview"), 1);
    QVERIFY(!rig->IsLiveViewWorking());
    QCOMPARE(rig.Text("m_pLabel_Info"), "TheUserHasNoPermission");
    QVERIFY(rig.Child("m_pLiveViewEventTip")->isVisible());
    // Moving over the cell must not bring the toolbar up while there is only a message to see.
    QTest::mouseMove(rig.Cell(), {300, 200});
    QVERIFY(rig.Child("m_pToolBar")->isHidden());
}

// Starts the second camera without stopping the first, so the switch itself has to end the old
// stream and leave the picture, title and camera of the new one.
void LiveCellTest::SwitchesWithoutATrace()
{
    auto rig = RigOfRow();
    QVERIFY(rig.Play("CAM-A"));
    QVERIFY(rig.Play("CAM-B"));
    QCOMPARE(rig->GetPreviewCamera()->GetGuid(), "CAM-B");
    QCOMPARE(rig.Text("m_pWndLabel"), "Yard");
    QVERIFY(!rig.Child("m_pLiveViewWindow")->updatesEnabled());

    // A word of the former camera's stream that was still on its way.
    rig->OnUpdateLiveViewState(CLiveViewEvent(CPreviewObserver::STREAM_LOST, "CAM-A", {}, 50, 7));
    rig->OnUpdateLiveViewState(CLiveViewEvent(CPreviewObserver::RESTART_WANTED, "CAM-A", {}, 4, 0));
    // Both events name CAM-A while the cell plays CAM-B, so the cell has to compare the camera in
    // the event with its own. They were handed over by direct calls, hence an effect would show at
    // once and no waiting is needed.
    QVERIFY(rig.Child("m_pLiveViewEventTip")->isHidden());
    QCOMPARE(rig->GetPreviewCamera()->GetGuid(), "CAM-B");
}

void LiveCellTest::SaysWhenTheStreamIsLost()
{
    auto rig = RigOfRow();
    QVERIFY(rig.Play("CAM-A"));
    Site().SetDeviceOnline("device", false);
    QTRY_VERIFY(rig.Child("m_pLiveViewEventTip")->isVisible());
    // The label joins a reason and an error, and the two numbers are those of the event: 50 and 7
    // become "Error 50-7", as 4 and 1633 become "Error 4-1633" further down.
    QCOMPARE(rig.Text("m_pLabel_Info"), "ReconnectingError 50-7");
    // A lost stream leaves the cell between two states: it still holds its camera and counts as
    // working, but it is not previewing. Code that asks only one of the two questions would take
    // it for an empty or a healthy cell.
    QVERIFY(rig->IsLiveViewWorking() && !rig->IsPreviewing());
    rig->OnShowMenu({100, 100}); // opens nothing, so it returns

    // The message has to follow the latest event even while the tip is already showing, with
    // another reason for other numbers and for another kind of event.
    Report("CAM-A", CPreviewObserver::STREAM_LOST, 4, 1633);
    QTRY_COMPARE(rig.Text("m_pLabel_Info"), "Kestro_Client.8e2cadb8763f48229e0844fb85515672.msgError 4-1633");
    Report("CAM-A", CPreviewObserver::CONNECT_FAILED, 50, 7);
    QTRY_COMPARE(rig.Text("m_pLabel_Info"), "ConnectingToTheDeviceError 50-7");

    // Nothing here plays the camera again. Once the device is back, the cell must recover by
    // itself and take its message away.
    Site().SetDeviceOnline("device", true);
    QTRY_VERIFY(rig.Child("m_pLiveViewEventTip")->isHidden());
    QTRY_VERIFY(rig->IsPreviewing());

    // Loses the stream once more, because the recovery has hidden the tip and the stop below needs
    // a visible one to clear.
    Report("CAM-A", CPreviewObserver::STREAM_LOST, 50, 7);
    QTRY_VERIFY(rig.Child("m_pLiveViewEventTip")->isVisible());
    rig->StopAllPlay();
    QVERIFY(rig.Child("m_pLiveViewEventTip")->isHidden()); // an empty cell has lost nothing
}

// A failed connection alone is no reason to close. The cell asks for the channel first, and only a
// refused question closes it.
void LiveCellTest::ClosesWhenTheChannelHasGone()
{
    auto rig = RigOfRow();
    QVERIFY(rig.Play("CAM-A"));
    QSignalSpy spy(rig.Cell(), &CLivePlayWindow::SignalPlayClosedByBtn);
    Report("CAM-A", CPreviewObserver::CONNECT_FAILED, 50, 7);
    // Waits until the question has been asked and answered; without this the empty spy on the next
    // line would prove nothing.
    QTRY_COMPARE(Site().CountCalls("GetChannelInfo"), 1);
    QVERIFY(spy.isEmpty());
    // From here on the same event has another outcome, because the channel query is refused.
    // SignalPlayClosedByBtn then comes exactly once although no button was pressed, so its
    // listeners must not rely on a click.
    Site().Refuse("GetChannelInfo", "device", 17, 4514);
    Report("CAM-A", CPreviewObserver::CONNECT_FAILED, 50, 7);
    QTRY_COMPARE(spy.size(), 1);
    QVERIFY(!rig->IsLiveViewWorking());
}

void LiveCellTest::AsksForTheStreamKey()
{
    Encrypt("abc");
    // This is the smallest width the tests use for the form inside the cell. One pixel less, 261,
    // is the case of OffersTheFormBesideASmallCell, where a button opens it instead, so the two
    // tests hold both sides of the limit.
    auto rig = RigOfRow({262, 141});
    // Starting succeeds although no picture can come yet: the missing key turns up later, as a
    // request from the stream, and is not a failed start.
    QVERIFY(rig->StartLiveView("CAM-S", 2, false));
    QWidget* pForm = rig.Child("m_pStreamKeyConfigWindow");
    QTRY_VERIFY(pForm->isVisible());
    auto* pEdit = rig.Child<QLineEdit>("m_pLineEditStreamKey");
    QVERIFY(pEdit->isVisible() && pEdit->echoMode() == QLineEdit::Password);

    QTest::keyClicks(pEdit, "wrong");
    PressButton(rig.Child<QPushButton>("m_pBtnOK"));
    // A wrong key leaves the form open with the text still in it, so that it can be corrected.
    QVERIFY(pForm->isVisible() && pEdit->text() == "wrong");

    // setText replaces the rejected text. Typing with keyClicks would add to it and give
    // "wrongabc".
    pEdit->setText("abc");
    PressButton(rig.Child<QPushButton>("m_pBtnOK"));
    QVERIFY(pForm->isHidden());
    // An accepted key is kept with the camera's channel data and not just in the form.
    QCOMPARE(Site().FindCamera("CAM-S")->GetChannelData().strStreamKey, "abc");
    QTRY_VERIFY(!rig.Child("m_pLiveViewWindow")->updatesEnabled()); // plays at last
}

void LiveCellTest::OffersTheFormBesideASmallCell()
{
    Encrypt("abc");
    CellRig rig(CARD_ENTRIES, {261, 141});
    QVERIFY(rig->StartLiveView("CAM-S", 2, false));
    auto* pButton = rig.Child<QPushButton>("m_pBtnStreamKey");
    QTRY_VERIFY(pButton->isVisible());
    PressButton(pButton);
    // The form now lives in a popup of its own, so the field is looked up there and not below the
    // cell.
    QWidget* pPopup = QApplication::activePopupWidget();
    QVERIFY(pPopup);
    auto* pEdit = pPopup->findChild<QLineEdit*>("m_pLineEditStreamKey");
    // hasFocus() is true only in an active window, which a test run may not have. focusWidget()
    // names the field that would get the keys in that case.
    QVERIFY(pEdit->hasFocus() || pPopup->focusWidget() == pEdit);
    // The "\r" at the end is the Return key: it has to confirm the form without a click on the OK
    // button.
    QTest::keyClicks(pEdit, "abc\r");
    // Confirming closes the popup and must not leave the form showing inside the small cell, where
    // it would not fit.
    QVERIFY(!pPopup->isVisible() && rig.Child("m_pStreamKeyConfigWindow")->isHidden());
    QTRY_VERIFY(!rig.Child("m_pLiveViewWindow")->updatesEnabled());
}

void LiveCellTest::RecordsAndPlaysSound()
{
    auto rig = RigOfRow();
    QVERIFY(rig.Play("CAM-A"));
    ChooseEntry(rig.Entry(Menu::ActionRecording));
    QTRY_COMPARE(rig.Entry(Menu::ActionRecording)->text(), "StopRecording");
    QWidget* pStateBar = rig.Child("Windows_m_pStateBar");
    QTRY_VERIFY(pStateBar->isVisible());
    // Each running state takes 24 pixels of the bar: recording alone gives 24, recording with
    // sound 48.
    QCOMPARE(pStateBar->width(), 24);

    ChooseEntry(rig.Entry(Menu::ActionSound));
    QTRY_COMPARE(pStateBar->width(), 48);
    QCOMPARE(rig.Entry(Menu::ActionSound)->text(), "CloseVoice");
    // The title gets what the bar and another 24 pixels leave: 642 - 48 - 24 = 570. If it did not
    // shrink with each new state, it would overlap the bar.
    QCOMPARE(rig.Child("m_pTitleWidget")->width(), 642 - 48 - 24);
    // The states end in the order opposite to their coming, by the same entries that began them.
    // The bar may hide only when both are gone.
    ChooseEntry(rig.Entry(Menu::ActionSound));
    ChooseEntry(rig.Entry(Menu::ActionRecording));
    QTRY_VERIFY(pStateBar->isHidden());
}

void LiveCellTest::TakesASnapshot()
{
    auto rig = RigOfRow();
    QVERIFY(rig.Play("CAM-A"));
    ChooseEntry(rig.Entry(Menu::ActionScreenshot));
    // The notice is the sign that the picture has been saved. By then the file has to be complete,
    // since the next line loads it from the path in the notice.
    QTRY_VERIFY(!Notices().Notices().empty());
    QVERIFY(!QImage(Notices().Notices().back().strPath).isNull());
}

void LiveCellTest::TogglesWhatTheMouseDoes()
{
    CellRig rig;
    QVERIFY(rig.Play("CAM-A"));
    const auto Mode = [&] { return rig->m_pOnScreenPtzController->GetOperationMode(); };
    ChooseEntry(rig.Entry(Menu::ActionPTZControl));
    QCOMPARE(Mode(), int(COnScreenPtzController::PtzDirections));
    // There is one operation mode at a time. Opening the zoom therefore closes PTZ control, and
    // its menu entry has to go back to the text that offers to open it.
    ChooseEntry(rig.Entry(Menu::ActionDigitalZoom));
    QCOMPARE(Mode(), int(COnScreenPtzController::DigitalZoom));
    QCOMPARE(rig.Entry(Menu::ActionPTZControl)->text(), "OpenPTZControl");

    QSignalSpy spy(rig->m_pOnScreenPtzController, &COnScreenPtzController::SignalEZoomCtrl);
    QTest::mousePress(rig.Cell(), Qt::LeftButton, {}, {161, 121});
    // The event is built by hand so that it carries the left button as held down; that makes it a
    // drag and not mere hovering.
    QMouseEvent move(QEvent::MouseMove, QPointF(481, 361), Qt::NoButton, Qt::LeftButton, {});
    QCoreApplication::sendEvent(rig.Cell(), &move);
    QTest::mouseRelease(rig.Cell(), Qt::LeftButton, {}, {481, 361});
    // The values are fractions of the picture, left and top before right and bottom. They fit a
    // picture of 640 x 480 that begins at (1, 1): (161 - 1) / 640 = 0.25 and (361 - 1) / 480 =
    // 0.75.
    QCOMPARE(spy.last(), QVariantList({0.25f, 0.25f, 0.75f, 0.75f}));

    ChooseEntry(rig.Entry(Menu::ActionDigitalZoom));
    QCOMPARE(Mode(), int(COnScreenPtzController::NoOperation));
    // Leaving the zoom has to reset the view as well. These are the same four values that a drag
    // up and to the left sends.
    QCOMPARE(spy.last(), QVariantList({1.f, 1.f, 0.f, 0.f}));
}

void LiveCellTest::ChangesTheStreamType()
{
    CellRig rig(MenuEntries(CARD_ENTRIES) << Menu::ActionStream);
    QVERIFY(rig.Play("CAM-A"));
    const auto pCamera = Site().FindCamera("CAM-A");
    const QList<QAction*> streams = rig.Entry(Menu::ActionStream)->menu()->actions();
    // Positions in this menu are not stream numbers: the entry at index 6 stores type 7. Go
    // through the menu's own conversion functions and do not compute one from the other.
    ChooseEntry(streams[6]);
    QCOMPARE(pCamera->GetStreamSettings().iStreamType, 7);
    QCOMPARE(Titles().last(), "|SavingCompleted;GetTheStreamAgainToTakeEffect");
    // The last entry is a switch. The first choice turns automatic changing on, the second turns
    // it off and leaves type 0, not the 7 stored before.
    ChooseEntry(streams.last());
    QVERIFY(pCamera->GetStreamSettings().bAutoChange);
    ChooseEntry(streams.last());
    QVERIFY(!pCamera->GetStreamSettings().bAutoChange && pCamera->GetStreamSettings().iStreamType == 0);

    // Clears the messages of the successful changes; otherwise the check for an empty list at the
    // end could not hold.
    Notices().ClearNotices();
    Site().Refuse("SetStreamType", "CAM-A", 50, 7);
    ChooseEntry(streams[1]);
    QVERIFY(Titles().isEmpty()); // nothing was saved
}

void LiveCellTest::SaysWhatTheCameraDoesNotOffer()
{
    CellRig rig(MenuEntries(CARD_ENTRIES) << Menu::ActionShieldedArea << Menu::ActionFireSourceInformation);
    QVERIFY(rig.Play("CAM-A"));
    // The camera refuses this, so the entry has to keep the text that offers to display the area,
    // and the message names the camera, the entry and the error.
    ChooseEntry(rig.Entry(Menu::ActionShieldedArea));
    QCOMPARE(rig.Entry(Menu::ActionShieldedArea)->text(), "DisplayShieldedArea");
    QCOMPARE(Titles().last(), "Gate|DisplayShieldedArea: Error 50-23");
    QAction* pRegion = rig.Entry(Menu::ActionFireSourceInformation)->menu()->actions().first();
    ChooseEntry(pRegion);
    // Qt flips a checkable entry as soon as it is chosen, before the request is made. After a
    // refusal the check mark has to be set back, or it would show a state the camera does not
    // have.
    QVERIFY(pRegion->isChecked()); // as before
    QCOMPARE(Titles().last(), "Gate|FireSourceInformation: Error 50-23");
}

void LiveCellTest::ShowsCamerasInTurn()
{
    CellRig rig;
    QSignalSpy spy(rig.Cell(), &CLivePlayWindow::SignalUpdateSingalCycleState);
    // Two cameras but only one value in the second list: the lists must be equally long, and a
    // start that breaks this rule is turned down as a whole.
    QVERIFY(!rig->StartCycle({"CAM-A", "CAM-B"}, {0}, 1));
    QVERIFY(rig->StartCycle({"CAM-A", "CAM-B"}, {0, 0}, 1));
    QTRY_COMPARE(rig.Text("m_pWndLabel"), "Gate");
    QTRY_VERIFY(rig->IsPreviewing());
    Site().SetAnswer("HeldCall", "ConnectStream"); // the menu works the next one before it plays
    QTRY_COMPARE(rig.Text("m_pWndLabel"), "Yard");
    // Lets the held connection go on and stops at once, so the cycle may end while the second
    // camera is still connecting. The cell has to end up empty all the same.
    Site().SetAnswer("HeldCall", "");
    rig->StopCycle();
    QTRY_COMPARE(spy.size(), 2);
    QVERIFY(rig.Child("m_pLiveViewWindow")->updatesEnabled());
}

void LiveCellTest::KeepsItsEntriesWhateverTheToolbarShows()
{
    CellRig rig;
    QVERIFY(rig.Play("CAM-A"));
    kestro::ToolbarStruct toolbar;
    // Hides one toolbar button and shows two others. The menu entries of the card must not take
    // over these settings.
    toolbar.abShow[0] = toolbar.abShow[3] = true;
    toolbar.abShow[1] = false;
    agorant::CLocalDataManagerDelegate::SetToolbar(toolbar);
    for (const auto enType : CARD_ENTRIES)
        QVERIFY2(rig.Entry(enType)->isVisible(), qPrintable(rig.Entry(enType)->text()));
    // The toolbar setting is reached through a static call and belongs to no rig, so it is put
    // back for the tests that follow.
    agorant::CLocalDataManagerDelegate::SetToolbar({});
}

void LiveCellTest::ForgetsARemovedCamera()
{
    auto rig = RigOfRow();
    QVERIFY(rig.Play("CAM-A"));
    // The camera disappears from the site before the cell is told. Stopping then has to work
    // without looking the camera up again, and the removal notice reaches a cell that has already
    // stopped.
    Site().RemoveCamera("CAM-A");
    rig->StopLiveView();
    rig->OnCameraRemoved("CAM-A");
    QTRY_VERIFY(rig.Child("m_pLiveViewWindow")->updatesEnabled());
    QVERIFY(!rig->IsLiveViewWorking());
    // The cell must not be stuck on the removed camera: it takes another one straight away.
    QVERIFY(rig.Play("CAM-B"));
}

void LiveCellTest::ClosesByItsButton()
{
    CellRig rig;
    QVERIFY(rig.Play("CAM-A"));
    QStringList order;
    connect(rig.Cell(), &CLivePlayWindow::SignalPlayWindowSelected, this, [&] { order << "selected"; });
    // Notes the state at the moment of the signal, not afterwards. "closed" therefore proves that
    // the stream has ended before listeners hear of it, so they may reuse the cell from their
    // slot.
    connect(rig.Cell(), &CLivePlayWindow::SignalPlayClosedByBtn, this,
            [&] { order << (rig->IsLiveViewWorking() ? "plays" : "closed"); });
    rig->m_pCloseBtn->click();
    QCOMPARE(order, QStringList({"selected", "closed"}));

    // A message is closed like a picture.
    ForbidCamera(Rights::LiveView, "CAM-B");
    QVERIFY(!rig->StartLiveView("CAM-B", 2, false));
    rig->m_pCloseBtn->click();
    QVERIFY(rig.Child("m_pLiveViewEventTip")->isHidden());
}

void LiveCellTest::SteersTheSelectedCamera()
{
    AddDome();
    CellRig rig;
    // Locals are destroyed in reverse order: the manager goes first, then the panel and the
    // display, and the cell outlives them.
    QWidget display;
    CPTZControlWnd panel(&display, false, false, true);
    CPlayWindowsPtzMgr manager(&display);
    manager.SetPTZControlWnd(&panel);
    manager.SetPlayWindows({rig.Cell()});
    QVERIFY(rig.Play("DOME"));
    ChooseEntry(rig.Entry(Menu::ActionPTZControl));

    QTest::mousePress(rig.Cell(), Qt::LeftButton, {}, {600, 240});
    // Waits with the button still down, since a movement lasts as long as the press. The point
    // (600, 240) lies in the right third at middle height, so the pan grows.
    QTRY_VERIFY(Site().GetView("DOME").dPan > 1);
    QTest::mouseRelease(rig.Cell(), Qt::LeftButton, {}, {600, 240});
    // Nobody gave this panel a camera. It got one through the manager when the cell was pressed.
    QCOMPARE(panel.GetPTZControl()->GetCamera()->GetGuid(), "DOME");
    QTRY_VERIFY(!Site().FindPtz("DOME")->IsMovedByHand());

    ForbidCamera(Rights::PtzControl, "DOME");
    // Drops the calls of the movement above, so that an empty journal after the click means that
    // not one call was made without the right.
    Site().ClearJournal();
    QTest::mouseClick(rig.Cell(), Qt::LeftButton, {}, {600, 240});
    QVERIFY(Site().Journal().empty());

    rig->SetSelected(true);
    const QWidget* const pPad = panel.findChild<CPTZCloud*>();
    QVERIFY(!pPad->isEnabled());
    ForbidCamera(Rights::PtzControl, "DOME", false);
    // The right comes back without a new selection, so the panel has to follow such changes while
    // it is shown.
    QTRY_VERIFY(pPad->isEnabled());
}

void LiveCellTest::PointsAPersonOut()
{
    AddDome();
    CellRig rig;
    CPTZControlWnd panel(nullptr, false, false, true);
    rig->SetPTZControlWnd(&panel);
    QVERIFY(rig.Play("DOME"));
    // There is no manager in this test to pass the camera on, so the panel gets it here.
    panel.SetCamera(rig->GetPreviewCamera(), {});
    rig->m_pOnScreenPtzController->onOpenManualPersonTrack(true);
    QTest::mouseClick(rig.Cell(), Qt::LeftButton, {}, {481, 121}); // right of the middle, in the upper half
    // A click right of the middle and above it has to turn the camera both ways: pan and tilt grow
    // together.
    QTRY_VERIFY(Site().GetView("DOME").dPan > 1 && Site().GetView("DOME").dTilt > 1);
}

void LiveCellTest::OutlivesItsPanel()
{
    CellRig rig;
    auto pPanel = std::make_unique<CPTZControlWnd>(nullptr, false, false, true);
    rig->SetPTZControlWnd(pPanel.get());
    // After this the cell still holds the panel, which is what makes its destruction below worth
    // testing.
    rig->SetPTZControlWnd(nullptr); // changes nothing
    QVERIFY(rig.Play("CAM-A"));
    ChooseEntry(rig.Entry(Menu::ActionPTZControl));
    pPanel.reset();
    // PTZ control is still on, and a click near the corner stands for a direction. It would go to
    // the destroyed panel if the cell had kept a plain pointer without noticing the end.
    QTest::mouseClick(rig.Cell(), Qt::LeftButton, {}, {10, 10});
    rig->StopLiveView();
}

void LiveCellTest::MayGoDuringAStepOfTheWheel()
{
    CellRig rig;
    CPTZControlWnd panel(nullptr, false, false, true);
    rig->SetPTZControlWnd(&panel);
    QVERIFY(rig.Play("CAM-A"));
    // An angle of 120 is one notch of an ordinary mouse wheel.
    QWheelEvent wheel(QPointF(300, 200), QPointF(300, 200), {}, {0, 120}, Qt::NoButton, {}, Qt::NoScrollPhase,
                      false);
    QCoreApplication::sendEvent(rig.Cell(), &wheel);
    QVERIFY(wheel.isAccepted()); // else Qt would go on to the parent of a window that may be gone
    rig.DeleteCell();
    // Keeps the event loop running after the cell is gone. A timer or queued call left over from
    // the wheel step would fire now and reach for the deleted window.
    QTest::qWait(200);
}

// The class with Q_OBJECT lives in this source file, so the moc output has to be included below
// it; without that the meta-object would be missing when linking.
TEST_MAIN(LiveCellTest)
#include "LiveCellTest.moc"

// A cell at its ends: the camera, the right, the plug-in or the cell itself goes while something runs.

#include "CellRig.h"
#include "playwindow/controller/LiveView/PreviewCycleWrapper.h"

#include <QtCore/QDir>
#include <QtWidgets/QLineEdit>
#include <QtWidgets/QMenu>
#include <QtWidgets/QPushButton>

using namespace liveview;
using Cell = CStreamPlayWindowWithTask;

namespace {

// Adds the camera CAM-S, whose device holds a key for its video, so that a cell playing it has to
// ask for that key. With bCloud the device gets access mode 1 in place of 0.
void AddSafe(const std::string& strKey, bool bCloud = false)
{
    host::Device device;
    device.strGuid = "safe";
    device.data.iAccessMode = bCloud ? 1 : 0;
    device.strVideoKey = strKey;
    Site().AddDevice(device);
    host::Camera camera;
    camera.strGuid = "CAM-S";
    camera.strAreaId = "area";
    camera.strDeviceGuid = "safe";
    Site().AddCamera(camera);
}

// Starts a recording and returns once a file of more than 20000 bytes is there, so that ending it
// leaves something to log. The folder is listed anew at each try. It looks at the first mp4 it
// finds, so an earlier recording in the folder would satisfy it too soon.
bool RecordSomething(CLiveViewController& controller)
{
    if (!controller.StartRecord())
        return false;
    // A file without pictures is dropped, and a busy machine is slow to paint the first.
    const QString strFolder =
        QString::fromStdString(agorant::CLocalDataManagerDelegate::GetSettings().strCaptureFolder);
    return testsupport::Eventually([&] {
        const QFileInfoList files = QDir(strFolder).entryInfoList({"*.mp4"});
        return !files.isEmpty() && files.first().size() > 20000;
    });
}

// Keeps the lines that begin with 205 or 206, in their order. A recording that has been brought to
// its end leaves one of each.
QStringList RecordLogs()
{
    return Logs().filter(QRegExp("^20[56]"));
}

} // namespace

// Sets up a cell or a bare controller, takes away something it depends on, and checks what it
// still does, shows, logs or asks of the site. The tests share no state of their own: init()
// builds the site again before each of them. Removing a camera mostly takes two calls, one on the
// site and one that tells the cell, and their order is part of what is tested.
class CellEndsTest : public QObject
{
    Q_OBJECT

private slots:
    void init() { BuildSite(); }

    void FinishesTheRecordingOfARemovedCamera()
    {
        CellRig rig;
        QVERIFY(rig.Play("CAM-A") && RecordSomething(*rig->m_pLiveViewController));
        rig->StopLiveView();
        rig->OnCameraRemoved("CAM-A");
        Site().RemoveCamera("CAM-A");
        // The log must still name CAM-A although the site no longer knows it, so the name cannot
        // be looked up at that point. The entries may come after the stop has returned, hence the
        // waiting.
        QTRY_COMPARE(RecordLogs(), QStringList({"205 CAM-A", "206 CAM-A"}));
    }

    void AsksNoPluginAtTheEnd()
    {
        // Declared before the controller and so destroyed after it. Questions asked during the
        // controller's destruction can still be counted.
        struct CountingPlugin : SitePlugin
        {
            kestro::IElement* FindElement(const std::string& strId) override
            {
                ++iAsked;
                return SitePlugin::FindElement(strId);
            }
            int iAsked = 0;
        } plugin;
        Rig rig;
        QWidget video;
        auto pController = std::make_unique<CLiveViewController>(&rig.Window(), &video, nullptr, &plugin);
        QSignalSpy spy(pController.get(), &CLiveViewController::signalPlaySucceed);
        QVERIFY(pController->StartLiveView("CAM-A", 0, false) && spy.wait(testsupport::PatienceMs) &&
                RecordSomething(*pController));
        // Playing and recording may ask as much as they like; counting starts here. The controller
        // is then destroyed while it records, and has to finish and log the recording from what it
        // already holds.
        plugin.iAsked = 0;
        pController.reset();
        QCOMPARE(plugin.iAsked, 0);
        QCOMPARE(RecordLogs().size(), 2);
    }

    void DropsALateErrorOfTheFormerCamera()
    {
        CellRig rig;
        QVERIFY(rig.Play("CAM-B"));
        QSignalSpy spy(rig.Cell(), &Cell::signalPlayResult);
        // The loss names CAM-A while the cell already plays CAM-B. Were the guid not compared, the
        // new stream would be reported as lost.
        rig->m_pLiveViewController->OnUpdateLiveViewState(
            {CPreviewObserver::STREAM_LOST, "CAM-A", {}, 50, 7});
        QVERIFY(spy.isEmpty() && Titles().isEmpty());
    }

    void ClosesTheKeyPopupWithItsCamera()
    {
        AddSafe("abc");
        // In a cell this small the key is asked for through a button that opens a popup, not in
        // the cell itself.
        CellRig rig(CARD_ENTRIES, {200, 120});
        QVERIFY(rig->StartLiveView("CAM-S", 2, false));
        auto* pButton = rig.Child<QPushButton>("m_pBtnStreamKey");
        QTRY_VERIFY(pButton->isVisible());
        pButton->click();
        QWidget* pPopup = QApplication::activePopupWidget();
        QVERIFY(pPopup && rig->StartLiveView("CAM-A", 2, false));
        QVERIFY(!pPopup->isVisible() && rig->IsStreamKeyWindowHidden());

        Site().RemoveCamera("CAM-S");
        // The closed popup object still exists and can receive keys. Neither they nor a late
        // confirmation may start the former camera again: the two previews are those of CAM-S and
        // CAM-A.
        QTest::keyClicks(pPopup->findChild<QLineEdit*>(), "abc\r");
        rig->OnStreamKeyCorrect();
        QCOMPARE(Site().CountCalls("StartPreview"), 2);
    }

    void KeepsAskingForTheKeyWhileOutOfSight()
    {
        AddSafe("钥匙"); // the device knows it in the local code page
        CellRig rig;
        QVERIFY(rig->StartLiveView("CAM-S", 2, false));
        QTRY_VERIFY(!rig->IsStreamKeyWindowHidden());
        // Hiding and showing the card must not lose the question; the key typed afterwards still
        // has to be accepted.
        rig.Card().hide();
        rig.Card().show();
        rig.Child<QLineEdit>("m_pLineEditStreamKey")->setText("钥匙");
        rig.Child<QPushButton>("m_pBtnOK")->click();
        QVERIFY(rig->IsStreamKeyWindowHidden());
    }

    void TakesOnlyTheRightKeyOfACloudCamera()
    {
        AddSafe("abc", true);
        CellRig rig;
        QVERIFY(rig->StartLiveView("CAM-S", 2, false));
        QTRY_VERIFY(!rig->IsStreamKeyWindowHidden());
        // The wrong key comes first: the field has to stay open after "abd" and close after "abc".
        for (const QString strKey : {"abd", "abc"}) {
            rig.Child<QLineEdit>("m_pLineEditStreamKey")->setText(strKey);
            rig.Child<QPushButton>("m_pBtnOK")->click();
            QCOMPARE(rig->IsStreamKeyWindowHidden(), strKey == "abc");
        }
        // The spy is created after the click and still catches the result, because that arrives
        // later through the event loop.
        QVERIFY(QSignalSpy(rig.Cell(), &Cell::signalPlayResult).wait(testsupport::PatienceMs));
    }

    void KeepsNothingOfTheFormerCameraInACycle()
    {
        host::Camera masked;
        QVERIFY(Site().GetCamera("CAM-A", masked));
        masked.privacyMask = {0, 0, 0.5, 0.5};
        // Two cameras with the same mask, so that the entry can be chosen in either turn.
        for (const char* szGuid : {"CAM-M", "CAM-N"}) {
            masked.strGuid = szGuid;
            Site().AddCamera(masked);
        }
        CellRig rig(MenuEntries(CARD_ENTRIES) << Menu::ActionShieldedArea);
        rig->ShowCenterPlayButton();
        QVERIFY(rig->StartCycle({"CAM-M", "CAM-N"}, {0, 0}, 60) && rig.Child("m_pCenterPlayBtn")->isHidden());
        QAction* pMask = rig.Entry(Menu::ActionShieldedArea);
        // Choosing the entry switches it. If the second camera took over the state of the first,
        // the second choice would switch it back and the text would differ. The period of 60 is
        // too long to wait for, so NextCycle() makes the turn.
        for (int iTurn = 0; iTurn < 2; ++iTurn) {
            QVERIFY(QSignalSpy(rig.Cell(), &Cell::signalPlayResult).wait(testsupport::PatienceMs));
            QTRY_VERIFY(CanChoose(*pMask));
            ChooseEntry(pMask);
            QCOMPARE(pMask->text(), "HiddenShieldingAreaJCWyKiypVT");
            QVERIFY(rig->m_pLiveViewController->GetCycleWrapper()->NextCycle());
        }
    }

    void TakesACameraOutOfTurnThatTheClientHasDropped()
    {
        CellRig rig;
        QVERIFY(rig->StartCycle({"CAM-A", "CAM-B"}, {0, 0}, 60));
        // Removed from the site before the cell is told, so the cell has the guid alone to find
        // the camera in its cycle.
        Site().RemoveCamera("CAM-B");
        rig->OnCameraRemoved("CAM-B");
        std::vector<kestro::ICamera*> vecCameras;
        rig->GetICameraQue(vecCameras);
        QCOMPARE(vecCameras.size(), 1u);
    }

    void GivesAForbiddenCameraNoTurn()
    {
        CellRig rig;
        ForbidCamera(Rights::LiveView, "CAM-A");
        // A cycle made up of forbidden cameras does not start at all; with CAM-B beside it, it
        // does. The single preview counted at the end is that of CAM-B.
        QVERIFY(!rig->StartCycle({"CAM-A"}, {0}, 60));
        QVERIFY(rig->StartCycle({"CAM-A", "CAM-B"}, {0, 0}, 60));
        QVERIFY(rig->m_pLiveViewController->GetCycleWrapper()->NextCycle());
        QCOMPARE(rig->GetPreviewCamera()->GetGuid(), "CAM-B");
        QCOMPARE(Site().CountCalls("StartPreview"), 1);
    }

    void ReplacesACycleThatShowsNothingJustNow()
    {
        CellRig rig;
        for (const bool bByCycle : {true, false}) {
            QVERIFY(rig->StartCycle({"CAM-A", "CAM-B"}, {0, 0}, 60));
            // The camera on show goes, and the next turn is far off. The cell plays nothing but is
            // still cycling, and both a new cycle and a single camera must be able to take its
            // place.
            rig->OnCameraRemoved("CAM-A");
            QVERIFY(!rig->IsLiveViewWorking());
            QVERIFY(bByCycle ? rig->StartCycle({"CAM-B"}, {0}, 60) : rig->StartLiveView("CAM-B", 2, false));
            QCOMPARE(rig->m_pLiveViewController->GetCycleWrapper()->IsCycle(), bByCycle);
        }
    }

    void ChecksTheStreamOfTheCameraInTurn()
    {
        CellRig rig(MenuEntries(CARD_ENTRIES) << Menu::ActionStream);
        QVERIFY(rig.Play("CAM-A") && rig->StartCycle({"CAM-B"}, {0}, 60));
        // The camera played before the cycle is gone, so a menu that still looked at it would find
        // nothing. The checked entry has to come from CAM-B, which was just set to change its
        // stream by itself.
        Site().RemoveCamera("CAM-A");
        Site().FindCamera("CAM-B")->SetAutoStreamChange(true);
        rig.Cell()->findChild<Menu*>()->UpdateStreamTypeChecked();
        QVERIFY(rig.Entry(Menu::ActionStream)->menu()->actions().last()->isChecked());
        QCOMPARE(rig->GetFirstCycleCameraText(), "CAM-B");
    }

    void PointsNobodyOutWithoutTheRight()
    {
        CellRig rig;
        CPTZControlWnd panel(nullptr, false, false, true);
        rig->SetPTZControlWnd(&panel);
        QVERIFY(rig.Play("CAM-A"));
        // Withdrawn while the camera plays, so the right must be asked for at the moment of
        // pointing and not remembered from the start. Nothing at all may reach the site.
        ForbidCamera(Rights::PtzControl, "CAM-A");
        Site().ClearJournal();
        rig->onManualPersonTrackControl(0.7f, 0.7f, 0.8f, 0.8f);
        QVERIFY(Site().Journal().empty());
    }

    void CentresTheSignOfEveryMessage()
    {
        CellRig rig(CARD_ENTRIES, {300, 200});
        // Texts of different length, with a stop in between: the sign must stand at the same place
        // both times.
        for (const char* szText : {"Lost", "Lost again"}) {
            rig->ShowEventTip(szText);
            QCoreApplication::processEvents();
            QCOMPARE(rig.Child("m_pLabel_Pic")->pos(), QPoint(131, 56));
            rig->StopLiveView();
        }
    }

    void PlacesAToolbarThatIsSwitchedOnLater()
    {
        // Copies the settings, changes one field and puts them back, so the others keep their
        // values.
        const auto EnableToolBar = [](bool bEnabled) {
            agorant::VideoSettings settings = agorant::CLocalDataManagerDelegate::GetSettings();
            settings.bToolBarEnabled = bEnabled;
            agorant::CLocalDataManagerDelegate::SetSettings(settings);
        };
        // Switched off before the cell is built and on once it plays. The bar therefore has to get
        // its place and its height of 24 when the mouse enters, not when the cell is made.
        EnableToolBar(false);
        CellRig rig;
        QVERIFY(rig.Play("CAM-A"));
        EnableToolBar(true);
        rig->DisableCloseBtn();
        QEvent enter(QEvent::Enter);
        QCoreApplication::sendEvent(rig.Cell(), &enter);
        QVERIFY(rig.Child("m_pToolBar")->isVisible() && rig->m_pCloseBtn->isHidden());
        QCOMPARE(rig.Child("m_pToolBar")->height(), 24);
        // A page that goes away by a key brings no leave event, so the bar has to be put away by
        // the hiding itself.
        rig->hide(); // with its page, perhaps by a key
        rig->show();
        QVERIFY(rig.Child("m_pToolBar")->isHidden());
    }

    void TellsItsOwner()
    {
        CellRig rig;
        QVERIFY(rig.Play("CAM-A"));
        QStringList told;
        connect(rig.Cell(), &Cell::signalCycleTimePre, this, [&] { told << "earlier"; });
        connect(rig.Cell(), &Cell::SignalPlayTypeChanged, this,
                [&](bool bPlayback) { told << (bPlayback ? "playback" : "live"); });
        connect(rig.Cell(), &Cell::SignalPlayClosedByBtn, this, [&] { told << "closed"; });
        rig->OnLiveViewActionTriggered(Menu::ActionCycleTimePrevious, -1, 1);
        rig->m_pCloseBtn->click();
        // The order counts: the owner hears that the cell is back to live view before it hears
        // that it was closed.
        QCOMPARE(told, QStringList({"earlier", "live", "closed"}));
        QVERIFY(rig->IsSelected());
        rig->SetSelected(false);
        QVERIFY(!rig->IsSelected());
    }
};

TEST_MAIN(CellEndsTest)
#include "CellEndsTest.moc"

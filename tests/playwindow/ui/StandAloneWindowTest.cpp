// The stand-alone window where it differs from a cell: device tasks, badges, docking, goods and microphones.

#include "DoorRig.h"

#include "playwindow/controller/LiveView/GetDeviceRecordStateManager.h"
#include "playwindow/controller/LiveView/GoodsInfoOverlay.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/audio/AudioRecordTimer.h"
#include "playwindow/ui/LiveView/audio/AudioStreamPlayWnd.h"
#include "playwindow/ui/LiveView/badges/CameraStateBars.h"
#include "playwindow/ui/LiveView/badges/CameraStateParentBar.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayBackStateBarSupportTimeSlider.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"
#include "playwindow/ui/PlayWindowsPtzMgr.h"
#include "site/Elements.h"
#include "site/Voices.h"

#include <KestroGUIToolkit/TimeSlider.h>
#include <hubcore/GroupManager.h>
#include <orbiscope/orbiscope.h>

#include <QtCore/QThreadPool>
#include <QtGui/QPainter>

#include <optional>

using namespace liveview;
using namespace KestroPlayWindow;
using Window = CStreamPlayWindow;
using Poller = CGetDeviceRecordStateManager;
using Bar = CStreamPlayStateBarSupportTimeSlider;
using kestro::Alarm::AlarmType;

class StandAloneWindowTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void cleanup();
    void TellsOnlyItsOwnResults();
    void MovesOnlyTheDoorThatTheDialogShows();
    void ShowsBadgesAndLeavesNoPolling();
    void FollowsTheDisplaySwitch();
    void CountsDownOverTheCloud();
    void DocksItsBar();
    void PlaysAMicrophoneAfterACamera();
    void SaysWhyAMicrophoneIsSilent();
    void FinishesASoundRecording_data();
    void FinishesASoundRecording();
    void SaysAtOnceThatASoundRecordingIsGone();
    void LabelsGoods();
    void IgnoresDamagedGoods();
    void PlaysBackAndOffersItsEntriesAgain();
    void MayGoWhileItReadsTheClock();
    void KeepsTheDockedRoomAfterAPlayback();
    void ShowsBadgesThatCameWhileItWasHidden();
    void StopsACameraTurnedFromABadge();
    void PaintsItsPictureAwayAfterAMicrophone();
    void LeavesNothingRunning_data();
    void LeavesNothingRunning();
    void SharesThePanelWithCells();

private:
    std::unique_ptr<Window> Open(const std::string& strGuid);
    bool Poll(); // one whole pass

    SitePlugin m_plugin;
    std::optional<ClientFolder> m_folder;
    agorant::CLocalDataManagerDelegate m_localData;
    hubcore::CGroupManagerDeletage m_groups;
};

namespace {

void Change(bool agorant::VideoSettings::* pbSetting, bool bValue)
{
    agorant::VideoSettings settings = agorant::CLocalDataManagerDelegate::GetSettings();
    settings.*pbSetting = bValue;
    agorant::CLocalDataManagerDelegate::SetSettings(settings);
}

template <class Widget>
bool Shows(const Window& window, const char* szName = nullptr)
{
    const Widget* pWidget = window.findChild<Widget*>(szName);
    return pWidget && pWidget->isVisible();
}

QAction* Entry(const Window& window, Menu::LiveViewActionType enType)
{
    return window.findChild<Menu*>()->GetAction(enType);
}

void LinkDoor(const std::string& strCameraGuid)
{
    kestro::LinkedAccessPointData point;
    point.strLinkKey = "area";
    point.strPointKey = "D1";
    Site().FindCamera(strCameraGuid)->SetLinkedAccessPoint(point);
}

} // namespace

void StandAloneWindowTest::init()
{
    BuildSite();
    agorant::CLocalDataManagerDelegate::SetSettings({});
    m_folder.emplace();
    InitPlayWindow(&m_groups, &m_localData);
    Livora::InitLivora(nullptr, &m_localData);
    host::Elements::Instance().Add(host::AudioInput{"MIC", "Gate microphone", "CAM-B"});
}

void StandAloneWindowTest::cleanup()
{
    Livora::UninitLivora();
    UninitPlayWindow();
}

std::unique_ptr<Window> StandAloneWindowTest::Open(const std::string& strGuid)
{
    MenuEntries entries;
    for (int i = Menu::ActionNone + 1; i < Menu::ActionCount; ++i)
        entries.append(Menu::LiveViewActionType(i));
    std::unique_ptr<Window> pWindow(new Window(entries, {PlaybackMenuParam::PlaybackActionSwitchToLiveView},
                                               &m_plugin, nullptr, nullptr, true, 1, false));
    pWindow->resize(642, 482);
    pWindow->show();
    if (!Watch(*pWindow, strGuid))
        QTest::qFail("the camera does not play", __FILE__, __LINE__);
    return pWindow;
}

bool StandAloneWindowTest::Poll()
{
    bool bReported = false;
    const QObject context;
    connect(Poller::Instance(), &Poller::signalUpdateDeviceRecordState, &context, [&] { bReported = true; });
    QMetaObject::invokeMethod(Poller::Instance(), "onTimeUpdate");
    QThreadPool::globalInstance()->waitForDone();
    QCoreApplication::sendPostedEvents();
    return bReported;
}

void StandAloneWindowTest::TellsOnlyItsOwnResults()
{
    AddDoorDevice(605, 15, 6);
    AddDoor(0);
    LinkDoor("CAM-A");
    LinkDoor("CAM-B");
    auto pFirst = Open("CAM-A");
    const auto pSecond = Open("CAM-B");
    TakeNotices();
    ChooseEntry(Entry(*pFirst, Menu::ActionOpenDoor));
    QCOMPARE(TakeNotices(), QStringList());
    QTRY_VERIFY(!Notices().Notices().empty());
    QCoreApplication::processEvents();
    QCOMPARE(TakeNotices().size(), 1);

    // The result of a window that has gone is nobody's, also while another waits for its own.
    ChooseEntry(Entry(*pFirst, Menu::ActionOpenDoor));
    pFirst.reset();
    ChooseEntry(Entry(*pSecond, Menu::ActionCloseDoor));
    QTRY_VERIFY(!Notices().Notices().empty());
    QCoreApplication::processEvents();
    const QStringList notices = TakeNotices();
    QCOMPARE(notices.size(), 1);
    QVERIFY(notices.first().contains("CloseDoor"));
}

void StandAloneWindowTest::MovesOnlyTheDoorThatTheDialogShows()
{
    AddDoorDevice(605, 15, 6);
    AddDoor(0);
    AddDoor(1);
    LinkDoor("CAM-A");
    const auto pWindow = Open("CAM-A");
    QTimer::singleShot(0, pWindow.get(), [&] {
        auto* pDialog = pWindow->findChild<CLinkageAccessPoint*>();
        pDialog->findChild<QPushButton*>("m_pBtnCloseDoor")->click();
        (void)testsupport::Eventually([] { return !Notices().Notices().empty(); });
        pDialog->SetAccessPoint({"area", "D2"});
        pDialog->findChild<QPushButton*>("m_pBtnOpenDoor")->click();
        pDialog->reject();
    });
    Entry(*pWindow, Menu::ActionLinkToAccessControlPoint)->trigger();
    const QStringList notices = TakeNotices();
    QCOMPARE(notices.size(), 2);
    QVERIFY(notices.first().contains("Door 1CloseDoor"));
    QCOMPARE(notices.last(), "SaveTheChosenDoorFirst");
}

void StandAloneWindowTest::ShowsBadgesAndLeavesNoPolling()
{
    auto pWindow = Open("CAM-A");
    const std::string strChannel = pWindow->GetPreviewCamera()->GetAlarmChannelGuid();
    pWindow->OnUpdateAlarmState(strChannel, {}, AlarmType{3}, true, "Motion");
    pWindow->OnUpdateAlarmState(strChannel, {}, AlarmType{100001}, true, "Line");
    const auto* pAlarm = pWindow->findChild<CCameraAlarmStateBar*>();
    QCOMPARE(pAlarm->GetLook().strText, "Line");
    pWindow->OnUpdateAlarmState(strChannel, {}, AlarmType{100001}, false, "Line");
    QVERIFY(pAlarm->isVisible());
    QCOMPARE(pAlarm->GetLook().strText, "Motion");

    Site().SetAnswer("Recording device", "always");
    QVERIFY(Poll());
    QVERIFY(Shows<CCameraRecordStateBar>(*pWindow));
    pWindow->onShowAudioAlarmSign(true);
    for (int i = 0; i < 2; ++i) {
        Report("CAM-A", CPreviewObserver::STREAM_LOST, 50, 7);
        QTRY_VERIFY(!pAlarm->isVisible());
        Report("CAM-A", CPreviewObserver::STREAM_CONNECTED);
        QTRY_VERIFY(pAlarm->isVisible());
    }
    QVERIFY(Shows<CCameraRecordStateBar>(*pWindow) && Shows<CCameraAudioAlarmStateBar>(*pWindow));

    const QWidget* pHolder = pWindow->findChild<CCameraStateParentBar*>();
    QVERIFY(!pHolder->isWindow()); // or it would lie over other windows, and take the keyboard
    QCOMPARE(pHolder->geometry().right(), pWindow->width() - 12);
    pWindow->resize(120, 200);
    QCOMPARE(pAlarm->size(), QSize(24, 24));
    pWindow->resize(300, 90);
    QCOMPARE(pAlarm->size(), QSize(15, 15));

    pWindow->OnUpdateAlarmState(strChannel, {}, AlarmType{3}, false, "Motion");
    QVERIFY(!pAlarm->isVisible());
    pWindow.reset();
    QVERIFY(!Poller::Instance()->GetChannelRecordState(1, "device"));
    QVERIFY(!Poll());
}

void StandAloneWindowTest::FollowsTheDisplaySwitch()
{
    Site().SetAnswer("Recording device", "always");
    Change(&agorant::VideoSettings::bRecordStateShown, false);
    auto pWindow = Open("CAM-A");
    QMetaObject::invokeMethod(Poller::Instance(), "onTimeUpdate");
    pWindow = Open("CAM-B"); // started while it is off
    QCOMPARE(Site().CountCalls("ARVEX_DVR_GetDeviceConfig"), 0);
    Change(&agorant::VideoSettings::bRecordStateShown, true);
    Poller::Instance()->AddDeviceChannel(513, "device");
    QVERIFY(Poll());
    QVERIFY(Shows<CCameraRecordStateBar>(*pWindow));
    QVERIFY(!Poller::Instance()->GetChannelRecordState(513, "device"));
    Poller::Instance()->RemoveDeviceChannel(513, "device");

    pWindow->OnCameraRemoved("CAM-B");
    QVERIFY(!Shows<CCameraRecordStateBar>(*pWindow));
    QVERIFY(!Poller::Instance()->GetChannelRecordState(2, "device"));
}

void StandAloneWindowTest::CountsDownOverTheCloud()
{
    host::Device device;
    device.strGuid = "cloud";
    device.data.iDeviceCategory = 100;
    Site().AddDevice(device);
    host::Camera camera;
    camera.strGuid = "HUT";
    camera.strAreaId = "area";
    camera.strDeviceGuid = "cloud";
    Site().AddCamera(camera);
    const auto pWindow = Open("HUT");
    QVERIFY(Shows<CNubraCountDownStateBar>(*pWindow));
    QTRY_VERIFY(pWindow->findChild<CNubraCountDownStateBar*>()->GetLook().strText.startsWith("00:04:5"));
    QTest::ignoreMessage(QtWarningMsg, QRegularExpression("Argument missing")); // the text is only its key
    Report("HUT", CPreviewObserver::CLOUD_TIME_LIMIT);
    QTRY_VERIFY(Shows<QWidget>(*pWindow, "m_pCenterPlayBtn"));
    QVERIFY(!Shows<CNubraCountDownStateBar>(*pWindow));
}

void StandAloneWindowTest::DocksItsBar()
{
    const auto pWindow = Open("CAM-A");
    QEvent leave(QEvent::Leave);
    QCoreApplication::sendEvent(pWindow.get(), &leave);
    const QRect rcWhole = pWindow->GetVideoRect();
    pWindow->SetToolBarMode(0);
    QVERIFY(!Shows<Bar>(*pWindow)); // the settings do not allow it
    Change(&agorant::VideoSettings::bToolBarDocked, true);
    pWindow->SetToolBarMode(0);
    QVERIFY(Shows<Bar>(*pWindow));
    QVERIFY(pWindow->GetVideoRect().bottom() < pWindow->findChild<Bar*>()->y());
    pWindow->onShowFisheye();
    const QWidget* pViews = pWindow->findChild<orbiscope::Orbiscope*>();
    QVERIFY(pViews);
    QCOMPARE(pViews->height(), pWindow->findChild<Bar*>()->y());
    pWindow->SetToolBarMode(10);
    QVERIFY(!Shows<Bar>(*pWindow));
    QCOMPARE(pWindow->GetVideoRect(), rcWhole);
    QCOMPARE(pViews->geometry(), pWindow->rect());
}

void StandAloneWindowTest::PlaysAMicrophoneAfterACamera()
{
    auto pWindow = Open("CAM-A");
    AudioStreamPlayWnd* pAudio = pWindow->GetAudioStreamPlayWnd();
    QVERIFY(!pAudio->StartAudioPreview("CAM-B"));
    int iLevels = 0;
    connect(pAudio, &AudioStreamPlayWnd::signalInsertDBPoint, pAudio, [&] { ++iLevels; });
    QVERIFY(pAudio->StartAudioPreview("MIC"));
    QTRY_VERIFY(pAudio->isVisible());
    QVERIFY(!pWindow->IsLiveViewWorking());
    QCOMPARE(pWindow->findChild<Bar*>()->GetToolBarType(), Bar::SingleButton);

    ChooseEntry(Entry(*pWindow, Menu::ActionAudioRecord));
    const auto* pTime = pWindow->findChild<QLabel*>("labelTime");
    QCOMPARE(pTime->text(), "00:00");
    QTRY_VERIFY(iLevels > 10 && pTime->text() != "00:00");
    ChooseEntry(Entry(*pWindow, Menu::ActionAudioRecord));
    QTRY_VERIFY(!Shows<QLabel>(*pWindow, "labelTime"));
    QFile file(Notices().Notices().back().strPath);
    QVERIFY(file.open(QIODevice::ReadOnly));
    const QByteArray bytes = file.readAll();
    QVERIFY(bytes.size() > 1000 && bytes.startsWith("RIFF"));
    QCOMPARE(qFromLittleEndian<qint32>(bytes.constData() + 40), bytes.size() - 44);

    QVERIFY(!pWindow->StartLiveView("nobody", 2, false));
    QVERIFY(pAudio->IsAudioPreview());
    QVERIFY(Watch(*pWindow, "CAM-A"));
    QVERIFY(!pAudio->IsAudioPreview() && Shows<QWidget>(*pWindow, "m_pLiveViewWindow"));
    QCOMPARE(pWindow->findChild<Bar*>()->GetToolBarType(), Bar::LiveView);
    QCOMPARE(Logs().filter("MIC"), QStringList({"200 MIC", "201 MIC"}));

    QVERIFY(pAudio->StartAudioPreview("MIC") && pAudio->SwitchAudioRecord());
    pWindow.reset();
    QCOMPARE(Site().CountCalls("StopAudioPreview"), 2);
}

void StandAloneWindowTest::SaysWhyAMicrophoneIsSilent()
{
    const auto pWindow = Open("CAM-A");
    pWindow->StopLiveView();
    Site().SetDeviceOnline("device", false);
    QVERIFY(pWindow->GetAudioStreamPlayWnd()->StartAudioPreview("MIC"));
    QTRY_VERIFY(Shows<QWidget>(*pWindow, "m_pLiveViewEventTip"));
    QVERIFY(!pWindow->IsOtherPlaying());
    QVERIFY(Titles().join('\n').contains("Gate microphone ConnectingFailed"));
}

void StandAloneWindowTest::FinishesASoundRecording_data()
{
    QTest::addColumn<QString>("strEnd");
    for (const char* szEnd : {"close button", "removal", "camera", "right withdrawn"})
        QTest::newRow(szEnd) << szEnd;
}

void StandAloneWindowTest::FinishesASoundRecording()
{
    QFETCH(QString, strEnd);
    const auto pWindow = Open("CAM-A");
    AudioStreamPlayWnd* pAudio = pWindow->GetAudioStreamPlayWnd();
    QVERIFY(pAudio->StartAudioPreview("MIC"));
    QTRY_VERIFY(pAudio->isVisible());
    QVERIFY(pAudio->SwitchAudioRecord());
    for (int i = 0; i < 2; ++i) {
        if (strEnd == "close button") {
            pWindow->OnCloseBtnClicked();
        } else if (strEnd == "removal") {
            pWindow->OnCameraRemoved("MIC");
        } else if (strEnd == "camera") {
            QVERIFY(pWindow->StartLiveView("CAM-A", 2, false));
        } else { // it may be ended, but not begun again
            ForbidCamera(Rights::Recording, "MIC");
            QVERIFY(!pAudio->SwitchAudioRecord());
        }
        QVERIFY(!pAudio->IsAudioRecord());
    }
    QTRY_VERIFY(std::ranges::any_of(Notices().Notices(),
                                    [](const auto& notice) { return notice.strPath.endsWith(".wav"); }));
    QVERIFY(pAudio->findChild<AudioRecordTimer*>()->isHidden());
}

void StandAloneWindowTest::SaysAtOnceThatASoundRecordingIsGone()
{
    const auto pWindow = Open("CAM-A");
    AudioStreamPlayWnd* pAudio = pWindow->GetAudioStreamPlayWnd();
    QVERIFY(pAudio->StartAudioPreview("MIC") && pAudio->SwitchAudioRecord());
    for (const QFileInfo& file : QDir(m_folder->path()).entryInfoList({"*.wav"}))
        QVERIFY(QFile::remove(file.filePath()));
    QTRY_COMPARE(Titles(), QStringList("|RecordingFailed: Error 54-18"));
    QVERIFY(pAudio->findChild<AudioRecordTimer*>()->isHidden());
}

void StandAloneWindowTest::LabelsGoods()
{
    INTEL_ITEM item{
        .fLeft = 0.4F, .fTop = 0.4F, .fWidth = 0.2F, .fHeight = 0.2F, .byNameLength = 3, .acName = "  ."};
    INTEL_ITEM items[] = {item, item};
    items[0].iColorClass = 3;
    items[1].iColorClass = 25;
    items[1].byRed = 200;
    QImage picture(800, 600, QImage::Format_RGB32);
    picture.fill(Qt::gray);
    QPainter painter(&picture);
    const HDC hDC = MakeDC(&painter);
    FRAME_INFO frame;
    _INTEL_INFO_EX block{.uItemCount = 2, .pItems = items};
    CGoodsInfoOverlay overlay;
    overlay.SetSize(800, 600);
    overlay.Draw(hDC, &frame, &block);
    FreeDC(hDC);
    QCOMPARE(picture.pixelColor(405, 30), QColor(3, 47, 94));
    QCOMPARE(picture.pixelColor(405, 60), QColor(Qt::gray));
    QCOMPARE(picture.pixelColor(405, 70), QColor(200, 0, 0)); // two steps down
    QCOMPARE(picture.pixelColor(400, 200), QColor(200, 0, 0));

    const auto pWindow = Open("CAM-A");
    QVERIFY(pWindow->SetGoodsInfoShown(true));
    pWindow->StopLiveView();
    QCOMPARE(Sent("RegisterGoodsInfoDataFun"), QStringList({"1", "0"}));
    QVERIFY(!pWindow->SetGoodsInfoShown(true));
}

void StandAloneWindowTest::IgnoresDamagedGoods()
{
    QImage picture(200, 200, QImage::Format_RGB32);
    picture.fill(Qt::gray);
    const QImage untouched = picture.copy();
    QPainter painter(&picture);
    const HDC hDC = MakeDC(&painter);
    FRAME_INFO frame;
    const INTEL_ITEM overlong{.byNameLength = 255}, nowhere{.fLeft = NAN};
    CGoodsInfoOverlay overlay;
    overlay.SetSize(200, 200);
    for (_INTEL_INFO_EX block : {_INTEL_INFO_EX{{}, 3, nullptr}, {{}, ~0U, &overlong}, {{}, 1, &nowhere}})
        overlay.Draw(hDC, &frame, &block);
    QCOMPARE(picture, untouched);
    _INTEL_INFO_EX block{{}, 1, &overlong};
    overlay.Draw(hDC, &frame, &block);
    FreeDC(hDC);
    QVERIFY(picture != untouched);
}

void StandAloneWindowTest::PlaysBackAndOffersItsEntriesAgain()
{
    ForbidCamera(Rights::LiveView, "CAM-A"); // the owner's to ask
    auto pWindow = Open("CAM-A");
    const auto Offered = [&] {
        QList<int> listTypes;
        for (int i = 0; i < Menu::ActionCount; ++i)
            if (const QAction* pEntry = Entry(*pWindow, Menu::LiveViewActionType(i));
                pEntry && pEntry->isVisible())
                listTypes << i;
        return listTypes;
    };
    const QList<int> listBefore = Offered();
    CStreamPlayBackStateBarSupportTimeSlider bar(pWindow->GetInstantPlaybackWnd(), false, nullptr);
    auto* pPlay = bar.findChild<QPushButton*>("m_pSequenceBtn");
    pPlay->click(); // without files
    QVERIFY(!pWindow->IsSequencePlaybacking());

    pWindow->OnLiveViewActionTriggered(Menu::ActionInstantPlayback, 300, 1);
    QTRY_COMPARE(pPlay->objectName(), "m_pSequenceBtnPause");
    QCOMPARE(Offered(), QList<int>());
    auto* pSlower = bar.findChild<QPushButton*>("m_pSpeedDownBtn");
    QTRY_VERIFY(pSlower->isEnabled()); // with the first picture
    pSlower->click();
    QCOMPARE(bar.findChild<QLabel*>("m_pSpeedLabel")->text(), "1/2x");
    pPlay->click();
    QCOMPARE(pPlay->objectName(), "m_pSequenceBtn");
    bar.findChild<QPushButton*>("m_pStopBtn")->click();
    QVERIFY(!pWindow->IsSequencePlaybacking() && bar.findChild<QPushButton*>("m_pReverseBtn")->isEnabled());
    pPlay->click();
    QVERIFY(pWindow->IsSequencePlaybacking());

    // Five minutes take a good part of the slider.
    auto* pSlider = bar.findChild<KestroGUIToolkit::CMultiTimeSlider*>();
    QList<time_t> listClicked;
    pSlider->disconnect(&bar);
    connect(pSlider, &KestroGUIToolkit::CMultiTimeSlider::SignalMouseClick, &bar,
            [&](time_t tmClicked) { listClicked << tmClicked; });
    for (const int iX : {1, pSlider->width() - 1})
        QTest::mouseClick(pSlider, Qt::LeftButton, {}, {iX, 5});
    QCOMPARE(listClicked.size(), 2);
    QVERIFY(listClicked.last() - listClicked.first() <= 4 * 300);

    pWindow->GotoLiveView(true);
    QCOMPARE(Offered(), listBefore);
    pWindow.reset();
    pPlay->click();
    QVERIFY(!bar.findChild<QPushButton*>("m_pStopBtn")->isEnabled());
}

void StandAloneWindowTest::MayGoWhileItReadsTheClock()
{
    auto pWindow = Open("CAM-A");
    Site().Refuse("ARVEX_DVR_GetDVRConfig", "device", 50, 7);
    QVERIFY(!pWindow->SwitchToPlayback());
    QVERIFY(TakeNotices().last().endsWith("DeviceOfflineOrConnectionTimeout"));
    Site().Delay("ARVEX_DVR_GetDVRConfig", "device", 200);
    QTimer::singleShot(0, [&] { pWindow.reset(); });
    QVERIFY(!pWindow->SwitchToPlayback());
    QVERIFY(!pWindow);

    pWindow = Open("CAM-A");
    QTimer::singleShot(0, [&] { pWindow.reset(); });
    pWindow->onPlaybckInputStreamKey("CAM-A", false); // starts the playback again
    QVERIFY(!pWindow);
}

void StandAloneWindowTest::KeepsTheDockedRoomAfterAPlayback()
{
    Change(&agorant::VideoSettings::bToolBarDocked, true);
    const auto pWindow = Open("CAM-A");
    pWindow->SetToolBarMode(0);
    const QRect rcDocked = pWindow->GetVideoRect();
    pWindow->OnLiveViewActionTriggered(Menu::ActionInstantPlayback, 300, 1);
    QTRY_VERIFY(!pWindow->IsLiveViewShown()); // its bar has two rows
    pWindow->GotoLiveView(true);
    QCOMPARE(pWindow->GetVideoRect(), rcDocked);
}

void StandAloneWindowTest::ShowsBadgesThatCameWhileItWasHidden()
{
    const auto pWindow = Open("CAM-A");
    pWindow->onShowAudioAlarmSign(true);
    pWindow->hide();
    Report("CAM-A", CPreviewObserver::STREAM_LOST, 50, 7);
    QTRY_VERIFY(!pWindow->IsPreviewing());
    Report("CAM-A", CPreviewObserver::STREAM_CONNECTED);
    QTRY_VERIFY(pWindow->findChild<CCameraStateParentBar*>()->HasVisibleStateBar());
    pWindow->show();
    QVERIFY(Shows<CCameraAudioAlarmStateBar>(*pWindow));
}

void StandAloneWindowTest::StopsACameraTurnedFromABadge()
{
    const auto pWindow = Open("CAM-A");
    pWindow->onShowAudioAlarmSign(true);
    COnScreenPtzController* pOnScreen = pWindow->m_pOnScreenPtzController;
    pOnScreen->SetOperationMode(COnScreenPtzController::PtzDirections, true, false);
    QList<bool> listStops;
    const QObject context;
    connect(pOnScreen, &COnScreenPtzController::SignalOnScreenPtzCtrl, &context,
            [&](auto, bool bStop) { listStops << bStop; });
    QTest::mouseClick(pWindow->findChild<CCameraAudioAlarmStateBar*>(), Qt::LeftButton);
    QCOMPARE(listStops, QList({false, true}));
}

void StandAloneWindowTest::PaintsItsPictureAwayAfterAMicrophone()
{
    const auto pWindow = Open("CAM-A");
    QSignalSpy stopped(pWindow.get(), &Window::signalHideAudio);
    QVERIFY(pWindow->GetAudioStreamPlayWnd()->StartAudioPreview("MIC") &&
            stopped.wait(testsupport::PatienceMs));
    pWindow->StopAudioPreview();
    QTRY_VERIFY(Shows<QWidget>(*pWindow, "m_pLiveViewWindow"));
    QVERIFY(pWindow->findChild<QWidget*>("m_pLiveViewWindow")->updatesEnabled());
}

void StandAloneWindowTest::LeavesNothingRunning_data()
{
    QTest::addColumn<QString>("strEnd");
    QTest::addColumn<bool>("bSettled"); // else its tasks are still on their way
    for (const char* szEnd : {"close button", "stop all", "removal", "microphone", "destruction"})
        for (const bool bSettled : {true, false})
            QTest::addRow("%s, %s", szEnd, bSettled ? "later" : "at once") << szEnd << bSettled;
}

void StandAloneWindowTest::LeavesNothingRunning()
{
    QFETCH(QString, strEnd);
    QFETCH(bool, bSettled);
    auto pWindow = Open("CAM-A");
    QVERIFY(pWindow->SetGoodsInfoShown(true));
    QVERIFY(pWindow->DoLiveViewAction(Menu::ActionRecording));
    Site().Delay("ARVEX_DVR_GetDeviceConfig", "device", 100);
    const QSignalSpy stopped(pWindow.get(), &Window::signalHideAudio);
    QMetaObject::invokeMethod(Poller::Instance(), "onTimeUpdate");
    for (const auto enType : {Menu::ActionAudio, Menu::ActionAutoTracking})
        pWindow->OnLiveViewActionTriggered(enType, -1, 1);
    if (bSettled)
        QTRY_COMPARE(host::Voices::CountTalks(), 1);

    for (int i = 0; i < 2; ++i) {
        if (strEnd == "close button")
            pWindow->OnCloseBtnClicked();
        else if (strEnd == "stop all")
            pWindow->StopAllPlay();
        else if (strEnd == "removal")
            pWindow->OnCameraRemoved("CAM-A");
        else if (strEnd == "microphone")
            QVERIFY(pWindow->GetAudioStreamPlayWnd()->StartAudioPreview("MIC"));
        else
            pWindow.reset();
    }
    if (strEnd == "removal")
        Site().RemoveCamera("CAM-A");
    QTRY_VERIFY(!pWindow || !stopped.isEmpty());
    QThreadPool::globalInstance()->waitForDone(); // the pass that was under way
    QCoreApplication::processEvents();
    if (strEnd != "stop all") // the site notes no call on a stream that has ended
        QTRY_COMPARE(Sent("RegisterGoodsInfoDataFun"), QStringList({"1", "0"}));
    QTRY_COMPARE(host::Voices::CountTalks(), 0);
    QVERIFY(!pWindow || pWindow->m_pLiveViewController->GetRecordType() < 0);
    QVERIFY(!Poll());
}

void StandAloneWindowTest::SharesThePanelWithCells()
{
    host::Camera dome;
    dome.strGuid = "DOME";
    dome.strAreaId = "area";
    dome.strDeviceGuid = "device";
    dome.iChannel = 3;
    dome.bPtz = true;
    Site().AddCamera(dome);
    CPTZControlWnd panel(nullptr, false, false, true);
    CStreamPlayWindowWithTask cell(CARD_ENTRIES, {}, &m_plugin, nullptr, nullptr, false, 1, false);
    const auto pWindow = Open("DOME");
    CPlayWindowsPtzMgr manager(nullptr);
    manager.SetPTZControlWnd(&panel);
    manager.SetPlayWindows(QVector{pWindow.get()});
    manager.SetPlayWindows(QVector{&cell});
    cell.SetSelected(true);
    pWindow->SetSelected(true);
    QSignalSpy started(&cell, &CLivePlayWindow::signalPlayResult);
    QVERIFY(cell.StartLiveView("CAM-A", 2, false) && started.wait(testsupport::PatienceMs));
    QCoreApplication::processEvents();
    QCOMPARE(panel.GetPTZControl()->GetCamera(), pWindow->GetPreviewCamera());

    pWindow->onBallLinkActionTriggered(Menu::BallLinkManual);
    QTRY_COMPARE(Sent("SetLinkageStatus"), QStringList({"0", "1"}));
    pWindow->onBallLinkActionTriggered(Menu::BallLinkAuto);
    QTRY_COMPARE(Sent("SetLinkageStatus"), QStringList({"0", "1", "0"}));
}

TEST_MAIN(StandAloneWindowTest)
#include "StandAloneWindowTest.moc"

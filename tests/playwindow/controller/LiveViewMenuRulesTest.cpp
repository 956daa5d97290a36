// What the live-view menu offers for each kind of camera.

#include "playwindow/controller/LiveView/LiveViewMenuRules.h"
#include "support/TestMain.h"

using namespace KestroPlayWindow;
using Menu = ILiveViewMenu;
using Actions = QList<int>;

// QTest keeps every table cell in a QVariant, so addColumn and QFETCH compile for the facts struct
// only once it is declared as a metatype. QList<int> needs no such line, which is why the tables
// carry actions as ints.
Q_DECLARE_METATYPE(LiveViewMenuFacts)

class LiveViewMenuRulesTest : public QObject
{
    Q_OBJECT

private slots:
    void FollowsTheCamera_data();
    void FollowsTheCamera();
    void OffersNothingWhenStopped();
};

void LiveViewMenuRulesTest::FollowsTheCamera_data()
{
    QTest::addColumn<LiveViewMenuFacts>("facts");
    QTest::addColumn<Actions>("offered"); // visible or untouched, and enabled
    QTest::addColumn<Actions>("hidden");
    QTest::addColumn<Actions>("disabled");

    // Each row below works on a copy of these facts and changes only what it is about, so a change
    // here shifts the expectations of all rows except "no camera", which starts from default
    // facts.
    LiveViewMenuFacts usual;
    usual.bCamera = true;
    usual.iChannelType = 1;
    usual.device.iAccessMode = 0;
    const Actions captures{Menu::ActionScreenshot, Menu::ActionRecording, Menu::ActionSound};
    // Hidden and disabled are separate lists because the rules answer them separately:
    // ActionVCAConfig must be explicitly disabled here, and nothing is claimed about its
    // visibility.
    QTest::newRow("network camera") << usual
                                    << captures + Actions{Menu::ActionPTZControl, Menu::ActionDigitalZoom,
                                                          Menu::ActionChannelVoiceTalk}
                                    << Actions{Menu::ActionAutoTracking, Menu::ActionIPTwoWayAudio,
                                               Menu::ActionAudio}
                                    << Actions{Menu::ActionVCAConfig};

    LiveViewMenuFacts talking = usual;
    // With both counts at 1 the talk actions change places: ActionIPTwoWayAudio and ActionAudio go
    // from hidden to offered, and ActionChannelVoiceTalk from offered to hidden.
    talking.device.iIPTwoWayAudio = talking.device.iAudioChannelCount = 1;
    talking.bTracking = true;
    QTest::newRow("talking network camera")
        << talking << Actions{Menu::ActionIPTwoWayAudio, Menu::ActionAudio, Menu::ActionAutoTracking}
        << Actions{Menu::ActionChannelVoiceTalk} << Actions{};
    // Only the channel type changes from 1 to 0, while the audio counts and tracking stay set.
    // That alone hides ActionIPTwoWayAudio again and brings ActionChannelVoiceTalk back.
    talking.iChannelType = 0;
    QTest::newRow("analog channel") << talking << Actions{Menu::ActionChannelVoiceTalk}
                                    << Actions{Menu::ActionIPTwoWayAudio} << Actions{};

    LiveViewMenuFacts intercom = usual;
    intercom.device.iDeviceCategory = 102;
    QTest::newRow("video intercom") << intercom << captures
                                    << Actions{Menu::ActionPTZControl, Menu::ActionDigitalZoom,
                                               Menu::ActionSmartRule, Menu::ActionTemperatureInformation}
                                    << Actions{};

    LiveViewMenuFacts zero = usual;
    // Here the refused actions are expected to be disabled, where the intercom and the gateway
    // expect them hidden.
    zero.iChannelType = 2;
    QTest::newRow("zero channel") << zero << Actions{Menu::ActionDigitalZoom, Menu::ActionScreenshot}
                                  << Actions{}
                                  << Actions{Menu::ActionPTZControl, Menu::ActionInstantPlayback,
                                             Menu::ActionSound, Menu::ActionCameraStatus};

    LiveViewMenuFacts gateway = usual;
    gateway.device.iDeviceClass = 6;
    QTest::newRow("access-control gateway")
        << gateway << Actions{Menu::ActionScreenshot}
        << Actions{Menu::ActionPTZControl, Menu::ActionDigitalZoom, Menu::ActionSound,
                   Menu::ActionSynchronization, Menu::ActionTemperatureInformation}
        << Actions{};

    LiveViewMenuFacts cloud = usual;
    cloud.device.iAccessMode = 1;
    // ActionAudio is hidden for the usual camera and offered here with the same audio counts, so
    // it has to follow from the access mode and bCloudTalk.
    cloud.bCloudTalk = true;
    QTest::newRow("over the cloud") << cloud << captures + Actions{Menu::ActionAudio}
                                    << Actions{Menu::ActionSynchronization, Menu::ActionCameraStatus,
                                               Menu::ActionIPTwoWayAudio, Menu::ActionChannelVoiceTalk}
                                    << Actions{};

    LiveViewMenuFacts silent = usual;
    silent.device.iDeviceTypeCode = 150;
    silent.iStreamKind = 8;
    QTest::newRow("not recordable") << silent << Actions{Menu::ActionScreenshot}
                                    << Actions{Menu::ActionRecording} << Actions{};
    QTest::newRow("no camera") << LiveViewMenuFacts() << captures << Actions{Menu::ActionPTZControl}
                               << Actions{};
}

void LiveViewMenuRulesTest::FollowsTheCamera()
{
    QFETCH(LiveViewMenuFacts, facts);
    QFETCH(Actions, offered);
    QFETCH(Actions, hidden);
    QFETCH(Actions, disabled);

    // The rules turn plain facts into a set of changes, so no controller, window or menu is needed
    // to check them.
    const CLiveViewMenuChanges changes = MenuWhilePlaying(facts);
    const auto action = [](int iAction) { return static_cast<Menu::LiveViewActionType>(iAction); };
    for (const int iAction : offered) {
        // The answers are optionals, and an empty one means the rules leave the action alone.
        // Untouched visibility passes as visible, but an offered action must be enabled
        // explicitly.
        QVERIFY2(changes.IsVisible(action(iAction)).value_or(true), qPrintable(QString::number(iAction)));
        QVERIFY2(changes.IsEnabled(action(iAction)).value_or(false), qPrintable(QString::number(iAction)));
    }
    // Falling back to true makes an untouched action fail: hiding has to be stated, since the menu
    // would otherwise keep whatever it showed before.
    for (const int iAction : hidden)
        QVERIFY2(!changes.IsVisible(action(iAction)).value_or(true), qPrintable(QString::number(iAction)));
    for (const int iAction : disabled)
        QVERIFY2(!changes.IsEnabled(action(iAction)).value_or(true), qPrintable(QString::number(iAction)));
}

void LiveViewMenuRulesTest::OffersNothingWhenStopped()
{
    const CLiveViewMenuChanges changes = MenuWhenStopped();
    // Comparing with an optional that holds false rejects both true and an empty answer, so
    // stopping must switch each of these off by name.
    for (const auto action : {Menu::ActionStopLiveView, Menu::ActionScreenshot, Menu::ActionRecording,
                              Menu::ActionPTZControl, Menu::ActionDigitalZoom, Menu::ActionSound})
        QCOMPARE(changes.IsEnabled(action), std::optional(false));
}

PLAIN_TEST_MAIN(LiveViewMenuRulesTest)
#include "LiveViewMenuRulesTest.moc"

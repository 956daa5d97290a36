// A guard's way through faces and bodies: the carousel follows people, and each leaves a card in the strip.

#include "TrackingSite.h"

#include "Trailmark/ui/ShowCard/HumanBodyCard.h"
#include "Trailmark/ui/ShowCard/HumanFaceCard.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"

#include <QtGui/QPainter>

#include <atomic>
#include <thread>

using namespace tracking;

// Follows a person alarm in people mode from the device to the screen: it turns the carousel of
// live pictures to the device that saw the person and puts a card on top of the strip. Three
// devices are saved, of which two fit on the screen, so each test first waits for "Gate, Yard"
// before it raises anything. dev-4 and dev-9 are not among the saved ones and must change nothing.
// The strip is read through Cards, Caption and MiddleOf; what the site was asked is read from its
// journal.
class PeopleTrackingTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void TheStripKeepsTheNewestTwenty();
    void TheCarouselFollowsAPerson();
    void AnAlarmEndsADarkPicture();
    void AMenuGoesWithItsPicture();
    void OnlySomeAlarmsLeaveACard_data();
    void OnlySomeAlarmsLeaveACard();
    void ListensOnlyWhileOpen();
    void InAStormTheNewestWin();
};

namespace {

// From top to bottom.
QList<Trailmark::CShowCard*> Cards(Client& client)
{
    QCoreApplication::processEvents(); // lays out the new ones
    QList<Trailmark::CShowCard*> cards = client.Module().findChildren<Trailmark::CShowCard*>();
    // findChildren follows the object tree, not the screen, so the cards are sorted by height. The
    // first is then the newest. Call this again after an alarm, as old cards drop out of the
    // strip.
    std::sort(cards.begin(), cards.end(), [](auto* a, auto* b) { return a->y() < b->y(); });
    return cards;
}

// The name comes from the alarm's IntelAlarmPeopleInfo and is shown on the m_pBg side of the card.
QString Caption(Trailmark::CShowCard* card)
{
    return card->findChild<QWidget*>("m_pBg")->findChild<QLabel*>("m_pShowInfo")->text();
}

// The two sides, m_pSnap and m_pBg, each have a label called m_pPic, so the side has to be found
// first.
QColor MiddleOf(Trailmark::CShowCard* card, const char* side)
{
    const QImage picture =
        card->findChild<QWidget*>(side)->findChild<QLabel*>("m_pPic")->pixmap(Qt::ReturnByValue).toImage();
    return picture.pixelColor(picture.rect().center());
}

} // namespace

void PeopleTrackingTest::init()
{
    BuildSite();
    SaveSettings("1", "dev-1,dev-2,dev-3", "");
}

void PeopleTrackingTest::TheStripKeepsTheNewestTwenty()
{
    Client client;
    QTRY_COMPARE(client.Shown(), QString("Gate, Yard"));
    Site().ClearJournal();
    // Of N1 to N25 the first five must fall out, which leaves N25 on top and N6 at the bottom.
    for (int i = 1; i <= 25; ++i)
        Raise(PersonAlarm("dev-1", "N" + QString::number(i)));
    // This device is not saved, so the top card must still be N25 afterwards.
    Raise(PersonAlarm("dev-9", "Stranger"));
    // Gate is in view all the time, so 25 alarms give no reason to start or stop a picture.
    QCOMPARE(Calls("Preview"), QStringList());

    QList<Trailmark::CShowCard*> cards = Cards(client);
    QCOMPARE(cards.size(), 20);
    QCOMPARE(Caption(cards.first()), QString("N25"));
    QCOMPARE(Caption(cards.last()), QString("N6"));
    QCOMPARE(cards.first()->size(), QSize(456, 241));

    // Cards scale with the window: 1366 / 1920 is about 0.711, which turns 456 x 241 into 324 x
    // 171.
    client.Window().resize(1366, 768);
    QTRY_COMPARE(cards.first()->size(), QSize(324, 171));
    for (auto* card : Cards(client)) {
        for (auto* picture : card->findChildren<QLabel*>("m_pPic")) {
            // The pixmap must be scaled anew to its label; one left from the larger window would
            // be cut off.
            QCOMPARE(picture->pixmap(Qt::ReturnByValue).size(), picture->size());
            // The label is nested deeper in the card, so its corner is first mapped to the card's
            // coordinates.
            QVERIFY(card->rect().contains(QRect(picture->mapTo(card, QPoint()), picture->size())));
        }
    }
}

void PeopleTrackingTest::TheCarouselFollowsAPerson()
{
    Client client;
    QTRY_COMPARE(client.Shown(), QString("Gate, Yard"));
    client.Click("FaceBtnRight");
    QCOMPARE(client.Shown(), QString("Yard, Hall"));
    Site().ClearJournal();
    Raise(PersonAlarm("dev-1", "Back again"));
    QCOMPARE(client.Shown(), QString("Gate, Yard"));
    QCOMPARE(Calls("Preview"), QStringList()); // all pictures play on

    agorant::IntelAlarmEventInfo unwatched = PersonAlarm("dev-3", "Of another type");
    // Only the type differs from an alarm that counts. Hall is out of view at this point, so an
    // alarm that was heeded would show in the carousel.
    unwatched.iEventType = 100119;
    Raise(unwatched);
    QCOMPARE(client.Shown(), QString("Gate, Yard"));

    Raise(PersonAlarm("dev-3", "Far away"));
    QTRY_COMPARE(client.Shown(), QString("Hall, "));
    // "Back again" and "Far away" left a card each; the alarm of another type left none.
    QCOMPARE(Cards(client).size(), 2);

    // Of a blue scene the card shows only the red target, and beside it the library's green picture.
    QImage scene(400, 200, QImage::Format_RGB32);
    scene.fill(Qt::blue);
    QPainter(&scene).fillRect(0, 0, 100, 200, Qt::red);
    agorant::IntelAlarmEventInfo alarm = PersonAlarm("dev-3", "In a crowd");
    protocol::IntelAlarmFaceContrastInfo& contrast = alarm.struAlarmInfo.FaceContrast;
    // Without a ready picture of the face, the card has to cut the target out of the scene.
    contrast.SnapFace.SubPic.picBinary->bytes.clear();
    contrast.SnapFace.bkPic.picBinary->bytes = PictureBytes(scene);
    // The rectangle is given in fractions of the scene: a quarter of 400 pixels is 100, which is
    // just the red part.
    contrast.SnapFace.bkPic.PictureRectList.emplace_back(0, 0, 0.25, 1);
    contrast.IntelAlarmPeopleInfo.Pic.picBinary->bytes = PictureBytes({120, 200}, Qt::green);
    Raise(alarm);
    // The middle of the whole scene, at x = 200, is blue, so red here proves the cut. The pictures
    // went through lossy JPEG, hence a threshold and not an exact colour.
    QVERIFY(MiddleOf(Cards(client).first(), "m_pSnap").red() > 200);
    QVERIFY(MiddleOf(Cards(client).first(), "m_pBg").green() > 200);
}

// The two cells of the Gate are dark for different reasons: the start of cam-1b was refused, and
// the other picture was closed by hand. An alarm from the device must bring both back.
void PeopleTrackingTest::AnAlarmEndsADarkPicture()
{
    // Comes before the client, which starts its pictures as soon as it opens.
    Site().Refuse("StartPreview", "cam-1b", 50, 7);
    Client client;
    QTRY_COMPARE(client.Shown(), QString("Gate, Yard"));
    const auto cells = client.VisibleCards()[0]->GetPlayWindows();
    QVERIFY(!cells[1]->IsLiveViewWorking()); // its start was refused
    cells[0]->m_pCloseBtn->click();
    QVERIFY(!cells[0]->IsLiveViewWorking());

    Raise(PersonAlarm("dev-1", "Here"));
    QTRY_VERIFY(cells[0]->IsLiveViewWorking() && cells[1]->IsLiveViewWorking());
}

void PeopleTrackingTest::AMenuGoesWithItsPicture()
{
    Client client;
    QTRY_COMPARE(client.Shown(), QString("Gate, Yard"));
    bool opened = false, stays = true;
    // The signal below returns only after the menu has closed. This check is therefore queued
    // beforehand and runs in the menu's own event loop.
    QTimer::singleShot(0, this, [&] {
        const QPointer<QWidget> menu = QApplication::activePopupWidget();
        opened = menu;
        // An alarm from dev-2 turns the carousel to "Yard, Hall", so the Gate's picture, to which
        // the menu belongs, leaves the screen.
        Raise(PersonAlarm("dev-2", "Away"));
        stays = QApplication::activePopupWidget();
        // A menu left open would keep the signal from returning, and the test would hang where it
        // should fail.
        if (stays)
            menu->close();
    });
    emit client.VisibleCards()[0]->GetPlayWindows()[0]->customContextMenuRequested({10, 10});
    QVERIFY(opened);
    QVERIFY(!stays);
}

// Type 100118 goes by the arming: "human" needs a picture of the body, "face" one of the face.
// Type 100510 gives a face card whatever the arming, even from the scene alone. An empty card
// column means that no card may appear.
void PeopleTrackingTest::OnlySomeAlarmsLeaveACard_data()
{
    QTest::addColumn<int>("type");
    QTest::addColumn<QString>("arming");
    QTest::addColumn<QString>("pictures"); // of the body: b, of the face: f, of the face's scene: s
    QTest::addColumn<QString>("card");
    QTest::newRow("body") << 100118 << "human"
                          << "b"
                          << "Trailmark::CHumanBodyCard";
    QTest::newRow("face") << 100118 << "face"
                          << "f"
                          << "Trailmark::CHumanFaceCard";
    QTest::newRow("face capture") << 100510 << "human"
                                  << "f"
                                  << "Trailmark::CHumanFaceCard";
    QTest::newRow("only the scene") << 100510 << ""
                                    << "s"
                                    << "Trailmark::CHumanFaceCard";
    // Both pictures are there, so only the capital letter can keep the card away.
    QTest::newRow("other letters") << 100118 << "Human"
                                   << "bf"
                                   << "";
    QTest::newRow("no picture of the body") << 100118 << "human"
                                            << "f"
                                            << "";
    // Arming and pictures would do for a card, so the type alone decides.
    QTest::newRow("vehicle") << 100511 << "face"
                             << "bf"
                             << "";
    QTest::newRow("other type") << 100119 << "face"
                                << "bf"
                                << "";
}

void PeopleTrackingTest::OnlySomeAlarmsLeaveACard()
{
    QFETCH(int, type);
    QFETCH(QString, arming);
    QFETCH(QString, pictures);
    Client client;
    QTRY_COMPARE(client.Shown(), QString("Gate, Yard"));

    // Filled by hand, because PersonAlarm always puts in a picture of the face.
    agorant::IntelAlarmEventInfo alarm;
    alarm.strDeviceGuid = "dev-1";
    alarm.iEventType = type;
    protocol::IntelAlarmFaceContrastInfo& contrast = alarm.struAlarmInfo.FaceContrast;
    contrast.ArmingType = arming.toStdString();
    if (pictures.contains('b'))
        contrast.SnapHuman.SubPic.picBinary->bytes = PictureBytes();
    if (pictures.contains('f'))
        contrast.SnapFace.SubPic.picBinary->bytes = PictureBytes();
    if (pictures.contains('s'))
        contrast.SnapFace.bkPic.picBinary->bytes = PictureBytes({1920, 1080});
    Raise(alarm);

    const QList<Trailmark::CShowCard*> cards = Cards(client);
    // Compares the exact class name; a strip without cards counts as an empty string.
    QTEST(cards.isEmpty() ? QString() : QString(cards.front()->metaObject()->className()), "card");
}

void PeopleTrackingTest::ListensOnlyWhileOpen()
{
    Client client;
    QTRY_COMPARE(client.Shown(), QString("Gate, Yard"));
    // One alarm is on its way from another thread when the view closes.
    agorant::AlarmTransfer& transfer = agorant::AlarmTransfer::Instance();
    const auto sent = std::make_shared<std::atomic_bool>(false);
    // The direct connection sets the flag in the sending thread. Slots run in the order they were
    // connected, and the module connected when it opened, so its event is already queued by then.
    // The flag is shared so that it lives as long as the connection.
    connect(
        &transfer, &agorant::AlarmTransfer::signalAlarmEventInfo, &client.Window(), [sent] { *sent = true; },
        Qt::DirectConnection);
    transfer.Raise(PersonAlarm("dev-2", "Late"));
    while (!*sent) // without the event loop, which would deliver it
        QThread::yieldCurrentThread();
    client.Module().onCloseBtnClicked();
    // Cards processes events first, so the late alarm gets its chance to arrive here and must be
    // dropped.
    QVERIFY(Cards(client).isEmpty());

    // readState makes the view listen again; the single card below is then "Early", not "Late".
    client.Module().readState();
    Raise(PersonAlarm("dev-2", "Early"));
    QCOMPARE(Cards(client).size(), 1);
    QCOMPARE(client.Shown(), QString("Yard, Hall"));

    // saveState must end the listening just as closing does, and take the cards away.
    client.Module().saveState();
    Site().ClearJournal();
    Raise(PersonAlarm("dev-2", "Unheard"));
    QVERIFY(Cards(client).isEmpty());
    QCOMPARE(Calls("StartPreview"), QStringList());
}

void PeopleTrackingTest::InAStormTheNewestWin()
{
    Client client;
    QTRY_COMPARE(client.Shown(), QString("Gate, Yard"));
    Site().ClearJournal();
    // The GUI thread hears nothing while they come: each third from an unwatched device, and cars as well.
    std::thread([] {
        for (int i = 1; i <= 300; ++i) {
            // Multiples of 3 come from dev-4, which is not saved; N298 is from dev-3 and N299 from
            // dev-2.
            const char* const device = i % 3 == 0 ? "dev-4" : i % 3 == 1 ? "dev-3" : "dev-2";
            Raise(PersonAlarm(device, "N" + QString::number(i)));
            Raise(PlateAlarm("dev-1", {"AB123"}));
        }
    }).join();
    QTRY_COMPARE(client.Shown(), QString("Yard, Hall")); // where N299 was seen
    QTRY_COMPARE(Cards(client).size(), 20);
    QTRY_COMPARE(Caption(Cards(client).first()), QString("N299"));
    // N300 does not count, and neither does any other multiple of 3. Two of every three numbers
    // remain, so 20 cards reach from N299 down through ten pairs to N272 and N271.
    QCOMPARE(Caption(Cards(client).last()), QString("N271"));
    QVERIFY(Calls("StartPreview").size() < 60); // not one for each alarm, however slow the machine
}

TEST_MAIN(PeopleTrackingTest)
#include "PeopleTrackingTest.moc"

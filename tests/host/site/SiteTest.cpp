// The simulated site: what libraries and tests rely on when they read, script and change it.

#include "support/TestMain.h"

#include <Fundra/Error.h>
#include <site/DemoSite.h>
#include <site/PtzUnit.h>
#include <site/Scene.h>
#include <site/picture/ScenePainter.h>

#include <thread>

using host::Site;

class SiteTest : public QObject
{
    Q_OBJECT

private slots:
    // The tests script calls, remove areas and turn cameras, so each one starts from a newly built
    // site.
    void init() { host::BuildDemoSite(); }

    void scriptedCalls()
    {
        Site& site = Site::Instance();
        // The last number is how many calls are refused: the first two for a fail, the third
        // succeeds. The 7 is what GetLastError then gives as its second part.
        site.Refuse("Open", "a", 50, 7, 2);
        // An empty id stands for every id, and -1 refuses without end, until Accept takes it back.
        site.Refuse("Close", "", 4, 9, -1);
        QVERIFY(site.Call("Open", "b"));
        QVERIFY(!site.Call("Open", "a"));
        QCOMPARE(Fundra::Error::GetLastError().second, 7);
        QVERIFY(!site.Call("Open", "a", "x,1"));
        QVERIFY(site.Call("Open", "a"));
        for (int time = 0; time < 3; ++time)
            QVERIFY(!site.Call("Close", "anything"));
        site.Accept("Close", "");
        QVERIFY(site.Call("Close", "anything"));

        std::thread other([&site] { site.Call("Open", "c"); });
        // WaitFor returns as soon as the call is in the journal. The thread is still joined before
        // the journal is read, as it may not have finished.
        QVERIFY(site.WaitFor("Open", "c", testsupport::PatienceMs));
        other.join();
        const std::vector<host::JournalLine> journal = site.Journal();
        // Refused calls are written down too: Open for b, three times for a, Close three times
        // refused and once accepted, then Open for c make nine. Index 2 is the call with
        // arguments, index 8 the one from the other thread.
        QCOMPARE(journal.size(), std::size_t(9));
        QCOMPARE(journal[2].strArguments, std::string("x,1"));
        QVERIFY(journal[2].bGuiThread && !journal[8].bGuiThread);
        QCOMPARE(site.CountCalls("Open", "a"), 3);

        QElapsedTimer timer;
        timer.start();
        // An empty call name delays every call about this id.
        site.Delay("", "slow", 50);
        QVERIFY(site.Call("Open", "slow") && timer.elapsed() >= 50);
        site.Delay("", "slow", 60'000);
        std::thread waiting([&site] { site.Call("Wait", "slow"); });
        QVERIFY(site.WaitFor("Wait", "slow", testsupport::PatienceMs));
        // Lifting the delay must wake the call that already waits; otherwise the join below would
        // take a whole minute.
        site.Delay("", "slow", 0);
        waiting.join();
        QVERIFY(site.Call("Open", "slow") && timer.elapsed() < 60'000);
    }

    // A mistyped name in a script would otherwise go unnoticed, so Reset reports what was never
    // used. Close for cam and the answer for Room were used and stay silent; Open for cam came
    // close, so the message names the id that was really called.
    void namesWhatWasScriptedInVain()
    {
        Site& site = Site::Instance();
        site.Refuse("Open", "cam", 50, 7);
        site.Refuse("Close", "cam", 50, 7);
        site.SetAnswer("Room", "full");
        site.SetAnswer("Rome", "full");
        site.Call("Open", "device");
        site.Call("Close", "cam");
        site.Answer("Room");
        // The expected messages must be announced before Reset writes them, and QtTest fails the
        // test if one of them does not come.
        QTest::ignoreMessage(QtInfoMsg,
                             R"(never met: Refuse("Open", "cam"), but such a call about "device")");
        QTest::ignoreMessage(QtInfoMsg, R"(never asked for: SetAnswer("Rome"))");
        site.Reset();
    }

    void cameraOutlivesItsRemoval()
    {
        Site& site = Site::Instance();
        // A weak pointer watches the camera without keeping it alive.
        std::weak_ptr<kestro::ICamera> camera = site.FindCamera("cam-lobby");
        bool aliveInSignal = false;
        // The connection hangs on this local object, so it ends before the variables that the
        // lambda refers to are gone.
        QObject here;
        connect(&site, &Site::cameraAboutToBeRemoved, &here, [&](const QString& id) {
            aliveInSignal = aliveInSignal || (id == "cam-lobby" && site.FindCamera("cam-lobby"));
        });
        // Removing the area takes its cameras along. During the signal the camera can still be
        // found, afterwards it cannot, though the object lives on for now.
        site.RemoveArea("area-entrance");
        QVERIFY(aliveInSignal);
        QVERIFY(!site.FindCamera("cam-lobby"));
        QVERIFY(!camera.expired());
        bool nextTurn = false; // whoever queued a call when it heard of the removal may still use the pointer
        // This is queued after the removal has returned, so later than anything queued during the
        // signal, and must still run before the camera is released. QTRY_VERIFY then turns the
        // event loop.
        QMetaObject::invokeMethod(this, [&] { nextTurn = !camera.expired(); }, Qt::QueuedConnection);
        QTRY_VERIFY(camera.expired());
        QVERIFY(nextTurn);
    }

    void idsAgreeEverywhere()
    {
        Site& site = Site::Instance();
        for (const host::Camera& record : site.Cameras()) {
            const auto camera = site.FindCamera(record.strGuid);
            QVERIFY(!camera->GetDeviceGuid().empty());
            QCOMPARE(camera->GetId(), camera->GetGuid());
            QCOMPARE(camera->GetCameraInfo().strGuid, camera->GetGuid());
            // Access mode 1 is also that of a record that nobody has filled.
            QCOMPARE(camera->GetDeviceData().iAccessMode == 1, record.strGuid == "cam-hut");
            host::Device device;
            QVERIFY(site.GetDevice(record.strDeviceGuid, device));
            // A device that is offline has no login, which the camera shows as -1, whatever number
            // the device record holds.
            QCOMPARE(camera->GetLoginHandle(), device.bOnline ? device.iLogin : -1);
            // The search by login and channel must lead to the very same object, not to a copy.
            QCOMPARE(site.FindCamera(device.iLogin, record.iChannel), camera);
        }
    }

    void streamKeyIsStoredInBothRecords()
    {
        const auto camera = Site::Instance().FindCamera("cam-store");
        QVERIFY(camera->CheckStreamKey(camera->GetDeviceData().strStreamKey));
        camera->SetStreamKey("wrong", true);
        QCOMPARE(camera->GetDeviceData().strStreamKey, std::string("wrong"));
        QCOMPARE(camera->GetChannelData().strStreamKey, std::string("wrong"));
        // The key is refused although both records now hold it: the check compares with the true
        // key and not with what was stored last.
        QVERIFY(!camera->CheckStreamKey("wrong"));
    }

    // One alarm for each pass, and its target really is in the picture at that moment.
    void arrivalsMatchThePictures()
    {
        constexpr int minute = 60000;
        std::size_t count = 0;
        // The minute is cut into windows of 250 ms, and the picture is taken at the middle of
        // each, so an arrival is at most 125 ms away from it.
        for (int from = 0; from < minute; from += 250) {
            for (const host::Sighting& arrival : host::Scene::Arrivals(from, from + 250)) {
                ++count;
                const auto present = host::Scene::At(arrival.strCameraGuid, from + 125);
                // The target has moved a little since its arrival, so its rectangle need only
                // overlap the earlier one.
                QVERIFY(std::any_of(present.begin(), present.end(), [&](const host::Sighting& seen) {
                    return seen.target.iId == arrival.target.iId && seen.rect.intersects(arrival.rect);
                }));
            }
        }
        // The windows together must give as many arrivals as the whole minute at once: none lost
        // at a border between two windows and none counted twice.
        QCOMPARE(count, host::Scene::Arrivals(0, minute).size());
        // With no arrivals the loop would have nothing to check and would pass.
        QVERIFY(count > 10);
    }

    // Whoever is near has come into the picture at its edge, and leaves it there.
    void nobodyAppearsOrVanishesBeforeACamera()
    {
        using Sightings = std::vector<host::Sighting>;
        // Everyone near in the second list must also be in the first, found by id.
        const auto hasAllNear = [](const Sightings& some, const Sightings& others) {
            return std::ranges::all_of(others, [&](const host::Sighting& sighting) {
                const QRectF seen = sighting.rect & QRectF(0, 0, 1, 1);
                // The height is measured after cutting the rectangle to the picture. Whoever fills
                // less than a fifth of it is far away or mostly outside, and may come and go.
                return seen.height() < 0.2 || std::ranges::any_of(
                                                  some,
                                                  [&](const host::Sighting& each) {
                                                      return each.target.iId == sighting.target.iId;
                                                  });
            });
        };
        // Despite its name this is in milliseconds: 200 seconds in steps of 40, which makes 4999
        // comparisons for each camera.
        constexpr int minutes = 200'000;
        for (const host::Camera& camera : Site::Instance().Cameras()) {
            Sightings before = host::Scene::At(camera.strGuid, 0);
            for (int time = 40; time < minutes; time += 40) {
                const Sightings now = host::Scene::At(camera.strGuid, time);
                const QString moment = QString("%1 at %2 s").arg(camera.strName.c_str()).arg(time / 1000.0);
                // The two directions differ: the first finds someone who is near now but was not
                // there before, the second someone who was near and is gone.
                QVERIFY2(hasAllNear(before, now) && hasAllNear(now, before), qPrintable(moment));
                before = now;
            }
        }
    }

    void pictureFollowsTheCamera()
    {
        const QSize size(320, 180);
        // The time is fixed at 5000, so a difference between two pictures can come from the view
        // alone.
        const auto picture = [&size] {
            return host::PaintCamera("cam-park", 5000, size).copy(0, 30, 320, 110);
        };
        const QImage ahead = picture();
        // Painting the same moment twice must give equal pixels, or the comparisons below would
        // mean nothing.
        QCOMPARE(picture(), ahead);
        const std::shared_ptr<host::PtzUnit> ptz = Site::Instance().FindPtz("cam-park");
        ptz->SetView({20, 0, 1});
        const QImage turned = picture();
        QVERIFY(turned != ahead);
        // The direction stays the same here, so the difference comes from the zoom.
        ptz->SetView({20, 0, 3});
        QVERIFY(picture() != turned);
        ptz->SetView({});
        picture(); // the first picture after a motion is a quick one
        QCOMPARE(picture(), ahead);
    }
};

TEST_MAIN(SiteTest)
#include "SiteTest.moc"

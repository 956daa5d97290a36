// Steering a camera: every command changes what the site's camera does.

#include "support/TestMain.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Fundra/Error.h>
#include <Livora/Livora.h>
#include <site/DemoSite.h>
#include <site/PtzUnit.h>

using Fundra::Error::ErrorCode;
using host::Site;

// The tests steer through m_stream and read the effect from the site, as the view of the camera or
// the state of its unit. In Control the flag false starts what the command stands for, and true
// ends it.
class PTZCtrlStreamTest : public QObject
{
    Q_OBJECT

private slots:
    // Builds the site anew for each test, so no motion, preset or refusal carries over.
    void init()
    {
        host::BuildDemoSite();
        m_stream.SetStream(Site::Instance().FindCamera("cam-park").get());
    }

    void directions_data()
    {
        QTest::addColumn<unsigned>("command");
        QTest::addColumn<int>("right");
        QTest::addColumn<int>("up");
        QTest::newRow("up") << 21U << 0 << 1;
        QTest::newRow("left") << 23U << -1 << 0;
        QTest::newRow("down right") << 28U << 1 << -1;
    }
    void directions()
    {
        QFETCH(unsigned, command);
        QFETCH(int, right);
        QFETCH(int, up);
        QVERIFY(m_stream.Control(command, false, 7));
        // The signs count only motion in the wanted direction. For down right, a pan of 3 and a
        // tilt of -2 give 3 + 2 = 5, while the opposite motion gives a negative sum.
        QTRY_VERIFY(View().dPan * right + View().dTilt * up > 1);
        QVERIFY(m_stream.Control(21, true, 7)); // whatever the direction
        const host::View stopped = View();
        QTest::qWait(60);
        QCOMPARE(View().dPan, stopped.dPan);
        QCOMPARE(View().dTilt, stopped.dTilt);
        // The axis that the command does not name must still be at exactly 0, so up may not pan at
        // all.
        QCOMPARE(stopped.dPan != 0, right != 0);
        QCOMPARE(stopped.dTilt != 0, up != 0);
    }

    void lensLampAndWiper()
    {
        const auto unit = Site::Instance().FindPtz("cam-park");
        QVERIFY(m_stream.Control(11, false, 4));
        QTRY_VERIFY(View().dZoom > 1.05);
        QVERIFY(m_stream.Control(11, true, 4));
        // For the lamp and the wiper there is no motion to stop: the same flag switches them on
        // with false and off with true.
        QVERIFY(m_stream.Control(2, false, 4) && unit->IsOn(host::PtzUnit::Lamp));
        QVERIFY(m_stream.Control(2, true, 4) && !unit->IsOn(host::PtzUnit::Lamp));
        QVERIFY(m_stream.Control(3, false, 4) && unit->IsOn(host::PtzUnit::Wiper));

        // It focuses when it is asked to, and whenever it moves.
        QVERIFY(m_stream.Control(13, false, 4) && m_stream.Control(13, true, 4) && unit->Focus() != 0);
        // Focus 0 stands for a picture in focus, and the command before has moved it away from
        // there.
        QVERIFY(m_stream.FocusOnePush() && unit->Focus() == 0);
        // Calling preset 95 opens the menu and moves nothing, so the focus that command 14 has
        // changed stays as it is.
        QVERIFY(m_stream.Control(14, false, 4) && m_stream.Preset(39, 95));
        QVERIFY(unit->Focus() != 0 && unit->IsOn(host::PtzUnit::Menu));
        // Starting to move brings the focus back and closes the menu, without a command for
        // either.
        QVERIFY(m_stream.Control(21, false, 4));
        QVERIFY(unit->Focus() == 0 && !unit->IsOn(host::PtzUnit::Menu));
    }

    // It stays on while somebody steers, and so do the panels' buttons.
    void automaticCruise()
    {
        unsigned error = 0;
        int lockTime = -1;
        // The same call switches the cruise on and off, and the second one below ends it.
        QVERIFY(m_stream.SetAutomaticCruise(error, lockTime));
        QTRY_VERIFY(View().dPan > 1);
        QVERIFY(m_stream.Control(21, false, 7) && m_stream.Control(21, true, 7));
        const double stopped = View().dPan;
        QTest::qWait(60);
        // Steering only interrupts the cruise. The head rests for at least 60 ms after the stop
        // and then moves on by itself.
        QCOMPARE(View().dPan, stopped);
        QTRY_VERIFY(std::abs(View().dPan - stopped) > 1);
        QCOMPARE(m_stream.GetAutomaticCruiseState(error), 1);

        const double cruised = View().dPan;
        QVERIFY(m_stream.SetAutomaticCruise(error, lockTime));
        // Read directly after the call that ends the cruise. It may be a little further from the
        // resting place than the reading before the call but not nearer, so a jump back would
        // fail.
        const double ended = View().dPan;
        QVERIFY(std::abs(ended - stopped) >= std::abs(cruised - stopped)); // it stops where it is
        QTest::qWait(60);
        QCOMPARE(View().dPan, ended);
    }

    void presets()
    {
        std::vector<ARVEX_DVR_PRESET_NAME> names(300);
        QVERIFY(m_stream.GetPresetName(names.data(), 400, true)); // more than fit are never written
        // The presets count from 1, so the entry at index 1 is number 2.
        QCOMPARE(names[1].wPresetNum, std::uint16_t(2));
        QCOMPARE(std::string(names[1].byName), std::string("Way in"));

        QVERIFY(m_stream.Preset(39, 2));
        QTRY_VERIFY(std::abs(View().dZoom - 2.5) < 0.01);
        // Command 8 stores a preset, 39 goes to one and 9 deletes it, which is why the last call
        // of this test must fail.
        QVERIFY(m_stream.Preset(8, 9));
        ARVEX_DVR_PRESET_NAME renamed;
        renamed.wPresetNum = 9;
        std::fill(std::begin(renamed.byName), std::end(renamed.byName), 'n'); // no terminating zero
        QVERIFY(m_stream.SetPresetName(&renamed, 1));
        const auto camera = Site::Instance().FindCamera("cam-park");
        // The name fills its field to the last of 32 bytes, so whoever reads it must stop at the
        // size of the field and not look for a zero.
        QCOMPARE(camera->GetPresetStore()->GetPresetName(9), std::string(32, 'n'));
        QVERIFY(m_stream.Preset(9, 9));
        QVERIFY(!m_stream.Preset(39, 9));
    }

    void patrols()
    {
        ARVEX_DVR_CRUISEPOINT_V50 record;
        record.struPoint[0] = {2, 1, 40};
        record.struPoint[1] = {3, 1, 40};
        QVERIFY(m_stream.setCruise(record, 4));
        // Command 37 starts the patrol and 38 stops it.
        QVERIFY(m_stream.Cruise(37, 4, 0, 0, false));
        QTRY_VERIFY(View().dPan < -30);
        QVERIFY(m_stream.Cruise(38, 4, 0, 0, false));
        for (std::uint8_t point = 1; point <= 32; ++point) // the way callers delete a patrol
            QVERIFY(m_stream.Cruise(33, 4, point, 1, true));
        // The record still holds the points set above, so a zero here shows that the patrol is
        // empty and that getCruise has written over them.
        QVERIFY(m_stream.getCruise(record, 4, true));
        QCOMPARE(record.struPoint[0].wPreset, std::uint16_t(0));
        QVERIFY(!m_stream.Cruise(37, 4, 0, 0, false));
    }

    void patterns()
    {
        // 34 begins to record a pattern, 35 ends the recording, 36 plays it and 45 deletes it,
        // after which it cannot be played.
        QVERIFY(m_stream.TrackEx(34, 1));
        QVERIFY(m_stream.Control(24, false, 7));
        QTRY_VERIFY(View().dPan > 5);
        QVERIFY(m_stream.Control(24, true, 7));
        QVERIFY(m_stream.TrackEx(35, 1));
        // Moves the view away from where the recording ended, so a pan above 3 can come only from
        // playing the pattern.
        Site::Instance().SetView("cam-park", {-20, 0, 1});
        QVERIFY(m_stream.TrackEx(36, 1));
        QTRY_VERIFY(View().dPan > 3);
        QVERIFY(m_stream.TrackEx(45, 1));
        QVERIFY(!m_stream.TrackEx(36, 1));
    }

    void drawnBoxComesNearer()
    {
        // On a scale that ends at 255 the box is 127 wide and high, about half the picture, hence
        // a zoom of 2. Its centre at 191.5 lies a quarter of the picture right of the middle, so
        // the head also pans to the right.
        ARVEX_DVR_POINT_FRAME frame{128, 64, 255, 191, 0};
        QVERIFY(m_stream.SelZoomIn(&frame));
        QTRY_VERIFY(std::abs(View().dZoom - 2) < 0.05);
        QTRY_VERIFY(std::abs(View().dPan - 15) < 0.5);
    }

    // Whatever happens to the line or to the client's list: only a stop that has arrived ends a motion.
    void headTurnsOn()
    {
        Site& site = Site::Instance();
        const auto unit = site.FindPtz("cam-park");
        host::Camera record;
        QVERIFY(site.GetCamera("cam-park", record));
        QVERIFY(m_stream.Control(24, false, 7));

        site.SetDeviceOnline(record.strDeviceGuid, false);
        // A stop that cannot reach the device reports failure, and the head still turns once the
        // line is back.
        QVERIFY(!m_stream.Control(24, true, 7));
        site.SetDeviceOnline(record.strDeviceGuid, true);
        QVERIFY(unit->IsMovedByHand());

        // Held here so that the camera outlives its removal from the site and the pointer handed
        // to the new stream stays valid.
        const auto camera = site.FindCamera("cam-park");
        site.RemoveCamera("cam-park");
        Livora::CPTZCtrlStream late;
        late.SetStream(camera.get());
        QVERIFY(!late.Control(24, true, 7));
        QCOMPARE(Fundra::Error::GetLastError(), (ErrorCode{17, 4514}));
        site.AddCamera(record);
        // Adding the same record again finds the same unit, still moving, and not a new one at
        // rest.
        QVERIFY(site.FindPtz("cam-park") == unit && unit->IsMovedByHand());

        site.RemoveCamera("cam-park");
        // This stream was given the camera while the site still listed it, so its stop arrives
        // even after the removal. The stream above got it only afterwards and was refused.
        QVERIFY(m_stream.Control(24, true, 7) && !unit->IsMovedByHand());
        site.Reset();
        QVERIFY(!m_stream.Control(24, false, 7) && !unit->IsMovedByHand());
    }

    void refusals()
    {
        // Returns an empty code if the command goes through, so an unexpected success fails the
        // comparison. It also leaves m_stream on the camera it was given.
        const auto refused = [this](const char* camera) {
            m_stream.SetStream(Site::Instance().FindCamera(camera).get());
            return m_stream.Control(21, false, 4) ? ErrorCode{} : Fundra::Error::GetLastError();
        };
        // This order makes cam-yard refuse with the given pair. The other two cameras are refused
        // without one, each with its own code.
        Site::Instance().Refuse("Control", "cam-yard", 50, 9);
        QCOMPARE(refused("cam-yard"), (ErrorCode{50, 9}));
        QCOMPARE(refused("cam-back"), (ErrorCode{50, 7}));
        QCOMPARE(refused("cam-lobby"), (ErrorCode{50, 23}));
        // Without a camera the command has to fail and not follow the null pointer.
        m_stream.SetStream(nullptr);
        QVERIFY(!m_stream.Control(21, false, 4));
    }

private:
    host::View View() { return Site::Instance().GetView("cam-park"); }

    Livora::CPTZCtrlStream m_stream;
};

PLAIN_TEST_MAIN(PTZCtrlStreamTest)
#include "PTZCtrlStreamTest.moc"

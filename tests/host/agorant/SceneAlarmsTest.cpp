/*
 * Checks which sightings become alarms and what those alarms contain. Most tests hand one sighting
 * straight to AlarmOf, which returns nothing when no alarm is due, and vary the target, the
 * vehicle tasks, the device or the view of the camera. The last two give the scene routes to play
 * and let a SceneAlarms object raise alarms in real time, so they need the event loop.
 */
#include "support/TestMain.h"

#include "site/AlarmStates.h"
#include "site/DemoSite.h"
#include "site/Site.h"

#include <agorant/AlarmTransfer.h>
#include <agorant/SceneAlarms.h>
#include <linkwell/VehicleTasks.h>

#include <QtGui/QImage>

using agorant::AlarmOf;

class SceneAlarmsTest : public QObject
{
    Q_OBJECT

private slots:
    // The demo site is built anew because the tests stop devices and turn cameras. The sighting
    // starts without name, plate or library; its rectangle is left, top, width and height as parts
    // of the picture.
    void init()
    {
        host::BuildDemoSite();
        m_sighting = {{}, "cam-gate", {0.25, 0.1, 0.2, 0.5}};
    }

    void onlyWatchedPlatesRaiseAnAlarm()
    {
        m_sighting.target.kind = host::TargetKind::Car;
        m_sighting.target.strPlate = "AB 123";
        QVERIFY(!AlarmOf(m_sighting, 0));

        Traitbook::VehicleMonitorTaskCtrl task;
        // The plate seen is second in the list, so the whole list has to be searched.
        task.vecPlates = {"CD 456", "AB 123"};
        linkwell::StartVehicleTask("dev-gate", task);
        const auto alarm = AlarmOf(m_sighting, 0);
        QVERIFY(alarm);
        QCOMPARE(alarm->iEventType, 100511);
        QCOMPARE(alarm->strDeviceGuid, std::string("dev-gate"));
        QCOMPARE(alarm->struAlarmInfo.IntelAlarmVehicleInfoList.at(0).Plate, std::string("AB 123"));

        // The test never sets strTaskId itself: starting the task filled it in, and stopping needs
        // it to find the task.
        linkwell::StopVehicleTask("dev-gate", task.strTaskId);
        QVERIFY(!AlarmOf(m_sighting, 0));
    }

    void knownPeopleAreCompared()
    {
        QVERIFY(!AlarmOf(m_sighting, 0)); // in no library
        m_sighting.target.strName = "Anna";
        m_sighting.target.strLibrary = "Staff";
        const auto alarm = AlarmOf(m_sighting, 0);
        QVERIFY(alarm);
        QCOMPARE(alarm->iEventType, 100118);
        const auto& contrast = alarm->struAlarmInfo.FaceContrast;
        QCOMPARE(contrast.ArmingType, std::string("face"));
        QCOMPARE(contrast.IntelAlarmPeopleInfo.Name, std::string("Anna"));
        QCOMPARE(contrast.IntelAlarmPeopleInfo.FDname, std::string("Staff"));
        // The similarity must look like a real comparison: high, but short of a perfect 1.
        QVERIFY(contrast.Similarity >= 0.8 && contrast.Similarity < 1);
        QCOMPARE(contrast.SnapFace.bkPic.PictureRectList.at(0), protocol::PictureRect(0.25, 0.1, 0.2, 0.5));
        // Each of the three pictures must decode as an image, not merely be present.
        for (const auto* pPicture :
             {&contrast.SnapFace.bkPic, &contrast.SnapFace.SubPic, &contrast.IntelAlarmPeopleInfo.Pic})
            QVERIFY(!QImage::fromData(QByteArray::fromStdString(pPicture->picBinary->bytes)).isNull());

        // The sighting is the one that just raised an alarm, so the missing device is the sole
        // reason for silence.
        host::Site::Instance().SetDeviceOnline("dev-gate", false);
        QVERIFY(!AlarmOf(m_sighting, 0));
    }

    void domeReportsWhatItSees()
    {
        host::Site& site = host::Site::Instance();
        m_sighting.strCameraGuid = "cam-yard";
        m_sighting.rect = {0.5, 0.25, 0.25, 0.5};
        // A library is enough for an alarm here, even without a name.
        m_sighting.target.strLibrary = "Staff";
        QVERIFY(AlarmOf(m_sighting, 0));
        // Turned this far, the dome no longer has the target in its picture.
        site.SetView("cam-yard", {-40, 0, 1});
        QVERIFY(!AlarmOf(m_sighting, 0));
        site.SetView("cam-yard", {7.5, 0, 2}); // its picture is twice as near
        const auto alarm = AlarmOf(m_sighting, 0);
        QVERIFY(alarm);
        // The target's centre was at 0.625 across and 0.5 down. The turn brings it to the middle
        // and the zoom doubles 0.25 by 0.5 to 0.5 by 1, so the left edge is 0.5 - 0.25 = 0.25 and
        // the top 0.5 - 0.5 = 0.
        QCOMPARE(alarm->struAlarmInfo.FaceContrast.SnapFace.bkPic.PictureRectList.at(0),
                 protocol::PictureRect(0.25, 0, 0.5, 1));
    }

    void domeReportsWhomItTurnsTo()
    {
        // The dome looks away before he comes, so his arrival itself must stay unreported.
        host::Site::Instance().SetView("cam-yard", {-40, 0, 1});
        const double now = double(host::Scene::Now()) / 1000;
        host::Route route{{1, host::TargetKind::Person, "Anna", "Staff", "", Qt::red}, now, 1000, {}};
        route.passes.push_back({"cam-yard", 0, 1, {0, 20}, {0, 20}}); // he comes, and stays
        route.passes.push_back({"cam-yard", 1, 900, {0, 20}, {0, 20}});
        host::Scene::SetRoutes({route});
        QSignalSpy alarms(&agorant::AlarmTransfer::Instance(), &agorant::AlarmTransfer::signalAlarmEventInfo);
        host::AlarmStates states;
        QStringList moving;
        connect(&states, &host::AlarmStates::changed, this,
                [&](const std::string& channel) { moving << QString::fromStdString(channel); });
        // Nothing calls this object; it raises alarms as long as it lives. The spy and the
        // connection are made before it, so that they miss none.
        const agorant::SceneAlarms scene;
        QTRY_VERIFY(host::Scene::Now() > std::int64_t(now * 1000) + 1500); // he has been there for a while
        states.LookAt(host::Scene::Now());
        QCOMPARE(alarms.count(), 0);
        QVERIFY(!moving.contains("cam-yard-alarm"));
        // He has stood there all along, so the single alarm that follows comes from the dome's
        // turn and not from an arrival.
        host::Site::Instance().SetView("cam-yard", {});
        QTRY_COMPARE(alarms.count(), 1);
        QTRY_VERIFY(moving.contains("cam-yard-alarm"));
    }

    void sceneRaisesAlarmsByItself()
    {
        // The route has one pass and lasts half a second. A second alarm therefore shows that the
        // round starts again and that the same person is reported anew.
        host::Route route{{1, host::TargetKind::Person, "Anna", "Staff", "", Qt::red}, 0, 0.5, {}};
        route.passes.push_back({"cam-gate", 0, 0.4, {0, 20}, {0, 10}});
        host::Scene::SetRoutes({route});
        QSignalSpy alarms(&agorant::AlarmTransfer::Instance(), &agorant::AlarmTransfer::signalAlarmEventInfo);
        const agorant::SceneAlarms scene;
        QTRY_VERIFY(alarms.count() >= 2);
    }

private:
    host::Sighting m_sighting;
};

TEST_MAIN(SceneAlarmsTest)
#include "SceneAlarmsTest.moc"
